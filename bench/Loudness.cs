using Korvane.Desktop.Sound;
using Korvane.Engine;
using Korvane.Game;

namespace Korvane.Bench;

/// <summary>
/// Hears the mix without loudspeakers: a first run and the menu after it, then late runs full of blasts and of ice, to the panel of
/// the victory, a battle of the heroes, a dungeon and the giant. Prints how loud each part is (ITU-R BS.1770), its true peak, how much of
/// it the soft end of the mix lowers by more than a decibel, and the sounds that were cut short; of each kind of blow also what a small
/// loudspeaker takes, which plays little below 200 Hz. <c>loudness [folder for the recordings]</c>
/// </summary>
internal static class Loudness
{
    private const float Frame = 1f / 60f;
    private const int LateChapter = 8;

    /// <summary>How long a player looks at an offer, at the panel that ends a run, and at the menu.</summary>
    private const float OfferSeconds = 1.5f, PanelSeconds = 10f, MenuSeconds = 30f;

    /// <summary>What was heard in one part of the game.</summary>
    private sealed record Take(string Name, List<float> Samples, int Bent, int BegunAnew, int CrowdedOut);

    private static readonly float[] Heard = new float[Mixer.SampleRate / 60 * 2];
    private static readonly SkillType[] Blasts =
        [SkillType.skill5_DeathbombPunch, SkillType.skill4_GranadePunch, SkillType.skill3_MissilePunches, SkillType.skill2_RocketPunch];
    private static readonly SkillType[] Ice =
        [SkillType.skill9_IcePunch, SkillType.skill15_IceZone, SkillType.skill1_PunchMeteor, SkillType.skill13_RicochetPunch];

    private static readonly List<Take> Takes = [];
    private static Mixer _mixer = new();
    private static string? _folder;

    public static void Run(string[] args)
    {
        Output.ShowOnlyErrors();
        _folder = args.Length > 0 ? Directory.CreateDirectory(args[0]).FullName : null;
        Console.WriteLine($"{"",-24}{"seconds",8}{"LUFS",8}{"true peak",12}{"lowered",10}{"begun anew",12}{"crowded out",13}");
        Play(chapter: 0, FirstRun);
        Print(new Take("first run and menu", [.. Takes.SelectMany(static t => t.Samples)], Takes.Sum(static t => t.Bent),
            Takes.Sum(static t => t.BegunAnew), Takes.Sum(static t => t.CrowdedOut)));
        Play(LateChapter, static () => LateRun("blasts", Blasts, speed: 1f));
        Play(LateChapter, static () => LateRun("ice", Ice, speed: 1f));
        Play(LateChapter, static () => LateRun("fast blasts", Blasts, speed: 3f));
        Play(LateChapter, static () => LateRun("fast ice", Ice, speed: 3f));
        Play(LateChapter, Heroes);
        Play(LateChapter, static () => Mode("dungeon", DungeonTable.Duel));
        Play(LateChapter, static () => Mode("giant", InGameUI.GiantScene));
        Blows();
    }

    private static void Play(int chapter, Action player)
    {
        DataFolder.Root = Directory.CreateTempSubdirectory("loudness-").FullName;
        try
        {
            Rand.Seed(7);
            var save = new SceneObject("Save").Add<SaveManager>();
            SaveLoadManager.SetChapter(chapter);
            save.SaveGame();
            Loop.Reset();
            PlatformPrefs.Forget();
            Sounds.Output = _mixer = new Mixer();
            GameBoot.Start();
            Loop.Run(0.1f); // a first start begins in the ring
            player();
        }
        finally
        {
            Sounds.Output = null;
            Loop.Reset();
            PlatformPrefs.Forget();
            Directory.Delete(DataFolder.Root, recursive: true);
        }
    }

    private static void FirstRun()
    {
        Fight("first");
        var screen = InGameUI.instance!;
        if (CurrentRun.Instance!.Outcome == RunOutcome.Won) screen.SkipDoubleLoot();
        else screen.LoadBaseSceneAfterFailInterstitial();
        Listen("way home", 30f, static () => !CurrentRun.Instance!.IsStarted && !InGameUI.instance!.isLoading);
        Listen("menu", MenuSeconds, static () => false);
    }

    /// <summary>Somebody who wins for sure, so that all of it is heard.</summary>
    private static void LateRun(string name, SkillType[] skills, float speed)
    {
        var stats = PlayerStatController.instance!;
        stats.AddStat(PlayerStatType.maxhp, 1e6f);
        stats.AddStat(PlayerStatType.damage, 300f);
        foreach (var skill in skills)
            for (var i = 0; i < 3; i++) GameManager.Instance!.AddSkillToTheList(skill, CardRarity.Uncommon, SkillUpgradeType.damage);
        PlayerStatSkillUIControl.Instance?.GetSelectedSkills();
        if (speed > 1f) GameSpeedController.Instance!.CheatTimeScale = speed;
        Fight(name);
    }

    /// <summary>A crowded stage with a king at its end.</summary>
    private static void Heroes()
    {
        foreach (var id in (string[])["grumm", "ember", "voltan"])
        {
            var hero = Owned.Heroes.FindOrAdd(id)!;
            (hero.isUnlocked, hero.currentLevel) = (true, 70);
        }
        SaveLoadManager.SetHeroStage(20, saveImmediately: false);
        HeroBattle.Enter();
        Listen("heroes: line-up", 3f, static () => false);
        var battle = Scene.Find<HeroBattle>()!;
        foreach (var hero in battle.Heroes) hero.healthController!.Initialize(1e6f); // so that all of it is heard
        battle.Begin();
        Listen("heroes: battle", 90f, () => battle.State != HeroBattle.Phase.Fight);
        Listen("heroes: result", PanelSeconds, static () => false);
    }

    /// <summary>Somebody who does not fall, and so hears a minute of it.</summary>
    private static void Mode(string name, string scene)
    {
        if (scene != InGameUI.GiantScene) DungeonHandler.SaveActiveDungeon(scene, 5);
        InGameUI.instance!.ChangeScene(scene);
        Listen(name + ": way in", 4f, static () => false);
        PlayerStatController.instance!.AddStat(PlayerStatType.maxhp, 1e6f);
        Listen(name + ": fight", 60f, static () => CurrentRun.Instance!.Outcome != RunOutcome.Open);
    }

    private static void Fight(string name)
    {
        var screen = InGameUI.instance!;
        if (!CurrentRun.Instance!.IsStarted) screen.StartLevel(0);
        Listen(name + ": waves", 900f, static () => CurrentRun.Instance!.Outcome != RunOutcome.Open || Sounds.Intensity == AudioManager.BossMusic);
        if (CurrentRun.Instance!.Outcome == RunOutcome.Open) Listen(name + ": boss", 300f, static () => CurrentRun.Instance!.Outcome != RunOutcome.Open);
        var isWon = CurrentRun.Instance!.Outcome == RunOutcome.Won;
        Listen(name + (isWon ? ": victory" : ": defeat"), 20f, () => (isWon ? screen.levelCompletePanel : screen.levelFailPanel)!.Visible);
        Listen(name + ": panel", PanelSeconds, static () => false);
    }

    private static void Listen(string name, float atMost, Func<bool> isOver)
    {
        var samples = new List<float>();
        var (bent, begunAnew, crowdedOut) = (_mixer.Bent, _mixer.BegunAnew, _mixer.CrowdedOut);
        var offered = 0f;
        for (var t = 0f; t < atMost && !isOver(); t += Frame)
        {
            var card = Scene.Find<OfferCard>();
            offered = card is null ? 0f : offered + Frame;
            if (offered > OfferSeconds) card!.CompleteStat();
            Loop.Step(Frame);
            Loop.Finish();
            // The game does not wait for a band, but here it would miss its entrance.
            while (_mixer.IsTuning) Thread.Sleep(1);
            _mixer.Mix(Heard);
            samples.AddRange(Heard);
        }
        if (samples.Count == 0) return;
        var take = new Take(name, samples, _mixer.Bent - bent, _mixer.BegunAnew - begunAnew, _mixer.CrowdedOut - crowdedOut);
        Takes.Add(take);
        Print(take);
        if (_folder is not null) Bench.Listen.WriteWave(Path.Combine(_folder, name.Replace(": ", "-") + ".wav"), [.. samples], 2);
    }

    private static void Print(Take take)
    {
        var samples = take.Samples.ToArray();
        Console.WriteLine($"{take.Name,-24}{samples.Length / 2 / (float)Mixer.SampleRate,8:0.0}{Measure(samples),8:0.0}{TruePeak(samples),9:0.0} dB"
            + $"{take.Bent * 100f / samples.Length,8:0.0} %{take.BegunAnew,12}{take.CrowdedOut,13}");
    }

    /// <summary>Each blow alone in its hall, at the loudness the game gives it.</summary>
    private static void Blows()
    {
        Console.WriteLine($"{"",-22}{"LUFS",8}{"lost below 200 Hz",19}");
        foreach (var family in (string[])["punch", "simplePunch", "bosspunch"])
        {
            var mixer = new Mixer();
            var (all, high, samples) = (0.0, 0.0, new List<float>());
            foreach (var sound in SoundTable.Create().Where(s => s.name.StartsWith(family, StringComparison.Ordinal)))
            {
                sound.source.Volume = sound.volume;
                mixer.Play(sound.source);
                var heard = new float[Mixer.SampleRate];
                mixer.Mix(heard);
                samples.AddRange(heard);
            }
            for (var side = 0; side < 2; side++)
            {
                var filters = (Biquad[])[Biquad.HighPass(200, 0.5412), Biquad.HighPass(200, 1.3066)]; // together of the fourth order, flat above
                for (var i = side; i < samples.Count; i += 2)
                {
                    var above = filters[1].Next(filters[0].Next(samples[i]));
                    all += samples[i] * samples[i];
                    high += above * above;
                }
            }
            Console.WriteLine($"{family,-22}{Measure([.. samples]),8:0.0}{10 * Math.Log10(all / high),16:0.0} dB");
        }
    }

    private struct Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        private double _x1, _x2, _y1, _y2;

        public static Biquad HighPass(double hertz, double q)
        {
            var k = Math.Tan(Math.PI * hertz / Mixer.SampleRate);
            var norm = 1 / (1 + k / q + k * k);
            return new Biquad(norm, -2 * norm, norm, 2 * (k * k - 1) * norm, (1 - k / q + k * k) * norm);
        }

        /// <summary>The head's part of the curve: four decibels more from about 1700 Hz on.</summary>
        public static Biquad Head()
        {
            const double q = 0.7071752369554196, gain = 1.584864701130855, middle = 1.2587209302325617;
            var k = Math.Tan(Math.PI * 1681.974450955533 / Mixer.SampleRate);
            var norm = 1 / (1 + k / q + k * k);
            return new Biquad((gain + middle * k / q + k * k) * norm, 2 * (k * k - gain) * norm, (gain - middle * k / q + k * k) * norm,
                2 * (k * k - 1) * norm, (1 - k / q + k * k) * norm);
        }

        public double Next(double x)
        {
            var y = b0 * x + b1 * _x1 + b2 * _x2 - a1 * _y1 - a2 * _y2;
            (_x2, _x1, _y2, _y1) = (_x1, x, _y1, y);
            return y;
        }
    }

    /// <summary>Integrated loudness: blocks of 0.4 s, a new one each 0.1 s, without silence and without what lies 10 below the rest.</summary>
    private static double Measure(float[] samples)
    {
        const int step = Mixer.SampleRate / 10;
        var steps = new double[samples.Length / 2 / step];
        for (var side = 0; side < 2; side++)
        {
            var (head, rumble) = (Biquad.Head(), Biquad.HighPass(38.13547087602444, 0.5003270373238773));
            for (var i = 0; i < steps.Length * step; i++)
            {
                var heard = rumble.Next(head.Next(samples[2 * i + side]));
                steps[i / step] += heard * heard / step;
            }
        }
        var blocks = Enumerable.Range(0, Math.Max(0, steps.Length - 3)).Select(i => (steps[i] + steps[i + 1] + steps[i + 2] + steps[i + 3]) / 4)
            .Where(static e => Level(e) > -70).ToList();
        if (blocks.Count == 0) return double.NegativeInfinity;
        var gate = Level(blocks.Average()) - 10;
        return Level(blocks.Where(e => Level(e) > gate).Average());

        static double Level(double energy) => -0.691 + 10 * Math.Log10(energy + 1e-12);
    }

    /// <summary>The highest point of the wave also between the samples, in decibels of full scale.</summary>
    private static double TruePeak(float[] samples)
    {
        const int reach = 12;
        var peak = 0f;
        foreach (var sample in samples) peak = MathF.Max(peak, MathF.Abs(sample));
        for (var part = 1; part < 4; part++)
        {
            var weights = new float[2 * reach];
            for (var i = 0; i < weights.Length; i++)
            {
                var x = Math.PI * (i - reach + 1 - part / 4.0);
                weights[i] = (float)(Math.Sin(x) / x * (0.5 + 0.5 * Math.Cos(x / reach)));
            }
            for (var i = 0; i < samples.Length - 4 * reach; i++)
            {
                var between = 0f;
                for (var j = 0; j < weights.Length; j++) between += samples[i + 2 * j] * weights[j];
                peak = MathF.Max(peak, MathF.Abs(between));
            }
        }
        return 20 * Math.Log10(peak);
    }
}
