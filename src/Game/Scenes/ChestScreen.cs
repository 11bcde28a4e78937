/*
 * Builds the chest page and keeps it in the menu's chestPanel, closed through CloseOverlay.
 */
namespace Korvane.Game.Scenes;

/// <summary>The chests, over the tabs.</summary>
public static class ChestScreen
{
    public static void Build(UiNode pages, InGameUIMenuController menu) =>
        menu.chestPanel = ComingPage.Build(pages, "CHESTS", menu.CloseOverlay).Page;
}
