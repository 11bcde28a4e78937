namespace Korvane.Game.Modes;

/// <summary>Places the squad of a level around the fighter, and wins the dungeon with its last pet.</summary>
public class DungeonEnemyPetManager : Component
{
    private static DungeonEnemyPetManager? _instance;

    /// <summary>The body that takes on a card's looks.</summary>
    public Func<SceneObject>? petTemplate;

    /// <summary>One pet for each that is set.</summary>
    public Transform?[] spawnPoints = new Transform?[DungeonPetDB.PetsPerLevel];
    public DungeonPetDB? dungeonPetDb;
    public bool spawnOnStart = true, onlySpawnInDungeonScene = true;

    /// <summary>For a scene that is started without its dungeon.</summary>
    public int startingStep;

    private readonly List<EnemyPetBehaviour> activeEnemyPets = new(DungeonPetDB.PetsPerLevel);
    private bool isActive, successTriggered;
    private int currentStep;

    public static DungeonEnemyPetManager? Instance => Scene.Cached(ref _instance);
    public IReadOnlyList<EnemyPetBehaviour> ActiveEnemyPets => activeEnemyPets;

    protected override void OnCreate()
    {
        if (_instance.Live() is { } other && other != this) Log.Warning("Multiple DungeonEnemyPetManager instances detected. Replacing previous instance.");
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
        if (onlySpawnInDungeonScene && GameManager.Instance is not { isDungeonScene: true }) return;
        isActive = true;
        successTriggered = false;
        PruneInactivePets();
        if (activeEnemyPets.Count == 0) SpawnEnemyPets();
    }

    public void StopEncounter() => isActive = false;

    public void ResetEncounter()
    {
        StopEncounter();
        DespawnAllEnemyPets();
        SetStep(startingStep);
        StartEncounter();
    }

    public void SetStep(int step) => currentStep = Math.Max(0, step);

    public int ResolveCurrentDungeonStep() => DungeonHandler.HasActiveDungeon() ? DungeonHandler.GetActiveDungeonLevel() - 1 : currentStep;

    public int GetValidSpawnPointCount() => Math.Max(1, spawnPoints?.Count(static p => p is not null) ?? 0);

    private void SpawnEnemyPets()
    {
        if (!isActive || petTemplate is null || dungeonPetDb is not { } db) return;
        var step = ResolveCurrentDungeonStep();
        var count = GetValidSpawnPointCount();
        var (hp, damage) = (db.GetHpPerPetForStep(step, count), db.GetDamagePerPetForStep(step, count));
        var total = 0f;
        for (var i = 0; i < spawnPoints?.Length; i++)
        {
            if (spawnPoints[i] is not { } place) continue;
            if (db.GetPetForStep(step, i) is not { visualTemplate: not null, projectileTemplate: not null } skill)
            {
                Log.Warning($"The pet of spawn index {i} has no looks or nothing to throw.");
                continue;
            }
            if (EncounterSpawn.Build(petTemplate, place.Position, place.Rotation, Transform).Get<EnemyPetBehaviour>() is not { } pet) continue;
            pet.Configure(skill, hp, damage, db.GetRate(skill));
            activeEnemyPets.Add(pet);
            total += hp;
        }
        if (total > 0f) DungeonEnemyPetHPController.Instance?.InitializeEnemyPetHp(total);
    }

    private void PruneInactivePets()
    {
        for (var i = activeEnemyPets.Count - 1; i >= 0; i--)
            if (activeEnemyPets[i].Live() is not { } pet || !pet.IsAlive()) activeEnemyPets.RemoveAt(i);
    }

    public void DespawnAllEnemyPets()
    {
        for (var i = activeEnemyPets.Count - 1; i >= 0; i--) activeEnemyPets[i].Live()?.Object.Destroy();
        activeEnemyPets.Clear();
    }

    public static bool TryHandleEnemyPetDie(EnemyPetBehaviour? enemyPet) => enemyPet is not null && Instance is { } squad && squad.HandleEnemyPetDie(enemyPet);

    /// <summary>Whether this death counts.</summary>
    public bool HandleEnemyPetDie(EnemyPetBehaviour enemyPet)
    {
        if (!isActive) return false;
        if (!activeEnemyPets.Remove(enemyPet))
        {
            PruneInactivePets();
            if (activeEnemyPets.Contains(enemyPet)) return false;
        }
        if (successTriggered || activeEnemyPets.Count > 0) return true;
        isActive = false;
        successTriggered = true;
        if (InGameUI.instance is { levelFinished: true }) return true;
        PlayerBehaviour.Instance?.PlayRoarAnimation();
        DungeonGameController.Instance?.HandleDungeonSuccess();
        return true;
    }
}
