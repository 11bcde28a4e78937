/*
 * Launch packs these settings into a boomerang request and hands it to Spawn; the direction is
 * fixed there, while the flight itself is left to the projectile.
 */
namespace Korvane.Game.Heroes;

/// <summary>Flies out, turns, and comes back to the hero's hand.</summary>
public class BoomerangProjectileAbility() : HeroProjectileAbility(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float TravelDistance { get; init => field = Math.Max(0f, value); } = 5f;
    /// <summary>
    /// A written 0 or negative value becomes 0.01, so the multiplier can neither stop nor reverse
    /// the way back.
    /// </summary>
    public float ReturnSpeedMultiplier { get; init => field = Math.Max(0.01f, value); } = 1f;
    public bool DamageOnReturn { get; init; } = true;

    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config) =>
        Spawn(context, HeroProjectileSpawnRequest.ForBoomerang(template, config, context.CombatController, GetDirection(context),
            DamageMultiplier, HeroDamageType.ActiveSkill, TravelDistance, ReturnSpeedMultiplier, DamageOnReturn));
}
