/*
 * Puts together the menu between runs on a canvas of its own, with the balances on a second one in
 * front of it. Build first makes the groups and the menu controller, since the pages, tabs and
 * balances are built into them or register with them. The run screen and the controller are filled
 * step by step along the way, and the controller joins the canvas only when its pages and tabs are
 * there. Most positions are given twice, once for a tall window and once through Wide.
 */
using Korvane.Game.Loot.Forge;

namespace Korvane.Game.Scenes;

/// <summary>The menu between runs: balances above, the doors to everything, the call to start, and the tabs.</summary>
public static class MenuScreen
{
    /// <summary>
    /// The higher order lies in front: the balances at -25 cover the menu at -100, and the windows
    /// at 10 cover both.
    /// </summary>
    private const int Order = -100, BalancesOrder = -25;

    /// <summary>As much as "1.23M" takes in full size.</summary>
    private const float BalanceWidth = 252f;

    /// <summary>In a wide window: the middle of the column beside the fighter, from the right edge.</summary>
    public const float SideMiddle = -Kit.Edge - Kit.SideWidth * 0.5f;

    /// <summary>
    /// The run screen must exist already, as this fills its panels, labels and bars and binds its
    /// pause to the settings button.
    /// </summary>
    public static void Build(InGameUI screen)
    {
        var canvas = Kit.Screen("Menu", Order);
        var tapToStart = canvas.Group("TapToStart").Filling();
        var doors = tapToStart.Doors();
        var pages = canvas.Group("Pages").Filling();
        var menu = new InGameUIMenuController { tapToStartPanel = tapToStart, Doors = doors, Pages = pages, Windows = Kit.Canvas("MenuWindows", 10) };
        screen.tapToStartPanel = tapToStart;
        var bar = canvas.Group("BottomMenu").Filling();
        screen.bottomMenues = bar;

        var ribbon = tapToStart.Ribbon("").At(Dock.Top, 0f, -376f).Wide(Dock.TopRight, SideMiddle, -277f);
        screen.stageText = ribbon.Inside<Label>();
        // Has no wide position, because it is shown only when the window is not wide.
        var chapter = tapToStart.Text("", TextSize.Small, Kit.Soft, name: "Chapter").At(Dock.Top, 0f, -254f).OnlyWide(false);
        screen.bestBar = tapToStart.Bar("Best", "gold", 530f, 50f).At(Dock.Top, 0f, -522f).Wide(Dock.TopRight, SideMiddle, -420f, 700f, 50f);
        screen.menuPanel = canvas.Group("MenuOnly").Filling();
        screen.menuPanel.IconButton("Settings", "settings", tap: screen.PauseGame, size: 130f).At(Dock.TopRight, -122f, -122f)
            .Wide(Dock.BottomLeft, Kit.RailWidth * 0.5f, 112f);
        BuildBalances(screen, menu);
        FightTab.Build(tapToStart, screen);
        BuildPages(menu, screen);
        BuildTabs(bar, pages);
        MissionScreen.Build(menu);
        PowerBanner.Build();
        // Comes after the pages and tabs, so the controller is complete when it joins the scene.
        canvas.Object.Add(menu);
        // The camera is looked up at this moment, so the place that holds it has to be built
        // before the menu.
        canvas.Object.Add(new BaseSceneController { freeLook = Scene.Find<FreeLookCamera>(), textChapter = chapter });
    }

    /// <summary>A page is its feature's folder and one line, here or among the tabs. The order is that of the doors.</summary>
    private static void BuildPages(InGameUIMenuController menu, InGameUI screen)
    {
        menu.Add(ChestScreen.Build(menu));
        menu.Add(DailyRewardScreen.Build(menu));
        menu.Add(QuestPanels.Build(menu, screen));
        // Receives the menu but is not added to it as a page, unlike its neighbours.
        PiggyBankPanel.Build(menu);
        menu.Add(DungeonScreen.Build(menu));
        menu.Add(GiantDoor.Build(menu));
        menu.Add(HeroScreen.Build(menu));
        menu.Add(EventPassScreen.Build(menu));
        menu.Add(AlbumScreen.Build(menu));
        menu.Add(ForgeScreen.Build(menu));
        menu.Add(RoomScreen.Build(menu));
        menu.Add(CoachScreen.Build(menu));
        menu.Add(ShopScreen.Build(menu));
        menu.Add(ChainOfferScreen.Build(menu));
    }

    private static void BuildTabs(UiNode bar, UiNode pages)
    {
        var tabs = bar.Object.Add(new BottomMenu());
        // The numbers in the rail list are tab indexes, giving fight, items, talents, pets, ring.
        // The taps keep the indexes of the bar, whatever the order on the rail.
        tabs.bar = bar.TabBar(rail: [2, 3, 1, 0, 4],
            ("pets", "Pets", () => tabs.Tap(0)), ("talents", "Talents", () => tabs.Tap(1)), ("fight", "FIGHT", () => tabs.Tap(2)),
            ("inventory", "Items", () => tabs.Tap(3)), ("ring", "Ring", () => tabs.Tap(4)));
        // Must follow the order of the bar, because each page is built for the tab at its own
        // index. The fight at index 2 has no page and no lock, as it is the menu itself.
        tabs.bottomMenuTabs =
        [
            Tab(Feature.Pet, PetScreen.Build(tabs.bar.Tabs[0], pages)),
            Tab(Feature.Talents, TalentScreen.Build(tabs.bar.Tabs[1], pages)),
            new(new(tabs.bar.Tabs[2], null)),
            Tab(Feature.Inventory, InventoryScreen.Build(tabs.bar.Tabs[3], pages)),
            Tab(Feature.Ring, RingScreen.Build(tabs.bar.Tabs[4], pages)),
        ];

        // Pairs a tab index with the currency spent behind it: pets, items and ring. Reordering
        // the bar means changing these numbers too.
        foreach (var (tab, gem) in (ReadOnlySpan<(int, CurrencyTypes)>)[(0, CurrencyTypes.PetGem), (3, CurrencyTypes.RedGem), (4, CurrencyTypes.RingCurrency)])
            tabs.bar.Tabs[tab].Node.LeadsTo(gem);

        static BottomMenuTab Tab(Feature feature, MenuPage page)
        {
            // The hint is a function, so the stage is worked out when the text is asked for and
            // not while the menu is built.
            page.Alert();
            return new(page, () => $"Win stage {StageInducator.StageOf(feature)} to open this.");
        }
    }

    /// <summary>In front of the panels at the end of a run.</summary>
    private static void BuildBalances(InGameUI screen, InGameUIMenuController menu)
    {
        // A canvas apart from the menu's, since one canvas has only one order.
        screen.balances = Kit.Screen("BalancesCanvas", BalancesOrder).Group("BalancesPlace").Filling();
        // Four counters of 252 and three gaps of 42 take 1134 of the 1140. In a wide window the
        // middle lies 570, half the width, inside the edge margin, so the row ends exactly at that
        // margin.
        var row = menu.currencyHolder = screen.balances.Group("Balances", 1140f, 100f).Row(42f).At(Dock.Top, -70f, -122f)
            .Wide(Dock.TopRight, -Kit.Edge - 570f, -96f);
        // Depends on the shape of the window, so it is set through Shaped and not once here.
        row.Shaped(static n => n.Object.Get<LayoutGroup>()!.Alignment = new Vector2(n.IsWide ? 1f : 0f, 0.5f));
        screen.enemyMenuParent = EnergyCounter(row);
        row.Balance(CurrencyTypes.Coins, BalanceWidth);
        row.Balance(CurrencyTypes.Gem, BalanceWidth);
        menu.shopCurrency = row.Balance(CurrencyTypes.ShopGem, BalanceWidth);
        // Only the shop currency and the energy counter can be tapped; coins and gems just show
        // their amount.
        menu.shopCurrency.Object.Add<Button>().Clicked += NoCrystalPanel.Open;
    }

    private static KitCounter EnergyCounter(UiNode row)
    {
        var counter = row.Counter("EnergyCounter", "energy", width: BalanceWidth);
        var timer = counter.Text("", TextSize.Small, Kit.Soft, most: 220f, name: "Timer").At(Dock.Bottom, 20f, -24f)
            .Wide(Dock.Bottom, 20f, -16f); // pages begin close below it
        // The frame gets the counter's label, icon and animator along with the timer, so it can
        // drive them without searching.
        counter.Object.Add(new EnergyFrame
        {
            energyCanvasGroup = counter, energyTxts = [counter.Label], timerTxts = [timer],
            animator = counter.Animator, icon = counter.Icon,
        });
        counter.Object.Add<Button>().Clicked += NoEnergyPanel.Open;
        return counter;
    }
}
