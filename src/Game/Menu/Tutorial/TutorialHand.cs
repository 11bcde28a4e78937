namespace Korvane.Game.Menu;

/// <summary>A glove that taps on a control or a thing in the world. It follows it, and is away while something lies over it.</summary>
public class TutorialHand : Component
{
    /// <summary>Seconds between two taps of the glove, and degrees that it leans.</summary>
    private const float Beat = 1f, Lean = 32f;
    private const float Reach = 280f, Lift = 52f;

    /// <summary>The glove beside its finger tip, and a thing so high that its middle has texts.</summary>
    private const float Width = 250f, Tall = 250f;

    /// <summary>Its middle is the point shown.</summary>
    public required UiNode hand;

    /// <summary>Its pivot is the finger tip.</summary>
    public required Picture glove;

    /// <summary>A ring of light that spreads from each tap.</summary>
    public required Picture cover;

    private Func<Transform?>? _target;
    private bool _comesFromAbove;
    private float _beat;

    public bool IsPointing => _target is not null;

    /// <summary>The player sees the glove, and what it points at can be tapped.</summary>
    public bool IsSeen { get; private set; }

    /// <param name="fromAbove">What stands below the thing can be read meanwhile.</param>
    public void PointAt(Func<Transform?> target, bool fromAbove = false) => (_target, _comesFromAbove) = (target, fromAbove);

    public void Hide()
    {
        _target = null;
        IsSeen = false;
    }

    protected override void OnCreate() => hand.Visible = false;

    protected override void LateUpdate()
    {
        var point = _target is null ? null : FindPoint(_target());
        IsSeen = point is not null;
        if (point is { } at)
        {
            if (!hand.Visible) (_beat, hand.Alpha, hand.Visible) = (0f, 0f, true);
            hand.Position = at;
        }
        else if (!hand.Visible) return;
        hand.Alpha = Geometry.MoveTowards(hand.Alpha, IsSeen ? 1f : 0f, Time.RealDelta / 0.15f);
        hand.Visible = hand.Alpha > 0f;
        _beat = (_beat + Time.RealDelta / Beat) % 1f;
        Pose();
    }

    private void Pose()
    {
        // From the side with more room.
        var isRight = hand.Position.X < (UiSystem.IsWide ? UiSystem.FullSize.X * 0.5f - Width : 260f);
        var isAbove = ComesFromAbove(hand.Position.Y);
        var turn = isAbove ? 180f - Lean : Lean;
        if (!isRight) turn = -turn;
        var away = new Vector2(MathF.Sin(turn * Geometry.ToRadians), -MathF.Cos(turn * Geometry.ToRadians));
        // Down quickly at the beginning of the beat, then slowly up again.
        var height = _beat < 0.16f ? 1f - Eases.At(Ease.InQuad, _beat / 0.16f) : Eases.At(Ease.InOutSine, Math.Clamp((_beat - 0.3f) / 0.6f, 0f, 1f));
        var size = 0.92f + 0.08f * height;
        glove.Motion = new UiMotion(away * (Lift * height), new Vector2(isRight != isAbove ? size : -size, size), turn, 1f);
        var spread = Math.Clamp((_beat - 0.14f) / 0.6f, 0f, 1f);
        cover.Motion = UiMotion.Sized(0.25f + Eases.At(Ease.OutQuad, spread), spread > 0f ? 1f - spread : 0f);
    }

    /// <summary>Where there is no room below.</summary>
    private bool ComesFromAbove(float y) => _comesFromAbove || y - Reach < UiSystem.CanvasSize.Y * -0.5f;

    private Vector2? FindPoint(Transform? target)
    {
        if (target is not { Object: { IsDestroyed: false, ActiveInHierarchy: true } thing }) return null;
        if (thing.Get<UiNode>() is not { } node)
            return UiSystem.WorldToCanvas(target.Position) is { } seen && IsInWindow(seen) && UiSystem.HitTest(seen) is null ? seen : null;
        // At its nearer side, so that the glove covers little of it.
        var rect = node.CanvasRect;
        var point = rect.Center;
        // The price of a lying card is at its right end.
        if (UiSystem.IsWide && rect.Size.X > 4f * rect.Size.Y) point.X += rect.Size.X * 0.36f;
        var away = rect.Size.Y > Tall ? rect.Size.Y * 0.5f - 40f : Math.Min(rect.Size.Y * 0.25f, 90f);
        point.Y += away * (ComesFromAbove(point.Y) ? 1f : -1f);
        return IsInWindow(point) && UiSystem.HitTest(point) is { } hit && !IsCovered(node, hit) ? point : null;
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
