/*
 * Runs the social layer of a player without a real game loop: tests call plain methods, and these
 * start the work inside a frame and then turn frames until it has ended. The constructor writes
 * services.json so that the layer talks to the test's server, clears static state and creates the
 * core object. Much of the state is static, which is why the order of resets matters and why a
 * second player needs a second load of the assemblies. OnlineTest pairs such a game with its
 * server.
 */
using System.Reflection;
using System.Runtime.Loader;
using Newtonsoft.Json;
using OrvantaSocial;
using OrvantaSocial.Chat;

namespace Korvane.Tests.Online;

/// <summary>
/// A game with the social layer of one player, in its own data folder. <see cref="StartAnother"/> makes a second game beside it in the
/// same process; only plain types pass between the two.
/// </summary>
public sealed class OnlineGame : IDisposable
{
    /// <summary>
    /// So small that waiting for the server hardly moves game time: the 50 frames of Settle add up
    /// to 0.1 seconds and do not set off timers of several seconds.
    /// </summary>
    private const float FrameSeconds = 0.002f;
    /// <summary>
    /// Built by its initializer, hence before the constructor's body writes the first file.
    /// </summary>
    private readonly TestWorld _world = new();
    private readonly string _user;
    private int _kicks;
    private bool _canChat;

    public TeamChatManager? TeamChat { get; private set; }
    public List<string> Log => _world.Log;

    public OnlineGame(string origin, string user)
    {
        _user = user;
        var chat = "ws" + origin[4..];
        DataFolder.Write("services.json", JsonConvert.SerializeObject(new
        {
            gameId = SocialServer.GameId, gameSecret = SocialServer.GameSecret,
            origins = new Dictionary<string, string> { ["social"] = origin, ["chat"] = chat, ["report"] = origin },
        }));
        // Settings read for an earlier game must go after the new file is written and before the
        // core starts.
        ServiceSettings.Forget();
        OrvantaSocial.Social.Reset();
        StartCore();
        OrvantaLog.UpdateLogLevel(OrvantaLogLevel.Debug);
    }

    /// <summary>All code of the game is loaded once more, so nothing static is shared.</summary>
    public static dynamic StartAnother(string origin, string user) =>
        Activator.CreateInstance(new SecondProgram().LoadFromAssemblyName(typeof(OnlineGame).Assembly.GetName()).GetType(typeof(OnlineGame).FullName!)!, origin,
            user)!;

    private sealed class SecondProgram() : AssemblyLoadContext("second game")
    {
        protected override Assembly? Load(AssemblyName name)
        {
            // Only the game's assemblies and this test assembly get a copy of their own. Null
            // hands the rest to the default context, so library types are shared between both
            // games, while OnlineGame is a different type in each; that is why StartAnother
            // returns dynamic.
            var file = Path.Combine(AppContext.BaseDirectory, name.Name + ".dll");
            var isOurs = name.Name!.StartsWith("Korvane.", StringComparison.Ordinal) || name.Name == typeof(OnlineGame).Assembly.GetName().Name;
            return isOurs ? LoadFromAssemblyPath(file) : null;
        }
    }

    private void StartCore()
    {
        // Adding the component sets Instance, which the next line relies on. The user id has to be
        // there before Init asks the server who the player is.
        new SceneObject("OrvantaCore") { IsKept = true }.Add<OrvantaCore>();
        OrvantaCore.Instance!.userId = _user;
    }

    /// <summary>The program ends without a word and starts again with the same data.</summary>
    public void Restart()
    {
        // Must come before the resets, or unsaved preferences would be lost. What this object has
        // gathered itself (_seen, _kicks, _canChat) outlives the restart.
        ServicePrefs.Save(); // the last frame did
        OrvantaSocial.Social.Reset();
        Loop.Reset();
        TestWorld.Forget();
        TeamChat = null;
        StartCore();
    }

    public void Dispose()
    {
        OrvantaSocial.Social.Reset();
        // Tests may have replaced the transport or overridden remote values; both are static and
        // would reach into the next test.
        Web.UseNetwork();
        RemoteConfig.Reset();
        _world.Dispose();
        ServiceSettings.Forget();
    }

    /// <summary>
    /// A single step, since the length of the run and of its step are the same.
    /// </summary>
    public void Frame() => Loop.Run(FrameSeconds, FrameSeconds);

    /// <summary>Game time goes by at once.</summary>
    public void Pass(float seconds) => Loop.Run(seconds, 0.05f);

    public void Until(Func<bool> condition) => Until(condition, Frame);

    public static void Until(Func<bool> condition, params Action[] frames)
    {
        // Measured in real time, as the server needs that and not game time. The condition is
        // tested first, so one that already holds costs no frame. Several frame actions let two
        // games advance in turn on one thread.
        for (var started = Environment.TickCount64; !condition();)
        {
            Assert.True(Environment.TickCount64 - started < 10_000, "The answer did not come.");
            foreach (var frame in frames) frame();
            Thread.Sleep(1);
        }
    }

    /// <summary>Time enough for a server on this machine to answer, and for what follows from it.</summary>
    public void Settle()
    {
        for (var i = 0; i < 50; i++)
        {
            Frame();
            Thread.Sleep(1);
        }
    }

    /// <summary>Begins inside a frame, as the game's own code does.</summary>
    public T Begin<T>(Func<T> start)
    {
        // Only what runs before start returns is inside this frame; for an async method that is
        // the part up to its first unfinished await.
        using (GameThread.Enter()) return start();
    }

    public T Wait<T>(Func<Task<T>> start)
    {
        // Turning frames instead of blocking on the task is essential: its continuations may need
        // the very frames that a blocked thread would not run.
        var task = Begin(start);
        Until(() => task.IsCompleted);
        return End(task);
    }

    /// <summary>What has ended by now, its failure included.</summary>
    public static T End<T>(Task<T> task)
    {
        Assert.True(task.IsCompleted);
        // Throws the task's own exception, not an AggregateException, so that tests can expect its
        // type.
        return task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Returning true turns the work into a Task&lt;bool&gt;, which selects the generic overload
    /// and not this one again.
    /// </summary>
    public void Wait(Func<Task> start) => Wait(async () =>
    {
        await start();
        return true;
    });

    /// <summary>"done", or what the failure callback was told.</summary>
    public string Ask(Action<Action, Action<string?>> start)
    {
        string? end = null;
        Begin(() =>
        {
            // A null error becomes "no text", because null in end means "still waiting".
            start(() => end = "done", error => end = error ?? "no text");
            return true;
        });
        Until(() => end is not null);
        return end!;
    }

    // What the players of the long scenario do, in plain types for both of them.

    public string Init() => Ask((done, failed) =>
    {
        // The callbacks are set first, as Init may end before it returns.
        OrvantaSocial.Social.Instance.OnInitializeCallback = done;
        OrvantaSocial.Social.Instance.OnInitializeFailedCallback = failed;
        OrvantaSocial.Social.Instance.Init(new SocialConfig(OrvantaSocial.OrvantaEnvironment.Production));
    });

    public string CreateTeam(string name) => Wait(() => TeamManager.CreateTeam(name, 1, "", TeamType.CLOSED, 0, 30)).id!;
    public void AskToJoin(string teamId) => Wait(async () => await (await TeamManager.GetTeam(teamId)).JoinAsync());
    public void Accept(string socialId) =>
        Wait(async () => await (await TeamManager.GetTeam(await TeamManager.GetMyTeamId())).AcceptJoinRequestAsync(socialId));
    public void Kick(string socialId) => Wait(() => TeamService.KickMemberAsync(socialId));
    public string MyTeamId() => Wait(TeamManager.GetMyTeamId);
    public int Kicks() => _kicks;

    public bool OpenChat()
    {
        TeamChat = Wait(TeamChatManager.GetCurrentTeamChatAsync);
        if (TeamChat is null) return false;
        TeamChat.OnNewMessage += _seen.Add;
        TeamChat.OnChatAvailableStatusChanged += available => _canChat = available;
        // Set by hand, since the handler has only just been added and hears later changes alone.
        _canChat = true;
        TeamManager.OnPlayerKicked += () => _kicks++;
        return true;
    }

    /// <summary>
    /// In order of arrival. HelpLast takes its id from here, so a help message must have been seen
    /// before.
    /// </summary>
    private readonly List<ChatMessage> _seen = [];

    /// <summary>Whatever was announced, as "sender: text" or the kind of message.</summary>
    public string Seen() => string.Join("|", _seen.Select(Describe));
    public string History() => string.Join("|", Wait(() => TeamChat!.GetHistoryAsync()).Select(Describe));
    public void Say(string text) => Wait(() => TeamChat!.SendTextMessageAsync(text));
    public void RequestHelp(int amount) => Wait(() => TeamChat!.RequestHelpAsync(amount));
    public void HelpLast() => Wait(() => TeamChat!.SendHelpAsync(_seen.OfType<HelpMessage>().Last().ID));
    public bool CanChat() => _canChat;

    /// <summary>
    /// Kinds without an arm of their own appear under their type's name, such as "REWARD".
    /// </summary>
    private static string Describe(ChatMessage message) => message switch
    {
        TextMessage text => $"{text.Sender!.name}: {text.Text}",
        HelpMessage help => $"help {help.Received}/{help.Max}",
        JoinRequestMessage card => "card " + card.RequestingSocialId,
        _ => message.Type.ToString(),
    };

    private Leaderboard? _board;

    /// <summary>Adds to the player's score; gives the board as "name score".</summary>
    public string Race(int score)
    {
        // Initialized just once and before the first score, as a board without its player row
        // refuses scores.
        if (_board is null)
        {
            _board = new Leaderboard(5);
            Assert.Equal("done", Ask((done, failed) => _board.Init(done, failed)));
        }
        Assert.Equal("done", Ask((done, failed) => _board.AddScore(score, _ => done(), failed)));
        // Goes past the 30 seconds for which a page is cached, so the board returned also shows
        // what other players have scored meanwhile.
        Clock.Source = Later(31);
        LeaderboardContainer? board = null;
        Assert.Equal("done", Ask((done, failed) => _board.GetLeaderboard(b =>
        {
            board = b;
            done();
        }, failed)));
        return string.Join("|", board!.global!.GetRecords().Select(static r => $"{r.playerName} {r.score}"));
    }

    /// <summary>
    /// Stops the clock at the new time; a later call adds to that.
    /// </summary>
    private static Func<DateTimeOffset> Later(double seconds)
    {
        var then = Clock.Source().AddSeconds(seconds);
        return () => then;
    }

    public void StartTournaments() => Ask((done, _) => TournamentManager.Init(done));
    public bool HasJoinedTournament() => TournamentManager.GetTournamentById(7)?.HasJoined ?? false;
    /// <summary>
    /// The tournament must be known by now, so StartTournaments comes first.
    /// </summary>
    public string JoinTournament() => Ask((done, failed) => TournamentManager.GetTournamentById(7)!.Join(_ => done(), failed));
    public string AddTournamentScore(int score) => Ask((done, failed) => TournamentManager.GetTournamentById(7)!.AddScore(score, done, failed));
    public string ClaimTournament() => Ask((done, failed) => TournamentManager.GetTournamentResultById(7)!.Claim(done, failed));
    public bool HasResult() => TournamentManager.GetTournamentResultById(7) is not null;
    /// <summary>
    /// Scores of tournament 7, schedule 3, that are kept on the client.
    /// </summary>
    public int WaitingScores() => TournamentDataStore.GetOfflineScores(7, 3).Count;
}

/// <summary>A social server and the game of one player, "ann".</summary>
public abstract class OnlineTest : IDisposable
{
    /// <summary>
    /// Created before the game, whose constructor needs its origin, and disposed after it, so the
    /// game can still say goodbye.
    /// </summary>
    protected readonly SocialServer _server = new();
    protected readonly OnlineGame _game;

    protected OnlineTest() => _game = new OnlineGame(_server.Origin, "ann");

    public virtual void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
    }
}
