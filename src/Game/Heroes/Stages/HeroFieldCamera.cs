namespace Korvane.Game.Heroes;

/// <summary>Keeps the fight in the picture while it moves about the causeway: as near as it fits, and from afar while nobody is in reach.</summary>
public class HeroFieldCamera : Component
{
    /// <summary>How far along the causeway the picture may wander.</summary>
    private const float Least = -2.5f, Most = 7.5f, SmoothTime = 0.7f;

    /// <summary>Enemies so far from the middle of the heroes belong to the fight.</summary>
    private const float Reach = 11f;

    /// <summary>The part of the picture that the interface leaves to the fight, from its middle.</summary>
    private static readonly Vector2 Free = new(0.9f, 0.62f);

    /// <summary>What the window of a defeat leaves to those who are seen beside or above it.</summary>
    private static Vector2 FreeAtTheEnd => UiSystem.IsWide ? new Vector2(0.95f - ResultWidth / UiSystem.CanvasSize.X, 0.8f) : new Vector2(0.8f, 0.86f);
    private const float ResultWidth = 1400f;

    /// <summary>The nearest view, as a part of the whole one.</summary>
    private const float ClosestZoom = 0.45f;

    /// <summary>Degrees a second. It makes room faster than it comes nearer.</summary>
    private const float ZoomIn = 5f, ZoomOut = 9f;

    /// <summary>Of a fighter with his bar, and the numbers of the hits above it.</summary>
    private const float Height = 3.2f, Elbow = 0.8f;

    public required HeroBattle battle;

    private VirtualCamera _camera = null!; // by Film
    private Vector3 _from, _velocity, _middle, _heroes;
    private float _fieldOfView, _lead, _endShift;

    /// <param name="lead">From the heroes to the middle of the picture, towards their enemies.</param>
    /// <param name="endShift">From the beaten to the middle of the last picture, along the causeway.</param>
    public void Film(VirtualCamera camera, Vector3 from, Vector3 to, float fieldOfView, float lead, float endShift)
    {
        (_camera, _from, _fieldOfView, _lead, _endShift) = (camera, from, fieldOfView, lead, endShift);
        camera.FieldOfView = fieldOfView;
        Transform.Position = from;
        Transform.LookAt(to);
        Place();
    }

    protected override void LateUpdate()
    {
        var (middle, zoom) = Frame();
        _middle = Geometry.SmoothDamp(_middle, middle, ref _velocity, SmoothTime, 20f, Time.Delta);
        Place();
        var wanted = _fieldOfView * zoom;
        _camera.FieldOfView = Geometry.MoveTowards(_camera.FieldOfView, wanted,
            Time.Delta * (wanted > _camera.FieldOfView || battle.State != HeroBattle.Phase.Fight ? ZoomOut : ZoomIn));
    }

    private void Place() => Transform.Position = _from + _middle;

    private (Vector3 Middle, float Zoom) Frame()
    {
        var (first, last) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var hero in battle.Heroes)
            if (hero.IsAlive) Include(hero.Transform.Position);
        if (first.X <= last.X) _heroes = (first + last) * 0.5f;
        var isLost = battle.State == HeroBattle.Phase.Lost;
        if (isLost)
            foreach (var hero in battle.Heroes) Include(hero.Transform.Position); // where they lie

        var isFighting = battle.State != HeroBattle.Phase.Fight;
        foreach (var foe in battle.Foes)
        {
            if (foe.Transform.Position.Z - _heroes.Z > Reach) continue;
            Include(foe.Transform.Position);
            isFighting = true;
        }
        if (!isFighting || battle.State == HeroBattle.Phase.Lineup) return (Bound(new Vector3(0f, 0f, _heroes.Z + _lead)), 1f);

        var middle = (first + last) * 0.5f + Vector3.UnitY;
        var free = isLost ? FreeAtTheEnd : Free;
        var needed = 0f;
        foreach (var x in (ReadOnlySpan<float>)[first.X, last.X])
            foreach (var z in (ReadOnlySpan<float>)[first.Z, last.Z])
                foreach (var y in (ReadOnlySpan<float>)[0f, Height]) needed = Math.Max(needed, HalfHeightFor(new Vector3(x, y, z), free));
        var zoom = Math.Clamp(needed / new View(default, default, _fieldOfView).HalfHeight, ClosestZoom, 1f);
        return (isLost ? middle + new Vector3(0f, 0f, _endShift) : Bound(middle), zoom);

        void Include(Vector3 place) => (first, last) = (Vector3.Min(first, place), Vector3.Max(last, place));
    }

    private static Vector3 Bound(Vector3 middle) => middle with { Z = Math.Clamp(middle.Z, Least, Most) };

    /// <summary>Half the height of a picture, one unit in front of the camera, that shows the point where the interface leaves it free.</summary>
    private float HalfHeightFor(Vector3 point, Vector2 free)
    {
        var seen = Vector3.Transform(point - Transform.Position, Quaternion.Conjugate(Transform.Rotation));
        var canvas = UiSystem.CanvasSize;
        return Math.Max((MathF.Abs(seen.X) + Elbow) / (free.X * canvas.X / canvas.Y), MathF.Abs(seen.Y) / free.Y) / Math.Max(1f, seen.Z);
    }
}
