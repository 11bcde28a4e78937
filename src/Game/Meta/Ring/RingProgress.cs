namespace Korvane.Game.Meta;

/// <summary>The steps that the player has bought for his ring, and what they are worth.</summary>
public sealed class RingProgress
{
    private const string StepsKey = "RingUpgradePurchaseCount";

    public RingUpgradeSO Rules { get; } = RingTable.Create();

    public event Action? Changed;

    public int Steps
    {
        get => Math.Max(0, SavePrefs.GetInt(StepsKey));
        set
        {
            SavePrefs.SetInt(StepsKey, Math.Max(0, value));
            Changed?.Invoke();
        }
    }

    /// <summary>Steps that are paid and on their way.</summary>
    public void Foresee(int steps) => SavePrefs.SetInt(StepsKey, steps);

    /// <summary>From 0.</summary>
    public int Tier => Rules.GetSpecialLevel(Steps);

    /// <summary>Of the next step.</summary>
    public float Price => Rules.GetPrice(Steps);

    public int StepsToNextStar => Rules.GetRemainingPurchaseCountForNextStar(Steps);

    /// <summary>What all stars together add to a stat.</summary>
    public float StatValue(PlayerStatType stat) => Rules.GetIncreaseByPurchaseCount(stat, Steps);

    /// <summary>What the completed tiers add to a trait.</summary>
    public float TraitValue(ItemSpecialEffect effect) => Rules.GetActiveSpecialEffectValueByPurchaseCount(effect, Steps);

    /// <summary>Its share of the power rating.</summary>
    public float GetPower(PlayerDB weights)
    {
        var power = 0f;
        foreach (var stat in Rules.stats) power += weights.GetStatPower(stat.typeStat, StatValue(stat.typeStat));
        return power;
    }
}
