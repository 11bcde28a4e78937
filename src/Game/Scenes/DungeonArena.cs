namespace Korvane.Game.Scenes;

/// <summary>
/// The scene that all dungeons share: the hall, the fighter with everything he owns, the way in and the results. An encounter adds
/// what is fought, and reports its end to <see cref="Run"/>.
/// <code>
/// public static void Build(DungeonArena arena)
/// {
///     arena.OffersUpgrades(3);
///     arena.FilmEnemy(from: new(3f, 4f, -6f), to: new(0f, 1.2f, 2f));
///     arena.Hud.Bar("Enemy", "red").At(Dock.Top, 0f, -330f);
/// }
/// </code>
/// </summary>
public sealed class DungeonArena
{
    private const int HudOrder = -205, ResultOrder = -30;

    /// <summary>From so high he is seen whole, however large he has grown.</summary>
    private const float FromAbove = 15f;

    private readonly SceneObject _cameras = new("Dungeon cameras");
    private VirtualCamera? _firstLook;

    public required DungeonGameController Run { get; init; }
    public required InGameUI Screen { get; init; }

    /// <summary>Of a wide window, in canvas units.</summary>
    private const float UsualWidth = 3413f;

    /// <summary>Over the fight. The name and the level take the upper 270 units of its middle.</summary>
    public required UiNode Hud { get; init; }

    public static void Build(Action<DungeonArena> encounter)
    {
        var game = new SceneObject("Game");
        game.Add(new GameManager { isDungeonScene = true });
        game.Add<GameSpeedController>();
        game.Add<FxManager>();
        game.Add<QuestCounterInGame>();
        game.Add<ActiveSkillUpgradeSystem>();
        game.Add<PlayerActiveUpgradeVisualizer>();
        game.Add<DungeonDemo>();
        ArenaSet.Build();

        var player = ArenaSet.BuildFighter();
        player.Get<PlayerStatController>()!.rangeObje!.Object.SetActive(false); // wider than the ring here
        OwnedSet.Build();

        Kit.Screen("Status icons", -210).Object.Add<StatusIcons>();
        ToastCanvas.Build();
        var screen = new InGameUI { kind = RunKind.Dungeon };
        var arena = new DungeonArena
        {
            Run = game.Add(new DungeonGameController { startBackCounter = true }), Screen = screen,
            Hud = Kit.Screen("Dungeon", HudOrder).Group("Hud").Filling(),
        };
        arena.Run.playerCam = arena.Film("PlayerCam", new Vector3(1.8f, 4.2f, -17f), new Vector3(0.1f, 0.3f, 0f));
        (arena.Run.playerCam.Wide, arena.Run.playerCam.SubjectSize) = (DungeonResults.Winner, CameraTemplate.FighterSize);
        arena.FilmEnemy(new Vector3(-2.2f, 6.4f, -10.5f), new Vector3(0f, 1.2f, 0f));
        arena.BuildHud();
        PausePanel.Build(screen, DungeonHandler.NotifyExitDungeon);
        DungeonResults.Build(Kit.Screen("Dungeon results", ResultOrder), arena.Hud);
        encounter(arena);
        game.Add(screen);
        game.Add(new DungeonOpening { seconds = 1.2f, look = arena._firstLook ?? arena.Run.enemyCam });
    }

    /// <summary>Gives the hall the colours of a chapter, counted from 0.</summary>
    public void Dress(int hall) => Scene.Find<SceneEnvironmentControl>(includeInactive: true)!.hall = hall;

    /// <summary>The view of the fight itself; without it that of a run, which shows the whole ring.</summary>
    /// <param name="wideZoom">How much larger a wide window shows it.</param>
    /// <param name="wideY">Where its middle stands there: low enough that no head is behind the bars.</param>
    /// <param name="widePlace">Where a wide window looks from and to, if that shows more.</param>
    /// <param name="spansWindow">It needs the whole width, so a narrower window shows it smaller.</param>
    public void FilmFight(Vector3 from, Vector3 to, float? fieldOfView = null, float wideZoom = 1.4f, float wideY = -160f,
        (Vector3 From, Vector3 To)? widePlace = null, bool spansWindow = false)
    {
        CamFollower.Instance!.Film(Cams.Cam1_RingCam, from, to, fieldOfView);
        var camera = CamFollower.Instance.Find(Cams.Cam1_RingCam)!;
        camera.WidePlace = widePlace;
        if (from.Y < FromAbove) camera.SubjectSize = CameraTemplate.FighterSize;
        Hud.Shaped(_ =>
        {
            var room = spansWindow ? MathF.Min(1f, UiSystem.CanvasSize.X / UsualWidth) : 1f;
            camera.Wide = new Framing(new Vector2(0f, wideY), wideZoom * room);
        });
    }

    /// <summary>The last look after a loss, and the first one into the dungeon if that has none of its own.</summary>
    public VirtualCamera FilmEnemy(Vector3 from, Vector3 to) => Run.enemyCam = Film("EnemyCam", from, to);

    public VirtualCamera FilmOpening(Vector3 from, Vector3 to) => _firstLook = Film("OpeningCam", from, to);

    /// <summary>Lets the player choose so many upgrades before the fight, none of them useless there, and shows his skills in it.</summary>
    public void OffersUpgrades(int count, params ReadOnlySpan<PlayerStatType> useless)
    {
        GameManager.Instance!.statDB.Exclude([PlayerStatType.expGain, .. useless]); // there is no power bar
        (Run.select5SkillStat, Run.preDungeonSelectionCount, Run.startBackCounter) = (true, count, false);
        OfferPanel.Build();
        SkillHud.Build(Hud);
        Hud.Object.Add<OfferCurtain>();
        // Over the cards
        Run.preDungeonSelectionText = Kit.Screen("Offer count", -19).Text("", TextSize.Heading, Kit.Gold, name: "OfferCount").At(Dock.Center, 0f, 960f)
            .Wide(Dock.Top, 560f, -110f, 200f);
    }

    private VirtualCamera Film(string name, Vector3 from, Vector3 to)
    {
        var o = new SceneObject(name, _cameras.Transform);
        o.Transform.Position = from;
        o.Transform.LookAt(to);
        // Lower than the middle of a wide window, where the bars would hide a face.
        return o.Add(new VirtualCamera { FieldOfView = 34f, Wide = new Framing(new Vector2(0f, -200f), 1f) });
    }

    private void BuildHud()
    {
        Screen.pauseButton = Hud.IconButton("Pause", "pause", tap: Screen.PauseGame, size: 154f).At(Dock.TopLeft, 124f, -148f)
            .Wide(Dock.TopRight, -118f, -112f).Node;
        var info = DungeonHandler.ActiveDungeon;
        Hud.Ribbon((info?.dungeonName ?? Scene.Name).ToUpperInvariant(), 800f).At(Dock.Top, 0f, -130f);
        Hud.Block("pill", 260f, 78f, "Level").At(Dock.Top, 0f, -232f)
            .Text($"LEVEL {DungeonHandler.GetActiveDungeonLevel()}", TextSize.Body, Kit.Gold, most: 230f);
        RunHud.BuildSpeedButton(Hud);
        Screen.animBackCounter = DungeonCountdown.Build(Hud);
    }
}
