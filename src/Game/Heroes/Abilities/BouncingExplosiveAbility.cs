/*
 * Launch packs the hop settings, the blast radius and the direction at launch into one request for
 * Spawn; the hops themselves are carried out by the projectile.
 */
namespace Korvane.Game.Heroes;

/// <summary>A bomb that hops on and explodes at the end of each hop.</summary>
public class BouncingExplosiveAbility() : HeroProjectileAbility(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float ExplosionRadius { get; init => field = Math.Max(0f, value); } = 2f;

    /// <summary>Hops, and so explosions.</summary>
    public int BounceCount { get; init => field = Math.Max(1, value); } = 3;
    public float BounceDistance { get; init => field = Math.Max(0f, value); } = 2f;
    /// <summary>
    /// A written 0 becomes 0.01, and BounceCount is raised to at least 1, so a request carries at
    /// least one hop that takes some time.
    /// </summary>
    public float BounceDuration { get; init => field = Math.Max(0.01f, value); } = 0.35f;

    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config) =>
        Spawn(context, HeroProjectileSpawnRequest.ForBouncingExplosive(template, config, context.CombatController, GetDirection(context),
            DamageMultiplier, HeroDamageType.ActiveSkill, ExplosionRadius, BounceCount, BounceDistance, BounceDuration));
}
