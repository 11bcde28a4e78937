namespace Korvane.Game.Heroes;

/// <summary>Lets an enemy of the arena be found and hit by the hero battle.</summary>
public class EnemyCombatUnitAdapter : Component, ICombatUnit, IDamageable
{
    private IEnemy? enemy;
    private ICombatHealthSource? healthSource;

    public SceneObject SceneObject => Object;
    public bool IsAlive => enemy is not null && enemy.IsAlive() && healthSource is null or { IsAlive: true };
    public float CurrentHealth => healthSource?.CurrentHealth ?? 0f;
    public float MaxHealth => healthSource?.MaxHealth ?? 0f;
    public float HealthRatio => healthSource?.HealthRatio ?? (IsAlive ? 1f : 0f);

    protected override void OnCreate() => CacheReferences();

    public void CacheReferences()
    {
        enemy ??= Object.GetInParents<IEnemy>();
        healthSource ??= Object.GetInChildren<ICombatHealthSource>(true);
    }

    public void ReceiveDamage(DamageContext context)
    {
        CacheReferences();
        if (IsAlive) enemy!.TakeDamage(context.FinalDamage, context.IsCritical, false);
    }

    /// <summary>The hero battle cannot heal enemies of the arena.</summary>
    public void Heal(float amount) { }
}
