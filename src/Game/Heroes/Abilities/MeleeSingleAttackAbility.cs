/*
 * Hurts the hero's current target once, after CanUse has found it valid and in attack range.
 */
namespace Korvane.Game.Heroes;

/// <summary>One blow at the hero's target.</summary>
public class MeleeSingleAttackAbility() : HeroAbilityBase(HeroAnimationType.RegularAttack)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;

    public override bool CanUse(HeroAbilityContext context) =>
        base.CanUse(context) && context.CombatController.IsTargetInAttackRange() && context.FindValidTarget() is not null;

    /// <summary>
    /// The range is not checked again, so a target that stepped back is still hit; with none left,
    /// nothing happens.
    /// </summary>
    public override void OnImpact(HeroAbilityContext context)
    {
        if (context.FindValidTarget() is { } target)
            HeroDamageService.ApplyHeroDamage(context.CombatController, target, DamageMultiplier, HeroDamageType.RegularAttack);
    }
}
