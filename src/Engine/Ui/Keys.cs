namespace Korvane.Engine;

public enum Key
{
    None, Space, Enter, Escape, Backspace, Left, Right, Up, Down,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
}

/// <summary>The keyboard as the game sees it this frame.</summary>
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
