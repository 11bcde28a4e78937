/*
 * Starts the advertisement network, decides on interstitials, and holds the settings and events
 * that the rest of the class shares. Start sets up the network, subscribes the handlers, reads the
 * remote values and reports a film left open by the last session. The network becomes ready by its
 * event or by polling, and both lead to BecomeReady. TryShowInterstitial asks CanShowInterstitial
 * first; its end then reaches the listeners through HandleInterstitialDismissed, even when nothing
 * was shown.
 */
using System.Globalization;
using static Korvane.Game.Publisher.VeltroInterstitialAd;

namespace Korvane.Game.Shop;

/// <summary>
/// The places in the game that may ask; MapInterstitialSource folds them into the network's fewer
/// kinds.
/// </summary>
public enum InterstitialSource { LevelFail, LevelComplete, StageClear, DungeonClear, Restart, Other }

/// <summary>
/// The game's only way to advertisements. It decides whether one may come between two runs, shows the rewarded ones
/// one at a time, and reports what is watched and bought. All its times are real seconds since the start.
/// </summary>
public partial class AdManager : PersistentSingleton<AdManager>
{
    /// <summary>
    /// In seconds: how long to poll for the network, and how long a requested interstitial may take
    /// to appear.
    /// </summary>
    private const float LongestStart = 60f, LongestWaitForInterstitial = 5f;

    /// <summary>
    /// Starting values, 40 and 15 minutes, which the remote configuration may replace.
    /// </summary>
    public float _interstitialCooldownSeconds = 2400f, _firstInterstitialDelaySeconds = 900f;

    public int _energyRewardPerAd = FilmTable.Energy, _shopGemRewardPerAd = FilmTable.ShopGems;

    /// <summary>For the reports only.</summary>
    public int _petGemRewardPerAdBtn1 = 1, _petGemRewardPerAdBtn2 = 2;
    public float _rewardedPresentationTimeoutSeconds = 20f;
    public bool _showDebugLogs = true;

    /// <summary>
    /// The ready properties test this first, so the network is not asked before it has started.
    /// </summary>
    private bool _isSdkInitialized;
    private double _lastInterstitialShownTime = -999.0;
    private Routine? _interstitialWatchdog;

    /// <summary>Below 0 while energy is locked.</summary>
    private double _energyUnlockedTime = -1.0;

    public event Action? OnAdManagerInitialized, OnInterstitialShown, OnInterstitialDismissed;

    /// <summary>A rewarded advertisement is over; true when it paid.</summary>
    public event Action<bool>? OnRewardedVideoCompleted;

    private static VTAdvertisementManager Network => VTAdvertisementManager.Instance;

    public bool IsInitialized => _isSdkInitialized;
    public bool IsInterstitialReady => _isSdkInitialized && Network.isInterstitialReady();
    public bool IsRewardedVideoReady => _isSdkInitialized && Network.isRewardedVideoAvailable();
    public bool IsEnergyUnlocked => SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey);
    /// <summary>
    /// Without a ShopManager the pattern is false, so advertisements count as not bought off.
    /// </summary>
    public bool IsNoAdsActive => ShopManager.Instance is { IsNoAdsActive: true };
    public bool IsWeeklyAdsActive => ShopManager.Instance is { IsWeeklyAddActive: true };
    public int EnergyRewardPerAd => _energyRewardPerAd;
    public int ShopGemRewardPerAd => _shopGemRewardPerAd;

    protected override void Start()
    {
        // A second instance stops here, before it subscribes; otherwise each event would be
        // handled twice.
        if (Instance != this) return;
        StartNetwork();
        Listen();
        ReadRemoteValues();
        ReportInterruptedRewarded();
        // The second way to readiness, in case the event does not come or init threw.
        if (!_isSdkInitialized) StartRoutine(WaitForNetwork());
        // Energy unlocked in an earlier session starts the first delay anew from this start. If it
        // is still locked, EnergyUnlocked sets the time later.
        if (IsEnergyUnlocked) _energyUnlockedTime = Time.RealNow;
    }

    private void StartNetwork()
    {
        if (Network._isMediationInitialized)
        {
            Note("VTAdvertisementManager already initialized, syncing immediately.");
            BecomeReady();
            return;
        }
        Network.mediation = new FilmNetwork();
        // Subscribed before init, so that an event raised during that call is not missed.
        VTAdvertisementManager.OnVeltroAdsSdkInitializedEvent += HandleNetworkReady;
        Note("Initializing VTAdvertisementManager...");
        try
        {
            Network.init(false);
        }
        catch (Exception error)
        {
            // Only noted, so that Start goes on and the polling can still find a network that
            // became ready.
            Note("VTAdvertisementManager.init() threw: " + error.Message);
        }
    }

    private void HandleNetworkReady()
    {
        // Polling may have been faster; the listeners are then not told a second time.
        if (_isSdkInitialized) return;
        Note("VTAdvertisementManager initialized via event.");
        BecomeReady();
    }

    private void BecomeReady()
    {
        _isSdkInitialized = true;
        OnAdManagerInitialized?.Invoke();
    }

    private IEnumerator<Wait> WaitForNetwork()
    {
        // Looks once a second, at most 60 times, and stops early when either way has succeeded.
        for (var elapsed = 1; elapsed <= LongestStart && !_isSdkInitialized; elapsed++)
        {
            yield return Wait.RealSeconds(1f);
            if (_isSdkInitialized || !Network._isMediationInitialized) continue;
            Note($"SDK detected as initialized via polling after {elapsed}s");
            BecomeReady();
        }
        if (!_isSdkInitialized) Note($"SDK still not initialized after {LongestStart}s — giving up polling");
    }

    /// <summary>
    /// Each line has its counterpart in OnDestroy, and a new handler must be added in both.
    /// </summary>
    private void Listen()
    {
        VTAdvertisementManager.OnVeltroAdsInterstitialShownEvent += HandleInterstitialShown;
        VTAdvertisementManager.OnVeltroAdsInterstitialDismissedEvent += HandleInterstitialDismissed;
        VTAdvertisementManager.OnVeltroAdsInterstitialAdShowFailedEvent += HandleInterstitialDismissed; // or whoever waits for its end waits for ever
        VTAdvertisementManager.OnVeltroAdsRewardedVideoReceivedRewardEvent += HandleRewardReceived;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoClosedEvent += HandleRewardedClosed;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoShownEvent += HandleRewardedShown;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoFailedToPlayEvent += HandleRewardedFailed;
        OrvantaCore.onRemoteConfigLoaded += ReadRemoteValues;
    }

    /// <summary>
    /// The events are static and would keep a destroyed manager alive and called. Removing a
    /// handler that was never added does nothing, so this also holds for a second instance.
    /// </summary>
    protected override void OnDestroy()
    {
        VTAdvertisementManager.OnVeltroAdsSdkInitializedEvent -= HandleNetworkReady;
        VTAdvertisementManager.OnVeltroAdsInterstitialShownEvent -= HandleInterstitialShown;
        VTAdvertisementManager.OnVeltroAdsInterstitialDismissedEvent -= HandleInterstitialDismissed;
        VTAdvertisementManager.OnVeltroAdsInterstitialAdShowFailedEvent -= HandleInterstitialDismissed;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoReceivedRewardEvent -= HandleRewardReceived;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoClosedEvent -= HandleRewardedClosed;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoShownEvent -= HandleRewardedShown;
        VTAdvertisementManager.OnVeltroAdsRewardedVideoFailedToPlayEvent -= HandleRewardedFailed;
        OrvantaCore.onRemoteConfigLoaded -= ReadRemoteValues;
    }

    /// <summary>
    /// Runs at Start and again whenever a configuration has loaded. The present values are passed
    /// as fallbacks.
    /// </summary>
    private void ReadRemoteValues()
    {
        var remote = RemoteConfig.GetInstance();
        _interstitialCooldownSeconds = remote.GetFloat("tessarn_ads_interstitial_display_interval", _interstitialCooldownSeconds);
        _firstInterstitialDelaySeconds = remote.GetFloat("tessarn_ads_interstitial_first_int_display_after_start", _firstInterstitialDelaySeconds);
        // Only an amount above 0 is taken over, so a film for energy never pays nothing because of
        // the configuration.
        if (remote.GetInt("ad_energy_reward_per_ad", _energyRewardPerAd) is > 0 and var energy) _energyRewardPerAd = energy;
        Note(string.Create(CultureInfo.InvariantCulture,
            $"RemoteConfig loaded — Cooldown: {_interstitialCooldownSeconds}s, FirstDelay: {_firstInterstitialDelaySeconds}s, EnergyReward: " +
                $"{_energyRewardPerAd}"));
    }

    /// <summary>The first interstitial comes some time after this.</summary>
    public void EnergyUnlocked() => _energyUnlockedTime = Time.RealNow;

    public bool CanShowInterstitial(out string blockReason)
    {
        // With energy unlocked at 100 s and a delay of 900 s, 600 s remain at 400 s. While the
        // time is unset, the full delay is named.
        var untilFirst = _energyUnlockedTime < 0.0 ? _firstInterstitialDelaySeconds : _energyUnlockedTime + _firstInterstitialDelaySeconds - Time.RealNow;
        var untilNext = _lastInterstitialShownTime + _interstitialCooldownSeconds - Time.RealNow;
        // The first obstacle in this order is the reason given, and an empty reason means that one
        // may be shown. The network's own readiness comes last, after all the game's rules.
        blockReason = !_isSdkInitialized ? "SDK not initialized"
            : !IsEnergyUnlocked ? "Energy not unlocked yet"
            : IsNoAdsActive ? "NoAds active"
            : _energyUnlockedTime < 0.0 || untilFirst > 0.0 ? Remaining("First delay", untilFirst)
            : untilNext > 0.0 ? Remaining("Cooldown", untilNext)
            : !IsInterstitialReady ? "Interstitial not ready in SDK"
            : "";
        return blockReason.Length == 0;

        static string Remaining(string what, double seconds) =>
            string.Create(CultureInfo.InvariantCulture, $"{what} not passed ({Math.Max(0.0, seconds):F1}s remaining)");
    }

    /// <summary>True when one was asked for; <see cref="OnInterstitialDismissed"/> then tells its end.</summary>
    public bool TryShowInterstitial(InterstitialSource source)
    {
        // A refusal raises no event, so the caller has to go on by itself when this returns false.
        if (!CanShowInterstitial(out var reason))
        {
            Note("Interstitial blocked: " + reason);
            return false;
        }
        Note($"Interstitial show requested — Source: {source}");
        // Started before the network is asked, so that a show event raised during the call can
        // stop it.
        _interstitialWatchdog = StartRoutine(GoOnWithoutInterstitial());
        Network.showInterstitial(MapInterstitialSource(source));
        return true;
    }

    /// <summary>The player waits for its end, also when it never begins.</summary>
    private IEnumerator<Wait> GoOnWithoutInterstitial()
    {
        yield return Wait.RealSeconds(LongestWaitForInterstitial);
        Note("Interstitial was not shown in time.");
        // Tells the waiting listeners that it is over. The time of the last one stays as it was,
        // so an interstitial that never appeared starts no cooldown.
        HandleInterstitialDismissed();
    }

    /// <summary>
    /// Cleared stages and dungeons count as a completed level; a source not listed becomes Other.
    /// </summary>
    public static InterstitialAdSource MapInterstitialSource(InterstitialSource source) => source switch
    {
        InterstitialSource.LevelFail => InterstitialAdSource.LevelFail,
        InterstitialSource.LevelComplete or InterstitialSource.StageClear or InterstitialSource.DungeonClear => InterstitialAdSource.LevelComplete,
        InterstitialSource.Restart => InterstitialAdSource.Restart,
        _ => InterstitialAdSource.Other,
    };

    private void HandleInterstitialShown()
    {
        _interstitialWatchdog?.Stop();
        // The cooldown runs from the first picture, not from the request or the end.
        _lastInterstitialShownTime = Time.RealNow;
        Note("Interstitial shown.");
        OnInterstitialShown?.Invoke();
    }

    private void HandleInterstitialDismissed()
    {
        // Needed for a failed show, which arrives here without a shown event; the watchdog would
        // otherwise announce the end a second time.
        _interstitialWatchdog?.Stop();
        Note("Interstitial dismissed.");
        OnInterstitialDismissed?.Invoke();
    }

    private void Note(string message)
    {
        if (_showDebugLogs) Log.Info("[AdManager] " + message);
    }
}
