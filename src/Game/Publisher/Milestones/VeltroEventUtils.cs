/*
 * Reports milestones to the attribution service by token. The Send methods pick a token for a
 * fixed milestone and pass it to SendToAdjust, and most of them then call CheckDynamicEvents. That
 * method tests the server's milestones, which FetchTokenLogicsFromEndpoint must have loaded
 * before, against the player's current numbers. Progress through the play times and the tokens
 * already sent are kept in ServicePrefs, so they outlast a session.
 */
using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

/// <summary>The attribution service's names for the milestones: six characters each. They belong to a release; an empty one is no event.</summary>
public sealed class AdjustTokens : Sole<AdjustTokens>
{
    public string FullScreenWatched_10 = "", FullScreenWatched_25 = "", FullScreenWatched_50 = "";
    public string Level_20 = "", Level_50 = "", Level_100 = "", Level_200 = "", Level_300 = "", Level_500 = "", Level_1000 = "";
    public string RewardedWatched_10 = "", RewardedWatched_25 = "", RewardedWatched_50 = "";
    public string Timespend_30 = "", Timespend_60 = "", Timespend_120 = "", Timespend_210 = "";
    public string Revenue_1 = "", Revenue_2 = "", Revenue_5 = "", Revenue_10 = "", Ds_payment = "";
}

/// <summary>Tells the attribution service when a player reaches a milestone: a fixed one, or one whose condition the server defines.</summary>
public sealed class VeltroEventUtils : Sole<VeltroEventUtils>
{
    private sealed record Milestone(string? Token, string? Condition, bool Unique);
    /// <summary>
    /// The property names must match the server's JSON, as Newtonsoft fills these records by name.
    /// </summary>
    private sealed record MilestoneList(List<Milestone?>? Events);

    private const string Filter = "[VeltroEventUtils]", PlayTimeKey = "VT_PlayTime_Counter_v2", SentKey = "VT_Sent_Tokens";
    /// <summary>
    /// In minutes and rising. The stored progress is an index into this list, so reordering it
    /// would change what a saved index means.
    /// </summary>
    private static readonly long[] PlayTimes = [30, 60, 120, 210];

    /// <summary>
    /// Stored as one text joined by commas, so a token must not contain a comma itself.
    /// </summary>
    private readonly HashSet<string> _sentTokens = [.. ServicePrefs.GetString(SentKey).Split(',', StringSplitOptions.RemoveEmptyEntries)];
    private List<Milestone> _dynamicEvents = [];
    private bool _dynamicEventsLoggedOnce, _hasProcessedAppLaunch;

    private static AdjustTokens Tokens => AdjustTokens.GetInstance();

    /// <summary>
    /// Callers pass an empty token when no milestone was reached, and that is only logged. Without
    /// a core or an adapter the token is dropped silently.
    /// </summary>
    private static void SendToAdjust(string token)
    {
        if (token.Length == 0) OrvantaLog.Log(Filter, "Token is not filled, no condition is matched");
        else if (token.Contains("TEMP_TESSARN", StringComparison.Ordinal))
            OrvantaLog.LogError(Filter, "Token is not injected. Make sure you imported the tessarn correctly.", false);
        else OrvantaCore.Instance?.adjustAdapter?.TrackEvent(token);
    }

    /// <summary>
    /// Only the exact level counts: 50 sends its token, while 51 gives an empty one. This method
    /// does not check the dynamic events.
    /// </summary>
    public void SendLevelEvents(int level) => SendToAdjust(level switch
    {
        20 => Tokens.Level_20,
        50 => Tokens.Level_50,
        100 => Tokens.Level_100,
        200 => Tokens.Level_200,
        300 => Tokens.Level_300,
        500 => Tokens.Level_500,
        1000 => Tokens.Level_1000,
        _ => "",
    });

    /// <summary>The count before this one decides: the eleventh reaches the first milestone.</summary>
    public void SendInterstitialEvents()
    {
        var counts = MetaDataUtils.GetInstance();
        var token = counts.GetTotalInterstitialCount() switch
        {
            10 => Tokens.FullScreenWatched_10,
            25 => Tokens.FullScreenWatched_25,
            50 => Tokens.FullScreenWatched_50,
            _ => "",
        };
        // The token is chosen before this call and the dynamic events are checked after it, so the
        // server's conditions see the count with this advertisement included, while the fixed
        // milestones use the one before.
        counts.CountInterstitial();
        SendToAdjust(token);
        CheckDynamicEvents();
    }

    public void SendRewardedEvents()
    {
        var counts = MetaDataUtils.GetInstance();
        // As with interstitials, the count is read before CountRewarded, so the eleventh
        // advertisement sends the token for 10.
        var token = counts.GetTotalRewardedCount() switch
        {
            10 => Tokens.RewardedWatched_10,
            25 => Tokens.RewardedWatched_25,
            50 => Tokens.RewardedWatched_50,
            _ => "",
        };
        counts.CountRewarded();
        SendToAdjust(token);
        CheckDynamicEvents();
    }

    public void SendRevenueEvents(float revenue)
    {
        // Takes the single amount, not the total, and tests from the highest step down so that one
        // token wins: 7 gives Revenue_5 alone. Below 1, or with an unfilled token, it ends without
        // a dynamic check.
        var token = revenue >= 10f ? Tokens.Revenue_10 : revenue >= 5f ? Tokens.Revenue_5 : revenue >= 2f ? Tokens.Revenue_2
            : revenue >= 1f ? Tokens.Revenue_1 : "";
        if (token.Length == 0) return;
        SendToAdjust(token);
        CheckDynamicEvents();
    }

    /// <summary>At most one milestone a call, however long the player was there.</summary>
    public void SendTimeSpendEvents(long minutes)
    {
        // Index of the next play time to report, from 0 to 4. At 4 all are done, and the dynamic
        // events are no longer checked from here.
        var next = ServicePrefs.GetInt(PlayTimeKey);
        if (next >= PlayTimes.Length) return;
        // With 130 minutes and index 0, this call sends the token for 30, the next one 60 and the
        // third 120; 210 must wait. The first test keeps a negative stored index out of the array.
        if (next >= 0 && PlayTimes[next] <= minutes)
        {
            SendToAdjust(next switch { 0 => Tokens.Timespend_30, 1 => Tokens.Timespend_60, 2 => Tokens.Timespend_120, _ => Tokens.Timespend_210 });
            ServicePrefs.Set(PlayTimeKey, next + 1);
            if (next + 1 >= PlayTimes.Length) return;
        }
        CheckDynamicEvents();
    }

    // Milestones of the server

    internal IEnumerator<Wait> FetchTokenLogicsFromEndpoint()
    {
        if (OrvantaCore.Instance is not { } core) yield break;
        // Runs as a coroutine: it yields once per step until the answer is there, so the game does
        // not stand still meanwhile.
        var call = core.Post("/v3/event/retrieve", OrvantaCore.Filled(new BaseData()));
        while (call.Answer is null) yield return default;
        // The old list goes before the answer is read, so a failed request or broken JSON leaves
        // no dynamic milestones. Null entries in the list are left out.
        _dynamicEvents = [];
        try
        {
            if (call.Answer.IsSuccess && JsonConvert.DeserializeObject<MilestoneList>(call.Answer.Body) is { Events: { Count: > 0 } events })
                _dynamicEvents = [.. events.OfType<Milestone>()];
            else OrvantaLog.Log(Filter, "No logic received from the server");
        }
        catch (JsonException error)
        {
            OrvantaLog.LogError(Filter, "Error parsing JSON: " + error.Message, false);
        }
    }

    public void CheckDynamicEvents()
    {
        if (OrvantaCore.Instance is not { } core) return;
        if (!core.openResponse.internal_config.dynamic_events_enabled)
        {
            if (!_dynamicEventsLoggedOnce) OrvantaLog.Log("<ADJUSTEVENTS>", "Dynamic Events Disabled");
            _dynamicEventsLoggedOnce = true;
            return;
        }
        if (_dynamicEvents.Count == 0)
        {
            OrvantaLog.Log(Filter, "No dynamic events to check");
            return;
        }
        var counts = MetaDataUtils.GetInstance();
        // These are the names that a condition may use; any other makes it false. The values are
        // taken once, so all milestones of a pass see the same numbers. Dividing timeSpend by
        // 60,000 turns 1,800,000 into 30.
        var context = new Dictionary<string, object?>
        {
            ["level"] = counts.GetCurrentLevel(),
            ["levelCompleteCount"] = counts.GetLevelCompleteCount(),
            ["totalInterstitialCount"] = counts.GetTotalInterstitialCount(),
            ["totalRewardedCount"] = counts.GetTotalRewardedCount(),
            ["timespend"] = core.timeSpend / 60_000L,
            ["ltv"] = LtvManager.GetInstance().LifeTimeRevenue,
            ["newSession"] = !_hasProcessedAppLaunch,
        };
        foreach (var (token, condition, isUnique) in _dynamicEvents)
        {
            // A missing condition is read as empty text and so never holds. A unique milestone is
            // skipped once its token was noted, even if another milestone noted it; one that is
            // not unique is sent in every pass in which its condition holds.
            if (token is null || (isUnique && _sentTokens.Contains(token)) || !ExpressionParser.EvaluateExpression(context, condition ?? "")) continue;
            SendToAdjust(token);
            if (isUnique && _sentTokens.Add(token)) ServicePrefs.Set(SentKey, string.Join(',', _sentTokens));
        }
        // Set after the loop, so newSession is true for the whole first pass that gets this far.
        // The early returns above do not use it up.
        _hasProcessedAppLaunch = true;
    }
}
