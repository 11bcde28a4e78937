/*
 * Holds one mesh on the graphics card and draws it once for each queued instance. In a frame Clear
 * empties the queue, Add fills it, Upload copies it to the card and Draw issues the call with the
 * current Count, so nothing may be added between the last two. Draw binds only the vertex array;
 * the shader and its textures must already be in use.
 */
using System.Runtime.InteropServices;
using Korvane.Desktop.Meshes;
using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>What differs between two models of one mesh.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Instance(float FirstBone, float Flash, float Grey, float Unused, Vector4 Tint);

/// <summary>A mesh on the graphics card with the instances queued for this frame: one draw call for all of them.</summary>
public sealed unsafe class MeshBuffer : IDisposable
{
    /// <summary>OpenGL's number for <see cref="Half"/>.</summary>
    private const int HalfFloat = 0x140B;

    private readonly uint _array, _vertices, _indices;
    private readonly int _indexCount;
    private Instance[] _instances = new Instance[16];
    private uint _instanceBuffer;
    private int _capacity;

    public MeshBuffer(MeshData data)
    {
        if (data.Vertices.Count > ushort.MaxValue) throw new ArgumentException("A mesh holds at most 65535 vertices.", nameof(data));
        _indexCount = data.Indices.Count;
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (Vertex* v = CollectionsMarshal.AsSpan(data.Vertices)) _vertices = Rlgl.LoadVertexBuffer(v, data.Vertices.Count * sizeof(Vertex), false);
        Attribute(0, 3, Rlgl.FLOAT, sizeof(Vertex), 0, 0);
        // Slots 1 to 4 are normal, colour, skin and surface in Shaders.Vertex, packed in that
        // order behind the position.
        for (var i = 1; i < 5; i++) Attribute((uint)i, 4, HalfFloat, sizeof(Vertex), sizeof(Vector3) + (i - 1) * sizeof(Half4), 0);

        // The picture mirrors z, so triangles that face outwards in the game's space would turn their back.
        var indices = data.Indices.ToArray();
        // Works on a copy: DrawnMesh may build a level and a shadow from the same MeshData, and
        // swapping in place would turn the second one back. 0, 1, 2 becomes 1, 0, 2.
        for (var i = 0; i < indices.Length; i += 3) (indices[i], indices[i + 1]) = (indices[i + 1], indices[i]);
        fixed (ushort* x = indices) _indices = Rlgl.LoadVertexBufferElement(x, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public int Count { get; private set; }
    public int Triangles => _indexCount / 3;

    private static void Attribute(uint index, int size, int type, int stride, int offset, int divisor)
    {
        Rlgl.SetVertexAttribute(index, size, type, false, stride, offset);
        Rlgl.EnableVertexAttribute(index);
        Rlgl.SetVertexAttributeDivisor(index, divisor);
    }

    public void Clear() => Count = 0;

    public void Add(in Instance instance)
    {
        if (Count == _instances.Length) Array.Resize(ref _instances, Count * 2);
        _instances[Count++] = instance;
    }

    public void Upload()
    {
        if (Count == 0) return;
        if (Count > _capacity)
        {
            if (_instanceBuffer != 0) Rlgl.UnloadVertexBuffer(_instanceBuffer);
            // Takes the length of the whole array, so 17 instances reserve 32 and the buffer is
            // next replaced at 33.
            _capacity = _instances.Length;
            Rlgl.EnableVertexArray(_array);
            _instanceBuffer = Rlgl.LoadVertexBuffer(null, _capacity * sizeof(Instance), true);
            // The vertex array remembers which buffer each attribute reads, so a new buffer needs
            // both set again. Divisor 1 moves on once per instance, and Tint starts after four
            // floats, at byte 16.
            Attribute(5, 4, Rlgl.FLOAT, sizeof(Instance), 0, 1);
            Attribute(6, 4, Rlgl.FLOAT, sizeof(Instance), 16, 1);
            Rlgl.DisableVertexArray();
        }
        fixed (Instance* i = _instances) Rlgl.UpdateVertexBuffer(_instanceBuffer, i, Count * sizeof(Instance), 0);
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArrayElementsInstanced(0, _indexCount, null, Count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.UnloadVertexBuffer(_indices);
        if (_instanceBuffer != 0) Rlgl.UnloadVertexBuffer(_instanceBuffer);
    }
}
