/*
 * Gives games a static entry to teams on top of TeamService. Questions run through Ask, which logs
 * any exception and returns a neutral value; orders run through Tell, which logs and rethrows.
 * CreateTeam has its own handling, since it returns a team and must still report failure. The
 * events here are relays of those in TeamService, attached by the static constructor and attached
 * again by Reset. Both must keep to one set of relays, or listeners would hear an event twice or
 * not at all.
 */
using OrvantaSocial.Chat;

namespace OrvantaSocial;

/// <summary>
/// Teams as a game uses them. Questions always get an answer, an empty one when the server gives none;
/// what changes something tells the caller when it failed.
/// </summary>
public static class TeamManager
{
    /// <summary>
    /// Listeners subscribe here rather than at TeamService; the relays look these events up when
    /// they fire, so joining late works.
    /// </summary>
    public static event Action? OnTeamJoined;
    public static event Action? OnPlayerKicked;
    public static event Action<JoinAcceptMessage>? OnMemberJoined;
    public static event Action<MemberLeftMessage>? OnMemberLeft;
    public static event Action<MemberRoleUpdatedMessage>? OnMemberRoleUpdated;

    /// <summary>
    /// An explicit static constructor runs just before the first use of the class, so the relays
    /// are in place before the first listener can subscribe. Whatever TeamService raises earlier is
    /// not passed on.
    /// </summary>
    static TeamManager() => PassOnEvents();

    /// <summary>
    /// The same request as Search(""); just the log text differs. The [] makes a new list for each
    /// call, so callers may change what they get.
    /// </summary>
    public static Task<List<Team>> SuggestedTeams() => Ask(static () => GetTeams(""), "Error getting suggested teams: ", []);

    public static Task<List<Team>> Search(string? term) => Ask(() => GetTeams(term), "Error searching teams: ", []);

    public static async Task<Team> CreateTeam(string? name, int badge, string? description, TeamType type, int requiredLevel, int capacity)
    {
        try
        {
            // The ! merely quiets the compiler: a null answer does go on to FromTeamResponse. That
            // happens inside the try, so an exception there is logged and rethrown as well.
            return TeamService.FromTeamResponse((await TeamService.CreateTeamAsync(name, capacity, requiredLevel, type, badge, description))!);
        }
        catch (Exception error)
        {
            // A refusal carries HTTP status, error code and body, which are logged to tell why the
            // server said no; other exceptions offer just their message.
            LogError(error is TeamOperationException refusal
                ? $"Error creating team: http={refusal.HttpStatus} code={refusal.ErrorCode} msg=\"{refusal.Message}\" body=\"{refusal.Body}\""
                : "Error creating team: " + error.Message);
            throw;
        }
    }

    /// <summary>An unknown team has no id and no members.</summary>
    public static Task<Team> GetTeam(string? teamId) =>
        Ask(async () => TeamService.FromTeamResponse((await TeamService.GetTeamAsync(teamId))!), "Error getting team: ", new Team());

    /// <summary>
    /// A failure gives "", so test for empty and not just for null.
    /// </summary>
    public static Task<string> GetMyTeamId() => Ask(TeamService.GetMyTeamIdAsync, "Error getting my team ID: ", "");

    public static Task<List<string?>> GetMyJoinRequests() => Ask(TeamService.GetPlayerJoinRequestsAsync, "Error getting my join requests : ", []);

    /// <summary>
    /// False means either that the server is reported unhealthy or that the check itself failed.
    /// </summary>
    public static Task<bool> IsUserOnline() => Ask(TeamService.IsServerHealthyAsync, "Error checking online status: ", false);

    /// <summary>
    /// After a failure the caller gets a blank event with Id 0, but a null from the service is
    /// passed through as null. Check for both.
    /// </summary>
    public static Task<TeamCoopEventResponse?> GetTeamCoopEvent(int coopEventId) =>
        Ask(() => TeamService.GetTeamCoopEventAsync(coopEventId), $"Error getting Coop Event {coopEventId}: ", new TeamCoopEventResponse());

    public static Task IncrementTeamCoopEvent(int coopEventId, int score) =>
        Tell(() => TeamService.IncrementTeamCoopEventAsync(coopEventId, score), $"Error incrementing Coop Event {coopEventId} by {score}: ");

    public static Task SetTeamCoopEventClaimed(int coopEventId, int rewardId, int scheduleId) =>
        Tell(() => TeamService.SetTeamCoopEventClaimedAsync(coopEventId, rewardId, scheduleId),
            $"Error setting Coop Event {coopEventId} reward {rewardId} claimed: ");

    public static Task<TeamTopStatResponse> GetTeamTopStat(string? statMetaId, int limit) =>
        Ask(() => TeamService.GetTeamTopStatAsync(statMetaId, limit), $"Error getting team top stat for {statMetaId}: ", []);

    public static Task<PlayerTopStatResponse> GetPlayerTopStat(string? statMetaId, int limit) =>
        Ask(() => TeamService.GetPlayerTopStatAsync(statMetaId, limit), $"Error getting player top stat for {statMetaId}: ", []);

    public static Task<TeamCoopEventResponse?> CheckTeamCoopEventRewards() =>
        Ask(TeamService.CheckTeamCoopEventRewardsAsync, "Error checking rewards Coop Event: ", new TeamCoopEventResponse());

    /// <summary>
    /// Null also stands for a failed request, so it does not prove that there is no war.
    /// </summary>
    public static Task<WarState?> GetWarState(string? teamWarId) =>
        Ask(() => TeamService.GetWarStateAsync(teamWarId), "Error getting team war state: ", null);

    public static Task<WarRanking?> GetWarRanking(string? teamWarId, string? teamId) =>
        Ask(() => TeamService.GetWarRankingAsync(teamWarId, teamId), "Error getting team war ranking: ", null);

    public static Task<WarRanking?> GetWarPhaseRanking(string? teamWarId, int phase, string? teamId) =>
        Ask(() => TeamService.GetWarPhaseRankingAsync(teamWarId, phase, teamId), "Error getting team war phase ranking: ", null);

    public static Task AddWarScore(string? teamWarId, long score, int phase) =>
        Tell(() => TeamService.AddWarScoreAsync(teamWarId, score, phase), "Error adding team war score: ");

    /// <summary>
    /// Keeps the server's order. If converting one team throws, the whole list is given up and Ask
    /// returns its empty one.
    /// </summary>
    private static async Task<List<Team>> GetTeams(string? term) => (await TeamService.GetTeamsAsync(term)).ConvertAll(TeamService.FromTeamResponse);

    private static async Task<T> Ask<T>(Func<Task<T>> question, string logText, T neutral)
    {
        try
        {
            // The question is called inside the try, so errors thrown before its first await are
            // caught as well as later ones.
            return await question();
        }
        catch (Exception error)
        {
            LogError(logText + error.Message);
            return neutral;
        }
    }

    private static async Task Tell(Func<Task> order, string logText)
    {
        try
        {
            await order();
        }
        catch (Exception error)
        {
            LogError(logText + error.Message);
            // Without the rethrow an awaiting caller would take a failed change for a successful
            // one.
            throw;
        }
    }

    private static void LogError(string text) => OrvantaLog.LogError("TeamManager", text, false);

    /// <summary>
    /// Adds handlers without removing old ones, so call it once for each fresh state of
    /// TeamService.
    /// </summary>
    private static void PassOnEvents()
    {
        TeamService.OnTeamJoined += static () => OnTeamJoined?.Invoke();
        TeamService.OnPlayerKicked += static () => OnPlayerKicked?.Invoke();
        TeamService.OnMemberJoined += static message => OnMemberJoined?.Invoke(message);
        TeamService.OnMemberLeft += static message => OnMemberLeft?.Invoke(message);
        TeamService.OnMemberRoleUpdated += static message => OnMemberRoleUpdated?.Invoke(message);
    }

    /// <summary>Also forgets who listens to <see cref="TeamService"/>.</summary>
    internal static void Reset()
    {
        // The order matters: listeners go first, then TeamService.Reset drops the relays, and
        // PassOnEvents attaches them anew. Attached before that reset they would be lost, and the
        // static constructor does not run a second time.
        OnTeamJoined = OnPlayerKicked = null;
        OnMemberJoined = null;
        OnMemberLeft = null;
        OnMemberRoleUpdated = null;
        TeamService.Reset();
        PassOnEvents();
    }
}
