/*
 * Checks that the reward of a film reaches the player although the scene changes or the game ends
 * before the film is closed. Ask plays up to one of the places that offer a film, starts it and
 * returns a function that reads the balance. The tests read it before and after and compare the
 * difference, so the starting balance does not matter. That function goes through the static save
 * and singletons at each call, and so still works after a scene or a save has been loaded anew.
 */
namespace Korvane.Tests;

public sealed class LateFilmTests : IDisposable
{
    private readonly PlayedGame _game = new(static () =>
    {
        SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
        SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
    });

    public void Dispose() => _game.Dispose();

    /// <summary>Asks for the film.</summary>
    /// <returns>What the player has of its reward.</returns>
    private Func<float> Ask(string reward)
    {
        FilmTaps.Await();
        switch (reward)
        {
            case "Doubled":
                _game.Screen.StartLevel();
                // The run earns 9 gems and the tests expect a gain of 18, so the claim pays the
                // whole doubled sum and not just a second 9.
                _game.Screen.RegisterRunCurrencyReward(CurrencyTypes.Gem, 9f);
                _game.Lose();
                _game.Screen.CompleteX2RewardClaim();
                return static () => SaveLoadManager.GetCurrency("Gem");
            case "AllCards" or "Reroll":
                _game.Screen.StartLevel(0);
                // Both card films belong to a running fight, so a level is started and gets half a
                // second before the card panel is loaded.
                Loop.Run(0.5f);
                StatSelector.instance!.LoadingPanel(isReroll: false);
                if (reward == "Reroll") StatSelector.instance.PlayRerollRewarded();
                else StatSelector.instance.PlayRewarded();
                // Cards leave no balance to read, so the reader tells whether the game is stopped.
                // An expected difference of 0 means that the late film neither stops nor releases
                // the new fight.
                return static () => GameManager.Instance!.IsGameStopped ? 1f : 0f;
            case "PetCards":
                SkillHandler.Instance!.ClaimRewardMultiple();
                // Summed over all skills, so the test need not know which of them got the cards.
                return static () => SaveManager.Instance!.Data.skillSaveDatas.Sum(static s => s.cardCount);
            case "Ticket":
                var dungeons = DungeonHandler.instance!;
                dungeons.SelectDungeon(dungeons.Dungeons[0]);
                dungeons.infoPopUp!.RewardedPlay();
                return static () => SaveManager.Instance!.Data.dungeons[0].ticketCount;
            case "Crystals":
                ShopPanel.Instance!.claim.RewardedStartShopGemClaim();
                return static () => SaveLoadManager.GetCurrency("ShopGem");
            default:
                // Any name without a case of its own lands here, "Energy" as well as a misspelt
                // one.
                NoEnergyPanel.Instance!.OnWatchAdButtonClicked();
                return static () => SaveManager.Instance!.Data.energy;
        }
    }

    [Theory]
    [InlineData("Doubled", 18f)]
    [InlineData("AllCards", 0f)] // their fight is over
    [InlineData("Reroll", 0f)]
    [InlineData("PetCards", 10f)]
    [InlineData("Ticket", 1f)]
    [InlineData("Crystals", 50f)]
    [InlineData("Energy", 5f)]
    public void A_film_that_outlives_its_scene_still_pays(string reward, float amount)
    {
        var earned = Ask(reward);
        Loop.Run(1f);
        Assert.True(FilmScreen.IsOpen);
        Scene.Load(InGameUI.FightScene);
        Loop.Run(1f);
        // Read after the new scene has settled, so that nothing the loading itself changes is
        // taken for the reward.
        var before = earned();
        FilmTaps.SeeToTheEnd();
        Loop.Run(3f);
        SaveManager.Instance!.SaveGame();
        Assert.Equal(amount, earned() - before);
        // Being paid is not enough: the request must also have ended in the manager.
        Assert.False(AdManager.Instance!.IsRewardedInProgress);
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("Doubled", 18f, false)]
    [InlineData("Doubled", 18f, true)]
    [InlineData("PetCards", 10f, false)]
    [InlineData("PetCards", 10f, true)]
    [InlineData("Ticket", 1f, false)]
    [InlineData("Ticket", 1f, true)]
    [InlineData("Energy", 5f, false)]
    [InlineData("Energy", 5f, true)]
    public void Who_ends_the_game_on_the_last_picture_of_a_film_has_its_reward(string reward, float amount, bool isKilled)
    {
        var earned = Ask(reward);
        var before = earned();
        // Runs 0.1 s past the length of the film without closing it, which leaves the player on
        // the last picture.
        Loop.Run(FilmScreen.Length + 0.1f);
        // One variant ends in order through Shutdown, the other gets no such call. Both then load
        // the save, so only a reward that was already stored counts.
        if (!isKilled) Loop.Shutdown();
        Assert.Empty(_game.Errors);
        TestWorld.KillAndLoadSave();
        Assert.Equal(amount, earned() - before);
    }

    [Theory]
    [InlineData("Energy")]
    [InlineData("AllCards")]
    public void Escape_asks_like_the_films_own_button_and_touches_nothing_behind_it(string reward)
    {
        Ask(reward);
        Loop.Run(1f);
        TestWorld.Press(Key.Escape);
        Assert.True(FilmScreen.IsOpen);
        // The first Escape leaves the film open and the second closes it. The pause panel must
        // stay shut through both, which shows that the key did not reach the fight behind.
        TestWorld.Press(Key.Escape);
        Assert.True(!FilmScreen.IsOpen && !_game.Screen.pausePanel!.IsOpen);
    }

    [Fact]
    public void A_fight_that_was_paused_during_a_film_waits_after_it()
    {
        Ask("AllCards");
        Loop.Run(1f);
        Loop.Pause(true); // the window was minimised
        Loop.Pause(false);
        FilmTaps.SeeToTheEnd();
        // The end of the film must not start time again, because the pause came from the window
        // and not from the film. Only ResumeGame brings the scale back to 1.
        Assert.Equal(0f, Time.Scale);
        _game.Screen.ResumeGame();
        Assert.Equal(1f, Time.Scale);
    }
}
