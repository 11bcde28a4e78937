namespace Korvane.Game.Scenes;

/// <summary>What makes the player's fighter strong besides his own stats: items, perks and pets.</summary>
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
