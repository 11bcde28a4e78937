namespace Korvane.Game.Ui;

/// <summary>An icon at the left end of a dark pill, with a number that pops when it grows.</summary>
public class KitCounter : UiNode
{
    public Picture Icon { get; internal set; } = null!;
    public Label Label { get; internal set; } = null!;

    /// <summary>Knows "pop".</summary>
    public Animator Animator { get; internal set; } = null!;
    public string Text
    {
        get => Label.Text;
        set => Label.Text = value;
    }
}

/// <summary>A bar with text in its middle. Its value is that of a slider.</summary>
public class KitBar : Slider
{
    public Label Label { get; internal set; } = null!;
    public string Text
    {
        get => Label.Text;
        set => Label.Text = value;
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

/// <summary>A large card of an offer or a collection. The whole of it is the button.</summary>
public class KitCard : KitButton
{
    private int _rarity;
    public Label RarityText { get; internal set; } = null!;
    public Label NameText { get; internal set; } = null!;
    public Label Description { get; internal set; } = null!;
    public Picture Medal { get; internal set; } = null!;
    public KitStars Stars { get; internal set; } = null!;
    public Picture Glow { get; internal set; } = null!;

    /// <summary>From common (0) to mythical (5): the colours and the word.</summary>
    public int Rarity
    {
        get => _rarity;
        set => _rarity = value;
    }
}

/// <summary>A framed page over a dimmed screen, with a ribbon and a closing button. It starts closed.</summary>
public class KitWindow : UiNode
{
    /// <summary>Put the content here.</summary>
    public Picture Body { get; internal set; } = null!;
    public Label Title { get; internal set; } = null!;
    public KitButton CloseButton { get; internal set; } = null!;
    public Animator Animator { get; internal set; } = null!;
    public bool IsOpen { get; private set; }
    public event Action? Closed;

    public void Open()
    {
        IsOpen = true;
        Visible = true;
    }

    public void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        Visible = false;
        Closed?.Invoke();
    }
}

/// <summary>The bar of the main menu. The chosen tab is gold and rises above it.</summary>
public class KitTabs : UiNode
{
    public List<KitButton> Tabs { get; } = [];
    public void Choose(int index) { }
}

/// <summary>A column, or with columns a grid, that scrolls.</summary>
public class KitList : UiNode
{
    public ScrollView Scroll { get; internal set; } = null!;

    /// <summary>Put the entries here; they are laid out in their order.</summary>
    public UiNode Content => Scroll.Content;
}

public static partial class Kit
{
    /// <summary>Plays the ready clips of a panel on a node: "come", "go", "pop", "shake" and the others of <see cref="UiMotions.Panel"/>.</summary>
    public static Animator Animated(this UiNode node, bool startsHidden = false) =>
        node.Object.Add(new Animator { Motions = UiMotions.Panel(startsHidden), UsesRealTime = true });

    public static KitCounter Counter(this UiNode parent, string name, string icon, string text = "0", float width = 300f) => parent.Child(name, new KitCounter());
    public static KitBar Bar(this UiNode parent, string name, string colour = "gold", float width = 933f, float height = 69f) =>
        parent.Block("track", width, height, name).Object.Add(new KitBar());
    public static KitStars Stars(this UiNode parent, int earned, int most = 3, float size = 85f) => parent.Child("Stars", new KitStars());

    /// <summary>A round, framed icon.</summary>
    public static Picture Medal(this UiNode parent, string icon, float size = 309f) => parent.Icon("medal", size, "Medal");

    public static Picture Ribbon(this UiNode parent, string text, float width = 747f) => parent.Icon("ribbon", width, "Ribbon");

    public static KitCard Card(this UiNode parent, string name, Action? tap = null)
    {
        var face = parent.Block("card-rare", 435f, 880f, name);
        return face.Object.Add(new KitCard { Face = face });
    }

    /// <summary>Darkens everything behind it, also beside the column of a wide window, and keeps taps from it.</summary>
    public static Picture Dim(this UiNode parent, float alpha = 0.72f) =>
        parent.Child("Dim", new Picture { Colour = Colour.Hex(0x160C3A, alpha), CoversWindow = true, BlocksPointer = true }).Filling();

    public static KitWindow Window(this UiNode parent, string name, string title, float width = 1240f, float height = 1700f) => parent.Child(name, new KitWindow());
    public static KitTabs TabBar(this UiNode parent, params (string Icon, string Text, Action Tap)[] tabs) => parent.Child("TabBar", new KitTabs());
    public static KitList ScrollList(this UiNode parent, string name, float width, float height, int columns = 1, Vector2 cell = default, float spacing = 24f) =>
        parent.Child(name, new KitList());

    /// <summary>A bar that the player drags.</summary>
    public static Slider DragBar(this UiNode parent, string name, float width = 700f) => parent.Group(name).Object.Add(new Slider { Interactable = true });
    public static Toggle Switch(this UiNode parent, string name, bool isOn = false) => parent.Group(name).Object.Add(new Toggle());
    public static Dropdown Dropdown(this UiNode parent, string name, float width = 700f) => parent.Group(name).Object.Add(new Dropdown());
    public static TextField Field(this UiNode parent, string name, string placeholder = "", float width = 700f) => parent.Group(name).Object.Add(new TextField());

    /// <summary>Places the children of a node one beside the other or one below the other.</summary>
    public static T Row<T>(this T node, float spacing = 24f, bool fits = false) where T : UiNode
    {
        node.Object.Add(new LayoutGroup { Along = LayoutGroup.Direction.Row, Spacing = new Vector2(spacing), FitsContent = fits });
        return node;
    }

    public static T Column<T>(this T node, float spacing = 24f, bool fits = false) where T : UiNode
    {
        node.Object.Add(new LayoutGroup { Along = LayoutGroup.Direction.Column, Spacing = new Vector2(spacing), FitsContent = fits });
        return node;
    }
}
