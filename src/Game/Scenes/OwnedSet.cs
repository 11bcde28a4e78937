namespace Korvane.Game.Scenes;

/// <summary>What makes the player's fighter strong besides his own stats, for scenes without the menu: items, perks, collectibles, the ring and the pets' cards.</summary>
public static class OwnedSet
{
    public static void Build()
    {
        var owned = new SceneObject("Owned");
        owned.Add<ItemsBonusInGame>();
        owned.Add<TalentUpgradeInGame>();
        owned.Add(new CollectiblesInGameEffects { collectiblesSO = CollectibleTable.Create() });
        owned.Add<PetIngameStatController>();
        // Their pages know what is owned. Nobody opens them here.
        var pages = Kit.Canvas("Owned pages").Group("Pages");
        PetScreen.Build(pages);
        pages.Visible = false;
    }
}
