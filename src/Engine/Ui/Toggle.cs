/*
 * Holds an on or off state that a release inside the control flips through Set, which ignores an
 * unchanged value and calls Changed after IsOn and Mark have the new one.
 */
namespace Korvane.Engine;

/// <summary>A switch that stays as it was left.</summary>
public class Toggle : Control
{
    public bool IsOn { get; private set; }

    /// <summary>Shown while it is on.</summary>
    public UiNode? Mark { get; set; }
    public event Action<bool>? Changed;

    public void Set(bool isOn)
    {
        if (IsOn == isOn) return;
        SetWithoutNotify(isOn);
        Changed?.Invoke(isOn);
    }

    /// <summary>
    /// Does not compare first, so it also brings a newly given Mark into line.
    /// </summary>
    public void SetWithoutNotify(bool isOn)
    {
        IsOn = isOn;
        if (Mark is not null) Mark.Visible = isOn;
    }

    protected internal override void OnHover(bool isOver) => LightUp(isOver);

    protected internal override void OnRelease(bool isInside)
    {
        if (isInside) Set(!IsOn);
    }
}
