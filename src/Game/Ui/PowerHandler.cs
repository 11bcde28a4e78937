/*
 * Passes a call of either public method on to whoever listens to OnPowerChanged, and does nothing
 * while nobody listens.
 */
namespace Korvane.Game.Ui;

/// <summary>One number for how strong the player is.</summary>
public class PowerHandler : Component
{
    private static PowerHandler? _instance;

    public event Action? OnPowerChanged;

    public static PowerHandler? Instance => Scene.Cached(ref _instance);

    public float Power { get; private set; }

    public void SyncTotalPower() => OnPowerChanged?.Invoke();
    public void RefreshTotalPowerWithChange() => SyncTotalPower();
}
