/*
 * Fills and completes the card that offers a punch skill. SetStat decides between a new skill and
 * an upgrade, lays the card out for it and must run before the card can be taken. Either way of
 * completing it ends in Gain, which gives the skill to the run and then refreshes the bar. Values
 * pass through the same display steps before they are written, so the card shows what items and
 * elements make of them.
 */
using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>Offers a new punch skill, or a better one of those the fighter has.</summary>
public class SkillsSelection : OfferCard
{
    /// <summary>
    /// The order matches numberTexts, which is filled by the same index.
    /// </summary>
    private static readonly SkillUpgradeType[] NewSkillRows = [SkillUpgradeType.damage, SkillUpgradeType.coolDown, SkillUpgradeType.skillCount];
    private StatDB.Skill? _skill;
    private StatDB.SkillUpgradeStatSaver? _cardUpgradeStat;
    /// <summary>
    /// Set on the first accepted tap, so that a second one during the delay cannot give the skill
    /// twice.
    /// </summary>
    private bool _isCompleting;

    /// <summary>Names the element.</summary>
    public required Label effectName;

    /// <summary>The light ground of what the card does.</summary>
    public required UiNode plate;

    /// <summary>The figures of a new skill, each under its own picture.</summary>
    public required UiNode numbers;
    public required Label[] numberTexts;

    public override int ClaimOrder => 1;

    public void SetStat(StatDB.Skill skill, int order)
    {
        _isCompleting = false;
        // The upgrade comes from the offered skill, but the level and values from the owned copy,
        // if there is one.
        _cardUpgradeStat = skill.selectedUpgradeStat;
        var owned = GameManager.Instance!.statDB.GetOwnedSkill(skill.typeSkill);
        _skill = owned ?? skill;
        var isNew = owned is null;
        var header = isNew ? "<color=green>New Skill:</color>\n" : "<color=green>Upgrade:</color>\n";
        // Written to the offered skill itself, not just to the card.
        if (isNew) skill.upgradeRarity = CardRarity.Common;
        // UpgradeValues reads _skill and _cardUpgradeStat, so both are set above.
        Show(isNew ? 0 : (int)skill.upgradeRarity, _skill.iconSkill, header + _skill.nameSkill, isNew ? _skill.descriptionSkill : "",
            isNew ? "" : UpgradeValues());
        // A new skill has no level yet, and its longer text takes that line. The first one shows above it when it is taken.
        textLevel.At(Dock.Top, 0f, isNew ? -75f : -424f);
        card.NameText.At(Dock.Top, 0f, isNew ? -469f : -507f);
        plate.At(Dock.Bottom, 0f, isNew ? 187f : 168f).Sized(plate.Size.X, isNew ? 314f : 276f);
        numbers.Visible = isNew;
        if (isNew) ShowNumbers();
        // After Show, which is given the rarity.
        if (isNew) card.RarityText.Text = "";
        card.IsNew = isNew;
        // An owned skill shows at least level 1.
        ShowLevel(isNew ? 0 : Math.Max(1, _skill.level));
        effectName.Text = skill.typeEffect switch { EffectType.fire => "FIRE", EffectType.ice => "ICE", EffectType.lightning => "LIGHTNING", _ => "" };
        effectName.Colour = skill.typeEffect switch { EffectType.fire => 0xFFB070, EffectType.ice => Kit.Blue, _ => Kit.Violet };
        FlyIn(order);
    }

    private void ShowNumbers()
    {
        card.Description.At(Dock.Bottom, 0f, 240f).Sized(TextWidth, 158f);
        for (var i = 0; i < NewSkillRows.Length; i++)
            numberTexts[i].Text = FormatSkillStatValue(NewSkillRows[i], GetDisplayStatValue(NewSkillRows[i], _skill!.GetStatValueByLevel(NewSkillRows[i])));
    }

    /// <summary>
    /// Gives the row's name and the step, as in "Count", then "2  &gt;  3" with the 3 highlighted.
    /// Empty when the offer has no upgrade.
    /// </summary>
    private string UpgradeValues()
    {
        if (_cardUpgradeStat is not { } upgrade) return "";
        var now = GetDisplayStatValue(upgrade.typeStat, _skill!.GetStatValueByLevel(upgrade.typeStat));
        var after = GetDisplayStatValue(upgrade.typeStat, _skill.GetStatEndValueByLevel(upgrade.typeStat, upgrade));
        return $"{RowName(upgrade.typeStat)}\n{FormatSkillStatValue(upgrade.typeStat, now)}  >  "
            + DescriptionHighlightOpenTag + FormatSkillStatValue(upgrade.typeStat, after) + DescriptionHighlightCloseTag;
    }

    private static string RowName(SkillUpgradeType type) =>
        type switch { SkillUpgradeType.damage => "Damage", SkillUpgradeType.coolDown => "Cooldown", _ => "Count" };

    /// <summary>
    /// Turns a stored value into the one shown: cooldown less what items take off, damage with its
    /// element, and counts rounded and never below 1.
    /// </summary>
    private float GetDisplayStatValue(SkillUpgradeType type, float value) => type switch
    {
        SkillUpgradeType.coolDown => SkillNumbers.GetDisplayCooldown(value),
        SkillUpgradeType.damage => SkillBehaviour.GetFinalSkillDamage(value, _skill!.typeEffect),
        _ => Math.Max(1f, MathF.Round(value)),
    };

    /// <summary>
    /// Counts are plain whole numbers. Others go through WholeOr, so 12.34 gives one decimal and 12
    /// none.
    /// </summary>
    public static string FormatSkillStatValue(SkillUpgradeType type, float value) => type switch
    {
        SkillUpgradeType.skillCount => Math.Max(1, (int)MathF.Round(value)).ToString(CultureInfo.CurrentCulture),
        _ => SkillNumbers.WholeOr(value, "0.0"),
    };

    public override void CompleteStat()
    {
        // The flag is tested first, so a repeated tap does not reach Accept. If Accept refuses,
        // the card can still be tapped again.
        if (_isCompleting || !Accept()) return;
        _isCompleting = true;
        ShowLevel(_skill!.level + 1);
        // The new level is seen for half a second before the selector closes and the skill is
        // given.
        Invoke("SkillTaken", () =>
        {
            StatSelector.instance?.CloseAtOnce();
            Gain();
        }, 0.5f);
    }

    /// <summary>
    /// Gives the skill at once, without the delay, and calls Answer in place of Accept. It does not
    /// close the selector itself.
    /// </summary>
    public override void CompleteStatFromRewarded()
    {
        if (_isCompleting) return;
        _isCompleting = true;
        Answer();
        ShowLevel(_skill!.level + 1);
        Gain();
    }

    private void Gain()
    {
        GameManager.Instance?.AddSkillToTheList(_skill!.typeSkill, _cardUpgradeStat);
        // Must follow the line above, so that the bar reads a list that already holds the skill.
        PlayerStatSkillUIControl.Instance?.GetSelectedSkills();
    }
}
