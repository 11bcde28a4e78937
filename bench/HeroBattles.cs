/*
 * Runs hero battles without a window, to compare heroes, to find how strong enemies may be, to
 * play a long career or to time a frame. Run picks one of these by the first argument and gives it
 * a temporary data folder, which StartAnew empties whenever a trial needs a fresh player. Unlock
 * puts heroes into the save, Fight plays one battle with them to its end and clears the scene, and
 * FindLimit repeats such fights to search for a strength. All of them share the engine's global
 * scene, save and random numbers, so nothing here can run side by side.
 */
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Korvane.Engine;

namespace Korvane.Bench;

/// <summary>
/// The battles of the heroes without a picture. <c>heroes cost</c>: what a frame of a full one costs. <c>heroes each</c>: how far each hero
/// comes with the same two friends. <c>heroes stages</c>: how strong the enemies of each stage may be for three plain heroes, which is the
/// balance that its table wants. <c>heroes end</c>: the same for heroes who can hardly grow any more. <c>heroes career [battles 120]
/// [seed 1]</c>: a player who spends what he wins.
/// </summary>
internal static class HeroBattles
{
    /// <summary>
    /// Game seconds: the step of a fight, and the time after which it is given up.
    /// </summary>
    private const float Frame = 1f / 30f, Longest = 240f;

    private static readonly HeroDatabaseSO Heroes = HeroTable.Create();

    public static void Run(string[] args)
    {
        Output.ShowOnlyErrors();
        DataFolder.Root = Directory.CreateTempSubdirectory("heroes-").FullName;
        switch (args)
        {
            case ["each", ..]: CompareHeroes(); break;
            case ["end", ..]: MeasureEnd(); break;
            case ["stages", ..]: MeasureStages(); break;
            case ["career", ..]: PlayCareer(args.Length > 1 ? Number(args[1]) : 120, args.Length > 2 ? Number(args[2]) : 1); break;
            // No argument, or an unknown one, ends up here too, not only "cost".
            default: MeasureFrame(); break;
        }
        Directory.Delete(DataFolder.Root, recursive: true);
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Wipes scene, save files and preferences, then adds the two objects that the trials need
    /// without a full start of the game. Progress unlocked before this call is gone, so Unlock has
    /// to come after it.
    /// </summary>
    private static void StartAnew()
    {
        Loop.Reset();
        foreach (var file in Directory.GetFiles(DataFolder.Root)) File.Delete(file);
        PlatformPrefs.Forget();
        new SceneObject("SaveManager").Add(new SaveManager { showDebugLogs = false });
        // Kept, because Fight destroys every root object that is not, and a career needs its
        // currencies after each battle.
        new SceneObject("Currencies") { IsKept = true }.Add<CurrenciesHandler>();
    }

    private static void Unlock(string id, int level, int star = 0, int tier = 0)
    {
        var progress = Owned.Heroes.FindOrAdd(id)!;
        (progress.isUnlocked, progress.currentLevel, progress.currentStar, progress.currentTier) = (true, level, star, tier);
    }

    private sealed record Result(bool IsWon, float Seconds, float HealthLeft);

    /// <summary>The strongest three fight for the present stage.</summary>
    private static Result Fight(HeroStage? stage = null)
    {
        var battle = new SceneObject("Battle")
            .Add(new HeroBattle { database = Heroes, heroTemplate = HeroBattleTemplates.Hero, foeTemplate = HeroBattleTemplates.Foe });
        // A given stage replaces the battle's own, and must be in place before Begin.
        battle.Stage = stage ?? battle.Stage;
        Loop.Run(0.1f, Frame);
        battle.Begin();
        var seconds = 0f;
        for (; battle.State == HeroBattle.Phase.Fight && seconds < Longest; seconds += Frame) Loop.Run(Frame, Frame);
        // A fight that reaches the time limit is reported with the places of the enemies left, and
        // then counts as not won.
        if (battle.State == HeroBattle.Phase.Fight)
            Console.WriteLine($"stage {battle.Stage.Number} does not end: {battle.Foes.Count} enemies at " +
            $"{string.Join(", ", battle.Foes.Select(static f => f.Transform.Position))}");
        // Taken before the clearing below, while the heroes are still there to be asked for their
        // health.
        var result = new Result(battle.State == HeroBattle.Phase.Won, seconds, battle.Heroes.Average(static h => h.HealthRatio));
        // Goes through a copy, since destroying objects may change the list.
        foreach (var o in Scene.Objects.ToArray())
            if (o.Transform.Parent is null && !o.IsKept) o.Destroy();
        Loop.Run(Frame, Frame);
        return result;
    }

    /// <summary>The last stage that the team wins at least once in three tries, for teams of one level.</summary>
    private static void CompareHeroes()
    {
        int[] levels = [1, 15, 40];
        Console.WriteLine($"{"hero",-10} {"rarity",-6} " + string.Join(" ", levels.Select(l => $"level {l,-4}")));
        foreach (var hero in Heroes.heroes)
        {
            var id = hero!.basicInfo!.heroID;
            // Evaluated only when the line is printed, so the fights of a hero run inside the last
            // Join.
            var reached = levels.Select(level =>
            {
                string[] friends = ["tuck", "maribel", "grumm"];
                StartAnew();
                // The same seed for each hero and level, so that all start with the same luck.
                Rand.Seed(5);
                Unlock(id, level);
                // The first two who are not the hero himself: tuck gets maribel and grumm, pip
                // gets tuck and maribel.
                foreach (var friend in friends.Where(f => f != id).Take(2)) Unlock(friend, level);
                var stage = 1;
                for (; stage < 60; stage++)
                {
                    Owned.Heroes.SetStage(stage);
                    // The stage is passed at the first win; only a third defeat in a row ends the
                    // climb.
                    if (!Fight().IsWon && !Fight().IsWon && !Fight().IsWon) break;
                }
                // The loop stops at the stage that was lost: 0 means that not even the first was
                // won, 59 that none was lost.
                return stage - 1;
            });
            Console.WriteLine($"{id,-10} {hero.basicInfo.heroRarity!.rarityName,-6} " + string.Join(" ", reached.Select(s => $"{s,-10}")));
        }
    }

    /// <summary>
    /// Plain heroes meet the first ten stages. The later ones come again and again, and meet whom chance has made strong: there several
    /// teams count, each measured by how it does on average.
    /// </summary>
    private static void MeasureStages()
    {
        const int first = 10;
        string[][] teams =
        [
            ["tuck", "maribel", "grumm"], ["pip", "willow", "maribel"], ["grumm", "oskar", "tuck"], ["rivet", "maribel", "tuck"], ["astra", "grumm", "willow"],
        ];
        for (var number = 1; number <= first; number++)
            Console.WriteLine($"{FindLimit(number, teams[0], level: 1, star: 0),5:0.00} {HeroStageTable.Get(number).Name}");
        var later = Enumerable.Range(first + 1, HeroStageTable.DesignedCount - first).ToArray();
        // Averages of logarithms, because strengths compare by ratio: limits of 2 and 8 have their
        // middle at 4, not at 5.
        var plain = later.Average(n => MathF.Log(FindLimit(n, teams[0], level: 1, star: 0)));
        var shapes = teams.Select(team =>
        {
            var limits = later.Select(n => MathF.Log(FindLimit(n, team, level: 70, star: 3))).ToArray();
            // Takes the team's own average away, which leaves only how hard each stage is beside
            // the others. Limits of 2 and 8 become a half and twofold, whatever the team's level.
            return limits.Select(l => l - limits.Average()).ToArray();
        }).ToArray();
        // Lays the mean shape of all teams over the plain team's level, then shows each team's own
        // value, so that a stage on which they disagree stands out.
        for (var i = 0; i < later.Length; i++)
            Console.WriteLine($"{MathF.Exp(plain + shapes.Average(s => s[i])),5:0.00} {HeroStageTable.Get(later[i]).Name,-20} "
                + string.Join(" ", shapes.Select(s => $"{MathF.Exp(plain + s[i]),5:0.00}")));
    }

    /// <summary>How strong the enemies may become at last: many times as strong as for plain heroes.</summary>
    private static void MeasureEnd()
    {
        foreach (var (star, tier) in ((int, int)[])[(2, 1), (3, 1), (4, 1), (5, 1), (5, 3), (5, 6)])
            Console.WriteLine($"star {star}.{tier}: " + string.Join(" ", ((int[])[12, 15, 18, 21, 24])
                .Select(n => $"{FindLimit(n, ["tuck", "maribel", "grumm"], 100, star, tier) / FindLimit(n, ["tuck", "maribel", "grumm"], 1, 0),6:0}")));
    }

    /// <summary>The strength of the enemies at which a team wins every other time.</summary>
    private static float FindLimit(int stage, string[] team, int level, int star, int tier = 1)
    {
        // Halves the range by ratio, not by difference: the first try is the root of 0.02 * 9000,
        // about 13.4. Nine halvings bring the ends within 5 % of each other.
        var (low, high) = (0.02f, 9000f);
        while (high / low > 1.05f)
        {
            var strength = MathF.Sqrt(low * high);
            var won = 0;
            for (var i = 0; i < 6; i++)
            {
                StartAnew();
                // A hero without stars has no tier either, whatever the default says.
                foreach (var id in team) Unlock(id, level, star, star > 0 ? tier : 0);
                // Changes the strength in a copy of the stage, so the next try starts from the
                // table's values again.
                if (Fight(HeroStageTable.Get(stage) with { Strength = strength }).IsWon) won++;
                // Stops once the answer is settled. As i is one less than the fights fought, i -
                // won == 3 means four defeats, after which three wins in six are out of reach.
                if (won == 3 || i - won == 3) break;
            }
            if (won >= 3) low = strength;
            else high = strength;
        }
        // The greatest strength that passed; if none did, the lower end of 0.02.
        return low;
    }

    /// <summary>Opens every chest, and trains the three strongest alike. He never buys anything.</summary>
    private static void PlayCareer(int battles, int seed)
    {
        StartAnew();
        Rand.Seed(seed);
        // Spend levels up the weakest of the team and needs at least one unlocked hero for that.
        Unlock("tuck", 1);
        var (lost, stuckAt) = (0, 0);
        for (var i = 0; i < battles; i++)
        {
            Spend();
            // Read before the fight, so that the line below names the stage fought even if a win
            // moves the player on.
            var stage = Owned.Heroes.Stage;
            var result = Fight();
            if (result.IsWon)
            {
                var team = string.Join(" ", Team().Select(static h => $"{h.heroID} {h.currentLevel}/{h.currentStar}.{h.currentTier}"));
                Console.WriteLine($"stage {stage,3} won after {lost - stuckAt} defeats, {result.Seconds,3:0} s, "
                    + $"health left {result.HealthLeft:P0}, team {team}");
                // Remembers the defeats up to this win: with 4 here and 7 at the next win, that
                // stage took 3.
                stuckAt = lost;
                continue;
            }
            lost++;
        }
    }

    /// <summary>
    /// Ranks by damage times health, so a balanced hero of 10 and 10 comes before one of 15 and 5.
    /// The query runs anew at each use and follows every change in level.
    /// </summary>
    private static IEnumerable<HeroProgressData> Team() => Owned.Heroes.Heroes.Where(static h => h.isUnlocked)
        .OrderByDescending(static h => HeroStrength.FightingValue(Heroes, Heroes.GetHero(h.heroID)!, HeroStatIds.Damage)
        * HeroStrength.FightingValue(Heroes, Heroes.GetHero(h.heroID)!, HeroStatIds.Health))
        .Take(HeroParty.Most);

    private static void Spend()
    {
        // Chests come first, so that what they bring can be spent in the same round.
        for (var keys = SaveLoadManager.GetChestValue(ChestTypes.heroChest); keys > 0; keys--) OpenChest();
        SaveLoadManager.SetChestValue(ChestTypes.heroChest, 0);
        foreach (var hero in Owned.Heroes.Heroes)
        {
            var needed = Heroes.GetHero(hero.heroID)!.unlockConfiguration!.unlockShardRequirement;
            if (!hero.isUnlocked && hero.currentShardAmount >= needed) (hero.isUnlocked, hero.currentShardAmount) = (true, 0);
            // Ascends as often as the hero can, until the call refuses.
            while (HeroTraining.Ascend(Heroes, hero)) { }
        }
        // The team is ranked again after each level, and its lowest member is next. This keeps the
        // three close together and ends at the first refusal.
        while (HeroTraining.LevelUp(Heroes, Team().MinBy(static h => h.currentLevel)!)) { }
    }

    private static void OpenChest()
    {
        var opened = SavePrefs.GetInt("HeroChestOpenedCount");
        SavePrefs.SetInt("HeroChestOpenedCount", opened + 1);
        var levels = ChestTable.HeroLevels();
        // Every twelve chests lead to the next record: 0 to 11 opened use the first, 12 to 23 the
        // second, and the last one serves from then on.
        var record = levels[Math.Min(opened / 12, levels.Count - 1)]!;
        var kind = ChestPanelHandler.GetHeroRewardKind(record);
        if (kind == ChestPanelHandler.HeroRewardKind.Currency)
        {
            CurrenciesHandler.Instance!.UpdateCurrency((long)Rand.Range(record.minHeroCurrencyAmount, record.maxHeroCurrencyAmount),
                CurrencyTypes.HeroExpToken);
            return;
        }
        var rarity = ChestPanelHandler.GetRarityForHeroRewardKind(kind);
        // There must be a hero of the drawn rarity, or the pick below has nothing to take.
        var fitting = Heroes.heroes.Where(h => ChestPanelHandler.GetHeroDropRarity(h) == rarity).ToArray();
        ChestPanelHandler.GrantHeroReward(fitting[Rand.Range(0, fitting.Length)], 1, ChestPanelHandler.IsShardHeroRewardKind(kind));
    }

    /// <summary>Three heroes among forty enemies whom nobody can kill, and a hundred shots in the air.</summary>
    private static void MeasureFrame()
    {
        const int measured = 1200, enemies = 40, shots = 100;
        StartAnew();
        Rand.Seed(2);
        var heroes = new List<HeroCombatController>();
        foreach (var id in (string[])["kaida", "zuri", "voltan"])
        {
            var data = Heroes.GetHero(id)!;
            var hero = HeroBattleTemplates.Hero(data, 0);
            hero.Initialize(data);
            // Comes after the hero's own set-up, so that this health is the one that stays.
            hero.healthController!.Initialize(1e9f);
            // The count before adding gives X -2, 0 and 2.
            hero.Transform.Position = new Vector3(heroes.Count * 2f - 2f, 0f, -3f);
            hero.Enabled = true;
            heroes.Add(hero);
        }
        HeroFoe[] kinds = [HeroFoeTable.Nib, HeroFoeTable.Skitter, HeroFoeTable.Spitter, HeroFoeTable.Snail, HeroFoeTable.Hexer];
        // Rows of eight: X runs from -3.5 to 3.5, and the whole division i / 8 puts the five rows
        // at Z 2 to 6.
        for (var i = 0; i < enemies; i++) HeroBattleTemplates.Foe(kinds[i % kinds.Length], 1e9f).Transform.Position = new Vector3(i % 8 - 3.5f, 0f, 2f + i / 8);
        Loop.Run(4f);
        // Fans that pierce and strike nobody fall short of the crowd: they fly on for ever.
        var flight = new HeroProjectileConfig { Speed = 0.01f, Lifetime = 1e9f, Homing = false };
        var look = new HeroProjectileTemplate { Mesh = MeshNames.Bullet };
        for (var i = 0; i < shots; i++)
            heroes[0].ProjectileSpawner!.Spawn(HeroProjectileSpawnRequest.ForPiercingDirection(look, flight, heroes[0], Vector3.UnitZ, 0f,
                HeroDamageType.ActiveSkill, 0), new Vector3(i % 10 - 5f, 1f, i / 10f), Quaternion.Identity);
        // Lets the new shots settle before the counters start, so that their creation is not
        // measured.
        Loop.Run(5f);

        var (bytes, quiet, clock) = (GC.GetAllocatedBytesForCurrentThread(), 0, Stopwatch.StartNew());
        for (var i = 0; i < measured; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Step(1f / 60f);
            Loop.Finish();
            // Counts the frames that allocated nothing at all, since an average alone would not
            // tell a few large bursts from a steady trickle.
            if (GC.GetAllocatedBytesForCurrentThread() == before) quiet++;
        }
        // Counted after the measuring, which shows whether the crowd and the shots lasted to the
        // end.
        Console.WriteLine($"{heroes.Count} heroes, {HeroCombatRegistry.Enemies.Count} enemies, " +
            $"{Scene.ComponentsOf<HeroProjectile>().Count(static p => p.IsActiveAndEnabled)} shots");
        Console.WriteLine($"{clock.Elapsed.TotalMilliseconds / measured:0.000} ms a frame; " +
            $"{(GC.GetAllocatedBytesForCurrentThread() - bytes) / (double)measured:0} bytes a frame, {quiet * 100 / measured} % of the frames none");
    }
}
