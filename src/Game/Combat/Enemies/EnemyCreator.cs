namespace Korvane.Game.Combat;

/// <summary>Sends the chapter's stages into the arena, then the boss.</summary>
public class EnemyCreator : Component
{
    private static EnemyCreator? _instance;
    public static EnemyCreator? instance => Scene.Cached(ref _instance);

    public PoolingSystem? enemyPool;

    /// <summary>The stage being spawned; the bar may still show an earlier one.</summary>
    public int GetCurrentWave => 0;
    public int DisplayStage => 0;
    public int DisplayDeadEnemyCount => 0;

    public void EnemyDie(EnemyBehaviour enemy) { }
    public bool ResolveEnemyForStage(EnemyBehaviour enemy) => false;
    public void EnemyRemoved(EnemyBehaviour enemy) => ResolveEnemyForStage(enemy);
    public void ResetForNewRun() { }

    /// <summary>For developers and tests: kills and skips what is left of the wave.</summary>
    public void CompleteCurrentWave() { }
    public void DespawnAllEnemies() { }
    public int GetAliveRegularEnemyCount() => 0;
}
