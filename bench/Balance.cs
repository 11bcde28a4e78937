/*
 * Each chapter and habit gets one printed row, made from as many simulated runs as asked for. Play
 * carries out a single run: Prepare writes a save into a temporary folder, the game boots on it,
 * and fixed frames follow until the run is decided or LongestRun is over. Whenever the game stands
 * still for a second, Pick takes one of three cards by the habit's Liking. The game, its random
 * numbers, the loop and the data folder are static, so runs must follow one another, and each
 * resets the loop and the preferences at its end.
 */
using System.Globalization;
using Korvane.Engine;
using Korvane.Game;

namespace Korvane.Bench;

/// <summary>
/// Plays whole runs of the real game without a window and prints how often they are won, by chapter and by what the player
/// likes to pick. <c>balance [chapters 0-3] [runs 20] [fresh | grown | all-skills | 2 (extra arms) | 0+1 (and merges)] [habit,habit... | all] [trace]</c>
/// </summary>
internal static class Balance
{
    private const float Frame = 1f / 30f;
    /// <summary>
    /// In seconds of the game, not of the clock; a run still open by then counts as not won.
    /// </summary>
    private const float LongestRun = 900f;

    /// <summary>What a player has outside runs when reaching a chapter.</summary>
    private sealed record Growth(float Damage, float Health, float Shield, int ExtraArms, int Skills, int Merges = 0);

    /// <summary>About what the careers bring along: the ring's first stars come with the third chapter.</summary>
    private static Growth GrownAt(int chapter, int arms) =>
        new((chapter < 3 ? 3f : 9f) * chapter + (chapter < 3 ? 0f : 10f), 50f * chapter, 2f * chapter, arms, Math.Min(16, 1 + chapter));

    /// <summary>
    /// Any other word is read as numbers: "2" means two extra arms, "0+1" no arm and one merge, and
    /// text that is no number throws. A fresh player in chapter 3 gets 12 skills, and from chapter
    /// 5 on the limit of 16 holds.
    /// </summary>
    private static Growth GrowthFor(string mode, int chapter) => mode switch
    {
        "fresh" => new Growth(0f, 0f, 0f, 0, Math.Min(16, 3 + 3 * chapter)),
        "all-skills" => GrownAt(chapter, arms: 0) with { Skills = 16 },
        "grown" => GrownAt(chapter, arms: 0),
        _ => GrownWith(chapter, [.. mode.Split('+').Select(Number)]),
    };

    /// <summary>
    /// Without a "+" there is no second number, and the merges stay 0.
    /// </summary>
    private static Growth GrownWith(int chapter, int[] arms) => GrownAt(chapter, arms[0]) with { Merges = arms.ElementAtOrDefault(1) };

    private static bool _traces;
    /// <summary>
    /// Punches since the last line of the trace.
    /// </summary>
    private static int _hits;

    private sealed record Result(bool IsWon, float Progress, float Minutes, int Levels, float HealthLeft, float Crowd, FightMeter Fight);

    /// <summary>
    /// Higher is better. Pick adds a little chance to it, so likings should differ by at least 1
    /// where the order must hold.
    /// </summary>
    private delegate float Liking(StatDB.SelectionReturnValue card);

    /// <summary>Picks the card it likes best; equal ones by chance.</summary>
    private static readonly Dictionary<string, Liking> Habits = new()
    {
        ["any"] = static _ => 0f,
        ["skills"] = static c => c.skill is null ? 0f : 1f,
        // Nobody takes what strengthens an element that he does not have.
        ["elements"] = static c => c.activeUpgrade is { } upgrade
            && GameManager.Instance!.statDB.ownedSkills.Exists(s => s.typeEffect == upgrade.effectType) ? 1f : 0f,
        ["rarest"] = static c => (float)(c.charStatSettings?.rarity ?? c.skill?.upgradeRarity ?? c.activeUpgrade?.currentUpgrade?.rarity ?? 0),
    };

    /// <summary>
    /// The dictionary's initializer has already run here, so these names join the fixed habits, and
    /// "all" covers them too. Names are matched with their case.
    /// </summary>
    static Balance()
    {
        foreach (var stat in Enum.GetValues<PlayerStatType>()) Habits[stat.ToString()] = c => c.characterStats?.typeStat == stat ? 1f : 0f;
        foreach (var skill in Enum.GetValues<SkillType>()) Habits[skill.ToString()] = c => c.skill?.typeSkill == skill ? 1f : 0f;
    }

    public static void Run(string[] args)
    {
        Output.ShowOnlyErrors();
        // A single number is both first and last chapter; the last one is included.
        var chapters = args.Length > 0 ? args[0].Split('-').Select(Number).ToArray() : [0, 3];
        var runs = args.Length > 1 ? Number(args[1]) : 20;
        var mode = args.Length > 2 ? args[2] : "fresh";
        var habits = args.Length > 3 ? args[3] == "all" ? [.. Habits.Keys] : args[3].Split(',') : ["any"];
        _traces = args.Length > 4 && args[4] == "trace";
        Console.WriteLine($"{"chapter",-8}{"habit",-24}{"won",6}{"progress",10}{"minutes",9}"
            + $"{"levels",8}{"health",8}{"crowd",7}{"| boss s",9}{"attacks",9}{"punches",9}{"alone",7}{"hidden",8}");
        for (var chapter = chapters[0]; chapter <= chapters[^1]; chapter++)
            foreach (var habit in habits)
            {
                // ToList plays the runs once; a lazy query would play them again for each figure
                // below. The seeds are the same for each habit, so rows can be compared.
                var results = Enumerable.Range(0, runs).Select(seed => Play(chapter, GrowthFor(mode, chapter), habit, seed)).ToList();
                Console.WriteLine($"{chapter,-8}{habit,-24}{results.Average(r => r.IsWon ? 1f : 0f),6:0%}{results.Average(r => r.Progress),10:0%}"
                    + $"{results.Average(r => r.Minutes),9:0.0}{results.Average(r => r.Levels),8:0.0}{results.Average(r => r.HealthLeft),8:0%}"
                    + $"{results.Average(r => r.Crowd),7:0.0}"
                    + $"{Median(f => f.BossSeconds),9:0.0}{Median(f => f.BossAttacks),9:0}{Median(f => f.PunchesForAKill),9:0.00}"
                    + $"{Median(f => f.Alone),7:0%}{Median(f => f.Hidden),8:0%}");

                // With an even number of runs this is the upper of the two middle values: of 20,
                // the eleventh.
                float Median(Func<FightMeter, float> value) => results.Select(r => value(r.Fight)).Order().ElementAt(results.Count / 2);
            }
    }

    /// <summary>
    /// The boss counts as one more stage. With 5 stages, two done and 10 of 20 enemies dead in the
    /// third, it is 2.5 / 6, about 42 %. The limit of 0.99 keeps a full 1 for runs that were won.
    /// </summary>
    private static float ProgressOf(GameManager game, int chapter, int stages)
    {
        var waves = EnemyCreator.instance!;
        var size = waves.DisplayStage < stages ? game.waveDB.GetEnemySize(chapter, waves.DisplayStage, isBoss: false) : 1f;
        return Math.Min(0.99f, (waves.DisplayStage + waves.DisplayDeadEnemyCount / size) / (stages + 1f));
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static Result Play(int chapter, Growth growth, string habit, int seed)
    {
        var folder = Directory.CreateTempSubdirectory("balance-").FullName;
        try
        {
            DataFolder.Root = folder;
            // Chapter and seed together choose the luck: seed 2 in chapter 3 gives 15841.
            Rand.Seed(seed * 7919 + chapter);
            // Must come before the boot, which starts from the save written here, and after the
            // folder is set.
            Prepare(chapter, growth);
            GameBoot.Start();
            Loop.Run(0.1f, Frame);
            var game = GameManager.Instance!;
            var screen = InGameUI.instance!;
            // Who likes one skill has it from the start, improved twice: else it would hardly count.
            if (Enum.TryParse<SkillType>(habit, out var first))
            {
                for (var i = 0; i < 3; i++) game.AddSkillToTheList(first, CardRarity.Uncommon, SkillUpgradeType.damage);
                PlayerStatSkillUIControl.Instance?.GetSelectedSkills();
            }
            game.punchCounterAction += () => _hits++;
            // Disposed when this method returns, yet Run reads its figures later through the
            // Result, so they must outlast Dispose.
            using var meter = new FightMeter(game);
            var stopped = 0f;
            var (seconds, crowd) = (0f, 0.0);
            for (; screen.Run.Outcome == RunOutcome.Open && seconds < LongestRun; seconds += Frame)
            {
                // This player needs no panel.
                StatSelector.instance?.DestroyComponent();
                Loop.Step(Frame);
                Loop.Finish();
                meter.Step(Frame);
                crowd += EnemyCreator.instance!.GetAliveRegularEnemyCount();
                // True only in the frame that crosses a multiple of five seconds.
                if (_traces && (int)(seconds / 5f) != (int)((seconds + Frame) / 5f)) Trace(seconds);
                // Any frame in which the game moves starts the count again, so only a stop of a
                // full second leads to a pick.
                stopped = game.IsGameStopped ? stopped + Frame : 0f;
                if (stopped < 1f) continue;
                // The card is taken while the game still stands, so that it counts from the first
                // frame after.
                Pick(game, Habits[habit]);
                game.StartGame();
            }
            var stages = game.waveDB.GetEnemyStageCount(chapter);
            return new Result(screen.Run.Outcome == RunOutcome.Won, screen.Run.Outcome == RunOutcome.Won ? 1f : ProgressOf(game, chapter, stages),
                seconds / 60f, PowerBarBehaviour.Instance.GetLevel, PlayerBehaviour.Instance!.GetHP!.GetHPRatio, (float)(crowd / (seconds / Frame)), meter);
        }
        finally
        {
            // Also after an exception, so that the next run finds neither this one's objects nor
            // its preferences.
            Loop.Reset();
            PlatformPrefs.Forget();
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>One line every five seconds of a run, to see where it turns.</summary>
    private static void Trace(float seconds)
    {
        var stats = PlayerStatController.instance!;
        var waves = EnemyCreator.instance!;
        Console.WriteLine($"{seconds,5:0} s  stage {waves.GetCurrentWave}, {waves.GetAliveRegularEnemyCount()} enemies, level " +
            $"{PowerBarBehaviour.Instance.GetLevel}, "
            + $"health {PlayerBehaviour.Instance!.GetHP!.GetHPRatio:0%} of {stats.MaxHP:0}, power {stats.Damage:0}, a punch each {stats.Rate:0.00} s, " +
                $"{_hits} hits");
        _hits = 0;
    }

    private static void Prepare(int chapter, Growth growth)
    {
        // The setters below and SaveGame come while this manager exists; the reset at the end
        // clears it away, so that the boot starts with an empty scene.
        var save = new SceneObject("Save").Add<SaveManager>();
        SaveLoadManager.SetChapter(chapter);
        SaveLoadManager.SetExtraArmCount(growth.ExtraArms);
        SaveLoadManager.SetExtraArmPowerLevel(growth.Merges);
        // The limit counts talents, not skills: one without a skill type uses up a place and
        // unlocks nothing.
        foreach (var talent in TalentTreeTable.SkillOrder.Take(growth.Skills))
            if (TalentSlot.TryGetSkillType(talent, out var skill)) SaveLoadManager.SetSkillIsUnlocked(skill);
        var player = new PlayerDB();
        player.AddRoomStat(PlayerStatType.damage, growth.Damage);
        player.AddRoomStat(PlayerStatType.maxhp, growth.Health);
        player.AddRoomStat(PlayerStatType.shield, growth.Shield);
        SaveLoadManager.SetTutorial("tutoFirst", 1);
        save.SaveGame();
        Loop.Reset();
        PlatformPrefs.Forget();
    }

    private static void Pick(GameManager game, Liking liking)
    {
        // The chance adds up to half a point: it decides between equal cards, but a liking of 1
        // still beats 0.
        var card = game.statDB.GetRandomStats(3, isReroll: false).MaxBy(c => liking(c) + Rand.Value * 0.5f)!;
        if (_traces) Console.WriteLine("         takes " + (card.skill?.nameSkill ?? card.activeUpgrade?.name
            ?? card.characterStats!.typeStat + " " + card.charStatSettings!.valueStat));
        // A card holds a skill, an upgrade of one, or else a stat. Each branch first enters it in
        // the game's lists and then has the running fight take it over.
        if (card.skill is { } skill)
        {
            game.AddSkillToTheList(skill.typeSkill, skill.selectedUpgradeStat);
            PlayerStatSkillUIControl.Instance?.GetSelectedSkills();
        }
        else if (card.activeUpgrade is { } upgrade)
        {
            game.statDB.AddActiveUpgrade(upgrade, upgrade.currentUpgrade!);
            ActiveSkillUpgradeSystem.Instance?.GetActiveUpgradesInLevel();
        }
        else
        {
            game.statDB.AddStat(card.characterStats!.typeStat);
            PlayerStatController.instance?.AddStat(card.characterStats.typeStat, card.charStatSettings!.valueStat);
        }
    }
}
