/*
 * Fills one line of the odds table with a name and two chances, now and at the next level. Both
 * setters and ShowCollectorKey end in SetProbabilityValues, which writes the two labels. Text and
 * visibility use the same rounding in Shown, so a chance that would print as 0% also counts as not
 * visible. Chances are percentages, so 12.5 means 12.5%.
 */
using System.Globalization;

namespace Korvane.Game.Loot;

/// <summary>One outcome of a chest with its chance now and at the next level.</summary>
public class ChestProbabilityCard : Component
{
    public readonly record struct RarityColor(CollectiblesRarity rarity, Colour color);

    public Picture? backgroundImage, arrow;
    public Label? rarityNameText, currentProbabilityText, nextProbabilityText;
    public RarityColor[] rarityColors = [];

    public bool Visible
    {
        get => Object.ActiveSelf;
        set => Object.SetActive(value);
    }

    /// <param name="displayName">Empty takes the name of the rarity.</param>
    public void SetChestProbabilityCard(CardRarity rarity, float currentChance, float nextChance, string displayName = "", bool applyRarityColor = true) =>
        SetChestProbabilityCard(rarity is >= CardRarity.Uncommon and <= CardRarity.Legendary ? (CollectiblesRarity)rarity : CollectiblesRarity.Common,
            currentChance, nextChance, displayName.Length > 0 ? displayName : rarity.ToString(), applyRarityColor);

    /// <summary>
    /// An empty name falls back to the enum's own name. Labels that are not set are skipped.
    /// </summary>
    public void SetChestProbabilityCard(CollectiblesRarity rarity, float currentChance, float nextChance, string displayName = "", bool applyRarityColor = true)
    {
        rarityNameText?.Text = displayName.Length > 0 ? displayName : rarity.ToString();
        SetProbabilityValues(currentChance, nextChance);
    }

    public void SetProbabilityValues(float currentChance, float nextChance)
    {
        currentProbabilityText?.Text = FormatProbability(currentChance);
        nextProbabilityText?.Text = FormatProbability(nextChance);
    }

    /// <summary>The chance that such a chest holds a key for a collector chest.</summary>
    public void ShowCollectorKey(ChestPanelHandler chests, ChestTypes kind)
    {
        var (now, next) = (chests.GetCurrentCollectibleKeyChanceFromRegularChest(kind), chests.GetNextCollectibleKeyChanceFromRegularChest(kind));
        // The card stays visible if either level has a visible chance, so a key that only becomes
        // possible at the next level is already announced.
        Visible = kind is ChestTypes.wood or ChestTypes.skull && ChestPanelHandler.CanDropCollectibleKeyFromRegularChest()
            && (HasVisibleChance(now) || HasVisibleChance(next));
        rarityNameText?.Text = "Collector Key";
        SetProbabilityValues(now, next);
    }

    public bool TryGetRarityColor(CollectiblesRarity rarity, out Colour color)
    {
        var found = Array.Find(rarityColors, c => c.rarity == rarity);
        color = found.color;
        // Find returns a default entry when nothing matches, and its rarity could pass for a real
        // one, so a separate search decides whether the colour counts.
        return Array.Exists(rarityColors, c => c.rarity == rarity);
    }

    /// <summary>What a chance is shown as: one decimal at most, ties to the even one.</summary>
    private static float Shown(float chance) => MathF.Round(chance * 10f) / 10f + 0f; // never "-0"

    /// <summary>
    /// 12.34 becomes 12.3% and 5 becomes 5%; the decimal sign follows the current culture.
    /// </summary>
    public static string FormatProbability(float value) => Shown(value).ToString("0.#", CultureInfo.CurrentCulture) + "%";

    /// <summary>
    /// A chance of 0.04 rounds to 0 and is hidden, while 0.06 rounds to 0.1 and is shown. Negative
    /// chances count as zero.
    /// </summary>
    public static bool HasVisibleChance(float chance) => Shown(Math.Max(0f, chance)) > 0f;
}
