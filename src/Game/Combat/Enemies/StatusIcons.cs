namespace Korvane.Game.Combat;

/// <summary>Signs over the enemies that burn, freeze or are stunned, with a number when burns stack. Sits on a node that fills a canvas.</summary>
public class StatusIcons : Component
{
    private const int Most = 36;
    private const float Size = 54f;

    private sealed class Sign(Picture picture, Label count, WorldAnchor anchor)
    {
        public readonly Picture Picture = picture;
        public readonly Label Count = count;
        public readonly WorldAnchor Anchor = anchor;
        public EnemyEffectHolder? Owner;
        public EffectType Type;
    }

    private static StatusIcons? _instance;
    private readonly List<Sign> _signs = [];

    public static StatusIcons? Instance => Scene.Cached(ref _instance);

    /// <summary>A count of 0 takes the sign away. In a crowd the last ones go without.</summary>
    public void Show(EnemyEffectHolder owner, EffectType type, int count, float height)
    {
        var sign = _signs.Find(s => s.Owner == owner && s.Type == type);
        if (count == 0)
        {
            if (sign is null) return;
            sign.Owner = null;
            sign.Picture.Visible = false;
            return;
        }
        sign ??= _signs.Find(static s => s.Owner is null) ?? Add();
        if (sign is null) return;
        (sign.Owner, sign.Type) = (owner, type);
        sign.Picture.Sprite = type.ToString();
        sign.Picture.Visible = true;
        sign.Count.Text = count > 1 ? count.ToUnitString() : "";
        sign.Anchor.Target = owner.Transform;
        sign.Anchor.Offset = Vector3.UnitY * height;
        sign.Anchor.CanvasOffset = new Vector2(((int)type - 2) * Size * 0.9f, 0f);
    }

    private Sign? Add()
    {
        if (_signs.Count == Most || Get<UiNode>() is not { } node) return null;
        var picture = node.Icon("fire", Size, "Sign");
        var sign = new Sign(picture, picture.Text("", TextSize.Small).At(Dock.BottomRight), picture.Object.Add(new WorldAnchor()));
        _signs.Add(sign);
        return sign;
    }
}
