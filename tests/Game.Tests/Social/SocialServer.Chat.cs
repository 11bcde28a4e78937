/*
 * Plays the server end of a WebSocket chat for tests. Talk checks the handshake, registers a
 * Listener and reads until the socket ends, handing each message to Take as a JSON command. Take
 * records the command, may store or change a channel message, which Broadcast passes to the
 * subscribed listeners, and may answer the sender with an acknowledgement or denial. Listeners,
 * messages and the message counter are shared by the connections; Take and the helpers below it do
 * not lock, so Talk holds _lock around the whole command.
 */
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Korvane.Tests.Online;

// The chat server: channels with their messages, sent to all who announced themselves on them.
public sealed partial class SocialServer
{
    private sealed record Listener(HttpContext Call, WebSocket Socket, PlayerState Player)
    {
        /// <summary>
        /// Starts empty, so a new connection gets no broadcasts until Take accepts a "connect"
        /// command from it.
        /// </summary>
        public HashSet<string> Channels { get; } = [];
        /// <summary>
        /// A WebSocket allows one outstanding send at a time, and Send does not await its work, so
        /// each send waits here for its turn.
        /// </summary>
        public SemaphoreSlim Sending { get; } = new(1);
    }

    private readonly List<Listener> _listeners = [];
    private readonly Dictionary<string, List<JObject>> _messages = [];
    private int _lastMessage;

    /// <summary>Commands in the order in which they came.</summary>
    public List<JObject> Commands { get; } = [];
    /// <summary>
    /// Gets one entry per ended conversation, null when the client sent no close frame.
    /// </summary>
    public List<WebSocketCloseStatus?> Goodbyes { get; } = [];
    /// <summary>
    /// Refused and stalled attempts count too, as the number goes up before the checks.
    /// </summary>
    public int Handshakes { get; private set; }

    /// <summary>Commands of these types get no acknowledgement, or are denied.</summary>
    public HashSet<string> Ignored { get; } = [];
    public HashSet<string> Denied { get; } = [];
    /// <summary>Everything is sent to the clients twice.</summary>
    public bool Repeats { get; set; }
    /// <summary>The handshake is taken and never answered.</summary>
    public bool StallsHandshakes { get; set; }

    public int Listeners
    {
        get
        {
            lock (_lock) return _listeners.Count;
        }
    }

    /// <summary>As when a cable is pulled: nobody says goodbye.</summary>
    public void DropConnections(string? user = null)
    {
        // The loop runs over a copy because _lock can be re-entered: a Talk cleaned up on this
        // thread during Abort may remove its listener. Players compare by reference, so each
        // connection of the named user is cut.
        lock (_lock)
            foreach (var listener in _listeners.ToArray())
                if (user is null || listener.Player == GetPlayer(user)) listener.Call.Abort();
    }

    /// <summary>
    /// Reaches the listeners whatever their channels and without an envelope, so a test can send
    /// malformed or unknown text. Repeats doubles this as well.
    /// </summary>
    public void SendRaw(string text)
    {
        lock (_lock)
            foreach (var listener in _listeners) Send(listener, text);
    }

    private async Task Talk(HttpContext call)
    {
        PlayerState? player;
        lock (_lock)
        {
            Handshakes++;
            var socialId = call.Request.Query["social_id"].ToString();
            player = _players.Values.FirstOrDefault(p => p.Id == socialId);
            // Id[2..] cuts off the "s-", so Offline holds bare user names. The social id must come
            // both in the query and as the bearer value, such as "Bearer s-u1", next to a signed
            // token for the same player.
            if (player is null || Offline.Contains(player.Id[2..]) || call.Request.Path != "/chat_server/api/v1/ws/es" ||
                call.Request.Headers.Authorization != "Bearer " + socialId || !IsValid(call.Request.Query["token"], player))
            {
                call.Response.StatusCode = 403;
                return;
            }
        }
        // Stalling comes after the checks, so a bad handshake still gets its 403.
        if (StallsHandshakes)
        {
            await Stall(call);
            return;
        }
        using var socket = await call.WebSockets.AcceptWebSocketAsync();
        var listener = new Listener(call, socket, player);
        lock (_lock) _listeners.Add(listener);
        try
        {
            var buffer = new byte[1 << 20];
            while (socket.State == WebSocketState.Open)
            {
                var length = 0;
                ValueWebSocketReceiveResult part;
                do
                {
                    // A message may arrive in several parts; each is written behind the last, and
                    // the text is decoded only when whole, so a character split between parts
                    // survives.
                    part = await socket.ReceiveAsync(buffer.AsMemory(length), CancellationToken.None);
                    length += part.Count;
                }
                while (!part.EndOfMessage);
                if (part.MessageType == WebSocketMessageType.Close) break;
                lock (_lock) Take(listener, JObject.Parse(Encoding.UTF8.GetString(buffer, 0, length)));
            }
        }
        catch (Exception error) when (error is WebSocketException or IOException or ObjectDisposedException or OperationCanceledException)
        {
            // the client went without a word
        }
        finally
        {
            // Runs for errors outside the filter too, so a dead socket does not stay in the list.
            // Removal and goodbye share one lock, so code holding it sees both or neither.
            lock (_lock)
            {
                _listeners.Remove(listener);
                Goodbyes.Add(socket.CloseStatus);
            }
        }
    }

    private static bool IsValid(string? token, PlayerState player)
    {
        // A null token, or one without exactly three dot-separated parts, fails here. The
        // signature is then recomputed over "header.claims" with GameSecret, the issuer must be
        // GameId, and "s-" plus the subject must equal the player's id.
        if (token?.Split('.') is not [var header, var claims, var signature]) return false;
        var expected = HMACSHA256.HashData(Encoding.UTF8.GetBytes(GameSecret), Encoding.UTF8.GetBytes($"{header}.{claims}"));
        var said = JObject.Parse(Encoding.UTF8.GetString(FromBase64Url(claims)));
        return FromBase64Url(signature).SequenceEqual(expected) && (string?)said["iss"] == GameId && "s-" + said["sub"] == player.Id;
    }

    /// <summary>
    /// Restores the standard alphabet and the dropped padding: 43 characters, the length of a
    /// 32-byte hash, give (43 + 3) / 4 * 4 = 44, so one "=" is added.
    /// </summary>
    public static byte[] FromBase64Url(string text) =>
        Convert.FromBase64String(text.Replace('-', '+').Replace('_', '/').PadRight((text.Length + 3) / 4 * 4, '='));

    private void Take(Listener from, JObject command)
    {
        Commands.Add(command);
        var (type, channel, payload) = ((string)command["type"]!, (string)command["channel"]!, (JObject)command["payload"]!);
        // An ignored command is recorded but not carried out, unlike one that merely loses its
        // acknowledgement on the way back.
        if (Ignored.Contains(type)) return;
        if (Denied.Contains(type))
        {
            Send(from, Envelope("denied", channel, new JObject { ["reason"] = "Too many", ["source_event_id"] = command["id"] }));
            return;
        }
        switch (type)
        {
            case "connect":
                // Only the player's own channel and that of the current team are accepted; another
                // is passed over silently, and neither case is acknowledged.
                if (channel == "player_" + from.Player.Id || channel == from.Player.Team?.Channel) from.Channels.Add(channel);
                return;
            case "history_requested":
                // A channel without messages yields an empty list, not an error.
                var history = new JObject { ["messages"] = new JArray(_messages.GetValueOrDefault(channel) ?? []), ["has_more"] = false };
                Acknowledge(from, command, "history_delivered", history);
                return;
            case "new_message":
                Announce(channel, from.Player, "text", payload["body"]!);
                break;
            case "request_help":
                Announce(channel, from.Player, "help_request",
                    new JObject { ["requested"] = payload["requested"], ["received"] = 0, ["senders"] = new JArray() });
                break;
            case "send_help":
                Contribute(channel, payload, "help_request", "senders", from.Player, static help => help["received"] = (int)help["received"]! + 1);
                break;
            case "grant_reward":
                Announce(channel, from.Player, "reward",
                    new JObject { ["reward_id"] = payload["reward_id"], ["max_receiver"] = payload["max_receiver"], ["receivers"] = new JArray() });
                break;
            case "claim_reward":
                Contribute(channel, payload, "reward", "receivers", from.Player, static _ => { });
                break;
        }
        // Reached after the broadcast has been started, so a sender subscribed to the channel has
        // its own message under way before the acknowledgement.
        Acknowledge(from, command, "taken", []);
    }

    private void Acknowledge(Listener to, JObject command, string kind, JObject payload) => Send(to, Envelope("acked", (string)command["channel"]!,
        new JObject { ["payload_type"] = kind, ["payload"] = payload, ["source_event_id"] = command["id"] }));

    /// <summary>
    /// Changes the stored message in place, so later history shows the new state, and broadcasts it
    /// whole. A first "send_help" by s-u1 turns "received" from 0 to 1 and "senders" into ["s-u1"].
    /// An unknown channel or message id throws.
    /// </summary>
    private void Contribute(string channel, JObject command, string kind, string list, PlayerState player, Action<JToken> change)
    {
        var message = _messages[channel].First(m => (string?)m["id"] == (string?)command["target_message_id"]);
        var content = message["payload"]![kind]!;
        ((JArray)content[list]!).Add(player.Id);
        change(content);
        Broadcast(channel, Envelope("message_updated", channel, message));
    }

    private void Announce(string channel, PlayerState sender, string kind, JToken content)
    {
        // One counter runs across the channels and gives both id and order: the first message is
        // "m001" with created_at 1, which is no clock time. Content sits under its kind, except
        // that "text" uses the key "text_message".
        var message = new JObject
        {
            ["id"] = $"m{++_lastMessage:000}", ["sender"] = sender.Id, ["sender_name"] = sender.Name, ["payload_type"] = kind,
            ["payload"] = new JObject { [kind == "text" ? "text_message" : kind] = content }, ["created_at"] = _lastMessage, ["deleted_at"] = null,
        };
        if (!_messages.TryGetValue(channel, out var all)) _messages[channel] = all = [];
        all.Add(message);
        Broadcast(channel, Envelope("message_created", channel, message));
    }

    /// <summary>
    /// The clone keeps a stored message from becoming a child of the envelope, and the returned
    /// string is a snapshot that later changes cannot reach.
    /// </summary>
    private static string Envelope(string type, string channel, JObject payload) =>
        new JObject { ["id"] = "e", ["type"] = type, ["channel"] = channel, ["payload"] = payload.DeepClone() }.ToString();

    private void Broadcast(string channel, string text)
    {
        foreach (var listener in _listeners)
            if (listener.Channels.Contains(channel)) Send(listener, text);
    }

    private void Send(Listener to, string text)
    {
        // The tasks are dropped so that callers holding _lock never wait for a slow client;
        // SendInOrder therefore has to deal with lost connections itself.
        for (var times = Repeats ? 2 : 1; times > 0; times--) _ = SendInOrder(to, Encoding.UTF8.GetBytes(text));
    }

    private static async Task SendInOrder(Listener to, byte[] text)
    {
        await to.Sending.WaitAsync();
        try
        {
            await to.Socket.SendAsync(text, WebSocketMessageType.Text, true, CancellationToken.None);
        }
        catch (Exception error) when (error is WebSocketException or IOException or ObjectDisposedException
            or InvalidOperationException or OperationCanceledException)
        {
            // gone meanwhile
        }
        finally
        {
            to.Sending.Release();
        }
    }
}
