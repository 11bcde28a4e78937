/*
 * Turns the trees of nodes into places on the canvas and one flat drawing order. Layout sorts the
 * active canvases and takes each outermost one through two walks: Fit settles sizes from the
 * children upwards, then Place goes down, handing each child its parent's rectangle, matrix, alpha
 * and clip. Place gathers visible nodes per canvas; Layout joins them into Order, which the
 * pointer code reads from its end, the frontmost node.
 */
using System.Numerics;

namespace Korvane.Engine;

public static partial class UiSystem
{
    private const float Invisible = 0.004f;
    private static readonly List<UiNode> Order = [];
    private static readonly List<Canvas> Sorted = [];

    /// <summary>All visible nodes in the order they are drawn.</summary>
    public static IReadOnlyList<UiNode> Drawn => Order;

    private readonly record struct Above(UiRect Rect, Matrix3x2 ToCanvas, float Zoom, float Alpha, bool TakesPointer, UiRect? Clip, Canvas Canvas);

    /// <summary>A forced layout pass. Every frame has one anyway.</summary>
    public static void Layout()
    {
        Sorted.Clear();
        var canvases = Scene.ComponentsOf<Canvas>();
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = (Canvas)canvases[i];
            canvas.Nodes.Clear();
            if (!canvas.Object.ActiveInHierarchy) continue;
            // Passing only a strictly greater Order keeps equals as the scene lists them: after 0
            // and 5, another 0 lands at index 1.
            var at = Sorted.Count;
            while (at > 0 && Sorted[at - 1].Order > canvas.Order) at--;
            Sorted.Insert(at, canvas);
        }
        var window = new UiRect(CanvasSize * -0.5f, CanvasSize * 0.5f);
        foreach (var canvas in Sorted)
        {
            if (canvas.Transform.Parent?.Object.GetInParents<UiNode>() is not null) continue; // comes with its parent
            Reshape(canvas);
            Fit(canvas);
            canvas.AnchorMin = Vector2.Zero;
            canvas.AnchorMax = Vector2.One;
            canvas.Size = Vector2.Zero;
            Place(canvas, new Above(window, Matrix3x2.Identity, 1f, 1f, true, null, canvas));
        }
        Order.Clear();
        foreach (var canvas in Sorted)
        {
            if (canvas.HidesOthers) Order.Clear();
            Order.AddRange(canvas.Nodes);
        }
    }

    private static void Reshape(UiNode node)
    {
        if (node.ShapedFor == Shape) return;
        // Marked before the call, so Shaping runs once for each value of Shape, however many
        // passes follow.
        node.ShapedFor = Shape;
        node.Shaping?.Invoke(node);
    }

    /// <summary>Sizes that follow the content, from the innermost outwards.</summary>
    private static void Fit(UiNode node)
    {
        node.Look();
        // Place set this in an earlier pass: the content of a cell scrolled far away is not
        // measured.
        if (node.IsOutOfSight) return;
        for (var i = 0; i < node.Transform.ChildCount; i++)
        {
            var child = node.Transform.Child(i).Object;
            if (child.Node is not { } inner) continue;
            Reshape(inner); // hidden ones, too: the new shape may show them
            if (child.ActiveSelf) Fit(inner);
        }
        if (node is Label label) label.Fit();
        if (node.Group is { FitsContent: true, IsActiveAndEnabled: true } group) group.Fit(node);
    }

    private static void Place(UiNode node, in Above above)
    {
        // A node that covers the window drops zoom and clip but keeps alpha and pointer state. A
        // column is zoomed only where nothing above it is, or one inside a shrunken column would
        // shrink twice.
        var outer = node.CoversWindow
            ? new Above(new UiRect(FullSize * -0.5f, FullSize * 0.5f), Matrix3x2.Identity, 1f, above.Alpha, above.TakesPointer, null, above.Canvas)
            : node.IsColumn && above.Zoom == 1f
                ? above with { Rect = new UiRect(ColumnSize * -0.5f, ColumnSize * 0.5f), ToCanvas = Matrix3x2.CreateScale(ColumnZoom), Zoom = ColumnZoom }
            : above;
        var room = outer.Rect.Size;
        // Size adds to what the anchors stretch: in a room from -500 to 500, anchors 0 and 1, Size
        // -40 and pivot 0.5 give a size of 960 about 0, which leaves 20 units on each side.
        var stretched = room * (node.AnchorMax - node.AnchorMin);
        var size = node.Size + stretched;
        var anchor = outer.Rect.Min + room * node.AnchorMin + stretched * node.Pivot;
        node.ParentToCanvas = outer.ToCanvas;
        var alpha = outer.Alpha * Math.Clamp(node.Alpha * node.Motion.Alpha * node.Press.Alpha, 0f, 1f);
        if (node.WorldAnchor is { IsActiveAndEnabled: true } world)
        {
            // The point is in canvas units, so it goes back through the parent's matrix, less the
            // anchor added again below. Without a point, alpha 0 hides the children as well.
            if (WorldToCanvas(world.Point) is { } seen && Matrix3x2.Invert(outer.ToCanvas, out var back))
                node.Position = Vector2.Transform(seen + world.CanvasOffset, back) - anchor;
            else alpha = 0f;
        }
        node.LocalRect = new UiRect(size * -node.Pivot, size * (Vector2.One - node.Pivot));
        // The order matters: scale and turn act about the pivot, the local origin, before the
        // shift in the parent's units and the parent's matrix.
        node.ToCanvas = Turned(node) * Matrix3x2.CreateTranslation(anchor + node.Position + node.Motion.Offset + node.Press.Offset) * outer.ToCanvas;
        node.CanvasAlpha = alpha;
        node.FullZoom = outer.Zoom * node.Zoom;
        node.TakesPointer = outer.TakesPointer && node.BranchTakesPointer && !node.Motion.IsLeaving;
        node.Clip = outer.Clip;
        // A nested canvas gathers its own branch, so its Order decides when that is drawn, not its
        // place in the parent.
        var canvas = node as Canvas ?? outer.Canvas;
        if (alpha > Invisible) canvas.Nodes.Add(node);

        var count = node.Transform.ChildCount;
        if (count == 0 || (node.IsOutOfSight = IsFarOutside(node))) return;
        if (node.Group is { IsActiveAndEnabled: true } group) group.Arrange(node, size);
        else if (node.Control is ScrollView scroll) scroll.Arrange(size);
        // The mask narrows the clip for the children only; the node itself keeps the inherited
        // one.
        var clip = node.Mask is { IsActiveAndEnabled: true } ? node.Clip?.Cut(node.CanvasRect) ?? node.CanvasRect : node.Clip;
        var inside = new Above(node.LocalRect, node.ToCanvas, node.FullZoom, alpha, node.TakesPointer, clip, canvas);
        for (var i = 0; i < count; i++)
        {
            var child = node.Transform.Child(i).Object;
            if (child.ActiveSelf && child.Node is { } inner) Place(inner, inside);
        }
    }

    /// <summary>A cell of a list that lies a whole cell or more outside what is shown: a long list costs only what is seen of it.</summary>
    private static bool IsFarOutside(UiNode node)
    {
        if (node.Clip is not { } shown || node.Transform.Parent?.Object.Node?.Group is not { Along: LayoutGroup.Direction.Grid }) return false;
        var rect = node.CanvasRect;
        // A cell from 100 to 200 is widened to 0 to 300: a clip that begins at 250 keeps it, one
        // at 350 does not.
        return !new UiRect(rect.Min - rect.Size, rect.Max + rect.Size).Overlaps(shown);
    }

    /// <summary>Scale and rotation of the object with its motions on top. A turn about y shows as a narrower node, so cards can flip.</summary>
    private static Matrix3x2 Turned(UiNode node)
    {
        var scale = node.Transform.LocalScale;
        var size = new Vector2(scale.X, scale.Y) * node.Motion.Scale * node.Press.Scale * node.Zoom;
        var turn = node.Transform.LocalRotation;
        var matrix = Matrix3x2.CreateScale(size);
        if (!turn.IsIdentity)
        {
            // Dropping the depth of the turned axes flattens the turn: 60 degrees about y leaves x
            // 0.5 long, half the width.
            var x = Vector3.Transform(Vector3.UnitX, turn);
            var y = Vector3.Transform(Vector3.UnitY, turn);
            matrix *= new Matrix3x2(x.X, x.Y, y.X, y.Y, 0f, 0f);
        }
        var more = node.Motion.Turn + node.Press.Turn;
        return more == 0f ? matrix : matrix * Matrix3x2.CreateRotation(more * Geometry.ToRadians);
    }
}
