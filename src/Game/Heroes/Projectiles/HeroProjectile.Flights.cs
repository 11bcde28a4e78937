/*
 * Moves the projectiles that do more than fly straight, one step per call. A boomerang flies out
 * and comes back to its shooter, a bomb explodes at the end of each hop, and a chain goes from
 * enemy to enemy. The direction must be set before StartSpecialFlight, because the end of the
 * first hop is calculated from it, and ResetSpecialFlight clears hits and counters for another
 * flight. Strike and ExplodeAt can end the flight, so the updates check isInitialized afterwards
 * and leave the state alone once it is false.
 */
namespace Korvane.Game.Heroes;

/// <summary>The flights that are more than a straight way: boomerang, hopping bomb and chain.</summary>
public partial class HeroProjectile
{
    /// <summary>
    /// Ids of the scene objects already struck. The boomerang has a set for each way, so an enemy
    /// can be hit once going out and once coming back.
    /// </summary>
    private readonly HashSet<int> boomerangOutboundHits = [], boomerangReturnHits = [], chainHits = [];
    private Vector3 boomerangStartPosition, bounceStartPosition, bounceEndPosition;
    private bool boomerangReturning, chainReturningToOwner;
    private int completedBounces, completedChainHits;
    private float bounceElapsedTime;

    private void StartSpecialFlight(Vector3 spawnPosition)
    {
        boomerangStartPosition = spawnPosition;
        StartHop(spawnPosition);
    }

    private void ResetSpecialFlight()
    {
        piercingHits.Clear();
        boomerangOutboundHits.Clear();
        boomerangReturnHits.Clear();
        chainHits.Clear();
        boomerangReturning = chainReturningToOwner = false;
        completedBounces = completedChainHits = 0;
    }

    private void UpdateBoomerang()
    {
        var (start, owner) = (Transform.Position, request.Source.Transform);
        // Remembered before the move: the step in which the boomerang turns still counts as the
        // way out, for the damage and for the set of hits.
        var isWayBack = boomerangReturning;
        if (isWayBack)
        {
            // Aimed anew in each step, so that it follows a shooter who walks.
            direction = ResolveDirectionTo(owner.Position);
            MoveProjectile(Math.Max(0.01f, request.ReturnSpeedMultiplier));
            // Tests the whole stretch of this step, so a fast boomerang can't jump past its
            // shooter. The step in which it is caught strikes nobody.
            if (IsPointNearSegment(start, Transform.Position, owner.Position, CatchRadius))
            {
                RequestDespawn();
                return;
            }
        }
        else
        {
            MoveProjectile(1f);
            // Measured in a straight line from the start and only after the move, so the turn can
            // lie a little beyond TravelDistance.
            if (CombatDistanceUtility.GetPlanarDistance(boomerangStartPosition, Transform.Position) >= request.TravelDistance)
            {
                boomerangReturning = true;
                direction = ResolveDirectionTo(owner.Position);
            }
        }
        if (isWayBack && !request.DamageOnReturn) return;
        var end = Transform.Position;
        foreach (var enemy in HeroCombatRegistry.ValidEnemies)
        {
            // The order matters: an enemy enters the set only when the path touches him, and Add
            // returns false for one who was struck on this way before.
            if (!TryGetTrajectoryHitT(start, end, enemy, out _) || !(isWayBack ? boomerangReturnHits : boomerangOutboundHits).Add(enemy.SceneObject.Id))
                continue;
            Strike(enemy);
            if (!isInitialized) return;
        }
    }

    /// <summary>From the shooter's middle.</summary>
    private float CatchRadius => Config.HitRadius + GetBodyRadius(request.Source);

    private void StartHop(Vector3 from)
    {
        bounceStartPosition = from;
        // A distance of 0 or less makes the bomb hop on the spot.
        bounceEndPosition = from + direction * Math.Max(0f, request.BounceDistance);
        bounceElapsedTime = 0f;
    }

    private void UpdateHop()
    {
        if (request.BounceCount <= 0)
        {
            RequestDespawn();
            return;
        }
        bounceElapsedTime += Time.Delta;
        // The lower limit keeps a duration of 0 from dividing by zero; such a hop is over after
        // 0.01 seconds.
        var done = Math.Clamp(bounceElapsedTime / Math.Max(0.01f, request.BounceDuration), 0f, 1f);
        Transform.Position = Vector3.Lerp(bounceStartPosition, bounceEndPosition, done);
        ApplyRotation();
        ShowHeight(done, completedBounces == 0 ? Transform.Position.Y : 0f);
        if (done < 1f) return;
        ExplodeAt(Transform.Position);
        if (!isInitialized) return;
        // BounceCount is the number of explosions: with 3 hops of distance 4 they come at 4, 8 and
        // 12 from the start. Time left over from a hop is dropped, as StartHop sets the clock to
        // 0.
        if (++completedBounces < request.BounceCount) StartHop(Transform.Position);
        else RequestDespawn();
    }

    private void UpdateChain()
    {
        if (chainReturningToOwner)
        {
            MoveChainTowards(request.Source.Transform.Position);
            if (CombatDistanceUtility.IsWithin(Transform.Position, request.Source.Transform.Position, CatchRadius)) RequestDespawn();
            return;
        }
        // The search runs only when the current target is no longer valid, and it starts from the
        // projectile. After a hit it starts from the enemy that was struck.
        if (request.ChainBounceCount <= 0 || !HeroCombatRegistry.IsValid(target) && !FindNextInChain(Transform.Position))
        {
            EndChain();
            return;
        }
        var struck = target!;
        MoveChainTowards(struck.Transform.Position);
        if (!CombatDistanceUtility.IsWithin(Transform.Position, struck.Transform.Position, GetTrajectoryHitRadius(struck))) return;

        // Noted before the search below, which would otherwise find the same enemy again at
        // distance 0.
        chainHits.Add(struck.SceneObject.Id);
        Strike(struck);
        if (!isInitialized) return;
        // The first enemy counts too: a ChainBounceCount of 3 means three hits in all.
        if (++completedChainHits >= request.ChainBounceCount || !FindNextInChain(struck.Transform.Position)) EndChain();
    }

    /// <summary>It never overshoots.</summary>
    private void MoveChainTowards(Vector3 point)
    {
        var way = (point - Transform.Position).Flat();
        // Closer than 0.01 there is no usable direction, and normalizing a zero vector would give
        // NaN.
        if (way.LengthSquared() <= 0.0001f) return;
        direction = Vector3.Normalize(way);
        var speed = request.ChainTravelSpeed > 0f ? request.ChainTravelSpeed : Config.Speed;
        // With 0.05 left and a step of 0.2 it moves only 0.05.
        Transform.Position += direction * Math.Min(speed * Time.Delta, way.Length());
        ApplyRotation();
    }

    private bool FindNextInChain(Vector3 origin)
    {
        target = null;
        // A radius of 0 or less means no limit.
        var nearest = request.ChainBounceSearchRadius > 0f ? request.ChainBounceSearchRadius : float.PositiveInfinity;
        var enemies = HeroCombatRegistry.Enemies;
        // Goes through the registry in order of arrival, so of two equally near enemies the
        // earlier one stays chosen.
        for (var i = 0; i < enemies.Count; i++)
        {
            var enemy = enemies[i];
            if (!HeroCombatRegistry.IsValidEnemy(enemy) || !request.ChainAllowSameTarget && chainHits.Contains(enemy.SceneObject.Id)) continue;
            var distance = CombatDistanceUtility.GetPlanarDistance(origin, enemy.Transform.Position);
            // Someone exactly at the end of the reach can still be the first choice.
            if (distance > nearest || distance == nearest && target is not null) continue;
            (target, nearest) = (enemy, distance);
        }
        return target is not null;
    }

    private void EndChain()
    {
        target = null;
        // Flies home only to a shooter who is still valid; the next update then takes the way
        // back.
        if (request.ChainReturnToOwner && HeroCombatRegistry.IsValid(request.Source)) chainReturningToOwner = true;
        else RequestDespawn();
    }
}
