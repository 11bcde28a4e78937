/*
 * Carries colours as four unclamped floats, so strengths above 1 survive blending.
 */
using System.Numerics;

namespace Korvane.Engine;

/// <summary>Red, green, blue and opacity from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1f)
{
    public static Colour White => new(1f, 1f, 1f);
    public static Colour Clear => new(1f, 1f, 1f, 0f);

    /// <summary>
    /// Reads 0xRRGGBB and drops the bits above the low 24, so opacity comes from alpha alone:
    /// 0xFF8000 gives 1, about 0.502, 0.
    /// </summary>
    public static Colour Hex(uint rgb, float alpha = 1f) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);

    public static Colour Lerp(Colour a, Colour b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public Vector3 Rgb => new(R, G, B);

    public static implicit operator Colour(uint rgb) => Hex(rgb);
}
