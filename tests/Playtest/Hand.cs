using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Raylib_cs;

namespace Korvane.Playtest;

/// <summary>Moves the mouse and the keys of the window, as if somebody sat there.</summary>
internal static class Hand
{
    // Numbers of the window library's input events
    private const uint KeyUp = 1, KeyDown = 2, MouseUp = 5, MouseDown = 6, MousePosition = 7, TouchUp = 14, TouchDown = 15;

    /// <param name="pixel">Place in the window's picture.</param>
    public static void Move(Vector2 pixel)
    {
        // As the system tells it, whatever the window library makes of it: a Mac counts in points, all others in pixels.
        var dots = OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI() : Vector2.One;
        Send(MousePosition, (int)(pixel.X / dots.X), (int)(pixel.Y / dots.Y));
    }

    // The library notes a real button as a finger, too.
    public static void Press()
    {
        Send(MouseDown, (int)MouseButton.Left);
        Send(TouchDown, (int)MouseButton.Left);
    }

    public static void Release()
    {
        Send(MouseUp, (int)MouseButton.Left);
        Send(TouchUp, (int)MouseButton.Left);
    }

    /// <summary>Through the desktop, as a touchpad does it: both ends of the tap come at once.</summary>
    public static bool Touch(Vector2 pixel)
    {
        var at = Raylib.GetWindowPosition() + pixel;
        try
        {
            using var tool = Process.Start("xdotool", string.Create(CultureInfo.InvariantCulture, $"mousemove {at.X:0} {at.Y:0} mousedown 1 mouseup 1"));
            tool.WaitForExit();
            Thread.Sleep(100); // the screen's server delivers it in its own time
            return tool.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            return false; // not installed
        }
    }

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
