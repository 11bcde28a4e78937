/*
 * Drives one enemy frame by frame: Update settles where he walks and looks, then ends an overdue
 * attack, and last, at decision intervals, picks a target and may start an attack. Starting one
 * only sets the clocks and the clip's trigger; the hit or the projectile comes when
 * AnimationEvent_AttackImpact is called, and AnimationEvent_AttackComplete or the timeout closes
 * the attack. The target of a running attack is kept apart from CurrentTarget, which may change
 * meanwhile. Death and disabling both go through CleanupRuntimeState.
 */
namespace Korvane.Game.Heroes;

public enum EnemyAttackType { Melee, Ranged }

/// <summary>The brain of an enemy of the hero battle: walks up to the nearest hero and strikes or shoots at intervals.</summary>
public class EnemyCombatController : Component
{
    public EnemyAttackType attackType;
    public float damage = 10f;

    /// <summary>Between the bodies, like the attack range.</summary>
    public float preferredDistance = 1.3f;
    /// <summary>
    /// By default a standing enemy lets the hero drift to 1.3 + 0.25 = 1.55, still within 1.8. With
    /// an attackRange below that sum he could stand still out of reach.
    /// </summary>
    public float attackRange = 1.8f, positioningTolerance = 0.25f;

    /// <summary>From the start of one attack to the start of the next.</summary>
    public float attackInterval = 1.2f;
    public float combatDecisionInterval = 0.1f;

    /// <summary>Ends an attack whose clip never reports its end.</summary>
    public float maxAttackDuration = 2f;

    public Animator? animator;
    public string attackTrigger = "Attack";
    public HeroProjectileTemplate? projectileTemplate;
    public HeroProjectileConfig? projectileConfig;
    public HeroProjectileSpawner? projectileSpawner;
    public Transform? projectileSpawnPoint;
    public EnemyMovementController? movementController;
    public EnemyHealthController? healthController;
    public HeroStatModifierController? statModifierController;

    private ICombatUnit? selfUnit, attackTarget;
    private bool isMovingForPositioning, missingCombatUnitLogged;
    private DecisionClock _decisions;
    private double nextAttackTime, attackStartTime;

    public ICombatUnit? CurrentTarget { get; private set; }
    public bool IsAttacking { get; private set; }

    protected override void OnCreate()
    {
        movementController ??= Get<EnemyMovementController>();
        healthController ??= Get<EnemyHealthController>();
        projectileSpawner ??= Get<HeroProjectileSpawner>();
        statModifierController ??= Get<HeroStatModifierController>();
        animator ??= Object.GetInChildren<Animator>(true);
        CacheCombatUnit();
    }

    protected override void OnDisable() => CleanupRuntimeState();

    protected override void Update()
    {
        if (!HasCombatUnit()) return;
        if (!selfUnit!.IsAlive)
        {
            CleanupRuntimeState();
            return;
        }
        UpdatePositioning();
        UpdateAttackTimeout();
        UpdateCombatDecision(Time.Delta);
    }

    private void CacheCombatUnit() => selfUnit = (ICombatUnit?)healthController ?? Object.GetInParents<ICombatUnit>();

    private bool HasCombatUnit()
    {
        if (selfUnit is null) CacheCombatUnit();
        if (selfUnit is not null) return true;
        if (!missingCombatUnitLogged) Log.Error($"EnemyCombatController on {Object.Name} requires an ICombatUnit source, such as EnemyHealthController.");
        missingCombatUnitLogged = true;
        // Update stops with this, so the search does not go on every frame; enabling the component
        // again repeats it without a second log entry.
        Enabled = false;
        return false;
    }

    private void CleanupRuntimeState()
    {
        movementController?.SetWalking(false);
        CurrentTarget = null;
        isMovingForPositioning = false;
        ClearAttackExecution();
        // A clock at zero is due at the next call, and a nextAttackTime of 0 lets him strike at
        // once: no old waiting time outlives a pause.
        _decisions = default;
        nextAttackTime = 0;
    }

    public void UpdateCombatDecision(float deltaTime)
    {
        // With an interval of 0.1 and frames of 0.04 the first call is due at once; the clock then
        // goes 0.06, 0.02, -0.02, so the next decision comes three frames later, after 0.12
        // seconds.
        if (_decisions.IsDue(deltaTime, combatDecisionInterval)) RunCombatDecisionTick();
    }

    public void RunCombatDecisionTick()
    {
        // A valid target is kept even if another hero comes nearer; the search runs only when the
        // old one no longer counts.
        if (!HeroCombatRegistry.IsValidAlly(CurrentTarget)) RefreshTarget();
        if (!IsAttacking && IsInAttackRange(CurrentTarget) && Time.Now >= nextAttackTime && CanStartConfiguredAttack()) StartAttack(CurrentTarget!);
    }

    public void RefreshTarget() => CurrentTarget = HeroCombatRegistry.FindClosest(HeroCombatRegistry.Allies, Transform.Position);

    public bool IsInAttackRange(ICombatUnit? unit) =>
        HeroCombatRegistry.IsValidAlly(unit) && CombatDistanceUtility.GetEffectivePlanarDistance(Transform, unit) <= Math.Max(0f, attackRange);

    /// <summary>
    /// Asked before the start, because a ranged attack without its parts would otherwise play its
    /// clip and use up the interval for nothing.
    /// </summary>
    private bool CanStartConfiguredAttack() =>
        attackType == EnemyAttackType.Melee || projectileSpawner is not null && projectileTemplate is not null && projectileConfig is not null;

    private void StartAttack(ICombatUnit target)
    {
        (attackTarget, IsAttacking, attackStartTime) = (target, true, Time.Now);
        // Counted from the start: a clip of 0.5 seconds leaves 0.7 of the default 1.2 to wait. A
        // longer clip than the interval delays the next attack, since IsAttacking holds it back.
        nextAttackTime = Time.Now + Math.Max(DecisionClock.ShortestInterval, attackInterval);
        movementController?.SetWalking(false);
        movementController?.FaceTowards(target.Transform.Position);
        if (attackTrigger != "") animator?.SetTrigger(attackTrigger);
    }

    private void UpdateAttackTimeout()
    {
        if (IsAttacking && Time.Now - attackStartTime >= maxAttackDuration) ClearAttackExecution();
    }

    private void ClearAttackExecution() => (attackTarget, IsAttacking, attackStartTime) = (null, false, 0);

    /// <summary>Who has stepped out of reach meanwhile is not hit.</summary>
    public void AnimationEvent_AttackImpact()
    {
        // The attack stays open after the blow, so a clip that reports two impacts hits twice. An
        // event that comes when no attack is running does nothing.
        if (!IsAttacking || !IsInAttackRange(attackTarget)) return;
        if (attackType == EnemyAttackType.Ranged) SpawnProjectile(attackTarget!);
        else HeroDamageService.ApplyDamage(selfUnit, attackTarget!, GetModifiedDamage(), HeroDamageType.RegularAttack);
    }

    public void AnimationEvent_AttackComplete() => ClearAttackExecution();

    private float GetModifiedDamage() =>
        (statModifierController ??= Get<HeroStatModifierController>())?.GetModifiedValue(HeroStatIds.Damage, damage) ?? damage;

    private void SpawnProjectile(ICombatUnit target)
    {
        if (projectileSpawner is null || projectileConfig is null || selfUnit is null) return;
        var start = projectileSpawnPoint ?? Transform;
        var request = HeroProjectileSpawnRequest.ForTargetWithBaseDamage(projectileTemplate, projectileConfig, selfUnit, target, GetModifiedDamage(),
            HeroDamageType.RegularAttack);
        projectileSpawner.Spawn(projectileConfig.Homing ? request : request.AimedFrom(start.Position), start);
    }

    private void UpdatePositioning()
    {
        if (movementController is not { } movement) return;
        var facing = IsAttacking ? attackTarget : CurrentTarget;
        var isValid = HeroCombatRegistry.IsValidAlly(facing);
        // ShouldMoveTowards reads the old value of this flag before the new one is written: at 1.4
        // from the hero, one who was walking goes on to 1.3, while one who stood stays until 1.55
        // is passed. An attack clears the flag, so the tolerance applies anew afterwards.
        isMovingForPositioning = !IsAttacking && isValid && ShouldMoveTowards(facing!);
        if (isMovingForPositioning)
        {
            movement.MoveTowards(facing!.Transform.Position);
            return;
        }
        movement.SetWalking(false);
        if (isValid) movement.FaceTowards(facing!.Transform.Position);
    }

    /// <summary>One who walks goes on to the preferred distance; one who stands lets the hero drift a little.</summary>
    private bool ShouldMoveTowards(ICombatUnit target) => CombatDistanceUtility.GetEffectivePlanarDistance(Transform, target)
        > Math.Max(0f, preferredDistance) + (isMovingForPositioning ? 0f : Math.Max(0f, positioningTolerance));
}
