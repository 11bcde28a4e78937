using Newtonsoft.Json;

namespace OrvantaSocial;

/// <summary>What all players may see of one another.</summary>
public abstract class PublicPlayer
{
    [JsonProperty("player_name")] public string? playerName;
    [JsonProperty("country")] public string? country;
    [JsonProperty("social_id")] public string? socialId;
    [JsonProperty("profile_picture")] public string? profilePicture;
    [JsonProperty("status")] public int status;
    [JsonProperty("badge")] public int badge;
    [JsonProperty("server_id")] public int serverId;

    protected void FillPublicData(PublicPlayer other)
    {
        playerName = other.playerName;
        country = other.country;
        socialId = other.socialId;
        profilePicture = other.profilePicture ?? "";
        status = other.status;
        badge = other.badge;
        serverId = other.serverId;
    }
}

/// <summary>A player as the social server knows them; the local one is also stored on this device.</summary>
public sealed class Player : PublicPlayer
{
    [JsonProperty("content")] public string? content;
    [JsonProperty("level")] public long level;
    [JsonProperty("team")] public TeamResponse? team;
    [JsonProperty("stats")] public MemberStat?[]? stats;

    public long GetStatValue(string? statMetaId) => MemberStat.Find(stats, statMetaId)?.Value ?? 0;

    public Task UpdateStatAsync(string statMetaId, StatOp op, long val) => TeamService.UpdatePlayerStatAsync(statMetaId, op, val);

    /// <summary>Shares the team and the stats with the other player.</summary>
    public void FillBaseData(Player other)
    {
        FillPublicData(other);
        content = other.content;
        level = other.level;
        team = other.team;
        stats = other.stats;
    }

    public Player Clone()
    {
        var copy = new Player();
        copy.FillBaseData(this);
        return copy;
    }
}

/// <summary>A row of a leaderboard or of a tournament's board.</summary>
public sealed class BoardPlayer : PublicPlayer
{
    [JsonProperty("score")] public int score;
    [JsonProperty("team_info")] public TeamInfo? teamInfo;

    /// <summary>Who the player is; score and team stay.</summary>
    public void FillBaseData(Player player) => FillPublicData(player);

    /// <summary>Everything but the score.</summary>
    public void FillBaseData(BoardPlayer other)
    {
        FillPublicData(other);
        teamInfo = other.teamInfo;
    }

    public BoardPlayer Clone()
    {
        var copy = new BoardPlayer { score = score };
        copy.FillBaseData(this);
        return copy;
    }

    public TeamInfo GetTeamInfo() => teamInfo ?? new TeamInfo();
}

public sealed class TeamInfo
{
    [JsonProperty("team_id")] public string? teamId = "";
    [JsonProperty("team_name")] public string? teamName = "";
}

public sealed class PlayerRequest : SocialBaseData;

/// <summary>The members a player may change.</summary>
public sealed class PlayerUpdateRequest(Player player) : SocialBaseData
{
    [JsonProperty("player_name")] public string? playerName = player.playerName;
    [JsonProperty("profile_picture")] public string? profilePicture = player.profilePicture;
    [JsonProperty("content")] public string? content = player.content;
    [JsonProperty("status")] public int status = player.status;
    [JsonProperty("badge")] public int badge = player.badge;
    [JsonProperty("level")] public long level = player.level;
}
