using System.Numerics;

namespace Korvane.Engine;

/// <summary>Moves its content behind its own frame by dragging, the wheel and the swing that a drag leaves.</summary>
public class ScrollView : Control
{
    private const float Slowing = 3.5f, SpringBack = 14f;

    // How far the content was moved left and up from its beginning
    private Vector2 _at, _range;
    private Vector2? _wanted;
    private UiNode? _toShow;
    private Vector2 _dragged;
    private bool _isHeld;

    public required UiNode Content { get; init; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Canvas units for one step of the wheel.</summary>
    public float WheelStep { get; set; } = 160f;

    /// <summary>Canvas units a second, of the swing after a drag.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>(0, 1) shows the upper left end of the content, (1, 0) the lower right one.</summary>
    public Vector2 Normalized
    {
        get => _wanted ?? new Vector2(_range.X > 0f ? _at.X / _range.X : 0f, _range.Y > 0f ? 1f - _at.Y / _range.Y : 1f);
        set
        {
            // The size of the content may not be known before the next layout.
            _wanted = value;
            Velocity = Vector2.Zero;
        }
    }

    public float NormalizedY { get => Normalized.Y; set => Normalized = Normalized with { Y = value }; }
    public bool CanScroll => _range != Vector2.Zero;

    /// <summary>Scrolls so that a node inside the content lies as near to the middle as it can.</summary>
    public void Show(UiNode node) => _toShow = node;

    protected internal override bool TakesDrag => true;

    protected internal override void OnPress(Vector2 at)
    {
        Velocity = Vector2.Zero;
        _isHeld = true;
        _dragged = Vector2.Zero;
    }

    protected internal override void OnDrag(Vector2 at, Vector2 moved)
    {
        var step = new Vector2(Horizontal ? -moved.X : 0f, Vertical ? moved.Y : 0f);
        // Past its end the content follows more and more slowly.
        var over = _at - Vector2.Clamp(_at, Vector2.Zero, _range);
        _at += step * new Vector2(1f / (1f + MathF.Abs(over.X) * 0.012f), 1f / (1f + MathF.Abs(over.Y) * 0.012f));
        _dragged += step;
    }

    protected internal override void OnRelease(bool isInside) => _isHeld = false;

    protected internal override bool OnWheel(float steps)
    {
        if (!CanScroll) return false;
        var before = _at;
        var move = Vertical ? new Vector2(0f, -steps * WheelStep) : new Vector2(-steps * WheelStep, 0f);
        _at = Vector2.Clamp(_at + move, Vector2.Zero, _range);
        Velocity = Vector2.Zero;
        return _at != before;
    }

    protected internal override void OnDisable()
    {
        Velocity = Vector2.Zero;
        _isHeld = false;
    }

    protected internal override void Update()
    {
        var seconds = Time.RealDelta;
        if (seconds <= 0f) return;
        if (_isHeld && !Pointer.IsDown) _isHeld = false;
        if (_isHeld)
        {
            // A mean over some frames: the last one before the release is often still.
            Velocity = Vector2.Lerp(Velocity, _dragged / seconds, 1f - MathF.Exp(-seconds * 22f));
            _dragged = Vector2.Zero;
            return;
        }
        if (Velocity != Vector2.Zero)
        {
            _at += Velocity * seconds;
            Velocity *= MathF.Exp(-Slowing * seconds);
            if (Velocity.LengthSquared() < 100f) Velocity = Vector2.Zero;
        }
        var inside = Vector2.Clamp(_at, Vector2.Zero, _range);
        if (inside == _at) return;
        Velocity *= MathF.Exp(-SpringBack * seconds);
        _at = Vector2.Lerp(_at, inside, 1f - MathF.Exp(-SpringBack * seconds));
        if (Vector2.DistanceSquared(_at, inside) < 0.25f) _at = inside;
    }

    internal void Arrange(Vector2 view)
    {
        _range = Vector2.Max(Vector2.Zero, Content.Size - view) * new Vector2(Horizontal ? 1f : 0f, Vertical ? 1f : 0f);
        if (_wanted is { } wanted) _at = new Vector2(wanted.X, 1f - wanted.Y) * _range;
        _wanted = null;
        if (_toShow.Live() is { } node)
        {
            var middle = Node.CanvasRect.Center - node.CanvasPosition;
            _at = Vector2.Clamp(_at + new Vector2(-middle.X, middle.Y), Vector2.Zero, _range);
        }
        _toShow = null;
        if (Horizontal)
        {
            Content.AnchorMin = Content.AnchorMin with { X = 0f };
            Content.AnchorMax = Content.AnchorMax with { X = 0f };
            Content.Pivot = Content.Pivot with { X = 0f };
        }
        if (Vertical)
        {
            Content.AnchorMin = Content.AnchorMin with { Y = 1f };
            Content.AnchorMax = Content.AnchorMax with { Y = 1f };
            Content.Pivot = Content.Pivot with { Y = 1f };
        }
        Content.Position = new Vector2(Horizontal ? -_at.X : Content.Position.X, Vertical ? _at.Y : Content.Position.Y);
    }
}
