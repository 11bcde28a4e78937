/*
 * Puts one error policy around the calls of TeamApi. Most methods hand a lambda to Guard, which
 * runs it on TeamApi.Instance, logs a failure and throws a TeamOperationException with a fixed
 * text; two hand it to OrElse, which answers a neutral value instead. The static events are the
 * only state: a successful join or leave raises one here, and the Trigger methods raise them for
 * news from outside. FromTeamResponse and UpdateFromResponse call no server; they turn an answer
 * already fetched into a Team, or refresh one in place.
 */
using OrvantaSocial.Chat;

namespace OrvantaSocial;

/// <summary>
/// All that a player can do with teams. Nothing is kept here: each call asks the server, and a failed one ends in a
/// <see cref="TeamOperationException"/> whose cause tells what went wrong.
/// </summary>
public static class TeamService
{
    /// <summary>
    /// Raised by JoinTeamAsync for an open team and by TriggerTeamJoined. CreateTeamAsync does not
    /// raise it, so whoever creates a team has to act on the returned answer.
    /// </summary>
    public static event Action? OnTeamJoined;
    /// <summary>
    /// Comes only through TriggerPlayerKicked; KickMemberAsync, which removes somebody else, does
    /// not raise it.
    /// </summary>
    public static event Action? OnPlayerKicked;
    /// <summary>The player belongs to no team any more.</summary>
    public static event Action? OnDispose;
    /// <summary>
    /// The three member events go through Trigger, which drops a null message, so their handlers
    /// can count on getting one.
    /// </summary>
    public static event Action<JoinAcceptMessage>? OnMemberJoined;
    public static event Action<MemberLeftMessage>? OnMemberLeft;
    public static event Action<MemberRoleUpdatedMessage>? OnMemberRoleUpdated;

    /// <summary>
    /// A null answer is passed on as null and is no failure; only an exception becomes one.
    /// </summary>
    public static Task<Player?> GetPlayerAsync() =>
        Guard(static api => api.GetPlayerAsync(), "Error getting my team: ", "Failed to retrieve team information");

    /// <summary>Empty for a player without a team, and when the server could not tell.</summary>
    public static Task<string> GetMyTeamIdAsync() =>
        OrElse("", static async api => (await api.GetPlayerAsync())?.team?.TeamId ?? "", "Error getting my team ID: ");

    /// <summary>An empty term asks for suggestions.</summary>
    public static Task<TeamsListResponse> GetTeamsAsync(string? searchTerm) =>
        Guard(async api => await api.ListTeamsAsync(searchTerm) ?? [], "Error getting teams: ", "Failed to retrieve teams list");

    /// <summary>
    /// Null reaches the caller here, while JoinTeamAsync turns a missing team into a failure.
    /// </summary>
    public static Task<TeamResponse?> GetTeamAsync(string? teamId) =>
        Guard(api => api.GetTeamAsync(teamId), $"Error getting team {teamId}: ", $"Failed to retrieve team {teamId}");

    /// <summary>
    /// The description moves from last place to second on its way to the API, and the type goes as
    /// a number. With tellsRefusal, a TeamOperationException from the API reaches the caller
    /// unchanged, so its message can be shown.
    /// </summary>
    public static Task<TeamResponse?> CreateTeamAsync(string? name, int capacity, int requiredLevel, TeamType teamType, int badge, string? description) =>
        Guard(api => api.CreateTeamAsync(name, description, capacity, requiredLevel, (int)teamType, badge),
            "Error creating team: ", "Failed to create team", tellsRefusal: true);

    /// <summary>
    /// Success does not yet mean membership: the caller has to look at TeamType of the returned
    /// team to know whether the player is in or still waiting.
    /// </summary>
    public static Task<TeamResponse> JoinTeamAsync(string? teamId) => Guard(async api =>
    {
        // Thrown inside the lambda, so that Guard logs it and wraps it like any failed call, and
        // the caller never gets null.
        var team = await api.JoinTeamAsync(teamId) ?? throw new InvalidOperationException("The answer holds no team.");
        if (team.TeamType == (int)TeamType.OPEN) OnTeamJoined?.Invoke(); // a closed one has only taken the request
        return team;
    }, $"Error joining team {teamId}: ", $"Failed to join team {teamId}");

    /// <summary>
    /// OnDispose comes only after the server has answered. A failed call throws before that line,
    /// so listeners keep showing the team the player is still in.
    /// </summary>
    public static Task LeaveTeamAsync() => Guard(static async api =>
    {
        await api.LeaveTeamAsync();
        OnDispose?.Invoke();
    }, "Error leaving team: ", "Failed to leave team");

    /// <summary>
    /// Takes the type as a plain number and the badge last, unlike CreateTeamAsync. Four of the
    /// arguments are int, so the compiler does not notice when two of them are swapped.
    /// </summary>
    public static Task<TeamResponse?> UpdateTeamAsync(string? name, int capacity, int requiredLevel, int teamType, string? description, int badge) =>
        Guard(api => api.UpdateTeamAsync(name, capacity, requiredLevel, teamType, description, badge),
            "Error updating team: ", "Failed to update team", tellsRefusal: true);

    /// <summary>
    /// Without tellsRefusal even a TeamOperationException from the API is logged and wrapped: the
    /// caller sees the fixed text and finds the server's words only in the cause. The same holds
    /// for demoting and kicking.
    /// </summary>
    public static Task PromoteMemberAsync(string? targetSocialId) =>
        Guard(api => api.PromoteMemberAsync(targetSocialId), "Error promoting member: ", "Failed to promote team member");

    public static Task DemoteMemberAsync(string? targetSocialId) =>
        Guard(api => api.DemoteMemberAsync(targetSocialId), "Error demoting member: ", "Failed to demote team member");

    public static Task KickMemberAsync(string? targetSocialId) =>
        Guard(api => api.KickMemberAsync(targetSocialId), "Error kicking member: ", "Failed to kick team member");

    /// <summary>
    /// A missing list is a failure here, whereas GetTeamsAsync makes it an empty one. The
    /// conversion runs inside the guard too, so one request that FromServerModel cannot read fails
    /// the whole call.
    /// </summary>
    public static Task<List<TeamMember>> GetJoinRequestsAsync() => Guard(
        static async api =>
            (await api.GetJoinRequestsAsync() ?? throw new InvalidOperationException("The answer holds no list.")).ConvertAll(TeamMember.FromServerModel),
        "Error getting join requests: ", "Failed to get team join requests");

    /// <summary>The ids of the teams that the player asked to join.</summary>
    public static Task<List<string?>> GetPlayerJoinRequestsAsync() => Guard(
        static async api =>
            (await api.GetPlayerJoinRequestsAsync() ?? throw new InvalidOperationException("The answer holds no list.")).ConvertAll(static r => r.TeamId),
        "Error getting player join requests: ", "Failed to get team join requests");

    /// <summary>
    /// Raises no event on success; OnMemberJoined comes through TriggerMemberJoined.
    /// </summary>
    public static Task AcceptJoinRequestAsync(string? targetSocialId) =>
        Guard(api => api.AcceptJoinRequestAsync(targetSocialId), "Error accepting join request: ", "Failed to accept join request");

    public static Task RejectJoinRequestAsync(string? targetSocialId) =>
        Guard(api => api.RejectJoinRequestAsync(targetSocialId), "Error rejecting join request: ", "Failed to reject join request");

    /// <summary>
    /// This and the two stat updates below set tellsRefusal, so callers must expect two kinds of
    /// message: the server's own, or the fixed one after any other error.
    /// </summary>
    public static Task IncrementStatAsync(int incrementValue, string? statId) =>
        Guard(api => api.IncrementStat(incrementValue, statId), "Error incrementing objective: ", "Failed to increment objective", tellsRefusal: true);

    public static Task UpdateTeamStatAsync(string? statMetaId, StatOp op, long val) =>
        Guard(api => api.UpdateTeamStat(statMetaId, op, val), "Error updating team stat: ", "Failed to update team stat", tellsRefusal: true);

    public static Task UpdatePlayerStatAsync(string? statMetaId, StatOp op, long val) =>
        Guard(api => api.UpdatePlayerStat(statMetaId, op, val), "Error updating player stat: ", "Failed to update player stat", tellsRefusal: true);

    /// <summary>
    /// A null answer becomes an empty one, so callers can go through the result without a check.
    /// The player variant does the same.
    /// </summary>
    public static Task<TeamTopStatResponse> GetTeamTopStatAsync(string? statMetaId, int limit) =>
        Guard(async api => await api.GetTeamTopStatAsync(statMetaId, limit) ?? [], $"Error getting team top stat for {statMetaId}: ",
            "Failed to retrieve team top stat");

    public static Task<PlayerTopStatResponse> GetPlayerTopStatAsync(string? statMetaId, int limit) =>
        Guard(async api => await api.GetPlayerTopStatAsync(statMetaId, limit) ?? [], $"Error getting player top stat for {statMetaId}: ",
            "Failed to retrieve player top stat");

    /// <summary>
    /// False means either that the server said so or that the call failed; only the log tells the
    /// two apart.
    /// </summary>
    public static Task<bool> IsServerHealthyAsync() => OrElse(false, static api => api.IsServerHealthyAsync(), "Error checking server health: ");

    public static Task<TeamCoopEventResponse?> GetTeamCoopEventAsync(int coopEventId) =>
        Guard(api => api.GetTeamCoopEventAsync(coopEventId), $"Error getting Coop Event{coopEventId}: ", "Failed to get team coop_event");

    public static Task IncrementTeamCoopEventAsync(int coopEventId, int score) =>
        Guard(api => api.IncrementTeamCoopEventAsync(coopEventId, score), $"Error incrementing Coop Event{coopEventId}: ",
            "Failed to increment team coop_event");

    /// <summary>
    /// Three int ids in the order event, reward, schedule; a swap would still compile.
    /// </summary>
    public static Task SetTeamCoopEventClaimedAsync(int coopEventId, int rewardId, int scheduleId) =>
        Guard(api => api.SetTeamCoopEventClaimedAsync(coopEventId, rewardId, scheduleId),
            $"Error claiming Coop Event{coopEventId} reward {rewardId}: ", "Failed to claim team Coop Eventreward");

    public static Task<TeamCoopEventResponse?> CheckTeamCoopEventRewardsAsync() =>
        Guard(static api => api.CheckTeamCoopEventRewardsAsync(), "Error checking rewards Coop Event: ", "Failed to check team coop_event rewards");

    /// <summary>
    /// Unwraps the answer. Null stands for a missing answer as well as for an answer without a
    /// state, while a failed call throws.
    /// </summary>
    public static Task<WarState?> GetWarStateAsync(string? teamWarId) =>
        Guard(async api => (await api.GetWarStateAsync(teamWarId))?.State, "Error getting team war state: ", "Failed to get team war state");

    public static Task<WarRanking?> GetWarRankingAsync(string? teamWarId, string? teamId) =>
        Guard(async api => (await api.GetWarRankingAsync(teamWarId, teamId))?.Ranking, "Error getting team war ranking: ", "Failed to get team war ranking");

    /// <summary>
    /// The phase stands second here but last in AddWarScoreAsync.
    /// </summary>
    public static Task<WarRanking?> GetWarPhaseRankingAsync(string? teamWarId, int phase, string? teamId) =>
        Guard(async api => (await api.GetWarPhaseRankingAsync(teamWarId, phase, teamId))?.Ranking, "Error getting team war phase ranking: ",
            "Failed to get team war phase ranking");

    public static Task AddWarScoreAsync(string? teamWarId, long score, int phase) =>
        Guard(api => api.AddWarScoreAsync(teamWarId, score, phase), "Error adding team war score: ", "Failed to add team war score");

    /// <summary>
    /// Id, online count, country and stat are set only here. UpdateFromResponse leaves them alone,
    /// so a refreshed team keeps the values it was built with.
    /// </summary>
    public static Team FromTeamResponse(TeamResponse response)
    {
        var team = new Team
        {
            id = response.TeamId,
            count = response.OnlineCount,
            country = response.Country,
            TeamStat = response.TeamStat,
            members = [],
        };
        UpdateFromResponse(response, team);
        return team;
    }

    /// <summary>Whoever holds the member list sees the new members. A member who cannot be read leaves the team as it was.</summary>
    public static void UpdateFromResponse(TeamResponse response, Team team)
    {
        // Converted before the first assignment, because a throw halfway would leave a new name
        // beside old members. A null array counts as empty, so the team then ends up without
        // members.
        var members = Array.ConvertAll(response.TeamMembers ?? [], TeamMember.FromServerModel);
        team.name = response.Name;
        team.description = response.Description;
        team.capacity = response.Capacity;
        team.size = response.Size;
        team.requiredLevel = response.RequiredLevel;
        team.type = (TeamType)response.TeamType;
        team.badgeId = response.Badge;
        // Only a null list gets a new object. An existing one is emptied and refilled, since a
        // replacement would leave its holders with the old members.
        team.members ??= [];
        team.members.Clear();
        team.members.AddRange(members);
    }

    // The chat tells of these.
    public static void TriggerTeamJoined() => OnTeamJoined?.Invoke();
    /// <summary>
    /// Raises the same event as LeaveTeamAsync, and nothing here filters a second call, so handlers
    /// have to stand a repeat.
    /// </summary>
    public static void TriggerDispose() => OnDispose?.Invoke();
    public static void TriggerPlayerKicked() => OnPlayerKicked?.Invoke();
    public static void TriggerMemberJoined(JoinAcceptMessage? message) => Trigger(OnMemberJoined, message);
    public static void TriggerMemberLeft(MemberLeftMessage? message) => Trigger(OnMemberLeft, message);
    public static void TriggerMemberRoleUpdated(MemberRoleUpdatedMessage? message) => Trigger(OnMemberRoleUpdated, message);

    /// <summary>
    /// An event can be read like a field only inside its class, so each caller passes the current
    /// handlers as a value; null means that nobody listens.
    /// </summary>
    private static void Trigger<T>(Action<T>? handlers, T? message) where T : class
    {
        if (message is not null) handlers?.Invoke(message);
    }

    /// <summary>
    /// Static events hold their handlers until the process ends, so this lets go of them all.
    /// Whoever still wants news has to subscribe again.
    /// </summary>
    internal static void Reset()
    {
        OnTeamJoined = OnPlayerKicked = OnDispose = null;
        OnMemberJoined = null;
        OnMemberLeft = null;
        OnMemberRoleUpdated = null;
    }

    /// <param name="tellsRefusal">The caller gets what the server said, and tells it to the player.</param>
    private static async Task<T> Guard<T>(Func<TeamApi, Task<T>> operation, string logText, string failure, bool tellsRefusal = false)
    {
        try
        {
            // The await has to stay inside the try: if the task were returned as it is, a later
            // failure would pass the catch by. TeamApi.Instance is read here for the same reason.
            return await operation(TeamApi.Instance);
        }
        catch (Exception error) when (!tellsRefusal || error is not TeamOperationException)
        {
            // With tellsRefusal, a TeamOperationException does not match the filter and goes on
            // unlogged. A timeout in the same CreateTeamAsync call does match, is logged and
            // becomes "Failed to create team" with the timeout as its cause.
            LogError(logText, error);
            throw new TeamOperationException(failure, error);
        }
    }

    /// <summary>
    /// Lets calls without a result share the one catch above; the true only fills the type argument
    /// and means nothing.
    /// </summary>
    private static Task Guard(Func<TeamApi, Task> operation, string logText, string failure, bool tellsRefusal = false) =>
        Guard(async api =>
        {
            await operation(api);
            return true;
        }, logText, failure, tellsRefusal);

    /// <summary>
    /// For questions whose caller prefers a plain value to an exception. The neutral value must be
    /// one the caller can act on, as it looks like a real answer.
    /// </summary>
    private static async Task<T> OrElse<T>(T neutral, Func<TeamApi, Task<T>> operation, string logText)
    {
        try
        {
            return await operation(TeamApi.Instance);
        }
        catch (Exception error)
        {
            LogError(logText, error);
            return neutral;
        }
    }

    /// <summary>
    /// Only the message of the error is logged, without its type or stack; the prefixes bring their
    /// own colon and space.
    /// </summary>
    private static void LogError(string text, Exception error) => OrvantaLog.LogError("TeamService", text + error.Message, false);
}
