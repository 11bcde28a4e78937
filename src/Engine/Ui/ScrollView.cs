using System.Numerics;

namespace Korvane.Engine;

/// <summary>Moves its content behind its own frame by dragging, the wheel and the swing that a drag leaves.</summary>
public class ScrollView : Control
{
    public required UiNode Content { get; init; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Canvas units for one step of the wheel.</summary>
    public float WheelStep { get; set; } = 160f;
    public Vector2 Velocity { get; set; }

    /// <summary>(0, 1) shows the upper left end of the content, (1, 0) the lower right one.</summary>
    public Vector2 Normalized { get; set; } = new(0f, 1f);
    public float NormalizedX { get => Normalized.X; set => Normalized = Normalized with { X = value }; }
    public float NormalizedY { get => Normalized.Y; set => Normalized = Normalized with { Y = value }; }

    /// <summary>Scrolls until the node inside the content is in view.</summary>
    public void Show(UiNode node) { }
}
