namespace Korvane.Game.Publisher;

/// <summary>What the services ask of the platform under the game.</summary>
public static class OrvantaAndroid
{
    public static void openURLInWebView(string url) => WebPage.Open(url);
}
