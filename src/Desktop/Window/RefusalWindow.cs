using System.Text.RegularExpressions;
using Korvane.Desktop.Meshes;
using Korvane.Desktop.Ui;
using Raylib_cs;
using SkiaSharp;

namespace Korvane.Desktop.Window;

/// <summary>Says why the game does not start: in the terminal, and in a small window for whoever started it by its icon.</summary>
internal static partial class RefusalWindow
{
    private const int Width = 760, Height = 300, TextSize = 26, LineHeight = 37, Margin = 56;
    private const uint White = 0xFFFFFF, Hint = 0xCFC4FF;

    /// <summary>Seconds until it goes by itself.</summary>
    private const double Patience = 30.0;

    public static void Show(string reason)
    {
        var isRead = Terminal.Join();
        Console.Error.WriteLine(reason);
        if (isRead || OperatingSystem.IsLinux() && !HasDisplay) return;
        WindowFailure.Watch(reason);
        Raylib.SetConfigFlags(ConfigFlags.HighDpiWindow); // as large as the desktop's own; this one keeps its size
        Raylib.InitWindow(Width, Height, "Korvane");
        WindowFailure.StopWatching();
        WindowIcon.Set();
        Raylib.SetTargetFPS(30);
        using var painting = Paint(reason, Raylib.GetWindowScaleDPI().X);
        var picture = new Texture2D
        {
            Id = Paintings.Upload(painting), Width = painting.Width, Height = painting.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        var button = new LeftButton();
        while (!Raylib.WindowShouldClose() && Raylib.GetTime() < Patience && Raylib.GetKeyPressed() == 0 && !Pointer.WasReleased)
        {
            Raylib.BeginDrawing();
            Raylib.DrawTextureEx(picture, Vector2.Zero, 0f, Width / (float)picture.Width, Color.White);
            Raylib.EndDrawing();
            button.Read();
        }
        Raylib.CloseWindow();
    }

    private static bool HasDisplay => Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };

    private static SKBitmap Paint(string reason, float scale)
    {
        var painting = new SKBitmap(new SKImageInfo((int)(Width * scale), (int)(Height * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(painting);
        canvas.Scale(scale);
        canvas.Clear(Painter.Colour(Painter.Deep));
        using var font = new SKFont(FindTypeface(reason), TextSize) { Subpixel = true, Hinting = SKFontHinting.None };
        var lines = Wrap(font, reason);
        var y = (Height - LineHeight * (lines.Count + 1)) * 0.5f + TextSize;
        foreach (var line in lines) Write(line, White);
        y += LineHeight * 0.3f;
        Write("Click to close", Hint);
        return painting;

        void Write(string line, uint colour)
        {
            using var paint = Painter.Plain(colour);
            canvas.DrawText(line.Trim(), Width * 0.5f, y, SKTextAlign.Center, font, paint);
            y += LineHeight;
        }
    }

    /// <summary>The name of a folder may be in a script that the game's own typeface lacks; the system has one for it.</summary>
    private static SKTypeface FindTypeface(string text)
    {
        var own = Atlas.Typeface.Value;
        if (own.ContainsGlyphs(text)) return own;
        var fonts = SKFontManager.Default; // asked who has a letter, it knows nobody on Linux
        return fonts.FontFamilies.Select(f => fonts.MatchFamily(f, SKFontStyle.Bold)).FirstOrDefault(t => t?.ContainsGlyphs(text) == true) ?? own;
    }

    private static List<string> Wrap(SKFont font, string text)
    {
        List<string> lines = [""];
        foreach (var part in Parts().Split(text))
        {
            if (font.MeasureText((lines[^1] + part).Trim()) <= Width - 2 * Margin) lines[^1] += part;
            else lines.Add(part);
        }
        return lines;
    }

    /// <summary>Words, and the folders of a path.</summary>
    [GeneratedRegex(@"(?<=[ /\\])")]
    private static partial Regex Parts();
}
