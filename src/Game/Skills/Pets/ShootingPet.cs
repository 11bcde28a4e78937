namespace Korvane.Game.Skills;

/// <summary>
/// An animal that stands and shoots, whoever it belongs to: it looks at its prey a second before, turns, and its clip tells when the shot
/// leaves.
/// </summary>
public abstract class ShootingPet : Component
{
    private const float AttackEndDelay = 0.25f, LeastWay = 0.0001f;

    public float defaultRate = 1f, defaultDamage = 1f;

    /// <summary>Seconds before the first attack of a run.</summary>
    public float firstAttackRate = 0.1f;
    public float attackRange = 8f, rotationLerpSpeed = 10f;

    /// <summary>It looks at its prey so many seconds before it attacks.</summary>
    public float preAimLeadTime = 1f;

    private SceneObject? _visual;
    private bool _isAttacking, _isFirstAttack = true;
    private float _attackTimer, _attackLeft;
    private Transform? _target;
    private Vector3 _direction;
    private Quaternion? _desired;

    /// <summary>Of the body, which may be exchanged.</summary>
    protected Animator? Animator { get; private set; }
    protected float ShotSize { get; private set; } = 1f;

    /// <summary>Where its shots start.</summary>
    protected Transform Muzzle { get => field ?? Transform; private set; }

    /// <summary>Seconds from attack to attack.</summary>
    public float Rate { get; protected set; }
    public float Damage { get; protected set; }
    public bool IsDead { get; protected set; }

    /// <summary>Whether there is a fight, and everything that a shot needs.</summary>
    protected abstract bool CanFight { get; }
    protected abstract Transform? FindTarget();
    protected abstract void Shoot(Vector3 from, Vector3 direction);
    public abstract void HandleDeathFinishedEvent();

    public void SetPetVisual(Func<SceneObject>? template)
    {
        _visual?.Destroy();
        (_visual, Animator, Muzzle) = (null, null, Transform);
        if (template is null) return;
        _visual = Scene.Build(() =>
        {
            var body = template();
            body.Transform.SetParent(Transform, keepWorldPlace: false);
            return body;
        });
        if (_visual.GetInChildren<PetAnimFB>(includeInactive: true) is { } body) (Muzzle, ShotSize) = (body.ProjectileSpawnPoint, body.projectileSize);
        Animator = _visual.GetInChildren<Animator>(includeInactive: true);
        ResetAnimator();
    }

    protected override void Update()
    {
        if (_isAttacking && (_attackLeft -= Time.Delta) <= 0f) _isAttacking = false;
        if (IsDead || Rate <= 0f || Damage <= 0f || CurrentRun.Instance is not { IsFightOn: true } || GameManager.Instance is { IsGameStopped: true }
            || !CanFight) return;
        var target = _target is { Object.IsDestroyed: false } ? _target : null; // a killed one may still lie there to be aimed at
        var isDue = false;
        if (!_isAttacking)
        {
            _attackTimer += Time.Delta;
            var interval = Math.Max(0.01f, _isFirstAttack ? firstAttackRate : Rate);
            isDue = _attackTimer >= interval;
            target = _attackTimer >= interval - preAimLeadTime ? FindTarget() : null;
        }
        if (target is not null && FlatWayTo(target) is var way && way.LengthSquared() > LeastWay) _desired = Geometry.LookRotation(way);
        if (_desired is { } desired)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, desired, Math.Clamp(Time.Delta * Math.Max(0f, rotationLerpSpeed), 0f, 1f));
        if (isDue && target is not null) Attack(target);
    }

    private Vector3 FlatWayTo(Transform target) => (target.Position - Muzzle.Position).Flat();

    private void Attack(Transform target)
    {
        var way = FlatWayTo(target);
        if (way.LengthSquared() <= LeastWay) return;
        (_target, _direction) = (target, Vector3.Normalize(way));
        (_isAttacking, _isFirstAttack, _attackTimer) = (true, false, 0f);
        _attackLeft = PetMotions.AttackLength; // a clip that is cut off never comes to its shot
        if (Animator is null) HandleAttackShootEvent();
        else Animator.SetTrigger(AnimatorHashHolder.AttackHash);
    }

    /// <summary>The attack has come to its shot.</summary>
    public void HandleAttackShootEvent()
    {
        if (IsDead || !_isAttacking) return;
        AudioManager.Instance?.PetAttack();
        if (_target is { Object.IsDestroyed: false } target && FlatWayTo(target) is var way && way.LengthSquared() > LeastWay)
            _direction = Vector3.Normalize(way);
        Shoot(Muzzle.Position, _direction);
        _attackLeft = AttackEndDelay;
    }

    /// <summary>For another run, or its end.</summary>
    protected void ForgetAttack()
    {
        (_target, _desired, _isAttacking, _isFirstAttack, _attackTimer) = (null, null, false, true, 0f);
    }

    protected void ResetAnimator()
    {
        if (Animator is null) return;
        Animator.Speed = 1f;
        Animator.Rebind();
    }

    protected void PlayDeath()
    {
        if (Animator is null) return;
        Animator.Speed = 1f;
        Animator.ResetTrigger(AnimatorHashHolder.AttackHash);
        Animator.SetTrigger(PetMotions.Death);
    }
}
