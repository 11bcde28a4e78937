namespace Korvane.Game.Skills;

/// <summary>Flies straight on at the height it was fired from, up to the first enemy.</summary>
public class PetHsProjectile : Component
{
    private const float ReturnDelay = 1.5f;

    public float moveSpeed = 15f, maxLifetime = 5f, hitRadius = 0.2f;

    /// <summary>What is seen of it; the sparks of a hit outlast it.</summary>
    public Model? model;
    public ParticleSystem? projectileEffect, hitEffect, flashEffect;
    public PetProjectilePool? pool;

    private readonly Collider[] _hitBuffer = new Collider[8];
    private readonly RayHit[] _castHitBuffer = new RayHit[8];
    private Vector3 _direction;
    private float _damage, _height, _lifeTimer;
    private int _enemyMask;
    private bool _isFlying, _isReturning;

    public bool IsFlying => _isFlying;

    public void Launch(Vector3 from, Vector3 direction, float damage, int mask)
    {
        (_damage, _height, _enemyMask) = (damage, from.Y, mask);
        _direction = direction.LengthSquared() > 0.0001f ? Vector3.Normalize(direction) : Transform.Forward;
        _lifeTimer = 0f;
        _isFlying = true;
        _isReturning = false;
        Transform.Position = from;
        Transform.Rotation = Geometry.LookRotation(_direction);
        Object.SetActive(true);
        if (model is not null) model.Enabled = true;
        projectileEffect?.Play();
        flashEffect?.Play();
    }

    protected override void OnDisable()
    {
        _isFlying = _isReturning = false;
        _lifeTimer = 0f;
    }

    protected override void Update()
    {
        if (!_isFlying) return;
        _lifeTimer += Time.Delta;
        if (_lifeTimer >= maxLifetime)
        {
            StopFlight();
            Return();
            return;
        }
        var from = Transform.Position;
        var to = (from + _direction * (moveSpeed * Time.Delta)) with { Y = _height };
        Transform.Position = to;
        if (!HitsAround(from) && !HitsOnTheWay(from, to - from)) HitsAround(to);
    }

    private bool HitsAround(Vector3 middle)
    {
        var count = Physics.OverlapSphere(middle, hitRadius, _hitBuffer, _enemyMask);
        for (var i = 0; i < count; i++)
            if (TryHit(_hitBuffer[i], _hitBuffer[i].ClosestPoint(middle))) return true;
        return false;
    }

    private bool HitsOnTheWay(Vector3 from, Vector3 way)
    {
        var length = way.Length();
        if (length <= 0.0001f) return false;
        var count = Physics.SphereCastAll(from, hitRadius, way, length, _castHitBuffer, _enemyMask);
        for (var i = 0; i < count; i++)
            if (TryHit(_castHitBuffer[i].Collider, _castHitBuffer[i].Point)) return true;
        return false;
    }

    private bool TryHit(Collider collider, Vector3 point)
    {
        if (collider.Object.GetInParents<IEnemy>() is not { } enemy || !enemy.IsAlive()) return false;
        if (hitEffect is not null)
        {
            hitEffect.Transform.Position = point;
            hitEffect.Transform.Rotation = Quaternion.Identity;
            hitEffect.Play();
        }
        AudioManager.Instance?.PetHit();
        enemy.TakeDamage(_damage, isCrit: false, playregularhit: true);
        if (_isReturning) return true;
        StopFlight();
        Invoke(nameof(Return), Return, ReturnDelay);
        return true;
    }

    private void StopFlight()
    {
        _isFlying = false;
        _isReturning = true;
        projectileEffect?.Stop(clear: true);
        if (model is not null) model.Enabled = false;
    }

    private void Return()
    {
        if (pool.Live() is { } home) home.ReturnToPool(this);
        else Object.SetActive(false);
    }
}
