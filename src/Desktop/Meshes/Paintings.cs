/*
 * Paints with Skia in ordinary memory and hands finished pixels to raylib. Canvas draws through
 * Paint, whose bitmaps have the pixel layout that Upload declares. Painting can run on any worker,
 * but Upload needs the thread that holds the graphics context.
 */
using Korvane.Desktop.Ui;
using Raylib_cs;
using SkiaSharp;

namespace Korvane.Desktop.Meshes;

/// <summary>Painted surfaces on their way to the card, and the ring's canvas.</summary>
public static class Paintings
{
    /// <summary>Gives the card a copy with all smaller sizes; the painting keeps its memory.</summary>
    public static unsafe uint Upload(SKBitmap painting, TextureWrap wrap = TextureWrap.Clamp)
    {
        // The image only borrows the painting's pixels, so the painting must stay undisposed until
        // this call returns.
        var texture = Raylib.LoadTextureFromImage(new Image
        {
            Data = (void*)painting.GetPixels(), Width = painting.Width, Height = painting.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        });
        Raylib.GenTextureMipmaps(ref texture);
        Raylib.SetTextureFilter(texture, TextureFilter.Anisotropic8X);
        Raylib.SetTextureWrap(texture, wrap);
        return texture.Id;
    }

    public static SKBitmap Canvas() => Paint(2048, (c, p) =>
    {
        // From here on 1024 units span the 2048 pixels.
        c.Scale(2f);
        p.Color = Solid(Palette.CanvasLine);
        c.DrawRect(0, 0, 1024, 1024, p);
        p.Color = Solid(Palette.White);
        c.DrawRoundRect(66, 66, 892, 892, 46, 46, p);
        p.Color = Solid(Palette.Canvas);
        c.DrawRoundRect(84, 84, 856, 856, 32, 32, p);
        p.Color = Solid(Palette.CanvasStripe);
        c.Save();
        c.ClipRoundRect(new SKRoundRect(new SKRect(84, 84, 940, 940), 32), antialias: true);
        // The skew moves each point right by its y, so a stripe at -1024 reaches the left edge
        // only at the bottom. Starting at 0 would leave the lower left bare.
        for (var i = -1024; i < 1024; i += 128)
        {
            c.Save();
            c.Translate(i, 0);
            c.Skew(1, 0);
            c.DrawRect(0, 0, 64, 1024, p);
            c.Restore();
        }
        c.Restore();
        p.Color = Solid(Palette.White);
        c.DrawCircle(512, 512, 250, p);
        p.Color = Solid(Palette.CanvasLine);
        c.DrawCircle(512, 512, 232, p);
        p.Color = Solid(0x6FA8FF);
        c.DrawCircle(512, 512, 196, p);
        c.Translate(512, 512);
        using var star = Painter.Star(0f, 0f, 170f, 82f, 5);
        p.Color = Solid(Palette.White);
        p.Style = SKPaintStyle.StrokeAndFill;
        p.StrokeWidth = 26;
        p.StrokeJoin = SKStrokeJoin.Round;
        c.DrawPath(star, p);
    });

    public static SKColor Solid(uint rgb) => new(0xFF000000 | rgb);

    public static SKBitmap Paint(int size, Action<SKCanvas, SKPaint> paint)
    {
        // Four bytes in the order red, green, blue, alpha, as Upload expects. The caller owns the
        // bitmap.
        var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var brush = new SKPaint { IsAntialias = true };
        paint(canvas, brush);
        return bitmap;
    }
}
