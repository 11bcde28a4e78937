namespace Korvane.Game.Heroes;

/// <summary>One star of a hero, put together of a piece for each tier.</summary>
public class HeroCardStar : Component
{
    public UiNode[] tierPieces = [];

    public int PieceCount => tierPieces.Length;

    public void Refresh(int activePieceCount)
    {
        for (var i = 0; i < tierPieces.Length; i++) tierPieces[i].Visible = i < activePieceCount;
    }

    /// <summary>Whole stars below the hero's own, his tiers on it, and nothing above.</summary>
    public static void Refresh(HeroCardStar[] stars, int star, int tier)
    {
        for (var i = 0; i < stars.Length; i++) stars[i].Refresh(i < star ? stars[i].PieceCount : i == star ? tier : 0);
    }
}
