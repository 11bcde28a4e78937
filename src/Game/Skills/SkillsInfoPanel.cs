namespace Korvane.Game.Skills;

/// <summary>Explains one skill as it is now. Closes when the fight stops.</summary>
public class SkillsInfoPanel : Component
{
    private static SkillsInfoPanel? _instance;

    public required Animator anim;
    public required UiNode panelObje;
    public required Label title, description, attack, cooldown, count;

    private GameManager? _gm;
    private bool _isActive;

    public static SkillsInfoPanel? Instance => Scene.Cached(ref _instance);

    protected override void OnEnable()
    {
        if ((_gm = GameManager.Instance) is { } gm) gm.stopAction += CloseWhenStopped;
    }

    protected override void OnDisable()
    {
        if (_gm.Live() is { } gm) gm.stopAction -= CloseWhenStopped;
    }

    private void CloseWhenStopped()
    {
        if (_gm is { IsGameStopped: true }) ClosePanel();
    }

    public void LoadSkill(SkillType type, Vector2 position)
    {
        if (_isActive || GameManager.Instance?.statDB is not { } skills || (skills.GetOwnedSkill(type) ?? skills.GetSkill(type)) is not { } skill) return;
        _isActive = true;
        panelObje.PlaceBeside(position);
        title.Text = skill.nameSkill;
        description.Text = skill.descriptionSkill;
        var damage = SkillBehaviour.GetFinalSkillDamage(skill.GetStatValueByLevel(SkillUpgradeType.damage), skill.typeEffect);
        attack.Text = "Attack: " + SkillNumbers.WholeOr(damage, "0.0");
        cooldown.Text = "Cooldown: " + SkillNumbers.WholeOr(SkillNumbers.GetDisplayCooldown(skill.GetCurrentCoolDown()), "0.##");
        count.Text = "Count: " + skill.GetStatValueByLevel(SkillUpgradeType.skillCount).ToUnitString();
        anim.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    public void ClosePanel()
    {
        if (!_isActive) return;
        _isActive = false;
        anim.SetTrigger(AnimatorHashHolder.GoHash);
    }
}
