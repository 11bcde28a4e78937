/*
 * Keeps the local player in memory and in the key-value store, and looks up other players through
 * a session cache. Init asks the server through SocialOps; a usable answer goes through the Player
 * setter, which replaces both copies. If the request fails, a player stored by an earlier session
 * still lets Init succeed. Answers arrive by callback: onFailed hears a server refusal and onError
 * the other failures, except in Init and InitPlayer, which have only onError.
 */
namespace OrvantaSocial;

/// <summary>The local player, who outlasts the session, and the other players met in it.</summary>
public sealed class SocialInternal : SocialDataStore
{
    public const string PlayerDataStoreKey = "PlayerDataStoreKey";
    private const string LogFilter = "Social";

    private readonly SocialOps _socialOps = new();
    private readonly SocialIdPlayerCache _socialIdPlayerCache = new();
    private Player? _player;

    public SocialConfig SocialConfig { get; set; } = new(OrvantaEnvironment.Production);
    public bool IsInitialized { get; private set; }

    public Player Player
    {
        // Read from the store on first use. A missing or spoilt record gives an empty player
        // without a socialId, which Init takes as nobody known.
        get => _player ??= Load<Player>(PlayerDataStoreKey) ?? new Player();
        set
        {
            _player = value;
            Save(PlayerDataStoreKey, value);
        }
    }

    public Player GetPlayer() => Player.Clone();

    public void GetPlayer(string socialId, Action<Player?>? onResponse, Action<string?>? onFailed, Action<string?>? onError, bool forceRefresh = false) =>
        _socialIdPlayerCache.GetPlayer(socialId, onResponse, onFailed, onError, forceRefresh);

    /// <summary>
    /// Hands out the live object, while GetPlayer gives a copy: edits to it change the shared
    /// player but are not saved.
    /// </summary>
    public Task<Player> GetPlayerAsync() => Task.FromResult(Player);

    public void Init(SocialConfig config, Action? onSuccess, Action<string?>? onError)
    {
        SocialConfig = config;
        if (IsInitialized)
        {
            const string refusal = "Multiple init requested";
            onError?.Invoke(refusal);
            OrvantaLog.LogError(LogFilter, refusal, false);
            return;
        }
        InitPlayer(() =>
        {
            onSuccess?.Invoke();
            IsInitialized = true;
        }, error =>
        {
            OrvantaLog.LogError(LogFilter, error ?? "", false);
            IsInitialized = false;
            // With a stored socialId such as "p7", a failed request still ends in onSuccess;
            // without one the caller gets the error. IsInitialized stays false either way, so a
            // later Init passes the guard.
            if (string.IsNullOrEmpty(Player.socialId))
            {
                onError?.Invoke(error);
                OrvantaLog.LogError(LogFilter, error ?? "", false);
            }
            else
            {
                onSuccess?.Invoke(); // the player of an earlier session will do; the next Init asks again
            }
        });
    }

    /// <summary>An answer without a player, or a refusal, is an error: the stored player must not be lost to it.</summary>
    public void InitPlayer(Action? onResponse, Action<string?>? onError) => _socialOps.GetPlayer(response =>
    {
        if (response.data is not { socialId.Length: > 0 } player)
        {
            onError?.Invoke("The answer holds no player.");
            return;
        }
        Player = player;
        onResponse?.Invoke();
    }, refusal => HandleErrorResponse(refusal, (_, message) => onError?.Invoke(message)), onError);

    public void UpdatePlayer(Player newPlayer, Action? onSuccess, Action<string?>? onFailed, Action<string?>? onError)
    {
        // Takes the values now, so edits to newPlayer while the request runs have no effect.
        // Country, team and stats are not sent.
        var sent = new PlayerUpdateRequest(newPlayer);
        _socialOps.UpdatePlayer(sent, response => HandleResponse(response, player =>
        {
            // An answer without a socialId must not replace the stored player. If level 8 was sent
            // and no player returns, With puts 8 on the current one and keeps its id.
            Player = player is { socialId.Length: > 0 } ? player : With(sent);
            onSuccess?.Invoke();
        }, onError), refusal => HandleErrorResponse(refusal, (_, message) => onFailed?.Invoke(message)), onError);
    }

    /// <summary>The server took the changes without sending the player back.</summary>
    private Player With(PlayerUpdateRequest changes)
    {
        var player = GetPlayer();
        player.playerName = changes.playerName;
        player.profilePicture = changes.profilePicture;
        player.content = changes.content;
        player.status = changes.status;
        player.badge = changes.badge;
        player.level = changes.level;
        return player;
    }
}

/// <summary>Requests about the local player.</summary>
public class SocialOps : GenericResponseOps
{
    public void GetPlayer(Action<GenericResponse<Player>> onResponse, Action<WebAnswer> onFailedResponse, Action<string?>? onError) =>
        Post(Endpoints.PlayerEp, new PlayerRequest(), onResponse, onError, RemoteConfig.GetInstance().GetInt("social_player_timeout", 5), onFailedResponse);

    public void UpdatePlayer(PlayerUpdateRequest changes, Action<GenericResponse<Player>> onResponse, Action<WebAnswer> onFailedResponse,
        Action<string?>? onError) =>
        Post(Endpoints.PlayerUp, changes, onResponse, onError, onFailed: onFailedResponse);
}

/// <summary>Other players by their social id, kept until the game ends.</summary>
public sealed class SocialIdPlayerCache : GenericResponseOps
{
    /// <summary>
    /// A null value records that the server answered without a player. Later calls get that null
    /// without a request, until forceRefresh.
    /// </summary>
    private readonly Dictionary<string, Player?> _cachedPlayers = [];

    public bool IsPlayerCached(string socialId, out Player? player) => _cachedPlayers.TryGetValue(socialId, out player);
    public void CachePlayer(string socialId, Player? player) => _cachedPlayers[socialId] = player;

    public void GetPlayer(string socialId, Action<Player?>? onResponse, Action<string?>? onFailed, Action<string?>? onError, bool forceRefresh = false)
    {
        if (!forceRefresh && IsPlayerCached(socialId, out var cached))
        {
            // Runs before GetPlayer returns, while a fetched player arrives later. Each hit hands
            // out the same object.
            onResponse?.Invoke(cached);
            return;
        }
        // Escaping keeps an id such as "a/b" in one piece of the address, as "a%2Fb"; the cache
        // key stays unescaped.
        Post<Player>(Endpoints.GetPlayerWithSocialIDEp.Replace("{socialId}", Uri.EscapeDataString(socialId)), new PlayerRequest(), response =>
        {
            CachePlayer(socialId, response.data);
            onResponse?.Invoke(response.data);
        }, error =>
        {
            OrvantaLog.LogError("Social", error ?? "", false);
            onError?.Invoke(error);
        }, onFailed: refusal => HandleErrorResponse(refusal, (_, message) => onFailed?.Invoke(message)));
    }
}
