namespace Korvane.Game.Scenes;

/// <summary>The tab of the items.</summary>
public static class InventoryScreen
{
    public static ITabPanel Build(UiNode pages)
    {
        // Beside the page, not on it: the items count whatever the menu shows.
        var items = new SceneObject("Inventory");
        items.Add<DBManager>();
        items.Add<ItemsBonusInGame>();
        return ComingPage.Build(pages, "ITEMS");
    }
}
