/*
 * Holds the table of sprites, each a size, a margin, a corner and a delegate that paints it at a
 * given height. The static constructor fills the table group by group through helpers such as Add,
 * Brick, Card and Soft, which store delegates without running them. Find then serves the sprites
 * by name, and Rehearse runs each delegate once on a tiny canvas. Delegates may leave a transform
 * or clip behind, so whoever paints them has to restore the canvas.
 */
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;

namespace Korvane.Desktop.Ui;

/// <summary>Every sprite by name. Case does not matter, so that enum values can serve as names.</summary>
public static partial class Sprites
{
    /// <summary>
    /// Entries are written through the indexer, so a second sprite whose name differs only in case
    /// replaces the first.
    /// </summary>
    private static readonly Dictionary<string, SpriteArt> All = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Runs before the first use of the class. An exception in any group makes the whole class
    /// unusable for the rest of the process.
    /// </summary>
    static Sprites()
    {
        Blocks();
        Effects();
        Icons();
        Pets();
        Heroes();
        Items();
        Album();
        Forge();
    }

    public static SpriteArt Find(string name)
    {
        if (All.TryGetValue(name, out var art)) return art;
        Log.Warning($"There is no sprite \"{name}\".");
        return All[name] = All["unknown"];
    }

    /// <summary>Paints everything once, too small to see. Later, when a page opens, the code is compiled and the meshes on its icons are ready.</summary>
    public static void Rehearse()
    {
        using var bitmap = new SKBitmap(8, 8);
        using var canvas = new SKCanvas(bitmap);
        // A copy is walked because a delegate that calls Find with a missing name would add to the
        // table and break the enumeration.
        foreach (var art in All.Values.ToArray())
        {
            canvas.ResetMatrix();
            // The longer side is fitted to 8 pixels: a ribbon of 850 by 200 becomes about 8 by
            // 1.9.
            canvas.Scale(8f / Math.Max(art.Size.X, art.Size.Y));
            canvas.Save();
            art.Paint(canvas, art.Size.Y);
            // Drops every saved state, including the clip that Card leaves set, which would
            // otherwise cut into the next sprite. The scale was set before Save and survives,
            // hence the ResetMatrix above.
            canvas.RestoreToCount(0);
        }
    }

    /// <summary>
    /// For art of fixed shape: the corner is 0 and the height given at painting is ignored.
    /// </summary>
    private static void Add(string name, float width, float height, float margin, Action<SKCanvas> paint) =>
        All[name] = new SpriteArt(new Vector2(width, height), margin, 0f, (c, _) => paint(c));

    /// <summary>A brick of the kit, at any height. The corner is the part at each end that never stretches.</summary>
    private static void Brick(string name, float width, float height, float radius, uint top, uint bottom, float lip, float shine,
        float outline = 8f, float sink = 0f) =>
        All[name] = new SpriteArt(new Vector2(width, height), outline > 5f ? 19f : 4f, Math.Max(radius, 8f) + 4f,
            (c, h) => Block(c, width, h, Math.Min(radius, h * 0.5f), top, bottom, Math.Min(lip, h * 0.12f), shine, outline, sink));

    private static void Soft(string name, float width, float height, Action<SKCanvas> paint, float finest = 0.5f) =>
        All[name] = new SpriteArt(new Vector2(width, height), 0f, 0f, (c, _) => paint(c)) { Finest = finest };

    private static void Blocks()
    {
        // Clear fills whatever area is being painted, so this one needs no size.
        All["white"] = new SpriteArt(new Vector2(16, 16), 0f, 2f, (c, _) => c.Clear(SKColors.White));
        foreach (var (name, top, bottom) in ((string, uint, uint)[])
            [("green", 0x5BE04B, 0x1FA63A), ("gold", 0xFFC928, 0xF08A00), ("blue", 0x46B4FF, 0x1D6BEA), ("red", 0xFF5A66, 0xD92245),
                ("purple", PanelLight, Panel), ("off", 0x7B71AF, 0x5F5594)])
        {
            // A pressed button keeps the size of the raised one but loses its lip and sinks by 10,
            // so the two can be swapped in place.
            Brick("button-" + name, 174, 174, 51, top, bottom, 16, name == "off" ? 0.2f : 0.55f);
            Brick("button-" + name + "-down", 174, 174, 51, top, bottom, 0, 0.35f, sink: 10f);
        }
        // Radius and lip are limited by the painted height in Brick: the track asks for a radius
        // of 60, but at its height of 64 it gets 32, and a button's lip of 16 shrinks to 7.2 at a
        // height of 60.
        Brick("pill", 160, 96, 48, Deep, Panel, 0, 0.10f);
        Brick("panel", 190, 400, 59, PanelLight, Panel, 11, 0.25f);
        Brick("inset", 150, 300, 44, 0x2A1D6B, 0x33237A, 0, 0f, 5f);
        Brick("plate", 150, 300, 44, 0xFFFAF0, 0xE8DEFF, 0, 0f, 5f);
        Brick("tabbar", 190, 294, 61, PanelLight, 0x35257C, 0, 0.25f);
        Brick("tab-on", 288, 334, 59, 0xFFDF5A, 0xFF9A1A, 16, 0.6f);
        Brick("track", 140, 64, 60, 0x1B1145, Deep, 0, 0f);
        foreach (var (name, top, bottom) in ((string, uint, uint)[])
            [("gold", 0xFFE25A, 0xFF9A1A), ("green", 0x9BFF6B, 0x2FC447), ("blue", 0x6BE3FF, 0x2B86F5), ("purple", 0xE59BFF, 0x8A3DF0),
                ("red", 0xFF8A8F, 0xE81F43)])
            Brick("fill-" + name, 140, 96, 60, top, bottom, 0, 0.55f, outline: 0f);
        Card("card-common", 0xD3DCFF, 0x7F8BD6, 0x4B55A6);
        Card("card-uncommon", 0xB4F58C, 0x2FB04B, 0x1C7A4A);
        Card("card-rare", 0x7FD0FF, 0x2A6BE8, 0x1C3F9E);
        Card("card-epic", 0xE7A6FF, 0x8A3DF0, 0x4F1FA8);
        Card("card-legendary", 0xFFE78A, 0xFF9A1A, 0xB9480E);
        Card("card-mythical", 0xFFA6C4, 0xE0265F, 0x8E1250);
        Add("ribbon", 850, 200, 19, c =>
        {
            foreach (var s in (int[])[0, 1])
            {
                c.Save();
                // The second run mirrors around 425, half the width, to make the right tail from
                // the same points.
                if (s == 1) c.Scale(-1f, 1f, 425f, 0f);
                using var tail = Poly(0, 59, 147, 59, 147, 195, 0, 195, 48, 127);
                using var line = Swollen(Outline, 16f);
                c.DrawPath(tail, line);
                using var cloth = Plain(0xC4660A);
                c.DrawPath(tail, cloth);
                c.Restore();
            }
            // The front band runs from 73 to 777, centred in 850, and covers the inner ends of the
            // tails, which reach 147. It is the last step, so the shift is not undone here.
            c.Translate(73, 8);
            Block(c, 704, 157, 35, 0xFFE25A, 0xFF9A1A, 13, 0.6f);
        });
    }

    private static void Card(string name, uint top, uint bottom, uint inside) => All[name] = new SpriteArt(new Vector2(426, 880), 19f, 80f, (c, h) =>
    {
        Block(c, 426, h, 64, top, bottom, 19, 0.7f);
        using var p = Gradient(h, inside, bottom);
        c.DrawRoundRect(24, 24, 378, h - 67, 45, 45, p);
        // The clip matches the inner panel just drawn, 24 to 402 across and 24 to h - 43 down. The
        // slanted bands need it: at h = 880 they drift 484 to the left and would run over the
        // frame.
        c.ClipRoundRect(new SKRoundRect(new SKRect(24, 24, 402, h - 43), 45), antialias: true);
        using var gleam = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(20) };
        foreach (var (x, width) in ((float, float)[])[(200, 120), (349, 35)])
        {
            using var band = Poly(x, 0, x + width, 0, x + width - h * 0.55f, h, x - h * 0.55f, h);
            c.DrawPath(band, gleam);
        }
    });

    private static void Effects()
    {
        void Slot(string name, uint top, uint bottom) => Add(name, 253, 253, 14, c =>
        {
            // The outline's centre lies 4 lower than the white disc's, so it shows 5 above and 13
            // below, like a thickness. Each disc covers the middle of the one before, so the order
            // runs from large to small.
            Disc(c, 127, 129, 126, Outline);
            Disc(c, 127, 125, 117, 0xFFFFFF);
            // Only the plain slot gets a dark ring inside the white one, and a slightly smaller
            // ball to leave it visible.
            if (name == "slot") Disc(c, 127, 125, 107, Deep);
            Ball(c, 127, 125, name == "slot" ? 102 : 105, top, bottom);
        });
        Slot("slot", 0x6C55D8, 0x3B2A86);
        Slot("slot-ice", 0x8CEBFF, 0x1E78EA);
        Slot("slot-fire", 0xFFC04A, 0xF03B32);
        Slot("slot-lightning", 0xE59BFF, 0x7A35E0);
        Slot("slot-none", 0xFFE78A, 0xF0861A);
        Add("medal", 293, 293, 11, c =>
        {
            Disc(c, 147, 149, 147, Outline);
            Ball(c, 147, 146, 138, 0xFFFFFF, 0xB9A8FF, 0f);
            Disc(c, 147, 146, 123, Deep);
            Ball(c, 147, 146, 120, PanelLight, 0x2F2173);
        });
        Add("disc", 203, 203, 0, c => Disc(c, 101, 101, 101, 0xFFFFFF));
        Add("dot", 61, 61, 11, c =>
        {
            Disc(c, 31, 35, 31, Outline);
            Disc(c, 31, 31, 30, 0xFFFFFF);
            Ball(c, 31, 31, 24, 0xFF7A80, 0xE81F43);
        });
        Add("marker", 85, 85, 11, c =>
        {
            Disc(c, 43, 46, 43, Outline);
            Disc(c, 43, 42, 41, 0xFFFFFF);
            Ball(c, 43, 42, 34, 0x8E79F2, 0x4A36AE);
        });
        Soft("glow", 256, 256, c => Radial(c, [(0, 1), (0.35f, 0.45f), (1, 0)]));
        Soft("vignette", 128, 256, c =>
        {
            // Squeezing x lets a square of 256 fill the narrow picture, which turns the circle
            // into an ellipse. The radius of 182 just exceeds half the square's diagonal, about
            // 181.
            c.Scale(0.5f, 1f);
            Radial(c, [(0, 0), (0.62f, 0), (1, 1)], 182);
        });
        Soft("shade", 16, 256, c =>
        {
            // The fade ends at 170, and Clamp keeps the rest down to 256 solid white.
            using var shader = SKShader.CreateLinearGradient(new(0f, 0f), new(0f, 170f), [SKColors.White.WithAlpha(0), SKColors.White], SKShaderTileMode.Clamp);
            using var p = new SKPaint { Shader = shader };
            c.DrawRect(0f, 0f, 16f, 256f, p);
        });
        // Clear up to 0.09 and solid from 0.105: a hole with a narrow soft edge.
        Soft("spotlight", 256, 256, c => Radial(c, [(0, 0), (0.09f, 0), (0.105f, 1), (1, 1)]), finest: 1f);
        Soft("rays", 512, 512, c => Rays(c, [(0f, 0.7f), (0.42f, 0.31f), (0.78f, 0.08f), (1f, 0f)]));
        Soft("halo", 512, 512, c => Rays(c, [(0f, 0f), (0.3f, 0f), (0.45f, 0.7f), (0.7f, 0.35f), (1f, 0f)])); // around something that must stay visible
    }

    private static void Rays(SKCanvas c, (float At, float Alpha)[] stops)
    {
        // Stops are fractions of a radius of 250 and must rise. Both callers end at alpha 0, so
        // the rays fade out before their flat ends at the picture's edge.
        using var shader = SKShader.CreateRadialGradient(new(256, 256), 250,
            [.. stops.Select(s => SKColors.White.WithAlpha((byte)(s.Alpha * 255f)))], [.. stops.Select(s => s.At)], SKShaderTileMode.Clamp);
        using var p = new SKPaint { IsAntialias = true, Shader = shader };
        for (var i = 0; i < 14; i++)
        {
            // Each ray is about 11 degrees wide and the step about 26, which leaves gaps of some
            // 15. The turns add up to a full circle, so the canvas ends as it began.
            using var ray = Poly(256, 256, 232, 0, 280, 0);
            c.DrawPath(ray, p);
            c.RotateDegrees(360f / 14f, 256, 256);
        }
    }
}
