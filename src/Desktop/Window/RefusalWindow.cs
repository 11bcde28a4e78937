using Korvane.Desktop.Ui;
using Raylib_cs;

namespace Korvane.Desktop.Window;

/// <summary>Says why the game does not start: in the terminal, and in a small window for whoever started it by its icon.</summary>
internal static class RefusalWindow
{
    private const int Width = 760, Height = 300, TextSize = 28, Margin = 56;

    /// <summary>Seconds until it goes by itself.</summary>
    private const double Patience = 30.0;

    private static readonly Color Ground = new(42, 27, 107, 255), Hint = new(207, 196, 255, 255);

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
        var font = Raylib.LoadFontFromMemory(".ttf", FontData.Load("Inter-Bold.ttf"), (int)(TextSize * Raylib.GetWindowScaleDPI().X), null, 0);
        Raylib.SetTextureFilter(font.Texture, TextureFilter.Bilinear);
        var lines = Wrap(font, reason);
        while (!Raylib.WindowShouldClose() && Raylib.GetTime() < Patience && Raylib.GetKeyPressed() == 0 && !Raylib.IsMouseButtonReleased(MouseButton.Left))
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Ground);
            var y = (Height - TextSize * 1.4f * (lines.Count + 1)) * 0.5f;
            foreach (var line in lines) Write(line, Color.White, ref y);
            y += TextSize * 0.5f;
            Write("Click to close", Hint, ref y);
            Raylib.EndDrawing();
        }
        Raylib.CloseWindow();

        void Write(string line, Color colour, ref float y)
        {
            Raylib.DrawTextEx(font, line, new Vector2((Width - WidthOf(font, line)) * 0.5f, y), TextSize, 0f, colour);
            y += TextSize * 1.4f;
        }
    }

    private static bool HasDisplay => Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };
    private static float WidthOf(Font font, string text) => Raylib.MeasureTextEx(font, text, TextSize, 0f).X;

    private static List<string> Wrap(Font font, string text)
    {
        List<string> lines = [""];
        foreach (var word in text.Split(' '))
        {
            var longer = lines[^1].Length == 0 ? word : lines[^1] + " " + word;
            if (lines[^1].Length == 0 || WidthOf(font, longer) <= Width - 2 * Margin) lines[^1] = longer;
            else lines.Add(word);
        }
        return lines;
    }
}
