namespace Korvane.Game.Heroes;

/// <summary>The roster of the heroes.</summary>
public class HeroCardsHolder : Component
{
    public HeroDatabaseSO? heroDatabase;
}
