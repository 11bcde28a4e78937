using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// Where a picture stands in the window: its middle in canvas units from that of the window, and how much larger it is.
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

    /// <summary>
    /// Circles what both look at, so that a flight never turns away from it, and lets it grow or shrink evenly; without such a point
    /// it is a straight one.
    /// </summary>
    public static View Blend(View a, View b, float t)
    {
        var straight = new View(Vector3.Lerp(a.Position, b.Position, t), Quaternion.Slerp(a.Rotation, b.Rotation, t),
            Geometry.Lerp(a.FieldOfView, b.FieldOfView, t)) { Focus = Vector2.Lerp(a.Focus, b.Focus, t), Reach = Geometry.Lerp(a.Reach, b.Reach, t) };
        if (FindSubject(a, b) is not var (seenByA, seenByB)) return straight;
        var (wayA, wayB) = (a.Position - seenByA, b.Position - seenByB);
        var (farA, farB) = (wayA.Length(), wayB.Length());
        var far = Geometry.Lerp(farA, farB, t);
        var way = Vector3.Normalize(Vector3.Lerp(wayA / farA, wayB / farB, t)) * far;
        // The lens follows from the size: going its own way, it could make the subject swell before it shrinks.
        var halfHeight = Geometry.Lerp(a.HalfHeight * farA, b.HalfHeight * farB, t) / far;
        return straight with
        {
            Position = Vector3.Lerp(seenByA, seenByB, t) + way, Rotation = Geometry.LookRotation(-way),
            FieldOfView = 2f * MathF.Atan(halfHeight) * Geometry.ToDegrees,
        };
    }

    /// <summary>Where the two lines of sight come closest to each other, if that is in front of both and looks near enough from there.</summary>
    private static (Vector3, Vector3)? FindSubject(View a, View b)
    {
        const float nearest = 2f, widestAngle = 0.12f;
        var (towardsA, towardsB) = (Vector3.Transform(Vector3.UnitZ, a.Rotation), Vector3.Transform(Vector3.UnitZ, b.Rotation));
        var cosine = Vector3.Dot(towardsA, towardsB);
        var across = 1f - cosine * cosine;
        if (cosine < -0.5f || across < 0.001f) return null;
        var between = b.Position - a.Position;
        var (alongA, alongB) = (Vector3.Dot(between, towardsA), Vector3.Dot(between, towardsB));
        var (farA, farB) = ((alongA - cosine * alongB) / across, (cosine * alongA - alongB) / across);
        if (farA < nearest || farB < nearest) return null;
        var (seenByA, seenByB) = (a.Position + towardsA * farA, b.Position + towardsB * farB);
        return Vector3.Distance(seenByA, seenByB) < widestAngle * (farA + farB) ? (seenByA, seenByB) : null;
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

/// <summary>Turns the live virtual camera into the picture's view, flying there when another one becomes live. Works in real time.</summary>
public class CameraBrain : Component
{
    /// <summary>A flight from farther away would only be a blur, so it is a cut.</summary>
    private const float FarthestFlight = 80f;

    /// <summary>Seconds in which a camera moves its picture to another place in the window.</summary>
    private const float Reframing = 0.3f;

    /// <summary>Seconds in which a shake that is over falls to a third.</summary>
    private const float Calming = 0.05f;

    /// <summary>The latest goes to the live camera. Those that it cut short go on beneath it, so the picture never stops in mid-air.</summary>
    private readonly List<Flight> _flights = [];
    private Flight? Latest => _flights.Count > 0 ? _flights[^1] : null;
    private int _shape;
    private float _shake, _shakeFrequency;

    /// <summary>Seconds of a flight to another camera. None also ends the one under way.</summary>
    public float DefaultBlend
    {
        get;
        set
        {
            field = value;
            if (value == 0f) Latest?.Seconds = 0f;
        }
    } = 0.5f;

    public View View { get; private set; } = new(new Vector3(0f, 5f, -15f), Quaternion.Identity, 36f);
    public VirtualCamera? Live => Latest?.Camera.Live();

    /// <summary>What the page before the picture leaves free of a wide window, for whichever camera films it.</summary>
    public Func<Framing>? PageFraming { get; set; }

    protected internal override void LateUpdate()
    {
        if (FindLive() is not { } camera) return;
        var page = camera.IgnoresPage ? null : PageFraming;
        Follow(camera, UiSystem.IsWide ? page?.Invoke() ?? camera.Wide : camera.Upright);
        var arrived = 0;
        for (var i = 0; i < _flights.Count; i++)
        {
            View = _flights[i].Step(View, Time.RealDelta);
            if (_flights[i].Left <= 0f) arrived = i;
        }
        _flights.RemoveRange(0, arrived);
        View = Shake(View, camera);
    }

    private void Follow(VirtualCamera camera, Framing framing)
    {
        var isReshaped = _shape != UiSystem.Shape;
        _shape = UiSystem.Shape;
        if (Latest is not { } latest) _flights.Add(new Flight(camera, framing, 0f));
        else if (latest.Camera != camera)
        {
            var isCut = DefaultBlend == 0f || Vector3.Distance(View.Position, camera.View.Position) > FarthestFlight;
            UiSystem.MustKeepUp |= isCut;
            _flights.Add(new Flight(camera, framing, isCut ? 0f : DefaultBlend));
        }
        else if (isReshaped) latest.Framing = framing; // all else in the window jumps to its new place, too
        else if (latest.Framing != framing) _flights.Add(new Flight(camera, framing, Math.Max(latest.Left, Reframing)));
    }

    /// <summary>The way to what a camera sees, in one place of the window.</summary>
    private sealed class Flight(VirtualCamera camera, Framing framing, float seconds)
    {
        private View _end;
        private float _age;

        public VirtualCamera Camera => camera;
        public Framing Framing { get; set; } = framing;
        public float Seconds { get; set; } = seconds;
        public float Left => Seconds - _age;

        /// <summary>Where the picture is that was there before. A destroyed camera keeps the last that it saw.</summary>
        public View Step(View before, float passed)
        {
            if (!camera.IsDestroyed)
            {
                var view = camera.View;
                _end = view with { Focus = Framing.Focus, FieldOfView = view.FieldOfView / Framing.Zoom };
            }
            _age += passed;
            return Left > 0f ? View.Blend(before, _end, Curve.EaseInOut.Evaluate(_age / Seconds)) : _end;
        }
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

    private View Shake(View view, VirtualCamera camera)
    {
        _shake *= MathF.Exp(-Time.RealDelta / Calming); // it dies away, or the picture would end it with a jump
        if (camera.NoiseFrequency > 0f && camera.NoiseAmplitude >= _shake) (_shake, _shakeFrequency) = (camera.NoiseAmplitude, camera.NoiseFrequency);
        if (_shake < 0.01f) return view;
        var t = (float)(Time.RealNow % 1000.0) * _shakeFrequency * 12f;
        // Three sines that never line up read as a shake, not as a swing.
        var offset = new Vector3(MathF.Sin(t * 2.1f) + MathF.Sin(t * 3.7f), MathF.Sin(t * 2.9f + 1f) + MathF.Sin(t * 4.3f), 0f);
        return view with { Position = view.Position + Vector3.Transform(offset * _shake * 0.06f, view.Rotation) };
    }
}
