using System.Text;
using Newtonsoft.Json.Linq;
using OrvantaSocial.Chat;

namespace Korvane.Tests.Online;

/// <summary>The chat's protocol over a line that the test holds in its hands, on the game's clock.</summary>
public sealed class ChatClientTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly Line _line = new();
    private readonly ChatClient _chat;
    private readonly List<string> _errors = [];

    public ChatClientTests()
    {
        _chat = new ChatClient(_line);
        _chat.ErrorOccurred += (_, args) => _errors.Add($"{args.Title}: {args.Message}");
    }

    public void Dispose()
    {
        _chat.Dispose();
        _world.Dispose();
    }

    private sealed class Line : IWebSocketClient
    {
        public event Action? OnOpen;
        public event Action<string>? OnClose;
        public event Action<string>? OnError { add { } remove { } }
        public event Action<byte[]>? OnMessage;

        public WebSocketState State { get; private set; } = WebSocketState.Closed;
        public List<JObject> Sent { get; } = [];

        /// <summary>How many sends fail before one goes through.</summary>
        public int Failures;

        public void Open()
        {
            State = WebSocketState.Open;
            OnOpen?.Invoke();
        }

        public void Drop()
        {
            State = WebSocketState.Closed;
            OnClose?.Invoke("cut");
        }

        public void Receive(string text) => OnMessage?.Invoke(Encoding.UTF8.GetBytes(text));
        public Task ConnectAsync(string url, IReadOnlyDictionary<string, string> headers) => Task.CompletedTask;
        public Task CloseAsync() => Task.CompletedTask;

        public Task SendTextAsync(string data)
        {
            if (Failures-- > 0) return Task.FromException(new IOException("broken"));
            Sent.Add(JObject.Parse(data));
            return Task.CompletedTask;
        }
    }

    private Task<AckPayloadWrapper?> Send(string text, bool waitForAck = false, CancellationToken stop = default)
    {
        using (GameThread.Enter()) return _chat.SendMessageAsync("team_7", "new_message", new { body = text, nothing = (string?)null }, waitForAck, stop);
    }

    private void In(Action action)
    {
        using (GameThread.Enter()) action();
    }

    private IEnumerable<string> Sent => _line.Sent.Select(static m => (string)m["payload"]!["body"]!);

    [Fact]
    public void What_was_said_without_a_connection_is_sent_once_and_in_order()
    {
        foreach (var text in "abc") Assert.Null(OnlineGame.End(Send($"{text}")));
        Assert.Equal(3, _errors.Count(static e => e == "Send Error: Not connected to the server. Message queued for delivery after reconnection."));

        _line.Failures = 1;
        In(_line.Open);
        Loop.Run(1.9f);
        Assert.Empty(Sent);
        Loop.Run(0.18f);
        Assert.Equal(["a", "b"], Sent); // a pause lies between two messages
        _line.Drop();
        var reported = _errors.Count;
        Loop.Run(60f);
        Assert.Equal(reported, _errors.Count); // the rest waits in silence
        In(_line.Open);
        Loop.Run(60f);
        Assert.Equal(["a", "b", "c"], Sent);
        Assert.Equal(3, _line.Sent.Select(static m => (string)m["id"]!).Distinct().Count());
        Assert.Equal(["id", "type", "channel", "payload"], _line.Sent[0].Properties().Select(static p => p.Name));
        Assert.Equal("""{"body":"a"}""", _line.Sent[0]["payload"]!.ToString(Newtonsoft.Json.Formatting.None));
    }

    [Fact]
    public void A_message_that_fails_three_times_is_gone()
    {
        Send("a");
        Send("b");
        _line.Failures = 3;
        In(_line.Open);
        Loop.Run(2f + 4f + 8f + 1f);
        Assert.Equal(["b"], Sent);
        Assert.Equal("Send Error: Failed to send message after multiple retries.", _errors[^1]);
        _line.Drop();
        In(_line.Open);
        Loop.Run(30f);
        Assert.Equal(["b"], Sent);
    }

    [Fact]
    public void An_acknowledgement_counts_for_its_own_message_only()
    {
        In(_line.Open);
        var ack = Send("a", waitForAck: true);
        var id = _line.Sent[0]["id"];
        void Acknowledge(string channel, object? source, string kind = "taken") => In(() =>
            _line.Receive($$"""{"payload":{"payload_type":"{{kind}}","source_event_id":"{{source}}"},"type":"ACKED","channel":"{{channel}}"}"""));

        Acknowledge("team_8", id);
        Acknowledge("team_7", "another");
        Acknowledge("team_7", id, "history_delivered");
        Loop.Run(1f);
        Assert.False(ack.IsCompleted);
        Acknowledge("team_7", id);
        Loop.Run(0.1f);
        Assert.Equal("taken", OnlineGame.End(ack)!.PayloadType);

        ack = Send("b", waitForAck: true);
        Time.Scale = 0f;
        Loop.Run(20f);
        Assert.False(ack.IsCompleted); // the game is stopped, and so is the patience
        Time.Scale = 1f;
        Loop.Run(9.9f);
        Assert.False(ack.IsCompleted);
        Loop.Run(0.2f);
        Assert.Equal("Server acknowledgment timed out", Assert.IsType<TimeoutException>(ack.Exception!.InnerException).Message);
        Assert.Empty(_errors);

        using var stop = new CancellationTokenSource();
        ack = Send("c", waitForAck: true, stop.Token);
        stop.Cancel();
        Loop.Run(0.1f);
        Assert.True(ack.IsCanceled);
        _line.Drop();
        In(_line.Open);
        Loop.Run(5f);
        Assert.Equal(["a", "b", "c"], Sent); // neither is sent again
    }

    [Theory]
    [InlineData("", null)]
    [InlineData("[]", null)]
    [InlineData("{}", null)]
    [InlineData("{nonsense}", "Message Parse Error")]
    [InlineData("""{"type":"message_created","channel":"team_7"}""", null)]
    [InlineData("""{"type":"message_created","channel":"team_7","payload":{"created_at":"soon"}}""", null)]
    [InlineData("""{"type":"message_created","channel":"team_7","payload":5}""", "Message Parse Error")]
    [InlineData("""{"type":"news","channel":"team_7","payload":{}}""", null)]
    public void Nonsense_from_the_server_harms_nobody(string text, string? error)
    {
        var messages = 0;
        _chat.MessageCreated += (_, args) => messages += args.Message.SenderLevel + 1;
        In(_line.Open);
        In(() => _line.Receive(text));
        Assert.Equal(0, messages);
        Assert.Equal(error is null ? 0 : 1, _errors.Count(e => e.StartsWith(error ?? "-")));
        In(() => _line.Receive("""{"type":"message_created","channel":"team_7","payload":{"sender_level":null,"deleted_at":null}}"""));
        Assert.Equal(1, messages);
    }

    [Fact]
    public void A_token_says_who_asks_and_cannot_be_forged_by_a_name()
    {
        Clock.Source = static () => new DateTimeOffset(2040, 1, 1, 0, 0, 0, TimeSpan.Zero);
        var token = JwtHelper.GenerateJwtToken("""a","iss":"x\""", "game", "secret", null).Split('.');
        Assert.Equal("eyJhbGciOiJIUzI1NiIsInR5cCI6IkpXVCJ9", token[0]);
        Assert.Equal("""{"sub":"a\",\"iss\":\"x\\","iss":"game","iat":2208988800,"exp":2240092800}""",
            Encoding.UTF8.GetString(SocialServer.FromBase64Url(token[1])));
    }
}
