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

    /// <summary>A last row that is not full stands in the middle of the grid.</summary>
    public bool CentresLastRow { get; set; }

    /// <summary>Where the children lie in the room they leave: (0, 1) is the upper left corner.</summary>
    public Vector2 Alignment { get; set; } = new(0.5f);

    /// <summary>Children of a row get its height, those of a column its width.</summary>
    public bool FillsAcross { get; set; }

    /// <summary>Hidden children leave a gap instead of letting the others move up.</summary>
    public bool KeepsPlaces { get; set; }

    /// <summary>Grows the node to its content along its direction.</summary>
    public bool FitsContent { get; set; }

    private UiNode? Placed(UiNode node, int child)
    {
        var o = node.Transform.Child(child).Object;
        return (o.ActiveSelf || KeepsPlaces) && o.Node is { IgnoresLayout: false, CoversWindow: false } found ? found : null;
    }

    private int ColumnsIn(float width) =>
        Columns > 0 ? Columns : Math.Max(1, (int)((width - Padding.X - Padding.Z + Spacing.X + 0.5f) / (CellSize.X + Spacing.X)));

    private (int Count, Vector2 Sum, Vector2 Most) Measure(UiNode node)
    {
        var count = 0;
        Vector2 sum = default, most = default;
        for (var i = 0; i < node.Transform.ChildCount; i++)
        {
            if (Placed(node, i) is not { } child) continue;
            count++;
            sum += child.Size;
            most = Vector2.Max(most, child.Size);
        }
        return (count, sum + Spacing * Math.Max(0, count - 1), most);
    }

    internal void Fit(UiNode node)
    {
        var (count, sum, _) = Measure(node);
        var size = node.Size;
        if (Along == Direction.Row) size.X = sum.X + Padding.X + Padding.Z;
        else if (Along == Direction.Column) size.Y = sum.Y + Padding.Y + Padding.W;
        else
        {
            var columns = ColumnsIn(node.AnchorMin.X == node.AnchorMax.X ? node.Size.X : node.LocalRect.Size.X);
            var rows = (count + columns - 1) / columns;
            size.Y = rows * (CellSize.Y + Spacing.Y) - (rows > 0 ? Spacing.Y : 0f) + Padding.Y + Padding.W;
        }
        if (node.Size != size) node.Size = size;
    }

    internal void Arrange(UiNode node, Vector2 size)
    {
        var (count, sum, _) = Measure(node);
        if (count == 0) return;
        var room = size - new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        var columns = Along == Direction.Grid ? Math.Min(ColumnsIn(size.X), count) : 1;
        var free = Along switch
        {
            Direction.Row => new Vector2(room.X - sum.X, 0f),
            Direction.Column => new Vector2(0f, room.Y - sum.Y),
            _ => room - new Vector2(columns, (count + columns - 1) / columns) * (CellSize + Spacing) + Spacing,
        };
        // From the upper left corner, down and to the right.
        var at = new Vector2(Padding.X + free.X * Alignment.X, Padding.Y + free.Y * (1f - Alignment.Y));
        var placed = 0;
        var lastRow = (count - 1) / columns;
        var indent = CentresLastRow ? (columns * (lastRow + 1) - count) * 0.5f : 0f;
        for (var i = 0; i < node.Transform.ChildCount; i++)
        {
            if (Placed(node, i) is not { } child) continue;
            if (FillsAcross && Along == Direction.Row) child.Size = child.Size with { Y = room.Y };
            if (FillsAcross && Along == Direction.Column) child.Size = child.Size with { X = room.X };
            var own = child.Size;
            var corner = Along switch
            {
                Direction.Row => at with { Y = Padding.Y + (room.Y - own.Y) * (1f - Alignment.Y) },
                Direction.Column => at with { X = Padding.X + (room.X - own.X) * Alignment.X },
                _ => at + new Vector2(placed % columns + (placed / columns == lastRow ? indent : 0f),
                    placed / columns) * (CellSize + Spacing) + (CellSize - own) * 0.5f,
            };
            child.Anchor = new Vector2(0f, 1f);
            child.Position = new Vector2(corner.X + own.X * child.Pivot.X, -corner.Y - own.Y * (1f - child.Pivot.Y));
            if (Along == Direction.Row) at.X += own.X + Spacing.X;
            if (Along == Direction.Column) at.Y += own.Y + Spacing.Y;
            placed++;
        }
    }
}
