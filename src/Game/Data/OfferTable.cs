/*
 * Fills the database of level-up cards: skills and elements come from their own tables, stats and
 * chances from the numbers here. The helpers turn bare lists of numbers into entries by position,
 * the first being common, so the order of the numbers carries the meaning. Each stat needs a line
 * in both lists, one for its values and one for its texts.
 */
using static Korvane.Game.Combat.PlayerStatType;
using static Korvane.Game.Skills.StatDB;

namespace Korvane.Game.Data;

/// <summary>What the level-ups of a run offer, how much each card gives and how often it comes.</summary>
public static class OfferTable
{
    /// <summary>
    /// Each group of chances adds up to 100, such as 50 + 32 + 18 for the kind of card and 46 + 28
    /// + 16 + 7 + 3 for the rarity; raise one and lower another to keep it so.
    /// </summary>
    public static StatDB Create() => new()
    {
        allSkills = SkillTable.Create(),
        allActiveUpgrades = ElementTable.Create(),
        allCharacterStats =
        [
            //                 common to legendary
            Stat(damage,       12f,  16f,  21f,  28f,  40f),
            Stat(range,        15f,  20f,  25f,  32f,  42f),
            Stat(rate,          8f,  11f,  14f,  18f,  25f),
            Stat(critchance,   10f,  13f,  17f,  22f,  30f),
            Stat(critDamage,    1f, 1.3f, 1.8f, 2.4f, 3.5f),
            Stat(maxhp,        20f,  27f,  36f,  48f,  70f),
            Stat(hpRecovery,   45f,  55f,  70f,  85f, 100f),
            Stat(lifesteal,   0.3f, 0.4f, 0.5f, 0.7f,   1f),
            Stat(knockback,     2f, 2.5f, 3.2f,   4f, 5.5f),
            Stat(shield,      100f, 130f, 170f, 225f, 315f),
            Stat(expGain,      30f,  40f,  52f,  68f,  95f),
            Stat(skillDamage,  15f,  20f,  27f,  36f,  50f),
        ],
        // The card writes the value with its unit between the dollar signs, but knows no percent for reach and speed.
        allStatInfos =
        [
            Info(damage, "Damage", "Punches hit $0$% harder."),
            Info(range, "Range", "Your arms stretch further."),
            Info(rate, "Speed", "Punches come faster."),
            Info(critchance, "Critical Eye", "Critical hits come $0$ more often."),
            Info(critDamage, "Knockout", "Critical hits gain $0$ damage."),
            Info(maxhp, "Health", "Maximum health grows by $0$%."),
            Info(hpRecovery, "Second Wind", "Heals $0$ of your health at once."),
            Info(lifesteal, "Bloodlust", "Knocking an enemy out heals $0$ of the hit."),
            Info(knockback, "Heavy Hands", "Punches push $0$ further."),
            Info(shield, "Defence", "Your defence grows by $0$%."),
            Info(expGain, "Fast Learner", "Enemies drop $0$ more experience."),
            Info(skillDamage, "Mastery", "Skills hit $0$ harder."),
        ],
        allStatRatios = [new(typesSelections.statSelection, 50), new(typesSelections.skillSelection, 32), new(typesSelections.activeUpgrades, 18)],
        tierChanceStats = Chances(46, 28, 16, 7, 3),
        tierChanceSkills = Chances(46, 28, 16, 7, 3),
        tierChanceActiveUpgrade = Chances(40, 30, 18, 8, 4),
        tierChanceSkillsStatSelect = [new(SkillUpgradeType.coolDown, 30), new(SkillUpgradeType.damage, 40), new(SkillUpgradeType.skillCount, 30)],
    };

    /// <summary>One step for each rarity, from common up.</summary>
    internal static IEnumerable<UpgradeRarityHolder> ByRarity(float[] steps) => steps.Select((value, i) => new UpgradeRarityHolder((CardRarity)i, value));

    /// <summary>
    /// The index is cast to the rarity: for damage, 21 is third and so belongs to the rarity
    /// numbered 2. A cast accepts any number, so a sixth value would raise no error, and a missing
    /// one leaves its rarity without an entry.
    /// </summary>
    private static CharacterStats Stat(PlayerStatType type, params float[] steps) =>
        new() { typeStat = type, statValueByRarity = [.. steps.Select((value, i) => new CharStatSettings((CardRarity)i, value))] };

    /// <summary>
    /// The last argument is the name of the enum member itself, so renaming a PlayerStatType
    /// changes this text too.
    /// </summary>
    private static StatsInfos Info(PlayerStatType type, string name, string description) => new(type, name, description, type.ToString());

    /// <summary>
    /// Pairs percentages with rarities by position, as Stat does with values; the sum is left to
    /// the caller.
    /// </summary>
    private static List<RarityRatios> Chances(params int[] percents) => [.. percents.Select((percent, i) => new RarityRatios((CardRarity)i, percent))];
}
