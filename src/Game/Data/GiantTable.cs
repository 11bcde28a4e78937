namespace Korvane.Game.Data;

/// <summary>
/// The giant's strength and the rewards of his fifty bars. Who meets him first breaks about a dozen of them; nobody breaks all within months.
/// </summary>
public static class GiantTable
{
    public static EndlessFightSO Create() => new EndlessFightSO
    {
        giantHealthPerBar = 500f, giantHealthPerBrokenBarMultiplier = 0.2f, giantDamage = 16f, giantDamageIncreasePerBrokenBar = 0.08f,
        healthBarRewards = [.. Enumerable.Range(0, EndlessFightSO.DefaultHealthBarCount).Select(Bar)],
    }.Validated();

    /// <summary>Small change, with something good on each fifth bar and a chest on each tenth.</summary>
    private static EndlessFightHealthBarReward Bar(int index)
    {
        var number = index + 1;
        var step = number / 10;
        if (number == EndlessFightSO.DefaultHealthBarCount) return Pay(RewardTable.Of(CurrencyTypes.ShopGem), 100, 0.2f);
        if (number % 10 == 0) return Pay(step % 2 == 1 ? RewardTable.CommonKey : RewardTable.EpicKey, 1, 0.2f);
        if (number % 5 == 0) return Pay(number % 20 == 5 ? RewardTable.Energy : RewardTable.CollectibleKey, number % 20 == 5 ? 5 : 1, 0.35f);
        return (index % 5) switch
        {
            // The income upgrade multiplies them. All of a day must not pay for a merge, or the next boss falls at once.
            0 => Pay(RewardTable.Of(CurrencyTypes.Coins), 10, 0.6f),
            1 => Pay(RewardTable.Of(CurrencyTypes.Gem), 2 + step, 0.45f),
            2 => Pay(RewardTable.Of(CurrencyTypes.PetGem), 2 + step, 0.55f),
            _ => Pay(RewardTable.Of(index % 2 == 0 ? CurrencyTypes.RingCurrency : CurrencyTypes.RedGem), 2 + step, 0.4f),
        };
    }

    private static EndlessFightHealthBarReward Pay(RewardItem item, int amount, float mark) =>
        new() { rewardClaimNormalized = mark, reward = new RewardEntry { item = item, amount = amount } };
}
