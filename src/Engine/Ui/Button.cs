using System.Numerics;

namespace Korvane.Engine;

/// <summary>Reacts to a press that is released over the same node.</summary>
public class Button : Control
{
    public event Action? Clicked;
    public event Action? Pressed;
    public event Action? Released;

    /// <summary>Clicks when pressed, and again and again while it is held.</summary>
    public bool Repeats { get; set; }
    public float RepeatDelay { get; set; } = 0.15f;
    public float RepeatInterval { get; set; } = 0.04f;

    /// <summary>True while handlers run for a repeated click of a held press.</summary>
    public bool IsRepeating { get; private set; }

    private const float Lift = 1.04f;
    private float _untilRepeat;

    /// <summary>One without a look of its own rises a little.</summary>
    protected internal override void OnHover(bool isOver) => Node.Press = isOver && IsUsable ? UiMotion.Sized(Lift) : UiMotion.None;

    public void Click()
    {
        if (IsUsable) Clicked?.Invoke();
    }

    public void RemoveAllHandlers() => Clicked = Pressed = Released = null;

    protected internal override void OnPress(Vector2 at)
    {
        _untilRepeat = Math.Max(0f, RepeatDelay);
        Pressed?.Invoke();
        if (Repeats) Click();
    }

    protected internal override void OnHold()
    {
        if (!Repeats) return;
        _untilRepeat -= Time.RealDelta;
        // A long frame catches up, so that the count follows the time held and not the frame rate.
        for (; _untilRepeat <= 0f && IsHeld && Repeats; _untilRepeat += Math.Max(0.01f, RepeatInterval))
        {
            IsRepeating = true;
            try
            {
                Click();
            }
            finally
            {
                IsRepeating = false;
            }
        }
    }

    protected internal override void OnRelease(bool isInside)
    {
        Released?.Invoke();
        if (isInside && !Repeats) Click();
    }
}
