namespace Korvane.Game.Ui;

/// <summary>A stick on the screen. It leans towards the finger, at most to its rim.</summary>
public class Joystick : Control
{
    public required UiNode knob;

    /// <summary>No longer than 1; up is +y.</summary>
    public Vector2 Direction { get; private set; }

    private float Reach => Math.Max(1f, Node.LocalRect.Size.X * 0.5f);

    protected override bool TakesDrag => true;
    protected override void OnPress(Vector2 at) => Lean(at);
    protected override void OnDrag(Vector2 at, Vector2 moved) => Lean(at);
    protected override void OnRelease(bool isInside) => Set(Vector2.Zero);
    protected override void OnDisable() => Set(Vector2.Zero);

    private void Lean(Vector2 at)
    {
        var way = (at - Node.CanvasPosition) / Reach;
        Set(way.LengthSquared() > 1f ? Vector2.Normalize(way) : way);
    }

    private void Set(Vector2 direction)
    {
        Direction = direction;
        knob.Position = direction * Reach;
    }
}
