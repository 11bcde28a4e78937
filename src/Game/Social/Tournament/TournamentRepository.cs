/*
 * Stands between the game and TournamentOps and hides failed connections where it can. Lists go
 * through GetList, which stores a good answer and falls back to the stored one otherwise. Scores
 * go through AddScore, which queues on the device what could not be delivered; SyncOfflineScores
 * later uploads that queue, and has to be called for it, as nothing here does so. Joining,
 * claiming and matches have no such fallback and report their errors. Uploading is the state
 * shared between calls: it holds the tournaments whose queue is on its way.
 */
using System.Collections;

namespace OrvantaSocial;

/// <summary>
/// Tournaments for those who need not know whether the server can be reached: lists come from the last good answer then,
/// and scores wait on this device until they can be delivered.
/// </summary>
public static class TournamentRepository
{
    private static readonly TournamentOps Ops = new();

    /// <summary>Two uploads of the same queue would count its scores twice.</summary>
    private static readonly HashSet<(int, int)> Uploading = [];

    /// <summary>
    /// A stored answer carries the server time of the day it was saved. It is replaced by the
    /// device's clock, so that start and end dates are not measured against an old moment.
    /// </summary>
    public static void GetTournaments(Action<TournamentsResponse> then) =>
        GetList(Ops.GetTournaments, TournamentDataStore.TournamentResponseDataStoreKey, static a => a.tournaments, then, static stored =>
            stored.serverTime = new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds());

    public static void GetMyTournaments(Action<MyTournamentsResponse> then) =>
        GetList(Ops.GetMyTournaments, TournamentDataStore.MyTournamentsResponseDataStoreKey, static a => a.myTournamentIds, then);

    public static void GetMyTournamentResults(Action<MyTournamentResultsResponse> then) =>
        GetList(Ops.GetMyTournamentResults, TournamentDataStore.MyTournamentResultsDataStoreKey, static a => a.myTournamentResults, then);

    /// <summary>
    /// The store key contains both ids, so the fallback of one board cannot show the players of
    /// another.
    /// </summary>
    public static void GetBoard(int tournamentId, int scheduleId, Action<TournamentBoardResponse> then) =>
        GetList<TournamentBoardResponse>((onResponse, onError) => Ops.GetBoard(tournamentId, scheduleId, onResponse, onError),
            TournamentDataStore.PrepareBoardPrefKey(tournamentId, scheduleId), static a => a.boardPlayers, then);

    public static void JoinTournament(int tournamentId, int scheduleId, int segmentId, Action<TournamentJoinResponse?> then, Action<string?> onError) =>
        Ops.JoinTournament(tournamentId, scheduleId, segmentId, answer =>
        {
            // Runs before the caller continues, so that the join is already noted on the device
            // then. It is done even when the answer is null, since a null answer is still a
            // success.
            TournamentDataStore.AddMine(tournamentId, scheduleId);
            then(answer);
        }, onError);

    public static void ClaimTournament(int tournamentId, int scheduleId, Action then, Action<string?> onError) =>
        Ops.ClaimTournament(tournamentId, scheduleId, _ => then(), onError);

    public static void AddMatch(int tournamentId, int scheduleId, List<ScoreUpdate>? updates, Action then, Action<string?> onError) =>
        Ops.AddMatch(tournamentId, scheduleId, updates, _ => then(), onError);

    public static void ListMatches(int tournamentId, int scheduleId, Action<List<TournamentMatchItem>> then, Action<string?> onError) =>
        Ops.ListMatches(tournamentId, scheduleId, matches => then(matches ?? []), onError);

    /// <summary>A score that cannot be delivered now counts as added: it waits for the server.</summary>
    public static void AddScore(int tournamentId, int scheduleId, int score, Action<int> then, Action<string?> onError)
    {
        // Calls then in nearly all outcomes: with the server's number on success, with the score
        // itself when it was queued. Offline, a score of 50 is saved and then receives 50. Only an
        // ended tournament leads to onError.
        Ops.AddScore(score, tournamentId, scheduleId, RemoteConfig.GetInstance().GetInt("tournament_add_score_timeout", 5), response =>
        {
            if (response.data is { } answer) then(answer.addedScore);
            else Queue();
        }, _ => Queue(), refusal =>
        {
            if (!HasEnded(refusal))
            {
                Queue();
                return;
            }
            // Earlier scores waiting for this tournament go too, as the server would refuse them
            // for the same reason.
            TournamentDataStore.DeleteOfflineScores(tournamentId, scheduleId);
            onError("Tournament has ended");
        });

        void Queue()
        {
            TournamentDataStore.SaveOfflineScore(tournamentId, scheduleId, score);
            then(score);
        }
    }

    /// <summary>Delivers the scores that wait on this device.</summary>
    public static void SyncOfflineScores(int tournamentId, int scheduleId)
    {
        var waiting = TournamentDataStore.GetOfflineScores(tournamentId, scheduleId);
        // Returns without a word when nothing waits or an upload is running; a later call has to
        // deliver what was added meanwhile.
        if (waiting.Count == 0 || Uploading.Contains((tournamentId, scheduleId))) return;
        var scores = waiting.ConvertAll(static s => new PlayerScore(s.Score, s.Timestamp, online: false));
        // Success removes by the list read at the start, not the whole queue. Errors and refusals
        // keep the scores for another try, unless the tournament has ended. Each of the three
        // callbacks must free the pair, or it could not be synced again.
        Ops.AddScores(tournamentId, scheduleId, scores, RemoteConfig.GetInstance().GetInt("tournament_add_scores_timeout", 5), _ =>
        {
            Uploading.Remove((tournamentId, scheduleId));
            TournamentDataStore.RemoveOfflineScores(tournamentId, scheduleId, waiting);
        }, error =>
        {
            Uploading.Remove((tournamentId, scheduleId));
            OrvantaLog.LogError("TOURNAMENT", $"Failed to sync scores for Tournament {tournamentId}: {error}", false);
        }, refusal =>
        {
            Uploading.Remove((tournamentId, scheduleId));
            if (HasEnded(refusal)) TournamentDataStore.DeleteOfflineScores(tournamentId, scheduleId);
        });
        Uploading.Add((tournamentId, scheduleId)); // the answer comes in a later frame
    }

    /// <summary>
    /// A callback that still comes after this does no harm to the set: removing a missing pair does
    /// nothing.
    /// </summary>
    internal static void Reset() => Uploading.Clear();

    /// <summary>HTTP knows no such status, so servers tell it in the body.</summary>
    private static bool HasEnded(WebAnswer refusal) =>
        refusal.Status is >= 4002 and <= 4005 || SocialUtils.GetTournamentErrorResponse(refusal).ErrorCode is >= 4002 and <= 4005;

    /// <summary>
    /// Calls then once for each callback of the request, never with null. The list function picks
    /// the list that has to be present and without null entries for an answer to count;
    /// readFromStore touches up stored answers only.
    /// </summary>
    private static void GetList<T>(Action<Action<T?>, Action<string?>> request, string storeKey, Func<T, IList?> list, Action<T> then,
        Action<T>? readFromStore = null) where T : class, new()
    {
        request(answer =>
        {
            // A list with a hole in it is no answer either; kept, it would fail at each later start.
            if (answer is null || list(answer) is not { } entries || entries.Contains(null))
            {
                GiveStored();
                return;
            }
            SocialJson.Write(storeKey, answer);
            then(answer);
        }, _ => GiveStored());

        void GiveStored()
        {
            // With nothing stored the caller gets a new T, whose list is empty, and so cannot tell
            // a first start offline from an empty answer.
            var stored = SocialJson.Read<T>(storeKey) ?? new T();
            readFromStore?.Invoke(stored);
            then(stored);
        }
    }
}
