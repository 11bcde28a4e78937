namespace OrvantaSocial;

/// <summary>Keeps the tournaments as the server has them: asks again and again, more often when one is about to end.</summary>
public sealed class TournamentManagerService
{
    // Without a pause the server would be asked in every frame.
    private readonly float _checkInterval = Math.Max(1f, RemoteConfig.GetInstance().GetFloat("tournament_update_interval", 30f));
    private readonly float _endingSoonInterval = Math.Max(1f, RemoteConfig.GetInstance().GetFloat("tournament_ending_soon_update_interval", 5f));

    private List<Tournament> _tournaments = [];
    private List<TournamentResult> _tournamentResults = [];
    private bool _isInitialized;
    private int _joins;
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
            TournamentRepository.GetMyTournamentResults(results => GetJoined(joined =>
            {
                UpdateTournaments(answer.tournaments);
                SetServerTime(answer.serverTime);
                if (joined.Count > 0)
                {
                    MarkJoined(joined);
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

    /// <summary>A join that ends while the list is on its way is not in it, so it is asked for again.</summary>
    private void GetJoined(Action<List<TournamentAndScheduleId>> then)
    {
        var joins = _joins;
        TournamentRepository.GetMyTournaments(mine =>
        {
            if (joins == _joins) then(mine.myTournamentIds);
            else GetJoined(then);
        });
    }

    private void SetServerTime(long serverTime)
    {
        _serverTime = serverTime;
        _lastServerTimeUpdateTime = Time.RealNow;
    }

    private bool HaveChanged(List<TournamentData> news) =>
        news.Count != _tournaments.Count || news.Exists(n => !_tournaments.Exists(t => AreEqual(t.TournamentData, n)));

    private static bool IsSame(TournamentData a, TournamentData b) => a.tournamentID == b.tournamentID && a.scheduleID == b.scheduleID;

    private static bool AreEqual(TournamentData a, TournamentData b) =>
        IsSame(a, b) && a.startDateUnix == b.startDateUnix && a.endDateUnix == b.endDateUnix && a.tournamentState == b.tournamentState;

    /// <summary>
    /// The next schedule may be announced while the last one still runs. Only a tournament whose own schedule has left the list
    /// goes on under another one.
    /// </summary>
    private void UpdateTournaments(List<TournamentData> news)
    {
        List<Tournament> left = [.. _tournaments];
        _tournaments = news.ConvertAll(data =>
        {
            var known = left.Find(t => IsSame(t.TournamentData, data)) ??
                left.Find(t => t.TournamentId == data.tournamentID && !news.Exists(n => IsSame(t.TournamentData, n)));
            if (known is null) return new Tournament(data);
            left.Remove(known);
            if (!IsSame(known.TournamentData, data)) known.HasJoined = false;
            known.TournamentData = data;
            return known;
        });
        foreach (var gone in left) gone.TournamentData.tournamentState = TournamentState.Completed; // whoever still holds it sees that it is over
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

    private void HandleTournamentJoined()
    {
        _joins++;
        GetJoined(joined =>
        {
            if (joined.Count > 0)
            {
                MarkJoined(joined);
                _tournaments.Find(static t => t.HasJoined)?.GetBoard(null);
            }
            OnTournamentsUpdated?.Invoke();
        });
    }

    private void HandleTournamentClaimed(int tournamentId, int scheduleId) => TournamentRepository.GetMyTournamentResults(results =>
    {
        UpdateResults(results.myTournamentResults);
        OnTournamentsUpdated?.Invoke();
    });
}
