/*
 * Holds the bodies of the tournament requests and answers, as Json.NET writes and reads them.
 * Requests about one tournament derive from BaseTournamentRequest, which adds the two ids to the
 * common data, while the list requests use GeneralTournamentRequest. The keys in the JsonProperty
 * attributes are the contract with the server; the C# names beside them may differ from it. There
 * is hardly any logic: a few setters and initialisers translate between the form of the JSON and
 * the form the game uses.
 */
using Newtonsoft.Json;

namespace OrvantaSocial;

// A tournament is known by its id and its schedule id together: the same one comes back under a new schedule.
// All times are Unix seconds.

public enum TournamentState { Pending, Running, Completed }

public sealed class TournamentData
{
    [JsonProperty("id")] public int tournamentID;
    [JsonProperty("schedule_id")] public int scheduleID;
    [JsonProperty("start_date")] public long startDateUnix;
    [JsonProperty("end_date")] public long endDateUnix;
    /// <summary>
    /// Json.NET reads an enum from its number or its name. As a number, 0 is Pending, 1 Running and
    /// 2 Completed, so a new order of the enum would change what an answer means. A missing key
    /// leaves Pending.
    /// </summary>
    [JsonProperty("state")] public TournamentState tournamentState;
}

/// <summary>
/// Read and written under different keys. An answer with id 7 and schedule_id 3 sets tournamentId
/// to 7 through the setter below; written out again, the 7 stands under tournament_id, since a
/// property without a getter is not written. Both keys must stay readable for a written copy to
/// load again.
/// </summary>
public sealed class TournamentAndScheduleId
{
    [JsonProperty("tournament_id")] public int tournamentId;
    [JsonProperty("schedule_id")] public int scheduleId;

    /// <summary>Answers name the tournament so.</summary>
    [JsonProperty("id")] public int id { set => tournamentId = value; }
}

public sealed class TournamentsResponse
{
    [JsonProperty("server_time")] public long serverTime;
    /// <summary>
    /// Stays empty when the key is missing, but an explicit null in the JSON replaces the list with
    /// null. Readers of a fresh answer have to check for it.
    /// </summary>
    [JsonProperty("tournaments")] public List<TournamentData> tournaments = [];
}

public sealed class MyTournamentsResponse
{
    [JsonProperty("tournaments")] public List<TournamentAndScheduleId> myTournamentIds = [];
}

public sealed class MyTournamentResultsResponse
{
    [JsonProperty("tournaments")] public List<TournamentData> myTournamentResults = [];
}

/// <summary>The requests for lists: without a request id, and with the user's id where the others name the device's.</summary>
public sealed class GeneralTournamentRequest : BaseData
{
    [JsonProperty("orvanta_id")] public string? orvantaId;

    public GeneralTournamentRequest()
    {
        // Must come before user_id is copied, or orvantaId would take the value from before the
        // base data was filled. The current session is used without a null check, so one must
        // exist by now.
        FillBaseData(OrvantaCore.GetCurrentSession().start_time);
        orvantaId = user_id;
    }
}

public class BaseTournamentRequest(int tournamentId, int scheduleId) : SocialBaseData
{
    /// <summary>
    /// The right-hand side is the constructor parameter, not the field of the same name. What is
    /// sent is the field, so a later change to it shows in the JSON.
    /// </summary>
    [JsonProperty("tournament_id")] public int tournamentId = tournamentId;
    [JsonProperty("schedule_id")] public int scheduleID = scheduleId;
}

public sealed class TournamentRequest(int tournamentId, int scheduleId) : BaseTournamentRequest(tournamentId, scheduleId);

public sealed class TournamentJoinRequest(int tournamentId, int scheduleId, int segmentId) : BaseTournamentRequest(tournamentId, scheduleId)
{
    [JsonProperty("segment_id")] public int SegmentId = segmentId;
}

public sealed class TournamentAddScoreRequest(int tournamentId, int scheduleId, int scoreToAdd) : BaseTournamentRequest(tournamentId, scheduleId)
{
    [JsonProperty("score")] public int score = scoreToAdd;
    /// <summary>
    /// A score sent alone is marked as made online. If it has to wait on the device instead, it
    /// goes out later as a PlayerScore with online false.
    /// </summary>
    [JsonProperty("online")] public bool Online = true;
}

/// <summary>Scores that were made while the server could not be reached.</summary>
public sealed class TournamentAddScoresRequest(int tournamentId, int scheduleId, List<PlayerScore> scores) : BaseTournamentRequest(tournamentId, scheduleId)
{
    /// <summary>
    /// Keeps the caller's list itself, not a copy. It must not change until the request has been
    /// written.
    /// </summary>
    [JsonProperty("player_scores")] public List<PlayerScore> PlayerScores = scores;
}

public sealed class TournamentAddMatchRequest(int tournamentId, int scheduleId, List<ScoreUpdate>? updates) : BaseTournamentRequest(tournamentId, scheduleId)
{
    /// <summary>
    /// Null becomes an empty list, so the body carries [] rather than null.
    /// </summary>
    [JsonProperty("score_updates")] public List<ScoreUpdate> ScoreUpdates = updates ?? [];
}

public sealed class TournamentListMatchesRequest(int tournamentId, int scheduleId) : BaseTournamentRequest(tournamentId, scheduleId);

public sealed class TournamentFinishRequest(int tournamentId, int scheduleId) : BaseTournamentRequest(tournamentId, scheduleId);

public sealed class TournamentRefreshRequest(int tournamentId, int scheduleId) : BaseTournamentRequest(tournamentId, scheduleId);

/// <summary>
/// Names several tournaments at once, so it holds a list of id pairs and does not derive from
/// BaseTournamentRequest, which has room for one pair.
/// </summary>
public sealed class TournamentStatesRequest
{
    [JsonProperty("tournament_schedule_ids")] public List<TournamentAndScheduleId> tournamentScheduleIds = [];
}

public sealed class PlayerScore(int score, long date, bool online)
{
    [JsonProperty("score")] public int Score = score;
    [JsonProperty("date")] public long Date = date;
    [JsonProperty("online")] public bool Online = online;
}

public sealed class ScoreUpdate(string socialId, int score)
{
    [JsonProperty("social_id")] public string SocialId = socialId;
    [JsonProperty("score")] public int Score = score;
}

public sealed class TournamentBoardResponse
{
    [JsonProperty("board_players")] public List<BoardPlayer> boardPlayers = [];
}

public sealed class TournamentJoinResponse
{
    [JsonProperty("board_players")] public List<BoardPlayer> boardPlayers = [];
}

public sealed class TournamentAddScoreResponse
{
    /// <summary>
    /// The points the server says it added. The repository passes them to its caller; for a score
    /// that is queued it passes the score itself.
    /// </summary>
    [JsonProperty("added_score")] public int addedScore;
}

public sealed class TournamentBulkAddScoresResponse
{
    [JsonProperty("added_score")] public int addedScore;
}

/// <summary>
/// Has no fields: that the success callback runs is the whole message.
/// </summary>
public sealed class TournamentFinishResponse;

public sealed class TournamentMatchItem
{
    [JsonProperty("game_id")] public int GameId;
    [JsonProperty("server_id")] public int ServerId;
    [JsonProperty("tournament_id")] public int TournamentId;
    [JsonProperty("schedule_id")] public int ScheduleId;
    [JsonProperty("metadata")] public string? Metadata;
    /// <summary>
    /// Null when the match came without the key, unlike the lists above that start out empty.
    /// </summary>
    [JsonProperty("score_updates")] public List<TournamentScoreUpdateWithInfo>? ScoreUpdates;
    /// <summary>
    /// Kept as text, where the other dates here are numbers; it has to be parsed before it can be
    /// compared with them.
    /// </summary>
    [JsonProperty("created_at")] public string? CreatedAt;
}

public sealed class TournamentScoreUpdateWithInfo
{
    [JsonProperty("score")] public int Score;
    [JsonProperty("social_id")] public string? SocialId;
    [JsonProperty("player_info")] public TournamentPlayerInfo? PlayerInfo;
}

public sealed class TournamentPlayerInfo
{
    [JsonProperty("player_name")] public string? PlayerName;
    [JsonProperty("profile_picture")] public string? ProfilePicture;
    [JsonProperty("status")] public int Status;
    [JsonProperty("badge")] public int Badge;
    [JsonProperty("country")] public string? Country;
    [JsonProperty("level")] public int Level;
}

public sealed class TournamentInitResponse
{
    /// <summary>
    /// Ignored by Json.NET, so that the key tournaments belongs to the private setter below alone.
    /// Two members claiming one key would make it throw.
    /// </summary>
    [JsonIgnore] public Tournament[]? tournaments;
    [JsonIgnore] public Tournament[]? playerTournaments;

    /// <summary>
    /// Json.NET calls this setter although it is private, because the attribute opts it in. The raw
    /// data is converted at once and not kept.
    /// </summary>
    [JsonProperty("tournaments")] private TournamentData[]? Offered { set => tournaments = Read(value); }
    [JsonProperty("player_tournaments")] private TournamentData[]? Joined { set => playerTournaments = Read(value); }

    /// <summary>
    /// Null stays null and an empty array stays empty, so a caller can tell a missing list from one
    /// without tournaments. Order and length are kept.
    /// </summary>
    private static Tournament[]? Read(TournamentData[]? data) => data is null ? null : Array.ConvertAll(data, static d => new Tournament(d));
}

// The server knows the following too; no operation needs them yet.

public sealed class TournamentStatesResponse
{
    [JsonProperty("tournament_states")] public List<StateInfo>? tournamentStates;
}

/// <summary>
/// Carries the same values as TournamentData, but here the tournament's id stands under
/// tournament_id instead of id, so the two types cannot replace each other.
/// </summary>
public sealed class StateInfo
{
    [JsonProperty("tournament_id")] public int tournamentId;
    [JsonProperty("schedule_id")] public int scheduleId;
    [JsonProperty("start_date")] public long startDateUnix;
    [JsonProperty("end_date")] public long endDateUnix;
    [JsonProperty("state")] public TournamentState tournamentState;
}

public class TournamentResponse
{
    [JsonProperty("score")] public int score;
    [JsonProperty("status")] public int status;
    [JsonProperty("social_id")] public string? socialId;
    [JsonProperty("player_name")] public string? playerName;
    [JsonProperty("profile_picture")] public string? profilePicture;
    [JsonProperty("team_id")] public string? teamId;
    [JsonProperty("team_name")] public string? teamName;
}

/// <summary>
/// Wraps the matches in an object, whereas TournamentOps.ListMatches expects the bare list as its
/// data.
/// </summary>
public sealed class TournamentListMatchesResponse
{
    [JsonProperty("matches")] public List<TournamentMatchItem>? Matches;
}

/// <summary>
/// As a record it compares by value: two entries with the same score, ids, date and online flag are
/// equal, even when they are separate objects.
/// </summary>
public sealed record CachedScoreEntry(int Score, int TournamentId, int ScheduleId, long Date, bool Online);
