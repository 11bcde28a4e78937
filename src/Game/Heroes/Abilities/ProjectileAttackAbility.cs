/*
 * Sends one projectile at the current target, homing or straight as the config says.
 */
namespace Korvane.Game.Heroes;

/// <summary>One shot at the hero's target; others on its way are not hurt.</summary>
public class ProjectileAttackAbility() : HeroProjectileAbility(HeroAnimationType.RegularAttack)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;

    protected override bool AllowsHoming => true;

    /// <summary>
    /// Attack range matters only for the start; Launch does not ask again.
    /// </summary>
    protected override bool HasTarget(HeroAbilityContext context) => context.CombatController.IsTargetInAttackRange() && base.HasTarget(context);

    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config)
    {
        // The target may have been lost since CanUse, and then no shot leaves.
        if (context.FindValidTarget() is not { } target) return;
        var request = HeroProjectileSpawnRequest.ForTarget(template, config, context.CombatController, target, DamageMultiplier, HeroDamageType.RegularAttack);
        // A homing shot keeps its request as it is; any other is aimed from the spawn point.
        Spawn(context, config.Homing ? request : request.AimedFrom(context.ProjectileSpawnPoint.Position));
    }
}
