namespace Korvane.Game.Skills;

/// <summary>The row of elemental upgrade cards over the fight.</summary>
public class ActiveUpgradeCardsVisualizer : Component
{
    private static ActiveUpgradeCardsVisualizer? _instance;

    public static ActiveUpgradeCardsVisualizer? Instance => Scene.Cached(ref _instance);

    public int CardCount => 0;

    public void PlayTrigger(ActiveUpgradesType type, float seconds) { }
    public void SetTriggered(ActiveUpgradesType type, bool on) { }
    public void ResetForNewRun() { }
}
