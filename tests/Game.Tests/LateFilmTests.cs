namespace Korvane.Tests;

public class LateFilmTests
{
    [Theory]
    [InlineData("Doubled")]
    [InlineData("AllCards")]
    [InlineData("Reroll")]
    [InlineData("PetCards")]
    [InlineData("Ticket")]
    [InlineData("Crystals")]
    [InlineData("Energy")]
    public void A_film_that_outlives_its_scene_still_pays(string reward)
    {
        using var game = new PlayedGame(static () =>
        {
            SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
            SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
        });
        FilmTaps.Await();
        var (ask, earned) = Prepare();
        ask();
        Loop.Run(1f);
        Assert.True(FilmScreen.IsOpen);
        Scene.Load(InGameUI.FightScene);
        Loop.Run(1f);
        var before = earned();
        FilmTaps.SeeToTheEnd();
        Loop.Run(3f);
        Assert.Equal(reward switch { "Doubled" => 18f, "PetCards" => 10f, "Ticket" => 1f, "Crystals" => 50f, "Energy" => 5f, _ => 0f }, earned() - before);
        Assert.False(AdManager.Instance!.IsRewardedInProgress);
        Assert.Empty(game.Errors);

        (Action Ask, Func<float> Earned) Prepare()
        {
            switch (reward)
            {
                case "Doubled":
                    game.Screen.StartLevel();
                    game.Screen.RegisterRunCurrencyReward(CurrencyTypes.Gem, 9f);
                    game.Lose();
                    return (game.Screen.CompleteX2RewardClaim, static () => PlayedGame.Balance(CurrencyTypes.Gem));
                case "AllCards" or "Reroll":
                    game.Screen.StartLevel(0);
                    Loop.Run(0.5f);
                    var offer = StatSelector.instance!;
                    offer.LoadingPanel(isReroll: false);
                    return (reward == "Reroll" ? offer.PlayRerollRewarded : offer.PlayRewarded, static () => GameManager.Instance!.IsGameStopped ? 1f : 0f);
                case "PetCards":
                    return (SkillHandler.Instance!.ClaimRewardMultiple, static () => SkillHandler.Instance!.skillCards.Sum(static c => c.CardCount));
                case "Ticket":
                    var dungeons = DungeonHandler.instance!;
                    dungeons.SelectDungeon(dungeons.Dungeons[0]);
                    return (dungeons.infoPopUp!.RewardedPlay, static () => DungeonHandler.instance!.Dungeons[0].TicketCount);
                case "Crystals":
                    return (ShopPanel.Instance!.claim.RewardedStartShopGemClaim, static () => PlayedGame.Balance(CurrencyTypes.ShopGem));
                default:
                    return (NoEnergyPanel.Instance!.OnWatchAdButtonClicked, static () => EnergyHandler.GetInstance()!.Energy);
            }
        }
    }
}
