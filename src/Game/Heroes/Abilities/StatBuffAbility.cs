/*
 * Gives allies a timed stat modifier through their HeroStatModifierController. HeroSupportAbility
 * finds the targets; IsUseful and Apply must name the same stat, type and source key, or the check
 * would not find what Apply has added.
 */
namespace Korvane.Game.Heroes;

/// <summary>Raises a stat of allies for a while. While it still runs on all of them, it is not cast again.</summary>
public class StatBuffAbility() : HeroSupportAbility(HeroTargetType.AllAllies)
{
    public string StatID { get; init; } = HeroStatIds.Damage;
    public float Value { get; init; } = 0.1f;
    public float Duration { get; init => field = Math.Max(0f, value); } = 3f;
    public bool IsPercentage { get; init; } = true;
    public bool IncludeSelf { get; init; } = true;

    private HeroStatModifierType ModifierType => IsPercentage ? HeroStatModifierType.Percentage : HeroStatModifierType.Additive;

    public override bool CanUse(HeroAbilityContext context) => StatID != "" && Duration > 0f && base.CanUse(context);

    protected override bool IsMeant(ICombatUnit unit, HeroAbilityContext context) => IncludeSelf || unit.SceneObject != context.Owner;

    /// <summary>
    /// Also true for an ally without a controller, as null is not true. If one of three allies
    /// lacks the modifier the cast starts, and Apply then reaches all three.
    /// </summary>
    protected override bool IsUseful(ICombatUnit unit, HeroAbilityContext context) =>
        unit.SceneObject.Get<HeroStatModifierController>()?.HasActiveModifier(StatID, ModifierType, context.GetSourceKey(this)) != true;

    protected override void Apply(ICombatUnit unit, HeroAbilityContext context) =>
        unit.GetOrAdd<HeroStatModifierController>().AddModifier(StatID, Value, ModifierType, Duration, context.GetSourceKey(this));
}
