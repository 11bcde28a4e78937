namespace Korvane.Game.Heroes;

public enum HeroAttackType { Melee, Ranged }
public enum HeroSkillUpgradeType { DamagePercent, CooldownReduction, EffectValue, Duration, CritChance, Custom }
public enum HeroGlobalTraitType { Damage, Health, CritChance, CritDamageMultiplier, Defense, PunchRange, PunchRate }
public enum HeroTraitRarity { Uncommon, Rare, Epic, Legendary }

public static class HeroStatIds
{
    public const string Damage = "damage", Health = "health", Defense = "defense";

    /// <summary>In percent.</summary>
    public const string CritChance = "crit_chance";

    /// <summary>What a critical hit multiplies the damage with.</summary>
    public const string CritDamage = "crit_damage";

    /// <summary>Seconds between two regular attacks.</summary>
    public const string PunchRate = "punch_rate";
}

/// <summary>One hero as he is designed. What a player made of him is his <see cref="HeroProgressData"/>.</summary>
public class HeroData
{
    public HeroBasicInfoData? basicInfo = new();
    public HeroStatsData? baseStats = new();
    public HeroCombatPositioningData? combatPositioning = new();
    public HeroUnlockConfigurationData? unlockConfiguration = new();
    public HeroSkillData? autoAttack = new(), activeSkill = new(), passiveSkill = new();
    public List<HeroTraitStarRewardData?> starTraitRewards = [];
}

public class HeroBasicInfoData
{
    /// <summary>The key in the save.</summary>
    public string heroID = "";
    public string heroName = "", heroIcon = "", shortDescription = "";
    public Rarity? heroRarity;
    public HeroAttackType attackType;
}

public class HeroStatsData
{
    public List<HeroStatData?> stats =
    [
        new(HeroStatIds.Damage, "Damage"), new(HeroStatIds.Health, "Health"), new(HeroStatIds.Defense, "Defense"),
        new(HeroStatIds.CritChance, "Crit Chance"), new(HeroStatIds.CritDamage, "Crit Damage"), new(HeroStatIds.PunchRate, "Punch Rate"),
    ];

    /// <summary>Every hit of a battle asks: no lambda, which would be garbage.</summary>
    public HeroStatData? GetStat(string? statID)
    {
        if (string.IsNullOrEmpty(statID)) return null;
        foreach (var stat in stats)
            if (stat?.statID == statID) return stat;
        return null;
    }
}

public class HeroStatData
{
    public string statID = "", statName = "";

    /// <summary>At level 1, before any ascension.</summary>
    public float baseValue;

    public HeroStatData() { }
    public HeroStatData(string statID, string statName) => (this.statID, this.statName) = (statID, statName);
}

public class HeroCombatPositioningData
{
    public float preferredDistance = 1.5f, attackRange = 2f;
}

public class HeroUnlockConfigurationData
{
    public int unlockShardRequirement;
}

/// <summary>What the player reads about a skill. The battle has its own abilities.</summary>
public class HeroSkillData
{
    public string skillName = "", icon = "", description = "";
    public bool hasCooldown = true;
    public float cooldown;
    public bool hasBaseDamageOrEffectValue = true;
    public float baseDamageOrEffectValue;
    public bool usesHeroDamageMultiplier = true;

    /// <summary>A part of the hero's damage.</summary>
    public float heroDamageMultiplier = 1f;
    public List<HeroSkillStarUpgradeData?> starUpgrades = [];
}

public class HeroSkillStarUpgradeData
{
    public int requiredStar;
    public HeroSkillUpgradeType upgradeType;
    public float value;
    public string description = "";
}

/// <summary>What the hero gives to everyone from a star on.</summary>
public class HeroTraitStarRewardData
{
    public int requiredStar = 1;
    public HeroTraitRarity rarity;
    public HeroGlobalTraitType traitType;

    public HeroTraitStarRewardData() { }
    public HeroTraitStarRewardData(int requiredStar, HeroTraitRarity rarity, HeroGlobalTraitType traitType) =>
        (this.requiredStar, this.rarity, this.traitType) = (requiredStar, rarity, traitType);
}
