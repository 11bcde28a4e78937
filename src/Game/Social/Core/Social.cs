using OrvantaSocial.Chat;

namespace OrvantaSocial;

public sealed class SocialConfig(OrvantaEnvironment environment)
{
    public OrvantaEnvironment orvantaEnvironment = environment;
}

/// <summary>
/// The way into the social layer. It finds out who the local player is, then tournaments, teams, leaderboards and the chat can be used.
/// Everything happens on the game's own thread; answers come in a later frame.
/// </summary>
public sealed class Social
{
    private static Lazy<Social> _instance = new();
    private readonly SocialInternal _socialInternal = new();

    public static Social Instance => _instance.Value;

    public Action? OnInitializeCallback;
    public Action<string?>? OnInitializeFailedCallback;

    public SocialConfig SocialConfig => _socialInternal.SocialConfig;

    /// <summary>
    /// Begins as soon as the player's id and the remote switches are known, so call it before the publisher's services start.
    /// Where no social server is configured nothing happens.
    /// </summary>
    public static void StartWithGame()
    {
        if (HasServer("social") || HasServer("social-dev")) OrvantaCore.onRemoteConfigLoaded += Begin;
    }

    private static void Begin()
    {
        // The server would take all players without an id for the same one. They wait for the next report, or the next start.
        if (string.IsNullOrEmpty(OrvantaCore.Instance?.userId)) return;
        OrvantaCore.onRemoteConfigLoaded -= Begin;
        Instance.Init(new SocialConfig(HasServer("social") ? OrvantaEnvironment.Production : OrvantaEnvironment.Development));
    }

    private static bool HasServer(string service) => ServiceSettings.Current.Origin(service) is not null;

    public void Init(SocialConfig config) => _socialInternal.Init(config, StartChat, error => OnInitializeFailedCallback?.Invoke(error));

    private void StartChat()
    {
        var remote = RemoteConfig.GetInstance();
        if (remote.GetBool("orvanta_team_chat_enabled", false)) _ = TeamChatManager.GetCurrentTeamChatAsync();
        else if (remote.GetBool("orvanta_chat_enabled", false)) _ = OrvantaChat.ConnectAsync();
        OnInitializeCallback?.Invoke();
    }

    /// <summary>A copy of the local player; an empty one before the server knows them.</summary>
    public Player GetPlayer() => _socialInternal.GetPlayer();

    public void GetPlayer(string socialId, Action<Player?>? response, Action<string?>? onFailed, Action<string?>? onError, bool forceRefresh = false) =>
        _socialInternal.GetPlayer(socialId, response, onFailed, onError, forceRefresh);

    public void UpdatePlayer(Player newPlayer, Action? onSuccess, Action<string?>? onFailed, Action<string?>? onError) =>
        _socialInternal.UpdatePlayer(newPlayer, onSuccess, onFailed, onError);

    /// <summary>Back to a layer that nobody has started, for a second game in the same process.</summary>
    public static void Reset()
    {
        OrvantaCore.onRemoteConfigLoaded -= Begin;
        OrvantaChat.Reset();
        PersonalNotificationManager.Dispose();
        TeamChatManager.Reset();
        TeamManager.Reset();
        TournamentManager.Reset();
        _instance = new Lazy<Social>();
    }
}
