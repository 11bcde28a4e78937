namespace Korvane.Engine;

/// <summary>A node that shows something in a colour.</summary>
public abstract class Graphic : UiNode
{
    public Colour Colour { get; set; } = Colour.White;
}

/// <summary>A sprite, tinted, partly filled, or stretched by its corners when it is made so.</summary>
public class Picture : Graphic
{
    public enum FillFrom { Left, Right, Bottom, Top, Radial }

    /// <summary>Empty shows nothing.</summary>
    public string Sprite { get; set; } = "white";

    /// <summary>From 0 to 1. A sprite with corners becomes shorter and keeps them; any other is cut.</summary>
    public float Fill { get; set; } = 1f;
    public FillFrom FillOrigin { get; set; }

    /// <summary>Adds light instead of covering.</summary>
    public bool IsGlow { get; set; }

    /// <summary>Adds so much of the picture's own light to it, for hovering and flashes.</summary>
    public float Shine { get; set; }

    /// <summary>Keeps the sprite's proportions inside the node.</summary>
    public bool KeepsShape { get; set; }
}
