/*
 * Runs an enemy pet from its set-up to its removal. Configure gives it a card's body, projectile
 * and rate and calls StartEnemy, which resets health, flags and animation; Start does that with
 * defaults if nobody has yet. While it lives, FindTarget and Shoot supply the attack of the base
 * class, and the calls that hurt end in one TakeDamage, which reports the loss to the HP display.
 * Die leads to StartDeathSink, at once or by way of the death clip or a timer, and there the body
 * sinks and is destroyed.
 */
namespace Korvane.Game.Modes;

/// <summary>
/// A pet that has turned against the fighter. It stays where it is, looks at him a second before it shoots, and nothing but
/// damage impresses it. It wears the body of one of the player's own cards.
/// </summary>
public class EnemyPetBehaviour : ShootingPet, IEnemy, IEnemyHealth
{
    public ProjectileTemplate? projectileTemplate;

    /// <summary>0 takes the player's layer.</summary>
    public int playerMask;
    public float defaultHp = 10f, fallbackColliderRadius = 0.6f;
    public float deathFinishFallbackDelay = 1.1f, deathSinkDistance = 1.5f, deathSinkDuration = 0.35f;

    /// <summary>
    /// A maxHp of 0 means that the pet has not been started yet; Start relies on this.
    /// </summary>
    private float maxHp, currentHp;
    private bool isDeathSinking;
    private Routine? deathFinishRoutine;

    protected override bool CanFight => projectileTemplate is not null;
    /// <summary>
    /// Rounded up, so that 10.2 points show as 11 and a started pet never shows a maximum of 0.
    /// </summary>
    public int MaxHp => (int)MathF.Ceiling(maxHp);
    public float CurrentHp => currentHp;
    public bool IsAlive() => !IsDead;
    public bool IsLastHit(float value) => value >= currentHp;
    public bool IsLifeStealActive(float value) => IsLastHit(value);
    public bool IsElitEnemy() => false;
    public SceneObject GetSceneObject() => Object;
    public Transform GetTDPos() => Muzzle;

    protected override void OnCreate()
    {
        Object.Layer = Layers.Enemy;
        if (Object.GetInChildren<Collider>(includeInactive: true) is not null) return;
        var radius = Math.Max(0.1f, fallbackColliderRadius);
        // The centre is raised by the radius, so that the sphere rests on the ground instead of
        // being half sunk in it.
        Object.Add(new SphereCollider { Radius = radius, Center = new Vector3(0f, radius, 0f) });
    }

    protected override void Start()
    {
        // Values above 0 were set by an earlier Configure or StartEnemy and must survive; only the
        // gaps are filled.
        if (Rate <= 0f) Rate = defaultRate;
        if (Damage <= 0f) Damage = defaultDamage;
        if (maxHp <= 0f) StartEnemy(defaultHp, Damage);
    }

    /// <summary>
    /// Without a skill the present body and projectile stay. The rate is the given one if above 0,
    /// else the skill's, else the default.
    /// </summary>
    public void Configure(Skill? skill, float hp, float attackDamage, float attackRate)
    {
        if (skill is not null)
        {
            SetPetVisual(skill.visualTemplate);
            // The new body brings objects with layers of their own, so the whole tree is put on
            // the enemy layer after the visual is set.
            SetLayer(Transform);
            projectileTemplate = skill.projectileTemplate;
        }
        StartEnemy(hp, attackDamage);
        Rate = attackRate > 0f ? attackRate : ResolveSkillStat(skill, Stat.Rate, defaultRate);
    }

    /// <summary>
    /// The first modifier of that name decides, whatever its case. If its value is 0 or less the
    /// fallback is returned at once, and later modifiers of the same name are not looked at.
    /// </summary>
    public static float ResolveSkillStat(Skill? skill, string statName, float fallback)
    {
        foreach (var modifier in skill?.stats ?? [])
            if (modifier.stat?.statName is { Length: > 0 } name && name.Equals(statName, StringComparison.OrdinalIgnoreCase))
                return modifier.baseValue > 0f ? modifier.baseValue : fallback;
        return fallback;
    }

    private static void SetLayer(Transform top)
    {
        top.Object.Layer = Layers.Enemy;
        for (var i = 0; i < top.ChildCount; i++) SetLayer(top.Child(i));
    }

    public void StartEnemy(float hp, float damage)
    {
        // Zero or less means the default, and anything else is lifted to at least 1: 0 gives 10
        // with the default field, 0.5 gives 1.
        maxHp = currentHp = Math.Max(1f, hp > 0f ? hp : defaultHp);
        Damage = damage > 0f ? damage : defaultDamage;
        ForgetAttack();
        IsDead = isDeathSinking = false;
        ResetAnimator();
        Object.SetActive(true);
        Object.Layer = Layers.Enemy;
    }

    public void StartEnemyForSkillTestScene(float hp, float damage, bool isMove) => StartEnemy(hp, damage);

    protected override Transform? FindTarget() =>
        PlayerBehaviour.Instance is { IsDead: false } player && attackRange > 0f
        && Vector3.Distance(player.Transform.Position, Transform.Position) <= attackRange
            ? player.Transform : null;

    public void AttackCompleted() => HandleAttackShootEvent();

    protected override void Shoot(Vector3 from, Vector3 direction)
    {
        if (projectileTemplate is not { } template) return;
        var shot = EncounterSpawn.Build(() => template.Build(Transform), from, Geometry.LookRotation(direction));
        shot.Transform.SetParent(null); // it flies on when the pet falls
        // Set after the shot has left its parent, so the pet's own scale does not multiply it.
        shot.Transform.LocalScale = new Vector3(ShotSize);
        (shot.Get<EnemyPetProjectile>() ?? shot.Add(new EnemyPetProjectile()))
            .Launch(from, direction, Damage, playerMask != 0 ? playerMask : Physics.Mask(Layers.Player), Object);
    }

    public void TakeDamage(float damage, bool isCrit, bool playregularhit)
    {
        if (IsDead) return;
        // Only what was really there is lost: a hit of 10 on 4 points counts as 4, in the number
        // shown and on the display. Negative damage counts as 0.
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
        if (IsDead) return;
        // Set before anything is told of the death, so that a call coming back here returns at the
        // guard.
        IsDead = true;
        ForgetAttack();
        // Killed with points left, not by damage: the rest is reported as a loss, so that the
        // display does not keep it.
        if (currentHp > 0f)
        {
            var left = currentHp;
            currentHp = 0f;
            DungeonEnemyPetHPController.Instance?.ApplyEnemyPetDamage(left);
        }
        DungeonEnemyPetManager.TryHandleEnemyPetDie(this);
        deathFinishRoutine?.Stop();
        if (Animator is null)
        {
            StartDeathSink();
            return;
        }
        PlayDeath();
        // Whichever comes first, the end of the clip or this timer, starts the sinking.
        deathFinishRoutine = StartRoutine(SinkLater());
    }

    /// <summary>For a clip that never tells its end.</summary>
    private IEnumerator<Wait> SinkLater()
    {
        yield return Wait.Seconds(Math.Max(0.01f, deathFinishFallbackDelay));
        StartDeathSink();
    }

    public override void HandleDeathFinishedEvent() => StartDeathSink();

    public void StartDeathSink()
    {
        // Both the clip's event and the timer may arrive; the flag lets only the first through, so
        // a single Sink moves the body.
        if (!IsDead || isDeathSinking) return;
        isDeathSinking = true;
        Animator?.Speed = 0f;
        StartRoutine(Sink());
    }

    private IEnumerator<Wait> Sink()
    {
        // If the clip's event came first, the timer is still pending and no longer needed.
        deathFinishRoutine?.Stop();
        var lying = Transform.Position;
        for (var t = 0f; t < 1f;)
        {
            // Here t is the part of the way done: a frame of 0.07 s in 0.35 s adds 0.2, which is
            // 0.3 of a depth of 1.5. The floor of 0.01 keeps a duration of 0 from dividing by
            // zero.
            t = Math.Min(1f, t + Time.Delta / Math.Max(0.01f, deathSinkDuration));
            Transform.Position = lying - Vector3.UnitY * (Math.Max(0f, deathSinkDistance) * t);
            yield return default;
        }
        Object.Destroy();
    }
}
