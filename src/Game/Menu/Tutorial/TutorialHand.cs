namespace Korvane.Game.Menu;

/// <summary>
/// A glove that taps on a control or a thing in the world. It comes from the side where it hides the least, follows what it shows, and is
/// away while something lies over it.
/// </summary>
public class TutorialHand : Component
{
    /// <summary>Seconds between two taps of the glove, and degrees that it leans.</summary>
    private const float Beat = 1f, Upright = 6f, Lean = 32f, FarLean = 76f;
    private const float Lift = 52f;

    /// <summary>Where the finger may lie: so far inside a control, and there at its lower edge first.</summary>
    private const float Inside = 45f;
    private static readonly Vector2[] Spots =
    [
        new(0.5f, 0f), new(0.5f), new(0.5f, 1f), new(0.8f, 0.5f), new(0.2f, 0.5f), new(1f, 0.5f), new(0f, 0.5f),
        new(1f, 0f), new(0f), new(1f), new(0f, 1f),
    ];

    /// <summary>From below first, as a hand does.</summary>
    private static readonly float[] Turns =
        [-Lean, Lean, -Upright, Upright, -FarLean, FarLean, Lean - 180f, 180f - Lean, Upright - 180f, 180f - Upright];

    /// <summary>Its middle is the point shown.</summary>
    public required UiNode hand;

    /// <summary>Its pivot is the finger tip.</summary>
    public required Picture glove;

    /// <summary>A ring of light that spreads from each tap.</summary>
    public required Picture cover;

    private readonly List<UiRect> _signs = [];
    private Func<Transform?>? _target;
    private SceneObject? _shown;
    private UiRect _place;
    private Vector2 _point;
    private float _beat, _turn;
    private int _spot = -1;
    private bool _looksAgain;

    public bool IsPointing => _target is not null;

    /// <summary>The player sees the glove, and what it points at can be tapped.</summary>
    public bool IsSeen { get; private set; }

    public void PointAt(Func<Transform?> target) => (_target, _spot) = (target, -1);

    public void Hide()
    {
        _target = null;
        IsSeen = false;
    }

    protected override void OnCreate() => hand.Visible = false;

    protected override void LateUpdate()
    {
        IsSeen = false;
        if (_target?.Invoke() is { Object: { IsDestroyed: false, ActiveInHierarchy: true } thing } && Find(thing))
        {
            (IsSeen, _shown) = (true, thing);
            if (!hand.Visible) (_beat, hand.Alpha, hand.Visible) = (0f, 0f, true);
            hand.Position = _point;
        }
        else if (!hand.Visible) return;
        // It leaves slowly, but never stays on the next page.
        hand.Alpha = _shown.Live() is { ActiveInHierarchy: true } ? Geometry.MoveTowards(hand.Alpha, IsSeen ? 1f : 0f, Time.RealDelta / 0.15f) : 0f;
        hand.Visible = hand.Alpha > 0f;
        _beat += Time.RealDelta / Beat;
        if (_beat >= 1f) (_beat, _looksAgain) = (_beat % 1f, true); // what lies around may have changed
        Pose();
    }

    private void Pose()
    {
        // Down quickly at the beginning of the beat, then slowly up again.
        var height = _beat < 0.16f ? 1f - Eases.At(Ease.InQuad, _beat / 0.16f) : Eases.At(Ease.InOutSine, Math.Clamp((_beat - 0.3f) / 0.6f, 0f, 1f));
        var size = 0.92f + 0.08f * height;
        glove.Motion = new UiMotion(Away(_turn) * (Lift * height), new Vector2(Side(_turn) * size, size), _turn, 1f);
        var spread = Math.Clamp((_beat - 0.14f) / 0.6f, 0f, 1f);
        cover.Motion = UiMotion.Sized(0.25f + Eases.At(Ease.OutQuad, spread), spread > 0f ? 1f - spread : 0f);
    }

    /// <summary>From the finger tip to the wrist.</summary>
    private static Vector2 Away(float turn) => new(MathF.Sin(turn * Geometry.ToRadians), -MathF.Cos(turn * Geometry.ToRadians));

    /// <summary>The thumb is always above.</summary>
    private static float Side(float turn) => Away(turn) is var away && away.X * away.Y < 0f ? 1f : -1f;

    /// <summary>Keeps its place as long as that can be tapped, and else looks for the best one.</summary>
    private bool Find(SceneObject thing)
    {
        var node = thing.Get<UiNode>();
        UiRect place;
        if (node is null)
        {
            if (UiSystem.WorldToCanvas(thing.Transform.Position) is not { } seen || !IsInWindow(seen) || UiSystem.HitTest(seen) is not null) return false;
            place = new UiRect(seen, seen);
        }
        else place = node.Clip is { } clip ? node.CanvasRect.Cut(clip) : node.CanvasRect;
        if (_spot < 0 || _looksAgain || place != _place || !CanTap(node, _point)) Choose(node, place);
        return _spot >= 0;
    }

    private void Choose(UiNode? node, in UiRect place)
    {
        ReadSigns(new UiRect(place.Min - new Vector2(glove.Size.Y + Lift), place.Max + new Vector2(glove.Size.Y + Lift)));
        var edge = Vector2.Min(place.Size * 0.25f, new Vector2(Inside));
        var (least, best) = (float.MaxValue, -1);
        var (spot, turn) = (_spot, _turn);
        for (var i = 0; i < Spots.Length; i++)
        {
            var point = place.Min + edge + (place.Size - 2f * edge) * Spots[i];
            if (!CanTap(node, point)) continue;
            foreach (var next in Turns)
            {
                // The first of equal ones, but it does not leave its place for little.
                var hidden = Hidden(point, next) - (i == spot && next == turn ? 2.5f : 0f);
                if (hidden < least) (least, best, _point, _turn) = (hidden, i, point, next);
            }
        }
        (_spot, _place, _looksAgain) = (best, place, false);
    }

    private static bool CanTap(UiNode? node, Vector2 point) =>
        node is null || IsInWindow(point) && UiSystem.HitTest(point) is { } hit && !IsCovered(node, hit);

    /// <summary>The words and icons in an area, but for what lies behind a cover of the whole window.</summary>
    private void ReadSigns(in UiRect area)
    {
        _signs.Clear();
        var drawn = UiSystem.Drawn;
        for (var i = drawn.Count - 1; i >= 0; i--)
        {
            var node = drawn[i];
            if (node.CanvasAlpha < 0.3f) continue;
            if (node is Label { Characters.IsEmpty: false } label)
            {
                var half = label.Layout(label.LocalRect.Size).Size * 0.5f;
                var middle = label.LocalRect.Center + new Vector2(label.TextOffset, 0f);
                Add(label, new UiRect(Vector2.Transform(middle - half, label.ToCanvas), Vector2.Transform(middle + half, label.ToCanvas)), area);
            }
            else if (node is Picture { KeepsShape: true, Sprite.Length: > 0 } icon && icon != glove) Add(icon, icon.CanvasRect, area);
            else if (node.BlocksPointer && node.CanvasRect.Size is var size && size.X >= UiSystem.FullSize.X - 1f && size.Y >= UiSystem.FullSize.Y - 1f) break;
        }
    }

    private void Add(UiNode node, in UiRect sign, in UiRect area)
    {
        var seen = sign.Cut(node.Clip ?? area);
        if (seen.Overlaps(area)) _signs.Add(seen);
    }

    /// <summary>How much of the glove would lie over them or outside the window.</summary>
    private int Hidden(Vector2 point, float turn)
    {
        var (hidden, away) = (0, Away(turn));
        var across = new Vector2(-away.Y, away.X) * Side(turn);
        for (var down = 25f; down < glove.Size.Y + Lift; down += 40f)
            for (var right = 0.1f; right < 1f; right += 0.2f)
            {
                var at = point + away * down + across * (glove.Size.X * (right - glove.Pivot.X));
                if (!IsInWindow(at) || IsSign(at)) hidden++;
            }
        return hidden;
    }

    private bool IsSign(Vector2 at)
    {
        foreach (var sign in _signs)
            if (sign.Contains(at)) return true;
        return false;
    }

    private static bool IsInWindow(Vector2 point) => Math.Abs(point.X) < UiSystem.FullSize.X * 0.5f && Math.Abs(point.Y) < UiSystem.FullSize.Y * 0.5f;

    /// <summary>Something that is not a part of the node takes the tap in front of it.</summary>
    private static bool IsCovered(UiNode node, UiNode hit)
    {
        for (var at = hit.Transform; at is not null; at = at.Parent)
            if (at == node.Transform) return false;
        var drawn = UiSystem.Drawn;
        for (var i = drawn.Count - 1; i >= 0; i--)
        {
            if (drawn[i] == hit) return true;
            if (drawn[i] == node) return false;
        }
        return true;
    }
}
