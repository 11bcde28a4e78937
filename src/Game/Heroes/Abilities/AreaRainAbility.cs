namespace Korvane.Game.Heroes;

/// <summary>Small strikes fall one after another about the place where the target stood, as long as the hero lives.</summary>
public class AreaRainAbility() : HeroAbilityBase(HeroAnimationType.ActiveSkill)
{
    public HeroEffectTemplate? ImpactVfxTemplate { get; init; }
    public float DamageMultiplier { get; init => field = Math.Max(0f, value); } = 1f;
    public float Radius { get; init => field = Math.Max(0f, value); } = 4f;
    public float StrikeRadius { get; init => field = Math.Max(0f, value); } = 1f;
    public int StrikeCount { get; init => field = Math.Max(1, value); } = 8;

    /// <summary>From the first strike to the last.</summary>
    public float Duration { get; init => field = Math.Max(0f, value); } = 2f;
    public bool RandomizePositions { get; init; } = true;

    public override bool CanUse(HeroAbilityContext context) =>
        base.CanUse(context) && context.HasCurrentTargetPosition && context.FindValidTarget() is not null;

    public override void OnImpact(HeroAbilityContext context)
    {
        if (context.HasCurrentTargetPosition)
            context.Owner.Add(new HeroAreaRainRuntime()).Initialize(context.CombatController, context.CurrentTargetPosition,
                DamageMultiplier, Radius, StrikeRadius, StrikeCount, Duration, RandomizePositions, ImpactVfxTemplate);
    }
}
