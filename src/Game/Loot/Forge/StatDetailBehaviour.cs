/*
 * Writes one stat of a piece into a label and, for a new piece, adds the coloured difference to
 * the other one and shows the matching arrow.
 */
namespace Korvane.Game.Loot.Forge;

/// <summary>One stat of a piece, and beside it what another piece would change.</summary>
public class StatDetailBehaviour : Component
{
    public StatType statType;
    public required Label valueText;
    public UiNode? upArrow, downArrow;

    public void SetStat(SlotItem item, bool isNew, SlotItem? other)
    {
        if (item.GetStat(statType) is not { } own) return;
        // Zero hides both arrows, and also stands for nothing to compare with.
        var difference = isNew && other?.GetStat(statType) is { } its ? own.StatValue - its.StatValue : 0.0;
        upArrow?.Visible = difference > 0.0;
        downArrow?.Visible = difference < 0.0;
        var suffix = difference switch { > 0.0 => $"<color=green>+{difference}", < 0.0 => $"<color=red>-{-difference}", _ => "" };
        valueText.Text = $"{own.StatValue} {suffix}";
    }
}
