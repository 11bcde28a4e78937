/*
 * Lists the store's products and derives from them the built-in price text. Create makes a new
 * list on each call, mostly through Pack, and numbers the chain offers with ChainOfferId.
 * BuiltInPricesText calls Create once, when the class is initialised, and maps product ids to
 * prices; a duplicate id would make that fail and the whole class with it.
 */
using System.Globalization;
using Newtonsoft.Json;
using static Korvane.Game.Shop.ShopProductType;

namespace Korvane.Game.Data;

/// <summary>Everything that the store sells, with its price in dollars.</summary>
public static class ShopTable
{
    /// <summary>
    /// These ids are also keys in the price text, so a remote text has to spell them the same way.
    /// </summary>
    public const string NoAdsId = "korvane_no_ads_pack", WeeklyBoostId = "korvane_weekly_boost_pack", PiggyBankId = "korvane_piggybank_offer",
        EventPassId = "korvane_eventpass_pack";
    /// <summary>
    /// The boost lasts 10,080 minutes unless a remote value replaces it.
    /// </summary>
    public const int ChainOffers = 10, WeeklyBoostMinutes = 7 * 24 * 60;

    /// <summary>Instead of a film: every skill of an offer, and the doubled rewards of a run.</summary>
    public const float ClaimAllGems = 75f, DoubledRunGems = 200f;

    /// <summary>
    /// Chain prices are reckoned in whole cents first: step 1 gives 499 / 100 = 4.99 and step 10
    /// gives 49.99. Steps start at 1, as 0 would give a price below zero.
    /// </summary>
    public static List<ShopProductDataSO> Create() =>
    [
        new()
        {
            // Written out because Pack cannot set a category, and this is the one product that
            // names its own.
            ProductId = NoAdsId, ProductType = NoAds, Category = ShopProductCategory.NonConsumable, FallbackDisplayName = "NO ADS", Icon = "noAds",
            OriginalPriceUSD = 6.99f,
        },
        Pack(WeeklyBoostId, 9.99f, WeeklyBoost, 0, "WEEKLY BOOST", "calendar"),
        Pack(PiggyBankId, 31.99f, EnergyPack100SpecialOffer, 100, "PIGGY BANK", "piggy-full"),
        Pack(EventPassId, 9.99f, EventPassPack, 0, "EVENT PASS", "eventPass"),
        Pack("korvane_energy_pack_5", 2.99f, EnergyPack5, 5, "SPARK", "energy"),
        Pack("korvane_energy_pack_15", 7.99f, EnergyPack15, 15, "CHARGE", "energy"),
        Pack("korvane_energy_pack_40", 19.99f, EnergyPack40, 40, "BATTERY", "energy"),
        Pack("korvane_energy_pack_100", 49.99f, EnergyPack100, 100, "THUNDER", "energy"),
        Pack("korvane_energy_pack_250", 99.99f, EnergyPack250, 250, "STORM", "energy"),
        Pack("korvane_energy_pack_500", 179.99f, EnergyPack500, 500, "POWER PLANT", "energy"),
        Pack("korvane_shopgem_pack_1000", 2.99f, ShopGemPack1000, 1000, "HANDFUL", "ShopGem"),
        Pack("korvane_shopgem_pack_3300", 8.99f, ShopGemPack3300, 3300, "POUCH", "ShopGem"),
        Pack("korvane_shopgem_pack_10000", 24.99f, ShopGemPack10000, 10000, "TREASURE", "ShopGem"),
        .. Enumerable.Range(1, ChainOffers).Select(static i => Pack(ChainOfferId(i), (500 * i - 1) / 100f, ChainOffer, 0, "CHAIN OFFER", "chainOffer")),
    ];

    /// <summary>The prices in the form of the remote text that may replace them.</summary>
    public static readonly string BuiltInPricesText =
        JsonConvert.SerializeObject(new { products = Create().ToDictionary(static p => p.ProductId, static p => p.OriginalPriceUSD) });

    /// <summary>Of a paid step, which count from 1.</summary>
    public static string ChainOfferId(int step) => string.Create(CultureInfo.InvariantCulture, $"korvane_chain_offer_{step}");

    /// <summary>
    /// Leaves Category at its default. An amount of 0 is passed for products whose reward is not a
    /// single count, such as the event pass.
    /// </summary>
    private static ShopProductDataSO Pack(string id, float price, ShopProductType type, int amount, string name, string icon) =>
        new() { ProductId = id, ProductType = type, RewardAmount = amount, FallbackDisplayName = name, Icon = icon, OriginalPriceUSD = price };
}
