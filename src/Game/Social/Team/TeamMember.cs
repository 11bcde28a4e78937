namespace OrvantaSocial;

/// <summary>A player in a team's list: a member, or one whose request to join is pending.</summary>
public sealed class TeamMember
{
    public string? id;
    public string? name;
    public int score;
    public int helps;
    public TeamMemberRole role;
    public int badge;
    public string? profilePicture;
    public int status;
    public long level;
    public bool isOnline;
    public long lastSeen;
    public List<MemberStat?>? stats;

    internal bool BelongsToTeam => role is >= TeamMemberRole.MEMBER and <= TeamMemberRole.LEADER;

    /// <exception cref="ArgumentException">The record does not tell who the player is.</exception>
    public static TeamMember FromServerModel(TeamMemberResponse serverModel)
    {
        var info = serverModel.PlayerInfo ?? throw new ArgumentException("A member has no player information.");
        return new TeamMember
        {
            id = serverModel.SocialId,
            name = info.PlayerName,
            score = serverModel.Score,
            helps = serverModel.Helps,
            role = (TeamMemberRole)serverModel.Role,
            profilePicture = info.ProfilePicture,
            badge = info.Badge,
            status = info.Status,
            level = info.Level,
            isOnline = info.IsOnline,
            lastSeen = info.LastSeen,
            stats = [.. serverModel.Stats ?? []],
        };
    }

    public Player GetProfile() => new()
    {
        playerName = name,
        socialId = id,
        badge = badge,
        profilePicture = profilePicture,
        status = status,
        level = level,
    };

    public MemberStat? GetStat(string? statMetaId) => MemberStat.Find(stats, statMetaId);
    public long GetStatValue(string? statMetaId) => GetStat(statMetaId)?.Value ?? 0;

    // The server decides who may change a role; the new one arrives with the next team record or over the chat.
    public Task<bool> PromoteMemberAsync() => Changes(TeamService.PromoteMemberAsync, "Failed to promote member: ");
    public Task<bool> DemoteMemberAsync() => Changes(TeamService.DemoteMemberAsync, "Failed to demote member: ");

    private async Task<bool> Changes(Func<string?, Task> change, string failure)
    {
        try
        {
            await change(id);
            return true;
        }
        catch (TeamOperationException error)
        {
            OrvantaLog.LogError("TeamMember", failure + error.Message, false);
            return false;
        }
    }
}
