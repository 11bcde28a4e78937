using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>One choice before a run: what it costs and how much more it pays.</summary>
public class GameEnergySliderStop
{
    private const float SelectedScale = 1.5f, OtherScale = 0.75f;

    public Label? energyText, multiplierText;

    /// <summary>Paid when the run starts.</summary>
    public int energyAmount = 1;

    /// <summary>Of the run's rewards.</summary>
    public float multiplier = 1f;

    /// <summary>Balance from which on the start is offered.</summary>
    public int minEnergyNeed = 1;
    public UiNode[] activeObject = [], deactiveObject = [];
    public Colour regularColor = Kit.White, deactifColor = Kit.Soft;

    public int EnergyAmount => energyAmount;
    public float Multiplier => multiplier;
    public int MinEnergyNeed => minEnergyNeed;

    public void SetSelected(bool selected)
    {
        foreach (var node in activeObject) node.Visible = selected;
        foreach (var node in deactiveObject) node.Visible = !selected;
        var colour = selected ? regularColor : deactifColor;
        energyText?.Colour = colour;
        if (multiplierText is null) return;
        multiplierText.Colour = colour;
        multiplierText.TextSize = Ui.TextSize.Body * (selected ? SelectedScale : OtherScale);
    }

    public void RefreshText()
    {
        energyText?.Text = energyAmount.ToString(CultureInfo.InvariantCulture);
        multiplierText?.Text = string.Create(CultureInfo.InvariantCulture, $"x{multiplier}");
    }
}
