namespace Korvane.Game.Heroes;

/// <summary>A participant of the hero battle: where it is and how healthy it is.</summary>
public interface ICombatUnit
{
    Transform Transform { get; }
    SceneObject SceneObject { get; }
    bool IsAlive { get; }
    float CurrentHealth { get; }
    float MaxHealth { get; }

    /// <summary>From 0 to 1.</summary>
    float HealthRatio { get; }
}

public interface IDamageable
{
    void ReceiveDamage(DamageContext context);
    void Heal(float amount);
}

/// <summary>An owner of hit points that is no unit itself; a unit can wrap it.</summary>
public interface ICombatHealthSource
{
    float CurrentHealth { get; }
    float MaxHealth { get; }
    float HealthRatio { get; }
    bool IsAlive { get; }
}

public enum HeroDamageType { RegularAttack, ActiveSkill, PassiveSkill, DamageOverTime }

/// <summary>One hit between units. Reflected damage is never reflected again.</summary>
public record struct DamageContext(ICombatUnit? Source, ICombatUnit Target, float BaseDamage, float FinalDamage,
    bool IsCritical, HeroDamageType DamageType, bool IsReflected);

public static class CombatUnitExtensions
{
    /// <summary>What units carry only once something was done to them.</summary>
    public static T GetOrAdd<T>(this ICombatUnit unit) where T : Component, new() => unit.SceneObject.Get<T>() ?? unit.SceneObject.Add<T>();
}
