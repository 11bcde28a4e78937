/*
 * On impact the damage is worked out and handed, with the saved target position, to a runtime
 * object that waits and strikes. The target may walk out of the marked place meanwhile.
 */
namespace Korvane.Game.Heroes;

/// <summary>Marks the place where the target stood and strikes it a moment later, as hard as the hero could at the start.</summary>
public class DelayedAreaDamageAbility() : HeroAbilityBase(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float Radius { get; init => field = Math.Max(0f, value); } = 3f;
    public float Delay { get; init => field = Math.Max(0f, value); } = 1f;
    public HeroEffectTemplate? WarningVfxTemplate { get; init; }
    public HeroEffectTemplate? ImpactVfxTemplate { get; init; }

    public override bool CanUse(HeroAbilityContext context) =>
        base.CanUse(context) && context.HasCurrentTargetPosition && context.FindValidTarget() is not null;

    public override void OnImpact(HeroAbilityContext context)
    {
        if (!context.HasCurrentTargetPosition) return;
        // Taken as a finished number now, so later changes to the hero's stats do not alter the
        // strike.
        var damage = HeroDamageService.CalculateHeroDamage(context.CombatController, DamageMultiplier);
        // The runtime gets a scene object of its own instead of being added to the hero, so it
        // does not hang on the hero's object.
        new SceneObject("Hero Delayed Area Runtime").Add<HeroDelayedAreaRuntime>()
            .Initialize(context.CombatController, context.CurrentTargetPosition, damage, Delay, Radius, WarningVfxTemplate, ImpactVfxTemplate);
    }
}
