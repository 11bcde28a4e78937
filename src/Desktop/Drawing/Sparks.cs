/*
 * Gathers the particles of the active systems into one array, copies it to the card and draws them
 * as instances of a six-vertex quad. Collect must run first, then Upload, then Draw, since all
 * three share the count that Collect resets; at zero the last two do nothing. The sheet of
 * pictures is painted on a worker thread from construction on, but reaches the card only in the
 * first Draw that has particles.
 */
using System.Runtime.InteropServices;
using Korvane.Desktop.Meshes;
using Korvane.Game.Data;
using Raylib_cs;
using SkiaSharp;

namespace Korvane.Desktop.Drawing;

/// <summary>Every particle of the scene in one draw call of small pictures that face the camera.</summary>
public sealed unsafe class Sparks
{
    /// <summary>How much a glowing particle adds light; the rest covers, so that it shows on the bright canvas too.</summary>
    private const float GlowShare = 0.5f;

    /// <summary>
    /// Three groups of four floats, 48 bytes, in the order that Upload describes to the card; a
    /// change here needs one there.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private record struct Spark(Vector3 Centre, float Cell, Vector4 Axes, Vector4 Colour);

    private readonly ShaderProgram _program = new(Shaders.SparkVertex, Shaders.TintedPicture);
    private readonly Dictionary<string, int> _cells = [];
    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly Task<SKBitmap> _painting = Task.Run(SparkPaintings.Sheet);
    private uint _sheet;
    private Spark[] _sparks = new Spark[1024];
    private int _count, _capacity;
    private uint _buffer;

    public Sparks()
    {
        for (var i = 0; i < SparkNames.All.Length; i++) _cells[SparkNames.All[i]] = i;
    }

    public int Count => _count;

    public void Collect(in Lens lens)
    {
        _count = 0;
        var systems = Scene.ComponentsOf<ParticleSystem>();
        for (var i = 0; i < systems.Count; i++)
        {
            var system = (ParticleSystem)systems[i];
            if (system.Count == 0 || !system.IsActiveAndEnabled) continue;
            Add(system, lens);
        }
    }

    private void Add(ParticleSystem system, in Lens lens)
    {
        var spec = system.Spec;
        // Flat sprites use a second set of numbers after the upright ones; an unknown name falls
        // back to cell 0.
        var cell = _cells.GetValueOrDefault(spec.Sprite) + (spec.LiesFlat ? SparkNames.All.Length : 0);
        var isStreak = spec.Sprite == SparkNames.Streak;
        var particles = system.Particles;
        // Makes room for the whole system beforehand, so the loop can write without checking;
        // particles already collected are kept.
        if (_count + particles.Length > _sparks.Length) Array.Resize(ref _sparks, Math.Max(_sparks.Length * 2, _count + particles.Length));
        foreach (ref readonly var p in particles)
        {
            var t = p.Life > 0f ? p.Age / p.Life : 1f;
            // Size 0.4 with EndSize 0.5 gives half = 0.15 at half of its life.
            var half = p.Size * 0.5f * (1f + (spec.EndSize - 1f) * t);
            if (half <= 0f || !lens.Sees(p.Position, half * 2f)) continue;
            var colour = Colour.Lerp(spec.Start, spec.End, t);
            var opacity = colour.A * system.Tint.A;
            if (opacity <= 0.003f) continue;
            Vector2 along;
            var length = half;
            if (isStreak)
            {
                // Only the speed across the picture counts: at 5 a streak is 1.6 times as long,
                // while one flying straight at the camera keeps its length and points up.
                along = new Vector2(Vector3.Dot(p.Velocity, lens.Right), Vector3.Dot(p.Velocity, lens.Up));
                var speed = along.Length();
                along = speed > 0.01f ? along / speed : Vector2.UnitY;
                length *= 1f + speed * 0.12f;
            }
            else
            {
                var (sin, cos) = MathF.SinCos(p.Angle * Geometry.ToRadians);
                along = new Vector2(sin, cos);
            }
            // The first pair of axes is the second turned by a right angle. Colour is already
            // multiplied by opacity, as the premultiplied blending expects; a lower alpha lets
            // glow add light.
            _sparks[_count++] = new Spark(p.Position, cell, new Vector4(along.Y * half, -along.X * half, along.X * length, along.Y * length),
                new Vector4(colour.Rgb * system.Tint.Rgb * opacity, opacity * (spec.IsGlow ? 1f - GlowShare : 1f)));
        }
    }

    public void Upload()
    {
        if (_count == 0) return;
        if (_count > _capacity)
        {
            if (_buffer != 0) Rlgl.UnloadVertexBuffer(_buffer);
            // Takes the array's length, not the count, so the buffer is replaced only after the
            // array has grown.
            _capacity = _sparks.Length;
            Rlgl.EnableVertexArray(_array);
            _buffer = Rlgl.LoadVertexBuffer(null, _capacity * sizeof(Spark), true);
            for (uint i = 0; i < 3; i++)
            {
                Rlgl.SetVertexAttribute(i, 4, Rlgl.FLOAT, false, sizeof(Spark), (int)i * 16);
                Rlgl.EnableVertexAttribute(i);
                // Moves on once per particle, not per vertex.
                Rlgl.SetVertexAttributeDivisor(i, 1);
            }
            Rlgl.DisableVertexArray();
        }
        fixed (Spark* s = _sparks) Rlgl.UpdateVertexBuffer(_buffer, s, _count * sizeof(Spark), 0);
    }

    public void Draw(in Lens lens)
    {
        if (_count == 0) return;
        if (_sheet == 0)
        {
            // Waits here if the painting is not finished.
            using var painting = _painting.Result;
            _sheet = Paintings.Upload(painting);
        }
        _program.Use();
        _program.Set("viewProjection", lens.Matrix);
        _program.Set("right", lens.Right);
        _program.Set("up", lens.Up);
        _program.SetTexture("picture", 0, _sheet);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArrayInstanced(0, 6, _count);
    }
}
