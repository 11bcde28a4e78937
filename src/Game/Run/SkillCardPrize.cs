namespace Korvane.Game.Run;

/// <summary>A skill card lying in the arena. Collected, it offers an upgrade of its skill.</summary>
public class SkillCardPrize : Component
{
    public void SetCard(int rarity) { }
    public void CollectCard() { }
}
