namespace Korvane.Game.Heroes;

/// <summary>Every hit of the hero battle goes through here: critical roll, the target's protection, the hit itself, and what is thrown back.</summary>
public static class HeroDamageService
{
    public static event Action<DamageContext>? DamageDealt;
    public static event Action<DamageContext>? DamageTaken;
    public static event Action<ICombatUnit>? UnitDied;

    // All of these return the hit as it was dealt, before the target's protection.

    /// <summary>A hit with a multiple of the hero's damage of this moment.</summary>
    public static DamageContext ApplyHeroDamage(ICombatUnit? source, ICombatUnit target, float damageMultiplier, HeroDamageType damageType) =>
        ApplyDamage(source, target, CalculateHeroDamage(source, damageMultiplier), damageType);

    public static DamageContext ApplyDamage(ICombatUnit? source, ICombatUnit target, float baseDamage, HeroDamageType damageType)
    {
        var context = CreateDamageContext(source, target, baseDamage, damageType);
        ApplyDamageContext(context);
        return context;
    }

    /// <summary>A hit whose damage was settled earlier: it is never critical.</summary>
    public static DamageContext ApplySnapshotDamage(ICombatUnit? source, ICombatUnit target, float finalDamage, HeroDamageType damageType,
        bool isReflected = false)
    {
        var damage = Math.Max(0f, finalDamage);
        var context = new DamageContext(source, target, damage, damage, false, damageType, isReflected);
        ApplyDamageContext(context);
        return context;
    }

    public static float CalculateHeroDamage(ICombatUnit? source, float damageMultiplier) =>
        Math.Max(0f, damageMultiplier) * Math.Max(0f, ResolveHeroBaseDamage(source));

    public static DamageContext CreateDamageContext(ICombatUnit? source, ICombatUnit target, float baseDamage, HeroDamageType damageType)
    {
        var isCritical = RollCritical(source);
        var damage = Math.Max(0f, baseDamage);
        return new DamageContext(source, target, damage, isCritical ? damage * GetCriticalDamageMultiplier(source) : damage, isCritical, damageType, false);
    }

    public static void ApplyDamageContext(DamageContext context)
    {
        if (context.Target is not IDamageable damageable || !context.Target.IsAlive) return;
        var statuses = GetStatusController(context.Target);
        if (statuses is not null) context = context with { FinalDamage = statuses.ModifyIncomingDamage(context.FinalDamage) };
        damageable.ReceiveDamage(context);
        DamageDealt?.Invoke(context);
        DamageTaken?.Invoke(context);
        if (!context.Target.IsAlive) UnitDied?.Invoke(context.Target);
        TryApplyReflectDamage(context);
    }

    /// <summary>Also a hit that killed is thrown back, with all its strength.</summary>
    private static void TryApplyReflectDamage(in DamageContext context)
    {
        if (context.IsReflected || context.FinalDamage <= 0f || context.Source is not { } attacker) return;
        if (!HeroCombatRegistry.IsValid(attacker) || !HasActiveSceneObject(context.Target)) return;
        var damage = GetStatusController(context.Target)?.GetReflectDamage(context.FinalDamage) ?? 0f;
        if (damage > 0f) ApplySnapshotDamage(context.Target, attacker, damage, HeroDamageType.PassiveSkill, isReflected: true);
    }

    public static float ResolveHeroBaseDamage(ICombatUnit? source)
    {
        if (source is HeroCombatController { UseTestDamageOverride: true } hero) return hero.ApplyRuntimeStatModifiers(HeroStatIds.Damage, hero.TestDamage);
        return TryGetHeroStat(source, HeroStatIds.Damage, out var damage) ? damage : 0f;
    }

    /// <summary>Only heroes have stats: an enemy's hits are given their damage and are never critical.</summary>
    public static bool TryGetHeroStat(ICombatUnit? unit, string statID, out float value)
    {
        value = 0f;
        return unit is HeroCombatController hero && hero.TryGetStatValue(statID, out value);
    }

    private static bool RollCritical(ICombatUnit? source) =>
        TryGetHeroStat(source, HeroStatIds.CritChance, out var percent) && percent > 0f && Rand.Range(0f, 100f) < percent;

    private static float GetCriticalDamageMultiplier(ICombatUnit? source) =>
        TryGetHeroStat(source, HeroStatIds.CritDamage, out var multiplier) ? Math.Max(1f, multiplier) : 1f;

    private static HeroCombatStatusController? GetStatusController(ICombatUnit unit) => unit.SceneObject.Get<HeroCombatStatusController>();

    private static bool HasActiveSceneObject(ICombatUnit unit) => unit is Component { IsDestroyed: false } && unit.SceneObject.ActiveInHierarchy;
}
