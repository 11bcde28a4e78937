using Raylib_cs;
using SkiaSharp;

namespace Korvane.Desktop.Ui;

/// <summary>
/// How a sprite is painted, in canvas units. The margin is room outside its size for outline and shadow.
/// With a corner it is a block: painted at the height it is shown with, and stretched by its middle.
/// </summary>
/// <param name="Paint">Gets the height.</param>
public sealed record SpriteArt(Vector2 Size, float Margin, float Corner, Action<SKCanvas, float> Paint)
{
    /// <summary>Pixels of one unit, at most. Light and haze need few, and nobody could tell.</summary>
    public float Finest { get; init; } = float.MaxValue;

    /// <summary>Its pictures in the atlas, by width, or by height and scale when it is a block.</summary>
    internal readonly Dictionary<int, AtlasPiece> Pieces = [];
}

/// <summary>A place in the texture: pixels, and the same as parts of the texture.</summary>
/// <param name="whole">Size of the texture.</param>
/// <param name="inset">Pixels left out at the edges, so that a picture without a margin does not mix with its neighbours.</param>
public sealed class AtlasPiece(int x, int y, int width, int height, float scale, Vector2 whole, float inset)
{
    public float Width => width;
    public float Height => height;

    /// <summary>Pixels for one unit of what was painted.</summary>
    public float Scale => scale;
    public Vector2 From { get; } = new Vector2(x + inset, y + inset) / whole;
    public Vector2 To { get; } = new Vector2(x + width - inset, y + height - inset) / whole;
}

/// <summary>
/// All pictures and letters of the interface in one texture. Each gets its place when it is first drawn, at the size it has on the screen,
/// and stays until the window changes or the texture is full. What is new in a frame is painted by all cores at once.
/// </summary>
public sealed unsafe class Atlas : ILetterWidths
{
    /// <summary>Steps of size: each is a fifth larger than the one before.</summary>
    private const float Growth = 1.2f;

    /// <summary>Clear pixels around each picture. They are written with it, since the texture may hold older pictures there.</summary>
    private const int Gap = 1;

    private const int Width = 4096;

    /// <summary>Lines of the texture that all pages and fights together need where a unit is a pixel; it grows with the square of the scale.</summary>
    private const float Lines = 10_000f;

    /// <summary>A picture that has its place, but no pixels yet.</summary>
    private readonly record struct Unpainted(int X, int Y, int Width, int Height, Action<SKCanvas> Paint);

    /// <summary>A stretch of the texture that is full down to a line.</summary>
    private readonly record struct Step(int X, int Width, int Bottom);

    internal static readonly Lazy<SKTypeface> Typeface = new(static () => SKTypeface.FromStream(new MemoryStream(FontData.Load("Inter-Bold.ttf"))));

    private readonly Dictionary<int, AtlasPiece> _letters = [];
    private readonly Dictionary<char, float> _widths = [];
    private readonly TabledWidths _usual = new();
    private readonly List<SpriteArt> _painted = [];
    private readonly List<Step> _steps = [];
    private readonly List<Unpainted> _new = [];
    private readonly SKFont _font;
    private int _height, _clearings;
    private Task<(Unpainted[] Pictures, SKBitmap[] Bitmaps)>? _painting;
    private (Task<SKBitmap> Painting, SpriteArt Art, int Key, float Scale, int Clearings)? _ahead;

    public Atlas() => _font = new SKFont(Typeface.Value, 1f) { Subpixel = true, Hinting = SKFontHinting.None };

    public uint Texture { get; private set; }

    /// <summary>The part of the texture that is taken, 0 to 1.</summary>
    public float Use
    {
        get
        {
            var taken = 0f;
            foreach (var step in _steps) taken += (float)step.Width * step.Bottom;
            return taken / ((float)Width * _height);
        }
    }

    /// <param name="scale">Pixels of a canvas unit.</param>
    public void Clear(float scale)
    {
        EndPainting();
        // Room for everything, so that going to and fro paints nothing again.
        var height = Math.Clamp((int)MathF.Ceiling(Lines * scale * scale / 256f) * 256, 1024, 8192);
        if (height != _height)
        {
            if (Texture != 0) Rlgl.UnloadTexture(Texture);
            _height = height;
            Texture = Rlgl.LoadTexture(null, Width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        }
        _clearings++;
        foreach (var art in _painted) art.Pieces.Clear();
        _painted.Clear();
        _letters.Clear();
        _steps.Clear();
        _new.Clear();
        LettersToPaint = 0;
        _steps.Add(new Step(0, Width, 0));
    }

    /// <summary>The picture of a sprite, at least as sharp as it will be shown.</summary>
    /// <param name="scale">Pixels of one of its units on the screen.</param>
    public AtlasPiece? Find(SpriteArt art, float scale)
    {
        var step = StepOf(art, scale);
        return art.Pieces.TryGetValue(step, out var known) ? known : Paint(art, step, MathF.Pow(Growth, step) / art.Size.X, art.Size.Y);
    }

    private static int StepOf(SpriteArt art, float scale) =>
        (int)MathF.Ceiling(MathF.Log(Math.Max(art.Size.X * Math.Min(scale, art.Finest), 6f), Growth) - 0.01f);

    /// <summary>Whether nothing is being painted ahead; what was ready has got its place.</summary>
    public bool HasTimeAhead()
    {
        if (_ahead is not var (painting, art, key, scale, clearings)) return true;
        if (!painting.IsCompleted) return false;
        _ahead = null;
        if (!painting.IsCompletedSuccessfully) return true;
        using var bitmap = painting.Result;
        // Meanwhile the page may have opened, or the window changed.
        if (clearings != _clearings || art.Pieces.ContainsKey(key) || Place(bitmap.Width - 2 * Gap, bitmap.Height - 2 * Gap) is not var (x, y)) return true;
        Rlgl.UpdateTexture(Texture, x, y, bitmap.Width, bitmap.Height, PixelFormat.UncompressedR8G8B8A8, (void*)bitmap.GetPixels());
        _painted.Add(art);
        art.Pieces[key] = new AtlasPiece(x + Gap, y + Gap, bitmap.Width - 2 * Gap, bitmap.Height - 2 * Gap, scale, new Vector2(Width, _height),
            art.Margin > 0f ? 0f : 0.5f);
        return true;
    }

    public bool IsPainted(SpriteArt art, float scale) => art.Pieces.ContainsKey(StepOf(art, scale));

    /// <summary>Paints a sprite beside the game, because a page that is still closed will show it.</summary>
    public void PaintAhead(SpriteArt art, float scale)
    {
        var step = StepOf(art, scale);
        var exact = MathF.Pow(Growth, step) / art.Size.X;
        var picture = new Unpainted(0, 0, (int)MathF.Ceiling((art.Size.X + 2f * art.Margin) * exact),
            (int)MathF.Ceiling((art.Size.Y + 2f * art.Margin) * exact), Painter(art, exact, art.Size.Y));
        _ahead = (Task.Run(() => Paint(picture)), art, step, exact, _clearings);
    }

    /// <summary>A block as high as it is shown, or for a very high one a picture to be stretched.</summary>
    public AtlasPiece? FindBlock(SpriteArt art, float scale, float height)
    {
        var pixels = (int)MathF.Round(Math.Min(height, Math.Max(art.Size.Y * 1.5f, art.Corner * 2f)) * scale);
        // Two blocks of one height may have corners of two sizes: one can lie in something that is enlarged.
        var key = pixels | (int)MathF.Round(scale * 64f) << 16;
        return art.Pieces.TryGetValue(key, out var known) ? known : Paint(art, key, scale, pixels / scale);
    }

    private AtlasPiece? Paint(SpriteArt art, int key, float scale, float height)
    {
        var piece = Add((art.Size.X + 2f * art.Margin) * scale, (height + 2f * art.Margin) * scale, scale, art.Margin > 0f ? 0f : 0.5f,
            Painter(art, scale, height));
        if (piece is null) return null;
        LettersToPaint += 8;
        _painted.Add(art);
        return art.Pieces[key] = piece;
    }

    private static Action<SKCanvas> Painter(SpriteArt art, float scale, float height) => canvas =>
    {
        canvas.Scale(scale);
        canvas.Translate(art.Margin, art.Margin);
        art.Paint(canvas, height);
    };

    public float Of(char letter)
    {
        if (letter is >= ' ' and <= '~') return _usual.Of(letter);
        if (_widths.TryGetValue(letter, out var known)) return known;
        _font.Size = 1000f;
        return _widths[letter] = _font.MeasureText(Shown(letter)) * 0.001f;
    }

    private string Shown(char letter) => _font.ContainsGlyph(letter) ? letter.ToString() : "?";

    /// <summary>Pixels from the edge of a letter's picture to where the letter starts, and down to its baseline.</summary>
    public static Vector2 LetterOrigin(int size, bool isOutline)
    {
        var around = MathF.Ceiling(size * (isOutline ? 0.17f : 0.04f));
        return new Vector2(around, around + MathF.Ceiling(size * 0.96f));
    }

    /// <summary>A letter, or its outline, at a size in pixels.</summary>
    /// <param name="quarter">Quarters of a pixel by which it is moved to the right. So it can always be drawn on whole pixels.</param>
    public AtlasPiece? Letter(char letter, int size, bool isOutline, int quarter)
    {
        var key = letter | size << 16 | quarter << 27 | (isOutline ? 1 << 30 : 0);
        return _letters.TryGetValue(key, out var known) ? known : Paint(letter, size, isOutline, quarter, key);
    }

    private AtlasPiece? Paint(char letter, int size, bool isOutline, int quarter, int key)
    {
        _font.Size = size;
        var text = Shown(letter);
        var origin = LetterOrigin(size, isOutline);
        var piece = Add(_font.MeasureText(text) + 2f * origin.X + 1f, origin.Y + size * (isOutline ? 0.5f : 0.3f), 1f, 0f, canvas =>
        {
            using var font = new SKFont(Typeface.Value, size) { Subpixel = true, Hinting = SKFontHinting.None };
            canvas.Translate(origin.X + quarter * 0.25f, origin.Y);
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, Color = SKColors.White };
            if (isOutline)
            {
                paint.StrokeWidth = size * 0.21f;
                for (var down = 0f; down <= 0.075f; down += 0.025f) canvas.DrawText(text, 0f, size * down, font, paint); // thicker below
                return;
            }
            // No heavier weight exists; a thin stroke makes it black.
            paint.StrokeWidth = size * 0.035f;
            paint.Shader = SKShader.CreateLinearGradient(new(0f, size * -0.61f), new(0f, size * 0.04f),
                [SKColors.White, new SKColor(226, 222, 245)], SKShaderTileMode.Clamp);
            canvas.DrawText(text, 0f, 0f, font, paint);
        });
        if (piece is null) return null;
        LettersToPaint++;
        return _letters[key] = piece;
    }

    /// <summary>Null when the texture is full.</summary>
    private AtlasPiece? Add(float width, float height, float scale, float inset, Action<SKCanvas> paint)
    {
        int w = (int)MathF.Ceiling(width), h = (int)MathF.Ceiling(height);
        if (Place(w, h) is not var (x, y)) return null;
        _new.Add(new Unpainted(x, y, w, h, paint));
        return new AtlasPiece(x + Gap, y + Gap, w, h, scale, new Vector2(Width, _height), inset);
    }

    /// <summary>What was given a place, but has no pixels yet, in letters: a sprite takes as long as several.</summary>
    public int LettersToPaint { get; private set; }

    /// <summary>Paints everything that was placed, by all cores and beside the game. Call <see cref="EndPainting"/> before drawing with it.</summary>
    public void BeginPainting()
    {
        if (_new.Count > 0) PaintNew(); // apart, since the task would cost memory even without any
    }

    private void PaintNew()
    {
        var pictures = _new.ToArray();
        _new.Clear();
        LettersToPaint = 0;
        _painting = Task.Run(() =>
        {
            var bitmaps = new SKBitmap[pictures.Length];
            Parallel.For(0, pictures.Length, i => bitmaps[i] = Paint(pictures[i]));
            return (pictures, bitmaps);
        });
    }

    public bool IsPainting => _painting is { IsCompleted: false };

    /// <summary>Waits for the last picture and moves all of them to the card.</summary>
    public void EndPainting()
    {
        if (_painting is null) return;
        var (pictures, bitmaps) = _painting.Result;
        _painting = null;
        for (var i = 0; i < bitmaps.Length; i++)
        {
            using var bitmap = bitmaps[i];
            Rlgl.UpdateTexture(Texture, pictures[i].X, pictures[i].Y, bitmap.Width, bitmap.Height, PixelFormat.UncompressedR8G8B8A8, (void*)bitmap.GetPixels());
        }
    }

    private static SKBitmap Paint(in Unpainted picture)
    {
        var bitmap = new SKBitmap(new SKImageInfo(picture.Width + 2 * Gap, picture.Height + 2 * Gap, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(Gap, Gap);
        canvas.ClipRect(new SKRect(0f, 0f, picture.Width, picture.Height));
        picture.Paint(canvas);
        return bitmap;
    }

    /// <summary>Where the lower edge comes to lie highest, along the stairs of what is there already.</summary>
    private (int X, int Y)? Place(int width, int height)
    {
        width += 2 * Gap;
        height += 2 * Gap;
        int best = -1, bestTop = 0, lowest = int.MaxValue;
        for (var i = 0; i < _steps.Count && _steps[i].X + width <= Width; i++)
        {
            var top = 0;
            for (var k = i; k < _steps.Count && _steps[k].X < _steps[i].X + width; k++) top = Math.Max(top, _steps[k].Bottom);
            if (top + height > _height || top + height >= lowest) continue;
            (best, bestTop, lowest) = (i, top, top + height);
        }
        if (best < 0) return null;
        var x = _steps[best].X;
        _steps.Insert(best, new Step(x, width, lowest));
        while (best + 1 < _steps.Count && _steps[best + 1].X < x + width)
        {
            var next = _steps[best + 1];
            _steps.RemoveAt(best + 1);
            if (next.X + next.Width > x + width) _steps.Insert(best + 1, new Step(x + width, next.X + next.Width - x - width, next.Bottom));
        }
        return (x, bestTop);
    }
}
