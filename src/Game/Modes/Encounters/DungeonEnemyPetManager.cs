/*
 * Fills the spawn points with one pet each and shares the squad's strength among them.
 * StartEncounter checks the scene, then Spawn reads hit points, damage and skill from the
 * database, configures each pet, adds it to the inherited foes and hands the sum to the squad's
 * bar. Dying pets come back through TryHandleEnemyPetDie, and the inherited HandleDeath takes it
 * from there.
 */
namespace Korvane.Game.Modes;

/// <summary>Places the squad of a level around the fighter, and wins the dungeon with its last pet.</summary>
public class DungeonEnemyPetManager : DungeonCrowd<DungeonEnemyPetManager, EnemyPetBehaviour>
{
    /// <summary>The body that takes on a card's looks.</summary>
    public Func<SceneObject>? petTemplate;

    /// <summary>One pet for each that is set.</summary>
    public Transform?[] spawnPoints = new Transform?[DungeonPetDB.PetsPerLevel];
    public DungeonPetDB? dungeonPetDb;
    public bool onlySpawnInDungeonScene = true;

    public IReadOnlyList<EnemyPetBehaviour> ActiveEnemyPets => foes;

    public override void StartEncounter()
    {
        // While the flag is set, a missing GameManager blocks the start just as a wrong scene
        // does.
        if (!onlySpawnInDungeonScene || GameManager.Instance is { isDungeonScene: true }) base.StartEncounter();
    }

    /// <summary>
    /// At least 1, because the result divides the squad's totals.
    /// </summary>
    public int GetValidSpawnPointCount() => Math.Max(1, spawnPoints?.Count(static p => p is not null) ?? 0);

    protected override void Spawn(int step)
    {
        if (petTemplate is null || dungeonPetDb is not { } db) return;
        // Shares follow the places, not the pets built: 30 hit points on three places give 10
        // each, and if one pet is skipped the bar starts at 20.
        var count = GetValidSpawnPointCount();
        var (hp, damage) = (db.GetHpPerPetForStep(step, count), db.GetDamagePerPetForStep(step, count));
        var total = 0f;
        for (var i = 0; i < spawnPoints?.Length; i++)
        {
            if (spawnPoints[i] is not { } place) continue;
            // The index counts empty places too, so a pet's skill stays tied to its place.
            if (db.GetPetForStep(step, i) is not { visualTemplate: not null, projectileTemplate: not null } skill)
            {
                Log.Warning($"The pet of spawn index {i} has no looks or nothing to throw.");
                continue;
            }
            if (EncounterSpawn.Build(petTemplate, place.Position, place.Rotation, Transform).Get<EnemyPetBehaviour>() is not { } pet) continue;
            pet.Configure(skill, hp, damage, db.GetRate(skill));
            foes.Add(pet);
            total += hp;
        }
        if (total > 0f) DungeonEnemyPetHPController.Instance?.InitializeEnemyPetHp(total);
    }

    public void DespawnAllEnemyPets() => Despawn();
    public bool HandleEnemyPetDie(EnemyPetBehaviour enemyPet) => HandleDeath(enemyPet);
    public static bool TryHandleEnemyPetDie(EnemyPetBehaviour? enemyPet) => enemyPet is not null && Instance is { } squad && squad.HandleEnemyPetDie(enemyPet);

    protected override void Win()
    {
        PlayerBehaviour.Instance?.PlayRoarAnimation();
        base.Win();
    }
}
