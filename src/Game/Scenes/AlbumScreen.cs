/*
 * Builds the album page and gives one catalogue object to both the effects and the controller, so
 * the two work on the same collectibles.
 */
namespace Korvane.Game.Scenes;

/// <summary>The collectibles, over the tabs.</summary>
public static class AlbumScreen
{
    public static void Build(UiNode pages, InGameUIMenuController menu)
    {
        var catalogue = CollectibleTable.Create();
        pages.Object.Add(new CollectiblesInGameEffects { collectiblesSO = catalogue });
        pages.Object.Add(new CollectiblesController { collectiblesSO = catalogue, panel = ComingPage.Build(pages, "ALBUM", menu.CloseOverlay).Page, collectibleBtn = menu.collectibleButton?.Node });
    }
}
