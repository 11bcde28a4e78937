/*
 * Builds the card of one collectible and the panel of a set, each as a tree of nodes with a slot
 * component that holds the parts to be filled later. Set uses Slot for its cards and Bonus for its
 * effect rows, and Slot uses Stars for the row of stars. Texts are created empty and nothing is
 * read from the album here. Sizes and places depend on Kit.HasStage and Kit.HasLargeLetters, so a
 * change to one arrangement needs a look at the other.
 */
using static Korvane.Game.Loot.CollectiblesRarity;

namespace Korvane.Game.Loot;

/// <summary>How the cards of collectibles and of their sets look.</summary>
public static class AlbumCards
{
    public const float Width = 312f, Height = 420f, SetWidth = 1360f, SetHeight = 870f;

    /// <summary>
    /// Needs an entry for each rarity a card can show; the ground comes from the rarity's number,
    /// the border from the colour given here.
    /// </summary>
    private static readonly CollectibleSlot.RarityBgColor[] Colours =
    [
        Shade(Common, 0xC6D0FF), Shade(Uncommon, 0xA6F07E), Shade(Rare, 0x7FD0FF),
        Shade(Epic, 0xE7A6FF), Shade(Legendary, 0xFFE78A), Shade(Mythical, 0xFFA6C4),
    ];

    private static CollectibleSlot.RarityBgColor Shade(CollectiblesRarity rarity, uint border) =>
        new(rarity, Kit.CardGround((int)rarity), Kit.White, border);

    /// <summary>Of a set beside a stage.</summary>
    public static Vector2 StripSize => new(1700f, 486f);

    public static Colour Ground(CollectiblesRarity rarity) => Kit.CardGround((int)rarity);

    public static CollectibleSlot Slot(UiNode parent)
    {
        var place = parent.Group("Collectible", Width, Height);
        var border = place.Block("card-plain", 0f, 0f, "Border").Filling();
        var ground = border.Block("card-plain", 0f, 0f, "Ground").Filling(14f);
        // Shifted up by 5, so the border shows wider below the ground than above it.
        ground.Position = new Vector2(0f, 5f);
        ground.Block("shade-top", 0f, 0f, "Light").Filling().Alpha = 0.22f;
        var title = ground.Text("", 36f, most: Width - 50f, name: "Name").At(Dock.Bottom)
            .Shaped(static n => n.Position = new Vector2(0f, Kit.HasLargeLetters ? 157f : 104f));
        // With large letters the name moves up from 104 to 157, so the picture shrinks to 148 and
        // rises to make room.
        var icon = ground.Icon("", 192f, "Picture")
            .Shaped(static n => (n.Position, n.Size) = Kit.HasLargeLetters
                ? (new Vector2(0f, 97f), new Vector2(148f)) : (new Vector2(0f, 38f), new Vector2(192f)));
        // Added after the name and the picture but before the bar, the button and the stars, so it
        // darkens only what lies beneath it.
        var cover = ground.Block("card-plain", 0f, 0f, "Cover").Filling();
        (cover.Colour, cover.Alpha) = (Kit.Outline, 0.5f);
        var bar = ground.Bar("Pieces", "blue", 250f, 54f).At(Dock.Bottom, 0f, 50f);
        var activate = ground.MainButton("Activate", "ACTIVATE", Look.Go, width: 290f, height: 78f).At(Dock.Bottom, 0f, 112f);
        var stars = Stars(ground, 30f, 25f).At(Dock.Top, 0f, -34f);
        return place.Object.Add(new CollectibleSlot
        {
            icon = icon, title = title, pieceCounter = bar.Label, piecesSlider = bar, starHolder = stars, stars = stars.Earned,
            imageBorder = border, imageBackGround = ground, colorBackGrounds = Colours, activateBanner = activate, deactiveCover = cover,
            notificationDot = border.Icon("dot", 60f, "Dot").At(Dock.TopRight, -16f, -18f), animColl = icon.Animated(),
            button = place.Object.Add(new CardButton { Face = border }),
        });
    }

    /// <summary>Ten places; the earned stars lie over them.</summary>
    public class StarRow : UiNode
    {
        public Picture[] Earned { get; internal set; } = [];
    }

    /// <summary>
    /// The offset centres the row: with ten stars and a pitch of 25 the places run from -112.5 to
    /// 112.5. Each earned star is a child of its empty place, so hiding it uncovers the place.
    /// </summary>
    public static StarRow Stars(UiNode parent, float size, float pitch)
    {
        const int count = CollectiblesSO.MaxCollectibleLevel;
        var row = parent.Child("Stars", new StarRow { Size = new Vector2(count * pitch, size) });
        row.Earned = [.. Enumerable.Range(0, count)
            .Select(i => row.Icon("star-off", size, "Place").At(Dock.Center, (i - (count - 1) * 0.5f) * pitch).Icon("star", size, "Star"))];
        return row;
    }

    public static CollectibleSetSlot Set(UiNode parent)
    {
        // On a stage the panel becomes a low strip, and the Staged calls below give the places for
        // it.
        var panel = parent.Block("panel", SetWidth, SetHeight, "Set").Shaped(static n => n.Size = Kit.HasStage ? StripSize : new Vector2(SetWidth, SetHeight));
        var name = panel.Text("", TextSize.Name, Kit.Gold, most: 900f, name: "Name").At(Dock.TopLeft, 510f, -70f)
            .Staged(Dock.TopLeft, 1244f, -60f, 322f);
        // The strip has no room for the description, so it is shown only without a stage.
        var text = panel.Text("", TextSize.Small, Kit.Soft, most: 1000f, name: "Description").At(Dock.TopLeft, 560f, -132f)
            .OnlyStaged(false);
        name.Alignment = text.Alignment = Label.Align.Left;
        var best = panel.Block("pill", 270f, 84f, "Best").At(Dock.TopRight, -180f, -76f).Staged(Dock.TopRight, -138f, -60f, zoom: 0.8f);
        best.Icon("star", 78f).At(Dock.Left, 30f, 2f);
        // The 1.5 centres four cards, at -489, -163, 163 and 489, which leaves 14 between cards of
        // 312. In the strip they stand 264 apart at a zoom of 0.8, where a card is about 250 wide.
        // Another number of cards per set needs new offsets.
        return panel.Object.Add(new CollectibleSetSlot
        {
            setNameText = name, descriptionText = text, starProgressText = best.Text("", 42f, most: 190f).At(Dock.Center, 26f),
            collectibleSlots = [.. Enumerable.Range(0, CollectiblesSO.CollectibleCountPerSet).Select(i => Slot(panel).At(Dock.Top, (i - 1.5f) * 326f, -394f)
                .Staged(Dock.Left, 152f + i * 264f, 8f, zoom: 0.8f))],
            basicEffects = [.. Enumerable.Range(0, 4).Select(i => Bonus(panel, i % 2 == 0 ? -327f : 327f, i < 2 ? 190f : 84f, -151f - i * 82f))],
        });
    }

    /// <summary>
    /// x and y place the row in two columns of two; stripY stacks the four rows in one column at
    /// the right, from -151 down to -397.
    /// </summary>
    private static CollectibleSetSlot.BasicEffectSlot Bonus(UiNode parent, float x, float y, float stripY)
    {
        var row = parent.Block("inset", 640f, 94f, "Bonus").At(Dock.Bottom, x, y).Staged(Dock.TopRight, -318f, stripY, zoom: 0.89f);
        var stars = row.Text("", TextSize.Small, most: 130f, name: "Stars").At(Dock.Left, 160f);
        var text = row.Text("", TextSize.Body, most: 380f, name: "Effect").At(Dock.Left, 430f);
        stars.Alignment = text.Alignment = Label.Align.Left;
        // Lock and check lie on the same spot, so only one of them should be visible at a time.
        return new CollectibleSetSlot.BasicEffectSlot
        {
            root = row, lockedObject = row.Icon("lock", 58f, "Lock").At(Dock.Left, 54f), unlockedObject = row.Icon("check", 58f, "Open").At(Dock.Left, 54f),
            requirementText = stars, effectText = text, lockedColor = Kit.Locked, unlockedColor = Kit.Green,
        };
    }
}
