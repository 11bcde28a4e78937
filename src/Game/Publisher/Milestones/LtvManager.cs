/*
 * Holds the player's revenue totals and conversion value in memory, read from ServicePrefs at
 * creation. The Update methods change the property and save it at once; setting a property
 * directly changes memory only. UpdateRevenue also passes the amount to VeltroEventUtils.
 */
namespace Korvane.Game.Publisher;

/// <summary>What a player is worth: the revenue of his advertisements and purchases, in dollars.</summary>
public sealed class LtvManager : Sole<LtvManager>
{
    /// <summary>
    /// The class name is part of each key, so renaming the class would lose the stored values.
    /// </summary>
    private const string Tag = nameof(LtvManager), RevenueKey = Tag + "ltv_storage_key", ConversionKey = Tag + "cv_history",
        PurchasesKey = Tag + "iap_ltv_storage_key";

    public float LifeTimeRevenue { get; set; } = ServicePrefs.GetFloat(RevenueKey);

    /// <summary>-1 before the first one.</summary>
    public int ConversionValue { get; set; } = ServicePrefs.GetInt(ConversionKey, -1);
    public float IapLifetimeRevenue { get; set; } = ServicePrefs.GetFloat(PurchasesKey);
    public bool IsBuyer { get; set; } = ServicePrefs.GetFloat(PurchasesKey) > 0f;

    public void UpdateRevenue(float rev)
    {
        LifeTimeRevenue += rev;
        Keep(RevenueKey, LifeTimeRevenue);
        VeltroEventUtils.GetInstance().SendRevenueEvents(rev);
        // SendRevenueEvents returns early for amounts below 1, so conditions on the total are
        // checked here too. The new total must be in place before.
        VeltroEventUtils.GetInstance().CheckDynamicEvents();
    }

    public void UpdateConversionValue(int conversionValue)
    {
        ConversionValue = conversionValue;
        ServicePrefs.Set(ConversionKey, conversionValue);
        ServicePrefs.Save();
    }

    /// <summary>
    /// Adds to the purchase total alone; LifeTimeRevenue stays as it is.
    /// </summary>
    public void UpdateIAPRevenue(float rev)
    {
        IsBuyer = true;
        IapLifetimeRevenue += rev;
        Keep(PurchasesKey, IapLifetimeRevenue);
    }

    private static void Keep(string key, float value)
    {
        ServicePrefs.Set(key, value);
        ServicePrefs.Save();
    }
}
