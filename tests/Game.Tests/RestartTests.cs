/*
 * Plays the real screen through PlayedGame and checks two rules that cut across many classes: the
 * living parts that keep something of a run are reset on a restart, and Escape leads back to the
 * fight page before it opens the settings. Each test disposes of its game at the end, since the
 * code under test is reached through shared instances.
 */
namespace Korvane.Tests;

public class RestartTests
{
    [Fact]
    public void Every_part_of_a_run_is_reset_for_the_next()
    {
        using var game = new PlayedGame();
        game.Screen.StartLevel();
        Loop.Run(2f);
        List<IRunReset> reset = [];
        InGameUI.PartReset += reset.Add;
        try
        {
            game.Screen.RestartLevel();
            game.WaitForMenu();
        }
        finally
        {
            // Naming the method again removes the same handler, because delegates with an equal
            // target and method are equal. The event is static, so a handler left behind would go
            // on listening during later tests.
            InGameUI.PartReset -= reset.Add;
        }
        // Skills reset themselves as a whole.
        var living = Scene.Objects.SelectMany(static o => o.Components).OfType<IRunReset>().Where(static part => part is not SkillBehaviour).ToList();
        // The lower bound keeps an empty search from passing the next check without proving
        // anything.
        Assert.InRange(living.Count, 10, 100);
        Assert.Empty(living.Except(reset).Select(static part => part.GetType().Name));
    }

    [Fact]
    public void Escape_goes_back_from_every_page_and_otherwise_opens_the_settings()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(6));
        foreach (var door in (string[])["Chests", "Dungeon", "Album"])
        {
            PlayedGame.Tap(door);
            Loop.Run(0.5f);
            TestWorld.Press(Key.Escape, 0.5f);
            Assert.True(InGameUIMenuController.instance!.lastMenuID == InGameUIMenuController.FightMenuIndex && !game.Screen.pausePanel!.IsOpen, door);
        }
        for (var tab = 0; tab < BottomMenu.Instance!.bottomMenuTabs.Count; tab++)
        {
            BottomMenu.Instance.SelectTab(tab);
            Loop.Run(0.5f);
            if (tab == InGameUIMenuController.FightMenuIndex) continue;
            TestWorld.Press(Key.Escape, 0.5f);
            Assert.True(BottomMenu.Instance.CurrentTabIndex == InGameUIMenuController.FightMenuIndex && !game.Screen.pausePanel!.IsOpen, $"tab {tab}");
        }
        TestWorld.Press(Key.Escape, 0.5f);
        Assert.True(game.Screen.pausePanel!.IsOpen);
        TestWorld.Press(Key.Escape, 0.1f);
        TestWorld.Press(Key.Escape, 0.5f); // while the settings were still leaving
        // The third press comes while the panel is leaving and has to open it again, so the game
        // ends up paused.
        Assert.True(GameSpeedController.Instance!.IsPaused);
    }
}
