/*
 * Builds the list of skills for the fights. Create passes the hand-set numbers of each skill to
 * Skill, which fills one StatDB.Skill with its texts, starting stats and the upgrades it may be
 * offered. Upgrade turns a shared row of five steps into one offer by way of OfferTable. Each call
 * to Create builds the list anew, and the talent tree calls it too, so a name or description
 * changed here changes there as well.
 */
using static Korvane.Game.Skills.EffectType;
using static Korvane.Game.Skills.SkillType;

namespace Korvane.Game.Data;

/// <summary>The sixteen skills. Damage is a multiple of the fighter's punch.</summary>
public static class SkillTable
{
    /// <summary>
    /// Here count is what a skill starts with and most is the limit it carries as maxSkillCount.
    /// The skills that last for some seconds have both at 1, so they get no count upgrade. In
    /// those, lasts is the time of the skill itself, while burn is the time of the effect it
    /// leaves: Fire Punch has 5 and 3.
    /// </summary>
    public static List<StatDB.Skill> Create() =>
    [
        Skill(skill1_PunchMeteor, "Meteor Fists", "Burning fists crash down among the crowd.", fire, cooldown: 9f, damage: 1.6f, count: 2, most: 8, burn: 3f),
        Skill(skill2_RocketPunch, "Rocket Punch", "A huge fist races through everyone in its way.", none, cooldown: 7f, damage: 3.4f, count: 1, most: 5),
        Skill(skill3_MissilePunches, "Missile Swarm", "Small fists hunt down whoever they find.", none, cooldown: 8f, damage: 1.1f, count: 3, most: 10),
        Skill(skill4_GranadePunch, "Grenade Glove", "A lobbed glove throws a whole group off its feet.", none, cooldown: 7f, damage: 3.5f, count: 1, most: 5),
        Skill(skill5_DeathbombPunch, "Doom Drop", "One huge fist falls from the lights.", none, cooldown: 10f, damage: 7f, count: 1, most: 4),
        Skill(skill6_VoidPunch, "Void Punch", "Opens a hole that pulls enemies in and grinds them.", none, cooldown: 11f, damage: 1.8f, count: 1, most: 4),
        Skill(skill7_KnifeVolley, "Knife Volley", "Blades fly out and cut everyone in line.", none, cooldown: 5f, damage: 1.6f, count: 3, most: 10),
        Skill(skill8_FirePunch, "Fire Punch", "Sets your fists on fire for a while.", fire, cooldown: 6.5f, damage: 1.5f, count: 1,
            most: 1, lasts: 5f, burn: 3f),
        Skill(skill9_IcePunch, "Ice Punch", "Your fists freeze what they hit for a while.", ice, cooldown: 6f, damage: 1.35f, count: 1,
            most: 1, lasts: 5f, burn: 2.5f),
        Skill(skill10_LightningPunch, "Shock Punch", "Your fists stun what they hit for a while.", lightning, cooldown: 6f, damage: 1.6f, count: 1,
            most: 1, lasts: 5f, burn: 2f),
        Skill(skill11_BouncingPunch, "Bouncing Fist", "The next punch leaps on from enemy to enemy.", lightning, cooldown: 8f, damage: 0.85f,
            count: 3, most: 10, burn: 1.5f),
        Skill(skill12_GunPunch, "Knuckle Gun", "Fires a burst of fists into the crowd.", none, cooldown: 6f, damage: 1.3f, count: 4, most: 10),
        Skill(skill13_RicochetPunch, "Ricochet", "Punches go on through further enemies.", none, cooldown: 6f, damage: 1.1f, count: 2, most: 5),
        Skill(skill14_FireZone, "Fire Zone", "The canvas burns under everyone near you.", fire, cooldown: 11f, damage: 0.9f, count: 1,
            most: 1, lasts: 4f, burn: 2f),
        Skill(skill15_IceZone, "Ice Zone", "Frost slows everyone near you to a crawl.", ice, cooldown: 12f, damage: 1f, count: 1, most: 1, lasts: 4f, burn: 2f),
        Skill(skill16_LightningZone, "Storm Zone", "Lightning stuns everyone near you again and again.", lightning, cooldown: 12f, damage: 1.6f, count: 1,
            most: 1, lasts: 4f, burn: 1.5f),
    ];

    /// <summary>
    /// Both icon names are the enum member's own name, so renaming or respelling a SkillType member
    /// also changes the picture asked for. The count upgrade is offered only while there is room to
    /// grow: Meteor Fists goes from 2 to 8 and gets three upgrades, Ice Punch has 1 and 1 and gets
    /// two. Left-out times are 0, meaning that the skill neither lasts nor leaves a timed effect.
    /// </summary>
    private static StatDB.Skill Skill(SkillType type, string name, string description, EffectType element, float cooldown, float damage,
        int count, int most, float lasts = 0f, float burn = 0f) => new()
    {
        typeSkill = type, nameSkill = name, descriptionSkill = description, typeEffect = element,
        iconSkill = type.ToString(), iconMiniSkill = type.ToString(),
        skillDuration = lasts, skillEffectDuration = burn, maxSkillCount = most,
        skillStats = [new(SkillUpgradeType.coolDown, cooldown), new(SkillUpgradeType.damage, damage), new(SkillUpgradeType.skillCount, count)],
        allSkillsUpgrades = most > count
            ? [Upgrade(SkillUpgradeType.coolDown, CooldownSteps), Upgrade(SkillUpgradeType.damage, DamageSteps),
            Upgrade(SkillUpgradeType.skillCount, CountSteps)]
            : [Upgrade(SkillUpgradeType.coolDown, CooldownSteps), Upgrade(SkillUpgradeType.damage, DamageSteps)],
    };

    // Common to legendary: seconds off, percent more, projectiles more.
    private static readonly float[] CooldownSteps = [1.5f, 1.8f, 2.2f, 2.8f, 3.8f], DamageSteps = [65f, 85f, 110f, 145f, 200f],
        CountSteps = [1f, 1f, 1f, 2f, 2f];

    /// <summary>
    /// The steps must stand from common to legendary, since only their place tells ByRarity which
    /// rarity they belong to. The arrays are shared by all skills, so a changed number moves the
    /// upgrades of every skill that offers that kind.
    /// </summary>
    private static StatDB.SkillUpgradeStat Upgrade(SkillUpgradeType kind, float[] steps) => new(kind, [.. OfferTable.ByRarity(steps)]);
}
