namespace Korvane.Game.Heroes;

public enum HeroHealMode { Flat, PercentMaxHealth }

/// <summary>Heals allies. One who is hurt is enough to start it; then all are healed.</summary>
public class HealAbility() : HeroSupportAbility(HeroTargetType.AllAllies)
{
    /// <summary>Hit points, or a part of the healed one's maximum.</summary>
    public float HealValue { get; init => field = Math.Max(0f, value); } = 0.05f;
    public HeroHealMode HealMode { get; init; } = HeroHealMode.PercentMaxHealth;

    protected override bool IsUseful(ICombatUnit unit, HeroAbilityContext context) =>
        HealValue > 0f && unit is IDamageable && unit.CurrentHealth < unit.MaxHealth;

    protected override void Apply(ICombatUnit unit, HeroAbilityContext context)
    {
        var amount = HealMode == HeroHealMode.PercentMaxHealth ? HealValue * unit.MaxHealth : HealValue;
        if (amount > 0f) (unit as IDamageable)?.Heal(amount);
    }
}
