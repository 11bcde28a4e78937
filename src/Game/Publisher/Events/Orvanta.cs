/*
 * Turns what happens in the game into event records and hands them to the queue of OrvantaCore.
 * The level methods first note and count the level, then pass through CustomEvent to Send, which
 * fills the record; advertisement steps reach Send by a path of their own. OrvantaCore must exist
 * before the first event, or Send drops it with a warning. LevelStarted has to come before
 * LevelCompleted or LevelFailed, because the time in the level is measured from the current level
 * it sets.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

/// <summary>The game's events on their way to the publisher. None of these operations waits or fails.</summary>
public static class Orvanta
{
    public const string
        LEVEL_STARTED = "level_started", LEVEL_FAILED = "level_failed",
        LEVEL_COMPLETED = "level_completed", REWARDED_IMPRESSION_LOST = "rewarded_impression_lost",
        IAP_SHOP_OPENED = "iap_shop_opened", IAP_ITEM_TAPPED = "iap_item_tapped", IAP_PURCHASE_STARTED = "iap_purchase_started",
        IAP_PURCHASE_COMPLETED = "iap_purchase_completed", IAP_PURCHASE_FAILED = "iap_purchase_failed", IAP_PURCHASE_RESTORED = "iap_purchase_restored";

    private const string EventPath = "/v3/event", AdEventPath = "/v3/ad_event", SoundKey = "orvanta_in_game_sound_enabled";
    private const float SoundResetDelay = 3f;

    /// <summary>
    /// Raised within LevelCompleted, after the event has gone to Send and before the rating is
    /// considered. Being static, it holds its subscribers until they remove themselves.
    /// </summary>
    public static event Action? OnLevelCompleted;

    /// <summary>The game starts: what is kept on this machine counts at once, the server's answer when it comes.</summary>
    public static void Init(bool isOldUser, bool gdprSupported)
    {
        OrvantaLog.Log("ORVANTA", "Initializing SDK...");
        VeltroAdsLoad.FirstSceneLoading();
        // Adapters must have been added by now, since the core sorts them here. Without a core
        // nothing starts, and Send warns at each event.
        OrvantaCore.Instance?.Init();
    }

    // Levels

    public static void LevelStarted(int level, string originalLevelId, Params? parameters = null)
    {
        var counts = MetaDataUtils.GetInstance();
        NoteLevel("started_level", level, originalLevelId);
        // Comes before the event, because Send takes a missing level id from the current level,
        // and TimeInLevel later counts from it.
        MonitoringUtils.GetInstance().SetCurrentLevel(level, originalLevelId);
        counts.CountStart(level, originalLevelId);
        CustomEvent(LEVEL_STARTED, level, originalLevelId, 0L, parameters);
        TrackLevel("level_start", level);
    }

    public static void LevelCompleted(int level, string originalLevelId, Params? parameters = null)
    {
        NoteLevel("last_completed_level", level, originalLevelId);
        var levelTime = TimeInLevel();
        // Counted before the event is made, so that the user_state in the event already includes
        // this completion.
        MetaDataUtils.GetInstance().CountCompletion(level, originalLevelId);
        CustomEvent(LEVEL_COMPLETED, level, originalLevelId, levelTime, parameters);
        TrackLevel("level_complete", level);
        OnLevelCompleted?.Invoke();
        // The value -1, also the default, turns the question off. Otherwise only the exact level
        // asks: with 12 it comes after level 12, and again if that level is completed once more,
        // but not after 13.
        if (RemoteConfig.GetInstance().GetInt("tessarn_rate_us_show_on_level_completed", -1) is not -1 and var asked && asked == level) RequestRateUs(level);
    }

    public static void LevelFailed(int level, string originalLevelId, Params? parameters = null)
    {
        NoteLevel("last_failed_level", level, originalLevelId);
        var levelTime = TimeInLevel();
        MetaDataUtils.GetInstance().CountFailure(level, originalLevelId);
        CustomEvent(LEVEL_FAILED, level, originalLevelId, levelTime, parameters);
        TrackLevel("level_failed", level);
    }

    /// <summary>
    /// Milliseconds by the clock: a level started at 1,000,000 and ended at 1,045,000 took 45,000.
    /// Nothing is taken off for time spent away from the game.
    /// </summary>
    private static long TimeInLevel() => Utils.Timestamp() - MonitoringUtils.GetInstance().GetCurrentLevel().level_time;

    private static void NoteLevel(string key, int level, string levelId)
    {
        OrvantaLog.LogCustomKey(key, level.ToString(CultureInfo.InvariantCulture));
        OrvantaLog.LogCustomKey(key + "_id", levelId);
        OrvantaLog.LogCustomKey("total_level_completes", MetaDataUtils.GetInstance().GetLevelCompleteCount().ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Goes straight to the advertisement adapter, if the build has one, and not through the queue.
    /// It carries only the level; the caller's parameters go to the publisher alone.
    /// </summary>
    private static void TrackLevel(string name, int level) =>
        OrvantaCore.Instance?.adsAdapter?.TrackEvent(name, new Dictionary<string, string> { ["value"] = level.ToString(CultureInfo.InvariantCulture) });

    // Everything else

    public static void Event(string type, int level, Params? parameters = null, string? originalLevelId = null) =>
        CustomEvent(type, level, originalLevelId, 0L, parameters);

    /// <summary>A step of an advertisement, with its record. The server says whether it wants them.</summary>
    public static void AdEventV2(string type, string json)
    {
        OrvantaLog.LogPrivate("AD", $"Event: {type} JSON: {json}");
        // The empty level id makes Send put in the current level's id, while the level number
        // stays -1.
        if (WantsAdEvents) Send(AdEventPath, "AdEvent_" + type, -1, "", 0L, Params.New().CustomString(json));
    }

    /// <summary>
    /// Either source is enough. It is asked at each step, so a new answer or remote value counts at
    /// once; an answer without ad_config leaves the decision to the remote value.
    /// </summary>
    internal static bool WantsAdEvents => OrvantaCore.Instance is { openResponse.ad_config.ad_callback_logs: true }
        || RemoteConfig.GetInstance().GetBool("tessarn_ad_callback_logs_enabled", false);

    internal static void CustomEvent(string type, int level, string? originalLevelId, long levelTime, Params? param)
    {
        // The check spares building the text of the parameters for each event when nobody logs it.
        if (OrvantaLog.IsPrivateOn) OrvantaLog.LogPrivate("EVENT", $"Event: {type}, Level: {level}, Parameters: {param}");
        Send(EventPath, type, level, originalLevelId, levelTime, param);
    }

    private static void Send(string path, string type, int level, string? levelId, long levelTime, Params? param)
    {
        if (OrvantaCore.Instance is not { } core)
        {
            Log.Warning($"The event {type} is lost: the publisher's services are not started. Add {nameof(OrvantaCore)} before the first scene.");
            return;
        }
        // AddToQueue would forget the request anyway; leaving here saves making the record.
        if (!core.HasServer) return;
        var record = EventData.CreateEventData();
        record.type = type;
        record.level = level;
        // Revenue and user state are taken when the event happens, not when the queue sends it,
        // which can be a start later.
        record.ltv = LtvManager.GetInstance().LifeTimeRevenue;
        record.level_id = string.IsNullOrEmpty(levelId) ? MonitoringUtils.GetInstance().GetCurrentLevel().original_level : levelId;
        record.level_time = levelTime;
        record.user_state = JsonConvert.SerializeObject(new UserState());
        // Fills eight places each for texts, integers and doubles; a ninth entry of a kind is not
        // sent. Null parameters give empty places.
        record.Take(param);
        core.AddToQueue(OrvantaRequest.Create(path, record));
    }

    // The store's rating

    public static void RequestRateUs(int level, string source = "level_completed")
    {
        // Each request gives two events with the same source: this one at the call, and one with
        // the outcome when the review reports back.
        Event("RateUs_ShowCalled", level, Params.New().Set("source", source));
        OrvantaStoreReview.RequestReview(isShown => Event(isShown ? "RateUs_Shown" : "RateUs_NotShown", level, Params.New().Set("source", source)));
    }

    // Sound

    /// <summary>Some platforms fall silent after a film. Run it as a routine.</summary>
    public static IEnumerator<Wait> ResetSoundWithDelay()
    {
        // The switch is copied from the remote values in FinishStart; until then it is off, and
        // the routine ends without waiting.
        if (OrvantaCore.Instance is not { isSoundFixEnabled: true }) yield break;
        yield return Wait.Seconds(SoundResetDelay);
        Sounds.Output?.Restart();
    }

    public static void SetInGameSoundEnabled(bool isEnabled)
    {
        ServicePrefs.Set(SoundKey, isEnabled ? 1 : 0);
        ServicePrefs.Save();
    }

    /// <summary>
    /// Sound is on until a choice is stored; after that only a stored 1 counts as on.
    /// </summary>
    public static bool IsInGameSoundEnabled() => ServicePrefs.GetInt(SoundKey, 1) == 1;
}
