/*
 * Paints the particle pictures into one square bitmap, one cell for each name. Sheet moves and
 * scales the canvas to a cell, resets the shared paint and lets Draw choose the picture by name.
 * Draw may therefore leave the paint and the canvas in any state, as the next round starts afresh.
 * The helpers below it build outlines and soft discs in the same small coordinates, with y
 * pointing down.
 */
using Korvane.Game.Data;
using SkiaSharp;

namespace Korvane.Desktop.Meshes;

/// <summary>One sheet of four by four pictures for particles, in the order of <see cref="SparkNames.All"/>.</summary>
public static class SparkPaintings
{
    /// <summary>
    /// Cells are 128 pixels wide and fill the sheet row by row: number 6 lands in column 2 of row
    /// 1, with its middle at (320, 192). There is room for 16.
    /// </summary>
    private const int Size = 512, Cell = Size / 4;

    public static SKBitmap Sheet() => Paintings.Paint(Size, (c, p) =>
    {
        c.Clear(SKColors.Transparent);
        for (var i = 0; i < SparkNames.All.Length; i++)
        {
            c.Save();
            // Each picture is painted about its middle in a square from -50 to 50.
            c.Translate((i % 4 + 0.5f) * Cell, (i / 4 + 0.5f) * Cell);
            // Dividing by 108 instead of 100 leaves 4 units free on each side, so that thick
            // outlines and soft edges do not run into the next cell.
            c.Scale(Cell / 108f);
            // Pictures change colour, style, blending and stroke, and the one paint serves them
            // all.
            p.Reset();
            p.IsAntialias = true;
            p.Color = SKColors.White;
            Draw(SparkNames.All[i], c, p);
            c.Restore();
        }
    });

    private static void Draw(string name, SKCanvas c, SKPaint p)
    {
        // A name without a case leaves its cell transparent.
        switch (name)
        {
            case SparkNames.Glow:
                Soft(c, p, 50f, (0f, 1f), (0.25f, 0.62f), (0.6f, 0.16f), (1f, 0f));
                break;
            case SparkNames.Smoke:
                // A rounded cloud, lighter above
                foreach (var (x, y, r) in ((float, float, float)[])[(-16, 8, 26), (18, 8, 24), (0, -12, 28), (2, 16, 26)]) c.DrawCircle(x, y, r, p);
                p.Color = new SKColor(205, 200, 235);
                // Paints only where the circles already are, so the wide oval shades the foot of
                // the cloud without showing beside it.
                p.BlendMode = SKBlendMode.SrcATop;
                c.DrawOval(6, 34, 46, 20, p);
                break;
            case SparkNames.Dust:
                Soft(c, p, 48f, (0f, 0.75f), (0.6f, 0.6f), (1f, 0f));
                break;
            case SparkNames.Streak:
                c.DrawPath(Closed((0, -48), (9, 6), (6, 34), (0, 46), (-6, 34), (-9, 6)), Rounded(p, 6f));
                break;
            case SparkNames.Spark:
                c.DrawPath(Rays(4, 48f, 9f, 0f), Rounded(p, 3f));
                break;
            case SparkNames.Star:
                c.DrawPath(Rays(5, 42f, 20f, 0f), Rounded(p, 9f));
                break;
            case SparkNames.Ring:
                p.Style = SKPaintStyle.Stroke;
                // Half the stroke falls on each side of the radius, so the band runs from 37.5 to
                // 46.5.
                p.StrokeWidth = 9f;
                c.DrawCircle(0, 0, 42, p);
                break;
            case SparkNames.Dot:
                c.DrawCircle(0, 0, 40, p);
                break;
            case SparkNames.Shard:
                c.DrawPath(Closed((-6, -44), (16, -10), (8, 40), (-18, 14)), Rounded(p, 5f));
                break;
            case SparkNames.Confetti:
                c.DrawRoundRect(-26, -16, 52, 32, 8, 8, p);
                break;
            case SparkNames.Plus:
                c.DrawRoundRect(-12, -40, 24, 80, 9, 9, p);
                c.DrawRoundRect(-40, -12, 80, 24, 9, 9, p);
                break;
            case SparkNames.Flame:
                Flame(c, p, 1f);
                p.Color = new SKColor(255, 255, 255, 150);
                // Erases instead of painting: an opacity of 150 out of 255 leaves about 41 percent
                // of the flame. The white core drawn afterwards is slightly smaller, 0.42 against
                // 0.45, so a faint rim remains around it.
                p.BlendMode = SKBlendMode.DstOut;
                c.Translate(0, 14);
                Flame(c, p, 0.45f);
                p.BlendMode = SKBlendMode.SrcOver;
                p.Color = SKColors.White;
                Flame(c, p, 0.42f);
                break;
            case SparkNames.Snow:
                p.Style = SKPaintStyle.Stroke;
                p.StrokeCap = SKStrokeCap.Round;
                p.StrokeWidth = 8f;
                for (var i = 0; i < 6; i++)
                {
                    c.DrawLine(0, 0, 0, -42, p);
                    c.DrawLine(0, -26, 12, -37, p);
                    c.DrawLine(0, -26, -12, -37, p);
                    // The turns add up, so each round draws the same upright arm on a canvas
                    // turned 60 degrees further.
                    c.RotateDegrees(60);
                }
                break;
            case SparkNames.Bolt:
                c.DrawPath(Closed((10, -46), (-24, 6), (-3, 6), (-12, 46), (24, -10), (3, -10)), Rounded(p, 5f));
                break;
            case SparkNames.Coin:
                // The discs must come before the star, as Rounded switches the paint to stroke and
                // fill, which would widen them.
                p.Color = Paintings.Solid(0xF08A00);
                c.DrawCircle(0, 0, 44, p);
                p.Color = Paintings.Solid(Palette.Gold);
                c.DrawCircle(0, -1, 39, p);
                p.Color = Paintings.Solid(Palette.GoldLight);
                c.DrawPath(Rays(5, 22f, 10f, 0f), Rounded(p, 6f));
                break;
            case SparkNames.Impact:
                p.Color = Paintings.Solid(0xFF8A1F);
                // The three layers share their count and unevenness, so their rays lie over one
                // another and each smaller star leaves a coloured border.
                c.DrawPath(Rays(9, 50f, 27f, 0.2f), Rounded(p, 3f));
                p.Color = Paintings.Solid(0xFFD23E);
                c.DrawPath(Rays(9, 43f, 23f, 0.2f), Rounded(p, 3f));
                p.Color = SKColors.White;
                c.DrawPath(Rays(9, 32f, 18f, 0.2f), Rounded(p, 3f));
                break;
        }
    }

    /// <summary>
    /// One closed outline that starts and ends at the tip. Every coordinate is multiplied by size,
    /// so it shrinks towards the origin and not towards its own foot.
    /// </summary>
    private static void Flame(SKCanvas c, SKPaint p, float size)
    {
        using var path = new SKPath();
        path.MoveTo(0, -46 * size);
        path.CubicTo(8 * size, -22 * size, 32 * size, -8 * size, 30 * size, 16 * size);
        path.CubicTo(28 * size, 52 * size, -28 * size, 52 * size, -30 * size, 16 * size);
        path.CubicTo(-31 * size, 0, -18 * size, -6 * size, -14 * size, -20 * size);
        path.CubicTo(-6 * size, -16 * size, -4 * size, -30 * size, 0, -46 * size);
        c.DrawPath(path, p);
    }

    /// <summary>
    /// Stops run from the middle, 0, to the radius, 1. Opacities are cut down to whole bytes: 0.62
    /// becomes 158.
    /// </summary>
    private static void Soft(SKCanvas c, SKPaint p, float radius, params (float At, float Opacity)[] stops)
    {
        using var shader = SKShader.CreateRadialGradient(new SKPoint(0, 0), radius, [.. stops.Select(s => new SKColor(255, 255, 255, (byte)(s.Opacity * 255)))],
            [.. stops.Select(s => s.At)], SKShaderTileMode.Clamp);
        p.Shader = shader;
        c.DrawCircle(0, 0, radius, p);
        // The shader is disposed when this method ends, so the paint must not keep it.
        p.Shader = null;
    }

    /// <summary>
    /// Rounds corners by stroking the filled outline with round joins, which also makes it larger
    /// by half the width. It changes the paint it is given and returns it just so that the call
    /// fits inside a draw call.
    /// </summary>
    private static SKPaint Rounded(SKPaint p, float width)
    {
        p.Style = SKPaintStyle.StrokeAndFill;
        p.StrokeJoin = SKStrokeJoin.Round;
        p.StrokeWidth = width;
        return p;
    }

    /// <summary>
    /// Walks round the star in half steps, outer corners at even i and inner ones at odd i,
    /// starting straight up because y is negated.
    /// </summary>
    private static SKPath Rays(int count, float outer, float inner, float uneven)
    {
        var path = new SKPath();
        for (var i = 0; i < count * 2; i++)
        {
            // Shortens every second ray: with nine rays, an outer radius of 50 and 0.2, five reach
            // 50 and four reach 40. The count is odd, so the last ray and the first are both long.
            var r = i % 2 == 1 ? inner : outer * (1f - (i % 4 == 0 ? 0f : uneven));
            var (sin, cos) = MathF.SinCos(i * MathF.PI / count);
            if (i == 0) path.MoveTo(sin * r, -cos * r);
            else path.LineTo(sin * r, -cos * r);
        }
        path.Close();
        return path;
    }

    private static SKPath Closed(params (float X, float Y)[] corners)
    {
        var path = new SKPath();
        // AddPoly closes the outline by default, so Rounded also rounds the corner where it ends.
        path.AddPoly([.. corners.Select(p => new SKPoint(p.X, p.Y))]);
        return path;
    }
}
