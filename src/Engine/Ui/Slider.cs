/*
 * Holds a number between Min and Max and mirrors it in a fill picture and a handle. A press or
 * drag goes through Follow, which turns the canvas point into a number and sets Value, so Changed
 * is raised just as for code that sets it. SetWithoutNotify clamps, rounds and redraws without the
 * event.
 */
using System.Numerics;

namespace Korvane.Engine;

/// <summary>A value that is shown, and set by dragging when it is interactable. Bars are sliders that are not.</summary>
public class Slider : Control
{
    private float _value;

    public Slider() => Interactable = false;

    public float Min { get; set; }
    public float Max { get; set; } = 1f;
    public bool WholeNumbers { get; set; }
    public Picture? FillPicture { get; set; }

    /// <summary>A child whose anchor follows the value.</summary>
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
        // The upper bound is never below Min, since Math.Clamp throws when the bounds are crossed.
        value = Math.Clamp(value, Min, Math.Max(Min, Max));
        _value = WholeNumbers ? MathF.Round(value) : value;
        Show();
    }

    /// <summary>Where a part of the bar lies on the canvas, for a marker.</summary>
    public Vector2 PointAt(float part)
    {
        var rect = Node.LocalRect;
        return Vector2.Transform(new Vector2(rect.Min.X + rect.Size.X * part, rect.Center.Y), Node.ToCanvas);
    }

    /// <summary>
    /// Setting Min, Max, FillPicture or Handle redraws nothing, so what was set before enabling is
    /// shown here.
    /// </summary>
    protected internal override void OnEnable() => Show();

    private void Show()
    {
        if (FillPicture is not null) FillPicture.Fill = Part;
        if (Handle is not null) Handle.Anchor = new Vector2(Part, 0.5f);
    }

    protected internal override bool TakesPress => Interactable;
    protected internal override bool TakesDrag => Interactable;
    protected internal override void OnHover(bool isOver) => LightUp(isOver);
    protected internal override void OnPress(Vector2 at) => Follow(at);
    protected internal override void OnDrag(Vector2 at, Vector2 moved) => Follow(at);

    private void Follow(Vector2 at)
    {
        if (!IsUsable || !Matrix3x2.Invert(Node.ToCanvas, out var back)) return;
        var rect = Node.LocalRect;
        // On a bar from -100 to 100 a point at 50 gives 0.75, so 7.5 between 0 and 10, or 8 in
        // whole numbers.
        if (rect.Size.X > 0f) Value = Min + (Max - Min) * Math.Clamp((Vector2.Transform(at, back).X - rect.Min.X) / rect.Size.X, 0f, 1f);
    }
}
