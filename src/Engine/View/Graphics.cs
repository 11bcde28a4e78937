namespace Korvane.Engine;

/// <summary>What the game may ask of the window and its renderer.</summary>
public static class Graphics
{
    /// <summary>
    /// Has the driver finish all shaders of a collection now instead of at their first use, where it would be felt as a jolt.
    /// False when there is no such collection; null without a window.
    /// </summary>
    public static Func<string, bool>? WarmUpShaders { get; set; }

    /// <summary>Pictures a second. From 60 on the screen sets the pace.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>How finely the world is drawn; the interface stays sharp.</summary>
    public static float RenderScale { get; set; } = 1f;
}
