namespace Korvane.Game.Skills;

/// <summary>A companion that stands beside the ring and shoots at the enemy nearest to it among those near its owner.</summary>
public class PetBehaviour : Component, IPetBody
{
    /// <summary>The dead pet waits so long for its clip, in real seconds.</summary>
    public float deathDisableFallbackDelay = 1.25f;
    public float defaultRate = 1f, defaultDamage = 1f;

    /// <summary>Seconds before the first attack of a run.</summary>
    public float firstAttackRate = 0.1f;

    /// <summary>Around the fighter, not around the pet.</summary>
    public float attackRange = 8f;
    public float rotationLerpSpeed = 10f;

    /// <summary>It looks at its prey so many seconds before it attacks.</summary>
    public float preAimLeadTime = 1f;

    /// <summary>0 takes the layers that the fighter attacks.</summary>
    public int enemyMask;

    private const float AttackEndDelay = 0.25f, LeastWay = 0.0001f;

    private readonly Collider[] _enemyBuffer = new Collider[24];
    private PetProjectilePool? _projectilePool;
    private ProjectileTemplate? _projectileTemplate;
    private Transform _spawnPoint = null!; // its own until a body brings one, see OnCreate
    private SceneObject? _visual;
    private Animator? _animator;
    private float _projectileSize;
    private float _rate, _damage, _attackTimer, _attackLeft;
    private bool _isAttackAnimating, _isDead, _isFirstAttackPending = true;
    private IEnemy? _target;
    private Vector3 _direction;
    private Quaternion _desiredRotation = Quaternion.Identity;
    private Routine? _deathEnd;

    public float Rate => _rate;
    public float Damage => _damage;
    public bool IsDead => _isDead;

    private int Mask => enemyMask != 0 ? enemyMask : GameManager.Instance?.maskEnemy ?? 0;

    protected override void OnCreate() => _spawnPoint ??= Transform;

    protected override void Start() => _desiredRotation = Transform.Rotation;

    /// <summary>Values that are not above 0 are replaced by the usual ones.</summary>
    public void StartPet(float rate, float damage)
    {
        _rate = rate > 0f ? rate : defaultRate;
        _damage = damage > 0f ? damage : defaultDamage;
    }

    public void SetProjectileTemplate(ProjectileTemplate? template) => _projectileTemplate = template;

    public void SetPetVisual(Func<SceneObject> template)
    {
        _visual?.Destroy();
        _visual = Scene.Build(() =>
        {
            var body = template();
            body.Transform.SetParent(Transform, keepWorldPlace: false);
            return body;
        });
        _spawnPoint = Transform;
        if (_visual.GetInChildren<PetAnimFB>(includeInactive: true) is { } body)
        {
            _spawnPoint = body.ProjectileSpawnPoint;
            _projectileSize = body.projectileSize;
        }
        _animator = _visual.GetInChildren<Animator>(includeInactive: true);
        _animator?.Rebind();
    }

    protected override void Update()
    {
        if (_isAttackAnimating && (_attackLeft -= Time.Delta) <= 0f) _isAttackAnimating = false;
        if (_isDead || _rate <= 0f || _damage <= 0f || GameManager.Instance is not { IsGameStopped: false }
            || CurrentRun.Instance is not { IsFightOn: true } || Scene.Cached(ref _projectilePool) is null) return;
        if (_isAttackAnimating && Living(_target) is { } prey) Aim(prey);
        Turn();
        if (_isAttackAnimating) return;

        _attackTimer += Time.Delta;
        var interval = Math.Max(0.01f, _isFirstAttackPending ? firstAttackRate : _rate);
        var target = _attackTimer >= interval - preAimLeadTime ? FindTarget() : null;
        if (target is not null) Aim(target);
        Turn();
        if (target is not null && _attackTimer >= interval) Attack(target);
    }

    /// <summary>A killed one may still lie there to be aimed at.</summary>
    private static IEnemy? Living(IEnemy? enemy) => enemy?.GetSceneObject() is { IsDestroyed: false } ? enemy : null;

    private Vector3 FlatWayTo(IEnemy enemy) => (enemy.GetSceneObject().Transform.Position - _spawnPoint.Position).Flat();

    private void Aim(IEnemy enemy)
    {
        var way = FlatWayTo(enemy);
        if (way.LengthSquared() > LeastWay) _desiredRotation = Geometry.LookRotation(way);
    }

    private void Turn() =>
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, _desiredRotation, Math.Clamp(Time.Delta * Math.Max(0f, rotationLerpSpeed), 0f, 1f));

    private IEnemy? FindTarget()
    {
        if (attackRange <= 0f) return null;
        var middle = PlayerBehaviour.Instance?.Transform.Position ?? Transform.Position;
        var count = Physics.OverlapSphere(middle, attackRange, _enemyBuffer, Mask);
        IEnemy? nearest = null;
        var least = float.PositiveInfinity;
        for (var i = 0; i < count; i++)
        {
            if (_enemyBuffer[i].Object.GetInParents<IEnemy>() is not { } enemy || !enemy.IsAlive()) continue;
            var distance = Vector3.DistanceSquared(enemy.GetSceneObject().Transform.Position, _spawnPoint.Position);
            if (distance < least) (nearest, least) = (enemy, distance);
        }
        return nearest;
    }

    private void Attack(IEnemy target)
    {
        var way = FlatWayTo(target);
        if (way.LengthSquared() <= LeastWay) return;
        _target = target;
        _direction = Vector3.Normalize(way);
        _isAttackAnimating = true;
        _isFirstAttackPending = false;
        _attackTimer = 0f;
        // A clip that is cut off never comes to its shot.
        _attackLeft = PetMotions.AttackLength;
        if (_animator is null) HandleAttackShootEvent();
        else _animator.SetTrigger(AnimatorHashHolder.AttackHash);
    }

    public void HandleAttackShootEvent()
    {
        if (_isDead || !_isAttackAnimating) return;
        FirePendingProjectile();
        _attackLeft = AttackEndDelay;
    }

    private void FirePendingProjectile()
    {
        AudioManager.Instance?.PetAttack();
        if (Living(_target) is { } target && FlatWayTo(target) is var way && way.LengthSquared() > LeastWay) _direction = Vector3.Normalize(way);
        var origin = _spawnPoint.Position;
        if (_projectilePool.Live()?.Get(_projectileTemplate, origin, Geometry.LookRotation(_direction)) is not { } shot) return;
        shot.Transform.LocalScale = new Vector3(_projectileSize);
        shot.Launch(origin, _direction, _damage, Mask);
    }

    public void Die()
    {
        if (_isDead) return;
        _isDead = true;
        ForgetAttack();
        if (_animator is not null)
        {
            _animator.Speed = 1f;
            _animator.ResetTrigger(AnimatorHashHolder.AttackHash);
            _animator.SetTrigger(PetMotions.Death);
        }
        _deathEnd = StartRoutine(HideDead());
    }

    private IEnumerator<Wait> HideDead()
    {
        yield return Wait.RealSeconds(Math.Max(0.01f, deathDisableFallbackDelay));
        HandleDeathFinishedEvent();
    }

    public void HandleDeathFinishedEvent()
    {
        if (_isDead) Object.SetActive(false);
    }

    public void ResetForNewRun()
    {
        Object.SetActive(true);
        _deathEnd?.Stop();
        ForgetAttack();
        _isDead = false;
        _isFirstAttackPending = true;
        _attackTimer = 0f;
        if (_animator is null) return;
        _animator.Speed = 1f;
        _animator.Rebind();
    }

    private void ForgetAttack()
    {
        _target = null;
        _isAttackAnimating = false;
        _direction = Vector3.Zero;
        _desiredRotation = Transform.Rotation;
    }
}
