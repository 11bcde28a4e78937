namespace Korvane.Game.Meta;

/// <summary>Chooses the energy of the next run, and with it the multiplier of its rewards.</summary>
public class GameEnergyController : Component
{
    private static GameEnergyController? _instance;

    public static GameEnergyController? Instance => Scene.Cached(ref _instance);

    public float CurrentMultiplier { get; set; } = 1f;

    public void RefreshForSoftRestart() { }
}
