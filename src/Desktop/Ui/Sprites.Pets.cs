/*
 * Registers the pet portraits, a plain white card and two white fades to lay over it. Pets stores
 * delegates, and when one is painted Portrait picks a face by mesh name and draws it in shades
 * that Fur derives from one tint. The faces are centred on x = 64 and painted from back to front,
 * so later shapes hide the ends of earlier ones. Paired features are drawn through Sides, which
 * changes the canvas between the two runs of a loop.
 */
using Korvane.Game.Data;
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;

namespace Korvane.Desktop.Ui;

/// <summary>The pet cards: a face for each pet in its own colour, and a white card that takes the colour of a rarity.</summary>
public static partial class Sprites
{
    private static void Pets()
    {
        Brick("card-plain", 260, 360, 48, 0xFFFFFF, 0xE4E0F4, 12, 0.6f);
        // The three strengths belong to the gradient stops 0, 0.45 and 1. This one is solid white
        // at the top and gone at 45%; the next is clear down to 45% and grows to solid at the
        // bottom.
        Shade("shade-top", [1f, 0f, 0f]);
        Shade("shade-bottom", [0f, 0f, 1f]);
        foreach (var (icon, mesh, tint) in PetTable.Portraits) Icon(icon, c => Portrait(c, mesh, new Fur(tint)));
    }

    /// <summary>Lies on the face of a white card, stronger towards one end.</summary>
    private static void Shade(string name, float[] strength) => All[name] = new SpriteArt(new Vector2(260f, 360f), 4f, 52f, (c, h) =>
    {
        // The gradient spans the same 8 to h - 20 as the rectangle below, so the end strengths
        // fall on its edges. A strength list must hold three values, one for each position.
        using var shader = SKShader.CreateLinearGradient(new(0f, 8f), new(0f, h - 20f), [.. strength.Select(s => SKColors.White.WithAlpha((byte)(s * 255f)))],
            [0f, 0.45f, 1f], SKShaderTileMode.Clamp);
        using var p = new SKPaint { IsAntialias = true, Shader = shader };
        // On a low card the radius falls to half the rectangle's height: at h = 88 it is 30
        // instead of 40.
        var radius = Math.Min(40f, (h - 28f) * 0.5f);
        c.DrawRoundRect(8f, 8f, 244f, h - 28f, radius, radius, p);
    });

    private readonly record struct Fur(uint Tint)
    {
        public uint Light => Blend(Tint, 0xFFFFFF, 0.35f);
        public uint Dark => Blend(Tint, Outline, 0.2f);
        public uint Deep => Blend(Tint, Outline, 0.45f);

        /// <summary>
        /// Mix returns a colour, while the drawing helpers take 0xRRGGBB numbers, so the channels
        /// are packed again and alpha is dropped.
        /// </summary>
        private static uint Blend(uint a, uint b, float t)
        {
            var mixed = Mix(a, b, t);
            return (uint)(mixed.Red << 16 | mixed.Green << 8 | mixed.Blue);
        }
    }

    /// <summary>
    /// A mesh name without a case of its own gets the fox face, so a new pet still has a portrait
    /// before its face is drawn.
    /// </summary>
    private static void Portrait(SKCanvas c, string mesh, Fur fur)
    {
        switch (mesh)
        {
            case MeshNames.PetOwl: Owl(c, fur); break;
            case MeshNames.PetDragon: Dragon(c, fur); break;
            case MeshNames.PetBunny: Bunny(c, fur); break;
            case MeshNames.PetTurtle: Turtle(c, fur); break;
            case MeshNames.PetFrog: Frog(c, fur); break;
            default: Fox(c, fur); break;
        }
    }

    private static void Fox(SKCanvas c, Fur fur)
    {
        // The ears come first because the head painted next covers their lower ends.
        foreach (var _ in Sides(c))
        {
            Part(c, fur.Light, fur.Dark, 14, 58, 18, 2, 56, 36);
            Patch(c, 0x5A2E3A, 0x5A2E3A, 20, 14, 18, 2, 34, 16);
            Patch(c, 0xFFF4E6, 0xFFD9C2, 25, 42, 24, 22, 41, 36);
        }
        Part(c, fur.Light, fur.Dark, 64, 26, 104, 40, 122, 80, 96, 104, 64, 120, 32, 104, 6, 80, 24, 40);
        Patch(c, 0xFFFFFF, 0xF2E6FF, 64, 82, 92, 76, 114, 82, 92, 102, 64, 114, 36, 102, 14, 82, 36, 76);
        Eyes(c, 24f, 66f, 11f);
        Oval(c, 64f, 97f, 10f, 7.5f, Outline);
    }

    private static void Owl(SKCanvas c, Fur fur)
    {
        foreach (var _ in Sides(c)) Part(c, fur.Light, fur.Dark, 16, 52, 12, 4, 54, 26);
        Round(c, 64f, 68f, 56f, 51f, fur.Light, fur.Dark);
        foreach (var _ in Sides(c))
        {
            Oval(c, 40f, 64f, 27f, 28f, 0xFFFFFF);
            Oval(c, 42f, 64f, 19f, 20f, 0xFFC928);
        }
        // The white and yellow ovals above already serve as eyeballs, so Eyes adds just the pupils
        // and glints.
        Eyes(c, 20f, 64f, 12f, hasWhite: false);
        Part(c, 0xFFC04A, 0xF0771A, 54, 78, 74, 78, 64, 98);
    }

    private static void Bunny(SKCanvas c, Fur fur)
    {
        foreach (var _ in Sides(c))
        {
            // Sides saves nothing before its first run, so without this pair the tilt of the left
            // ear would carry over to the right ear and the head. In the second run the tilt is
            // mirrored as well, and the ears lean apart.
            c.Save();
            c.RotateDegrees(-12f, 42f, 40f);
            Round(c, 42f, 30f, 15f, 36f, fur.Light, fur.Tint);
            Oval(c, 42f, 32f, 7f, 25f, 0xFF9DBE);
            c.Restore();
        }
        Round(c, 64f, 80f, 50f, 42f, fur.Light, fur.Dark);
        foreach (var _ in Sides(c)) Oval(c, 52f, 99f, 15f, 12f, 0xFFFFFF);
        Eyes(c, 23f, 76f, 11f);
        Patch(c, 0xFF8FB4, 0xF0557F, 55, 86, 73, 86, 64, 95);
        // Two arcs of half width 7 span 50 to 64 and 64 to 78, so they meet under the nose.
        foreach (var x in (ReadOnlySpan<float>)[57f, 71f]) Smile(c, x, 97f, 7f);
    }

    private static void Turtle(SKCanvas c, Fur fur)
    {
        // The shell and its plates lie behind the head, which leaves only their upper and outer
        // parts in view.
        Round(c, 64f, 62f, 60f, 56f, 0xD99A5B, 0x8C5A3A);
        foreach (var _ in Sides(c))
        {
            Patch(c, 0xF2BE7A, 0xC98A4B, 16, 50, 36, 40, 42, 62, 24, 76, 12, 68);
            Patch(c, 0xF2BE7A, 0xC98A4B, 26, 26, 50, 14, 58, 32, 40, 36);
        }
        Round(c, 64f, 80f, 42f, 38f, fur.Light, fur.Dark);
        Eyes(c, 19f, 74f, 11f);
        Smile(c, 64f, 92f, 17f);
    }

    private static void Frog(SKCanvas c, Fur fur)
    {
        foreach (var _ in Sides(c)) Round(c, 34f, 38f, 23f, 23f, fur.Light, fur.Tint);
        Round(c, 64f, 78f, 58f, 40f, fur.Light, fur.Dark);
        foreach (var _ in Sides(c))
        {
            // These ovals have no outline and cover the stretch of head outline that crosses the
            // eye bumps, so bumps and head look like one piece. They must follow the head and
            // precede the eyes.
            Oval(c, 34f, 42f, 20f, 22f, fur.Light);
            Oval(c, 22f, 84f, 9f, 6f, 0xFF8FB4);
        }
        Eyes(c, 30f, 38f, 13f);
        Smile(c, 64f, 82f, 30f);
    }

    private static void Dragon(SKCanvas c, Fur fur)
    {
        foreach (var _ in Sides(c))
        {
            Part(c, 0xFFF2B8, 0xF0A61A, 32, 40, 8, -6, 54, 26);
            // A frill in place of ears
            using var frill = Soft([30, 50, -2, 40, 8, 62, -6, 74, 10, 84, 4, 102, 34, 98], 4f);
            Figure(c, frill, 0xFFC08A, 0xF0602A, 12f);
        }
        // The middle horn sits on the axis, so it is drawn once, outside the mirrored loop.
        Part(c, 0xFFF2B8, 0xF0A61A, 53, 30, 64, -2, 75, 30);
        Round(c, 64f, 72f, 47f, 47f, fur.Light, fur.Dark);
        Oval(c, 64f, 98f, 31f, 18f, 0xFFF0B8);
        Eyes(c, 21f, 64f, 13f);
        foreach (var _ in Sides(c)) Oval(c, 54f, 89f, 4f, 3f, fur.Deep);
        Smile(c, 64f, 100f, 15f);
    }

    /// <summary>The loop runs twice: for the left side, and mirrored for the right one.</summary>
    private static IEnumerable<int> Sides(SKCanvas c)
    {
        // The canvas changes happen between the runs, so callers must draw inside a foreach and
        // let it finish. Leaving during the second run would skip Restore and keep the canvas
        // mirrored. The mirror maps x to 128 - x: an ear at 34 appears again at 94.
        yield return 0;
        c.Save();
        c.Scale(-1f, 1f, 64f, 0f);
        yield return 1;
        c.Restore();
    }

    /// <summary>A polygon with soft corners.</summary>
    private static void Part(SKCanvas c, uint top, uint bottom, params float[] xy)
    {
        using var path = Soft(xy, 14f);
        Figure(c, path, top, bottom, 12f);
    }

    /// <summary>The same without an outline.</summary>
    private static void Patch(SKCanvas c, uint top, uint bottom, params float[] xy)
    {
        using var path = Soft(xy, 8f);
        // The gradient starts at the top of the shape itself, so both colours span the patch
        // wherever it lies.
        using var fill = Gradient(path.Bounds.Height, top, bottom, path.Bounds.Top);
        c.DrawPath(path, fill);
    }

    /// <summary>
    /// The caller owns the result and must dispose it. The corner effect is baked into the
    /// geometry, so outline and fill can share the same rounded path; the fallback is a copy
    /// because the source path is disposed on return.
    /// </summary>
    private static SKPath Soft(float[] xy, float corner)
    {
        using var path = Poly(xy);
        using var effect = SKPathEffect.CreateCorner(corner);
        using var soft = new SKPaint { PathEffect = effect };
        return soft.GetFillPath(path) ?? new SKPath(path);
    }

    /// <summary>
    /// Here and in Oval, wide and high are radii, not full sizes.
    /// </summary>
    private static void Round(SKCanvas c, float x, float y, float wide, float high, uint top, uint bottom, float line = 12f)
    {
        using var path = new SKPath();
        path.AddOval(new SKRect(x - wide, y - high, x + wide, y + high));
        Figure(c, path, top, bottom, line);
    }

    private static void Oval(SKCanvas c, float x, float y, float wide, float high, uint colour)
    {
        using var p = Plain(colour);
        c.DrawOval(x, y, wide, high, p);
    }

    /// <param name="apart">From the middle of the face.</param>
    private static void Eyes(SKCanvas c, float apart, float y, float size, bool hasWhite = true)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var x = 64f + apart * side;
            if (hasWhite) Oval(c, x, y, size * 1.25f, size * 1.45f, 0xFFFFFF);
            // Pupils move 1.5 towards the nose on both sides, but the glint moves 3 to the left on
            // both, as if lit from one place. With apart 24 the pupils sit at 41.5 and 86.5, the
            // glints at 38.5 and 83.5.
            Oval(c, x - side * 1.5f, y + 1f, size * 0.9f, size * 1.1f, Outline);
            Oval(c, x - side * 1.5f - 3f, y - size * 0.4f, size * 0.36f, size * 0.4f, 0xFFFFFF);
        }
    }

    private static void Smile(SKCanvas c, float x, float y, float half)
    {
        using var line = Stroke(Outline, 5f);
        using var path = new SKPath();
        path.MoveTo(x - half, y);
        // A quadratic curve reaches halfway to its control point, so the mouth sags by 0.35 of
        // half: 10.5 for the frog's 30.
        path.QuadTo(x, y + half * 0.7f, x + half, y);
        c.DrawPath(path, line);
    }
}
