namespace Korvane.Game.Heroes;

/// <summary>A fan of shots; each strikes the first enemy on its way.</summary>
public class SpreadProjectileAttackAbility() : HeroProjectileAbility(HeroAnimationType.RegularAttack)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public int ProjectileCount { get; init => field = Math.Max(1, value); } = 5;

    /// <summary>Degrees from the first to the last.</summary>
    public float SpreadAngle { get; init => field = Math.Max(0f, value); } = 20f;

    protected override bool HasTarget(HeroAbilityContext context) => context.CombatController.IsTargetInAttackRange() && base.HasTarget(context);

    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config)
    {
        if (context.FindValidTarget() is not { } target) return;
        // At where the target is now: a regular attack does not miss a walking enemy.
        var centre = context.Aim(target.Transform.Position - context.ProjectileSpawnPoint.Position);
        for (var i = 0; i < ProjectileCount; i++)
            Spawn(context, HeroProjectileSpawnRequest.ForStraightDirection(template, config, context.CombatController,
                Fan(centre, i, ProjectileCount, SpreadAngle), DamageMultiplier, HeroDamageType.RegularAttack));
    }
}
