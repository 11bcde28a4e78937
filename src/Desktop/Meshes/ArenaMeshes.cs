using Korvane.Game.Combat;

namespace Korvane.Desktop.Meshes;

/// <summary>The hall: canvas, floor, the stands and who sits in them. The side towards the camera (-z) has the steps and no seats.</summary>
public static class ArenaMeshes
{
    private const float Half = ArenaPlan.RingHalf, Ground = ArenaPlan.GroundLevel;
    private const int Rows = 6;

    public static MeshData Canvas() => new MeshData().Ground(0.004f, Half, Palette.White, 0.05f);

    /// <summary>Tiles, two rings and a wreath of stars around the ring, all flat.</summary>
    public static MeshData Floor()
    {
        var m = new MeshData();
        for (var x = -13; x < 13; x++)
            for (var z = -13; z < 13; z++)
                m.Tile((x + 0.5f) * 2f, Ground, (z + 0.5f) * 2f, 1f, (x + z & 1) == 0 ? Palette.FloorDark : Palette.Floor);
        foreach (var (radius, width) in (ReadOnlySpan<(float, float)>)[(7.85f, 0.12f), (8.25f, 0.3f), (13.3f, 0.14f)])
            m.Arc([(radius, Ground + 0.01f), (radius + width, Ground + 0.01f)], 0f, MathF.Tau, 96, Palette.FloorLine, tinted: true);
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 12f);
            m.Star(new(cos * 10.9f, Ground + 0.012f, sin * 10.9f), 0.55f, 0.26f, Palette.FloorLine);
        }
        return m;
    }

    private static readonly uint[] Planks = [0x9C6238, 0x8E5631, 0xA86C40, 0x965C35], Grass = [0x2E9E5B, 0x2A9154, 0x35AB63, 0x2C9658],
        Rocks = [0x4A2338, 0x3F1D33, 0x552940, 0x452137];

    /// <summary>A ship's deck: long boards, each a little different, and ropes laid in circles.</summary>
    public static MeshData Deck()
    {
        var m = new MeshData();
        var random = new Random(3);
        m.Slab(-26f, 26f, -26f, 26f, Ground - 0.02f, 0x4A2A20);
        for (var x = -26; x < 26; x++)
            for (float z = -26f, end; z < 26f; z = end)
            {
                end = MathF.Min(26f, z + 4f + 4f * random.NextSingle());
                m.Slab(x + 0.03f, x + 0.97f, z + 0.03f, end - 0.03f, Ground, Planks[random.Next(Planks.Length)]);
            }
        foreach (var (radius, colour) in (ReadOnlySpan<(float, uint)>)[(7.9f, Palette.Cream), (8.3f, Palette.Red), (13.2f, Palette.Cream)])
            m.Arc([(radius, Ground + 0.01f), (radius + 0.2f, Ground + 0.01f)], 0f, MathF.Tau, 96, colour);
        return m;
    }

    /// <summary>Rings of round stones, with petals that fell from somewhere.</summary>
    public static MeshData Court()
    {
        var m = new MeshData();
        var random = new Random(4);
        uint[] stones = [0xB85C96, 0xA64F88, 0xC76BA2, 0xAE568E], petals = [0xFFD3E6, 0xFFA9CF];
        m.Slab(-26f, 26f, -26f, 26f, Ground - 0.02f, 0x6B2A62);
        for (var ring = 0; ring < 17; ring++)
        {
            var radius = 5f + ring * 1.2f;
            var count = (int)(radius * MathF.Tau / 1.25f);
            for (var i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos((i + ring * 0.5f) * MathF.Tau / count);
                m.Star(new(cos * radius, Ground, sin * radius), 0.6f, 0.56f, stones[random.Next(stones.Length)]);
            }
        }
        Scatter(random, 160, 7f, 9f, (at, _) => m.Star(at, 0.13f, 0.07f, petals[random.Next(petals.Length)]));
        return m;
    }

    /// <summary>Grass in patches, flowers, and a trodden path around the ring.</summary>
    public static MeshData Meadow()
    {
        var m = new MeshData();
        var random = new Random(6);
        uint[] flowers = [Palette.GoldLight, Palette.Pink, Palette.White];
        for (var x = -26f; x < 26f; x += 2f)
            for (var z = -26f; z < 26f; z += 2f) m.Slab(x, x + 2f, z, z + 2f, Ground, Grass[random.Next(Grass.Length)]);
        m.Arc([(6.2f, Ground + 0.008f), (8.4f, Ground + 0.008f)], 0f, MathF.Tau, 96, 0xB98A50);
        Scatter(random, 700, 8.7f, 8f, (at, i) =>
        {
            if (i % 5 == 0) m.Star(at, 0.22f, 0.12f, flowers[random.Next(flowers.Length)]);
            else m.Star(at, 0.3f, 0.07f, 0x3DBE70);
        });
        return m;
    }

    /// <summary>Burnt slabs over something that still glows.</summary>
    public static MeshData Embers()
    {
        const int side = 28;
        var m = new MeshData();
        var random = new Random(8);
        m.Slab(-26f, 26f, -26f, 26f, Ground - 0.02f, 0xFF7A1F, glow: 0.7f);
        var corners = new Vector2[side, side];
        for (var x = 0; x < side; x++)
            for (var z = 0; z < side; z++)
                corners[x, z] = new Vector2(x - side / 2 + 0.7f * random.NextSingle(), z - side / 2 + 0.7f * random.NextSingle()) * 1.9f;
        for (var x = 0; x < side - 1; x++)
            for (var z = 0; z < side - 1; z++)
            {
                Vector2 a = corners[x, z], b = corners[x, z + 1], c = corners[x + 1, z + 1], d = corners[x + 1, z], middle = (a + b + c + d) / 4f;
                // Most cracks are thin, a few are wide.
                var size = random.Next(6) == 0 ? 0.88f : 0.96f;
                m.Patch(Vector2.Lerp(middle, a, size), Vector2.Lerp(middle, b, size), Vector2.Lerp(middle, c, size), Vector2.Lerp(middle, d, size), Ground,
                    Rocks[random.Next(Rocks.Length)]);
            }
        return m;
    }

    private static void Scatter(Random random, int count, float from, float depth, Action<Vector3, int> lay)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var radius = from + depth * MathF.Sqrt(random.NextSingle());
            lay(new Vector3(cos * radius, Ground + 0.012f, sin * radius), i);
        }
    }

    public static MeshData Stands()
    {
        var m = new MeshData();
        const float from = -MathF.PI / 2f + 0.85f, to = 1.5f * MathF.PI - 0.85f;
        for (var row = 0; row < Rows; row++)
        {
            float front = 14.4f + row * 1.5f, top = Ground + 0.95f + row * 0.75f;
            // Front edge, rounded, then the bench that runs back to the next row
            m.Arc([(front, top - 1.0f), (front, top - 0.07f), (front + 0.07f, top), (front + 1.6f, top)], from, to, 56,
                row == 0 ? Palette.StandLight : row % 2 == 0 ? Palette.Stand : 0x46379F, tinted: true);
            // strip of light
            if (row == 0) m.Arc([(front - 0.05f, top - 0.1f), (front - 0.05f, top + 0.05f), (front + 0.16f, top + 0.05f), (front + 0.16f, top)], from,
                to, 56, Palette.Ice, 1.6f);
        }
        return m;
    }

    public const float MostPhase = 6f;

    /// <summary>Every taken seat: its place, the shirt, and where in his hopping the spectator is; the lowest phases are the first to get up.</summary>
    public static (Matrix4x4 At, uint Shirt, float Phase)[] Seats()
    {
        var random = new Random(5);
        uint[] shirts = [0x8E7BFF, 0xFF7FA0, 0x62C8FF, 0xFFC36B, 0x7BE0B0, 0xB79CFF];
        var seats = new List<(Matrix4x4, uint, float)>();
        for (var row = 0; row < Rows; row++)
            for (var angle = 0f; angle < MathF.Tau; angle += 1.05f / (15.2f + row * 1.5f))
            {
                if (IsOpen(angle, 0.95f) || random.NextDouble() < 0.12) continue;
                seats.Add((Seat(angle, 15.2f + row * 1.5f, Ground + 0.9f + row * 0.75f), shirts[random.Next(shirts.Length)],
                    (float)random.NextDouble() * MostPhase));
            }
        return [.. seats];
    }

    private static bool IsOpen(float angle, float half) => MathF.Abs(MathF.IEEERemainder(angle + MathF.PI / 2f, MathF.Tau)) < half;

    /// <summary>A place on the circle that looks at the ring; its own -z is the front edge.</summary>
    private static Matrix4x4 Seat(float angle, float radius, float height)
    {
        var at = new Vector3(MathF.Cos(angle) * radius, height, MathF.Sin(angle) * radius);
        return Matrix4x4.CreateRotationY(MathF.Atan2(at.X, at.Z)) * Matrix4x4.CreateTranslation(at);
    }

    /// <summary>A spectator is one bone: body, head with a face to the ring, and raised arms and an open mouth when he cheers.</summary>
    public static Sculpture Spectator(bool cheering) => new(
        new Piece(Palette.White, 0.1f, 0.10f, [Shape.Limb(0, new(0f, 0.1f, 0f), new(0f, 0.72f, 0f), 0.30f, 0.27f),
            .. cheering ? FigureParts.Both(s => Shape.Limb(0, Skeleton.Side(new(0.28f, 0.8f, 0f), s), Skeleton.Side(new(0.45f, 1.45f, 0f), s), 0.13f, 0.12f))
                : []], 0f, true),
        new Piece(Palette.Skin, 0.07f, 0.05f, [Shape.Ball(0, new(0f, 1.20f, 0f), new Vector3(0.25f, 0.27f, 0.25f))]),
        new Piece(Palette.Hair, 0.07f, 0.04f,
            [Shape.Ball(0, new(0f, 1.27f, 0.03f), new Vector3(0.275f, 0.25f, 0.27f)).Cut(new(0f, 1.32f, -0.08f), new(0f, -1f, -0.8f))]),
        new Piece(Palette.Ink, 0.04f, 0.01f,
            FigureParts.Both(s => Shape.Ball(0, Skeleton.Side(new(0.095f, 1.22f, -0.235f), s), new Vector3(0.04f, 0.055f, 0.03f)))),
        new Piece(0xB8324A, 0.04f, 0.01f,
            [Shape.Ball(0, new(0f, 1.09f, -0.215f), cheering ? new Vector3(0.09f, 0.07f, 0.04f) : new Vector3(0.07f, 0.022f, 0.035f))]));
}
