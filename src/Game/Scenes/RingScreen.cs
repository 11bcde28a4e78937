namespace Korvane.Game.Scenes;

/// <summary>The tab of the ring upgrades.</summary>
public static class RingScreen
{
    public static ITabPanel Build(UiNode pages) => ComingPage.Build(pages, "RING");
}
