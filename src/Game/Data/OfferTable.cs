using static Korvane.Game.Combat.PlayerStatType;
using static Korvane.Game.Core.StatDB;

namespace Korvane.Game.Data;

/// <summary>What the level-ups of a run offer, how much each card gives and how often it comes.</summary>
public static class OfferTable
{
    public static StatDB Create() => new()
    {
        allSkills = SkillTable.Create(),
        allActiveUpgrades = ElementTable.Create(),
        allCharacterStats =
        [
            //                 common to legendary
            Stat(damage,      12f, 16f, 21f, 28f, 40f),
            Stat(range,        6f,  8f, 11f, 15f, 20f),
            Stat(rate,         8f, 11f, 14f, 18f, 25f),
            Stat(critchance,   6f,  8f, 11f, 15f, 20f),
            Stat(critDamage, 0.3f, 0.4f, 0.6f, 0.8f, 1.2f),
            Stat(maxhp,       15f, 20f, 27f, 36f, 50f),
            Stat(hpRecovery,  30f, 40f, 50f, 65f, 100f),
            Stat(lifesteal,    4f,  6f,  8f, 11f, 16f),
            Stat(knockback,  0.4f, 0.5f, 0.7f, 0.9f, 1.3f),
            Stat(shield,      60f, 80f, 110f, 150f, 220f),
            Stat(expGain,     12f, 16f, 21f, 28f, 40f),
            Stat(skillDamage, 15f, 20f, 27f, 36f, 50f),
        ],
        // The card writes the value with its unit between the dollar signs, but knows no percent for reach and speed.
        allStatInfos =
        [
            Info(damage, "Power", "Punches hit $0$% harder."),
            Info(range, "Reach", "Your arms stretch further."),
            Info(rate, "Speed", "Punches come faster."),
            Info(critchance, "Critical Eye", "Critical hits come $0$ more often."),
            Info(critDamage, "Knockout", "Critical hits gain $0$ damage."),
            Info(maxhp, "Vitality", "Maximum health grows by $0$%."),
            Info(hpRecovery, "Second Wind", "Heals $0$ of your health at once."),
            Info(lifesteal, "Bloodlust", "Knocking an enemy out heals $0$ of the hit."),
            Info(knockback, "Heavy Hands", "Punches push $0$ further."),
            Info(shield, "Guard", "Your defence grows by $0$%."),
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

    private static CharacterStats Stat(PlayerStatType type, params float[] steps) =>
        new() { typeStat = type, statValueByRarity = [.. steps.Select((value, i) => new CharStatSettings((CardRarity)i, value))] };

    private static StatsInfos Info(PlayerStatType type, string name, string description) => new(type, name, description, type.ToString());

    private static List<RarityRatios> Chances(params int[] percents) => [.. percents.Select((percent, i) => new RarityRatios((CardRarity)i, percent))];
}
