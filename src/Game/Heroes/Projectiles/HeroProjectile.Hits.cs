/*
 * Turns the step a projectile made in one frame into hits, explosions and reports.
 * UpdateStraightFlight calls HitAllOnWay, HitFirstOnWay or HitTarget with both ends of the step,
 * then ArriveAtPoint if the shot still flies. Damage and callbacks run other code that may end the
 * shot, which empties request and clears isInitialized, so isInitialized is asked again before the
 * flight goes on.
 */
namespace Korvane.Game.Heroes;

/// <summary>Whom a projectile strikes. Ways are tested on the ground, against bodies; explosions count to the middle of an enemy.</summary>
public partial class HeroProjectile
{
    /// <summary>
    /// Ids of those a piercing shot has struck, so that an enemy in reach for several frames is
    /// struck once. The count doubles as the number of penetrations used.
    /// </summary>
    private readonly HashSet<int> piercingHits = [];

    /// <summary>A shot of this unit came down at a place, and explodes there if it has a radius.</summary>
    public static event Action<ICombatUnit, Vector3, float>? Landed;

    /// <summary>A shot at someone touches nobody else.</summary>
    private void HitTarget(Vector3 start, Vector3 end)
    {
        // Without hasHit, a shot that flies on after its hit would strike again in the next frame.
        // The reach is the bare HitRadius around the target's position, with no body radius added.
        if (hasHit || !HeroCombatRegistry.IsValid(target) || !IsPointNearSegment(start, end, target!.Transform.Position, Config.HitRadius)) return;
        HitOnce(target);
    }

    private void HitFirstOnWay(Vector3 start, Vector3 end)
    {
        if (hasHit) return;
        ICombatUnit? first = null;
        var shortest = float.PositiveInfinity;
        var enemies = HeroCombatRegistry.Enemies;
        for (var i = 0; i < enemies.Count; i++)
        {
            // The smallest t wins, so of two enemies at 0.6 and 0.2 of the way the second is
            // struck; on a tie the earlier in the list stays.
            if (!HeroCombatRegistry.IsValidEnemy(enemies[i]) || !TryGetTrajectoryHitT(start, end, enemies[i], out var t) || t >= shortest) continue;
            (first, shortest) = (enemies[i], t);
        }
        if (first is not null) HitOnce(first);
    }

    private void HitOnce(ICombatUnit unit)
    {
        hasHit = true;
        Strike(unit);
        // isInitialized comes first because an ended shot has no Config to read.
        if (isInitialized && Config.DespawnOnHit) RequestDespawn();
    }

    private void HitAllOnWay(Vector3 start, Vector3 end)
    {
        foreach (var enemy in HeroCombatRegistry.ValidEnemies)
        {
            // Add stays last: it marks the enemy as struck, which must not happen to one out of
            // reach.
            if (!TryGetTrajectoryHitT(start, end, enemy, out _) || !piercingHits.Add(enemy.SceneObject.Id)) continue;
            Strike(enemy);
            // An emptied request would read as no limit, and the loop would strike on.
            if (!isInitialized) return;
            if (request.MaxPenetrations <= 0 || piercingHits.Count < request.MaxPenetrations) continue;
            RequestDespawn();
            return;
        }
    }

    private void ArriveAtPoint(Vector3 start, Vector3 end)
    {
        if (target is not null || !request.HasTargetPosition || Config.Homing || !IsPointNearSegment(start, end, targetPosition, Config.HitRadius)) return;
        if (request.MovementMode == HeroProjectileMovementMode.ExplodeOnArrival) ExplodeAt(targetPosition);
        else Landed?.Invoke(request.Source, end, 0f);
        NotifyImpact(null, end);
        if (isInitialized) RequestDespawn();
    }

    private void ExplodeAt(Vector3 point)
    {
        Landed?.Invoke(request.Source, point, request.ExplosionRadius);
        if (request.ExplosionRadius <= 0f) return;
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(point, request.ExplosionRadius)) ApplyProjectileDamage(enemy);
    }

    private void Strike(ICombatUnit unit)
    {
        var place = Transform.Position;
        ApplyProjectileDamage(unit);
        NotifyImpact(unit, place);
    }

    private void ApplyProjectileDamage(ICombatUnit unit)
    {
        if (request.UseBaseDamage) HeroDamageService.ApplyDamage(request.Source, unit, request.BaseDamage, request.DamageType);
        else HeroDamageService.ApplyHeroDamage(request.Source, unit, request.DamageMultiplier, request.DamageType);
    }

    private void NotifyImpact(ICombatUnit? unit, Vector3 point) =>
        request.ImpactCallback?.Invoke(new HeroProjectileImpactContext(request.Source, unit, point));

    /// <summary>
    /// The override replaces HitRadius but not the body: an override of 1 and a capsule of 0.5
    /// reach 1.5 from the enemy's middle.
    /// </summary>
    private float GetTrajectoryHitRadius(ICombatUnit enemy) =>
        Math.Max(0.01f, (request.UseHitRadiusOverride ? Math.Max(0.01f, request.HitRadiusOverride) : Config.HitRadius) + GetBodyRadius(enemy));

    private static float GetBodyRadius(ICombatUnit unit) => unit.SceneObject.Get<CapsuleCollider>()?.Radius ?? 0f;

    private bool TryGetTrajectoryHitT(Vector3 start, Vector3 end, ICombatUnit enemy, out float t) =>
        DistanceToSegment(start, end, enemy.Transform.Position, out t) <= GetTrajectoryHitRadius(enemy);

    private static bool IsPointNearSegment(Vector3 start, Vector3 end, Vector3 point, float radius) => DistanceToSegment(start, end, point, out _) <= radius;

    /// <param name="t">How far along the way the nearest place lies, from 0 to 1.</param>
    private static float DistanceToSegment(Vector3 start, Vector3 end, Vector3 point, out float t)
    {
        var (way, toPoint) = ((end - start).Flat(), (point - start).Flat());
        // From (0, 0) to (4, 0) with a point at (1, 2), t is 4 / 16 = 0.25 and the distance 2. A
        // step shorter than 0.01 counts as standing at its start, which avoids a division by zero.
        t = way.LengthSquared() > 0.0001f ? Math.Clamp(Vector3.Dot(toPoint, way) / way.LengthSquared(), 0f, 1f) : 0f;
        return (toPoint - way * t).Length();
    }
}
