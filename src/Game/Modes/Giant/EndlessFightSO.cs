namespace Korvane.Game.Modes;

/// <summary>What one health bar of the giant pays.</summary>
public sealed class EndlessFightHealthBarReward
{
    public const float LowestMark = 0.2f, HighestMark = 0.8f;

    /// <summary>The reward is paid when so much of the bar is left.</summary>
    public float rewardClaimNormalized = 0.5f;
    public RewardEntry? reward;

    public float RewardClaimNormalized => Math.Clamp(rewardClaimNormalized, LowestMark, HighestMark);
}

/// <summary>What a hit did to the stack of bars.</summary>
public readonly record struct EndlessFightDamageResult(float AppliedDamage, bool DidBreakHealthBar, bool DidKillGaint);

/// <summary>How strong the giant is, and what each of his health bars pays.</summary>
public sealed class EndlessFightSO
{
    public const int DefaultHealthBarCount = 50;

    public float giantHealthPerBar = 100f;

    /// <summary>0.25 makes each bar a quarter tougher than the one before.</summary>
    public float giantHealthPerBrokenBarMultiplier;
    public float giantDamage = 10f, giantDamageIncreasePerBrokenBar = 0.1f;

    /// <summary>The first is that of the bar worn down first.</summary>
    public List<EndlessFightHealthBarReward>? healthBarRewards = new(DefaultHealthBarCount);

    public static int HealthBarCount => DefaultHealthBarCount;
    public float GiantHealthPerBar => Math.Max(0f, giantHealthPerBar);
    public float GiantHealthPerBrokenBarMultiplier => Math.Max(0f, giantHealthPerBrokenBarMultiplier);
    public float GiantDamage => Math.Max(0f, giantDamage);
    public float GiantDamageIncreasePerBrokenBar => Math.Max(0f, giantDamageIncreasePerBrokenBar);
    public IReadOnlyList<EndlessFightHealthBarReward>? HealthBarRewards => healthBarRewards;

    public EndlessFightHealthBarReward? GetHealthBarReward(int barIndex) =>
        healthBarRewards is { } rewards && barIndex >= 0 && barIndex < rewards.Count ? rewards[barIndex] : null;

    public float GetGiantHealthForBrokenBarCount(int brokenBarCount) =>
        GetGiantHealthForBrokenBarCount(brokenBarCount, GiantHealthPerBar, GiantHealthPerBrokenBarMultiplier);

    public static float GetGiantHealthForBrokenBarCount(int brokenBarCount, float healthPerBar, float increasePerBrokenBar) =>
        healthPerBar <= 0f ? 0f : healthPerBar * MathF.Pow(1f + Math.Max(0f, increasePerBrokenBar), Math.Clamp(brokenBarCount, 0, DefaultHealthBarCount - 1));

    /// <summary>Of all bars together.</summary>
    public float GiantTotalHealth
    {
        get
        {
            var total = 0f;
            for (var broken = 0; broken < DefaultHealthBarCount; broken++) total += GetGiantHealthForBrokenBarCount(broken);
            return total;
        }
    }

    /// <summary>Puts a sheet in order: nothing negative, and one reward for each bar.</summary>
    public EndlessFightSO Validated()
    {
        (giantHealthPerBar, giantHealthPerBrokenBarMultiplier) = (GiantHealthPerBar, GiantHealthPerBrokenBarMultiplier);
        (giantDamage, giantDamageIncreasePerBrokenBar) = (GiantDamage, GiantDamageIncreasePerBrokenBar);
        var rewards = healthBarRewards ??= new(DefaultHealthBarCount);
        while (rewards.Count < DefaultHealthBarCount) rewards.Add(new());
        rewards.RemoveRange(DefaultHealthBarCount, rewards.Count - DefaultHealthBarCount);
        return this;
    }
}
