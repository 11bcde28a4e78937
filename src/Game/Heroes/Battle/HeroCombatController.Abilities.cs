/*
 * Uses abilities: TryUseAbility checks the slot, the cooldown and the ability's own conditions,
 * then starts the ability and its cooldown. An Immediate ability is done within that call. One in
 * AnimationEvent mode stays in activeAbility until NotifyAbilityComplete, the timeout or
 * ClearActiveAbilityExecution ends it, and NotifyAbilityImpact passes on its blows meanwhile.
 * Contexts are reused, but a waiting ability holds its own until it ends.
 */
namespace Korvane.Game.Heroes;

/// <summary>The three ability slots, their cooldowns, and the one ability that waits for its clip.</summary>
public partial class HeroCombatController
{
    /// <summary>Seconds from one regular attack to the next, whatever that ability's own cooldown is.</summary>
    public float regularAttackInterval = 1f;

    private readonly HeroAbilityRuntimeState regularAttackState = new(null), activeSkillState = new(null), passiveSkillState = new(null);
    private HeroAbilityBase? activeAbility;
    private HeroAbilityContext? activeAbilityContext;
    private double activeAbilityStartTime;
    private bool hasAbilityTargetPosition;
    private Vector3 abilityTargetPosition;

    /// <summary>Free for the next use: deciding leaves no garbage.</summary>
    private HeroAbilityContext? _spareContext;

    /// <summary>An ability takes effect; those whose clip has several blows report each.</summary>
    public event Action<HeroAbilityBase, HeroAbilityContext>? AbilityStarted, AbilityStruck;

    public HeroAbilityBase? RegularAttack { get; set; }
    public HeroAbilityBase? ActiveSkill { get; set; }
    public HeroAbilityBase? PassiveSkill { get; set; }

    public bool IsAbilityExecuting => activeAbility is not null;
    public bool IsRegularAttackReady => IsAbilityReady(RegularAttack);
    public bool IsActiveSkillReady => IsAbilityReady(ActiveSkill);
    public float RegularAttackRemainingCooldown => GetRemainingCooldown(RegularAttack);
    public float ActiveSkillRemainingCooldown => GetRemainingCooldown(ActiveSkill);

    public bool TryRegularAttack() => TryUseAbility(RegularAttack);
    public bool TryActiveSkill() => TryUseAbility(ActiveSkill);
    public bool TryPassiveSkill() => TryUseAbility(PassiveSkill);

    public bool TryUseAbility(HeroAbilityBase? ability)
    {
        // While one ability waits for its clip, only an Immediate one can come between, and not
        // when both block combat: a blocking skill keeps out a blocking attack but lets a
        // non-blocking Immediate ability through.
        if (ability is null || !CanStartAbility(ability) || !IsAbilityReady(ability)) return false;
        var context = CreateAbilityContext();
        // A refusal here costs nothing: no cooldown has started, and the context stays the spare
        // one.
        if (!ability.CanUse(context)) return false;

        PrepareAbilityStart(ability);
        // Before Execute, so that an impact or an end reported during it finds the ability already
        // active.
        BeginAbilityExecution(ability, context);
        AbilityStarted?.Invoke(ability, context);
        ability.Execute(context);
        if (ability.ExecutionMode == HeroAbilityExecutionMode.Immediate) AbilityStruck?.Invoke(ability, context);
        // The cooldown runs from the use, not from the end of the clip.
        StartCooldown(ability);
        return true;
    }

    /// <summary>Only one ability at a time can wait for its clip.</summary>
    private bool CanStartAbility(HeroAbilityBase ability) =>
        activeAbility is null || !(activeAbility.BlocksCombat && ability.BlocksCombat) && ability.ExecutionMode == HeroAbilityExecutionMode.Immediate;

    private void PrepareAbilityStart(HeroAbilityBase ability)
    {
        if (ability.BlocksMovement) MovementController?.Stop();
        if (ability.FaceCurrentTargetOnStart && CurrentTargetTransform is { } target) MovementController?.FaceTowards(target.Position);
    }

    private void BeginAbilityExecution(HeroAbilityBase ability, HeroAbilityContext context)
    {
        // The context of an Immediate ability stays the spare and is filled anew at the next
        // attempt, so it must not be relied on after the use.
        if (ability.ExecutionMode != HeroAbilityExecutionMode.AnimationEvent) return;
        (activeAbility, activeAbilityContext, activeAbilityStartTime) = (ability, context, Time.Now);
        // The waiting ability holds this context now. Left as the spare, it would be given a new
        // target by the next attempt at any ability, before the blow falls.
        _spareContext = null;
    }

    private HeroAbilityContext CreateAbilityContext()
    {
        if (_spareContext is { } context)
            context.Set(CurrentTargetTransform, AnimationController, TargetingController, ProjectileSpawner, ProjectileSpawnPoint,
                hasAbilityTargetPosition, abilityTargetPosition);
        else
            _spareContext = new HeroAbilityContext(Object, Transform, CurrentTargetTransform, this, AnimationController, TargetingController, ProjectileSpawner,
                ProjectileSpawnPoint, hasAbilityTargetPosition, abilityTargetPosition);
        return _spareContext;
    }

    /// <summary>A point of the ground for the abilities that can be aimed.</summary>
    public void SetAbilityTargetPosition(Vector3 point) => (hasAbilityTargetPosition, abilityTargetPosition) = (true, point);
    /// <summary>
    /// A use does not clear the point: it goes into later contexts until this is called.
    /// </summary>
    public void ClearAbilityTargetPosition() => (hasAbilityTargetPosition, abilityTargetPosition) = (false, default);

    public void NotifyAbilityImpact()
    {
        if (activeAbility is not { } ability || activeAbilityContext is not { } context) return;
        ability.OnImpact(context);
        AbilityStruck?.Invoke(ability, context);
    }

    public void NotifyAbilityComplete()
    {
        if (activeAbility is not { } ability || activeAbilityContext is not { } context) return;
        // Runs while the ability still counts as active. A second report of the end finds none and
        // does nothing.
        ability.OnComplete(context);
        ClearActiveAbilityExecution();
    }

    /// <summary>An ability whose clip was lost ends without its effect.</summary>
    public void UpdateAbilityExecutionTimeout()
    {
        // A limit of 0 or less means no limit. OnComplete runs as at a normal end, but OnImpact is
        // not called.
        if (activeAbility is { MaxExecutionDuration: > 0f } ability && Time.Now - activeAbilityStartTime >= ability.MaxExecutionDuration)
            NotifyAbilityComplete();
    }

    public bool IsBlockingAbilityExecuting() => activeAbility is { BlocksCombat: true };

    public void ClearActiveAbilityExecution()
    {
        // The context goes back as the spare before the fields are emptied. OnComplete is not
        // called here, so an ability broken off by disabling the hero ends without it.
        _spareContext = activeAbilityContext ?? _spareContext;
        (activeAbility, activeAbilityContext, activeAbilityStartTime) = (null, null, 0);
    }

    public bool IsAbilityReady(HeroAbilityBase? ability) => GetRuntimeState(ability)?.IsReady(Time.Now) == true;
    /// <summary>
    /// Also 0 for an ability in no slot, though IsAbilityReady is false for it: 0 alone does not
    /// mean ready.
    /// </summary>
    public float GetRemainingCooldown(HeroAbilityBase? ability) => GetRuntimeState(ability)?.GetRemainingCooldown(Time.Now) ?? 0f;

    public void StartCooldown(HeroAbilityBase ability) =>
        GetRuntimeState(ability)?.StartCooldown(ability == RegularAttack ? regularAttackInterval : ability.Cooldown, Time.Now);

    public void ResetCooldowns()
    {
        regularAttackState.Reset();
        activeSkillState.Reset();
        passiveSkillState.Reset();
    }

    /// <summary>An ability in two slots has the cooldown of the first.</summary>
    public HeroAbilityRuntimeState? GetRuntimeState(HeroAbilityBase? ability)
    {
        RefreshAbilityRuntimeStates();
        return ability is null ? null
            : ability == RegularAttack ? regularAttackState
            : ability == ActiveSkill ? activeSkillState
            : ability == PassiveSkill ? passiveSkillState
            : null;
    }

    /// <summary>A slot may be given another ability at any time.</summary>
    private void RefreshAbilityRuntimeStates()
    {
        regularAttackState.SetAbility(RegularAttack);
        activeSkillState.SetAbility(ActiveSkill);
        passiveSkillState.SetAbility(PassiveSkill);
    }
}
