/*
 * Reads and writes whole values through SocialJson, under fixed keys or keys built from a
 * tournament and schedule id. SaveOfflineScore appends to the queue of one such pair, and
 * RemoveOfflineScores takes out what was delivered. Building a queue's key also enters it in the
 * index, from which GetAllOfflineScoreTournaments gets the pairs back. Forget deletes a queue
 * together with its index entry.
 */
using System.Globalization;

namespace OrvantaSocial;

/// <summary>
/// Tournaments without a connection: the last good answers of the server, and the scores that could not be delivered yet.
/// An index lists the queues of scores, since the key-value store cannot.
/// </summary>
public static class TournamentDataStore
{
    /// <summary>
    /// The texts of these keys name data already stored on devices; after a change the old values
    /// would no longer be found.
    /// </summary>
    public const string TournamentResponseDataStoreKey = "TournamentResponseStoreKey";
    public const string MyTournamentsResponseDataStoreKey = "MyTournamentsResponseKey";
    public const string MyTournamentResultsDataStoreKey = "MyTournamentResultsResponseKey";
    public const string TournamentBoardResponseStoreKey = "TournamentBoardResponseKey";
    /// <summary>
    /// ParseTournamentKey strips this prefix and splits the rest at the underscore, so it has to
    /// change together with GetOfflineScoresKey.
    /// </summary>
    public const string OfflineScoresKeyPrefix = "OfflineScores_Tournament_";
    public const string OfflineScoresKeyIndex = "OfflineScores_KeyIndex";
    private const string LogFilter = "TOURNAMENT";

    /// <summary>The time is in Unix seconds.</summary>
    public sealed record OfflineScore(int Score, long Timestamp);

    /// <summary>
    /// Ids 7 and 3 give "TournamentBoardResponseKey-7-3", whatever the language of the device.
    /// </summary>
    public static string PrepareBoardPrefKey(int tournamentId, int scheduleId) =>
        string.Create(CultureInfo.InvariantCulture, $"{TournamentBoardResponseStoreKey}-{tournamentId}-{scheduleId}");

    public static void SetBoard(int tournamentId, int scheduleId, TournamentBoardResponse board) =>
        SocialJson.Write(PrepareBoardPrefKey(tournamentId, scheduleId), board);

    /// <summary>Joined just now, which the last answer of the server does not know yet.</summary>
    public static void AddMine(int tournamentId, int scheduleId)
    {
        var stored = SocialJson.Read<MyTournamentsResponse>(MyTournamentsResponseDataStoreKey) ?? new MyTournamentsResponse();
        // Added without looking for a duplicate; the service only asks whether a pair exists, so a
        // repeated one changes nothing there.
        stored.myTournamentIds.Add(new TournamentAndScheduleId { tournamentId = tournamentId, scheduleId = scheduleId });
        SocialJson.Write(MyTournamentsResponseDataStoreKey, stored);
    }

    /// <summary>Adds the score to those that wait for the server.</summary>
    public static void SaveOfflineScore(int tournamentId, int scheduleId, int score)
    {
        var scores = GetOfflineScores(tournamentId, scheduleId);
        scores.Add(new OfflineScore(score, new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds()));
        SocialJson.Write(GetOfflineScoresKey(tournamentId, scheduleId), scores);
    }

    /// <summary>
    /// A queue never written reads as empty, but asking for it already enters its key in the index.
    /// </summary>
    public static List<OfflineScore> GetOfflineScores(int tournamentId, int scheduleId) =>
        SocialJson.Read<List<OfflineScore>>(GetOfflineScoresKey(tournamentId, scheduleId)) ?? [];

    /// <summary>What was queued while these were on their way stays.</summary>
    public static void RemoveOfflineScores(int tournamentId, int scheduleId, List<OfflineScore> delivered)
    {
        var left = GetOfflineScores(tournamentId, scheduleId);
        // Records compare by value and Remove takes one match at a time. With 50, 50 and 80
        // queued, the first two in the same second, one delivered 50 leaves 50 and 80.
        foreach (var score in delivered) left.Remove(score);
        // An emptied queue is deleted, not written, or the index would go on listing it.
        if (left.Count > 0) SocialJson.Write(GetOfflineScoresKey(tournamentId, scheduleId), left);
        else DeleteOfflineScores(tournamentId, scheduleId);
    }

    public static void DeleteOfflineScores(int tournamentId, int scheduleId) => Forget(GetOfflineScoresKey(tournamentId, scheduleId));

    public static List<(int TournamentId, int ScheduleId)> GetAllOfflineScoreTournaments()
    {
        var found = new List<(int, int)>();
        // Forget rewrites the index during this loop, so the loop needs a list of its own.
        foreach (var key in GetAllKeysFromIndex())
        {
            // A key that cannot be read would turn up again at each call, so it is dropped along
            // with its value.
            if (ParseTournamentKey(key, out var tournamentId, out var scheduleId)) found.Add((tournamentId, scheduleId));
            else Forget(key);
        }
        return found;
    }

    public static void CleanupAllOfflineScores()
    {
        // The prefix check keeps a foreign key in a spoilt index from deleting some other setting.
        foreach (var key in GetAllKeysFromIndex())
            if (key.StartsWith(OfflineScoresKeyPrefix, StringComparison.Ordinal)) Forget(key);
        ServicePrefs.Save();
        OrvantaLog.Log(LogFilter, "Cleaned up all offline tournament scores");
    }

    /// <summary>Every use of a queue lists it, so that one missing from a spoilt index comes back.</summary>
    public static string GetOfflineScoresKey(int tournamentId, int scheduleId)
    {
        var key = string.Create(CultureInfo.InvariantCulture, $"{OfflineScoresKeyPrefix}{tournamentId}_{scheduleId}");
        AddKeyToIndex(key);
        return key;
    }

    public static void AddKeyToIndex(string key)
    {
        var keys = GetAllKeysFromIndex();
        // Written only when the key is new, since each use of a queue comes through here.
        if (!keys.Contains(key)) SaveKeyIndex([.. keys, key]);
    }

    public static void RemoveKeyFromIndex(string key)
    {
        var keys = GetAllKeysFromIndex();
        if (keys.Remove(key)) SaveKeyIndex(keys);
    }

    public static List<string> GetAllKeysFromIndex() => SocialJson.Read<List<string>>(OfflineScoresKeyIndex) ?? [];

    public static void SaveKeyIndex(List<string> keys)
    {
        SocialJson.Write(OfflineScoresKeyIndex, keys);
        ServicePrefs.Save();
    }

    /// <summary>
    /// "OfflineScores_Tournament_7_3" becomes "7_3" and gives 7 and 3. Anything but two parts is
    /// refused without a log entry, an unreadable number with one.
    /// </summary>
    public static bool ParseTournamentKey(string key, out int tournamentId, out int scheduleId)
    {
        // The ids count only when the result is true: if the second part fails, the first is
        // already set.
        tournamentId = scheduleId = 0;
        var ids = key.Replace(OfflineScoresKeyPrefix, "").Split('_');
        if (ids.Length != 2) return false;
        try
        {
            tournamentId = int.Parse(ids[0], CultureInfo.InvariantCulture);
            scheduleId = int.Parse(ids[1], CultureInfo.InvariantCulture);
            return true;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            OrvantaLog.LogError(LogFilter, $"Failed to parse tournament key: {key} + {error.Message}", false);
            return false;
        }
    }

    private static void Forget(string key)
    {
        // The value goes first: an interruption then leaves a listed key that reads as an empty
        // queue, not a value that nothing lists.
        ServicePrefs.Delete(key);
        RemoveKeyFromIndex(key);
    }
}
