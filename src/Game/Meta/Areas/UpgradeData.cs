namespace Korvane.Game.Meta;

/// <summary>
/// Something in an area that coins improve, level after level. Its value is a percent on a stat of the fighter, or on the coins of his
/// fights.
/// </summary>
public sealed class UpgradeData
{
    public required string UpgradeID { get; init; }
    public required string upgradeName;
    public string upgradeIcon = "", upgradeDescription = "";

    /// <summary>Of the second level; the first one costs less.</summary>
    public int baseCost;
    public double costMultiplier = 1.0;

    /// <summary>At level 0, and added by each level.</summary>
    public float baseValue, increaseValuePerLevel;

    /// <summary>Its levels earn the stars of the area.</summary>
    public bool isPrimaryUpgrade;

    /// <summary>Must be ahead before some levels of this one can be bought.</summary>
    public UpgradeData? blockedByUpgrade;
    public List<PrimaryDependency> blockedDependencies = [];

    /// <summary>What it raises; null for coins.</summary>
    public PlayerStatType? effectOn;

    /// <param name="levelToUnlock">Of this upgrade: only the step to it is barred.</param>
    public sealed record PrimaryDependency(int levelToUnlock, int requiredBlockedUpgradeLevel);
}
