namespace Korvane.Game.Combat;

/// <summary>Stored in stage pools and boss lists: never renumbered.</summary>
public enum enemyType
{
    BasicEnemy, FatEnemy, FastEnemy, ExplosiveEnemy, RangedHeadbuttEnemy, LaserEnemy, PoisonMushroomEnemy, DamageBufferEnemy,
    GoldEnemy, KickerEnemy, DeprecatedHammerEnemy, DeprecatedTallStickEnemy,
    BossEnemy1, BossEnemy2, BossEnemy3, BossEnemy4, BossEnemy5,
}

/// <summary>The enemy kinds: what each is built of, and how its hit points and damage differ from the wave's.</summary>
public class EnemyDB
{
    public List<Enemy> allEnemy = [];

    public class Enemy
    {
        public enemyType type;

        /// <summary>Builds a fresh enemy of this kind.</summary>
        public Func<SceneObject>? enemyTemplate;
        public List<StatAndValue> allStats = [];

        /// <summary>A stat without an entry leaves the wave's value as it is.</summary>
        public float GetStatType(PlayerStatType stat)
        {
            foreach (var entry in allStats)
                if (entry.typeStat == stat) return entry.valueStatMultiplier;
            return 1f;
        }
    }

    public record struct StatAndValue(float valueStatMultiplier, PlayerStatType typeStat);

    public Enemy? GetEnemyWithType(enemyType type)
    {
        foreach (var enemy in allEnemy)
            if (enemy.type == type) return enemy;
        return null;
    }

    public Func<SceneObject>? GetEnemyObjeWithType(enemyType type) => GetEnemyWithType(type)?.enemyTemplate;
}
