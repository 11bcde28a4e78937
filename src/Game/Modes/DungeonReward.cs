namespace Korvane.Game.Modes;

/// <summary>Shows one reward line on a result panel.</summary>
public class DungeonReward : Component
{
    public RewardEntry? RewardEntry { get; set; }
}
