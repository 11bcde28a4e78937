/*
 * Keeps enemies for reuse in one list per kind. OnCreate fills the lists from the enemy table, Get
 * hands out a free enemy or makes one when none is left, and ReturnToPool deactivates it and puts
 * it back under this object. An enemy stays in its list while it is in play, so being inactive is
 * what marks it as free.
 */
namespace Korvane.Game.Combat;

/// <summary>One pool of enemies for each kind of the enemy table. Bosses are not pooled: one comes in a run.</summary>
public class PoolingSystem : Component
{
    /// <summary>Made ahead for each kind when the scene starts.</summary>
    public int initialSize = 20;

    /// <summary>The game manager's, unless given.</summary>
    public EnemyDB? enemyDB;

    private readonly Dictionary<enemyType, List<PoolControl>> _pools = [];

    protected override void OnCreate()
    {
        enemyDB ??= GameManager.Instance?.enemyDB;
        Fill();
    }

    /// <summary>Other people come to the next chapter.</summary>
    public void Renew()
    {
        // The lists also hold the enemies in play, so those are destroyed too, not only the
        // waiting ones.
        foreach (var pool in _pools.Values)
        {
            foreach (var enemy in pool)
                if (!enemy.IsDestroyed) enemy.Object.Destroy();
            pool.Clear();
        }
        Fill();
    }

    private void Fill()
    {
        if (enemyDB is null) return;
        // The loop condition passes over entries without a template and kinds from BossEnemy1 up.
        // A kind that cannot be built is given up after the first try, which also keeps its
        // warning from being logged for every copy.
        foreach (var entry in enemyDB.allEnemy)
            for (var i = 0; i < initialSize && entry is { enemyTemplate: not null, type: < enemyType.BossEnemy1 }; i++)
                if (CreateNewEnemy(entry.type) is null) break;
    }

    /// <summary>An active enemy of the kind, placed as asked; the caller starts it.</summary>
    public PoolControl Get(enemyType type, Vector3 position, Quaternion rotation)
    {
        // An empty pool grows by one here, so initialSize is no upper limit. It throws only when
        // the kind has no template or its template has no PoolControl.
        var enemy = FindFree(type) ?? CreateNewEnemy(type)
            ?? throw new ArgumentOutOfRangeException(nameof(type), $"Pool not configured for enemy type {type}");
        enemy.Transform.SetParent(null, keepWorldPlace: false);
        enemy.Transform.Position = position;
        enemy.Transform.Rotation = rotation;
        // Activated only once it stands in its place, and OnSpawned then runs on an active object.
        // ReturnToPool mirrors this: OnDespawned comes before the object is switched off.
        enemy.Object.SetActive(true);
        enemy.OnSpawned();
        return enemy;
    }

    public void ReturnToPool(PoolControl? enemy)
    {
        if (enemy.Live() is null) return;
        enemy!.OnDespawned();
        enemy.Object.SetActive(false);
        enemy.Transform.SetParent(Transform, keepWorldPlace: false);
    }

    private PoolControl? FindFree(enemyType type)
    {
        if (!_pools.TryGetValue(type, out var pool)) return null;
        foreach (var enemy in pool)
            if (!enemy.IsDestroyed && !enemy.Object.ActiveInHierarchy) return enemy;
        return null;
    }

    private PoolControl? CreateNewEnemy(enemyType type)
    {
        if (enemyDB?.GetEnemyObjeWithType(type) is not { } template) return null;
        var made = Scene.Build(() =>
        {
            var o = template();
            // Left inactive, so that FindFree counts a new enemy as free right away.
            o.SetActive(false);
            o.Transform.SetParent(Transform, keepWorldPlace: false);
            return o;
        });
        if (made.Get<PoolControl>() is not { } enemy)
        {
            Log.Warning($"The template of {type} (\"{made.Name}\") has no {nameof(PoolControl)}.");
            // Without a PoolControl it could neither be listed nor find its way back, so it is not
            // kept.
            made.Destroy();
            return null;
        }
        enemy.SetPool(this);
        if (!_pools.TryGetValue(type, out var pool)) _pools[type] = pool = [];
        pool.Add(enemy);
        return enemy;
    }
}
