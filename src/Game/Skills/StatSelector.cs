namespace Korvane.Game.Skills;

/// <summary>The offer of three upgrade cards.</summary>
public class StatSelector : Component
{
    private static StatSelector? _instance;

    public static StatSelector? instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>Stops the fight and shows three new cards.</summary>
    public void LoadingPanel(bool isReroll) { }
}
