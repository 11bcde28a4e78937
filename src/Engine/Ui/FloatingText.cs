using System.Numerics;

namespace Korvane.Engine;

/// <summary>Numbers that pop up at a point of the world, rise and fade. Put it on a canvas, or on a node that fills one.</summary>
public class FloatingText : Component
{
    private const int Most = 48;

    private struct Shown
    {
        public Label Label;
        public WorldAnchor Anchor;
        public Vector3 Start;
        public float Age;
    }

    private readonly Shown[] _shown = new Shown[Most];
    private int _count, _next;

    /// <summary>Seconds of game time. Slow motion does not hold them up: they would hide what it shows.</summary>
    public float Life { get; set; } = 0.7f;
    public float Rise { get; set; } = 1.2f;

    /// <summary>Each starts up to so far aside, so that they do not pile up.</summary>
    public float Scatter { get; set; } = 0.4f;

    /// <summary>Rises from the point, or with a target from that offset to it. When too many are up, the oldest gives way.</summary>
    public void Show(ReadOnlySpan<char> text, Vector3 point, Colour colour, float size = 85f, Transform? follow = null)
    {
        if (Get<UiNode>() is not { } node) return;
        if (_count == 0 || (_count < Most && _shown[_next].Label.Visible))
        {
            _next = _count++;
            var label = node.Child("Number", new Label { Size = new Vector2(1000f, 100f) });
            _shown[_next] = new Shown { Label = label, Anchor = label.Object.Add(new WorldAnchor()) };
        }
        ref var shown = ref _shown[_next];
        _next = (_next + 1) % _count;
        shown.Start = point + new Vector3(Rand.Range(-Scatter, Scatter), 0f, 0f);
        shown.Age = 0f;
        shown.Anchor.Target = follow;
        shown.Label.SetText(text);
        shown.Label.Colour = colour;
        shown.Label.TextSize = size;
        shown.Label.Transform.SetAsLastSibling();
        shown.Label.Visible = true;
        Place(ref shown);
    }

    /// <summary>Takes all of them away at once.</summary>
    public void Clear()
    {
        for (var i = 0; i < _count; i++) _shown[i].Label.Visible = false;
    }

    protected internal override void Update()
    {
        for (var i = 0; i < _count; i++)
        {
            ref var shown = ref _shown[i];
            if (!shown.Label.Visible) continue;
            shown.Age += Time.Delta > 0f ? Math.Max(Time.Delta, Time.RealDelta) : 0f;
            if (shown.Age >= Life) shown.Label.Visible = false;
            else Place(ref shown);
        }
    }

    /// <summary>The part of its way that a text has gone after so many seconds.</summary>
    public float RisenAt(float age) => Eases.At(Ease.OutQuad, Math.Min(1f, age / Life));

    private void Place(ref Shown shown)
    {
        var t = shown.Age / Life;
        shown.Anchor.Offset = shown.Start + Vector3.UnitY * (Rise * RisenAt(shown.Age));
        var pop = 1f + 0.4f * Math.Max(0f, 1f - shown.Age / 0.12f);
        shown.Label.Motion = UiMotion.Sized(pop, Math.Min(1f, (1f - t) * 3f));
    }
}
