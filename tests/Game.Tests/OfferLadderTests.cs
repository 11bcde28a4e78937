/*
 * Plays the daily calendar, the chain offer and the event pass across several days. Start opens a
 * game whose clock reads _now, and NextDay moves that field and runs the loop so that the
 * controllers notice the new day. Rewards are taken through the buttons or directly on the
 * controllers, and then balances, chest counts and claimed steps are compared. The small theories
 * in between check the arithmetic of bars and amounts without a game.
 */
namespace Korvane.Tests;

/// <summary>The daily calendar, the chain offer and the event pass.</summary>
public sealed class OfferLadderTests
{
    private const float Frame = 1f / 60f;
    /// <summary>
    /// Noon, so that adding whole days never lands near midnight. Loop.Run does not move this
    /// clock; the tests have to.
    /// </summary>
    private DateTimeOffset _now = new(2031, 5, 20, 12, 0, 0, TimeSpan.Zero);

    private PlayedGame Start(Action<SaveData>? prepare = null) => new(() =>
    {
        // The lambda reads the field at every call, so a later change of _now reaches the running
        // game.
        Clock.Source = () => _now;
        SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
        SaveLoadManager.SetChapter(5);
        PlayedGame.OpenStore();
        // Runs last, so a test can replace what was set up before it.
        prepare?.Invoke(SaveManager.Instance!.Data);
    });

    private void NextDay(int days = 1)
    {
        _now = _now.AddDays(days);
        Loop.Run(0.5f);
    }

    // The calendar

    private static string Days() => string.Concat(DailyRewardController.Instance!.slots.Select(static s =>
        s.claimButton.Interactable ? 'o' : s.cover.Visible ? 'x' : '-'));

    /// <summary>
    /// Does nothing when no day can be claimed; a test has to check the balance or the row of days
    /// to know that something was taken.
    /// </summary>
    private static void ClaimDay() => DailyRewardController.Instance!.GetClaimableSlot()?.claimButton.Click();

    [Fact]
    public void The_calendar_opens_by_itself_and_pays_each_day_once()
    {
        // Start is not used because it would unlock the shop beforehand; here the unlocking itself
        // has to open the panel.
        using var game = new PlayedGame(() => Clock.Source = () => _now);
        var calendar = DailyRewardController.Instance!;
        Assert.False(calendar.IsPanelOpen);
        SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
        Loop.Run(0.3f);
        Assert.True(calendar.IsPanelOpen);
        var energy = EnergyHandler.GetInstance()!.Energy;
        PlayedGame.Tap("Claim1");
        // A second click on the same day and a click on tomorrow's must add nothing: the energy
        // grows by a single 15.
        calendar.slots[0].claimButton.Click();
        calendar.slots[1].claimButton.Click();
        Loop.Run(3f);
        Assert.Equal(energy + 15, EnergyHandler.GetInstance()!.Energy);
        // An x is a day already covered, an o one that can be claimed now, and a dash one that is
        // neither.
        Assert.Equal("x------", Days());
        // That is half past ten at night and 28.8 seconds. Until midnight 1 hour, 29 minutes and
        // 31.2 seconds remain, which the label rounds to 1h 30m.
        _now = new DateTimeOffset(_now.Date.AddHours(22.508), _now.Offset);
        Loop.Run(16f, 0.25f);
        Assert.NotNull(UiSystem.Find("Next Reward : 1h 30m"));
        NextDay();
        Assert.Equal("xo-----", Days());
    }

    [Fact]
    public void A_missed_day_begins_the_week_anew_and_a_full_one_brings_the_next()
    {
        using var game = Start();
        DailyRewardController.Instance!.OpenPanel();
        for (var day = 0; day < 7; day++)
        {
            ClaimDay();
            NextDay();
        }
        // Seven claimed days lead to the next list of rewards, whose first day is open at once and
        // gives gems.
        Assert.Equal("o------", Days());
        Assert.Equal(20, SaveLoadManager.GetChestValue(ChestTypes.wood));
        Assert.Equal(CurrencyTypes.Gem, ((CurrencyReward)DailyRewardController.Instance.dailyRewardSO!.GetReward(1, 0)!.item!).targetCurrency);
        ClaimDay();
        NextDay();
        ClaimDay();
        Assert.Equal("xx-----", Days());
        // Two days at once leave one unclaimed, so the week starts over. The list index stays at
        // 1: a missed day costs the progress within the week but does not lead back to the first
        // list.
        NextDay(2);
        Assert.Equal("o------", Days());
        SaveManager.Instance!.SaveGame();
        Assert.Equal((1, 0), (SaveManager.Instance.Data.dailyRewardListIndex, SaveManager.Instance.Data.dailyRewardNextDayIndex));
    }

    /// <summary>
    /// A capital inside the name starts a new word, an underscore becomes a space, and the first
    /// letter is raised. The word after an underscore stays small, as in My item.
    /// </summary>
    [Theory]
    [InlineData("heroChest", "Hero Chest")]
    [InlineData("HeroExpToken", "Hero Exp Token")]
    [InlineData("my_item", "My item")]
    public void Names_of_values_become_titles(string name, string title) => Assert.Equal(title, DailyRewardSlot.ToDisplayName(name));

    // The chain

    [Fact]
    public void The_chain_is_taken_from_the_top_and_starts_over_after_two_days()
    {
        using var game = Start();
        var chain = Scene.Find<ChainOfferController>()!;
        PlayedGame.Tap("Offers");
        Loop.Run(0.5f);
        // The second step is refused while the first is unclaimed, with a message that gets three
        // seconds to disappear before the next taps.
        PlayedGame.Tap("TakeOffer2");
        Loop.Run(0.1f);
        Assert.NotNull(UiSystem.Find("Claim the reward above first."));
        Assert.False(chain.IsClaimed(1));
        Loop.Run(3f);
        PlayedGame.Tap("TakeOffer1");
        Loop.Run(0.6f);
        PlayedGame.Tap("TakeOffer2");
        Loop.Run(3f);
        Assert.Equal(20f, PlayedGame.Balance(CurrencyTypes.PetGem));
        Assert.False(chain.HasClaimableFreeOffer()); // the next one costs money
        PlayedGame.Tap("BuyOffer3");
        // Leaving the shop's dialog must not count as payment; the step can be bought again right
        // afterwards.
        PlayedGame.Tap("CANCEL");
        Loop.Run(3f);
        Assert.False(chain.IsClaimed(2));
        PlayedGame.Tap("BuyOffer3");
        PlayedGame.Tap("TAKE IT FREE");
        Assert.Equal(5, SaveLoadManager.GetChestValue(ChestTypes.skull));
        Assert.True(chain.HasClaimableFreeOffer());
        chain.ClosePanel();
        // One day later the paid step is still marked as taken. The second day clears the chain,
        // the first step included.
        NextDay();
        Assert.True(chain.IsClaimed(2));
        NextDay();
        Assert.False(chain.IsClaimed(0));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_step_that_is_paid_while_the_chain_starts_over_is_still_given()
    {
        // The last reset was yesterday and two steps are taken, so the third can be bought and one
        // more day makes the chain start over.
        using var game = Start(static data => (data.chainOfferLastResetDate, data.chainOfferClaimedSlotIndexes) = ("2031-05-19", [0, 1]));
        PlayedGame.Tap("Offers");
        Loop.Run(0.5f);
        PlayedGame.Tap("BuyOffer3");
        // The payment dialog stays open while the chain resets beneath it. The five chests must
        // arrive even though the step being paid for belongs to the old round.
        NextDay();
        Assert.False(Scene.Find<ChainOfferController>()!.IsClaimed(0));
        PlayedGame.Tap("TAKE IT FREE");
        Assert.Equal(5, SaveLoadManager.GetChestValue(ChestTypes.skull));
    }

    [Fact]
    public void A_new_chain_does_not_cover_the_fight_that_begins_in_the_same_moment()
    {
        var frames = 0;
        // The first game serves as a measurement: it counts the frames until the panel opens. The
        // second stops one frame short of that and starts a level, so the next frame is exactly
        // the one in which the panel would have come up.
        using (Open())
            for (; !IsShown(); frames++) Loop.Run(Frame, Frame);
        using var game = Open();
        for (var i = 1; i < frames; i++) Loop.Run(Frame, Frame);
        game.Screen.StartLevel();
        Loop.Run(Frame, Frame);
        Assert.False(IsShown());

        PlayedGame Open()
        {
            var opened = Start(static data => (data.chainOfferLastResetDate, data.chainOfferClaimedSlotIndexes) = ("2031-05-18", [0]));
            // The lessons hold the panel back; with the tutorial still present the counting loop
            // would wait for something that does not come.
            TutorialManager.Instance!.DestroyComponent();
            return opened;
        }

        static bool IsShown() => Scene.Find<ChainOfferController>()!.IsPanelOpen;
    }

    [Theory]
    [InlineData("2031-05-19", false)]
    [InlineData("2031-05-18", true)]
    public void A_new_chain_shows_itself_after_the_lessons(string lastReset, bool isNew)
    {
        using var game = Start(data => (data.chainOfferLastResetDate, data.chainOfferClaimedSlotIndexes) = (lastReset, [0]));
        Loop.Run(1f);
        var chain = Scene.Find<ChainOfferController>()!;
        Assert.False(chain.IsPanelOpen); // a new player is being shown around
        TutorialManager.Instance!.DestroyComponent();
        Loop.Run(0.5f);
        // After two days the panel opens and the first step is free again. After one day it stays
        // closed and the step remains taken.
        Assert.Equal((isNew, !isNew), (chain.IsPanelOpen, chain.IsClaimed(0)));
    }

    // The event pass

    [Theory]
    [InlineData(300, false, 3, 300, 500)]
    [InlineData(300, true, 3, 50, 250)]
    [InlineData(100, true, 2, 0, 150)]
    [InlineData(900, true, 3, 500, 500)]
    public void The_bar_leads_to_the_next_step(int stars, bool isWithinStep, int step, int value, int target)
    {
        // With 300 stars two steps are passed and the third, at 500, is next. Within the step that
        // is 300 - 250 = 50 out of 500 - 250 = 250. Beyond the last step the bar is simply full,
        // 500 of 500 in either mode.
        var pass = new EventPassSO { rewards = [new() { targetCurrencyValue = 100 }, new() { targetCurrencyValue = 250 },
            new() { targetCurrencyValue = 500 }] };
        Assert.Equal((step, value, target), PassBar.Of(pass, stars, isWithinStep));
    }

    /// <summary>
    /// A slot draws the track from halfway to its neighbour before it to halfway to the one after
    /// it. The slot at 250 starts filling at 175, the middle between 100 and 250. At 300 its second
    /// half has 50 of the 125 stars up to 375, hence 0.4.
    /// </summary>
    [Theory]
    [InlineData(175, 0f, 0f)]
    [InlineData(250, 1f, 0f)]
    [InlineData(300, 1f, 0.4f)]
    public void The_track_fills_from_step_to_step(int stars, float before, float after) =>
        Assert.Equal((before, after), (EventPassSlot.GetStartProgress(stars, 100, 250), EventPassSlot.GetEndProgress(stars, 250, 500)));

    /// <summary>
    /// Five times 0.5 would round to 2, but the plain amount of 5 is the lower limit.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 8)] // 7.5 goes to the even neighbour
    [InlineData(0.5f, 5)]
    [InlineData(2f, 10)]
    public void The_pass_never_pays_less(float multiplier, int amount) =>
        Assert.Equal(amount, new EventPassRewardEntry { reward = new RewardEntry { amount = 5 } }.GetPassRewardAmount(multiplier));

    [Fact]
    public void The_pass_doubles_what_was_reached_and_ends_with_the_event()
    {
        using var game = Start();
        var pass = EventPassController.Instance!;
        var gems = PlayedGame.Balance(CurrencyTypes.Gem);
        // Twelve stars reach the first two steps. They fly to the counter first, so the balance is
        // read after four seconds, when the panel has closed again.
        pass.ShowEndOfRunEventCurrencyReward(12, default, sourceIsUI: true);
        Loop.Run(4f);
        Assert.Equal(12, pass.GetCurrentCurrencyValue());
        Assert.False(pass.panelCurrnecy.Visible);
        PlayedGame.Tap("EventPass");
        Loop.Run(1.5f);
        PlayedGame.Tap("TakeFree1");
        Loop.Run(3f);
        Assert.Equal(gems + 10f, PlayedGame.Balance(CurrencyTypes.Gem));
        PlayedGame.Tap("TakePass1"); // offers the pass
        Loop.Run(0.4f);
        PlayedGame.Tap("BuyPass");
        PlayedGame.Tap("TAKE IT FREE");
        Loop.Run(3f);
        // The tap before the purchase gave nothing but the offer. Now the step pays 20 gems on top
        // of the free 10, which makes 30.
        PlayedGame.Tap("TakePass1");
        Loop.Run(3f);
        Assert.Equal(gems + 30f, PlayedGame.Balance(CurrencyTypes.Gem));
        NextDay(2);
        Assert.True(pass.IsPassActive);
        // The second step is still untaken, so there is something that the end of the event can
        // take away on the third day.
        Assert.True(pass.HasClaimableReward());
        NextDay();
        Assert.Equal((false, 0, false), (pass.IsPassActive, pass.GetCurrentCurrencyValue(), pass.HasClaimableReward()));
        Assert.NotNull(UiSystem.Find("NEON NIGHTS"));

        // The next pass begins at its first step again.
        pass.ActivatePass();
        CurrenciesHandler.GetInstance()!.UpdateCurrency(12L, CurrencyTypes.EventPassCurrency);
        // The claim counts again because the new event has forgotten the old ones; another 20 gems
        // bring the sum to 50.
        pass.ClaimPassReward(0);
        Loop.Run(3f);
        Assert.Equal(gems + 50f, PlayedGame.Balance(CurrencyTypes.Gem));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_was_taken_is_not_there_again_after_a_start()
    {
        using var game = Start();
        Assert.Equal((true, true, true), Offers());
        DailyRewardController.Instance!.OpenPanel();
        ClaimDay();
        // Both steps of the chain are free ones and both of the pass are within reach of twelve
        // stars, so nothing claimable may be left over.
        for (var step = 0; step < 2; step++)
        {
            Scene.Find<ChainOfferController>()!.ClaimFreeSlot(step);
            EventPassController.Instance!.ClaimRegularReward(step);
        }
        TestWorld.Restart(1f);
        Assert.Equal((false, false, false), Offers());

        static (bool Day, bool Chain, bool Pass) Offers()
        {
            // Adds the difference to twelve, so that the pass is asked with the same stars before
            // and after the restart, and a false can come only from what was claimed.
            CurrenciesHandler.GetInstance()!.UpdateCurrency(12f - PlayedGame.Balance(CurrencyTypes.EventPassCurrency), CurrencyTypes.EventPassCurrency);
            return (DailyRewardController.Instance!.HasClaimableReward(), Scene.Find<ChainOfferController>()!.HasClaimableFreeOffer(),
                EventPassController.Instance!.HasClaimableReward());
        }
    }
}
