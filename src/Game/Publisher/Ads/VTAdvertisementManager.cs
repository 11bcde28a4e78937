/*
 * Keeps interstitial and rewarded films loaded ahead of time, picks the one to show, and turns the
 * mediation's callbacks into log lines, reports and events. OnCreate claims the single instance
 * and Start begins the mediation; after that control comes back through the IMediationListener
 * methods, which sort by AdKind. A loaded film goes on in TakeFind, a failed one in RequestAgain
 * after a wait, a seen one in Refill, and each of these may request another unit. They share two
 * AdUnits objects, which work with a post-bid chain, a High/Mid/Normal ladder or a single unit;
 * the chain takes precedence wherever there is one.
 */
namespace Korvane.Game.Publisher;

/// <summary>
/// Allowed comes first and is therefore the default value: a result that nobody has set reads as
/// permission.
/// </summary>
public enum AdShowResult
{
    Allowed, AdFreePeriod, TimerCooldown, LevelNotReached, LevelFrequency, FirstDelayLock, BannerDelayLock, InterstitialDisabled, BannerDisabled,
}

/// <summary>
/// Failed is the default value, so a result that nobody has set does not pass for a finished film.
/// </summary>
public enum VTRewardedAdResult { Failed, Skipped, Finished }

public sealed record IronSourceError(int code, string description);

/// <summary>What is loaded when the game starts.</summary>
public sealed class AdInitConfig
{
    /// <summary>
    /// Banners have to be asked for: a bool field without an initial value is false, while both
    /// kinds of film are on unless turned off.
    /// </summary>
    public bool loadInterstitial = true, loadRewarded = true, loadBanner;
}

/// <summary>
/// Gets advertisements ready ahead of time, shows them, and tells the game and the publisher what becomes of each. It knows nothing
/// of who plays them: that is <see cref="mediation"/>, on a desktop the game's own films.
/// </summary>
public sealed partial class VTAdvertisementManager : Component, IMediationListener
{
    /// <summary>
    /// Set in OnCreate and not cleared in OnDestroy, so whoever needs a usable manager reads it
    /// through Live().
    /// </summary>
    private static VTAdvertisementManager? _instance;

    /// <summary>Not null: whoever makes the manager sets it before the manager's first frame.</summary>
    public IMediation mediation = null!;
    /// <summary>
    /// May stay null; Load then goes straight to the mediation without asking for a bid.
    /// </summary>
    public IBidding? bidding;

    /// <summary>Told how each rewarded film ended.</summary>
    public Action<VTRewardedAdResult>? rewardedAdResultCallback { get; set; }
    public bool _isMediationInitialized { get; private set; }

    /// <summary>
    /// These events are static and outlive any one manager. A subscriber stays referenced until it
    /// removes its handler, so shorter-lived objects must unsubscribe.
    /// </summary>
    public static event Action? OnVeltroAdsSdkInitializedEvent, OnFirebaseInitialized;
    public static event Action? OnVeltroAdsAdLoadedEvent, OnVeltroAdsAdClickedEvent;
    public static event Action? OnVeltroAdsInterstitialDismissedEvent, OnVeltroAdsInterstitialShownEvent, OnVeltroAdsInterstitialAdShowFailedEvent,
        OnVeltroAdsInterstitialClickedEvent;
    public static event Action<IronSourceError>? OnVeltroAdsInterstitialFailedEvent;
    public static event Action? OnVeltroAdsRewardedVideoShownEvent, OnVeltroAdsRewardedVideoClickedEvent, OnVeltroAdsRewardedVideoFailedToPlayEvent,
        OnVeltroAdsRewardedVideoClosedEvent;

    /// <summary>With the name of the network.</summary>
    public static event Action<string>? OnVeltroAdsAdExpandedEvent, OnVeltroAdsAdCollapsedEvent, OnVeltroAdsInterstitialLoadedEvent,
        OnVeltroAdsRewardedVideoLoadedEvent, OnVeltroAdsRewardedVideoReceivedRewardEvent;

    /// <summary>With the reason.</summary>
    public static event Action<string>? OnVeltroAdsAdFailedEvent;

    /// <summary>With the unit and the reason.</summary>
    public static event Action<string, string>? OnVeltroAdsRewardedVideoFailedEvent;

    /// <summary>
    /// Answers null where Instance would create a manager, for callers that must not bring one into
    /// being.
    /// </summary>
    internal static VTAdvertisementManager? Existing => _instance.Live();

    /// <summary>Made at its first use; it lives as long as the program.</summary>
    public static VTAdvertisementManager Instance => Existing
        ?? Scene.Find<VTAdvertisementManager>(includeInactive: true)
        ?? new SceneObject(nameof(VTAdvertisementManager)).Add(new VTAdvertisementManager());

    protected override void OnCreate()
    {
        // The first manager to get here wins. A later one leaves before it subscribes or reports
        // anything, and Start compares the same field again so that it begins no mediation either.
        if (_instance.Live() is { } other && other != this)
        {
            Object.Destroy(); // and nothing else: it must leave no trace
            return;
        }
        _instance = this;
        Object.IsKept = true;
        Orvanta.OnLevelCompleted += OnLevelCompleted;
        MaxVersionReporter.ReportVersionsToCrashlytics();
        InitFirebase();
    }

    protected override void OnDestroy()
    {
        // The publishers of these events live on without this component and would go on calling
        // it. Removing a handler that was not added does nothing, so no check is needed before.
        Orvanta.OnLevelCompleted -= OnLevelCompleted;
        OrvantaComplianceManager.GetInstance().OnCCPAStateChangeEvent -= FollowSale;
        OrvantaComplianceManager.GetInstance().OnGDPRStateChangeEvent -= FollowConsent;
    }

    /// <summary>After <see cref="Init"/>, which the one who made the manager calls at once.</summary>
    protected override void Start()
    {
        if (_instance != this) return;
        // Asked once here and kept, before the mediation starts. Without a core the day counts as
        // not free of advertisements.
        _isAdFreeDay = OrvantaCore.Instance?.CheckAdFreePeriod() ?? false;
        InitMediation("consent_disabled");
    }

    private bool IsMediationReady()
    {
        // Only logs and answers false, it does not throw; the caller has to stop by itself.
        if (!_isMediationInitialized)
            Log.Error("VTAdvertisementManager is not initialized properly! Please make sure that you registered OnSdkInitializedEvent event");
        return _isMediationInitialized;
    }

    private static OrvantaLevel Level => MonitoringUtils.GetInstance().GetCurrentLevel();
    /// <summary>
    /// Looked up anew at each use, because core and adapter may be missing; callers go through ?.
    /// and the call is then dropped.
    /// </summary>
    private static IPexorPublishingOrvantaAdapter? Publishing => OrvantaCore.Instance?.pexorPublishingAdapter;

    /// <summary>
    /// The record becomes JSON at this moment, so its fields must be filled in before the call, as
    /// OnClicked does with isRewardedReplacement.
    /// </summary>
    private static void Report(string type, Ilrd record) => Orvanta.AdEventV2(type, record.ConvertToJson());
    private static void Note(string text) => OrvantaLog.Log("VTADS-EVENTS", text);
    private static void NoteChain(string text) => OrvantaLog.Log("POSTBID", text);

    // What interstitials and rewarded films have in common

    private readonly AdUnits _interstitials =
        new(AdKind.Interstitial, VTAdFormat.Interstitial, "") { BiddingSlot = VeltroApplovinIDs.AmazonInterstitialVideoSlotIdAndroid };
    private readonly AdUnits _rewarded =
        new(AdKind.Rewarded, VTAdFormat.RewardedAd, "rewarded ") { BiddingSlot = VeltroApplovinIDs.AmazonRewardedVideoSlotIdAndroid };

    /// <summary>What the last film of each unit pays for a thousand showings.</summary>
    private readonly Dictionary<string, double> _loadedEcpmByAdUnit = [];

    /// <summary>Seconds to wait after one failure after the other; then it begins anew.</summary>
    private List<int>? _timers;

    /// <summary>
    /// An empty id means that the unit is not configured; it counts as not ready and the mediation
    /// is not asked.
    /// </summary>
    private bool IsReady(AdUnits units, string adUnitId) => adUnitId.Length > 0 && mediation.IsReady(units.Kind, adUnitId);

    /// <summary>The film that would be shown now, or null.</summary>
    private string? SelectUnitToShow(AdUnits units)
    {
        // The chain decides alone if there is one, even when it finds nothing ready. In a ladder
        // the order is High, Mid, Normal: with Mid and Normal loaded but not High, Mid is chosen.
        if (units.Chain is { } chain) return chain.GetReadyUnit(id => IsReady(units, id))?.Id;
        if (!units.HasLadder) return IsReady(units, units.Single) ? units.Single : null;
        return IsReady(units, units.High) ? units.High : IsReady(units, units.Mid) ? units.Mid : IsReady(units, units.Normal) ? units.Normal : null;
    }

    /// <summary>The first request of each kind asks the other market for a bid before.</summary>
    private void Load(AdUnits units, string adUnitId)
    {
        // IsFirstRequest is left as it is when there is no bidder or slot, so a bidder that is set
        // later still gets its one request.
        if (bidding is null || !units.IsFirstRequest || units.BiddingSlot.Length == 0)
        {
            Ask();
            return;
        }
        // Cleared before the bid goes out: a second Load that comes while the answer is pending
        // goes straight to the mediation instead of bidding again.
        units.IsFirstRequest = false;
        bidding.Request(units.BiddingSlot, 320, 480, answer => Take("success", "amazon_ad_response", answer),
            reason => Take("failed", "amazon_ad_error", reason));

        void Take(string outcome, string key, object value)
        {
            OrvantaLog.Log("VTADS-APS", $"{(units.Kind == AdKind.Interstitial ? "Inter" : "Rewarded")} {outcome}: {value}");
            // The answer has to be attached before Ask, since it is meant for the load that
            // follows. A refused bid takes the same way with its reason, so it does not stop the
            // film from loading.
            mediation.SetLocalParameter(units.Kind, adUnitId, key, value);
            Ask();
        }

        void Ask()
        {
            // The chain starts the load itself through the callback, and may pass it another id
            // than the one asked for; without a chain the id goes to the mediation unchanged.
            if (units.Chain is { } chain) chain.LoadWithEcpmFloor(adUnitId, id => mediation.Load(units.Kind, id));
            else mediation.Load(units.Kind, adUnitId);
        }
    }

    private void Request(AdUnits units, string adUnitId)
    {
        // Whatever is not an interstitial is treated as rewarded, so banner units must not be
        // passed in.
        if (units.Kind == AdKind.Interstitial) RequestInterstitial(adUnitId);
        else RequestRewardedAd(adUnitId);
    }

    /// <summary>Keeps what was found, and asks the next unit for something better. Answers the multiplier that belongs to the find.</summary>
    private double? TakeFind(AdUnits units, string adUnitId, double ecpm)
    {
        _loadedEcpmByAdUnit[adUnitId] = ecpm;
        // A success puts the waits back to the start: the next failure waits for the first entry
        // of _timers again.
        units.RequestTimerIndex = 0;
        if (units.Chain is not { } chain)
        {
            // In a ladder each find leads on to the rung after it until Normal is reached; a
            // single unit has nothing to follow.
            if (adUnitId != units.Single && adUnitId != units.Normal) Request(units, units.RungAfter(adUnitId));
            return null;
        }
        // True when somebody is waiting for just this unit, because an earlier show request or
        // RequestAgainInChain left its id in PendingShow.
        var isShown = units.PendingShow == adUnitId;
        if (isShown)
        {
            // Cleared before Show, so that a callback raised from within it no longer finds the
            // wish and cannot serve it twice.
            units.PendingShow = null;
            NoteChain($"Rewarded pending show: unit {adUnitId} loaded. Showing now");
            mediation.Show(units.Kind, adUnitId);
        }
        if (chain.GetUnit(adUnitId) is not { } unit) return null;
        // Null means that no multiplier applies. Enabled with 1.2 gives 1.2; enabled with 0, or
        // not enabled, gives null and not 0.
        double? multiplier = unit is { DynamicMultiplierEnabled: true, NormalMultiplier: > 0.0 and var used } ? used : null;
        // A lower price than the previous unit's is only logged; the film is kept and the chain
        // goes on.
        if (!chain.IsEcpmValid(unit, ecpm) && chain.GetPreviousUnit(unit) is { } previous)
            NoteChain(FormattableString.Invariant($"{units.Word}eCPM dropped. unit[{unit.Index}] {ecpm:F2} <= prev {previous.LastECPM:F2}"));
        chain.UpdateLastEcpm(unit, ecpm);
        // The film has just been sent to the screen, so the chain is not climbed further from here
        // and its cycle is not reset.
        if (isShown) return multiplier;
        var next = chain.GetNextUnit(unit);
        // The climb goes on one unit per find. It ends at the last unit or before one that has
        // failed too many cycles in a row, and then the cycle is reset.
        if (next is not null && !chain.IsUnitDisabledDueToConsecutiveFails(next))
        {
            NoteChain($"Loaded {units.Word}unit[{unit.Index}] {unit.Id}. Requesting next unit[{next.Index}] {next.Id}");
            Request(units, next.Id);
            return multiplier;
        }
        if (next is not null) NoteChain($"Loaded {units.Word}unit[{unit.Index}] {unit.Id}. Next unit[{next.Index}] {next.Id} disabled (consecutive fails). " +
            $"Not requesting");
        chain.ResetCycle();
        return multiplier;
    }

    /// <summary>Asks again after the wait that is due. Without a unit it is the single one.</summary>
    private IEnumerator<Wait> RequestAgain(AdUnits units, string? adUnitId)
    {
        var wait = NextWait(units.RequestTimerIndex);
        // Moved on before the wait begins, so a second failure during the wait takes the following
        // entry and not the same one.
        units.RequestTimerIndex = wait.Next;
        yield return Wait.RealSeconds(wait.Seconds);
        // The way is chosen after the wait, from the state the units have by then.
        if (units.Chain is { } chain) RequestAgainInChain(units, chain, adUnitId);
        else Request(units, adUnitId is null ? units.Single : units.RungAfter(adUnitId));
    }

    /// <summary>
    /// Goes round the list: with waits of 5, 10 and 30 seconds, index 0 gives 5 and next 1, index 2
    /// gives 30 and next 0. The list needs at least one entry, as an empty one throws at the index.
    /// </summary>
    private (int Seconds, int Next) NextWait(int index) => _timers is { } timers
        ? (timers[index], (index + 1) % timers.Count)
        : throw new InvalidOperationException("VTAdvertisementManager has not been initialized!");

    private void RequestAgainInChain(AdUnits units, PostBidAdUnitManager chain, string? adUnitId)
    {
        if (chain.GetUnit(adUnitId) is not { } unit)
        {
            // No known unit failed, so the chain starts from its first unit, unless a film is
            // already waiting there.
            if (chain.GetFirstUnit() is var start && !IsReady(units, start.Id)) Request(units, start.Id);
            return;
        }
        // The same unit is tried until its attempts are used up. Only then does the code below
        // step back to the unit before it.
        if (chain.HasRetryAttemptsLeft(unit))
        {
            NoteChain($"Retrying {units.Word}unit [{unit.Index}] {unit.Id} (retry={unit.RetryAttempts})");
            Request(units, unit.Id);
            return;
        }
        // The attempts are given back for the next cycle, while the failed cycle is counted; that
        // count is what makes TakeFind pass over the unit.
        unit.RetryAttempts = 0;
        chain.AddConsecutiveFailCycle(unit);
        var previous = chain.GetPreviousUnit(unit)!; // the first unit is always asked again
        if (!IsReady(units, previous.Id))
        {
            NoteChain($"Retry failed for {units.Word}unit[{unit.Index}]. Requesting previous unit[{previous.Index}] (not ready)");
            // The waiting show moves along to the unit now requested. It must be set before
            // Request, because TakeFind compares it with the id that loads.
            if (units.PendingShow is not null) units.PendingShow = previous.Id;
            Request(units, previous.Id);
        }
        else if (units.PendingShow is null) NoteChain($"Retry failed for {units.Word}unit[{unit.Index}]. Previous unit already ready; no request");
        else
        {
            NoteChain($"Retry failed for {units.Word}unit[{unit.Index}]. Previous unit[{previous.Index}] ready. Showing now.");
            units.PendingShow = null;
            mediation.Show(units.Kind, previous.Id);
        }
        chain.ResetCycle();
    }

    /// <summary>A film was seen: the next one is asked for.</summary>
    private void Refill(AdUnits units, string adUnitId)
    {
        if (units.Chain is not { } chain)
        {
            // A ladder begins again at High whichever rung was shown; a single unit just asks for
            // itself.
            Request(units, adUnitId == units.Single ? units.Single : units.High);
            return;
        }
        chain.SetCycleStartUnit(adUnitId);
        // Searches from the first unit of the chain, not from the one just shown. If each unit
        // still has a film, nothing is requested.
        if (chain.GetMissingUnit(chain.GetFirstUnit().Index, id => IsReady(units, id)) is not { } missing) return;
        NoteChain(units.Kind == AdKind.Interstitial ? $"Interstitial dismissed. Requesting unit[{missing.Index}]"
            : $"Rewarded closed. Requesting unit[{missing.Index}] to refill (from cycle start)");
        Request(units, missing.Id);
    }

    /// <summary>Nobody waits for a film any more: it must not open by itself in the middle of a run.</summary>
    public void DropPendingShow() => _rewarded.PendingShow = null;

    // The network's answers

    void IMediationListener.OnLoaded(AdKind kind, string adUnitId, AdInfo info)
    {
        Note($"On{kind}LoadedEvent: {info}");
        if (kind == AdKind.Interstitial) OnInterstitialLoadedEvent(adUnitId, info);
        else if (kind == AdKind.Rewarded) OnRewardedVideoLoadedEvent(adUnitId, info);
        else OnAdLoadedEvent(info);
        StartRoutine(Orvanta.ResetSoundWithDelay());
    }

    void IMediationListener.OnLoadFailed(AdKind kind, string adUnitId, AdError error)
    {
        Note($"On{kind}FailedEvent: {error}");
        if (kind == AdKind.Interstitial) OnInterstitialFailedEvent(adUnitId, error);
        else if (kind == AdKind.Rewarded) OnRewardedVideoFailedEvent(adUnitId, error);
        else OnAdFailedEvent(adUnitId, error);
    }

    void IMediationListener.OnShown(AdKind kind, string adUnitId, AdInfo info)
    {
        Note($"On{kind}ShownEvent: {info}");
        // Banners have no branch here or in OnShowFailed: they are noted in the log and nothing
        // more.
        if (kind == AdKind.Interstitial) OnInterstitialShownEvent(adUnitId, info);
        else if (kind == AdKind.Rewarded) OnRewardedVideoShownEvent(adUnitId, info);
    }

    void IMediationListener.OnShowFailed(AdKind kind, string adUnitId, AdError error)
    {
        Note($"On{kind}FailedToShowEvent: {error}");
        if (kind == AdKind.Interstitial) OnInterstitialFailedToShowEvent(adUnitId, error);
        else if (kind == AdKind.Rewarded) OnRewardedVideoFailedToPlayEvent(adUnitId, error);
    }

    void IMediationListener.OnClicked(AdKind kind, string adUnitId, AdInfo info)
    {
        // True for an interstitial shown in place of a rewarded film. Its click is marked in the
        // record and raised as a rewarded click, though it keeps the interstitial's type, format
        // and uuid.
        var isReplacement = kind == AdKind.Interstitial && IsReplacement(adUnitId);
        var (type, units, uuid) = kind switch
        {
            AdKind.Interstitial => ("OnInterstitialClickedEvent", _interstitials, _veltroInterstitialAd.AdUuid),
            AdKind.Rewarded => ("OnRewardedVideoClickedEvent", _rewarded, _veltroRewardedAd.AdUuid),
            _ => ("OnAdClickedEvent", null, null),
        };
        // For a banner units is null, so the format and the cycle come from the banner's own
        // values, and its uuid stays null.
        var record = Ilrd.CreateIlrd(info, units?.Format ?? VTAdFormat.Banner, units?.CycleId ?? _bannerCycleId, isUsedEcpm: false);
        if (isReplacement) record.isRewardedReplacement = true;
        Report(type, record);
        Publishing?.AdClick(uuid, info.CreativeId, info.LatencyMillis);
        if (kind == AdKind.Rewarded || isReplacement) OnVeltroAdsRewardedVideoClickedEvent?.Invoke();
        else if (kind == AdKind.Interstitial) OnVeltroAdsInterstitialClickedEvent?.Invoke();
        else OnVeltroAdsAdClickedEvent?.Invoke();
    }

    void IMediationListener.OnHidden(AdKind kind, string adUnitId, AdInfo info)
    {
        Note($"On{kind}ClosedEvent: {info}");
        // A hidden banner has no handler of its own, but the sound is reset after it as after the
        // films.
        if (kind == AdKind.Interstitial) OnInterstitialDismissedEvent(adUnitId, info);
        else if (kind == AdKind.Rewarded) OnRewardedVideoClosedEvent(adUnitId, info);
        StartRoutine(Orvanta.ResetSoundWithDelay());
    }

    void IMediationListener.OnRewarded(string adUnitId, AdInfo info) => OnRewardedVideoReceivedRewardEvent(adUnitId, info);
}
