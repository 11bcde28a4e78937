/*
 * Holds the tables that describe a chapter's fight, from stage counts and templates with their
 * chapter variants to bosses, difficulties and scaling, next to the queries that a spawner would
 * ask. The queries answer with constants and do not read the tables; isBoss, in GetEnemyType, is
 * the one argument that changes a result. Together they describe one stage with one enemy,
 * followed by a boss.
 */
namespace Korvane.Game.Core;

/// <summary>Shapes a chapter's fight. Chapters and stages count from 0.</summary>
public class WaveDB
{
    public List<StageCountRule> stageCountRules = [];
    public List<StageTemplate> generatedStageTemplates = [];
    public List<BossTemplate> generatedBossTemplates = [];
    public List<DifficultySetting> allDifficultySettings = [];
    public EnemyScalingSettings enemyScaling = new();
    public BossScalingSettings bossScaling = new();

    public class DifficultySetting
    {
        public int id;
        public string? name;
        public float hpMultiplier = 1f, damageMultiplier = 1f;
    }

    public class StageCountRule
    {
        /// <summary>
        /// Chapters count from 0, so 4 here means the fifth chapter.
        /// </summary>
        public int minChapter;
        public int stageCount = 3;
    }

    public class SpawnTuning
    {
        /// <summary>
        /// Factors, not seconds: 1 leaves whatever they multiply unchanged.
        /// </summary>
        public float startDelayMultiplier = 1f, decreaseMultiplier = 1f, minDelayMultiplier = 1f;
    }

    public class StageTemplate
    {
        public string id = "Stage";
        /// <summary>
        /// May be null, while RuntimeStageConfig declares its pool as not null, so a null has to be
        /// resolved before a config is built.
        /// </summary>
        public enemyType[]? enemyPool;
        public int difficulty = 1;
        public float hpMultiplier = 1f, damageMultiplier = 1f;
        /// <summary>
        /// Each template creates its own tuning, so editing one does not reach another. The type
        /// also allows null, which RuntimeStageConfig does not.
        /// </summary>
        public SpawnTuning? spawnTuning = new();
        public List<StageVariant> chapterVariants = [];
    }

    /// <summary>What a stage becomes from a chapter on.</summary>
    public class StageVariant
    {
        public int minChapter;
        /// <summary>
        /// Null here is distinct from an empty array: null means no pool was given, empty means a
        /// pool with nothing to pick.
        /// </summary>
        public enemyType[]? enemyPool;

        /// <summary>-1 keeps the template's.</summary>
        public int difficultyOverride = -1;
        /// <summary>
        /// A variant can change size as well, which the stage template itself has no field for.
        /// </summary>
        public float hpMultiplier = 1f, damageMultiplier = 1f, sizeMultiplier = 1f;
        /// <summary>
        /// This flag is needed because spawnTuning starts as an object: a tuning that is not null
        /// does not show that anyone set it.
        /// </summary>
        public bool overrideSpawnTuning;
        public SpawnTuning? spawnTuning = new();
    }

    public class BossTemplate
    {
        public int minChapter;
        /// <summary>
        /// The same type that GetEnemyType gives for a boss; keep the two in step if the default
        /// changes.
        /// </summary>
        public enemyType bossType = enemyType.BossEnemy1;
        public int difficulty = 2;
        public float hpMultiplier = 1f, damageMultiplier = 1f, sizeMultiplier = 1f;
    }

    /// <summary>Defaults of the remote enemy values.</summary>
    public class EnemyScalingSettings
    {
        /// <summary>
        /// These defaults equal the 10, 1 and 1 that GetEnemyHP, GetEnemyDamage and GetEnemySize
        /// return, but those methods do not read them, so a change here does not reach the results.
        /// </summary>
        public float baseHP = 10f, baseDamage = 1f, baseSize = 1f;
        /// <summary>
        /// Both are 0 until set, unlike the base values above.
        /// </summary>
        public int baseEnemyCount, maxEnemyCount;
        public float hpGrowthPerChapter = 0.12f, damageGrowthPerChapter = 0.08f, sizeGrowthPerChapter = 0.01f;
        public int enemyCountIncreasePerChapter;
        /// <summary>
        /// The count per stage is a float, so it can hold a step such as 0.5; the count per chapter
        /// is a whole number.
        /// </summary>
        public float hpGrowthPerStage = 0.07f, damageGrowthPerStage = 0.05f, enemyCountIncreasePerStage;
        public float hpGrowthInWave = 0.25f, damageGrowthInWave = 0.2f, sizeGrowthInWave = 0.05f;
    }

    /// <summary>
    /// Has no base values and no growth per stage, only factors and growth per chapter.
    /// </summary>
    public class BossScalingSettings
    {
        public float hpMultiplier = 6f, damageMultiplier = 2f, sizeMultiplier = 1.4f;
        public float hpGrowthPerChapter = 0.15f, damageGrowthPerChapter = 0.1f, sizeGrowthPerChapter = 0.01f;
    }

    /// <summary>
    /// The struct is read-only, but its pool and tuning are references: copies share them, and
    /// writing into either shows in each copy. A default instance has null for both and multipliers
    /// of 0.
    /// </summary>
    public readonly record struct RuntimeStageConfig(enemyType[] enemyPool, int difficulty, float hpMultiplier, float damageMultiplier, SpawnTuning spawnTuning);
    /// <summary>
    /// Holds only plain values, so a copy is fully independent.
    /// </summary>
    public readonly record struct RuntimeBossConfig(enemyType bossType, int difficulty, float hpMultiplier, float damageMultiplier, float sizeMultiplier);

    /// <summary>
    /// Must agree with GetTotalEnemyinAllStages, whose array has one entry more, for the boss: 1
    /// stage, length 2.
    /// </summary>
    public int GetEnemyStageCount(int chapter) => 1;
    public float GetEnemySize(int chapter, int stage, bool isBoss) => 1f;
    public int GetEnemyCrowd(int chapter, int stage) => 1;

    /// <summary>One number for each stage, then 1 for the boss.</summary>
    public int[] GetTotalEnemyinAllStages(int chapter) => [1, 1];
    /// <summary>
    /// Chapter, stage and spawn order do not affect the choice.
    /// </summary>
    public enemyType GetEnemyType(int chapter, int stage, int spawnOrder, bool isBoss) => isBoss ? enemyType.BossEnemy1 : enemyType.BasicEnemy;
    public enemyType GetEnemyTypeExcluding(int chapter, int stage, enemyType excluded) => enemyType.BasicEnemy;
    /// <summary>
    /// The boss and the last enemy of a wave get the same 10 as the first.
    /// </summary>
    public float GetEnemyHP(int chapter, int stage, float waveRatio, bool isBoss) => 10f;
    public float GetEnemyDamage(int chapter, int stage, float waveRatio, bool isBoss) => 1f;

    /// <summary>Seconds to wait after a spawn.</summary>
    public float GetEnemySpawnDelay(int chapter, int stage, float waveRatio) => 1f;
    public string GetEnemyHpDebugBreakdown(int chapter, int stage, float waveRatio) => "";
}
