/*
 * Drives the chat client against a local SocialServer and checks what the player sees, what the
 * server receives and when reconnects happen. The constructor starts the social layer; OpenChat
 * then makes a team, opens its chat and begins to collect errors in _errors. Two clocks matter:
 * Until and Settle give the server real time while game time creeps on, whereas Pass jumps game
 * time ahead to reach a timeout or a retry. The server's behaviour is switched through members of
 * _server before the step that it should affect.
 */
using System.Net.WebSockets;
using Newtonsoft.Json.Linq;
using OrvantaSocial.Chat;
using WebSocketState = OrvantaSocial.Chat.WebSocketState;

namespace Korvane.Tests.Online;

/// <summary>The chat connection and the team's chat over real web sockets.</summary>
public sealed class ChatTests : OnlineTest
{
    /// <summary>
    /// Holds "title: message" in order of arrival, beginning only when OpenChat has subscribed.
    /// </summary>
    private readonly List<string> _errors = [];

    public ChatTests() => _game.Init();

    /// <summary>
    /// The team must exist first, since without a team chat the game's OpenChat answers false.
    /// Waiting for the three joins also gives the tests a fixed start: later counts of commands
    /// build on 3, and no late join can slip in between.
    /// </summary>
    private TeamChatManager OpenChat()
    {
        _game.CreateTeam("Arms");
        Assert.True(_game.OpenChat());
        _game.Until(() => _server.Commands.Count == 3); // the player's channel twice, the team's once
        _game.TeamChat!.OnChatError += (title, message) => _errors.Add($"{title}: {message}");
        return _game.TeamChat;
    }

    /// <summary>Ends a wait whose server never answers: game time goes by at once.</summary>
    private Task Outwait(Func<Task> start, float seconds)
    {
        // Settle lets the request reach the server before the clock jumps; otherwise the wait
        // could run out before anything was sent.
        var task = _game.Begin(start);
        _game.Settle();
        _game.Pass(seconds);
        return task;
    }

    /// <summary>Counted here, since an attempt may need a while to reach the server.</summary>
    private int Attempts => _game.Log.Count(static l => l.EndsWith("<OrvantaChat> ConnectAsync called"));

    [Fact]
    public void A_lost_connection_comes_back_by_itself_and_each_channel_is_joined_again()
    {
        OpenChat();
        _server.DropConnections();
        _game.Until(() => !_game.CanChat());
        var before = Attempts;
        // The first retry is due after 2 seconds: at 1.8 none may have begun, and 1.8 + 0.3 = 2.1
        // is past it. The margins leave room for the little game time that the frames of Until use
        // up.
        _game.Pass(1.8f);
        Assert.Equal(before, Attempts);
        _game.Pass(0.3f);
        _game.Until(_game.CanChat);
        _game.Until(() => _server.Commands.Count == 6);
        // Sorted on both sides, so the order of joining is free, but the player's channel must
        // again appear twice and the team's once.
        Assert.Equal(_server.Commands.Take(3).Select(static c => (string)c["channel"]!).Order(),
            _server.Commands.Skip(3).Select(static c => (string)c["channel"]!).Order());
    }

    [Fact]
    public void After_five_attempts_somebody_must_ask_again()
    {
        Assert.True(_game.Wait(OrvantaChat.ConnectAsync));
        _server.Offline.Add("ann");
        _server.DropConnections();
        _game.Until(() => OrvantaChat.IsAttemptingReconnection);
        // The wait doubles from 2 to 16 seconds, and the fifth is 30 instead of 32. One second
        // before its end no attempt may have been logged; with that second gone, exactly one more
        // handshake must reach the server.
        foreach (var wait in (float[])[2f, 4f, 8f, 16f, 30f])
        {
            var (before, handshakes) = (Attempts, _server.Handshakes);
            _game.Pass(wait - 1f);
            Assert.Equal(before, Attempts);
            _game.Pass(1f);
            _game.Until(() => _server.Handshakes == handshakes + 1);
            _game.Settle();
            _game.Pass(15f); // a refusal is noticed only by the silence that follows
        }
        Assert.False(OrvantaChat.IsAttemptingReconnection);
        _server.Offline.Clear();
        _game.Pass(300f);
        // One handshake of the first connection and five of the retries. The server accepts "ann"
        // again by now, so a sixth retry within the 300 seconds would raise the count.
        Assert.Equal(6, _server.Handshakes);
        Assert.True(_game.Wait(OrvantaChat.ConnectAsync));
    }

    [Fact]
    public void A_server_that_never_finishes_the_handshake_does_not_block_the_next_attempt()
    {
        _server.StallsHandshakes = true;
        // Outwait hands back a plain Task, but the object is still the Task<bool> that
        // ConnectAsync made, so the cast recovers its result. The attempt must end with false
        // after 15 seconds, not with an exception.
        var attempt = (Task<bool>)Outwait(OrvantaChat.ConnectAsync, 15f);
        _game.Until(() => attempt.IsCompleted);
        Assert.False(OnlineGame.End(attempt));
        _server.StallsHandshakes = false;
        Assert.True(_game.Wait(OrvantaChat.ConnectAsync));
    }

    [Fact]
    public void Long_messages_arrive_whole_and_the_server_hears_a_goodbye()
    {
        var chat = OpenChat();
        // This letter takes two bytes in UTF-8, so a message put together from separately decoded
        // pieces could break in the middle of one.
        var text = new string('ä', 50_000);
        _game.Say(text);
        _game.Until(() => _game.Seen().Length > 0);
        Assert.Equal("ann: " + text, _game.Seen());
        _game.Wait(OrvantaChat.Client!.DisconnectAsync);
        _game.Until(() => _server.Goodbyes.Count == 1);
        Assert.Equal([WebSocketCloseStatus.NormalClosure], _server.Goodbyes);
        Assert.Equal(WebSocketState.Closed, OrvantaChat.ConnectionState);
        _game.Wait(() => chat.SendTextMessageAsync("late"));
        Assert.Equal("Connection Error: Not connected to chat", _errors[^1]);
    }

    [Fact]
    public void The_server_hears_a_goodbye_when_the_game_quits()
    {
        OpenChat();
        Loop.Shutdown();
        OnlineGame.Until(() => _server.Goodbyes.Count == 1, []); // no frame follows
        Assert.Equal([WebSocketCloseStatus.NormalClosure], _server.Goodbyes);
    }

    [Fact]
    public void A_page_of_long_texts_arrives_and_one_without_end_is_left_out()
    {
        OpenChat();
        string Message(string id, int length) =>
            """{"type":"message_created","channel":"team_1","payload":{"id":"ID","payload_type":"text","payload":{"text_message":"TEXT"}}}"""
                .Replace("ID", id).Replace("TEXT", new string('a', length));
        // The middle message is over the size limit and the first is below it. The short third one
        // shows that reading goes on after the one left out, and its arrival ends the wait.
        _server.SendRaw(Message("1", 2_000_000));
        _server.SendRaw(Message("2", 17_000_000));
        _server.SendRaw(Message("3", 1));
        _game.Until(() => _game.Seen().EndsWith("|Unknown: a"));
        // The sum is 9 for "Unknown: ", the 2,000,000 letters, 1 for the bar and 10 for "Unknown:
        // a". The name stands in because these messages carry no sender.
        Assert.Equal(2_000_000 + "Unknown: |Unknown: a".Length, _game.Seen().Length);
        // Still the first connection: the oversized message was skipped without a reconnect.
        Assert.Equal(1, _server.Handshakes);
    }

    [Fact]
    public void What_the_server_says_twice_is_shown_once()
    {
        OpenChat();
        _server.Repeats = true;
        _game.Say("a");
        _game.RequestHelp(2);
        _game.Until(() => _game.Seen().Contains("help"));
        // Gives the repeated copies time to arrive; without it the check could pass before they
        // do.
        _game.Settle();
        Assert.Equal("ann: a|help 0/2", _game.Seen());
        Assert.Equal("ann: a|help 0/2", _game.History());
    }

    [Fact]
    public void The_commands_tell_what_went_wrong()
    {
        var chat = OpenChat();
        var sent = _server.Commands.Count;
        _game.Wait(() => chat.SendTextMessageAsync("   "));
        _game.Wait(() => chat.RequestHelpAsync(0));
        _game.Wait(() => chat.GrantRewardAsync(0, "chest"));
        _game.Wait(() => chat.SendHelpAsync(null));
        _game.Wait(() => chat.ClaimRewardAsync(""));
        Assert.Equal(
        [
            "Input Error: Message cannot be empty", "Input Error: Help request amount must be positive",
            "Input Error: Reward max receiver amount must be positive", "Input Error: Target message ID is required",
            "Input Error: Target message ID is required",
        ], _errors);
        // Bad input is refused on the client, so the server's count has not moved.
        Assert.Equal(sent, _server.Commands.Count);

        _server.Denied.Add("new_message");
        var refused = _game.Begin(() => chat.SendTextMessageAsync("a"));
        // The sixth error is the server's denial. The send itself still waits for its
        // acknowledgment, which fails 10 seconds later as a seventh error, yet the task completes
        // without throwing: callers hear of it only through OnChatError.
        _game.Until(() => _errors.Count == 6);
        _game.Pass(10f);
        Assert.True(refused.IsCompletedSuccessfully);
        Assert.Equal(["Request Denied: Too many", "Send Error: Failed to send message. Reason: Server acknowledgment timed out"], _errors[^2..]);

        _server.Ignored.Add("history_requested");
        // Unlike a send, a history request that gets no answer within 10 seconds ends as a
        // cancelled task.
        Assert.True(Outwait(() => chat.GetHistoryAsync(), 10f).IsCanceled);
        _server.Ignored.Clear();
        Assert.Equal("", _game.History()); // and the next one works
        var asked = (JObject)_server.Commands[^1]["payload"]!;
        Assert.Equal(["from_message_id", "limit", "request_id"], asked.Properties().Select(static p => p.Name));
        // A first page is asked for with an empty start id and 100 messages; 36 is the length of a
        // GUID written with hyphens.
        Assert.Equal(("", 100, 36), ((string?)asked["from_message_id"], (int)asked["limit"]!, ((string)asked["request_id"]!).Length));
    }

    [Fact]
    public void A_claimed_reward_stays_marked_through_the_servers_updates()
    {
        var chat = OpenChat();
        var updates = new List<ChatMessage>();
        chat.OnMessageUpdate += updates.Add;
        _game.Wait(() => chat.GrantRewardAsync(3, null));
        _game.Until(() => _game.Seen() == "REWARD");
        // A JSON null would still be found as a token, so this demands that the member is left out
        // altogether when no reward id is given.
        Assert.False(_server.Commands[^1]["payload"]!.SelectToken("reward_id") is not null);
        _game.Wait(() => chat.ClaimRewardAsync("m001"));
        _game.Until(() => updates.Count == 2);
        Assert.True(((RewardMessage)updates[^1]).IsClaimedByMe);
        Assert.Equal(["s-ann"], ((RewardMessage)_game.Wait(() => chat.GetHistoryAsync()).Single()).Receivers);
    }

    [Fact]
    public void The_cards_of_those_who_ask_to_join_outlive_a_network_error()
    {
        var chat = OpenChat();
        _server.Answers["/team/join_requests"] = (200, """[{"social_id":"s-2","player_info":{"player_name":"Ben"}}]""");
        // The event names nobody: whose card is shown follows from the answer of
        // /team/join_requests, asked for after the announcement.
        void Announce() =>
            _server.SendRaw("""
                {"type":"message_created","channel":"team_1","payload":
                {"id":"j","payload_type":"join_request","payload":{"join_request":{}}}}
                """);
        Announce();
        _game.Until(() => _game.Seen() == "card s-2");
        var gone = 0;
        chat.OnMessageDelete += _ => gone++;

        _server.Troubles["/team/join_requests"] = SocialServer.Trouble.Cut;
        Announce();
        _game.Until(() => _server.To("/team/join_requests").Count == 2);
        // The request has reached the server, but its failure still has to travel back before
        // "nothing was deleted" means anything.
        _game.Settle();
        Assert.Equal(0, gone);

        _server.Troubles.Clear();
        // A real answer without applicants, in contrast to the failed one, does remove the card.
        _server.Answers["/team/join_requests"] = (200, "[]");
        Announce();
        _game.Until(() => gone == 1);
    }

    [Fact]
    public void The_chat_starts_with_the_social_layer_when_the_server_wants_it()
    {
        // Set before Restart, because the constructor's Init has already run without it.
        // OnlineGame.Dispose takes the override back.
        RemoteConfig.GetInstance().Override("""{"orvanta_chat_enabled":"true"}""");
        _game.Restart();
        Assert.Equal("done", _game.Init());
        _game.Until(() => _server.Listeners == 1);
    }
}
