/*
 * Builds the nodes of a pet card and hands them to the component that fills them in. Paint lays
 * the ground that both faces share; Face adds level, copies and upgrade arrow to it, and Drawn a
 * halo. InGrid and Slot start from a button made by Place, lay a Face on it next to the views for
 * other states, and connect its taps to the component. No pet is read here, so a new card has no
 * name or picture yet.
 */
namespace Korvane.Game.Skills;

/// <summary>How the pet cards look, wherever they lie.</summary>
public static class PetCards
{
    public const float Width = 300f, Height = 400f;

    private readonly record struct Art(Picture Background, Picture Top, Picture Bottom, Picture Icon, Label Name);

    /// <summary>An area of a card's size that can be tapped.</summary>
    public static CardButton Place(UiNode parent, string name)
    {
        // The button sits on the same node that it uses as its face, so whatever is added to Face
        // lies on the area that is tapped.
        var place = parent.Block("", Width, Height, name);
        return place.Object.Add(new CardButton { Face = place });
    }

    /// <summary>
    /// Offsets and letter sizes are multiplied by the scale too, so a card keeps its proportions.
    /// At 1.45 the icon measures 290 and the name may take (300 - 50) * 1.45 = 362.5.
    /// </summary>
    private static Art Paint(UiNode card, float scale, float iconY, float nameY)
    {
        var background = card.Block("card-plain", 0f, 0f, "Background").Filling();
        return new Art(background, background.Block("shade-top", 0f, 0f, "Light").Filling(), background.Block("shade-bottom", 0f, 0f, "Shade").Filling(),
            background.Icon("", 200f * scale).At(Dock.Center, 0f, iconY * scale),
            background.Text("", 46f * scale, most: (Width - 50f) * scale, name: "Name").At(Dock.Bottom, 0f, nameY * scale));
    }

    /// <summary>The face of a card with its level and copies.</summary>
    public static PreviewSkillCard Face(UiNode parent, float scale = 1f)
    {
        var card = parent.Group("Face", Width * scale, Height * scale);
        var art = Paint(card, scale, 50f, 118f);
        var level = art.Background.Block("pill", 92f * scale, 66f * scale, "Level").At(Dock.TopLeft, 48f * scale, -36f * scale);
        // Only the height gives way to large letters, 66 instead of 56 before scaling; the width
        // stays as it is.
        var bar = art.Background.Bar("Copies", "blue", 248f * scale, 56f * scale).At(Dock.Bottom, 0f, 62f * scale)
            .Shaped(n => n.Size = n.Size with { Y = (Kit.HasLargeLetters ? 66f : 56f) * scale });
        return card.Object.Add(new PreviewSkillCard
        {
            background = art.Background, topGradient = art.Top, bottomGradient = art.Bottom, icon = art.Icon, nameTxt = art.Name,
            levelTxt = level.Text("", 42f * scale, Kit.Gold, most: 80f * scale), cardCountSlider = bar, cardCountTxt = bar.Label,
            upgradeArrow = art.Background.Icon("upgrade", 92f * scale, "Upgrade").At(Dock.TopRight, -34f * scale, -36f * scale),
        });
    }

    /// <summary>The smaller face of a card that was just drawn.</summary>
    public static DrawSkillCard Drawn(UiNode parent)
    {
        var card = parent.Group("Drawn", Width, DrawnHeight);
        // At 480 by 528 the halo is larger than the card of 300 by 330, so its rim can show around
        // it.
        var halo = card.Glow("Halo", Width * 1.6f, DrawnHeight * 1.6f, strength: 0.4f);
        var art = Paint(card, 1f, 24f, 58f);
        return card.Object.Add(new DrawSkillCard
        {
            background = art.Background, topGradient = art.Top, bottomGradient = art.Bottom, icon = art.Icon, nameTxt = art.Name, halo = halo,
        });
    }

    /// <summary>
    /// PetPopups takes the cells of its list and the height of its window from this, so a change
    /// here moves both.
    /// </summary>
    public const float DrawnHeight = 330f;

    /// <summary>Of a card that was drawn alone.</summary>
    public const float LoneZoom = 1.6f;

    /// <summary>
    /// The unknown side and the face are both built at once on one button. SkillCard gets
    /// references to both, so a card that is found later needs no new nodes.
    /// </summary>
    public static SkillCard InGrid(UiNode grid)
    {
        var button = Place(grid, "Card");
        var back = button.Face.Block("inset", 0f, 0f, "Unknown").Filling();
        var shape = back.Icon("", 200f, "Shape").At(Dock.Center, 0f, 30f);
        shape.Colour = 0x4A3A96;
        back.Icon("lock", 72f).At(Dock.Bottom, 0f, 66f);
        var card = button.Object.Add(new SkillCard
        {
            lockedCard = back, lockedIcon = shape, skillCard = Face(button.Face), animator = button.Face.Animated(),
            upgradeParticle = button.Face.Flash(560f).Get<Animator>(),
        });
        button.Clicked += card.OnClick;
        return card;
    }

    /// <summary>
    /// The stage is handed on as unlockLevel. The locked, empty and filled views share one button,
    /// and SkillSlot holds all three.
    /// </summary>
    public static SkillSlot Slot(UiNode team, int stage)
    {
        var button = Place(team, "Slot");
        var locked = button.Face.Block("inset", 0f, 0f, "Locked").Filling();
        locked.Icon("lock", 130f).At(Dock.Center, 0f, 44f);
        var empty = button.Face.Block("inset", 0f, 0f, "Empty").Filling();
        empty.Icon("plus", 130f).Alpha = 0.55f;
        var slot = button.Object.Add(new SkillSlot
        {
            unlockLevel = stage, lockedCard = locked, unlockLevelTxt = locked.Text("", 42f, Kit.Soft, wrapAt: 250f).At(Dock.Bottom, 0f, 96f),
            emptyCard = empty, emptyCardAnimator = empty.Animated(), previewSkillCard = Face(button.Face),
        });
        button.Clicked += slot.OnClick;
        return slot;
    }
}
