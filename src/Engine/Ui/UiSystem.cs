using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// The whole interface: its shape in the window, its layout, and who gets the pointer.
/// <see cref="Loop.Step"/> handles the pointer before the first update, on the places the player last saw, and lays out after the last one.
/// </summary>
public static partial class UiSystem
{
    /// <summary>Height of the smallest letters, in points of the desktop.</summary>
    private const float SmallestLetters = 14f;

    /// <summary>Letters of so many canvas units still have room in all places. In a window too small for larger ones they shrink with everything.</summary>
    private const float MostWhenWide = 45.6f, MostWhenUpright = 51.2f;
    private static CameraBrain? _camera;

    /// <summary>In pixels. The window tells every change; 720 x 1560 until then.</summary>
    public static Vector2 WindowSize { get; private set; }

    /// <summary>Pixels of one canvas unit.</summary>
    public static float Scale { get; private set; }

    /// <summary>The window is made for a screen on a desk: 1.2 times as wide as high, or wider.</summary>
    public static bool IsWide { get; private set; }

    /// <summary>Where screens are laid out: in an upright window 1440 wide and as high as it allows; a wide one is theirs but for its farthest ends.</summary>
    public static Vector2 CanvasSize { get; private set; }

    /// <summary>The upright column in the middle, for what has no wide form; its units are smaller by <see cref="ColumnZoom"/>.</summary>
    public static Vector2 ColumnSize { get; private set; }
    public static float ColumnZoom { get; private set; }

    /// <summary>Letters never become smaller than this, in canvas units.</summary>
    public static float LeastText { get; private set; }

    /// <summary>Another number for every size that the window takes.</summary>
    public static int Shape { get; private set; }

    /// <summary>The whole window in canvas units.</summary>
    public static Vector2 FullSize { get; private set; }

    /// <summary>
    /// The picture has cut to another place, or a figure of the scene has come or gone with its page: the next one shows both, however much
    /// of the interface is new.
    /// </summary>
    public static bool MustKeepUp { get; set; }

    public static ILetterWidths LetterWidths { get; set; } = new TabledWidths();

    static UiSystem() => Resize(720f, 1560f);

    /// <param name="dots">Pixels for one of the desktop's points, on which the size of readable letters depends.</param>
    public static void Resize(float width, float height, float dots = 1f)
    {
        if (width < 1f || height < 1f) return; // minimised
        WindowSize = new Vector2(width, height);
        IsWide = width >= height * Canvas.WideFrom;
        var (least, lowest) = IsWide ? (Canvas.WideLeast.X, Canvas.WideLeast.Y) : (Canvas.ReferenceWidth, Canvas.LeastHeight);
        Scale = Math.Min(width / least, height / lowest);
        FullSize = WindowSize / Scale;
        CanvasSize = FullSize with { X = IsWide ? Math.Min(FullSize.X, Canvas.MostWidth) : Canvas.ReferenceWidth };
        ColumnZoom = Math.Min(1f, FullSize.Y / Canvas.LeastHeight);
        ColumnSize = new Vector2(Canvas.ReferenceWidth, FullSize.Y / ColumnZoom);
        LeastText = Math.Min(SmallestLetters * dots / Scale, IsWide ? MostWhenWide : MostWhenUpright);
        Shape++;
    }

    /// <summary>From a pixel, counted from the upper left corner of the window.</summary>
    public static Vector2 ToCanvas(Vector2 pixel) => new((pixel.X - WindowSize.X * 0.5f) / Scale, (WindowSize.Y * 0.5f - pixel.Y) / Scale);
    public static Vector2 ToWindow(Vector2 canvasPoint) => new(WindowSize.X * 0.5f + canvasPoint.X * Scale, WindowSize.Y * 0.5f - canvasPoint.Y * Scale);

    /// <summary>Where the live camera shows a point of the world, or null behind it.</summary>
    public static Vector2? WorldToCanvas(Vector3 point)
    {
        if (Scene.Cached(ref _camera) is not { } camera) return null;
        var view = camera.View;
        var seen = Vector3.Transform(point - view.Position, Quaternion.Conjugate(view.Rotation));
        if (seen.Z < 0.01f) return null;
        return view.Focus + new Vector2(seen.X, seen.Y) * (FullSize.Y * 0.5f / (seen.Z * view.HalfHeight));
    }

    /// <summary>The line of sight through a point of the canvas.</summary>
    public static (Vector3 From, Vector3 Direction) CanvasToRay(Vector2 canvasPoint)
    {
        var view = Scene.Cached(ref _camera)?.View ?? new View(Vector3.Zero, Quaternion.Identity, 36f);
        var flat = (canvasPoint - view.Focus) * (view.HalfHeight / (FullSize.Y * 0.5f));
        return (view.Position, Vector3.Normalize(Vector3.Transform(new Vector3(flat, 1f), view.Rotation)));
    }

    internal static void Reset()
    {
        Order.Clear();
        Sorted.Clear();
        _camera = null;
        _hovered = _pressed = _dragged = _clicked = null;
        _clickedAt = double.NegativeInfinity;
        Pointer.Reset();
        Keys.Reset();
        Tween.Reset();
        Resize(720f, 1560f);
    }
}
