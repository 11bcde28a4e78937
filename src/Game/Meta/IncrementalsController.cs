namespace Korvane.Game.Meta;

/// <summary>Coin upgrades that last for one chapter: hit points, income and extra arms.</summary>
public class IncrementalsController : Component
{
    private static IncrementalsController? _instance;

    public static IncrementalsController? Instance => Scene.Cached(ref _instance);

    /// <summary>Id, new value, change.</summary>
    public static event Action<int, float, float>? IncrementalBonusChanged;

    /// <summary>Number of extra arms, their power level.</summary>
    public static event Action<int, int>? ExtraArmStateChanged;

    public float GetExtraArmScalePerPowerLevel() => 0f;
    public float GetExtraArmMergeDamageMultiplier() => 1f;
    public int GetExtraArmCount() => 0;
    public int GetExtraArmPowerLevel() => 0;

    /// <summary>Coins only.</summary>
    public float ApplyIncomeMultiplierToReward(float amount, CurrencyTypes currencyType) => amount;

    public void RefreshAll()
    {
        IncrementalBonusChanged?.Invoke(1, 0f, 0f);
        ExtraArmStateChanged?.Invoke(0, 0);
    }
}
