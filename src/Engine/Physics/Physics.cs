using System.Numerics;

namespace Korvane.Engine;

public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);

/// <summary>
/// Questions about the colliders of the scene. Results go into the caller's buffer, in the order in which the colliders
/// were enabled, and are cut silently when it is full. A layer mask has bit n set for layer n.
/// </summary>
public static class Physics
{
    private static readonly List<Collider> Colliders = [];

    public static int Mask(params ReadOnlySpan<int> layers)
    {
        var mask = 0;
        foreach (var layer in layers) mask |= 1 << layer;
        return mask;
    }

    internal static void Add(Collider collider) => Colliders.Add(collider);
    internal static void Remove(Collider collider) => Colliders.Remove(collider);

    public static int OverlapSphere(Vector3 center, float radius, Span<Collider> found, int mask = ~0)
    {
        var count = 0;
        foreach (var collider in Colliders)
        {
            if (count == found.Length) break;
            if ((mask & 1 << collider.Object.Layer) == 0) continue;
            var bounds = collider.Bounds;
            var reach = radius + bounds.Radius;
            if (Vector3.DistanceSquared(center, bounds.Center) > reach * reach) continue;
            if (Vector3.DistanceSquared(center, collider.ClosestPoint(center)) <= radius * radius) found[count++] = collider;
        }
        return count;
    }

    public static bool Raycast(Vector3 origin, Vector3 direction, float distance, out RayHit hit, int mask = ~0) =>
        SphereCast(origin, 0f, direction, distance, out hit, mask);

    /// <summary>The nearest collider that a ball touches on its way.</summary>
    public static bool SphereCast(Vector3 origin, float radius, Vector3 direction, float distance, out RayHit hit, int mask = ~0)
    {
        hit = default;
        var along = direction.NormalizedOrZero();
        var nearest = float.PositiveInfinity;
        foreach (var collider in Colliders)
        {
            if (Touch(collider, origin, radius, along, distance, mask) is not { } at || at >= nearest) continue;
            nearest = at;
            hit = MakeHit(collider, origin + along * at, at);
        }
        return nearest <= distance;
    }

    /// <summary>Every collider that a ball touches on its way, in stable order, not by distance.</summary>
    public static int SphereCastAll(Vector3 origin, float radius, Vector3 direction, float distance, Span<RayHit> hits, int mask = ~0)
    {
        var count = 0;
        var along = direction.NormalizedOrZero();
        foreach (var collider in Colliders)
        {
            if (count == hits.Length) break;
            if (Touch(collider, origin, radius, along, distance, mask) is { } at) hits[count++] = MakeHit(collider, origin + along * at, at);
        }
        return count;
    }

    private static float? Touch(Collider collider, Vector3 origin, float radius, Vector3 along, float distance, int mask)
    {
        if ((mask & 1 << collider.Object.Layer) == 0) return null;
        var bounds = collider.Bounds;
        if (Rays.Sphere(origin, along, bounds.Center, bounds.Radius + radius) is not { } outer || outer > distance) return null;
        return collider.Raycast(origin, along, radius) is { } at && at <= distance ? at : null;
    }

    private static RayHit MakeHit(Collider collider, Vector3 ballCenter, float distance) =>
        new(collider, collider.ClosestPoint(ballCenter), distance);
}
