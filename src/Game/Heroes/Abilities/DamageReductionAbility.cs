namespace Korvane.Game.Heroes;

/// <summary>Takes a part off every hit for a while.</summary>
public class DamageReductionAbility : HeroStatusAbility
{
    public float ReductionValue { get; init => field = Math.Clamp(value, 0f, 1f); } = 0.5f;

    protected override float Strength => ReductionValue;
    protected override void Apply(HeroCombatStatusController statuses, string sourceKey) => statuses.AddDamageReduction(ReductionValue, Duration, sourceKey);
}
