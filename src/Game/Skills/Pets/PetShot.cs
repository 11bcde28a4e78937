/*
 * Moves a shot in a straight, level line and looks for targets along it, while subclasses decide
 * what counts as a hit and what follows. A subclass starts it with Fly. Update then moves it each
 * frame and offers the colliders it meets to TryHit, until StopFlight, a disabled object or the
 * end of its lifetime ends the flight. A true from TryHit only ends the search of that frame, so a
 * subclass that wants the shot to end there must call StopFlight itself.
 */
namespace Korvane.Game.Skills;

/// <summary>What a pet throws, ours or an enemy's: straight on at the height it was fired from, up to the first thing it hits.</summary>
public abstract class PetShot : Component
{
    /// <summary>So long the sparks of a hit are seen, in game seconds.</summary>
    protected const float SparksTime = 1.5f;

    public float moveSpeed = 15f, maxLifetime = 5f, hitRadius = 0.2f;
    public ParticleSystem? projectileEffect, hitEffect, flashEffect;

    /// <summary>
    /// Kept for the life of the shot so that no frame allocates. One query can report eight
    /// colliders at most.
    /// </summary>
    private readonly Collider[] _hitBuffer = new Collider[8];
    private readonly RayHit[] _castHitBuffer = new RayHit[8];
    private Vector3 _direction;
    private float _height, _lifeTimer;
    private int _mask;

    protected float Damage { get; private set; }
    public bool IsFlying { get; private set; }

    protected void Fly(Vector3 from, Vector3 direction, float damage, int mask)
    {
        (Damage, _height, _mask) = (damage, from.Y, mask);
        // A direction of almost no length can't be normalised, so the shot then flies the way it
        // already faces.
        _direction = direction.LengthSquared() > 0.0001f ? Vector3.Normalize(direction) : Transform.Forward;
        _lifeTimer = 0f;
        IsFlying = true;
        Transform.Position = from;
        Transform.Rotation = Geometry.LookRotation(_direction);
        Object.SetActive(true);
        projectileEffect?.Play();
        flashEffect?.Play();
    }

    /// <summary>False for what is no target.</summary>
    protected abstract bool TryHit(Collider collider, Vector3 point);

    /// <summary>It hit nothing.</summary>
    protected abstract void Expire();

    protected void StopFlight()
    {
        IsFlying = false;
        projectileEffect?.Stop(clear: true);
    }

    protected override void OnDisable() => IsFlying = false;

    protected override void Update()
    {
        if (!IsFlying) return;
        _lifeTimer += Time.Delta;
        if (_lifeTimer >= maxLifetime)
        {
            // The flight is stopped before Expire, which therefore already sees IsFlying as false.
            // At the default values the end comes after 15 * 5 = 75 units.
            StopFlight();
            Expire();
            return;
        }
        var from = Transform.Position;
        var to = (from + _direction * (moveSpeed * Time.Delta)) with { Y = _height };
        Transform.Position = to;
        // At speed 15 and 60 frames a second a step is 0.25, longer than the hit radius of 0.2, so
        // the way between is swept as well. The first accepted hit skips the later searches.
        if (!HitsAround(from) && !HitsOnTheWay(from, to - from)) HitsAround(to);
    }

    private bool HitsAround(Vector3 middle)
    {
        var count = Physics.OverlapSphere(middle, hitRadius, _hitBuffer, _mask);
        for (var i = 0; i < count; i++)
            if (TryHit(_hitBuffer[i], _hitBuffer[i].ClosestPoint(middle))) return true;
        return false;
    }

    private bool HitsOnTheWay(Vector3 from, Vector3 way)
    {
        var length = way.Length();
        // Without a length the way has no direction to sweep, as in a frame whose Time.Delta is
        // zero.
        if (length <= 0.0001f) return false;
        var count = Physics.SphereCastAll(from, hitRadius, way, length, _castHitBuffer, _mask);
        for (var i = 0; i < count; i++)
            if (TryHit(_castHitBuffer[i].Collider, _castHitBuffer[i].Point)) return true;
        return false;
    }
}
