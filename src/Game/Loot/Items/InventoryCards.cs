/*
 * Builds the inventory's item card and the parts that other windows borrow from it: the ground,
 * the rarity stars and two colour tables. Build makes the nodes with no item in them and hands
 * them to an ItemCard, whose SetCard later fills in picture, level, copies and colour. The tables
 * are indexed by the number of the rarity, so their order must follow ItemRarity.
 */
namespace Korvane.Game.Loot;

/// <summary>How items look as cards: in the grid, on the fighter's places and in the windows.</summary>
public static class InventoryCards
{
    public const float Width = 256f, Height = 300f;

    public static readonly Colour[] RankColours = [0x9A8CDB, 0x45C158, 0x3596F5, 0xA44BF2, 0xFF9F1A];

    /// <summary>Of the texts about a rarity, on dark ground.</summary>
    public static readonly Colour[] TextColours = [.. Enum.GetValues<ItemRarity>().Select(r => Kit.RarityColour((int)r))];

    public static ItemCard Build(UiNode parent)
    {
        var place = parent.Block("", Width, Height, "ItemCard");
        var chosen = place.Block("card-plain", 0f, 0f, "Chosen").Filling(-12f);
        chosen.Visible = false;
        var back = Ground(place).Filling();
        var level = back.Block("pill", 150f, 62f, "Level").At(Dock.Bottom, 0f, 42f);
        var bar = back.Bar("Copies", "gold", 210f, 42f).At(Dock.Bottom, 0f, 92f);
        // Common gets an empty list, so SetCard shows no stars for it. The bar is handed over as
        // slider and as node, so that SetValues can hide it whole when items do not stack.
        var card = place.Object.Add(new ItemCard
        {
            chosen = chosen, backGrounds = [back], icon = back.Icon("", 180f, "Picture").At(Dock.Center, 0f, 16f),
            levelText = level.Text("", 38f, most: 136f), slider = bar, sliderObject = bar.Node, countText = bar.Label,
            rarityBorders = [.. Enum.GetValues<ItemRarity>().Select(r => new ItemCard.RarityBorderBG(r, r == ItemRarity.Common ? [] : [Stars(back, r)]))],
            focus = back.Icon("check", 74f, "Worn").At(Dock.BottomRight, -34f, 44f),
            notificationUpgrade = back.Icon("upgrade", 70f, "CanUpgrade").At(Dock.BottomLeft, 32f, 44f),
            notificationDot = back.Icon("dot", 58f, "CanMerge").At(Dock.TopRight, -14f, -14f),
            betterMark = Better(back), cannotMergeAnimator = Refusal(back), cardUpgradeFX = place.Flash(400f).Get<Animator>(),
        });
        card.upgradePanelButton = place.Object.Add(new CardButton { Face = place });
        return card;
    }

    /// <summary>A plain card that takes the colour of a rarity.</summary>
    public static Picture Ground(UiNode parent, string name = "Ground")
    {
        var back = parent.Block("card-plain", Width, Height, name);
        back.Block("shade-top", 0f, 0f, "Light").Filling().Alpha = 0.35f;
        var shade = back.Block("shade-bottom", 0f, 0f, "Shade").Filling();
        shade.Colour = Kit.Outline;
        shade.Alpha = 0.3f;
        return back;
    }

    public static Picture Stars(UiNode parent, ItemRarity rarity, float width = 212f)
    {
        // Height and offset follow the width: 212 gives 53 and about -40. TraitRow replaces the
        // offset with an At of its own.
        var stars = parent.Block("rarity-" + (int)rarity, width, width * 0.25f, "Stars").At(Dock.Top, 0f, -width * 0.19f);
        stars.KeepsShape = true;
        return stars;
    }

    /// <summary>
    /// SetValues and HideMarks both hide this mark, so whoever shows it must do so after them.
    /// </summary>
    private static Picture Better(UiNode card)
    {
        var mark = card.Block("button-green", 196f, 66f, "Better").At(Dock.Bottom, 0f, 96f);
        mark.Text("BETTER", 38f, most: 170f).At(Dock.Center, 0f, 4f);
        return mark;
    }

    /// <summary>Says over the card that it is as rare as can be.</summary>
    private static Animator Refusal(UiNode card)
    {
        var note = card.Block("button-red", 240f, 96f, "Refusal");
        note.Text("BEST!", TextSize.Body, most: 210f).At(Dock.Center, 0f, 5f);
        note.Motion = UiMotions.Away;
        return note.Object.Add(new Animator { Motions = Notice, UsesRealTime = true });
    }

    /// <summary>
    /// In the first quarter t * 4 drives the size from 0.6 to 1. After that the second value stays
    /// 1 until t is 0.75 and then falls to 0, for example 0.4 at t = 0.9.
    /// </summary>
    private static readonly Motions Notice = UiMotions.Panel(true, new UiClip(AnimatorHashHolder.PopHash, 0.9f, static t => t switch
    {
        >= 1f => UiMotions.Away,
        < 0.25f => UiMotion.Sized(0.6f + 0.4f * Eases.OutBack(t * 4f, 2f)),
        _ => UiMotion.Sized(1f, Math.Min(1f, (1f - t) * 4f)),
    }) { Brings = true, HoldsEnd = true });
}
