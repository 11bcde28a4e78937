using System.Numerics;

namespace Korvane.Engine;

/// <summary>Left-handed rotations and the small sums that every moving thing needs. Angles are degrees.</summary>
public static class Geometry
{
    public const float ToRadians = MathF.PI / 180f;
    public const float ToDegrees = 180f / MathF.PI;

    /// <summary>Turns about y, then x, then z: pitch looks down, yaw turns right.</summary>
    public static Quaternion Euler(float pitch, float yaw, float roll) =>
        Quaternion.CreateFromYawPitchRoll(yaw * ToRadians, pitch * ToRadians, roll * ToRadians);

    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * ToRadians);

    /// <summary>The yaw that faces a direction on the ground; 0 is +z, 90 is +x.</summary>
    public static float YawOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * ToDegrees;

    /// <summary>Maps +z to the direction. No direction gives no rotation.</summary>
    public static Quaternion LookRotation(Vector3 direction, Vector3? up = null)
    {
        if (direction.LengthSquared() < 1e-12f) return Quaternion.Identity;
        var z = Vector3.Normalize(direction);
        var x = Vector3.Cross(up ?? Vector3.UnitY, z);
        x = x.LengthSquared() < 1e-10f ? Vector3.UnitX : Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    public static Vector3 Flat(this Vector3 v) => v with { Y = 0f };

    public static Vector3 NormalizedOrZero(this Vector3 v) => v.LengthSquared() < 1e-12f ? Vector3.Zero : Vector3.Normalize(v);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float maxDistance)
    {
        var way = to - from;
        var length = way.Length();
        return length <= maxDistance || length == 0f ? to : from + way / length * maxDistance;
    }

    public static float MoveTowards(float from, float to, float maxChange) =>
        MathF.Abs(to - from) <= maxChange ? to : from + MathF.Sign(to - from) * maxChange;

    /// <summary>
    /// Follows a moving target like a spring that never swings over. The velocity lives with the caller; the time is about what it takes to
    /// arrive.
    /// </summary>
    public static Vector3 SmoothDamp(Vector3 from, Vector3 to, ref Vector3 velocity, float smoothTime, float maxSpeed, float seconds)
    {
        if (seconds <= 0f) return from;
        var pace = 2f / smoothTime;
        var x = pace * seconds;
        // Close to e^-x, and stable for steps of any length.
        var decay = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        var way = from - to;
        var longest = maxSpeed * smoothTime;
        if (way.LengthSquared() > longest * longest) way = Vector3.Normalize(way) * longest;
        var target = from - way;
        var push = (velocity + way * pace) * seconds;
        velocity = (velocity - push * pace) * decay;
        var result = target + (way + push) * decay;
        if (Vector3.Dot(to - from, result - to) <= 0f) return result;
        velocity = Vector3.Zero;
        return to;
    }

    public static float Lerp(float from, float to, float t) => from + (to - from) * Math.Clamp(t, 0f, 1f);

    /// <summary>Equality for values that went through arithmetic.</summary>
    public static bool Approximately(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8f * float.Epsilon);
}
