/*
 * Builds the duel's single opponent for a step and holds the reference that decides the duel.
 * Spawn fills it from the database entry, Despawn destroys and clears it, and the dying enemy
 * calls the static TryHandleEnemyDie, which compares him with it and ends the encounter on a
 * match.
 */
namespace Korvane.Game.Modes;

/// <summary>Brings the one enemy of a duel, and knows when he has fallen.</summary>
public class DungeonEnemyCreator : DungeonEncounter<DungeonEnemyCreator>
{
    /// <summary>Where he stands; here when there is none.</summary>
    public Transform? enemyTarget;
    public DungeonEnemyDB? dungeonEnemyDb;

    private EnemyBehaviour? currentEnemy;

    public EnemyBehaviour? CurrentEnemy => currentEnemy.Live();

    protected override bool HasFoes => CurrentEnemy is not null;

    protected override void Despawn()
    {
        CurrentEnemy?.Object.Destroy();
        currentEnemy = null;
    }

    protected override void Spawn(int step)
    {
        if (dungeonEnemyDb is not { } db) return;
        if (db.GetEnemyForStep(step)?.enemyTemplate is not { } template)
        {
            Log.Warning($"There is no enemy template for the current step {step}.");
            return;
        }
        var o = EncounterSpawn.Build(template, (enemyTarget ?? Transform).Position, (enemyTarget ?? Transform).Rotation);
        if (o.GetInChildren<IEnemy>(includeInactive: true) is not { } enemy)
        {
            Log.Warning($"The template {o.Name} did not spawn an enemy.");
            return;
        }
        // The found component may itself be an EnemyBehaviour; if not, one is sought from its
        // object upwards. He is stored before StartEnemy, so he is already known while he starts.
        currentEnemy = enemy as EnemyBehaviour ?? enemy.GetSceneObject().GetInParents<EnemyBehaviour>();
        enemy.StartEnemy(db.GetHpForStep(step), db.GetDamageForStep(step));
    }

    /// <summary>Whether this death wins the duel; it does so once.</summary>
    public static bool TryHandleEnemyDie(EnemyBehaviour? enemy)
    {
        if (Instance is not { isActive: true } duel || enemy is null || enemy != duel.currentEnemy) return false;
        // Forgetting him makes a second call return false, and a later Despawn then leaves the
        // falling body alone.
        duel.currentEnemy = null;
        duel.isActive = false;
        return true;
    }
}
