namespace Korvane.Game.Combat;

/// <summary>Raises what other enemies do to the player; factors below 1 count as 1.</summary>
public interface IEnemyDamageModifierProvider
{
    float GetOutgoingDamageMultiplier(EnemyBehaviour? sourceEnemy);
}

/// <summary>The auras in the arena. They multiply.</summary>
public static class EnemyDamageModifierUtility
{
    private static readonly List<IEnemyDamageModifierProvider> Providers = new(16);

    public static void Register(IEnemyDamageModifierProvider? provider)
    {
        if (provider is not null && !Providers.Contains(provider)) Providers.Add(provider);
    }

    public static void Unregister(IEnemyDamageModifierProvider? provider)
    {
        if (provider is not null) Providers.Remove(provider);
    }

    public static float GetOutgoingDamageMultiplier(EnemyBehaviour? sourceEnemy)
    {
        var multiplier = 1f;
        foreach (var provider in Providers) multiplier *= Math.Max(1f, provider.GetOutgoingDamageMultiplier(sourceEnemy));
        return multiplier;
    }
}
