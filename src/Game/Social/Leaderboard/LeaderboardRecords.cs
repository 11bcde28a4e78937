using Newtonsoft.Json;

namespace OrvantaSocial;

public class LeaderboardRequest(int leaderboardId) : SocialBaseData
{
    [JsonProperty("leaderboard_id")] public int leaderboardId = leaderboardId;
}

public sealed class LeaderboardPlayerRequest(int leaderboardId, string operation, int score) : LeaderboardRequest(leaderboardId)
{
    [JsonProperty("score")] public int score = score;
    /// <summary>"set" or "incr".</summary>
    [JsonProperty("operation")] public string operation = operation;
}

public sealed class LeaderboardContainer
{
    [JsonProperty("country")] public string? country;
    [JsonProperty("global")] public LeaderboardRecords? global;
    [JsonProperty("local")] public LeaderboardRecords? local;
}

public sealed class LeaderboardRecords
{
    /// <summary>When the board starts again, in Unix seconds; 0 when it never does.</summary>
    [JsonProperty("next")] public long next;
    [JsonProperty("records")] public List<BoardPlayer>? records;

    public List<BoardPlayer> GetRecords() => records ?? [];
}

// The server knows the following too; no operation needs them yet.

public sealed class LeaderboardConfigRequest : SocialBaseData;

public sealed class LeaderboardConfigResponse
{
    [JsonProperty("global_leaderboard_id")] public int globalLeaderboardId;
}

/// <summary>The same row as a tournament's.</summary>
public sealed class LeaderboardResponse : TournamentResponse;
