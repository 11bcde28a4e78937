namespace Korvane.Game.Core;

public enum CardRarity { Common, Uncommon, Rare, Epic, Legendary }

public enum SkillType
{
    skill1_PunchMeteor, skill2_RocketPunch, skill3_MissilePunches, skill4_GranadePunch, skill5_DeathbombPunch, skill6_VoidPunch,
    skill7_KnifeVolley, skill8_FirePunch, skill9_IcePunch, skill10_LightningPunch, skill11_BouncingPunch, skill12_GunPunch,
    skill13_RicochetPunch, skill14_FireZone, skill15_IceZone, skill16_LightningZone,
}

public enum ActiveUpgradesType
{
    burnDuration, lightningDuration, freezeDuration, burnExpoPunch, iceShard, electrocutedJump, lightningAllDamage, burnAllDamage,
    freezeAllDamage, lightningCanBurn, freezeCanBurn, lightning5EnemyIncCritChance, burn10EnemyIncHpRecovery, freeze10EnemyIncRate,
    burnCanstack,
}

public enum EffectType { none, fire, ice, lightning }

public enum SkillUpgradeType { coolDown, damage, skillCount }

public partial class StatDB
{
    public enum typesSelections { statSelection, skillSelection, punchSelection, activeUpgrades }

    /// <summary>How a stat is shown.</summary>
    public record StatsInfos(PlayerStatType typeStat, string statName, string statDescription, string statIcon);

    /// <summary>A passive stat that offers raise.</summary>
    public class CharacterStats
    {
        public PlayerStatType typeStat;

        /// <summary>By <see cref="CardRarity"/>.</summary>
        public CharStatSettings[] statValueByRarity = [];

        /// <summary>Times taken in this run.</summary>
        public int lvl;

        /// <summary>False keeps the stat out of offers.</summary>
        public bool isIncludedInLevelUp = true;
    }

    public record CharStatSettings(CardRarity rarity, float valueStat);

    public class Skill
    {
        public string nameSkill = "", descriptionSkill = "";
        public SkillType typeSkill;
        public EffectType typeEffect;
        public CardRarity rarity;

        /// <summary>Rarity of the card that offers it now.</summary>
        public CardRarity upgradeRarity;
        public string iconSkill = "", iconMiniSkill = "";

        /// <summary>Seconds.</summary>
        public float skillDuration, skillEffectDuration;

        /// <summary>0 means 10.</summary>
        public int maxSkillCount;
        public List<SkillStat> skillStats = [];
        public List<SkillUpgradeStat> allSkillsUpgrades = [];
        public List<SkillUpgradeStatSaver> ownedSkillUpgradeStats = [];

        /// <summary>The upgrade on the card that offers it now.</summary>
        public SkillUpgradeStatSaver? selectedUpgradeStat;
        public int level;

        public int GetLevel => level;
        public float GetStatValueByLevel(SkillUpgradeType kind) => 0f;
        public float GetStatEndValueByLevel(SkillUpgradeType kind, SkillUpgradeStatSaver saver) => 0f;
        public float GetCurrentCoolDown() => GetStatValueByLevel(SkillUpgradeType.coolDown);
        public float GetSkillDuration() => skillDuration;
        public float GetSkillEffectDuration() => skillEffectDuration;
    }

    public record SkillStat(SkillUpgradeType typeStat, float valueStart);
    public record SkillUpgradeStat(SkillUpgradeType typeStat, List<UpgradeRarityHolder> upgradeAmounts);

    /// <summary>One upgrade of a skill, offered or taken.</summary>
    public record SkillUpgradeStatSaver(SkillUpgradeType typeStat, UpgradeRarityHolder upgradeAmounts);

    /// <summary>An elemental upgrade.</summary>
    public class ActiveUpgrades
    {
        public string name = "";

        /// <summary>Holds one "$...$" segment for the value.</summary>
        public string description = "";
        public string icon = "";
        public ActiveUpgradesType typeUpgrade;
        public EffectType effectType;
        public bool canStack;

        /// <summary>By <see cref="CardRarity"/>, or a single step for all.</summary>
        public UpgradeRarityHolder[] upgradeAmounts = [];

        /// <summary>The step on the card that offers it now.</summary>
        public UpgradeRarityHolder? currentUpgrade;

        /// <summary>The steps taken in this run.</summary>
        public List<UpgradeRarityHolder> earnedRarities = [];

        public float GetAllEarnedValues()
        {
            var sum = 0f;
            foreach (var step in earnedRarities) sum += step.valueStat;
            return sum;
        }
    }

    public record UpgradeRarityHolder(CardRarity rarity, float valueStat);

    /// <summary>One card of an offer; its kind tells which fields are set.</summary>
    public class SelectionReturnValue
    {
        public Skill? skill;
        public CharacterStats? characterStats;
        public CharStatSettings? charStatSettings;
        public ActiveUpgrades? activeUpgrade;
        public typesSelections typesSelection;
    }
}
