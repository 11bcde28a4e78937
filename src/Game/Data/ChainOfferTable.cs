namespace Korvane.Game.Data;

/// <summary>What the steps of the chain offer may give. The steps themselves come with the remote values.</summary>
public static class ChainOfferTable
{
    public static ChainOfferSO Create() => new() { currencyRewards = RewardTable.All() };
}
