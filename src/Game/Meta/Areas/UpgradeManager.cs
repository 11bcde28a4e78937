/*
 * Holds the level of each upgrade, derives cost and value from it, and carries out purchases.
 * Levels are read from SavePrefs on first use and then kept in a dictionary, while the bonuses and
 * Income are sums that SumUp rebuilds. Load must run before these sums are read, and a level that
 * changes needs another SumUp.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>The levels of everything that the player has improved in his areas, and what they give him.</summary>
public sealed class UpgradeManager
{
    private const string SAVE_KEY_PREFIX = "UpgradeLevel_";

    private readonly Dictionary<UpgradeData, int> _upgradeLevels = [];
    /// <summary>
    /// Indexed by the number of the stat, so the enum's values must run from 0 without gaps.
    /// </summary>
    private readonly float[] _bonuses = new float[Enum.GetValues<PlayerStatType>().Length];

    public AreaTable.Area[] Areas { get; } = AreaTable.Create();

    /// <summary>Percent more coins from fights.</summary>
    public float Income { get; private set; }

    /// <summary>A level was bought. What listeners change reaches the save together with it.</summary>
    public event Action<UpgradeData>? OnUpgradePurchased;

    internal void Load() => SumUp();

    /// <summary>
    /// The display name is part of the key: renaming an upgrade makes its saved level unreachable,
    /// and it starts again at 0.
    /// </summary>
    private static string KeyOf(UpgradeData data) => $"{SAVE_KEY_PREFIX}{data.upgradeName}_{data.UpgradeID}";

    public int GetLevelFor(UpgradeData data)
    {
        if (!_upgradeLevels.TryGetValue(data, out var level)) _upgradeLevels[data] = level = Math.Max(0, SavePrefs.GetInt(KeyOf(data)));
        return level;
    }

    /// <summary>
    /// With a base cost of 100 and a multiplier of 1.5, level 0 gives about 66.7, level 1 gives 100
    /// and level 2 gives 150. GetPriceFor cuts the fraction off, so the first level costs 66.
    /// </summary>
    public double GetCostFor(UpgradeData data) => data.baseCost * Math.Pow(data.costMultiplier, GetLevelFor(data) - 1);

    /// <summary>Whole coins; null when the cost is no sum that could be paid.</summary>
    public long? GetPriceFor(UpgradeData data) => GetCostFor(data) is >= 0.0 and < double.PositiveInfinity and var cost
        ? (long)Math.Min(cost, long.MaxValue) : null;

    public bool CanPay(UpgradeData data) => GetPriceFor(data) is { } price && CurrenciesHandler.Instance?.CanBuy(price, CurrencyTypes.Coins) == true;

    public float GetValueFor(UpgradeData data) => data.baseValue + data.increaseValuePerLevel * GetLevelFor(data);

    public bool IsUpgradeLocked(UpgradeData data, UpgradeableAreaBase? area, out string reason)
    {
        reason = "";
        if (area is null || data.blockedByUpgrade is not { } other) return false;
        var next = GetLevelFor(data) + 1;
        // The gate must match the next level exactly. With levelToUnlock 5 and a required level of
        // 3, the step from 4 to 5 is barred while the other upgrade is at 2; the steps before and
        // after it are free.
        if (data.blockedDependencies.Find(d => d.levelToUnlock == next) is not { } gate || GetLevelFor(other) >= gate.requiredBlockedUpgradeLevel) return false;
        reason = string.Create(CultureInfo.InvariantCulture, $"Requires {other.upgradeName} upgrade level {gate.requiredBlockedUpgradeLevel} to unlock.");
        return true;
    }

    public bool TryPurchaseUpgrade(UpgradeData data, UpgradeableAreaBase? area)
    {
        if (IsUpgradeLocked(data, area, out _) || GetPriceFor(data) is not { } price
            || CurrenciesHandler.Instance?.Buy(price, CurrencyTypes.Coins, () =>
            {
                // Level and sums come first, so listeners already see the new values.
                SavePrefs.SetInt(KeyOf(data), _upgradeLevels[data] = GetLevelFor(data) + 1);
                SumUp();
                OnUpgradePurchased?.Invoke(data);
            }) != true) return false;
        SavePrefs.Save();
        return true;
    }

    /// <summary>Percent on a stat of the fighter.</summary>
    public float Bonus(PlayerStatType stat) => _bonuses[(int)stat];

    private void SumUp()
    {
        // Starts from zero, since adding to the old sums would count levels twice. An upgrade at
        // level 0 still gives its baseValue.
        Array.Clear(_bonuses);
        Income = 0f;
        foreach (var area in Areas)
            foreach (var upgrade in area.Upgrades)
            {
                if (upgrade.effectOn is { } stat) _bonuses[(int)stat] += GetValueFor(upgrade);
                else Income += GetValueFor(upgrade);
            }
    }
}
