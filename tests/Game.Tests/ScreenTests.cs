/*
 * Drives the real game through taps, developer keys and direct calls, and has ScreenRuler judge
 * what is drawn in a range of window shapes. Start prepares a rich save and boots from it, Tap
 * presses something by name, and LookAt resizes the window through the list and notes the faults.
 * Tap and LookAt write to the shared _report instead of throwing, so a test that asserts on it at
 * its end shows all it gathered. Time moves only through Loop.Run, so the waits between steps are
 * part of each scenario.
 */
using System.Text;

namespace Korvane.Tests;

/// <summary>
/// Opens every page, pop-up and screen of a fight as a player who has everything, and changes the window meanwhile: in none of its shapes
/// may anything be cut off, too small, covered or out of reach.
/// </summary>
public sealed class ScreenTests : IDisposable
{
    /// <summary>With the pixels that the desktop gives a point: many laptops have 1.5.</summary>
    private static readonly (int Width, int Height, float Dots)[] Windows =
    [
        (400, 700, 1f), (720, 1560, 1f), (800, 480, 1f), (800, 600, 1f), (1280, 720, 1f), (1574, 885, 1.5f), (1280, 800, 2f), (1920, 1080, 1f),
        (2560, 1080, 1f), (3840, 2160, 1f),
    ];

    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so neither the world nor the
    /// report carries over.
    /// </summary>
    private readonly TestWorld _world = new();
    private readonly StringBuilder _report = new();

    /// <summary>
    /// Developer.IsOn is static and would otherwise stay on for whatever test runs next.
    /// </summary>
    public void Dispose()
    {
        Developer.IsOn = false;
        _world.Dispose();
    }

    /// <summary>Taps by name, each once it can be tapped; then the look at the page. "back" leaves it. A new page is a new line.</summary>
    private static readonly string[][] Menu =
    [
        [], ["MISSION DONE!"],
        ["Settings"], ["Resume"],
        ["Items"], ["Gym Mitts"], ["EquipItem"], ["OpenStats"], ["CloseStats"], ["OpenMerge"], ["CloseMerge"],
        ["Talents"], ["League"], ["Prizes"], ["Close"], ["Close"],
        ["Pets"], ["Chances"], ["Close", "DrawOne"], ["CONTINUE", "EquipBest"],
        ["Ring"],
        ["FIGHT", "Chests"], ["Odds"], ["Collector Gems", "Chest collectible"], ["TAKE IT", "FIGHT", "Dungeon"], ["Scrap Yard"], ["Close"],
        ["FIGHT", "Album"], ["SETS"], ["READY"],
        ["FIGHT", "Heroes"], ["WELCOME!"], ["HEROES"], ["JOIN!"], ["Stars"], ["Attack"], ["Skill"], ["Help"],
        ["FIGHT", "Forge"], ["ForgeHelp"], ["Close", "ForgePiece"], ["WearPiece"], ["SellPiece", "Engine"], ["Close", "ForgeLevel"], ["Close", "CardsTab"],
        ["Pack0"], ["TakeCards", "Warm Towel"], ["Close"],
        ["FIGHT", "Rooms"], ["PunchingBag"], ["CloseArea", "TicketBooth"], ["CloseArea"], ["FIGHT", "Coach"],
        ["Close", "Quests"], ["Close", "Daily"], ["Close", "Shop"], ["Close", "Offers"], ["Close", "EventPass"], ["Close", "Piggy"], ["Close"],
    ];

    [Theory]
    [InlineData(720f, 1560f)]
    [InlineData(1920f, 1080f)] // what was built in a wide window finds its upright places, too
    public void Every_page_of_the_menu_suits_every_window(float width, float height)
    {
        Start(width, height);
        // The rows are one continuous walk, each starting where the last ended: "Close" before
        // "DrawOne" shuts what "Chances" opened. Removing or moving a row can therefore strand the
        // taps after it.
        foreach (var page in Menu)
        {
            foreach (var step in page) Tap(step);
            LookAt(page.Length > 0 ? string.Join(" > ", page) : "the menu");
        }
        Assert.True(_report.Length == 0, _report.ToString());
    }

    /// <summary>Stage and sheet give their parts sizes and places of their own, and must leave none of them behind.</summary>
    [Fact]
    public void A_page_that_was_beside_a_stage_stands_as_before()
    {
        Start();
        // Here, too, the pages follow from one another, and each is compared in an upright and a
        // squarer window.
        foreach (var page in (string[][])[["Pets"], ["FIGHT", "Forge"], ["CardsTab"], ["FIGHT", "Album"], ["SETS"], ["READY"]])
        {
            foreach (var step in page) Tap(step);
            foreach (var (width, height) in ((float, float)[])[(720f, 1560f), (1024f, 768f)])
            {
                // The places are noted, the window goes wide and comes back, and the second list
                // must equal the first.
                var before = Places(width, height);
                Places(1920f, 1080f);
                // Without a stage in the wide window the comparison would prove nothing.
                Assert.True(Kit.HasStage);
                Assert.Equal(before, Places(width, height));
            }
            UiSystem.Resize(720f, 1560f);
            Loop.Run(0.2f);
        }

        // Lists the layout values of each drawn node as text, in drawing order, so a missing or
        // reordered node fails as well. Nodes with a WorldAnchor are left out because they follow
        // the world rather than the page.
        static string[] Places(float width, float height)
        {
            UiSystem.Resize(width, height);
            Loop.Run(0.6f);
            return [.. UiSystem.Drawn.Where(static n => n.Object.Get<WorldAnchor>() is null)
                .Select(static n => $"{n.Object.Name} {n.Size} {n.Zoom} {n.AnchorMin} {n.AnchorMax} {n.Position}")];
        }
    }

    [Fact]
    public void Every_screen_of_a_fight_suits_every_window()
    {
        Start();
        Tap("StartEnergy");
        Loop.Run(1f);
        Tap("Pause");
        LookAt("the pause");
        Tap("Resume");
        GameManager.Instance!.StopGame(); // or an offer comes while the window changes
        LookAt("a fight");
        // The fight was halted for the look and must run again before an offer is opened.
        GameManager.Instance.StartGame();
        StatSelector.instance!.LoadingPanel(isReroll: false);
        Loop.Run(1.5f);
        LookAt("an offer");
        Tap("OfferCard");
        Loop.Run(1f);
        CheatBehaviour.Instance!.CompleteRunAsBossKilled();
        Loop.Run(8f);
        LookAt("a victory");
        UiSystem.Resize(400f, 700f);
        Loop.Run(0.2f);
        // Checks the gap between the lower edge of the time's letters and the upper edge of the
        // ribbon's board, with Y growing upwards. For a ribbon 100 high centred on 0, the board
        // ends at 36, so the letters must begin between 66 and 236.
        var time = Scene.Find<EnergyFrame>()!.timerTxts[0]!;
        var ribbon = InGameUI.instance!.levelCompletePanel!.Object.FindChild("Ribbon")!.Get<UiNode>()!.CanvasRect;
        var letters = time.CanvasRect.Center.Y - 0.32f * time.Layout(time.LocalRect.Size).Size.Y * time.FullZoom;
        Assert.InRange(letters - (ribbon.Center.Y + 0.36f * ribbon.Size.Y), 30f, 200f); // the ribbon's ends hang lower than its board
        Tap("CONTINUE");
        Loop.Run(4f);
        Tap("StartEnergy");
        Loop.Run(1f);
        // The loss is a routine, so it plays out only during the run of the loop that follows.
        InGameUI.instance!.StartRoutine(InGameUI.instance.LevelFail());
        Loop.Run(8f);
        LookAt("a loss");
        Assert.True(_report.Length == 0, _report.ToString());
    }

    [Fact]
    public void Every_fight_besides_the_run_suits_every_window()
    {
        Start();
        Tap("Heroes");
        Tap("WELCOME!");
        Tap("StartBattle");
        Loop.Run(3f);
        LookAt("the choice of heroes");
        Tap("Start");
        Loop.Run(2f);
        LookAt("a battle of heroes");
        // Waits for the battle to be won, a second at a time and for 90 at most; if it never is,
        // the taps and looks that follow still run.
        for (var i = 0; i < 90 && UiSystem.Find("NEXT STAGE") is null; i++) Loop.Run(1f);
        Loop.Run(1f);
        LookAt("a won battle");
        Tap("LEAVE");
        Loop.Run(4f);

        Tap("FIGHT");
        foreach (var step in (string[])["Dungeon", "Scrap Yard", "PLAY"]) Tap(step);
        Loop.Run(3f);
        LookAt("a dungeon");
        DungeonGameController.Instance!.StartOutcomeFlow(true);
        Loop.Run(6f);
        LookAt("a won dungeon");
        Tap("CLAIM");
        Loop.Run(3f);
        foreach (var step in (string[])["Close", "Rubber Duel", "PLAY"]) Tap(step);
        Loop.Run(3f);
        LookAt("the upgrades before a dungeon");
        // Three upgrades are picked one after another before the duel is looked at.
        for (var i = 0; i < 3; i++)
        {
            Tap("OfferCard");
            Loop.Run(1f);
        }
        Loop.Run(4f);
        LookAt("a duel");
        DungeonGameController.Instance!.StartOutcomeFlow(false);
        Loop.Run(4f);
        LookAt("a lost dungeon");
        Tap("TRY AGAIN");
        Loop.Run(3f);

        foreach (var step in (string[])["Close", "FIGHT", "Giant"]) Tap(step);
        Loop.Run(5f);
        LookAt("the giant");
        InGameUI.instance!.StartRoutine(InGameUI.instance.LevelFail());
        Loop.Run(8f);
        LookAt("the end with the giant");
        Assert.True(_report.Length == 0, _report.ToString());
    }

    [Theory]
    [InlineData(720f, 1560f, true)]
    [InlineData(1280f, 720f, false)] // it has a button for that, and a drag there turns the view
    public void A_tap_on_the_fighter_starts_a_run_in_an_upright_window_only(float width, float height, bool starts)
    {
        using var game = new PlayedGame();
        UiSystem.Resize(width, height);
        Loop.Run(0.2f);
        // Aims one unit above the fighter's position, then lets the loop run between press and
        // release so that both are noticed as a tap.
        Pointer.Press(UiSystem.WorldToCanvas(PlayerBehaviour.Instance!.Transform.Position + Vector3.UnitY)!.Value);
        Loop.Run(0.05f);
        Pointer.Release();
        Loop.Run(0.2f);
        Assert.Equal(starts, CurrentRun.Instance!.IsStarted);
    }

    [Fact]
    public void Escape_leaves_the_topmost_thing_and_opens_the_settings_when_nothing_is_open()
    {
        Start();
        Tap("Album");
        Tap("Tester");
        // The first press must close only what "Tester" opened and leave the album, the second
        // closes the album, the third pauses, and the fourth resumes.
        Press();
        Assert.True(CollectiblesController.Instance!.IsPanelOpen);
        Press();
        Assert.False(CollectiblesController.Instance.IsPanelOpen);
        Press();
        Assert.True(GameSpeedController.Instance!.IsPaused);
        Press();
        Assert.False(GameSpeedController.Instance.IsPaused);

        static void Press()
        {
            TestWorld.Press(Key.Escape);
            Loop.Run(0.6f);
        }
    }

    /// <summary>
    /// Boots twice: the first game is filled with belongings and saved, the second starts from that
    /// save. The size given applies only while the second boots; afterwards the window is always
    /// 720 by 1560, which shows whether pages built in another shape rearrange themselves.
    /// </summary>
    private void Start(float width = 720f, float height = 1560f)
    {
        Developer.IsOn = true;
        Game.GameBoot.Start();
        Loop.Run(0.5f);
        SaveLoadManager.SetTutorial("Firslogin", 1);
        foreach (var key in (Key[])[Key.U, Key.K, Key.P, Key.A, Key.G, Key.C, Key.V, Key.Q, Key.I, Key.H])
        {
            TestWorld.Press(key);
            Loop.Run(0.1f);
        }
        CheatBehaviour.UnlockForge();
        for (var i = 0; i < 80; i++) Owned.Forge.TestForge();
        CurrenciesHandler.Instance!.UpdateCurrency(500L, CurrencyTypes.Diamond);
        SaveManager.Instance!.SaveGame();
        Loop.Shutdown();
        PlatformPrefs.Forget();
        // Set again before the second boot, after the shutdown and the forgetting of the
        // preferences.
        Developer.IsOn = true;
        UiSystem.Resize(width, height);
        Game.GameBoot.Start();
        Loop.Run(0.2f);
        UiSystem.Resize(720f, 1560f);
        Loop.Run(2.5f);
        // The daily reward may open by itself and would cover the first thing a test wants to tap.
        if (DailyRewardController.Instance is { IsPanelOpen: true }) Tap("Close");
    }

    /// <summary>
    /// Waits up to 90 steps of a thirtieth of a second, three seconds in all, until the named thing
    /// exists and is uncovered. Failing that, it notes the reason and returns without pressing, so
    /// later steps run from a page they may not expect.
    /// </summary>
    private void Tap(string name)
    {
        for (var i = 0; i < 90 && UiSystem.Find(name) is not { IsCovered: false }; i++) Loop.Run(1f / 30f);
        if (UiSystem.Find(name) is not { IsCovered: false } found)
        {
            var reason = UiSystem.Find(name) is { } covered ? UiSystem.HitTest(covered.Point)?.Object + " lies over it" : "it is not there";
            _report.Append(System.Globalization.CultureInfo.InvariantCulture, $"\n{name} cannot be tapped: {reason}");
            return;
        }
        Pointer.Press(found.Point);
        Loop.Run(0.05f);
        Pointer.Release();
        // Gives the page time to open or close before the next step; with the press, a tap takes
        // at least 0.75 seconds.
        Loop.Run(0.7f);
    }

    /// <summary>
    /// Each of the ten windows gets 0.6 seconds to settle, so a look lets over six seconds of game
    /// time pass. The upright window is restored at the end for the taps that follow.
    /// </summary>
    private void LookAt(string page)
    {
        var known = new HashSet<string>();
        foreach (var (width, height, dots) in Windows)
        {
            UiSystem.Resize(width, height, dots);
            Loop.Run(0.6f);
            // A fault is written once per page, with the first window that shows it. Texts holding
            // a measured number count as new when the number differs.
            foreach (var fault in ScreenRuler.Faults())
                if (known.Add(fault)) _report.Append(FormattableString.Invariant($"\n{page}, {width} x {height}: {fault}"));
        }
        UiSystem.Resize(720f, 1560f);
        Loop.Run(0.2f);
    }
}
