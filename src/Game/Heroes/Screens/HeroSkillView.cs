/*
 * Writes one skill of a hero into its icon, texts and star rows. Refresh replaces everything on
 * each call, so the view can pass from one skill to another, and null empties it.
 */
using System.Globalization;

namespace Korvane.Game.Heroes;

/// <summary>One of a hero's three skills. The passive one has neither a value nor a share of his damage.</summary>
public class HeroSkillView : Component
{
    private const string CooldownFormat = "{0:0.##}s", ValueFormat = "{0:0.##}", MultiplierFormat = "{0:0.#}% Hero Damage", EmptyText = "-";

    public Picture? skillIconImage;
    public Label? skillNameText, descriptionText, cooldownText, valueText, heroDamageMultiplierText;
    public HeroSkillStarRow[] starRows = [];

    public void Refresh(HeroSkillData? skillData, int currentHeroStar)
    {
        skillNameText?.Text = skillData?.skillName ?? "";
        descriptionText?.Text = skillData?.description ?? "";
        skillIconImage?.Sprite = skillData?.icon ?? "";
        // Hidden without a skill or with an empty icon name.
        skillIconImage?.Visible = skillData is { icon.Length: > 0 };
        cooldownText?.Text = Write(skillData is { hasCooldown: true }, CooldownFormat, skillData?.cooldown);
        valueText?.Text = Write(skillData is { hasBaseDamageOrEffectValue: true }, ValueFormat, skillData?.baseDamageOrEffectValue);
        // The share is stored as a fraction: 0.5 is written as 50%. Without a skill the product is
        // null, which Write does not use.
        heroDamageMultiplierText?.Text = Write(skillData is { usesHeroDamageMultiplier: true }, MultiplierFormat, skillData?.heroDamageMultiplier * 100f);
        var upgrades = skillData?.starUpgrades ?? [];
        // Rows without an upgrade are switched off; upgrades beyond the last row are not shown.
        for (var i = 0; i < starRows.Length; i++)
        {
            starRows[i].Object.SetActive(i < upgrades.Count);
            if (i < upgrades.Count) starRows[i].Refresh(upgrades[i], currentHeroStar);
        }
    }

    /// <summary>
    /// The skill's flag decides, not the number: a cooldown of 0 with the flag set reads "0s",
    /// without it "-".
    /// </summary>
    private static string Write(bool has, string format, float? value) => has ? string.Format(CultureInfo.CurrentCulture, format, value) : EmptyText;
}
