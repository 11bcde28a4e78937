using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>All bone matrices of a frame in one texture, three texels each, so that one call can draw figures in any number of poses.</summary>
public sealed unsafe class BoneTexture
{
    private const int Columns = 1023, Rows = 64;
    private const int Most = Columns * Rows / 3;
    private readonly Vector4[] _texels = new Vector4[Columns * Rows];
    private int _count;

    public BoneTexture()
    {
        fixed (Vector4* t = _texels) Id = Rlgl.LoadTexture(t, Columns, Rows, PixelFormat.UncompressedR32G32B32A32, 1);
    }

    public uint Id { get; }

    public void Clear() => _count = 0;

    /// <summary>Returns the number of the first one, or -1 when the texture is full.</summary>
    public int Add(ReadOnlySpan<Matrix4x4> bones, bool isChain = false)
    {
        if (_count + bones.Length > Most) return -1;
        var first = _count;
        for (var i = 0; i < bones.Length; i++)
        {
            ref readonly var m = ref bones[i];
            var at = _count++ * 3;
            // The rings of a tube stand at z = number of their bone; each bone must find its own at 0.
            var back = isChain ? i : 0f;
            _texels[at] = new Vector4(m.M11, m.M21, m.M31, m.M41 - m.M31 * back);
            _texels[at + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42 - m.M32 * back);
            _texels[at + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43 - m.M33 * back);
        }
        return first;
    }

    public void Upload()
    {
        var rows = (_count * 3 + Columns - 1) / Columns;
        if (rows == 0) return;
        fixed (Vector4* t = _texels) Rlgl.UpdateTexture(Id, 0, 0, Columns, rows, PixelFormat.UncompressedR32G32B32A32, t);
    }
}
