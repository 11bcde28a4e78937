namespace Korvane.Game.Heroes;

/// <summary>Strikes everyone where the hero's leap comes down. His clip shows the leap; he himself stays where he is.</summary>
public class JumpSlamAbility() : HeroAbilityBase(HeroAnimationType.ActiveSkill)
{
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float ImpactRadius { get; init => field = Math.Max(0f, value); } = 2.5f;

    /// <summary>Else the blow comes down at the hero's own feet.</summary>
    public bool UseTargetPosition { get; init; }

    /// <summary>How far away the target may be; 0 sets no limit.</summary>
    public float MaxTargetDistance { get; init => field = Math.Max(0f, value); } = 6f;

    public override bool CanUse(HeroAbilityContext context) =>
        base.CanUse(context) && context.Targeting is not null && context.CombatController.HasValidTarget
        && (!UseTargetPosition || context.IsTargetPositionWithin(MaxTargetDistance));

    public override void OnImpact(HeroAbilityContext context)
    {
        if (context.Targeting is null) return;
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(context.GetStrikePosition(UseTargetPosition), ImpactRadius))
            HeroDamageService.ApplyHeroDamage(context.CombatController, enemy, DamageMultiplier, HeroDamageType.ActiveSkill);
    }
}
