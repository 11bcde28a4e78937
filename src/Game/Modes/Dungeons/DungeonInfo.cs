namespace Korvane.Game.Modes;

/// <summary>One dungeon as its designer describes it.</summary>
public class DungeonInfo
{
    /// <summary>Title of its card, key of its save entry, and name of its scene.</summary>
    public string dungeonName = "";
    public string dungeonIcon = "", ticketIcon = "ticket";
    public int maximumTicketCount = 2;
    public float rewardMultiplierPerLevel = 1.5f;

    /// <summary>Above 0 it takes the place of the multiplier.</summary>
    public int rewardAddPerLevel;

    /// <summary>The one that the card names.</summary>
    public RewardEntry uniqueReward = new();
    public List<RewardEntry> rewards = [];

    /// <summary>The headline reward comes first.</summary>
    public IEnumerable<RewardEntry> AllRewards => rewards.Prepend(uniqueReward);
    public bool disablePlayerPunches;

    /// <summary>Power that skips a level without a fight. With both at 0 this dungeon cannot be skipped.</summary>
    public float baseSkipGlobalPower, skipGlobalPowerIncreasePerLevel;

    /// <summary>Chapters count from 1.</summary>
    public int unlockChapterCount;

    /// <summary>The advertisement that pays a ticket.</summary>
    public RewardedType rewardedType = RewardedType.claimDungeon1;

    public float GetRequiredSkipGlobalPower(int level) => baseSkipGlobalPower + skipGlobalPowerIncreasePerLevel * Math.Max(level - 1, 0);
    public bool HasSkipGlobalPowerRequirement() => baseSkipGlobalPower > 0f || skipGlobalPowerIncreasePerLevel > 0f;

    /// <summary>What is shown and what is paid both come from here.</summary>
    public int GetRewardAmount(int baseAmount, int level)
    {
        var steps = Math.Max(level, 1) - 1;
        return rewardAddPerLevel > 0 ? baseAmount + rewardAddPerLevel * steps : Grow(baseAmount, steps, rewardMultiplierPerLevel);
    }

    /// <summary>Halves go to the even neighbour. A level far beyond all balance pays the most that fits.</summary>
    internal static int Grow(int baseAmount, int steps, float multiplier) =>
        (int)Math.Clamp(Math.Round((double)(MathF.Pow(multiplier, steps) * baseAmount)), int.MinValue, int.MaxValue);
}
