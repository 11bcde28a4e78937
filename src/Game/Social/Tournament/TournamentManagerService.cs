namespace OrvantaSocial;

/// <summary>Keeps the tournaments as the server has them: asks again and again, more often when one is about to end.</summary>
public sealed class TournamentManagerService
{
    private readonly float _checkInterval = RemoteConfig.GetInstance().GetFloat("tournament_update_interval", 30f);
    private readonly float _endingSoonInterval = RemoteConfig.GetInstance().GetFloat("tournament_ending_soon_update_interval", 5f);

    private List<Tournament> _tournaments = [];
    private List<TournamentResult> _tournamentResults = [];
    private bool _isInitialized;
    private long _serverTime;
    private double _lastServerTimeUpdateTime;

    /// <summary>After each change of the lists but the first, and after each join and claim.</summary>
    public event Action? OnTournamentsUpdated;

    public TournamentManagerService()
    {
        Tournament.OnTournamentJoined += HandleTournamentJoined;
        TournamentResult.OnTournamentClaimed += HandleTournamentClaimed;
    }

    public void Init(Action? then) => FetchTournamentData(isFirst: true, () =>
    {
        _isInitialized = true;
        then?.Invoke();
        OrvantaCore.Instance?.StartRoutine(UpdateTournamentsRoutine());
    });

    public List<Tournament>? GetTournaments() => EnsureInitialized() ? _tournaments : null;

    public Tournament? GetTournamentById(int tournamentId) =>
        EnsureInitialized() ? _tournaments.Find(t => t.TournamentId == tournamentId) : null;

    /// <summary>The latest schedule when several have ended.</summary>
    public TournamentResult? GetTournamentResultById(int tournamentId) =>
        EnsureInitialized() ? _tournamentResults.Where(r => r.TournamentId == tournamentId).MaxBy(static r => r.TournamentData.scheduleID) : null;

    /// <summary>The server's clock in Unix seconds, going on since it was last heard.</summary>
    public long GetServerTime() => _serverTime + (long)(Time.RealNow - _lastServerTimeUpdateTime);

    public void IsOnline(Action<bool> then) => new TournamentOps().TournamentHealthCheck(then);

    private bool EnsureInitialized()
    {
        if (!_isInitialized) OrvantaLog.LogError("SocialTournament", "TournamentManager is not initialized.", false);
        return _isInitialized;
    }

    private IEnumerator<Wait> UpdateTournamentsRoutine()
    {
        while (_isInitialized)
        {
            FetchTournamentData(isFirst: false, null);
            yield return Wait.RealSeconds(GetUpdateInterval());
        }
    }

    private float GetUpdateInterval()
    {
        foreach (var tournament in _tournaments)
        {
            var left = tournament.EndTime - _serverTime;
            if (left > 0 && left <= _checkInterval) return _endingSoonInterval;
        }
        return _checkInterval;
    }

    private void FetchTournamentData(bool isFirst, Action? then) => TournamentRepository.GetTournaments(answer =>
    {
        if (HaveChanged(answer.tournaments))
        {
            TournamentRepository.GetMyTournaments(mine => TournamentRepository.GetMyTournamentResults(results =>
            {
                UpdateTournaments(answer.tournaments);
                SetServerTime(answer.serverTime);
                if (mine.myTournamentIds.Count > 0)
                {
                    MarkJoined(mine.myTournamentIds);
                    foreach (var tournament in _tournaments)
                        if (tournament.HasJoined) tournament.GetBoard(null); // keeps the stored board fresh
                }
                UpdateResults(results.myTournamentResults);
                if (!isFirst) OnTournamentsUpdated?.Invoke();
                then?.Invoke();
            }));
        }
        else
        {
            SetServerTime(answer.serverTime);
            then?.Invoke();
        }
        SyncOfflineScores();
    });

    private void SetServerTime(long serverTime)
    {
        _serverTime = serverTime;
        _lastServerTimeUpdateTime = Time.RealNow;
    }

    private bool HaveChanged(List<TournamentData> news) =>
        _tournaments.Exists(t => !news.Exists(n => n.tournamentID == t.TournamentId)) ||
        news.Exists(n => _tournaments.Find(t => t.TournamentId == n.tournamentID) is not { } known || !AreEqual(known.TournamentData, n));

    private static bool AreEqual(TournamentData a, TournamentData b) =>
        a.tournamentID == b.tournamentID && a.scheduleID == b.scheduleID && a.startDateUnix == b.startDateUnix &&
        a.endDateUnix == b.endDateUnix && a.tournamentState == b.tournamentState;

    private void UpdateTournaments(List<TournamentData> news)
    {
        foreach (var tournament in _tournaments)
            if (!news.Exists(n => n.tournamentID == tournament.TournamentId))
                tournament.TournamentData.tournamentState = TournamentState.Completed; // whoever still holds it sees that it is over

        _tournaments = news.ConvertAll(data =>
        {
            if (_tournaments.Find(t => t.TournamentId == data.tournamentID) is not { } known) return new Tournament(data);
            if (known.TournamentData.scheduleID != data.scheduleID) known.HasJoined = false;
            known.TournamentData = data;
            return known;
        });
    }

    private void MarkJoined(List<TournamentAndScheduleId> mine)
    {
        foreach (var tournament in _tournaments)
            tournament.HasJoined = mine.Exists(m => m.tournamentId == tournament.TournamentId && m.scheduleId == tournament.TournamentData.scheduleID);
    }

    private void UpdateResults(List<TournamentData> news) => _tournamentResults = news.ConvertAll(data =>
    {
        var known = _tournamentResults.Find(r => r.TournamentId == data.tournamentID && r.TournamentData.scheduleID == data.scheduleID);
        if (known is null) return new TournamentResult(data);
        known.TournamentData = data;
        return known;
    });

    /// <summary>Scores of a tournament that no longer runs are worth nothing any more.</summary>
    private static void SyncOfflineScores()
    {
        var stored = SocialJson.Read<TournamentsResponse>(TournamentDataStore.TournamentResponseDataStoreKey)?.tournaments ?? [];
        foreach (var (tournamentId, scheduleId) in TournamentDataStore.GetAllOfflineScoreTournaments())
        {
            if (stored.Exists(t => t.tournamentID == tournamentId && t.scheduleID == scheduleId && t.tournamentState == TournamentState.Running))
                TournamentRepository.SyncOfflineScores(tournamentId, scheduleId);
            else TournamentDataStore.DeleteOfflineScores(tournamentId, scheduleId);
        }
    }

    private void HandleTournamentJoined() => TournamentRepository.GetMyTournaments(mine =>
    {
        if (mine.myTournamentIds.Count > 0)
        {
            MarkJoined(mine.myTournamentIds);
            _tournaments.Find(static t => t.HasJoined)?.GetBoard(null);
        }
        OnTournamentsUpdated?.Invoke();
    });

    private void HandleTournamentClaimed(int tournamentId, int scheduleId) => TournamentRepository.GetMyTournamentResults(results =>
    {
        UpdateResults(results.myTournamentResults);
        OnTournamentsUpdated?.Invoke();
    });
}
