using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>A product of the store.</summary>
public sealed class ShopProductDataSO
{
    public required string ProductId { get; init; }
    public float OriginalPriceUSD { get; set; }

    /// <summary>Energy that the product brings.</summary>
    public int RewardAmount { get; init; }

    /// <summary>Shown until the store knows the local price.</summary>
    public string FallbackPriceText { get; set; } = "$0.00";

    public void ApplyRemotePriceUSD(float priceUsd, string? fallbackPriceText)
    {
        if (priceUsd <= 0f) return;
        OriginalPriceUSD = priceUsd;
        FallbackPriceText = string.IsNullOrEmpty(fallbackPriceText) ? "$" + priceUsd.ToString("0.00", CultureInfo.InvariantCulture) : fallbackPriceText;
    }
}
