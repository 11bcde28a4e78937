/*
 * Holds a table of the operations of the social layer and runs one test over it, with further
 * tests for network trouble, timeouts, health checks and missing settings. A table entry names the
 * path, the expected members of the body, a canned answer and the texts that success and refusal
 * should end with. Row wraps awaited calls and Called wraps callbacks, so that both give a
 * Task<string>; End adds the text of an exception. To cover a new request, add an entry; the
 * common members are checked for it by AssertBody.
 */
using Newtonsoft.Json.Linq;
using OrvantaSocial;

namespace Korvane.Tests.Online;

/// <summary>Every request of the social layer, sent to a real server: where it goes, what it says, what becomes of the answer and of a refusal.</summary>
public sealed class RequestTests : OnlineTest
{
    /// <summary>
    /// Sent with status 409. Depending on the operation the caller sees it as "no", as "Error 7:
    /// no" or as "no (409, 7)".
    /// </summary>
    private const string Refusal = """{"error_code":7,"msg":"no"}""";
    /// <summary>
    /// The member "unknown" must be skipped by the reader, and the member's name has to be lifted
    /// out of player_info.
    /// </summary>
    private const string Team = """
        {"team_id":"7","name":"Arms","team_type":1,"unknown":{},"team_members":
        [{"social_id":"s-2","role":3,"player_info":{"player_name":"Ben"}}]}
        """;
    /// <summary>
    /// Serves both as a player and, through its team member, as the source of the team's id.
    /// </summary>
    private const string Me = """{"social_id":"s-ann","player_name":"Ann","team":{"team_id":"7"}}""";
    private const string Board = """{"board_players":[{"social_id":"s-2","score":4}]}""";

    /// <summary>What each request tells besides its own members.</summary>
    private const string Common = "platform idfa idfv bundle lang app_version build_number device_cpu_arch os_version sdk_version tessarn_version " +
        "device_model user_tag create_date session_id real_session_id real_time_since_start_up first_install_time install_time timezone_offset user_id " +
        "orvanta_id consent_status order mirror_data adid network_name campaign_name adgroup_name creative_name ua_cost locale";


    /// <param name="Own">The members of the request besides the common ones.</param>
    /// <param name="Result">What the caller makes of the answer.</param>
    /// <param name="Refused">What a refusal does to the caller; null where it ends silently.</param>
    private sealed record Operation(string Name, string Path, string Own, string Answer, string Result, string? Refused, Func<Task<string>> Call);

    /// <summary>
    /// For calls with a result: read picks one value from it, and null becomes "none", so that a
    /// missing object can be expected in the table. Exceptions pass through to End.
    /// </summary>
    private static Operation Row<T>(string name, string path, string own, string answer, Func<Task<T>> call, Func<T, object?> read, string result,
        string refused) =>
        new(name, path, own, answer, result, refused, async () => read(await call())?.ToString() ?? "none");

    /// <summary>
    /// For calls without a result, where reaching "done" is the whole answer.
    /// </summary>
    private static Operation Row(string name, string path, string own, string answer, Func<Task> call, string refused) =>
        new(name, path, own, answer, "done", refused, async () =>
        {
            await call();
            return "done";
        });

    /// <summary>For operations that call back instead of being awaited.</summary>
    private static Operation Called(string name, string path, string own, string answer, Action<Action<object?>, Action<string?>> start, string result,
        string? refused) =>
        new(name, path, own, answer, result, refused, () =>
        {
            // The first callback decides and a second is ignored. If neither comes, the task stays
            // open, which is what a null in Refused expects.
            var end = new TaskCompletionSource<string>();
            start(value => end.TrySetResult(value?.ToString() ?? "none"), error => end.TrySetResult("error: " + error));
            return end.Task;
        });

    private static readonly Operation[] Operations =
    [
        Called("player", "/player", "{}", Me, static (then, error) =>
            new SocialInternal().Init(new SocialConfig(OrvantaSocial.OrvantaEnvironment.Production), () => then("in"), error), "in", "error: no"),
        Called("save player", "/player/save", """{"player_name":"Ann","profile_picture":"","content":"hi","status":1,"badge":2,"level":3}""", Me,
            static (then, error) => OrvantaSocial.Social.Instance.UpdatePlayer(new Player { playerName = "Ann", profilePicture = "", content = "hi", status = 1,
                badge = 2, level = 3, country = "SE" },
                () => then(OrvantaSocial.Social.Instance.GetPlayer().socialId), error, error), "s-ann", "error: no"),
        Called("other player", "/player/s-2/detail", "{}", Me, static (then, error) =>
            OrvantaSocial.Social.Instance.GetPlayer("s-2", p => then(p!.playerName), error, error), "Ann", "error: no"),

        Row("my player", "/player", "{}", Me, TeamService.GetPlayerAsync, static p => p!.playerName, "Ann", "Failed to retrieve team information < no"),
        Row("my team's id", "/player", "{}", Me, TeamService.GetMyTeamIdAsync, static id => id, "7", ""),
        Row("suggested teams", "/team/suggest", """{"level":4}""", $"[{Team}]", static () => TeamService.GetTeamsAsync(""), static t => t.Single().Name, "Arms",
            "Failed to retrieve teams list < no"),
        Row("team search", "/team/search", """{"search":" "}""", "", static () => TeamService.GetTeamsAsync(" "), static t => t.Count, "0",
            "Failed to retrieve teams list < no"),
        Row("team", "/team/detail", """{"team_id":"7"}""", Team, static () => TeamService.GetTeamAsync("7"),
            static t => TeamService.FromTeamResponse(t!).GetTeamMembers().Single().name, "Ben", "Failed to retrieve team 7 < no"),
        Row("new team", "/team/create", """{"name":"Arms","description":"d","capacity":9,"required_level":2,"team_type":1,"badge":5}""", Team,
            static () => TeamService.CreateTeamAsync("Arms", 9, 2, TeamType.CLOSED, 5, "d"), static t => t!.TeamId, "7", "no (409, 7)"),
        Row("join team", "/team/join", """{"team_id":"7"}""", Team, static () => TeamService.JoinTeamAsync("7"), static t => t.Name, "Arms",
            "Failed to join team 7 < no"),
        Row("leave team", "/team/leave", "{}", Team, TeamService.LeaveTeamAsync, "Failed to leave team < no"),
        Row("change team", "/team/update", """{"name":"Arms","description":"d","capacity":9,"required_level":2,"team_type":1,"badge":5}""", Team,
            static () => TeamService.UpdateTeamAsync("Arms", 9, 2, 1, "d", 5), static t => t!.TeamId, "7", "no (409, 7)"),
        Row("promote", "/team/promote_member", """{"target_social_id":"s-2"}""", Team, static () => TeamService.PromoteMemberAsync("s-2"),
            "Failed to promote team member < no"),
        Row("demote", "/team/demote_member", """{"target_social_id":"s-2"}""", Team, static () => TeamService.DemoteMemberAsync("s-2"),
            "Failed to demote team member < no"),
        Row("kick", "/team/kick_member", """{"target_social_id":"s-2"}""", Team, static () => TeamService.KickMemberAsync("s-2"),
            "Failed to kick team member < no"),
        Row("join requests", "/team/join_requests", "{}", """[{"social_id":"s-2","player_info":{"player_name":"Ben"}}]""", TeamService.GetJoinRequestsAsync,
            static m => m.Single().name, "Ben", "Failed to get team join requests < no"),
        Row("my join requests", "/team/player_join_requests", "{}", """[{"team_id":"7"},{"team_id":"7"}]""", TeamService.GetPlayerJoinRequestsAsync,
            static t => string.Join(",", t), "7,7", "Failed to get team join requests < no"),
        Row("accept", "/team/accept", """{"target_social_id":"s-2"}""", "", static () => TeamService.AcceptJoinRequestAsync("s-2"),
            "Failed to accept join request < no"),
        Row("reject", "/team/reject", """{"target_social_id":"s-2"}""", "", static () => TeamService.RejectJoinRequestAsync("s-2"),
            "Failed to reject join request < no"),
        Row("objective", "/team/stat/increment", """{"incr_val":3,"stat_meta_id":"wins"}""", "", static () => TeamService.IncrementStatAsync(3, "wins"),
            "no (409, 7)"),
        Row("team stat", "/team/update_stat", """{"stat_meta_id":"wins","op":"set","val":5}""", "",
            static () => TeamService.UpdateTeamStatAsync("wins", StatOp.Set, 5), "no (409, 7)"),
        Row("player stat", "/player/update_stat", """{"stat_meta_id":"wins","op":"incr","val":5}""", "",
            static () => new Player().UpdateStatAsync("wins", StatOp.Incr, 5), "no (409, 7)"),
        Row("top teams", "/team/top_stat", """{"stat_meta_id":"wins","limit":10}""", """[{"value":5,"team":{"name":"Arms"}}]""",
            static () => TeamService.GetTeamTopStatAsync("wins", 10), static t => t.Single().Team!.Name, "Arms", "Failed to retrieve team top stat < no"),
        Row("top players", "/player/top_stat", """{"stat_meta_id":"wins","limit":10}""", "[]", static () => TeamService.GetPlayerTopStatAsync("wins", 10),
            static t => t.Count, "0", "Failed to retrieve player top stat < no"),
        Row("coop event", "/team_coop_event", """{"coop_event_id":2}""", """{"total_score":90}""", static () => TeamService.GetTeamCoopEventAsync(2),
            static e => e!.TotalScore, "90", "Failed to get team coop_event < no"),
        Row("coop score", "/team_coop_event/increment", """{"coop_event_id":2,"score":9}""", "", static () => TeamService.IncrementTeamCoopEventAsync(2, 9),
            "Failed to increment team coop_event < no"),
        Row("coop claim", "/team_coop_event/set_claimed", """{"coop_event_id":2,"reward_id":3,"schedule_id":4}""", "",
            static () => TeamService.SetTeamCoopEventClaimedAsync(2, 3, 4), "Failed to claim team Coop Eventreward < no"),
        Row("coop rewards", "/team_coop_event/check_rewards", "{}", "", TeamService.CheckTeamCoopEventRewardsAsync, static e => e, "none",
            "Failed to check team coop_event rewards < no"),
        Row("war", "/team_war/state", """{"team_war_id":"w"}""", """{"state":{"outcome":"won"}}""", static () => TeamService.GetWarStateAsync("w"),
            static w => w!.IsFinished, "True", "Failed to get team war state < no"),
        Row("war ranking", "/team_war/ranking", """{"team_war_id":"w","team_id":"7"}""", """{"ranking":{"board":[{"score":8}]}}""",
            static () => TeamService.GetWarRankingAsync("w", "7"), static r => r!.Board!.Single().Score, "8", "Failed to get team war ranking < no"),
        Row("war phase", "/team_war/phase_ranking", """{"team_war_id":"w","team_id":"7","phase":2}""", "",
            static () => TeamService.GetWarPhaseRankingAsync("w", 2, "7"), static r => r, "none", "Failed to get team war phase ranking < no"),
        Row("war score", "/team_war/add_score", """{"team_war_id":"w","score":8,"phase":2}""", "", static () => TeamService.AddWarScoreAsync("w", 8, 2),
            "Failed to add team war score < no"),

        Called("tournaments", "/tournament/all", "general", """{"server_time":9,"tournaments":[]}""",
            static (then, _) => TournamentRepository.GetTournaments(t => then(t.serverTime)), "9", "1937044800"),
        Called("my tournaments", "/tournament/mine", "general", """{"tournaments":[{"id":7,"schedule_id":3}]}""",
            static (then, _) => TournamentRepository.GetMyTournaments(t => then(t.myTournamentIds.FirstOrDefault()?.tournamentId)), "7", "none"),
        Called("results", "/tournament/result", "general", """{"tournaments":[{"id":7,"state":2}]}""", static (then, _) =>
            TournamentRepository.GetMyTournamentResults(t => then(t.myTournamentResults.FirstOrDefault()?.tournamentState)), "Completed", "none"),
        Called("tournament board", "/tournament/get_board", """{"tournament_id":7,"schedule_id":3}""", Board,
            static (then, _) => TournamentRepository.GetBoard(7, 3, b => then(b.boardPlayers.Count)), "1", "0"),
        Called("join tournament", "/tournament/join", """{"tournament_id":7,"schedule_id":3,"segment_id":2}""", Board,
            static (then, error) => TournamentRepository.JoinTournament(7, 3, 2, b => then(b!.boardPlayers.Count), error), "1", "error: Error 7: no"),
        Called("claim tournament", "/tournament/result/claim", """{"tournament_id":7,"schedule_id":3}""", "{}",
            static (then, error) => TournamentRepository.ClaimTournament(7, 3, () => then("done"), error), "done", "error: Error 7: no"),
        Called("match", "/tournament/add_match", """{"tournament_id":7,"schedule_id":3,"score_updates":[{"social_id":"s-2","score":4}]}""", "[1]",
            static (then, error) => TournamentRepository.AddMatch(7, 3, [new ScoreUpdate("s-2", 4)], () => then("done"), error), "done", "error: Error 7: no"),
        Called("matches", "/tournament/list_matches", """{"tournament_id":7,"schedule_id":3}""", """[{"game_id":1}]""",
            static (then, error) => TournamentRepository.ListMatches(7, 3, m => then(m.Count), error), "1", "error: Error 7: no"),
        Called("tournament score", "/tournament/score", """{"tournament_id":7,"schedule_id":3,"score":5,"online":true}""", """{"added_score":6}""",
            static (then, error) => TournamentRepository.AddScore(7, 3, 5, s => then(s), error), "6", "5"),
        Called("late scores", "/tournament/scores", """{"tournament_id":7,"schedule_id":3,"player_scores":[{"score":5,"date":9,"online":false}]}""",
            """{"added_score":6}""",
            static (then, error) => new TournamentOps().AddScores(7, 3, [new PlayerScore(5, 9, online: false)], 5, r => then(r.data!.addedScore), error,
                r => error(r.Body)), "6", "error: " + Refusal),
        Called("first tournaments", "/tournament/init", "general", "{}",
            static (then, error) => new TournamentManagerOps().GetTournamentInitialConfig(r => then(r.responseCode), error), "200", null),

        Called("own row", "/leaderboard/get_user", """{"leaderboard_id":5}""", """{"score":10}""",
            static (then, error) => OnBoard((board, _) => then(board.GetBoardPlayer()!.score), error), "10", null),
        Called("leaderboard", "/leaderboard/get_board_ext", """{"leaderboard_id":5}""", """{"country":"SE"}""",
            static (then, error) => OnBoard((board, failed) => board.GetLeaderboard(b => then(b.country), failed), error), "SE", null),
        Called("board score", "/leaderboard/5/score", """{"leaderboard_id":5,"score":3,"operation":"set"}""", """{"score":3}""",
            static (then, error) => OnBoard((board, failed) => board.SetScore(3, row => then(row.score), failed), error), "3", null),

        Row("inbox", "/inbox/get", "{}", """{"items":[{"id":4,"created_at":"2031-05-20T12:00:00Z"}]}""", InboxService.GetInboxAsync,
            static i => i.Single().CreatedAt, "2031-05-20T12:00:00Z", "Failed to retrieve inbox < Error 7: no"),
        Row("read mail", "/inbox/mark_as_read", """{"id":4}""", "[]", static () => InboxService.MarkAsReadAsync(4),
            "Failed to mark inbox item as read < Error 7: no"),
        Called("honor wall", "/honorwall", "{}", """[{"id":1,"unlocked_at":5}]""",
            static (then, error) => HonorWall.Instance.GetHonors(h => then(h!.Single().unlocked_at), error), "5", "error: no"),
        Called("grant honor", "/honorwall/grant", """{"id":7}""", "{}", static (then, error) => HonorWall.Instance.GrantHonor(7, () => then("done"), error),
            "done", "error: no"),
    ];

    /// <summary>
    /// A board takes no calls before its own row has been loaded, so the actual operation starts in
    /// the callback of Init. Entries using this therefore send more than one request, or fail
    /// already at the row.
    /// </summary>
    private static void OnBoard(Action<Leaderboard, Action<string?>> then, Action<string?> error)
    {
        var board = new Leaderboard(5);
        board.Init(() => then(board, error), error);
    }

    /// <summary>
    /// Only names are handed to the runner, as the entries hold delegates. They must be unique,
    /// since the test looks its entry up with Single.
    /// </summary>
    public static TheoryData<string> Names => [.. Operations.Select(static o => o.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Each_request_says_exactly_this_and_tells_how_it_ended(string name)
    {
        var operation = Operations.Single(o => o.Name == name);
        // Needed by the suggested teams, which send this level.
        ServicePrefs.Set("orvanta_current_level", 4);

        // Refusal first, success second, in the same game: this also shows that a refusal does not
        // spoil the next call.
        _server.Answers[operation.Path] = (409, Refusal);
        var refused = _game.Begin(() => End(operation));
        // An operation that ends silently cannot be waited for, so there the arrival of the first
        // request must do; Settle then gives a wrong callback the time to appear.
        _game.Until(() => refused.IsCompleted || (operation.Refused is null && _server.Requests.Count == 1));
        if (operation.Refused is null) _game.Settle();
        // A task still open counts as null, the table's sign for silence.
        Assert.Equal(operation.Refused, refused.IsCompleted ? OnlineGame.End(refused) : null);

        _server.Answers[operation.Path] = (200, operation.Answer);
        Assert.Equal(operation.Result, _game.Wait(() => End(operation)));

        // The last one, because the refused call went to the same path.
        var request = _server.To(operation.Path).Last();
        Assert.Equal("POST", request.Method);
        Assert.Equal("application/json", request.Headers["Content-Type"]);
        Assert.Equal("gzip", request.Headers["Content-Encoding"]);
        AssertBody(request, operation.Own);
    }

    /// <summary>The end as a text: "message &lt; cause", and what the server said where the caller may read it.</summary>
    private static async Task<string> End(Operation operation)
    {
        try
        {
            // Awaited inside the try, so that failures of the running task are caught here too.
            return await operation.Call();
        }
        catch (TeamOperationException error) when (error.InnerException is null)
        {
            Assert.Equal(Refusal, error.Body);
            return $"{error.Message} ({error.HttpStatus}, {error.ErrorCode})";
        }
        catch (Exception error)
        {
            // Expects a cause: an exception without one, other than the kind caught above, fails
            // the test here.
            return $"{error.Message} < {error.InnerException!.Message}";
        }
    }

    private static void AssertBody(SocialServer.Request request, string own)
    {
        // Known members are taken out one after another until only the operation's own should
        // remain. Whatever is sent beyond the table is thus found as well.
        var body = request.Body;
        if (own == "general") own = "{}"; // the lists are asked for without a request id
        else Assert.True(body.Remove("request_id"));
        // Checked before the loop, which removes this member along with the others and looks only
        // at its presence.
        Assert.Equal("ann", (string?)body["orvanta_id"]);
        foreach (var member in Common.Split(' ')) Assert.True(body.Remove(member), member);
        // Compares values and nesting but not the order of members; the body is printed when they
        // differ.
        Assert.True(JToken.DeepEquals(JObject.Parse(own), body), body.ToString());
    }

    /// <summary>
    /// The connection breaks off, the answer is not JSON, or no answer comes at all. These texts
    /// come out as the inner exception's message.
    /// </summary>
    [Theory]
    [InlineData(SocialServer.Trouble.Cut, "An error occurred while sending the request.")]
    [InlineData(SocialServer.Trouble.Garble, "Unexpected character encountered while parsing value: <. Path '', line 0, position 0.")]
    [InlineData(SocialServer.Trouble.Stall, "Request timeout")]
    public void Whatever_the_network_does_the_caller_hears_of_it(SocialServer.Trouble trouble, string expected)
    {
        // Without this the stalled case would sit out the full timeout in real time.
        // OnlineGame.Dispose brings the usual transport back.
        Web.Transport = new Hurried(Web.Transport);
        _server.Troubles["/team/detail"] = trouble;
        var error = Assert.Throws<TeamOperationException>(() => _game.Wait(() => TeamService.GetTeamAsync("7")));
        Assert.Equal(expected, error.InnerException!.Message);
        // Status 0 stands for "no usable answer", even where something unreadable did arrive.
        Assert.Equal(0, ((TeamOperationException)error.InnerException).HttpStatus);
        // TeamManager does not pass the exception on: its callers get an empty team, without an id
        // and without members.
        Assert.Null(_game.Wait(() => TeamManager.GetTeam("7")).id);
        Assert.Empty(_game.Wait(() => TeamManager.GetTeam("7")).GetTeamMembers());
    }

    /// <summary>The real network, with a patience of hundredths for seconds.</summary>
    private sealed class Hurried(IWebTransport network) : IWebTransport
    {
        /// <summary>
        /// Static, so the tests can read it without holding the instance; it keeps the value of the
        /// latest request.
        /// </summary>
        public static float Asked { get; private set; }

        public Task<WebAnswer> Send(WebRequest request, CancellationToken stopped)
        {
            // Noted before the division, so tests see the seconds that the caller wanted. A
            // request with 30 seconds really gets 0.3, on a copy made by "with".
            Asked = request.TimeoutSeconds;
            return network.Send(request with { TimeoutSeconds = request.TimeoutSeconds / 100f }, stopped);
        }
    }

    [Fact]
    public void The_patience_of_a_request_can_be_set_from_afar()
    {
        Web.Transport = new Hurried(Web.Transport);
        _game.Init();
        // Starting allows 5 seconds, the inbox 30 until something else is configured.
        Assert.Equal(5f, Hurried.Asked);
        _game.Wait(InboxManager.GetInbox);
        Assert.Equal(30f, Hurried.Asked);
        // Takes effect with the next request, without a restart, and 0 is passed on as it is
        // instead of being replaced by the usual 30.
        RemoteConfig.GetInstance().Override("""{"inbox_base_timeout":0}""");
        _game.Wait(InboxManager.GetInbox);
        Assert.Equal(0f, Hurried.Asked);
    }

    [Fact]
    public void An_answered_health_check_means_online()
    {
        Assert.True(_game.Wait(TeamManager.IsUserOnline));
        var request = Assert.Single(_server.To("/"));
        // The check is a bare GET on the root, with neither a body nor a token.
        Assert.Equal(("GET", ""), (request.Method, request.Text));
        Assert.False(request.Headers.ContainsKey("Authorization"));
        _server.Troubles["/"] = SocialServer.Trouble.Cut;
        // A lost connection is an answer here, false, and no exception; the callback form below
        // must agree.
        Assert.False(_game.Wait(TeamManager.IsUserOnline));
        Assert.Equal("done", _game.Ask((done, _) => TournamentManager.IsOnline(online =>
        {
            Assert.False(online);
            done();
        })));
    }

    [Fact]
    public void Without_a_configured_server_everything_ends_as_if_offline()
    {
        DataFolder.Write("services.json", "{}");
        // The constructor's game has read the settings already, so the new file counts only once
        // they are forgotten.
        ServiceSettings.Forget();
        // The top-level domain "invalid" is reserved and never resolves, so requests fail like
        // those of a player without a network.
        Assert.EndsWith(".invalid", new Uri(SocialConst.Production.HealthCheckEp).Host);
        // No player is stored in this new data folder, so there is nothing to start offline with.
        Assert.NotEqual("done", _game.Init());
        Assert.False(_game.OpenChat());
        Assert.Empty(_server.Requests);
    }
}
