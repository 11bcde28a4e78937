/*
 * Decides when to ask for a rating and passes the request to the store. InitRateUs reads the
 * limits from the remote config, and _isRateUsEnabled must be set before it or none of them is
 * read. The incremental logic repeats on a timer, the level logic runs when a level is completed,
 * and ShowRateUs starts either by hand. Each attempt ends in RequestRateUs or in Refuse, which
 * reports the reasons. The last time and level move only when the popup was really shown.
 */
namespace Korvane.Game.Publisher;

// When the player is asked to rate the game, by rules of the publisher. Nothing in the game switches them on.
public sealed partial class VTAdvertisementManager
{
    private const string RateTag = "RATE-US";

    public bool _isRateUsEnabled;

    private int _rateUsDisplayInterval, _firstRateUsLevelToDisplay, _rateUsLevelFrequency, _lastLevelRateUsDisplayed;
    private string _rateUsShowLogic = "";
    private FirstDelay? _rateUsDelay;
    private double _lastTimeRateUsDisplayed, _timeSinceLastRateUsDisplayed;

    public void InitRateUs()
    {
        OrvantaLog.Log(RateTag, "Initializing RateUs functionality");
        if (!_isRateUsEnabled)
        {
            OrvantaLog.Log(RateTag, "Rate Us disabled via remote config");
            return;
        }
        var remote = RemoteConfig.GetInstance();
        _rateUsDisplayInterval = remote.GetInt("tessarn_rate_us_display_interval", 100000);
        _firstRateUsLevelToDisplay = remote.GetInt("tessarn_rate_us_first_level_to_display", 10);
        _rateUsLevelFrequency = remote.GetInt("tessarn_rate_us_level_frequency", 100000);
        _rateUsShowLogic = remote.Get("tessarn_rate_us_display_logic", LevelBased);
        _rateUsDelay = new FirstDelay(remote.GetInt("tessarn_rate_us_first_delay", 600));
        if (_rateUsShowLogic == Incremental) Invoke(nameof(ShowRepeatedly), ShowRepeatedly, remote.GetInt("tessarn_rate_us_first_display_after_start", 600));
    }

    private void ShowRepeatedly()
    {
        // The next call is booked before the check, so a refusal does not end the series.
        Invoke(nameof(ShowRepeatedly), ShowRepeatedly, _rateUsDisplayInterval);
        ShowRateUsIncremental();
    }

    private void OnLevelCompleted()
    {
        if (_isRateUsEnabled && _rateUsShowLogic == LevelBased) ShowRateUsLevelBased();
    }

    /// <summary>
    /// Here any logic other than Incremental, an unknown text included, goes by level, whereas
    /// OnLevelCompleted wants exactly LevelBased.
    /// </summary>
    public void ShowRateUs()
    {
        if (!_isRateUsEnabled) OrvantaLog.Log(RateTag, "Rate Us disabled via remote config");
        else if (_rateUsShowLogic == Incremental) ShowRateUsIncremental();
        else ShowRateUsLevelBased();
    }

    private void ShowRateUsLevelBased()
    {
        // Both checks run even if the first fails, so that a refusal can report the two answers
        // together.
        var (isLevelReady, isTimerReady) = (IsRateUsLevelReady(), IsRateUsTimerReady());
        if (isLevelReady && isTimerReady) RequestRateUs();
        else Refuse(Params.New().Set("is_level_ready", isLevelReady.ToString()).Set("is_timer_ready", isTimerReady.ToString()));
    }

    private void ShowRateUsIncremental()
    {
        if (IsRateUsTimerReady()) RequestRateUs();
        else Refuse(Params.New().Set("is_timer_ready", false.ToString()));
    }

    private void Refuse(Params reasons)
    {
        OrvantaLog.Log(RateTag, "LOCKED on ShowRateUs");
        Orvanta.Event("RateUsEvent_NotShowCalled", Level.level, WithTimes(reasons));
    }

    private Params WithTimes(Params parameters) => parameters
        .Set("time_since_last_time_rate_us_displayed", _timeSinceLastRateUsDisplayed).Set("last_displayed_rate_us_time", _lastTimeRateUsDisplayed);

    private bool IsRateUsTimerReady()
    {
        if (_rateUsDelay is { IsLocked: true }) return false;
        // An interval of 0 sets no limit. A last time of 0.0 means nothing shown yet, which passes
        // while the clock is below the interval; this way out leaves _timeSinceLastRateUsDisplayed
        // as it was.
        if (_rateUsDisplayInterval == 0 || (_lastTimeRateUsDisplayed == 0.0 && Time.RealNow < _rateUsDisplayInterval)) return true;
        _timeSinceLastRateUsDisplayed = Time.RealNow - _lastTimeRateUsDisplayed;
        // The cast drops the fraction, so the gate opens just under one second early: with an
        // interval of 100, 99.5 elapsed leaves 0 and passes, while 99 leaves 1 and does not.
        return (int)(_rateUsDisplayInterval - _timeSinceLastRateUsDisplayed) < 1;
    }

    private bool IsRateUsLevelReady()
    {
        if (_rateUsDelay is { IsLocked: true }) return false;
        var (level, first, frequency, last) = (Level.level, _firstRateUsLevelToDisplay, _rateUsLevelFrequency, _lastLevelRateUsDisplayed);
        var isFarEnough = level - last >= frequency;
        // A value of -1 switches its limit off. With both set, the distance is waived until the
        // first showing: with 10 and 100000, level 11 passes at once, and after a showing there
        // the next is due at level 100011. With only the frequency set, the distance counts from
        // level 0 even the first time.
        return (first, frequency) switch
        {
            (-1, -1) => true,
            (-1, >= 0) => isFarEnough,
            ( >= 0, -1) => level > first,
            _ => (last <= 0 || isFarEnough) && level > first,
        };
    }

    private void RequestRateUs()
    {
        OrvantaLog.Log(RateTag, "ShowRateUs called");
        Orvanta.Event("RateUsEvent_ShowCalled", Level.level, WithTimes(Params.New()));
        OrvantaStoreReview.RequestReview(isShown =>
        {
            OrvantaLog.Log(RateTag, isShown ? "Rate Us popup was shown successfully" : "Rate Us popup couldn't be shown");
            // A popup that could not be shown leaves both marks alone, so it uses up neither the
            // interval nor the level distance.
            if (isShown) (_lastTimeRateUsDisplayed, _lastLevelRateUsDisplayed) = (Time.RealNow, Level.level);
        });
    }
}
