namespace Korvane.Game.Modes;

/// <summary>
/// A pet that has turned against the fighter. It stays where it is, looks at him a second before it shoots, and nothing but
/// damage impresses it. It wears the body of one of the player's own cards.
/// </summary>
public class EnemyPetBehaviour : Component, IEnemy, IEnemyHealth, IPetBody
{
    public static readonly string AttackHash = AnimatorHashHolder.AttackHash, DeathHash = PetMotions.Death;

    private const float LeastWay = 0.0001f, AttackEndDelay = 0.25f;

    public Animator? animator;
    public ProjectileTemplate? projectileTemplate;
    public Transform? projectileSpawnPoint, petVisualParent;

    /// <summary>0 takes the player's layer.</summary>
    public int playerMask;
    public float defaultRate = 1f, defaultDamage = 1f, defaultHp = 10f;

    /// <summary>Seconds before the first shot.</summary>
    public float firstAttackRate = 0.1f;
    public float attackRange = 8f, rotationLerpSpeed = 10f, preAimLeadTime = 1f, fallbackColliderRadius = 0.6f;
    public float deathFinishFallbackDelay = 1.1f, deathSinkDistance = 1.5f, deathSinkDuration = 0.35f;

    private float rate, damage, maxHp, currentHp, attackTimer, _attackLeft;
    private bool isAttackAnimating, isDead, isFirstAttackPending = true, isDeathSinking;
    private Transform? pendingAttackTarget;
    private Vector3 pendingAttackDirection;
    private SceneObject? currentPetVisual;
    private Routine? deathFinishRoutine;
    private Quaternion desiredRotation = Quaternion.Identity;
    private bool hasDesiredRotation;
    private Vector3 projectileSize = Vector3.One;

    public float Rate => rate;
    public float Damage => damage;
    public int MaxHp => (int)MathF.Ceiling(maxHp);
    public float CurrentHp => currentHp;
    public bool IsAlive() => !isDead;
    public bool IsLastHit(float value) => value >= currentHp;
    public bool IsLifeStealActive(float value) => IsLastHit(value);
    public bool IsElitEnemy() => false;
    public SceneObject GetSceneObject() => Object;
    public Transform GetTDPos() => projectileSpawnPoint ?? Transform;

    protected override void OnCreate()
    {
        Object.Layer = Layers.Enemy;
        if (Object.GetInChildren<Collider>(includeInactive: true) is not null) return;
        var radius = Math.Max(0.1f, fallbackColliderRadius);
        Object.Add(new SphereCollider { Radius = radius, Center = new Vector3(0f, radius, 0f) });
    }

    protected override void Start()
    {
        animator ??= Object.GetInChildren<Animator>(includeInactive: true);
        projectileSpawnPoint ??= Transform;
        if (rate <= 0f) rate = defaultRate;
        if (damage <= 0f) damage = defaultDamage;
        if (maxHp <= 0f) StartEnemy(defaultHp, damage);
        AimAt(Transform.Forward);
    }

    public void Configure(Skill? skill, float hp, float attackDamage, float attackRate)
    {
        if (skill is not null)
        {
            SetPetVisual(skill.visualTemplate);
            projectileTemplate = skill.projectileTemplate;
        }
        StartEnemy(hp, attackDamage);
        rate = attackRate > 0f ? attackRate : ResolveSkillStat(skill, Stat.Rate, defaultRate);
    }

    public static float ResolveSkillStat(Skill? skill, string statName, float fallback)
    {
        foreach (var modifier in skill?.stats ?? [])
            if (modifier.stat?.statName is { Length: > 0 } name && name.Equals(statName, StringComparison.OrdinalIgnoreCase))
                return modifier.baseValue > 0f ? modifier.baseValue : fallback;
        return fallback;
    }

    public void SetPetVisual(Func<SceneObject>? template)
    {
        currentPetVisual?.Destroy();
        currentPetVisual = null;
        if (template is null) return;
        currentPetVisual = Scene.Build(() =>
        {
            var body = template();
            body.Transform.SetParent(petVisualParent ?? Transform, keepWorldPlace: false);
            return body;
        });
        SetLayer(Transform);
        if (currentPetVisual.GetInChildren<PetAnimFB>(includeInactive: true) is { } relay)
        {
            projectileSpawnPoint = relay.ProjectileSpawnPoint;
            projectileSize = new Vector3(relay.projectileSize > 0f ? relay.projectileSize : 1f);
        }
        animator = currentPetVisual.GetInChildren<Animator>(includeInactive: true);
        ResetAnimator();
    }

    private static void SetLayer(Transform top)
    {
        top.Object.Layer = Layers.Enemy;
        for (var i = 0; i < top.ChildCount; i++) SetLayer(top.Child(i));
    }

    private void ResetAnimator()
    {
        if (animator is null) return;
        animator.Speed = 1f;
        animator.Rebind();
    }

    public void StartEnemy(float hp, float damage)
    {
        maxHp = currentHp = Math.Max(1f, hp > 0f ? hp : defaultHp);
        this.damage = damage > 0f ? damage : defaultDamage;
        ForgetAttack();
        isDead = isDeathSinking = false;
        isFirstAttackPending = true;
        attackTimer = 0f;
        ResetAnimator();
        Object.SetActive(true);
        Object.Layer = Layers.Enemy;
    }

    public void StartEnemyForSkillTestScene(float hp, float damage, bool isMove) => StartEnemy(hp, damage);

    private void ForgetAttack()
    {
        pendingAttackTarget = null;
        pendingAttackDirection = Vector3.Zero;
        isAttackAnimating = hasDesiredRotation = false;
    }

    protected override void Update()
    {
        if (isAttackAnimating && (_attackLeft -= Time.Delta) <= 0f) isAttackAnimating = false;
        if (isDead || CurrentRun.Instance is not { IsFightOn: true } || GameManager.Instance is { IsGameStopped: true }
            || projectileTemplate is null || rate <= 0f || damage <= 0f) return;
        if (isAttackAnimating)
        {
            if (pendingAttackTarget is { Object.IsDestroyed: false } prey) AimAt(FlatWayTo(prey));
            Turn();
            return;
        }
        var interval = Math.Max(0.01f, isFirstAttackPending ? firstAttackRate : rate);
        attackTimer += Time.Delta;
        var target = attackTimer >= Math.Max(0f, interval - preAimLeadTime) ? FindTarget() : null;
        if (target is not null) AimAt(FlatWayTo(target));
        Turn();
        if (target is not null && attackTimer >= interval) QueueAttack(target);
    }

    private Transform? FindTarget() =>
        PlayerBehaviour.Instance is { IsDead: false } player && attackRange > 0f
        && Vector3.Distance(player.Transform.Position, Transform.Position) <= attackRange
            ? player.Transform : null;

    private Vector3 FlatWayTo(Transform target) => (target.Position - GetTDPos().Position).Flat();

    private void AimAt(Vector3 way)
    {
        if (way.LengthSquared() <= LeastWay) return;
        desiredRotation = Geometry.LookRotation(way);
        hasDesiredRotation = true;
    }

    private void Turn()
    {
        if (hasDesiredRotation)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, desiredRotation, Math.Clamp(Time.Delta * Math.Max(0f, rotationLerpSpeed), 0f, 1f));
    }

    private void QueueAttack(Transform target)
    {
        var way = FlatWayTo(target);
        if (isDead || way.LengthSquared() <= LeastWay) return;
        (pendingAttackTarget, pendingAttackDirection) = (target, Vector3.Normalize(way));
        isAttackAnimating = true;
        isFirstAttackPending = false;
        attackTimer = 0f;
        _attackLeft = PetMotions.AttackLength; // a clip that is cut off never comes to its shot
        AimAt(way);
        if (animator is null) HandleAttackShootEvent();
        else animator.SetTrigger(AttackHash);
    }

    public void HandleAttackShootEvent()
    {
        if (isDead || !isAttackAnimating) return;
        FirePendingProjectile();
        _attackLeft = AttackEndDelay;
    }

    public void AttackCompleted() => HandleAttackShootEvent();

    private void FirePendingProjectile()
    {
        if (projectileTemplate is not { } template) return;
        AudioManager.Instance?.PetAttack();
        if (pendingAttackTarget is { Object.IsDestroyed: false } target && FlatWayTo(target) is var way && way.LengthSquared() > LeastWay)
            pendingAttackDirection = Vector3.Normalize(way);
        if (pendingAttackDirection.LengthSquared() <= LeastWay) return;
        var origin = GetTDPos().Position;
        var shot = EncounterSpawn.Build(() => template.Build(Transform), origin, Geometry.LookRotation(pendingAttackDirection));
        shot.Transform.SetParent(null); // it flies on when the pet falls
        shot.Transform.LocalScale = projectileSize;
        (shot.Get<EnemyPetProjectile>() ?? shot.Add(new EnemyPetProjectile()))
            .Launch(origin, pendingAttackDirection, damage, playerMask != 0 ? playerMask : Physics.Mask(Layers.Player), Object);
    }

    public void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        if (isDead) return;
        var lost = Math.Min(currentHp, Math.Max(0f, damage));
        currentHp -= lost;
        if (lost > 0f)
        {
            FxManager.instance?.WriteEnemyTextDamage(lost, GetTDPos().Position, isCrit);
            FxManager.instance?.EnemyTDParticle(GetTDPos().Position);
            DungeonEnemyPetHPController.Instance?.ApplyEnemyPetDamage(lost);
        }
        if (currentHp <= 0f) Die();
    }

    public void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect) => TakeDamage(damage, isCrit, playregularhit: false);
    public void TakeDamageFromEffect(float damage) => TakeDamage(damage, isCrit: false, playregularhit: false);

    /// <summary>A pull: it moves nothing, but it hurts.</summary>
    public void TakeDamage(Vector3 directionKnockback, float damage) => TakeDamage(damage, isCrit: false, playregularhit: false);
    public void TakeDamageOnlyEffect(EffectTypeDuration typeEffect) { }
    public void AddForce(Vector3 direction, float force) { }
    public void VoidEffect() { }
    public void Freeze(bool slowStarted) { }
    public void StunActive() { }
    public void SetIceEffectActive(bool isActive) { }

    public void Die()
    {
        if (isDead) return;
        isDead = true;
        ForgetAttack();
        if (currentHp > 0f)
        {
            var left = currentHp;
            currentHp = 0f;
            DungeonEnemyPetHPController.Instance?.ApplyEnemyPetDamage(left);
        }
        DungeonEnemyPetManager.TryHandleEnemyPetDie(this);
        deathFinishRoutine?.Stop();
        if (animator is null)
        {
            StartDeathSink();
            return;
        }
        animator.Speed = 1f;
        animator.ResetTrigger(AttackHash);
        animator.SetTrigger(DeathHash);
        deathFinishRoutine = StartRoutine(SinkLater());
    }

    /// <summary>For a clip that never tells its end.</summary>
    private IEnumerator<Wait> SinkLater()
    {
        yield return Wait.Seconds(Math.Max(0.01f, deathFinishFallbackDelay));
        StartDeathSink();
    }

    public void HandleDeathFinishedEvent() => StartDeathSink();

    public void StartDeathSink()
    {
        if (!isDead || isDeathSinking) return;
        isDeathSinking = true;
        animator?.Speed = 0f;
        StartRoutine(Sink());
    }

    private IEnumerator<Wait> Sink()
    {
        deathFinishRoutine?.Stop();
        var lying = Transform.Position;
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.Delta / Math.Max(0.01f, deathSinkDuration));
            Transform.Position = lying - Vector3.UnitY * (Math.Max(0f, deathSinkDistance) * t);
            yield return default;
        }
        Object.Destroy();
    }
}
