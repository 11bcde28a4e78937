/*
 * Tests how the game loads, chooses and shows advertisements, with a scripted network in place of
 * a real one. The network finds something only for units listed in Offers, notes each request in
 * Calls and ends a showing when the test calls Close. Start hands it to the manager, so offers,
 * remote settings and the server's answer have to be set before that. Answers to Load arrive
 * through the game thread, and nothing is ready until the loop has run.
 */
using static Korvane.Game.Publisher.VeltroRewardedAd;

namespace Korvane.Tests;

/// <summary>The rules between the game and a network of advertisements, which here does exactly what a test says.</summary>
public sealed class MediationTests : IDisposable
{
    private const string Interstitial = "1000000000000000", Rewarded = "2000000000000000", A = "100000000000000a",
        B = "100000000000000b", C = "100000000000000c";

    private sealed class ScriptedMediation : IMediation
    {
        /// <summary>
        /// Units that hold an advertisement which has not been shown yet.
        /// </summary>
        private readonly HashSet<string> _loaded = [];
        private IMediationListener _listener = null!;

        /// <summary>What a unit pays for one showing; without an entry it finds nothing.</summary>
        public Dictionary<string, double> Offers { get; } = [];

        /// <summary>Everything asked of it, with the second.</summary>
        public List<string> Calls { get; } = [];
        public bool StartsNothing { get; set; }

        /// <summary>
        /// Reports back at once, inside the call. The other methods rely on the listener stored
        /// here, so Initialize has to come first.
        /// </summary>
        public void Initialize(IMediationListener listener, string sdkKey, bool isVerbose) => (_listener = listener).OnInitialized();
        public bool IsReady(AdKind kind, string adUnitId) => _loaded.Contains(adUnitId);
        public void SetUnitParameter(AdKind kind, string adUnitId, string key, string value) => Calls.Add($"{key} {value}");

        public void Load(AdKind kind, string adUnitId)
        {
            Calls.Add("load " + adUnitId);
            // Posting the answer keeps the listener from being called in the middle of its own
            // request.
            GameThread.Post(() =>
            {
                // Offers is read when the answer is given, not when the request is made. Add is
                // false for a unit that is already loaded, so asking for it twice ends in a
                // failure.
                if (Offers.ContainsKey(adUnitId) && _loaded.Add(adUnitId)) _listener.OnLoaded(kind, adUnitId, InfoOf(adUnitId));
                else _listener.OnLoadFailed(kind, adUnitId, new AdError("NO_FILL", "nothing"));
            });
        }

        public void Show(AdKind kind, string adUnitId)
        {
            Calls.Add("show " + adUnitId);
            // A showing uses up what was loaded even when it fails to start, so the unit has to be
            // loaded again either way.
            _loaded.Remove(adUnitId);
            if (StartsNothing) _listener.OnShowFailed(kind, adUnitId, new AdError("FAILED", "no"));
            else _listener.OnShown(kind, adUnitId, InfoOf(adUnitId));
        }

        /// <summary>
        /// The order is revenue, then the reward if there is one, then hidden. By default no reward
        /// is reported, as for a film that was skipped.
        /// </summary>
        public void Close(AdKind kind, string adUnitId, bool pays = false)
        {
            _listener.OnRevenuePaid(kind, adUnitId, InfoOf(adUnitId));
            if (pays) _listener.OnRewarded(adUnitId, InfoOf(adUnitId));
            _listener.OnHidden(kind, adUnitId, InfoOf(adUnitId));
        }

        /// <summary>
        /// A unit without an offer has a revenue of 0.
        /// </summary>
        private AdInfo InfoOf(string unit) => new(unit, "net", Revenue: Offers.GetValueOrDefault(unit));
    }

    private readonly TestWorld _world = new();
    private readonly ScriptedMediation _network = new();
    private readonly OrvantaCore _core;

    public MediationTests()
    {
        RemoteConfig.Reset();
        _core = new SceneObject("Core").Add(new OrvantaCore());
        Orvanta.Init(false, false);
    }

    public void Dispose()
    {
        RemoteConfig.Reset();
        _world.Dispose();
    }

    private VTAdvertisementManager Start(float seconds = 3f)
    {
        var manager = VTAdvertisementManager.Instance;
        manager.mediation = _network;
        manager.init(false);
        Loop.Run(seconds);
        return manager;
    }

    /// <summary>
    /// The order is the unit's place in the chain, and the multiplier sets how much more the next
    /// unit is asked for than the last one paid.
    /// </summary>
    private static AdConfig.PostbidAdunitConfig Slot(int order) => new() { enabled = true, order = order, multiplier = 1.5, max_retry = 1 };

    [Fact]
    public void Failed_requests_come_again_after_growing_waits()
    {
        Start(1.05f);
        var seconds = new List<double>();
        // The first request was made during Start, so known begins at 1 and the first time noted
        // is that of the second request. With no offers each load fails, and 36 s of frames are
        // enough for the five requests whose gaps are compared.
        for (var (frame, known) = (0, 1); frame < 36 * 60; frame++)
        {
            Loop.Run(1f / 60f);
            var loads = _network.Calls.Count(static c => c == "load " + Interstitial);
            if (loads > known) seconds.Add(Time.RealNow);
            known = loads;
        }
        // The waits double from 4 to 16 s and then begin again at 2.
        Assert.Equal([4, 8, 16, 2], seconds.Zip(seconds.Skip(1), static (a, b) => (int)Math.Round(b - a)));
    }

    [Fact]
    public void A_server_that_sends_nonsense_keeps_no_film_back()
    {
        // Holes in the lists and switches for missing units must not stop the start: the usual
        // rewarded unit is still requested.
        _core.openResponse.segment_config = new SegmentConfig { segments = [null!] };
        _core.openResponse.ad_config.parameters = [null!];
        _core.openResponse.ad_config.bidfloor_enabled = _core.openResponse.ad_config.bidfloor_rw_enabled = true; // this build has no such units
        Start();
        Assert.Contains("load " + Rewarded, _network.Calls);
    }

    [Fact]
    public void Later_units_of_a_chain_ask_for_more_and_are_shown_first()
    {
        _core.openResponse.ad_config.postbid_interstitial = new() { enabled = true, adunit_a = Slot(1), adunit_b = Slot(2), adunit_c = Slot(3) };
        (_network.Offers[A], _network.Offers[B]) = (0.002, 0.004);
        var manager = Start();
        // A pays 0.002 a showing, or 2.00 for a thousand, and times 1.5 that makes 3.00 asked of
        // B. B pays 0.004, so C is asked for 6.00. The filter "load 1" leaves the rewarded units
        // out, as theirs begin with 2.
        Assert.Equal(["load " + A, "jC7Fp 3.00", "load " + B, "jC7Fp 6.00", "load " + C],
            _network.Calls.Where(static c => c.StartsWith("load 1", StringComparison.Ordinal) || c.StartsWith("jC", StringComparison.Ordinal)).Take(5));
        Assert.True(manager.isInterstitialReady());
        _network.Calls.Clear();
        manager.showInterstitial(VeltroInterstitialAd.InterstitialAdSource.LevelFail);
        // A is loaded as well, but B pays more and goes first.
        Assert.Equal(["show " + B], _network.Calls);
        _network.Close(AdKind.Interstitial, B);
        Assert.Contains("load " + B, _network.Calls); // its place is filled again

        // When one does not start, the next best is shown.
        Loop.Run(0.1f);
        _network.Calls.Clear();
        _network.StartsNothing = true;
        manager.showInterstitial(VeltroInterstitialAd.InterstitialAdSource.LevelFail);
        // B refuses and A follows within the same call; C has nothing loaded and is not tried.
        Assert.Equal(["show " + B, "show " + A], _network.Calls.FindAll(static c => c.StartsWith("show", StringComparison.Ordinal)));
    }

    /// <summary>
    /// The offer is held against the usual revenue times the multiplier: 0.012 beats 0.010 * 1.0
    /// but not 0.010 * 1.5 = 0.015.
    /// </summary>
    [Theory]
    [InlineData(0.010, 0.012, 1.0, true)]
    [InlineData(0.010, 0.012, 1.5, false)]
    [InlineData(0.000, 0.012, 1.0, false)] // nothing is known of the usual one
    public void An_interstitial_that_pays_more_may_stand_for_a_rewarded_film(double usual, double offered, double multiplier, bool isReplaced)
    {
        // Invariant writes 1.5 with a point in any culture; a decimal comma would spoil the JSON.
        RemoteConfig.GetInstance().Override(FormattableString.Invariant(
            $$"""{ "tessarn_rewarded_replacement_enabled": true, "tessarn_rewarded_replacement_ecpm_multiplier": {{multiplier}} }"""));
        (_network.Offers[Rewarded], _network.Offers[Interstitial]) = (usual, offered);
        var manager = Start();
        var events = new List<string>();
        Action<string> onReward = _ => events.Add("reward");
        Action onClosed = () => events.Add("closed");
        VTAdvertisementManager.OnVeltroAdsRewardedVideoReceivedRewardEvent += onReward;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoClosedEvent += onClosed;
        manager.rewardedAdResultCallback = result => events.Add(result.ToString());
        manager.showRewardedVideo(RewardedAdCategory.Gatcha, RewardedAdSource.Shop, "x");
        var shown = isReplaced ? Interstitial : Rewarded;
        Assert.Equal("show " + shown, _network.Calls[^1]);
        _network.Close(isReplaced ? AdKind.Interstitial : AdKind.Rewarded, shown);
        // Close reports no reward in either case. The rewarded film therefore counts as skipped,
        // while the interstitial in its place pays for being closed, with the reward before the
        // result and the closing last.
        Assert.Equal(isReplaced ? ["reward", "Finished", "closed"] : ["Skipped", "closed"], events);
        // The events are static and would hold these handlers beyond the end of the test.
        VTAdvertisementManager.OnVeltroAdsRewardedVideoReceivedRewardEvent -= onReward;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoClosedEvent -= onClosed;
    }

    [Fact]
    public void A_film_that_nobody_waits_for_any_more_does_not_open_by_itself()
    {
        _core.openResponse.ad_config.postbid_rewarded = new() { enabled = true, adunit_a = Slot(1) };
        const string unit = "200000000000000a";
        _network.Offers[unit] = 0.01;
        var manager = Start();
        // The showing fails, which leaves the player's wish pending until DropPendingShow. The
        // network then works again and gets 30 s to load the unit, so a wish still kept would open
        // the film.
        _network.StartsNothing = true;
        manager.showRewardedVideo(RewardedAdCategory.Booster, RewardedAdSource.Shop, "x");
        manager.DropPendingShow();
        _network.StartsNothing = false;
        _network.Calls.Clear();
        Loop.Run(30f, 0.1f);
        Assert.DoesNotContain("show " + unit, _network.Calls);
    }

    /// <summary>
    /// Level 15 is too early and 16 is enough. A film shown 30 s ago is held back by the timer;
    /// after 70 s that has run out, but the film was in the same level, so the rule per level
    /// answers.
    /// </summary>
    [Theory]
    [InlineData(15, 0f, AdShowResult.LevelNotReached)]
    [InlineData(16, 0f, AdShowResult.Allowed)]
    [InlineData(16, 30f, AdShowResult.TimerCooldown)]
    [InlineData(16, 70f, AdShowResult.LevelFrequency)]
    public void The_publishers_rules_keep_films_apart(int level, float secondsSinceFilm, AdShowResult expected)
    {
        RemoteConfig.GetInstance().Override("""{ "ad_free_days": 0 }""");
        _network.Offers[Interstitial] = 0.01;
        var manager = Start();
        Orvanta.LevelStarted(level, "");
        if (secondsSinceFilm > 0f) manager.showInterstitial(VeltroInterstitialAd.InterstitialAdSource.Other);
        Loop.Run(secondsSinceFilm, 0.2f);
        Assert.Equal(expected, manager.ShouldShowInterstitial());
    }
}
