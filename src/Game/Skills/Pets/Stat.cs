namespace Korvane.Game.Skills;

/// <summary>A named stat of the skill cards. "Damage" and "Rate" grow with the card's level.</summary>
public sealed class Stat
{
    public const string Damage = "Damage", Rate = "Rate";

    public string statName = "";
    public string icon = "";

    /// <summary>Weight in a card's power rating.</summary>
    public float statPowerMultiplier = 1f;
    public string valuePrefix = "", valueSuffix = "";
}

public sealed class StatSettings
{
    /// <summary>The rows of the card's pop-up.</summary>
    public List<Stat> stats = [];
}

/// <summary>A stat with the value from which it grows; each kind grows by a rule of its own.</summary>
public abstract class BaseStatModifier
{
    public Stat? stat;
    public float baseValue;
}

public sealed class SkillStatModifier : BaseStatModifier;

public sealed class SkillStatPlayerBonusModifier : BaseStatModifier;

public sealed class TalentStatModifier : BaseStatModifier
{
    public float multiplierByRarity = 1.5f, multiplierByLevel = 2f;
}

public sealed class ItemStatModifier : BaseStatModifier
{
    public float multiplierByRarity = 1.5f, multiplierByLevel = 1.1f;
}

/// <summary>What a worn card adds to the fighter, by the card's rarity.</summary>
public sealed class PlayerBonusStat
{
    public string statName = "", statDescription = "", icon = "";
    public PlayerBonusStatTypes bonusType;
    public float[] rarityValues = [];
    public string valuePrefix = "", valueSuffix = "";

    public float GetRarityValue(int rarity) => rarityValues is { Length: > 0 } values ? values[Math.Clamp(rarity, 0, values.Length - 1)] : 0f;

    public string GetStatDescription(int rarity) => $"{statDescription}{valuePrefix}{GetRarityValue(rarity)}{valueSuffix}";
}

public static class StatModifierExtensions
{
    /// <summary>Damage grows and the time between attacks shrinks with each level; other stats stay as they are.</summary>
    public static float GetStatValue(this SkillStatModifier? modifier, int level, SkillSettings? settings)
    {
        if (modifier is null) return 0f;
        var value = modifier.baseValue;
        if (modifier.stat is not { } stat || settings is null) return value;
        level = Math.Min(level, settings.GetSkillCardMaxLevel());
        var shrinking = Math.Clamp(1f - settings.rateDecreasePercentPerLevel / 100f, 0f, 1f);
        for (var k = 2; k <= level; k++)
            value *= stat.statName switch
            {
                Stat.Damage => 1f + settings.GetPetDamageIncreasePercentForLevel(k) / 100f,
                Stat.Rate => shrinking,
                _ => 1f,
            };
        return value;
    }

    public static float GetStatValue(this SkillStatPlayerBonusModifier modifier, int level) => modifier.baseValue;

    public static float GetStatValue(this TalentStatModifier modifier, int level, int rarityLevel) =>
        level < 1 ? 0f : modifier.baseValue * (level + 1 - (modifier.multiplierByLevel - 1f)) * ByRarity(modifier.multiplierByRarity, rarityLevel);

    public static float GetStatValue(this ItemStatModifier modifier, int level, int rarityLevel) =>
        modifier.baseValue * (1f + (modifier.multiplierByLevel - 1f) * level) * ByRarity(modifier.multiplierByRarity, rarityLevel);

    private static float ByRarity(float multiplier, int rarityLevel) => 1f + (multiplier - 1f) * rarityLevel;
}
