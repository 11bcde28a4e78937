namespace Korvane.Game.Loot;

/// <summary>
/// Who has many keys keeps the finger down and sees one prize after the other. The buttons cannot repeat by themselves: they go with each
/// prize and come with the next.
/// </summary>
public sealed class HeldFinger : Component
{
    private const float Before = 0.6f, Between = 0.25f;

    /// <summary>Each takes the prize that is shown.</summary>
    public required IReadOnlyList<Button> buttons;

    private float _held;
    private bool _isTaking;

    protected override void Update()
    {
        if (!Pointer.IsDown) (_held, _isTaking) = (0f, false);
        else if (_isTaking || IsOneHeld()) _held += Time.RealDelta;
        if (_held < (_isTaking ? Between : Before)) return;
        (_held, _isTaking) = (0f, true);
        for (var i = 0; i < buttons.Count; i++)
        {
            if (!buttons[i].IsUsable) continue;
            buttons[i].Click();
            return;
        }
    }

    private bool IsOneHeld()
    {
        for (var i = 0; i < buttons.Count; i++)
            if (buttons[i].IsHeld) return true;
        return false;
    }
}
