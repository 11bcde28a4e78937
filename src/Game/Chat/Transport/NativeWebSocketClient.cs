/*
 * Carries messages over one ClientWebSocket at a time and turns its life into events and a State.
 * ConnectAsync opens a new Connection on a worker thread, raises OnOpen and starts
 * ReceiveLoopAsync, which joins the parts into whole messages for OnMessage. An end from outside
 * goes through HandleCloseAsync to OnClose; CloseAsync and Dispose end the connection from here. A
 * newer connection can overtake ConnectAsync, CloseAsync or the loop while they await, so each
 * compares its own Connection with _connection before it changes State again.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;

namespace OrvantaSocial.Chat;

/// <summary>The platform's web socket. Each connection has a socket of its own, so an old one that ends late cannot touch the new one.</summary>
public sealed class NativeWebSocketClient : IWebSocketClient, IDisposable
{
    private const string LogFilter = nameof(NativeWebSocketClient);
    private const int ReceiveBufferSize = 8192;
    private const int SocketBufferSize = 65536;
    private const int LongestMessage = 16 * 1024 * 1024;
    private const string ClosingWord = "Client closed connection";
    /// <summary>Work for one frame: the rest of a burst waits for the next.</summary>
    private static readonly TimeSpan MostInAFrame = TimeSpan.FromMilliseconds(3);
    private static readonly TimeSpan PatienceWhenClosing = TimeSpan.FromSeconds(2);
    /// <summary>Somebody has closed the window and waits for it to go.</summary>
    private static readonly TimeSpan PatienceAtTheEnd = TimeSpan.FromSeconds(0.5);

    /// <summary>
    /// Keeps a connection that ended by itself until the next ConnectAsync or Dispose releases it;
    /// CloseAsync and Dispose leave null.
    /// </summary>
    private Connection? _connection;

    public event Action? OnOpen;
    public event Action<string>? OnClose;
    public event Action<string>? OnError;
    public event Action<byte[]>? OnMessage;

    public WebSocketState State { get; private set; } = WebSocketState.Closed;

    public async Task ConnectAsync(string url, IReadOnlyDictionary<string, string> headers)
    {
        OrvantaLog.LogPrivate(LogFilter, "ConnectAsync called with URL: " + JwtHelper.WithoutToken(url));
        // Closing is let through: the new connection takes the old one's place, and the waiting
        // CloseAsync then leaves State alone.
        if (State is WebSocketState.Open or WebSocketState.Connecting) return;
        var connection = new Connection();
        foreach (var (name, value) in headers) connection.Socket.Options.SetRequestHeader(name, value);
        _connection?.Dispose();
        _connection = connection;
        State = WebSocketState.Connecting;
        try
        {
            // The first connection of a process prepares a lot, and not in the middle of a frame.
            await Task.Run(() => connection.Socket.ConnectAsync(new Uri(url), CancellationToken.None));
            // CloseAsync or Dispose may have run during the handshake; OnOpen would then announce
            // a connection that was given up.
            if (_connection != connection) return;
            State = WebSocketState.Open;
            OnOpen?.Invoke();
            // Starts after OnOpen, so no message comes before the opening is told. Awaiting it
            // would hold ConnectAsync until the connection ends.
            _ = ReceiveLoopAsync(connection);
        }
        catch (Exception error)
        {
            if (_connection != connection) return; // closed before it was open
            OrvantaLog.LogError(LogFilter, "Connection failed: " + error.Message, false);
            connection.Dispose();
            State = WebSocketState.Closed;
            OnError?.Invoke("Connection Failed: " + error.Message);
        }
    }

    public async Task SendTextAsync(string data)
    {
        // Asks the socket itself, which may have ended before the receive loop noticed and changed
        // State.
        if (_connection is not { Socket.State: System.Net.WebSockets.WebSocketState.Open } connection)
            throw new InvalidOperationException($"WebSocket is not open. State: {_connection?.Socket.State.ToString() ?? "null"}");
        try
        {
            await connection.SendAsync(Encoding.UTF8.GetBytes(data));
        }
        catch (Exception error)
        {
            OrvantaLog.LogError(LogFilter, "Send error: " + error.Message, false);
            OnError?.Invoke("Send Error: " + error.Message);
            throw;
        }
    }

    public async Task CloseAsync()
    {
        // A close while still Connecting goes on: no goodbye is sent, and ConnectAsync drops its
        // result when it finds _connection changed.
        if (State is WebSocketState.Closed or WebSocketState.Closing || _connection is not { } connection) return;
        State = WebSocketState.Closing;
        OrvantaLog.Log(LogFilter, "Closing WebSocket...");
        try
        {
            // First the word, then the cancelling: a cancelled receive aborts the socket, and the server would see a crash.
            await connection.SayGoodbyeAsync();
        }
        catch (Exception error)
        {
            OrvantaLog.LogError(LogFilter, "Close error: " + error.Message, false);
            OnError?.Invoke("Close Error: " + error.Message);
        }
        connection.Dispose();
        if (_connection != connection) return; // somebody has connected again meanwhile
        _connection = null;
        State = WebSocketState.Closed;
        OrvantaLog.Log(LogFilter, "CloseAsync finished");
    }

    /// <summary>Waits until the goodbye is sent, since the program may end right after this.</summary>
    public void Dispose()
    {
        OrvantaLog.Log(LogFilter, "Dispose called");
        try
        {
            // Blocking works because the goodbye runs on a worker thread; in the frame's context
            // it would wait for the frame this call holds.
            _connection?.SayGoodbyeAsync().Wait(PatienceAtTheEnd);
        }
        catch (AggregateException error)
        {
            OrvantaLog.Log(LogFilter, "Non-critical error closing WebSocket: " + error.InnerException?.Message);
        }
        _connection?.Dispose();
        _connection = null;
    }

    private async Task ReceiveLoopAsync(Connection connection)
    {
        var buffer = new byte[ReceiveBufferSize];
        var message = new MemoryStream();
        var isTooLong = false;
        var (frame, began) = (Time.Frame, Stopwatch.GetTimestamp());
        while (!connection.Stop.IsCancellationRequested && connection.Socket.State == System.Net.WebSockets.WebSocketState.Open)
        {
            // Reads of a burst can complete within one frame. After more than 3 ms in it the loop
            // waits for the next, and the line below restarts the measure.
            if (frame == Time.Frame && Stopwatch.GetElapsedTime(began) > MostInAFrame) await GameTime.NextFrame();
            if (frame != Time.Frame) (frame, began) = (Time.Frame, Stopwatch.GetTimestamp());

            WebSocketReceiveResult part;
            try
            {
                part = await connection.Socket.ReceiveAsync(buffer, connection.Stop);
            }
            catch (Exception error)
            {
                // Our own closing or replacing cancelled the read and sees to State itself, so no
                // end is reported.
                if (connection.Stop.IsCancellationRequested) return;
                if (error is not WebSocketException) OrvantaLog.LogError(LogFilter, "Error during receive: " + error.Message, false);
                await HandleCloseAsync(connection, (error is WebSocketException ? "WebSocket error: " : "Error: ") + error.Message);
                return;
            }

            if (part.MessageType == WebSocketMessageType.Close)
            {
                OrvantaLog.Log(LogFilter, $"Received close frame: {part.CloseStatus}");
                await HandleCloseAsync(connection, part.CloseStatus is { } status and not WebSocketCloseStatus.Empty ? status.ToString()
                    : "Connection closed by server");
                return;
            }
            if (part is { MessageType: WebSocketMessageType.Binary, Count: > 0 } && buffer[0] == 0x89)
            {
                OrvantaLog.Log(LogFilter, "Received ping frame (unexpected)");
                continue;
            }
            // Stays set until the message ends, so its other parts are read and dropped and the
            // next message starts at its first byte. With 16,777,000 bytes held, a part of 216 is
            // kept, one of 217 is too much.
            isTooLong |= message.Length + part.Count > LongestMessage;
            if (!isTooLong) message.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage) continue;
            var whole = message.ToArray();
            message = new MemoryStream(); // a long one would keep its room
            if (isTooLong) OrvantaLog.LogError(LogFilter, "A message was too long and is left out.", false);
            else Raise(() => OnMessage?.Invoke(whole), "OnMessage");
            isTooLong = false;
        }
        await HandleCloseAsync(connection, "Receive loop ended");
    }

    /// <summary>The connection ended by itself. Nothing happens to one that was closed or replaced here.</summary>
    private async Task HandleCloseAsync(Connection connection, string reason)
    {
        // Closing passes this test: a server's close that arrives while CloseAsync still sends the
        // goodbye raises OnClose too.
        if (_connection != connection || State == WebSocketState.Closed) return;
        State = WebSocketState.Closed;
        OrvantaLog.Log(LogFilter, "Handling connection close: " + reason);
        // State is Closed already, so a handler may connect again at once; the goodbye, up to two
        // seconds long, comes after.
        Raise(() => OnClose?.Invoke(reason), "OnClose");
        try
        {
            await connection.SayGoodbyeAsync();
        }
        catch (Exception error)
        {
            OrvantaLog.Log(LogFilter, "Non-critical error closing WebSocket: " + error.Message);
        }
    }

    /// <summary>
    /// A handler's exception would otherwise end the receive loop, whose task nobody awaits, and
    /// messages would stop without a sign.
    /// </summary>
    private static void Raise(Action call, string name)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            OrvantaLog.LogError(LogFilter, $"Error in {name} handler: {error.Message}", false);
        }
    }

    private sealed class Connection : IDisposable
    {
        private readonly CancellationTokenSource _stop = new();
        private readonly SemaphoreSlim _sending = new(1);
        /// <summary>
        /// Shared by HandleCloseAsync, CloseAsync and Dispose, its failure included, so the close
        /// frame is sent once.
        /// </summary>
        private Task? _goodbye;

        public ClientWebSocket Socket { get; } = new();
        public CancellationToken Stop { get; }

        public Connection()
        {
            Stop = _stop.Token;
            Socket.Options.SetBuffer(SocketBufferSize, SocketBufferSize);
            // A cable that was pulled tells nobody; an answer that stays away does.
            Socket.Options.KeepAliveInterval = Socket.Options.KeepAliveTimeout = TimeSpan.FromSeconds(20);
        }

        /// <summary>One after the other, as the platform asks for.</summary>
        public async Task SendAsync(byte[] text)
        {
            // Stands before the try: a wait cancelled by Stop holds no place, and releasing one
            // would let two sends run together.
            await _sending.WaitAsync(Stop);
            try
            {
                await Socket.SendAsync(text, WebSocketMessageType.Text, endOfMessage: true, Stop);
            }
            finally
            {
                _sending.Release();
            }
        }

        /// <summary>Once, and not in the frame's context: who waits for it may hold the frame.</summary>
        public Task SayGoodbyeAsync() => _goodbye ??= Task.Run(CloseOutputAsync);

        private async Task CloseOutputAsync()
        {
            // Open means this side closes first, CloseReceived that it answers the server;
            // otherwise there is nothing to send.
            if (Socket.State is not (System.Net.WebSockets.WebSocketState.Open or System.Net.WebSockets.WebSocketState.CloseReceived)) return;
            using var patience = new CancellationTokenSource(PatienceWhenClosing);
            // Does not wait for the server's answer, because the receive loop may hold the one
            // read the socket allows.
            await Socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, ClosingWord, patience.Token);
        }

        public void Dispose()
        {
            // Cancelled first, so the receive loop finds Stop set when its read fails and ends
            // without reporting a close.
            _stop.Cancel();
            Socket.Dispose();
        }
    }
}
