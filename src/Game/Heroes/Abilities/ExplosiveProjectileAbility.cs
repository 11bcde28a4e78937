namespace Korvane.Game.Heroes;

/// <summary>Flies to a place and explodes there.</summary>
public class ExplosiveProjectileAbility() : HeroProjectileAbility(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float ExplosionRadius { get; init => field = Math.Max(0f, value); } = 2f;

    /// <summary>The place of the hero's target goes before a place that someone aimed at.</summary>
    public bool UseTargetPosition { get; init; } = true;

    /// <summary>How far away the place may be; 0 sets no limit.</summary>
    public float MaxTargetDistance { get; init => field = Math.Max(0f, value); } = 8f;

    protected override bool HasTarget(HeroAbilityContext context) =>
        FindPlace(context) is { } place
        && (MaxTargetDistance <= 0f || CombatDistanceUtility.IsWithin(context.OwnerTransform.Position, place, MaxTargetDistance));

    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config)
    {
        if (FindPlace(context) is { } place)
            Spawn(context, HeroProjectileSpawnRequest.ForExplodingTargetPosition(template, config, context.CombatController, place,
                DamageMultiplier, HeroDamageType.ActiveSkill, ExplosionRadius));
    }

    private Vector3? FindPlace(HeroAbilityContext context)
    {
        Vector3? ofTarget = context.HasCurrentTargetPosition ? context.CurrentTargetPosition : null;
        Vector3? aimedAt = context.HasTargetPosition ? context.TargetPosition : null;
        return UseTargetPosition ? ofTarget ?? aimedAt : aimedAt ?? ofTarget;
    }
}
