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

public enum Key { None, Space, Enter, Escape, Backspace, Left, Right, Up, Down, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, D0, D1, D2, D3, D4, D5, D6, D7, D8, D9 }

public static class Keys
{
    private static readonly HashSet<Key> Down = [], Pressed = [];

    public static bool WasPressed(Key key) => Pressed.Contains(key);

    /// <summary>Answers once: nobody else hears of this press.</summary>
    public static bool Take(Key key) => Pressed.Remove(key);

    /// <summary>Characters typed this frame, for a text field.</summary>
    public static string Typed { get; set; } = "";

    public static void Set(Key key, bool down)
    {
        if (!down) Down.Remove(key);
        else if (Down.Add(key)) Pressed.Add(key);
    }

    /// <summary>Presses count for one frame; <see cref="Loop.Finish"/> ends them.</summary>
    public static void EndFrame()
    {
        Pressed.Clear();
        Typed = "";
    }

    internal static void Reset()
    {
        EndFrame();
        Down.Clear();
    }
}
