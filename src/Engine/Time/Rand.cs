using System.Numerics;

namespace Korvane.Engine;

/// <summary>The only source of chance. A test seeds it or puts a scripted <see cref="Random"/> in its place.</summary>
public static class Rand
{
    public static Random Source { get; set; } = new();

    public static void Seed(int seed) => Source = new Random(seed);

    /// <summary>From 0 to 1, both ends possible.</summary>
    public static float Value => (float)Source.NextDouble();

    /// <summary>The upper bound is never returned; an empty range gives <paramref name="min"/>.</summary>
    public static int Range(int min, int maxExclusive) => maxExclusive <= min ? min : Source.Next(min, maxExclusive);

    /// <summary>Both ends are possible.</summary>
    public static float Range(float min, float max) => min + (max - min) * Value;

    public static Vector2 InCircle()
    {
        var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Value);
    }

    public static Vector3 OnSphere()
    {
        var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
        var y = Range(-1f, 1f);
        var flat = MathF.Sqrt(1f - y * y);
        return new Vector3(cos * flat, y, sin * flat);
    }

    public static Vector3 InSphere() => OnSphere() * MathF.Cbrt(Value);
}
