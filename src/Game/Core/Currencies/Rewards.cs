namespace Korvane.Game.Core;

/// <summary>A kind of reward that knows how to reach the player.</summary>
public abstract class RewardItem
{
    /// <summary>Shown, and what rewards are matched by.</summary>
    public string rewardName = "";
    public string icon = "";

    public abstract void Grant(int amount);
}

/// <summary>One line of a reward list.</summary>
public sealed class RewardEntry
{
    public RewardItem? item;
    public int amount;
}

public sealed class CurrencyReward : RewardItem
{
    public CurrencyTypes targetCurrency;

    public override void Grant(int amount) { }
}

public sealed class EnergyReward : RewardItem
{
    public override void Grant(int amount) { }
}

public sealed class KeyReward : RewardItem
{
    public ChestTypes chestType;

    public override void Grant(int amount) { }
}
