namespace Korvane.Game.Data;

/// <summary>
/// What a film gives, and how often it is offered. The weekly boost gives the same without one, and the first shop gems of a day are free for
/// everybody.
/// </summary>
public static class FilmTable
{
    /// <summary>As much as a run costs.</summary>
    public static readonly int Energy = EnergyTable.Runs[0].Energy;

    public const int ShopGems = 50;

    /// <summary>Of the larger draw; the smaller one brings a single card.</summary>
    public const int PetCards = 10;

    /// <summary>How often a run sells all three upgrade cards at once. Who has them at every level loses no fight.</summary>
    public const int ClaimsPerRun = 1;

    // How often a day offers each of the others. With more doubled runs, draws or tickets a player grows so strong that no boss stands up to him.
    public const int DoubledRunsPerDay = 3, ShopGemsPerDay = 3, EnergyPerDay = 5, PetDrawsPerDay = 1, TicketsPerDay = 1;
}
