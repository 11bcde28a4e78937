namespace Korvane.Game.Modes;

/// <summary>The crowd of a horde, and how its strength grows. All its groups come at once.</summary>
public sealed class DungeonZombieHordeDB
{
    /// <summary>Of the whole crowd.</summary>
    public float baseHp = 10f, hpIncreasePerStep = 2f;

    /// <summary>Of each zombie's blow.</summary>
    public float baseDamage = 1f, damageIncreasePerStep = 0.25f;
    public List<WaveEntry> waves = [];

    public int WaveCount => waves?.Count ?? 0;

    public WaveEntry? GetWave(int waveIndex) => WaveCount == 0 ? null : waves[Math.Clamp(waveIndex, 0, WaveCount - 1)];

    public float GetTotalHpForStep(int step) => baseHp + hpIncreasePerStep * Math.Max(0, step);
    public float GetTotalDamageForStep(int step) => baseDamage + damageIncreasePerStep * Math.Max(0, step);
    public float GetEnemyHpPerUnit(int waveIndex) => GetTotalHpForStep(waveIndex) / Math.Max(1, waves?.Sum(w => w.enemyCount) ?? 0);
    public float GetEnemyDamagePerUnit(int waveIndex) => GetTotalDamageForStep(waveIndex);
}

public sealed record WaveEntry(Func<SceneObject>? enemyTemplate, int enemyCount = 1);
