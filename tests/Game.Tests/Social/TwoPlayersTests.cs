/*
 * Plays two games, ann in _game and ben in _ben, against one server and checks that what one does
 * reaches the other through team chat, leaderboards and tournaments. Tests wait with Until, which
 * gives both games their frames. GoOffline cuts ben off, and clearing _server.Offline lets him
 * back in.
 */
namespace Korvane.Tests.Online;

/// <summary>Two games meet over a real server.</summary>
public sealed class TwoPlayersTests : OnlineTest
{
    /// <summary>
    /// Calls on it are bound only at run time, so a misspelt member fails when the test runs and
    /// not when it is built. Results are cast before they are compared.
    /// </summary>
    private readonly dynamic _ben;

    public TwoPlayersTests()
    {
        _ben = OnlineGame.StartAnother(_server.Origin, "ben");
        Assert.Equal("done", _game.Init());
        Assert.Equal("done", (string)_ben.Init());
    }

    public override void Dispose()
    {
        _ben.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Both games have to move on while waiting, because one often waits for something that the
    /// other must first receive or send.
    /// </summary>
    private void Until(Func<bool> condition) => OnlineGame.Until(condition, _game.Frame, () => _ben.Frame());

    /// <summary>A player hears nothing that was said before the server let him in. Its answer to his next question shows that it has.</summary>
    private static bool OpenChat(dynamic player) => (bool)player.OpenChat() && player.History() is string;

    private void GoOffline()
    {
        // Marked offline before the connections drop, so a quick attempt to reconnect is refused
        // already. This takes the user id "ben", while teams and scores know him as "s-ben".
        _server.Offline.Add("ben");
        _server.DropConnections("ben");
        Until(() => !(bool)_ben.CanChat());
    }

    [Fact]
    public void A_team_finds_together_talks_helps_and_parts()
    {
        var team = _game.CreateTeam("Long Arms");
        Assert.True(OpenChat(_game));
        // Ben belongs to no team yet, so there is no chat for him to open.
        Assert.False(OpenChat(_ben));

        _ben.AskToJoin(team);
        Until(() => _game.Seen() == "card s-ben");
        _game.Accept("s-ben");
        Until(() => _game.Seen() == "card s-ben|JOIN_ACCEPT");
        Assert.Equal(team, (string)_ben.MyTeamId());
        Assert.True(OpenChat(_ben));

        _game.Say("Welcome");
        _ben.Say("2031-05-20T12:00:00Z"); // stays the text it is
        Until(() => ((string)_ben.Seen()).Contains("ben:") && _game.Seen().Contains("ben:"));
        // Ben opened the chat after he was accepted, so JOIN_ACCEPT is missing from what he has
        // seen. The history further down comes with it.
        Assert.Equal("ann: Welcome|ben: 2031-05-20T12:00:00Z", (string)_ben.Seen());

        GoOffline();
        _game.Say("Are you there?");
        _game.RequestHelp(2);
        _server.Offline.Clear();
        // Nothing but frames is needed here: the game has to find its way back into the chat by
        // itself.
        Until(() => (bool)_ben.CanChat());
        const string talk = "JOIN_ACCEPT|ann: Welcome|ben: 2031-05-20T12:00:00Z|ann: Are you there?|help 0/2";
        Assert.Equal(talk, (string)_ben.History());

        _game.RequestHelp(5);
        Until(() => ((string)_ben.Seen()).EndsWith("help 0/5"));
        _ben.HelpLast();
        Assert.EndsWith("help 1/5", _game.History());

        _game.Kick("s-ben");
        Until(() => (int)_ben.Kicks() == 1);
        Assert.Equal("", (string)_ben.MyTeamId());
    }

    [Fact]
    public void Both_race_on_a_leaderboard()
    {
        Assert.Equal("ann 10", _game.Race(10));
        Assert.Equal("ben 25|ann 10", (string)_ben.Race(25));
        // Races add up: 10 + 30 = 40, which puts ann ahead of ben's 25.
        Assert.Equal("ann 40|ben 25", _game.Race(30));
    }

    [Fact]
    public void A_tournament_counts_every_score_once_although_one_player_was_offline()
    {
        _game.StartTournaments();
        _ben.StartTournaments();
        Assert.Equal("done", _game.JoinTournament());
        Assert.Equal("done", (string)_ben.JoinTournament());
        Assert.Equal("done", _game.AddTournamentScore(10));

        GoOffline();
        Assert.Equal("done", (string)_ben.AddTournamentScore(5));
        Assert.Equal("done", (string)_ben.AddTournamentScore(7));
        // The two scores must survive a restart of the game, and the server must not know of them
        // yet.
        _ben.Restart();
        Assert.Equal("done", (string)_ben.Init());
        _ben.StartTournaments();
        Assert.Equal(2, (int)_ben.WaitingScores());
        Assert.Equal(0, _server.TournamentScores["s-ben"]);

        _server.Offline.Clear();
        _ben.Pass(60f); // several polls
        Until(() => (int)_ben.WaitingScores() == 0);
        // More polls after the delivery give a second upload the chance to show itself. The total
        // must stay 5 + 7 = 12, sent in a single request.
        _ben.Pass(60f);
        Until(() => (bool)_ben.HasJoinedTournament());
        Assert.Equal(12, _server.TournamentScores["s-ben"]);
        Assert.Single(_server.To("/tournament/scores"));

        _server.TournamentState = 2;
        _game.Pass(60f);
        _ben.Pass(60f);
        Until(() => _game.HasResult() && (bool)_ben.HasResult());
        Assert.Equal("done", _game.ClaimTournament());
        Assert.Equal("done", (string)_ben.ClaimTournament());
        Assert.Equal(2, _server.Claims.Count);
    }
}
