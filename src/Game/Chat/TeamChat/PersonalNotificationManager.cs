/*
 * Turns kick and join_accept messages on the player's own channel into TeamService triggers.
 * InitializeAsync needs a chat client to exist already; it creates the instance for the current
 * social id, which subscribes to the client and then sends "connect". When that could not be sent,
 * or the connection was lost, HandleConnectionStatusChanged sends it again on the next connected
 * status. Dispose detaches the handlers, and also runs when another player is found.
 */
namespace OrvantaSocial.Chat;

/// <summary>Listens on the player's own channel, where the server tells that a team took them in or sent them away.</summary>
public sealed class PersonalNotificationManager
{
    private const string LogFilter = nameof(PersonalNotificationManager);
    private static PersonalNotificationManager? _instance;

    private readonly string _socialId;
    private readonly string _personalChannelId;
    private readonly ChatClient _client;
    private bool _isInitialized;
    private bool _isConnecting;

    /// <exception cref="InvalidOperationException">The chat was never connected.</exception>
    private PersonalNotificationManager(string socialId)
    {
        _socialId = socialId;
        _personalChannelId = "player_" + socialId;
        _client = OrvantaChat.Client ?? throw new InvalidOperationException("The chat has no client yet.");
        _client.MessageCreated += HandlePersonalMessage;
        OrvantaChat.OnConnectionStatusChanged += HandleConnectionStatusChanged;
        OrvantaLog.LogPrivate(LogFilter, "Created for user: " + socialId);
    }

    public static async Task InitializeAsync()
    {
        var socialId = Social.Instance.GetPlayer().socialId;
        if (string.IsNullOrEmpty(socialId))
        {
            Log("No social ID available");
            return;
        }
        // The old player's handlers must be detached before a new instance is made, or they would
        // go on reacting to that player's channel.
        if (_instance is not null && _instance._socialId != socialId) Dispose();
        if (_instance is not null) return;
        // Stored before the await, so a second call during the connect returns above instead of
        // subscribing twice.
        _instance = new PersonalNotificationManager(socialId);
        await _instance.ConnectToPersonalChannel();
    }

    public static void Dispose()
    {
        if (_instance is not { } manager) return;
        manager._client.MessageCreated -= manager.HandlePersonalMessage;
        OrvantaChat.OnConnectionStatusChanged -= manager.HandleConnectionStatusChanged;
        manager._isInitialized = false;
        _instance = null;
        Log("Disposed");
    }

    private async Task ConnectToPersonalChannel()
    {
        // A connected status can arrive while a send is still awaited; the flag keeps it from
        // sending a second "connect".
        if (_isConnecting) return;
        _isConnecting = true;
        _isInitialized = false;
        try
        {
            // Without an open socket the client would queue the command and return normally, and
            // the channel would count as connected though nothing was sent.
            if (OrvantaChat.ConnectionState != WebSocketState.Open)
            {
                Log("OrvantaChat not connected, will retry on connection");
                return;
            }
            await _client.SendMessageAsync(_personalChannelId, "connect", new object());
            _isInitialized = true;
            OrvantaLog.LogPrivate(LogFilter, "Connected to personal channel: " + _personalChannelId);
        }
        catch (Exception error)
        {
            // The failure stays here. _isInitialized is still false, so the next connected status
            // tries again.
            OrvantaLog.LogError(LogFilter, "Failed to connect: " + error.Message, false);
        }
        finally
        {
            _isConnecting = false;
        }
    }

    private void HandleConnectionStatusChanged(bool isConnected)
    {
        if (!isConnected)
        {
            _isInitialized = false;
            Log("OrvantaChat disconnected");
        }
        else if (!_isInitialized)
        {
            Log("OrvantaChat reconnected, reconnecting personal channel");
            _ = ConnectToPersonalChannel();
        }
    }

    private void HandlePersonalMessage(object? sender, MessageCreatedEventArgs args)
    {
        if (args.ChannelId != _personalChannelId) return;
        // A missing type gives null, which matches no case, so other kinds pass unnoticed.
        switch (args.Message.PayloadType?.ToLowerInvariant())
        {
            case "kick":
                Log("Received kick notification");
                TeamService.TriggerDispose();
                TeamService.TriggerPlayerKicked();
                break;
            case "join_accept":
                Log("Received join_accept notification");
                // TeamChatManager leaves out an acceptance that targets the player, so the
                // player's own joining is told from here.
                TeamService.TriggerTeamJoined();
                break;
        }
    }

    private static void Log(string text) => OrvantaLog.Log(LogFilter, text);
}
