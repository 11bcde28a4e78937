/*
 * Applies an effect to a set of targets. CanUse and OnImpact each resolve the targets anew, and
 * FindUnit turns every transform into a valid unit of the right side or null, so those who get the
 * effect may differ from those who were there at the start. Subclasses say who may have it
 * (IsMeant), who is worth a cast (IsUseful) and what happens (Apply).
 */
namespace Korvane.Game.Heroes;

/// <summary>An ability that does something for or to each of its targets without hurting them.</summary>
public abstract class HeroSupportAbility(HeroTargetType targetType) : HeroAbilityBase(HeroAnimationType.PassiveSkill)
{
    public HeroTargetType TargetType { get; init; } = targetType;

    /// <summary>How far its nearby targets may stand.</summary>
    protected virtual float Range => 0f;
    protected virtual bool IsForEnemies => false;

    public override bool CanUse(HeroAbilityContext context)
    {
        if (!base.CanUse(context) || context.Targeting is null) return false;
        var targets = context.Targeting.ResolveTargets(TargetType, context, Range);
        // One useful target is enough to start.
        for (var i = 0; i < targets.Count; i++)
            if (FindUnit(targets[i], context) is { } unit && IsUseful(unit, context)) return true;
        return false;
    }

    /// <summary>
    /// IsUseful is not asked here: once cast, the effect also goes to targets that gave no reason
    /// to start.
    /// </summary>
    public override void OnImpact(HeroAbilityContext context)
    {
        if (context.Targeting is null) return;
        var targets = context.Targeting.ResolveTargets(TargetType, context, Range);
        for (var i = 0; i < targets.Count; i++)
            if (FindUnit(targets[i], context) is { } unit) Apply(unit, context);
    }

    private ICombatUnit? FindUnit(Transform target, HeroAbilityContext context)
    {
        // Searches the parents, so a target may also be a transform further down in the unit.
        var unit = target.Object.GetInParents<ICombatUnit>();
        var isValid = IsForEnemies ? HeroCombatRegistry.IsValidEnemy(unit) : HeroCombatRegistry.IsValidAlly(unit);
        return isValid && IsMeant(unit!, context) ? unit : null;
    }

    /// <summary>
    /// Asked only after the unit has passed as valid for its side.
    /// </summary>
    protected virtual bool IsMeant(ICombatUnit unit, HeroAbilityContext context) => true;

    /// <summary>Whether this one is a reason to start.</summary>
    protected abstract bool IsUseful(ICombatUnit unit, HeroAbilityContext context);
    protected abstract void Apply(ICombatUnit unit, HeroAbilityContext context);
}
