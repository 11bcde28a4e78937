namespace Korvane.Game.Ui;

/// <summary>Buys or raises something at once when pressed, and again and again while it is held.</summary>
public class HoldButton : KitButton
{
    public bool autoRepeatEnabled = true;
    public float holdRepeatStartDelay = 0.15f;
    public float holdRepeatInterval = 0.04f;

    public HoldButton() => Repeats = true;

    /// <summary>True while listeners hear a repeat of a held press, not the press itself.</summary>
    public bool IsAutoRepeatClick => IsRepeating;

    public bool interactable
    {
        get => Interactable;
        set => Interactable = value;
    }

    public void AddListener(Action? listener)
    {
        if (listener is not null) Clicked += listener;
    }

    public void RemoveListener(Action? listener)
    {
        if (listener is not null) Clicked -= listener;
    }

    /// <summary>Without repeats it still clicks when pressed.</summary>
    public void SetAutoRepeatEnabled(bool isEnabled) => autoRepeatEnabled = isEnabled;

    public void OnClick() => Click();

    protected override void OnPress(Vector2 at)
    {
        RepeatDelay = autoRepeatEnabled ? holdRepeatStartDelay : float.MaxValue;
        RepeatInterval = holdRepeatInterval;
        base.OnPress(at);
    }

    protected override void OnHold()
    {
        if (autoRepeatEnabled) base.OnHold();
    }
}
