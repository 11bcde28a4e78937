using System.Runtime.InteropServices;

namespace Korvane.Desktop.Meshes;

/// <summary>
/// Colour.w is 1 where the model's tint multiplies the paint. Skin: two bones, the share of the second, and how open the place
/// lies to the light (for see-through meshes: opacity). Surface: u, v, gloss, glow.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 Position;
    public Half4 Normal, Colour, Skin, Surface;
}

/// <summary>Triangles in memory, with the few hard-surface builders that the arena and the props need.</summary>
public sealed class MeshData
{
    public List<Vertex> Vertices { get; } = [];
    public List<ushort> Indices { get; } = [];

    public void Triangle(int a, int b, int c) => Indices.AddRange((ReadOnlySpan<ushort>)[(ushort)a, (ushort)b, (ushort)c]);

    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>A box whose edges are quarter rounds, so that they catch the light.</summary>
    public MeshData Box(Vector3 centre, Vector3 half, float round, uint colour, float gloss = 0f, float glow = 0f, bool tinted = false, int steps = 1)
    {
        round = Math.Min(round, Math.Min(half.X, Math.Min(half.Y, half.Z)));
        var inner = half - new Vector3(round);
        var side = 2 * (steps + 1);
        float At(int i) => i <= steps ? (float)i / steps - 1f : (float)(i - steps - 1) / steps;
        for (var face = 0; face < 6; face++)
        {
            int first = Vertices.Count, axis = face / 2, sign = face % 2 * 2 - 1;
            for (var j = 0; j < side; j++)
                for (var i = 0; i < side; i++)
                {
                    Vector3 n = default, corner = default;
                    n[axis] = corner[axis] = sign;
                    n[(axis + 1) % 3] = MathF.Tan(At(i) * MathF.PI / 4f);
                    n[(axis + 2) % 3] = MathF.Tan(At(j) * MathF.PI / 4f);
                    corner[(axis + 1) % 3] = i <= steps ? -1f : 1f;
                    corner[(axis + 2) % 3] = j <= steps ? -1f : 1f;
                    n = Vector3.Normalize(n);
                    Vertices.Add(Make(centre + corner * inner + n * round, n, colour, gloss, glow, tinted));
                }
            for (var j = 0; j < side - 1; j++)
                for (var i = 0; i < side - 1; i++)
                {
                    int a = first + j * side + i, b = a + 1, c = b + side, d = a + side;
                    if (sign > 0) Quad(a, b, c, d);
                    else Quad(d, c, b, a);
                }
        }
        return this;
    }

    /// <summary>A round tube along a path, open at its ends.</summary>
    public MeshData Tube(ReadOnlySpan<Vector3> path, float radius, uint colour, float gloss = 0f, int sides = 8, float glow = 0f)
    {
        var first = Vertices.Count;
        for (var i = 0; i < path.Length; i++)
        {
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]);
            var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, along));
            var up = Vector3.Cross(along, right);
            for (var k = 0; k <= sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                var n = right * cos + up * sin;
                Vertices.Add(Make(path[i] + n * radius, n, colour, gloss, glow, false));
            }
        }
        JoinRings(first, path.Length, sides);
        return this;
    }

    /// <summary>A unit tube for a chain of bones, with rings between them; see <see cref="ChainModel"/>.</summary>
    public MeshData Chain(int bones, int ringsPerBone, int sides, uint colour, float gloss)
    {
        var rings = (bones - 1) * ringsPerBone + 1;
        for (var i = 0; i < rings; i++)
            for (var k = 0; k <= sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                var v = Make(new Vector3(cos, sin, (float)i / ringsPerBone), new Vector3(cos, sin, 0f), colour, gloss, 0f, true);
                int low = i / ringsPerBone, high = Math.Min(low + 1, bones - 1);
                var t = v.Position.Z - low;
                // Eased weights make the tube pass each bone in the bone's own direction, without a kink.
                v.Skin = new Vector4(low, high, t * t * (3f - 2f * t), 1f);
                Vertices.Add(v);
            }
        JoinRings(0, rings, sides);
        return this;
    }

    /// <summary>A ray of light along z: a bright core within a soft, wider glow, both seen from every side.</summary>
    public MeshData Beam()
    {
        foreach (var (radius, opacity) in (ReadOnlySpan<(float, float)>)[(1f, 0.22f), (0.62f, 0.45f), (0.3f, 1f)])
        {
            var first = Vertices.Count;
            Tube([Vector3.Zero, Vector3.UnitZ], radius, Palette.White, sides: 10);
            foreach (ref var v in CollectionsMarshal.AsSpan(Vertices)[first..])
            {
                v.Skin.W = opacity;
                v.Colour.W = radius > 0.5f ? 1f : 0f; // the core stays white
                v.Surface.W = 0.8f;
            }
        }
        return this;
    }

    /// <summary>The tube of a trail, which fades towards its end.</summary>
    public MeshData Ribbon()
    {
        const int points = 10;
        Chain(points, 1, 8, Palette.White, 0f);
        foreach (ref var v in CollectionsMarshal.AsSpan(Vertices))
        {
            v.Skin.W = 0.75f * (1f - v.Position.Z / (points - 1));
            v.Surface.W = 0.5f;
        }
        return this;
    }

    /// <summary>A profile of (radius, height) turned about the world's up axis, its sides flat between the points.</summary>
    public MeshData Arc(ReadOnlySpan<(float Radius, float Height)> profile, float from, float to, int steps, uint colour, float glow = 0f, bool tinted = false)
    {
        for (var i = 0; i < profile.Length - 1; i++)
        {
            var first = Vertices.Count;
            var (a, b) = (profile[i], profile[i + 1]);
            var slope = Vector2.Normalize(new Vector2(a.Height - b.Height, b.Radius - a.Radius));
            for (var k = 0; k <= steps; k++)
            {
                var (sin, cos) = MathF.SinCos(from + (to - from) * k / steps);
                var n = new Vector3(cos * slope.X, slope.Y, sin * slope.X);
                Vertices.Add(Make(new(cos * a.Radius, a.Height, sin * a.Radius), n, colour, 0f, glow, tinted));
                Vertices.Add(Make(new(cos * b.Radius, b.Height, sin * b.Radius), n, colour, 0f, glow, tinted));
            }
            for (var k = 0; k < steps; k++)
            {
                var v = first + k * 2;
                Quad(v + 2, v + 3, v + 1, v);
            }
        }
        return this;
    }

    private void JoinRings(int first, int rings, int sides)
    {
        for (var i = 0; i < rings - 1; i++)
            for (var k = 0; k < sides; k++)
            {
                int a = first + i * (sides + 1) + k, b = a + 1, c = b + sides + 1, d = a + sides + 1;
                Quad(a, b, c, d);
            }
    }

    /// <summary>A flat horizontal square that shows the whole surface texture.</summary>
    public MeshData Ground(float y, float half, uint colour, float gloss = 0f)
    {
        var first = Vertices.Count;
        ReadOnlySpan<Vector2> corners = [new(-1f, -1f), new(-1f, 1f), new(1f, 1f), new(1f, -1f)];
        foreach (var c in corners)
        {
            var v = Make(new Vector3(c.X * half, y, c.Y * half), Vector3.UnitY, colour, gloss, 0f, false);
            v.Surface.X = c.X * 0.5f + 0.5f;
            v.Surface.Y = 0.5f - c.Y * 0.5f;
            Vertices.Add(v);
        }
        Quad(first, first + 1, first + 2, first + 3);
        return this;
    }

    /// <summary>A flat disc cut out of the middle of the surface texture.</summary>
    public MeshData RoundGround(float y, float radius, int sides, uint colour, float gloss = 0f)
    {
        var first = Vertices.Count;
        for (var i = -1; i < sides; i++)
        {
            var (sin, cos) = i < 0 ? (0f, 0f) : MathF.SinCos(i * MathF.Tau / sides);
            var v = Make(new Vector3(sin * radius, y, cos * radius), Vector3.UnitY, colour, gloss, 0f, false);
            v.Surface.X = sin * 0.5f + 0.5f;
            v.Surface.Y = 0.5f - cos * 0.5f;
            Vertices.Add(v);
        }
        for (var i = 0; i < sides; i++) Triangle(first, first + 1 + i, first + 1 + (i + 1) % sides);
        return this;
    }

    /// <summary>A lying square; tinted.</summary>
    public void Tile(float x, float y, float z, float half, uint colour)
    {
        var first = Vertices.Count;
        ReadOnlySpan<Vector3> corners = [new(x - half, y, z - half), new(x - half, y, z + half), new(x + half, y, z + half), new(x + half, y, z - half)];
        foreach (var p in corners) Vertices.Add(Make(p, Vector3.UnitY, colour, 0f, 0f, true));
        Quad(first, first + 1, first + 2, first + 3);
    }

    /// <summary>A lying rectangle of its own colour.</summary>
    public void Slab(float left, float right, float front, float back, float y, uint colour, float glow = 0f) =>
        Patch(new(left, front), new(left, back), new(right, back), new(right, front), y, colour, glow);

    /// <summary>A lying piece with four corners (x and z, clockwise from above) and a colour of its own.</summary>
    public void Patch(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float y, uint colour, float glow = 0f)
    {
        var first = Vertices.Count;
        foreach (var p in (ReadOnlySpan<Vector2>)[a, b, c, d]) Vertices.Add(Make(new Vector3(p.X, y, p.Y), Vector3.UnitY, colour, 0f, glow, false));
        Quad(first, first + 1, first + 2, first + 3);
    }

    /// <summary>A lying five-pointed star that points away from the origin; tinted.</summary>
    public void Star(Vector3 centre, float outer, float inner, uint colour)
    {
        var first = Vertices.Count;
        Vertices.Add(Make(centre, Vector3.UnitY, colour, 0f, 0f, true));
        var away = MathF.Atan2(centre.X, centre.Z);
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(away + i * MathF.PI / 5f);
            Vertices.Add(Make(centre + new Vector3(sin, 0f, cos) * (i % 2 == 0 ? outer : inner), Vector3.UnitY, colour, 0f, 0f, true));
            Triangle(first, first + 1 + i, first + 1 + (i + 1) % 10);
        }
    }

    /// <summary>A plain strip on the ground that runs along z.</summary>
    public MeshData Carpet(float half, float y, float from, float to, uint colour)
    {
        Slab(-half, half, to, from, y, colour);
        return this;
    }

    /// <summary>A flat triangle with edges of its own; tinted.</summary>
    public void Facet(Vector3 a, Vector3 b, Vector3 c, uint colour, float gloss, float glow)
    {
        var n = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        if (Vector3.Dot(n, a + b + c) < 0f) (b, c, n) = (c, b, -n);
        var first = Vertices.Count;
        foreach (var p in (ReadOnlySpan<Vector3>)[a, b, c]) Vertices.Add(Make(p, n, colour, gloss, glow, true));
        Triangle(first, first + 1, first + 2);
    }

    /// <summary>Concentric rings on the ground with an opacity at each radius; for see-through marks.</summary>
    public MeshData Disc(uint colour, int sides, params ReadOnlySpan<(float Radius, float Opacity)> rings)
    {
        var first = Vertices.Count;
        foreach (var (radius, opacity) in rings)
            for (var k = 0; k <= sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                var v = Make(new Vector3(cos * radius, 0f, sin * radius), Vector3.UnitY, colour, 0f, 0f, true);
                v.Skin.W = opacity;
                Vertices.Add(v);
            }
        JoinRings(first, rings.Length, sides);
        return this;
    }

    /// <summary>Moves and turns the vertices added since the given one.</summary>
    public void Place(int first, in Matrix4x4 at)
    {
        foreach (ref var v in CollectionsMarshal.AsSpan(Vertices)[first..])
        {
            v.Position = Vector3.Transform(v.Position, at);
            v.Normal = Vector3.Normalize(Vector3.TransformNormal(v.Normal, at));
        }
    }

    public void Append(MeshData other)
    {
        var first = Vertices.Count;
        Vertices.AddRange(other.Vertices);
        foreach (var i in other.Indices) Indices.Add((ushort)(first + i));
    }

    private static Vertex Make(Vector3 p, Vector3 n, uint colour, float gloss, float glow, bool tinted) => new()
    {
        Position = p, Normal = n, Colour = new Vector4(Palette.Rgb(colour), tinted ? 1f : 0f),
        Skin = new Vector4(0f, 0f, 0f, 1f), Surface = new Vector4(0f, 0f, gloss, glow),
    };
}
