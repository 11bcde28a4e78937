/*
 * Turns one number, the count of steps bought, into prices, stars, tiers, stat gains and tier
 * traits. The object holds settings and no progress, so callers pass the count with each question.
 * Methods named ByPurchaseCount first reduce the count to stars or tiers by whole division, then
 * hand over to their counterpart that takes a level. The setters keep both divisors at 1 or more,
 * which the divisions and remainders rely on. A negative count is taken as 0.
 */
namespace Korvane.Game.Meta;

/// <summary>
/// The rules of the ring's upgrades. All follows from the number of steps bought: so many of them make a star, which raises the
/// fighter's stats, and so many stars a tier, which brings another ring with a trait of its own.
/// </summary>
public class RingUpgradeSO
{
    public const int StatCount = 3;

    public int purchaseCountPerStar { get; set => field = Math.Max(1, value); } = 20;
    public int starsPerSpecialLevel { get; set => field = Math.Max(1, value); } = 10;
    public CurrencyTypes currencyType = CurrencyTypes.RingCurrency;
    public float startPrice { get; set => field = Math.Max(0f, value); } = 10f;
    public float priceIncreasePerPurchase { get; set => field = Math.Max(0f, value); }

    /// <summary>In shop gems.</summary>
    public float offerPriceValue { get; set => field = Math.Max(0f, value); }
    public float offerEarnedPriceValue { get; set => field = Math.Max(0f, value); }

    /// <summary>
    /// Whatever array is set, the stored one has exactly StatCount entries: surplus ones are
    /// dropped, and missing or null ones become empty stats.
    /// </summary>
    public RingUpgradeStat[] stats
    {
        get;
        set => field = [.. Enumerable.Range(0, StatCount).Select(i => value.ElementAtOrDefault(i) ?? new RingUpgradeStat())];
    } = [new(), new(), new()];

    /// <summary>One for each tier, from the first completed one.</summary>
    public List<RingSpecialUpgrade> specialUpgrades = [];
    public string[] ringNames = [], ringIcons = [];

    public class RingUpgradeStat
    {
        public PlayerStatType typeStat;

        /// <summary>With each star, unless a remote value replaces it.</summary>
        public float increasePerLevel;
        public string prefix = "", suffix = "";
    }

    public class RingSpecialUpgrade
    {
        public ItemSpecialEffect specialEffect;
        public float valueSpecialEffect;

        /// <summary>Stands beside the value.</summary>
        public string specialDescription = "";
        public string suffix = "";

        public string ValueText => valueSpecialEffect.ToUnitString() + suffix;
    }

    private static int Count(int purchaseCount) => Math.Max(0, purchaseCount);

    /// <summary>
    /// Linear in the steps already bought: with a startPrice of 10 and an increase of 0.5, the
    /// first step costs 10 and the one after 40 bought costs 30.
    /// </summary>
    public float GetPrice(int purchaseCount) => startPrice + priceIncreasePerPurchase * Count(purchaseCount);

    /// <summary>
    /// Whole division drops the started star. With the defaults of 20 steps a star and 10 stars a
    /// tier, 230 steps give 11 stars and tier 1, with 1 star and 10 steps towards the next ones.
    /// </summary>
    public int GetStarLevel(int purchaseCount) => Count(purchaseCount) / purchaseCountPerStar;
    public int GetStatLevel(int purchaseCount) => GetStarLevel(purchaseCount);
    public int GetSpecialLevel(int purchaseCount) => GetStarLevel(purchaseCount) / starsPerSpecialLevel;
    public int GetStarLevelInCurrentSpecialLevel(int purchaseCount) => GetStarLevel(purchaseCount) % starsPerSpecialLevel;
    public int GetPurchaseCountInCurrentStar(int purchaseCount) => Count(purchaseCount) % purchaseCountPerStar;
    /// <summary>
    /// Runs from purchaseCountPerStar down to 1 and is never 0: at 40 steps with 20 a star, the
    /// second star is done and a full 20 remain for the third.
    /// </summary>
    public int GetRemainingPurchaseCountForNextStar(int purchaseCount) => purchaseCountPerStar - GetPurchaseCountInCurrentStar(purchaseCount);
    public float GetStarProgress(int purchaseCount) => (float)GetPurchaseCountInCurrentStar(purchaseCount) / purchaseCountPerStar;
    public float GetSpecialLevelProgress(int purchaseCount) => (float)GetStarLevelInCurrentSpecialLevel(purchaseCount) / starsPerSpecialLevel;

    public RingUpgradeStat? GetStat(int index) => index >= 0 && index < stats.Length ? stats[index] : null;

    public RingUpgradeStat? GetStat(PlayerStatType statType)
    {
        foreach (var stat in stats)
            if (stat.typeStat == statType) return stat;
        return null;
    }

    public float GetIncreasePerLevel(PlayerStatType statType) =>
        RemoteHelper.GetInstance().GetRingUpgradeStatIncreasePerLevel(statType, GetStat(statType)?.increasePerLevel ?? 0f);

    public float GetIncreaseByLevel(PlayerStatType statType, int level) => GetIncreasePerLevel(statType) * Math.Max(0, level);
    public float GetIncreaseByPurchaseCount(PlayerStatType statType, int purchaseCount) => GetIncreaseByLevel(statType, GetStarLevel(purchaseCount));

    /// <summary>
    /// Tier 0, the ring before a completed tier, has entry 0 here, while specialUpgrades starts
    /// with tier 1. So tier 2 takes ringNames[2] but specialUpgrades[1].
    /// </summary>
    public string GetRingName(int specialLevel) => ForTier(ringNames, specialLevel);
    public string GetRingIcon(int specialLevel) => ForTier(ringIcons, specialLevel);

    /// <summary>The last entry serves all tiers above it.</summary>
    private static string ForTier(string[] entries, int tier) => entries.Length == 0 ? "" : entries[Math.Clamp(tier, 0, entries.Length - 1)];

    /// <summary>What the completion of a tier brings, the first being 1.</summary>
    public RingSpecialUpgrade? GetSpecialUpgradeByLevel(int level) => level >= 1 && level <= specialUpgrades.Count ? specialUpgrades[level - 1] : null;
    public RingSpecialUpgrade? GetSpecialUpgradeByPurchaseCount(int purchaseCount) => GetSpecialUpgradeByLevel(GetSpecialLevel(purchaseCount));

    /// <summary>
    /// Keeps the order of the tiers and leaves out those without an effect. A level of 0 or less
    /// gives an empty list, and one above the count is no error.
    /// </summary>
    public List<RingSpecialUpgrade> GetActiveSpecialUpgrades(int level) =>
        [.. specialUpgrades.Take(level).Where(s => s.specialEffect != ItemSpecialEffect.none)];

    public List<RingSpecialUpgrade> GetActiveSpecialUpgradesByPurchaseCount(int purchaseCount) => GetActiveSpecialUpgrades(GetSpecialLevel(purchaseCount));

    /// <summary>
    /// Traits of the same effect add up over the completed tiers: values of 5, 3 and 2 at tiers 1
    /// to 3 give 8 at level 2. An effect that no completed tier has gives 0.
    /// </summary>
    public float GetActiveSpecialEffectValue(ItemSpecialEffect specialEffect, int level)
    {
        var sum = 0f;
        for (var i = 0; i < Math.Min(level, specialUpgrades.Count); i++)
            if (specialUpgrades[i].specialEffect == specialEffect) sum += specialUpgrades[i].valueSpecialEffect;
        return sum;
    }

    public float GetActiveSpecialEffectValueByPurchaseCount(ItemSpecialEffect specialEffect, int purchaseCount) =>
        GetActiveSpecialEffectValue(specialEffect, GetSpecialLevel(purchaseCount));
}
