/*
 * Drives the developer panel inside a PlayedGame, covering game speed, a forced win, talent
 * purchases, deleting the save and the taps that open the panel. The constructor switches
 * Developer.IsOn on before the game is built, and Dispose switches it off again. Tests call the
 * panel's own methods, let the Loop run for the time the effect takes, and then read the result
 * from the screen, the purse or the save.
 */
namespace Korvane.Tests;

/// <summary>The developer panel in the real menu and fight.</summary>
public sealed class CheatTests : IDisposable
{
    private readonly PlayedGame _game;

    public CheatTests()
    {
        Developer.IsOn = true;
        _game = new PlayedGame();
    }

    public void Dispose()
    {
        // Both flags are static and outlive the test, so they are reset here or the next test
        // would start with cheats on.
        Developer.IsOn = CheatBehaviour.combatCheatActive = false;
        _game.Dispose();
    }

    private static CheatBehaviour Panel => CheatBehaviour.Instance!;

    [Fact]
    public void The_slider_sets_the_speed_of_this_run_and_the_next_and_otherwise_the_player_does()
    {
        SaveLoadManager.SetSpeedUpMultiplier(2f);
        _game.Screen.StartLevel();
        Assert.Equal(2f, Time.Scale);
        Panel.slider.Value = 6f;
        // The slider counts in halves: 6 gives speed 3, and the fixed step grows with it from 0.02
        // to 0.06.
        Assert.Equal(("3.00", 3f, 0.06f), (Panel.sliderText.Text, Time.Scale, Time.FixedStep));
        _game.Screen.RestartLevel();
        _game.WaitForMenu();
        _game.Screen.StartLevel();
        Assert.Equal(3f, Time.Scale);
        _game.Screen.PauseGame();
        Assert.Equal(0f, Time.Scale);
        _game.Screen.ResumeGame();
        // Half of 2 is speed 1, at which the panel steps back and the player's own multiplier of 2
        // applies again.
        Panel.slider.Value = 2f;
        Assert.Equal(2f, Time.Scale);
        Panel.slider.Value = 4f;
        Scene.Load(InGameUI.FightScene);
        Loop.Run(0.1f);
        Assert.Equal(("2.00", 2f), (Panel.sliderText.Text, Time.Scale));
    }

    [Fact]
    public void A_run_won_by_the_panel_pays_its_boss_once_and_opens_the_next_chapter()
    {
        Panel.CompleteRunAsBossKilled();
        Keys.Set(Key.F, true); // loses it
        Loop.Run(3f);
        Keys.Set(Key.F, false);
        Assert.False(_game.Screen.levelFinished); // nothing was being played
        _game.Screen.StartLevel();
        Loop.Run(1f);
        Panel.CompleteRunAsBossKilled();
        // The second call must change nothing. Two payments of at least 10 energy each would
        // exceed the 15 allowed below.
        Panel.CompleteRunAsBossKilled();
        _game.RunUntil(() => _game.Screen.levelCompletePanel!.Visible);
        Assert.Equal(1, SaveLoadManager.GetChapter());
        Assert.InRange(_game.Screen.Run.Earned.Energy, 10, 15);
        _game.BackToMenu();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Talents_are_bought_by_the_rules_until_the_gems_or_the_slots_end()
    {
        Panel.PurchaseAllTalentSlotsThroughProspect10();
        Loop.Run(0.1f);
        Assert.NotNull(UiSystem.Find("Talent cheat: 0 purchased, 0 Gems left."));

        CurrenciesHandler.Instance!.UpdateCurrency(1_000_000L, CurrencyTypes.Gem);
        Panel.PurchaseAllTalentSlotsThroughProspect10();
        // Buying goes on while the loop runs, so wait until no slot up to that rank can be bought.
        _game.RunUntil(static () => TalentTreeCreator.Instance!.GetFirstPurchasableSlotThroughRank("Prospect-10", 3) is null);
        var gems = CurrenciesHandler.Instance.GetAmount(CurrencyTypes.Gem);
        // Some gems were spent and some remain, so it was the slots that ran out and a further
        // call must cost nothing.
        Assert.InRange(gems, 1f, 999_999f);
        Panel.PurchaseAllTalentSlotsThroughProspect10();
        Loop.Run(1f);
        Assert.Equal(gems, CurrenciesHandler.Instance.GetAmount(CurrencyTypes.Gem));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_deleted_save_stays_deleted_when_the_game_closes()
    {
        Panel.OpenDeleteSaveConfirmation();
        Panel.ConfirmDeleteSaveAndQuit();
        Assert.True(Loop.QuitRequested);
        // Finish and Shutdown both run because closing the game must not write the deleted file
        // anew.
        Loop.Finish();
        Loop.Shutdown();
        Assert.False(DataFolder.Exists("game.save"));
    }

    [Theory]
    [InlineData("true", 0.4f, true)]
    [InlineData("true", 0.6f, false)]
    [InlineData("false", 0.4f, false)]
    public void Quick_taps_open_the_panel_unless_the_remote_switch_is_off(string isEnabled, float lastPause, bool opens)
    {
        RemoteConfig.GetInstance().Override($$"""{"debug_enabled": "{{isEnabled}}"}""");
        var taps = Scene.Find<DeveloperPanelToggler>()!;
        // All taps but the last, each followed by 0.4 seconds, which is short enough to keep the
        // count going.
        for (var i = 1; i < DeveloperPanelToggler.RequiredClicks; i++)
        {
            taps.pressCounter();
            Loop.Run(0.4f);
        }
        // Tops up the last pause: nothing more for 0.4, another 0.2 seconds for 0.6, which breaks
        // the series.
        Loop.Run(lastPause - 0.4f);
        taps.pressCounter();
        Assert.Equal(opens, Panel.panel.IsOpen);
    }
}
