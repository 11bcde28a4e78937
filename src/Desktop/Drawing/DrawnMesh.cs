using Korvane.Desktop.Meshes;
using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>A mesh of the library on the graphics card, from fine to coarse.</summary>
public sealed class DrawnMesh : IDisposable
{
    /// <summary>Window pixels by which a surface may be off.</summary>
    private const float Unseen = 0.5f;

    private readonly bool _isNumerous;
    private readonly float[] _tolerances;
    private readonly MeshBuffer[] _levels;
    private readonly Vector3 _centre;

    public DrawnMesh(MeshSource source)
    {
        (Kind, HallColour) = (source.Kind, source.HallColour);
        _isNumerous = source.IsNumerous;
        Texture = source.Painting is { } painting ? Paintings.Upload(painting) : Rlgl.GetTextureIdDefault();
        source.Painting?.Dispose();
        _levels = [.. source.Levels.Select(l => new MeshBuffer(l.Mesh))];
        _tolerances = [.. source.Levels.Select(l => l.Tolerance)];
        Shadow = source.Kind != MeshKind.Solid ? null : new MeshBuffer(source.Shadow ?? source.Levels[0].Mesh);
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var v in source.Levels[0].Mesh.Vertices)
        {
            min = Vector3.Min(min, v.Position);
            max = Vector3.Max(max, v.Position);
        }
        _centre = (min + max) / 2f;
        Radius = (max - min).Length() / 2f;
    }

    public MeshKind Kind { get; }
    public Func<Surroundings, Colour>? HallColour { get; }
    public float Radius { get; }
    public MeshBuffer? Shadow { get; }
    public ReadOnlySpan<MeshBuffer> Levels => _levels;
    public uint Texture { get; }

    /// <summary>Whether a model showed it since somebody last asked and cleared this.</summary>
    public bool WasSeen { get; set; } = true;

    public Vector3 CentreAt(in Matrix4x4 world) => Vector3.Transform(_centre, world);

    /// <summary>The coarsest mesh that looks right.</summary>
    /// <param name="pixels">Size of one unit of the mesh in the window.</param>
    /// <param name="most">Triangles that each of many may have.</param>
    public MeshBuffer LevelFor(float pixels, int most = int.MaxValue)
    {
        var level = _levels.Length - 1;
        while (level > 0 && _tolerances[level] * pixels > Unseen && (!_isNumerous || _levels[level - 1].Triangles <= most)) level--;
        return _levels[level];
    }

    public void Dispose()
    {
        foreach (var level in _levels) level.Dispose();
        Shadow?.Dispose();
        if (Texture != Rlgl.GetTextureIdDefault()) Rlgl.UnloadTexture(Texture);
    }
}
