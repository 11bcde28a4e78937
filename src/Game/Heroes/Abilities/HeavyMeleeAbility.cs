/*
 * CanUse and OnImpact both go through FindTarget, so the target is checked again when the blow
 * lands, and one that has died or left the range by then takes no damage.
 */
namespace Korvane.Game.Heroes;

/// <summary>One mighty blow at the hero's target. Its range counts from middle to middle.</summary>
public class HeavyMeleeAbility() : HeroAbilityBase(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 3f;
    public float MaxRange { get; init => field = Math.Max(0f, value); } = 2.5f;

    public override bool CanUse(HeroAbilityContext context) => base.CanUse(context) && FindTarget(context) is not null;

    public override void OnImpact(HeroAbilityContext context)
    {
        if (FindTarget(context) is { } target)
            HeroDamageService.ApplyHeroDamage(context.CombatController, target, DamageMultiplier, HeroDamageType.ActiveSkill);
    }

    /// <summary>
    /// Measures to where the target is now, not to the saved position; a MaxRange of 0 does not
    /// lift the limit here.
    /// </summary>
    private ICombatUnit? FindTarget(HeroAbilityContext context) =>
        context.FindValidTarget() is { } target
        && CombatDistanceUtility.IsWithin(context.OwnerTransform.Position, target.Transform.Position, MaxRange) ? target : null;
}
