/*
 * Keeps an enemy's hit points and his place in HeroCombatRegistry, which he holds while enabled
 * and alive. ReceiveDamage calls Die when nothing is left, and Die takes him off the registry,
 * stops his walk and switches his combat off before it tells the listeners. Heal refuses the dead,
 * so it cannot bring him back.
 */
namespace Korvane.Game.Heroes;

/// <summary>The hit points of an enemy of the hero battle, and his unit in it.</summary>
public class EnemyHealthController : Component, ICombatUnit, IDamageable
{
    public float maxHealth = 100f;
    public EnemyCombatController? combatController;
    public EnemyMovementController? movementController;

    private float currentHealth;

    public event Action<DamageContext>? DamageTaken;
    public event Action<EnemyHealthController>? Died;
    public event Action<float>? Healed;

    public SceneObject SceneObject => Object;
    public bool IsAlive => currentHealth > 0f;
    public float CurrentHealth => currentHealth;
    public float MaxHealth => maxHealth;
    public float HealthRatio => maxHealth > 0f ? Math.Clamp(currentHealth / maxHealth, 0f, 1f) : 0f;

    protected override void OnCreate()
    {
        // At least 1, so that he is alive when OnEnable asks; until this has run, currentHealth is
        // 0 and he counts as dead.
        currentHealth = maxHealth = Math.Max(1f, maxHealth);
        combatController ??= Get<EnemyCombatController>();
        movementController ??= Get<EnemyMovementController>();
    }

    protected override void OnEnable()
    {
        if (IsAlive) HeroCombatRegistry.RegisterEnemy(this);
    }

    protected override void OnDisable() => HeroCombatRegistry.UnregisterEnemy(this);

    public void ReceiveDamage(DamageContext context)
    {
        if (!IsAlive) return;
        // Negative damage counts as none, and a hit of 50 on 30 points leaves 0. DamageTaken is
        // raised even for a hit of no damage, and comes before Died.
        currentHealth = Math.Max(0f, currentHealth - Math.Max(0f, context.FinalDamage));
        DamageTaken?.Invoke(context);
        if (!IsAlive) Die();
    }

    public void Die()
    {
        currentHealth = 0f;
        HeroCombatRegistry.UnregisterEnemy(this);
        movementController?.SetWalking(false);
        combatController?.Enabled = false;
        Died?.Invoke(this);
    }

    public void Heal(float amount)
    {
        if (amount <= 0f || !IsAlive) return;
        currentHealth = Math.Min(maxHealth, currentHealth + amount);
        Healed?.Invoke(amount);
    }
}
