namespace OrvantaSocial.Chat;

public enum WebSocketState { Connecting, Open, Closing, Closed }

/// <summary>One connection for text messages. All events come in a frame of the game.</summary>
public interface IWebSocketClient
{
    event Action? OnOpen;
    /// <summary>Tells the reason.</summary>
    event Action<string>? OnClose;
    event Action<string>? OnError;
    /// <summary>The bytes of one whole message.</summary>
    event Action<byte[]>? OnMessage;

    WebSocketState State { get; }

    /// <summary>Ends normally also when the connection is refused: see <see cref="OnError"/> and <see cref="State"/>.</summary>
    Task ConnectAsync(string url, IReadOnlyDictionary<string, string> headers);
    Task CloseAsync();
    Task SendTextAsync(string data);
}
