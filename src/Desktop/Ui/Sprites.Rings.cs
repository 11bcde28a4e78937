/*
 * Hands Icon one delegate for each boxing ring, all drawn by the same code with different colours.
 * Ring layers the picture from back to front: the dark silhouette, the two visible sides, the
 * floor, the ropes and last the posts.
 */
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;

namespace Korvane.Desktop.Ui;

public static partial class Sprites
{
    /// <summary>Small pictures of the rings, in their colours.</summary>
    private static void Rings()
    {
        Ring("ring-1", 0xA9D8FF, 0x3C78FF, 0x2347C9, 0xDDE4FF, 0xFF4D5E, 0x2F7BFF);
        Ring("ring-2", 0x8B9BFF, 0x5A45E0, 0x35299E, 0x7BF0FF, 0xF06BFF, 0x35E0FF);
        Ring("ring-3", 0xF2FBFF, 0x8FDCFF, 0x4FA8E8, 0xFFFFFF, 0x6BD0FF, 0xFFFFFF);
        Ring("ring-4", 0xC9A6FF, 0x8A45F0, 0x5A22B8, 0xFFD84A, 0xFFC928, 0xFFF0B8);
        Ring("ring-5", 0xFFF4D0, 0xFFC928, 0xE08A10, 0xFFFFFF, 0xFFFFFF, 0xFFD84A);
    }

    private static void Ring(string name, uint canvas, uint left, uint right, uint post, uint highRope, uint lowRope) => Icon(name, c =>
    {
        const float high = 36f;
        // The floor's corners in the order far, right, near, left. Neighbours in this list share a
        // rope.
        ReadOnlySpan<(float X, float Y)> corners = [(64, 46), (120, 72), (64, 100), (8, 72)];
        Rim(c, 64, 46 - high, 120, 72 - high, 120, 92, 64, 120, 8, 92, 8, 72 - high);
        // The silhouette reaches up by the height of the posts, so the space behind the ropes is
        // dark too.
        Facet(c, Outline, 64, 46 - high, 120, 72 - high, 120, 92, 64, 120, 8, 92, 8, 72 - high);
        Facet(c, left, 8, 72, 64, 100, 64, 120, 8, 92);
        Facet(c, right, 120, 72, 64, 100, 64, 120, 120, 92);
        Facet(c, canvas, 64, 46, 120, 72, 64, 100, 8, 72);
        using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        for (var i = 0; i < 4; i++) // the far corner first
        {
            // The remainder closes the loop: for i = 3 the left corner joins the far one. Ropes
            // hang 14 and 28 above the floor on posts of 36.
            var (a, b) = (corners[i], corners[(i + 1) % 4]);
            foreach (var (colour, up) in (ReadOnlySpan<(uint, float)>)[(lowRope, 14f), (highRope, 28f)])
            {
                pen.Color = Colour(colour);
                pen.StrokeWidth = 5.5f;
                c.DrawLine(a.X, a.Y - up, b.X, b.Y - up, pen);
            }
        }
        // Posts follow the ropes to hide where they meet. The stroke of 17 under the one of 9
        // leaves an outline of 4 on each side.
        foreach (var (x, y) in corners)
        {
            pen.Color = Colour(Outline);
            pen.StrokeWidth = 17f;
            c.DrawLine(x, y, x, y - high, pen);
            pen.Color = Colour(post);
            pen.StrokeWidth = 9f;
            c.DrawLine(x, y, x, y - high, pen);
        }
    });
}
