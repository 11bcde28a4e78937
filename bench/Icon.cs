/*
 * Draws one picture at nine sizes and packs the results, each encoded as PNG, into a single .ico
 * file. Run has all sizes painted before it opens the file, then writes a header, a table with one
 * entry per picture, and the picture data in the order of the table. Picture scales the canvas so
 * that Paint can work in units of a 256 by 256 square, whatever the number of pixels.
 */
using SkiaSharp;
using static Korvane.Desktop.Ui.Painter;

namespace Korvane.Bench;

/// <summary>Paints the icon of program and window: a glove that lands, as the fights show it.</summary>
internal static class Icon
{
    /// <summary>Units along each side of the drawing.</summary>
    private const float Size = 256f;

    /// <summary>Pixels along each side, for title bars, taskbars and desktops at any scale.</summary>
    private static readonly int[] Sizes = [16, 20, 24, 32, 40, 48, 64, 128, 256];

    public static void Run(string[] args)
    {
        var file = args.Length > 0 ? args[0] : "src/Desktop/korvane.ico";
        var pictures = Array.ConvertAll(Sizes, Picture);
        using var writer = new BinaryWriter(File.Create(file));
        foreach (var head in (ReadOnlySpan<short>)[0, 1, (short)Sizes.Length]) writer.Write(head);
        // The first picture begins after 6 bytes of header and 16 bytes per entry, so at 6 + 16 *
        // 9 = 150. Adding each length gives the next offset and, after the last one, the length of
        // the file.
        var at = 6 + 16 * Sizes.Length;
        for (var i = 0; i < Sizes.Length; i++)
        {
            var side = (byte)Sizes[i]; // 256 is written as 0
            writer.Write([side, side, 0, 0]);
            writer.Write((short)1);
            writer.Write((short)32);
            writer.Write(pictures[i].Length);
            writer.Write(at);
            at += pictures[i].Length;
        }
        foreach (var picture in pictures) writer.Write(picture);
        Console.WriteLine($"{file}: {at / 1024} KB");
    }

    private static byte[] Picture(int pixels)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(pixels, pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(pixels / Size);
            Paint(canvas, isSmall: pixels < 40);
        }
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static void Paint(SKCanvas c, bool isSmall)
    {
        var line = isSmall ? 20f : 13f; // a thinner one would be less than a pixel
        Block(c, Size, Size, 58f, 0x8E79F2, Panel, isSmall ? 0f : 12f, 0.4f, outline: isSmall ? 0f : 5f);
        using (var flash = Star(160, 98, 82, 54, 9, 0.42f)) Figure(c, flash, 0xFFF0A0, 0xFF9A1A, isSmall ? 0f : line);
        // Turns only what is drawn from here on; the block and the flash stay upright.
        c.RotateDegrees(32f, 126, 130);
        using var cuff = Capsule(86, 184, 176, 232, 14);
        Figure(c, cuff, 0xFFFFFF, 0xD9CFFF, line);
        using var glove = new SKPath();
        glove.AddRoundRect(new SKRect(70, 52, 192, 192), 54, 50);
        using var thumb = Capsule(50, 104, 104, 180, 27);
        // Thumb and glove become one path, so Figure gets a single shape without a line where they
        // overlap.
        glove.Op(thumb, SKPathOp.Union, glove);
        Figure(c, glove, 0xFF6A70, 0xD01A3C, line);
        using var crease = Stroke(Outline, line * 0.7f);
        using var fold = new SKPath();
        fold.MoveTo(100, 112);
        fold.QuadTo(118, 142, 98, 172);
        c.DrawPath(fold, crease);
        using var light = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(120) };
        c.DrawOval(136, 80, 32, 13, light);
    }
}
