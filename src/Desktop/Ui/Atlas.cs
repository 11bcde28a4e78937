using Raylib_cs;
using SkiaSharp;

namespace Korvane.Desktop.Ui;

/// <summary>
/// How a sprite is painted, in canvas units. The margin is room outside its size for outline and shadow;
/// with a corner it stretches by its middle.
/// </summary>
public sealed record SpriteArt(Vector2 Size, float Margin, float Corner, Action<SKCanvas> Paint)
{
    /// <summary>Light and haze: never painted with more pixels than it has units, since nobody could tell.</summary>
    public bool IsSoft { get; init; }

    /// <summary>Its pictures in the atlas, by size.</summary>
    internal readonly AtlasPiece?[] Pieces = new AtlasPiece?[Atlas.Sizes];
}

/// <summary>A place in the texture: pixels, and the same as parts of the texture.</summary>
public sealed class AtlasPiece(int x, int y, int width, int height, float scale, int side)
{
    public float Width => width;
    public float Height => height;

    /// <summary>Pixels for one unit of what was painted.</summary>
    public float Scale => scale;
    public Vector2 From { get; } = new Vector2(x, y) / side;
    public Vector2 To { get; } = new Vector2(x + width, y + height) / side;
}

/// <summary>
/// All pictures and letters of the interface in one texture. Each is painted when it is first drawn, at the size it has on the screen,
/// and stays until the window changes or the texture is full.
/// </summary>
public sealed unsafe class Atlas
{
    /// <summary>Steps of size, each a fifth larger than the one before, from 6 pixels on.</summary>
    public const int Sizes = 32;
    private const float Smallest = 6f, Step = 1.2f;
    private const int Gap = 2;

    private readonly record struct Shelf(int Y, int Height)
    {
        public int X { get; init; }
    }

    private readonly Dictionary<int, AtlasPiece> _letters = [];
    private readonly List<SpriteArt> _painted = [];
    private readonly List<Shelf> _shelves = [];
    private readonly SKTypeface _typeface = SKTypeface.FromStream(new MemoryStream(FontData.Load("Inter-Bold.ttf")));
    private readonly SKFont _font;
    private int _side, _top;

    public Atlas() => _font = new SKFont(_typeface, 1f) { Subpixel = true, Hinting = SKFontHinting.None };

    public uint Texture { get; private set; }

    /// <summary>Goes up whenever all pieces were forgotten; those taken before it are void.</summary>
    public int Generation { get; private set; }

    /// <param name="scale">Pixels of a canvas unit.</param>
    public void Clear(float scale)
    {
        var side = scale < 0.68f ? 2048 : 4096;
        if (side != _side)
        {
            if (Texture != 0) Rlgl.UnloadTexture(Texture);
            _side = side;
            Texture = Rlgl.LoadTexture(null, side, side, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        }
        foreach (var art in _painted) Array.Clear(art.Pieces);
        _painted.Clear();
        _letters.Clear();
        _shelves.Clear();
        _top = Gap;
        Generation++;
    }

    /// <summary>The picture of a sprite, at least as sharp as it will be shown.</summary>
    /// <param name="scale">Pixels of one of its units on the screen.</param>
    public AtlasPiece? Find(SpriteArt art, float scale)
    {
        if (art.IsSoft) scale = Math.Min(scale, 1f);
        var pixels = Math.Max(art.Size.X, art.Size.Y) * scale;
        var step = art.Corner > 0f ? 0 : Math.Clamp((int)MathF.Ceiling(MathF.Log(Math.Max(pixels, Smallest) / Smallest, Step) - 0.01f), 0, Sizes - 1);
        if (art.Pieces[step] is { } known) return known;
        if (art.Corner <= 0f) scale *= Smallest * MathF.Pow(Step, step) / pixels;
        var size = (art.Size + new Vector2(2f * art.Margin)) * scale;
        var piece = Add(size.X, size.Y, scale, canvas =>
        {
            canvas.Scale(scale);
            canvas.Translate(art.Margin, art.Margin);
            art.Paint(canvas);
        });
        if (piece is null) return null;
        _painted.Add(art);
        return art.Pieces[step] = piece;
    }

    /// <summary>Room around a letter for its outline, as a part of its size; the baseline lies at <see cref="Baseline"/>.</summary>
    public const float LetterMargin = 0.17f, Baseline = 0.96f, LetterHeight = 1.26f;

    /// <summary>A letter, or its outline, at a size in pixels.</summary>
    public AtlasPiece? Letter(char letter, int size, bool isOutline)
    {
        var key = letter | size << 16 | (isOutline ? 1 << 30 : 0);
        if (_letters.TryGetValue(key, out var known)) return known;
        _font.Size = size;
        var text = _font.ContainsGlyph(letter) ? letter.ToString() : "?";
        var margin = size * LetterMargin;
        var piece = Add(_font.MeasureText(text) + 2f * margin, size * LetterHeight + 2f * margin, 1f, canvas =>
        {
            canvas.Translate(margin, margin);
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, Color = SKColors.White };
            if (isOutline)
            {
                paint.StrokeWidth = size * 0.21f;
                for (var down = 0f; down <= 0.075f; down += 0.025f) canvas.DrawText(text, 0f, size * (Baseline + down), _font, paint); // thicker below
                return;
            }
            // No heavier weight exists; a thin stroke makes it black.
            paint.StrokeWidth = size * 0.035f;
            paint.Shader = SKShader.CreateLinearGradient(new(0f, size * 0.35f), new(0f, size), [SKColors.White, new SKColor(226, 222, 245)], SKShaderTileMode.Clamp);
            canvas.DrawText(text, 0f, size * Baseline, _font, paint);
        });
        if (piece is not null) _letters[key] = piece;
        return piece;
    }

    /// <summary>Null when the texture is full.</summary>
    private AtlasPiece? Add(float width, float height, float scale, Action<SKCanvas> paint)
    {
        int w = (int)MathF.Ceiling(width), h = (int)MathF.Ceiling(height);
        if (Place(w, h) is not var (x, y)) return null;
        using var bitmap = new SKBitmap(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            paint(canvas);
        }
        Rlgl.UpdateTexture(Texture, x, y, w, h, PixelFormat.UncompressedR8G8B8A8, (void*)bitmap.GetPixels());
        return new AtlasPiece(x, y, w, h, scale, _side);
    }

    /// <summary>On the lowest shelf that it does not waste, else on a new one.</summary>
    private (int X, int Y)? Place(int width, int height)
    {
        var best = -1;
        for (var i = 0; i < _shelves.Count; i++)
        {
            var shelf = _shelves[i];
            if (shelf.Height < height || shelf.Height > height * 1.3f + 4f || shelf.X + width + Gap > _side) continue;
            if (best < 0 || shelf.Height < _shelves[best].Height) best = i;
        }
        if (best < 0)
        {
            if (width + 2 * Gap > _side || _top + height + Gap > _side) return null;
            best = _shelves.Count;
            _shelves.Add(new Shelf(_top, height) { X = Gap });
            _top += height + Gap;
        }
        var at = _shelves[best];
        _shelves[best] = at with { X = at.X + width + Gap };
        return (at.X, at.Y);
    }
}
