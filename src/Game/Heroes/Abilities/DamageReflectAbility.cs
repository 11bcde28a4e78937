namespace Korvane.Game.Heroes;

/// <summary>Throws a part of every hit back at the attacker for a while.</summary>
public class DamageReflectAbility : HeroStatusAbility
{
    public float ReflectPercentage { get; init => field = Math.Max(0f, value); } = 0.5f;

    protected override float Strength => ReflectPercentage;
    protected override void Apply(HeroCombatStatusController statuses, string sourceKey) => statuses.AddDamageReflect(ReflectPercentage, Duration, sourceKey);
}
