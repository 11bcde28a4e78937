using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>Shows the energy above the menu.</summary>
public class EnergyCounter : Component
{
    public required Label text;

    private EnergyHandler? _energy;

    protected override void OnEnable()
    {
        if ((_energy = EnergyHandler.GetInstance()) is not { } energy) return;
        energy.OnEnergyChange += Write;
        Write();
    }

    protected override void OnDisable()
    {
        if (_energy is { } energy) energy.OnEnergyChange -= Write;
    }

    private void Write() => text.Text = string.Create(CultureInfo.InvariantCulture, $"{_energy!.Energy}/{EnergyHandler.MaxEnergy}");
}
