/*
 * Checks how progress turns into attribution events, how conditions sent by the server are
 * evaluated, which facts about the player outlive a restart, and how a chain of ad units sets its
 * floor prices. The constructor registers a recording adapter before it starts Orvanta, and the
 * milestone test reads the tokens collected there. The price tests build their chains directly
 * from a config and ask them for retries, multipliers and validity.
 */
namespace Korvane.Tests;

public sealed class MilestoneTests : IDisposable
{
    /// <summary>
    /// Keeps the tokens in the order they arrive and ignores the other calls; GetAdid never calls
    /// back, so nothing in these tests may wait for an id.
    /// </summary>
    private sealed class Attribution : IAdjustOrvantaAdapter
    {
        public List<string> Tokens { get; } = [];
        public string MaxRevenueSource => "max";
        public void TrackEvent(string token) => Tokens.Add(token);
        public void GetAdid(Action<string> then) { }
        public void TrackAdRevenue(string source, double revenue, string currency, string networkName, string adUnitId, string placement, string adFormat,
            string unit, IReadOnlyDictionary<string, string> extras) { }
        public void TrackPurchaseRevenue(string token, double revenue, string currency) { }
        public void SetDataSharing(bool accepted) { }
    }

    private readonly TestWorld _world = new();
    private readonly Attribution _attribution = new();

    /// <summary>
    /// Field initialisers run before this body, so the world already exists when the core object is
    /// put into the scene.
    /// </summary>
    public MilestoneTests()
    {
        RemoteConfig.Reset();
        var core = new SceneObject("Core").Add(new OrvantaCore());
        core.AddAdapters(_attribution);
        Orvanta.Init(false, false);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The player below has level 25, 6 rewarded ads, a new session and an ltv of 0.25. An unknown
    /// name makes its comparison false, and a broken or empty condition is false instead of
    /// throwing. In the bracketed case 25 &gt; 30 fails, but 0.25 &lt; 0.5 holds and 25 is not 24,
    /// so the whole is true.
    /// </summary>
    [Theory]
    [InlineData("level >= 20 && totalRewardedCount > 5", true)]
    [InlineData("level >= 20 && unknown > 5", false)]
    [InlineData("!newSession", false)]
    [InlineData("!newSession || level == 25", true)]
    [InlineData("country == \"de at\"", true)]
    [InlineData("1 == 1.0", true)]
    [InlineData("(level > 30 || ltv < 0.5) && level != 24", true)]
    [InlineData("(level > 20", true)] // never closed
    [InlineData("level >", false)]
    [InlineData("", false)]
    public void Conditions_of_the_server_are_understood(string condition, bool expected)
    {
        var player = new Dictionary<string,
            object?> { ["level"] = 25, ["totalRewardedCount"] = 6, ["newSession"] = true, ["ltv"] = 0.25f, ["country"] = "de at" };
        Assert.Equal(expected, ExpressionParser.EvaluateExpression(player, condition));
    }

    [Fact]
    public void Each_milestone_is_told_at_its_time()
    {
        // Short readable tokens stand in for the configured ones, so the list at the end shows
        // both the order and that none was sent twice.
        var tokens = AdjustTokens.GetInstance();
        (tokens.FullScreenWatched_10, tokens.Level_20, tokens.Revenue_2, tokens.Timespend_30, tokens.Timespend_60) = ("ten", "twenty", "two", "30", "60");
        var milestones = VeltroEventUtils.GetInstance();
        // Ten interstitials are not enough: the token goes out with the eleventh.
        for (var i = 0; i < 10; i++) milestones.SendInterstitialEvents();
        Assert.Empty(_attribution.Tokens);
        milestones.SendInterstitialEvents();
        Orvanta.LevelStarted(20, "20");
        LtvManager.GetInstance().UpdateRevenue(2.5f);
        milestones.SendTimeSpendEvents(250);
        milestones.SendTimeSpendEvents(250);
        Assert.Equal(["ten", "twenty", "two", "30", "60"], _attribution.Tokens);
    }

    [Fact]
    public void The_player_is_remembered_apart_from_his_save()
    {
        // Nine wins and three losses make twelve outcomes, of which the last ten are kept: seven W
        // and three F.
        for (var i = 0; i < 9; i++) Orvanta.LevelCompleted(i, "");
        Orvanta.LevelFailed(5, "");
        Orvanta.LevelFailed(5, "");
        Orvanta.LevelFailed(6, "");
        LtvManager.GetInstance().UpdateIAPRevenue(4.99f);
        // No save is written by hand here. The short run is all the time the counts get to reach
        // storage before the memory of the session is dropped.
        Loop.Run(0.02f);
        Loop.Reset();
        TestWorld.Forget();
        var counts = MetaDataUtils.GetInstance();
        Assert.Equal(("WWWWWWWFFF", 2), (counts.GetLastOutcomes(), counts.GetRecurringFailCount()));
        Assert.True(LtvManager.GetInstance().IsBuyer);
    }

    // Prices of a chain of units

    private static PostBidAdUnitManager Chain(AdConfig.PostbidAdunitsConfig config) =>
        PostBidAdUnitManager.Create(config, ["a", "b", "c"], "postbid_rewarded")!;

    /// <summary>
    /// Both steps are added to or taken from the multiplier, within 1.0 and 2.0. The results carry
    /// four decimals, so 1.23456 is seen as 1.2346.
    /// </summary>
    private static AdConfig.PostbidAdunitConfig Moving(int order, int retries) =>
        new() { enabled = true, order = order, multiplier = 1.23456, max_retry = retries, min_multiplier = 1.0, max_multiplier = 2.0,
        step_up = 0.25, step_down = 0.1 };

    /// <summary>Whether a unit that finds nothing is asked again, failure after failure, and the multiplier it ends with.</summary>
    [Theory]
    [InlineData(false, false, 1, "++++-+", 1.0)] // lower at once, three times; at the bottom it has one try
    [InlineData(false, true, 1, "+++++", 1.0346)] // a try at each price
    [InlineData(true, false, 1, "---+-+", 1.0)] // lower in the next cycle
    [InlineData(true, true, -1, "++++++", 1.2346)]
    public void A_unit_that_asks_too_much_becomes_cheaper(bool isNextCycle, bool triesEachPrice, int retries, string answers, double multiplier)
    {
        // The price falls from 1.2346 by 0.1 to 1.1346 and 1.0346, and then stops at 1.0 because
        // 0.9346 would be below the minimum. With a try at each price, five failures alternate
        // between asking again and lowering, which ends at 1.0346. With -1 retries there is no
        // last try, so the price never has to move.
        var chain = Chain(new() { enabled = true, fail_apply_next_cycle = isNextCycle, mid_mult_retries = triesEachPrice, adunit_a = Moving(1, 1),
            adunit_b = Moving(2, retries) });
        var unit = chain.Units[1];
        // Every call counts as one more failure and changes the unit. The expected text serves
        // here as a counter, one call for each character, and Concat has made all the calls before
        // the multiplier is read.
        Assert.Equal(answers, string.Concat(answers.Select(_ => chain.HasRetryAttemptsLeft(unit) ? '+' : '-')));
        Assert.Equal(multiplier, unit.FloorMultiplier, 0.00001);
        Assert.True(chain.HasRetryAttemptsLeft(chain.Units[0])); // the first one always is
    }

    [Fact]
    public void A_chain_remembers_its_prices_and_leaves_out_who_fails_too_often()
    {
        var config = new AdConfig.PostbidAdunitsConfig
        {
            enabled = true, persist_dynamic_multiplier = true, disable_unit_after_consecutive_fail_cycles = true,
            adunit_a = Moving(2, 1), adunit_b = Moving(1, 1), adunit_c = new() { enabled = false },
        };
        // Set on unit a alone; it is the one at index 1, since units are sorted by order and the
        // disabled c is left out.
        config.adunit_a.max_consecutive_fail_cycles = 2;
        var chain = Chain(config);
        Assert.Equal(["b", "a"], chain.Units.Select(static u => u.Id));
        Assert.False(chain.Units[0].DynamicMultiplierEnabled);
        chain.UpdateLastEcpm(chain.Units[0], 2.0);
        string? price = null;
        chain.OnApplyFloorPrice = (_, _, text) => price = text;
        // The floor for a is what b last paid times a's own multiplier: 2.0 * 1.2346 = 2.4692,
        // handed over as 2.47.
        chain.LoadWithEcpmFloor("a", static _ => { });
        Assert.Equal("2.47", price);
        Assert.False(chain.IsEcpmValid(chain.Units[1], 2.0)); // as good is not better
        // A success raises a by one step, 1.2346 + 0.25 = 1.4846, and the chain built next from
        // the same config reads that from storage.
        chain.UpdateLastEcpm(chain.Units[1], 3.0);
        Assert.Equal(1.4846, Chain(config).Units[1].FloorMultiplier, 0.00001);
        for (var i = 0; i < 2; i++) chain.AddConsecutiveFailCycle(chain.Units[1]);
        Assert.True(chain.IsUnitDisabledDueToConsecutiveFails(chain.Units[1]));
        DataFolder.Write("postbid_dynamic_multiplier_rewarded_a", "2.5"); // of other bounds
        // The stored text is neither used nor cut down to the maximum of 2.0: the unit starts from
        // its configured multiplier, and the entry is emptied.
        Assert.Equal(1.2346, Chain(config).Units[1].FloorMultiplier, 0.00001);
        Assert.Equal("", DataFolder.Read("postbid_dynamic_multiplier_rewarded_a"));
    }
}
