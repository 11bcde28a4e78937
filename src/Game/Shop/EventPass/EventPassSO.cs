namespace Korvane.Game.Shop;

/// <summary>A step of the event pass.</summary>
public sealed class EventPassRewardEntry
{
    /// <summary>The balance of event currency that reaches it.</summary>
    public int targetCurrencyValue;
    public RewardEntry? reward;

    public int Amount => Math.Max(0, reward?.amount ?? 0);
    public int GetPassRewardAmount(float multiplier) => (int)MathF.Round(Math.Max(multiplier, 1f) * Amount);
}

/// <summary>The steps of the event pass, in rising order, and the titles that it bears in turn.</summary>
public sealed class EventPassSO
{
    public CurrencyTypes targetCurrencyType = CurrencyTypes.EventPassCurrency;

    /// <summary>What the pass pays of each reward, besides the free one.</summary>
    public float rewardPassMultiplier = 2f;
    public List<string> battlePassNames = [];
    public List<EventPassRewardEntry> rewards = [];

    public EventPassRewardEntry? GetReward(int index) => index >= 0 && index < rewards.Count ? rewards[index] : null;
    public string GetBattlePassName(int index) => battlePassNames.Count == 0 ? "" : battlePassNames[Math.Abs(index % battlePassNames.Count)];
}
