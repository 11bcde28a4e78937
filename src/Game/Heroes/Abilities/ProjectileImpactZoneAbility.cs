/*
 * Throws a projectile at the target's position and acts where it comes down. Launch works out both
 * damages beforehand, and the impact callback carries them to Burst, so later changes to the
 * hero's stats do not count. Burst strikes the enemies around and then sets up a
 * HeroDamageZoneRuntime on a scene object of its own, which runs on without this ability.
 */
namespace Korvane.Game.Heroes;

/// <summary>Bursts where the target stood and leaves a zone that goes on hurting. Both hurt as much as the hero could when he threw.</summary>
public class ProjectileImpactZoneAbility() : HeroProjectileAbility(HeroAnimationType.ActiveSkill)
{
    public float ImpactDamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float ExplosionRadius { get; init => field = Math.Max(0f, value); } = 2f;
    public float ZoneDuration { get; init => field = Math.Max(0f, value); } = 3f;
    public float ZoneTickInterval { get; init => field = Math.Max(0.01f, value); } = 0.5f;
    public float ZoneDamageMultiplierPerTick { get; init => field = Math.Max(0f, value); } = 0.25f;
    public float ZoneRadius { get; init => field = Math.Max(0f, value); } = 2f;

    protected override bool HasTarget(HeroAbilityContext context) => context.HasCurrentTargetPosition && base.HasTarget(context);

    protected override void Launch(HeroAbilityContext context, HeroProjectileTemplate template, HeroProjectileConfig config)
    {
        // Only the position is needed by now, so the throw also goes ahead when the target itself
        // is gone.
        if (!context.HasCurrentTargetPosition) return;
        var source = context.CombatController;
        var impactDamage = HeroDamageService.CalculateHeroDamage(source, ImpactDamageMultiplier);
        var zoneDamage = HeroDamageService.CalculateHeroDamage(source, ZoneDamageMultiplierPerTick);
        // The 0 sits where other requests take their damage multiplier; the harm is left to Burst.
        Spawn(context, HeroProjectileSpawnRequest.ForTargetPosition(template, config, source, context.CurrentTargetPosition, 0f,
            HeroDamageType.ActiveSkill) with
        {
            ImpactCallback = impact => Burst(source, impact.Position, impactDamage, zoneDamage),
        });
    }

    /// <summary>
    /// The zone also ticks at its time 0, so an enemy who stays takes the burst and then every
    /// tick: by default 1 + 7 * 0.25, or 2.75 times in all.
    /// </summary>
    private void Burst(ICombatUnit source, Vector3 place, float impactDamage, float zoneDamage)
    {
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(place, ExplosionRadius))
            HeroDamageService.ApplySnapshotDamage(source, enemy, impactDamage, HeroDamageType.ActiveSkill);
        // A zone without duration would still tick once, so none is made.
        if (ZoneDuration > 0f && ZoneRadius > 0f)
            new SceneObject("Hero Damage Zone Runtime").Add<HeroDamageZoneRuntime>()
                .Initialize(source, place, zoneDamage, ZoneDuration, ZoneTickInterval, ZoneRadius);
    }
}
