using System.Globalization;
using Raylib_cs;

namespace Korvane.Desktop.Window;

/// <summary>Opens the window as it was left, and the first time in a shape that suits the monitor.</summary>
internal sealed class WindowPlace
{
    private const string Key = "window";

    /// <summary>Seconds for which a window must rest before its place is worth remembering.</summary>
    private const float Rest = 1f;

    /// <summary>Part of the monitor that a new window takes.</summary>
    private const float Part = 0.82f;

    /// <param name="Percent">How far the desktop was scaled.</param>
    private readonly record struct Place(int X, int Y, int Width, int Height, bool IsMaximised, int Percent)
    {
        public override string ToString() =>
            string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Width} {Height} {(IsMaximised ? 1 : 0)} {Percent}");

        public static Place? Read(string? text)
        {
            var numbers = (text ?? "").Split(' ');
            Span<int> values = [0, 0, 0, 0, 0, WindowPlace.Percent]; // older versions did not write the last one
            if (numbers.Length is not (5 or 6)) return null;
            for (var i = 0; i < numbers.Length; i++)
                if (!int.TryParse(numbers[i], CultureInfo.InvariantCulture, out values[i])) return null;
            return values[2] < 320 || values[3] < 320 || values[5] < 50 ? null
                : new Place(values[0], values[1], values[2], values[3], values[4] == 1, values[5]);
        }
    }

    private Place _stored, _seen;
    private float _rested;

    /// <summary>Size of one of the desktop's points in the units of windows, in percent. Only a Mac counts windows in points.</summary>
    public static int Percent => OperatingSystem.IsMacOS() ? 100 : (int)MathF.Round(Raylib.GetWindowScaleDPI().X * 100f);

    public void Restore()
    {
        var place = Place.Read(PlatformPrefs.Get(Key)) is { } left && IsOnAMonitor(left) ? left : Fitting();
        Open(place);
        // Each monitor may have its own scale, so this is known only there.
        if (Percent != place.Percent) Open(place = Rescaled(place));
        if (place.IsMaximised) Raylib.MaximizeWindow();
        _stored = _seen = place;
    }

    private static void Open(in Place place)
    {
        Raylib.SetWindowSize(place.Width, place.Height);
        Raylib.SetWindowPosition(place.X, place.Y);
    }

    /// <summary>Call it every frame.</summary>
    public void Follow(float seconds)
    {
        if (Raylib.IsWindowMinimized()) return;
        var at = Raylib.GetWindowPosition();
        // A large window goes back to the size that it had before.
        var now = Raylib.IsWindowMaximized() ? _stored with { IsMaximised = true }
            : new Place((int)at.X, (int)at.Y, Raylib.GetScreenWidth(), Raylib.GetScreenHeight(), false, Percent);
        _rested = now == _seen ? _rested + seconds : 0f;
        _seen = now;
        if (_rested >= Rest) Keep();
    }

    /// <summary>Remembers the last place. Call it when the window closes, too.</summary>
    public void Keep()
    {
        if (_seen == _stored) return;
        _stored = _seen;
        PlatformPrefs.Set(Key, _seen.ToString());
    }

    /// <summary>16:9 on a wide monitor, a tall one on an upright one.</summary>
    private static Place Fitting()
    {
        var room = Room(out _);
        return InTheMiddle(room.X >= room.Y ? new Vector2(16f, 9f) : new Vector2(9f, 16f), float.MaxValue);
    }

    /// <summary>As large to the eye as it was, if there is room.</summary>
    private static Place Rescaled(in Place place) =>
        InTheMiddle(new Vector2(place.Width, place.Height), Percent / (float)place.Percent) with { IsMaximised = place.IsMaximised };

    private static Place InTheMiddle(Vector2 shape, float most)
    {
        var room = Room(out var corner);
        if (room.X < 400f || room.Y < 400f) return new Place(0, 0, 1280, 720, false, Percent);
        // With room for the title bar
        var size = shape * Math.Min(most, Math.Min(room.X / shape.X, room.Y / shape.Y) * Part);
        var at = corner + (room - size) * 0.5f;
        return new Place((int)at.X, (int)at.Y, (int)size.X, (int)size.Y, false, Percent);
    }

    private static Vector2 Room(out Vector2 corner)
    {
        var monitor = Raylib.GetCurrentMonitor();
        corner = Raylib.GetMonitorPosition(monitor);
        return new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
    }

    /// <summary>The one it stood on may be gone, or has fewer pixels now. Title bar and lower edge must be in reach.</summary>
    private static bool IsOnAMonitor(in Place place)
    {
        for (var i = 0; i < Raylib.GetMonitorCount(); i++)
        {
            var corner = Raylib.GetMonitorPosition(i);
            var (x, y) = (place.X + place.Width / 2 - corner.X, place.Y - corner.Y);
            if (x > 0f && x < Raylib.GetMonitorWidth(i) && y > -20f && y < Raylib.GetMonitorHeight(i) - 60f
                && place.Height <= Raylib.GetMonitorHeight(i)) return true;
        }
        return false;
    }
}
