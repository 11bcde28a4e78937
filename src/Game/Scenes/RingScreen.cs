/*
 * Puts the ring upgrade controller on an object of its own, apart from the page, and returns the
 * tab's page.
 */
namespace Korvane.Game.Scenes;

/// <summary>The tab of the ring upgrades.</summary>
public static class RingScreen
{
    public static ITabPanel Build(UiNode pages)
    {
        new SceneObject("RingUpgrades").Add(new RingUpgradeController { ringUpgradeSO = RingTable.Create() });
        return ComingPage.Build(pages, "RING");
    }
}
