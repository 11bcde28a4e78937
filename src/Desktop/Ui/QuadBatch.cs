/*
 * Collects textured quads in an array and sends them to the graphics card together. A frame starts
 * with Begin, each quad is written into the span from Next, and Flush draws what has gathered, so
 * it has to run before the texture changes or the array is full. _count is what waits in the
 * array, _onCard what was last uploaded, which DrawAgain can repeat without a new upload.
 */
using System.Runtime.InteropServices;
using Korvane.Desktop.Drawing;
using Raylib_cs;

namespace Korvane.Desktop.Ui;

/// <summary>A corner of a quad: place from -1 to 1 in the window, place in the texture, premultiplied colour.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct UiVertex
{
    /// <summary>
    /// Order and sizes are read by the card: 8, 8 and 4 bytes, 20 in all. The offsets in the
    /// constructor have to follow any change.
    /// </summary>
    public Vector2 Position, Uv;
    public uint Colour;
}

/// <summary>The quads of a frame, drawn with one call as long as they share a texture.</summary>
internal sealed unsafe class QuadBatch
{
    /// <summary>
    /// Indices are 16 bits wide: 16,000 quads have 64,000 corners, and the last, 63,999, still
    /// fits.
    /// </summary>
    private const int Most = 16_000;

    private const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 texturePlace;
        layout(location = 2) in vec4 colour;
        out vec2 uv; out vec4 tint;
        void main() { uv = texturePlace; tint = colour; gl_Position = vec4(position, 0.0, 1.0); }
        """;

    private readonly UiVertex[] _vertices = new UiVertex[Most * 4];
    private readonly uint _array, _buffer;
    private readonly ShaderProgram _program = new(Vertex, Shaders.TintedPicture);
    private int _count, _onCard;

    public QuadBatch()
    {
        _array = Rlgl.LoadVertexArray();
        // The bound array remembers the attributes and the index buffer, so all of the set-up has
        // to happen before it is released.
        Rlgl.EnableVertexArray(_array);
        _buffer = Rlgl.LoadVertexBuffer(null, _vertices.Length * sizeof(UiVertex), true);
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, sizeof(UiVertex), 0);
        Rlgl.SetVertexAttribute(1, 2, Rlgl.FLOAT, false, sizeof(UiVertex), 8);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(UiVertex), 16);
        for (var i = 0u; i < 3; i++) Rlgl.EnableVertexAttribute(i);
        var indices = new ushort[Most * 6];
        for (var i = 0; i < Most; i++)
        {
            // Corners must go round the quad, as both triangles share the diagonal from 0 to 2.
            // Quad 1 gets 4, 5, 6, 4, 6, 7.
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (var k = 0; k < 6; k++) indices[i * 6 + k] = (ushort)(i * 4 + corners[k]);
        }
        fixed (ushort* p = indices) Rlgl.LoadVertexBufferElement(p, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public int DrawCalls { get; private set; }

    public void Begin()
    {
        _count = 0;
        DrawCalls = 0;
    }

    /// <summary>
    /// Ask before Next, which throws when the array is full.
    /// </summary>
    public bool IsFull => _count == Most;

    /// <summary>Room for the four corners of one more quad.</summary>
    public Span<UiVertex> Next() => _vertices.AsSpan(_count++ * 4, 4);

    public void Flush(uint texture)
    {
        if (_count == 0) return;
        // Each upload starts at the front and replaces the previous one, so DrawAgain repeats only
        // the last batch.
        fixed (UiVertex* v = _vertices) Rlgl.UpdateVertexBuffer(_buffer, v, _count * 4 * sizeof(UiVertex), 0);
        _onCard = _count;
        _count = 0;
        DrawCalls++;
        DrawAgain(texture);
    }

    /// <summary>What the card still has from the last time.</summary>
    public void DrawAgain(uint texture)
    {
        // Draws what raylib has pending first, which keeps the order on screen and its blending.
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        _program.Use();
        _program.SetTexture("picture", 0, texture);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArrayElements(0, _onCard * 6, null);
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }
}
