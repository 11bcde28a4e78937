namespace Korvane.Game.Scenes;

/// <summary>The tab of the items.</summary>
public static class InventoryScreen
{
    public static ITabPanel Build(UiNode pages) => ComingPage.Build(pages, "ITEMS");
}
