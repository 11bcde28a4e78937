/*
 * Builds the paints, paths and finished shapes that icons are put together from. Colours travel as
 * 0xRRGGBB numbers and become Skia colours in Colour or Mix, which the paint factories and the
 * shapes call. Methods that return a paint or a path hand it to the caller to dispose, while
 * methods that take a canvas dispose what they create themselves. Block and Figure work from back
 * to front, so the order of their steps decides what stays visible.
 */
using Material.Icons;
using SkiaSharp;

namespace Korvane.Desktop.Ui;

/// <summary>The strokes that every sprite is made of, in canvas units.</summary>
internal static class Painter
{
    public const uint Outline = 0x1E1440, Deep = 0x2A1B63, Panel = 0x3B2A86, PanelLight = 0x5A45BD;

    /// <summary>
    /// Alpha runs from 0 to 1 and its fraction is cut off, so 0.5 gives 127.
    /// </summary>
    public static SKColor Colour(uint hex, float alpha = 1f) => new((byte)(hex >> 16), (byte)(hex >> 8), (byte)hex, (byte)(alpha * 255f));

    /// <summary>
    /// Blends channel by channel and is opaque: t of 0 gives a, 1 gives b. Halfway between 0x00 and
    /// 0xFF a channel becomes 127.
    /// </summary>
    public static SKColor Mix(uint a, uint b, float t)
    {
        byte Part(int shift) => (byte)((a >> shift & 255) * (1f - t) + (b >> shift & 255) * t);
        return new SKColor(Part(16), Part(8), Part(0));
    }

    public static SKPaint Plain(uint hex) => new() { IsAntialias = true, Color = Colour(hex) };

    /// <summary>For a line with round ends.</summary>
    public static SKPaint Stroke(uint hex, float width, float alpha = 1f) => new()
    {
        IsAntialias = true, Color = Colour(hex, alpha), Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round,
    };

    /// <summary>For a shape that is larger than its path by half the width, with round corners.</summary>
    public static SKPaint Swollen(uint hex, float width) => new()
    {
        IsAntialias = true, Color = Colour(hex), Style = SKPaintStyle.StrokeAndFill, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round,
    };

    /// <summary>
    /// The gradient is fixed to the canvas and not to the shape, so from has to be the upper edge
    /// of what is painted. Above and below the range the end colours go on.
    /// </summary>
    public static SKPaint Gradient(float height, uint top, uint bottom, float from = 0f) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateLinearGradient(new(0f, from), new(0f, from + height), [Colour(top), Colour(bottom)], SKShaderTileMode.Clamp),
    };

    /// <summary>The basic brick: soft shadow, dark outline, a lip below, a gradient face and a light inner edge.</summary>
    public static void Block(SKCanvas c, float w, float h, float radius, uint top, uint bottom, float lip, float shine, float outline = 8f, float sink = 0f)
    {
        if (outline > 5f) // a thinner one lies flat in its ground
        {
            // The shadow sticks out 3 units at the sides and 9 at the bottom before the blur, and
            // starts 4 below the top.
            using var shadow = new SKPaint { IsAntialias = true, Color = Colour(Outline, 0.55f), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5f) };
            c.DrawRoundRect(-3f, 4f, w + 6f, h + 5f, radius + 3f, radius + 3f, shadow);
        }
        if (outline > 0f)
        {
            using var line = Plain(Outline);
            // Sink lowers the upper edge while the lower one stays at h, so the brick gets shorter
            // and does not move.
            c.DrawRoundRect(0f, sink, w, h - sink, radius, radius, line);
        }
        // The area inside the outline. With w 200, h 80 and an outline of 8 it is 184 by 64, and a
        // lip of 6 leaves 58 for the face.
        float i = outline, fw = w - 2f * i, fh = h - 2f * i - sink, r = radius - i, y = i + sink;
        if (lip > 0f)
        {
            // Painted at full height; the face covers all but the lowest part, and that strip is
            // the lip.
            using var low = new SKPaint { IsAntialias = true, Color = Mix(bottom, Outline, 0.38f) };
            c.DrawRoundRect(i, y, fw, fh, r, r, low);
        }
        using var face = Gradient(fh - lip, top, bottom, y);
        c.DrawRoundRect(i, y, fw, fh - lip, r, r, face);
        if (shine <= 0f) return;
        // The light is gone at 60 percent of the face's height, so the lower edge gets none.
        using var fade = SKShader.CreateLinearGradient(new(0f, y), new(0f, y + (fh - lip) * 0.6f),
            [SKColors.White.WithAlpha((byte)(shine * 255f)), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var edge = new SKPaint { IsAntialias = true, Shader = fade, Style = SKPaintStyle.Stroke, StrokeWidth = 6f };
        // The stroke is 6 wide and centred on its path, so moving it in by 3 keeps it within the
        // face.
        c.DrawRoundRect(i + 3f, y + 3f, fw - 6f, fh - lip - 6f, r - 3f, r - 3f, edge);
    }

    public static void Disc(SKCanvas c, float x, float y, float radius, uint colour)
    {
        using var p = Plain(colour);
        c.DrawCircle(x, y, radius, p);
    }

    /// <summary>A disc lit from above.</summary>
    public static void Ball(SKCanvas c, float x, float y, float radius, uint top, uint bottom, float shine = 0.18f)
    {
        // Starts at the top of the ball and spans its whole diameter.
        using var p = Gradient(radius * 2f, top, bottom, y - radius);
        c.DrawCircle(x, y, radius, p);
        if (shine <= 0f) return;
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha((byte)(shine * 255f)) };
        // The highlight reaches from 0.88 to 0.08 of the radius above the middle, and so stays in
        // the upper half.
        c.DrawOval(x, y - radius * 0.48f, radius * 0.72f, radius * 0.40f, light);
    }

    /// <summary>White light in a square of 256 units, as strong as the stops say on the way from its middle.</summary>
    public static void Radial(SKCanvas c, (float At, float Alpha)[] stops, float radius = 128f)
    {
        // Positions run from 0 to 1 in rising order. The corners of the square lie about 181 units
        // out, so with the usual radius they take on the last stop.
        using var shader = SKShader.CreateRadialGradient(new(128f, 128f), radius,
            [.. stops.Select(s => SKColors.White.WithAlpha((byte)(s.Alpha * 255f)))], [.. stops.Select(s => s.At)], SKShaderTileMode.Clamp);
        using var p = new SKPaint { Shader = shader };
        c.DrawRect(0f, 0f, 256f, 256f, p);
    }

    /// <summary>
    /// Outer and inner corners take turns, beginning with an outer one straight up. Five points
    /// make ten corners, 36 degrees apart. The turn is in radians, unlike that of Glyph.
    /// </summary>
    public static SKPath Star(float x, float y, float outer, float inner, int points, float turn = 0f)
    {
        var path = new SKPath();
        for (var i = 0; i < points * 2; i++)
        {
            float a = i * MathF.PI / points - MathF.PI / 2f + turn, r = i % 2 == 0 ? outer : inner;
            var at = new SKPoint(x + MathF.Cos(a) * r, y + MathF.Sin(a) * r);
            if (i == 0) path.MoveTo(at);
            else path.LineTo(at);
        }
        path.Close();
        return path;
    }

    /// <summary>
    /// Takes the four edges, not a place and a size.
    /// </summary>
    public static SKPath Capsule(float left, float top, float right, float bottom, float radius)
    {
        var path = new SKPath();
        path.AddRoundRect(new SKRect(left, top, right, bottom), radius, radius);
        return path;
    }

    /// <summary>
    /// Takes x and y in turn and closes the shape itself. It needs at least one pair and an even
    /// count, or the indexing throws.
    /// </summary>
    public static SKPath Poly(params float[] xy)
    {
        var path = new SKPath();
        path.MoveTo(xy[0], xy[1]);
        for (var i = 2; i < xy.Length; i += 2) path.LineTo(xy[i], xy[i + 1]);
        path.Close();
        return path;
    }

    /// <summary>An outline from the icon package, 128 units wide unless scaled, moved from the upper left corner.</summary>
    public static SKPath Glyph(MaterialIconKind kind, float scale = 1f, float x = 0f, float y = 0f, float turn = 0f)
    {
        var path = SKPath.ParseSvgPathData(MaterialIconDataProvider.GetData(kind));
        // The icon data lies on a grid of 24 units, so a scale of 1 stretches it by 5.33 to 128.
        var matrix = SKMatrix.CreateScale(128f / 24f * scale, 128f / 24f * scale);
        // The pivot is the middle of the icon at its final size, so the turn has to come after
        // scaling and before the move.
        if (turn != 0f) matrix = matrix.PostConcat(SKMatrix.CreateRotationDegrees(turn, 64f * scale, 64f * scale));
        path.Transform(matrix.PostConcat(SKMatrix.CreateTranslation(x, y)));
        return path;
    }

    /// <summary>A shape in the manner of all icons: dark outline that is thicker below, a gradient, light on its upper edges.</summary>
    public static void Figure(SKCanvas c, SKPath path, uint top, uint bottom, float line = 15f)
    {
        // Half the width lies outside the path: a line of 15 gives 7.5 all round, and the second
        // copy, 5 lower, makes 12.5 below.
        using var dark = Swollen(Outline, line);
        if (line > 0f)
        {
            c.DrawPath(path, dark);
            c.Translate(0f, line / 3f);
            c.DrawPath(path, dark);
            // The canvas state is not saved here, so the move has to be taken back by hand.
            c.Translate(0f, -line / 3f);
        }
        var bounds = path.Bounds;
        using var fill = Gradient(bounds.Height, top, bottom, bounds.Top);
        c.DrawPath(path, fill);
        using var moved = new SKPath(path);
        // Taking away a copy that lies 5 units lower leaves just a strip along the edges that face
        // up. The caller's path stays unchanged.
        moved.Transform(SKMatrix.CreateTranslation(0f, 5f));
        using var edge = path.Op(moved, SKPathOp.Difference);
        // Skia may fail to combine the paths; the figure then goes without its light.
        if (edge is null) return;
        using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(150) };
        c.DrawPath(edge, shine);
    }
}
