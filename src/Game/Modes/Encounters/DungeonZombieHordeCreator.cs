/*
 * Spawns one step of a zombie horde and keeps its bodies from overlapping. Spawn takes the
 * strength for the step from the database, builds the zombies of each group around the target
 * points, starts them and adds them to foes, then tells the HP display how many were planned.
 * Update goes over the same list and pushes close pairs apart. Deaths and despawning are passed to
 * the base class; the static TryHandleEnemyDie lets a caller without a reference report a death to
 * the current horde.
 */
namespace Korvane.Game.Modes;

/// <summary>Sends the crowd, and wins the dungeon with the last of them.</summary>
public class DungeonZombieHordeCreator : DungeonCrowd<DungeonZombieHordeCreator, IEnemy>
{
    /// <summary>Used in turn.</summary>
    public Transform[] targetPoints = [];
    public DungeonZombieHordeDB? dungeonZombieHordeDb;
    public float spawnRange = 5f;
    public bool randomYaw = true;

    /// <summary>How far apart two of them keep.</summary>
    public float bodySpace = 0.95f;

    public IReadOnlyList<IEnemy> ActiveEnemies => foes;
    public int ActiveEnemyCount => foes.Count;
    public bool AreAllEnemiesDefeated => !HasFoes;

    // A horde calls its steps waves.
    public int startingWave { get => startingStep; set => startingStep = value; }
    public int CurrentWave => CurrentStep;
    public void SetWave(int waveIndex) => SetStep(waveIndex);

    protected override int FirstStep => 1;

    /// <summary>
    /// The index wraps round: with 3 points, enemy 4 gets point 1. Null without points, and the
    /// anchor then falls back to the horde's own place.
    /// </summary>
    public Transform? GetTargetPoint(int enemyIndex) => targetPoints is { Length: > 0 and var count } ? targetPoints[Math.Abs(enemyIndex) % count] : null;
    public Vector3 GetSpawnAnchorPosition(int enemyIndex) => (GetTargetPoint(enemyIndex) ?? Transform).Position.Flat();

    protected override void Spawn(int step)
    {
        if (dungeonZombieHordeDb is not { } db) return;
        // Hit points are a share of the crowd's total, damage is not shared: with the default
        // growth, step 2 gives 14 points over the whole crowd, but 1.5 damage to each zombie.
        var (hp, damage) = (db.GetEnemyHpPerUnit(step), db.GetEnemyDamagePerUnit(step));
        var planned = 0;
        foreach (var group in db.waves ?? [])
        {
            var count = Math.Max(1, group.enemyCount);
            planned += count;
            for (var i = 0; i < count && group.enemyTemplate is not null; i++) Spawn(group.enemyTemplate, hp, damage);
        }
        if (DungeonZombieHPController.Instance is not { } display) return;
        // The total goes in before the refresh is queued, so that the bar is measured against the
        // planned crowd.
        display.SetInitialEnemyCount(planned);
        display.QueueInitialEnemyRefresh();
    }

    private void Spawn(Func<SceneObject> template, float hp, float damage)
    {
        var aside = Rand.InCircle() * Math.Max(0f, spawnRange);
        // A zombie joins foes only after it is built, so the count is the index of the next one
        // and the anchors take turns.
        var o = EncounterSpawn.Build(template, GetSpawnAnchorPosition(foes.Count) + new Vector3(aside.X, 0f, aside.Y),
            randomYaw ? Geometry.Yaw(Rand.Range(0f, 360f)) : null);
        if (o.GetInChildren<IEnemy>(includeInactive: true) is not { } enemy)
        {
            Log.Warning($"The template {o.Name} did not spawn a zombie.");
            return;
        }
        enemy.StartEnemy(hp, damage);
        foes.Add(enemy);
    }

    protected override void Update()
    {
        // Nobody walks through another. The one that is nearer to the fighter keeps its place, the others queue.
        for (var i = 0; i < foes.Count; i++)
        {
            var one = foes[i].GetSceneObject().Transform;
            var place = one.Position;
            for (var j = i + 1; j < foes.Count; j++)
            {
                var other = foes[j].GetSceneObject().Transform;
                var way = other.Position - place;
                // A cheap test on each axis first; the square root is taken only for pairs that
                // may really touch.
                if (MathF.Abs(way.X) >= bodySpace || MathF.Abs(way.Z) >= bodySpace) continue;
                var distance = way.Flat().Length();
                if (distance >= bodySpace) continue;
                // Closes the overlap at no more than 3 units a second: at a distance of 0.75 the
                // overlap is 0.2, and a frame of 0.02 s moves 0.06 of it. Two on the same spot
                // have no direction between them, so they part along X.
                var apart = (distance > 0.01f ? way.Flat() / distance : Vector3.UnitX) * Math.Min(bodySpace - distance, 3f * Time.Delta);
                // Nearness is measured from the world origin. When the first one gives way, place
                // moves along with it, so the pairs still to come in this pass use its new
                // position.
                if (place.Flat().LengthSquared() < other.Position.Flat().LengthSquared()) other.Position += apart;
                else one.Position = place -= apart;
            }
        }
    }

    public void DespawnAllEnemies() => Despawn();
    public bool HandleEnemyDie(IEnemy enemy) => HandleDeath(enemy);
    public static bool TryHandleEnemyDie(IEnemy? enemy) => enemy is not null && Instance is { } horde && horde.HandleEnemyDie(enemy);
}
