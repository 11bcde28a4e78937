/*
 * Draws a mesh without the graphics card and puts it on a Skia canvas as an icon with a dark rim.
 * Paint chooses a bitmap size from the canvas scale, Render turns and fits the points, FindNearest
 * settles which triangle each pixel shows, and Shade lights just those pixels. Both passes take
 * their weights from Weights at the same pixel centres, so a pixel that was found covered is also
 * shaded with weights that are not negative.
 */
using Korvane.Desktop.Meshes;
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;

namespace Korvane.Desktop.Ui;

/// <summary>Paints a mesh as an icon, in the light of the arena and with the outline of all icons.</summary>
internal static class MeshPainter
{
    /// <summary>Of every icon.</summary>
    private const float Size = 128f;

    /// <summary>Pixels are painted twice as fine in each direction.</summary>
    private const int Fineness = 2;

    /// <summary>
    /// These directions belong to the turned view, not to the mesh. Halfway lies between Key and
    /// the viewer at +z, and has to stay after Key because static fields are set in the order of
    /// the text.
    /// </summary>
    private static readonly Vector3 Key = Vector3.Normalize(new(-0.5f, 0.9f, 0.75f)), Fill = Vector3.Normalize(new(0.9f, 0.1f, 0.2f)),
        Halfway = Vector3.Normalize(Key + Vector3.UnitZ);

    /// <param name="view">Turns the mesh until it looks right from +z, with +x to the right.</param>
    /// <param name="frame">The part of the view that is painted: its middle, and half its side. Without one all of the mesh.</param>
    public static void Paint(SKCanvas c, MeshData mesh, Matrix4x4 view, float line = 7f, Vector3? frame = null)
    {
        // At a canvas scale of 1 the bitmap is 256 pixels wide, and it never falls below 16.
        var side = Math.Max(8, (int)MathF.Ceiling(Size * c.TotalMatrix.ScaleX)) * Fineness;
        using var bitmap = Render(mesh, view, side, frame);
        using var image = SKImage.FromBitmap(bitmap);
        var place = new SKRect(0f, 0f, Size, Size);
        var sampling = new SKSamplingOptions(SKFilterMode.Linear);
        // SrcIn keeps the picture's alpha and replaces its colour, which turns each copy into a
        // silhouette.
        using var filter = SKColorFilter.CreateBlendMode(Colour(Outline), SKBlendMode.SrcIn);
        using var dark = new SKPaint { ColorFilter = filter };
        for (var i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            // Thicker below, like every other icon.
            var around = place;
            // Y grows downwards, so a positive sine is below: with a line of 7 the lowest copy
            // moves 11.2 units, the highest 7.
            around.Offset(cos * line, sin * line + (sin > 0f ? line * 0.6f * sin : 0f));
            c.DrawImage(image, around, sampling, dark);
        }
        // Has to come last, or the silhouettes would cover the picture.
        c.DrawImage(image, place, sampling);
    }

    /// <summary>
    /// The caller owns the bitmap and disposes it.
    /// </summary>
    private static unsafe SKBitmap Render(MeshData mesh, Matrix4x4 view, int side, Vector3? frame)
    {
        var vertices = mesh.Vertices;
        var points = new Vector3[vertices.Count];
        Vector3 min = new(1e9f), max = new(-1e9f);
        for (var i = 0; i < points.Length; i++)
        {
            points[i] = Vector3.Transform(vertices[i].Position, view);
            (min, max) = (Vector3.Min(min, points[i]), Vector3.Max(max, points[i]));
        }
        // Z holds half the side of the square that is shown, not a depth. A mesh 2 wide and 4 high
        // gives 2.
        var middle = frame ?? new Vector3((min.X + max.X) * 0.5f, (min.Y + max.Y) * 0.5f, MathF.Max(max.X - min.X, max.Y - min.Y) * 0.5f);
        // Leaves one pixel free at each edge: a side of 256 with a half of 2 gives 63.5 pixels per
        // unit.
        var scale = (side - 2f) / (2f * middle.Z);
        for (var i = 0; i < points.Length; i++)
            points[i] = new Vector3((points[i].X - middle.X) * scale + side * 0.5f, (middle.Y - points[i].Y) * scale + side * 0.5f, points[i].Z);

        var nearest = FindNearest(mesh, points, side);
        var bitmap = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = (uint*)bitmap.GetPixels();
        // Each row writes its own pixels and only reads the shared arrays, so the rows need no
        // lock.
        Parallel.For(0, side, y =>
        {
            for (var x = 0; x < side; x++)
            {
                var triangle = nearest[y * side + x];
                pixels[y * side + x] = triangle < 0 ? 0u : Shade(mesh, points, triangle, x + 0.5f, y + 0.5f, view);
            }
        });
        return bitmap;
    }

    /// <summary>The triangle seen at each pixel, or -1.</summary>
    private static int[] FindNearest(MeshData mesh, Vector3[] points, int side)
    {
        var nearest = new int[side * side];
        var depth = new float[side * side];
        Array.Fill(nearest, -1);
        // A larger z is nearer to the viewer, so the start value lies far behind. At equal depth
        // the earlier triangle stays.
        Array.Fill(depth, -1e9f);
        for (var t = 0; t < mesh.Indices.Count; t += 3)
        {
            Vector3 a = points[mesh.Indices[t]], b = points[mesh.Indices[t + 1]], c = points[mesh.Indices[t + 2]];
            Vector3 low = Vector3.Min(a, Vector3.Min(b, c)), high = Vector3.Max(a, Vector3.Max(b, c));
            // The box is cut to the bitmap, which keeps the indices below valid; the weights then
            // decide about each pixel.
            int x0 = Math.Max(0, (int)(low.X - 0.5f)), x1 = Math.Min(side - 1, (int)(high.X + 0.5f)), y1 = Math.Min(side - 1, (int)(high.Y + 0.5f));
            for (var y = Math.Max(0, (int)(low.Y - 0.5f)); y <= y1; y++)
                for (var x = x0; x <= x1; x++)
                {
                    var w = Weights(a, b, c, x + 0.5f, y + 0.5f);
                    if (w.X < 0f || w.Y < 0f || w.Z < 0f) continue;
                    var z = w.X * a.Z + w.Y * b.Z + w.Z * c.Z;
                    if (z <= depth[y * side + x]) continue;
                    (depth[y * side + x], nearest[y * side + x]) = (z, t);
                }
        }
        return nearest;
    }

    /// <summary>
    /// The share of each corner at a point, 1 in sum. For (0,0), (4,0), (0,4) at (1,1) the area is
    /// 16 and the result 0.5, 0.25, 0.25. Dividing by the signed area makes both windings count as
    /// inside, so back faces are hidden by depth alone.
    /// </summary>
    private static Vector3 Weights(Vector3 a, Vector3 b, Vector3 c, float x, float y)
    {
        var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        // A triangle seen edge-on would divide by zero; negative weights make FindNearest pass
        // over it.
        if (MathF.Abs(area) < 1e-9f) return new Vector3(-1f);
        var second = ((x - a.X) * (c.Y - a.Y) - (y - a.Y) * (c.X - a.X)) / area;
        var third = ((b.X - a.X) * (y - a.Y) - (b.Y - a.Y) * (x - a.X)) / area;
        return new Vector3(1f - second - third, second, third);
    }

    /// <summary>The light of the figures, without shadows and fog.</summary>
    private static uint Shade(MeshData mesh, Vector3[] points, int triangle, float x, float y, Matrix4x4 view)
    {
        int i = mesh.Indices[triangle], j = mesh.Indices[triangle + 1], k = mesh.Indices[triangle + 2];
        var w = Weights(points[i], points[j], points[k], x, y);
        Vertex a = mesh.Vertices[i], b = mesh.Vertices[j], c = mesh.Vertices[k];
        var n = Vector3.Normalize(Vector3.TransformNormal((Vector3)a.Normal * w.X + (Vector3)b.Normal * w.Y + (Vector3)c.Normal * w.Z, view));
        // Colour, gloss and glow come from the first corner alone, while normal and openness are
        // blended across the triangle.
        var paint = new Vector3(a.Colour.X, a.Colour.Y, a.Colour.Z);
        var open = a.Skin.W * w.X + b.Skin.W * w.Y + c.Skin.W * w.Z;
        float gloss = a.Surface.Z, glow = a.Surface.W;

        // Light reaches past the edge of the lit side: it starts at a cosine of -0.4 and is full
        // at 0.9. The next line eases both ends.
        var wrap = Math.Clamp((Vector3.Dot(n, Key) * 0.5f + 0.5f - 0.3f) / 0.65f, 0f, 1f);
        wrap = wrap * wrap * (3f - 2f * wrap);
        open = 0.25f + 0.75f * open * open;
        var light = Vector3.Lerp(new(0.42f, 0.30f, 0.42f), new(0.42f, 0.46f, 0.75f), n.Y * 0.5f + 0.5f) * open
            + new Vector3(1f, 0.93f, 0.82f) * wrap * (0.4f + 0.6f * open) + new Vector3(0.18f, 0.24f, 0.42f) * Math.Max(0f, Vector3.Dot(n, Fill)) * open;
        var edge = MathF.Pow(1f - Math.Clamp(n.Z, 0f, 1f), 3f) * Math.Clamp((n.Y + 0.3f) / 0.9f, 0f, 1f) * open;
        var shine = MathF.Pow(Math.Max(0f, Vector3.Dot(n, Halfway)), 48f) * gloss * wrap;
        // The paint is squared to make it roughly linear before light is added; Byte takes the
        // root again at the end.
        var colour = paint * paint * (light + new Vector3(glow)) + new Vector3(0.35f, 0.4f, 0.6f) * edge + new Vector3(shine * 0.65f);
        var peak = MathF.Max(colour.X, MathF.Max(colour.Y, colour.Z));
        // A peak of 0.7 stays as it is, 1 becomes about 0.89, and no peak passes 1. All channels
        // shrink by the same factor.
        if (peak > 0.7f) colour *= (1f - 0.3f * MathF.Exp((0.7f - peak) / 0.3f)) / peak; // a soft end that keeps the hue
        // Red goes into the lowest byte, which comes first in memory on a little-endian machine,
        // as Rgba8888 wants.
        return Byte(colour.X) | Byte(colour.Y) << 8 | Byte(colour.Z) << 16 | 0xFF000000u;
    }

    private static uint Byte(float linear) => (uint)(MathF.Sqrt(Math.Clamp(linear, 0f, 1f)) * 255f + 0.5f);
}
