using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// Where a picture stands in a wide window: its middle in canvas units from that of the window, and how much larger it is.
/// The lens shifts the picture instead of turning, so that figures stay upright.
/// </summary>
public readonly record struct Framing(Vector2 Focus, float Zoom)
{
    public static Framing Middle => new(Vector2.Zero, 1f);
}

/// <summary>What a camera sees from.</summary>
public readonly record struct View(Vector3 Position, Quaternion Rotation, float FieldOfView)
{
    /// <summary>Where the point in front of the camera is seen, in canvas units.</summary>
    public Vector2 Focus { get; init; }

    /// <summary>How many times as far away as usual the camera stands; the fog must not hide what it films.</summary>
    public float Reach { get; init; } = 1f;

    /// <summary>Half the height of the picture one unit in front of the camera.</summary>
    public float HalfHeight => MathF.Tan(Math.Clamp(FieldOfView, 1f, 170f) * 0.5f * Geometry.ToRadians);

    /// <summary>Circles what both look at, so that a flight never turns away from it; without such a point it is a straight one.</summary>
    public static View Blend(View a, View b, float t)
    {
        var lens = a.FieldOfView + (b.FieldOfView - a.FieldOfView) * t;
        var reach = a.Reach + (b.Reach - a.Reach) * t;
        if (FindSubject(a, b) is not var (seenByA, seenByB))
            return new(Vector3.Lerp(a.Position, b.Position, t), Quaternion.Slerp(a.Rotation, b.Rotation, t), lens) { Reach = reach };
        var subject = Vector3.Lerp(seenByA, seenByB, t);
        var (wayA, wayB) = (a.Position - seenByA, b.Position - seenByB);
        var (farA, farB) = (wayA.Length(), wayB.Length());
        var way = Vector3.Normalize(Vector3.Lerp(wayA / farA, wayB / farB, t)) * (farA + (farB - farA) * t);
        return new(subject + way, Geometry.LookRotation(-way), lens) { Reach = reach };
    }

    /// <summary>Where the two lines of sight come closest to each other, if that is near enough and in front of both.</summary>
    private static (Vector3, Vector3)? FindSubject(View a, View b)
    {
        const float nearest = 2f, widestGap = 3f;
        var (towardsA, towardsB) = (Vector3.Transform(Vector3.UnitZ, a.Rotation), Vector3.Transform(Vector3.UnitZ, b.Rotation));
        var cosine = Vector3.Dot(towardsA, towardsB);
        var across = 1f - cosine * cosine;
        if (cosine < -0.5f || across < 0.001f) return null;
        var between = b.Position - a.Position;
        var (alongA, alongB) = (Vector3.Dot(between, towardsA), Vector3.Dot(between, towardsB));
        var (farA, farB) = ((alongA - cosine * alongB) / across, (cosine * alongA - alongB) / across);
        if (farA < nearest || farB < nearest) return null;
        var (seenByA, seenByB) = (a.Position + towardsA * farA, b.Position + towardsB * farB);
        return Vector3.Distance(seenByA, seenByB) < widestGap ? (seenByA, seenByB) : null;
    }
}

/// <summary>A place to film from. The one with the highest priority is live; of equals, the one raised last.</summary>
public class VirtualCamera : Component
{
    private static int _order;
    private int _priority;

    public int Priority
    {
        get => _priority;
        set
        {
            if (_priority == value) return;
            _priority = value;
            RaisedAt = ++_order;
        }
    }

    internal int RaisedAt { get; private set; }

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 32f;
    public Transform? LookAt { get; set; }
    public Vector3 LookAtOffset { get; set; }
    public float NoiseAmplitude { get; set; }
    public float NoiseFrequency { get; set; }

    /// <summary>In a wide window.</summary>
    public Framing Wide { get; set; } = Framing.Middle;

    /// <summary>The same for an upright window.</summary>
    public Framing Upright { get; set; } = Framing.Middle;

    /// <summary>It films something else than the page before it shows, and keeps its own place in the window.</summary>
    public bool IgnoresPage { get; set; }

    /// <summary>Where it stands and looks in a wide window, when not as usual.</summary>
    public (Vector3 From, Vector3 To)? WidePlace { get; set; }

    /// <summary>How large he has grown who stands in the middle of the scene. From so many times as far away he is seen as before.</summary>
    public Func<float>? SubjectSize { get; set; }

    protected virtual Vector3 FilmsFrom => Transform.Position;

    internal View View
    {
        get
        {
            var size = SubjectSize?.Invoke() ?? 1f;
            if (UiSystem.IsWide && WidePlace is { } wide)
                return new View(wide.From * size, Geometry.LookRotation(wide.To - wide.From), FieldOfView) { Reach = size };
            var from = FilmsFrom;
            var rotation = LookAt is null ? Transform.Rotation : Geometry.LookRotation(LookAt.Position + LookAtOffset - from);
            return new View(from * size, rotation, FieldOfView) { Reach = size };
        }
    }
}

/// <summary>Circles its target. The horizontal axis is the angle in degrees, the vertical one goes from the low rig (0) to the high one (1).</summary>
public class FreeLookCamera : VirtualCamera
{
    public float Horizontal { get; set; }

    /// <summary>Degrees to each side between which it sways, once for every 360 of the horizontal axis; 0 lets it go all the way round.</summary>
    public float Sway { get; init; }

    /// <summary>Degrees that it has gone round besides.</summary>
    public float Turn { get; set; }
    public float Vertical { get; set; } = 0.5f;

    /// <summary>Height and radius of the low, the middle and the high circle.</summary>
    public (float Height, float Radius)[] Rigs { get; init; } = [(1f, 8f), (4f, 12f), (9f, 9f)];

    protected override Vector3 FilmsFrom
    {
        get
        {
            var at = Math.Clamp(Vertical, 0f, 1f) * 2f;
            var low = Math.Min((int)at, 1);
            var t = at - low;
            var height = Rigs[low].Height + (Rigs[low + 1].Height - Rigs[low].Height) * t;
            var radius = Rigs[low].Radius + (Rigs[low + 1].Radius - Rigs[low].Radius) * t;
            var angle = Horizontal * Geometry.ToRadians;
            if (Sway > 0f) angle = MathF.Sin(angle) * Sway * Geometry.ToRadians;
            angle += Turn * Geometry.ToRadians;
            var (sin, cos) = MathF.SinCos(angle);
            return (LookAt?.Position ?? default) + new Vector3(sin * radius, height, -cos * radius);
        }
    }
}

/// <summary>Turns the live virtual camera into the picture's view, blending when another one becomes live. Works in real time.</summary>
public class CameraBrain : Component
{
    /// <summary>A flight from farther away would only be a blur, so it is a cut.</summary>
    private const float FarthestFlight = 80f;

    private VirtualCamera? _live;
    private View _from;
    private float _blendTime, _blended;

    /// <summary>Seconds in which the picture moves to another place in the window.</summary>
    private const float Reframing = 0.3f;
    private Framing _framing = Framing.Middle, _framedFrom, _wantedFraming = Framing.Middle;
    private float _reframed = Reframing;

    /// <summary>Seconds of a flight to another camera. None also ends the one under way.</summary>
    public float DefaultBlend
    {
        get;
        set
        {
            field = value;
            if (value == 0f) (_blendTime, _reframed) = (0f, Reframing);
        }
    } = 0.5f;

    public View View { get; private set; } = new(new Vector3(0f, 5f, -15f), Quaternion.Identity, 36f);
    public VirtualCamera? Live => _live.Live();

    /// <summary>What the page before the picture leaves free of a wide window, for whichever camera films it.</summary>
    public Func<Framing>? PageFraming { get; set; }

    protected internal override void LateUpdate()
    {
        var best = FindLive();
        if (best is null) return;
        if (best != _live)
        {
            _from = View;
            _blendTime = _live is null || Vector3.Distance(View.Position, best.View.Position) > FarthestFlight ? 0f : DefaultBlend;
            _blended = 0f;
            _live = best;
        }
        _blended += Time.RealDelta;
        var view = _live.View;
        if (_blended < _blendTime) view = View.Blend(_from, view, Curve.EaseInOut.Evaluate(_blended / _blendTime));
        var page = _live.IgnoresPage ? null : PageFraming;
        Frame(UiSystem.IsWide ? page?.Invoke() ?? _live.Wide : _live.Upright, atOnce: _blendTime == 0f && _blended == Time.RealDelta);
        View = Shake(view, _live) with { Focus = _framing.Focus, FieldOfView = view.FieldOfView / _framing.Zoom };
    }

    private void Frame(Framing wanted, bool atOnce)
    {
        if (wanted != _wantedFraming) (_wantedFraming, _framedFrom, _reframed) = (wanted, _framing, 0f);
        _reframed = atOnce ? Reframing : Math.Min(_reframed + Time.RealDelta, Reframing);
        var t = Curve.EaseInOut.Evaluate(_reframed / Reframing);
        _framing = _reframed >= Reframing ? wanted
            : new Framing(Vector2.Lerp(_framedFrom.Focus, wanted.Focus, t), _framedFrom.Zoom + (wanted.Zoom - _framedFrom.Zoom) * t);
    }

    private static VirtualCamera? FindLive()
    {
        VirtualCamera? best = null;
        var cameras = Scene.ComponentsOf<VirtualCamera>();
        for (var i = 0; i < cameras.Count; i++)
        {
            var camera = (VirtualCamera)cameras[i];
            if (!camera.IsActiveAndEnabled) continue;
            if (best is null || (camera.Priority, camera.RaisedAt).CompareTo((best.Priority, best.RaisedAt)) > 0) best = camera;
        }
        return best;
    }

    private static View Shake(View view, VirtualCamera camera)
    {
        if (camera.NoiseAmplitude == 0f || camera.NoiseFrequency == 0f) return view;
        var t = (float)(Time.RealNow % 1000.0) * camera.NoiseFrequency * 12f;
        // Three sines that never line up read as a shake, not as a swing.
        var offset = new Vector3(MathF.Sin(t * 2.1f) + MathF.Sin(t * 3.7f), MathF.Sin(t * 2.9f + 1f) + MathF.Sin(t * 4.3f), 0f);
        return view with { Position = view.Position + Vector3.Transform(offset * camera.NoiseAmplitude * 0.06f, view.Rotation) };
    }
}
