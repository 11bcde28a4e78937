/*
 * Describes a shot as a value that a shooter fills and HeroProjectile reads throughout the flight.
 * ForTarget, ForTargetPosition and ForDirection set aim and damage, and the other makers build on
 * them with changed copies that add a MovementMode and its numbers. Initialize stores the request,
 * Update chooses the flight by its mode, and the hit code takes radius, damage and callback from
 * it. What a maker leaves out stays zero, false or null.
 */
namespace Korvane.Game.Heroes;

/// <summary>
/// Boomerang, Chain and BouncingExplosive have update methods of their own in HeroProjectile; the
/// others share UpdateStraightFlight and differ in whom they hit and how they arrive. Default is
/// the zero value, so a maker that names no mode gets it.
/// </summary>
public enum HeroProjectileMovementMode { Default, StraightTrajectory, Boomerang, ExplodeOnArrival, PiercingTrajectory, BouncingExplosive, Chain }

/// <summary>What a projectile met. An arrival at a point has no target.</summary>
public readonly record struct HeroProjectileImpactContext(ICombatUnit Source, ICombatUnit? Target, Vector3 Position);

/// <summary>One shot. The makers below each describe one kind of it; what a kind does not need stays empty.</summary>
public readonly record struct HeroProjectileSpawnRequest(HeroProjectileTemplate? ProjectileTemplate, HeroProjectileConfig? Config, ICombatUnit Source)
{
    /// <summary>
    /// Outside a chain, the flight ends once a target that was set is no longer valid.
    /// </summary>
    public ICombatUnit? Target { get; init; }
    /// <summary>
    /// Needed because a zero TargetPosition is also a real place.
    /// </summary>
    public bool HasTargetPosition { get; init; }
    public Vector3 TargetPosition { get; init; }

    /// <summary>Of any length.</summary>
    public Vector3 Direction { get; init; }

    public float DamageMultiplier { get; init; }

    /// <summary>Given by shooters that have no stats, in place of the multiplier.</summary>
    public float BaseDamage { get; init; }
    /// <summary>
    /// A flag of its own, so that a BaseDamage of 0 still means 0 and does not fall back to the
    /// multiplier.
    /// </summary>
    public bool UseBaseDamage { get; init; }
    public HeroDamageType DamageType { get; init; }
    public bool HitFirstEnemyOnTrajectory { get; init; }
    public HeroProjectileMovementMode MovementMode { get; init; }

    // Boomerang
    public float TravelDistance { get; init; }
    public float ReturnSpeedMultiplier { get; init; }
    public bool DamageOnReturn { get; init; }

    /// <summary>
    /// At 0 or less an explosion is announced but hurts nobody.
    /// </summary>
    public float ExplosionRadius { get; init; }

    /// <summary>Enemies that a piercing shot strikes; 0 sets no limit.</summary>
    public int MaxPenetrations { get; init; }
    public float HitRadiusOverride { get; init; }
    /// <summary>
    /// Replaces HitRadius for enemies met along the way, with their body radius still added.
    /// Arrival at a place keeps to HitRadius.
    /// </summary>
    public bool UseHitRadiusOverride { get; init; }

    /// <summary>0 sets no limit.</summary>
    public float MaxTravelDistance { get; init; }

    // Hopping bomb
    public int BounceCount { get; init; }
    public float BounceDistance { get; init; }
    public float BounceDuration { get; init; }

    /// <summary>Hits of a chain in all.</summary>
    public int ChainBounceCount { get; init; }
    public float ChainBounceSearchRadius { get; init; }
    public float ChainTravelSpeed { get; init; }
    public bool ChainReturnToOwner { get; init; }
    public bool ChainAllowSameTarget { get; init; }

    /// <summary>
    /// Called after the damage of a strike, or without a target on arrival. None of the makers sets
    /// it, so it has to be added to what they return.
    /// </summary>
    public Action<HeroProjectileImpactContext>? ImpactCallback { get; init; }

    /// <summary>
    /// Without a target no place is set either, and a homing config then ends the flight at its
    /// first update.
    /// </summary>
    public static HeroProjectileSpawnRequest ForTarget(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        ICombatUnit? target, float damageMultiplier, HeroDamageType damageType) => new(template, config, source)
    {
        Target = target, HasTargetPosition = target is not null, TargetPosition = target?.Transform.Position ?? default,
        DamageMultiplier = damageMultiplier, DamageType = damageType,
    };

    /// <summary>
    /// The multiplier of 0 is not read, since UseBaseDamage sends the damage the other way.
    /// </summary>
    public static HeroProjectileSpawnRequest ForTargetWithBaseDamage(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        ICombatUnit? target, float baseDamage, HeroDamageType damageType) =>
        ForTarget(template, config, source, target, 0f, damageType) with { BaseDamage = baseDamage, UseBaseDamage = true };

    /// <summary>
    /// Direction stays empty, so Initialize aims from the spawn position at the place. The config
    /// must have Homing off, or the first update ends the shot for want of a target; the same holds
    /// for the makers that take a direction.
    /// </summary>
    public static HeroProjectileSpawnRequest ForTargetPosition(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        Vector3 targetPosition, float damageMultiplier, HeroDamageType damageType) => new(template, config, source)
    {
        HasTargetPosition = true, TargetPosition = targetPosition, DamageMultiplier = damageMultiplier, DamageType = damageType,
    };

    /// <summary>
    /// The explosion does the damage, as nobody is hit on the way. A shot whose Lifetime runs out
    /// first vanishes without exploding, so at speed 10 and 5 seconds the place must lie within 50.
    /// </summary>
    public static HeroProjectileSpawnRequest ForExplodingTargetPosition(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        Vector3 targetPosition, float damageMultiplier, HeroDamageType damageType, float explosionRadius) =>
        ForTargetPosition(template, config, source, targetPosition, damageMultiplier, damageType) with
        {
            MovementMode = HeroProjectileMovementMode.ExplodeOnArrival, ExplosionRadius = explosionRadius,
        };

    public static HeroProjectileSpawnRequest ForDirection(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        Vector3 direction, float damageMultiplier, HeroDamageType damageType) => new(template, config, source)
    {
        Direction = direction, DamageMultiplier = damageMultiplier, DamageType = damageType,
    };

    public static HeroProjectileSpawnRequest ForStraightDirection(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        Vector3 direction, float damageMultiplier, HeroDamageType damageType) =>
        ForDirection(template, config, source, direction, damageMultiplier, damageType) with
        {
            HitFirstEnemyOnTrajectory = true, MovementMode = HeroProjectileMovementMode.StraightTrajectory,
        };

    public static HeroProjectileSpawnRequest ForPiercingDirection(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        Vector3 direction, float damageMultiplier, HeroDamageType damageType, int maxPenetrations) =>
        ForDirection(template, config, source, direction, damageMultiplier, damageType) with
        {
            MovementMode = HeroProjectileMovementMode.PiercingTrajectory, MaxPenetrations = maxPenetrations,
        };

    /// <summary>
    /// Half the width becomes the radius: 3 gives 1.5 to each side, plus the enemy's body. The 0
    /// passed on means no limit of penetrations, so distance or lifetime ends the flight.
    /// </summary>
    public static HeroProjectileSpawnRequest ForPiercingSlash(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        Vector3 direction, float damageMultiplier, HeroDamageType damageType, float width, float maxTravelDistance) =>
        ForPiercingDirection(template, config, source, direction, damageMultiplier, damageType, 0) with
        {
            UseHitRadiusOverride = true, HitRadiusOverride = Math.Max(0.01f, width * 0.5f), MaxTravelDistance = maxTravelDistance,
        };

    public static HeroProjectileSpawnRequest ForBoomerang(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        Vector3 direction, float damageMultiplier, HeroDamageType damageType, float travelDistance, float returnSpeedMultiplier, bool damageOnReturn) =>
        ForDirection(template, config, source, direction, damageMultiplier, damageType) with
        {
            MovementMode = HeroProjectileMovementMode.Boomerang,
            TravelDistance = travelDistance, ReturnSpeedMultiplier = returnSpeedMultiplier, DamageOnReturn = damageOnReturn,
        };

    public static HeroProjectileSpawnRequest ForBouncingExplosive(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        Vector3 direction, float damageMultiplier, HeroDamageType damageType, float explosionRadius, int bounceCount,
            float bounceDistance, float bounceDuration) =>
        ForDirection(template, config, source, direction, damageMultiplier, damageType) with
        {
            MovementMode = HeroProjectileMovementMode.BouncingExplosive, ExplosionRadius = explosionRadius,
            BounceCount = bounceCount, BounceDistance = bounceDistance, BounceDuration = bounceDuration,
        };

    /// <summary>
    /// Built on ForTarget so that the first target and its place are filled in. Update handles a
    /// chain before it checks the target, so losing a target does not end the flight there, but
    /// losing the source does, as with a boomerang.
    /// </summary>
    public static HeroProjectileSpawnRequest ForChain(HeroProjectileTemplate? template, HeroProjectileConfig? config, ICombatUnit source,
        ICombatUnit? firstTarget, float damageMultiplier, HeroDamageType damageType, int bounceCount, float bounceSearchRadius, float travelSpeed,
        bool returnToOwner, bool allowSameTarget) =>
        ForTarget(template, config, source, firstTarget, damageMultiplier, damageType) with
        {
            MovementMode = HeroProjectileMovementMode.Chain, ChainBounceCount = bounceCount, ChainBounceSearchRadius = bounceSearchRadius,
            ChainTravelSpeed = travelSpeed, ChainReturnToOwner = returnToOwner, ChainAllowSameTarget = allowSameTarget,
        };

    /// <summary>The same shot, straight at where its target is now.</summary>
    public HeroProjectileSpawnRequest AimedFrom(Vector3 start) =>
        Target?.Transform.Position is { } place ? this with { HasTargetPosition = true, TargetPosition = place, Direction = place - start } : this;
}
