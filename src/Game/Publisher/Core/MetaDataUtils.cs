/*
 * Counts level starts, results, watched films and sessions directly in ServicePrefs and keeps
 * nothing in memory, so a getter sees each change at once. Totals run on for good, while the
 * session counters last until FlushSession deletes them. A finished level goes through
 * CountCompletion or CountFailure, which raise their counters and then let Note record the level
 * and its outcome.
 */
using System.Globalization;

namespace Korvane.Game.Publisher;

/// <summary>What the player has done so far, in numbers that outlive the save.</summary>
public sealed class MetaDataUtils : Sole<MetaDataUtils>
{
    private const int OutcomesKept = 10;
    /// <summary>
    /// The texts are the names under which the values are stored; changing one makes the count
    /// begin anew.
    /// </summary>
    private const string
        CurrentLevel = "orvanta_current_level", CurrentLevelId = "orvanta_current_level_id",
        LevelStarts = "orvanta_level_start_count", SessionLevelStarts = "orvanta_session_level_start_count",
        LastLevel = "orvanta_last_level", LastLevelState = "orvanta_last_level_state", LastLevelId = "orvanta_last_level_id",
        LevelCompletes = "orvanta_level_complete_count", SessionLevelCompletes = "orvanta_session_level_complete_count",
        SessionLevelFails = "orvanta_session_level_fail_count",
        SessionRecurringFails = "orvanta_session_level_recurring_fail_count", LastOutcomes = "orvanta_last_X_levels_fail_count",
        Interstitials = "orvanta_VT_Interstitial_watch_Counter", SessionInterstitials = "orvanta_session_VT_Interstitial_watch_Counter",
        Rewarded = "orvanta_VT_rewarded_watch_Counter", SessionRewarded = "orvanta_session_VT_rewarded_watch_Counter",
        Sessions = "orvanta_total_session_count", SessionsOfTheDay = "orvanta_daily_session_count", SessionDay = "orvanta_daily_session_date";

    public int GetCurrentLevel() => ServicePrefs.GetInt(CurrentLevel);
    public int GetLevelCompleteCount() => ServicePrefs.GetInt(LevelCompletes);
    public int GetTotalInterstitialCount() => ServicePrefs.GetInt(Interstitials);
    public int GetTotalRewardedCount() => ServicePrefs.GetInt(Rewarded);
    public int GetTotalSessionCount() => ServicePrefs.GetInt(Sessions);
    /// <summary>
    /// A text and no count, whatever its key says: W for a win and F for a failure, newest at the
    /// end, such as "WWF".
    /// </summary>
    public string GetLastOutcomes() => ServicePrefs.GetString(LastOutcomes);
    public int GetRecurringFailCount() => ServicePrefs.GetInt(SessionRecurringFails);

    internal void CountStart(int level, string levelId)
    {
        ServicePrefs.Set(CurrentLevel, level);
        Count(LevelStarts, SessionLevelStarts);
        ServicePrefs.Set(CurrentLevelId, levelId);
    }

    internal void CountCompletion(int level, string levelId)
    {
        Count(LevelCompletes, SessionLevelCompletes);
        Note(level, levelId, "SUCCESS", 'W');
    }

    internal void CountFailure(int level, string levelId)
    {
        // Recurring failures rise with the first failure of the session and with each failure on
        // the level noted last. Failing levels 5, 5, 6, 6 gives 1, 2, 2, 3.
        Count(SessionLevelFails);
        // Never lowered within a session.
        if (GetRecurringFailCount() == 0 || level == ServicePrefs.GetInt(LastLevel)) Count(SessionRecurringFails);
        // Must come last, because it overwrites LastLevel, with which the check above compares.
        Note(level, levelId, "FAILED", 'F');
    }

    internal void CountInterstitial() => Count(Interstitials, SessionInterstitials);
    internal void CountRewarded() => Count(Rewarded, SessionRewarded);

    internal void CountSession()
    {
        Count(Sessions);
        var day = Clock.LocalNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        // Any other day than the stored one, earlier or later, starts again from 0, so the first
        // session of a day counts as 1. The day is the player's local one.
        if (ServicePrefs.GetString(SessionDay) != day) ServicePrefs.Set(SessionsOfTheDay, 0);
        ServicePrefs.Set(SessionDay, day);
        Count(SessionsOfTheDay);
    }

    internal void FlushSession()
    {
        OrvantaLog.Log("SESSION", "Flush Session");
        ServicePrefs.Set("orvanta_session_start_ltv_storage_key", ServicePrefs.GetFloat("ltv_storage_key"));
        // A new session counter has to be added to this list, or it will run on into the next
        // session. Totals, the last level and the last outcomes are left alone.
        foreach (var key in (ReadOnlySpan<string>)[SessionInterstitials, SessionRewarded, SessionLevelCompletes, SessionLevelFails,
            SessionRecurringFails, SessionLevelStarts, "orvanta_session_last_X_offers"]) ServicePrefs.Delete(key);
    }

    private static void Note(int level, string levelId, string state, char outcome)
    {
        ServicePrefs.Set(LastLevel, level);
        ServicePrefs.Set(LastLevelState, state);
        ServicePrefs.Set(LastLevelId, levelId);
        var outcomes = ServicePrefs.GetString(LastOutcomes) + outcome;
        // Keeps the end of the text: with ten letters stored the new one makes eleven, and the cut
        // starts at index 1. Shorter texts stay whole, as Max stops the start from going below 0.
        ServicePrefs.Set(LastOutcomes, outcomes[Math.Max(0, outcomes.Length - OutcomesKept)..]);
    }

    private static void Count(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys) ServicePrefs.Set(key, ServicePrefs.GetInt(key) + 1);
    }
}
