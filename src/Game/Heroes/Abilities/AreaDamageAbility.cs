/*
 * CanUse asks whether there is somebody to strike, and OnImpact searches the registry afresh, so
 * the burst hits those within Radius at the moment of impact. With UseTargetPosition its centre is
 * the position saved in the context, and a target that walks on can escape it.
 */
namespace Korvane.Game.Heroes;

/// <summary>A burst around the hero, or around the place where his target stood.</summary>
public class AreaDamageAbility() : HeroAbilityBase(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float Radius { get; init => field = Math.Max(0f, value); } = 2.5f;
    public bool UseTargetPosition { get; init; }

    /// <summary>How far away the target may be; 0 sets no limit.</summary>
    public float MaxTargetDistance { get; init => field = Math.Max(0f, value); } = 6f;

    public override bool CanUse(HeroAbilityContext context)
    {
        if (!base.CanUse(context) || context.Targeting is null) return false;
        // The target must still be valid, yet the distance is measured to where it stood when the
        // use began.
        if (UseTargetPosition) return context.FindValidTarget() is not null && context.IsTargetPositionWithin(MaxTargetDistance);
        // One enemy in reach is enough, so the first one found ends the search.
        foreach (var _ in HeroCombatRegistry.EnemiesWithin(context.OwnerTransform.Position, Radius)) return true;
        return false;
    }

    public override void OnImpact(HeroAbilityContext context)
    {
        if (context.Targeting is null) return;
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(context.GetStrikePosition(UseTargetPosition), Radius))
            HeroDamageService.ApplyHeroDamage(context.CombatController, enemy, DamageMultiplier, HeroDamageType.ActiveSkill);
    }
}
