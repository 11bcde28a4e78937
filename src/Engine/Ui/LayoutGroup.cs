using System.Numerics;

namespace Korvane.Engine;

/// <summary>Places the active children in a row, a column or a grid, in their order.</summary>
public class LayoutGroup : Component
{
    public enum Direction { Row, Column, Grid }

    public Direction Along { get; set; }
    public Vector2 Spacing { get; set; }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Padding { get; set; }

    /// <summary>Cells of a grid; the number in a row follows the width unless given.</summary>
    public Vector2 CellSize { get; set; } = new(100f);
    public int Columns { get; set; }

    /// <summary>Where the children lie in the room they leave: (0, 1) is the upper left corner.</summary>
    public Vector2 Alignment { get; set; } = new(0.5f);

    /// <summary>Children of a row get its height, those of a column its width.</summary>
    public bool FillsAcross { get; set; }

    /// <summary>Grows the node to its content along its direction.</summary>
    public bool FitsContent { get; set; }
}
