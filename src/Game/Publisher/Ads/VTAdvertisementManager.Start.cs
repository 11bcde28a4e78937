/*
 * Reads the advertisement settings, starts the mediation and asks for the first films. Init keeps
 * the caller's wishes and lets InitInternal fill units, ladders, chains and retry times.
 * InitMediation needs those values, so it has to come later; it does its work once and hands this
 * object over as listener. The mediation then calls OnInitialized, which starts two routines: one
 * loads the first advertisements, the other announces that the start is done. InitFirebase stands
 * apart and applies the consent choices to Firebase.
 */
using System.Globalization;

namespace Korvane.Game.Publisher;

// From the first settings to the first advertisements asked for.
public sealed partial class VTAdvertisementManager
{
    /// <summary>
    /// Kept as text because it stands in for the server's list and goes through the same parsing.
    /// </summary>
    private static readonly string[] DefaultTimerList = ["2", "4", "8", "16"];

    private AdInitConfig? _adInitConfig;
    private bool _hasInitMediationStarted, _isAdFreeDay, _isBidFloorEnabled;
    private long _mediationInitializeTime;
    private RevenueForwardingUtils? _revenueForwardingUtils;

    public void init(bool isDebugEnabled) => Init(null);

    public void Init(AdInitConfig? config)
    {
        // Without a config the defaults of AdInitConfig decide what is loaded.
        _adInitConfig = config ?? new AdInitConfig();
        Orvanta.Event("ads_init", -1, Params.New()
            .Set("load_interstitial", _adInitConfig.loadInterstitial ? 1 : 0)
            .Set("load_rewarded", _adInitConfig.loadRewarded ? 1 : 0)
            .Set("load_banner", _adInitConfig.loadBanner ? 1 : 0));
        InitInternal();
    }

    /// <summary>Reads units, switches and times anew.</summary>
    internal void InitInternal()
    {
        // Without a core or its advertisement settings an empty AdConfig is used, so the lines
        // below need no null checks.
        var (remote, ads) = (RemoteConfig.GetInstance(), OrvantaCore.Instance?.openResponse.ad_config ?? new AdConfig());
        _isBidFloorEnabled = ads.bidfloor_enabled;
        // With the switch off the ids are not checked and neither of the two test events is sent.
        var isTest = ads.bidfloor_test_flow_enabled && ValidateBidFloorTestIds();
        SetUp(_interstitials, "interstitial", VeltroApplovinIDs.InterstitialAdUnitAndroid, ads.bidfloor_int_enabled,
            isTest ? VeltroApplovinIDs.TestInterstitialLadder : VeltroApplovinIDs.InterstitialLadder, VeltroApplovinIDs.PostbidInterstitial,
                ads.postbid_interstitial);
        SetUp(_rewarded, "rewarded", VeltroApplovinIDs.RewardedAdUnitAndroid, ads.bidfloor_rw_enabled,
            isTest ? VeltroApplovinIDs.TestRewardedLadder : VeltroApplovinIDs.RewardedLadder, VeltroApplovinIDs.PostbidRewarded, ads.postbid_rewarded);
        _bannerAdUnit = UnitFor("banner", VeltroApplovinIDs.BannerAdUnitAndroid);
        // A text that is no whole number becomes 0 and keeps its place, so the later times do not
        // move up: "2", "x", "8" gives 2, 0, 8.
        _timers = [.. ads.GetList("retry_periods", DefaultTimerList)
            .Select(static t => int.TryParse(t, NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0)];
        _revenueForwardingUtils = RevenueForwardingUtils.GetInstance(remote.GetDouble("rev_fw_threshold", 1000.0),
            remote.GetInt("rev_fw_frequency_percentage", 10));
    }

    /// <summary>
    /// Fills one kind of advertisement from the settings. The ladder array must hold at least three
    /// ids in the order High, Mid, Normal.
    /// </summary>
    private void SetUp(AdUnits units, string name, string builtIn, bool wantsLadder, string[] ladder, string[] chainIds, AdConfig.PostbidAdunitsConfig? chain)
    {
        units.Single = UnitFor(name, builtIn);
        (units.High, units.Mid, units.Normal) = (ladder[0], ladder[1], ladder[2]);
        // HasAnyRung reads the three rungs, so they have to be set first. One filled rung is
        // enough, but the common switch and the switch of this kind must both be on.
        units.HasLadder = _isBidFloorEnabled && wantsLadder && HasAnyRung(units);
        units.Chain = PostBidAdUnitManager.Create(chain, chainIds, "postbid_" + name);
        // The chain gives the price and this callback hands it to the mediation under the right
        // kind; without a chain there is nothing to connect.
        units.Chain?.OnApplyFloorPrice = (id, key, price) =>
        {
            mediation.SetUnitParameter(units.Kind, id, key, price);
            NoteChain($"Applied {name} eCPM floor: unit {id} : {price}$");
        };
    }

    /// <summary>
    /// A remote id wins over the built-in one, and an empty one counts as none. For "banner" the
    /// key is vt_custom_banner_ad_unit_id_android.
    /// </summary>
    private static string UnitFor(string name, string builtIn) =>
        RemoteConfig.GetInstance().Get($"vt_custom_{name}_ad_unit_id_android", "") is { Length: > 0 } unit ? unit : builtIn;

    /// <summary>A trial of the price ladder needs all its units.</summary>
    private static bool ValidateBidFloorTestIds()
    {
        string[] rungs = ["High", "Mid", "Normal"];
        var missing = string.Join(',', Missing("Interstitial", VeltroApplovinIDs.TestInterstitialLadder)
            .Concat(Missing("Rewarded", VeltroApplovinIDs.TestRewardedLadder)));
        if (missing.Length == 0)
        {
            Orvanta.Event("bidfloor_test_flow_enabled", -1);
            return true;
        }
        OrvantaLog.Log("BIDFLOOR", "Bid floor test flow disabled due to missing IDs: " + missing);
        Orvanta.Event("bidfloor_test_flow_disabled", -1, Params.New().Set("missing_ids", missing));
        return false;

        // The names go with the ids by position, so rungs must keep the order of the ladders: an
        // empty second interstitial id is reported as TestInterstitialMidAdUnitAndroid.
        IEnumerable<string> Missing(string kind, string[] ids) => rungs.Where((_, i) => ids[i].Length == 0).Select(rung => $"Test{kind}{rung}AdUnitAndroid");
    }

    private void InitMediation(string message)
    {
        // Checked before the started flag is set, so a call refused here does not block a later
        // one.
        if (OrvantaCore.Instance is { openResponse.internal_config.ads_disabled: true })
        {
            OrvantaLog.Log("MEDIATION", "Ads are disabled via config");
            return;
        }
        if (_hasInitMediationStarted)
        {
            OrvantaLog.Log("MEDIATION", "Mediation initialization already started");
            return;
        }
        OrvantaLog.Log("MEDIATION", "Starting mediation initialization with consent: " + message);
        // Set before the work begins. A second run would attach the two consent handlers again and
        // initialize the mediation twice.
        _hasInitMediationStarted = true;
        if (_isBidFloorEnabled)
            foreach (var units in (ReadOnlySpan<AdUnits>)[_interstitials, _rewarded])
                if (HasAnyRung(units)) mediation.SetExtraParameter("disable_b2b_ad_unit_ids", $"{units.High},{units.Mid},{units.Normal}");
        if (VeltroApplovinIDs.AmazonAppIdAndroid.Length > 0) bidding?.Initialize(VeltroApplovinIDs.AmazonAppIdAndroid);
        StartRoutine(AdjustIdWhenReady());
        // Groups and consent handlers are set up before Initialize, so they are in place when the
        // mediation starts.
        SetSegmentTargeting();
        OrvantaComplianceManager.GetInstance().OnCCPAStateChangeEvent += FollowSale;
        OrvantaComplianceManager.GetInstance().OnGDPRStateChangeEvent += FollowConsent;
        mediation.Initialize(this, VeltroApplovinIDs.AppKey, RemoteConfig.GetInstance().GetBool("tessarn_ads_verbose_logging_enabled", false));
    }

    private static bool HasAnyRung(AdUnits units) => (units.High + units.Mid + units.Normal).Length > 0;
    /// <summary>
    /// The meaning turns round: a player who accepts the sale gives a do-not-sell value of false.
    /// </summary>
    private void FollowSale(bool accepted) => mediation.SetDoNotSell(!accepted);
    private void FollowConsent(bool accepted) => mediation.SetHasUserConsent(accepted);

    /// <summary>
    /// Looks again at each resume until the attribution id is there, with no time limit, and then
    /// sets both ids joined by a bar. Without the adapter no id could come, so it ends at once.
    /// </summary>
    private IEnumerator<Wait> AdjustIdWhenReady()
    {
        if (OrvantaCore.Instance is not { adjustAdapter: not null } core) yield break;
        while (core.adjustId.Length == 0) yield return default;
        mediation.SetUserId($"{core.userId}|{core.adjustId}");
    }

    /// <summary>Tells the network to which of the server's groups the player belongs. Groups that cannot be read keep no advertisement back.</summary>
    private void SetSegmentTargeting()
    {
        try
        {
            TargetSegments();
        }
        catch (Exception error)
        {
            OrvantaLog.LogError("MEDIATION", "Error in segment targeting: " + error.Message, false);
        }
    }

    /// <summary>
    /// Tests each category of each group against the player's figures and sends the ids that match,
    /// grouped by segment.
    /// </summary>
    private void TargetSegments()
    {
        if (OrvantaCore.Instance is not { openResponse.segment_config.segments: { Count: > 0 } groups } core)
        {
            OrvantaLog.Log("MEDIATION", "Invalid segment configuration");
            return;
        }
        var (ltv, counts) = (LtvManager.GetInstance(), MetaDataUtils.GetInstance());
        // The conditions from the server are evaluated against these entries, so renaming a key
        // would break those that use it. The time is divided by 60,000, so 180,000 is seen as 3.
        var player = new Dictionary<string, object?>
        {
            ["isBuyer"] = ltv.IsBuyer,
            ["level"] = counts.GetCurrentLevel(),
            ["totalInterstitialCount"] = counts.GetTotalInterstitialCount(),
            ["totalRewardedCount"] = counts.GetTotalRewardedCount(),
            ["timespend"] = core.timeSpend / 60_000L,
            ["ltv"] = ltv.LifeTimeRevenue,
        };
        var matched = new Dictionary<int, List<int>>();
        foreach (var group in groups)
        {
            // A group without categories counts as an empty list, and a category without a
            // condition fits every player.
            var categories = (group.categories ?? [])
                .FindAll(c => string.IsNullOrEmpty(c.condition) || ExpressionParser.EvaluateExpression(player, c.condition));
            foreach (var category in categories)
                OrvantaLog.Log("MEDIATION", $"User matched category '{category.name}' (ID: {category.categoryId}) in segment '{group.name}'");
            // A group with no match is left out rather than sent with an empty list.
            if (categories.Count == 0) continue;
            // If two groups carry the same id, the later one replaces the earlier.
            matched[group.segmentId] = categories.ConvertAll(static c => c.categoryId);
            OrvantaLog.Log("MEDIATION", $"Added segment '{group.name}' (ID: {group.segmentId}) with categories: {string.Join(", ", matched[group.segmentId])}");
        }
        // When nothing matched, the mediation is not called at all.
        if (matched.Count > 0) mediation.SetSegments(matched);
        OrvantaLog.Log("MEDIATION", matched.Count > 0 ? "Successfully set segment collection" : "No matching categories found for user in any segment group");
    }

    void IMediationListener.OnInitialized()
    {
        foreach (var units in (ReadOnlySpan<AdUnits>)[_interstitials, _rewarded])
        {
            // The chain's units come first, then the ladder's if the common switch is on and a
            // rung is filled, otherwise none. The switch of the single kind is not asked here, so
            // its rungs are covered even while its ladder is off.
            var own = units.Chain is { } chain ? chain.Units.Select(static u => u.Id) : _isBidFloorEnabled
                && HasAnyRung(units) ? [units.High, units.Mid, units.Normal] : [];
            // These units are requested again by RequestAgain, so the mediation's own retries are
            // turned off. This has to happen before the loading routine below asks for a film.
            foreach (var unit in own) mediation.SetUnitParameter(units.Kind, unit, "disable_auto_retries", "true");
        }
        StartRoutine(LoadAdsAfterInitialization());
        _isMediationInitialized = true;
        _mediationInitializeTime = Utils.Timestamp();
        StartRoutine(SendSdkInitEvents());
        if (RemoteConfig.GetInstance().GetBool("max_mediation_debugger_enabled", false)) mediation.ShowMediationDebugger();
    }

    /// <summary>
    /// Sets the rules before any request, then spaces the first two loads one second apart.
    /// </summary>
    private IEnumerator<Wait> LoadAdsAfterInitialization()
    {
        InitInterstitialRules();
        InitBannerRules();
        yield return Wait.RealSeconds(1f);
        // With no config, interstitials and rewarded films are still loaded, while a banner needs
        // a config that asks for it.
        if (_adInitConfig is null or { loadInterstitial: true }) RequestInterstitial(_interstitials.FirstUnit);
        yield return Wait.RealSeconds(1f);
        if (_adInitConfig is null or { loadRewarded: true }) RequestRewardedAd(_rewarded.FirstUnit);
        if (_adInitConfig is { loadBanner: true }) loadBanner(false);
        SetBannerBackground("#ffffff");
    }

    /// <summary>Waits a little for the attribution service, which knows where the player came from.</summary>
    private static IEnumerator<Wait> SendSdkInitEvents()
    {
        if (OrvantaCore.Instance is { adjustAdapter: { } adjust })
        {
            string? id = null;
            adjust.GetAdid(answer => id = answer);
            var (timeout, waited) = (RemoteConfig.GetInstance().GetFloat("adjust_adid_timeout", 1f), 0f);
            // Adds up the real time of each step until the id arrives or the limit is reached,
            // which is 1 second by default. At 0.25 seconds a step that is four rounds.
            while (string.IsNullOrEmpty(id) && waited < timeout)
            {
                yield return default;
                waited += Time.RealDelta;
            }
            if (waited >= timeout) OrvantaLog.LogError("Adjust", FormattableString.Invariant($"ADID fetch timed out after {timeout} seconds"), false);
        }
        // Sent whether or not an id came; the attribution service can delay the announcement but
        // not prevent it.
        Orvanta.Event("OnSdkInitializedEvent", -1);
        OnVeltroAdsSdkInitializedEvent?.Invoke();
    }

    /// <summary>
    /// Everything after the adapter check runs in the callback of Initialize, so a caller must not
    /// expect Firebase to be ready when this returns. OnFirebaseInitialized tells when it is.
    /// </summary>
    private static void InitFirebase()
    {
        if (OrvantaCore.Instance?.firebaseAdapter is not { } firebase)
        {
            OrvantaLog.OnCrashlyticsUnavailable("FirebaseOrvantaAdapter is null in InitFirebase. Firebase initialization was skipped");
            return;
        }
        firebase.Initialize(() =>
        {
            OrvantaLog.Log("FIREBASE", "Firebase initialized (via adapter)");
            OrvantaLog.FlushKeys();
            OnFirebaseInitialized?.Invoke();
            firebase.SetAnalyticsCollectionEnabled(true);
            firebase.GetAnalyticsInstanceId(static id =>
            {
                // An empty id is not reported.
                if (id.Length > 0) Orvanta.Event("orvanta_firebase_user_id", -1, Params.New().Set("firebaseId", id));
            });
            // The core is read again because the callback may run later than the check above.
            // Without it the user id, the tag and the consent choices are all left out.
            if (OrvantaCore.Instance is not { } core) return;
            if (core.userId.Length > 0) firebase.SetCrashUserId(core.userId);
            OrvantaLog.LogCustomKey("user_tag", RemoteConfig.GetInstance().GetTag());
            if (core.usercentricsAdapter is not { } consent)
            {
                OrvantaLog.LogError("USERCENTRICS-ORVANTA", "UsercentricsOrvantaAdapter IS NULL", false);
                return;
            }
            // Analytics consent needs both the remote switch and a choice by the player, crash
            // consent only the choice. Where no choice has been made, the setting in Firebase is
            // left as it is.
            if (RemoteConfig.GetInstance().GetBool("consent_mode_v2_enabled", false) && consent.IsAnalyticsConsentSet)
                firebase.SetAnalyticsConsent(consent.AnalyticsConsent);
            if (consent.IsCrashConsentSet) firebase.SetCrashCollectionEnabled(consent.CrashConsent);
        });
    }
}
