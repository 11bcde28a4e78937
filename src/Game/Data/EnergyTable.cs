namespace Korvane.Game.Data;

/// <summary>
/// What a run may cost, and what each price multiplies its rewards by. Energy grows back while one plays, so most can often pay the most:
/// it has to tempt, and yet to leave them a fight.
/// </summary>
public static class EnergyTable
{
    public static readonly (int Energy, float Multiplier)[] Runs = [(5, 1f), (10, 1.1f), (15, 1.2f), (20, 1.3f), (25, 1.5f)];

    /// <summary>What runs must have cost until the piggy bank is full.</summary>
    public const int ToFillPiggyBank = 100;
}
