namespace Korvane.Game.Scenes;

/// <summary>What makes the player's fighter strong besides his own stats, for scenes without the menu: items, perks and pets.</summary>
public static class OwnedSet
{
    public static void Build()
    {
        var owned = new SceneObject("Owned");
        owned.Add<ItemsBonusInGame>();
        owned.Add<TalentUpgradeInGame>();
        PetTemplates.Build();
    }
}
