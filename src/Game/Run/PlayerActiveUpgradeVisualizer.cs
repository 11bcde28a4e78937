namespace Korvane.Game.Run;

/// <summary>Combat reports here that an elemental upgrade has just acted, so that its card lights up.</summary>
public class PlayerActiveUpgradeVisualizer : Component
{
    private static PlayerActiveUpgradeVisualizer? _instance;

    public static PlayerActiveUpgradeVisualizer? Instance => Scene.Cached(ref _instance);

    public void ActivateEffect(ActiveUpgradesType type, float timeToDeactiveIt) { }
    public void ActivateEffect(ActiveUpgradesType type, bool on) { }
}
