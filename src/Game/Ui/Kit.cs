namespace Korvane.Game.Ui;

/// <summary>
/// What a button or a panel says by its colour: green goes on, gold rewards, blue is one choice of several, red warns, violet is the quiet
/// one.
/// </summary>
public enum Look { Go, Reward, Neutral, Alarm, Quiet }

/// <summary>Anchors by name. A positive x is to the right and a positive y up, wherever the anchor is.</summary>
public static class Dock
{
    public static Vector2 Center => new(0.5f, 0.5f);
    public static Vector2 Top => new(0.5f, 1f);
    public static Vector2 Bottom => new(0.5f, 0f);
    public static Vector2 Left => new(0f, 0.5f);
    public static Vector2 Right => new(1f, 0.5f);
    public static Vector2 TopLeft => new(0f, 1f);
    public static Vector2 TopRight => new(1f, 1f);
    public static Vector2 BottomLeft => new(0f, 0f);
    public static Vector2 BottomRight => new(1f, 0f);
}

/// <summary>Heights of the letters in canvas units. There are no others.</summary>
public static class TextSize
{
    public const float Small = 38f, Body = 48f, Name = 64f, Heading = 72f, Title = 117f, Call = 139f;
}

/// <summary>
/// The bricks that every screen is built of. Each adds itself to the node it is called on and returns what one sets later;
/// <see cref="At{T}"/> places it. Sizes are canvas units, 1440 across. Sprites of enum values bear the value's name ("Coins", "critchance").
/// <code>
/// var canvas = Kit.Canvas("Shop", order: 10);
/// var window = canvas.Window("Shop", "SHOP", 1240, 1600);
/// window.Body.Text("Fresh offers every day").At(Dock.Top, 0, -80);
/// var buy = window.Body.MainButton("Buy", "BUY", Look.Go, Buy).At(Dock.Bottom, 0, 160);
/// buy.ShowPrice("Gem", "200", canPay: gems >= 200);
/// window.Open();
/// </code>
/// </summary>
public static partial class Kit
{
    public const uint Outline = 0x1E1440, Panel = 0x3B2A86, Soft = 0xCFC4FF, Locked = 0xA697E0, White = 0xFFFFFF;
    public const uint Gold = 0xFFC928, Green = 0x8CF06B, Blue = 0x7FD0FF, Red = 0xFF6B75, Violet = 0xE7A6FF;

    /// <summary>Light colour of a rarity, from common (0) to mythical (5), for its name and its glow.</summary>
    public static Colour RarityColour(int rarity) => rarity switch { 0 => 0xC9D4FF, 1 => 0x9BF08A, 2 => 0x9BDCFF, 3 => 0xEBB8FF, 4 => 0xFFE78A, _ => 0xFF9BB8 };

    /// <summary>The ground of a card of that rarity, on which white texts can be read.</summary>
    public static Colour CardGround(int rarity) =>
        rarity switch { 0 => 0x6F7BC9, 1 => 0x2C9C48, 2 => 0x2A6BE8, 3 => 0x8A3DF0, 4 => 0xF08A1A, _ => 0xD9225A };

    /// <summary>The root of something that is built for an upright window. A wide one shows it as a column in its middle; see <see cref="Screen"/>.</summary>
    public static Canvas Canvas(string name, int order = 0) => new SceneObject(name).Add(new Canvas { Order = order, IsColumn = true });

    public static T At<T>(this T thing, Vector2 anchor, float x = 0f, float y = 0f) where T : Component
    {
        var node = NodeOf(thing);
        node.Anchor = anchor;
        node.Position = new Vector2(x, y);
        return thing;
    }

    public static T Sized<T>(this T thing, float width, float height) where T : Component
    {
        NodeOf(thing).Size = new Vector2(width, height);
        return thing;
    }

    /// <summary>Fills its parent.</summary>
    public static T Filling<T>(this T thing, float margin = 0f) where T : Component
    {
        NodeOf(thing).Stretch(margin);
        return thing;
    }

    /// <summary>Fills its parent but for a head and a foot.</summary>
    public static T Between<T>(this T thing, float head, float foot) where T : Component
    {
        var node = NodeOf(thing.Filling());
        (node.Position, node.Size) = (new Vector2(0f, (foot - head) * 0.5f), new Vector2(0f, -head - foot));
        return thing;
    }

    internal static UiNode NodeOf(Component thing) => thing as UiNode ?? thing.Get<UiNode>()!;

    /// <summary>Holds others together and shows nothing.</summary>
    public static UiNode Group(this UiNode parent, string name, float width = 100f, float height = 100f) =>
        parent.Child(name, new UiNode { Size = new Vector2(width, height) });

    /// <summary>A line, or with a width a wrapped paragraph. Long lines shrink to the width of their place when <paramref name="most"/> is given.</summary>
    public static Label Text(this UiNode parent, string text, float size = TextSize.Body, uint colour = White, float wrapAt = 0f,
        float most = 0f, string name = "Text") =>
        parent.Child(name, new Label
        {
            Text = text, TextSize = size, Colour = colour, Wraps = wrapAt > 0f,
            Size = new Vector2(wrapAt > 0f ? wrapAt : most > 0f ? most : 1300f, size * 1.25f),
        });

    /// <summary>The least readable letters are so large that the name on a card may take two lines.</summary>
    public static bool HasLargeLetters => UiSystem.LeastText > 40f;

    /// <summary>An icon or any other sprite, kept in proportion.</summary>
    public static Picture Icon(this UiNode parent, string sprite, float size, string name = "Icon") =>
        parent.Child(name, new Picture { Sprite = sprite, Size = new Vector2(size), KeepsShape = true });

    /// <summary>A sprite stretched to a size: "panel", "pill", "inset", "white" and the others of the kit.</summary>
    public static Picture Block(this UiNode parent, string sprite, float width, float height, string name = "Block") =>
        parent.Child(name, new Picture { Sprite = sprite, Size = new Vector2(width, height) });
}
