/*
 * Lays out the three windows and returns for each the popup component that runs it, with its nodes
 * already assigned. The sizes are worked out from the number of cards, bonuses or rarities, so
 * that window and content grow together. BuildDraw and BuildInfo also give their popup a heightFor
 * function, through which it can ask for the height once it knows what it will show. Rows come
 * from small helpers, and the stat and rarity rows are tied to their entry in the settings while
 * the window is built.
 */
namespace Korvane.Game.Skills;

/// <summary>The windows over the pet tab: drawn cards, one card in full, and the chances.</summary>
public static class PetPopups
{
    private const int BonusRows = 3;
    private const float Gap = 24f, InfoHeight = 1260f, BonusHeight = 104f, BonusPitch = 118f;

    /// <summary>
    /// Read anew at each use, so the width and the row count both follow a change between wide and
    /// narrow screens.
    /// </summary>
    private static int DrawColumns => UiSystem.IsWide ? 5 : 4;

    public static SkillDrawPopup BuildDraw(UiNode canvas)
    {
        // Shared by the shaping of the window, heightFor and HeightFor below: heightFor stores the
        // number of cards here, and later shaping uses the same number.
        var drawn = 1;
        var window = canvas.Window("DrawnPets", "NEW PETS!");
        // Five columns give 5 * (300 + 24) + 84 = 1704, four give 1380.
        window.Body.Shaped(n => n.Size = new Vector2(DrawColumns * (PetCards.Width + Gap) + 84f, HeightFor()));
        var level = window.Body.Bar("DrawnLevel", "purple", 760f, 76f).At(Dock.Top, 60f, -190f);
        var list = window.Body.ScrollList("DrawnCards", 1390f, 0f, 4, new Vector2(PetCards.Width, PetCards.DrawnHeight), Gap).Filling();
        list.Size = new Vector2(-20f, -530f); // a new card swells beyond its place
        list.Position = new Vector2(0f, 10f);
        list.Content.Object.Get<LayoutGroup>()!.CentresLastRow = true;
        // Declared ahead because the Continue button needs it before it exists. The handler reads
        // the variable only when tapped, and by then the return below has set it.
        SkillDrawPopup popup = null!;
        window.Body.MainButton("Continue", "CONTINUE", Look.Go, () => popup.Hide(), width: 640f).At(Dock.Bottom, 0f, 150f);
        return popup = window.Object.Add(new SkillDrawPopup
        {
            window = window, scrollRect = list.Scroll, skillCardContainer = list.Content, drawSkillCardTemplate = PetCards.Drawn,
            levelTxt = level.Node.Text("", TextSize.Body, Kit.Gold, most: 170f, name: "Level").At(Dock.Left, -96f), levelSlider = level,
            cardCountTxt = level.Label,
            heightFor = count =>
            {
                // Must be stored before HeightFor is called, which reads it.
                drawn = count;
                window.Title.Text = count == 1 ? "NEW PET!" : "NEW PETS!";
                // A lone card is enlarged to 1.6 times its size and so grows by 330 * 0.6 / 2 = 99
                // at top and bottom. With the gap that makes a padding of 123 instead of 24, which
                // keeps it inside the list.
                var room = Gap + (count == 1 ? PetCards.DrawnHeight * (PetCards.LoneZoom - 1f) * 0.5f : 0f);
                list.Content.Object.Get<LayoutGroup>()!.Padding = new Vector4(0f, room, 0f, room);
                return HeightFor();
            },
        });

        // One card needs 560 + 330 * 1.6 + 24 = 1112. Otherwise the rows are rounded up: 7 cards
        // in 5 columns make (7 + 4) / 5 = 2 rows and a height of 560 + 2 * 354 = 1268. More than 4
        // rows leave it at 1976, and the list scrolls.
        float HeightFor() => drawn == 1 ? 560f + PetCards.DrawnHeight * PetCards.LoneZoom + Gap
            : 560f + Math.Clamp((drawn + DrawColumns - 1) / DrawColumns, 1, 4) * (PetCards.DrawnHeight + Gap);
    }

    public static SkillInfoPopup BuildInfo(UiNode canvas, SkillSettings settings)
    {
        var window = canvas.Window("PetInfo", "", 1240f, InfoHeight);
        var body = window.Body;
        body.Sprite = "card-plain";
        var band = body.Block("shade-bottom", 0f, 0f, "Band").Filling();
        // The band fills the whole body, so it goes before its siblings to lie behind them.
        band.Transform.SetAsFirstSibling();
        var rarity = body.Text("", TextSize.Name, name: "Rarity").At(Dock.Top, 0f, -180f);
        var face = PetCards.Face(body, 1.45f).At(Dock.Top, -350f, -530f);

        List<UpgradeStatFrame> stats = [];
        foreach (var stat in settings.statSettings.stats)
        {
            // The count of rows so far gives the offset, so each row must be added to the list
            // before the next is placed: -350, then -520. A third would come to -690 and meet the
            // description at -730.
            var row = StatRow(body).At(Dock.Top, 245f, -350f - stats.Count * 170f);
            row.InitializeStat(stat);
            stats.Add(row);
        }
        var text = body.Text("", TextSize.Body, wrapAt: 620f, name: "Description").At(Dock.Top, 245f, -730f).Sized(620f, 160f);
        text.FitsHeight = true;
        body.Text("FOR YOUR FIGHTER", TextSize.Body, Kit.Gold).At(Dock.Top, 0f, -900f);
        // The spacing is what the pitch leaves beside a row, 118 - 104 = 14. Three rows take 3 *
        // 104 + 2 * 14 = 340 and fit into the 360 of the group; more rows need a higher group.
        var lessons = body.Group("Bonuses", 1100f, 360f).At(Dock.Top, 0f, -1125f).Column(BonusPitch - BonusHeight);
        lessons.Object.Get<LayoutGroup>()!.Alignment = Dock.Top;
        // Made into a list at once, because a lazy sequence would build new rows each time it is
        // walked.
        List<UpgradePlayerStatFrame> bonuses = [.. Enumerable.Range(0, BonusRows).Select(_ => BonusRow(lessons))];
        var buttons = body.Group("Buttons", 1150f, 181f).At(Dock.Bottom, 0f, 160f).Row(40f);

        // In heightFor, bonuses is a number and hides the list of the same name. Two of them give
        // 1260 + 2 * 118 = 1496.
        var info = new SkillInfoPopup
        {
            panel = window, previewSkillCard = face, statFrames = stats, playerStatFrames = bonuses, background = body, decoration = band,
            heightFor = static bonuses => InfoHeight + bonuses * BonusPitch, nameText = window.Title, rarityText = rarity, descriptionText = text,
            equipButton = buttons.MainButton("Equip", "EQUIP", Look.Go),
            unequipButton = buttons.MainButton("Unequip", "TAKE OFF", Look.Quiet),
            upgradeButton = buttons.MainButton("Upgrade", "UPGRADE", Look.Reward),
            animator = face.Get<UiNode>()!.Animated(), upgradeParticle = face.Get<UiNode>()!.Flash(900f).Get<Animator>(),
        };
        return window.Object.Add(info);
    }

    private static UpgradeStatFrame StatRow(UiNode parent)
    {
        var row = parent.Block("inset", 640f, 150f, "Stat");
        // Name and value differ in width but start at the same edge: 350 - 400 / 2 and 255 - 210 /
        // 2 are both 150.
        var name = row.Text("", TextSize.Small, Kit.Soft, most: 400f, name: "Name").At(Dock.Left, 350f, 34f);
        var value = row.Text("", TextSize.Body, most: 210f, name: "Value").At(Dock.Left, 255f, -24f);
        name.Alignment = value.Alignment = Label.Align.Left;
        return row.Object.Add(new UpgradeStatFrame
        {
            statIcon = row.Icon("", 104f).At(Dock.Left, 80f), statName = name, statValueText = value,
            arrowIcon = row.Icon("right", 54f, "Arrow").At(Dock.Right, -225f, -24f),
            nextLevelStat = row.Text("", TextSize.Body, Kit.Green, most: 180f, name: "Next").At(Dock.Right, -105f, -24f),
        });
    }

    private static UpgradePlayerStatFrame BonusRow(UiNode parent)
    {
        var row = parent.Block("inset", 1100f, BonusHeight, "Bonus");
        var text = row.Text("", TextSize.Body, most: 900f).At(Dock.Center, 40f);
        text.Alignment = Label.Align.Left;
        // Both icons stand on the same spot, as two states of one mark, so only one of them should
        // show at a time.
        return row.Object.Add(new UpgradePlayerStatFrame
        {
            description = text, // No lock: all bonuses count from the first level on. The levels only light them up.
            lockIcon = row.Icon("plus", 52f, "Lock").At(Dock.Left, 70f), dotIcon = row.Icon("check", 64f, "Open").At(Dock.Left, 70f),
        });
    }

    public static RarityChancePopup BuildChances(UiNode canvas, SkillSettings settings)
    {
        // With rows 166 high this leaves 24 between them. The window grows by the same pitch, so 5
        // rarities make it 350 + 5 * 190 = 1300 high.
        const float pitch = 190f;
        var rarities = settings.raritySettings.rarities;
        var window = canvas.Window("DrawChances", "DRAW CHANCES", 1180f, 350f + rarities.Count * pitch);
        var now = window.Body.Text("", TextSize.Name, name: "Now").At(Dock.Top, 100f, -210f);
        window.Body.Icon("right", 60f).At(Dock.Top, 245f, -210f);
        var next = window.Body.Text("", TextSize.Name, Kit.Gold, name: "Next").At(Dock.Top, 390f, -210f);
        List<RarityChanceFrame> frames = [];
        foreach (var rarity in rarities)
        {
            var frame = ChanceRow(window.Body).At(Dock.Top, 0f, -350f - frames.Count * pitch);
            // Ties the row to its rarity, so the frames stand in the order of the settings.
            frame.Initialize(rarity);
            frames.Add(frame);
        }
        return window.Object.Add(new RarityChancePopup { window = window, currentLevelTxt = now, nextLevelTxt = next, rarityChanceFrames = frames });
    }

    private static RarityChanceFrame ChanceRow(UiNode parent)
    {
        const float width = 1060f, height = 166f;
        var border = parent.Block("card-plain", width, height, "Rarity");
        // The inset of 15 leaves the border visible all round and makes the background 1030 by
        // 136.
        var background = border.Block("card-plain", 0f, 0f, "Background").Filling(15f);
        var light = background.Block("shade-top", 0f, 0f, "Light").Filling();
        var pattern = background.Block("shade-bottom", 0f, 0f, "Pattern").Filling();
        // This field covers 735 to 1025 of the background's 1030. The current chance, 240 wide
        // around 615, ends just where it begins, so widening either one makes them overlap.
        var next = background.Block("card-plain", 290f, height - 44f, "NextLevel").At(Dock.Right, -150f, 2f);
        var name = background.Text("", TextSize.Name, most: 420f, name: "Name").At(Dock.Left, 260f, 4f);
        name.Alignment = Label.Align.Left;
        return border.Object.Add(new RarityChanceFrame
        {
            border = border, background = background, innerLight = light, pattern = pattern, nextBackground = next, rarityNameTxt = name,
            currentChanceTxt = background.Text("", TextSize.Name, most: 240f, name: "Chance").At(Dock.Center, 100f, 4f),
            nextChanceTxt = next.Text("", TextSize.Name, Kit.Gold, most: 240f, name: "NextChance").At(Dock.Center, 0f, 4f),
            levelUpParticle = border.Flash(700f),
        });
    }
}
