namespace Korvane.Game.Modes;

/// <summary>Which pets guard each level, and how strong their squad is.</summary>
public sealed class DungeonPetDB
{
    public const int DefaultLevelCount = 30, PetsPerLevel = 3;

    /// <summary>The squad's at step 0; from step 1 on the multiplier and the step count too.</summary>
    public float baseTotalHp = 30f, totalHpMultiplierPerStep = 1.5f, baseTotalDamage = 3f, totalDamageMultiplierPerStep = 1.5f;

    /// <summary>Seconds between the shots of a pet whose card tells none.</summary>
    public float fallbackRate = 1f;

    /// <summary>Begins anew after the last level.</summary>
    public List<DungeonPetLevelEntry> petSequence = new(DefaultLevelCount);

    public Skill? GetPetForStep(int step, int petIndex) =>
        petSequence is { Count: > 0 } && petSequence[Math.Max(0, step) % petSequence.Count] is { petSkills: { Length: > 0 } skills }
            ? skills[Math.Max(0, petIndex) % skills.Length] : null;

    public float GetTotalHpForStep(int step) => Grow(baseTotalHp, totalHpMultiplierPerStep, step);
    public float GetTotalDamageForStep(int step) => Grow(baseTotalDamage, totalDamageMultiplierPerStep, step);
    public float GetHpPerPetForStep(int step, int petCount) => GetTotalHpForStep(step) / Math.Max(1, petCount);
    public float GetDamagePerPetForStep(int step, int petCount) => GetTotalDamageForStep(step) / Math.Max(1, petCount);

    private static float Grow(float start, float multiplier, int step) => step <= 0 ? start : start * multiplier * step;

    public float GetRate(Skill? skill) => EnemyPetBehaviour.ResolveSkillStat(skill, Stat.Rate, fallbackRate);

    /// <summary>At least thirty levels of exactly three places.</summary>
    public void EnsureSequenceShape()
    {
        petSequence ??= [];
        while (petSequence.Count < DefaultLevelCount) petSequence.Add(new DungeonPetLevelEntry());
        for (var i = 0; i < petSequence.Count; i++)
        {
            var entry = petSequence[i] ??= new DungeonPetLevelEntry();
            if (entry.petSkills?.Length != PetsPerLevel) Array.Resize(ref entry.petSkills, PetsPerLevel);
        }
    }
}

public sealed class DungeonPetLevelEntry
{
    public Skill?[]? petSkills = new Skill?[DungeonPetDB.PetsPerLevel];
}
