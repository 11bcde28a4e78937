/*
 * Puts a timed stat modifier on enemies through their HeroStatModifierController, while
 * HeroSupportAbility finds the targets and calls Apply for each.
 */
namespace Korvane.Game.Heroes;

/// <summary>Lowers a stat of enemies for a while.</summary>
public class StatDebuffAbility() : HeroSupportAbility(HeroTargetType.AllEnemies)
{
    public string StatID { get; init; } = HeroStatIds.Damage;
    /// <summary>
    /// The sign is not checked: a positive value would be added as it is.
    /// </summary>
    public float Value { get; init; } = -0.25f;
    public float Duration { get; init => field = Math.Max(0f, value); } = 3f;
    public bool IsPercentage { get; init; } = true;

    /// <summary>For nearby enemies only.</summary>
    public float Radius { get; init => field = Math.Max(0f, value); } = 4f;

    /// <summary>
    /// Makes FindUnit test for valid enemies instead of valid allies.
    /// </summary>
    protected override bool IsForEnemies => true;
    protected override float Range => TargetType == HeroTargetType.NearbyEnemies ? Radius : 0f;

    public override bool CanUse(HeroAbilityContext context) => StatID != "" && Duration > 0f && base.CanUse(context);

    /// <summary>
    /// Unlike StatBuffAbility, a modifier that still runs does not hold back the next cast.
    /// </summary>
    protected override bool IsUseful(ICombatUnit unit, HeroAbilityContext context) => true;

    protected override void Apply(ICombatUnit unit, HeroAbilityContext context) => unit.GetOrAdd<HeroStatModifierController>().AddModifier(StatID, Value,
        IsPercentage ? HeroStatModifierType.Percentage : HeroStatModifierType.Additive, Duration, context.GetSourceKey(this));
}
