using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>What a product brings. The numbers may be stored and stay.</summary>
public enum ShopProductType
{
    NoAds = 0,
    WeeklyBoost = 10,
    ChainOffer = 20,
    EnergyPack100SpecialOffer = 30,
    EventPassPack = 40,
    EnergyPack5 = 100, EnergyPack15, EnergyPack40, EnergyPack100, EnergyPack250, EnergyPack500,
    ShopGemPack1000 = 200, ShopGemPack3300, ShopGemPack10000,
}

public enum ShopProductCategory { Consumable, NonConsumable }

/// <summary>A product of the store.</summary>
public sealed class ShopProductDataSO
{
    private string? _priceText;

    public required string ProductId { get; init; }
    public ShopProductType ProductType { get; init; }
    public ShopProductCategory Category { get; init; }

    /// <summary>Energy or shop gems.</summary>
    public int RewardAmount { get; init; }
    public float OriginalPriceUSD { get; set; }

    /// <summary>Shown while the store has no local price.</summary>
    public string FallbackPriceText => _priceText ?? FormatUsdPrice(OriginalPriceUSD);
    public string FallbackDisplayName { get; init; } = "";
    public string Icon { get; init; } = "";

    /// <summary>For analytics: 6.99 dollars are 699.</summary>
    public int PriceInCents => (int)MathF.Round(OriginalPriceUSD * 100f);

    /// <summary>The store may answer with a record of its own.</summary>
    public bool IsSame(ShopProductDataSO? other) => other is not null && (this == other || ProductId.Length > 0 && ProductId == other.ProductId);

    public void ApplyRemotePriceUSD(float priceUsd, string? fallbackPriceText)
    {
        if (priceUsd <= 0f) return;
        OriginalPriceUSD = priceUsd;
        _priceText = string.IsNullOrEmpty(fallbackPriceText) ? null : fallbackPriceText;
    }

    public static string FormatUsdPrice(float priceUsd) => "$" + priceUsd.ToString("0.00", CultureInfo.InvariantCulture);
}
