namespace Korvane.Game.Effects;

/// <summary>How one kind of floating number looks. Text stands before the value, or alone.</summary>
public sealed class NumberStyle(uint colour, float size = 85f, string text = "", float gathers = 0f)
{
    public Colour Colour { get; } = colour;
    public float Size { get; } = size;
    public string Text { get; } = text;

    /// <summary>Seconds for which further values are added up and shown as one: small gains come in showers.</summary>
    public float Gathers { get; } = gathers;

    internal float Sum;
    internal double ShowsNextAt;
    internal Vector3 Point;
}
