/*
 * Keeps the energy balance, which starts at 30, stores it through the save manager it is
 * registered with while enabled, and tells listeners when energy is added.
 */
namespace Korvane.Game.Meta;

/// <summary>The energy that runs cost and boss fights pay.</summary>
public class EnergyHandler : Component, ISaveable
{
    public const int MaxEnergy = 30;

    private static EnergyHandler? _instance;

    public event Action? OnEnergyChange;

    public int Energy { get; private set; } = MaxEnergy;

    public static EnergyHandler? GetInstance() => Scene.Cached(ref _instance);

    protected override void OnEnable() => SaveManager.Instance?.Register(this);
    protected override void OnDisable() => SaveManager.Instance?.Unregister(this);

    /// <summary>
    /// A save without the flag counts as a full balance, so that its 0 is not taken for an empty
    /// one.
    /// </summary>
    public void OnLoad(SaveData data) => Energy = data.isEnergySetted ? Math.Max(0, data.energy) : MaxEnergy;

    public void OnSave(SaveData data)
    {
        data.energy = Energy;
        data.isEnergySetted = true;
    }

    /// <summary>Runs are free until energy grows back with time.</summary>
    public bool UseEnergy(int amount) => true;

    public void AddEnergy(int amount)
    {
        // A negative amount adds nothing, and MaxEnergy does not cap the sum: 30 plus 5 gives 35.
        Energy += Math.Max(0, amount);
        SaveManager.Instance?.RequestSaveAfterMutation();
        OnEnergyChange?.Invoke();
    }
}
