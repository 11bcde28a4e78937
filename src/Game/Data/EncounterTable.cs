namespace Korvane.Game.Data;

/// <summary>
/// How strong the foes of the dungeons are. Who has just found one wins its first levels; about the twentieth waits for a fighter of the sixth
/// to the twelfth chapter. Pets count little beside his fists. The benchmark of the dungeons shows all of it.
/// </summary>
public static class EncounterTable
{
    public static DungeonCardDB Cars() => new()
    {
        baseHp = 360f, hpIncreasePerStep = 75f,
        carSequence = [.. new uint[] { 0xFF5A3C, 0x2FB8FF, 0xFFC21E, 0x9B4DFF, 0x2FCB6B }
            .Select(paint => new DungeonCardDB.DungeonCarEntry { carTemplate = () => DungeonCarTemplate.Build(paint) })],
    };

    /// <summary>Two arms, then four, then six; then they come back stronger.</summary>
    public static DungeonEnemyDB Duel() => new()
    {
        baseHp = 4000f, hpIncreasePerStep = 640f, baseDamage = 5f, damageIncreasePerStep = 0.45f,
        enemySequence =
        [
            new(() => EncounterTemplates.LongArm(arms: 2, 0x9B4DFF, gloves: 0xFFC21E, every: 1.5f, windUp: 1.8f)),
            new(() => EncounterTemplates.LongArm(arms: 4, 0x17B7D9, gloves: 0xFF8A1F, every: 1.35f, windUp: 1.65f)),
            new(() => EncounterTemplates.LongArm(arms: 6, 0x2FCB6B, gloves: 0x9B4DFF, every: 1.2f, windUp: 1.5f)),
        ],
    };

    /// <summary>The slow ones lead; runners overtake them, and the big ones come last.</summary>
    public static DungeonZombieHordeDB Horde() => new()
    {
        baseHp = 6000f, hpIncreasePerStep = 380f, baseDamage = 1.5f, damageIncreasePerStep = 0.3f,
        waves =
        [
            new(() => EncounterTemplates.Zombie(speed: 1.6f), 12),
            new(() => EncounterTemplates.Zombie(speed: 2f), 16),
            new(() => EncounterTemplates.Zombie(speed: 3f, damage: 0.7f), 8),
            new(() => EncounterTemplates.Zombie(speed: 2f), 16),
            new(() => EncounterTemplates.Zombie(speed: 1.7f, damage: 1.6f, size: 1.25f), 4),
        ],
    };

    /// <summary>By the names on their cards. The quick ones come first, since the third level doubles the second.</summary>
    private static readonly string[][] Squads =
    [
        ["Rusty", "Hoot", "Clover"], ["Puddle", "Smudge", "Gumdrop"],
        ["Pebble", "Cinder", "Bramble"], ["Frost", "Tidal", "Maple"], ["Bramble", "Velvet", "Cinder"],
        ["Biscuit", "Tidal", "Midnight"], ["Frost", "Cinder", "Pebble"], ["Velvet", "Midnight", "Tempest"], ["Aurora", "Tidal", "Aurum"],
        ["Tempest", "Aurum", "Aurora"],
    ];

    public static DungeonPetDB Pets()
    {
        var db = new DungeonPetDB
        {
            baseTotalHp = 1300f, totalHpMultiplierPerStep = 1f, baseTotalDamage = 2.5f, totalDamageMultiplierPerStep = 1f, fallbackRate = 1.5f,
        };
        db.EnsureSequenceShape();
        var pets = PetTable.Create().skills.ToDictionary(p => p.skillName);
        for (var level = 0; level < db.petSequence.Count; level++)
            db.petSequence[level].petSkills = [.. Squads[level % Squads.Length].Select(name => pets[name])];
        return db;
    }
}
