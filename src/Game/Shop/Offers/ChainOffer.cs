/*
 * Holds the steps of the chain offer and translates the names in a remote ladder into local items
 * and products. Rewards asks RemoteHelper for the ladder in force and passes this object along,
 * while LocalRewards and GetLocalReward read the built-in steps directly.
 */
using System.Globalization;

namespace Korvane.Game.Shop;

public enum ChainOfferPurchaseType { Free, Paid }

/// <summary>One step of the chain offer.</summary>
public sealed class ChainOfferReward
{
    public List<RewardEntry> rewards = [];
    public ChainOfferPurchaseType purchaseType;

    /// <summary>What a paid step costs.</summary>
    public ShopProductDataSO? shopProduct;

    public bool IsFree => purchaseType == ChainOfferPurchaseType.Free;
    public float UsdPrice => shopProduct?.OriginalPriceUSD ?? 0f;

    /// <summary>
    /// The product's own text wins over the number. Without that text 4.5 becomes "$4.5" and 5
    /// becomes "$5"; a paid step without a product reads "$0".
    /// </summary>
    public string GetPriceText() => IsFree ? "FREE"
        : shopProduct is { FallbackPriceText.Length: > 0 } ? shopProduct.FallbackPriceText
        : "$" + UsdPrice.ToString("0.##", CultureInfo.InvariantCulture);
}

/// <summary>The ladder of the chain offer, and the items and products that a remote ladder may name.</summary>
public sealed class ChainOfferSO
{
    public List<ChainOfferReward> rewards = [];
    public List<RewardItem> currencyRewards = [];

    public IReadOnlyList<ChainOfferReward> Rewards => RemoteHelper.GetInstance().GetChainOfferRewards(this);
    public IReadOnlyList<ChainOfferReward> LocalRewards => rewards;

    public ChainOfferReward? GetLocalReward(int index) => index >= 0 && index < rewards.Count ? rewards[index] : null;

    public RewardItem? GetRewardItemByRemoteId(string? rewardId)
    {
        // Both sides are normalized, so "ring_gem" finds "RingGem". An empty id ends here, as it
        // would otherwise match an entry without an item. currencyRewards are searched first, and
        // the first match wins.
        var id = NormalizeRemoteId(rewardId);
        return id.Length == 0 ? null : currencyRewards.Concat(rewards.SelectMany(r => r.rewards).Select(e => e.item))
            .FirstOrDefault(item => NormalizeRemoteId(GetRewardRemoteId(item)) == id);
    }

    /// <summary>
    /// Only case is ignored here: unlike in reward ids, dashes and underscores count.
    /// </summary>
    public ShopProductDataSO? GetShopProductByRemoteId(string? productId) => string.IsNullOrWhiteSpace(productId) ? null
        : rewards.Select(r => r.shopProduct).FirstOrDefault(p => string.Equals(p?.ProductId, productId, StringComparison.OrdinalIgnoreCase));

    public static string NormalizeRemoteId(string? text) =>
        (text ?? "").Trim().Replace(" ", "").Replace("_", "").Replace("-", "").ToLowerInvariant();

    /// <summary>
    /// The named currencies must stand before the general arm, which would give their enum names
    /// instead. HeroExpToken is kept out of that arm and, like other kinds of key, goes by its
    /// rewardName.
    /// </summary>
    public static string GetRewardRemoteId(RewardItem? item) => item switch
    {
        null => "",
        EnergyReward => "Energy",
        CurrencyReward { targetCurrency: CurrencyTypes.Coins } => "Coin",
        CurrencyReward { targetCurrency: CurrencyTypes.Cubes } => "Cube",
        CurrencyReward { targetCurrency: CurrencyTypes.RingCurrency } => "RingGem",
        CurrencyReward { targetCurrency: CurrencyTypes.CollectibleCurrency } => "CollectibleGem",
        CurrencyReward { targetCurrency: not CurrencyTypes.HeroExpToken } currency => currency.targetCurrency.ToString(),
        KeyReward { chestType: ChestTypes.wood } => "CommonKey",
        KeyReward { chestType: ChestTypes.skull } => "EpicKey",
        KeyReward { chestType: ChestTypes.collectible } => "CollectibleKey",
        _ => item.rewardName,
    };
}
