/*
 * Sends the player's commands to the team channel and loads earlier messages. A public command
 * checks its argument and passes through Send, which awaits the server's acknowledgement and turns
 * failures into OnChatError. Help and claim go through SendTo, which afterwards remembers the
 * target id and marks the message if it is present. GetHistoryAsync asks for history and join
 * requests side by side and merges both into the shared ordered message list. Commands work only
 * after the channel's "connect" was sent and while the socket is open.
 */
namespace OrvantaSocial.Chat;

/// <summary>What the player can do in the chat. Failures are told by <see cref="OnChatError"/>; only a cancellation reaches the caller.</summary>
public sealed partial class TeamChatManager
{
    private const string SendError = "Send Error";
    private const float HistorySeconds = 10f;
    /// <summary>
    /// One history request at a time: an answer is matched by channel alone, so two waiting
    /// requests would both take the first one.
    /// </summary>
    private bool _isLoadingHistory;

    private bool IsConnected => _isInitialized && OrvantaChat.ConnectionState == WebSocketState.Open;

    /// <summary>What the commands say when something goes wrong.</summary>
    private sealed record Command(string Name, string Type, string InputMessage, string NoAckMessage, string FailurePrefix);

    /// <summary>
    /// The type sent differs from the type that comes back: "new_message" here is read as "text" in
    /// ConvertPayloadToChatMessage, and "request_help" as "help_request".
    /// </summary>
    private static readonly Command Text = new(nameof(SendTextMessageAsync), "new_message", "Message cannot be empty",
        "Failed to receive acknowledgment from server", "Failed to send message. Reason: ");
    private static readonly Command AskForHelp = new(nameof(RequestHelpAsync), "request_help", "Help request amount must be positive",
        "Failed to receive acknowledgment for help request", "Failed to send help request. Reason: ");
    private static readonly Command Grant = new(nameof(GrantRewardAsync), "grant_reward", "Reward max receiver amount must be positive",
        "Failed to receive acknowledgment for send reward", "Failed to grant reward request. Reason: ");
    private static readonly Command Help = new(nameof(SendHelpAsync), "send_help", "Target message ID is required",
        "Failed to receive acknowledgment for help", "Failed to send help. Reason: ");
    private static readonly Command Claim = new(nameof(ClaimRewardAsync), "claim_reward", "Target message ID is required",
        "Failed to receive acknowledgment for claim reward", "Failed to claim reward. Reason: ");

    public Task SendTextMessageAsync(string? text, CancellationToken cancellationToken = default) =>
        Send(Text, !string.IsNullOrWhiteSpace(text), new { body = text }, cancellationToken);

    /// <summary>
    /// The parameter's name becomes the JSON key, so 5 is sent as {"requested":5}; renaming the
    /// parameter would change the protocol.
    /// </summary>
    public Task RequestHelpAsync(int requested, CancellationToken cancellationToken = default) =>
        Send(AskForHelp, requested > 0, new { requested }, cancellationToken);

    /// <summary>
    /// The client's serializer leaves out nulls, so without a reward id the reward_id key is not
    /// sent at all.
    /// </summary>
    public Task GrantRewardAsync(int maxReceiver, string? rewardId, CancellationToken cancellationToken = default) =>
        Send(Grant, maxReceiver > 0, new { max_receiver = maxReceiver, reward_id = rewardId }, cancellationToken);

    public Task SendHelpAsync(string? targetMessageId, CancellationToken cancellationToken = default) =>
        SendTo(Help, targetMessageId, _helpedMessageIds, static message => message is HelpMessage, cancellationToken);

    public Task ClaimRewardAsync(string? targetMessageId, CancellationToken cancellationToken = default) =>
        SendTo(Claim, targetMessageId, _claimedMessageIds, static message => message is RewardMessage, cancellationToken);

    /// <summary>The mark is kept also for a message that is not here yet.</summary>
    private async Task SendTo(Command command, string? targetMessageId, HashSet<string> marked, Predicate<ChatMessage> canBeMarked,
        CancellationToken cancellationToken)
    {
        if (!await Send(command, !string.IsNullOrEmpty(targetMessageId), new { target_message_id = targetMessageId }, cancellationToken)) return;
        // Send gives true only for a valid command, so the id is not empty here. The mark is set
        // before the lookup because the message may arrive later, and MarkOwnDeeds then finds it.
        marked.Add(targetMessageId!);
        // The kind is tested so that a help aimed at, say, a text message raises no update.
        if (Find(targetMessageId) is not { } message || !canBeMarked(message)) return;
        MarkOwnDeeds(message);
        OnMessageUpdate?.Invoke(message);
    }

    /// <summary>True when the server has taken the command.</summary>
    private async Task<bool> Send(Command command, bool isValid, object payload, CancellationToken cancellationToken)
    {
        if (!isValid)
        {
            OnChatError?.Invoke("Input Error", command.InputMessage);
            return false;
        }
        if (!IsConnected)
        {
            OnChatError?.Invoke(ConnectionError, "Not connected to chat");
            return false;
        }
        try
        {
            // Null means that the client found its socket closed and queued the command. A missing
            // acknowledgement comes as a TimeoutException instead and ends in the general catch,
            // for example as "Failed to send help. Reason: Server acknowledgment timed out".
            if (await _client.SendMessageAsync(_channelId, command.Type, payload, waitForAck: true, cancellationToken) is not null) return true;
            OnChatError?.Invoke(SendError, command.NoAckMessage);
        }
        catch (OperationCanceledException error)
        {
            OrvantaLog.Log(LogFilter, $"{command.Name} canceled: {error.Message}");
            throw;
        }
        catch (Exception error)
        {
            OnChatError?.Invoke(SendError, command.FailurePrefix + error.Message);
        }
        return false;
    }

    /// <summary>Earlier messages in the server's order, then the cards of those who ask to join. Empty while another request runs.</summary>
    /// <exception cref="OperationCanceledException">Cancelled by the caller, or no answer within ten seconds.</exception>
    public async Task<List<ChatMessage>> GetHistoryAsync(int limit = 100, string? fromMessageId = "", CancellationToken cancellationToken = default)
    {
        if (!IsConnected)
        {
            OnChatError?.Invoke(ConnectionError, "Not connected to chat");
            return [];
        }
        if (_isLoadingHistory) return [];
        _isLoadingHistory = true;
        var result = new TaskCompletionSource<List<ChatMessage>>();
        // Subscribed before the request goes out, so a quick answer is not missed.
        _client.HistoryReceived += TakeHistory;
        try
        {
            // No acknowledgement is asked for: the answer is itself one, of type
            // history_delivered, which ChatClient hands to HistoryReceived and not to a waiting
            // sender.
            var sent = _client.SendMessageAsync(_channelId, "history_requested",
                new { from_message_id = fromMessageId, limit, request_id = Guid.NewGuid().ToString() });
            // Started before the send is awaited, so both requests run together. If the history
            // fails, this task is left alone, which works because it catches its own exceptions.
            var cards = GetJoinRequestsInParallel();
            await sent;
            var history = await WaitForHistory(result.Task, cancellationToken);
            history.AddRange(await cards);
            foreach (var message in history)
            {
                // A message may have come by an event while the history was under way. The list
                // then keeps its own object, while the caller still gets the one from the history.
                if (Find(message.ID) is not null) continue;
                // Marked again after conversion, because a help or claim may have been
                // acknowledged while the cards were awaited.
                MarkOwnDeeds(message);
                Insert(message);
            }
            return history;
        }
        catch (OperationCanceledException error)
        {
            OrvantaLog.Log(LogFilter, "History request canceled: " + error.Message);
            throw;
        }
        catch (Exception error)
        {
            OnChatError?.Invoke("History Error", "Failed to get message history: " + error.Message);
            return [];
        }
        finally
        {
            _client.HistoryReceived -= TakeHistory;
            _isLoadingHistory = false;
        }

        void TakeHistory(object? sender, HistoryReceivedEventArgs args)
        {
            // The client serves several channels, the player's own among them, so another
            // channel's history is passed over.
            if (args.ChannelId != _channelId) return;
            List<ChatMessage> received = [];
            foreach (var payload in args.History.Messages)
                if (payload?.PayloadType?.ToLowerInvariant() != "join_request" && ConvertPayloadToChatMessage(payload) is { } message) received.Add(message);
            // A second delivery finds the result already set and is ignored.
            result.TrySetResult(received);
        }
    }

    private static async Task<List<ChatMessage>> WaitForHistory(Task<List<ChatMessage>> history, CancellationToken cancellationToken)
    {
        // The time limit and the caller's token are joined in one token, so both end as an
        // OperationCanceledException, unlike the TimeoutException of an acknowledged send.
        using var limit = new GameTimeLimit(HistorySeconds, cancellationToken);
        try
        {
            return await history.WaitAsync(limit.Token);
        }
        catch (OperationCanceledException)
        {
            OrvantaLog.Log(LogFilter, "History request timed out");
            throw;
        }
    }
}
