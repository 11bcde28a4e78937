/*
 * Lets a player join, score in and look at one tournament, and claim the reward of a finished one.
 * Join, AddScore, AddMatch and Claim check the state first; requests then go to
 * TournamentRepository and answer through callbacks, which may be null. Ids and times are read
 * from TournamentData at each use, because TournamentManagerService replaces that object. The
 * static events tell the service of a join or claim, and it then asks for its lists again.
 */
namespace OrvantaSocial;

/// <summary>
/// A tournament the player can join and score in. It stays the same object while its id is offered, also under a new schedule.
/// </summary>
public sealed class Tournament(TournamentData tournamentData)
{
    public static event Action? OnTournamentJoined;

    public TournamentData TournamentData { get; internal set; } = tournamentData;
    /// <summary>
    /// Belongs to one schedule: the service clears it when this object moves on to another, and
    /// sets it again from the server's list.
    /// </summary>
    public bool HasJoined { get; internal set; }

    public int TournamentId => TournamentData.tournamentID;
    public long StartTime => TournamentData.startDateUnix;
    public long EndTime => TournamentData.endDateUnix;
    public bool IsRunning => TournamentData.tournamentState == TournamentState.Running;

    private int ScheduleId => TournamentData.scheduleID;

    public void Join(Action<List<BoardPlayer>>? then, Action<string?>? onError, int segmentId = 0)
    {
        if (!IsRunning)
        {
            onError?.Invoke("Tournament is not in a running state.");
            return;
        }
        TournamentRepository.JoinTournament(TournamentId, ScheduleId, segmentId, answer =>
        {
            // Set before the event, so that handlers already see the tournament as joined; the
            // caller's own callback comes last.
            HasJoined = true;
            OnTournamentJoined?.Invoke();
            then?.Invoke(answer?.boardPlayers ?? []);
        }, error => onError?.Invoke(error));
    }

    public void AddScore(int score, Action? then, Action<string?>? onError)
    {
        if (!HasJoined || !IsRunning)
        {
            onError?.Invoke("Cannot add score to this tournament.");
            // The queue for this schedule goes as well, since its scores could not be accepted
            // either.
            TournamentDataStore.DeleteOfflineScores(TournamentId, ScheduleId);
            return;
        }
        var (id, schedule) = (TournamentId, ScheduleId); // a new schedule may begin meanwhile
        TournamentRepository.AddScore(id, schedule, score, added => TournamentRepository.GetBoard(id, schedule, board =>
        {
            // Seen only when the stored board is read without a connection.
            var socialId = Social.Instance.GetPlayer().socialId;
            // Adds what the repository reports, not the score passed in: 120 on the board and 30
            // added give 150. Without an entry for the player the board stays as it is.
            foreach (var player in board.boardPlayers)
                if (player.socialId == socialId) player.score += added;
            TournamentDataStore.SetBoard(id, schedule, board);
            then?.Invoke();
        }), error => onError?.Invoke(error));
    }

    /// <summary>
    /// Has the same condition as AddScore, but a refusal leaves the queued scores alone.
    /// </summary>
    public void AddMatch(List<ScoreUpdate>? updates, Action? then, Action<string?>? onError)
    {
        if (HasJoined && IsRunning) TournamentRepository.AddMatch(TournamentId, ScheduleId, updates, () => then?.Invoke(), error => onError?.Invoke(error));
        else onError?.Invoke("Cannot add match to this tournament.");
    }

    public void ListMatches(Action<List<TournamentMatchItem>>? then, Action<string?>? onError) =>
        TournamentRepository.ListMatches(TournamentId, ScheduleId, matches => then?.Invoke(matches), error => onError?.Invoke(error));

    public void GetBoard(Action<List<BoardPlayer>>? then) =>
        TournamentRepository.GetBoard(TournamentId, ScheduleId, board => then?.Invoke(board.boardPlayers));

    /// <summary>Until it starts, or until it ends once it runs.</summary>
    public long GetRemainingSeconds()
    {
        var until = TournamentData.tournamentState switch
        {
            TournamentState.Pending => StartTime,
            TournamentState.Running => EndTime,
            _ => 0,
        };
        // Running with an end at 1000 and a server time of 940 gives 60; at 1010 the -10 becomes
        // 0. Other states start from 0 and so also end at 0.
        return Math.Max(0, until - TournamentManager.GetServerTime());
    }

    internal static void Reset() => OnTournamentJoined = null;
}

/// <summary>A finished tournament whose reward can be claimed.</summary>
public sealed class TournamentResult(TournamentData tournamentData)
{
    /// <summary>Tournament id and schedule id.</summary>
    public static event Action<int, int>? OnTournamentClaimed;

    public TournamentData TournamentData { get; internal set; } = tournamentData;
    public int TournamentId => TournamentData.tournamentID;

    public void GetBoard(Action<List<BoardPlayer>>? then) =>
        TournamentRepository.GetBoard(TournamentId, TournamentData.scheduleID, board => then?.Invoke(board.boardPlayers));

    public void Claim(Action? then, Action<string?>? onError)
    {
        if (TournamentData.tournamentState != TournamentState.Completed)
        {
            onError?.Invoke("Tournament is not completed.");
            return;
        }
        // Kept from before the request, so that the event names the schedule that was claimed even
        // if TournamentData is replaced meanwhile.
        var (id, schedule) = (TournamentId, TournamentData.scheduleID);
        TournamentRepository.ClaimTournament(id, schedule, () =>
        {
            // Here the caller hears first and the event follows, the reverse of Join.
            then?.Invoke();
            OnTournamentClaimed?.Invoke(id, schedule);
        }, error => onError?.Invoke(error));
    }

    internal static void Reset() => OnTournamentClaimed = null;
}
