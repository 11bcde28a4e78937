/*
 * Builds what the talent tree offers and the odds of each rarity. Stats come first through the
 * Stat helper, then the quests, then one legendary talent for each skill of SkillTable, which
 * supplies its name and description. The second part holds rarity weights for luck 0 to 10.
 */
using static Korvane.Game.Meta.TalentRarity;
using static Korvane.Game.Meta.TalentType;

namespace Korvane.Game.Data;

/// <summary>What the talent tree sells. One step of a stat costs as much as a skill.</summary>
public static class TalentTable
{
    /// <summary>
    /// The skill talents are found by adding the number of the SkillType to skill_1, so both enums
    /// must keep their skills in the same order. The weights add up to 100 at every luck, because
    /// the 4 that common loses go to rare (2), epic (1) and legendary (1): luck 10 gives 30, 22,
    /// 26, 11 and 11. Past luck 17 the common weight would fall below zero.
    /// </summary>
    public static TalentDB Create() => new()
    {
        allTalents =
        [
            Stat(Damage,     "Damage",       "$0$ damage with every punch.",            Common,    4f,    "+", ""),
            Stat(MaxHP,      "Health",       "$0$ health in every fight.",              Common,    30f,   "+", ""),
            Stat(Rate,       "Speed",        "Your punches come $0$ faster.",            Uncommon,  4f,    "",  "%"),
            Stat(TalentType.Range, "Range",        "$0$ reach for your arms.",                Uncommon,  0.15f, "+", " ft"),
            Stat(KnockBack,  "Heavy Hands",  "$0$ push with every punch.",              Uncommon,  0.2f,  "+", ""),
            Stat(ExpGain,    "Fast Learner", "$0$ experience from enemies.",            Uncommon,  6f,    "+", "%"),
            Stat(CritChance, "Critical Eye", "$0$ chance of a critical hit.",           Rare,      2f,    "+", "%"),
            Stat(CritDamage, "Knockout",     "$0$ damage of critical hits.",            Rare,      0.12f, "+", "x"),
            new()
            {
                typeOfTalent = Quest, name = "Quests", description = "Opens the quests on the fight tab. They pay gems, energy and chests.", rare = Epic,
                icon = "quest", suffix = "New feature",
            },
            .. SkillTable.Create().Select(static s => new TalentDB.Talent
            {
                typeOfTalent = skill_1 + (int)s.typeSkill, name = s.nameSkill, description = s.descriptionSkill, rare = Legendary, suffix = "New skill",
            }),
        ],
        talentTierDB = new TalentTierDB
        {
            TierValuePersForWeapon = [.. Enumerable.Range(0, 11).Select(static luck => new TalentTierDB.TierValuePerLevel(luck,
                [new(70 - 4 * luck, Common), new(22, Uncommon), new(6 + 2 * luck, Rare), new(1 + luck, Epic), new(1 + luck, Legendary)]))],
        },
    };

    /// <summary>
    /// The icon is named after the player stat that belongs to the talent; a talent without one
    /// gets an empty icon name.
    /// </summary>
    private static TalentDB.Talent Stat(TalentType type, string name, string description, TalentRarity rarity, float value, string prefix, string suffix) =>
        new()
    {
        typeOfTalent = type, name = name, description = description, rare = rarity, effetValue = value, prefix = prefix, suffix = suffix,
        icon = TalentSlot.TryGetPlayerStatType(type, out var stat) ? stat.ToString() : "",
    };
}
