using System.Numerics;
using Raylib_cs;

namespace Korvane.Playtest;

/// <summary>Moves the mouse and the keys of the window, as if somebody sat there.</summary>
internal static class Hand
{
    // Numbers of the window library's input events
    private const uint KeyUp = 1, KeyDown = 2, MouseUp = 5, MouseDown = 6, MousePosition = 7;

    /// <param name="pixel">Place in the window's picture.</param>
    public static void Move(Vector2 pixel)
    {
        // As the system tells it, whatever the window library makes of it: a Mac counts in points, all others in pixels.
        var dots = OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI() : Vector2.One;
        Send(MousePosition, (int)(pixel.X / dots.X), (int)(pixel.Y / dots.Y));
    }

    public static void Press() => Send(MouseDown, (int)MouseButton.Left);
    public static void Release() => Send(MouseUp, (int)MouseButton.Left);
    public static void Press(KeyboardKey key) => Send(KeyDown, (int)key);
    public static void Release(KeyboardKey key) => Send(KeyUp, (int)key);

    private static unsafe void Send(uint type, int a, int b = 0)
    {
        var e = new AutomationEvent { Type = type };
        e.Params[0] = a;
        e.Params[1] = b;
        Raylib.PlayAutomationEvent(e);
    }
}
