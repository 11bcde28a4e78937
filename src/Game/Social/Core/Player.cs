using Newtonsoft.Json;

namespace OrvantaSocial;

/// <summary>A player as the social server knows them; the local one is also stored on this device.</summary>
public sealed class Player
{
    [JsonProperty("player_name")] public string? playerName;
    [JsonProperty("country")] public string? country;
    [JsonProperty("social_id")] public string? socialId;
    [JsonProperty("profile_picture")] public string? profilePicture;
    [JsonProperty("content")] public string? content;
    [JsonProperty("status")] public int status;
    [JsonProperty("badge")] public int badge;
    [JsonProperty("level")] public long level;
    [JsonProperty("server_id")] public int serverId;
    [JsonProperty("team")] public TeamResponse? team;
    [JsonProperty("stats")] public MemberStat?[]? stats;

    public long GetStatValue(string? statMetaId) => MemberStat.Find(stats, statMetaId)?.Value ?? 0;

    public Task UpdateStatAsync(string statMetaId, StatOp op, long val) => TeamService.UpdatePlayerStatAsync(statMetaId, op, val);

    /// <summary>Shares the team and the stats with the other player.</summary>
    public void FillBaseData(Player other)
    {
        playerName = other.playerName;
        country = other.country;
        socialId = other.socialId;
        profilePicture = other.profilePicture ?? "";
        content = other.content;
        status = other.status;
        badge = other.badge;
        level = other.level;
        serverId = other.serverId;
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
public sealed class BoardPlayer
{
    [JsonProperty("player_name")] public string? playerName;
    [JsonProperty("country")] public string? country;
    [JsonProperty("social_id")] public string? socialId;
    [JsonProperty("profile_picture")] public string? profilePicture;
    [JsonProperty("status")] public int status;
    [JsonProperty("badge")] public int badge;
    [JsonProperty("score")] public int score;
    [JsonProperty("server_id")] public int serverId;
    [JsonProperty("team_info")] public TeamInfo? teamInfo;

    /// <summary>Who the player is; score and team stay.</summary>
    public void FillBaseData(Player player)
    {
        playerName = player.playerName;
        country = player.country;
        socialId = player.socialId;
        profilePicture = player.profilePicture ?? "";
        status = player.status;
        badge = player.badge;
        serverId = player.serverId;
    }

    /// <summary>Everything but the score.</summary>
    public void FillBaseData(BoardPlayer other)
    {
        playerName = other.playerName;
        country = other.country;
        socialId = other.socialId;
        profilePicture = other.profilePicture ?? "";
        status = other.status;
        badge = other.badge;
        serverId = other.serverId;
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
