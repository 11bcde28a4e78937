using static Korvane.Game.Meta.TalentRarity;
using static Korvane.Game.Meta.TalentType;

namespace Korvane.Game.Data;

/// <summary>What the talent tree sells. One step of a stat costs as much as a skill.</summary>
public static class TalentTable
{
    public static TalentDB Create() => new()
    {
        allTalents =
        [
            Stat(Damage,     "Power",        "Your punches hit for $0$ more.",           Common,    2f,    "+", ""),
            Stat(MaxHP,      "Vitality",     "You can take $0$ more damage.",            Common,    15f,   "+", ""),
            Stat(Rate,       "Speed",        "Your punches come $0$ faster.",            Uncommon,  2f,    "",  "%"),
            Stat(TalentType.Range, "Reach",        "Your arms stretch $0$ further.",           Uncommon,  0.1f,  "+", " ft"),
            Stat(KnockBack,  "Heavy Hands",  "Your punches push $0$ harder.",            Uncommon,  0.1f,  "+", ""),
            Stat(ExpGain,    "Fast Learner", "You gain $0$ more experience in fights.",  Uncommon,  3f,    "+", "%"),
            Stat(CritChance, "Critical Eye", "Critical hits come $0$ more often.",       Rare,      1f,    "+", "%"),
            Stat(CritDamage, "Knockout",     "Critical hits gain $0$ times the damage.", Rare,      0.1f,  "+", "x"),
            new() { typeOfTalent = Quest, name = "Quests", description = "Opens the quests on the fight tab. They pay gems, energy and chests.", rare = Epic, icon = "quest", suffix = "New feature" },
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

    private static TalentDB.Talent Stat(TalentType type, string name, string description, TalentRarity rarity, float value, string prefix, string suffix) => new()
    {
        typeOfTalent = type, name = name, description = description, rare = rarity, effetValue = value, prefix = prefix, suffix = suffix, icon = TalentSlot.TryGetPlayerStatType(type, out var stat) ? stat.ToString() : "",
    };
}
