/*
 * Drives a zombie from its start to its blows at the player. OnCreate gathers the components and
 * picks a model once, while StartEnemy resets the state for each life and must run before it
 * fights. Update first advances pushes and stuns, then leaves if the zombie is dead, waiting or
 * held, and otherwise lets Approach walk or strike. With an animator the damage waits for
 * AttackCompleted; without one it falls at once. The flags and timers are shared with the part
 * that handles damage and death.
 */
namespace Korvane.Game.Modes;

/// <summary>
/// One of the horde: it walks at the fighter, claws at him from close by, and suffers from his punches and skills like any enemy.
/// The other files of the class hold what is done to it, and its death.
/// </summary>
public partial class DungeonZombieBehaviour : Component, IEnemy, IStatusEffectTarget
{
    public const string IsRunningHash = "isWalking", AttackHash = "Attack", HitHash = "hit", DeathHash = "death", WalkBlend = "walkBlend";

    private const float LeastWay = 0.01f;

    public ZombieHPControl? zombieHpControl;
    public EnemyEffectHolder? enemyEffectHolder;
    public Transform? takeDamagePos;
    public SceneObject? visualsRoot;
    public Animator? animator;

    /// <summary>One of them is shown.</summary>
    public SceneObject?[] modelVariants = new SceneObject?[4];

    public float moveSpeed = 2f, freezeSlowdownPercent = 70f, stopDistance = 1.5f, turnSpeed = 8f;
    public (float Min, float Max) startDelayRange = (0f, 0.1f);

    /// <summary>A push lasts the inverse of its pace, and never longer than the second value.</summary>
    public float knockbackMoveSpeed = 2.5f, knockbackFailSafeDuration = 1.25f;
    public float attackRange = 1.75f, attackCooldown = 1f, attackDamageMultiplier = 1f;
    public int maskPlayer = Physics.Mask(Layers.Player);

    private readonly List<Collider> cachedColliders = [];
    private readonly Collider[] attackCols = new Collider[1];
    private PoolControl? poolControl;
    private PlayerStatController? playerStats;
    private Vector3 birnPos;
    /// <summary>
    /// Stays -1 when no variant is set.
    /// </summary>
    private int selectedModelIndex = -1;

    private float damageValue, attackTimer, _startsIn;
    private bool isDead, canAct, freezeActive, _isWalking;

    /// <summary>What is left of its pace in the ice.</summary>
    private float FreezeFactor => freezeActive && freezeSlowdownPercent >= 0f ? 1f - Math.Min(1f, freezeSlowdownPercent / 100f) : 1f;

    protected override void OnCreate()
    {
        // Comes first because the animator search below, unlike the others, does not ask for
        // inactive children, and so should meet the shown model.
        ChooseModel();
        zombieHpControl ??= Object.GetInChildren<ZombieHPControl>(includeInactive: true);
        enemyEffectHolder ??= Object.GetInChildren<EnemyEffectHolder>(includeInactive: true);
        takeDamagePos ??= Transform;
        visualsRoot ??= Object;
        animator ??= Object.GetInChildren<Animator>();
        if (animator is not null)
        {
            animator.Transform.LocalScale = new Vector3(Rand.Range(1.3f, 1.7f));
            animator.SetFloat(WalkBlend, Rand.Value);
        }
        Object.GetAllInChildren(cachedColliders, includeInactive: true);
        poolControl = Object.GetInChildren<PoolControl>(includeInactive: true);
        // Taken once at creation; StartEnemy does not renew it. Approach uses its X to spread the
        // horde.
        birnPos = Transform.Position;
    }

    private void ChooseModel()
    {
        var count = modelVariants.Count(static m => m is not null);
        if (count == 0) return;
        var pick = Rand.Range(0, count);
        // pick counts down over the set variants alone. With the second of four empty and pick 1,
        // the first lowers it to 0, the gap is passed over and the third is chosen; after that it
        // is negative and matches nothing.
        for (var i = 0; i < modelVariants.Length; i++)
            if (modelVariants[i] is not null && pick-- == 0) selectedModelIndex = i;
        ShowChosenModel();
    }

    private void ShowChosenModel()
    {
        for (var i = 0; i < modelVariants.Length; i++) modelVariants[i]?.SetActive(i == selectedModelIndex);
    }

    /// <summary>A new life, also of one that comes back from a pool.</summary>
    public void StartEnemy(float hp, float damage)
    {
        // Otherwise the routine of the last death would go on to sink and remove the new life.
        _despawn?.Stop();
        isDead = canAct = freezeActive = isKnockbackActive = isUnderVoidEffect = false;
        _stunLeft = attackTimer = 0f;
        Object.Layer = Layers.Enemy;
        damageValue = damage;
        enemyEffectHolder?.ResetAllEffects();
        foreach (var collider in cachedColliders) collider.Enabled = true;
        // Needs the stun and ice flags already reset, or the old pace would carry over.
        SetAnimatorPace();
        visualsRoot?.SetActive(true);
        ShowChosenModel();
        zombieHpControl?.CreateEnemy(hp);
        _startsIn = Rand.Range(startDelayRange.Min, startDelayRange.Max);
    }

    /// <summary>
    /// isMove has no influence; the zombie starts as it would elsewhere.
    /// </summary>
    public void StartEnemyForSkillTestScene(float hp, float damage, bool isMove) => StartEnemy(hp, damage);

    /// <summary>No two walk in step.</summary>
    private void SetAnimatorPace()
    {
        // Stun outranks ice, and ice the normal pace, which is drawn anew on each call.
        animator?.Speed = _stunLeft > 0f ? 0f : freezeActive ? FreezeFactor : Rand.Range(1f, 1.15f);
    }

    protected override void Update()
    {
        var dt = Time.Delta;
        // Both run before the early return, so a push or stun also runs out while the zombie waits
        // to start or the run is over.
        StepPush(dt);
        StepStun(dt);
        if (!canAct && (_startsIn -= dt) <= 0f) canAct = true;
        if (isDead || !canAct || Scene.Cached(ref playerStats) is not { } player || CurrentRun.Instance is { IsOver: true }) return;

        if (isUnderVoidEffect && (voidEffectTimer -= dt) <= 0f) isUnderVoidEffect = false;
        // While any of these holds, the zombie stands and its attack cooldown does not run either.
        if (DungeonGameController.Instance is { ShouldBlockDungeonStart: true } || CurrentRun.Instance is { IsStarted: false }
            || GameManager.Instance is { IsGameStopped: true } || isKnockbackActive || _stunLeft > 0f || isUnderVoidEffect)
        {
            SetWalking(false);
            return;
        }
        // Ice slows the cooldown like the steps: at 70 percent the factor is 0.3, so one second
        // takes about 3.3.
        attackTimer -= dt * FreezeFactor;
        Approach(player.Transform.Position, dt);
    }

    /// <summary>They come in a broad front, so each has its own point on the fighter's line.</summary>
    private void Approach(Vector3 player, float dt)
    {
        var place = Transform.Position;
        // A zombie created at X 5 heads for X 1 on the player's Z. Distance is measured to this
        // point, though the zombie faces the player himself.
        var goal = new Vector3(0.2f * birnPos.X, 0f, player.Z);
        var distance = (goal - place).Flat().Length();
        var look = (player - place).Flat();
        if (look.Length() > LeastWay) Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Geometry.LookRotation(look), Math.Min(1f, dt * turnSpeed));
        // The larger of the two ranges decides where it halts, 1.75 by default.
        if (distance > attackRange && distance > stopDistance)
        {
            Transform.Position = Geometry.MoveTowards(place.Flat(), goal, moveSpeed * FreezeFactor * dt);
            SetWalking(true);
            return;
        }
        SetWalking(false);
        if (distance > attackRange || attackTimer > 0f) return;
        // The cooldown counts from the start of the blow, not from its hit.
        attackTimer = Math.Max(0.01f, attackCooldown);
        if (animator is null) DealDamageToPlayer();
        else animator.SetTrigger(AttackHash);
    }

    private void SetWalking(bool isWalking)
    {
        // The animator is written to on a change, not in each frame.
        if (_isWalking == isWalking) return;
        _isWalking = isWalking;
        animator?.SetBool(IsRunningHash, isWalking);
    }

    /// <summary>The claws of its clip are down.</summary>
    public void AttackCompleted()
    {
        if (!isDead) DealDamageToPlayer();
    }

    private void DealDamageToPlayer()
    {
        // Reach is tested anew at the moment of the hit, so a player who has moved away is spared.
        // The sphere sits one unit above the zombie's position, and the array of one limits the
        // blow to a single collider.
        if (playerStats.Live() is null || Physics.OverlapSphere(Transform.Position + Vector3.UnitY, attackRange, attackCols, maskPlayer) == 0) return;
        // A negative multiplier counts as 0, so a blow cannot turn into healing.
        attackCols[0].Object.GetInChildren<IHPControl>(includeInactive: true)?.SetHpValue(damageValue * Math.Max(0f, attackDamageMultiplier), Object);
        AudioManager.Instance?.PlayPunch(0.4f);
    }
}
