/*
 * Gives the ladder's prizes and the talents fixed kinds that other code can switch on, compare and
 * save.
 */
namespace Korvane.Game.Meta;

/// <summary>The names are part of the saved keys.</summary>
public enum TalentType
{
    none, Damage, Rate, Range, KnockBack, MaxHP, ExpGain, CritChance, CritDamage, Quest,
    skill_1, skill_2, skill_3, skill_4, skill_5, skill_6, skill_7, skill_8,
    skill_9, skill_10, skill_11, skill_12, skill_13, skill_14, skill_15, skill_16,
}

/// <summary>Prizes of the talent ladder. The numbers are stored.</summary>
public enum PrizeTalentType
{
    /// <summary>
    /// Values run from 0 in the order written: gold is 1, SkillType_skill1_PunchMeteor 11. A new
    /// prize belongs at the end, because one put between would shift the stored numbers and the
    /// ranges that TalentUiPreviewPoint tests.
    /// </summary>
    PellyTalentMileStonesType, gold, skillSlot, adventurer, selfTreatment, wildSurvival, skillRerolling, prospector,
    curiousNature, comboHunter, freeRerolling, SkillType_skill1_PunchMeteor, SkillType_skill5_DeathbombPunch,
    SkillType_skill6_VoidPunch, SkillType_skill15_IceZone, SkillType_skill4_GranadePunch, SkillType_skill10_LightningPunch,
    SkillType_skill3_MissilePunches, SkillType_skill2_RocketPunch, SkillType_skill9_IcePunch, SkillType_skill12_GunPunch,
    SkillType_skill14_FireZone, SkillType_skill16_LightningZone, SkillType_skill7_KnifeVolley, SkillType_skill11_Bouncing,
    questUnlock, SkillType_skill13, SkillType_skill8,
}
