/*
 * Translates between the chat server's JSON and typed events over one web socket. SendMessageAsync
 * sends at once through SendNowAsync or, without an open socket, puts the command in a queue that
 * ProcessPendingMessagesAsync empties after the next opening. Incoming bytes pass from
 * HandleWebSocketMessage, which checks the envelope, to Dispatch, which reads the payload and
 * raises the matching event. Acknowledgements return to the waiting sender through
 * MessageAcknowledged, matched by channel and event id. Connection changes and errors are told
 * through guarded events, so a failing listener does not disturb the client.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace OrvantaSocial.Chat;

/// <summary>
/// Speaks the chat server's protocol: commands that the server acknowledges, and events. What is sent without a connection
/// waits for the next one.
/// </summary>
public sealed class ChatClient : IDisposable
{
    private const string LogFilter = nameof(ChatClient);
    private const string SendError = "Send Error";
    private const float AckSeconds = 10f;
    /// <summary>
    /// The log text for a dropped message names this number by hand, so change both together.
    /// </summary>
    private const int MostAttempts = 3;
    /// <summary>
    /// Above this the queue's size is logged; nothing is refused or dropped for it.
    /// </summary>
    private const int ManyPending = 50;

    private static readonly JsonSerializerSettings JsonSettings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateParseHandling = DateParseHandling.None, // a text that looks like a date stays the text it is
    };
    /// <summary>
    /// Payloads are read in two steps, first as a JObject and then as their type. The same settings
    /// serve both, so a date text is left alone in each.
    /// </summary>
    private static readonly JsonSerializer Serializer = JsonSerializer.Create(JsonSettings);

    /// <summary>
    /// The payload is turned into JSON when it is sent, not when it is queued, so an object must
    /// not be changed while it waits.
    /// </summary>
    private readonly record struct PendingMessage(string ChannelId, string MessageType, object Payload, string EventId);

    private readonly IWebSocketClient _webSocketClient;
    private readonly Queue<PendingMessage> _pendingMessages = [];
    /// <summary>
    /// Keeps a second sender away from the queue: two loops would peek at the same head and send it
    /// twice.
    /// </summary>
    private bool _processingPendingMessages;
    private bool _disposed;

    public event EventHandler<ConnectionStatusEventArgs>? ConnectionStatusChanged;
    public event EventHandler<ErrorEventArgs>? ErrorOccurred;
    public event EventHandler<MessageCreatedEventArgs>? MessageCreated;
    public event EventHandler<MessageUpdatedEventArgs>? MessageUpdated;
    public event EventHandler<MessageDeletedEventArgs>? MessageDeleted;
    public event EventHandler<HistoryReceivedEventArgs>? HistoryReceived;
    /// <summary>Any command but the request for history.</summary>
    public event EventHandler<MessageAcknowledgedEventArgs>? MessageAcknowledged;
    public event EventHandler<RequestDeniedEventArgs>? RequestDenied;

    public ChatClient(IWebSocketClient webSocketClient)
    {
        ArgumentNullException.ThrowIfNull(webSocketClient);
        _webSocketClient = webSocketClient;
        webSocketClient.OnOpen += HandleWebSocketOpen;
        webSocketClient.OnClose += HandleWebSocketClose;
        webSocketClient.OnError += HandleWebSocketError;
        webSocketClient.OnMessage += HandleWebSocketMessage;
    }

    public WebSocketState ConnectionState => _webSocketClient.State;
    private bool IsOpen => ConnectionState == WebSocketState.Open;

    /// <summary>Ends normally also when the server refuses: the state tells.</summary>
    public async Task ConnectAsync(string url, string authToken)
    {
        Require(url, nameof(url));
        Require(authToken, nameof(authToken));
        LogPrivate("ConnectAsync called with URL: " + JwtHelper.WithoutToken(url));
        // Returns without raising a status event, since nothing has changed.
        if (IsOpen)
        {
            LogPrivate("Already connected.");
            return;
        }
        try
        {
            // Success is not told from here: the connected status comes from HandleWebSocketOpen.
            await _webSocketClient.ConnectAsync(url, new Dictionary<string, string> { ["Authorization"] = "Bearer " + authToken });
        }
        catch (Exception error)
        {
            LogError("Connection failed: " + error.Message);
            NotifyError("Connection Failed", error.Message);
            NotifyConnectionStatusChanged(false, "Connection Exception");
            // A failed connect is both raised as events and thrown, whereas DisconnectAsync keeps
            // its failure to the events.
            throw;
        }
    }

    public async Task DisconnectAsync()
    {
        if (ConnectionState is WebSocketState.Closed or WebSocketState.Closing) return;
        try
        {
            await _webSocketClient.CloseAsync();
        }
        catch (Exception error)
        {
            LogError("Disconnection error - " + error.Message);
            NotifyError("Disconnection Error", error.Message);
            NotifyConnectionStatusChanged(false, "Disconnection Exception");
        }
    }

    /// <summary>Gives the acknowledgement when it was asked for; null when the command had to be queued.</summary>
    public async Task<AckPayloadWrapper?> SendMessageAsync(string channelId, string messageType, object payload, bool waitForAck = false,
        CancellationToken cancellationToken = default)
    {
        Require(channelId, nameof(channelId));
        Require(messageType, nameof(messageType));
        ArgumentNullException.ThrowIfNull(payload);
        var message = new PendingMessage(channelId, messageType, payload, NewEventId());
        // The wish for an acknowledgement is not kept in the queue, so a caller who asked for one
        // gets null at once and learns nothing of the later delivery.
        if (!IsOpen)
        {
            _pendingMessages.Enqueue(message);
            LogPrivate($"WebSocket not open, message queued: {messageType} to {channelId}");
            if (_pendingMessages.Count > ManyPending) LogPrivate($"Pending messages queue is large: {_pendingMessages.Count} messages");
            // The player is told when the socket is closed; while it is connecting or closing the
            // message is queued with a log line alone.
            if (ConnectionState == WebSocketState.Closed) NotifyError(SendError,
                "Not connected to the server. Message queued for delivery after reconnection.");
            return null;
        }
        try
        {
            return await SendNowAsync(message, waitForAck, cancellationToken);
        }
        catch (Exception error) when (error is not (JsonException or TimeoutException or OperationCanceledException))
        {
            // A transport failure keeps the message for the next run of the queue, and the caller
            // still sees the exception. The filter leaves out three kinds: bad JSON would fail
            // again, after a timeout the server may already have the message, and a cancelled one
            // is no longer wanted.
            _pendingMessages.Enqueue(message);
            throw;
        }
    }

    /// <summary>
    /// Sends one message on the open socket and, if asked, waits for the acknowledgement that
    /// carries its event id. It never queues; what becomes of a failed message is decided by the
    /// caller.
    /// </summary>
    private async Task<AckPayloadWrapper?> SendNowAsync(PendingMessage message, bool waitForAck, CancellationToken cancellationToken)
    {
        var (channelId, messageType, payload, eventId) = message;
        var reply = new TaskCompletionSource<AckPayloadWrapper>();
        try
        {
            var text = JsonConvert.SerializeObject(new OutgoingMessage(eventId, messageType, channelId, payload), JsonSettings);
            LogPrivate($"Sending {messageType} to {channelId} with ID: {eventId}");
            if (waitForAck) MessageAcknowledged += TakeReply; // before the send: a fast server answers at once
            await _webSocketClient.SendTextAsync(text);
            // Returning here still runs the finally block; removing a handler that was never added
            // does nothing.
            if (!waitForAck) return null;

            // The ten seconds start after the send has finished, so a slow send does not use them
            // up.
            using var limit = new GameTimeLimit(AckSeconds, cancellationToken);
            try
            {
                var ack = await reply.Task.WaitAsync(limit.Token);
                LogPrivate("Successfully received ack for message ID: " + eventId);
                return ack;
            }
            catch (OperationCanceledException) when (!cancellationToken.IsCancellationRequested)
            {
                LogError("Acknowledgment timed out for message ID: " + eventId);
                // Turns the time limit into its own exception type, so callers can tell it from
                // their own cancellation, which the filter lets through unchanged.
                throw new TimeoutException("Server acknowledgment timed out");
            }
        }
        catch (JsonException error)
        {
            LogError("JSON Serialization Error - " + error.Message);
            NotifyError("Serialization Error", error.Message);
            throw;
        }
        catch (TimeoutException)
        {
            // No error event is raised for a timeout; telling the player is left to whoever awaits
            // the send.
            LogError("Timeout waiting for acknowledgment for message ID: " + eventId);
            throw;
        }
        catch (Exception error)
        {
            LogError("Failed to send message - " + error.Message);
            NotifyError(SendError, error.Message);
            throw;
        }
        finally
        {
            // Runs on every way out, or each acknowledged send would leave a handler behind.
            MessageAcknowledged -= TakeReply;
        }

        void TakeReply(object? sender, MessageAcknowledgedEventArgs args)
        {
            LogPrivate($"Received ack for channel {args.ChannelId}, client message ID: {args.AckInfo.SourceEventId}, message ID: {eventId}");
            // Several sends may wait at once and each hears every acknowledgement, so channel and
            // event id must both match.
            if (args.ChannelId == channelId && args.AckInfo.SourceEventId == eventId) reply.TrySetResult(args.AckInfo);
        }
    }

    /// <summary>
    /// Sends what waits, in its order. A message stays at the head until it is sent or has failed three times, so it is never sent twice;
    /// when the connection goes, the next one continues.
    /// </summary>
    private async Task ProcessPendingMessagesAsync()
    {
        // If the socket closes and reopens during a delay, the running loop carries on and the
        // call from HandleWebSocketOpen ends here.
        if (_processingPendingMessages) return;
        _processingPendingMessages = true;
        try
        {
            while (!_disposed && IsOpen && _pendingMessages.TryPeek(out var message))
            {
                var isSent = false;
                // The count has no step in the header: it rises in the catch, so it counts
                // failures, and success ends the loop through isSent.
                for (var retry = 0; retry < MostAttempts && !isSent;)
                {
                    LogPrivate($"Attempt {retry + 1}: Sending queued message: {message.MessageType} to {message.ChannelId}");
                    try
                    {
                        // Each attempt gets a new event id. Nobody waits for an acknowledgement of
                        // a queued message, so nothing depends on the earlier one.
                        await SendNowAsync(message with { EventId = NewEventId() }, waitForAck: false, CancellationToken.None);
                        isSent = true;
                    }
                    catch (Exception error)
                    {
                        retry++;
                        LogError($"Retry {retry} failed: {error.Message}");
                        // The delay doubles: 2, 4 and then 8 after the third failure, before the
                        // message is given up.
                        await GameTime.Delay(1 << retry);
                        // The message is still at the head, so the next opening begins with it and
                        // with a fresh count of attempts.
                        if (_disposed || !IsOpen) return;
                    }
                }
                // Dispose empties the queue, and Dequeue would throw on an empty one if that
                // happened during the send.
                if (_disposed) return;
                // Others add only at the tail, so the head is still the message that was peeked.
                _pendingMessages.Dequeue();
                if (!isSent)
                {
                    LogError("Message dropped after 3 retries: " + message.MessageType);
                    NotifyError(SendError, "Failed to send message after multiple retries.");
                }
                await GameTime.Delay(0.05f);
            }
        }
        finally
        {
            _processingPendingMessages = false;
        }
    }

    private void HandleWebSocketOpen()
    {
        // Listeners are told first, so what they send in answer can go out before the queued
        // messages.
        NotifyConnectionStatusChanged(true, "");
        _ = ProcessPendingMessagesAsync();
    }

    private void HandleWebSocketClose(string reason) => NotifyConnectionStatusChanged(false, reason);

    private void HandleWebSocketError(string errorMessage)
    {
        NotifyError("WebSocket Error", errorMessage);
        // When the socket is closed or closing, telling the lost connection is left to
        // HandleWebSocketClose.
        if (ConnectionState is not (WebSocketState.Closed or WebSocketState.Closing)) NotifyConnectionStatusChanged(false, "WebSocket Error Occurred");
    }

    private void HandleWebSocketMessage(byte[]? messageBytes)
    {
        try
        {
            if (messageBytes is not { Length: > 0 })
            {
                LogError("Received empty message");
                return;
            }
            // BitConverter throws when asked for more bytes than there are, hence the smaller of
            // the two numbers.
            LogPrivate("Received message bytes (first 10): " + BitConverter.ToString(messageBytes, 0, Math.Min(10, messageBytes.Length)));
            var text = Encoding.UTF8.GetString(messageBytes);
            // A quick test before parsing, and a strict one: an array such as [1], or an object
            // followed by a line break, is refused too.
            if (!text.StartsWith('{') || !text.EndsWith('}'))
            {
                LogError("Received non-JSON message: " + Shorten(text, 50));
                return;
            }
            LogPrivate("Received: " + Shorten(text, 200));
            // The payload stays a JObject here because its type depends on the message's own type,
            // which Dispatch looks at.
            var message = JsonConvert.DeserializeObject<IncomingMessageWrapper>(text, JsonSettings);
            if (message is null) LogError("Received message with invalid format");
            else if (string.IsNullOrEmpty(message.Type)) LogError("Received message with missing type");
            else if (string.IsNullOrEmpty(message.Channel)) LogError("Received message with missing channel");
            else Dispatch(message.Type, message.Channel, message.Payload);
        }
        catch (JsonException error)
        {
            LogError("JSON Deserialization Error - " + error.Message);
            NotifyError("Message Parse Error", error.Message);
        }
        catch (Exception error)
        {
            LogError("Error handling received message - " + error.Message);
            NotifyError("Message Handling Error", error.Message);
        }
    }

    /// <summary>
    /// Raises the event that belongs to the type, without regard to case. A missing payload raises
    /// nothing.
    /// </summary>
    private void Dispatch(string type, string channel, JObject? payload)
    {
        try
        {
            switch (type.ToLowerInvariant())
            {
                case "message_created":
                    if (Read<MessageContentPayload>(payload) is { } created) MessageCreated?.Invoke(this, new MessageCreatedEventArgs(channel, created));
                    break;
                case "message_updated":
                    if (Read<MessageContentPayload>(payload) is { } updated) MessageUpdated?.Invoke(this, new MessageUpdatedEventArgs(channel, updated));
                    break;
                case "message_deleted":
                    if (Read<DeletedMessagePayload>(payload) is { } deleted) MessageDeleted?.Invoke(this, new MessageDeletedEventArgs(channel, deleted));
                    break;
                case "acked":
                    if (Read<AckPayloadWrapper>(payload) is { } ack) HandleAckMessage(channel, ack);
                    break;
                case "denied":
                    if (Read<DeniedPayload>(payload) is { } denial) RequestDenied?.Invoke(this, new RequestDeniedEventArgs(channel, denial));
                    break;
                default:
                    LogPrivate("Received unhandled message type: " + type);
                    break;
            }
        }
        catch (Exception error)
        {
            // A payload of the wrong shape or a listener that throws ends here with a log line and
            // no ErrorOccurred. Later subscribers of the same event do not hear that message.
            LogError($"Error processing message of type {type}: {error.Message}");
        }
    }

    private void HandleAckMessage(string channel, AckPayloadWrapper ack)
    {
        // The history comes wrapped in an acknowledgement. It is taken out here, so a sender
        // waiting on MessageAcknowledged never sees it.
        if (ack.PayloadType?.ToLowerInvariant() == "history_delivered")
        {
            if (Read<HistoryDeliveredPayload>(ack.Payload) is { } history) HistoryReceived?.Invoke(this, new HistoryReceivedEventArgs(channel, history));
            return;
        }
        try
        {
            MessageAcknowledged?.Invoke(this, new MessageAcknowledgedEventArgs(channel, ack));
        }
        catch (Exception error)
        {
            LogError("Error invoking MessageAcknowledged: " + error.Message);
        }
    }

    /// <summary>
    /// Can be called more than once. The flag is set first, because the queue's loop looks at it
    /// after its awaits.
    /// </summary>
    public void Dispose()
    {
        if (_disposed) return;
        _disposed = true;
        _webSocketClient.OnOpen -= HandleWebSocketOpen;
        _webSocketClient.OnClose -= HandleWebSocketClose;
        _webSocketClient.OnError -= HandleWebSocketError;
        _webSocketClient.OnMessage -= HandleWebSocketMessage;
        // The handlers are already detached, so this close raises no status event. It is started
        // and not awaited, since Dispose cannot wait.
        if (ConnectionState is WebSocketState.Open or WebSocketState.Connecting) _ = _webSocketClient.CloseAsync();
        (_webSocketClient as IDisposable)?.Dispose();
        _pendingMessages.Clear();
    }

    private void NotifyConnectionStatusChanged(bool isConnected, string reason) =>
        Notify(ConnectionStatusChanged, new ConnectionStatusEventArgs(isConnected, reason), nameof(ConnectionStatusChanged));

    private void NotifyError(string title, string message) => Notify(ErrorOccurred, new ErrorEventArgs(title, message), nameof(ErrorOccurred));

    /// <summary>
    /// Shields the caller from listeners: without the catch, an exception in a status listener
    /// would keep HandleWebSocketOpen from starting the queue.
    /// </summary>
    private void Notify<T>(EventHandler<T>? handlers, T args, string name)
    {
        try
        {
            handlers?.Invoke(this, args);
        }
        catch (Exception error)
        {
            LogError($"Error in {name} handler: {error.Message}");
        }
    }

    /// <summary>
    /// Null for a missing payload; one that does not fit the type throws, which Dispatch catches.
    /// </summary>
    private static T? Read<T>(JObject? payload) where T : class => payload?.ToObject<T>(Serializer);
    private static string NewEventId() => Guid.NewGuid().ToString();
    /// <summary>
    /// The dots count toward the length: 80 characters with a limit of 50 become 47 and three dots.
    /// </summary>
    private static string Shorten(string text, int longest) => text.Length > longest ? text[..(longest - 3)] + "..." : text;
    /// <summary>Nearly every line names a channel, and that the player.</summary>
    private static void LogPrivate(string text) => OrvantaLog.LogPrivate(LogFilter, text);
    private static void LogError(string text) => OrvantaLog.LogError(LogFilter, text, false);

    private static void Require(string? text, string name)
    {
        // An empty text is refused with the same exception as null.
        if (string.IsNullOrEmpty(text)) throw new ArgumentNullException(name);
    }
}
