namespace Korvane.Game.Ui;

/// <summary>An icon at the left end of a dark pill, with a number that pops when it grows.</summary>
public class KitCounter : UiNode
{
    public required string Sprite { get; init; }

    /// <summary>Icons in flight aim at it.</summary>
    public Picture Icon { get; private set; } = null!;
    public Label Label { get; private set; } = null!;

    /// <summary>Knows "pop".</summary>
    public Animator Animator { get; private set; } = null!;

    public string Text
    {
        get => Label.Text;
        set => Label.Text = value;
    }

    internal KitCounter Build(string text)
    {
        this.Block("pill", 0f, 0f).Filling();
        Icon = this.Icon(Sprite, 104f).At(Dock.Left, 24f);
        Label = this.Text(text, 53f);
        (Label.AnchorMin, Label.AnchorMax, Label.Position, Label.Size) =
            (new Vector2(0f, 0.5f), new Vector2(1f, 0.5f), new Vector2(34f, 1f), new Vector2(-112f, 66f));
        Label.Alignment = Label.Align.Left;
        Animator = Icon.Animated();
        return this;
    }
}

/// <summary>A bar with text in its middle. Its value is that of a slider.</summary>
public class KitBar : Slider
{
    public required Label Label { get; init; }

    public string Text
    {
        get => Label.Text;
        set => Label.Text = value;
    }

    /// <summary>The fill follows the value softly. After a lower value it first runs full: the bar has begun anew.</summary>
    public bool Glides { get; set; }

    /// <summary>Beyond 1 the bar only stays full for a moment.</summary>
    private const float FullFor = 2f;
    private float _shown;

    protected override void OnEnable()
    {
        base.OnEnable();
        _shown = Part;
    }

    protected override void LateUpdate()
    {
        if (!Glides || FillPicture is not { } fill || _shown == Part) return;
        var isFilling = _shown > Part;
        _shown = Math.Min(isFilling ? FullFor : Part, _shown + Time.RealDelta * (isFilling ? 4f : Math.Max(0.05f, (Part - _shown) * 10f)));
        if (isFilling && _shown >= FullFor) _shown = 0f;
        fill.Fill = Math.Min(1f, _shown);
    }

    /// <summary>Puts a round marker with an icon at a part of the bar.</summary>
    public Picture Mark(float part, string icon, float size = 85f)
    {
        var marker = Node.Icon("marker", size, "Marker").At(new Vector2(part, 0.5f));
        marker.Icon(icon, size * 0.56f).At(Dock.Center, 0f, 2f);
        return marker;
    }
}

/// <summary>A row of stars, some of them earned.</summary>
public class KitStars : UiNode
{
    public void Show(int earned)
    {
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i).Object.Get<Picture>() is { } star) star.Sprite = i < earned ? "star" : "star-off";
    }
}

/// <summary>A framed page over a dimmed screen, with a ribbon and a closing button. It starts closed.</summary>
public class KitWindow : UiNode, ITabPanel
{
    private bool _isClosing;
    private Vector2 _fitted;

    /// <summary>Put the content here.</summary>
    public Picture Body { get; internal set; } = null!;
    public Picture DimPicture { get; internal set; } = null!;
    public Label Title { get; internal set; } = null!;
    public KitButton CloseButton { get; internal set; } = null!;
    public Animator Animator { get; internal set; } = null!;
    public bool IsOpen { get; private set; }

    /// <summary>It has a place of its own on its page now.</summary>
    public bool StaysOpen => IsDocked && UiSystem.IsWide && Kit.HasFigure;
    internal bool IsDocked { get; set; }
    public event Action? Opened;

    /// <summary>Raised when closing begins.</summary>
    public event Action? Closed;

    public void Open()
    {
        if (IsOpen) return;
        IsOpen = true;
        _isClosing = false;
        Visible = true;
        Transform.SetAsLastSibling();
        Tween.KillAll(DimPicture);
        DimPicture.Alpha = 0f;
        Tween.Fade(DimPicture, 1f, 0.2f).InRealTime();
        Animator.SetTrigger("come");
        Opened?.Invoke();
    }

    public void Show() => Open();
    public void Hide() => Close();

    /// <summary>Some grow with what they hold.</summary>
    protected override void LateUpdate()
    {
        if (Body.Size == _fitted) return;
        _fitted = Body.Size;
        if (DimPicture.Visible) Kit.Fit(Body);
    }

    public void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        _isClosing = true;
        Tween.KillAll(DimPicture);
        Tween.Fade(DimPicture, 0f, 0.18f).InRealTime().WhenDone(() =>
        {
            if (_isClosing) Visible = false;
        });
        Animator.SetTrigger("go");
        Closed?.Invoke();
    }
}

/// <summary>The bar of the main menu. The chosen tab is gold and rises above it.</summary>
public class KitTabs : UiNode
{
    public List<KitTab> Tabs { get; } = [];

    /// <summary>Shows a tab as the chosen one; -1 for none.</summary>
    public void Choose(int index)
    {
        for (var i = 0; i < Tabs.Count; i++) Tabs[i].Show(i == index);
    }
}

public class KitTab : Button
{
    private Picture? _lock;
    public required Picture Face { get; init; }
    public required Picture Icon { get; init; }
    public required Label Caption { get; init; }
    private bool _isChosen, _isInRail;

    public bool IsLocked
    {
        get => _lock?.Visible ?? false;
        set
        {
            if (value) _lock ??= Icon.Icon("lock", 62f, "Lock").At(Dock.BottomRight, -14f, 14f);
            _lock?.Visible = value;
            // It promises something instead of being closed. The lock is a part of the icon, which must not fade with it.
            Icon.Colour = new Colour(1f, 1f, 1f, value ? 0.35f : 1f);
            Caption.Alpha = value ? 0.5f : 1f;
        }
    }

    internal void Show(bool isChosen)
    {
        if (isChosen && !_isChosen) Face.Get<Animator>()?.SetTrigger("pop");
        _isChosen = isChosen;
        Face.Sprite = isChosen ? "tab-on" : "";
        var (large, high) = _isInRail ? (158f, 38f) : (210f, 46f);
        Icon.Size = new Vector2(isChosen ? large : 139f);
        Icon.Position = new Vector2(0f, isChosen ? high : _isInRail ? 32f : 22f);
        Caption.TextSize = isChosen ? 56f : 43f;
        Caption.Colour = isChosen ? Kit.White : Kit.Soft;
    }

    /// <summary>In a bar along the foot, or in the rail of a wide window.</summary>
    internal void Stand(bool isInRail, float width)
    {
        _isInRail = isInRail;
        Face.At(Dock.Center, 0f, isInRail ? 0f : 12f).Sized(isInRail ? 272f : 315f, isInRail ? 286f : 374f);
        Caption.At(Dock.Bottom, 0f, isInRail ? 62f : 79f).Sized(width - 10f, 54f);
        Show(_isChosen);
    }

    protected override void OnHover(bool isOver) { }

    protected override void Update()
    {
        Face.Shine = IsHovered && _isChosen ? 0.08f : 0f;
        Icon.Shine = IsHovered ? 0.12f : 0f;
        Icon.Press = IsHeld ? UiMotion.Sized(0.92f) : UiMotion.None;
    }
}

/// <summary>A column, or with columns a grid, that scrolls.</summary>
public class KitList : UiNode
{
    public ScrollView Scroll { get; internal set; } = null!;

    /// <summary>Put the entries here; they are laid out in their order.</summary>
    public UiNode Content => Scroll.Content;
}

/// <summary>Turns its node for ever, in real time.</summary>
public class Turning : Component
{
    public float degreesPerSecond = 8f;

    protected override void Update()
    {
        if (Get<UiNode>() is { } node) node.Press = UiMotion.Turned((float)(Time.RealNow * degreesPerSecond % 360.0));
    }
}

public static partial class Kit
{
    /// <summary>Plays the ready clips of a panel on a node: "come", "go", "pop", "shake" and the others of <see cref="UiMotions.Panel(bool)"/>.</summary>
    public static Animator Animated(this UiNode node, bool startsHidden = false)
    {
        if (startsHidden) node.Motion = UiMotions.Away;
        return node.Object.Add(new Animator { Motions = UiMotions.Panel(startsHidden), UsesRealTime = true });
    }

    /// <summary>Makes neighbours appear one after the other.</summary>
    public static void ComeInTurn(params ReadOnlySpan<UiNode> nodes)
    {
        for (var i = 0; i < nodes.Length; i++)
        {
            var node = nodes[i];
            var animator = node.Get<Animator>() ?? node.Animated(startsHidden: true);
            node.Motion = UiMotions.Away;
            Tween.Wait(0.06f * i).InRealTime().WhenDone(() => animator.Live()?.SetTrigger("come"));
        }
    }

    public static KitCounter Counter(this UiNode parent, string name, string icon, string text = "0", float width = 300f) =>
        parent.Child(name, new KitCounter { Sprite = icon, Size = new Vector2(width, 91f) }).Build(text);

    /// <param name="colour">"gold", "green", "blue", "purple" or "red".</param>
    public static KitBar Bar(this UiNode parent, string name, string colour = "gold", float width = 933f, float height = 69f)
    {
        var track = parent.Block("track", width, height, name);
        var inset = height * 0.13f;
        var fill = track.Block("fill-" + colour, 0f, 0f, "Fill").Filling(inset);
        var label = track.Text("", Math.Min(56f, height * 0.74f), most: width - 60f);
        return track.Object.Add(new KitBar { FillPicture = fill, Label = label });
    }

    public static KitStars Stars(this UiNode parent, int earned, int most = 3, float size = 85f)
    {
        var stars = parent.Child("Stars", new KitStars { Size = new Vector2(most * size * 1.06f, size) });
        for (var i = 0; i < most; i++) stars.Icon("star-off", size, "Star").At(Dock.Center, (i - (most - 1) * 0.5f) * size * 1.06f);
        stars.Show(earned);
        return stars;
    }

    /// <summary>A round, framed icon.</summary>
    public static Picture Medal(this UiNode parent, string icon, float size = 309f)
    {
        var medal = parent.Icon("medal", size, "Medal");
        medal.Icon(icon, size * 0.63f).At(Dock.Center, 0f, size * 0.01f);
        return medal;
    }

    /// <summary>The icon of a medal, or the text of a ribbon.</summary>
    public static T Inside<T>(this Picture frame) where T : UiNode => frame.Transform.Child(0).Object.Get<T>()!;

    /// <summary>The title cloth.</summary>
    public static Picture Ribbon(this UiNode parent, string text, float width = 747f)
    {
        var ribbon = parent.Icon("ribbon", width, "Ribbon");
        ribbon.Size = new Vector2(width, width * 200f / 850f);
        ribbon.Text(text, width * 0.114f, most: width * 0.72f, name: "Title").At(Dock.Center, 0f, width * 0.018f);
        return ribbon;
    }

    /// <summary>Darkens everything behind it, also beside the column of a wide window, and keeps taps from it.</summary>
    public static Picture Dim(this UiNode parent, float alpha = 0.72f) =>
        parent.Child("Dim", new Picture { Colour = Colour.Hex(0x160C3A, alpha), CoversWindow = true, BlocksPointer = true }).Filling();

    /// <summary>Lets it come and go as gently as what lies on it, in real time: the fight behind it may run fast or hardly at all.</summary>
    public static Tween Shade(this UiNode dim, bool isOn)
    {
        Tween.KillAll(dim);
        if (!dim.Object.ActiveInHierarchy) dim.Alpha = 0f; // one that was just leaving comes back from where it is
        dim.Visible = true;
        return Tween.Fade(dim, isOn ? 1f : 0f, 0.2f).InRealTime().WhenDone(() => dim.Visible = isOn);
    }

    /// <summary>Rays of light that turn slowly, behind something precious.</summary>
    public static Picture Rays(this UiNode parent, float size = 3067f, uint colour = Gold)
    {
        var rays = parent.Child("Rays", new Picture { Sprite = "rays", IsGlow = true, Colour = Colour.Hex(colour, 0.42f), Size = new Vector2(size) });
        rays.Object.Add<Turning>();
        return rays;
    }

    public static KitWindow Window(this UiNode parent, string name, string title, float width = 1240f, float height = 1700f)
    {
        var window = parent.Child(name, new KitWindow { CoversWindow = true }).Filling();
        window.DimPicture = window.Dim();
        window.Body = window.Block("panel", width, height, "Body").Fitting();
        window.Body.BlocksPointer = true;
        window.Animator = window.Body.Animated();
        var ribbon = window.Body.Ribbon(title, Math.Min(width * 0.8f, 960f)).At(Dock.Top, 0f, -8f);
        window.Title = ribbon.Inside<Label>();
        window.CloseButton = window.Body.IconButton("Close", "close", look: Look.Alarm, tap: window.Close, size: 130f).At(Dock.TopRight, -34f, -34f);
        window.Visible = false;
        return window;
    }

    /// <summary>Along the lower edge, or as a rail at the left of a wide window. The tapped one shows itself as chosen.</summary>
    /// <param name="rail">The tabs in the order of the rail, where the first one is the nearest to the eye.</param>
    public static KitTabs TabBar(this UiNode parent, int[] rail, params (string Icon, string Text, Action Tap)[] tabs)
    {
        const float pitch = 292f;
        var bar = parent.Child("TabBar", new KitTabs()).Shaped(static n =>
        {
            var room = RoomOf(Ui.Zone.Tabs);
            (n.Position, n.Size) = (room.Center, room.Size);
        });
        var ground = bar.Block("tabbar", 0f, 0f, "Ground").Filling().Shaped(static n =>
        {
            ((Picture)n).Sprite = UiSystem.IsWide ? "panel" : "tabbar";
            // Its other edges lie outside of the window.
            (n.Size, n.Position) = UiSystem.IsWide ? (new Vector2(80f, 160f), new Vector2(-40f, 0f)) : (new Vector2(54f, 62f), new Vector2(0f, -31f));
        });
        ground.BlocksPointer = true;
        for (var i = 0; i < tabs.Length; i++)
        {
            var index = i;
            var (icon, text, tap) = tabs[i];
            var node = bar.Group(text);
            var face = node.Block("", 315f, 374f, "Face");
            face.Animated();
            var tab = node.Object.Add(new KitTab { Face = face, Icon = node.Icon(icon, 139f), Caption = node.Text(text, 43f) });
            node.Shaped(n =>
            {
                var room = RoomOf(Ui.Zone.Tabs).Size;
                if (UiSystem.IsWide) n.At(Dock.Top, 0f, -42f - pitch * (Array.IndexOf(rail, index) + 0.5f)).Sized(room.X, pitch);
                else n.At(Dock.BottomLeft, room.X / tabs.Length * (index + 0.5f), room.Y * 0.5f).Sized(room.X / tabs.Length, room.Y + 40f);
                tab.Stand(UiSystem.IsWide, n.Size.X);
            });
            tab.Clicked += () =>
            {
                if (!tab.IsLocked) bar.Choose(index);
                tap();
            };
            bar.Tabs.Add(tab);
            tab.Show(false);
        }
        return bar;
    }

    /// <param name="columns">In an upright window, or 0 for as many as fit, as in a wide one.</param>
    /// <param name="cell">Size of the entries, if they may stand side by side.</param>
    public static KitList ScrollList(this UiNode parent, string name, float width, float height, int columns = 1, Vector2 cell = default, float spacing = 24f)
    {
        var list = parent.Child(name, new KitList { Size = new Vector2(width, height) });
        list.Object.Add<Mask>();
        var content = list.Child("Content", new UiNode { AnchorMin = new Vector2(0f, 1f), AnchorMax = Vector2.One, Size = Vector2.Zero });
        var layout = content.Object.Add(new LayoutGroup
        {
            CellSize = cell, Spacing = new Vector2(spacing), Padding = new Vector4(0f, spacing, 0f, spacing), FitsContent = true,
            Alignment = new Vector2(0.5f, 1f),
        });
        list.Shaped(n =>
        {
            var isGrid = columns != 1 || n.IsWide && cell != default;
            (layout.Along, layout.Columns) = (isGrid ? LayoutGroup.Direction.Grid : LayoutGroup.Direction.Column, n.IsWide ? 0 : columns);
        });
        list.Scroll = list.Object.Add(new ScrollView { Content = content });
        return list;
    }

    /// <summary>A bar that the player drags.</summary>
    public static Slider DragBar(this UiNode parent, string name, float width = 700f)
    {
        var track = parent.Block("track", width, 69f, name);
        var fill = track.Block("fill-blue", 0f, 0f, "Fill").Filling(9f);
        return track.Object.Add(new Slider { Interactable = true, FillPicture = fill, Handle = track.Icon("knob", 110f, "Handle") });
    }

    public static Toggle Switch(this UiNode parent, string name, bool isOn = false)
    {
        var face = parent.Block("track", 200f, 100f, name);
        face.Icon("knob", 92f, "Off").At(Dock.Left, 52f);
        var on = face.Block("fill-green", 0f, 0f, "On").Filling(10f);
        on.Icon("knob", 92f).At(Dock.Right, -42f);
        var toggle = face.Object.Add(new Toggle { Mark = on });
        toggle.SetWithoutNotify(isOn);
        return toggle;
    }

    public static Dropdown Dropdown(this UiNode parent, string name, float width = 700f)
    {
        var face = parent.Block("inset", width, 110f, name);
        face.Icon("down", 56f).At(Dock.Right, -60f);
        var dropdown = face.Object.Add(new Dropdown { Caption = face.Text("", TextSize.Body, most: width - 170f).At(Dock.Center, -40f) });
        dropdown.BuildList = OpenList;
        return dropdown;
    }

    /// <summary>On a canvas in front of everything, so that no mask or neighbour cuts the open list.</summary>
    private static UiNode OpenList(Dropdown dropdown)
    {
        const float row = 100f;
        var canvas = Screen("Dropdown list", 1000);
        canvas.TapArea("Outside", dropdown.Close);
        var size = dropdown.Node.CanvasRect.Size;
        var height = Math.Min(dropdown.Options.Count * row + 40f, 1100f);
        var back = canvas.Block("panel", size.X, height, "List");
        var half = UiSystem.CanvasSize.Y * 0.5f - height * 0.5f - 40f;
        back.Position = dropdown.Node.CanvasPosition with { Y = Math.Clamp(dropdown.Node.CanvasPosition.Y - (height + size.Y) * 0.5f, -half, half) };
        var list = back.ScrollList("Options", size.X - 40f, height - 40f, spacing: 0f);
        for (var i = 0; i < dropdown.Options.Count; i++)
        {
            var index = i;
            var option = list.Content.Block(i == dropdown.Value ? "fill-blue" : "", size.X - 40f, row, dropdown.Options[i]);
            option.Text(dropdown.Options[i], TextSize.Body, most: size.X - 90f);
            option.Object.Add<Button>().Clicked += () => dropdown.Choose(index);
            if (i == dropdown.Value) list.Scroll.Show(option);
        }
        return canvas;
    }

    public static TextField Field(this UiNode parent, string name, string placeholder = "", float width = 700f)
    {
        var face = parent.Block("inset", width, 110f, name);
        return face.Object.Add(new TextField { Placeholder = placeholder, Label = face.Text("", TextSize.Body, most: width - 60f) });
    }

    /// <summary>Places the children of a node one beside the other or one below the other.</summary>
    public static T Row<T>(this T node, float spacing = 24f, bool fits = false) where T : UiNode => node.Arranged(LayoutGroup.Direction.Row, spacing, fits);
    public static T Column<T>(this T node, float spacing = 24f, bool fits = false) where T : UiNode =>
        node.Arranged(LayoutGroup.Direction.Column, spacing, fits);

    private static T Arranged<T>(this T node, LayoutGroup.Direction along, float spacing, bool fits) where T : UiNode
    {
        node.Object.Add(new LayoutGroup { Along = along, Spacing = new Vector2(spacing), FitsContent = fits });
        return node;
    }
}
