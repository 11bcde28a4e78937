namespace Korvane.Game.Data;

/// <summary>What a run may cost, and what each price multiplies its rewards by.</summary>
public static class EnergyTable
{
    public static readonly (int Energy, float Multiplier)[] Runs = [(5, 1f), (10, 2f), (15, 3f), (20, 4f), (25, 5f)];
}
