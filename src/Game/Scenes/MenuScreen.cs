namespace Korvane.Game.Scenes;

/// <summary>The menu between runs: balances above, what is open at the sides, the call to start, and the tabs below.</summary>
public static class MenuScreen
{
    private const int Order = -100, BalancesOrder = -25;
    private const float SideButton = 172f, SidePitch = 240f;

    /// <summary>Top of the buttons at the sides, from the middle of the window's upper part: a tall window moves them down.</summary>
    private const float SideHeight = 0.616f, SideTop = 558f;

    public static void Build(InGameUI screen)
    {
        var canvas = Kit.Canvas("Menu", Order);
        var menu = new InGameUIMenuController();
        var tapToStart = menu.tapToStartPanel = screen.tapToStartPanel = canvas.Group("TapToStart").Filling();
        var pages = canvas.Group("Pages").Filling();
        var bar = canvas.Group("BottomMenu").Filling();
        screen.bottomMenues = bar;

        var ribbon = tapToStart.Ribbon("").At(Dock.Top, 0f, -376f);
        screen.stageText = ribbon.Inside<Label>();
        var chapter = tapToStart.Text("", TextSize.Small, Kit.Soft, name: "Chapter").At(Dock.Top, 0f, -254f);
        screen.bestBar = tapToStart.Bar("Best", "gold", 530f, 50f).At(Dock.Top, 0f, -522f);
        screen.menuPanel = canvas.Group("MenuOnly").Filling();
        screen.menuPanel.IconButton("Settings", "settings", tap: screen.PauseGame, size: 130f).At(Dock.TopRight, -122f, -122f);
        BuildBalances(screen, menu);
        BuildSideButtons(tapToStart, menu);
        FightTab.Build(tapToStart, screen);
        QuestPanels.Build(tapToStart, menu, screen);

        var tabs = bar.Object.Add(new BottomMenu());
        tabs.bar = bar.TabBar(
            ("pets", "Pets", () => tabs.Tap(0)), ("talents", "Talents", () => tabs.Tap(1)), ("fight", "FIGHT", () => tabs.Tap(2)),
            ("inventory", "Items", () => tabs.Tap(3)), ("ring", "Ring", () => tabs.Tap(4)));
        tabs.bottomMenuTabs =
        [
            Tab(0, static () => SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey), Feature.Pet, PetScreen.Build(pages)),
            Tab(1, SaveLoadManager.IsTalentMenuUnlocked, Feature.Talents, TalentScreen.Build(pages)),
            new(tabs.bar.Tabs[2]),
            Tab(3, SaveLoadManager.IsInventoryUnlocked, Feature.Inventory, InventoryScreen.Build(pages)),
            Tab(4, static () => SaveLoadManager.GetChapter() >= StageInducator.StageOf(Feature.Ring), Feature.Ring, RingScreen.Build(pages)),
        ];
        BuildOverlays(pages, menu);
        PowerBanner.Build();
        MenuDots.Build(menu, tabs.bar);
        canvas.Object.Add(menu);
        canvas.Object.Add(new BaseSceneController { freeLook = Scene.Find<FreeLookCamera>(), textChapter = chapter });

        BottomMenuTab Tab(int index, Func<bool> isUnlocked, Feature feature, ITabPanel page) =>
            new(tabs.bar!.Tabs[index], page, isUnlocked, () => $"WIN STAGE {StageInducator.StageOf(feature)} TO OPEN THIS");
    }

    /// <summary>In front of the panels at the end of a run.</summary>
    private static void BuildBalances(InGameUI screen, InGameUIMenuController menu)
    {
        screen.balances = Kit.Canvas("BalancesCanvas", BalancesOrder).Group("BalancesPlace").Filling();
        var row = menu.currencyHolder = screen.balances.Group("Balances", 1100f, 100f).At(Dock.Top, -90f, -122f).Row(46f);
        row.Object.Get<LayoutGroup>()!.Alignment = new Vector2(0f, 0.5f);
        screen.enemyMenuParent = EnergyCounter(row);
        row.Balance(CurrencyTypes.Coins, 250f);
        row.Balance(CurrencyTypes.Gem, 240f);
        menu.shopCurrency = row.Balance(CurrencyTypes.ShopGem, 210f);
        menu.shopCurrency.Object.Add<Button>().Clicked += NoCrystalPanel.Open;
    }

    private static KitCounter EnergyCounter(UiNode row)
    {
        var counter = row.Counter("EnergyCounter", "energy", width: 236f);
        var timer = counter.Text("", TextSize.Small, Kit.Soft, most: 220f, name: "Timer").At(Dock.Bottom, 20f, -24f);
        counter.Object.Add(new EnergyFrame { energyCanvasGroup = counter, energyTxts = [counter.Label], timerTxts = [timer], animator = counter.Animator, icon = counter.Icon });
        counter.Object.Add<Button>().Clicked += NoEnergyPanel.Open;
        return counter;
    }

    private static void BuildSideButtons(UiNode parent, InGameUIMenuController menu)
    {
        var left = Side("Left", 0f, 144f);
        menu.chestButton = left.IconButton("Chests", "chest", "Chests", Look.Reward, size: SideButton);
        menu.dungeonMenuButton = left.IconButton("Dungeon", "dungeon", "Dungeon", size: SideButton);
        menu.GiantBtn = left.IconButton("Giant", "yeti", "Giant", Look.Alarm, size: SideButton);
        menu.giantCounter = menu.GiantBtn.Face.Icon("dot", 70f, "Entries").At(Dock.TopRight, -8f, -8f).Text("", TextSize.Small);
        menu.collectibleButton = left.IconButton("Album", "cards", "Album", size: SideButton);
        menu.QuestBtn = left.IconButton("Quests", "quest", "Quests", Look.Neutral, size: SideButton);
        menu.QuestBtn.Visible = false;
        var right = Side("Right", 1f, -144f);
        menu.shopMenuBtn = right.IconButton("Shop", "shop", "Shop", Look.Neutral, size: SideButton);
        menu.DailyBtn = right.IconButton("Daily", "daily", "Daily", Look.Go, size: SideButton);
        menu.noAdsOfferBtn = right.IconButton("NoAds", "noAds", "No ads", Look.Alarm, size: SideButton);
        menu.weeklyDeactiveBtn = right.IconButton("Weekly", "calendar", "Boost", size: SideButton);
        menu.weeklyActiveBtn = right.IconButton("WeeklyActive", "calendar", "Boosted", Look.Reward, size: SideButton);
        PiggyBankPanel.Build(menu, SideButton).At(new Vector2(1f, SideHeight), -144f, SideTop - 3f * SidePitch - SideButton * 0.5f);

        UiNode Side(string name, float edge, float x)
        {
            var side = parent.Group(name, SideButton, 0f).At(new Vector2(edge, SideHeight), x, SideTop);
            side.Pivot = new Vector2(0.5f, 1f);
            return side.Column(SidePitch - SideButton, fits: true);
        }
    }

    private static void BuildOverlays(UiNode pages, InGameUIMenuController menu)
    {
        ChestScreen.Build(pages, menu);
        DungeonScreen.Build(pages, menu);
        AlbumScreen.Build(pages, menu);
        var windows = Kit.Canvas("MenuWindows", 10);
        ShopPopups.Build(windows);
        ShopScreen.Build(windows, menu);
        DailyRewardScreen.Build(windows, menu);
        ChainOfferScreen.Build(windows, menu.tapToStartPanel!);
        EventPassScreen.Build(windows, menu.tapToStartPanel!);
    }
}
