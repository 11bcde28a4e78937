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
    private float _fieldOfView, _endShift;

    /// <param name="endShift">From the winners to the middle of the last picture, along the causeway.</param>
    public void Film(VirtualCamera camera, Vector3 from, Vector3 to, float fieldOfView, float endShift)
    {
        (_camera, _from, _fieldOfView, _endShift) = (camera, from, fieldOfView, endShift);
        camera.FieldOfView = fieldOfView;
        Transform.Position = from;
        Transform.LookAt(to);
        Place();
    }

    protected override void LateUpdate()
    {
        _along = Geometry.SmoothDamp(_along, new Vector3(0f, 0f, Math.Clamp(FindMiddle(), Least, Most)), ref _velocity, SmoothTime, 20f, Time.Delta);
        Place();
        var isOver = battle.State is HeroBattle.Phase.Won or HeroBattle.Phase.Lost;
        _camera.FieldOfView = Geometry.MoveTowards(_camera.FieldOfView, _fieldOfView * (isOver ? EndZoom : 1f), Time.Delta * 9f);
    }

    private void Place() => Transform.Position = _from + _along;

    /// <summary>A little before the heroes, where their enemies come from.</summary>
    private float FindMiddle()
    {
        var (sum, count) = (0f, 0);
        foreach (var hero in battle.Heroes)
        {
            if (!hero.IsAlive) continue;
            sum += hero.Transform.Position.Z;
            count++;
        }
        return count == 0 ? _along.Z : sum / count + (battle.State == HeroBattle.Phase.Won ? _endShift : 1.3f);
    }
}
