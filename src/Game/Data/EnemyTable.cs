/*
 * Builds the enemy database in memory: Create returns a new one on each call, with a row per enemy
 * type made by the helper Enemy. Hp and damage are set against BasicEnemy, whose row is 1 and 1,
 * so FatEnemy at 2.2 and 1.6 has more of both.
 */
using static Korvane.Game.Combat.enemyType;

namespace Korvane.Game.Data;

/// <summary>How the kinds differ from the plain enemy of their stage.</summary>
public static class EnemyTable
{
    public static EnemyDB Create() => new()
    {
        allEnemy =
        [
            Enemy(BasicEnemy, hp: 1f, damage: 1f),
            Enemy(FatEnemy, hp: 2.2f, damage: 1.6f),
            Enemy(FastEnemy, hp: 0.6f, damage: 0.7f),
            Enemy(ExplosiveEnemy, hp: 0.8f, damage: 2.5f),
            Enemy(RangedHeadbuttEnemy, hp: 1.5f, damage: 1.5f),
            Enemy(LaserEnemy, hp: 1.3f, damage: 1f),
            Enemy(PoisonMushroomEnemy, hp: 1.6f, damage: 0.8f),
            Enemy(DamageBufferEnemy, hp: 2.2f, damage: 0.5f),
            Enemy(GoldEnemy, hp: 4f, damage: 0.5f),
            Enemy(KickerEnemy, hp: 1.2f, damage: 1.3f),
            // A boss's hit points come from the last enemy of his chapter.
            Enemy(BossEnemy1, hp: 1f, damage: 1f),
            Enemy(BossEnemy2, hp: 1f, damage: 1.1f),
            Enemy(BossEnemy3, hp: 1f, damage: 1.2f),
            Enemy(BossEnemy4, hp: 1f, damage: 1.3f),
            Enemy(BossEnemy5, hp: 1f, damage: 1.4f),
        ],
    };

    /// <summary>
    /// The template is a delegate, so EnemyTemplates.Create runs when it is invoked, not while the
    /// table is built.
    /// </summary>
    private static EnemyDB.Enemy Enemy(enemyType type, float hp, float damage) => new()
    {
        type = type,
        enemyTemplate = () => EnemyTemplates.Create(type),
        allStats = [new(hp, PlayerStatType.maxhp), new(damage, PlayerStatType.damage)],
    };
}
