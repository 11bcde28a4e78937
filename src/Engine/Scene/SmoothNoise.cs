namespace Korvane.Engine;

/// <summary>Smooth noise for shakes and drifts: near places give near values.</summary>
public static class SmoothNoise
{
    /// <summary>From 0 to 1, 0.5 on average and at every whole place.</summary>
    public static float Perlin(float x, float y)
    {
        float x0 = MathF.Floor(x), y0 = MathF.Floor(y), dx = x - x0, dy = y - y0;
        int ix = (int)x0, iy = (int)y0;
        float u = Fade(dx), v = Fade(dy);
        var low = Mix(Slope(ix, iy, dx, dy), Slope(ix + 1, iy, dx - 1f, dy), u);
        var high = Mix(Slope(ix, iy + 1, dx, dy - 1f), Slope(ix + 1, iy + 1, dx - 1f, dy - 1f), u);
        return Math.Clamp(0.5f + 0.7f * Mix(low, high, v), 0f, 1f);
    }

    private static float Fade(float t) => t * t * t * (t * (t * 6f - 15f) + 10f);
    private static float Mix(float a, float b, float t) => a + (b - a) * t;

    /// <summary>Height at an offset from a grid point, on the slope that belongs to the point.</summary>
    private static float Slope(int x, int y, float dx, float dy)
    {
        var hash = unchecked((uint)(x * 374761393 + y * 668265263));
        hash = unchecked((hash ^ hash >> 13) * 1274126177u);
        var (sin, cos) = MathF.SinCos((hash ^ hash >> 16) * (MathF.Tau / uint.MaxValue));
        return cos * dx + sin * dy;
    }
}
