namespace Korvane.Game.Loot;

// What a level costs and what it gives.
public partial class ItemDB
{
    /// <summary>Levels above it add nothing to a stat.</summary>
    private const int LastGrowingLevel = 50;

    public class UpgradePrice
    {
        public Price? prices;

        /// <summary>The same whatever the currency.</summary>
        public Price? GetPrice(CurrencyTypes type) => prices;
    }

    public class Price
    {
        public int startPrice, priceIncrease;
        public RarityPrice[]? rarityPrices;
        public CurrencyTypes currencyType = CurrencyTypes.Gem;

        /// <summary>Upgrades priced in talent gems are paid with item gems.</summary>
        public CurrencyTypes PaidIn => InPurse(currencyType);

        public int GetCurrentPrice(int level, ItemRarity rarity = ItemRarity.Common) => startPrice + level * priceIncrease + GetRarityPrice(rarity);

        public int GetRarityPrice(ItemRarity rarity)
        {
            foreach (var price in rarityPrices ?? [])
                if (price.rarity == rarity) return price.price;
            return 0;
        }
    }

    public readonly record struct RarityPrice(ItemRarity rarity, int price);

    public static CurrencyTypes InPurse(CurrencyTypes type) => type == CurrencyTypes.Gem ? CurrencyTypes.RedGem : type;

    /// <summary>Percent of the value at level 0 that each level of a band adds.</summary>
    public sealed record ItemUpgrade(int upgradeGroup, int minLevel, int maxLevel, float upgradePercentage);

    /// <summary>The bands of a stat that grows in its own way. Without bands it never grows.</summary>
    public sealed record StatUpgradePercentages(PlayerStatType statType, ItemUpgrade[]? upgradeItem);

    public class UpgradePercentages
    {
        public StatUpgradePercentages[] statUpgradePercentages = [];
        public ItemUpgrade[]? upgradeItem = [];

        public float CalculateUpgradeStat(float startValue, PlayerStatType type, int level)
        {
            foreach (var own in statUpgradePercentages)
                if (own.statType == type) return CalculateUpgradeStat(startValue, own.upgradeItem ?? upgradeItem, level);
            return CalculateUpgradeStat(startValue, level);
        }

        public float CalculateUpgradeStat(float startValue, int level) => CalculateUpgradeStat(startValue, upgradeItem, level);

        public static float CalculateUpgradeStat(float startValue, ItemUpgrade[]? bands, int level)
        {
            if (bands is null || level <= 0) return startValue;
            level = Math.Min(level, LastGrowingLevel);
            var value = startValue;
            foreach (var band in bands)
            {
                if (band is null || band.minLevel >= level) continue;
                var levels = Math.Min(level - band.minLevel, Math.Max(band.maxLevel - band.minLevel, 1));
                value += band.upgradePercentage / 100f * startValue * levels;
            }
            return value;
        }
    }
}
