/*
 * Works out how many enemies a stage brings, of which kind, with what hit points and damage, and
 * how long to wait between spawns. ResolveStageConfig and ResolveBossConfig turn the templates
 * into a finished config; the getters for kind, hit points, damage and delay combine it with
 * values read from RemoteHelper, and hit points and damage also with a DifficultySetting. Empty
 * template and difficulty lists fall back to plain defaults, so the getters still answer. The only
 * state the methods write is the damage product kept in _damageGrowth.
 */
using System.Globalization;

namespace Korvane.Game.Combat;

/// <summary>Shapes a chapter's fight. Chapters and stages count from 0.</summary>
public class WaveDB
{
    public List<StageCountRule> stageCountRules = [];
    /// <summary>
    /// The order counts: a stage takes the entry at its number modulo the list's length, so with
    /// three templates stage 4 uses the second one again.
    /// </summary>
    public List<StageTemplate> generatedStageTemplates = [];
    /// <summary>
    /// The order counts only between equal minChapter values, where the later entry wins, and for
    /// the first entry, which serves chapters before any template has started.
    /// </summary>
    public List<BossTemplate> generatedBossTemplates = [];
    public List<DifficultySetting> allDifficultySettings = [];
    public EnemyScalingSettings enemyScaling = new();

    public class DifficultySetting
    {
        public int id;
        public string? name;
        public float hpMultiplier = 1f;

        /// <summary>Tempers a growth that no float holds in late chapters.</summary>
        public double damageMultiplier = 1.0;
    }

    public class StageCountRule
    {
        public int minChapter;
        public int stageCount = 3;
    }

    /// <summary>
    /// Factors on the remote spawn delays, not seconds; 1 leaves a remote value as it is.
    /// </summary>
    public class SpawnTuning
    {
        public float startDelayMultiplier = 1f, decreaseMultiplier = 1f, minDelayMultiplier = 1f;
    }

    public class StageTemplate
    {
        public string id = "Stage";
        public enemyType[]? enemyPool;
        /// <summary>
        /// An index into allDifficultySettings, clamped to the list by GetDifficulty.
        /// </summary>
        public int difficulty = 1;
        public float hpMultiplier = 1f, damageMultiplier = 1f;
        public SpawnTuning? spawnTuning = new();
        public List<StageVariant> chapterVariants = [];
    }

    /// <summary>What a stage becomes from a chapter on.</summary>
    public class StageVariant
    {
        public int minChapter;
        public enemyType[]? enemyPool;

        /// <summary>-1 keeps the template's.</summary>
        public int difficultyOverride = -1;
        public float hpMultiplier = 1f, damageMultiplier = 1f, sizeMultiplier = 1f;
        /// <summary>
        /// While this is false the variant's own spawnTuning is ignored, although it is filled by
        /// default.
        /// </summary>
        public bool overrideSpawnTuning;
        public SpawnTuning? spawnTuning = new();
    }

    public class BossTemplate
    {
        public int minChapter;
        public enemyType bossType = enemyType.BossEnemy1;
        public int difficulty = 2;
        public float hpMultiplier = 1f, damageMultiplier = 1f, sizeMultiplier = 1f;
    }

    /// <summary>Defaults of the remote enemy values.</summary>
    public class EnemyScalingSettings
    {
        public float baseHP = 10f, baseDamage = 1f;
        public int baseEnemyCount, maxEnemyCount;
        public float hpGrowthPerChapter = 0.12f, damageGrowthPerChapter = 0.08f;
        public int enemyCountIncreasePerChapter;
        public float damageGrowthPerStage = 0.05f, enemyCountIncreasePerStage, damageGrowthInWave = 0.2f;
    }

    /// <summary>
    /// As ResolveStageConfig builds it, the pool has at least one entry, so callers may pick from
    /// it unchecked. The array is the template's own and not a copy: writing to it would change the
    /// table.
    /// </summary>
    public readonly record struct RuntimeStageConfig(enemyType[] enemyPool, int difficulty, float hpMultiplier, float damageMultiplier,
        SpawnTuning spawnTuning);
    public readonly record struct RuntimeBossConfig(enemyType bossType, int difficulty, float hpMultiplier, float damageMultiplier, float sizeMultiplier);

    /// <summary>Behind the last chapter nothing tempers the growth any more: another few, and nobody would stand a single hit.</summary>
    private const int LastGrowth = WaveTable.TourLength - 1;

    /// <summary>
    /// Holds one product, valid for one helper instance and one chapter; when either differs,
    /// GetDamageGrowth works it out anew.
    /// </summary>
    private (RemoteHelper? Remote, int Chapter, double Product) _damageGrowth;

    private static readonly enemyType[] PlainPool = [enemyType.BasicEnemy];
    private static readonly SpawnTuning PlainTuning = new();

    private static RemoteHelper Remote => RemoteHelper.GetInstance();

    public int GetEnemyStageCount(int chapter) => Math.Max(1, GetConfiguredStageCount(chapter));

    /// <summary>The rule that starts latest without starting after the chapter; without one, the first rule.</summary>
    public int GetConfiguredStageCount(int chapter)
    {
        if (stageCountRules.Count == 0) return 1;
        var best = stageCountRules[0];
        var start = -1;
        // With rules starting at chapters 0, 5 and 10, chapter 7 takes the one from 5. Rules may
        // stand in any order; of two with the same start the later in the list wins.
        foreach (var rule in stageCountRules)
            if (chapter >= rule.minChapter && rule.minChapter >= start) (best, start) = (rule, rule.minChapter);
        return Math.Max(1, best.stageCount);
    }

    /// <summary>Enemies of a stage, not rounded yet.</summary>
    public float GetEnemySize(int chapter, int stage, bool isBoss)
    {
        // For a boss this is the size multiplier, not a head count, and it never goes below 1.
        if (isBoss) return Math.Max(1f, ResolveBossConfig(chapter).sizeMultiplier);
        var count = Remote.EnemyCountStart() + Remote.EnemyCountPerChapter() * Math.Max(chapter, 0);
        // The stage adds a share of the chapter's count. If the start is 10, with 2 more per
        // chapter and a stage multiplier of 0.5, chapter 3 has 16, and its stage 2 has 16 + 16 * 2
        // * 0.5 = 32, before the maximum is applied.
        count += count * stage * Remote.EnemyCountStageMultiplier();
        return Math.Max(1f, Math.Min(count, Remote.EnemyCountMax()));
    }

    /// <summary>
    /// MathF.Round takes halves to the even number: 12.5 gives 12 and 13.5 gives 14.
    /// </summary>
    public int GetEnemyCrowd(int chapter, int stage) => Math.Max(1, (int)MathF.Round(GetEnemySize(chapter, stage, isBoss: false)));

    /// <summary>One number for each stage, then 1 for the boss.</summary>
    public int[] GetTotalEnemyinAllStages(int chapter)
    {
        // Three stages of 8, 10 and 12 enemies give 8, 10, 12, 1.
        var counts = new int[GetEnemyStageCount(chapter) + 1];
        for (var stage = 0; stage < counts.Length - 1; stage++) counts[stage] = GetEnemyCrowd(chapter, stage);
        counts[^1] = 1;
        return counts;
    }

    public enemyType GetEnemyType(int chapter, int stage, int spawnOrder, bool isBoss)
    {
        if (isBoss) return ResolveBossConfig(chapter).bossType;
        var pool = ResolveStageConfig(chapter, stage).enemyPool;
        // Each entry is equally likely, so a kind listed twice in a pool of three comes two times
        // in three.
        return pool[Rand.Range(0, pool.Length)];
    }

    /// <summary>
    /// Picks evenly among the pool's other entries without building a second list: the first pass
    /// counts them, the second counts the pick down to the chosen one. For the pool A, B, A, C
    /// without A there are two left; a pick of 1 passes B and returns C. When nothing is left the
    /// answer is BasicEnemy, whatever was excluded.
    /// </summary>
    public enemyType GetEnemyTypeExcluding(int chapter, int stage, enemyType excluded)
    {
        var pool = ResolveStageConfig(chapter, stage).enemyPool;
        var left = 0;
        foreach (var kind in pool)
            if (kind != excluded) left++;
        if (left == 0) return enemyType.BasicEnemy;
        var pick = Rand.Range(0, left);
        foreach (var kind in pool)
            if (kind != excluded && pick-- == 0) return kind;
        return enemyType.BasicEnemy;
    }

    public float GetEnemyHP(int chapter, int stage, float waveRatio, bool isBoss)
    {
        chapter = Math.Max(chapter, 0);
        if (isBoss)
        {
            var boss = ResolveBossConfig(chapter);
            // Bosses grow in a straight line, by the sum of both increases: 0.1 and 0.05 at
            // chapter 4 give 0.15 * 4 + 1 = 1.6.
            var growth = (Remote.EnemyHPIncreasePerChapters() + Remote.BossHPIncreasePerChapters()) * chapter + 1f;
            return boss.hpMultiplier * (Remote.BossHPStart() * growth * GetDifficulty(boss.difficulty).hpMultiplier);
        }
        var config = ResolveStageConfig(chapter, stage);
        // The factor belongs to the chapter and the stage is its exponent, so stage 0 is unchanged
        // and a factor of 1.2 gives 1.44 at stage 2. The hpChapter factor below is this chapter's
        // alone and is not multiplied up over earlier ones.
        var perStage = MathF.Pow(ChapterScale(chapter, "hpStage"), stage);
        return config.hpMultiplier
            * (Remote.EnemyHPStart() * ChapterScale(chapter, "hpChapter") * perStage * GetDifficulty(config.difficulty).hpMultiplier);
    }

    public float GetEnemyDamage(int chapter, int stage, float waveRatio, bool isBoss)
    {
        chapter = Math.Max(chapter, 0);
        if (isBoss)
        {
            var boss = ResolveBossConfig(chapter);
            // A straight line again; the product in GetDamageGrowth is for normal enemies only.
            var growth = Remote.BossDamageIncreasePerChapter() * chapter + 1f;
            return (float)(boss.damageMultiplier * (Remote.BossBaseDamage() * growth * GetDifficulty(boss.difficulty).damageMultiplier));
        }
        var config = ResolveStageConfig(chapter, stage);
        var perStage = MathF.Pow(ChapterScale(chapter, "dmgStage"), stage);
        // The growth and the difficulty factor are doubles, so the whole product is formed in
        // double and narrowed last. Casting the growth earlier could overflow before a small
        // difficulty factor brings it back into range.
        return (float)(config.damageMultiplier
            * (GetDamageGrowth(chapter) * Remote.EnemyBaseDamage() * perStage * GetDifficulty(config.difficulty).damageMultiplier));
    }

    /// <summary>Unlike hit points, damage grows by the factors of all chapters so far. Every spawn asks, so the product is kept.</summary>
    private double GetDamageGrowth(int chapter)
    {
        if (_damageGrowth.Remote == Remote && _damageGrowth.Chapter == chapter) return _damageGrowth.Product;
        var product = 1.0;
        // Chapter 2 multiplies the factors of chapters 0, 1 and 2. From LastGrowth on the product
        // stays the same, while the dmgStage factor is still looked up by the real chapter.
        for (var i = 0; i <= Math.Min(chapter, LastGrowth); i++) product *= ChapterScale(i, "dmgChapter");
        _damageGrowth = (Remote, chapter, product);
        return product;
    }

    /// <summary>
    /// The invariant culture keeps the lookup keys the same on every device, whatever its language
    /// settings.
    /// </summary>
    private static string KeyOf(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// One lookup serves hit points and damage alike; only the factor's name tells them apart.
    /// </summary>
    private static float ChapterScale(int chapter, string factor) => Remote.GetEnemyHPMultiplier(KeyOf(chapter), factor);

    /// <summary>Seconds to wait after a spawn: shorter while the stage fills, down to its minimum.</summary>
    public float GetEnemySpawnDelay(int chapter, int stage, float waveRatio)
    {
        var tuning = ResolveStageConfig(chapter, stage).spawnTuning;
        // The remote delays are kept by stage, not by chapter; the numbers 0, 1 and 2 below select
        // start, decrease and minimum. The chapter counts only through the tuning.
        var key = KeyOf(stage);
        float start = Remote.GetEnemySpawnWaveIndexandSpawnOrder(key, 0), decrease = Remote.GetEnemySpawnWaveIndexandSpawnOrder(key, 1),
            minimum = Remote.GetEnemySpawnWaveIndexandSpawnOrder(key, 2);
        // With a start of 2, a decrease of 1.5, a minimum of 0.8 and all factors 1, a waveRatio of
        // 0.5 gives 1.25 seconds, and a waveRatio of 1 gives 0.5, which is raised to 0.8.
        return Math.Max(minimum * tuning.minDelayMultiplier,
            start * tuning.startDelayMultiplier - decrease * tuning.decreaseMultiplier * waveRatio);
    }

    public DifficultySetting GetDifficulty(int index)
    {
        // An index outside the list takes the nearest end: with three settings, 7 gives the last
        // and -1 the first. An empty list yields a neutral setting whose factors are 1.
        if (allDifficultySettings.Count > 0) return allDifficultySettings[Math.Clamp(index, 0, allDifficultySettings.Count - 1)];
        Log.Warning("Difficulty settings list is empty.");
        return new DifficultySetting();
    }

    /// <summary>The templates repeat when a chapter has more stages.</summary>
    public StageTemplate? GetStageTemplateForStage(int stage) =>
        generatedStageTemplates.Count == 0 ? null : generatedStageTemplates[Math.Abs(stage) % generatedStageTemplates.Count];

    /// <summary>
    /// Takes the variant with the latest start that the chapter has reached, in whatever order they
    /// are listed; on a tie the later entry wins. Null means that none has started yet.
    /// </summary>
    public static StageVariant? GetBestVariant(List<StageVariant> variants, int chapter)
    {
        StageVariant? best = null;
        foreach (var variant in variants)
            if (variant.minChapter <= chapter && (best is null || variant.minChapter >= best.minChapter)) best = variant;
        return best;
    }

    public BossTemplate? GetBossTemplateForChapter(int chapter)
    {
        BossTemplate? best = null;
        foreach (var boss in generatedBossTemplates)
            if (boss.minChapter <= chapter && (best is null || boss.minChapter >= best.minChapter)) best = boss;
        // Before the first start the first template in the list steps in, so null comes back only
        // for an empty list.
        return best ?? (generatedBossTemplates.Count > 0 ? generatedBossTemplates[0] : null);
    }

    public RuntimeStageConfig ResolveStageConfig(int chapter, int stage)
    {
        if (GetStageTemplateForStage(stage) is not { } template) return CreateDefaultStageConfig();
        var config = new RuntimeStageConfig(HasAnyEnemy(template.enemyPool) ? template.enemyPool! : PlainPool, template.difficulty,
            AtLeastTiny(template.hpMultiplier), AtLeastTiny(template.damageMultiplier), template.spawnTuning ?? PlainTuning);
        if (GetBestVariant(template.chapterVariants, Math.Max(chapter, 0)) is not { } variant) return config;
        // A variant replaces the pool, the difficulty and the tuning only where it sets them, but
        // its multipliers come on top of the template's: 2 and 1.5 make 3.
        return new RuntimeStageConfig(HasAnyEnemy(variant.enemyPool) ? variant.enemyPool! : config.enemyPool,
            variant.difficultyOverride >= 0 ? variant.difficultyOverride : config.difficulty,
            config.hpMultiplier * AtLeastTiny(variant.hpMultiplier), config.damageMultiplier * AtLeastTiny(variant.damageMultiplier),
            variant.overrideSpawnTuning ? variant.spawnTuning ?? config.spawnTuning : config.spawnTuning);
    }

    public static RuntimeStageConfig CreateDefaultStageConfig() => new(PlainPool, 1, 1f, 1f, PlainTuning);

    /// <summary>
    /// A negative chapter counts as 0. Without any boss template the answer is BossEnemy1 at
    /// difficulty index 2 with neutral multipliers.
    /// </summary>
    public RuntimeBossConfig ResolveBossConfig(int chapter) => GetBossTemplateForChapter(Math.Max(chapter, 0)) is { } boss
        ? new RuntimeBossConfig(boss.bossType, boss.difficulty, AtLeastTiny(boss.hpMultiplier), AtLeastTiny(boss.damageMultiplier),
        AtLeastTiny(boss.sizeMultiplier))
        : new RuntimeBossConfig(enemyType.BossEnemy1, 2, 1f, 1f, 1f);

    public static bool HasAnyEnemy(enemyType[]? pool) => pool is { Length: > 0 };

    /// <summary>
    /// Keeps a zero or negative multiplier in a template from producing enemies with no hit points
    /// or with negative damage.
    /// </summary>
    private static float AtLeastTiny(float multiplier) => Math.Max(0.01f, multiplier);

    /// <summary>How a normal enemy comes by its hit points, for the developer's log.</summary>
    public string GetEnemyHpDebugBreakdown(int chapter, int stage, float waveRatio)
    {
        // Follows the normal enemy's formula in GetEnemyHP step by step instead of calling it, so
        // a change there has to be made here as well, or the log will explain a different number.
        chapter = Math.Max(chapter, 0);
        var config = ResolveStageConfig(chapter, stage);
        var difficulty = GetDifficulty(config.difficulty);
        float start = Remote.EnemyHPStart(), ofChapter = ChapterScale(chapter, "hpChapter"), ofStage = ChapterScale(chapter, "hpStage");
        float power = MathF.Pow(ofStage, stage), afterChapter = start * ofChapter, afterStage = afterChapter * power;
        var afterDifficulty = afterStage * difficulty.hpMultiplier;
        var name = string.IsNullOrEmpty(difficulty.name) ? "" : $"({difficulty.name})";
        return $"base={FormatDebugValue(start)} * hpChapter[{chapter}]={FormatDebugValue(ofChapter)} => {FormatDebugValue(afterChapter)}"
            + $" * hpStage[{chapter}]^{stage}={FormatDebugValue(ofStage)}^{stage}({FormatDebugValue(power)}) => {FormatDebugValue(afterStage)}"
            + $" * difficulty[{config.difficulty}]{name}={FormatDebugValue(difficulty.hpMultiplier)} => {FormatDebugValue(afterDifficulty)}"
            + $" * stageConfig={FormatDebugValue(config.hpMultiplier)} => finalBase={FormatDebugValue(afterDifficulty * config.hpMultiplier)}"
            + $" | waveRatio={FormatDebugValue(waveRatio)} (hp formula does not use waveRatio)";
    }

    /// <summary>
    /// At most three decimals and no trailing zeros: 1.23456 becomes 1.235 and 2 stays 2, while
    /// 0.0004 shows as 0.
    /// </summary>
    public static string FormatDebugValue(float value) => value.ToString("0.###", CultureInfo.InvariantCulture);
}
