namespace Korvane.Game.Heroes;

/// <summary>
/// The brain of a hero and his unit in the battle. He keeps his distance to the nearest enemy and starts one action at a time:
/// the active skill before the passive one, and the regular attack when nothing better is ready.
/// </summary>
public partial class HeroCombatController : Component, ICombatUnit, IDamageable
{
    /// <summary>Base damage is <see cref="TestDamage"/> instead of the hero's own.</summary>
    public bool UseTestDamageOverride { get; set; }
    public float TestDamage { get; set; } = 20f;

    public float combatDecisionInterval = 0.1f;
    public HeroHealthController? healthController;
    public HeroStatModifierController? statModifierController;

    private DecisionClock _decisions;

    public HeroData? HeroData { get; private set; }
    public HeroAttackType AttackType { get; set; }
    public HeroAnimationController? AnimationController { get; set; }
    public HeroMovementController? MovementController { get; set; }
    public HeroTargetingController? TargetingController { get; set; }
    public HeroProjectileSpawner? ProjectileSpawner { get; set; }

    /// <summary>Where the hero's projectiles start.</summary>
    public Transform ProjectileSpawnPoint { get => field ?? Transform; set; }

    public SceneObject SceneObject => Object;
    public bool IsAlive => healthController is not { IsAlive: false };
    public float CurrentHealth => healthController?.CurrentHealth ?? 0f;
    public float MaxHealth => healthController?.MaxHealth ?? 0f;
    public float HealthRatio => healthController?.HealthRatio ?? 1f;

    protected override void OnCreate()
    {
        AnimationController ??= Get<HeroAnimationController>();
        MovementController ??= Get<HeroMovementController>();
        TargetingController ??= Get<HeroTargetingController>();
        ProjectileSpawner ??= Get<HeroProjectileSpawner>();
        healthController ??= Get<HeroHealthController>();
        statModifierController ??= this.GetOrAdd<HeroStatModifierController>();
        RefreshAbilityRuntimeStates();
    }

    /// <summary>Takes over the designed values; those that a record lacks stay as they are.</summary>
    public void Initialize(HeroData? heroData)
    {
        HeroData = heroData;
        healthController ??= Get<HeroHealthController>();
        if (heroData?.basicInfo is { } info) AttackType = info.attackType;
        if (heroData?.combatPositioning is { } positioning)
        {
            PreferredDistance = Math.Max(0f, positioning.preferredDistance);
            AttackRange = Math.Max(0f, positioning.attackRange);
        }
        if (TryGetBaseStat(HeroStatIds.PunchRate, out var interval) && interval > 0f)
            regularAttackInterval = Math.Max(DecisionClock.ShortestInterval, interval);
        if (TryGetBaseStat(HeroStatIds.Health, out var health) && health > 0f) healthController?.Initialize(health);
    }

    protected override void OnEnable() => HeroCombatRegistry.RegisterAlly(this);

    protected override void OnDisable()
    {
        ClearActiveAbilityExecution();
        ResetCooldowns();
        _decisions = default;
        HeroCombatRegistry.UnregisterAlly(this);
    }

    protected override void Update()
    {
        UpdatePositioning();
        UpdateAbilityExecutionTimeout();
        UpdateCombatDecision(Time.Delta);
    }

    public void UpdateCombatDecision(float deltaTime)
    {
        if (_decisions.IsDue(deltaTime, combatDecisionInterval)) RunCombatDecisionTick();
    }

    public void RunCombatDecisionTick()
    {
        if (!HasValidTarget) RefreshCombatTarget();
        if (IsBlockingAbilityExecuting()) return;
        // A skill decides itself how far its target may be.
        if (TryActiveSkill() || TryPassiveSkill()) return;
        if (HasValidTarget && IsTargetInAttackRange()) TryRegularAttack();
    }

    /// <summary>The designed value with the modifiers of this moment. Levels reach the battle as modifiers, too.</summary>
    public bool TryGetStatValue(string statID, out float value)
    {
        if (!TryGetBaseStat(statID, out value)) return false;
        value = ApplyRuntimeStatModifiers(statID, value);
        return true;
    }

    public float ApplyRuntimeStatModifiers(string statID, float baseValue) =>
        (statModifierController ??= Get<HeroStatModifierController>())?.GetModifiedValue(statID, baseValue) ?? baseValue;

    private bool TryGetBaseStat(string statID, out float value) => HeroProgressionMath.TryGetStatValue(HeroData, null, null, statID, null, out value);

    public void ReceiveDamage(DamageContext context) => healthController?.ReceiveDamage(context);
    public void Heal(float amount) => healthController?.Heal(amount);
}
