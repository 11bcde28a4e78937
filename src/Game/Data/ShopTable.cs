using static Korvane.Game.Shop.ShopProductType;

namespace Korvane.Game.Data;

/// <summary>Everything that the store sells. Prices come with the remote values.</summary>
public static class ShopTable
{
    public const string NoAdsId = "korvane_no_ads_pack", WeeklyBoostId = "korvane_weekly_boost_pack", PiggyBankId = "korvane_piggybank_offer", EventPassId = "korvane_eventpass_pack";
    public const int ChainOffers = 10;

    public static List<ShopProductDataSO> Create() =>
    [
        new() { ProductId = NoAdsId, ProductType = NoAds, Category = ShopProductCategory.NonConsumable, FallbackDisplayName = "NO ADS", Icon = "noAds" },
        Pack(WeeklyBoostId, WeeklyBoost, 0, "WEEKLY BOOST", "calendar"),
        Pack(PiggyBankId, EnergyPack100SpecialOffer, 100, "PIGGY BANK", "piggy-full"),
        Pack(EventPassId, EventPassPack, 0, "EVENT PASS", "eventPass"),
        Pack("korvane_energy_pack_5", EnergyPack5, 5, "SPARK", "energy"),
        Pack("korvane_energy_pack_15", EnergyPack15, 15, "CHARGE", "energy"),
        Pack("korvane_energy_pack_40", EnergyPack40, 40, "BATTERY", "energy"),
        Pack("korvane_energy_pack_100", EnergyPack100, 100, "THUNDER", "energy"),
        Pack("korvane_energy_pack_250", EnergyPack250, 250, "STORM", "energy"),
        Pack("korvane_energy_pack_500", EnergyPack500, 500, "POWER PLANT", "energy"),
        Pack("korvane_shopgem_pack_1000", ShopGemPack1000, 1000, "HANDFUL", "ShopGem"),
        Pack("korvane_shopgem_pack_3300", ShopGemPack3300, 3300, "POUCH", "ShopGem"),
        Pack("korvane_shopgem_pack_10000", ShopGemPack10000, 10000, "TREASURE", "ShopGem"),
        .. Enumerable.Range(1, ChainOffers).Select(static i => Pack($"korvane_chain_offer_{i}", ChainOffer, 0, "CHAIN OFFER", "chainOffer")),
    ];

    private static ShopProductDataSO Pack(string id, ShopProductType type, int amount, string name, string icon) =>
        new() { ProductId = id, ProductType = type, RewardAmount = amount, FallbackDisplayName = name, Icon = icon };
}
