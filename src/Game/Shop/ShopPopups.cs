/*
 * Lays out three windows in code: one for missing energy, one for missing shop gems, and a cover
 * for the time in which the store is asked about a purchase. Build runs the three builders; each
 * creates its nodes first and then adds a panel component that receives them. Alternatives are
 * stacked in one place and handed over together, so that the component can switch between them.
 * The cover has a canvas of its own and does not hang under the menu's windows.
 */
namespace Korvane.Game.Shop;

/// <summary>Windows that help out when energy or shop gems are short, and the one that waits for the store.</summary>
public static class ShopPopups
{
    /// <summary>Below the icons that fly: what was bought is seen to arrive.</summary>
    private const int WaitOrder = 480;

    public static void Build(UiNode windows)
    {
        BuildNoEnergy(windows);
        BuildNoCrystal(windows);
        BuildWait();
    }

    private static void BuildNoEnergy(UiNode windows)
    {
        var window = windows.Window("NoEnergy", "ENERGY", 1100f, 1050f);
        var body = window.Body;
        var balance = body.Counter("Energy", "energy", width: 420f).At(Dock.Top, 0f, -230f);
        body.Text("It grows back with time, also while you are away.", TextSize.Body, Kit.Soft, wrapAt: 860f, name: "How").At(Dock.Top, 0f, -370f);
        // Read once while building, with FilmTable.Energy in place of a missing AdManager. Nothing
        // here updates the two captions afterwards.
        var reward = AdManager.Instance?.EnergyRewardPerAd ?? FilmTable.Energy;
        // This button, the weekly one and the used-up pill share the spot at -560, so only one of
        // them may be visible at a time.
        var watch = body.MainButton("WatchForEnergy", $"GET {reward}", Look.Go, icon: "ad", width: 720f).At(Dock.Top, 0f, -560f);
        var weekly = body.MainButton("ClaimEnergy", $"GET {reward}", Look.Go, icon: "energy", width: 720f).At(Dock.Top, 0f, -560f);
        var used = UsedUp(body, 720f, out var adIcon, out var weeklyIcon).At(Dock.Top, 0f, -560f);
        var left = body.Text("", TextSize.Small, Kit.Soft, name: "Left").At(Dock.Top, 0f, -688f);
        var dungeon = body.MainButton("GoToDungeon", "DUNGEONS", Look.Neutral, icon: "dungeon", width: 720f).At(Dock.Bottom, 0f, 180f);
        window.Object.Transform.Parent!.Object.Add(new NoEnergyPanel
        {
            window = window, _energyText = balance.Label, rewardedCounter = left, _watchAdButton = watch, _weeklyFreeAdButton = weekly,
            _goToDungeonButton = dungeon, watchAdButtonTimer = used, rewardedTimerIcon = adIcon, weeklyTimerIcon = weeklyIcon,
        });
    }

    private static void BuildNoCrystal(UiNode windows)
    {
        var window = windows.Window("NoCrystal", "CRYSTALS", 1100f, 1060f);
        var body = window.Body;
        body.Icon("ShopGem", 260f).At(Dock.Top, 0f, -280f);
        body.Text("Every day brings a few more.", TextSize.Body, Kit.Soft, wrapAt: 860f, name: "How").At(Dock.Top, 0f, -470f);
        // The amount starts with a space because ClaimButtons joins it straight to its words: 5
        // gems would read "FREE 5".
        var claim = ShopScreen.ClaimButtons(body, 720f, Dock.Bottom, 0f, 376f, $" {FilmTable.ShopGems}");
        var shop = body.MainButton("GoToShop", "SHOP", Look.Neutral, icon: "shop", width: 720f, height: 150f).At(Dock.Bottom, 0f, 184f);
        var panel = window.Object.Transform.Parent!.Object.Add(new NoCrystalPanel { window = window, claim = claim });
        // The shop can be unlocked between two openings, so the button to it is decided anew at
        // each one.
        panel.OnPanelOpened += () => shop.Node.Visible = ShopPanel.IsShopUnlocked();
        shop.Clicked += () =>
        {
            panel.Close();
            // Looked up at the tap, since ShopScreen.Build runs this builder before it adds the
            // ShopPanel.
            ShopPanel.Instance?.Open();
        };
    }

    /// <summary>
    /// Both icons lie in the same spot and go out to the caller, whose panel gets them along with
    /// the pill. The text leaves 200 of the width free: a pill of 720 gives it 520.
    /// </summary>
    private static Picture UsedUp(UiNode body, float width, out UiNode adIcon, out UiNode weeklyIcon)
    {
        var pill = body.Block("pill", width, 150f, "UsedUp");
        adIcon = pill.Icon("ad", 84f, "Ad").At(Dock.Left, 92f);
        weeklyIcon = pill.Icon("calendar", 84f, "Weekly").At(Dock.Left, 92f);
        pill.Text("MORE TOMORROW", TextSize.Body, Kit.Soft, most: width - 200f).At(Dock.Center, 40f);
        return pill;
    }

    private static void BuildWait()
    {
        var root = Kit.Canvas("PurchaseWait", WaitOrder).Group("Cover").Filling();
        root.Dim(0.5f);
        root.Block("panel", 960f, 660f, "Plate");
        var checking = root.Group("Checking").Filling();
        var circle = checking.Group("Circle", 300f, 300f).At(Dock.Center, 0f, 70f);
        // Eight stars on a radius of 120, 45 degrees apart. Sine goes to x and cosine to y, so
        // star 0 stands at the top (0, 120) and star 2 at the right (120, 0), clockwise.
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
            circle.Icon("star", 92f, "Step").At(Dock.Center, sin * 120f, cos * 120f);
        }
        checking.Text("ASKING THE STORE", TextSize.Heading).At(Dock.Center, 0f, -200f);
        var success = Result("check", "THANK YOU!", Kit.Green, out var successPicture);
        var failed = Result("close", "NOTHING WAS BOUGHT", Kit.Soft, out var failedPicture);
        // The component sits on the parent of root, outside the node that is hidden below.
        var panel = root.Transform.Parent!.Object.Add(new IapLoadingPanel
        {
            _iapLoadingRoot = root, _checkingPurchaseObjects = checking, _loadingCircle = circle, _successObjects = success, _successImage = successPicture,
            _failedObjects = failed, _failedImage = failedPicture,
        });
        // The whole cover is the button, so the tap to skip needs no particular spot.
        root.Object.Add<Button>().Clicked += panel.Skip;
        root.Visible = false;

        UiNode Result(string icon, string text, uint colour, out UiNode picture)
        {
            var group = root.Group(text).Filling();
            picture = group.Icon(icon, 320f).At(Dock.Center, 0f, 70f);
            group.Text(text, TextSize.Heading, colour).At(Dock.Center, 0f, -200f);
            return group;
        }
    }
}
