/*
 * Turns typed calls into requests to the social server's team endpoints. Apart from the health
 * check, each public call hands Send three things: a delegate that picks the address, a factory
 * that builds the request body, and the text to log if the request cannot start. Send builds the
 * body and passes it to the one shared TeamOps, which resolves the address and posts. The reply
 * comes back as the task's result, null included, and no call here waits for it. Errors of a
 * running request stay in the task, so callers must await it to learn of them.
 */
namespace OrvantaSocial;

/// <summary>
/// One method for each thing the social server does for teams. A request that could not even begin is logged here;
/// how a running one ends is told by its task alone.
/// </summary>
public sealed class TeamApi
{
    /// <summary>
    /// Built on the first read of Instance. Lazy with a plain factory is thread-safe by default, so
    /// callers racing for it still share one TeamApi and one TeamOps.
    /// </summary>
    private static readonly Lazy<TeamApi> Lazy = new(static () => new TeamApi());
    private readonly TeamOps _teamOps = new();

    private TeamApi() { }

    public static TeamApi Instance => Lazy.Value;

    /// <summary>
    /// The term chooses both endpoint and body: null or "" asks for suggestions suited to the
    /// player's level, while "fox" is sent as a search. A single space is not empty, so it counts
    /// as a search too.
    /// </summary>
    public Task<TeamsListResponse?> ListTeamsAsync(string? searchTerm) => string.IsNullOrEmpty(searchTerm)
        ? Send<TeamsListResponse>(static e => e.GetTeamsEp, static () => new SuggestTeamsRequest { Level = MetaDataUtils.GetInstance().GetCurrentLevel() },
            "Error listing teams: ")
        : Send<TeamsListResponse>(static e => e.SearchTeamsEp, () => new SearchTeamsRequest { SearchTerm = searchTerm }, "Error listing teams: ");

    /// <summary>
    /// The reply is a Player record and not a team, although the log text speaks of the team.
    /// </summary>
    public Task<Player?> GetPlayerAsync() =>
        Send<Player>(static e => e.PlayerEp, static () => new PlayerRequest(), "Error getting my team: ");

    /// <summary>
    /// The failure text is put together on each call, but it is used just when the request cannot
    /// start.
    /// </summary>
    public Task<TeamResponse?> GetTeamAsync(string? teamId) =>
        Send<TeamResponse>(static e => e.GetTeamDetailEp, () => new GetTeamRequest { TeamId = teamId }, $"Error getting team {teamId}: ");

    /// <summary>
    /// The team type travels as a plain number in the order of the TeamType enum: OPEN is 0, CLOSED
    /// is 1.
    /// </summary>
    public Task<TeamResponse?> CreateTeamAsync(string? name, string? description, int capacity, int requiredLevel, int teamType, int badge) =>
        Send<TeamResponse>(static e => e.CreateTeamEp, () => new CreateTeamRequest
        {
            Name = name, Description = description, Capacity = capacity, RequiredLevel = requiredLevel, TeamType = teamType, Badge = badge,
        }, "Error creating team: ");

    public Task<TeamResponse?> JoinTeamAsync(string? teamId) =>
        Send<TeamResponse>(static e => e.JoinTeamEp, () => new JoinTeamRequest { TeamId = teamId }, $"Error joining team {teamId}: ");

    public Task<TeamResponse?> LeaveTeamAsync() =>
        Send<TeamResponse>(static e => e.LeaveTeamEp, static () => new LeaveTeamRequest(), "Error leaving: ");

    /// <summary>
    /// The parameters stand in another order than in CreateTeamAsync: capacity comes second here
    /// and description fifth. Several neighbours are ints, so swapped arguments would still
    /// compile; check the order when copying a call from one to the other. The body names no team.
    /// </summary>
    public Task<TeamResponse?> UpdateTeamAsync(string? name, int capacity, int requiredLevel, int teamType, string? description, int badge) =>
        Send<TeamResponse>(static e => e.UpdateTeamEp, () => new UpdateTeamRequest
        {
            Name = name, Description = description, Capacity = capacity, RequiredLevel = requiredLevel, TeamType = teamType, Badge = badge,
        }, "Error: ");

    /// <summary>
    /// Just the other player is named in the body, not the team. Promoting, demoting, kicking,
    /// accepting and rejecting send the same shape and differ by endpoint.
    /// </summary>
    public Task<TeamResponse?> PromoteMemberAsync(string? targetSocialId) =>
        Send<TeamResponse>(static e => e.PromoteTeamMemberEp, () => new PromoteMemberRequest { TargetSocialId = targetSocialId }, "Error: ");

    public Task<TeamResponse?> DemoteMemberAsync(string? targetSocialId) =>
        Send<TeamResponse>(static e => e.DemoteTeamMemberEp, () => new DemoteMemberRequest { TargetSocialId = targetSocialId }, "Error demoting member: ");

    public Task<TeamResponse?> KickMemberAsync(string? targetSocialId) =>
        Send<TeamResponse>(static e => e.KickTeamMemberEp, () => new KickMemberRequest { TargetSocialId = targetSocialId }, "Error kicking member: ");

    public Task<JoinRequestsResponse?> GetJoinRequestsAsync() =>
        Send<JoinRequestsResponse>(static e => e.JoinRequestsEp, static () => new JoinRequestsRequest(), "Error getting join requests: ");

    public Task<PlayerJoinRequestsResponse?> GetPlayerJoinRequestsAsync() =>
        Send<PlayerJoinRequestsResponse>(static e => e.PlayerJoinRequestsEp, static () => new PlayerJoinRequestsRequest(),
            "Error getting player join requests: ");

    /// <summary>
    /// Returned as a plain Task, so the caller does not see the TeamResponse that is read from the
    /// reply. A failure still shows when the task is awaited.
    /// </summary>
    public Task AcceptJoinRequestAsync(string? targetSocialId) =>
        Send<TeamResponse>(static e => e.AcceptJoinEp, () => new AcceptJoinRequest { TargetSocialId = targetSocialId }, "Error accepting join request: ");

    public Task RejectJoinRequestAsync(string? targetSocialId) =>
        Send<TeamResponse>(static e => e.RejectJoinEp, () => new RejectJoinRequest { TargetSocialId = targetSocialId }, "Error rejecting join request: ");

    /// <summary>
    /// Takes an int and can express no other operation than an increment; UpdateTeamStat takes a
    /// long and lets the caller choose between adding and replacing.
    /// </summary>
    public Task IncrementStat(int incrementValue, string? statId) =>
        Send<TeamResponse>(static e => e.IncrementStatEp, () => new IncrementStatRequest { IncrementValue = incrementValue, StatId = statId },
            "Error incrementing objective: ");

    /// <summary>
    /// With a stat at 20 and val 5, Incr asks for 25 and Set asks for 5. The sum is the server's
    /// work; nothing is read or computed here first.
    /// </summary>
    public Task UpdateTeamStat(string? statMetaId, StatOp op, long val) =>
        Send<TeamResponse>(static e => e.UpdateTeamStatEp, () => new UpdateStatRequest { StatMetaId = statMetaId, Op = op, Val = val },
            "Error updating team stat: ");

    /// <summary>
    /// Sends the same body type as UpdateTeamStat, so the endpoint alone tells the server that the
    /// player's stat is meant.
    /// </summary>
    public Task UpdatePlayerStat(string? statMetaId, StatOp op, long val) =>
        Send<TeamResponse>(static e => e.UpdatePlayerStatEp, () => new UpdateStatRequest { StatMetaId = statMetaId, Op = op, Val = val },
            "Error updating player stat: ");

    /// <summary>
    /// The limit is passed on as given; no range is checked on the way.
    /// </summary>
    public Task<TeamTopStatResponse?> GetTeamTopStatAsync(string? statMetaId, int limit) =>
        Send<TeamTopStatResponse>(static e => e.TeamTopStatEp, () => new TopStatRequest { StatMetaId = statMetaId, Limit = limit },
            "Error getting team top stat: ");

    public Task<PlayerTopStatResponse?> GetPlayerTopStatAsync(string? statMetaId, int limit) =>
        Send<PlayerTopStatResponse>(static e => e.PlayerTopStatEp, () => new TopStatRequest { StatMetaId = statMetaId, Limit = limit },
            "Error getting player top stat: ");

    public Task<TeamCoopEventResponse?> GetTeamCoopEventAsync(int coopEventId) =>
        Send<TeamCoopEventResponse>(static e => e.TeamCoopEventEp, () => new TeamCoopEventRequest { CoopEventId = coopEventId },
            $"Error getting coop event {coopEventId}: ");

    public Task IncrementTeamCoopEventAsync(int coopEventId, int score) =>
        Send<TeamResponse>(static e => e.TeamCoopEventIncrementEp, () => new TeamCoopEventIncrementRequest { CoopEventId = coopEventId, Score = score },
            $"Error incrementing Coop Event{coopEventId} by {score}: ");

    public Task SetTeamCoopEventClaimedAsync(int coopEventId, int rewardId, int scheduleId) =>
        Send<TeamResponse>(static e => e.TeamCoopEventSetClaimedEp,
            () => new TeamCoopEventSetClaimedRequest { CoopEventId = coopEventId, RewardId = rewardId, ScheduleId = scheduleId },
            $"Error setting Coop Event{coopEventId} reward {rewardId} claimed: ");

    /// <summary>
    /// Takes no event id, unlike the other coop calls, and gets one event back.
    /// </summary>
    public Task<TeamCoopEventResponse?> CheckTeamCoopEventRewardsAsync() =>
        Send<TeamCoopEventResponse>(static e => e.TeamCoopEventCheckRewardsEp, static () => new TeamCoopEventCheckRewardsRequest(),
            "Error checking rewards Coop Event: ");

    public Task<TeamWarStateResponse?> GetWarStateAsync(string? teamWarId) =>
        Send<TeamWarStateResponse>(static e => e.TeamWarStateEp, () => new TeamWarRequest { TeamWarId = teamWarId }, $"Error getting war state {teamWarId}: ");

    public Task<TeamWarRankingResponse?> GetWarRankingAsync(string? teamWarId, string? teamId) =>
        Send<TeamWarRankingResponse>(static e => e.TeamWarRankingEp, () => new TeamWarRankingRequest { TeamWarId = teamWarId, TeamId = teamId },
            $"Error getting war ranking {teamWarId}: ");

    public Task<TeamWarRankingResponse?> GetWarPhaseRankingAsync(string? teamWarId, int phase, string? teamId) =>
        Send<TeamWarRankingResponse>(static e => e.TeamWarPhaseRankingEp, () =>
            new TeamWarPhaseRankingRequest { TeamWarId = teamWarId, TeamId = teamId, Phase = phase },
            $"Error getting war phase ranking {teamWarId} phase {phase}: ");

    /// <summary>
    /// The score is a long and goes out unchanged. The reply is read as a war state but hidden
    /// behind the plain Task; ask GetWarStateAsync for it.
    /// </summary>
    public Task AddWarScoreAsync(string? teamWarId, long score, int phase) =>
        Send<TeamWarStateResponse>(static e => e.TeamWarAddScoreEp, () => new TeamWarAddScoreRequest { TeamWarId = teamWarId, Score = score, Phase = phase },
            $"Error adding war score {teamWarId} +{score} (phase {phase}): ");

    public Task<bool> IsServerHealthyAsync()
    {
        // A check that cannot start counts as an unhealthy server, so this answers false where
        // Send would throw.
        try
        {
            // The task is returned without being awaited, so the catch covers the start of the
            // check and not its outcome.
            return _teamOps.IsServerHealthyAsync();
        }
        catch (Exception error)
        {
            LogStartFailure("Error checking server health: ", error);
            return Task.FromResult(false);
        }
    }

    /// <summary>Not async on purpose: the catch sees only what goes wrong before the request is on its way.</summary>
    private Task<T?> Send<T>(Func<SocialConst, string> endpoint, Func<SocialBaseData> request, string failure)
    {
        // The factory runs inside this try, so an error while building the body, such as one from
        // reading the player's level, is logged like any other failed start.
        try
        {
            // The endpoint delegate is passed on uncalled. TeamOps applies it to the servers in
            // use at that moment, and because that method is not async either, an error in picking
            // the address also lands in the catch below.
            return _teamOps.MakeRequestAsync<T>(endpoint, request());
        }
        catch (Exception error)
        {
            LogStartFailure(failure, error);
            // Rethrown with its stack trace intact. As Send is not async, the exception leaves the
            // call itself and not a task, so a caller's try must enclose the call as well as the
            // await.
            throw;
        }
    }

    private static void LogStartFailure(string text, Exception error) => OrvantaLog.LogError("TeamApi", text + error.Message, false);
}
