namespace Korvane.Game.Ui;

/// <summary>Every button of the game. It shows its own state: hovered, pressed, disabled, locked, too dear, chosen.</summary>
public class KitButton : Button
{
    private static readonly string[] Faces = ["button-green", "button-gold", "button-blue", "button-red", "button-purple", "button-off"];
    private static readonly string[] PressedFaces = [.. Faces.Select(f => f + "-down")];
    private float _down;

    // x, y and text size without a lock or a price
    private Vector3? _captionPlace;
    private float _paintedWidth;
    private bool _wasUsable = true, _isLocked, _isChosen, _canPay = true;
    private Picture? _dot, _lock;
    private UiNode? _price;
    private Label? _priceText;
    private Picture? _priceIcon;
    private Look _look;

    public required Picture Face { get; init; }
    public Label? Caption { get; set; }
    public Picture? Icon { get; set; }

    public string Text
    {
        get => Caption?.Text ?? "";
        set
        {
            if (Caption is null) return;
            Caption.Text = value;
            Repaint();
        }
    }

    public Look Look
    {
        get => _look;
        set { _look = value; Repaint(); }
    }

    /// <summary>Shows a lock. The button still takes taps, so that one can say what opens it.</summary>
    public bool IsLocked
    {
        get => _isLocked;
        set
        {
            if (_isLocked == value) return;
            _isLocked = value;
            if (value) _lock ??= Face.Icon("lock", Math.Min(Face.Size.Y * 0.5f, 92f), "Lock");
            _lock?.Visible = value;
            Icon?.Visible = !value;
            Repaint();
        }
    }

    /// <summary>Gold, whatever its look.</summary>
    public bool IsChosen
    {
        get => _isChosen;
        set { _isChosen = value; Repaint(); }
    }

    /// <summary>The red dot that says that something waits here.</summary>
    public bool HasDot
    {
        get => _dot?.Visible ?? false;
        set
        {
            if (value) _dot ??= Face.Icon("dot", 56f, "Dot").At(Dock.TopRight, -12f, -12f);
            _dot?.Visible = value;
        }
    }

    /// <summary>A price below the caption, red on a quiet face when it cannot be paid.</summary>
    public void ShowPrice(string icon, string text, bool canPay)
    {
        if (_price is null)
        {
            _price = Face.Group("Price", 0f, 70f).Row(8f, fits: true);
            _priceIcon = _price.Icon(icon, 62f);
            _priceText = _price.Text(text, TextSize.Body);
            _priceText.FitsNode = true;
        }
        _price.Visible = true;
        _priceIcon!.Visible = icon.Length > 0;
        _priceIcon.Sprite = icon;
        _priceText!.Text = text;
        _priceText.Colour = canPay ? Kit.White : Kit.Red;
        _canPay = canPay;
        Repaint();
    }

    public void HidePrice()
    {
        _price?.Visible = false;
        _canPay = true;
        Repaint();
    }

    protected override void OnEnable()
    {
        _down = 0f;
        Node.Press = UiMotion.None;
        Repaint();
    }

    /// <summary>Its size while the pointer is over it.</summary>
    protected virtual float HoverSize => 1f;
    protected override void OnHover(bool isOver) { }

    protected override void Update()
    {
        var rest = HoverSize > 1f && IsHovered && IsUsable ? UiMotion.Sized(HoverSize) : UiMotion.None;
        if (_wasUsable != Interactable || _paintedWidth != Face.Size.X) Repaint();
        var target = IsHeld && IsUsable ? 1f : 0f;
        // Down in 0.06 s, back up in 0.16 s with a small overshoot.
        if (_down != target || target == 0f && Node.Press != rest)
        {
            _down = Geometry.MoveTowards(_down, target, Time.RealDelta / (target > 0f ? 0.06f : 0.16f));
            var depth = target > 0f ? _down : _down - 0.35f * MathF.Sin((1f - _down) * MathF.PI) * (1f - _down);
            Node.Press = _down == 0f ? rest : new UiMotion(new Vector2(0f, -8f * depth), new Vector2(1f - 0.06f * depth), 0f, 1f);
            Face.Sprite = FaceSprite(_down > 0.5f);
        }
        Face.Shine = IsHovered && IsUsable && !IsHeld ? 0.08f : 0f;
    }

    protected virtual string FaceSprite(bool isDown)
    {
        var face = !Interactable ? Faces.Length - 1 : (int)(_isChosen ? Look.Reward : _isLocked || !_canPay ? Look.Quiet : _look);
        return (isDown ? PressedFaces : Faces)[face];
    }

    private void Repaint()
    {
        if (Object is null) return;
        _wasUsable = Interactable;
        _paintedWidth = Face.Size.X;
        Face.Sprite = FaceSprite(_down > 0.5f);
        Icon?.Alpha = Interactable ? 1f : 0.6f;
        if (Caption is not null)
        {
            Caption.Alpha = Interactable ? 1f : 0.6f;
            Caption.Colour = _isLocked ? Kit.Soft : Kit.White;
            _captionPlace ??= new Vector3(Caption.Position, Caption.TextSize);
        }
        // The lock takes the place of the icon, or stands before the caption; the price lies below it.
        var hasText = Caption is { Text.Length: > 0 };
        var hasPrice = _price is { Visible: true };
        _lock?.At(Icon is not null || !hasText ? Dock.Center : Dock.Left, Icon is not null || !hasText ? 0f : 74f, 8f);
        if (Icon is not null && _lock is not null) _lock.At(Icon.Anchor, Icon.Position.X, Icon.Position.Y);
        _price?.At(Dock.Center, 0f, hasText ? -31f : 9f);
        if (Caption is null || Caption.Anchor != Dock.Center) return;
        var place = _captionPlace.GetValueOrDefault();
        Caption.Position = new Vector2(place.X + (_isLocked && Icon is null ? 44f : 0f), place.Y + (hasPrice ? 30f : 0f));
        Caption.TextSize = place.Z * (hasPrice ? 0.82f : 1f);
        Caption.Size = Caption.Size with { X = Face.Size.X - (Icon is not null || _isLocked ? 170f : 50f) };
    }
}

public static partial class Kit
{
    /// <summary>Any button of the kit was tapped.</summary>
    public static event Action? Tapped;

    private static KitButton Button(UiNode parent, string name, float width, float height, Look look, Action? tap)
    {
        var face = parent.Block("button-purple", width, height, name);
        var button = face.Object.Add(new KitButton { Face = face, Look = look });
        if (tap is not null) button.Clicked += tap;
        button.Clicked += static () => Tapped?.Invoke();
        return button;
    }

    /// <summary>The big one: 533 x 181 unless sized otherwise.</summary>
    public static KitButton MainButton(this UiNode parent, string name, string text, Look look, Action? tap = null, string? icon = null,
        float width = 533f, float height = 181f)
    {
        var button = Button(parent, name, width, height, look, tap);
        var room = icon is null ? width - 50f : width - 170f;
        button.Caption = button.Face.Text(text, Math.Min(TextSize.Heading, height * 0.44f), most: room).At(Dock.Center, icon is null ? 0f : 52f, 8f);
        if (icon is not null) button.Icon = button.Face.Icon(icon, height * 0.56f).At(Dock.Left, 92f, 8f);
        return button;
    }

    /// <summary>A square with an icon and a label across its lower edge.</summary>
    public static KitButton IconButton(this UiNode parent, string name, string icon, string? label = null, Look look = Look.Quiet,
        Action? tap = null, float size = 181f)
    {
        var button = Button(parent, name, size, size, look, tap);
        button.Icon = button.Face.Icon(icon, size * 0.62f).At(Dock.Center, 0f, 8f);
        if (label is not null) button.Caption = button.Face.Text(label, TextSize.Small, most: size * 1.5f, name: "Label").At(Dock.Bottom, 0f, 6f);
        return button;
    }

    /// <summary>A main button that repeats while it is held.</summary>
    public static HoldButton HoldButton(this UiNode parent, string name, string text, Look look, Action? tap = null, float width = 533f, float height = 181f)
    {
        var face = parent.Block("button-purple", width, height, name);
        var button = face.Object.Add(new HoldButton
        {
            Face = face, Look = look, Caption = face.Text(text, Math.Min(TextSize.Heading, height * 0.44f), most: width - 50f).At(Dock.Center, 0f, 8f),
        });
        if (tap is not null) button.Clicked += tap;
        return button;
    }

    /// <summary>An area that can be tapped and shows nothing of its own.</summary>
    public static Button TapArea(this UiNode parent, string name, Action tap)
    {
        var button = parent.Group(name).Filling().Object.Add<Button>();
        button.Clicked += tap;
        return button;
    }
}
