namespace Korvane.Game.Modes;

/// <summary>Brings the one enemy of a duel, and knows when he has fallen.</summary>
public class DungeonEnemyCreator : Component
{
    private static DungeonEnemyCreator? _instance;

    /// <summary>Where he stands; here when there is none.</summary>
    public Transform? enemyTarget;
    public DungeonEnemyDB? dungeonEnemyDb;
    public bool spawnOnStart = true;

    /// <summary>For a scene that is started without its dungeon.</summary>
    public int startingStep;

    private EnemyBehaviour? currentEnemy;
    private int currentStep;
    private bool isActive;

    public static DungeonEnemyCreator? Instance => Scene.Cached(ref _instance);

    public int CurrentStep => currentStep;
    public EnemyBehaviour? CurrentEnemy => currentEnemy.Live();

    protected override void OnCreate()
    {
        if (_instance.Live() is { } other && other != this) Log.Warning("Multiple DungeonEnemyCreator instances detected. Replacing previous instance.");
        _instance = this;
        SetStep(startingStep);
    }

    protected override void Start()
    {
        if (spawnOnStart) StartEncounter();
    }

    protected override void OnDestroy()
    {
        if (_instance == this) _instance = null;
    }

    public void StartEncounter()
    {
        isActive = true;
        if (CurrentEnemy is null) SpawnCurrentStepEnemy();
    }

    public void StopEncounter() => isActive = false;

    public void ResetEncounter()
    {
        StopEncounter();
        CurrentEnemy?.Object.Destroy();
        currentEnemy = null;
        SetStep(startingStep);
        StartEncounter();
    }

    public void SetStep(int step) => currentStep = Math.Max(0, step);

    public int ResolveCurrentDungeonStep() => DungeonHandler.HasActiveDungeon() ? DungeonHandler.GetActiveDungeonLevel() - 1 : currentStep;

    private void SpawnCurrentStepEnemy()
    {
        if (!isActive || dungeonEnemyDb is not { } db) return;
        var step = ResolveCurrentDungeonStep();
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
        currentEnemy = enemy as EnemyBehaviour ?? enemy.GetSceneObject().GetInParents<EnemyBehaviour>();
        enemy.StartEnemy(db.GetHpForStep(step), db.GetDamageForStep(step));
    }

    /// <summary>Whether this death wins the duel; it does so once.</summary>
    public static bool TryHandleEnemyDie(EnemyBehaviour? enemy)
    {
        if (Instance is not { isActive: true } duel || enemy is null || enemy != duel.currentEnemy) return false;
        duel.currentEnemy = null;
        duel.isActive = false;
        return true;
    }
}
