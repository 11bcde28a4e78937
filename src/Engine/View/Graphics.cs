namespace Korvane.Engine;

/// <summary>What the game may ask of the window's renderer.</summary>
public static class Graphics
{
    /// <summary>
    /// Has the driver finish all shaders of a collection now instead of at their first use, where it would be felt as a jolt.
    /// False when there is no such collection; null without a window.
    /// </summary>
    public static Func<string, bool>? WarmUpShaders { get; set; }
}
