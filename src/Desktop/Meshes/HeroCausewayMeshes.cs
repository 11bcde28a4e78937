/*
 * Builds the scenery of the hero battles and the flat or bubble-like shapes of the abilities. All
 * pairs the names from HeroCauseway with functions; Shaped and Sheer wrap a drawing method so that
 * each call fills a fresh MeshData, while head and gate are sculptures that go through
 * MeshLibrary. Most scenery is put together from boxes, tubes and arcs. Sector, crescent and
 * bubble instead lay a grid of vertices with Add, each with its own opacity, and Join then
 * connects the grid. Random details use fixed seeds, so they do not depend on when a mesh is
 * built.
 */
using static Korvane.Desktop.Meshes.Shape;
using static Korvane.Game.Data.HeroCauseway;

namespace Korvane.Desktop.Meshes;

/// <summary>The causeway of the hero battles, the marsh around it, and the see-through shapes of their abilities.</summary>
internal static class HeroCausewayMeshes
{
    private const uint Sand = 0xA9BCEC, SandDark = 0x97ABE0, Worn = 0xB9CBF4, Moss = 0x8FC8B0, Blue = 0x5F86DC, Gold = 0xFFCF6A, Rim = 0x7C8FD6,
        Side = 0x5C6BB8, Leaf = 0x3FA86A;

    /// <summary>
    /// Each read makes a new list, but nothing is drawn until a Build function is called. The whole
    /// and the broken post share one method and differ only in their height, 1 and 0.45.
    /// </summary>
    public static IEnumerable<(string Name, Func<MeshSource> Build)> All =>
    [
        Shaped(Pavement, BuildPavement), Shaped(Water, BuildWater, MeshKind.Ground),
        Shaped(Post, m => BuildPost(m, 1f)), Shaped(BrokenPost, m => BuildPost(m, 0.45f)),
        Shaped(Lily, BuildLily), Shaped(Reeds, BuildReeds), Shaped(Stone, BuildStone), Shaped(Mushroom, BuildMushroom), Shaped(Brazier, BuildBrazier),
        Shaped(Banner, BuildBanner), Shaped(Column, BuildColumn),
        (Head, () => MeshLibrary.Detailed(BuildHead())),
        (Gate, () => MeshLibrary.Detailed(BuildGate())),
        Sheer(Disc, static m => m.Disc(Palette.White, 48, (0f, 0.3f), (0.6f, 0.38f), (0.86f, 0.55f), (0.9f, 1f), (0.965f, 1f), (1f, 0f))),
        Sheer(Swing, m => BuildSector(m, 100f, static (r, along) => MathF.Pow(r, 2.2f) * MathF.Sin(along * MathF.PI) * MathF.Min(1f, (1f - r) * 12f))),
        Sheer(Breath, m => BuildSector(m, 60f, static (r, along) => (0.75f - 0.5f * r) * MathF.Min(1f, MathF.Sin(along * MathF.PI) * 4f)
            * MathF.Min(1f, (1f - r) * 8f))),
        Sheer(Crescent, BuildCrescent), Sheer(Bubble, BuildBubble),
    ];

    private static (string, Func<MeshSource>) Shaped(string name, Action<MeshData> shape, MeshKind kind = MeshKind.Solid) => (name, () =>
    {
        // The data is created inside the function, so building twice never draws into the same
        // mesh. Join depends on this, as its indices start at 0.
        var m = new MeshData();
        shape(m);
        return new MeshSource(m, kind: kind);
    });

    private static (string, Func<MeshSource>) Sheer(string name, Action<MeshData> shape) => Shaped(name, shape, MeshKind.SeeThrough);

    /// <summary>
    /// NextSingle stays below 1, so the result runs from the first bound up to the second. Each
    /// call uses up one number of the sequence.
    /// </summary>
    private static float Next(Random random, float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>Flagstones with a sun in their middle, and moss where nobody walks.</summary>
    private static void BuildPavement(MeshData m)
    {
        const float wide = 1.15f, deep = 0.78f;
        // A fixed seed gives the same pavement on each build. One more or one fewer draw in the
        // loop shifts the pattern of all the stones after it.
        var random = new Random(4);
        // The cast drops the fraction, so only whole rows are laid: a HalfLength of 12 would give
        // 27.2 / 0.78 = 34.9 and thus 34 rows.
        var (half, rows) = (HalfWidth + 0.3f, (int)((HalfLength + 1.6f) * 2f / deep));
        // The top of this base is at -0.12, and the stones reach down to at least -0.22. They are
        // sunk into it, so the joints show the base and not the water.
        m.Box(new(0f, -0.72f, 0f), new(half + 0.75f, 0.6f, rows * deep * 0.5f + 0.5f), 0.14f, Side, 0.05f, steps: 1);
        for (var row = 0; row < rows; row++)
        {
            // Centres the rows on 0: with 34 of them the first lies at -16.5 * 0.78 = -12.87 and
            // the last at 12.87.
            var z = (row - (rows - 1) * 0.5f) * deep;
            // Each row is laid half a stone further; what is left over at the ends is cut.
            for (var from = -half - (row % 2 == 0 ? 0f : wide * 0.5f); from < half - 0.05f; from += wide)
            {
                // Both ends are held within the pavement, so a shifted row begins with half a
                // stone instead of sticking out.
                var (left, right) = (MathF.Max(from, -half), MathF.Min(from + wide, half));
                // Leaves out slivers too thin to look like a stone. This comes before any random
                // draw, so a skipped sliver does not disturb the colours of the others.
                if (right - left < 0.12f) continue;
                var x = (left + right) * 0.5f;
                var fromMiddle = MathF.Sqrt(x * x + z * z);
                // The distance of the stone's middle decides: a golden disc up to 0.95, a blue
                // ring between 2.1 and 2.95. Only the other stones draw a number, one in 28 for
                // moss, and the rest draw again for one of three sands.
                var colour = fromMiddle < 0.95f ? Gold
                    : fromMiddle is > 2.1f and < 2.95f ? Blue
                    : random.Next(28) == 0 ? Moss
                    : random.Next(3) switch { 0 => Sand, 1 => SandDark, _ => Worn };
                // Taking 0.015 off each edge leaves joints 0.03 wide. The tops lie between 0 and
                // -0.03, so the floor is uneven but never rises above 0.
                m.Box(new(x, -0.11f - Next(random, 0f, 0.03f), z), new((right - left) * 0.5f - 0.015f, 0.11f, deep * 0.5f - 0.015f), 0.05f,
                    colour, 0.15f, steps: 1);
            }
        }
        // Kerb stones along both edges. Each is 0.98 long and they follow every 1.02, which leaves
        // a gap of 0.04; their tops reach 0.1, above the pavement.
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
            for (var z = -rows * deep * 0.5f + 0.5f; z < rows * deep * 0.5f; z += 1.02f)
                m.Box(new(side * (half + 0.36f), -0.04f, z), new(0.34f, 0.14f, 0.49f), 0.07f, Rim, 0.15f, steps: 1);
    }

    private static void BuildWater(MeshData m)
    {
        m.Carpet(70f, WaterLevel, -60f, 80f, 0x2FA3A8);
        // Rings on the water, and the light along the stones
        var random = new Random(9);
        for (var i = 0; i < 60; i++)
        {
            // The count is taken before the ring is drawn, because Place moves the vertices from
            // this one on. Taken later, the ring would stay at the origin; taken earlier, the
            // water would move too.
            var first = m.Vertices.Count;
            var radius = Next(random, 0.4f, 1.5f);
            m.Arc([(radius, 0f), (radius + 0.07f, 0f)], 0f, MathF.Tau, 24, 0x7FDCCB);
            // Turns 0 or 1 into -1 or 1, the side of the causeway.
            var side = random.Next(2) * 2 - 1;
            // The middle stays at least 6.4 from the centre line, clear of the stones. The extra
            // 0.01 of height keeps the ring from flickering against the water surface.
            m.Place(first, Matrix4x4.CreateTranslation(side * Next(random, 6.4f, 26f), WaterLevel + 0.01f, Next(random, -24f, 34f)));
        }
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var first = m.Vertices.Count;
            // Slightly higher than the rings, 0.012 against 0.01, so that the light along the
            // stones also wins where a ring crosses it.
            m.Carpet(0.16f, WaterLevel + 0.012f, -13.4f, 13.4f, 0xBFF5E4);
            m.Place(first, Matrix4x4.CreateTranslation(side * 5.6f, 0f, 0f));
        }
    }

    private static void BuildPost(MeshData m, float height)
    {
        m.Box(new(0f, 0.1f, 0f), new(0.3f, 0.12f, 0.3f), 0.06f, Rim, 0.1f, steps: 1);
        // The height scales both middle and length, so the foot stays inside the plinth: a whole
        // post runs from 0.08 to 0.72, a broken one of 0.45 from about 0.06 to 0.35.
        m.Box(new(0f, 0.35f * height + 0.05f, 0f), new(0.2f, 0.32f * height, 0.2f), 0.08f, Sand, 0.1f, steps: 2);
        // A height below 1 means broken: a lump of rubble lies beside the post. Otherwise the
        // golden cap goes on, from 0.64 up, which overlaps the top of the shaft.
        if (height < 1f) m.Box(new(0.45f, 0.1f, 0.2f), new(0.18f, 0.12f, 0.15f), 0.1f, SandDark, 0.1f, steps: 2);
        else m.Box(new(0f, 0.78f, 0f), new(0.26f, 0.14f, 0.26f), 0.13f, Gold, 0.5f, steps: 3);
    }

    private static void BuildColumn(MeshData m)
    {
        m.Box(new(0f, 0.15f, 0f), new(0.75f, 0.35f, 0.75f), 0.1f, Rim, 0.1f, steps: 1);
        // Four drums, each narrowing from 0.52 to 0.48 and closed on top. One ends at 1.28 and the
        // next starts at 1.3, so a fine groove remains between them. The last ends at 3.68, inside
        // the moss.
        for (var i = 0; i < 4; i++) m.Arc([(0.52f, 0.5f + i * 0.8f), (0.48f, 1.26f + i * 0.8f), (0f, 1.28f + i * 0.8f)], 0f, MathF.Tau, 14,
            i % 2 == 0 ? Sand : SandDark);
        m.Box(new(0.12f, 3.78f, 0f), new(0.5f, 0.16f, 0.42f), 0.14f, Moss, 0f, steps: 2);
    }

    private static void BuildLily(MeshData m)
    {
        // The arc stops short of a full turn, which leaves the notch of the leaf. The last point
        // of the profile rises to 0.1 and turns up the rim.
        m.Arc([(0f, 0.03f), (0.62f, 0.03f), (0.68f, 0.1f)], 0.3f, MathF.Tau - 0.2f, 22, 0x46B85A);
        for (var i = 0; i < 6; i++)
        {
            // Six petals, 60 degrees apart, around a middle that is itself shifted by 0.12 on the
            // leaf.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            m.Box(new(0.12f + sin * 0.15f, 0.16f, cos * 0.15f), new(0.1f, 0.11f, 0.1f), 0.1f, 0xFF9AC4, 0.2f, steps: 1);
        }
        m.Box(new(0.12f, 0.24f, 0f), new(0.09f), 0.09f, Gold, 0.2f, steps: 1);
    }

    private static void BuildReeds(MeshData m)
    {
        var random = new Random(2);
        for (var i = 0; i < 9; i++)
        {
            // The four draws happen in the order written, so swapping them would change all the
            // reeds.
            var (x, z, high, lean) = (Next(random, -0.5f, 0.5f), Next(random, -0.4f, 0.4f), Next(random, 1.3f, 2.4f), Next(random, -0.25f, 0.25f));
            // At 60 percent of the height only 40 percent of the lean is reached, which bends the
            // reed. With a height of 2 and a lean of 0.25 the middle is 0.1 aside and the tip
            // 0.25. The foot starts below 0 so that no end shows.
            m.Tube([new(x, -0.2f, z), new(x + lean * 0.4f, high * 0.6f, z), new(x + lean, high, z)], 0.045f, i % 2 == 0 ? Leaf : 0x62BC5Au, 0f, 5);
            // Reeds 0, 3 and 6 carry a brown head, centred on the leaning tip.
            if (i % 3 == 0) m.Box(new(x + lean, high, z), new(0.09f, 0.24f, 0.09f), 0.09f, 0x9A5B34, 0.1f, steps: 2);
        }
    }

    private static void BuildStone(MeshData m)
    {
        m.Box(new(0f, 0.15f, 0f), new(0.8f, 0.5f, 0.6f), 0.36f, 0xA895C0, 0.1f, steps: 2);
        m.Box(new(0.7f, 0f, 0.3f), new(0.42f, 0.34f, 0.4f), 0.26f, 0x9682B2, 0.1f, steps: 2);
        // The cap of moss runs from 0.47 to 0.73 while the boulder ends at 0.65, so it is sunk in
        // and only its upper part shows.
        m.Box(new(-0.05f, 0.6f, 0f), new(0.5f, 0.13f, 0.4f), 0.12f, Moss, 0f, steps: 2);
    }

    private static void BuildMushroom(MeshData m)
    {
        foreach (var (x, z, size) in (ReadOnlySpan<(float, float, float)>)[(0f, 0f, 1f), (0.55f, 0.25f, 0.6f), (-0.4f, 0.35f, 0.45f)])
        {
            // The stalk ends at 0.9 of the size, above the cap's underside at 0.82 to 0.86, so no
            // gap opens between the two.
            m.Tube([new(x, -0.1f, z), new(x + 0.04f, size * 0.9f, z)], 0.13f * size, 0xFFF0D8, 0.1f);
            var first = m.Vertices.Count;
            m.Arc([(0f, size * 1.32f), (0.3f * size, size * 1.25f), (0.56f * size, size * 0.98f), (0.6f * size, size * 0.82f), (0.1f, size * 0.86f)], 0f,
                MathF.Tau, 16, 0xFF5C8A, 0.25f);
            // An arc turns around the origin, so the cap is drawn there and then moved over the
            // tip of the stalk, which leans by 0.04.
            m.Place(first, Matrix4x4.CreateTranslation(x + 0.04f, 0f, z));
        }
    }

    private static void BuildBrazier(MeshData m)
    {
        for (var i = 0; i < 3; i++)
        {
            // Three legs, 120 degrees apart. They draw in to 0.14 at height 0.7 and spread again
            // to 0.3, where the bowl rests between them.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3f);
            m.Tube([new(sin * 0.34f, 0f, cos * 0.34f), new(sin * 0.14f, 0.7f, cos * 0.14f), new(sin * 0.3f, 1.15f, cos * 0.3f)], 0.045f, 0x8A5A3A, 0.4f, 6);
        }
        m.Arc([(0.12f, 0.86f), (0.34f, 0.95f), (0.42f, 1.2f), (0.34f, 1.2f), (0f, 1.08f)], 0f, MathF.Tau, 16, Gold);
        // The embers reach 1.26 and the rim of the bowl 1.2, so they can be seen from the side.
        m.Box(new(0f, 1.16f, 0f), new(0.26f, 0.1f, 0.26f), 0.1f, 0xFF7A1F, 0f, 1.6f, steps: 2);
    }

    private static void BuildBanner(MeshData m)
    {
        m.Tube([new(0f, 0f, 0f), new(0f, 3.5f, 0f)], 0.07f, 0x8A5A3A, 0.2f);
        m.Tube([new(-0.62f, 3.3f, 0f), new(0.62f, 3.3f, 0f)], 0.05f, Gold, 0.6f, 6);
        m.Box(new(0f, 3.62f, 0f), new(0.13f), 0.13f, Gold, 0.7f, steps: 2);
        // The cloth ends at z 0.07. The cross below reaches 0.11, so it stands out in front and
        // does not share a surface with the cloth.
        m.Box(new(0f, 2.45f, 0.04f), new(0.54f, 0.84f, 0.03f), 0.03f, Palette.Blue, 0.1f);
        m.Box(new(0f, 1.66f, 0.04f), new(0.54f, 0.07f, 0.04f), 0.03f, Gold, 0.4f);
        m.Box(new(0f, 2.55f, 0.08f), new(0.13f, 0.42f, 0.03f), 0.03f, Palette.Cream, 0.1f);
        m.Box(new(0f, 2.68f, 0.08f), new(0.34f, 0.12f, 0.03f), 0.03f, Palette.Cream, 0.1f);
    }

    /// <summary>The face of somebody who was important once, up to the chin in the marsh.</summary>
    private static Sculpture BuildHead() => new(
        new Piece(0xB8A6CC, 0.09f, 0.25f,
        [Ball(0, new(0f, 1.1f, 0f), new(1.25f, 1.6f, 1.15f)), Ball(0, new(0f, 1.2f, 1.05f), new(0.24f, 0.5f, 0.35f)),
        Slab(0, new(0f, 1.85f, 0.75f), new(0.95f, 0.17f, 0.4f), 0.15f),
        .. FigureParts.Both(s => Ball(0, Skeleton.Side(new(1.25f, 1.1f, 0f), s), new(0.22f, 0.5f, 0.32f)))], 0.1f),
        new Piece(0x6E5A94, 0.06f, 0.03f,
            [.. FigureParts.Both(s => Ball(0, Skeleton.Side(new(0.45f, 1.5f, 0.98f), s), new(0.26f, 0.13f, 0.12f))),
            Slab(0, new(0f, 0.45f, 1.04f), new(0.5f, 0.05f, 0.09f), 0.04f)], 0f),
        new Piece(Moss, 0.08f, 0.12f,
            [Ball(0, new(0.1f, 2.5f, -0.1f), new(1f, 0.32f, 0.9f)), Ball(0, new(0.9f, 2.1f, 0.1f), new(0.4f, 0.5f, 0.5f)),
            Limb(0, new(-0.75f, 2.3f, 0.45f), new(-0.95f, 1.5f, 0.55f), 0.2f, 0.06f)], 0f));

    /// <summary>Two roots that have grown into an arch. It is dark behind them.</summary>
    private static Sculpture BuildGate() => new(
        new Piece(0x7A5060, 0.09f, 0.2f,
        [
            .. FigureParts.Both(s => HeroParts.Strand(0, 0.75f, 0.4f, Skeleton.Side(new(3.6f, -0.6f, 0f), s), Skeleton.Side(new(3.2f, 1.2f, 0.1f), s),
            Skeleton.Side(new(2.7f, 2.7f, 0f), s), Skeleton.Side(new(1.3f, 3.7f, 0.1f), s), Skeleton.Side(new(-0.4f, 3.9f, 0.2f), s))),
            .. FigureParts.Both(s => Limb(0, Skeleton.Side(new(3.3f, 0.9f, 0f), s), Skeleton.Side(new(4.6f, -0.6f, -0.9f), s), 0.45f, 0.25f)),
            .. FigureParts.Both(s => Limb(0, Skeleton.Side(new(2.7f, 2.7f, 0f), s), Skeleton.Side(new(3.7f, 4.1f, -0.2f), s), 0.3f, 0.06f)),
            Limb(0, new(0.2f, 3.9f, 0f), new(0.7f, 5f, -0.2f), 0.28f, 0.06f),
        ], 0.15f),
        new Piece(0x46B06A, 0.08f, 0.12f,
            [Ball(0, new(-1.5f, 4f, 0f), new(0.9f, 0.4f, 0.6f)), Ball(0, new(1.4f, 4.05f, 0f), new(0.8f, 0.35f, 0.6f)),
            Ball(0, new(3f, 2.9f, 0f), new(0.5f, 0.4f, 0.55f)), Ball(0, new(-3.3f, 1.5f, -0.1f), new(0.55f, 0.4f, 0.6f))], 0.05f),
        new Piece(0xFF3D8A, 0.05f, 0.02f,
            [.. FigureParts.Both(s => Sphere(0, Skeleton.Side(new(0.75f, 3.45f, -0.42f), s), 0.16f)), Sphere(0, new(2.9f, 2.2f, -0.55f), 0.13f),
            Sphere(0, new(-2.9f, 2.4f, -0.55f), 0.13f)], 0f, false, 1.3f));

    /// <summary>A slice of a disc towards +z.</summary>
    private static void BuildSector(MeshData m, float degrees, Func<float, float, float> opacity)
    {
        const int sides = 28, rings = 12;
        // Both loops include their last value, because 12 rings of faces need 13 rows of vertices
        // and 28 sides need 29 columns. Join counts on this row length.
        for (var i = 0; i <= rings; i++)
            for (var k = 0; k <= sides; k++)
            {
                var (r, along) = ((float)i / rings, (float)k / sides);
                // Half the angle lies on either side of +z: with 100 degrees, along runs from -50
                // through 0 in the middle to 50.
                var (sin, cos) = MathF.SinCos((along - 0.5f) * degrees * Geometry.ToRadians);
                // The swing is clear at the centre and strongest near the rim: at r 0.9 in the
                // middle it gives about 0.79. Its factor (1 - r) * 12 reaches 1 at r 11/12, so
                // with 12 rings just the outermost ring fades to 0.
                Add(m, new Vector3(sin * r, 0f, cos * r), opacity(r, along));
            }
        Join(m, rings, sides);
    }

    private static void BuildCrescent(MeshData m)
    {
        const int sides = 24, rings = 8;
        for (var i = 0; i <= rings; i++)
            for (var k = 0; k <= sides; k++)
            {
                // Along runs from -1 to 1 between the tips, across from 0 at the inner edge to 1
                // at the outer one.
                var (across, along) = ((float)i / rings, (float)k / sides * 2f - 1f);
                // Full in the middle and 0 at the tips, where all rows therefore meet in one
                // point.
                var bow = 1f - along * along;
                // In the middle the inner edge is at z 0.05 and height 0.06 with opacity 0, the
                // outer at z 0.55 and height 0.36 with opacity 1. Towards the tips the last factor
                // fades it once bow falls below 0.5.
                Add(m, new Vector3(along, 0.06f + 0.3f * bow * across, bow * 0.55f - 0.5f * bow * (1f - across)), across * across * MathF.Min(1f, bow * 2f));
            }
        Join(m, rings, sides);
    }

    private static void BuildBubble(MeshData m)
    {
        const int sides = 28, rings = 14;
        for (var i = 0; i <= rings; i++)
            for (var k = 0; k <= sides; k++)
            {
                // Row 0 is the top and the last row the bottom, each squeezed into a single point.
                var (sinUp, cosUp) = MathF.SinCos((float)i / rings * MathF.PI);
                // The last column lies on the first again, so Join can treat the sphere as a plain
                // grid. The glitter is practically 0 in both, so the seam does not show.
                var (sin, cos) = MathF.SinCos((float)k / sides * MathF.Tau);
                // Thicker towards the upper rim, where the light is
                Add(m, new Vector3(sin * sinUp, cosUp, cos * sinUp),
                    0.06f + 0.24f * MathF.Pow(MathF.Max(0f, cosUp), 4f) + 0.1f * MathF.Pow(MathF.Abs(MathF.Sin(k * 0.9f) * MathF.Sin(i * 1.1f)), 6f));
            }
        Join(m, rings, sides);
    }

    /// <summary>
    /// The opacity travels in the fourth number of Skin. Clamping also catches the tiny negative
    /// value that a sine of pi gives at the edge of a sector. All normals point up, even on the
    /// bubble, so its curve comes from opacity and not from shading.
    /// </summary>
    private static void Add(MeshData m, Vector3 place, float opacity) => m.Vertices.Add(new Vertex
    {
        Position = place, Normal = Vector3.UnitY, Colour = Vector4.One, Skin = new Vector4(0f, 0f, 0f, Math.Clamp(opacity, 0f, 1f)),
        Surface = new Vector4(0f, 0f, 0f, 0.4f),
    });

    private static void Join(MeshData m, int rings, int sides)
    {
        for (var i = 0; i < rings; i++)
            for (var k = 0; k < sides; k++)
            {
                // Vertex k of row i, for rows of sides + 1 vertices: with 28 sides, row 1 starts
                // at 29. This is right only if the grid is the first thing in the mesh.
                var a = i * (sides + 1) + k;
                m.Quad(a, a + 1, a + sides + 2, a + sides + 1);
                // The same corners in the opposite order, so that the face also exists from
                // behind.
                m.Quad(a, a + sides + 1, a + sides + 2, a + 1); // seen from both sides
            }
    }
}
