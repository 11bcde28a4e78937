/*
 * Checks what the game's team calls do when the server refuses them, when the services have not
 * started, and when joining or leaving goes wrong halfway. A test puts prepared replies into
 * _server.Answers, runs a call of TeamManager, TeamService or a team through _game.Wait, and then
 * compares the result and the lines that ErrorsOf finds in the game's log. The last test stands
 * apart and only checks how war dates are read.
 */
using OrvantaSocial;

namespace Korvane.Tests.Online;

public sealed class TeamTests : OnlineTest
{
    /// <summary>
    /// Keeps the lines that begin with the filter in angle brackets and cuts that beginning off:
    /// "error: &lt;Team&gt; full" becomes "full". The closing bracket keeps "Team" from also
    /// finding the lines of "TeamManager".
    /// </summary>
    private List<string> ErrorsOf(string filter) =>
        _game.Log.FindAll(l => l.StartsWith($"error: <{filter}> ")).ConvertAll(l => l[$"error: <{filter}> ".Length..]);

    [Fact]
    public void A_refusing_server_leaves_the_game_with_empty_answers_and_one_line_each()
    {
        foreach (var path in (string[])["/team/suggest", "/team/search", "/team/detail", "/team/create", "/player", "/team/player_join_requests",
            "/team_coop_event", "/team_coop_event/increment", "/team_coop_event/set_claimed", "/team_coop_event/check_rewards",
            "/team/top_stat", "/player/top_stat", "/team_war/state", "/team_war/ranking", "/team_war/phase_ranking", "/team_war/add_score"])
            _server.Answers[path] = (409, """{"error_code":7,"msg":"no"}""");

        Assert.Empty(_game.Wait(TeamManager.SuggestedTeams));
        Assert.Empty(_game.Wait(() => TeamManager.Search("arms")));
        // A missing team would give (null, 0) here. The expected 50 therefore shows that a refused
        // request still yields a team object, with no id and a capacity of 50.
        Assert.Equal((null, 50), _game.Wait(async () => await TeamManager.GetTeam("7") is { } team ? (team.id, team.capacity) : default));
        Assert.Equal("", _game.Wait(TeamManager.GetMyTeamId));
        Assert.Empty(_game.Wait(TeamManager.GetMyJoinRequests));
        Assert.Equal(0, _game.Wait(() => TeamManager.GetTeamCoopEvent(2))!.Id);
        Assert.Equal(0, _game.Wait(TeamManager.CheckTeamCoopEventRewards)!.Id);
        Assert.Empty(_game.Wait(() => TeamManager.GetTeamTopStat("wins", 3)));
        Assert.Empty(_game.Wait(() => TeamManager.GetPlayerTopStat("wins", 3)));
        Assert.Null(_game.Wait(() => TeamManager.GetWarState("w")));
        Assert.Null(_game.Wait(() => TeamManager.GetWarRanking("w", "7")));
        Assert.Null(_game.Wait(() => TeamManager.GetWarPhaseRanking("w", 1, "7")));
        // The questions above fall back to an empty value, but these orders are meant to change
        // something, so a refusal has to reach the caller as an exception.
        foreach (var order in (Func<Task>[])
        [
            () => TeamManager.IncrementTeamCoopEvent(2, 5), () => TeamManager.SetTeamCoopEventClaimed(2, 3, 4), () => TeamManager.AddWarScore("w", 5, 1),
            () => TeamManager.CreateTeam("Arms", 0, "", TeamType.OPEN, 0, 9),
        ]) Assert.Throws<TeamOperationException>(() => _game.Wait(order));

        // The lines must come in the order of the calls above. GetMyTeamId leaves none under this
        // filter, so there are fifteen lines for sixteen refused paths.
        Assert.Equal(
        [
            "Error getting suggested teams: Failed to retrieve teams list",
            "Error searching teams: Failed to retrieve teams list",
            "Error getting team: Failed to retrieve team 7",
            "Error getting my join requests : Failed to get team join requests",
            "Error getting Coop Event 2: Failed to get team coop_event",
            "Error checking rewards Coop Event: Failed to check team coop_event rewards",
            "Error getting team top stat for wins: Failed to retrieve team top stat",
            "Error getting player top stat for wins: Failed to retrieve player top stat",
            "Error getting team war state: Failed to get team war state",
            "Error getting team war ranking: Failed to get team war ranking",
            "Error getting team war phase ranking: Failed to get team war phase ranking",
            "Error incrementing Coop Event 2 by 5: Failed to increment team coop_event",
            "Error setting Coop Event 2 reward 3 claimed: Failed to claim team Coop Eventreward",
            "Error adding team war score: Failed to add team war score",
            """Error creating team: http=409 code=7 msg="no" body="{"error_code":7,"msg":"no"}" """.TrimEnd(),
        ], ErrorsOf("TeamManager"));
        Assert.Empty(ErrorsOf("TeamApi")); // the requests did begin
    }

    [Fact]
    public void Before_the_services_have_started_a_request_fails_at_once()
    {
        // After the reset the services count as not started, so the call fails without asking the
        // server.
        Loop.Reset();
        var error = Assert.Throws<TeamOperationException>(() => _game.Wait(() => TeamManager.CreateTeam("Arms", 0, "", TeamType.OPEN, 0, 9)));
        Assert.Equal("Failed to create team", error.Message);
        Assert.Equal("Error creating team: The publisher's services have not started.", Assert.Single(ErrorsOf("TeamApi")));
        // Status 0 and code 0 mark a failure without any reply, unlike the 409 and 7 of a server
        // that refused.
        Assert.Equal("""Error creating team: http=0 code=0 msg="Failed to create team" body="" """.TrimEnd(), Assert.Single(ErrorsOf("TeamManager")));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)] // a closed team has only taken the request
    public void Joining_an_open_team_is_announced(int type, int announced)
    {
        _server.Answers["/team/join"] = (200,
            """{"team_id":"7","name":"New","team_type":TYPE,"online_count":9,"team_members":[{"social_id":"s-ann","role":1,"player_info":{}}]}"""
                .Replace("TYPE", $"{type}"));
        var team = TeamService.FromTeamResponse(new TeamResponse { TeamId = "7", Name = "Old", OnlineCount = 2 });
        // Taken before the join, so the checks below also show that this same list is filled in
        // place and not replaced by another.
        var members = team.members;
        var joined = 0;
        TeamManager.OnTeamJoined += () => joined++;
        _game.Wait(team.JoinAsync);
        // The name comes from the reply, but the count must be 2 even though the reply says 9 are
        // online.
        Assert.Equal((announced, "New", 2), (joined, team.name, team.count));
        Assert.Equal("s-ann", Assert.Single(members!).id);

        // The second member lacks its player_info, so reading the reply fails. Name and members
        // must still be those of the join before, which means the whole reply has to be read
        // before any of it is applied.
        _server.Answers["/team/join"] = (200, """{"name":"Half","team_members":[{"social_id":"s-2","player_info":{}},{"social_id":"s-3"}]}""");
        Assert.Throws<ArgumentException>(() => _game.Wait(team.JoinAsync));
        Assert.Equal(("New", 1), (team.name, members!.Count)); // never half a team

        _server.Answers["/team/join"] = (403, """{"error_code":7,"msg":"full"}""");
        // A refused join does not throw as a malformed reply does; it only leaves a line in the
        // log.
        _game.Wait(team.JoinAsync);
        Assert.Equal("Failed to join team: Failed to join team 7", Assert.Single(ErrorsOf("Team")));
    }

    [Fact]
    public void Who_cannot_take_the_news_of_leaving_makes_it_fail()
    {
        _server.Answers["/team/leave"] = (200, "");
        var left = 0;
        TeamService.OnDispose += () => left++;
        _game.Wait(TeamService.LeaveTeamAsync);
        // Handlers run in the order they were added, so the counter goes up before this one
        // throws. The failure comes back wrapped in a TeamOperationException with the handler's
        // own exception inside.
        TeamService.OnDispose += static () => throw new InvalidOperationException("busy");
        Assert.Equal("busy", Assert.Throws<TeamOperationException>(() => _game.Wait(TeamService.LeaveTeamAsync)).InnerException!.Message);
        _server.Answers["/team/leave"] = (403, "");
        Assert.Throws<TeamOperationException>(() => _game.Wait(TeamService.LeaveTeamAsync));
        // One for the plain leave and one for the leave whose second handler threw. The refused
        // leave must not raise the event.
        Assert.Equal(2, left);
    }

    /// <summary>
    /// 10:00 at +02:00 is 8:00 in universal time, and a text without an offset is taken as
    /// universal already. A missing or unreadable date gives hour 0 and no exception.
    /// </summary>
    [Theory]
    [InlineData("2031-05-20T10:00:00+02:00", 8)]
    [InlineData("2031-05-20T10:00:00", 10)]
    [InlineData(null, 0)]
    [InlineData("soon", 0)]
    public void The_dates_of_a_war_are_in_universal_time(string? text, int hour) => Assert.Equal(hour, new WarState { EndDate = text }.EndDateUtc.Hour);
}
