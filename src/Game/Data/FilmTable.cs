namespace Korvane.Game.Data;

/// <summary>What a film gives. The weekly boost gives the same without one, and the first shop gems of a day are free for everybody.</summary>
public static class FilmTable
{
    /// <summary>As much as a run costs.</summary>
    public static readonly int Energy = EnergyTable.Runs[0].Energy;

    public const int ShopGems = 50;

    /// <summary>Of the larger draw; the smaller one brings a single card.</summary>
    public const int PetCards = 10;
}
