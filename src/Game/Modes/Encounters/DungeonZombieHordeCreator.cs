namespace Korvane.Game.Modes;

/// <summary>Sends the crowd, and wins the dungeon with the last of them.</summary>
public class DungeonZombieHordeCreator : Component
{
    private static DungeonZombieHordeCreator? _instance;

    /// <summary>Used in turn.</summary>
    public Transform[] targetPoints = [];
    public DungeonZombieHordeDB? dungeonZombieHordeDb;
    public bool spawnOnStart = true;

    /// <summary>For a scene that is started without its dungeon.</summary>
    public int startingWave;
    public float spawnRange = 5f;
    public bool randomYaw = true;

    /// <summary>How far apart two of them keep.</summary>
    public float bodySpace = 0.95f;

    private readonly List<IEnemy> activeEnemies = [];
    private int currentWave;
    private bool isActive, successTriggered;

    public static DungeonZombieHordeCreator? Instance => Scene.Cached(ref _instance);

    public int CurrentWave => currentWave;
    public IReadOnlyList<IEnemy> ActiveEnemies => activeEnemies;
    public int ActiveEnemyCount => activeEnemies.Count;
    public bool AreAllEnemiesDefeated => activeEnemies.Count == 0;

    protected override void OnCreate()
    {
        _instance = this;
        SetWave(startingWave);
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
        successTriggered = false;
        PruneInactiveEnemies();
        if (activeEnemies.Count == 0) SpawnCurrentWave();
    }

    public void StopEncounter() => isActive = false;

    public void ResetEncounter()
    {
        StopEncounter();
        DespawnAllEnemies();
        SetWave(startingWave);
        StartEncounter();
    }

    public void SetWave(int waveIndex) => currentWave = Math.Max(0, waveIndex);

    public int ResolveCurrentDungeonStep() => DungeonHandler.HasActiveDungeon() ? DungeonHandler.GetActiveDungeonLevel() : currentWave;

    public Transform? GetTargetPoint(int enemyIndex) => targetPoints is { Length: > 0 and var count } ? targetPoints[Math.Abs(enemyIndex) % count] : null;
    public Vector3 GetSpawnAnchorPosition(int enemyIndex) => (GetTargetPoint(enemyIndex) ?? Transform).Position.Flat();

    private void SpawnCurrentWave()
    {
        if (!isActive || dungeonZombieHordeDb is not { } db) return;
        var step = ResolveCurrentDungeonStep() - 1;
        var (hp, damage) = (db.GetEnemyHpPerUnit(step), db.GetEnemyDamagePerUnit(step));
        var planned = 0;
        foreach (var group in db.waves ?? [])
        {
            var count = Math.Max(1, group.enemyCount);
            planned += count;
            for (var i = 0; i < count && group.enemyTemplate is not null; i++) Spawn(group.enemyTemplate, hp, damage);
        }
        if (DungeonZombieHPController.Instance is not { } display) return;
        display.SetInitialEnemyCount(planned);
        display.QueueInitialEnemyRefresh();
    }

    private void Spawn(Func<SceneObject> template, float hp, float damage)
    {
        var aside = Rand.InCircle() * Math.Max(0f, spawnRange);
        var o = EncounterSpawn.Build(template, GetSpawnAnchorPosition(activeEnemies.Count) + new Vector3(aside.X, 0f, aside.Y),
            randomYaw ? Geometry.Yaw(Rand.Range(0f, 360f)) : null);
        if (o.GetInChildren<IEnemy>(includeInactive: true) is not { } enemy)
        {
            Log.Warning($"The template {o.Name} did not spawn a zombie.");
            return;
        }
        enemy.StartEnemy(hp, damage);
        activeEnemies.Add(enemy);
    }

    protected override void Update()
    {
        // Nobody walks through another. The one that is nearer to the fighter keeps its place, the others queue.
        for (var i = 0; i < activeEnemies.Count; i++)
        {
            var one = activeEnemies[i].GetSceneObject().Transform;
            var place = one.Position;
            for (var j = i + 1; j < activeEnemies.Count; j++)
            {
                var other = activeEnemies[j].GetSceneObject().Transform;
                var way = other.Position - place;
                if (MathF.Abs(way.X) >= bodySpace || MathF.Abs(way.Z) >= bodySpace) continue;
                var distance = way.Flat().Length();
                if (distance >= bodySpace) continue;
                var apart = (distance > 0.01f ? way.Flat() / distance : Vector3.UnitX) * Math.Min(bodySpace - distance, 3f * Time.Delta);
                if (place.Flat().LengthSquared() < other.Position.Flat().LengthSquared()) other.Position += apart;
                else one.Position = place -= apart;
            }
        }
    }

    private static bool IsThere(IEnemy enemy) => enemy is not Component { IsDestroyed: true } && enemy.IsAlive();

    private void PruneInactiveEnemies()
    {
        for (var i = activeEnemies.Count - 1; i >= 0; i--)
            if (!IsThere(activeEnemies[i])) activeEnemies.RemoveAt(i);
    }

    public void DespawnAllEnemies()
    {
        foreach (var enemy in activeEnemies)
        {
            if (enemy is Component { IsDestroyed: true }) continue;
            var o = enemy.GetSceneObject();
            if (o.GetInChildren<PoolControl>(includeInactive: true) is { } pool) pool.Die();
            else o.Destroy();
        }
        activeEnemies.Clear();
    }

    public static bool TryHandleEnemyDie(IEnemy? enemy) => enemy is not null && Instance is { } horde && horde.HandleEnemyDie(enemy);

    /// <summary>Whether this death counts.</summary>
    public bool HandleEnemyDie(IEnemy enemy)
    {
        if (!isActive) return false;
        if (!activeEnemies.Remove(enemy))
        {
            PruneInactiveEnemies();
            if (activeEnemies.Contains(enemy)) return false;
        }
        if (successTriggered || activeEnemies.Count > 0) return true;
        isActive = false;
        successTriggered = true;
        if (InGameUI.instance is not { levelFinished: true }) DungeonGameController.Instance?.HandleDungeonSuccess();
        return true;
    }
}
