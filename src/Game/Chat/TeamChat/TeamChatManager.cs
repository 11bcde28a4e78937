/*
 * Holds one team's messages in order and keeps them in step with the chat server.
 * GetCurrentTeamChatAsync connects the chat, starts the personal notifications, finds the team and
 * returns a manager whose constructor subscribes to the client. Client events are converted to
 * ChatMessage objects, stored in _messages and passed on through the public events, and some also
 * go to TeamService. Join requests take another path: their arrival starts a refresh that compares
 * the cards with the server's list. Dispose, run by TeamService.OnDispose, detaches the handlers
 * and empties the state.
 */
using System.Globalization;

namespace OrvantaSocial.Chat;

/// <summary>
/// The chat of one team: keeps its messages, and for those who lead the team a card for each player who asks to join.
/// It ends when the player leaves the team.
/// </summary>
public sealed partial class TeamChatManager
{
    private const string LogFilter = nameof(TeamChatManager);
    private const string ConnectionError = "Connection Error";

    /// <summary>The cards come last.</summary>
    private static readonly Comparer<ChatMessage> Order = Comparer<ChatMessage>.Create(static (a, b) =>
        (a is JoinRequestMessage).CompareTo(b is JoinRequestMessage) is not 0 and var order ? order : string.CompareOrdinal(a.ID, b.ID));

    private static TeamChatManager? _instance;
    /// <summary>
    /// Makes concurrent callers of GetCurrentTeamChatAsync take turns, so they do not each build a
    /// manager.
    /// </summary>
    private static bool _isInitializing;

    private readonly string _teamId;
    private readonly string _channelId;
    /// <summary>
    /// Read once at construction. Empty when the player has no id, in which case
    /// RefreshJoinRequestsAsync does nothing.
    /// </summary>
    private readonly string _socialId = Social.Instance.GetPlayer().socialId ?? "";
    private readonly ChatClient _client;
    /// <summary>
    /// Kept sorted by Order. Insert relies on that, so add messages through it and not at the end.
    /// </summary>
    private readonly List<ChatMessage> _messages = [];
    // The server does not tell whom a player helped; what is marked here stays marked when the message comes again.
    private readonly HashSet<string> _helpedMessageIds = [];
    private readonly HashSet<string> _claimedMessageIds = [];
    /// <summary>
    /// True once "connect" was sent for this channel on the present connection; an open socket
    /// alone is not enough.
    /// </summary>
    private bool _isInitialized;
    private bool _isInitializingChannel;

    public event Action<ChatMessage>? OnNewMessage;
    public event Action<ChatMessage>? OnMessageUpdate;
    public event Action<ChatMessage>? OnMessageDelete;
    public event Action<bool>? OnChatAvailableStatusChanged;
    /// <summary>A title and what happened.</summary>
    public event Action<string, string>? OnChatError;

    /// <summary>The chat of the player's team; null without a team or when it could not be set up.</summary>
    public static async Task<TeamChatManager?> GetCurrentTeamChatAsync()
    {
        while (_isInitializing) await GameTime.NextFrame();
        // No await lies between the last look at the flag and this line, so of several callers
        // waiting on the game's thread one goes on and the others wait another frame.
        _isInitializing = true;
        try
        {
            // The connection comes first because both managers throw in their constructors when
            // OrvantaChat.Client is null.
            if (!OrvantaChat.IsInitialized) await OrvantaChat.ConnectAsync();
            await PersonalNotificationManager.InitializeAsync();
            var teamId = await TeamManager.GetMyTeamId();
            // A manager is reused when its channel is connected and the team is still the same
            // one.
            if (_instance is { _isInitialized: true } current && current._teamId == teamId) return current;
            if (string.IsNullOrEmpty(teamId))
            {
                OrvantaLog.Log(LogFilter, "Player is not in a team");
                return null;
            }
            // A channel that cannot be opened does not throw, so the chat may be returned
            // unavailable; HandleOrvantaChatConnectionStatus tries again when the connection is
            // back.
            return _instance = await GetTeamChatAsync(teamId);
        }
        catch (Exception error)
        {
            OrvantaLog.LogError(LogFilter, "Error in GetCurrentTeamChatAsync: " + error.Message, false);
            return null;
        }
        finally
        {
            _isInitializing = false;
        }
    }

    private static async Task<TeamChatManager> GetTeamChatAsync(string teamId)
    {
        try
        {
            var chat = new TeamChatManager(teamId);
            // The availability change raised in here comes before any caller holds the object, so
            // no listener hears this first one.
            await chat.InitializeChannelAsync();
            return chat;
        }
        catch (Exception error)
        {
            OrvantaLog.LogError(LogFilter, "Error creating team chat manager: " + error.Message, false);
            throw;
        }
    }

    private TeamChatManager(string teamId)
    {
        _teamId = teamId;
        // Team 42 has the channel "team_42". The handlers compare with this text, and Log uses it
        // as its filter.
        _channelId = "team_" + teamId;
        // Checked before the first subscription, so a constructor that throws leaves no handler
        // behind.
        _client = OrvantaChat.Client ?? throw new InvalidOperationException("The chat has no client yet.");
        OrvantaLog.Log(LogFilter, "Initializing team chat for team " + teamId);
        _client.ConnectionStatusChanged += HandleConnectionStatusChanged;
        _client.ErrorOccurred += HandleChatClientError;
        _client.RequestDenied += HandleRequestDenied;
        _client.MessageCreated += HandleMessageCreated;
        _client.MessageUpdated += HandleMessageUpdated;
        _client.MessageDeleted += HandleMessageDeleted;
        OrvantaChat.OnConnectionStatusChanged += HandleOrvantaChatConnectionStatus;
        TeamService.OnDispose += Dispose;
    }

    /// <summary>
    /// Mirrors the constructor: a handler added there must be removed here, or the client keeps the
    /// manager alive and goes on calling it. Whoever still holds the object afterwards gets "Not
    /// connected to chat" for a valid command, because _isInitialized is false.
    /// </summary>
    private void Dispose()
    {
        // An older manager must not clear the reference to a newer one.
        if (_instance == this) _instance = null;
        _client.ConnectionStatusChanged -= HandleConnectionStatusChanged;
        _client.ErrorOccurred -= HandleChatClientError;
        _client.RequestDenied -= HandleRequestDenied;
        _client.MessageCreated -= HandleMessageCreated;
        _client.MessageUpdated -= HandleMessageUpdated;
        _client.MessageDeleted -= HandleMessageDeleted;
        OrvantaChat.OnConnectionStatusChanged -= HandleOrvantaChatConnectionStatus;
        TeamService.OnDispose -= Dispose;
        _messages.Clear();
        _helpedMessageIds.Clear();
        _claimedMessageIds.Clear();
        _isInitialized = false;
    }

    /// <summary>
    /// Sets back the static fields alone; detaching handlers and emptying the lists is the work of
    /// Dispose.
    /// </summary>
    internal static void Reset()
    {
        _instance = null;
        _isInitializing = false;
    }

    /// <summary>
    /// Sends "connect" for the channel and sets the availability by the outcome. Errors are told by
    /// OnChatError and do not leave the method, which lets the status handler start it without
    /// awaiting.
    /// </summary>
    private async Task InitializeChannelAsync()
    {
        if (_isInitializingChannel)
        {
            Log($"Channel initialization for {_channelId} already in progress.");
            return;
        }
        _isInitializingChannel = true;
        try
        {
            // While the socket is not open the client would queue "connect" and return normally,
            // and the chat would be called available too early.
            if (OrvantaChat.ConnectionState != WebSocketState.Open)
            {
                SetAvailable(false);
                OnChatError?.Invoke(ConnectionError, "Chat service not connected for channel initialization.");
                Log($"Cannot initialize channel {_channelId}, OrvantaChat is not open. State: {OrvantaChat.ConnectionState}");
                return;
            }
            Log($"Attempting to send 'connect' for channel: {_channelId}.");
            await _client.SendMessageAsync(_channelId, "connect", new object());
            // Follows the send, not an answer: no acknowledgement is awaited for "connect".
            SetAvailable(true);
            Log($"Channel 'connect' sent successfully for {_channelId}. Marked as initialized.");
        }
        catch (Exception error)
        {
            SetAvailable(false);
            OnChatError?.Invoke("Initialization Error", $"Failed to connect to chat channel {_channelId}. Reason: {error.Message}");
            LogError($"Failed to send 'connect' for channel {_channelId}: {error.Message}");
        }
        finally
        {
            _isInitializingChannel = false;
        }
    }

    private void SetAvailable(bool isAvailable)
    {
        _isInitialized = isAvailable;
        OnChatAvailableStatusChanged?.Invoke(isAvailable);
    }

    /// <summary>
    /// Connected without a channel starts the initialization, which sets the availability itself.
    /// In the other three cases the availability simply follows the connection.
    /// </summary>
    private void HandleOrvantaChatConnectionStatus(bool isConnected)
    {
        var manager = $"TeamChatManager (channel: {_channelId})";
        if (isConnected && !_isInitialized)
        {
            Log($"OrvantaChat connected. {manager} is not initialized. Attempting to initialize channel.");
            _ = InitializeChannelAsync();
            return;
        }
        // Logged before SetAvailable, because the texts describe the state before the change;
        // afterwards a lost connection would look as if it had been uninitialized already.
        Log((isConnected, _isInitialized) switch
        {
            (true, _) => $"OrvantaChat connected. {manager} was already initialized.",
            (_, true) => $"OrvantaChat disconnected. {manager} marked as not initialized.",
            _ => $"OrvantaChat disconnected. {manager} was already not initialized.",
        });
        SetAvailable(isConnected);
    }

    // The client's own status comes besides that of the connection's owner, so a lost connection is told twice.
    private void HandleConnectionStatusChanged(object? sender, ConnectionStatusEventArgs args) => SetAvailable(args.IsConnected && _isInitialized);

    /// <summary>
    /// These errors carry no channel, so one caused by another channel is told here as well.
    /// </summary>
    private void HandleChatClientError(object? sender, ErrorEventArgs args) => OnChatError?.Invoke(args.Title, args.Message);

    private void HandleRequestDenied(object? sender, RequestDeniedEventArgs args)
    {
        // A denial names its channel, so another channel's is left out.
        if (args.ChannelId == _channelId) OnChatError?.Invoke("Request Denied", args.DenialInfo.Reason ?? "");
    }

    /// <summary>
    /// Stores a new message and tells of it once: an ID that is already in the list, for instance
    /// from the history, is ignored. Then the team's own consequences follow, in the switch.
    /// </summary>
    private void HandleMessageCreated(object? sender, MessageCreatedEventArgs args) => Guard("Error handling message created: ", () =>
    {
        if (args.ChannelId != _channelId || ConvertPayloadToChatMessage(args.Message) is not { } message || Find(message.ID) is not null) return;
        if (message is not JoinRequestMessage) // that one becomes a card, for those who may answer it
        {
            Insert(message);
            OnNewMessage?.Invoke(message);
        }
        // An answered request must lose its card as well, so accept and reject start the same
        // refresh as a new request.
        if (message is JoinRequestMessage or JoinAcceptMessage or JoinRejectMessage) RefreshJoinRequests();
        switch (message)
        {
            // The player's own acceptance comes on the personal channel.
            case JoinAcceptMessage accept when accept.TargetSocialId != _socialId: TeamService.TriggerMemberJoined(accept); break;
            case MemberLeftMessage left: TeamService.TriggerMemberLeft(left); break;
            case MemberRoleUpdatedMessage updated: TeamService.TriggerMemberRoleUpdated(updated); break;
        }
    });

    private void HandleMessageUpdated(object? sender, MessageUpdatedEventArgs args) => Guard("Error handling message updated: ", () =>
    {
        if (args.ChannelId != _channelId) return;
        Log("Message updated: " + args.Message.Id);
        if (ConvertPayloadToChatMessage(args.Message) is not { } message) return;
        var known = _messages.FindIndex(m => m.ID == message.ID);
        // The new object takes the old one's place and so keeps the order, since the ID is the
        // same. Listeners that hold the old object need OnMessageUpdate to learn of the new one.
        if (known >= 0) _messages[known] = message;
        else Insert(message);
        // An update for a message not seen before is inserted, yet told as an update and not as
        // new. Kicks, leavings and role changes are stored without an event.
        if (message is JoinRequestMessage) RefreshJoinRequests();
        else if (message is not (KickMessage or MemberLeftMessage or MemberRoleUpdatedMessage)) OnMessageUpdate?.Invoke(message);
    });

    private void HandleMessageDeleted(object? sender, MessageDeletedEventArgs args) => Guard("Error handling message deleted: ", () =>
    {
        if (args.ChannelId != _channelId) return;
        Log("Message deleted: " + args.DeletionInfo.Id);
        // A deletion for a message that was never loaded ends here quietly.
        if (Find(args.DeletionInfo.Id) is not { } message) return;
        _messages.Remove(message);
        OnMessageDelete?.Invoke(message);
    });

    /// <summary>
    /// Scans the list from its start; the sort order depends on the kind too, which an id alone
    /// does not tell.
    /// </summary>
    private ChatMessage? Find(string? id) => _messages.Find(m => m.ID == id);

    /// <summary>
    /// Keeps an exception from a conversion or a listener inside this class. The steps after the
    /// failing one are skipped, so a listener that throws in OnNewMessage also stops the
    /// TeamService trigger.
    /// </summary>
    private void Guard(string failure, Action handler)
    {
        try
        {
            handler();
        }
        catch (Exception error)
        {
            LogError(failure + error.Message);
        }
    }

    /// <summary>Null for a kind that the game does not know, and for a message without its content.</summary>
    private ChatMessage? ConvertPayloadToChatMessage(MessageContentPayload? payload)
    {
        if (payload?.SpecificPayload is not { } content) return null;
        // The type is compared without regard to case, and each arm also asks for its content:
        // "text" without a TextMessage falls through to null.
        ChatMessage? message = payload.PayloadType?.ToLowerInvariant() switch
        {
            "text" when content.TextMessage is { } text => new TextMessage { Text = text },
            "help_request" when content.HelpRequest is { } help => new HelpMessage(help.Requested) { Received = help.Received, Senders = help.Senders ?? [] },
            "reward" when content.Reward is { } reward =>
                new RewardMessage { RewardId = reward.RewardId, MaxReceiver = reward.MaxReceiver, Receivers = reward.Receivers ?? [] },
            "join_request" when content.JoinRequest is { } request => new JoinRequestMessage
            {
                RequestingSocialId = request.SocialId, RequestingPlayerName = request.PlayerName, RequestingProfilePicture = request.ProfilePicture,
            },
            "join_accept" when content.JoinAccept is { } accept => Filled(new JoinAcceptMessage(), accept),
            "join_reject" when content.JoinReject is { } reject => Filled(new JoinRejectMessage(), reject),
            "kick" when content.Kick is { } kick => Filled(new KickMessage(), kick),
            "member_left" when content.MemberLeft is { } left => Filled(new MemberLeftMessage { TeamId = left.TeamId }, left),
            "member_role_updated" when content.MemberRoleUpdated is { } updated =>
                Filled(new MemberRoleUpdatedMessage { TeamId = updated.TeamId, OldRole = updated.OldRole, NewRole = updated.NewRole }, updated),
            _ => null,
        };
        if (message is null) return null;
        message.ID = payload.Id;
        message.Channel = _channelId;
        // The two admin ids are shown as the name whatever name was sent. For others an empty name
        // becomes "Unknown".
        message.Sender = new TeamMember
        {
            id = payload.SenderId,
            name = payload.SenderId is "dashboard-admin" or "system-admin" ? payload.SenderId
                : string.IsNullOrEmpty(payload.SenderName) ? "Unknown" : payload.SenderName,
            profilePicture = payload.SenderProfilePicture,
        };
        message.CreatedAt = payload.CreatedAt;
        message.UpdatedAt = payload.UpdatedAt;
        // The received data does not show the player's own help or claim, so a message that comes
        // again would lose its mark without this.
        MarkOwnDeeds(message);
        return message;
    }

    /// <summary>
    /// Copies the shared member fields into the message it was given and returns that same object.
    /// The target fields are copied when both message and data have them.
    /// </summary>
    private static MemberMessage Filled(MemberMessage message, MemberData data)
    {
        message.SocialId = data.SocialId;
        message.PlayerName = data.PlayerName;
        message.ProfilePicture = data.ProfilePicture;
        if (message is TargetMemberMessage about && data is TargetMemberData target)
        {
            about.TargetSocialId = target.TargetSocialId;
            about.TargetPlayerName = target.TargetPlayerName;
            about.TargetProfilePicture = target.TargetProfilePicture;
        }
        return message;
    }

    /// <summary>
    /// Applies the remembered ids to a message. A history message may pass here twice, at
    /// conversion and at merging, so Help and Claim can be called again on the same object.
    /// </summary>
    private void MarkOwnDeeds(ChatMessage message)
    {
        if (message is HelpMessage help && _helpedMessageIds.Contains(message.ID ?? "")) help.Help();
        if (message is RewardMessage reward && _claimedMessageIds.Contains(message.ID ?? "")) reward.Claim();
    }

    /// <summary>
    /// The "or" belongs to the pattern, not to the whole condition, so both roles count only for
    /// the player's own entry.
    /// </summary>
    private bool Leads(Team team) => team.GetTeamMembers().Exists(m => m.id == _socialId && m.role is TeamMemberRole.COLEADER or TeamMemberRole.LEADER);

    /// <summary>
    /// Builds a card from a join request. The ID contains the creation time, so the same player
    /// gets another ID with each new card: player p7 at tick 500 gives "join_request_p7_500".
    /// RefreshJoinRequestsAsync therefore compares players and not IDs.
    /// </summary>
    private static JoinRequestMessage CreateCard(TeamMember request, string? senderPicture)
    {
        // Read once, so the ID and both times agree.
        var now = Clock.UtcNow.Ticks;
        return new JoinRequestMessage
        {
            ID = string.Create(CultureInfo.InvariantCulture, $"join_request_{request.id}_{now}"),
            RequestingSocialId = request.id,
            RequestingPlayerName = request.name,
            RequestingProfilePicture = request.profilePicture,
            CreatedAt = now,
            UpdatedAt = now,
            Sender = new TeamMember { id = request.id, name = request.name, profilePicture = senderPicture },
        };
    }

    /// <summary>The cards that belong at the end of the history.</summary>
    private async Task<List<ChatMessage>> GetJoinRequestsInParallel()
    {
        try
        {
            var team = await TeamManager.GetTeam(_teamId);
            // Members who do not lead get no cards, and their request list is not asked for.
            if (team.id is null || !Leads(team)) return [];
            return (await team.GetJoinRequestsAsync()).ConvertAll<ChatMessage>(static r => CreateCard(r, null));
        }
        catch (Exception error)
        {
            OrvantaLog.LogError(LogFilter, "Error fetching join requests: " + error.Message, false);
            // A failure costs the cards, not the history they would be added to.
            return [];
        }
    }

    /// <summary>
    /// Not awaited, so the event handler goes on at once; the method logs its own failures.
    /// </summary>
    private void RefreshJoinRequests() => _ = RefreshJoinRequestsAsync();

    /// <summary>Two of these may run at once: each compares with the messages as they are when its answers have come.</summary>
    private async Task RefreshJoinRequestsAsync()
    {
        try
        {
            if (_socialId.Length == 0 || !Leads(await TeamManager.GetTeam(_teamId))) return;
            // Not through the team, which answers a failure with an empty list: all cards would go.
            var requests = await TeamService.GetJoinRequestsAsync();
            // Taken after the last await, so it includes cards that another run has added
            // meanwhile. It is a copy because the loop below removes from _messages.
            var cards = _messages.OfType<JoinRequestMessage>().ToList();
            foreach (var card in cards)
            {
                // With cards for p1 and p2 and requests from p2 and p3, p1 loses its card, p2
                // keeps the same object and p3 gets a new card below.
                if (requests.Exists(r => r.id == card.RequestingSocialId)) continue;
                _messages.Remove(card);
                OnMessageDelete?.Invoke(card);
            }
            foreach (var request in requests)
            {
                // The copy still holds the cards just removed, but their players are not among the
                // requests, so they cannot match here.
                if (cards.Exists(c => c.RequestingSocialId == request.id)) continue;
                var card = CreateCard(request, request.profilePicture);
                Insert(card);
                OnNewMessage?.Invoke(card);
            }
        }
        catch (Exception error)
        {
            LogError("Error refreshing join requests: " + error.Message);
        }
    }

    /// <summary>Keeps the list in order; to sort a long one again for each message would cost frames.</summary>
    private void Insert(ChatMessage message)
    {
        // When nothing equal is found, the search gives the complement of the place: for "b"
        // between "a" and "c" it gives -2, and ~(-2) is 1. An equal entry gives its own index, and
        // the new message goes in before it.
        var place = _messages.BinarySearch(message, Order);
        _messages.Insert(place < 0 ? ~place : place, message);
    }

    private void Log(string text) => OrvantaLog.Log(_channelId, text);
    private void LogError(string text) => OrvantaLog.LogError(_channelId, text, false);
}
