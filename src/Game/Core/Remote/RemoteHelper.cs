/*
 * Answers questions about tuning with fixed numbers, or with the fallback that the caller hands
 * in. Callers get the shared object from GetInstance and ask it for one value at a time. The
 * getters here read no text and keep nothing between calls, so their order does not matter and the
 * same arguments bring the same answer.
 */
namespace Korvane.Game.Core;

/// <summary>Turns remote texts into typed tuning values. A missing or unreadable value keeps the built-in one.</summary>
public sealed partial class RemoteHelper
{
    /// <summary>
    /// Null until GetInstance is first called, then the same object for the rest of the run.
    /// </summary>
    private static RemoteHelper? _instance;
    public static RemoteHelper GetInstance() => _instance ??= new RemoteHelper();

    public float EnemyCountStart() => 6f;
    public float EnemyCountPerChapter() => 0f;
    public float EnemyCountStageMultiplier() => 0f;
    public float EnemyCountMax() => 60f;
    public float EnemyHPStart() => 10f;
    public float EnemyBaseDamage() => 2f;
    public float EnemyHPIncreasePerChapters() => 0f;
    public float EnemyDamageIncreasePerChapter() => 0f;
    public float EnemyDamageIncreasePerStage() => 0f;
    public float EnemyDamageIncreasePerWave() => 0f;
    public float BossHPStart() => 500f;
    public float BossBaseDamage() => 5f;
    public float BossHPIncreasePerChapters() => 0.25f;
    public float BossDamageIncreasePerChapter() => 0.5f;
    /// <summary>
    /// Never lets the factor fall below 1: a fallback of 0.4 gives 1, and one of 2.5 stays 2.5.
    /// </summary>
    public float BossHpMultiplierFromLastEnemy(float fallback) => Math.Max(1f, fallback);
    public float GoldAmountPerEnemy() => 2f;
    public float EnemyGoldIncreaseAmountPerChapter() => 0f;
    public float GoldAmountBossComplete() => 50f;
    public float GoldAmountBossCompletePerChapter() => 25f;
    public float GemAmountBossComplete() => 0f;
    public float GemAmountBossCompletePerChapter() => 0f;
    public int EnergyAmountBossComplete() => 10;
    public float GetCrystalValueForClaimAll() => 75f;
    public float GetCrystalValueForEndGameX2() => 200f;
    /// <summary>
    /// One week in minutes: 7 * 24 * 60.
    /// </summary>
    public int GetWeeklyAdsDurationMinutes() => 10080;

    /// <summary>
    /// A factor of 1 leaves the product it goes into unchanged, whatever the two keys are.
    /// </summary>
    public float GetEnemyHPMultiplier(string chapterStageWaveID, string multiplierKey) => 1f;
    public float GetEnemySpawnWaveIndexandSpawnOrder(string waveIndex, int spawnOrder) => 1f;
    public float GetIncPriceWID(int incID, int idOrder) => 20f;
    public int GetInrementalArmPrice(string id) => 1000;
    public float GetRingUpgradeStatIncreasePerLevel(PlayerStatType statType, float defaultValue) => defaultValue;

    /// <summary>
    /// Both out values are set in one tuple assignment, straight from the fallbacks.
    /// </summary>
    public void GetTalentSlotPricing(int priceStartFallback, int priceIncreaseFallback, out int priceStart, out int priceIncrease) =>
        (priceStart, priceIncrease) = (priceStartFallback, priceIncreaseFallback);

    public void GetGiantScaling(float healthStartFallback, float healthIncreaseFallback, float damageStartFallback, float damageIncreaseFallback,
        out float healthStart, out float healthIncrease, out float damageStart, out float damageIncrease) =>
        (healthStart, healthIncrease, damageStart, damageIncrease) =
            (healthStartFallback, healthIncreaseFallback, damageStartFallback, damageIncreaseFallback);
}
