/*
 * Builds the chest page of the menu in code and wires it to ChestPanelHandler. Build makes the
 * page with its chances panel, the stage for the models, and the opening panels and odds table on
 * a canvas in front, then returns the MenuPage that opens and closes the page. The chests
 * themselves are made on demand, when Chest is called through chestButtonTemplate. Chance makes
 * the rows for both the panel and the table, so the column heads of both depend on its fixed
 * places.
 */
namespace Korvane.Game.Loot;

/// <summary>The chests, over the tabs: each stands on a plate with its keys, its level and what it costs without a key.</summary>
public static class ChestScreen
{
    private const float ChestWidth = 446f, Pitch = 20f, WidePitch = 110f, PlateHeight = 600f, StandHeight = 330f;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var door = menu.Doors.Door(DoorGroup.Rewards, DoorNames.Chests, "chest", "Chests");
        var page = menu.Pages.Group("CHESTS").Filling();
        page.Visible = false;
        page.Ribbon("CHESTS").At(Dock.Top, 0f, -290f).Wide(Dock.TopLeft, 760f, -106f);
        page.CloseButton(menu);
        // Three chests must fit: 3 * 446 + 2 * 20 = 1378 of the 1400 here, and 3 * 446 + 2 * 110 =
        // 1558 of the 1778 reserved in a wide window, which leaves room for two more gaps.
        var holder = page.Group("Chests", 1400f, PlateHeight + StandHeight).At(Dock.Center, 0f, 180f).Row(Pitch)
            .WideBlock(3f * ChestWidth + 4f * WidePitch, PlateHeight + StandHeight, head: 250f, foot: 350f, most: 1.42f)
            .Shaped(static n => n.Object.Get<LayoutGroup>()!.Spacing = new Vector2(n.IsWide ? WidePitch : Pitch));
        BuildChances(page);

        // Beside the page: the counts are there whatever the menu shows.
        var screen = new SceneObject("Chests");
        var camera = ChestStage.FindCamera();
        // Hung on the camera, so that the chest models keep their place in its view when it moves.
        var stage = new SceneObject("ChestStage", camera.Transform);
        var front = Kit.Screen("ChestOpening", PanelOrder);
        var panels = ChestPanels.Build(front);
        // Takes a recipe instead of finished chests: each call of chestButtonTemplate builds one
        // chest under the parent it is given, on this stage and for this camera.
        var handler = new ChestPanelHandler
        {
            panelHolder = holder, chestPanel = page, chestPanelButton = door.Node,
            chestButtonTemplate = parent => Chest(parent, stage, camera), chestUnlockAnim = ChestStage.BuildShow(camera, page, panels.Cover),
            chestInfoPanel = panels.Items, chestCollectibleEarnedPanel = panels.Collectibles, chestHeroEarnedPanel = panels.Heroes,
            collectibleKeyRewardIcon = "key-collectible",
        };
        handler.allChestObjects = [stage.Add(new Animator())];
        BuildTable(front);
        screen.Add(handler);
        return new MenuPage(door, new PlainPage(page, Come, static () => ChestPanelHandler.Instance?.ChestPanelActive(false)), SaveLoadManager.IsChestUnlocked,
            handler.HasAnyActiveChestWithKeys, News.Keys)
        {
            Kind = AllertController.typeDot.chest,
        };

        void Come()
        {
            handler.ChestPanelActive(true);
            RingCameraController.SwitchToRingCamera(Cams.ChestCam, 0f); // on a flight the chests would drop in from above, after their plates
        }
    }

    /// <summary>Before the balances, so that what a chest holds is never covered.</summary>
    private const int PanelOrder = -23;

    private static ChestItemBehaviour Chest(UiNode parent, SceneObject stage, VirtualCamera camera)
    {
        var card = parent.Block("", ChestWidth, PlateHeight + StandHeight, "Chest");
        var button = card.Object.Add(new CardButton { Face = card });
        // The stand fills the top 330 units and the plate the bottom 600, together the full 930 of
        // the card, so neither can grow alone without overlapping the other.
        var stand = card.Group("Stand", 395f, StandHeight).At(Dock.Top, 0f, -StandHeight * 0.5f);
        var plate = card.Block("panel", ChestWidth, PlateHeight, "Plate").At(Dock.Bottom, 0f, PlateHeight * 0.5f);

        // Created early because the controls below refer to it, but attached to the button's
        // object only at the end, when its fields are filled.
        var item = new ChestItemBehaviour { ChestPlace = stand };
        item.nameText = plate.Text("", TextSize.Body, Kit.Gold, most: 270f, name: "Name").At(Dock.Top, -38f, -64f);
        plate.IconButton("Odds", "info", look: Look.Neutral, tap: item.LoadChestRarityTable, size: 92f).At(Dock.TopRight, -58f, -62f);

        var keys = plate.Block("pill", 300f, 84f, "Keys").At(Dock.Top, 0f, -168f);
        keys.Icon("key-wood", 92f, "Key").At(Dock.Left, 46f);
        item.epicKey = keys.Icon("key-skull", 92f, "EpicKey").At(Dock.Left, 46f);
        item.colletibleKey = keys.Icon("key-collectible", 92f, "CollectibleKey").At(Dock.Left, 46f);
        item.chestCount = keys.Text("", TextSize.Body, most: 180f, name: "Count").At(Dock.Center, 36f);

        var level = item.commonChestLevelPanel = plate.Group("Level", 380f, 130f).At(Dock.Top, 0f, -296f);
        item.commonChestLevelText = level.Text("", TextSize.Small, Kit.Soft, most: 380f, name: "LevelText").At(Dock.Top, 0f, -26f);
        var bar = level.Bar("LevelBar", "purple", 370f, 62f).At(Dock.Bottom, 0f, 32f);
        item.commonChestProgressFill = bar;
        item.sliderPercentageText = bar.Label;

        // OPEN and the shop button take the same place, so only one of them should be visible at a
        // time. The green block gets no tap handler here, while the shop button itself calls
        // ChestUnlocked with this chest.
        var open = plate.Block("button-green", 370f, 140f, "Open").At(Dock.Bottom, 0f, 104f);
        open.Text("OPEN", TextSize.Name).At(Dock.Center, 0f, 8f);
        item.keyBtn = open;
        var shop = plate.Group("Shop", 370f, 140f).At(Dock.Bottom, 0f, 104f);
        var buy = shop.MainButton("Buy", "0", Look.Reward, () => ChestPanelHandler.Instance?.ChestUnlocked(item.Transform),
            nameof(CurrencyTypes.ShopGem), 370f, 140f);
        (item.shopBtn, item.shopBtnText) = (buy, buy.Caption);

        var chests = new SceneObject("Stand", stage.Transform);
        // One model for each kind, in the order of Enum.GetValues, which sorts by value. The
        // chest's own kind is not set in this method, so all of them are built.
        item.chestIcons = [.. Enum.GetValues<ChestTypes>().Select(kind => ChestModel.Build(chests.Transform, camera, kind).Object)];
        chests.SetActive(false); // until the page is open: the camera of a fight flies through here
        // ChestShow looks for this component on the node a chest came from and switches it off
        // while the chest is away, so it belongs on the stand node. The offset counts the row's
        // children, this card included: 1.1 for the first chest, 2.2 for the second.
        stand.Object.Add(new ChestStand
        {
            chests = chests, isReady = () => ChestPanelHandler.HasChestKey(item.typeChest),
            offset = parent.Transform.ChildCount * 1.1f,
        });
        button.Object.Add(item);
        return item;
    }

    /// <summary>A table below the chests, or in a wide window a strip of chips; as long as what it shows.</summary>
    private static void BuildChances(UiNode page)
    {
        var panel = page.Block("panel", 1360f, 400f, "CommonChances").At(Dock.Center, 0f, -375f);
        // With the pivot on the top edge, the panel grows downwards as rows are added and its
        // upper edge stays put.
        panel.Pivot = new Vector2(0.5f, 1f);
        panel.Wide(Dock.Bottom, Kit.RailWidth * 0.5f, 304f, 0f, 256f).Column(fits: true)
            .Shaped(static n => Lay(n, 12f, new Vector4(34f, 22f, 34f, 26f)));
        var head = panel.Group("Head", 1300f, 90f).Shaped(static n => n.Size = n.IsWide ? new Vector2(470f, 190f) : new Vector2(1300f, 90f));
        head.Text("COMMON CHEST", TextSize.Body, Kit.Gold, most: 560f).At(Dock.Left, 300f).Wide(Dock.Center, 0f, 42f, 440f);
        // The heads at 170 and 490 match the chance columns in the rows below: 1290 * 0.13 = 167.7
        // and 1290 * 0.38 = 490.2.
        var now = head.Text("", TextSize.Body, most: 230f, name: "Now").At(Dock.Center, 170f).Wide(Dock.Center, -140f, -42f, 160f);
        head.Icon("right", 44f).At(Dock.Center, -36f, -42f).OnlyWide();
        var next = head.Text("", TextSize.Body, Kit.Soft, most: 230f, name: "Next").At(Dock.Center, 490f).Wide(Dock.Center, 108f, -42f, 220f);
        var rows = panel.Group("Rows", 1300f, 190f).Column(12f, fits: true).Shaped(static n =>
        {
            n.Size = new Vector2(1300f, 190f); // one of them follows what it holds
            Lay(n, 12f, default);
        });
        // The five cards must follow CardRarity, since ChestProbabilityPanel addresses them by
        // that number. The initialiser runs in order, so the collector key's row is created last
        // and stands after them.
        panel.Object.Add(new ChestProbabilityPanel
        {
            probabilityPanel = panel, textChapterFirst = now, textChapterSecond = next,
            allCards = [.. Enumerable.Range(0, 5).Select(i => Chip(Chance(rows, i, 1290f)))], collectorKey = Chip(Chance(rows, 2, 1290f)),
        });

        static void Lay(UiNode n, float spacing, Vector4 padding)
        {
            var layout = n.Object.Get<LayoutGroup>()!;
            (layout.Along, layout.Spacing, layout.Padding) =
                (n.IsWide ? LayoutGroup.Direction.Row : LayoutGroup.Direction.Column, new Vector2(spacing), padding);
        }

        // The name above, the chances below it
        static ChestProbabilityCard Chip(ChestProbabilityCard card)
        {
            // The narrow size repeats the 1290 by 112 that Chance gave the row, so that coming
            // back from a wide window restores it.
            card.backgroundImage!.Shaped(static n => n.Size = n.IsWide ? new Vector2(300f, 190f) : new Vector2(1290f, 112f));
            card.rarityNameText!.Shaped(static n => ((Label)n).Alignment = n.IsWide ? Label.Align.Center : Label.Align.Left)
                .Wide(Dock.Center, 0f, 38f, 270f);
            card.currentProbabilityText!.Wide(Dock.Center, -82f, -38f, 120f);
            card.arrow!.Wide(Dock.Center, 0f, -38f, zoom: 0.75f);
            card.nextProbabilityText!.Wide(Dock.Center, 82f, -38f, 120f);
            return card;
        }
    }

    /// <summary>The columns stand at fixed places, so that heads can stand above them.</summary>
    private static ChestProbabilityCard Chance(UiNode parent, int rarity, float width)
    {
        var row = parent.Block("inset", width, 112f, "Chance");
        // The centre lies half the text's width plus 46 from the left, so names start 46 units in,
        // whatever the row's width.
        var name = row.Text("", TextSize.Body, most: width * 0.44f, name: "Name").At(Dock.Left, width * 0.22f + 46f);
        name.Alignment = Label.Align.Left;
        name.Colour = Kit.RarityColour(rarity);
        // Midway between the two chances: (0.13 + 0.38) / 2 = 0.255.
        var arrow = row.Icon("right", 52f).At(Dock.Center, width * 0.255f);
        arrow.Alpha = 0.7f;
        // Each card gets a colour for every CollectiblesRarity, not just for its own, because
        // ChestRarityTable.Paint asks a card for whatever rarity its row stands for at the moment.
        return row.Object.Add(new ChestProbabilityCard
        {
            backgroundImage = row, rarityNameText = name, arrow = arrow,
            currentProbabilityText = row.Text("", TextSize.Body, most: 220f, name: "Now").At(Dock.Center, width * 0.13f),
            nextProbabilityText = row.Text("", TextSize.Body, Kit.Gold, most: 220f, name: "Next").At(Dock.Center, width * 0.38f),
            rarityColors = [.. Enum.GetValues<CollectiblesRarity>().Select(static r => new ChestProbabilityCard.RarityColor(r, Kit.RarityColour((int)r)))],
        });
    }

    private static void BuildTable(UiNode canvas)
    {
        const float width = 1120f, row = width - 110f;
        var root = canvas.Group("ChestOdds").Filling();
        root.Dim(0.8f);
        // On a ground of its own: the page behind has letters there.
        root.Block("pill", 620f, 100f, "Foot").At(Dock.Bottom, 0f, 360f).Wide(Dock.Bottom, 0f, 130f)
            .Text("TAP TO CONTINUE", TextSize.Body, Kit.Soft, name: "TapToContinue");
        var back = root.Block("panel", width, 0f, "Back").Column(14f, fits: true);
        back.Object.Get<LayoutGroup>()!.Padding = new Vector4(0f, 40f, 0f, 60f);
        var head = back.Group("Head", row, 250f);
        // Both titles share one place, as do the four chest pictures below;
        // ChestRarityTable.ShowKind leaves one of each visible.
        var regular = head.Text("INSIDE THIS CHEST", TextSize.Heading, Kit.Gold, most: 700f).At(Dock.Top, 80f, -70f);
        var collectible = head.Text("COLLECTOR CHEST", TextSize.Heading, Kit.Gold, most: 700f).At(Dock.Top, 80f, -70f);
        Picture Kind(string sprite) => head.Icon(sprite, 190f, sprite).At(Dock.TopLeft, 100f, -86f);
        var table = new ChestRarityTable
        {
            bgImage = back, bgEpic = 0xE9C9FF, titleRegular = regular, titleCollectible = collectible,
            commonArrow = Kind("chest-wood"), epicArrow = Kind("chest-skull"),
            colelctibleArrow = Kind("chest-collectible"), heroArrow = Kind("chest-heroChest"),
            currentLevel = head.Text("", TextSize.Body, most: 240f, name: "NowLevel").At(Dock.Bottom, row * 0.13f, 42f),
            nextLevel = head.Text("", TextSize.Body, Kit.Gold, most: 240f, name: "NextLevel").At(Dock.Bottom, row * 0.38f, 42f),
        };
        table.chestProbabilityCards = [.. Enumerable.Range(0, 5).Select(i => (ChestProbabilityCard?)Chance(back, i, row))];
        // BuildCards adds the empty slot before it calls this, so Count - 1 is the new row's own
        // index: 5 for the sixth row. collectibleRatio is assigned further down, which is early
        // enough because the factory runs only when a table is loaded.
        table.cardTemplate = () =>
        {
            var card = Chance(back, table.chestProbabilityCards.Count - 1, row);
            // The two rows that are no rarity stay at the end.
            card.Transform.SiblingIndex = table.collectibleRatio!.Transform.SiblingIndex;
            return card;
        };
        table.collectibleRatio = Chance(back, 0, row);
        table.collectibleKeyChance = Chance(back, 2, row);
        table.animPanel = root.Animated(startsHidden: true);
        root.Object.Add(table);
    }
}
