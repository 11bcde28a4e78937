/*
 * Opens the info panel for an owned upgrade, with the marked part of its description replaced by
 * the value earned so far.
 */
using System.Text.RegularExpressions;

namespace Korvane.Game.Skills;

/// <summary>Explains one elemental upgrade of the run.</summary>
public partial class ActiveUpgradeInfoPanel : RunInfoPanel
{
    private static ActiveUpgradeInfoPanel? _instance;

    public static ActiveUpgradeInfoPanel? Instance => Scene.Cached(ref _instance);

    public void LoadActiveUpgradeCard(ActiveUpgradesType type, Vector2 position)
    {
        if (!CanOpen || GameManager.Instance is not { } gm) return;
        if (gm.statDB.ownedActiveUpgrades.Find(u => u.typeUpgrade == type) is not { } upgrade) return;
        Open(position, upgrade.name, ReplaceValueBetweenDollarSigns(upgrade.description, upgrade.GetAllEarnedValues().ToUnitString() + Suffix(type)));
    }

    public static string Suffix(ActiveUpgradesType type) => ActiveUpgradeSelection.Suffix(type);

    /// <summary>
    /// With the value 20%, "Burns $x$ longer" reads "Burns +20% longer", the number in green. The
    /// lambda keeps a dollar sign in the value from being read as a group reference.
    /// </summary>
    public static string ReplaceValueBetweenDollarSigns(string text, string value) =>
        BetweenDollarSigns().Replace(text, _ => $"<color=green>+{value}</color>");

    /// <summary>
    /// The lazy match ends at the nearest dollar sign, so two marked parts are replaced separately.
    /// </summary>
    [GeneratedRegex(@"\$(.*?)\$")]
    internal static partial Regex BetweenDollarSigns();
}
