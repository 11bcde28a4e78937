namespace Korvane.Game.Ui;

/// <summary>The places of a page. Only they know the shape of the window; what lies in them is the same in every one.</summary>
public enum Zone
{
    /// <summary>The bar of tabs: below, or as a rail at the left edge.</summary>
    Tabs,

    /// <summary>Side doors to other pages: two columns at the edges, or a strip below.</summary>
    Dock,

    /// <summary>Who stands beside a list in a wide window.</summary>
    Figure,

    /// <summary>What a list shows, beside the details: the page's lower part, or its middle.</summary>
    List,

    /// <summary>About the chosen thing: a window over the page, or a column at the right that is always open.</summary>
    Details,

    /// <summary>Where the fighter stands beside a sheet. Only windows with <see cref="Kit.HasStage"/> have these two.</summary>
    Stage,

    /// <summary>The panel at the right that holds a whole collection.</summary>
    Sheet,
}

public static partial class Kit
{
    // Of a wide window, in canvas units
    public const float RailWidth = 280f, Edge = 48f, SideWidth = 1000f, DetailsWidth = 1020f;

    /// <summary>From the middle of a wide window to that of what its rail and side column leave.</summary>
    public const float StageMiddle = (RailWidth - SideWidth - Edge) * 0.5f;
    private const float TabBarHeight = 285f, StripHeight = 262f, StripFoot = 39f, RibbonRise = 110f;

    /// <summary>
    /// A canvas that fills the window in every shape. What is built for an upright one only takes <see cref="Canvas"/>, which leaves it a
    /// column.
    /// </summary>
    public static Canvas Screen(string name, int order = 0) => new SceneObject(name).Add(new Canvas { Order = order });

    /// <summary>
    /// Where a part stands in a wide window; <see cref="At{T}"/> before it said the upright place. Without a size it keeps its own; a zoom
    /// enlarges all that is in it.
    /// </summary>
    public static T Wide<T>(this T thing, Vector2 anchor, float x = 0f, float y = 0f, float width = 0f, float height = 0f, float zoom = 1f) where T : Component
    {
        var upright = PlaceOf(thing);
        if (width == 0f && height == 0f && zoom == 1f && upright.AnchorMin == upright.AnchorMax)
        {
            // What both shapes share may change later and is not ours then.
            return thing.Shaped(n => (n.Anchor, n.Position) = n.IsWide ? (anchor, new Vector2(x, y)) : (upright.AnchorMin, upright.Position));
        }
        var size = new Vector2(width > 0f ? width : upright.Size.X, height > 0f ? height : upright.Size.Y);
        return thing.Wide(new UiPlace(anchor, anchor, upright.Pivot, new Vector2(x, y), size, zoom));
    }

    public static T Wide<T>(this T thing, UiPlace place) where T : Component
    {
        var upright = PlaceOf(thing);
        return thing.Shaped(n => (n.IsWide ? place : upright).Give(n));
    }

    /// <summary>What the rail leaves a page of the menu.</summary>
    public static float PageWidth => UiSystem.IsWide ? UiSystem.CanvasSize.X - RailWidth - 2f * Edge : UiSystem.CanvasSize.X;

    /// <summary>In a wide window: a part of a menu page between two fractions of its width, below its head and above its foot.</summary>
    public static T WideArea<T>(this T thing, float head, float foot = 40f, float from = 0f, float to = 1f) where T : Component
    {
        var upright = PlaceOf(thing);
        return thing.Shaped(n =>
        {
            if (!n.IsWide)
            {
                upright.Give(n);
                return;
            }
            var width = PageWidth * (to - from);
            var x = RailWidth + Edge + PageWidth * from + width * 0.5f;
            new UiPlace(Vector2.Zero, new Vector2(0f, 1f), new Vector2(0.5f), new Vector2(x, (foot - head) * 0.5f), new Vector2(width, -head - foot)).Give(n);
        });
    }

    /// <summary>In a wide window: a block that is laid out in a size of its own, enlarged or made smaller to fill such a part.</summary>
    public static T WideBlock<T>(this T thing, float width, float height, float head, float foot = 40f, float from = 0f, float to = 1f, float most = 1f)
        where T : Component
    {
        thing.WideArea(head, foot, from, to);
        return thing.Shaped(n =>
        {
            if (!n.IsWide) return;
            var room = new Vector2(n.Size.X, UiSystem.CanvasSize.Y + n.Size.Y);
            var zoom = MathF.Min(most, MathF.Min(room.X / width, room.Y / height));
            n.Zoom = zoom;
            (n.AnchorMin, n.AnchorMax, n.Size) = (new Vector2(0f, 0.5f), new Vector2(0f, 0.5f), new Vector2(width, height));
        });
    }

    /// <summary>Shows it in one shape of the window only. Say less where there is no room.</summary>
    public static T OnlyWide<T>(this T thing, bool isWide = true) where T : Component => thing.Shaped(n => n.Visible = n.IsWide == isWide);

    /// <summary>Shows it only in a wide window of so many canvas units or more.</summary>
    public static T OnlyIfRoom<T>(this T thing, float width) where T : Component => thing.Shaped(n => n.Visible = n.IsWide && UiSystem.CanvasSize.X >= width);

    /// <summary>Does it now and whenever the window takes another size. For bricks of the kit; a page names zones and places instead.</summary>
    public static T Shaped<T>(this T thing, Action<UiNode> place) where T : Component
    {
        NodeOf(thing).ShapeBy(place);
        return thing;
    }

    /// <summary>A panel in the middle of the window, made smaller where it has no room with its ribbon.</summary>
    public static T Fitting<T>(this T thing) where T : Component => thing.Shaped(Fit);

    internal static void Fit(UiNode panel)
    {
        var room = (UiSystem.FullSize - new Vector2(40f, 60f)) / (panel.Size + new Vector2(0f, RibbonRise));
        panel.Zoom = MathF.Min(1f, MathF.Min(room.X, room.Y));
        if (panel.Anchor == Dock.Center) panel.Position = panel.Position with
        {
            // An upright one only gives way where its ribbon would leave the window.
            Y = UiSystem.IsWide ? RibbonRise * -0.5f * panel.Zoom
                : MathF.Min(0f, UiSystem.FullSize.Y * 0.5f - 30f - (panel.Size.Y * 0.5f + RibbonRise) * panel.Zoom),
        };
    }

    /// <summary>As long as the page is shown, a wide window shows the scene's subject in this place: its middle from that of the window.</summary>
    public static T Framing<T>(this T page, float x, float y = 0f, float zoom = 1f) where T : Component =>
        page.Framing(() => new Framing(new Vector2(x, y), zoom));

    public static T Framing<T>(this T page, Zone zone, float y = 0f, float zoom = 1f) where T : Component =>
        page.Framing(() => new Framing(new Vector2(RoomOf(zone).Center.X, y), zoom));

    /// <summary>The place may change while the page is shown.</summary>
    public static T Framing<T>(this T page, Func<Framing> framing) where T : Component
    {
        NodeOf(page).Object.Add(new PageFraming { framing = framing });
        return page;
    }

    /// <summary>In a wide window it has this shape, made smaller where it has no room; without a width it is as broad as the window allows.</summary>
    public static KitWindow Broad(this KitWindow window, float height, float width = 0f)
    {
        window.Body.Broad(height, width);
        return window;
    }

    public static Picture Broad(this Picture panel, float height, float width = 0f)
    {
        var upright = panel.Size;
        return panel.Shaped(n =>
        {
            n.Size = n.IsWide ? new Vector2(width > 0f ? width : UiSystem.CanvasSize.X - 240f, height) : upright;
            Fit(n);
        });
    }

    /// <summary>
    /// For how a fight ended: at the foot of an upright window, at the right of a wide one. Who stands there stays in sight, and what lay
    /// over the fight goes.
    /// </summary>
    public static KitWindow BesideTheStage(this KitWindow window, UiNode hud, float y = 0f, float zoom = 1f)
    {
        const float fromRight = 760f;
        window.Opened += () => hud.Visible = false;
        window.Body.At(Dock.Bottom, 0f, 620f).Wide(Dock.Right, -fromRight, -60f);
        window.DimPicture.Colour = window.DimPicture.Colour with { A = 0.2f };
        return window.Framing(-(fromRight + window.Body.Size.X * 0.5f) * 0.5f, y, zoom);
    }

    /// <summary>In a wide window: across its parent but for a margin at each side, its middle so far below the upper edge.</summary>
    public static T WideAcross<T>(this T thing, float y, float height, float left, float right) where T : Component =>
        thing.Wide(new UiPlace(new Vector2(0f, 1f), Vector2.One, Dock.Center, new Vector2((left - right) * 0.5f, y), new Vector2(-left - right, height)));

    /// <summary>In a wide window the entries of the list stand side by side, and it moves sideways.</summary>
    public static KitList SidewaysWhenWide(this KitList list)
    {
        var layout = list.Content.Object.Get<LayoutGroup>()!;
        var padding = layout.Padding;
        return list.Shaped(n =>
        {
            var content = list.Content;
            (list.Scroll.Horizontal, list.Scroll.Vertical) = (n.IsWide, !n.IsWide);
            layout.Along = n.IsWide ? LayoutGroup.Direction.Row : LayoutGroup.Direction.Column;
            layout.Padding = n.IsWide ? new Vector4(50f, 0f, 50f, 0f) : padding;
            layout.Alignment = n.IsWide ? Dock.Left : Dock.Top;
            (content.AnchorMin, content.AnchorMax) = n.IsWide ? (Vector2.Zero, new Vector2(0f, 1f)) : (new Vector2(0f, 1f), Vector2.One);
            (content.Pivot, content.Position, content.Size) = (n.IsWide ? Dock.Left : Dock.Top, Vector2.Zero, Vector2.Zero);
        });
    }

    /// <summary>In a wide window it fills a zone of the canvas. Its parent must fill the canvas.</summary>
    public static T Wide<T>(this T thing, Zone zone) where T : Component
    {
        var upright = PlaceOf(thing);
        return thing.Shaped(n =>
        {
            var room = RoomOf(zone);
            (n.IsWide ? new UiPlace(Dock.Center, Dock.Center, Dock.Center, room.Center, room.Size) : upright).Give(n);
        });
    }

    /// <summary>
    /// In a wide window it lies in the zone of the details, without dimming the page. Where the fighter has room beside it, it needs no
    /// closing button: the page keeps it open.
    /// </summary>
    public static KitWindow Docked(this KitWindow window)
    {
        var upright = window.Body.Size;
        window.IsDocked = true;
        window.Body.Shaped(body =>
        {
            window.DimPicture.Visible = !UiSystem.IsWide;
            window.CloseButton.Visible = !window.StaysOpen;
            if (!UiSystem.IsWide)
            {
                (body.Position, body.Size) = (Vector2.Zero, upright);
                Fit(body);
                return;
            }
            var room = RoomOf(Ui.Zone.Details);
            var zoom = room.Size.X / upright.X;
            (body.Position, body.Size, body.Zoom) = (room.Center, new Vector2(upright.X, room.Size.Y / zoom), zoom);
        });
        return window;
    }

    /// <summary>Something that opens and closes in an upright window and is always open in a wide one. Gives what to switch.</summary>
    public static SceneObject Drawer(this UiNode sheet)
    {
        var parent = sheet.Transform.Parent!.Object;
        var handle = new SceneObject(sheet.Object.Name + " open", parent.Transform);
        parent.Add(new Drawer { sheet = sheet, handle = handle });
        return handle;
    }

    internal static UiPlace PlaceOf(Component thing)
    {
        var n = NodeOf(thing);
        return new UiPlace(n.AnchorMin, n.AnchorMax, n.Pivot, n.Position, n.Size, n.Zoom);
    }

    /// <summary>Adds a zone to a page that fills the canvas.</summary>
    public static UiNode Zone(this UiNode page, Zone zone) => page.Group(zone.ToString()).Shaped(n =>
    {
        var room = RoomOf(zone);
        n.Anchor = Dock.Center;
        n.Position = room.Center;
        n.Size = room.Size;
    });

    /// <summary>The place of a zone on the canvas.</summary>
    public static UiRect RoomOf(Zone zone)
    {
        var half = UiSystem.CanvasSize * 0.5f;
        if (!UiSystem.IsWide)
        {
            return zone switch
            {
                Ui.Zone.Tabs => new UiRect(-half, new Vector2(half.X, TabBarHeight - half.Y)),
                Ui.Zone.List => new UiRect(new Vector2(-half.X, TabBarHeight - half.Y), half with { Y = 0f }),
                _ => new UiRect(new Vector2(-half.X, TabBarHeight - half.Y), half),
            };
        }
        var (left, right, bottom) = (RailWidth - half.X, half.X - Edge, StripFoot - half.Y);
        return zone switch
        {
            Ui.Zone.Tabs => new UiRect(-half, half with { X = left }),
            Ui.Zone.Dock => new UiRect(new Vector2(left + 50f, bottom), new Vector2(right, bottom + StripHeight)),
            // Without room for both, the details lie over the figure.
            Ui.Zone.Details => HasFigure ? new UiRect(new Vector2(right - DetailsWidth, 48f - half.Y), new Vector2(right, half.Y - 130f))
                : new UiRect(new Vector2(left + 24f, 48f - half.Y), new Vector2(left + 24f + DetailsWidth, half.Y - 260f)),
            Ui.Zone.Figure => new UiRect(new Vector2(left, -half.Y), new Vector2(FigureEnd(left), half.Y)),
            Ui.Zone.Stage => new UiRect(new Vector2(left, -half.Y), half with { X = right - SheetWidth }),
            Ui.Zone.Sheet => new UiRect(new Vector2(right - SheetWidth, Edge - half.Y), new Vector2(right, half.Y - SheetHead)),
            _ => new UiRect(new Vector2(FigureEnd(left), 48f - half.Y), new Vector2(HasFigure ? right - DetailsWidth - 24f : right, half.Y - Edge)),
        };
    }

    /// <summary>Whether the fighter has room beside a list and its details.</summary>
    internal static bool HasFigure => UiSystem.CanvasSize.X >= 3400f;
    private static float FigureEnd(float left) => left + (HasFigure ? 876f : DetailsWidth + 48f);
}

internal sealed class PageFraming : Component
{
    private CameraBrain? _brain;
    public required Func<Framing> framing;

    protected override void OnEnable() => Scene.Cached(ref _brain)?.PageFraming = framing;

    protected override void OnDisable()
    {
        if (_brain.Live() is { } brain && brain.PageFraming == framing) brain.PageFraming = null;
    }
}

internal sealed class Drawer : Component
{
    public required UiNode sheet;
    public required SceneObject handle;

    /// <summary>Before the animations: the sheet unfolds from its first frame on.</summary>
    protected override void Update() => sheet.Visible = handle.ActiveSelf || sheet.IsWide;
}

/// <summary>Where a node stands in its parent.</summary>
public readonly record struct UiPlace(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size, float Zoom = 1f)
{
    internal void Give(UiNode node) =>
        (node.AnchorMin, node.AnchorMax, node.Pivot, node.Position, node.Size, node.Zoom) = (AnchorMin, AnchorMax, Pivot, Position, Size, Zoom);
}
