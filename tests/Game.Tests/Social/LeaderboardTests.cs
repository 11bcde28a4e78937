/*
 * Checks how the leaderboard joins the player's own row with a cached page of the server, and how
 * its cache treats refusals and failing callers. The constructor starts the social layer and sets
 * the answers for the own row and the page; _board itself must still be initialized by a test
 * before it takes scores. Time is moved by replacing Clock.Source, so cache expiry needs no real
 * waiting.
 */
using OrvantaSocial;

namespace Korvane.Tests.Online;

public sealed class LeaderboardTests : OnlineTest
{
    private readonly Leaderboard _board = new(5);

    public LeaderboardTests()
    {
        _game.Init();
        _server.Answers["/leaderboard/get_user"] = (200, """{"social_id":"s-ann","score":10}""");
        Serve(next: 0);
    }

    /// <summary>
    /// The page is deliberately awkward: the own score of 2 stands out of order and the last record
    /// is null. A next other than 0 makes the board a scheduled one, which takes no scores.
    /// </summary>
    private void Serve(int next) => _server.Answers["/leaderboard/get_board_ext"] = (200,
        """{"global":{"next":NEXT,"records":[{"social_id":"s-2","score":30},{"social_id":"s-ann","score":2},{"social_id":"s-3","score":12},null]}}"""
            .Replace("NEXT", $"{next}"));

    private static void Later(double seconds)
    {
        // Read once, outside the lambda: the clock then stands still at that moment, and the new
        // source does not call itself.
        var then = Clock.Source().AddSeconds(seconds);
        Clock.Source = () => then;
    }

    private string Rows()
    {
        var rows = "";
        Assert.Equal("done", _game.Ask((done, failed) => _board.GetLeaderboard(board =>
        {
            // Gives "id:score" in the shown order, then a slash and the number of local records.
            rows = string.Join(" ", board.global!.GetRecords().Select(static r => $"{r.socialId}:{r.score}")) + "/" + board.local!.GetRecords().Count;
            done();
        }, failed)));
        return rows;
    }

    [Fact]
    public void The_players_own_row_is_always_the_newest()
    {
        Assert.Equal("Board player not initialized!", _game.Ask((done, failed) => _board.SetScore(1, _ => done(), failed)));
        Assert.Equal("done", _game.Ask(_board.Init));
        Assert.Equal("s-2:30 s-3:12 s-ann:2/1", Rows()); // below the page's last row the server's word counts

        // The empty answer leaves the sum to the client: 10 from get_user plus 5 is 15, which
        // passes the 12 of the last row and so replaces the page's 2. The page is not asked for
        // again.
        _server.Answers["/leaderboard/5/score"] = (201, "");
        Assert.Equal("done", _game.Ask((done, failed) => _board.AddScore(5, row =>
        {
            Assert.Equal(15, row.score);
            done();
        }, failed)));
        Assert.Equal("s-2:30 s-ann:15 s-3:12/1", Rows());
        Assert.Single(_server.To("/leaderboard/get_board_ext"));
        var sent = _server.To("/leaderboard/5/score").Single().Body;
        Assert.Equal((5, "incr", 5), ((int)sent["score"]!, (string?)sent["operation"], (int)sent["leaderboard_id"]!));

        Serve(next: 900);
        Later(30);
        Rows();
        Assert.Single(_server.To("/leaderboard/get_board_ext"));
        // A page is good for 30 seconds; only past that is the new one, with next at 900, fetched.
        Later(0.1);
        Rows();
        Assert.Equal(2, _server.To("/leaderboard/get_board_ext").Count);
        Assert.Equal("Can not set score to scheduled tournament!", _game.Ask((done, failed) => _board.SetScore(1, _ => done(), failed)));
    }

    [Fact]
    public void One_refused_board_does_not_end_the_leaderboard()
    {
        _game.Ask(_board.Init);
        Later(31);
        _server.Answers["/leaderboard/get_board_ext"] = (500, "");
        var answers = 0;
        _game.Begin(() =>
        {
            // Adding 100 on failure keeps the two ends apart: 0 means that neither callback has
            // run, 2 that both callers were served.
            _board.GetLeaderboard(_ => answers++, _ => answers += 100);
            _board.GetLeaderboard(_ => answers++, _ => answers += 100);
            return true;
        });
        _game.Until(() => _server.To("/leaderboard/get_board_ext").Count == 2);
        _game.Settle();
        Assert.Equal(0, answers);

        Serve(next: 0);
        Rows();
        Assert.Equal(2, answers); // those who waited are served too
    }

    [Fact]
    public void A_caller_who_fails_does_not_block_the_cache()
    {
        var requests = 0;
        var served = 0;
        Action<string> deliver = null!;
        var cache = new GenericCachingSystem<string>((then, _) =>
        {
            requests++;
            deliver = then;
        }, cachingIntervalSeconds: -1);
        // The negative interval keeps nothing fresh, so the second GetData has to ask again. It
        // can do so only if the exception left no request marked as running, and the first caller
        // must be gone, or delivering "b" would throw once more.
        cache.GetData(static _ => throw new InvalidOperationException(), null);
        Assert.Throws<InvalidOperationException>(() => deliver("a"));
        cache.GetData(_ => served++, null);
        deliver("b");
        Assert.Equal((2, 1), (requests, served));
    }
}
