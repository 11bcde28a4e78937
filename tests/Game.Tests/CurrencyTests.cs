/*
 * Drives a CurrenciesHandler through balances, purchases, flying icons, dropped pickups and
 * restarts, in a simulated world whose time passes only when a test calls Loop.Run. A typical test
 * calls Start to load a save and build the handler, registers a listener, spawns or spends
 * something, lets some seconds pass and then compares balances or arrivals. The tests of
 * persistence end the first handler by a shutdown or a kill, build a second one with Start and
 * read the balance from there. Waiting times matter: they are picked to fall before, during or
 * after a flight.
 */
using System.Globalization;

namespace Korvane.Tests;

public sealed class CurrencyTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case and disposes it afterwards, so
    /// no case sees the world of another.
    /// </summary>
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Pass withSave: false when the test has loaded a save itself, by LoadSave or KillAndLoadSave;
    /// otherwise Start would load one again over the prepared state.
    /// </summary>
    private static CurrenciesHandler Start(bool withSave = true)
    {
        if (withSave) TestWorld.LoadSave();
        var handler = new SceneObject("Currencies").Add<CurrenciesHandler>();
        handler.targetPosTowerKing = new SceneObject("fighter").Transform;
        return handler;
    }

    /// <summary>What each arrival brought.</summary>
    private static List<float> Arrivals(CurrenciesHandler handler, CurrencyTypes type)
    {
        var arrivals = new List<float>();
        // The closure keeps this baseline and moves it on with each notification, so an entry is
        // the change since the previous one and not a running total. A notification without money
        // is recorded as 0. The list is returned still empty and fills while the loop runs.
        var before = handler.GetAmount(type);
        handler.AddCurrencyOnChangedAction(type, () =>
        {
            arrivals.Add(handler.GetAmount(type) - before);
            before = handler.GetAmount(type);
        });
        return arrivals;
    }

    /// <summary>
    /// Three digits are kept and the rest is cut, not rounded: 999970 is 999.97K, which rounding
    /// would turn into 1000K. Below a thousand the number stays as it is.
    /// </summary>
    [Theory]
    [InlineData(999970, "999K")]
    [InlineData(12340, "12.3K")]
    [InlineData(1050, "1.05K")]
    [InlineData(950, "950")]
    public void A_balance_is_written_in_few_digits(long amount, string text)
    {
        var handler = Start();
        var label = new SceneObject("Counter").Add(new Label());
        // No frame passes between the change and the check, so the text has to be there when
        // UpdateCurrency returns.
        label.Object.Add(new CurrencyCounter { type = CurrencyTypes.Gem, amountText = label });
        handler.UpdateCurrency(amount, CurrencyTypes.Gem);
        Assert.Equal(text, label.Text);
    }

    [Fact]
    public void Whoever_hears_of_a_price_finds_the_thing_bought()
    {
        var handler = Start();
        handler.UpdateCurrency(100L, CurrencyTypes.Gem);
        var bought = 0;
        var heard = new List<(float, int)>();
        // Registered after the 100 were credited, so that only purchases are heard. The pair shows
        // the order inside Buy: with 100 - 60 = 40 already taken, bought must already be 1.
        handler.AddCurrencyOnChangedAction(CurrencyTypes.Gem, () => heard.Add((handler.GetAmount(CurrencyTypes.Gem), bought)));
        Assert.True(handler.Buy(60f, CurrencyTypes.Gem, () => bought++));
        // 40 are left for a price of 60: the callback must not run and the listener must stay
        // silent, which is why heard holds a single entry below.
        Assert.False(handler.Buy(60f, CurrencyTypes.Gem, () => bought++));
        Assert.Equal([(40f, 1)], heard);
        Assert.Equal(40f, SaveLoadManager.GetCurrency(nameof(CurrencyTypes.Gem)));
    }

    /// <summary>
    /// Both values slip through a plain "balance &lt; price" check: NaN compares false with
    /// everything, and a negative price is below any balance and would pay the buyer.
    /// </summary>
    [Theory]
    [InlineData(float.NaN)]
    [InlineData(-5f)]
    public void A_senseless_price_sells_nothing(float price) => Assert.False(Start().Buy(price, CurrencyTypes.Gem, static () => Assert.Fail("given")));

    [Fact]
    public void What_could_not_be_given_costs_nothing()
    {
        var handler = Start();
        handler.UpdateCurrency(100L, CurrencyTypes.Gem);
        // The exception reaches the caller of Buy, yet both the live balance and the saved one
        // must still read 100.
        Assert.Throws<InvalidOperationException>(() => handler.Buy(60f, CurrencyTypes.Gem, static () => throw new InvalidOperationException()));
        Assert.Equal((100f, 100f), (handler.GetAmount(CurrencyTypes.Gem), SaveLoadManager.GetCurrency(nameof(CurrencyTypes.Gem))));
    }

    /// <summary>
    /// The remainder has an icon of its own, so the share is amount / (icons - 1). For 100 with 36
    /// icons, 35 bring 2 each, which makes 70, and one brings the other 30. For 1 with 6 icons,
    /// five bring 0 and one brings 1.
    /// </summary>
    [Theory]
    [InlineData(1, 6, 0, 1)]
    [InlineData(7, 8, 1, 0)]
    [InlineData(100, 36, 2, 30)]
    public void A_reward_arrives_in_equal_shares_and_a_remainder(int amount, int icons, int share, int remainder)
    {
        var handler = Start();
        var arrivals = Arrivals(handler, CurrencyTypes.Gem);
        handler.Spawn2DCurrency(amount, CurrencyTypes.Gem, Vector3.Zero, isUI: true);
        Assert.Equal(0f, handler.GetAmount(CurrencyTypes.Gem));
        Loop.Run(0.5f);
        Assert.Empty(arrivals); // not before the first icon is there
        Loop.Run(1f);
        // Both sides are sorted, because the order in which the icons land is not part of the
        // rule.
        Assert.Equal(Enumerable.Repeat((float)share, icons - 1).Append(remainder).Order(), arrivals.Order());
        Assert.Equal(amount, handler.GetAmount(CurrencyTypes.Gem));
    }

    [Fact]
    public void A_flown_reward_is_saved_once_when_its_last_icon_has_arrived()
    {
        var handler = Start();
        // Lets the start-up settle before the log is cleared, so that a save made there is not
        // counted as the reward's.
        Loop.Run(0.1f);
        _world.Log.Clear();
        handler.Spawn2DCurrency(100, CurrencyTypes.Coins, Vector3.Zero, isUI: true);
        Assert.True(handler.HasPendingFloatingRewardSaveBatches);
        Loop.Run(2f);
        Assert.False(handler.HasPendingFloatingRewardSaveBatches);
        Assert.Single(_world.Log, line => line.Contains("Game Saved", StringComparison.Ordinal));
    }

    [Fact]
    public void A_reward_in_flight_is_paid_when_the_game_closes()
    {
        var handler = Start();
        handler.Spawn2DCurrency(50, CurrencyTypes.Gem, Vector3.Zero, isUI: true);
        new CurrencyReward { targetCurrency = CurrencyTypes.PetGem }.Grant(7);
        handler.SpawnEnemyCurrency(3f, CurrencyTypes.Coins, Vector3.Zero);
        // Short enough that none of the three rewards has landed: icons need more than 0.5 s and
        // dropped things more than 0.8 s in the tests here.
        Loop.Run(0.3f);
        Loop.Shutdown();
        PlatformPrefs.Forget();
        // Start loads the save again, so the three sums can only come from what was stored by the
        // end of the shutdown.
        handler = Start();
        Assert.Equal((50f, 7f, 3f), (handler.GetAmount(CurrencyTypes.Gem), handler.GetAmount(CurrencyTypes.PetGem), handler.GetAmount(CurrencyTypes.Coins)));
    }

    [Fact]
    public void A_fake_reward_flies_and_pays_nothing()
    {
        var handler = Start();
        var arrivals = Arrivals(handler, CurrencyTypes.Coins);
        handler.Spawn2DCurrency(10, CurrencyTypes.Coins, Vector3.Zero, isFake: true);
        handler.SpawnEnemyCurrency(2.5f, CurrencyTypes.Coins, Vector3.Zero, isFake: true);
        Assert.False(handler.HasPendingCurrencySaveBatches);
        Loop.Run(2f);
        // 10 coins fly as 11 icons (ten shares and the remainder) and 2.5 coins drop as 2 things.
        // Listeners are told of all 13 arrivals, each with a change of 0.
        Assert.Equal(new float[11 + 2], arrivals);
    }

    [Fact]
    public void A_limited_flight_adds_up_without_an_extra_icon()
    {
        var handler = Start();
        var arrivals = Arrivals(handler, CurrencyTypes.Gem);
        var target = new SceneObject("canvas").Add(new Canvas());
        handler.Spawn2DCurrencyToTarget(10, CurrencyTypes.Gem, Vector3.Zero, target, isUI: true, maxIconCount: 4);
        Loop.Run(2f);
        // With a limit the remainder joins one of the icons: 10 / 4 gives 2 each, and one carries
        // 2 + 2 = 4.
        Assert.Equal([2f, 2f, 2f, 4f], arrivals.Order());
    }

    /// <summary>
    /// Coins drop as many things as the amount has whole units, and each carries an equal part with
    /// its fraction: 2.5 makes two of 1.25. 0.4 has no whole unit, so nothing drops and nothing is
    /// pending. Gems are split differently: 1 gem with a limit of 2 becomes two halves.
    /// </summary>
    [Theory]
    [InlineData(CurrencyTypes.Coins, 2.5f, 5, new[] { 1.25f, 1.25f })]
    [InlineData(CurrencyTypes.Coins, 0.4f, 5, new float[0])]
    [InlineData(CurrencyTypes.Gem, 1f, 2, new[] { 0.5f, 0.5f })]
    public void Dropped_things_pay_their_share_when_the_fighter_has_them(CurrencyTypes type, float amount, int most, float[] expected)
    {
        var handler = Start();
        var arrivals = Arrivals(handler, type);
        handler.SpawnEnemyCurrency(amount, type, new Vector3(2f, 1f, 2f), most);
        Assert.Equal(expected.Length > 0, handler.HasPendingWorldCurrencyCollections);
        Loop.Run(0.8f);
        Assert.Empty(arrivals);
        Loop.Run(0.6f);
        Assert.Equal(expected, arrivals);
        Assert.False(handler.HasPendingWorldCurrencyCollections);
    }

    [Fact]
    public void A_reset_takes_flying_things_back_and_leaves_those_of_the_next_run_alone()
    {
        var handler = Start();
        handler.SpawnEnemyCurrency(3f, CurrencyTypes.Coins, Vector3.Zero);
        Loop.Run(0.6f);
        handler.ResetWorldCurrencyVisuals();
        Assert.False(handler.HasPendingWorldCurrencyCollections);
        Assert.False(handler.HasPendingCurrencySaveBatches);
        handler.SpawnEnemyCurrency(2f, CurrencyTypes.Coins, Vector3.Zero);
        // 1.2 s after the first drop its flight would be over. Its end must not clear the pending
        // state of the second drop, which is still under way.
        Loop.Run(0.6f);
        Assert.True(handler.HasPendingWorldCurrencyCollections);
        Loop.Run(1f);
        // 2 and not 5: the 3 coins taken back by the reset are not paid.
        Assert.Equal(2f, handler.GetAmount(CurrencyTypes.Coins));
    }

    [Fact]
    public void Things_wait_while_the_fight_is_stopped()
    {
        var handler = Start();
        var game = new SceneObject("game").Add<GameManager>();
        handler.SpawnEnemyCurrency(2f, CurrencyTypes.Coins, Vector3.Zero);
        Loop.Run(0.7f);
        game.StopGame();
        Loop.Run(5f);
        Assert.Equal(0f, handler.GetAmount(CurrencyTypes.Coins));
        Assert.True(handler.HasPendingWorldCurrencyCollections);
        game.StartGame();
        // A flight from this spot takes more than 0.6 s, so 0.1 s is enough only if the things go
        // on from where they stopped instead of starting over.
        Loop.Run(0.1f);
        Assert.Equal(2f, handler.GetAmount(CurrencyTypes.Coins));
    }

    [Fact]
    public void Whole_numbers_beside_the_things_add_up_to_the_amount()
    {
        // The fraction is dropped and the first thing takes what does not divide: 10 = 4 + 3 + 3.
        Assert.Equal([4L, 3L, 3L], Enumerable.Range(0, 3).Select(i => CurrenciesHandler.GetCurrencyPickupDisplayAmount(CurrencyTypes.Coins, 10.4f, 3, i)));
        Assert.Equal(0L, CurrenciesHandler.GetCurrencyPickupDisplayAmount(CurrencyTypes.Cubes, 10f, 3, 0));
        // Negative and infinite amounts give no things at all; infinity is not cut down to the
        // limit of 5.
        Assert.Equal((2, 0, 0), (CurrenciesHandler.GetWorldCurrencyVisualCount(2.5f, 5), CurrenciesHandler.GetWorldCurrencyVisualCount(-3f, 5),
            CurrenciesHandler.GetWorldCurrencyVisualCount(float.PositiveInfinity, 5)));
    }

    [Fact]
    public void Rewards_that_never_stop_flying_do_not_keep_the_game_from_saving()
    {
        var handler = Start();
        // Each reward flies longer than the 0.5 s until the next, so over these 20 s there is no
        // moment without a pending batch. A save that waited for one would never come.
        for (var i = 0; i < 40; i++)
        {
            handler.Spawn2DCurrency(10, CurrencyTypes.Coins, default, isUI: true);
            Loop.Run(0.5f);
            Assert.True(handler.HasPendingCurrencySaveBatches);
        }
        TestWorld.KillAndLoadSave();
        // A kill may lose the latest rewards, so half of the 400 is enough. More than 400 would
        // mean that something was paid twice.
        Assert.InRange(Start(withSave: false).GetAmount(CurrencyTypes.Coins), 200f, 400f);
    }

    [Fact]
    public void Red_gems_that_were_once_green_are_spent_for_good()
    {
        TestWorld.LoadSave();
        // Written under the old key before the handler exists, because the handler takes it over
        // as RedGem when it starts.
        SaveLoadManager.SetCurrency("GreenGem", 50f);
        var handler = Start(withSave: false);
        Assert.Equal(50f, handler.GetAmount(CurrencyTypes.RedGem));
        OwedRewards.Add(5f, CurrencyTypes.RedGem); // on their way when the program is killed
        SaveManager.Instance!.SaveGame();
        TestWorld.KillAndLoadSave();
        handler = Start(withSave: false);
        Assert.Equal(55f, handler.GetAmount(CurrencyTypes.RedGem));
        // The argument is added to the balance, so -55 spends everything. After the next restart
        // neither the 50 under the old key nor the 5 owed may come back.
        handler.UpdateCurrency(-55L, CurrencyTypes.RedGem);
        Loop.Run(0.05f);
        TestWorld.KillAndLoadSave();
        Assert.Equal(0f, Start(withSave: false).GetAmount(CurrencyTypes.RedGem));
    }

    /// <summary>
    /// The two cultures swap the meaning of point and comma: 1234.5 written as "1234,5" in German
    /// reads as 12345 in English, and the other way round.
    /// </summary>
    [Theory]
    [InlineData("en-US", "de-DE")]
    [InlineData("de-DE", "en-US")]
    public void Another_language_keeps_the_balance(string before, string after)
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(before);
        Start().UpdateCurrency(1234.5f, CurrencyTypes.Coins);
        Loop.Run(0.05f);
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(after);
        TestWorld.KillAndLoadSave();
        Assert.Equal(1234.5f, Start(withSave: false).GetAmount(CurrencyTypes.Coins));
    }

    [Fact]
    public void Listeners_hear_the_currency_first_and_a_faulty_one_costs_no_money()
    {
        var handler = Start();
        var heard = new List<string>();
        handler.OnCurrencyChanged += () => heard.Add("any");
        handler.AddCurrencyOnChangedAction(CurrencyTypes.Gem, () => heard.Add("gem"));
        // A change of 0 still notifies. The listener for one currency comes first although the
        // general one subscribed earlier.
        handler.UpdateCurrency(0L, CurrencyTypes.Gem);
        Assert.Equal(["gem", "any"], heard);
        handler.AddCurrencyOnChangedAction(CurrencyTypes.Gem, () => throw new InvalidOperationException());
        // The listener's exception leaves UpdateCurrency, but the 20 must have reached the save
        // data before listeners are called.
        Assert.Throws<InvalidOperationException>(() => handler.UpdateCurrency(20L, CurrencyTypes.Gem));
        Assert.Equal(20f, SaveLoadManager.GetCurrency("Gem"));
        Assert.True(handler.CanBuy(20f, CurrencyTypes.Gem));
        Assert.False(handler.CanBuy(20.5f, CurrencyTypes.Gem));
    }

    [Fact]
    public void A_stream_reports_each_icon_and_its_end_once()
    {
        var handler = Start();
        int emitted = 0, arrived = 0, completed = 0;
        handler.StartRoutine(handler.SpawnPooled2DCurrencyVisualStream(5, CurrencyTypes.Coins, Vector3.Zero, null, 1f, isUI: true,
            onIconArrived: () => arrived++, onComplete: () => completed++, onIconEmitted: () => emitted++));
        Loop.Run(0.5f);
        Assert.Equal((3, 0, 0), (emitted, arrived, completed));
        Loop.Run(2f);
        // The stream is only a show: the balance stays 0, and paying is left to whoever passes the
        // callbacks.
        Assert.Equal((5, 5, 1, 0f), (emitted, arrived, completed, handler.GetAmount(CurrencyTypes.Coins)));
    }

    [Fact]
    public void The_light_behind_an_icon_starts_where_it_does()
    {
        var handler = Start();
        handler.StartRoutine(handler.SpawnPooled2DCurrencyVisualStream(5, CurrencyTypes.Coins, new Vector3(500f, 500f, 0f), null, 0.3f, isUI: true,
            scatterRadius: 50f));
        // 18 frames make up the 0.3 s of the flight. Each is checked by itself, since a glow
        // misplaced for a single frame would be gone by the end. Icons start at 500 give or take
        // the scatter of 50, so 400 leaves some room.
        for (var frame = 0; frame < 18; frame++)
        {
            Loop.Run(1f / 60f);
            Assert.All(UiSystem.Drawn.Where(static node => node.Object.Name == "Tail"), static glow => Assert.True(glow.Position.X > 400f));
        }
    }
}
