/*
 * Fills five dropdowns with enum names and hands the chosen entries to the systems of the current
 * run. Start sets the options, and each Selected method reads its dropdown only when its button is
 * tapped. Upgrades, skills, talents and effects each go to a different system, and an effect also
 * takes a multiplier from the fifth dropdown.
 */
namespace Korvane.Game.Cheats;

/// <summary>What the test panel can multiply an item effect by.</summary>
public enum itemBonusAmouth { x1, x5, x10, x20, x50, x80, x90, x100 }

/// <summary>Adds any upgrade, skill, talent perk or item effect to the run that is on.</summary>
public class TestPanelControl : Component
{
    /// <summary>
    /// Must keep the order of itemBonusAmouth, because the dropdown gives a position and not the
    /// number: index 3 is x20 and yields 20.
    /// </summary>
    private static readonly int[] Amounts = [1, 5, 10, 20, 50, 80, 90, 100];

    /// <summary>Of the panel: "come" and "go".</summary>
    public Animator? animPanel;
    public required Dropdown dropdownActiveUpgrade, dropdownForSkills, dropdownForTalents, dropdownForItemSpecial, dropdownForItemSpecialValue;

    protected override void Start()
    {
        SetDropdownWithEnum<ActiveUpgradesType>(dropdownActiveUpgrade);
        SetDropdownWithEnum<SkillType>(dropdownForSkills);
        SetDropdownWithEnum<PrizeTalentType>(dropdownForTalents);
        SetDropdownWithEnum<ItemSpecialEffect>(dropdownForItemSpecial);
        SetDropdownWithEnum<itemBonusAmouth>(dropdownForItemSpecialValue);
    }

    /// <summary>
    /// The names are listed in value order and the Selected methods cast the chosen index back to
    /// the enum. That holds only for enums whose values run from 0 without gaps.
    /// </summary>
    public static void SetDropdownWithEnum<T>(Dropdown dropdown) where T : struct, Enum => dropdown.SetOptions(Enum.GetNames<T>());
    /// <summary>
    /// An index outside the table gives 0.
    /// </summary>
    public static int GetEnumValue(int index) => Amounts.ElementAtOrDefault(index);

    /// <summary>
    /// With no animator set, this and DeactivatePanel do nothing.
    /// </summary>
    public void ActivatePanel() => animPanel?.SetTrigger(AnimatorHashHolder.ComeHash);
    public void DeactivatePanel() => animPanel?.SetTrigger(AnimatorHashHolder.GoHash);

    public void SelectedActiveUpgrade()
    {
        // Stops when there is no game manager or no upgrade for the chosen type, before anything
        // is added.
        if (GameManager.Instance?.statDB.GetActiveUpgrade((ActiveUpgradesType)dropdownActiveUpgrade.Value) is not { } upgrade) return;
        upgrade.earnedRarities.Add(upgrade.GetStep(CardRarity.Common)); // worth nothing without a step
        ActiveSkillUpgradeSystem.Instance?.AddTestActiveUpgrade(upgrade);
    }

    /// <summary>
    /// Shares ActivateSkill with the cheat panel, so the skill bar is refreshed there.
    /// </summary>
    public void SelectedActiateSkills() => CheatBehaviour.ActivateSkill((SkillType)dropdownForSkills.Value);
    public void SelectedActiateTalent() => TalentUpgradeInGame.Instance?.AddTalentFromTest((PrizeTalentType)dropdownForTalents.Value);

    public void SelectedActiateItemBonuses() =>
        ItemsBonusInGame.Instance?.AddSpecialEffectForTest((ItemSpecialEffect)dropdownForItemSpecial.Value, GetEnumValue(dropdownForItemSpecialValue.Value));
}
