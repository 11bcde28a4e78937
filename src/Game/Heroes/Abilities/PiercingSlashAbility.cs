/*
 * Sends one projectile with a width and a travel limit towards the target; HeroProjectileAbility
 * does the checks and calls Launch.
 */
namespace Korvane.Game.Heroes;

/// <summary>A wide wave that cuts through everyone on a short way.</summary>
public class PiercingSlashAbility() : HeroProjectileAbility(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float Width { get; init => field = Math.Max(0.01f, value); } = 1.5f;
    public float MaxTravelDistance { get; init => field = Math.Max(0f, value); } = 8f;

    /// <summary>
    /// Asks for no target of its own, so the wave also leaves when the target was lost after
    /// CanUse.
    /// </summary>
    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config) =>
        Spawn(context, HeroProjectileSpawnRequest.ForPiercingSlash(template, config, context.CombatController, GetDirection(context),
            DamageMultiplier, HeroDamageType.ActiveSkill, Width, MaxTravelDistance));
}
