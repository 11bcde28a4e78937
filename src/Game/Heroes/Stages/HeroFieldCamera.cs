namespace Korvane.Game.Heroes;

/// <summary>Keeps the fight in the picture while it moves along the causeway: as near as it fits, and from afar while nobody is in reach.</summary>
public class HeroFieldCamera : Component
{
    /// <summary>How far along the causeway the picture may wander.</summary>
    private const float Least = -2.5f, Most = 6.5f, SmoothTime = 0.9f;

    /// <summary>Enemies so far from the middle of the heroes belong to the fight.</summary>
    private const float Reach = 11f;

    /// <summary>The part of the picture that the interface leaves to the fight, from its middle.</summary>
    private static readonly Vector2 Free = new(0.9f, 0.62f);

    /// <summary>What the window of the result leaves to those who are seen beside or above it.</summary>
    private static Vector2 FreeAtTheEnd => UiSystem.IsWide ? new Vector2(0.95f - ResultWidth / UiSystem.CanvasSize.X, 0.8f) : new Vector2(0.8f, 0.86f);
    private const float ResultWidth = 1400f;

    /// <summary>The nearest view, as a part of the whole one.</summary>
    private const float ClosestZoom = 0.45f;

    /// <summary>Degrees a second. It makes room faster than it comes nearer.</summary>
    private const float ZoomIn = 4f, ZoomOut = 9f;

    /// <summary>Of a fighter with his bar, and the numbers of the hits above it.</summary>
    private const float Height = 3.7f, Elbow = 0.8f;

    public required HeroBattle battle;

    private VirtualCamera _camera = null!; // by Film
    private Vector3 _from, _velocity, _along;
    private float _fieldOfView, _lead, _endShift, _heroes;

    /// <param name="lead">From the heroes to the middle of the picture, towards their enemies.</param>
    /// <param name="endShift">From the heroes to the middle of the last picture, along the causeway.</param>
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
        _along = Geometry.SmoothDamp(_along, new Vector3(0f, 0f, middle), ref _velocity, SmoothTime, 20f, Time.Delta);
        Place();
        var wanted = _fieldOfView * zoom;
        _camera.FieldOfView = Geometry.MoveTowards(_camera.FieldOfView, wanted,
            Time.Delta * (wanted > _camera.FieldOfView || battle.State != HeroBattle.Phase.Fight ? ZoomOut : ZoomIn));
    }

    private void Place() => Transform.Position = _from + _along;

    private (float Middle, float Zoom) Frame()
    {
        var (sum, count) = (0f, 0);
        foreach (var hero in battle.Heroes)
        {
            if (!hero.IsAlive) continue;
            sum += hero.Transform.Position.Z;
            count++;
        }
        if (count > 0) _heroes = sum / count; // the beaten are seen where they last stood
        // The last blow may fall anywhere, also at the gate. Then only the winners count.
        var isOver = battle.State is HeroBattle.Phase.Won or HeroBattle.Phase.Lost;
        var free = isOver ? FreeAtTheEnd : Free;
        var (first, last, needed, isFighting) = (_heroes, _heroes, 0f, isOver);
        foreach (var hero in battle.Heroes)
            if (hero.IsAlive) Include(hero.Transform.Position);
        foreach (var foe in battle.Foes)
        {
            if (foe.Transform.Position.Z - _heroes > Reach || battle.State == HeroBattle.Phase.Won) continue;
            Include(foe.Transform.Position);
            isFighting = true;
        }
        if (!isFighting) return (Math.Clamp(_heroes + _lead, Least, Most), 1f);
        var middle = (first + last) * 0.5f;
        var whole = new View(default, default, _fieldOfView).HalfHeight;
        return (isOver ? middle + _endShift : Math.Clamp(middle, Least, Most), Math.Clamp(needed / whole, ClosestZoom, 1f));

        void Include(Vector3 place)
        {
            (first, last) = (Math.Min(first, place.Z), Math.Max(last, place.Z));
            needed = Math.Max(needed, Math.Max(HalfHeightFor(place, free), HalfHeightFor(place + Vector3.UnitY * Height, free)));
        }
    }

    /// <summary>Half the height of a picture, one unit in front of the camera, that shows the point where the interface leaves it free.</summary>
    private float HalfHeightFor(Vector3 point, Vector2 free)
    {
        var seen = Vector3.Transform(point - Transform.Position, Quaternion.Conjugate(Transform.Rotation));
        var canvas = UiSystem.CanvasSize;
        return Math.Max((MathF.Abs(seen.X) + Elbow) / (free.X * canvas.X / canvas.Y), MathF.Abs(seen.Y) / free.Y) / Math.Max(1f, seen.Z);
    }
}
