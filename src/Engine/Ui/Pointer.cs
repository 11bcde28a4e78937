using System.Numerics;

namespace Korvane.Engine;

/// <summary>The mouse or finger as the game sees it this frame. The window, or a test, writes it before the frame.</summary>
public static class Pointer
{
    /// <summary>On the canvas; see <see cref="UiSystem.ToCanvas"/>.</summary>
    public static Vector2 Position { get; set; }
    public static bool IsDown { get; set; }
    public static bool WasPressed { get; set; }
    public static bool WasReleased { get; set; }

    /// <summary>Steps this frame, up is positive.</summary>
    public static float Wheel { get; set; }

    /// <summary>Whether the interface takes the pointer at its present place.</summary>
    public static bool IsOverUi { get; internal set; }

    /// <summary>Something of the game's own stands in its place.</summary>
    public static bool IsHidden { get; set; }

    public static void Press(Vector2 canvasPoint)
    {
        Position = canvasPoint;
        IsDown = WasPressed = true;
    }

    public static void Release()
    {
        IsDown = false;
        WasReleased = true;
    }

    internal static void EndFrame()
    {
        WasPressed = WasReleased = false;
        Wheel = 0f;
    }

    internal static void Reset()
    {
        EndFrame();
        IsDown = IsOverUi = IsHidden = false;
        Position = default;
    }
}
