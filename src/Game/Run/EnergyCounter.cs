using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>Shows the energy above the menu.</summary>
public class EnergyCounter : Component
{
    public required Label text;

    /// <summary>Energy flies here while the counter is shown; else it is added at once.</summary>
    public UiNode? icon;

    private EnergyHandler? _energy;

    protected override void OnEnable()
    {
        if (CurrenciesHandler.GetInstance() is { } currencies) currencies.energyIconTarget = icon;
        if ((_energy = EnergyHandler.GetInstance()) is not { } energy) return;
        energy.OnEnergyChange += Write;
        Write();
    }

    protected override void OnDisable()
    {
        if (_energy is { } energy) energy.OnEnergyChange -= Write;
        if (CurrenciesHandler.GetInstance() is { } currencies && currencies.energyIconTarget == icon) currencies.energyIconTarget = null;
    }

    private void Write() => text.Text = string.Create(CultureInfo.InvariantCulture, $"{_energy!.Energy}/{EnergyHandler.MaxEnergy}");
}
