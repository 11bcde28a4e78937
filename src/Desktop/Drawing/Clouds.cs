/*
 * Keeps two textures for a cloud bank and draws it as a stack of lying sheets: a cover map painted
 * from the active revealers, and a repeating picture of puffs. Collect goes first in a frame: it
 * finds the bank, has Paint redo the cover if something moved, and says whether to draw. Draw then
 * hands both textures and the lights to the shader. The puffs are computed on another thread from
 * construction on, while the calls to the graphics card stay with the caller's thread.
 */
using Korvane.Desktop.Meshes;
using Raylib_cs;
using SkiaSharp;

namespace Korvane.Desktop.Drawing;

/// <summary>
/// Draws a <see cref="FogBank"/> as layers of drifting puffs. Where it is held open lies in a small map that is only painted anew when a revealer
/// has changed; the card cuts the puffs off at its grey edges, so that the clouds part instead of fading.
/// </summary>
public sealed unsafe class Clouds
{
    /// <summary>
    /// CloudVertex puts layer n at n * 0.5 of the way up, so these three stand at 0, 0.5 and 1;
    /// another count needs another factor there.
    /// </summary>
    private const int MapWidth = 208, MapHeight = 144, Layers = 3;

    private readonly ShaderProgram _program = new(Shaders.CloudVertex, Shaders.CloudPicture);
    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly Task<SKBitmap> _painting = Task.Run(PaintPuffs);
    private readonly byte[] _cover = new byte[MapWidth * MapHeight];
    private Texture2D _map;
    private uint _puffs;
    private int _painted;
    private FogBank? _bank;

    /// <summary>Whether there is anything to draw.</summary>
    public bool Collect()
    {
        if (Scene.Cached(ref _bank) is not { IsActiveAndEnabled: true } bank)
        {
            _bank = null;
            return false;
        }
        var state = new HashCode();
        state.Add(bank.Transform.Position);
        var revealers = Scene.ComponentsOf<FogRevealer>();
        for (var i = 0; i < revealers.Count; i++)
        {
            // Paint skips the same ones, so switching a revealer on or off changes the hash and
            // brings a repaint.
            if (!revealers[i].IsActiveAndEnabled) continue;
            var revealer = (FogRevealer)revealers[i];
            state.Add(HashCode.Combine(revealer.Transform.Position, revealer.ViewRadius, revealer.SoftenDistance, revealer.Strength));
        }
        var now = state.ToHashCode();
        // Until the first painting _map.Id is 0, so a hash equal to the initial 0 of _painted
        // cannot pass for a finished map.
        if (now == _painted && _map.Id != 0) return true;
        _painted = now;
        Paint(bank, revealers);
        return true;
    }

    private void Paint(FogBank bank, IReadOnlyList<Component> revealers)
    {
        var corner = bank.Transform.Position - new Vector3(bank.Size.X, 0f, bank.Size.Y) * 0.5f;
        Array.Fill(_cover, (byte)255);
        for (var i = 0; i < revealers.Count; i++)
        {
            if (!revealers[i].IsActiveAndEnabled) continue;
            var revealer = (FogRevealer)revealers[i];
            var at = revealer.Transform.Position - corner;
            var reach = revealer.ViewRadius + revealer.SoftenDistance;
            // Only cells in the square about the revealer are visited. On a bank 104 wide, one at
            // 52 that reaches 13 spans cells 78 to 130 of 208; what lies beyond the bank is
            // clamped to the edge cells.
            int left = Cell(at.X - reach, bank.Size.X, MapWidth), right = Cell(at.X + reach, bank.Size.X, MapWidth);
            int low = Cell(at.Z - reach, bank.Size.Y, MapHeight), high = Cell(at.Z + reach, bank.Size.Y, MapHeight);
            for (var y = low; y <= high; y++)
                for (var x = left; x <= right; x++)
                {
                    var place = corner + new Vector3((x + 0.5f) / MapWidth * bank.Size.X, 0f, (y + 0.5f) / MapHeight * bank.Size.Y);
                    ref var cover = ref _cover[y * MapWidth + x];
                    // Revealers multiply, so overlaps open further: two that each clear half take
                    // a cell from 255 to 127 to 63.
                    cover = (byte)(cover * (1f - revealer.ClearAt(place)));
                }
        }
        fixed (byte* cover = _cover)
        {
            if (_map.Id != 0)
            {
                Raylib.UpdateTexture(_map, cover);
                return;
            }
            _map = Raylib.LoadTextureFromImage(new Image
            {
                Data = cover, Width = MapWidth, Height = MapHeight, Mipmaps = 1, Format = PixelFormat.UncompressedGrayscale,
            });
        }
        Raylib.SetTextureFilter(_map, TextureFilter.Bilinear);
        // A repeating map would let the cover of the opposite side bleed in at the bank's edge.
        Raylib.SetTextureWrap(_map, TextureWrap.Clamp);

        static int Cell(float at, float size, int cells) => Math.Clamp((int)(at / size * cells), 0, cells - 1);
    }

    public void Draw(in Lens lens, in Surroundings hall, Vector3 towardsKey, float pictureHeight)
    {
        if (_bank is not { } bank) return;
        if (_puffs == 0)
        {
            // Waits here if the puffs are not ready yet. The bitmap is disposed after the upload,
            // and a _puffs other than 0 keeps it from being read again.
            using var painting = _painting.Result;
            _puffs = Paintings.Upload(painting, TextureWrap.Repeat);
        }
        var at = bank.Transform.Position;
        _program.Use();
        _program.Set("viewProjection", lens.Matrix);
        // The remainder is taken in double before the cast: a large time in a float would make the
        // drift move in coarse steps.
        _program.Set("place", new Vector4(at, (float)(Time.RealNow % 4096.0)));
        _program.Set("size", new Vector4(bank.Size.X, bank.Size.Y, bank.Height.Low, bank.Height.High));
        _program.Set("eye", lens.Eye);
        _program.Set("keyDirection", Vector3.Normalize(towardsKey));
        _program.Set("light", bank.Light.Rgb);
        _program.Set("shade", bank.Shade.Rgb);
        _program.Set("fogLow", hall.BackBottom.Rgb);
        _program.Set("fogHigh", hall.BackTop.Rgb);
        _program.Set("fogRange", new Vector4(hall.FogStart, hall.FogEnd, pictureHeight, 0f));
        _program.SetTexture("cover", 0, _map.Id);
        _program.SetTexture("puffs", 1, _puffs);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArrayInstanced(0, 6, Layers);
    }

    /// <summary>Balls of cotton that melt into each other, repeating at every edge: where they face in red and green, their height in blue.</summary>
    private static SKBitmap PaintPuffs()
    {
        const int size = 512, count = 170, largest = 74;
        const float sharpness = 22f;
        var random = new Random(11);
        var sums = new Vector3[size * size]; // the sideways parts of the normal, and the weight
        for (var ball = 0; ball < count; ball++)
        {
            int x = random.Next(size), y = random.Next(size), radius = 24 + random.Next(largest - 24);
            for (var j = -radius; j <= radius; j++)
                for (var i = -radius; i <= radius; i++)
                {
                    var square = 1f - (float)(i * i + j * j) / (radius * radius);
                    if (square <= 0f) continue;
                    // The highest ball counts most, but its neighbours round off the crease between them.
                    var weight = MathF.Exp(sharpness * MathF.Sqrt(square) * radius / largest) - 1f;
                    // The mask wraps a ball over the edges, -3 becoming 509, which works only
                    // while size is a power of two.
                    sums[(y + j & size - 1) * size + (x + i & size - 1)] += new Vector3((float)i / radius, (float)j / radius, 1f) * weight;
                }
        }
        var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var pixels = new Span<byte>((void*)bitmap.GetPixels(), size * size * 4);
        for (var i = 0; i < sums.Length; i++)
        {
            // Where no ball reaches, the weight is 0; the floor avoids 0 / 0 and leaves the normal
            // straight up.
            var (side, weight) = (new Vector2(sums[i].X, sums[i].Y) / MathF.Max(sums[i].Z, 1e-3f), sums[i].Z);
            pixels[i * 4] = (byte)(127.5f + side.X * 127f);
            pixels[i * 4 + 1] = (byte)(127.5f + side.Y * 127f);
            // The logarithm undoes the exponential, so a lone ball gets its own height back:
            // radius 73 gives 73 / 74 * 235, about 232, at its centre. Overlaps act as a smooth
            // maximum; two equal heights add ln 2 / 22 * 235, about 7.
            pixels[i * 4 + 2] = (byte)Math.Clamp(MathF.Log(1f + weight) / sharpness * 235f, 0f, 255f);
            pixels[i * 4 + 3] = 255;
        }
        return bitmap;
    }
}
