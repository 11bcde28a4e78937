using Newtonsoft.Json.Linq;

namespace Korvane.Game.Data;

/// <summary>
/// Turns remote texts into typed tuning values. A missing or unreadable value keeps the built-in one. Single numbers are read
/// anew each time; of the tables some are, and some are kept until other values arrive.
/// </summary>
public sealed partial class RemoteHelper
{
    private static RemoteHelper? _instance;

    private static WaveDB.EnemyScalingSettings Defaults => GameManager.Instance?.waveDB.enemyScaling ?? BuiltIn;
    private static readonly WaveDB.EnemyScalingSettings BuiltIn = new();

    private readonly int _version = RemoteConfig.Version;

    /// <summary>A new one when other values have arrived: it would keep the old tables while single numbers change.</summary>
    public static RemoteHelper GetInstance() => _instance is { } kept && kept._version == RemoteConfig.Version ? kept : _instance = new RemoteHelper();

    private static float Read(string key, float otherwise) => RemoteConfig.GetInstance().GetFloat(key, otherwise);

    /// <summary>Nothing can be bought for less than 0.</summary>
    private static float ReadPrice(string key, float otherwise) => Read(key, otherwise) is >= 0f and var price ? price : otherwise;

    public float EnemyCountStart() => Read(RemoteConfigNames.enemyCountStart, Defaults.baseEnemyCount);
    public float EnemyCountPerChapter() => Read(RemoteConfigNames.enemyCountPerChapter, Defaults.enemyCountIncreasePerChapter);
    public float EnemyCountStageMultiplier() => Read(RemoteConfigNames.enemyCountStageMultiplier, Defaults.enemyCountIncreasePerStage);
    public float EnemyCountMax() => Read(RemoteConfigNames.enemyCountMax, Defaults.maxEnemyCount);
    public float EnemyHPStart() => Read(RemoteConfigNames.enemyHPStart, Defaults.baseHP);
    public float EnemyBaseDamage() => Read(RemoteConfigNames.enemyDamageStart, Defaults.baseDamage);
    public float EnemyHPIncreasePerChapters() => Read(RemoteConfigNames.enemyHPIncreasePerChapter, Defaults.hpGrowthPerChapter);
    public float EnemyDamageIncreasePerChapter() => Read(RemoteConfigNames.enemyDamageIncreasePerChapter, Defaults.damageGrowthPerChapter);
    public float EnemyDamageIncreasePerStage() => Read(RemoteConfigNames.enemyDamageIncreasePerStage, Defaults.damageGrowthPerStage);
    public float EnemyDamageIncreasePerWave() => Read(RemoteConfigNames.enemyDamageIncreasePerWave, Defaults.damageGrowthInWave);

    // These two change no boss in the ring: his hit points follow the last enemy's, with the factor below.
    public float BossHPStart() => Read(RemoteConfigNames.bossHPStart, 500f);
    public float BossHPIncreasePerChapters() => Read(RemoteConfigNames.bossHPIncreasePerChapter, 0.25f);
    public float BossBaseDamage() => Read(RemoteConfigNames.bossDamageStart, EnemyGrowthTable.BossDamage);
    public float BossDamageIncreasePerChapter() => Read(RemoteConfigNames.bossDamageIncreasePerChapter, EnemyGrowthTable.BossDamagePerChapter);
    public float BossHpMultiplierFromLastEnemy(float fallback) => Math.Max(1f, Read(RemoteConfigNames.bossHpMultiplierFromLastEnemy, fallback));
    public float GoldAmountPerEnemy() => Read(RemoteConfigNames.EnemyGoldAmount, DropTable.EnemyCoins);
    public float EnemyGoldIncreaseAmountPerChapter() => Read(RemoteConfigNames.EnemyGoldAmountIncreasePerChapter, 0f);
    public float GoldAmountBossComplete() => Read(RemoteConfigNames.BossCompleteGoldAmount, DropTable.BossCoins);
    public float GoldAmountBossCompletePerChapter() => Read(RemoteConfigNames.BossCompleteGoldAmountIncreasePerChapter, DropTable.BossCoinsPerChapter);
    public float GemAmountBossComplete() => Read(RemoteConfigNames.BossCompleteGemAmount, 0f);
    public float GemAmountBossCompletePerChapter() => Read(RemoteConfigNames.BossCompleteGemAmountIncreasePerChapter, 0f);
    public int EnergyAmountBossComplete() => RemoteConfig.GetInstance().GetInt(RemoteConfigNames.BossCompleteEnergyAmount, DropTable.BossEnergy);

    /// <summary>Price in shop gems.</summary>
    public float GetCrystalValueForClaimAll() => ReadPrice(RemoteConfigNames.ClaimAllCrystallAmount, ShopTable.ClaimAllGems);
    public float GetCrystalValueForEndGameX2() => ReadPrice(RemoteConfigNames.EndGameMultiplierCrystallAmount, ShopTable.DoubledRunGems);
    public int GetWeeklyAdsDurationMinutes() =>
        RemoteConfig.GetInstance().GetInt(RemoteConfigNames.WeeklyAdsDurationMinutes, ShopTable.WeeklyBoostMinutes, 1, int.MaxValue);

    // Reading of tables

    private static string Text(string key, string builtIn) => RemoteConfig.GetInstance().Get(key, builtIn);

    private static void ReportInvalid(string key, Exception? error = null) =>
        Log.Warning($"[RemoteHelper] Invalid {key} remote JSON.{(error is null ? "" : " " + error.Message)}");

    /// <summary>Null stands for a missing value; anything but a whole number is an error.</summary>
    private static int? ReadWhole(JToken? value) => value switch
    {
        null or { Type: JTokenType.Null } => null,
        { Type: JTokenType.Integer } => checked((int)(long)value),
        _ => throw new FormatException($"\"{value}\" is not a whole number."),
    };

    private static float ReadNumber(JToken value) =>
        value.Type is JTokenType.Integer or JTokenType.Float && float.IsFinite((float)value)
            ? (float)value
            : throw new FormatException($"\"{value}\" is not a number.");
}
