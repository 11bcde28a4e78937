using static Korvane.Game.Combat.enemyType;

namespace Korvane.Game.Data;

/// <summary>
/// What each chapter sends into the ring. A chapter has a theme: one new kind to learn in its first stages, then that kind
/// together with what the player already knows.
/// </summary>
public static class WaveTable
{
    /// <param name="Hp">Hit points of its enemies against those of the first chapter, as <paramref name="Damage"/> for their damage. Tuned
    /// with the careers of the bench.</param>
    private sealed record Chapter(string Name, enemyType Boss, float Hp, float Damage, params Stage[] Stages);
    /// <param name="Hp">Also of the boss, if he follows.</param>
    private sealed record Stage(enemyType[] Pool, float Pace = 1f, int Difficulty = 1, float Hp = 1f);

    private static readonly Chapter[] Chapters =
    [
        new("First bell", BossEnemy1, 1f, 1.15f,
            new([BasicEnemy], Pace: 0.9f, Difficulty: 0),
            new([BasicEnemy, BasicEnemy, FastEnemy]),
            new([BasicEnemy, FastEnemy]),
            new([BasicEnemy, BasicEnemy, FatEnemy]),
            new([BasicEnemy, FastEnemy, FatEnemy, GoldEnemy], Hp: 0.5f)), // a first boss must fall, and soon
        new("Short fuses", BossEnemy2, 1.02f, 0.85f,
            new([BasicEnemy, BasicEnemy, FastEnemy], Difficulty: 0),
            new([BasicEnemy, BasicEnemy, ExplosiveEnemy]),
            new([FastEnemy, ExplosiveEnemy], Pace: 1.2f),
            new([BasicEnemy, FatEnemy, ExplosiveEnemy]),
            new([BasicEnemy, KickerEnemy, GoldEnemy]),
            new([KickerEnemy, ExplosiveEnemy, FatEnemy], Hp: 0.95f)),
        new("Hard heads", BossEnemy3, 1.12f, 1.15f,
            new([BasicEnemy, KickerEnemy], Difficulty: 0),
            new([BasicEnemy, BasicEnemy, RangedHeadbuttEnemy]),
            new([FastEnemy, RangedHeadbuttEnemy], Pace: 1.15f),
            new([FatEnemy, RangedHeadbuttEnemy, BasicEnemy]),
            new([KickerEnemy, ExplosiveEnemy, GoldEnemy]),
            new([RangedHeadbuttEnemy, FatEnemy, ExplosiveEnemy], Hp: 1.1f)),
        new("Lights out", BossEnemy4, 2.3f, 2.2f,
            new([BasicEnemy, FastEnemy, KickerEnemy], Difficulty: 0),
            new([BasicEnemy, BasicEnemy, BasicEnemy, LaserEnemy]),
            new([FatEnemy, FatEnemy, LaserEnemy], Pace: 0.85f),
            new([FastEnemy, FastEnemy, ExplosiveEnemy], Pace: 1.4f),
            new([LaserEnemy, RangedHeadbuttEnemy, BasicEnemy, GoldEnemy]),
            new([KickerEnemy, LaserEnemy, ExplosiveEnemy]),
            new([FatEnemy, LaserEnemy, RangedHeadbuttEnemy], Hp: 1.05f)),
        new("Spore season", BossEnemy5, 3.14f, 3.12f,
            new([BasicEnemy, BasicEnemy, PoisonMushroomEnemy], Difficulty: 0),
            new([FastEnemy, PoisonMushroomEnemy], Pace: 1.2f),
            new([FatEnemy, PoisonMushroomEnemy, BasicEnemy]),
            new([KickerEnemy, RangedHeadbuttEnemy, GoldEnemy]),
            new([PoisonMushroomEnemy, ExplosiveEnemy, ExplosiveEnemy]),
            new([LaserEnemy, FatEnemy, BasicEnemy]),
            new([PoisonMushroomEnemy, LaserEnemy, KickerEnemy])),
        new("War drums", BossEnemy1, 3.36f, 3.12f,
            new([BasicEnemy, BasicEnemy, BasicEnemy, DamageBufferEnemy], Difficulty: 0),
            new([FastEnemy, FastEnemy, FastEnemy, DamageBufferEnemy], Pace: 1.15f),
            new([KickerEnemy, BasicEnemy, DamageBufferEnemy]),
            new([ExplosiveEnemy, FatEnemy, GoldEnemy]),
            new([RangedHeadbuttEnemy, RangedHeadbuttEnemy, DamageBufferEnemy]),
            new([PoisonMushroomEnemy, LaserEnemy, BasicEnemy]),
            new([FatEnemy, KickerEnemy, LaserEnemy, DamageBufferEnemy], Hp: 1.18f)),
        new("The stampede", BossEnemy2, 3.58f, 3.23f,
            new([FastEnemy], Pace: 1.15f, Difficulty: 0),
            new([FastEnemy, FastEnemy, KickerEnemy], Pace: 1.15f),
            new([FastEnemy, FastEnemy, ExplosiveEnemy], Pace: 1.2f),
            new([FatEnemy, FatEnemy, GoldEnemy], Pace: 0.8f),
            new([KickerEnemy, ExplosiveEnemy, FastEnemy], Pace: 1.2f),
            new([FastEnemy, RangedHeadbuttEnemy, DamageBufferEnemy], Pace: 1.2f),
            new([FastEnemy, LaserEnemy, FatEnemy]),
            new([FastEnemy, KickerEnemy, ExplosiveEnemy, DamageBufferEnemy], Pace: 1.15f, Hp: 1.2f)),
        new("Heavy traffic", BossEnemy3, 3.81f, 4.48f,
            new([FatEnemy, BasicEnemy], Pace: 0.85f, Difficulty: 0),
            new([FatEnemy, FatEnemy, KickerEnemy], Pace: 0.85f),
            new([FatEnemy, PoisonMushroomEnemy], Pace: 0.85f),
            new([FastEnemy, ExplosiveEnemy, GoldEnemy], Pace: 1.3f),
            new([FatEnemy, FatEnemy, DamageBufferEnemy], Pace: 0.85f),
            new([RangedHeadbuttEnemy, LaserEnemy]),
            new([FatEnemy, RangedHeadbuttEnemy, ExplosiveEnemy]),
            new([FatEnemy, LaserEnemy, DamageBufferEnemy], Hp: 1.08f)),
        new("Crossfire", BossEnemy4, 4.26f, 4.55f,
            new([LaserEnemy, BasicEnemy, BasicEnemy], Difficulty: 0),
            new([LaserEnemy, RangedHeadbuttEnemy, BasicEnemy]),
            new([LaserEnemy, FastEnemy, FastEnemy], Pace: 1.2f),
            new([RangedHeadbuttEnemy, PoisonMushroomEnemy, GoldEnemy]),
            new([LaserEnemy, ExplosiveEnemy, KickerEnemy]),
            new([RangedHeadbuttEnemy, DamageBufferEnemy, FastEnemy]),
            new([LaserEnemy, FatEnemy, PoisonMushroomEnemy]),
            new([LaserEnemy, RangedHeadbuttEnemy, DamageBufferEnemy], Hp: 1.28f)),
        new("Title night", BossEnemy5, 4.48f, 4.3f,
            new([BasicEnemy, FastEnemy, KickerEnemy], Difficulty: 0),
            new([ExplosiveEnemy, KickerEnemy, FatEnemy]),
            new([RangedHeadbuttEnemy, FastEnemy, DamageBufferEnemy], Difficulty: 0),
            new([LaserEnemy, PoisonMushroomEnemy, GoldEnemy], Difficulty: 0),
            new([FatEnemy, ExplosiveEnemy, LaserEnemy], Difficulty: 0),
            new([KickerEnemy, RangedHeadbuttEnemy, PoisonMushroomEnemy], Difficulty: 0),
            new([FastEnemy, ExplosiveEnemy, DamageBufferEnemy], Difficulty: 0),
            new([FatEnemy, LaserEnemy, KickerEnemy, PoisonMushroomEnemy, BasicEnemy], Pace: 0.85f, Hp: 1.25f)),
    ];

    /// <summary>After the last chapter the tour goes on with the themes from this one on.</summary>
    private const int FirstRepeated = 5;

    /// <summary>Afterwards the last chapter comes for ever: a year and more away.</summary>
    public const int TourLength = 1000;

    /// <summary>
    /// Added each time a chapter comes again, as a part of what it began with. A fighter's stats grow as evenly, but in the end they multiply
    /// each other, which the power answers. Found with the careers of those who play everything for three months.
    /// </summary>
    private const float Rise = 0.45f, LateHp = 0.007f, LateDamage = 0.003f, LatePower = 2.5f;

    /// <summary>What each stage adds to the hit points of a chapter.</summary>
    private const float StageHpGrowth = 1.1f;

    /// <summary>The remote delays leave the first stages empty; with these a stage starts nearly as crowded as the last one ended.</summary>
    private static readonly float[] Hurry = [0.22f, 0.3f, 0.34f, 0.46f];

    public static WaveDB Create()
    {
        var waves = new WaveDB
        {
            enemyScaling = new WaveDB.EnemyScalingSettings
            {
                baseHP = 29f, baseDamage = 0.91f,
                baseEnemyCount = 48, enemyCountIncreasePerChapter = 0, enemyCountIncreasePerStage = 0.07f, maxEnemyCount = 100,
            },
        };
        for (var stage = 0; stage < Chapters.Max(c => c.Stages.Length); stage++)
            waves.generatedStageTemplates.Add(new WaveDB.StageTemplate { id = $"Stage {stage + 1}" });
        // The built-in growth is far steeper than any fighter's, so each chapter brings difficulties of its own against it.
        var builtInDamage = 1.0;
        for (var number = 0; number < TourLength; number++)
        {
            var chapter = ChapterAt(number);
            builtInDamage *= RemoteHelper.GetBuiltInEnemyScaling(number, "dmgChapter");
            var rounds = Math.Max(0, number - FirstRepeated) / (Chapters.Length - FirstRepeated);
            var late = MathF.Pow(rounds, LatePower);
            var hp = chapter.Hp * (1f + Rise * rounds + LateHp * late) / RemoteHelper.GetBuiltInEnemyScaling(number, "hpChapter");
            var damage = chapter.Damage * (1f + Rise * rounds + LateDamage * late) / builtInDamage;
            waves.allDifficultySettings.AddRange([Difficulty("Gentle", 0.7f * hp, 0.8f * damage), Difficulty("Even", hp, damage),
                Difficulty("Hard", 1.25f * hp, 1.2f * damage)]);
            Add(waves, number, chapter);
        }
        waves.allDifficultySettings.Add(Difficulty("Boss", 1f, 1f));
        foreach (var boss in waves.generatedBossTemplates) boss.difficulty = waves.allDifficultySettings.Count - 1;
        return waves;
    }

    private static Chapter ChapterAt(int number) => Chapters[number < Chapters.Length
        ? number
        : FirstRepeated + (number - Chapters.Length) % (Chapters.Length - FirstRepeated)];

    private static void Add(WaveDB waves, int number, Chapter chapter)
    {
        waves.stageCountRules.Add(new WaveDB.StageCountRule { minChapter = number, stageCount = chapter.Stages.Length });
        waves.generatedBossTemplates.Add(new WaveDB.BossTemplate { minChapter = number, bossType = chapter.Boss });
        for (var i = 0; i < chapter.Stages.Length; i++)
        {
            var stage = chapter.Stages[i];
            var delay = Hurry[Math.Min(i, Hurry.Length - 1)] / stage.Pace;
            waves.generatedStageTemplates[i].chapterVariants.Add(new WaveDB.StageVariant
            {
                minChapter = number, enemyPool = stage.Pool, difficultyOverride = number * 3 + stage.Difficulty,
                hpMultiplier = stage.Hp * MathF.Pow(StageHpGrowth / RemoteHelper.GetBuiltInEnemyScaling(number, "hpStage"), i),
                overrideSpawnTuning = true,
                spawnTuning = new WaveDB.SpawnTuning { startDelayMultiplier = delay, minDelayMultiplier = delay },
            });
        }
    }

    private static WaveDB.DifficultySetting Difficulty(string name, float hp, double damage) =>
        new() { name = name, hpMultiplier = hp, damageMultiplier = damage };
}
