using System.Numerics;

namespace Korvane.Engine;

/// <summary>Numbers that pop up at a point of the world, rise and fade. One of these serves a canvas.</summary>
public class FloatingText : Component
{
    public float Life { get; set; } = 0.7f;

    /// <summary>Rises from the point, or from the target as it moves.</summary>
    public void Show(ReadOnlySpan<char> text, Vector3 point, Colour colour, float size = 85f, Transform? follow = null) { }
}
