/*
 * Checks how the local player is obtained, kept and changed, and what of it leaves the program.
 * Most tests start the layer with Init, alter the server's answers and use Restart to see what was
 * really stored, since only saved data survives that. Static switches such as WebPage.Browser and
 * Developer.IsOn are put back in a finally block.
 */
using Korvane.Game;
using OrvantaSocial;

namespace Korvane.Tests.Online;

/// <summary>Who the local player is, online and offline.</summary>
public sealed class PlayerTests : OnlineTest
{
    private static Player Local => OrvantaSocial.Social.Instance.GetPlayer();

    /// <summary>
    /// The cases are a cut connection, a refusal, an empty answer, and a player without a social
    /// id, which counts as no player. In each, a first start fails, while a start after one success
    /// falls back on the stored player.
    /// </summary>
    [Theory]
    [InlineData(SocialServer.Trouble.Cut, 0, "An error occurred while sending the request.")]
    [InlineData(null, 503, "Error code is null")]
    [InlineData(null, 200, "The answer holds no player.")]
    [InlineData(null, 200, "The answer holds no player.", """{"player_name":"Nobody"}""")]
    public void A_player_known_from_before_can_start_offline(SocialServer.Trouble? trouble, int status, string reason, string body = "")
    {
        if (trouble is { } cut) _server.Troubles["/player"] = cut;
        else _server.Answers["/player"] = (status, body);
        Assert.Equal(reason, _game.Init()); // a new player cannot
        // Even after the failed start there is a player object, with empty fields instead of null.
        Assert.Equal("", Local.profilePicture);

        _server.Troubles.Clear();
        _server.Answers.Clear();
        Assert.Equal("done", _game.Init());
        Assert.Equal("s-ann", Local.socialId);

        if (trouble is { } again) _server.Troubles["/player"] = again;
        else _server.Answers["/player"] = (status, body);
        _game.Restart();
        Assert.Equal("done", _game.Init());
        Assert.Equal("s-ann", Local.socialId);
        _server.Troubles.Clear();
        _server.Answers.Clear();
        // An offline start does not use up Init: the next call reaches the server. Only after that
        // success is a further call turned away.
        Assert.Equal("done", _game.Init()); // the real start is still welcome
        Assert.Equal("Multiple init requested", _game.Init());
    }

    [Fact]
    public void The_game_starts_the_layer_where_a_server_is_configured()
    {
        // Clears what the constructor's game set up and then takes the game's real way in,
        // GameBoot, in place of StartCore.
        void Boot()
        {
            Loop.Reset();
            TestWorld.Forget();
            OrvantaSocial.Social.Reset();
            GameBoot.Start();
        }

        Boot();
        // To show that nothing was sent, a request must first have had time to arrive.
        _game.Settle();
        Assert.Empty(_server.Requests); // without an id everybody would be the same player

        DataFolder.Write("USER_DB_ID", "ann");
        Boot();
        _game.Until(static () => Local.socialId == "s-ann");
        Assert.Single(_server.Requests);

        DataFolder.Write("services.json", "{}");
        Boot();
        _game.Settle();
        // Still the one request of the boot before: empty settings name no server.
        Assert.Single(_server.Requests);
    }

    [Fact]
    public void A_saved_change_stays_when_the_server_sends_nothing_back()
    {
        _game.Init();
        _server.Answers["/player/save"] = (201, "");
        Assert.Equal("done",
            _game.Ask((done, failed) => OrvantaSocial.Social.Instance.UpdatePlayer(new Player { playerName = "Anna", badge = 4 }, done, failed, failed)));
        _game.Restart();
        // Read without a new Init, so this is the stored player. Name and badge come from the
        // change; social id and country were not part of it and must have been kept from before.
        Assert.Equal(("Anna", 4, "s-ann", "SE"), (Local.playerName, Local.badge, Local.socialId, Local.country));
    }

    [Fact]
    public void Another_player_is_asked_for_once()
    {
        _server.Answers["/player/s-2/detail"] = (200, """{"player_name":"Ben"}""");
        string Ask(bool forceRefresh) => _game.Ask((done, failed) => OrvantaSocial.Social.Instance.GetPlayer("s-2", _ => done(), failed, failed, forceRefresh));
        // Init is not called here, so the requests counted are those of this lookup alone: the
        // first asks, the second is served from memory, and forceRefresh asks again.
        Assert.Equal("done", Ask(false));
        Assert.Equal("done", Ask(false));
        Assert.Single(_server.Requests);
        Assert.Equal("done", Ask(true));
        Assert.Equal(2, _server.Requests.Count);
        Assert.DoesNotContain(_game.Log, static line => line.Contains("s-2")); // players pass their logs on
    }

    [Fact]
    public void A_report_opens_its_page_with_a_token_of_the_player()
    {
        _game.Init();
        var (browser, opened) = (WebPage.Browser, new List<string>());
        WebPage.Browser = page => opened.Add(page.AbsoluteUri);
        try
        {
            ReportManager.ReportMessage("m 1&2", null);
            // An empty id must open nothing, which the Single below proves.
            ReportManager.ReportTeam("");
        }
        finally
        {
            WebPage.Browser = browser;
        }
        // If the address does not split into exactly two parts, both become null and the checks
        // fail.
        var (address, token) = Assert.Single(opened).Split("&token=") is [var a, var t] ? (a, t) : default;
        Assert.Equal(_server.Origin + "/report_server/report?message_id=m%201%262&channel=&type=message", address);
        // The middle part of the token, between the dots, is its payload in base64url; the
        // player's id must be the last claim in it.
        Assert.EndsWith(""","social_id":"s-ann"}""", System.Text.Encoding.UTF8.GetString(SocialServer.FromBase64Url(token!.Split('.')[1])));
    }

    [Fact]
    public void Neither_secret_nor_token_is_written_down()
    {
        Developer.IsOn = true;
        try
        {
            _game.Init();
            // No team was made, so there is no chat to open.
            Assert.False(_game.OpenChat());
            ReportManager.ReportPlayer("s-2");
            Assert.Contains(_game.Log, static line => line.Contains("/chat_server/api/v1/ws/es?social_id=s-ann&token="));
        }
        finally
        {
            Developer.IsOn = false;
        }
        // Brings unsaved preferences to disk, so that the files read next include them. Left out
        // is services.json, which holds the secret by design.
        ServicePrefs.Save();
        var written = _game.Log.Concat(DataFolder.List("*").Where(static f => f != "services.json").Select(DataFolder.Read));
        // A token gives itself away by "eyJ", the base64 form of an opening brace, a quote and a
        // letter, with which its JSON parts begin.
        Assert.DoesNotContain(written, static text => text.Contains(SocialServer.GameSecret) || text.Contains("eyJ"));
    }
}
