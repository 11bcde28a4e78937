using System.Numerics;

namespace Korvane.Engine;

/// <summary>A rectangle in canvas units: origin in the middle of the canvas, +y up.</summary>
public readonly record struct UiRect(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) * 0.5f;
    public bool Contains(Vector2 p) => p.X >= Min.X && p.X <= Max.X && p.Y >= Min.Y && p.Y <= Max.Y;
    public bool Overlaps(in UiRect other) => Min.X < other.Max.X && Max.X > other.Min.X && Min.Y < other.Max.Y && Max.Y > other.Min.Y;
    public UiRect Cut(in UiRect other)
    {
        var min = Vector2.Max(Min, other.Min);
        return new UiRect(min, Vector2.Max(min, Vector2.Min(Max, other.Max)));
    }
}

/// <summary>What a clip or a press does to a node on top of its own place. Start from <see cref="None"/>, not from default.</summary>
public readonly record struct UiMotion(Vector2 Offset, Vector2 Scale, float Turn, float Alpha)
{
    /// <summary>Takes no more taps, for what is going away.</summary>
    public bool IsLeaving { get; init; }

    public static UiMotion None => new(Vector2.Zero, Vector2.One, 0f, 1f);
    public static UiMotion Sized(float scale, float alpha = 1f) => new(Vector2.Zero, new Vector2(scale), 0f, alpha);
    public static UiMotion Moved(float x, float y, float alpha = 1f) => new(new Vector2(x, y), Vector2.One, 0f, alpha);
    public static UiMotion Turned(float degrees, float scale = 1f) => new(Vector2.Zero, new Vector2(scale), degrees, 1f);
}

/// <summary>
/// A rectangle of the interface, laid out inside its parent's. The anchors are fractions of the parent, (0, 0) its lower left
/// and (1, 1) its upper right corner; with equal anchors <see cref="Size"/> is the size, else it is added to the stretched one.
/// Scale and rotation come from the object's transform and turn about the pivot.
/// </summary>
public class UiNode : Component
{
    private int _componentsSeen = -1;

    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>From the anchor to the pivot.</summary>
    public Vector2 Position { get; set; }
    public Vector2 Size { get; set; } = new(100f);

    /// <summary>Applies to the node and everything below it.</summary>
    public float Alpha { get; set; } = 1f;

    /// <summary>Whether a press stops here instead of reaching what lies behind. Controls stop it anyway.</summary>
    public bool BlocksPointer { get; set; }

    /// <summary>False lets every press through the whole branch.</summary>
    public bool BranchTakesPointer { get; set; } = true;

    /// <summary>Laid out in the whole window, whatever its parents leave it.</summary>
    public bool CoversWindow { get; set; }

    /// <summary>In a wide window it keeps its upright form, as a column in the middle.</summary>
    public bool IsColumn { get; set; }

    /// <summary>Whether it has the form of a wide window now: not in an upright one, nor in a column.</summary>
    public bool IsWide
    {
        get
        {
            if (!UiSystem.IsWide) return false;
            for (var at = Transform; at is not null; at = at.Parent)
                if (at.Object.Node is { } node && (node.IsColumn || node.CoversWindow)) return !node.IsColumn;
            return true;
        }
    }

    /// <summary>Shows the node and all in it so much larger, for good. Its own size does not count it.</summary>
    public float Zoom { get; set; } = 1f;

    /// <summary>Does it now, and before the first layout in every other size of the window, parents first.</summary>
    /// <param name="first">Before all that was said so far.</param>
    public void ShapeBy(Action<UiNode> place, bool first = false)
    {
        Shaping = first ? place + Shaping : Shaping + place;
        ShapedFor = UiSystem.Shape;
        place(this);
    }

    /// <summary>Keeps its own place among the children of a layout group, such as a background.</summary>
    public bool IgnoresLayout { get; set; }

    /// <summary>Written by the animator of the object.</summary>
    public UiMotion Motion { get; set; } = UiMotion.None;

    /// <summary>Written by the look of a control.</summary>
    public UiMotion Press { get; set; } = UiMotion.None;

    public Vector2 Anchor
    {
        get => AnchorMin;
        set => AnchorMin = AnchorMax = value;
    }

    /// <summary>Switches the whole object.</summary>
    public bool Visible
    {
        get => Object.ActiveSelf;
        set => Object.SetActive(value);
    }

    // What the last layout found
    public UiRect LocalRect { get; internal set; }
    public Matrix3x2 ToCanvas { get; internal set; } = Matrix3x2.Identity;
    public float CanvasAlpha { get; internal set; } = 1f;

    /// <summary>The part of the canvas that the masks above leave, when there are any.</summary>
    public UiRect? Clip { get; internal set; }

    /// <summary>The zooms of the node and of all above it. Letters and sprites are painted for it.</summary>
    public float FullZoom { get; internal set; } = 1f;
    internal Action<UiNode>? Shaping;
    internal int ShapedFor;
    internal Matrix3x2 ParentToCanvas = Matrix3x2.Identity;
    internal bool TakesPointer = true;

    /// <summary>What it holds was left as it is by the last layout.</summary>
    internal bool IsOutOfSight;

    // Found on the object whenever its components change
    internal LayoutGroup? Group { get; private set; }
    internal Mask? Mask { get; private set; }
    internal Control? Control { get; private set; }
    internal WorldAnchor? WorldAnchor { get; private set; }

    /// <summary>The middle of the node on the canvas, as last laid out. Setting it moves the node there, whatever its anchors.</summary>
    public Vector2 CanvasPosition
    {
        get => Vector2.Transform(LocalRect.Center, ToCanvas);
        set
        {
            if (!Matrix3x2.Invert(ParentToCanvas, out var back)) return;
            var move = Vector2.TransformNormal(value - CanvasPosition, back);
            Position += move;
            ToCanvas *= Matrix3x2.CreateTranslation(value - CanvasPosition);
        }
    }

    /// <summary>The upright box around the node on the canvas.</summary>
    public UiRect CanvasRect
    {
        get
        {
            var a = Vector2.Transform(LocalRect.Min, ToCanvas);
            var b = Vector2.Transform(LocalRect.Max, ToCanvas);
            var c = Vector2.Transform(new Vector2(LocalRect.Min.X, LocalRect.Max.Y), ToCanvas);
            var d = a + b - c;
            return new UiRect(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        }
    }

    /// <summary>Adds an object with a node below this one.</summary>
    public T Child<T>(string name, T node) where T : UiNode => new SceneObject(name, Transform).Add(node);

    /// <summary>Fills the parent, less a margin on each side.</summary>
    public void Stretch(float margin = 0f)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        Position = Vector2.Zero;
        Size = new Vector2(-2f * margin);
    }

    /// <summary>Lays the interface out at once, for code that needs the new places in this frame.</summary>
    public void LayoutNow() => UiSystem.Layout();

    internal void Look()
    {
        if (_componentsSeen == Object.Components.Count) return;
        _componentsSeen = Object.Components.Count;
        Group = Object.Get<LayoutGroup>();
        Mask = Object.Get<Mask>();
        Control = Object.Get<Control>();
        WorldAnchor = Object.Get<WorldAnchor>();
    }
}

/// <summary>
/// The root of a part of the interface. In an upright window it is 1440 units wide and at least 2560 high, in a wide one at least 2560 x 1920.
/// The one with the higher order is drawn later, also when it lies inside another.
/// </summary>
public class Canvas : UiNode
{
    public const float ReferenceWidth = 1440f, LeastHeight = 2560f;

    /// <summary>Width by height from which a window is wide, and the width above which its screens stay in the middle.</summary>
    public const float WideFrom = 1.2f, MostWidth = 4600f;
    public static readonly Vector2 WideLeast = new(2560f, 1920f);
    public int Order { get; set; }

    /// <summary>Nothing that lies below it is shown or can be tapped.</summary>
    public bool HidesOthers { get; set; }

    internal readonly List<UiNode> Nodes = [];
}

/// <summary>Hides what its children show outside the node. The node must not be turned.</summary>
public class Mask : Component;

/// <summary>Keeps its node at a point of the world, as the live camera sees it.</summary>
public class WorldAnchor : Component
{
    /// <summary>Null means that <see cref="Offset"/> is the point itself.</summary>
    public Transform? Target { get; set; }
    public Vector3 Offset { get; set; }

    /// <summary>On the canvas.</summary>
    public Vector2 CanvasOffset { get; set; }

    public Vector3 Point => (Target is { Object.IsDestroyed: false } ? Target.Position : Vector3.Zero) + Offset;
}
