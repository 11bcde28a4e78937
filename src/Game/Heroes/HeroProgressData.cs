namespace Korvane.Game.Heroes;

/// <summary>What the player has reached with one hero, as the save keeps it.</summary>
public class HeroProgressData
{
    public string heroID = "";
    public bool isUnlocked;
    public int currentShardAmount;
    public int currentLevel = 1;
    public int currentTier;
    public int currentStar;

    public HeroProgressData() { }
    public HeroProgressData(string heroID) => this.heroID = heroID;
}
