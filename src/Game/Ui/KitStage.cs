namespace Korvane.Game.Ui;

// Pages that show a whole collection: in a wide window one sheet at the right holds everything to read and to tap, and the fighter stands on the
// stage beside it.
public static partial class Kit
{
    // The sheet keeps its size. The stage is laid out for a usual window and shrinks in a narrower one.
    private const float SheetWidth = 1792f, SheetHead = 184f, StageWidth = 1293f, LeastForStage = 3000f;

    /// <summary>Whether the window has room for a stage with a sheet beside it. One that is hardly wider than high has not.</summary>
    public static bool HasStage => UiSystem.IsWide && UiSystem.CanvasSize.X >= LeastForStage;
    private static float StageZoom => MathF.Min(1f, RoomOf(Ui.Zone.Stage).Size.X / StageWidth);

    /// <summary>
    /// Where a part stands in a window with stage and sheet, from an anchor of the zone; what was said before holds for all others. Its parent
    /// must fill the canvas.
    /// </summary>
    public static T Staged<T>(this T thing, Zone zone, Vector2 anchor, float x = 0f, float y = 0f, float width = 0f, float height = 0f, float zoom = 1f)
        where T : Component => thing.Staged(own =>
        {
            var room = RoomOf(zone);
            var scale = zone == Ui.Zone.Stage ? StageZoom : 1f;
            var size = new Vector2(width > 0f ? width : own.Size.X, height > 0f ? height : own.Size.Y);
            return new UiPlace(Dock.Center, Dock.Center, own.Pivot, room.Min + room.Size * anchor + new Vector2(x, y) * scale, size, zoom * scale);
        });

    /// <summary>The same from an anchor of its parent, for a part of a part.</summary>
    public static T Staged<T>(this T thing, Vector2 anchor, float x = 0f, float y = 0f, float width = 0f, float height = 0f, float zoom = 1f)
        where T : Component => thing.Staged(own =>
            new UiPlace(anchor, anchor, own.Pivot, new Vector2(x, y), new Vector2(width > 0f ? width : own.Size.X, height > 0f ? height : own.Size.Y), zoom));

    /// <summary>What holds parts of both together fills the page there.</summary>
    public static T StagedWhole<T>(this T thing) where T : Component =>
        thing.Staged(static _ => new UiPlace(Vector2.Zero, Vector2.One, Dock.Center, Vector2.Zero, Vector2.Zero));

    private static T Staged<T>(this T thing, Func<UiPlace, UiPlace> place) where T : Component
    {
        UiPlace? own = null;
        // Given back before the other shapes have their say: they may leave some of it alone.
        NodeOf(thing).ShapeBy(n =>
        {
            own?.Give(n);
            own = null;
        }, first: true);
        return thing.Shaped(n =>
        {
            if (!HasStage || !n.IsWide) return;
            own = PlaceOf(n);
            place(own.Value).Give(n);
        });
    }

    /// <summary>What a page lies on: the sheet beside the stage, or where there is no room for both the darkened scene.</summary>
    public static void Ground(this UiNode page, float dim)
    {
        page.Dim(dim).OnlyStaged(false);
        var sheet = page.Block("panel", SheetWidth, 100f, "Sheet").OnlyStaged().Shaped(static n =>
        {
            var room = RoomOf(Ui.Zone.Sheet);
            (n.Position, n.Size) = (room.Center, room.Size);
        });
        sheet.BlocksPointer = true;
    }

    /// <summary>As long as the page is shown, the fighter stands on its stage; a smaller one stands lower, nearer to what is at his feet.</summary>
    public static T FramingStage<T>(this T page, float y, float zoom) where T : Component => page.Framing(() => !HasStage ? Engine.Framing.Middle
        : new Engine.Framing(new Vector2(RoomOf(Ui.Zone.Stage).Center.X, y - 300f * (1f - StageZoom)), zoom * StageZoom));

    /// <summary>Shows it only in windows with <see cref="HasStage"/>, or only in the others.</summary>
    public static T OnlyStaged<T>(this T thing, bool isStaged = true) where T : Component => thing.Shaped(n => n.Visible = HasStage == isStaged);
}
