using System.Numerics;
using Korvane.Engine;

namespace Korvane.Game.Data;

/// <summary>How each moment is lit, and how the hall looks from chapter to chapter.</summary>
public static class Moods
{
    private static readonly Vector3 FrontLeft = new(-0.5f, 1f, -0.68f);

    public static LightMood Fight { get; } = new(new(1.02f, 0.92f, 0.76f), new(0.10f, 0.14f, 0.34f), new(0.34f, 0.35f, 0.56f), new(0.26f, 0.16f, 0.26f), 0.50f, FrontLeft);
    public static LightMood Menu { get; } = new(new(1.12f, 0.94f, 0.76f), new(0.14f, 0.18f, 0.44f), new(0.36f, 0.34f, 0.52f), new(0.34f, 0.20f, 0.24f), 0.30f, FrontLeft);
    public static LightMood Boss { get; } = new(new(1.08f, 0.86f, 0.74f), new(0.62f, 0.08f, 0.12f), new(0.36f, 0.24f, 0.44f), new(0.34f, 0.08f, 0.14f), 0.20f, FrontLeft);

    /// <summary>Fog distances suit the high camera of the fight; the low one of the menu wants <see cref="Near"/>.</summary>
    public static Surroundings[] Chapters { get; } =
    [
        Hall(0x2A1B6B, 0x6A4BD6, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF),
    ];

    public static Surroundings Chapter(int chapter) => Chapters[(chapter % Chapters.Length + Chapters.Length) % Chapters.Length];

    /// <summary>The same hall seen from the ring's edge.</summary>
    public static Surroundings Near(in Surroundings hall) => hall with { FogStart = 16f, FogEnd = 44f };

    private static Surroundings Hall(Colour top, Colour bottom, Colour floor, Colour crowd, Colour apron) =>
        new(top, bottom, 36f, 62f, floor, floor, crowd, apron);
}
