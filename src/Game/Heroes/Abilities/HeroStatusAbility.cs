/*
 * Puts a timed status on allies through their HeroCombatStatusController. HeroSupportAbility finds
 * the targets and calls Apply for each unit; that override gets or adds the controller and hands
 * it, with the source key of this ability, to the second Apply, which the subclass fills in.
 */
namespace Korvane.Game.Heroes;

/// <summary>Gives allies a timed status against the damage that they take.</summary>
public abstract class HeroStatusAbility() : HeroSupportAbility(HeroTargetType.Self)
{
    public float Duration { get; init => field = Math.Max(0f, value); } = 3f;
    public bool IncludeSelf { get; init; } = true;

    /// <summary>For nearby allies only.</summary>
    public float Radius { get; init => field = Math.Max(0f, value); } = 4f;

    protected abstract float Strength { get; }
    protected override float Range => TargetType == HeroTargetType.NearbyAllies ? Radius : 0f;

    /// <summary>
    /// A status without strength or duration is refused before any targets are looked up.
    /// </summary>
    public override bool CanUse(HeroAbilityContext context) => Strength > 0f && Duration > 0f && base.CanUse(context);

    protected override bool IsMeant(ICombatUnit unit, HeroAbilityContext context) => IncludeSelf || unit.SceneObject != context.Owner;
    /// <summary>
    /// A status that still runs does not hold back the next cast.
    /// </summary>
    protected override bool IsUseful(ICombatUnit unit, HeroAbilityContext context) => true;

    protected override void Apply(ICombatUnit unit, HeroAbilityContext context) =>
        Apply(unit.GetOrAdd<HeroCombatStatusController>(), context.GetSourceKey(this));

    protected abstract void Apply(HeroCombatStatusController statuses, string sourceKey);
}
