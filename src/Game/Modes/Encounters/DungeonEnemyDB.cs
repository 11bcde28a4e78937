namespace Korvane.Game.Modes;

/// <summary>Whom the duel brings at each step, and how strong he is.</summary>
public sealed class DungeonEnemyDB
{
    public float baseHp = 10f, hpIncreasePerStep = 2f, baseDamage = 1f, damageIncreasePerStep = 0.25f;

    /// <summary>Begins anew after the last one.</summary>
    public List<DungeonEnemyEntry> enemySequence = [];

    public DungeonEnemyEntry? GetEnemyForStep(int step) =>
        enemySequence is { Count: > 0 and var count } ? enemySequence[Math.Max(0, step) % count] : null;

    public float GetHpForStep(int step) => baseHp + hpIncreasePerStep * Math.Max(0, step);
    public float GetDamageForStep(int step) => baseDamage + damageIncreasePerStep * Math.Max(0, step);
}

/// <summary>Its template carries a long-arm enemy, the only kind that reports its death to the duel.</summary>
public sealed record DungeonEnemyEntry(Func<SceneObject>? enemyTemplate);
