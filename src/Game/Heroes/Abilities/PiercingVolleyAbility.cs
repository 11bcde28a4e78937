/*
 * Sends all its projectiles at once from a single Launch, after the checks of
 * HeroProjectileAbility. They share one centre direction, and Fan turns each away from it.
 */
namespace Korvane.Game.Heroes;

/// <summary>A fan of shots that pass through several enemies each.</summary>
public class PiercingVolleyAbility() : HeroProjectileAbility(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public int ProjectileCount { get; init => field = Math.Max(1, value); } = 5;

    /// <summary>Degrees from the first to the last.</summary>
    public float SpreadAngle { get; init => field = Math.Max(0f, value); } = 15f;
    public int MaxPenetrations { get; init => field = Math.Max(1, value); } = 3;

    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config)
    {
        var centre = GetDirection(context);
        // With 5 shots over 15 degrees the step is 3.75, so they leave at -7.5, -3.75, 0, 3.75 and
        // 7.5 degrees. A single shot goes straight along the centre.
        for (var i = 0; i < ProjectileCount; i++)
            Spawn(context, HeroProjectileSpawnRequest.ForPiercingDirection(template, config, context.CombatController,
                Fan(centre, i, ProjectileCount, SpreadAngle), DamageMultiplier, HeroDamageType.ActiveSkill, MaxPenetrations));
    }
}
