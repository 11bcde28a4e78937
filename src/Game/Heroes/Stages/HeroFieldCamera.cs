namespace Korvane.Game.Heroes;

/// <summary>Keeps the middle of the fight in the picture while it moves along the causeway.</summary>
public class HeroFieldCamera : Component
{
    /// <summary>How far along the causeway the picture may wander.</summary>
    private const float Least = -2.5f, Most = 4.5f, SmoothTime = 0.9f;

    public required HeroBattle battle;

    /// <summary>The result is seen from nearer, with the winners above its window.</summary>
    private const float EndZoom = 0.72f;

    private VirtualCamera _camera = null!; // by Film
    private Vector3 _from, _velocity, _along;
    private float _fieldOfView, _lead, _endShift;

    /// <param name="lead">From the heroes to the middle of the picture, towards their enemies.</param>
    /// <param name="endShift">From the winners to the middle of the last picture, along the causeway.</param>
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
        _along = Geometry.SmoothDamp(_along, new Vector3(0f, 0f, FindMiddle()), ref _velocity, SmoothTime, 20f, Time.Delta);
        Place();
        var isOver = battle.State is HeroBattle.Phase.Won or HeroBattle.Phase.Lost;
        _camera.FieldOfView = Geometry.MoveTowards(_camera.FieldOfView, _fieldOfView * (isOver ? EndZoom : 1f), Time.Delta * 9f);
    }

    private void Place() => Transform.Position = _from + _along;

    private float FindMiddle()
    {
        var (sum, count) = (0f, 0);
        foreach (var hero in battle.Heroes)
        {
            if (!hero.IsAlive) continue;
            sum += hero.Transform.Position.Z;
            count++;
        }
        if (count == 0) return _along.Z;
        // The winners may stand anywhere, also at the gate.
        return battle.State == HeroBattle.Phase.Won ? Math.Max(Least, sum / count + _endShift) : Math.Clamp(sum / count + _lead, Least, Most);
    }
}
