namespace Korvane.Game.Combat;

/// <summary>
/// Base of every enemy that walks at the ring. Kinds say how they differ by the virtual operations below.
/// Tuning and lifecycle are here; the update schedule, movement, damage and carried rewards have files of their own.
/// </summary>
public partial class EnemyBehaviour : Component, IEnemy, IStatusEffectTarget, ISkillHitLimitProvider, ISkillTargetPointProvider
{
    protected const string
        moveHash = "isWalking", attackHash = "Punch", climbHash = "climb1",
        deathHash = "death", hitHash = "hit", hitStartHash = "hitStart", hitEndHash = "hitEnd";

    protected const int MaskPlayer = 1 << Layers.Player, MaskEnemy = 1 << Layers.Enemy, MaskGround = 1 << Layers.Ground,
        MaskFrontBorder = 1 << Layers.RingBorder;

    /// <summary>Raised by every death, also of bosses; not when an enemy escapes or is cleared away.</summary>
    public static event Action<EnemyBehaviour>? AnyEnemyDied;

    public enemyType typeEnemy;

    /// <summary>Seconds between attacks; 0 stands for 1.25.</summary>
    public float attackFrequance;

    /// <summary>Where a plain enemy stops before the player and attacks.</summary>
    public float senseCheckPlayer = 2f;
    public float speedMultiplier = 2.3f;

    /// <summary>Distance at which its stretched arm touches the player; the clip covers the rest.</summary>
    public float armReach = 1.45f;
    public float preRingMoveSpeedScale = 0.65f, approachMoveSpeedScale = 1.15f, combatMoveSpeedScale = 0.8f;
    public float freezeSlowdownPercent = 70f;

    public Animator? anim;
    public Transform? takeDamagePos, bouncingTarget, shadowTransform;

    // Found once: a pooled enemy keeps them
    private PlayerStatController? psc;
    private EnemyHPControl? enemyHPControl;
    private EnemyEffectHolder? enemyEffectHolder;
    private PoolControl? enemyPool;
    private EnemyItemController? extraItems;
    private EnemyCombatUnitAdapter? combatUnitAdapter;
    private Action? _checkGameStop;

    private float _damage;
    private float _attackFrequance;
    private float _startSpeed = 1f, _startSpeedwRange = 1f, _extraSpeed = 1f;

    /// <summary>Of one that waits: the part of its pace, and how far from the ropes it stands ready.</summary>
    private float _haste, _waitsAt;
    private float slowSettings = 1f;
    private float _stunLeft;
    private bool freezeActive, _isFirstStunDetected;
    private bool isStopped, _isWalking;

    /// <summary>The fighter is down; whoever stands celebrates behind the panel.</summary>
    private bool _cheers;
    private bool _isDead, _isDespawningOrRemoved;

    private const float AppearTime = 0.28f;
    private Vector3 _modelSize;
    private float _appeared;

    private float _multiplierTalentGold = 1f, _multiplierItemGold = 1f, _multiplierTalentExp = 1f;

    protected static GameManager? GameManagerRef => GameManager.Instance;
    protected static InGameUI? InGameUIRef => GameManager.Instance?.GetInGameUI;
    protected PlayerStatController? PlayerStats => psc.Live();
    public EnemyHPControl? EnemyHpControl => enemyHPControl.Live() ?? (enemyHPControl = Object.GetInChildren<EnemyHPControl>(true));
    public EnemyEffectHolder? EnemyEffectHolderRef => enemyEffectHolder.Live() ?? (enemyEffectHolder = Object.GetInChildren<EnemyEffectHolder>(true));
    public EnemyItemController? EnemyItems => extraItems.Live() ?? (extraItems = Object.GetInChildren<EnemyItemController>(true));
    public Transform? PlayerTransform => PlayerStats?.Transform;
    public float PlayerRange => PlayerStats?.Range ?? 0f;

    /// <summary>Of one attack, before auras.</summary>
    public float DamageValue => _damage;
    public bool IsDead => _isDead;
    public bool IsStopped => isStopped;
    public bool IsKnockbackActive => _isKnockBackActive;
    public virtual bool IsBossEnemy => false;

    private bool IsStunned => _stunLeft > 0f;
    protected bool IsOutOfPlay => _isDead || _isDespawningOrRemoved;

    public bool IsAlive() => !_isDead;
    public SceneObject GetSceneObject() => Object;
    public Transform GetTDPos() => takeDamagePos ?? Transform;
    public bool IsElitEnemy() => EnemyItems is { IsPowerfullEnemy: true };
    public bool IsLifeStealActive(float value) => EnemyHpControl?.IsLastHit(value) ?? false;

    // Hooks of the kinds
    protected virtual void OnStartInternal() { }
    protected virtual void OnEnemyStarted(float hp, float damage, bool isSkillTestScene) { }
    protected virtual void OnEnemyRespawned() { }
    protected virtual void OnBeforeAttack() { }
    protected virtual void OnAfterAttackCompleted() { }
    protected virtual void OnBeforeDie() { }
    protected virtual void OnAfterDie() { }

    protected virtual float GetConfiguredHp(float baseHp) => !IsBossEnemy && IsElitEnemy() ? baseHp * 1.75f : baseHp;
    protected virtual float GetConfiguredAttackRate() => attackFrequance > 0f ? attackFrequance : 1.25f;
    protected virtual float GetConfiguredStartSpeed() => 1f;
    protected virtual float GetRandomizedSpeedMultiplier() => Rand.Range(1f, 1.2f);

    /// <summary>Takes its time outside the ring, so that a stage fills the hall before the fighter meets it.</summary>
    protected virtual bool Loiters => true;
    protected virtual float GetSpawnScaleMultiplier() => IsElitEnemy() ? 1.18f : 1f;

    public virtual int GetMaxHitsPerCast(SkillType skillType) =>
        IsBossEnemy && skillType == SkillType.skill11_BouncingPunch ? int.MaxValue : 1;

    public virtual Transform GetSkillTargetPoint(SkillType skillType) =>
        skillType == SkillType.skill11_BouncingPunch && bouncingTarget is not null ? bouncingTarget : GetTDPos();

    protected override void OnCreate() => CheckEnemyCommon();
    protected override void Start() => OnStartInternal();

    private void CheckEnemyCommon()
    {
        enemyPool ??= Object.GetInChildren<PoolControl>(true);
        psc = PlayerStatController.instance;
        _savedLastKnockbackForce = psc?.Knockback ?? 0f;
        EnemyEffectHolderRef?.ResetAllEffects();
        EnsureCombatUnitAdapter();
    }

    private EnemyCombatUnitAdapter EnsureCombatUnitAdapter()
    {
        combatUnitAdapter ??= Object.Get<EnemyCombatUnitAdapter>() ?? Object.Add(new EnemyCombatUnitAdapter());
        combatUnitAdapter.CacheReferences();
        return combatUnitAdapter;
    }

    /// <summary>Called on every spawn, also of a pooled enemy, once it is placed and active.</summary>
    public virtual void StartEnemy(float hp, float damage)
    {
        Begin(damage, GetRandomizedSpeedMultiplier());
        Object.Layer = Layers.Enemy;
        Transform.LocalScale = new Vector3(GetSpawnScaleMultiplier());
        _appeared = 0f;
        StepAppearing(0f);
        Complete(hp, damage, isSkillTestScene: false);
    }

    /// <summary>For trying skills: the enemy stands still unless told to move.</summary>
    public void StartEnemyForSkillTestScene(float hp, float damage, bool isMove)
    {
        Begin(damage, isMove ? GetRandomizedSpeedMultiplier() : 0f);
        Complete(hp, damage, isSkillTestScene: true);
    }

    private void Begin(float damage, float extraSpeed)
    {
        ReadRewardMultipliers();
        CheckEnemyCommon();
        _damage = damage;
        attackFrequance = GetConfiguredAttackRate();
        _attackFrequance = 0f;
        _extraSpeed = extraSpeed;
        _startSpeed = GetConfiguredStartSpeed();
        _haste = Rand.Range(0.04f, 0.1f);
        _waitsAt = Rand.Range(1.1f, 2.4f);

        if (GameManagerRef is { } gm)
        {
            _checkGameStop ??= CheckGameStop;
            gm.stopAction -= _checkGameStop;
            gm.stopAction += _checkGameStop;
        }
        RespawnSettings();
        _startSpeedwRange = GetMoveSpeedScaleForDistance(float.MaxValue, PlayerRange);
        SetAnimSpeed();
        CheckGameStop();
    }

    private void Complete(float hp, float damage, bool isSkillTestScene)
    {
        EnemyHpControl?.CreateEnemy(GetConfiguredHp(hp));
        HeroCombatRegistry.RegisterEnemy(EnsureCombatUnitAdapter());
        OnEnemyStarted(hp, damage, isSkillTestScene);
    }

    /// <summary>Anew for each life: the menu, where perks are earned, shares its scene with the runs.</summary>
    private void ReadRewardMultipliers()
    {
        _multiplierTalentGold = 1f + Perk(PrizeTalentType.prospector) / 100f;
        _multiplierTalentExp = 1f + Perk(PrizeTalentType.curiousNature) / 100f;
        _multiplierItemGold = 1f;
        if (ItemsBonusInGame.Instance is { } items && items.GetGoldGainFromEnemies(out var gold)) _multiplierItemGold += gold / 100f;

        static float Perk(PrizeTalentType type) =>
            TalentUpgradeInGame.Instance is { } perks && perks.IsTypeEarned(type, out var value) ? value : 0f;
    }

    /// <summary>Nothing of an earlier life may show: pose, speed, states and effects all begin anew.</summary>
    private void RespawnSettings()
    {
        var wasAlive = !IsOutOfPlay;
        StopAllRoutines();
        if (anim is not null)
        {
            anim.Enabled = true;
            anim.Rebind();
        }
        shadowTransform?.Object.SetActive(false);
        _isDead = _isDespawningOrRemoved = false;
        _cheers = _isWalking = _isTherePlayer = _isTherePlayerEnemyCanAttack = false;
        slowSettings = 1f;
        _stunLeft = 0f;
        freezeActive = _isFirstStunDetected = false;
        ForgetMovement();
        // One that comes back waits a full interval before its first attack.
        if (!wasAlive) _attackFrequance = attackFrequance;
        OnEnemyRespawned();
        RollChestKeyCarrierState();
    }

    /// <summary>Many start in full view: they grow out of the ground instead of being there at once.</summary>
    protected void StepAppearing(float dt)
    {
        if (_appeared >= 1f || anim is null) return;
        var model = anim.Transform;
        if (_modelSize == default) _modelSize = model.LocalScale;
        _appeared = Math.Min(1f, _appeared + dt / AppearTime);
        model.LocalScale = _modelSize * Eases.OutBack(_appeared);
    }

    private void CheckGameStop()
    {
        isStopped = GameManagerRef?.IsGameStopped ?? false;
        if (isStopped || CurrentRun.Instance is { IsOver: true }) SetWalking(false);
        _cheers = isStopped && CurrentRun.Instance is { IsOver: true, Outcome: RunOutcome.Lost };
        anim?.SetBool(EnemyMotions.Cheers, _cheers);
        UpdateAnimatorPlaybackSpeed();
    }

    /// <summary>Out of play without having died.</summary>
    protected void MarkAsDespawningOrRemoved() => _isDespawningOrRemoved = true;

    public void SetDebugColor(bool isYellow) => EnemyHpControl?.SetDebugYellow(isYellow);

    protected void UpdateAnimatorPlaybackSpeed()
    {
        if (anim is not null) anim.Speed = _cheers ? 1f : (isStopped && !_isDead) || IsStunned ? 0f : slowSettings;
    }

    private void SetAnimSpeed() => anim?.SetFloat(EnemyMotions.Speed, GetBaseSpeedMultiplier());

    protected void SetWalking(bool walking)
    {
        if (walking == _isWalking) return;
        _isWalking = walking;
        anim?.SetBool(moveHash, walking);
    }

    protected override void OnDisable()
    {
        HeroCombatRegistry.UnregisterEnemy(combatUnitAdapter);
        StopAllRoutines();
        ForgetMovement();
        ForgetSchedule();
        if (GameManagerRef is { } gm) gm.stopAction -= _checkGameStop;
    }
}
