namespace Korvane.Tests.Online;

/// <summary>Two games meet over a real server.</summary>
public sealed class TwoPlayersTests : IDisposable
{
    private readonly SocialServer _server = new();
    private readonly OnlineGame _ann;
    private readonly dynamic _ben;

    public TwoPlayersTests()
    {
        _ann = new OnlineGame(_server.Origin, "ann");
        _ben = OnlineGame.StartAnother(_server.Origin, "ben");
        Assert.Equal("done", _ann.Init());
        Assert.Equal("done", (string)_ben.Init());
    }

    public void Dispose()
    {
        _ben.Dispose();
        _ann.Dispose();
        _server.Dispose();
    }

    private void Until(Func<bool> condition) => OnlineGame.Until(condition, _ann.Frame, () => _ben.Frame());

    private void GoOffline()
    {
        _server.Offline.Add("ben");
        _server.DropConnections("ben");
        Until(() => !(bool)_ben.CanChat());
    }

    [Fact]
    public void A_team_finds_together_talks_helps_and_parts()
    {
        var team = _ann.CreateTeam("Long Arms");
        Assert.True(_ann.OpenChat());
        Assert.False((bool)_ben.OpenChat());

        _ben.AskToJoin(team);
        Until(() => _ann.Seen() == "card s-ben");
        _ann.Accept("s-ben");
        Until(() => _ann.Seen() == "card s-ben|JOIN_ACCEPT");
        Assert.Equal(team, (string)_ben.MyTeamId());
        Assert.True((bool)_ben.OpenChat());

        _ann.Say("Welcome");
        _ben.Say("2031-05-20T12:00:00Z"); // stays the text it is
        Until(() => ((string)_ben.Seen()).Contains("ben:") && _ann.Seen().Contains("ben:"));
        Assert.Equal("ann: Welcome|ben: 2031-05-20T12:00:00Z", (string)_ben.Seen());

        GoOffline();
        _ann.Say("Are you there?");
        _ann.RequestHelp(2);
        _server.Offline.Clear();
        Until(() => (bool)_ben.CanChat());
        const string talk = "JOIN_ACCEPT|ann: Welcome|ben: 2031-05-20T12:00:00Z|ann: Are you there?|help 0/2";
        Assert.Equal(talk, (string)_ben.History());

        _ann.RequestHelp(5);
        Until(() => ((string)_ben.Seen()).EndsWith("help 0/5"));
        _ben.HelpLast();
        Assert.EndsWith("help 1/5", _ann.History());

        _ann.Kick("s-ben");
        Until(() => (int)_ben.Kicks() == 1);
        Assert.Equal("", (string)_ben.MyTeamId());
    }

    [Fact]
    public void Both_race_on_a_leaderboard()
    {
        Assert.Equal("ann 10", _ann.Race(10));
        Assert.Equal("ben 25|ann 10", (string)_ben.Race(25));
        Assert.Equal("ann 40|ben 25", _ann.Race(30));
    }

    [Fact]
    public void A_tournament_counts_every_score_once_although_one_player_was_offline()
    {
        _ann.StartTournaments();
        _ben.StartTournaments();
        Assert.Equal("done", _ann.JoinTournament());
        Assert.Equal("done", (string)_ben.JoinTournament());
        Assert.Equal("done", _ann.AddTournamentScore(10));

        GoOffline();
        Assert.Equal("done", (string)_ben.AddTournamentScore(5));
        Assert.Equal("done", (string)_ben.AddTournamentScore(7));
        _ben.Restart();
        Assert.Equal("done", (string)_ben.Init());
        _ben.StartTournaments();
        Assert.Equal(2, (int)_ben.WaitingScores());
        Assert.Equal(0, _server.TournamentScores["s-ben"]);

        _server.Offline.Clear();
        _ben.Pass(60f); // several polls
        Until(() => (int)_ben.WaitingScores() == 0);
        _ben.Pass(60f);
        Until(() => (bool)_ben.HasJoinedTournament());
        Assert.Equal(12, _server.TournamentScores["s-ben"]);
        Assert.Single(_server.To("/tournament/scores"));

        _server.TournamentState = 2;
        _ann.Pass(60f);
        _ben.Pass(60f);
        Until(() => _ann.HasResult() && (bool)_ben.HasResult());
        Assert.Equal("done", _ann.ClaimTournament());
        Assert.Equal("done", (string)_ben.ClaimTournament());
        Assert.Equal(2, _server.Claims.Count);
    }
}
