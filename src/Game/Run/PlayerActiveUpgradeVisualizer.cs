namespace Korvane.Game.Run;

/// <summary>Combat reports here that an elemental upgrade has just acted, so that its card lights up.</summary>
public class PlayerActiveUpgradeVisualizer : Component
{
    private static PlayerActiveUpgradeVisualizer? _instance;

    public static PlayerActiveUpgradeVisualizer? Instance => Scene.Cached(ref _instance);

    public void ActivateEffect(ActiveUpgradesType type, float timeToDeactiveIt)
    {
        ActiveUpgradeCardsVisualizer.Instance?.PlayTrigger(type, timeToDeactiveIt);
        ToastMessages.instance?.LoadToastActiveUpgrade(type, toastType.orange);
    }

    public void ActivateEffect(ActiveUpgradesType type, bool on) => ActiveUpgradeCardsVisualizer.Instance?.SetTriggered(type, on);
}
