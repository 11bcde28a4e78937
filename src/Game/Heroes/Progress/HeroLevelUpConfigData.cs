/*
 * Sets the price of the next level and the growth that the levels so far have brought. The price
 * rises in steps of costIncreaseInterval levels, while the growth comes from the group that holds
 * each level and is compounded level by level. HeroProgressionMath calls both, and applies
 * ascension to the grown stat afterwards. Levels above maxLevel count as maxLevel.
 */
namespace Korvane.Game.Heroes;

/// <summary>What a level costs, and what it gives.</summary>
public class HeroLevelUpConfigData
{
    public string levelUpCurrencyName = "Hero Exp Tokens";
    public int maxLevel = 100, baseUpgradeCost = HeroTable.LevelPrice;

    /// <summary>After so many levels the cost multiplies.</summary>
    public int costIncreaseInterval = HeroTable.LevelsOfAPrice;
    public float costMultiplier = HeroTable.LevelPriceGrowth;

    /// <summary>
    /// First and last level, ring tier, then the growth of damage, health and defense. The
    /// stretches have to join without a gap, because a level that no group holds adds nothing.
    /// </summary>
    public List<HeroLevelGroupData?> levelGroups =
    [
        new(1, 10, 0, 0.03f, 0.04f, 0.03f),
        new(11, 20, 2, 0.03f, 0.04f, 0.03f),
        new(21, 30, 3, 0.025f, 0.035f, 0.025f),
        new(31, 40, 4, 0.025f, 0.035f, 0.025f),
        new(41, 50, 5, 0.02f, 0.03f, 0.02f),
        new(51, 60, 6, 0.02f, 0.03f, 0.02f),
        new(61, 70, 7, 0.0175f, 0.025f, 0.0175f),
        new(71, 80, 8, 0.0175f, 0.025f, 0.0175f),
        new(81, 90, 9, 0.015f, 0.02f, 0.015f),
        new(91, 100, 10, 0.015f, 0.02f, 0.015f),
    ];

    private int LastLevel => Math.Max(1, maxLevel);

    public int GetUpgradeCost(int currentLevel)
    {
        // Whole-number division makes the steps: with an interval of 10, levels 1 to 10 give 0
        // steps and pay the base cost, and level 11 is the first to pay it times costMultiplier.
        // The lower bounds keep the divisor from being 0 and the price from falling.
        var steps = Math.Max(0, Math.Min(currentLevel, LastLevel) - 1) / Math.Max(1, costIncreaseInterval);
        return Math.Max(0, (int)MathF.Round(MathF.Pow(Math.Max(1f, costMultiplier), steps) * baseUpgradeCost, MidpointRounding.ToEven));
    }

    public HeroLevelGroupData? GetLevelGroup(int level)
    {
        level = Math.Clamp(level, 1, LastLevel);
        // Both ends belong to the group, and the first match wins. For a null entry the comparison
        // with null is false, so it is passed over.
        return levelGroups.Find(g => g?.minLevel <= level && level <= g.maxLevel);
    }

    public float GetStatMultiplier(int level, string statID) => GetLevelGroup(level)?.GetStatMultiplier(statID) ?? 0f;

    /// <summary>The group that holds a level gives the step to the next one.</summary>
    public float CalculateLevelStat(float baseStat, int currentLevel, string statID)
    {
        var stat = baseStat;
        // Stops before the current level, as level 1 is the base value. A base damage of 100 at
        // level 3 takes two steps: 100 * 1.03 * 1.03 = 106.09.
        for (var level = 1; level < Math.Min(currentLevel, LastLevel); level++) stat *= 1f + GetStatMultiplier(level, statID);
        return stat;
    }
}

/// <summary>How much the stats grow with each level of a stretch.</summary>
public class HeroLevelGroupData
{
    public int minLevel = 1, maxLevel = 10, requiredRingTier;
    public float damageMultiplier, healthMultiplier, defenseMultiplier;

    public HeroLevelGroupData() { }

    public HeroLevelGroupData(int minLevel, int maxLevel, int requiredRingTier, float damageMultiplier, float healthMultiplier, float defenseMultiplier)
    {
        (this.minLevel, this.maxLevel, this.requiredRingTier) = (minLevel, maxLevel, requiredRingTier);
        (this.damageMultiplier, this.healthMultiplier, this.defenseMultiplier) = (damageMultiplier, healthMultiplier, defenseMultiplier);
    }

    /// <summary>
    /// Other stats get 0, which leaves them at their base value on every level.
    /// </summary>
    public float GetStatMultiplier(string statID) => statID switch
    {
        HeroStatIds.Damage => damageMultiplier,
        HeroStatIds.Health => healthMultiplier,
        HeroStatIds.Defense => defenseMultiplier,
        _ => 0f,
    };
}
