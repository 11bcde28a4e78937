using Korvane.Desktop.Meshes;
using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>A mesh of the library on the graphics card, from fine to coarse.</summary>
public sealed class DrawnMesh
{
    /// <summary>Parts of the picture's pixels in height below which the next coarser mesh does.</summary>
    private const float MiddleBelow = 150f, FarBelow = 62f;

    private readonly MeshBuffer[] _levels;
    private readonly Vector3 _centre;

    public DrawnMesh(MeshSource source)
    {
        Kind = source.Kind;
        _levels = [.. new[] { source.Near, source.Middle, source.Far }.OfType<MeshData>().Select(m => new MeshBuffer(m))];
        Shadow = source.Kind != MeshKind.Solid ? null : new MeshBuffer(source.Shadow ?? source.Near);
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var v in source.Near.Vertices)
        {
            min = Vector3.Min(min, v.Position);
            max = Vector3.Max(max, v.Position);
        }
        _centre = (min + max) / 2f;
        Radius = (max - min).Length() / 2f;
    }

    public MeshKind Kind { get; }
    public float Radius { get; }
    public MeshBuffer? Shadow { get; }
    public ReadOnlySpan<MeshBuffer> Levels => _levels;
    public uint Texture { get; init; } = Rlgl.GetTextureIdDefault();

    public Vector3 CentreAt(in Matrix4x4 world) => Vector3.Transform(_centre, world);

    /// <param name="pixels">Radius in the picture.</param>
    public MeshBuffer LevelFor(float pixels) => _levels[Math.Min(pixels < FarBelow ? 2 : pixels < MiddleBelow ? 1 : 0, _levels.Length - 1)];
}
