/*
 * Builds the boxing rings from a table of styles: for each, a ground, posts and ropes, and
 * separately the painted emblem. All and Emblems hand out names with functions, so a mesh is made
 * when its function is called and not before. The builders lay out one side, towards -z, and turn
 * it by quarter circles for the other three. Ornaments and badges are drawn at the origin; the
 * caller notes the vertex count first and then moves what was added with Place. The canvas lies at
 * y 0 and the surroundings at Ground.
 */
using Korvane.Game.Combat;
using Korvane.Game.Data;
using SkiaSharp;

namespace Korvane.Desktop.Meshes;

/// <summary>The five rings, each in pieces that fit all the others: the ground with its steps, the posts, the ropes, and the emblem on the canvas.</summary>
public static class RingMeshes
{
    /// <summary>
    /// Outer is the edge of the platform, 0.55 beyond the ropes' square; skirt, trim, steps and
    /// carpet are measured from it.
    /// </summary>
    private const float Half = ArenaPlan.RingHalf, Ground = ArenaPlan.GroundLevel, Outer = Half + 0.55f;

    /// <summary>Canvas covered by the emblem.</summary>
    private const float Emblem = 2.06f;

    /// <summary>
    /// Twelve colours of the same type follow one another, so two swapped in a style still compile.
    /// Keep to the order of this list.
    /// </summary>
    private sealed record Style(uint Platform, uint PlatformDark, uint Skirt, uint SkirtOther, uint Trim, uint Post, uint Cap, uint Pad, uint PadOther,
        uint RopeLow, uint RopeMiddle, uint RopeHigh)
    {
        /// <summary>The platform takes the colours of the chapter.</summary>
        public bool FollowsHall { get; init; }

        /// <summary>Light of the trim, the ropes and every second panel.</summary>
        public float Glow { get; init; }
        /// <summary>
        /// Draws at the origin with its foot at y 0; Posts calls it once per post and moves the
        /// result. Null leaves the post bare.
        /// </summary>
        public Action<MeshData>? Ornament { get; init; }

        /// <summary>On every second panel of the skirt.</summary>
        public Action<MeshData>? Badge { get; init; }
    }

    /// <summary>
    /// The position in this table is the identity of a ring: names use index + 1, while PaintEmblem
    /// and Figure choose by the index itself. Reordering the styles without those switches would
    /// give rings the wrong emblem.
    /// </summary>
    private static readonly Style[] Styles =
    [
        new(Palette.Apron, Palette.ApronDark, 0x3C78FF, 0xF4F7FF, Palette.Gold, Palette.Steel, Palette.Gold, Palette.RopeRed, Palette.RopeBlue,
        Palette.RopeBlue, Palette.White, Palette.RopeRed) { FollowsHall = true },
        new(0x4536C8, 0x2F2496, 0x35E0FF, 0x5A45E0, 0x35E0FF, 0x3B2FA8, 0x7BF0FF, 0xE04DFF, 0x35C8FF, 0x35E0FF, 0xF06BFF, 0x35E0FF) { Glow = 0.55f,
            Ornament = Lamp, Badge = m => Bolt(m, 0xFFF36B) },
        new(0xD9F3FF, 0x7CC4F5, 0x8FDCFF, 0xF2FBFF, 0xFFFFFF, 0xC4ECFF, 0xFFFFFF, 0x4FB4FF, 0xA9E6FF, 0x8FE9FF, 0xFFFFFF, 0x8FE9FF) { Glow = 0.12f,
            Ornament = Crystals, Badge = m => Gem(m, 0x5FD0FF, 0.17f, 0.26f) },
        new(0x7A3BE8, 0x4F22A8, 0x6A2FD0, 0xFFC928, Palette.Gold, Palette.Gold, Palette.GoldLight, 0x8A45F0, 0xFFE07A, 0xFFC928, 0xFFF0B8,
            0xFFC928) { Glow = 0.08f, Ornament = Crown, Badge = m => Gem(m, 0xFF6BD0, 0.15f, 0.2f) },
        new(0xFFFFFF, 0xC9D6FF, 0xFFFFFF, 0xFFC928, Palette.Gold, 0xFFFFFF, Palette.Gold, 0xFFC928, 0xFFFFFF, 0xFFD84A, 0xFFFFFF, 0xFFD84A) { Glow = 0.18f,
            Ornament = Diamond, Badge = m => Star(m, 0xFF9A1A, 0.3f) },
    ];

    /// <summary>
    /// Three entries for each style. Ropes cast their shadow from a coarser copy, 5 points and 4
    /// sides instead of 13 and 8, and the ground from a single box.
    /// </summary>
    public static IEnumerable<(string Name, Func<MeshSource> Build)> All() => Styles.SelectMany<Style, (string, Func<MeshSource>)>(static (style, i) =>
    [
        (RingMeshNames.Ground(i + 1),
        () => new MeshSource(Platform(style), shadow: new MeshData().Box(new(0f, -0.66f, 0f), new(Half + 0.5f, 0.64f, Half + 0.5f), 0f, Palette.White))
            { HallColour = style.FollowsHall ? static hall => hall.Apron : null }),
        (RingMeshNames.Posts(i + 1), () => new MeshSource(Posts(style), shadow: PostShadow())),
        (RingMeshNames.Ropes(i + 1), () => new MeshSource(Ropes(style, 13, 8), shadow: Ropes(style, 5, 4))),
    ]);

    /// <summary>Large paintings, of which only that of the own ring is seen.</summary>
    public static IEnumerable<(string Name, Func<MeshSource> Build)> Emblems() => Styles.Select<Style, (string, Func<MeshSource>)>(static (_, i) =>
        (RingMeshNames.Emblem(i + 1),
        () => new MeshSource(new MeshData().RoundGround(0.009f, Emblem, 48, Palette.White, 0.05f),
        kind: MeshKind.Ground) { Painting = Paintings.Paint(768, (c, p) => PaintEmblem(c, p, i)) }));

    /// <summary>
    /// Quarter turns about the vertical axis, for side 0 to 3.
    /// </summary>
    private static Matrix4x4 Side(int side) => Matrix4x4.CreateRotationY(side * MathF.PI / 2f);

    private static MeshData Platform(Style s)
    {
        var m = new MeshData();
        // Half sizes again: centred at -0.17 with a half height of 0.17, the slab has its top
        // exactly at y 0. The darker block below is 0.18 narrower on each side, which leaves room
        // for the skirt.
        m.Box(new(0f, -0.17f, 0f), new(Outer, 0.17f, Outer), 0.09f, s.Platform, 0.2f, tinted: s.FollowsHall);
        m.Box(new(0f, -0.80f, 0f), new(Outer - 0.18f, 0.65f, Outer - 0.18f), 0.05f, s.PlatformDark, tinted: s.FollowsHall);
        m.Box(new(0f, Ground + 0.08f, 0f), new(Outer + 0.05f, 0.1f, Outer + 0.05f), 0.06f, s.Trim, 0.4f, s.Glow);
        for (var side = 0; side < 4; side++)
        {
            var turn = Side(side);
            var centre = Vector3.Transform(new(0f, -0.79f, -Outer + 0.14f), turn);
            // The direction in which the panels follow one another. It also serves as a half size
            // below, so the signs from the turn have to go.
            var along = Vector3.Abs(Vector3.Transform(Vector3.UnitX, turn));
            // Seven panels, 1.27 apart and 1.10 wide, so gaps of 0.17 remain. Since -2 % 2 is 0
            // and -3 % 2 is -1, the test for zero alternates correctly for negative i too: -2, 0
            // and 2 are the first kind.
            for (var i = -3; i <= 3; i++)
            {
                var isFirst = i % 2 == 0;
                var at = centre + along * i * 1.27f;
                // For side 0 this gives half sizes of (0.55, 0.40, 0.05): wide along the side and
                // thin across it.
                m.Box(at, along * 0.5f + new Vector3(0.05f, 0.40f, 0.05f), 0.05f, isFirst ? s.Skirt : s.SkirtOther, 0.1f, isFirst ? s.Glow * 0.5f : 0f,
                    tinted: isFirst && s.FollowsHall);
                if (isFirst || s.Badge is not { } badge) continue;
                // The badge is appended at the origin, so the count before it marks where its
                // vertices begin.
                var first = m.Vertices.Count;
                badge(m);
                // Turn first, then move. The panel's face lies 0.05 out from its centre, so 0.07
                // holds the badge 0.02 in front of it.
                m.Place(first, turn * Matrix4x4.CreateTranslation(at + Vector3.Transform(new(0f, 0f, -0.07f), turn)));
            }
        }
        for (var i = 0; i < 3; i++) // steps at the near side
        {
            // Each step is 0.35 higher and 0.36 nearer to the ring than the last, starting 0.95
            // outside the platform.
            float y = Ground + 0.34f + i * 0.35f, z = -Outer - 0.95f + i * 0.36f;
            m.Box(new(0f, y - 0.2f, z), new(1.0f, 0.2f, 0.2f), 0.04f, s.PlatformDark, 0.2f, tinted: s.FollowsHall);
            m.Box(new(0f, y, z), new(1.08f, 0.05f, 0.23f), 0.045f, s.FollowsHall ? 0x4C7DFF : s.Platform, 0.3f, tinted: s.FollowsHall);
            m.Box(new(0f, y, z - 0.2f), new(1.1f, 0.06f, 0.05f), 0.045f, s.Trim, 0.5f, s.Glow);
        }
        // A gold strip with a narrower carpet on top. The 0.008 between their heights keeps the
        // two from flickering through each other.
        return m.Carpet(1.65f, Ground + 0.016f, -Outer, -45f, Palette.Gold).Carpet(1.45f, Ground + 0.024f, -Outer, -45f, Palette.Carpet);
    }

    private static MeshData Posts(Style s)
    {
        var m = new MeshData();
        for (var side = 0; side < 4; side++)
        {
            // One corner, turned to the other three. It lies 0.12 outside the ropes' square in
            // both directions.
            var corner = Vector3.Transform(new(Half + 0.12f, 0f, -Half - 0.12f), Side(side));
            m.Box(corner + new Vector3(0f, 0.95f, 0f), new(0.17f, 0.95f, 0.17f), 0.16f, s.Post, 0.8f, steps: 2);
            m.Box(corner + new Vector3(0f, 1.98f, 0f), new(0.24f, 0.13f, 0.24f), 0.12f, s.Cap, 0.8f, s.Glow * 0.5f, steps: 2);
            var inwards = -Vector3.Normalize(corner with { Y = 0f });
            // The pad is pushed 0.14 diagonally towards the middle, so it shows on the inner side
            // of the post. Opposite corners have the same colour, as side % 2 alternates around
            // the ring.
            m.Box(corner + inwards * 0.14f + new Vector3(0f, 1.02f, 0f), new(0.27f, 0.72f, 0.27f), 0.15f, side % 2 == 0 ? s.Pad : s.PadOther, 0.45f, steps: 2);
            if (s.Ornament is null) continue;
            var first = m.Vertices.Count;
            s.Ornament(m);
            // The cap ends at y 2.11, so an ornament placed at 2.1 sinks in slightly and leaves no
            // gap.
            m.Place(first, Matrix4x4.CreateTranslation(corner + new Vector3(0f, 2.1f, 0f)));
        }
        return m;
    }

    /// <summary>
    /// A plain box for each post, without ornament or cap. It uses nothing of the style, so the
    /// shadow is alike for all rings.
    /// </summary>
    private static MeshData PostShadow()
    {
        var m = new MeshData();
        for (var side = 0; side < 4; side++)
            m.Box(Vector3.Transform(new(Half + 0.08f, 1f, -Half - 0.08f), Side(side)), new(0.25f, 1.05f, 0.25f), 0.12f, Palette.White);
        return m;
    }

    /// <summary>
    /// Twelve ropes: three heights on four sides. It needs at least two points, because t divides
    /// by points - 1.
    /// </summary>
    private static MeshData Ropes(Style s, int points, int sides)
    {
        var m = new MeshData();
        ReadOnlySpan<uint> ropes = [s.RopeLow, s.RopeMiddle, s.RopeHigh];
        // One buffer, reserved outside the loops and overwritten for each rope; reserving it
        // inside would use more stack with every pass.
        Span<Vector3> path = stackalloc Vector3[points];
        for (var side = 0; side < 4; side++)
            for (var level = 0; level < 3; level++)
            {
                for (var i = 0; i < points; i++)
                {
                    // Runs from -1 at one post to 1 at the other, so 1 - t * t is 0 at the ends
                    // and 1 in the middle.
                    var t = 2f * i / (points - 1) - 1f;
                    // The ropes hang at 0.55, 1.05 and 1.55. In the middle they sag by 0.10 and
                    // bow outwards by 0.06, so the lowest passes there at 0.45; at the ends they
                    // meet inside the posts.
                    path[i] = Vector3.Transform(new(t * Half, 0.55f + level * 0.5f - 0.10f * (1f - t * t), -Half - 0.12f - 0.06f * (1f - t * t)), Side(side));
                }
                m.Tube(path, 0.062f, ropes[level], 0.5f, sides, s.Glow);
            }
        return m;
    }

    // What stands on the posts, from the middle of its foot

    private static void Lamp(MeshData m) => m.Box(new(0f, 0.24f, 0f), new(0.25f), 0.25f, 0x9BF6FF, 0.6f, 0.9f, steps: 4);

    private static void Crystals(MeshData m)
    {
        foreach (var (x, z, size, lean)
            in (ReadOnlySpan<(float, float, float, float)>)[(0f, 0f, 1f, 0f), (0.2f, 0.06f, 0.6f, -0.5f), (-0.16f, -0.12f, 0.55f, 0.5f)])
        {
            var first = m.Vertices.Count;
            Spindle(m, 6, 0.17f, 0.62f, 0.14f, 0xA6EBFF, 0.35f);
            // Scale and lean act around the waist at the origin, so they must come before the
            // move. At 0.08 the big crystal's lower point, 0.14 down, reaches into the cap.
            m.Place(first, Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(lean) * Matrix4x4.CreateTranslation(x, 0.08f, z));
        }
    }

    private static void Crown(MeshData m)
    {
        m.Box(new(0f, 0.1f, 0f), new(0.3f, 0.1f, 0.3f), 0.09f, Palette.Gold, 0.9f, 0.05f, steps: 2);
        for (var i = 0; i < 4; i++)
        {
            // Covers the spike and its little ball, so that one Place moves both to a corner: i %
            // 2 picks x and i < 2 picks z.
            var first = m.Vertices.Count;
            Spindle(m, 4, 0.1f, 0.3f, 0.08f, Palette.GoldLight, 0.1f);
            m.Box(new(0f, 0.32f, 0f), new(0.06f), 0.06f, 0xFF5FB0, 0.9f, 0.2f, steps: 2);
            m.Place(first, Matrix4x4.CreateTranslation(i % 2 == 0 ? 0.22f : -0.22f, 0.22f, i < 2 ? 0.22f : -0.22f));
        }
        // Rounding equal to the half size turns the box into a ball.
        m.Box(new(0f, 0.3f, 0f), new(0.15f), 0.15f, 0x8A45F0, 0.9f, 0.1f, steps: 3);
    }

    private static void Diamond(MeshData m)
    {
        var first = m.Vertices.Count;
        Spindle(m, 8, 0.36f, 0.2f, 0.44f, 0x7BF0FF, 0.5f);
        // The waist goes to y 0.5, so the stone stands from 0.06 to 0.70.
        m.Place(first, Matrix4x4.CreateTranslation(0f, 0.5f, 0f));
        for (var i = 0; i < 4; i++) // its setting
        {
            // The half step puts the four prongs on the diagonals. Each rises from the foot to
            // just below the waist of the stone.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 2f);
            m.Tube([new(sin * 0.1f, 0.02f, cos * 0.1f), new(sin * 0.28f, 0.22f, cos * 0.28f), new(sin * 0.34f, 0.48f, cos * 0.34f)],
                0.045f, Palette.Gold, 0.9f, 6);
        }
    }

    /// <summary>Two points on a common waist, which lies at the origin.</summary>
    private static void Spindle(MeshData m, int sides, float radius, float up, float down, uint colour, float glow)
    {
        // Each side gets one facet up and one down. Glow alternates, in opposite order above and
        // below, and the pattern closes because the callers pass even numbers of sides.
        for (var i = 0; i < sides; i++)
        {
            var (a, b) = (On(i), On(i + 1));
            m.Facet(a, b, new(0f, up, 0f), colour, 0.9f, i % 2 == 0 ? glow : glow * 0.5f);
            m.Facet(a, b, new(0f, -down, 0f), colour, 0.9f, i % 2 == 0 ? glow * 0.4f : glow * 0.7f);
        }

        Vector3 On(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            return new(sin * radius, 0f, cos * radius);
        }
    }

    // Badges lie in the plane z = 0 and stand out towards -z.

    private static void Gem(MeshData m, uint colour, float across, float high)
    {
        // A low pyramid with four faces and an open back, which the panel hides.
        ReadOnlySpan<Vector3> rim = [new(0f, high, 0f), new(across, 0f, 0f), new(0f, -high, 0f), new(-across, 0f, 0f)];
        for (var i = 0; i < 4; i++) m.Facet(rim[i], rim[(i + 1) % 4], new(0f, 0f, -0.1f), colour, 0.9f, 0.15f + 0.12f * (i % 2));
    }

    private static void Star(MeshData m, uint colour, float size)
    {
        // Ten facets from the rim to a raised middle. Even corners are tips and odd ones notches;
        // corner 10 is even like corner 0, so the star closes.
        for (var i = 0; i < 10; i++) m.Facet(On(i), On(i + 1), new(0f, 0f, -0.09f), colour, 0.7f, 0.1f + 0.15f * (i % 2));

        Vector3 On(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 5f);
            var r = i % 2 == 0 ? size : size * 0.46f;
            return new(sin * r, cos * r, 0f);
        }
    }

    private static void Bolt(MeshData m, uint colour)
    {
        // The outline has notches, so it is split by hand into four triangles that stay within it.
        ReadOnlySpan<Vector3> p = [new(0.07f, 0.3f, -0.02f), new(-0.14f, -0.03f, -0.02f), new(0.0f, -0.03f, -0.02f), new(-0.07f, -0.3f, -0.02f),
            new(0.14f, 0.05f, -0.02f), new(0.01f, 0.05f, -0.02f)];
        m.Facet(p[0], p[1], p[5], colour, 0.3f, 0.9f);
        m.Facet(p[1], p[2], p[5], colour, 0.3f, 0.9f);
        m.Facet(p[2], p[4], p[5], colour, 0.3f, 0.9f);
        m.Facet(p[2], p[3], p[4], colour, 0.3f, 0.9f);
    }

    private static void PaintEmblem(SKCanvas c, SKPaint p, int ring)
    {
        // Border and ground of the emblem. Ring 0 takes the last case.
        var (line, ground) = ring switch
        {
            1 => (0x4536C8u, 0x5F6BFFu),
            2 => (0x49B8FFu, 0x8FDCFFu),
            3 => (0x7A3BE8u, 0xA87BFFu),
            4 => (0xF0A21Eu, 0xFFCB4Au),
            _ => (Palette.CanvasLine, 0x6FA8FFu),
        };
        // The picture is 768 wide and 1024 x 0.75 = 768, so from here on the drawing uses units of
        // 1024 with the origin in the middle. The move comes after the scale and is therefore
        // given in those units.
        c.Scale(0.75f);
        c.Translate(512, 512);
        c.Clear(SKColors.White);
        p.Color = Paintings.Solid(line);
        c.DrawCircle(0, 0, 472, p);
        p.Color = Paintings.Solid(ground);
        // Covers the first disc except for a border 74 units wide.
        c.DrawCircle(0, 0, 398, p);
        using var figure = Figure(ring);
        p.Color = SKColors.White;
        // The stroke adds 23 units around the filled figure, and the round joins soften its
        // corners.
        p.Style = SKPaintStyle.StrokeAndFill;
        p.StrokeWidth = 46;
        p.StrokeJoin = SKStrokeJoin.Round;
        c.DrawPath(figure, p);
    }

    /// <summary>
    /// Returns a new path around the origin, with y pointing down; the caller has to dispose of it.
    /// </summary>
    private static SKPath Figure(int ring)
    {
        var path = new SKPath();
        switch (ring)
        {
            case 1:
                path.AddPoly([new(60, -300), new(-190, 40), new(-20, 40), new(-60, 300), new(190, -60), new(20, -60)]);
                break;
            case 2: // a snow crystal
                for (var i = 0; i < 6; i++)
                {
                    var arm = SKPath.ParseSvgPathData(
                        "M-14,0 L-14,-150 L-96,-206 L-78,-234 L-14,-190 L-14,-300 L14,-300 L14,-190 L78,-234 L96,-206 L14,-150 L14,0 Z");
                    // Every arm is drawn pointing up and turned by a multiple of 60 degrees. They
                    // overlap in the middle and fill as one shape.
                    arm.Transform(SKMatrix.CreateRotationDegrees(i * 60));
                    path.AddPath(arm);
                }
                break;
            case 3:
                path.AddPoly([new(-250, 190), new(-290, -160), new(-130, -10), new(0, -250), new(130, -10), new(290, -160), new(250, 190)]);
                break;
            // Rings 0 and 4 both get the star, with tips at 310 and notches at 150.
            default:
                for (var i = 0; i < 10; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.PI / 5f);
                    var r = i % 2 == 0 ? 310f : 150f;
                    // The minus turns the first tip upwards, since y grows downwards on the
                    // canvas.
                    if (i == 0) path.MoveTo(sin * r, -cos * r);
                    else path.LineTo(sin * r, -cos * r);
                }
                path.Close();
                break;
        }
        return path;
    }
}
