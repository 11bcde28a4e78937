/*
 * Builds the run's skill HUD and hands its nodes to the components that drive them. Build creates
 * the bar's control and the upgrade row first, fills them with slots, cards and stat rows, then
 * puts both on one scene object, which also takes the two info panels. Nothing here refreshes a
 * value: texts and sprites start empty and are written later by those components. Taps on slots,
 * cards and panels find their component through its Instance at the moment of the tap.
 */
namespace Korvane.Game.Skills;

/// <summary>What a run shows of its build: the skill bar, the elemental upgrades, the fighter's stats, and the panels that explain them.</summary>
public static class SkillHud
{
    private const int Slots = 4, Cards = 4;
    /// <summary>
    /// The pitch runs from centre to centre, so slots of 253 stand 75 apart.
    /// </summary>
    private const float SlotSize = 253f, SlotPitch = 328f, CardSize = 132f;

    public static void Build(UiNode run)
    {
        var bar = run.Group("SkillBar", 1400f, 300f).At(Dock.Bottom, 0f, 240f).Wide(Dock.Bottom, 0f, 146f, zoom: 0.75f);
        FxManager.instance?.KeepFree(bar);
        // Made before its parts, since Slot and BuildStats produce what it holds.
        var control = new PlayerStatSkillUIControl { panelObje = bar };
        // The place in allSkillUi equals the id that the slot's button sends, so slots have to be
        // added in order.
        for (var i = 0; i < Slots; i++) control.allSkillUi.Add(Slot(bar, i));
        BuildStats(run, control);
        var row = new ActiveUpgradeCardsVisualizer();
        for (var i = 0; i < Cards; i++) row.allCards.Add(Card(run, i));

        var owner = new SceneObject("Skill bar");
        owner.Add(control);
        owner.Add(row);
        BuildSkillInfo(run, owner);
        BuildUpgradeInfo(run, owner);
    }

    private static SkillUIBehaviour Slot(UiNode bar, int id)
    {
        // The row is centred on the bar: ids 0 to 3 land at -492, -164, 164 and 492. The name
        // counts from '1' by adding to a character, which gives single digits up to id 8 only.
        var place = bar.Group("Slot" + (char)('1' + id), SlotSize, SlotSize).At(Dock.Center, (id - (Slots - 1) * 0.5f) * SlotPitch);
        var outline = place.Icon("glow", SlotSize * 1.5f, "Ready");
        outline.Colour = Kit.Gold;
        outline.IsGlow = true;
        var face = place.Icon("slot", SlotSize, "Face");
        // No sprite yet; SkillUIBehaviour.Fill sets it when a skill takes the slot.
        var icon = face.Icon("", SlotSize * 0.56f);
        // Two shades lie over the face: the dark one is the cooldown that runs down, the light one
        // the time for which a cast stays active. SkillUIBehaviour moves each by its Fill.
        var cooling = Shade(face, "Cooldown", Colour.Hex(Kit.Outline, 0.72f));
        var active = Shade(face, "Active", Colour.Hex(Kit.White, 0.4f));
        var seconds = face.Text("", 96f, name: "Seconds").At(Dock.Center, 0f, 4f);
        var level = face.Block("pill", 156f, 66f, "Level").At(Dock.Bottom, 0f, 4f);
        var levelText = level.Text("", TextSize.Small, most: 140f);
        var cover = face.Icon("slot", SlotSize, "Lock");
        // The lock picture and the unlock text are children of the cover, so hiding the cover
        // hides all three.
        cover.Icon("lock", 92f).At(Dock.Center, 0f, 30f);
        var unlock = cover.Text("", 30f, Kit.Soft, wrapAt: 210f).At(Dock.Center, 0f, -48f).Sized(210f, 84f);
        // The id is a parameter, so each slot's handler keeps its own. With no control alive the
        // tap does nothing.
        place.Object.Add<Button>().Clicked += () => PlayerStatSkillUIControl.Instance?.ShowInfo(id);
        return new SkillUIBehaviour
        {
            animSkill = place.Animated(), background = face, icon = icon, fillIcon = cooling, reverseFillIcon = active, lockObje = cover, outline = outline,
            levelObje = level, textLevel = levelText, cdText = seconds, unlockText = unlock,
        };
    }

    /// <summary>
    /// A radial shade that starts at Fill 0, so it covers nothing until a slot raises it towards 1.
    /// </summary>
    private static Picture Shade(UiNode face, string name, Colour colour)
    {
        var shade = face.Icon("disc", SlotSize * 0.8f, name).At(Dock.Center, 0f, 2f);
        shade.Colour = colour;
        shade.FillOrigin = Picture.FillFrom.Radial;
        shade.Fill = 0f;
        return shade;
    }

    private static ActiveUpgradeCardsVisualizer.CardVisualizer Card(UiNode run, int index)
    {
        // Tall screens stack the cards downwards in steps of 152 (132 and a gap of 20): -330,
        // -482, -634, -786. Wide ones lay them out to the left in steps of 186.
        var place = run.Group("Upgrade" + (char)('1' + index), CardSize, CardSize).At(Dock.TopRight, -100f, -330f - index * (CardSize + 20f))
            .Wide(Dock.BottomRight, -130f - index * 186f, 124f);
        var outline = place.Icon("glow", CardSize * 1.7f, "Acts");
        outline.Colour = Kit.Gold;
        outline.IsGlow = true;
        var face = place.Icon("medal", CardSize, "Face");
        var icon = face.Icon("", CardSize * 0.6f);
        // Quiet: what is not open yet must not draw the eye from the fight.
        var cover = place.Icon("medal", CardSize, "Lock");
        cover.Alpha = 0.6f;
        cover.Icon("lock", CardSize * 0.42f).At(Dock.Center, 0f, 20f);
        var plate = cover.Block("pill", 176f, 70f, "Plate").At(Dock.Bottom, 0f, 22f);
        var caption = plate.Text("", 26f, Kit.White, wrapAt: 164f).Sized(164f, 68f);
        // The index is the card's place in allCards, because Build adds the cards in the same
        // order.
        place.Object.Add<Button>().Clicked += () => ActiveUpgradeCardsVisualizer.Instance?.ShowInfo(index);
        return new ActiveUpgradeCardsVisualizer.CardVisualizer
        {
            animCard = place.Animated(), background = face, icon = icon, outlineIcon = outline, lockObje = cover, lockChapterText = caption,
        };
    }

    /// <summary>Opens to the fighter's numbers, above the left end of the bar.</summary>
    private static void BuildStats(UiNode run, PlayerStatSkillUIControl control)
    {
        var place = run.Group("StatsButton", 118f, 118f).At(Dock.Bottom, -616f, 580f).OnlyWide(false);
        // Bound to this very control, unlike the slot taps, which look up the Instance.
        var button = place.IconButton("Stats", "talents", tap: control.ShowHideSetter, size: 118f);
        var sheet = run.Block("panel", 440f, 560f, "StatSheet").At(Dock.Bottom, -448f, 950f).Wide(Dock.BottomLeft, 428f, 164f, 760f, 250f);
        // Six rows of 76 with gaps of 8 take 496 of the 500 in a column. Wide, cells of 234 by 100
        // go three to a line, 702 of 720, and two lines take 200 of 210. A seventh stat would need
        // a larger sheet.
        var rows = sheet.Group("Rows", 380f, 500f).Column(8f).Wide(Dock.Center, 0f, 0f, 720f, 210f).Shaped(static n =>
        {
            var layout = n.Object.Get<LayoutGroup>()!;
            (layout.Along, layout.CellSize) = (n.IsWide ? LayoutGroup.Direction.Grid : LayoutGroup.Direction.Column, new Vector2(234f, 100f));
        });
        // The order here is the order on the sheet. The two strings go with the number as its
        // begin and end text.
        foreach (var (type, before, after) in ((PlayerStatType, string, string)[])
            [(PlayerStatType.damage, "", ""), (PlayerStatType.maxhp, "", ""), (PlayerStatType.rate, "", " s"), (PlayerStatType.range, "", " ft"),
                (PlayerStatType.critchance, "", "%"), (PlayerStatType.critDamage, "x", "")])
        {
            // The enum member's name is also the name of the icon, so renaming a member breaks its
            // picture.
            var line = rows.Group(type.ToString(), 380f, 76f).Wide(Dock.Center, width: 234f);
            line.Icon(type.ToString(), 70f).At(Dock.Left, 44f).Wide(Dock.Left, 33f, 0f, 62f, 62f);
            var text = line.Text("", TextSize.Body, most: 270f).At(Dock.Center, 40f).Wide(Dock.Center, 38f, 0f, 154f);
            control.allStatSlotes.Add(new() { typeStat = type, statText = text, statBeginValue = before, statEndValue = after });
        }
        control.hideShowButton = button.Object;
        control.showObjects = [sheet.Drawer()];
    }

    private static void BuildSkillInfo(UiNode run, SceneObject owner)
    {
        var (panel, title, text) = Info(run, "SkillInfo", 620f, () => SkillsInfoPanel.Instance?.ClosePanel());
        // The three lines stand 62 apart, counted from the bottom edge, so they keep their place
        // if the panel's height changes.
        Label Line(float y) => panel.Text("", TextSize.Body, Kit.White, most: 640f).At(Dock.Bottom, 0f, y);
        owner.Add(new SkillsInfoPanel
        {
            anim = panel.Animated(startsHidden: true), panelObje = panel, title = title, description = text, attack = Line(206f),
            cooldown = Line(144f), count = Line(82f),
        });
    }

    private static void BuildUpgradeInfo(UiNode run, SceneObject owner)
    {
        var (panel, title, text) = Info(run, "UpgradeInfo", 400f, () => ActiveUpgradeInfoPanel.Instance?.ClosePanel());
        owner.Add(new ActiveUpgradeInfoPanel { anim = panel.Animated(startsHidden: true), panelObje = panel, title = title, description = text });
    }

    /// <summary>
    /// The frame that both info panels share. The panel component is made only after this returns,
    /// since it needs these nodes, so the close action has to look it up when tapped.
    /// </summary>
    private static (Picture Panel, Label Title, Label Text) Info(UiNode run, string name, float height, Action close)
    {
        var panel = run.Block("panel", 700f, height, name);
        var title = panel.Text("", TextSize.Name, Kit.Gold, most: 620f, name: "Title").At(Dock.Top, 0f, -76f);
        var text = panel.Text("", TextSize.Body, Kit.White, wrapAt: 620f, name: "Description").At(Dock.Top, 0f, -210f);
        panel.TapArea("Close", close);
        return (panel, title, text);
    }
}
