/*
 * Holds a single ChatClient over a NativeWebSocketClient and keeps it connected. ConnectAsync
 * makes the client when there is none, signs a token, opens the connection through
 * ConnectInternalAsync and greets the server. Later changes arrive in
 * HandleChatClientConnectionStatusChanged, which starts ReconnectAsync after a loss, and that loop
 * calls ConnectAsync again. _isConnecting lets one attempt run at a time, and
 * IsAttemptingReconnection tells ConnectAsync whether the loop is at work. Reset ends it all when
 * the game quits; the next ConnectAsync starts afresh.
 */
namespace OrvantaSocial.Chat;

/// <summary>
/// The one chat connection of the game. When it drops it comes back by itself, waiting longer before each of five attempts;
/// after that somebody must ask for it again.
/// </summary>
public static class OrvantaChat
{
    private const string LogFilter = nameof(OrvantaChat);
    private const float ConnectSeconds = 15f;
    private const int MaxReconnectionAttempts = 5;
    private const int ReconnectionMaxDelayMs = 30000;

    private static bool _isConnecting;
    private static int _reconnectionAttempts;
    /// <summary>
    /// Belongs to the newest loop: an older one sees by comparison that it was replaced and leaves
    /// the shared fields alone.
    /// </summary>
    private static CancellationTokenSource? _reconnectionCts;

    public static event Action<bool>? OnConnectionStatusChanged;

    public static ChatClient? Client { get; private set; }
    public static bool IsInitialized => Client is not null;
    public static bool IsAttemptingReconnection { get; private set; }
    public static WebSocketState ConnectionState => Client?.ConnectionState ?? WebSocketState.Closed;
    private static bool IsOpen => ConnectionState == WebSocketState.Open;

    /// <summary>True when the connection is open afterwards. Never fails towards its caller.</summary>
    public static async Task<bool> ConnectAsync()
    {
        Log("ConnectAsync called");
        if (Client is null)
        {
            Log("ConnectAsync: Not initialized, initializing now");
            InitializeWebSocket();
        }
        // A call from outside the loop starts the count afresh. During a reconnection the token
        // must stay uncancelled, since the loop itself may be the caller and its later attempts
        // depend on it.
        if (!IsAttemptingReconnection)
        {
            _reconnectionCts?.Cancel();
            _reconnectionAttempts = 0;
        }
        if (_isConnecting)
        {
            Log("ConnectAsync: Connection already in progress.");
            return false;
        }
        if (IsOpen)
        {
            Log("ConnectAsync: Already connected.");
            return true;
        }

        _isConnecting = true;
        var isConnected = false;
        var client = Client!; // made above
        try
        {
            var socialId = Social.Instance.GetPlayer().socialId;
            if (string.IsNullOrEmpty(socialId))
            {
                LogError("ConnectAsync: Player social ID is empty.");
                throw new InvalidOperationException("Player social ID is empty for ConnectAsync.");
            }
            var core = OrvantaCore.Instance ?? throw new InvalidOperationException("The publisher's services have not started.");
            var token = JwtHelper.GenerateJwtToken(core.userId, ServiceSettings.Current.GameId, ServiceSettings.Current.GameSecret, null);
            // An id such as a&b becomes a%26b and cannot split the query; the token needs no
            // escaping, as it holds base64url characters and dots.
            var url = $"{GenericResponseOps.Endpoints.ChatEp}/ws/es?social_id={Uri.EscapeDataString(socialId)}&token={token}";
            OrvantaLog.LogPrivate(LogFilter, "Connecting to WebSocket: " + JwtHelper.WithoutToken(url));

            using var limit = new GameTimeLimit(ConnectSeconds);
            await ConnectInternalAsync(client, url, socialId, limit.Token);
            if (IsOpen)
            {
                Log("ConnectAsync: Connection successful.");
                // Set before the greeting, so a greeting that fails is logged but does not turn
                // the result to false.
                isConnected = true;
                await client.SendMessageAsync("player_" + socialId, "connect", new object(), cancellationToken: limit.Token);
            }
            else LogError($"ConnectAsync: ConnectInternalAsync completed but state is {ConnectionState}.");
        }
        catch (Exception error)
        {
            LogError("ConnectAsync: Pre-connection error: " + error.Message);
            // A server that takes the call but never speaks would else keep every later attempt from beginning.
            if (ConnectionState == WebSocketState.Connecting) await client.DisconnectAsync();
        }
        finally
        {
            // While it was set, the status handler left a loss alone, so the check after this
            // makes up for that.
            _isConnecting = false;
        }
        // Lost again while this call still held the reconnection off.
        if (isConnected && !IsOpen) BeginReconnection();
        return isConnected;
    }

    private static void InitializeWebSocket()
    {
        Log("Creating WebSocket client instance...");
        var transport = new NativeWebSocketClient();
        transport.OnError += static error => LogError("Native WebSocket error: " + error);
        Log("Creating ChatClient instance...");
        Client = new ChatClient(transport);
        Client.ConnectionStatusChanged += HandleChatClientConnectionStatusChanged;
        Client.ErrorOccurred += HandleChatClientError;
        OrvantaCore.onQuit += Reset;
        Log("Initialized successfully");
    }

    /// <summary>A refused connection raises no status, so such an attempt ends with the caller's patience.</summary>
    private static async Task ConnectInternalAsync(ChatClient client, string url, string authToken, CancellationToken patience)
    {
        var status = new TaskCompletionSource<ConnectionStatusEventArgs>();
        // Attached before the connecting begins, since the status can come before ConnectAsync
        // returns; the first status counts and later ones are ignored.
        client.ConnectionStatusChanged += TakeStatus;
        try
        {
            // Running out of patience ends the wait, not the connecting itself; that is why
            // ConnectAsync disconnects a client still in Connecting.
            await client.ConnectAsync(url, authToken).WaitAsync(patience);
            var (isConnected, reason) = await status.Task.WaitAsync(patience);
            if (!isConnected) throw new ConnectionException("ConnectInternalAsync: WebSocket connection failed. Reason from ChatClient: " + reason);
            Log("ConnectInternalAsync: Connection reported as successful by ChatClient.");
        }
        catch (Exception error)
        {
            LogError("ConnectInternalAsync: Exception: " + error.Message);
            throw;
        }
        finally
        {
            client.ConnectionStatusChanged -= TakeStatus;
        }

        void TakeStatus(object? sender, ConnectionStatusEventArgs args) => status.TrySetResult(args);
    }

    private static void HandleChatClientError(object? sender, ErrorEventArgs args) =>
        LogError($"ChatClient Error: {args.Title} - {args.Message}. Current State: {ConnectionState}");

    private static void HandleChatClientConnectionStatusChanged(object? sender, ConnectionStatusEventArgs args)
    {
        Log($"HandleChatClientConnectionStatusChanged: IsConnected={args.IsConnected}, Reason='{args.Reason}'. Current State: {ConnectionState}");
        // Listeners hear it before the fields change. One that calls ConnectAsync on a loss can
        // set _isConnecting, and the reconnection below is then skipped.
        OnConnectionStatusChanged?.Invoke(args.IsConnected);
        if (args.IsConnected)
        {
            IsAttemptingReconnection = false;
            _reconnectionAttempts = 0;
            _reconnectionCts?.Cancel();
            Log("Connection established. Reconnection process reset.");
        }
        else if (IsInitialized && !_isConnecting && !IsAttemptingReconnection)
        {
            // During an attempt ConnectAsync checks for the loss itself at its end, and during a
            // reconnection the running loop goes on, so neither needs a second loop.
            Log("Connection lost. Initiating reconnection process due to ChatClient status change.");
            BeginReconnection();
        }
        else Log($"Skipping reconnection. Initialized={IsInitialized}, Connecting={_isConnecting}, AttemptingRec={IsAttemptingReconnection}");
    }

    private static void BeginReconnection()
    {
        // Count and flag are set before the loop starts, because it runs at once up to its first
        // delay, and ConnectAsync reads the flag later.
        _reconnectionAttempts = 0;
        IsAttemptingReconnection = true;
        _reconnectionCts?.Cancel();
        _reconnectionCts = new CancellationTokenSource();
        _ = ReconnectAsync(_reconnectionCts);
    }

    private static async Task ReconnectAsync(CancellationTokenSource own)
    {
        var stop = own.Token;
        Log("Starting Reconnection Loop.");
        try
        {
            while (_reconnectionAttempts < MaxReconnectionAttempts && !stop.IsCancellationRequested)
            {
                _reconnectionAttempts++;
                // The waits are 2, 4, 8 and 16 seconds, then 30 instead of 32: a minute in all,
                // besides the attempts themselves.
                var delay = Math.Min(1000 << _reconnectionAttempts, ReconnectionMaxDelayMs);
                Log($"Reconnection attempt {_reconnectionAttempts}/{MaxReconnectionAttempts}. Waiting {delay}ms.");
                await GameTime.Delay(delay / 1000f, stop);
                // Somebody else may have connected during the wait, or be about to; a second
                // attempt would just return at once.
                if (IsOpen || _isConnecting)
                {
                    Log($"Reconnection loop stopping after delay: Open={IsOpen}, IsConnecting={_isConnecting}");
                    break;
                }
                var attempt = _reconnectionAttempts; // a success starts the count again
                Log($"Reconnection Loop: Attempting ConnectAsync (attempt {attempt}).");
                if (await ConnectAsync())
                {
                    Log("Reconnection Loop: ConnectAsync reported success.");
                    break;
                }
                Log($"Reconnection Loop: ConnectAsync attempt {attempt} failed.");
            }
        }
        catch (OperationCanceledException)
        {
            Log("Reconnection delay task was cancelled.");
        }
        catch (Exception error)
        {
            LogError("Error in reconnection loop: " + error.Message);
        }
        // This happens when ConnectAsync succeeded but the connection was lost before it returned:
        // it has then begun a loop of its own.
        if (own != _reconnectionCts) return; // a newer loop runs
        IsAttemptingReconnection = false;
        // A success has set the count to 0 through the status handler, so a fifth attempt that
        // works does not log this.
        if (_reconnectionAttempts >= MaxReconnectionAttempts) LogError("Max reconnection attempts reached. Stopping reconnection process.");
    }

    internal static void Reset()
    {
        OrvantaCore.onQuit -= Reset;
        // Before the client goes: a loop left waiting would call ConnectAsync and make a new one.
        _reconnectionCts?.Cancel();
        Client?.Dispose();
        Client = null;
        // Drops the listeners too; whoever wants news of the next client must subscribe again.
        OnConnectionStatusChanged = null;
        _isConnecting = IsAttemptingReconnection = false;
        _reconnectionAttempts = 0;
    }

    private static void Log(string text) => OrvantaLog.Log(LogFilter, text);
    private static void LogError(string text) => OrvantaLog.LogError(LogFilter, text, false);
}
