namespace OrvantaSocial;

/// <summary>
/// A team as it was when the server last sent it. What is done to it here reaches the player's own team on the server;
/// to see the outcome, fetch the team again.
/// </summary>
public sealed class Team
{
    public string? id;
    public string? name;
    public int capacity = 50;
    public int size;
    public string? description;
    public int teamScore;
    public int requiredLevel;
    public TeamType type;
    public int badgeId;
    /// <summary>Those who ask to join are among them. Missing when the team could not be fetched.</summary>
    public List<TeamMember>? members;
    public int count;
    public string? country;
    public TeamStat? TeamStat;

    public List<TeamMember> GetTeamMembers() => members?.FindAll(static m => m.BelongsToTeam) ?? [];

    /// <summary>Whether the local player belongs to the team.</summary>
    public bool IsMember()
    {
        var socialId = Social.Instance.GetPlayer().socialId;
        return socialId is not null && GetTeamMembers().Exists(m => m.id == socialId);
    }

    public Objective? GetStat(string? statMetaId) =>
        string.IsNullOrEmpty(statMetaId) ? null : TeamStat?.CurrentObjectives?.FirstOrDefault(o => o?.Id == statMetaId);

    public long GetStatValue(string? statMetaId) => GetStat(statMetaId)?.Value ?? 0;

    public Task JoinAsync() => Try(async () => TeamService.UpdateFromResponse(await TeamService.JoinTeamAsync(id), this), "Failed to join team: ");

    public Task LeaveAsync() => Try(TeamService.LeaveTeamAsync, "Failed to leave team: ");

    /// <exception cref="TeamOperationException">The server refused the change, or could not be asked.</exception>
    public async Task UpdateTeamInfoAsync(string? name, int requiredLevel, TeamType teamType, string? description, int badgeId, int capacity)
    {
        var answer = await TeamService.UpdateTeamAsync(name, capacity, requiredLevel, (int)teamType, description, badgeId);
        TeamService.UpdateFromResponse(answer!, this); // without a team the update has failed like any other
    }

    public Task KickMemberAsync(TeamMember member) => Try(() => TeamService.KickMemberAsync(member.id), "Failed to kick member: ");

    /// <summary>Empty also when the server could not tell.</summary>
    public async Task<List<TeamMember>> GetJoinRequestsAsync()
    {
        List<TeamMember> requests = [];
        await Try(async () => requests = await TeamService.GetJoinRequestsAsync(), "Failed to get join requests: ");
        return requests;
    }

    public Task AcceptJoinRequestAsync(string? requestingSocialId) =>
        Try(() => TeamService.AcceptJoinRequestAsync(requestingSocialId), "Failed to accept join request: ");

    public Task RejectJoinRequestAsync(string? requestingSocialId) =>
        Try(() => TeamService.RejectJoinRequestAsync(requestingSocialId), "Failed to reject join request: ");

    public Task IncrementStatAsync(int incrementValue, string? statId) =>
        Try(() => TeamService.IncrementStatAsync(incrementValue, statId), "Error incrementing objective: ");

    public Task UpdateStatAsync(string? statMetaId, StatOp op, long val) =>
        Try(() => TeamService.UpdateTeamStatAsync(statMetaId, op, val), "Error updating team stat: ");

    /// <summary>A refusal is only logged.</summary>
    private static async Task Try(Func<Task> action, string failure)
    {
        try
        {
            await action();
        }
        catch (TeamOperationException error)
        {
            OrvantaLog.LogError("Team", failure + error.Message, false);
        }
    }
}
