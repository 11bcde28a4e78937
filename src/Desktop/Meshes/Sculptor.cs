using System.IO.Hashing;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Korvane.Desktop.Meshes;

/// <summary>Shapes of one colour that melt into each other. Pieces only intersect, so colour borders stay sharp.</summary>
/// <param name="Cell">Size of the grid it is cut from; details thinner than that turn ragged.</param>
public sealed record Piece(uint Colour, float Cell, float Blend, Shape[] Shapes, float Gloss = 0f, bool Tinted = false, float Glow = 0f)
{
    /// <param name="most">Farther away it need not be exact.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float Distance(Vector3 p, float most = 1e9f)
    {
        var d = most + Blend;
        foreach (var s in Shapes)
        {
            if (s.IsBeyond(p, d + Blend)) continue;
            float e = s.Distance(p), h = MathF.Max(Blend - MathF.Abs(d - e), 0f);
            d = MathF.Min(d, e) - h * h / (4f * Blend);
        }
        return d;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector3 Gradient(Vector3 p, float step)
    {
        var g = new Vector3(
            Distance(p + new Vector3(step, 0f, 0f)) - Distance(p - new Vector3(step, 0f, 0f)),
            Distance(p + new Vector3(0f, step, 0f)) - Distance(p - new Vector3(0f, step, 0f)),
            Distance(p + new Vector3(0f, 0f, step)) - Distance(p - new Vector3(0f, 0f, step)));
        return g / MathF.Max(g.Length(), 1e-6f);
    }
}

/// <summary>
/// Pieces turned into surfaces. <see cref="Mesh"/> gives them as one skinned mesh with smooth normals and baked shade,
/// as finely as the distance to the camera deserves.
/// </summary>
/// <remarks>PERF: the marked methods spend their lives in a few long loops, which would stay in the slow first code.</remarks>
public sealed class Sculpture
{
    private readonly Piece[] _pieces;
    private Net[]? _surfaces;

    public Sculpture(params Piece[] pieces) => _pieces = pieces;

    /// <summary>Cut when first asked for: a mesh that was kept needs none.</summary>
    private Net[] Nets => _surfaces ??= [.. _pieces.Select(Surface)];

    public void AddTo(XxHash128 key)
    {
        foreach (var piece in _pieces)
        {
            key.Append(MemoryMarshal.AsBytes((ReadOnlySpan<float>)[piece.Colour, piece.Cell, piece.Blend, piece.Gloss, piece.Tinted ? 1f : 0f, piece.Glow]));
            foreach (var shape in piece.Shapes) shape.AddTo(key);
        }
    }

    /// <summary>Ask from fine to coarse: each answer starts from the one before.</summary>
    /// <param name="tolerance">How far the surface may be off.</param>
    /// <param name="smallest">Pieces whose every extent is below this are left out.</param>
    public MeshData Mesh(float tolerance, float smallest = 0f)
    {
        var seen = new List<int>(_pieces.Length);
        var (points, corners) = (0, 0);
        for (var i = 0; i < _pieces.Length; i++)
        {
            if (smallest > 0f && _pieces[i].Shapes.All(s => Largest(s.Max - s.Min) < smallest)) continue;
            Nets[i] = Simplifier.Reduce(Nets[i], tolerance, 0.16f + tolerance * 8f);
            seen.Add(i);
            points += Nets[i].Points.Length;
            corners += Nets[i].Triangles.Length;
        }
        var mesh = new MeshData();
        mesh.Vertices.EnsureCapacity(points);
        mesh.Indices.EnsureCapacity(corners);
        foreach (var i in seen) Add(mesh, i, Nets[i]);
        return mesh;
    }

    private static float Largest(Vector3 v) => MathF.Max(v.X, MathF.Max(v.Y, v.Z));

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Add(MeshData mesh, int index, Net net)
    {
        var piece = _pieces[index];
        var first = mesh.Vertices.Count;
        var hidden = new bool[net.Points.Length];
        for (var i = 0; i < hidden.Length; i++)
        {
            var v = Finish(piece, net.Points[i]);
            hidden[i] = IsCovered(index, net.Points[i], v.Skin);
            mesh.Vertices.Add(v);
        }
        for (var t = 0; t < net.Triangles.Length; t += 3)
        {
            int a = net.Triangles[t], b = net.Triangles[t + 1], c = net.Triangles[t + 2];
            if (!hidden[a] || !hidden[b] || !hidden[c]) mesh.Triangle(first + a, first + b, first + c);
        }
    }

    /// <summary>Whether the place lies well inside another piece that moves with it, so that nobody ever sees it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool IsCovered(int own, Vector3 p, Vector4 skin)
    {
        if (skin.Z > 0.02f) return false;
        for (var i = 0; i < _pieces.Length; i++)
        {
            if (i == own) continue;
            foreach (var s in _pieces[i].Shapes)
                if (s.Bone == (int)skin.X && !s.IsBeyond(p, 0f) && s.Distance(p) < -0.025f) return true;
        }
        return false;
    }

    /// <summary>Distance to the nearest piece, but never more than asked for.</summary>
    private float Whole(Vector3 p, float most)
    {
        foreach (var piece in _pieces) most = MathF.Min(most, piece.Distance(p, most));
        return most;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Vertex Finish(Piece piece, Vector3 p)
    {
        var n = piece.Gradient(p, piece.Cell * 0.35f);
        var open = 1f;
        foreach (var reach in (ReadOnlySpan<float>)[0.05f, 0.12f, 0.25f]) open -= 0.25f * Math.Clamp(1f - Whole(p + n * reach, reach) / reach, 0f, 1f);

        // The two nearest bones share the vertex: half and half at the joint, one alone 0.12 away from it.
        int boneA = 0, boneB = 0;
        float a = 1e9f, b = 1e9f;
        foreach (var s in piece.Shapes)
        {
            var d = s.Distance(p);
            if (s.Bone == boneA && a < 1e9f) a = MathF.Min(a, d);
            else if (d < a) (b, boneB, a, boneA) = (a, boneA, d, s.Bone);
            else if (d < b) (b, boneB) = (d, s.Bone);
        }
        var share = b < 1e9f ? 0.5f * (1f - Math.Clamp((b - a) / 0.12f, 0f, 1f)) : 0f;
        return new Vertex
        {
            Position = p, Normal = n, Colour = new Vector4(Palette.Rgb(piece.Colour), piece.Tinted ? 1f : 0f),
            Skin = new Vector4(boneA, b < 1e9f ? boneB : boneA, share, open), Surface = new Vector4(0f, 0f, piece.Gloss, piece.Glow),
        };
    }

    /// <summary>Surface nets: one point for each grid cell that the surface passes, moved onto it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Net Surface(Piece piece)
    {
        var cell = piece.Cell;
        var min = piece.Shapes.Select(s => s.Min).Aggregate(Vector3.Min) - new Vector3(cell * 1.5f);
        var size = (piece.Shapes.Select(s => s.Max).Aggregate(Vector3.Max) - min) / cell;
        int nx = (int)size.X + 3, ny = (int)size.Y + 3, nz = (int)size.Z + 3;
        var field = Field(piece, min, cell, nx, ny, nz);

        var points = new List<Vector3>();
        var triangles = new List<int>();
        var pointOf = new int[field.Length];
        ReadOnlySpan<int> corners = [0, 1, nx, nx + 1, nx * ny, nx * ny + 1, nx * ny + nx, nx * ny + nx + 1];
        for (var z = 0; z < nz - 1; z++)
            for (var y = 0; y < ny - 1; y++)
                for (var x = 0; x < nx - 1; x++)
                {
                    int c = (z * ny + y) * nx + x, inside = 0;
                    foreach (var o in corners)
                        if (field[c + o] < 0f) inside++;
                    if (inside is 0 or 8) continue;
                    var p = min + new Vector3(x + 0.5f, y + 0.5f, z + 0.5f) * cell;
                    for (var i = 0; i < 3; i++)
                    {
                        var off = piece.Distance(p);
                        if (MathF.Abs(off) < cell * 0.003f) break;
                        p -= piece.Gradient(p, cell * 0.2f) * Math.Clamp(off, -cell, cell);
                    }
                    pointOf[c] = points.Count;
                    points.Add(p);
                }

        ReadOnlySpan<int> step = [1, nx, nx * ny];
        for (var z = 1; z < nz - 1; z++)
            for (var y = 1; y < ny - 1; y++)
                for (var x = 1; x < nx - 1; x++)
                    for (var axis = 0; axis < 3; axis++)
                    {
                        var c = (z * ny + y) * nx + x;
                        bool a = field[c] < 0f, b = field[c + step[axis]] < 0f;
                        if (a == b) continue;
                        int u = step[(axis + 1) % 3], v = step[(axis + 2) % 3];
                        int q0 = pointOf[c - u - v], q1 = pointOf[c - v], q2 = pointOf[c], q3 = pointOf[c - u];
                        triangles.AddRange(a ? (ReadOnlySpan<int>)[q0, q1, q2, q0, q2, q3] : [q3, q2, q1, q3, q1, q0]);
                    }
        return new Net([.. points], [.. triangles]);
    }

    /// <summary>Distances at the grid's corners; blocks that the surface cannot reach get one value.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float[] Field(Piece piece, Vector3 min, float cell, int nx, int ny, int nz)
    {
        const int block = 4;
        var field = new float[nx * ny * nz];
        for (var z0 = 0; z0 < nz; z0 += block)
            for (var y0 = 0; y0 < ny; y0 += block)
                for (var x0 = 0; x0 < nx; x0 += block)
                {
                    var middle = piece.Distance(min + (new Vector3(x0, y0, z0) + new Vector3((block - 1) / 2f)) * cell);
                    // Flattened balls overstate distances, hence the wide margin.
                    var far = MathF.Abs(middle) > cell * block * 2.2f;
                    for (var z = z0; z < Math.Min(z0 + block, nz); z++)
                        for (var y = y0; y < Math.Min(y0 + block, ny); y++)
                            for (var x = x0; x < Math.Min(x0 + block, nx); x++)
                                field[(z * ny + y) * nx + x] = far ? middle : piece.Distance(min + new Vector3(x, y, z) * cell);
                }
        return field;
    }
}
