/*
 * Combines a hero's designed stats with his level, star and tier. The many overloads only find the
 * stat by its id or take the rules out of the database; they end in the one that works with plain
 * numbers. There the levels are applied first and the ascension multiplies the result. Nothing
 * here writes to a record, so the methods can be called at any time and for stages that the hero
 * has not reached.
 */
namespace Korvane.Game.Heroes;

/// <summary>What a hero's stats are after his levels and his ascension. Without progress they are the designed ones.</summary>
public static class HeroProgressionMath
{
    /// <summary>
    /// Counts the steps from star 0, tier 0. With 6 tiers to a star, star 2 and tier 3 make 3 + 2 *
    /// 6 = 15. Star 0 with tier 6 and star 1 with tier 0 both make 6, in keeping with their equal
    /// strength. Without rules or a record it is 0.
    /// </summary>
    public static int GetTotalTierUps(HeroDatabaseSO? database, HeroProgressData? progressData) =>
        database?.heroAscendConfig is { } ascend && progressData is not null
            ? Math.Clamp(progressData.currentTier, 0, ascend.Tiers) + Math.Clamp(progressData.currentStar, 0, ascend.LastStar) * ascend.Tiers
            : 0;

    /// <summary>
    /// Without rules the price is 0, which HeroTraining takes as a refusal and not as a free level.
    /// </summary>
    public static int GetUpgradeCost(HeroDatabaseSO? database, int currentLevel) => database?.heroLevelUpConfig?.GetUpgradeCost(currentLevel) ?? 0;

    // Whether the hero has such a stat at all

    public static bool TryGetStatValue(HeroData? hero, HeroLevelUpConfigData? levelUpConfig, HeroAscendConfigData? ascendConfig, string statID,
        HeroProgressData? progressData, out float value)
    {
        // The result tells a stat that is missing from one that is worth 0: the value is 0 in both
        // cases, but only the missing one returns false.
        var stat = hero?.baseStats?.GetStat(statID);
        value = GetStatValue(hero, levelUpConfig, ascendConfig, stat, progressData);
        return stat is not null;
    }

    public static bool TryGetStatValue(HeroDatabaseSO? database, HeroData? hero, string statID, HeroProgressData? progressData, out float value) =>
        TryGetStatValue(hero, database?.heroLevelUpConfig, database?.heroAscendConfig, statID, progressData, out value);

    /// <summary>
    /// Passing null for the ascension rules gives the value after the levels alone, whatever star
    /// the record holds.
    /// </summary>
    public static bool TryGetStatValue(HeroData? hero, HeroLevelUpConfigData? levelUpConfig, string statID, HeroProgressData? progressData, out float value) =>
        TryGetStatValue(hero, levelUpConfig, null, statID, progressData, out value);

    // The two that calculate

    public static float GetStatValue(HeroData? hero, HeroLevelUpConfigData? levelUpConfig, HeroAscendConfigData? ascendConfig, HeroStatData? statData,
        HeroProgressData? progressData) =>
        hero is null || statData is null ? 0f
        : progressData is null ? statData.baseValue
        : GetStatValue(hero, levelUpConfig, ascendConfig, statData, progressData.currentLevel, progressData.currentStar, progressData.currentTier);

    /// <summary>
    /// A base damage of 100 at level 2, star 0 and tier 1 becomes 100 * 1.03 = 103 through the
    /// default level rules, and 103 * (1 + 1) = 206 through the default ascension rules. Crit
    /// chance, crit damage and punch rate come out as designed, since neither set of rules makes
    /// them grow.
    /// </summary>
    public static float GetStatValue(HeroData? hero, HeroLevelUpConfigData? levelUpConfig, HeroAscendConfigData? ascendConfig, HeroStatData? statData,
        int currentLevel, int currentStar, int currentTier)
    {
        if (hero is null || statData is null) return 0f;
        // A missing rule set yields null, and the fallback then hands on the value from the step
        // before.
        var stat = levelUpConfig?.CalculateLevelStat(statData.baseValue, currentLevel, statData.statID) ?? statData.baseValue;
        return ascendConfig?.CalculateAscendedStat(stat, currentStar, currentTier, statData.statID) ?? stat;
    }

    // The same for a stat's id, or with the rules of the database

    public static float GetStatValue(HeroData? hero, HeroLevelUpConfigData? levelUpConfig, HeroAscendConfigData? ascendConfig, string statID,
        HeroProgressData? progressData) =>
        GetStatValue(hero, levelUpConfig, ascendConfig, hero?.baseStats?.GetStat(statID), progressData);

    public static float GetStatValue(HeroData? hero, HeroLevelUpConfigData? levelUpConfig, string statID, HeroProgressData? progressData) =>
        GetStatValue(hero, levelUpConfig, null, statID, progressData);

    public static float GetStatValue(HeroData? hero, HeroLevelUpConfigData? levelUpConfig, HeroStatData? statData, HeroProgressData? progressData) =>
        GetStatValue(hero, levelUpConfig, null, statData, progressData);

    public static float GetStatValue(HeroDatabaseSO? database, HeroData? hero, string statID, HeroProgressData? progressData) =>
        GetStatValue(hero, database?.heroLevelUpConfig, database?.heroAscendConfig, statID, progressData);

    public static float GetStatValue(HeroDatabaseSO? database, HeroData? hero, HeroStatData? statData, HeroProgressData? progressData) =>
        GetStatValue(hero, database?.heroLevelUpConfig, database?.heroAscendConfig, statData, progressData);

    /// <summary>
    /// Needs no record, so a page can ask for the next level or tier without changing the hero.
    /// </summary>
    public static float GetStatValue(HeroDatabaseSO? database, HeroData? hero, string statID, int currentLevel, int currentStar, int currentTier) =>
        GetStatValue(database, hero, hero?.baseStats?.GetStat(statID), currentLevel, currentStar, currentTier);

    public static float GetStatValue(HeroDatabaseSO? database, HeroData? hero, HeroStatData? statData, int currentLevel, int currentStar, int currentTier) =>
        GetStatValue(hero, database?.heroLevelUpConfig, database?.heroAscendConfig, statData, currentLevel, currentStar, currentTier);
}
