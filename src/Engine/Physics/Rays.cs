/*
 * Finds how far along a ray a ball, a capsule or an axis-aligned box begins, for the casts of the
 * colliders. An origin inside the shape gives 0. A direction of zero, which Physics passes on when
 * a cast has none, gives 0 inside and null outside.
 */
using System.Numerics;

namespace Korvane.Engine;

/// <summary>Where rays meet simple shapes. Directions have length 1; null means no meeting ahead.</summary>
internal static class Rays
{
    public static float? Sphere(Vector3 origin, Vector3 direction, Vector3 center, float radius)
    {
        var to = center - origin;
        var along = Vector3.Dot(to, direction);
        var missSquared = to.LengthSquared() - along * along;
        var room = radius * radius - missSquared;
        if (to.LengthSquared() <= radius * radius) return 0f;
        // The nearer of two crossings: a ball of radius 1 centred 5 straight ahead gives 5 - 1 =
        // 4.
        return along < 0f || room < 0f ? null : along - MathF.Sqrt(room);
    }

    public static float? Capsule(Vector3 origin, Vector3 direction, Vector3 low, Vector3 high, float radius)
    {
        var nearest = ClosestOnSegment(origin, low, high);
        if (Vector3.DistanceSquared(origin, nearest) <= radius * radius) return 0f;

        var best = Min(Sphere(origin, direction, low, radius), Sphere(origin, direction, high, radius));
        var axis = high - low;
        var length = axis.Length();
        if (length < 1e-6f) return best;
        axis /= length;
        // The side: the same as a circle once everything along the axis is taken away.
        var flatDirection = direction - axis * Vector3.Dot(direction, axis);
        var flatOrigin = origin - low - axis * Vector3.Dot(origin - low, axis);
        var a = flatDirection.LengthSquared();
        // Along the axis the ray can enter only through a cap, and a is too small to divide by.
        if (a < 1e-9f) return best;
        var b = Vector3.Dot(flatOrigin, flatDirection);
        var room = b * b - a * (flatOrigin.LengthSquared() - radius * radius);
        if (room < 0f) return best;
        var t = (-b - MathF.Sqrt(room)) / a;
        var height = Vector3.Dot(origin + direction * t - low, axis);
        // The side counts only between the two ends; elsewhere the caps decide.
        return t >= 0f && height >= 0f && height <= length ? Min(best, t) : best;
    }

    public static float? Box(Vector3 origin, Vector3 direction, Vector3 half)
    {
        float enter = 0f, leave = float.PositiveInfinity;
        for (var axis = 0; axis < 3; axis++)
        {
            // A parallel ray never crosses this pair of faces: it stays between them or misses the
            // box.
            if (MathF.Abs(direction[axis]) < 1e-9f)
            {
                if (MathF.Abs(origin[axis]) > half[axis]) return null;
                continue;
            }
            var a = (-half[axis] - origin[axis]) / direction[axis];
            var b = (half[axis] - origin[axis]) / direction[axis];
            // The ray is in the box while it is between all three pairs. Half 1, origin -5 and
            // direction 1 give 4 to 6 on an axis. As enter starts at 0, a box behind ends with
            // leave below enter.
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }
        return enter <= leave ? enter : null;
    }

    public static Vector3 ClosestOnSegment(Vector3 point, Vector3 from, Vector3 to)
    {
        var way = to - from;
        var squared = way.LengthSquared();
        return squared < 1e-12f ? from : from + way * Math.Clamp(Vector3.Dot(point - from, way) / squared, 0f, 1f);
    }

    private static float? Min(float? a, float? b) => a is null ? b : b is null ? a : MathF.Min(a.Value, b.Value);
}
