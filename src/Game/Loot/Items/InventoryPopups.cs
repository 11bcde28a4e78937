/*
 * Lays out the item window, the sheet of all stats and the merge table with its result window.
 * Each builder creates empty nodes once and passes them to the class that fills them later:
 * ItemInfoPanel, the StatInfo rows or MergePanelHandler. InventoryScreen.Build calls all three and
 * gives BuildInfo and BuildMerge the same popup canvas. Most nodes get a normal place with At and
 * another for wide windows with Wide, so a change to one layout usually needs a look at the other.
 */
namespace Korvane.Game.Loot;

/// <summary>What opens over the inventory: one item in full, the merge table with its result, and the stats.</summary>
public static class InventoryPopups
{
    private const float RowHeight = 116f, StatHeight = 132f;

    /// <summary>
    /// The order here is the order of the rows in the stats sheet and in the merge result. The
    /// names are used by the sheet alone.
    /// </summary>
    private static readonly (PlayerStatType Type, string Name)[] Stats =
    [
        (PlayerStatType.damage, "Damage"), (PlayerStatType.maxhp, "Health"), (PlayerStatType.rate, "Speed"),
        (PlayerStatType.range, "Range"), (PlayerStatType.critchance, "Critical chance"),
        (PlayerStatType.critDamage, "Critical damage"), (PlayerStatType.shield, "Defence"), (PlayerStatType.lifesteal, "Lifesteal"),
        (PlayerStatType.knockback, "Knockback"), (PlayerStatType.expGain, "Experience"),
    ];

    /// <summary>
    /// Returns nothing: the finished ItemInfoPanel stays on the body of the window it fills.
    /// </summary>
    public static void BuildInfo(UiNode canvas)
    {
        var window = canvas.Window("ItemInfo", "", 1260f, 1740f).Docked();
        var body = window.Body;

        var frame = InventoryCards.Ground(body, "Frame").Sized(400f, 440f).At(Dock.Top, -375f, -400f);
        var picture = frame.Icon("", 320f, "Picture").At(Dock.Center, 0f, 14f);
        var burst = frame.Flash(1000f).Get<Animator>();
        // Every rarity gets its own ground and word, and all but Common get stars. The sets lie on
        // the same spot, so they are grouped by rarity to be switched as one. ToArray matters
        // because the lambda creates nodes: it runs here, once for each rarity.
        var rarities = Enum.GetValues<ItemRarity>().Select(r =>
        {
            var ground = InventoryCards.Ground(frame, "Rarity").Filling();
            ground.Colour = InventoryCards.RankColours[(int)r];
            // The picture and the flash are already children of the frame, so a ground added now
            // has to move behind them.
            ground.Transform.SetAsFirstSibling();
            var word = body.Text(r.ToString().ToUpperInvariant(), TextSize.Name, name: "RarityName").At(Dock.Top, 210f, -222f);
            word.Colour = InventoryCards.TextColours[(int)r];
            return new ItemInfoPanel.RarityObjects(r, r == ItemRarity.Common ? [ground, word] : [ground, word, InventoryCards.Stars(frame, r, 250f)]);
        }).ToArray();
        frame.Sprite = "";

        var description = body.Text("", TextSize.Body, Kit.Soft, wrapAt: 640f, name: "Description").At(Dock.Top, 210f, -345f).Sized(640f, 150f);
        description.FitsHeight = true;
        var level = Fact(body, "upgrade", "Level", 60f);
        var power = Fact(body, "fight", "Power", 385f);
        var copies = body.Bar("ItemCopies", "gold", 360f, 56f).At(Dock.Top, -375f, -640f);

        // The step is the row height plus a gap of 16, so the two rows stand at -720 and -852.
        ItemInfoPanel.BasicStat[] stats = [.. Enumerable.Range(0, 2).Select(i => StatRow(body, -720f - i * (RowHeight + 16f)))];
        body.Text("EVERY RARITY ADDS A TRAIT", TextSize.Small, Kit.Gold).At(Dock.Top, 0f, -962f);
        // Traits start at rarity 1, because Common has none: i = 0 to 3 gives rarities 1 to 4. For
        // the same reason the panel below gets TextColours without its first entry, which keeps
        // colour 0 with trait 0.
        ItemInfoPanel.BonusEffectWRarity[] traits = [.. Enumerable.Range(0, 4).Select(i => TraitRow(body, (ItemRarity)(i + 1), -1045f - i * 112f))];

        // Two buttons of 372 and the gap of 24 fill the 768 exactly. In a wide window two of 560
        // and the gap take 1144 of 1160.
        var buttons = body.Group("Upgrades", 768f, 181f).At(Dock.Bottom, -206f, 136f).Wide(Dock.Bottom, 0f, 352f, 1160f).Row(24f);
        // This group has no Row, so EQUIP and TAKE OFF lie on the same spot and are meant to be
        // shown one at a time.
        var wearing = body.Group("Wearing", 372f, 181f).At(Dock.Bottom, 388f, 136f).Wide(Dock.Bottom, 0f, 142f, 1160f);
        var upgrade = buttons.MainButton("UpgradeItem", "UPGRADE", Look.Go, width: 372f).Wide(Dock.Center, width: 560f);
        // These buttons get no tap here, unlike those of the merge table; the panel receives the
        // buttons themselves.
        body.Object.Add(new ItemInfoPanel
        {
            panel = window, icon = picture, nameText = window.Title, descriptionText = description, levelText = level, totalPower = power,
            equipButton = wearing.MainButton("EquipItem", "EQUIP", Look.Reward, width: 372f).Wide(Dock.Center, width: 1160f),
            unequipButton = wearing.MainButton("TakeOffItem", "TAKE OFF", Look.Quiet, width: 372f).Wide(Dock.Center, width: 1160f),
            rangeNote = body.Text("RANGE IS AT ITS BEST", TextSize.Small, Kit.Green, name: "RangeNote").At(Dock.Bottom, 0f, 262f).Wide(Dock.Bottom, 0f, 478f),
            upgradeButton = upgrade, levelUpButtonWShopgem = buttons.MainButton("UpgradeForCrystals", "UPGRADE", Look.Neutral, width: 372f)
                .Wide(Dock.Center, width: 560f),
            priceInfos = [new(CurrencyTypes.Gem, upgrade)], basicStats = stats, bonusesWRarity = traits,
            rarityrTextColors = InventoryCards.TextColours[1..], rarityObjects = rarities,
            upgradeParticle = burst, basicAnimators = [picture.Animated(), .. stats.Select(s => s.basicStatParent.Animated())],
            slider = copies, sliderObject = copies.Node, countText = copies.Label, arrow = copies.Node.Icon("upgrade", 64f).At(Dock.Right, 30f),
        });
    }

    /// <summary>
    /// Returns the label inside the pill, since the caller has only the text to change.
    /// </summary>
    private static Label Fact(UiNode parent, string icon, string name, float x)
    {
        var pill = parent.Block("pill", 300f, 92f, name).At(Dock.Top, x, -505f);
        pill.Icon(icon, 84f).At(Dock.Left, 40f, 2f);
        return pill.Text("", TextSize.Body, most: 190f, name: name + "Text").At(Dock.Center, 34f, 1f);
    }

    private static ItemInfoPanel.BasicStat StatRow(UiNode parent, float y)
    {
        var row = parent.Block("inset", 1140f, RowHeight, "Stat").At(Dock.Top, 0f, y);
        var name = row.Text("", TextSize.Body, Kit.Soft, most: 430f, name: "Name").At(Dock.Left, 345f);
        name.Alignment = Label.Align.Left;
        var values = row.Group("Values", 560f, RowHeight).At(Dock.Right, -310f).Row(10f);
        values.Object.Get<LayoutGroup>()!.Alignment = Dock.Right; // without a next level the value takes its place
        var value = values.Text("", TextSize.Body, most: 220f, name: "Value");
        value.Alignment = Label.Align.Right;
        // Arrow and next value share one group, so that hiding a single node removes both from the
        // row.
        var next = values.Group("Next", 300f, RowHeight);
        next.Icon("right", 54f, "Arrow").At(Dock.Left, 24f);
        return new(row, row.Icon("", 88f).At(Dock.Left, 74f), name, value,
            next, next.Text("", TextSize.Body, Kit.Green, most: 220f, name: "NextValue").At(Dock.Center, 28f));
    }

    private static ItemInfoPanel.BonusEffectWRarity TraitRow(UiNode parent, ItemRarity rarity, float y)
    {
        var row = parent.Block("inset", 1140f, 100f, "Trait").At(Dock.Top, 0f, y);
        InventoryCards.Stars(row, rarity, 150f).At(Dock.Left, 104f);
        var text = row.Text("", 43f, most: 830f, name: "Trait").At(Dock.Left, 615f);
        text.Alignment = Label.Align.Left;
        // Lock and check take the same place at the right edge, so one of them should be visible
        // at a time.
        return new(rarity, row, text, row.Icon("lock", 62f, "Lock").At(Dock.Right, -50f), row.Icon("check", 62f, "Open").At(Dock.Right, -50f));
    }

    // Stats

    public static ItemPanelHandler.StatInfo[] BuildStats(UiNode sheet, Action close, out Animator animator, out UiNode capNotice)
    {
        var panel = sheet.Block("panel", 0f, 0f, "AllStats").Filling();
        panel.BlocksPointer = true;
        animator = panel.Animated(startsHidden: true);
        panel.Text("WITH EVERYTHING YOU WEAR", TextSize.Body, Kit.Gold, most: 1050f).At(Dock.Top, -60f, -92f).Wide(Dock.Top, -70f, -92f, 760f);
        panel.IconButton("CloseStats", "close", look: Look.Alarm, tap: close, size: 120f).At(Dock.TopRight, -90f, -92f);
        // Adding 1 before the whole-number division rounds the count of lines up: ten stats make 5
        // lines of 150, so the notice stands at -250 - 750 + 36 = -964. An eleventh stat would
        // move it down by one line.
        capNotice = panel.Text("RANGE IS AT ITS BEST", TextSize.Small, Kit.Green, name: "RangeCap")
            .At(Dock.Top, 0f, -250f - (Stats.Length + 1) / 2 * (StatHeight + 18f) + 36f).Wide(Dock.Bottom, 0f, 60f);
        var rows = new ItemPanelHandler.StatInfo[Stats.Length];
        for (var i = 0; i < rows.Length; i++)
        {
            var (type, name) = Stats[i];
            // Normally two columns: the remainder picks the side and i / 2 the line, so i = 3 goes
            // right at -400. A wide window has one column, where i = 3 stands at -694. Its step of
            // 148 is written out and must stay above StatHeight if that grows.
            var row = panel.Block("inset", 650f, StatHeight, name).At(Dock.Top, i % 2 == 0 ? -337f : 337f, -250f - i / 2 * (StatHeight + 18f))
                .Wide(Dock.Top, 0f, -250f - i * 148f, 960f);
            row.Icon(ItemInfoPanel.GetStatIcon(type), 78f).At(Dock.Left, 64f);
            var title = row.Text(name, 42f, Kit.Soft, most: 310f, name: "Name").At(Dock.Left, 275f);
            title.Alignment = Label.Align.Left;
            var value = row.Text("", TextSize.Body, most: 190f, name: "Value").At(Dock.Right, -125f);
            value.Alignment = Label.Align.Right;
            rows[i] = new(type) { statText = [value] };
        }
        return rows;
    }

    // Merging

    public static MergePanelHandler BuildMerge(UiNode place, UiNode canvas)
    {
        const float pitch = 300f, wideZoom = 0.72f;
        MergePanelHandler merge = null!; // the taps below come later
        var panel = place.Block("panel", 0f, 0f, "MergeTable").Filling();
        panel.Size = new Vector2(-30f, -270f);
        panel.Position = new Vector2(0f, -125f);
        panel.Wide(new UiPlace(Dock.Center, Dock.Center, Dock.Center, Vector2.Zero, new Vector2(1410f, 0f), wideZoom));
        // The panel is drawn at wideZoom, so its height is divided by it to fill the zone after
        // scaling: a room of 900 needs 1250, and 1250 * 0.72 is 900 again. It is worked out anew
        // at each shaping because the room can change.
        panel.Shaped(static n =>
        {
            if (n.IsWide) n.Size = n.Size with { Y = Kit.RoomOf(Zone.Details).Size.Y / wideZoom };
        });
        panel.BlocksPointer = true;
        panel.Ribbon("MERGE", 620f).At(Dock.Top, 0f, -6f).Wide(Dock.Top, 0f, -6f, zoom: 1.6f);
        panel.IconButton("CloseMerge", "close", look: Look.Alarm, tap: () => merge.CloseMergePanel(), size: 124f).At(Dock.TopRight, -60f, -50f)
            .Wide(Dock.TopRight, -50f, -50f, zoom: 1.4f);

        // Three become one: beside them, or below them in the high table of a wide window.
        UiNode Copy(UiNode copy, int i) => copy.At(Dock.Center, -510f + i * pitch, 110f).Wide(Dock.Center, (i - 1) * 430f, 640f, zoom: 1.35f);
        static UiNode Made(UiNode made) => made.At(Dock.Center, 515f, 110f).Wide(Dock.Center, 0f, -110f, zoom: 2f);
        // Copy places both these empty frames and the card holders further down, which keeps each
        // card on its frame. The numbers suit three copies: they stand at -510, -210 and 90,
        // before the arrow at 312. A fourth would land at 390, beyond the arrow, and the wide row
        // would no longer be centred.
        for (var i = 0; i < Inventory.CopiesToMerge; i++) Copy(panel.Block("inset", 280f, 324f, "Place"), i).Icon("plus", 110f).Alpha = 0.35f;
        // The result is beside the copies normally and below them in a wide window, so the arrow
        // holds one icon for each direction.
        var arrow = panel.Group("Arrow", 86f, 86f).At(Dock.Center, 312f, 110f).Wide(Dock.Center, 0f, 326f, zoom: 1.4f);
        arrow.Icon("right", 86f).OnlyWide(false);
        arrow.Icon("down", 86f).OnlyWide();
        Made(panel.Block("inset", 300f, 344f, "ResultPlace")).Icon("unknown", 120f).Alpha = 0.35f;
        var selection = panel.Group("Selection").Filling();
        var result = Made(panel.Group("Result", InventoryCards.Width, InventoryCards.Height));
        var glow = result.Glow("Glow", 620f, 620f, Kit.Gold, 0.5f);
        glow.Animated().SetBool("breath", true);
        // The preview is an ordinary card, button included; the button is switched off because
        // this card stands for an item not made yet.
        var preview = InventoryCards.Build(result);
        preview.upgradePanelButton!.Interactable = false;

        var text = panel.Text("", 54f, wrapAt: 1200f, name: "Gain").At(Dock.Center, 0f, -180f).Sized(1200f, 190f)
            .Wide(new UiPlace(Dock.Center, Dock.Center, Dock.Center, new Vector2(0f, -700f), new Vector2(900f, 330f), 1.4f));
        text.FitsHeight = true;
        var buttons = panel.Group("Buttons", 1300f, 160f).At(Dock.Bottom, 0f, 128f).Wide(Dock.Bottom, 0f, 150f, zoom: 1.15f).Row(40f);
        var quick = buttons.MainButton("QuickMerge", "MERGE ALL", Look.Reward, () => merge.QuickMerge(), width: 560f, height: 160f);
        var button = buttons.MainButton("MergeItems", "MERGE", Look.Go, () => merge.Merge(), width: 560f, height: 160f);
        panel.Visible = false;

        // The result window hangs on the popup canvas and not on the table, so hiding the table
        // does not hide it.
        var window = canvas.Window("MergeResult", "UPGRADED!", 1060f, 1240f);
        window.Body.Rays(1500f).At(Dock.Top, 0f, -480f).Transform.SetAsFirstSibling();
        var ground = InventoryCards.Ground(window.Body, "Frame").Sized(480f, 530f).At(Dock.Top, 0f, -480f);
        var picture = ground.Icon("", 390f, "Picture").At(Dock.Center, 0f, 18f);
        picture.Animated().SetBool("breath", true);
        var level = ground.Block("pill", 240f, 84f, "Level").At(Dock.Bottom, 0f, 30f).Text("", TextSize.Body);
        // A row is made for every entry of Stats, but the width suits two: 400 + 24 + 400 is 824
        // of 960, while three would need 1248. The handler gets each row's node with its type, so
        // that it can choose which to show.
        var rows = window.Body.Group("Stats", 960f, RowHeight).At(Dock.Bottom, 0f, 360f).Row(24f);
        window.Body.MainButton("Continue", "CONTINUE", Look.Go, () => merge.CloseUpgradePanel()).At(Dock.Bottom, 0f, 160f);

        // The lambdas above captured the variable and not its value, so this assignment is what
        // gives them their handler. A tap before it would hit null.
        return merge = panel.Object.Add(new MergePanelHandler
        {
            panel = panel, descriptionInfo = text, selectedObjectsHolder = selection,
            fakeItem = preview, fakeItemObject = result, mergeButton = button, quickMergeButton = quick,
            selectedItemHolders = [.. Enumerable.Range(0, Inventory.CopiesToMerge)
                .Select(i => Copy(selection.Group("Holder", InventoryCards.Width, InventoryCards.Height), i))],
            rankColors = InventoryCards.RankColours, upgradePanel = window, paper = window.Confetti().At(Dock.Center, 0f, 520f), upgradeIcon = picture,
            backGrounds = [ground], levelText = level, rarityBGs = [.. Enum.GetValues<ItemRarity>().Select(r => RarityWord(window.Body, r))],
            stats = [.. Stats.Select(s => ResultStat(rows, s.Type))],
        });
    }

    /// <summary>
    /// The words of all rarities share one place, so the handler has to show the one that fits the
    /// result.
    /// </summary>
    private static UiNode RarityWord(UiNode parent, ItemRarity rarity)
    {
        var word = parent.Text(rarity.ToString().ToUpperInvariant(), TextSize.Name, name: "RarityName").At(Dock.Top, 0f, -168f);
        word.Colour = InventoryCards.TextColours[(int)rarity];
        return word;
    }

    private static MergePanelHandler.StatFUpgrade ResultStat(UiNode parent, PlayerStatType type)
    {
        var row = parent.Block("inset", 400f, RowHeight, type.ToString());
        row.Icon(ItemInfoPanel.GetStatIcon(type), 84f).At(Dock.Left, 74f);
        return new(type, row.Text("", TextSize.Name, most: 240f).At(Dock.Center, 46f), row);
    }
}
