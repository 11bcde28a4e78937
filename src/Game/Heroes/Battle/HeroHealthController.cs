namespace Korvane.Game.Heroes;

/// <summary>The hit points of a hero. The hero's unit is his <see cref="HeroCombatController"/>.</summary>
public class HeroHealthController : Component, IDamageable, ICombatHealthSource
{
    public float maxHealth = 100f, currentHealth = 100f;

    public event Action<DamageContext>? DamageTaken;

    /// <summary>Whoever runs the battle takes the hero out of it: his brain does not look at his health.</summary>
    public event Action<HeroHealthController>? Died;

    /// <summary>Tells what was meant to be healed, also when less was missing.</summary>
    public event Action<float>? Healed;

    public float CurrentHealth => currentHealth;
    public float MaxHealth => maxHealth;
    public float HealthRatio => maxHealth > 0f ? Math.Clamp(currentHealth / maxHealth, 0f, 1f) : 0f;
    public bool IsAlive => currentHealth > 0f;

    protected override void OnCreate()
    {
        maxHealth = Math.Max(1f, maxHealth);
        currentHealth = Math.Clamp(currentHealth, 0f, maxHealth);
    }

    public void Initialize(float health) => maxHealth = currentHealth = Math.Max(1f, health);

    public void ReceiveDamage(DamageContext context)
    {
        if (!IsAlive) return;
        currentHealth = Math.Max(0f, currentHealth - Math.Max(0f, context.FinalDamage));
        DamageTaken?.Invoke(context);
        if (!IsAlive) Died?.Invoke(this);
    }

    public void Heal(float amount)
    {
        if (amount <= 0f || !IsAlive) return;
        currentHealth = Math.Min(maxHealth, currentHealth + amount);
        Healed?.Invoke(amount);
    }
}
