/*
 * Holds the data behind offers and the run's build, with the arithmetic of skill values. A Skill
 * serves as definition, card and owned copy alike: Copy starts one with no upgrades, UpgradeLevel
 * records each one taken, and GetStatValueByLevel works out the current value by applying them to
 * the start value. Passive stats and elemental upgrades keep their run progress on the definitions
 * themselves, so that has to be reset between runs. The ratio records are the percent tables that
 * the draw reads.
 */
namespace Korvane.Game.Skills;

/// <summary>
/// The order counts: the values are cast to int as indexes, Common being 0 and Legendary 4, so
/// reordering them would move the values of every table laid out by rarity.
/// </summary>
public enum CardRarity { Common, Uncommon, Rare, Epic, Legendary }

public enum SkillType
{
    skill1_PunchMeteor, skill2_RocketPunch, skill3_MissilePunches, skill4_GranadePunch, skill5_DeathbombPunch, skill6_VoidPunch,
    skill7_KnifeVolley, skill8_FirePunch, skill9_IcePunch, skill10_LightningPunch, skill11_BouncingPunch, skill12_GunPunch,
    skill13_RicochetPunch, skill14_FireZone, skill15_IceZone, skill16_LightningZone,
}

/// <summary>
/// The key of an elemental upgrade. Lookups return the first match, so a second definition of the
/// same type would not be found.
/// </summary>
public enum ActiveUpgradesType
{
    burnDuration, lightningDuration, freezeDuration, burnExpoPunch, iceShard, electrocutedJump, lightningAllDamage, burnAllDamage,
    freezeAllDamage, lightningCanBurn, freezeCanBurn, lightning5EnemyIncCritChance, burn10EnemyIncHpRecovery, freeze10EnemyIncRate,
    burnCanstack,
}

/// <summary>
/// A match between a skill's element and an upgrade's raises the chance of that upgrade in the
/// draw.
/// </summary>
public enum EffectType { none, fire, ice, lightning }

/// <summary>
/// A further kind would need its own look at Apply and CanOfferUpgradeType: by default its amounts
/// are added and it counts as offerable.
/// </summary>
public enum SkillUpgradeType { coolDown, damage, skillCount }

public partial class StatDB
{
    /// <summary>
    /// The random draw turns punchSelection into a stat card.
    /// </summary>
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

        /// <summary>
        /// Shallow: the value table is shared, but lvl is the card's own and stays as it was at the
        /// draw when AddStat raises the run's.
        /// </summary>
        public CharacterStats Copy() => (CharacterStats)MemberwiseClone();
    }

    /// <summary>
    /// The draw finds an entry by its place in the array, not by this rarity, so the two must
    /// agree.
    /// </summary>
    public record CharStatSettings(CardRarity rarity, float valueStat);

    public class Skill
    {
        private const int UsualMaxSkillCount = 10;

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
        /// <summary>
        /// Start values. A kind without an entry starts at 0.
        /// </summary>
        public List<SkillStat> skillStats = [];
        public List<SkillUpgradeStat> allSkillsUpgrades = [];
        /// <summary>
        /// The only record of progress in the values: no current value is stored, each is worked
        /// out from this list when asked for.
        /// </summary>
        public List<SkillUpgradeStatSaver> ownedSkillUpgradeStats = [];

        /// <summary>The upgrade on the card that offers it now.</summary>
        public SkillUpgradeStatSaver? selectedUpgradeStat;
        /// <summary>
        /// 0 on a definition or a card, 1 when the skill is taken, and one more for each accepted
        /// upgrade.
        /// </summary>
        public int level;

        /// <summary>
        /// Asks the save on each read, so an unlock counts from the next draw on.
        /// </summary>
        public bool IsInlocked => SaveLoadManager.GetSkillIsUnlocked(typeSkill);

        /// <summary>A skill as designed, for the run or a card. The tables are shared: nobody writes into them.</summary>
        public Skill Copy()
        {
            var copy = (Skill)MemberwiseClone();
            // MemberwiseClone copies only the reference; without a new list, upgrades taken in the
            // run would land in the definition and outlast it.
            copy.ownedSkillUpgradeStats = [];
            copy.upgradeRarity = CardRarity.Common;
            copy.selectedUpgradeStat = null;
            copy.level = 0;
            return copy;
        }

        public int GetMaxSkillCount() => maxSkillCount > 0 ? maxSkillCount : UsualMaxSkillCount;

        public float GetStatValueByLevel(SkillUpgradeType kind)
        {
            var value = 0f;
            foreach (var stat in skillStats)
                if (stat.typeStat == kind)
                {
                    value = stat.valueStart;
                    break;
                }
            // Damage upgrades compound: a start of 20 with upgrades of 10 and 50 percent goes to
            // 22 and then to 33.
            foreach (var upgrade in ownedSkillUpgradeStats)
                if (upgrade.typeStat == kind) value = Apply(kind, value, upgrade.upgradeAmounts.valueStat);
            // Only the count has an upper limit; the lower limit of the cooldown is kept in Apply.
            return kind == SkillUpgradeType.skillCount ? Math.Min(value, GetMaxSkillCount()) : value;
        }

        /// <summary>The value that one more upgrade would give.</summary>
        public float GetStatEndValueByLevel(SkillUpgradeType kind, SkillUpgradeStatSaver saver)
        {
            // A preview that records nothing. A count of 9 with an upgrade of 3 gives 12, shown as
            // 10 under the usual maximum.
            var value = Apply(kind, GetStatValueByLevel(kind), saver.upgradeAmounts.valueStat);
            return kind == SkillUpgradeType.skillCount ? Math.Min(value, GetMaxSkillCount()) : value;
        }

        /// <summary>
        /// Cooldown amounts are positive and get subtracted, with a floor of 1: 1.5 less 1 gives 1,
        /// not 0.5. Damage amounts are percents of the value so far, and count amounts are plain
        /// additions.
        /// </summary>
        private static float Apply(SkillUpgradeType kind, float value, float upgrade) => kind switch
        {
            SkillUpgradeType.coolDown => Math.Max(1f, value - upgrade),
            SkillUpgradeType.damage => value + value * upgrade / 100f,
            _ => value + upgrade,
        };

        public float GetCurrentCoolDown() => GetStatValueByLevel(SkillUpgradeType.coolDown);
        public float GetSkillDuration() => skillDuration;
        public float GetSkillEffectDuration() => skillEffectDuration;
        public bool IsSkillCountMaxed() => GetStatValueByLevel(SkillUpgradeType.skillCount) >= GetMaxSkillCount();

        /// <summary>Whether an upgrade of that kind would still change something.</summary>
        public bool CanOfferUpgradeType(SkillUpgradeType kind) => kind switch
        {
            SkillUpgradeType.skillCount => !IsSkillCountMaxed() && FindUpgrade(kind)?.upgradeAmounts.Exists(static h => h.valueStat > 0f) == true,
            _ => true,
        };

        /// <summary>
        /// Asks about kinds, not rarities, so a particular rarity may still have no step. A skill
        /// without upgrade entries gives false and is therefore not drawn, not even as a new one.
        /// Cooldown drops out at 1, where Apply would change nothing.
        /// </summary>
        public bool CanOfferAnyUpgrade()
        {
            foreach (var upgrade in allSkillsUpgrades)
                if (CanOfferUpgradeType(upgrade.typeStat) && (upgrade.typeStat != SkillUpgradeType.coolDown || GetCurrentCoolDown() > 1f)) return true;
            return false;
        }

        public SkillUpgradeStat? FindUpgrade(SkillUpgradeType kind)
        {
            foreach (var upgrade in allSkillsUpgrades)
                if (upgrade.typeStat == kind) return upgrade;
            return null;
        }

        /// <summary>Takes the upgrade of that rarity, if there is one and it still changes something.</summary>
        public void UpgradeLevel(CardRarity rarity, SkillUpgradeType kind)
        {
            // Without a usable step of that rarity nothing happens, and the level stays.
            if (FindUpgrade(kind)?.Find(rarity) is { } holder) UpgradeLevel(new SkillUpgradeStatSaver(kind, holder));
        }

        /// <summary>
        /// Level and list change together, or not at all when the upgrade is refused. A null saver
        /// is allowed, since a card can come without an upgrade.
        /// </summary>
        public void UpgradeLevel(SkillUpgradeStatSaver? saver)
        {
            if (saver is null || !CanOfferUpgradeType(saver.typeStat)) return;
            if (saver.typeStat == SkillUpgradeType.skillCount && saver.upgradeAmounts.valueStat <= 0f) return;
            level++;
            ownedSkillUpgradeStats.Add(saver);
        }
    }

    public record SkillStat(SkillUpgradeType typeStat, float valueStart);

    public record SkillUpgradeStat(SkillUpgradeType typeStat, List<UpgradeRarityHolder> upgradeAmounts)
    {
        /// <summary>
        /// A step of zero or less counts as missing. A kind whose Rare step is 0 is thus passed
        /// over in a Rare draw, and ChooseUpgrade turns to another kind.
        /// </summary>
        public UpgradeRarityHolder? Find(CardRarity rarity)
        {
            foreach (var holder in upgradeAmounts)
                if (holder.rarity == rarity && holder.valueStat > 0f) return holder;
            return null;
        }
    }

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
        /// <summary>
        /// When false, the upgrade leaves the draw after its first take, and AddActiveUpgrade
        /// refuses a second one.
        /// </summary>
        public bool canStack;

        /// <summary>By <see cref="CardRarity"/>, or a single step for all.</summary>
        public UpgradeRarityHolder[] upgradeAmounts = [];

        /// <summary>The step on the card that offers it now.</summary>
        public UpgradeRarityHolder? currentUpgrade;

        /// <summary>The steps taken in this run.</summary>
        public List<UpgradeRarityHolder> earnedRarities = [];

        /// <summary>
        /// Short tables repeat their last step: with three steps, Epic (3) reads index 2, and a
        /// single step serves all rarities. The table needs at least one step, or the index would
        /// be -1.
        /// </summary>
        public UpgradeRarityHolder GetStep(CardRarity rarity) => upgradeAmounts[Math.Min((int)rarity, upgradeAmounts.Length - 1)];

        /// <summary>
        /// A plain sum, not compounded: steps of 5 and 10 give 15, and an upgrade not taken gives
        /// 0.
        /// </summary>
        public float GetAllEarnedValues()
        {
            var sum = 0f;
            foreach (var step in earnedRarities) sum += step.valueStat;
            return sum;
        }
    }

    /// <summary>
    /// Skills look their step up by this rarity, elemental upgrades by its place in the array.
    /// </summary>
    public record UpgradeRarityHolder(CardRarity rarity, float valueStat);

    /// <summary>
    /// The ratio is a percent. What a table leaves short of 100 goes to Common.
    /// </summary>
    public record RarityRatios(CardRarity rarity, int rarityRatio);
    /// <summary>
    /// The rest up to 100 goes to stat cards.
    /// </summary>
    public record StatRatios(typesSelections typesSelections, int ratio);
    /// <summary>
    /// The rest up to 100 goes to damage.
    /// </summary>
    public record SkillStatRatios(SkillUpgradeType skillUpgradeType, int ratio);

    /// <summary>One card of an offer; its kind tells which fields are set.</summary>
    public class SelectionReturnValue
    {
        public Skill? skill;
        /// <summary>
        /// Set together with charStatSettings, and only on stat cards.
        /// </summary>
        public CharacterStats? characterStats;
        public CharStatSettings? charStatSettings;
        public ActiveUpgrades? activeUpgrade;
        /// <summary>
        /// StatSelector chooses by this which fields to read and takes them as not null, so it must
        /// be set along with them.
        /// </summary>
        public typesSelections typesSelection;
    }
}
