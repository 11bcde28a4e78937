using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// The whole interface: its shape in the window, its layout, and who gets the pointer.
/// <see cref="Loop.Step"/> handles the pointer before the first update, on the places the player last saw, and lays out after the last one.
/// </summary>
public static partial class UiSystem
{
    /// <summary>In pixels. The window tells every change; 720 x 1560 until then.</summary>
    public static Vector2 WindowSize { get; private set; } = new(720f, 1560f);

    /// <summary>Pixels of one canvas unit.</summary>
    public static float Scale { get; private set; } = 0.5f;

    /// <summary>Where screens are laid out: 1440 wide, and as high as the window allows.</summary>
    public static Vector2 CanvasSize { get; private set; } = new(1440f, 3120f);

    /// <summary>The whole window in canvas units.</summary>
    public static Vector2 FullSize { get; private set; } = new(1440f, 3120f);

    public static void Resize(float width, float height)
    {
        if (width < 1f || height < 1f) return; // minimised
        WindowSize = new Vector2(width, height);
        Scale = Math.Min(width / Canvas.ReferenceWidth, height / Canvas.LeastHeight);
        FullSize = WindowSize / Scale;
        CanvasSize = new Vector2(Canvas.ReferenceWidth, FullSize.Y);
    }

    /// <summary>From a pixel, counted from the upper left corner of the window.</summary>
    public static Vector2 ToCanvas(Vector2 pixel) => new((pixel.X - WindowSize.X * 0.5f) / Scale, (WindowSize.Y * 0.5f - pixel.Y) / Scale);
    public static Vector2 ToWindow(Vector2 canvasPoint) => new(WindowSize.X * 0.5f + canvasPoint.X * Scale, WindowSize.Y * 0.5f - canvasPoint.Y * Scale);

    /// <summary>Where the live camera shows a point of the world, or null behind it.</summary>
    public static Vector2? WorldToCanvas(Vector3 point) => null;

    /// <summary>All visible nodes in the order they are drawn.</summary>
    public static IReadOnlyList<UiNode> Drawn => Order;
    private static readonly List<UiNode> Order = [];

    /// <summary>A forced layout pass. Every frame has one anyway.</summary>
    public static void Layout() { }

    /// <summary>The node that a press at this point of the canvas meets.</summary>
    public static UiNode? HitTest(Vector2 canvasPoint) => null;

    /// <summary>A visible node by its text (without tags) or by its object's name, an uncovered one first.</summary>
    public static Found? Find(string textOrName) => null;

    /// <summary>Where to tap a node, and whether something in front of it would take the tap.</summary>
    public readonly record struct Found(UiNode Node, Vector2 Point, bool IsCovered);

    internal static void Update() { }
    internal static void Reset() { }
}
