/*
 * Fills the skill panel with figures worked out at the moment it opens, so they do not change
 * while it is shown.
 */
namespace Korvane.Game.Skills;

/// <summary>Explains one skill as it is now.</summary>
public class SkillsInfoPanel : RunInfoPanel
{
    private static SkillsInfoPanel? _instance;

    public required Label attack, cooldown, count;

    public static SkillsInfoPanel? Instance => Scene.Cached(ref _instance);

    public void LoadSkill(SkillType type, Vector2 position)
    {
        // The owned copy comes first, as it carries the player's level; the general entry serves
        // skills not yet taken. If neither exists, nothing opens.
        if (!CanOpen || GameManager.Instance?.statDB is not { } skills || (skills.GetOwnedSkill(type) ?? skills.GetSkill(type)) is not { } skill) return;
        Open(position, skill.nameSkill, skill.descriptionSkill);
        // The level's damage after the element is counted in, as on the offer cards.
        var damage = SkillBehaviour.GetFinalSkillDamage(skill.GetStatValueByLevel(SkillUpgradeType.damage), skill.typeEffect);
        attack.Text = "Attack: " + SkillNumbers.WholeOr(damage, "0.0");
        cooldown.Text = "Cooldown: " + SkillNumbers.WholeOr(SkillNumbers.GetDisplayCooldown(skill.GetCurrentCoolDown()), "0.##");
        count.Text = "Count: " + skill.GetStatValueByLevel(SkillUpgradeType.skillCount).ToUnitString();
    }
}
