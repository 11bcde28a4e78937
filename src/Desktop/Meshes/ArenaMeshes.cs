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
            if (row == 0) m.Arc([(front - 0.05f, top - 0.1f), (front - 0.05f, top + 0.05f), (front + 0.16f, top + 0.05f), (front + 0.16f, top)], from, to, 56, Palette.Ice, 1.6f);    // strip of light
        }
        return m;
    }

    /// <summary>Every taken seat: its place, the shirt, and where in its hopping the spectator is.</summary>
    public static (Matrix4x4 At, uint Shirt, bool IsCheering, float Phase)[] Seats()
    {
        var random = new Random(5);
        uint[] shirts = [0x8E7BFF, 0xFF7FA0, 0x62C8FF, 0xFFC36B, 0x7BE0B0, 0xB79CFF];
        var seats = new List<(Matrix4x4, uint, bool, float)>();
        for (var row = 0; row < Rows; row++)
            for (var angle = 0f; angle < MathF.Tau; angle += 1.05f / (15.2f + row * 1.5f))
            {
                if (IsOpen(angle, 0.95f) || random.NextDouble() < 0.12) continue;
                seats.Add((Seat(angle, 15.2f + row * 1.5f, Ground + 0.9f + row * 0.75f), shirts[random.Next(shirts.Length)], random.Next(3) == 0, (float)random.NextDouble() * 6f));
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

    /// <summary>A spectator is one bone: body, head, and raised arms when he cheers.</summary>
    public static Sculpture Spectator(bool cheering) => new(
        new Piece(Palette.White, 0.1f, 0.10f, [Shape.Limb(0, new(0f, 0.1f, 0f), new(0f, 0.72f, 0f), 0.30f, 0.27f),
            .. cheering ? FigureParts.Both(s => Shape.Limb(0, Skeleton.Side(new(0.28f, 0.8f, 0f), s), Skeleton.Side(new(0.45f, 1.45f, 0f), s), 0.13f, 0.12f)) : []], 0f, true),
        new Piece(Palette.Skin, 0.07f, 0.05f, [Shape.Ball(0, new(0f, 1.20f, 0f), new Vector3(0.23f, 0.25f, 0.23f))]));
}
