/*
 * Requests a banner, shows it and asks again after a failure. loadBanner starts a routine that
 * lets the mediation settle, and RequestBanner then opens a new cycle, asks for a bid where there
 * is a market for it, and loads the unit. The answer comes to OnAdLoadedEvent, which may show the
 * banner, or to OnAdFailedEvent, which goes back to loadBanner after a wait. ShouldShowBanner
 * stands apart: it gives and reports a verdict that the loading code here does not consult.
 */
using System.Globalization;

namespace Korvane.Game.Publisher;

// A strip at the lower edge. The game shows none.
public sealed partial class VTAdvertisementManager
{
    /// <summary>
    /// In milliseconds, as it is compared with timestamps; the wait itself divides it by 1000.
    /// </summary>
    private const int SettlingTime = 2000;

    private string _bannerAdUnit = "", _bannerBackgroundColor = "";
    private bool _isBannerAutoShowEnabled = true, _isAdaptiveBannerEnabled, _isBannerEnabled;
    /// <summary>
    /// The cycle number goes up with each request and is written into the records of its load,
    /// failure and folding, which ties them together.
    /// </summary>
    private int _bannerCycleId, _bannerRequestTimerIndex;
    private FirstDelay? _bannerDelay;

    public void loadBanner(bool autoShow)
    {
        // A call that comes too early is dropped, not kept for later, and leaves the auto-show
        // setting as it was.
        if (!IsMediationReady()) return;
        _isBannerAutoShowEnabled = autoShow;
        StartRoutine(LoadBannerAsync());
    }

    public void showBanner() => mediation.Show(AdKind.Banner, _bannerAdUnit);
    public void hideBanner() => mediation.HideBanner(_bannerAdUnit);
    public void destroyBanner() => mediation.DestroyBanner(_bannerAdUnit);

    /// <summary>Like "#ffffff", for the next banner.</summary>
    public void SetBannerBackground(string backgroundColor) => _bannerBackgroundColor = backgroundColor;
    public void SetAdaptiveBannerEnabled(bool isAdaptiveBannerEnabled) => _isAdaptiveBannerEnabled = isAdaptiveBannerEnabled;
    /// <summary>
    /// The -1 tells a mediation that is not ready from a banner without height.
    /// </summary>
    public float GetBannerHeight() => IsMediationReady() ? mediation.BannerHeight : -1f;

    private IEnumerator<Wait> LoadBannerAsync()
    {
        // The wait is the full two seconds, not the rest of them: a call 500 ms after the start of
        // the mediation makes its request at about 2500 ms.
        if (Utils.Timestamp() - _mediationInitializeTime <= SettlingTime) yield return Wait.RealSeconds(SettlingTime / 1000f);
        RequestBanner();
        // Matches just a '#' with six hexadecimal digits after it, so "#ffffff" becomes 0xFFFFFF,
        // while "#fff" or an unset colour leaves the background alone. It is read after the wait,
        // so a colour set meanwhile still counts.
        if (_bannerBackgroundColor is ['#', .. { Length: 6 } digits]
            && uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var colour))
            mediation.SetBannerBackground(_bannerAdUnit, colour);
    }

    private void RequestBanner()
    {
        Note("RequestBanner");
        _bannerCycleId++;
        Report("OnBannerRequested", Ilrd.CreateIlrd(_bannerAdUnit, VTAdFormat.Banner, _bannerCycleId));
        Publishing?.AdLoad(_bannerAdUnit);
        // Both the bid and the refusal end in Create, so a market without an offer does not keep
        // the banner from loading.
        if (bidding is null || VeltroApplovinIDs.AmazonBannerSlotIdAndroid.Length == 0) Create();
        else bidding.Request(VeltroApplovinIDs.AmazonBannerSlotIdAndroid, 320, 50, answer => Take("amazon_ad_response", answer),
            reason => Take("amazon_ad_error", reason));

        void Take(string key, object value)
        {
            // Has to come before Create, because a local parameter counts for the next request of
            // the unit.
            mediation.SetLocalParameter(AdKind.Banner, _bannerAdUnit, key, value);
            Create();
        }

        void Create()
        {
            mediation.SetUnitParameter(AdKind.Banner, _bannerAdUnit, "placement", "MY_BANNER_PLACEMENT");
            mediation.SetUnitParameter(AdKind.Banner, _bannerAdUnit, "adaptive_banner", _isAdaptiveBannerEnabled.ToString());
            mediation.Load(AdKind.Banner, _bannerAdUnit);
        }
    }

    private void OnAdLoadedEvent(AdInfo info)
    {
        // A success starts the row of waits afresh, so the next failure begins with the first one
        // again.
        _bannerRequestTimerIndex = 0;
        Report("OnAdLoadedEvent", Ilrd.CreateIlrd(info, VTAdFormat.Banner, _bannerCycleId, isUsedEcpm: false));
        Publishing?.AdLoaded(null, info.CreativeId, info.LatencyMillis);
        Publishing?.AdLoadedDetails(info.AdUnitId, null, info.NetworkName, PPAdFormat.Banner, info.Revenue);
        OnVeltroAdsAdLoadedEvent?.Invoke();
        if (_isBannerAutoShowEnabled) showBanner();
    }

    private void OnAdFailedEvent(string adUnitId, AdError error)
    {
        StartRoutine(RequestBannerAgain());
        Report("OnAdFailedEvent", Ilrd.CreateError(error, adUnitId, VTAdFormat.Banner, _bannerCycleId));
        Publishing?.AdLoadFailed(null, error.LatencyMillis, error.Code, error.Message);
        OnVeltroAdsAdFailedEvent?.Invoke(error.Message);
    }

    private IEnumerator<Wait> RequestBannerAgain()
    {
        var wait = NextWait(_bannerRequestTimerIndex);
        // Stored before the wait, so that a failure of the repeated request goes one step further
        // along the waits.
        _bannerRequestTimerIndex = wait.Next;
        yield return Wait.RealSeconds(wait.Seconds);
        loadBanner(true);
    }

    void IMediationListener.OnBannerFolded(string adUnitId, AdInfo info, bool isExpanded)
    {
        Report(isExpanded ? "OnAdExpandedEvent" : "OnAdCollapsedEvent", Ilrd.CreateIlrd(info, VTAdFormat.Banner, _bannerCycleId, isUsedEcpm: false));
        (isExpanded ? OnVeltroAdsAdExpandedEvent : OnVeltroAdsAdCollapsedEvent)?.Invoke(info.NetworkName);
    }

    private void InitBannerRules()
    {
        // The settings are read once; values that the remote configuration brings later do not
        // change the switch or restart the delay.
        if (_bannerDelay is not null) return;
        OrvantaLog.Log("BANNER-RULES", "Initializing Banner Rules");
        _isBannerEnabled = RemoteConfig.GetInstance().GetBool("tessarn_banner_enabled", false);
        _bannerDelay = new FirstDelay(RemoteConfig.GetInstance().GetInt("tessarn_ads_first_banner_delay", 1200));
    }

    public AdShowResult ShouldShowBanner()
    {
        // The first rule that refuses gives the result, so a banner that is switched off never
        // shows up as delayed. Before InitBannerRules has run, the answer is BannerDisabled.
        var result = !_isBannerEnabled ? AdShowResult.BannerDisabled : _isAdFreeDay ? AdShowResult.AdFreePeriod
            : _bannerDelay is { IsLocked: true } ? AdShowResult.BannerDelayLock : AdShowResult.Allowed;
        var parameters = Params.New().Set("result", result.ToString());
        if (result == AdShowResult.AdFreePeriod) TellAdFreeDays(parameters);
        else if (result == AdShowResult.BannerDelayLock) parameters.Set("banner_delay_remaining", _bannerDelay!.Remaining);
        else if (result == AdShowResult.BannerDisabled) parameters.Set("tessarn_banner_enabled", 0);
        Orvanta.Event("ads_banner_rule_check", -1, parameters);
        return result;
    }
}
