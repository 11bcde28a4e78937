namespace Korvane.Game.Scenes;

/// <summary>The collectibles, over the tabs.</summary>
public static class AlbumScreen
{
    public static void Build(UiNode pages, InGameUIMenuController menu) =>
        pages.Object.Add(new CollectiblesController { panel = ComingPage.Build(pages, "ALBUM", menu.CloseOverlay).Page });
}
