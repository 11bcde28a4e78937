/*
 * Plays the card offer in a running game. Start begins a level and opens the panel; a test then
 * taps buttons or calls StatSelector directly, lets time pass with Loop.Run, and reads the outcome
 * from GameManager, StatSelector and the scene. Time moves only through such steps, so their
 * lengths decide whether cards are still moving when the next action comes. The two tests at the
 * end check only the text of a card's values and open no offer.
 */
namespace Korvane.Tests;

public class OfferPanelTests
{
    /// <summary>
    /// The unlocks are handed to PlayedGame as a callback, and the waits around LoadingPanel give
    /// first the level and then the cards time to arrive. The caller owns the returned game and has
    /// to dispose of it.
    /// </summary>
    private static PlayedGame Start()
    {
        var game = new PlayedGame(static () =>
        {
            SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
            SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
        });
        game.Screen.StartLevel(0);
        Loop.Run(0.5f);
        StatSelector.instance!.LoadingPanel(isReroll: false);
        Loop.Run(1.5f);
        return game;
    }

    private static List<OfferCard> Shown()
    {
        var cards = new List<OfferCard>();
        Scene.FindAll(cards);
        return cards;
    }

    [Fact]
    public void One_card_of_an_offer_is_taken_and_the_fight_goes_on()
    {
        using var game = Start();
        Assert.Equal(3, Shown().Count);
        Assert.True(GameManager.Instance!.IsGameStopped);
        // The three calls follow each other with no time between them. If each counted, the sum
        // below would be 3 instead of 1.
        foreach (var card in Shown()) card.CompleteStat(); // three fast taps
        // The next offer refills the cards before the first pick counts.
        Loop.Run(0.3f);
        StatSelector.instance!.LoadingPanel(isReroll: false);
        Loop.Run(1f);
        // Which kind of card is dealt is left to chance, so stat levels and owned skills are added
        // up to count picks of either kind.
        var levels = GameManager.Instance.statDB.allCharacterStats.Sum(s => s.lvl);
        Assert.Equal(1, levels + GameManager.Instance.statDB.ownedSkills.Count);
        StatSelector.instance.ForceCloseAndClear();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Rerolls_cost_a_film_seen_to_its_end_and_end_after_two()
    {
        using var game = Start();
        // A film that is left early must not use up a reroll: two complete ones still have to work
        // below before the button disappears.
        PlayedGame.Tap("Reroll");
        FilmTaps.LeaveEarly();
        Loop.Run(0.5f);
        for (var i = 0; i < 2; i++)
        {
            PlayedGame.Tap("Reroll");
            FilmTaps.SeeToTheEnd();
            Loop.Run(1.5f);
            // A reroll replaces the cards while the fight stays stopped; only taking a card or
            // closing the offer may let it go on.
            Assert.True(GameManager.Instance!.IsGameStopped);
        }
        Assert.Null(UiSystem.Find("Reroll"));

        // The next run has its own.
        game.Screen.RestartLevel();
        game.WaitForMenu();
        game.Screen.StartLevel(0);
        StatSelector.instance!.LoadingPanel(isReroll: false);
        Loop.Run(1.5f);
        PlayedGame.Tap("Reroll");
    }

    [Fact]
    public void Every_offer_shows_its_own_cards_however_fast_it_follows_the_last()
    {
        using var game = Start();
        WeeklyShopManager.Instance!.ActivateFromPurchase(); // no film gives the cards time to leave
        var selector = StatSelector.instance!;
        selector.LoadingPanel(isReroll: false);
        for (var reroll = 0; reroll < 2; reroll++)
        {
            // A twentieth of a second is far less than the 1.5 seconds given to the cards
            // elsewhere, so each reroll arrives while the last cards are still moving. The
            // selector must then hold three cards, not three plus leftovers.
            Loop.Run(0.05f);
            selector.PlayRerollWeekly();
            Assert.Equal(3, selector.Cards.Count);
        }
        // Follows the extras frame by frame until their offset reaches 0. Starting from the lowest
        // float lets the first comparison pass; after that any drop means that the entrance has
        // begun again.
        for (var height = float.MinValue; selector.rewardObje.Motion.Offset.Y < 0f; Loop.Run(1f / 60f))
        {
            Assert.True(selector.rewardObje.Motion.Offset.Y >= height); // the extras come once
            height = selector.rewardObje.Motion.Offset.Y;
        }
        selector.Cards[0].CompleteStat();
        Loop.Run(1.5f);
        selector.LoadingPanel(isReroll: false);
        Loop.Run(0.05f);
        Assert.Equal(3, Shown().Count); // the one that was taken does not come back
    }

    [Fact]
    public void An_answer_that_comes_after_the_offer_changes_nothing()
    {
        // The film runs its full length, but its answer arrives only with the tap on GoOn. Closing
        // the offer and resuming the fight must come before that tap, or the answer would still
        // find an open offer.
        using var game = Start();
        PlayedGame.Tap("Reroll");
        Loop.Run(FilmScreen.Length);
        StatSelector.instance!.ForceCloseAndClear();
        GameManager.Instance!.StartGame();
        PlayedGame.Tap("GoOn");
        Loop.Run(1f);
        Assert.False(GameManager.Instance.IsGameStopped);
        Assert.Empty(Shown());
    }

    [Fact]
    public void Claiming_all_gives_every_card()
    {
        using var game = Start();
        // Counted before the claim because the cards leave the screen afterwards. The sum below
        // covers three kinds of card: stats, skills and active upgrades.
        var cards = Shown().Count;
        PlayedGame.Tap("ClaimAllRewarded");
        FilmTaps.SeeToTheEnd();
        Loop.Run(1.5f);
        var stats = GameManager.Instance!.statDB;
        Assert.Equal(cards, stats.allCharacterStats.Sum(s => s.lvl) + stats.ownedSkills.Count + stats.ownedActiveUpgrades.Count);
        Assert.False(GameManager.Instance.IsGameStopped);
        Assert.Equal(1, SaveLoadManager.GetCalimedRewardedDaily(RewardedType.claimAllSelectables));
    }

    [Fact]
    public void Nothing_is_left_of_claiming_all_when_the_run_has_no_more_of_it()
    {
        using var game = Start();
        // The size is set before the first measurement, so both positions of the reroll button
        // come from the same layout: left of -100 beside the other button, then within 1 of 0 when
        // alone.
        UiSystem.Resize(1600f, 900f);
        Loop.Run(0.1f);
        var reroll = StatSelector.instance!.rewardedRerollButton.Node;
        Assert.True(reroll.CanvasPosition.X < -100f); // at its left
        // Claims until the manager itself refuses, so the test does not depend on how many a run
        // allows. The panel is then loaded again to take account of the spent claims.
        var manager = GameManager.Instance!;
        while (manager.CanRewardedActive(RewardedType.claimAllSelectables)) manager.RewardedClaimed(RewardedType.claimAllSelectables);
        StatSelector.instance.LoadingPanel(isReroll: false);
        Loop.Run(1.5f);
        Assert.False(StatSelector.instance.rewardedCounter.Object.GetInParents<Picture>()!.Object.ActiveInHierarchy);
        Assert.Equal(0f, reroll.CanvasPosition.X, 1f);
    }

    [Theory]
    [InlineData("back to the menu")]
    [InlineData("out of a dungeon")]
    [InlineData("killed")]
    public void A_run_takes_no_claims_from_the_next(string end)
    {
        using var game = Start();
        var manager = GameManager.Instance!;
        while (manager.CanRewardedActive(RewardedType.claimAllSelectables)) manager.RewardedClaimed(RewardedType.claimAllSelectables);
        // Saving with every claim spent gives the "killed" case its point: the game comes back
        // from this save and must still allow a claim.
        SaveManager.Instance!.SaveGame();
        switch (end)
        {
            case "back to the menu": game.Screen.RestartLevel(); game.WaitForMenu(); break;
            case "out of a dungeon": Scene.Load(InGameUI.FightScene); break;
            case "killed": TestWorld.Restart(); break;
        }
        Loop.Run(1f);
        // The instance is looked up again, since the variable above may still hold the manager of
        // the run that ended.
        Assert.True(GameManager.Instance!.CanRewardedActive(RewardedType.claimAllSelectables));
    }

    /// <summary>
    /// Damage grows by a part: 100 with 10 percent more is 110. Rate shrinks by one: 1.2 × 0.9 =
    /// 1.08. Critical chance and experience add points, so 0 and 30 give 30, where a part of 0
    /// would stay 0.
    /// </summary>
    [Theory]
    [InlineData(PlayerStatType.damage, 100f, 10f, "100", "110")]
    [InlineData(PlayerStatType.critchance, 10f, 5f, "10", "15")] // points, not a part
    [InlineData(PlayerStatType.rate, 1.2f, 10f, "1.20", "1.08")] // shorter is better
    [InlineData(PlayerStatType.expGain, 0f, 30f, "0", "30")]
    public void A_stat_card_tells_the_value_now_and_after(PlayerStatType type, float now, float gain, string before, string after)
    {
        var text = StatsSelection.ValuesText(type, now, gain);
        Assert.Contains(before, text);
        Assert.Contains(after, text);
        // Searching from both ends proves the order even when one number contains the other: for
        // "0" and "30", a text holding only "30" has its first 0 behind the start of the 30 and
        // fails.
        Assert.True(text.IndexOf(before, StringComparison.Ordinal) < text.LastIndexOf(after, StringComparison.Ordinal));
    }

    /// <summary>
    /// The figures fit a full 200 hit points: 40 percent of it is 80, and 50 + 80 = 130. With 100
    /// percent the sum would be 250, but the card stops at 200.
    /// </summary>
    [Fact]
    public void A_healing_card_tells_the_hit_points_it_gives()
    {
        using var ring = new Ring();
        ring.Hp.SetHpValue(150f, null);
        Assert.Matches("^.*50<.*130<.*$", StatsSelection.ValuesText(PlayerStatType.hpRecovery, 50f, 40f));
        Assert.Matches("^.*50<.*200<.*$", StatsSelection.ValuesText(PlayerStatType.hpRecovery, 50f, 100f));
    }
}
