using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

/// <summary>
/// Where the online services are and as which game they know this one: "services.json" in the data folder, or the environment,
/// which goes first. Without an address a service does not exist. The secret signs requests and is never shown or stored.
/// <code>{ "gameId": "64 hex digits", "gameSecret": "64 hex digits", "origins": { "publisher": "https://..." } }</code>
/// In the environment: KORVANE_GAME_ID, KORVANE_GAME_SECRET, KORVANE_ORIGIN_PUBLISHER and so on.
/// </summary>
public sealed class ServiceSettings
{
    public const string FileName = "services.json";
    private static ServiceSettings? _current;
    private readonly Dictionary<string, string> _origins = new(StringComparer.OrdinalIgnoreCase);

    public string GameId { get; private init; } = "";
    internal string GameSecret { get; private init; } = "";

    public static ServiceSettings Current => _current ??= Read();

    /// <summary>Reads them again at the next use.</summary>
    public static void Forget() => _current = null;

    /// <summary>
    /// Scheme, host and port without a slash at the end, or null where the service is not configured or its address is not safe to use.
    /// Only the service knows whether it speaks through a web socket, so https:// and wss:// mean the same here.
    /// </summary>
    public string? Origin(string service, bool isSocket = false)
    {
        var fromEnvironment = Environment.GetEnvironmentVariable("KORVANE_ORIGIN_" + service.ToUpperInvariant().Replace('-', '_'));
        var text = string.IsNullOrWhiteSpace(fromEnvironment) ? _origins.GetValueOrDefault(service) : fromEnvironment;
        if (string.IsNullOrWhiteSpace(text)) return null;
        if (Uri.TryCreate(text.Trim(), UriKind.Absolute, out var address) && IsSafe(address))
            return (isSocket ? "ws" : "http") + (address.Scheme is "https" or "wss" ? "s" : "") + address.AbsoluteUri[address.Scheme.Length..].TrimEnd('/');
        Log.Warning($"The address of the service \"{service}\" is not used: it must begin with https:// or wss://.");
        return null;
    }

    /// <summary>Player ids travel in these requests. Only a server on this very machine may go without encryption.</summary>
    private static bool IsSafe(Uri address) =>
        address.UserInfo.Length == 0 && (address.Scheme is "https" or "wss" || (address.Scheme is "http" or "ws" && address.IsLoopback));

    private static ServiceSettings Read()
    {
        var file = new Stored(null, null, null);
        try
        {
            if (DataFolder.Exists(FileName)) file = JsonConvert.DeserializeObject<Stored>(DataFolder.Read(FileName)) ?? file;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"{FileName} could not be read, so the game stays offline."); // the reason might quote the secret
        }
        var settings = new ServiceSettings
        {
            GameId = Environment.GetEnvironmentVariable("KORVANE_GAME_ID") ?? file.GameId ?? "",
            GameSecret = Environment.GetEnvironmentVariable("KORVANE_GAME_SECRET") ?? file.GameSecret ?? "",
        };
        foreach (var (service, address) in file.Origins ?? []) settings._origins[service] = address;
        return settings;
    }

    private sealed record Stored(string? GameId, string? GameSecret, Dictionary<string, string>? Origins);
}
