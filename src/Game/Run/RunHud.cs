/*
 * Builds what lies over a fight: Build makes the nodes, places them, and adds the components that
 * run them, handing each the nodes it needs. The counters, the speed button, the power bar and the
 * boss's bar hang on the run panel, while the stage bar and the vignette have canvases of their
 * own. The static Motions hold the clips that the animators play when triggered by name. Their
 * curves take t from 0 to 1 over the length of the clip, whatever its seconds.
 */
namespace Korvane.Game.Run;

/// <summary>What lies over a fight: the stage bar, the counters, the bars of the fighter and the boss, and the skill bar.</summary>
public static class RunHud
{
    /// <summary>
    /// The other canvases count from this: the stage bar takes -149 and the vignette -160.
    /// </summary>
    private const int Order = -150;

    public static void Build(InGameUI screen)
    {
        var canvas = Kit.Screen("Run", Order);
        canvas.Object.Add<OfferCurtain>();
        // Hidden as soon as it is made. This does not hide the stage bar or the vignette, which
        // hang on other canvases.
        var run = screen.runPanel = canvas.Group("RunPanel").Filling();
        run.Visible = false;
        screen.pauseButton = run.IconButton("Pause", "pause", tap: screen.PauseGame, size: 154f).At(Dock.TopLeft, 124f, -148f)
            .Wide(Dock.TopRight, -118f, -112f).Node;
        BuildSpeedButton(run);
        Earnings(run, CurrencyTypes.Coins, 330f).At(Dock.TopLeft, 226f, -344f).Wide(Dock.TopLeft, 222f, -98f);
        Earnings(run, CurrencyTypes.Gem, 270f).At(Dock.TopLeft, 196f, -462f).Wide(Dock.TopLeft, 222f, -211f, 330f);
        // Must come before BuildStageBar, because StageInducator gets this label as its
        // enemyCountText.
        var kills = run.Counter("Kills", "giant", "0", 230f).At(Dock.TopLeft, 176f, -580f).Wide(Dock.TopLeft, 222f, -324f, 330f);
        FxManager.instance?.KeepFree(kills);
        BuildStageBar(kills.Label);
        BuildPowerBar(run);
        // Looked up once: without a fighter's health at this moment the fight gets no fighter
        // bars.
        if (HpBehaviour.Instance is { } health) FighterBars.Build(run, health);
        BuildBossBar(run);
        SkillHud.Build(run);
        BuildVignette();
    }

    internal static KitCounter Earnings(UiNode run, CurrencyTypes type, float width)
    {
        // The icon is found by the name of the enum member, so "Gem" gives the node "GemCounter"
        // and the icon "Gem". Renaming a currency changes both.
        var counter = run.Counter(type + "Counter", type.ToString(), width: width);
        counter.Object.Add(new CurrencyCounter { type = type, anim = counter.Animator, iconTarget = counter.Icon });
        // Writes the amount with the unpaid earnings of the run, and uses the same icon and
        // animator as the CurrencyCounter above.
        counter.Object.Add(new RunBalance { type = type, counter = counter });
        FxManager.instance?.KeepFree(counter);
        return counter;
    }

    internal static void BuildSpeedButton(UiNode run)
    {
        // The scene must hold a GameSpeedController, though it may be inactive. The button takes
        // its method for the tap, so the build cannot go on without one.
        var speed = Scene.Find<GameSpeedController>(includeInactive: true)!;
        var button = run.MainButton("Speed", "1x", Look.Quiet, speed.ToggleDoubleSpeed, width: 154f, height: 154f).At(Dock.TopRight, -124f, -148f)
            .Wide(Dock.TopRight, -298f, -112f);
        button.Object.Add(new SpeedButton { button = button, speed = speed });
        speed.speedUpPanel = button.Object;
    }

    private static void BuildStageBar(Label kills)
    {
        var canvas = Kit.Screen("Stage", Order + 1);
        canvas.Object.Add<OfferCurtain>();
        var panel = canvas.Group("StagePanel", 960f, 200f).At(Dock.Top, 0f, -150f);
        var title = panel.Text("", TextSize.Name).At(Dock.Center, 0f, 88f);
        FxManager.instance?.KeepFree(panel);
        var bar = panel.Bar("StageBar").At(Dock.Center, 0f, -34f);
        var best = bar.Node.Icon("star", 76f, "Best").At(new Vector2(0f, 0.5f), 0f, 50f);
        // These objects arrive without nodes. The loop gives each its marker and animators, and
        // the same list then goes to StageInducator, so it must not be created a second time.
        var features = FeatureUnlock.CreateAll();
        foreach (var feature in features)
        {
            // The ratio is a share of the bar's width: 0.25 puts the medal a quarter of the way
            // along, at half height.
            var marker = feature.Marker = bar.Node.Group(feature.Feature.ToString(), 85f, 85f).At(new Vector2(feature.Ratio, 0.5f));
            marker.Medal(feature.Icon, 85f);
            feature.MarkerAnimator = marker.Animated();
            var burst = marker.Icon("glow", 520f, "Burst");
            (burst.IsGlow, burst.Colour) = (true, Kit.Gold);
            // The burst has an animator of its own, apart from the marker's, so either can play
            // without the other.
            feature.Burst = burst.Object.Add(new Animator { Motions = BurstMotions, UsesRealTime = true });
        }
        // The full bar ends at the giant.
        bar.Mark(1f, "giant", 112f);
        canvas.Object.Add(new StageInducator
        {
            rootPanel = panel.Object, stageSlider = bar, waveText = title, waveAnimator = title.Animated(), enemyCountText = kills, features = features,
            highScoreMarker = best, highScoreAnimator = best.Animated(), parentCanvas = canvas,
            anim = panel.Object.Add(new Animator { Motions = StageBarMotions, UsesRealTime = true }),
            talentUnlockedText = canvas.Text("", TextSize.Name, Kit.Gold).At(Dock.Top, 0f, -966f)
                .Wide(Dock.Top, -EndPanels.BesideColumn * 0.5f, -330f), // a lost run's panel covers the right
        });
    }

    /// <summary>A lost run takes the bar down into its panel; the boss's bar takes its place.</summary>
    private static readonly Motions StageBarMotions = UiMotions.Panel(false,
        new UiClip(StageInducator.FailComeHash, 0.4f,
            static t => new UiMotion(EndPanels.StageBarWay * Eases.OutBack(t, 1.2f), Vector2.One, 0f, 1f)) { HoldsEnd = true, Brings = true },
        UiMotions.SlideOut(StageInducator.BossArrivedHash, 0f, 420f), Home(StageInducator.FailGoHash), Home(StageInducator.BossResetHash));

    /// <summary>At once: it comes back behind the cover of a restart.</summary>
    private static UiClip Home(string name) => new(name, 0f, static _ => UiMotion.None) { Brings = true };

    /// <summary>
    /// Grows fast at first and fades late: at t = 0.25 the size is 0.75 and the opacity about 0.94.
    /// Just before the end they near 1.2 and 0, and then it is put away.
    /// </summary>
    private static readonly Motions BurstMotions = UiMotions.Panel(true, new UiClip(AnimatorHashHolder.PopHash, 0.5f,
        static t => t >= 1f ? UiMotions.Away : UiMotion.Sized(0.3f + 0.9f * MathF.Sqrt(t), 1f - t * t)) { HoldsEnd = true, Brings = true });

    private static void BuildPowerBar(UiNode run)
    {
        // The level text is a placeholder until PowerBarBehaviour, which gets the bar and its
        // label, writes there.
        var bar = run.Bar("PowerBar", "blue", 1120f, 85f).At(Dock.Bottom, 20f, 476f).Wide(Dock.Bottom, 16f, 296f, 900f, 62f);
        bar.Glides = true;
        bar.Text = "Level-1";
        FxManager.instance?.KeepFree(bar.Node);
        var star = bar.Node.Icon("star", 150f, "Star").At(Dock.Left, 0f, 4f).Wide(Dock.Left, 0f, 4f, 120f, 120f);
        var powerBar = run.Object.Add(new PowerBarBehaviour
        {
            sliderLevel = bar, textLevel = bar.Label,
            textExpValue = bar.Node.Text("", TextSize.Small, Kit.Soft, most: 260f, name: "Experience").At(Dock.Right, -150f),
        });
        // Needs the PowerBarBehaviour made just above, so the two cannot change places.
        star.Object.Add(new LevelStar { powerBar = powerBar, text = star.Text("").At(Dock.Center, 0f, -6f) });
    }

    private static void BuildBossBar(UiNode run)
    {
        // A child of the run panel and not of the boss's bar, so the motions of that bar do not
        // carry it along. It starts put away and waits for its pop.
        var finish = run.Icon("halo", 2000f, "Finish").At(Dock.Center);
        (finish.IsGlow, finish.Colour, finish.Motion) = (true, Colour.Hex(Kit.Gold), UiMotions.Away);
        var panel = run.Group("BossBar", 960f, 160f).At(Dock.Top, 30f, -170f);
        // Same size and place as the hit points made after it, so that the two overlap as one bar.
        var late = panel.Bar("Late", "gold", 840f, 85f);
        var bar = panel.Bar("HitPoints", "red", 840f, 85f);
        panel.Icon("giant", 130f).At(Dock.Left, 60f);
        var name = panel.Text("", TextSize.Name, Kit.Gold, most: 760f, name: "Name").At(Dock.Center, 0f, -78f);
        FxManager.instance?.KeepFree(panel);
        FxManager.instance?.KeepFree(name);
        run.Object.Add(new BossHPControl
        {
            hpSlinder = bar, lateHpSlider = late, textMeshHP = bar.Label, textName = name,
            bossBarRoot = panel.Object, animBoss = panel.Object.Add(new Animator { Motions = BossBarMotions, UsesRealTime = true }),
            finish = finish, animFinish = finish.Object.Add(new Animator { Motions = FinishMotions, UsesRealTime = true }),
        });
    }

    /// <summary>
    /// Reaches full size in the first seventh, about 0.3 of the 2.2 seconds, with a slight
    /// overshoot. Opacity stays full until t = 2/3, then falls: at t = 0.9 it is 0.3. The last step
    /// puts it away, which matters because the end is held.
    /// </summary>
    private static readonly Motions FinishMotions = UiMotions.Panel(true, new UiClip(AnimatorHashHolder.PopHash, 2.2f,
        static t => t >= 1f
            ? UiMotions.Away
            : new UiMotion(Vector2.Zero, new Vector2(0.3f + 0.7f * Eases.OutBack(Math.Min(1f, t * 7f))), t * 35f, Math.Min(1f, (1f - t) * 3f)))
        { Brings = true, HoldsEnd = true });

    /// <summary>It waits until the stage bar has made room.</summary>
    private static readonly Motions BossBarMotions = UiMotions.Panel(true, new UiClip(AnimatorHashHolder.ComeHash, 0.5f,
        static t => t < 0.4f ? UiMotions.Away
            : UiMotion.Sized(0.6f + 0.4f * Eases.OutBack((t - 0.4f) / 0.6f, 2f), Math.Min(1f, (t - 0.4f) * 5f))) { Brings = true });

    internal static void BuildVignette()
    {
        var canvas = Kit.Screen("Vignette", Order - 10);
        // The edges cover the whole window, so they must let the pointer through to the buttons
        // and the fight.
        canvas.BranchTakesPointer = false;
        canvas.Object.Add(new VignetteEffect { anim = Edge(0xE81F43, Flash), blackAnim = Edge(Kit.Outline, Dark) });

        Animator Edge(uint colour, Motions motions)
        {
            // Put away from the start, or the edge would be seen before its first clip.
            var edge = canvas.Child("Edge", new Picture { Sprite = "vignette", Colour = colour, CoversWindow = true, Motion = UiMotions.Away }).Filling();
            return edge.Object.Add(new Animator { Motions = motions, UsesRealTime = true });
        }
    }

    /// <summary>
    /// The flash starts at half opacity and falls to 0 within 0.35 seconds, so its held end is
    /// invisible. The dark one rises to 1 in 0.6 seconds and stays there.
    /// </summary>
    private static readonly Motions
        Flash = UiMotions.Panel(true, Fade("pop", 0.35f, static t => 0.5f - t * 0.5f)),
        Dark = UiMotions.Panel(true, Fade("blackCome", 0.6f, static t => t));

    /// <summary>
    /// Only the opacity changes; the size stays 1. The end is held, so the value of the curve at t
    /// = 1 decides whether the edge remains.
    /// </summary>
    private static UiClip Fade(string name, float length, Func<float, float> alpha) =>
        new(name, length, t => UiMotion.Sized(1f, alpha(t))) { HoldsEnd = true, Brings = true };
}
