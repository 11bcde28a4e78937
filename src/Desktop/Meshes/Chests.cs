/*
 * Builds the meshes of the chest screen: a box and a lid for each look, a curtain of glow and a
 * disc of rays. All pairs mesh names with functions that build them, so geometry is made only when
 * a function is called. Box and Lid share the size constants and PaintOf, and must keep doing so
 * to fit each other. Box is centred on the origin with its front at positive z, while Lid has its
 * hinge near z 0 and reaches forward to twice HalfDepth, so that turning it about x opens it.
 */
using Korvane.Game.Data;
using Korvane.Game.Loot;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>The large chests of the chest screen, planked and banded: a box that stands on its origin, and a lid about its hinge.</summary>
public static class Chests
{
    /// <summary>
    /// Width and depth are measured from the middle, the two heights in full: the box is about 1.96
    /// wide, 1.32 deep and 0.86 high before its bands.
    /// </summary>
    private const float HalfWidth = 0.98f, HalfDepth = 0.66f, Height = 0.86f, LidHeight = 0.56f;

    /// <summary>
    /// Reading this makes a new list of pairs, and calling a function twice builds its mesh twice.
    /// The casts give the lambdas a type, which a tuple inside Select can't infer.
    /// </summary>
    public static IEnumerable<(string, Func<MeshSource>)> All =>
    [
        .. ChestMeshNames.Looks.Select(kind => (ChestMeshNames.Box(kind), (Func<MeshSource>)(() => new MeshSource(Box(kind))))),
        .. ChestMeshNames.Looks.Select(kind => (ChestMeshNames.Lid(kind), (Func<MeshSource>)(() => new MeshSource(Lid(kind))))),
        (ChestMeshNames.Glow, () => new MeshSource(Glow(), kind: MeshKind.SeeThrough)),
        (ChestMeshNames.Rays, () => new MeshSource(Rays(), kind: MeshKind.SeeThrough)),
    ];

    /// <summary>
    /// Light and Dark alternate on the boards, Band colours the metal, and Lock colours the sign on
    /// the hasp.
    /// </summary>
    private readonly record struct Paint(uint Light, uint Dark, uint Band, uint Lock);

    /// <summary>
    /// Kinds without a case of their own get brown wood. Sign chooses by the same kinds, so a new
    /// look needs a case in both.
    /// </summary>
    private static Paint PaintOf(ChestTypes kind) => kind switch
    {
        ChestTypes.skull => new(0x9440FF, 0x6A22D8, 0xFFB81A, 0xFFF4E6),
        ChestTypes.collectible => new(0x14C4B0, 0x0C8E98, 0xFFB81A, 0xFFF4E6),
        ChestTypes.heroChest => new(0xFF5A66, 0xD92245, Palette.Gold, Palette.GoldLight),
        _ => new(0xC8702A, 0xA14F1C, 0xFFB81A, Palette.Red),
    };

    public static MeshData Box(ChestTypes kind)
    {
        var paint = PaintOf(kind);
        var m = new MeshData();
        const int planks = 3;
        for (var i = 0; i < planks; i++)
        {
            // The planks share Height less 0.04 at either end: 0.78 / 3 = 0.26 each, with half of
            // it 0.13 and centres at 0.17, 0.43 and 0.69.
            var (y, half) = (0.04f + (Height - 0.08f) * (i + 0.5f) / planks, (Height - 0.08f) / planks / 2f);
            var wood = i % 2 == 0 ? paint.Dark : paint.Light;
            foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                // The walls are centred 0.07 inside the outline with a half thickness of 0.07, so
                // the outer face lands exactly on HalfDepth and the inside stays hollow for the
                // treasure.
                m.Box(new(0f, y, side * (HalfDepth - 0.07f)), new(HalfWidth - 0.03f, half, 0.07f), 0.045f, wood, 0.35f, steps: 2);
                m.Box(new(side * (HalfWidth - 0.07f), y, 0f), new(0.07f, half, HalfDepth - 0.03f), 0.045f, wood, 0.35f, steps: 2);
            }
        }
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Box(new(0f, Height - 0.05f, side * (HalfDepth - 0.02f)), new(HalfWidth + 0.05f, 0.07f, 0.07f), 0.045f, paint.Band, 0.9f, steps: 2);
            m.Box(new(side * (HalfWidth - 0.02f), Height - 0.05f, 0f), new(0.07f, 0.07f, HalfDepth + 0.03f), 0.045f, paint.Band, 0.9f, steps: 2);
            m.Box(new(0f, 0.06f, side * (HalfDepth - 0.02f)), new(HalfWidth + 0.03f, 0.07f, 0.06f), 0.045f, paint.Band, 0.9f, steps: 2);
            // The corner posts are 0.04 longer than the box at both ends and stand out past the
            // bands, covering the places where those meet.
            foreach (var end in (ReadOnlySpan<float>)[-1f, 1f])
                m.Box(new(end * (HalfWidth - 0.03f), Height / 2f, side * (HalfDepth - 0.03f)), new(0.12f, Height / 2f + 0.04f, 0.11f), 0.06f,
                    paint.Band, 0.9f, steps: 2);
        }
        m.Box(new(0f, 0.60f, HalfDepth + 0.01f), new(0.17f, 0.16f, 0.05f), 0.05f, paint.Band, 1f, steps: 2);

        m.Box(new(0f, 0.05f, 0f), new(HalfWidth - 0.05f, 0.05f, HalfDepth - 0.05f), 0.03f, paint.Dark, 0.2f);

        // The treasure glows in the colour of what the chest holds
        m.Box(new(0f, 0.52f, 0f), new(HalfWidth - 0.15f, 0.12f, HalfDepth - 0.15f), 0.05f, Palette.White, 0f, 1.5f, tinted: true);
        var coin = MakeCoin();
        for (var i = 0; i < 34; i++)
        {
            // Remember the count before appending, so that Place moves only this coin and not the
            // chest or the coins before it.
            var first = m.Vertices.Count;
            m.Append(coin);
            // The fractional parts of these multiples scatter the coins evenly, and the same way
            // every time. For i = 1 they are 0.7549 and 0.5698, giving x 0.38 and z 0.06. Centres
            // stay within 0.75 and 0.43, inside the walls.
            var (x, z) = ((i * 0.7549f % 1f - 0.5f) * 1.5f, (i * 0.5698f % 1f - 0.5f) * 0.86f);
            // Tilt comes first and the move second, or the coin would swing around the origin. The
            // height falls from 0.755 in the middle to about 0.65 in the corners, which heaps the
            // coins.
            m.Place(first, Matrix4x4.CreateFromYawPitchRoll(i * 1.7f, 0.35f * MathF.Sin(i * 2.1f), 0.35f * MathF.Cos(i * 1.3f))
                * Matrix4x4.CreateTranslation(x, 0.655f + 0.1f * (1f - MathF.Abs(x) * 0.9f - MathF.Abs(z) * 0.8f), z));
        }
        return m;
    }

    private static MeshData MakeCoin()
    {
        var coin = Part(Props.Coin(), 0.012f);
        coin.Place(0, Matrix4x4.CreateScale(0.72f));
        return coin;
    }

    /// <summary>
    /// Turns a sculpture into plain mesh data that can be appended to a chest, keeping only its
    /// first level of detail.
    /// </summary>
    private static MeshData Part(Sculpture sculpture, float tolerance) => MeshSource.Of(sculpture, 0.03f, tolerance).Levels[0].Mesh;

    public static MeshData Lid(ChestTypes kind)
    {
        var paint = PaintOf(kind);
        var m = new MeshData();
        const int slats = 7;
        for (var i = 0; i < slats; i++)
        {
            Slat(m, i, slats, 0f, HalfWidth - 0.04f, 0.06f, 0f, i % 2 == 0 ? paint.Light : paint.Dark, 0.4f);
            // The end bands follow the same curve as the boards but are thicker and lifted. Their
            // top lies at 0.03 + 0.075 against 0.06, so they stand 0.045 proud.
            foreach (var x in (ReadOnlySpan<float>)[-HalfWidth + 0.03f, HalfWidth - 0.03f]) Slat(m, i, slats, x, 0.12f, 0.075f, 0.03f, paint.Band, 0.9f);
        }
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Gable(m, side * (HalfWidth - 0.1f), paint.Dark);
            m.Box(new(side * (HalfWidth - 0.02f), 0.05f, HalfDepth), new(0.08f, 0.06f, HalfDepth + 0.03f), 0.04f, paint.Band, 0.9f, steps: 2);
        }
        m.Box(new(0f, 0.05f, 2f * HalfDepth - 0.01f), new(HalfWidth + 0.05f, 0.065f, 0.07f), 0.045f, paint.Band, 0.9f, steps: 2);
        m.Box(new(0f, 0.05f, 0.04f), new(HalfWidth + 0.02f, 0.065f, 0.06f), 0.045f, paint.Band, 0.9f, steps: 2);

        // The hasp and its sign
        m.Box(new(0f, 0.06f, 2f * HalfDepth + 0.05f), new(0.25f, 0.25f, 0.06f), 0.055f, paint.Band, 1f, steps: 3);
        var first = m.Vertices.Count;
        m.Append(Part(Sign(kind, paint.Lock), 0.002f));
        // The sign is modelled around the origin and moved here to z 1.44. The hasp's face lies at
        // 1.43, so the back half of the sign is sunk into it.
        m.Place(first, Matrix4x4.CreateTranslation(0f, 0.06f, 2f * HalfDepth + 0.12f));
        return m;
    }

    /// <summary>One board of the barrel-shaped lid.</summary>
    private static void Slat(MeshData m, int index, int count, float x, float halfWidth, float thickness, float lift, uint colour, float gloss)
    {
        // Angles run from the front edge over the top to the hinge: with seven boards, index 0 is
        // at about 13 degrees, 3 at the top and 6 at the back.
        var angle = MathF.PI * (index + 0.5f) / count;
        var (sin, cos) = MathF.SinCos(angle);
        // Longer where the flat ellipse is stretched, so that the boards always meet.
        var along = new Vector2(-sin * HalfDepth, cos * LidHeight);
        var first = m.Vertices.Count;
        // The arc's speed times half a board's angle gives its half length, plus 0.03 of overlap.
        // At the top that is 0.66 * 0.224 + 0.03, about 0.18.
        m.Box(default, new(halfWidth, thickness, along.Length() * MathF.PI / count / 2f + 0.03f), 0.04f, colour, gloss, steps: 2);
        // X holds the z part and Y the upward part of the ellipse's normal. Atan2 in that order
        // gives 0 for the top board, which therefore stays flat.
        var normal = Vector2.Normalize(new Vector2(cos * LidHeight, sin * HalfDepth));
        m.Place(first, Matrix4x4.CreateRotationX(MathF.Atan2(normal.X, normal.Y))
            * Matrix4x4.CreateTranslation(x, sin * LidHeight + 0.03f + normal.Y * lift, HalfDepth + cos * HalfDepth * 0.96f + normal.X * lift));
    }

    /// <summary>The half round wall at an end of the lid, seen from both sides.</summary>
    private static void Gable(MeshData m, float x, uint colour)
    {
        const int steps = 10;
        Vector3 At(int i)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / steps);
            return new(x, sin * LidHeight + 0.03f, HalfDepth + cos * HalfDepth * 0.95f);
        }
        for (var i = 0; i < steps; i++)
        {
            m.Facet(At(i), At(i + 1), new(x, 0.02f, HalfDepth), colour, 0.2f, 0.1f);
            // Facet's three vertices are the last in the list. Using them again in reverse order
            // shows the wall from the other side without new vertices.
            var n = m.Vertices.Count;
            m.Triangle(n - 3, n - 1, n - 2);
        }
    }

    /// <summary>
    /// The signs face positive z around the origin, and their dark details reach slightly further
    /// forward than the shape they mark.
    /// </summary>
    private static Sculpture Sign(ChestTypes kind, uint colour) => kind switch
    {
        ChestTypes.skull => new(
            new Piece(colour, 0.016f, 0.03f,
            [Ball(0, new(0f, 0.05f, 0f), new(0.15f, 0.135f, 0.07f)), Slab(0, new(0f, -0.09f, 0f), new(0.085f, 0.06f, 0.05f), 0.03f)], 0.6f),
            new Piece(Palette.Deep, 0.014f, 0.01f,
                [Ball(0, new(-0.06f, 0.03f, 0.055f), new(0.038f, 0.045f, 0.03f)), Ball(0, new(0.06f, 0.03f, 0.055f), new(0.038f, 0.045f, 0.03f)),
                Ball(0, new(0f, -0.035f, 0.06f), new(0.016f, 0.022f, 0.02f))])),
        ChestTypes.collectible => new(
            new Piece(colour, 0.016f, 0.012f,
            [Slab(0, default, new(0.10f, 0.10f, 0.05f), 0.03f), Ball(0, new(0f, 0.125f, 0f), new(0.045f, 0.045f, 0.05f)),
            Ball(0, new(0.125f, 0f, 0f), new(0.045f, 0.045f, 0.05f))], 0.7f, Glow: 0.25f)),
        ChestTypes.heroChest => new(
            new Piece(colour, 0.016f, 0.012f, [Slab(0, new(0f, -0.07f, 0f), new(0.14f, 0.05f, 0.045f), 0.03f),
                .. new[] { -1f, 0f, 1f }.Select(i => Limb(0, new(i * 0.09f, -0.05f, 0f), new(i * 0.125f, 0.09f, 0f), 0.045f, 0.028f))], 1f, Glow: 0.25f)),
        _ => new(
            new Piece(colour, 0.016f, 0.012f, [Ball(0, default, new(0.15f, 0.15f, 0.05f))], 0.9f),
            new Piece(Palette.Deep, 0.014f, 0.01f,
                [Ball(0, new(0f, 0.03f, 0.045f), new(0.035f, 0.035f, 0.02f)), Slab(0, new(0f, -0.035f, 0.04f), new(0.018f, 0.045f, 0.02f), 0.012f)])),
    };

    /// <summary>Rays of light on a lying disc; tinted.</summary>
    public static MeshData Rays()
    {
        // Twelve segments per ray give the cosine enough points to show both the bright crest and
        // the dark gap.
        const int rays = 13, perRay = 12, rings = 8;
        var m = new MeshData().Disc(Palette.White, rays * perRay, [.. Enumerable.Range(0, rings + 1).Select(i => ((float)i / rings, 1f))]);
        // The span reaches into the list's own storage, so the vertices change in place. Nothing
        // may be added to the list during the loop.
        foreach (ref var v in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(m.Vertices))
        {
            var radius = new Vector2(v.Position.X, v.Position.Z).Length();
            var ray = 0.5f + 0.5f * MathF.Cos(MathF.Atan2(v.Position.Z, v.Position.X) * rays);
            var fade = 1f - radius;
            // Strength drops to 0 at the rim, and the last term fills the centre. Halfway out it
            // is about 0.29 on a ray and 0.08 between rays.
            v.Skin.W = MathF.Min(1f, 1.1f * fade * fade * (0.25f + 0.75f * Math.Clamp((ray - 0.42f) * 6f, 0f, 1f)) + MathF.Pow(fade, 6f));
            v.Surface.W = 0.75f; // adds more light than it covers
        }
        return m;
    }

    private static MeshData Glow()
    {
        const int columns = 12, rows = 10;
        var m = new MeshData();
        for (var j = 0; j <= rows; j++)
            for (var i = 0; i <= columns; i++)
            {
                var (u, v) = (2f * i / columns - 1f, (float)j / rows);
                // The curtain widens from 0.78 to 1.28 as it rises from 0.6 to 3.2. Its strength
                // reaches 0 at the top and at both sides, so no edge shows.
                m.Vertices.Add(new Vertex
                {
                    Position = new(u * (0.78f + 0.5f * v), 0.6f + 2.6f * v, 0f), Normal = Vector3.UnitZ, Colour = new Vector4(Vector3.One, 1f),
                    Skin = new Vector4(0f, 0f, 0f, MathF.Pow(1f - v, 1.1f) * (1f - u * u * u * u)), Surface = new Vector4(0f, 0f, 0f, 0.6f),
                });
            }
        for (var j = 0; j < rows; j++)
            for (var i = 0; i < columns; i++)
            {
                // Vertices were added row by row, 13 to a row, so the first quad joins 0, 1, 14
                // and 13.
                var at = j * (columns + 1) + i;
                m.Quad(at, at + 1, at + columns + 2, at + columns + 1);
            }
        return m;
    }
}
