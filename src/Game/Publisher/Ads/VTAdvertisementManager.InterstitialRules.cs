/*
 * Judges whether an interstitial may come at this moment and reports the verdict with the numbers
 * behind it. InitInterstitialRules reads the limits from RemoteConfig and has to run first.
 * ShouldShowInterstitial then goes through the switch, the ad-free day, the first delay, the timer
 * and, for some logics, the levels. The times and the level of the last showings are only read
 * here, so whoever shows a film must keep them current.
 */
namespace Korvane.Game.Publisher;

// When a film may come between two runs, by the publisher's rules. The game asks its own rules in the advertisement layer instead.
public sealed partial class VTAdvertisementManager
{
    /// <summary>
    /// "level_based" checks the interval and the levels, "incremental" the interval and a wait
    /// after the start, "all" does all of this. Another value leaves the interval alone in force.
    /// </summary>
    private const string LevelBased = "level_based", Incremental = "incremental", All = "all", RulesTag = "INTERSTITIAL-RULES";

    private int _interstitialDisplayInterval, _firstLevelToDisplay, _levelFrequency, _firstInterDisplayTimeAfterStart;
    private string _interShowLogic = "";
    private bool _isInterstitialEnabled, _rewardedResetsInterTimer, _rewardedResetsInterLevelFrequency, _rulesInitialized;
    private FirstDelay? _interstitialDelay;

    /// <summary>Seconds since the start; 0 before the first one.</summary>
    private double _lastTimeAdDisplayed, _lastTimeRewardedDisplayed;
    private int _lastLevelAdDisplayed;

    private void InitInterstitialRules()
    {
        // Later calls keep the first values. Until the first call the switch is false and the
        // verdict is InterstitialDisabled.
        if (_rulesInitialized) return;
        _rulesInitialized = true;
        OrvantaLog.Log(RulesTag, "Initializing Interstitial Rules");
        var remote = RemoteConfig.GetInstance();
        _interstitialDisplayInterval = remote.GetInt("tessarn_ads_interstitial_display_interval", 60);
        _firstLevelToDisplay = remote.GetInt("tessarn_ads_interstitial_first_level_to_display", 15);
        _levelFrequency = remote.GetInt("tessarn_ads_interstitial_level_frequency", 2);
        _interShowLogic = remote.Get("tessarn_ads_display_logic", LevelBased);
        _firstInterDisplayTimeAfterStart = remote.GetInt("tessarn_ads_interstitial_first_int_display_after_start", 90);
        _isInterstitialEnabled = remote.GetBool("tessarn_interstitial_enabled", true);
        _rewardedResetsInterTimer = remote.GetBool("tessarn_ads_rewarded_resets_interstitial_timer", true);
        _rewardedResetsInterLevelFrequency = remote.GetBool("tessarn_ads_rewarded_resets_interstitial_level_frequency", true);
        _interstitialDelay = new FirstDelay(remote.GetInt("tessarn_ads_first_interstitial_delay", 0));
    }

    public AdShowResult ShouldShowInterstitial()
    {
        var now = Time.RealNow;
        // The order matters for the report: only the first rule that refuses is named, so a
        // running timer hides a level that is too low as well.
        var result = !_isInterstitialEnabled ? AdShowResult.InterstitialDisabled
            : _isAdFreeDay ? AdShowResult.AdFreePeriod
            : _interstitialDelay is { IsLocked: true } ? AdShowResult.FirstDelayLock
            : !IsTimerReady(now) ? AdShowResult.TimerCooldown
            : _interShowLogic is LevelBased or All ? CheckLevelRules()
            : AdShowResult.Allowed;
        var level = Level.level;
        var parameters = Params.New().Set("result", result.ToString())
            .Set("display_logic", _interShowLogic.Length > 0 ? _interShowLogic : "unknown").Set("level", level).Set("time_since_start", (int)now);
        switch (result)
        {
            case AdShowResult.AdFreePeriod: TellAdFreeDays(parameters); break;
            case AdShowResult.TimerCooldown:
                parameters.Set("time_since_last_ad", Since(_lastTimeAdDisplayed)).Set("time_since_last_rewarded", Since(_lastTimeRewardedDisplayed))
                    .Set("display_interval", _interstitialDisplayInterval);
                break;
            case AdShowResult.LevelNotReached: parameters.Set("first_level_to_display", _firstLevelToDisplay); break;
            case AdShowResult.LevelFrequency: parameters.Set("level_frequency", _levelFrequency).Set("levels_since_last_ad", level - _lastLevelAdDisplayed);
                break;
            // This result arises only from a delay that exists, so it cannot be null here.
            case AdShowResult.FirstDelayLock: parameters.Set("first_delay_remaining", _interstitialDelay!.Remaining); break;
            case AdShowResult.InterstitialDisabled: parameters.Set("tessarn_interstitial_enabled", 0); break;
        }
        Orvanta.Event("ads_interstitial_rule_check", level, parameters);
        return result;

        // Whole seconds, or -1 when there was no such showing.
        int Since(double time) => time > 0.0 ? (int)(now - time) : -1;
    }

    /// <summary>
    /// Serves the banner check too, so both events carry the same fields for an ad-free day.
    /// </summary>
    private static void TellAdFreeDays(Params parameters) => parameters
        .Set("days_since_install", (int)(OrvantaCore.Instance?.DaysSinceFirstInstall() ?? 0L))
        .Set("ad_free_days", RemoteConfig.GetInstance().GetInt("ad_free_days", 1));

    private bool IsTimerReady(double now)
    {
        // An interval of 0 switches off the whole timer, with the pause after a rewarded film and
        // the wait after the start.
        if (_interstitialDisplayInterval == 0) return true;
        // With an interval of 60 and a rewarded film at second 100, second 130 leaves 30 and
        // refuses. At 159.5 the half second is cut to 0, and the tests below decide.
        if (_rewardedResetsInterTimer && _lastTimeRewardedDisplayed > 0.0
            && (int)(_lastTimeRewardedDisplayed - now + _interstitialDisplayInterval) is > 0 and var afterRewarded)
        {
            OrvantaLog.Log(RulesTag, $"TimerLock: Rewarded cooldown still in interval: {afterRewarded}");
            return false;
        }
        // Before the first interstitial there is no interval to measure. "incremental" and "all"
        // then wait for the set time since the start; other logics pass at once.
        if (_lastTimeAdDisplayed == 0.0) return _interShowLogic is not (Incremental or All) || now >= _firstInterDisplayTimeAfterStart;
        // Less than one whole second left counts as over, since the cast cuts 0.8 to 0.
        if ((int)(_interstitialDisplayInterval - (now - _lastTimeAdDisplayed)) is not (>= 1 and var remaining)) return true;
        OrvantaLog.Log(RulesTag, $"TimerLock: Still in interval: {remaining}");
        return false;
    }

    private AdShowResult CheckLevelRules()
    {
        var level = Level.level;
        // The level named is itself still refused: with 15, level 16 is the first to pass. A
        // negative number switches the rule off.
        if (_firstLevelToDisplay >= 0 && level <= _firstLevelToDisplay) return AdShowResult.LevelNotReached;
        // With a frequency of 2 and the last film at level 20, level 21 is refused and 22 allowed.
        // A negative frequency switches this rule off.
        return _levelFrequency >= 0 && level - _lastLevelAdDisplayed < _levelFrequency ? AdShowResult.LevelFrequency : AdShowResult.Allowed;
    }
}
