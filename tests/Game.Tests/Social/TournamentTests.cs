/*
 * Checks that the game's tournaments and waiting scores stay in step with a server it polls. Offer
 * sets the list that polls receive, WaitForPoll moves the game's clock and waits until the
 * questions that follow are answered, and the tests then look at TournamentManager, the stored
 * scores and the requests the server has logged. Late and Refusing wrap Web.Transport to hold back
 * or replace single answers. The constructor calls Init, and after a Restart a test has to call it
 * again before StartTournaments.
 */
using OrvantaSocial;

namespace Korvane.Tests.Online;

public sealed class TournamentTests : OnlineTest
{
    /// <summary>
    /// At the server time of 1000 that Offer uses by default, this one has 100 seconds left.
    /// </summary>
    private const string Running = """{"id":7,"schedule_id":3,"start_date":0,"end_date":1100,"state":1}""";

    public TournamentTests() => _game.Init();

    /// <summary>
    /// The list and its server time stay the same for every poll until the next call of Offer.
    /// </summary>
    private void Offer(string tournaments, long serverTime = 1000) =>
        _server.Answers["/tournament/all"] = (200, $$"""{"server_time":{{serverTime}},"tournaments":[{{tournaments}}]}""");

    private void WaitForPoll(float seconds)
    {
        // Counted before the clock moves. If it were counted afterwards, the poll could be in the
        // number already and the wait below would ask for one more.
        var before = _server.To("/tournament/all").Count;
        _game.Pass(seconds);
        _game.Until(() => _server.To("/tournament/all").Count > before);
        // After a changed list the game asks for results, then for its own tournaments. Three questions take as long, however slow the machine is.
        for (var answers = 0; answers < 3; answers++) _game.Ask(static (done, _) => TournamentManager.IsOnline(_ => done()));
        _game.Settle();
    }

    [Fact]
    public void A_tournament_stays_the_same_object_through_its_schedules()
    {
        Offer(Running);
        _game.StartTournaments();
        _game.Until(() => _server.To("/tournament/all").Count == 2); // it polls at once
        var tournament = TournamentManager.GetTournamentById(7)!;
        Assert.Equal("done", _game.JoinTournament());
        _game.Until(() => _server.To("/tournament/get_board").Count > 0);
        Assert.Equal(100, tournament.GetRemainingSeconds());
        // The remaining time runs on the game's own clock between polls: 1100 - 1000 = 100, and 96
        // after four seconds.
        _game.Pass(4f);
        Assert.Equal(96, tournament.GetRemainingSeconds());

        var updates = 0;
        TournamentManager.OnTournamentsUpdated += () => updates++;
        Offer("""{"id":7,"schedule_id":4,"start_date":1200,"end_date":1300,"state":0}""");
        WaitForPoll(30f);
        Assert.Same(tournament, Assert.Single(TournamentManager.GetTournaments()!));
        // The next schedule moves into the existing object. The join belonged to schedule 3 and is
        // gone, and the change is announced once.
        Assert.Equal((false, 4, 1), (tournament.HasJoined, tournament.TournamentData.scheduleID, updates));
        Assert.Equal("Cannot add score to this tournament.", _game.AddTournamentScore(5));

        Offer("");
        WaitForPoll(30f);
        Assert.Empty(TournamentManager.GetTournaments()!);
        // The tournament has left the list, but whoever still holds the object must see it as
        // completed with no time left.
        Assert.Equal((TournamentState.Completed, 0), (tournament.TournamentData.tournamentState, tournament.GetRemainingSeconds()));
    }

    [Fact]
    public void The_next_schedule_is_announced_while_the_last_one_runs()
    {
        const string next = """{"id":7,"schedule_id":4,"start_date":1200,"end_date":1300,"state":0}""";
        Offer(Running);
        _game.StartTournaments();
        Assert.Equal("done", _game.JoinTournament());
        var running = TournamentManager.GetTournamentById(7)!;

        Offer(Running + "," + next);
        WaitForPoll(30f);
        // Both entries have id 7, so a tournament in the list is told apart by id and schedule
        // together.
        Assert.Equal([3, 4], TournamentManager.GetTournaments()!.Select(static t => t.TournamentData.scheduleID));
        Assert.Same(running, TournamentManager.GetTournaments()![0]);
        // The announcement must not cost the running schedule its join, or this score would be
        // turned down.
        Assert.Equal("done", _game.AddTournamentScore(5));
        var asked = _server.To("/tournament/mine").Count;
        WaitForPoll(30f);
        Assert.Equal(asked, _server.To("/tournament/mine").Count); // nothing has changed

        var announced = TournamentManager.GetTournaments()![1];
        Offer(next);
        WaitForPoll(30f);
        // The next schedule already has its own object here, so that one stays and the finished
        // one is only marked completed. In the test above nothing had been announced, and the old
        // object took over the new schedule.
        Assert.Same(announced, Assert.Single(TournamentManager.GetTournaments()!));
        Assert.Equal(TournamentState.Completed, running.TournamentData.tournamentState);
    }

    [Theory]
    [InlineData("/tournament/mine")]
    [InlineData("/tournament/result")]
    public void A_join_outlives_a_list_that_was_asked_for_before_it(string slow)
    {
        Offer(Running);
        _game.StartTournaments();
        // Kept so that it can be put back before the join. Only what is sent in between passes
        // through Late.
        var network = Web.Transport;
        var late = new Late(network, slow);
        Web.Transport = late;
        // The extra tournament makes the list differ from the last one, which sets off the
        // questions for results and for the player's own tournaments. One of the two is held back.
        Offer(Running + """,{"id":8,"schedule_id":1,"start_date":1200,"end_date":1300,"state":0}""");
        WaitForPoll(30f);
        // The server has answered by now, so the held answer knows nothing of the join that
        // follows.
        _game.Until(() => late.HasAnswer);
        Web.Transport = network;
        Assert.Equal("done", _game.JoinTournament());
        _game.Settle();
        // The outdated answer arrives after the join. The new list must be taken over without
        // losing it.
        late.Release.SetResult();
        _game.Until(static () => TournamentManager.GetTournaments()!.Count == 2);
        Assert.True(_game.HasJoinedTournament());
    }

    /// <summary>Keeps the answer to one path back.</summary>
    private sealed class Late(IWebTransport network, string path) : IWebTransport
    {
        public TaskCompletionSource Release { get; } = new();
        /// <summary>
        /// Volatile because the answer may arrive on another thread than the one that waits for
        /// this flag.
        /// </summary>
        public volatile bool HasAnswer;

        public async Task<WebAnswer> Send(WebRequest request, CancellationToken stopped)
        {
            // The request goes out first and only its answer is kept back, so the server has
            // already dealt with it. Once Release is completed, later requests to the path pass
            // without waiting.
            var answer = await network.Send(request, stopped);
            if (!request.Url.EndsWith(path)) return answer;
            HasAnswer = true;
            await Release.Task;
            return answer;
        }
    }

    /// <summary>
    /// The two times enclose the next poll: none by the first, one by the second. At server time
    /// 1070 there are 30 seconds left and the poll comes after 4 to 6 seconds; at 1069 there are 31
    /// left and it takes 29 to 31. At 1100 nothing is left to follow and the long interval applies
    /// again.
    /// </summary>
    [Theory]
    [InlineData(1070, 4f, 6f)] // the last thirty seconds are followed closely
    [InlineData(1069, 29f, 31f)]
    [InlineData(1100, 29f, 31f)] // over already
    public void The_end_is_followed_closely(long serverTime, float noPollAfter, float pollAfter)
    {
        Offer(Running, serverTime);
        _game.StartTournaments();
        _game.Until(() => _server.To("/tournament/all").Count == 2); // it polls at once
        _game.Pass(noPollAfter);
        _game.Ask(static (done, _) => TournamentManager.IsOnline(_ => done())); // whatever was sent before it has arrived, too
        Assert.Equal(2, _server.To("/tournament/all").Count);
        WaitForPoll(pollAfter - noPollAfter);
    }

    [Fact]
    public void A_score_made_during_the_upload_is_delivered_by_the_next()
    {
        TournamentDataStore.SaveOfflineScore(7, 3, 5);
        TournamentDataStore.SaveOfflineScore(7, 3, 6);
        _server.Answers["/tournament/scores"] = (200, "{}");
        // Both uploads are asked for and the 8 is saved in one go, so that score is stored while
        // the first upload is still under way.
        _game.Begin(() =>
        {
            TournamentRepository.SyncOfflineScores(7, 3);
            TournamentRepository.SyncOfflineScores(7, 3); // one upload is enough
            TournamentDataStore.SaveOfflineScore(7, 3, 8);
            return true;
        });
        // The 5 and the 6 have been delivered and removed; the 8 was not part of that upload and
        // must still wait.
        _game.Until(() => _game.WaitingScores() == 1);
        TournamentRepository.SyncOfflineScores(7, 3);
        _game.Until(() => _game.WaitingScores() == 0);
        // Three calls lead to two uploads, because the second call came while the first was still
        // busy.
        Assert.Equal(["5,6", "8"],
            _server.To("/tournament/scores").Select(static r => string.Join(",", r.Body["player_scores"]!.Select(static s => (int)s["score"]!))));
        Assert.All(_server.To("/tournament/scores")[0].Body["player_scores"]!, static s => Assert.False((bool)s["online"]!));
        // Once all scores are delivered, no key of the index may have a stored value left.
        Assert.Empty(TournamentDataStore.GetAllKeysFromIndex().FindAll(ServicePrefs.Has));
    }

    /// <summary>
    /// One score waits already and another is added. After a 500 or code 4001 both wait and the
    /// caller is told "done". With 4004, as an error code or as the status itself, the caller hears
    /// that the tournament has ended and both scores are dropped, the older one too.
    /// </summary>
    [Theory]
    [InlineData(500, "", "done", 2)]
    [InlineData(409, """{"error_code":4001}""", "done", 2)]
    [InlineData(409, """{"error_code":4004}""", "Tournament has ended", 0)]
    [InlineData(4004, "", "Tournament has ended", 0)]
    public void Scores_wait_for_a_sick_server_but_not_for_one_that_closed_the_tournament(int status, string body, string told, int waiting)
    {
        Web.Transport = new Refusing(Web.Transport, new WebAnswer(status, body));
        TournamentDataStore.SaveOfflineScore(7, 3, 5);
        Assert.Equal(told, _game.Ask((done, failed) => TournamentRepository.AddScore(7, 3, 6, _ => done(), failed)));
        Assert.Equal(waiting, _game.WaitingScores());
    }

    [Fact]
    public void A_score_that_the_server_has_taken_does_not_wait_for_it_when_its_caller_fails()
    {
        _server.Answers["/tournament/score"] = (200, """{"added_score":6}""");
        var calls = 0;
        _game.Begin(() =>
        {
            TournamentRepository.AddScore(7, 3, 6, _ =>
            {
                calls++;
                throw new InvalidOperationException();
            }, _ => calls++);
            return true;
        });
        _game.Until(() => calls > 0);
        // One call means that the failure callback was not run after the success callback threw.
        // None waiting means that the accepted score will not be sent a second time.
        Assert.Equal((1, 0), (calls, _game.WaitingScores()));
    }

    private sealed class Refusing(IWebTransport network, WebAnswer refusal) : IWebTransport
    {
        /// <summary>
        /// The match is on the end of the address, so "/tournament/scores", the upload of waiting
        /// scores, still reaches the server.
        /// </summary>
        public Task<WebAnswer> Send(WebRequest request, CancellationToken stopped) =>
            request.Url.EndsWith("/score") ? Task.FromResult(refusal) : network.Send(request, stopped);
    }

    [Fact]
    public void A_list_with_a_hole_is_no_answer()
    {
        Offer(Running);
        _game.StartTournaments();
        // A null among the players on the board must stop neither the join nor the score.
        _server.Answers["/tournament/get_board"] = (200, """{"board_players":[null]}""");
        Assert.Equal("done", _game.JoinTournament());
        Assert.Equal("done", _game.AddTournamentScore(5));
        Offer("null," + Running);
        _game.Restart(); // what was kept of it must not hurt either
        _game.Init();
        _game.StartTournaments();
        Assert.Equal(7, Assert.Single(TournamentManager.GetTournaments()!).TournamentId);
    }

    [Fact]
    public void Spoilt_stores_read_as_empty()
    {
        ServicePrefs.Set("OfflineScores_Tournament_7_3", "[{");
        ServicePrefs.Set("TournamentResponseStoreKey", "null");
        // The first key has no number for its tournament and the second has no schedule, so only
        // the third can be read as (7, 3). It stays valid although the scores stored under it are
        // broken JSON.
        TournamentDataStore.SaveKeyIndex(["OfflineScores_Tournament_x_1", "OfflineScores_Tournament_5", "OfflineScores_Tournament_7_3"]);
        Assert.Empty(TournamentDataStore.GetOfflineScores(7, 3));
        Assert.Equal([(7, 3)], TournamentDataStore.GetAllOfflineScoreTournaments());
        Assert.Equal(["OfflineScores_Tournament_7_3"], TournamentDataStore.GetAllKeysFromIndex());
        // With the request cut, the list can only come from the store, whose "null" must read as
        // an empty list.
        _server.Troubles["/tournament/all"] = SocialServer.Trouble.Cut;
        _game.StartTournaments();
        Assert.Empty(TournamentManager.GetTournaments()!);
    }
}
