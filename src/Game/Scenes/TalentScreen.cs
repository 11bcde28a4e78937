namespace Korvane.Game.Scenes;

/// <summary>The tab of the talents.</summary>
public static class TalentScreen
{
    public static ITabPanel Build(UiNode pages) => ComingPage.Build(pages, "TALENTS");
}
