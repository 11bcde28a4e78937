using System.Numerics;

namespace Korvane.Engine;

/// <summary>A rectangle in canvas units: origin in the middle of the canvas, +y up.</summary>
public readonly record struct UiRect(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) * 0.5f;
    public bool Contains(Vector2 p) => p.X >= Min.X && p.X <= Max.X && p.Y >= Min.Y && p.Y <= Max.Y;
}

/// <summary>
/// A rectangle of the interface, laid out inside its parent's. The anchors are fractions of the parent, (0, 0) its lower left
/// and (1, 1) its upper right corner; with equal anchors <see cref="Size"/> is the size, else it is added to the stretched one.
/// Scale and rotation come from the object's transform and turn about the pivot.
/// </summary>
public class UiNode : Component
{
    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>From the anchor to the pivot.</summary>
    public Vector2 Position { get; set; }
    public Vector2 Size { get; set; } = new(100f);

    /// <summary>Applies to the node and everything below it.</summary>
    public float Alpha { get; set; } = 1f;

    /// <summary>Whether a press stops here instead of reaching what lies behind.</summary>
    public bool BlocksPointer { get; set; }

    /// <summary>False lets every press through the whole branch.</summary>
    public bool BranchTakesPointer { get; set; } = true;

    public Vector2 Anchor
    {
        get => AnchorMin;
        set => AnchorMin = AnchorMax = value;
    }

    // What the last layout found
    public UiRect LocalRect { get; internal set; }
    public Matrix3x2 ToCanvas { get; internal set; } = Matrix3x2.Identity;
    public float CanvasAlpha { get; internal set; } = 1f;

    public Vector2 CanvasPosition => Vector2.Transform(LocalRect.Center, ToCanvas);

    /// <summary>The upright box around the node on the canvas.</summary>
    public UiRect CanvasRect
    {
        get
        {
            var a = Vector2.Transform(LocalRect.Min, ToCanvas);
            var b = Vector2.Transform(LocalRect.Max, ToCanvas);
            return new UiRect(Vector2.Min(a, b), Vector2.Max(a, b));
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
}

/// <summary>
/// The root of a part of the interface. All canvases are 1440 units wide in a tall window; their height follows the window.
/// The one with the higher order is drawn later.
/// </summary>
public class Canvas : UiNode
{
    public const float ReferenceWidth = 1440f;
    public int Order { get; set; }
}

/// <summary>A sprite, tinted, partly filled, or stretched by its corners when it is made so.</summary>
public class Picture : UiNode
{
    public enum FillFrom { Left, Right, Bottom, Top, Radial }

    public string Sprite { get; set; } = "white";
    public Colour Colour { get; set; } = Colour.White;
    public float Fill { get; set; } = 1f;
    public FillFrom FillOrigin { get; set; }

    /// <summary>Adds light instead of covering.</summary>
    public bool IsGlow { get; set; }
}

/// <summary>Text with colour, bold and size tags.</summary>
public class Label : UiNode
{
    public enum Align { Left, Center, Right }

    public string Text { get; set; } = "";
    public float TextSize { get; set; } = 48f;
    public Colour Colour { get; set; } = Colour.White;
    public Colour Outline { get; set; } = 0x1E1440;
    public Align Alignment { get; set; } = Align.Center;

    /// <summary>Breaks lines at the node's width; otherwise a long line is made smaller to fit it.</summary>
    public bool Wraps { get; set; }
}

/// <summary>Reacts to a press that is released over the same node.</summary>
public class Button : Component
{
    public bool Interactable { get; set; } = true;
    public event Action? Clicked;
    public event Action? Pressed;
    public event Action? Released;

    public bool IsHovered { get; internal set; }
    public bool IsHeld { get; internal set; }

    public void Click()
    {
        if (Interactable && IsActiveAndEnabled) Clicked?.Invoke();
    }

    internal void Press() => Pressed?.Invoke();
    internal void Release() => Released?.Invoke();

    public void RemoveAllHandlers() => Clicked = Pressed = Released = null;
}

/// <summary>A value that is shown, and set by dragging when it is interactable.</summary>
public class Slider : Component
{
    private float _value;

    public float Min { get; set; }
    public float Max { get; set; } = 1f;
    public bool WholeNumbers { get; set; }
    public bool Interactable { get; set; }
    public Picture? FillPicture { get; set; }
    public UiNode? Handle { get; set; }
    public event Action<float>? Changed;

    public float Value
    {
        get => _value;
        set
        {
            var before = _value;
            SetWithoutNotify(value);
            if (_value != before) Changed?.Invoke(_value);
        }
    }

    public float Part => Max > Min ? (_value - Min) / (Max - Min) : 0f;

    public void SetWithoutNotify(float value)
    {
        value = Math.Clamp(value, Min, Math.Max(Min, Max));
        _value = WholeNumbers ? MathF.Round(value) : value;
        if (FillPicture is not null) FillPicture.Fill = Part;
        if (Handle is not null) Handle.Anchor = new Vector2(Part, 0.5f);
    }
}

/// <summary>Places the active children in a row, a column or a grid, in their order.</summary>
public class LayoutGroup : Component
{
    public enum Direction { Row, Column, Grid }

    public Direction Along { get; set; }
    public Vector2 Spacing { get; set; }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Padding { get; set; }

    /// <summary>Cells of a grid; the number in a row follows the width unless given.</summary>
    public Vector2 CellSize { get; set; } = new(100f);
    public int Columns { get; set; }

    /// <summary>Grows the node to its content along its direction.</summary>
    public bool FitsContent { get; set; }
}

/// <summary>Hides what its children show outside the node.</summary>
public class Mask : Component;
