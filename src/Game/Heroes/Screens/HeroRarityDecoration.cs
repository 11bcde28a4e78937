/*
 * Shows the nodes of one rarity and hides those of the others, by comparing the trimmed,
 * upper-cased rarity name with SR, SSR and UR. A null or different name hides all three sets.
 */
namespace Korvane.Game.Heroes;

/// <summary>What a card or a page shows for one rarity only.</summary>
public sealed record HeroRarityDecoration(UiNode[] srRarityObjects, UiNode[] ssrRarityObjects, UiNode[] urRarityObjects)
{
    /// <summary>
    /// Its empty arrays make Show do nothing.
    /// </summary>
    public static HeroRarityDecoration None { get; } = new([], [], []);

    public void Show(Rarity? rarity)
    {
        var name = (rarity?.rarityName ?? "").Trim().ToUpperInvariant();
        Switch(srRarityObjects, name == "SR");
        Switch(ssrRarityObjects, name == "SSR");
        Switch(urRarityObjects, name == "UR");
    }

    private static void Switch(UiNode[] objects, bool isOn)
    {
        foreach (var node in objects) node.Visible = isOn;
    }
}
