/*
 * Holds the enums and records in which the server's team, stat, coop event and war replies arrive.
 * Json.NET fills the fields by the names in their JsonProperty attributes, so those strings are
 * the contract with the server, while the C# names are free. A field absent from the reply keeps
 * its default, 0, false or null, and cannot be told from one sent with that value. A few members
 * add logic: the StatOp converter, the stat lookup and the reading of war dates and outcome.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace OrvantaSocial;

/// <summary>
/// The numeric values go to the server, as Team.UpdateTeamInfoAsync casts to int: OPEN is 0, CLOSED
/// is 1. Reordering the names would change what is sent.
/// </summary>
public enum TeamType { OPEN, CLOSED }

/// <summary>
/// The order carries meaning: TeamMember casts the server's number to this enum and counts MEMBER
/// (1) to LEADER (3) as belonging to the team. REQUESTED (0) falls outside, and so does an unknown
/// 4. A new role must respect both the numbers and that range.
/// </summary>
public enum TeamMemberRole { REQUESTED, MEMBER, COLEADER, LEADER }

/// <summary>Whether a value is added to a stat or replaces it.</summary>
public enum StatOp { Incr, Set }

/// <summary>
/// Exchanges the operation as a word. Json.NET would otherwise write an enum as its number.
/// </summary>
public sealed class StatOpJsonConverter : JsonConverter<StatOp>
{
    /// <summary>
    /// A value outside the enum, such as (StatOp)2, throws, so no unknown operation is written.
    /// </summary>
    public override void WriteJson(JsonWriter writer, StatOp value, JsonSerializer serializer) => writer.WriteValue(value switch
    {
        StatOp.Set => "set",
        StatOp.Incr => "incr",
        _ => throw new ArgumentOutOfRangeException(nameof(value)),
    });

    /// <summary>
    /// Just the exact text "set" gives Set; null, other words and other casing are read as Incr.
    /// </summary>
    public override StatOp ReadJson(JsonReader reader, Type objectType, StatOp existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        reader.Value is "set" ? StatOp.Set : StatOp.Incr;
}

/// <summary>
/// Also the reply type of calls that return a plain Task, where its content is not handed on.
/// </summary>
public sealed class TeamResponse
{
    [JsonProperty("badge")] public int Badge;
    [JsonProperty("capacity")] public int Capacity;
    [JsonProperty("description")] public string? Description;
    [JsonProperty("name")] public string? Name;
    [JsonProperty("required_level")] public int RequiredLevel;
    [JsonProperty("server_id")] public int ServerId;
    [JsonProperty("size")] public int Size;
    [JsonProperty("team_id")] public string? TeamId;
    /// <summary>
    /// Pending requests are listed here beside the members; the role tells them apart.
    /// </summary>
    [JsonProperty("team_members")] public TeamMemberResponse[]? TeamMembers;
    [JsonProperty("team_type")] public int TeamType;
    [JsonProperty("online_count")] public int OnlineCount;
    [JsonProperty("country")] public string? Country;
    [JsonProperty("team_stat")] public TeamStat? TeamStat;
}

/// <summary>
/// Being a List, it is read from a bare JSON array and not from an object with a named field. The
/// other list responses work the same way.
/// </summary>
public sealed class TeamsListResponse : List<TeamResponse>;

public sealed class TeamMemberResponse
{
    [JsonProperty("helps")] public int Helps;
    /// <summary>
    /// Needed by TeamMember.FromServerModel, which throws an ArgumentException when it is null.
    /// </summary>
    [JsonProperty("player_info")] public PlayerInfo? PlayerInfo;
    [JsonProperty("role")] public int Role;
    [JsonProperty("score")] public int Score;
    [JsonProperty("score_2")] public int Score2;
    [JsonProperty("social_id")] public string? SocialId;
    [JsonProperty("team_id")] public string? TeamId;
    /// <summary>
    /// Not the status a TeamMember shows: that one is copied from PlayerInfo.
    /// </summary>
    [JsonProperty("status")] public int Status;
    [JsonProperty("stats")] public MemberStat?[]? Stats;
}

public sealed class PlayerInfo
{
    [JsonProperty("player_name")] public string? PlayerName;
    [JsonProperty("profile_picture")] public string? ProfilePicture;
    [JsonProperty("status")] public int Status;
    [JsonProperty("badge")] public int Badge;
    [JsonProperty("country")] public string? Country;
    [JsonProperty("level")] public long Level;
    [JsonProperty("is_online")] public bool IsOnline;
    [JsonProperty("last_seen")] public long LastSeen;
}

public sealed class MemberStat
{
    [JsonProperty("name")] public string? Name;
    [JsonProperty("stat_meta_id")] public string? StatMetaId;
    [JsonProperty("schedule_id")] public long ScheduleId;
    [JsonProperty("value")] public long Value;

    /// <summary>
    /// Returns the first match and skips null entries. The check up front matters: without it a
    /// null id would equal the missing id of an incomplete record and return that as a hit.
    /// </summary>
    public static MemberStat? Find(IEnumerable<MemberStat?>? stats, string? statMetaId) =>
        string.IsNullOrEmpty(statMetaId) ? null : stats?.FirstOrDefault(s => s?.StatMetaId == statMetaId);
}

public sealed class TeamStat
{
    [JsonProperty("previous_stats")] public Objective?[]? PreviousObjectives;
    /// <summary>
    /// Team.GetStat searches this array and not the previous one, so an objective that is found
    /// only there counts as missing, with value 0.
    /// </summary>
    [JsonProperty("current_stats")] public Objective?[]? CurrentObjectives;
}

public sealed class Objective
{
    [JsonProperty("id")] public string? Id;
    [JsonProperty("name")] public string? Name;
    [JsonProperty("description")] public string? Description;
    [JsonProperty("value")] public long Value;
    [JsonProperty("goal")] public long Goal;
    [JsonProperty("end_date")] public long EndDate;
}

public sealed class JoinRequestsResponse : List<TeamMemberResponse>;

public sealed class PlayerJoinRequestsResponse : List<TeamMemberResponse>;

/// <summary>
/// Holds what team and player rankings share; Json.NET fills inherited fields too, so each subclass
/// adds just its owner.
/// </summary>
public abstract class TopStatEntry
{
    [JsonProperty("name")] public string? Name;
    [JsonProperty("stat_meta_id")] public string? StatMetaId;
    [JsonProperty("schedule_id")] public long ScheduleId;
    [JsonProperty("dimension")] public string? Dimension;
    [JsonProperty("value")] public long Value;
}

public sealed class TeamTopStatEntry : TopStatEntry
{
    [JsonProperty("team")] public TeamResponse? Team;
}

public sealed class PlayerTopStatEntry : TopStatEntry
{
    [JsonProperty("player")] public Player? Player;
}

public sealed class TeamTopStatResponse : List<TeamTopStatEntry>;

public sealed class PlayerTopStatResponse : List<PlayerTopStatEntry>;

/// <summary>
/// TeamManager hands out a blank one after a failed request, with Id 0 and both arrays null, so
/// check the arrays before looping.
/// </summary>
public sealed class TeamCoopEventResponse
{
    [JsonProperty("id")] public int Id;
    [JsonProperty("name")] public string? Name;
    [JsonProperty("description")] public string? Description;
    [JsonProperty("total_score")] public long TotalScore;
    [JsonProperty("end_date")] public long EndDate;
    [JsonProperty("members")] public TeamCoopEventMember[]? Members;
    [JsonProperty("rewards")] public TeamCoopEventReward[]? Rewards;
    [JsonProperty("schedule_id")] public int ScheduleId;
}

public sealed class TeamCoopEventMember
{
    [JsonProperty("social_id")] public string? SocialId;
    [JsonProperty("score")] public int Score;
    [JsonProperty("player_info")] public PlayerInfo? PlayerInfo;
}

public sealed class TeamCoopEventReward
{
    [JsonProperty("reward_id")] public int RewardId;
    [JsonProperty("goal")] public long Goal;
    [JsonProperty("claimed")] public bool Claimed;
}

public sealed class TeamWarStateResponse
{
    [JsonProperty("state")] public WarState? State;
}

public sealed class WarState
{
    /// <summary>
    /// Kept as the server's text; EndDateUtc does the parsing.
    /// </summary>
    [JsonProperty("end_date")] public string? EndDate;
    [JsonProperty("phase_1_start_date")] public string? Phase1StartDate;
    [JsonProperty("my_team_id")] public string? MyTeamId;
    [JsonProperty("enemy_team_id")] public string? EnemyTeamId;
    [JsonProperty("phases")] public WarPhase[]? Phases;
    [JsonProperty("outcome")] public string? Outcome;

    /// <summary>
    /// Parsed anew at each read and kept out of the JSON, as it merely repeats EndDate. Text
    /// without an offset is taken as UTC, and 12:00 at +02:00 becomes 10:00. Missing or unreadable
    /// text gives DateTime.MinValue, which looks like a date long past.
    /// </summary>
    [JsonIgnore] public DateTime EndDateUtc => ParseUtc(EndDate);
    [JsonIgnore] public DateTime StartDateUtc => ParseUtc(Phase1StartDate);
    /// <summary>
    /// Null, "" and "unfinished" mean that the war goes on; any other outcome ends it. The
    /// comparison is case-sensitive.
    /// </summary>
    [JsonIgnore] public bool IsFinished => !string.IsNullOrEmpty(Outcome) && Outcome != "unfinished";

    /// <summary>The earliest date when the text is none.</summary>
    public static DateTime ParseUtc(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date) ? date : default;
}

public sealed class WarPhase
{
    [JsonProperty("phase")] public int Phase;
    [JsonProperty("phase_ends_at")] public string? PhaseEndsAt;
    [JsonProperty("mine")] public WarTeamPhase? Mine;
    [JsonProperty("enemy")] public WarTeamPhase? Enemy;
}

public sealed class WarTeamPhase
{
    [JsonProperty("team_id")] public string? TeamId;
    [JsonProperty("phase_score")] public long PhaseScore;
    [JsonProperty("mvp_social_id")] public string? MvpSocialId;
}

/// <summary>
/// Serves both the ranking of a whole war and that of a single phase.
/// </summary>
public sealed class TeamWarRankingResponse
{
    [JsonProperty("ranking")] public WarRanking? Ranking;
}

public sealed class WarRanking
{
    [JsonProperty("board")] public WarRankingEntry[]? Board;
}

/// <summary>
/// A place on the board belongs to a player, named by social id, and not to a team.
/// </summary>
public sealed class WarRankingEntry
{
    [JsonProperty("social_id")] public string? SocialId;
    [JsonProperty("score")] public long Score;
}
