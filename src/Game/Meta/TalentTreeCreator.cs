namespace Korvane.Game.Meta;

/// <summary>The talent tree of the scene.</summary>
public class TalentTreeCreator : Component
{
    private static TalentTreeCreator? _instance;
    public static TalentTreeCreator? Instance => Scene.Cached(ref _instance);

    /// <summary>As long as no talent can be bought, the chapters open the skills instead: in this order, three with each.</summary>
    private static readonly SkillType[] OpenedByChapters =
    [
        SkillType.skill8_FirePunch, SkillType.skill7_KnifeVolley, SkillType.skill2_RocketPunch,
        SkillType.skill9_IcePunch, SkillType.skill1_PunchMeteor, SkillType.skill14_FireZone,
        SkillType.skill10_LightningPunch, SkillType.skill11_BouncingPunch, SkillType.skill4_GranadePunch,
        SkillType.skill15_IceZone, SkillType.skill12_GunPunch, SkillType.skill6_VoidPunch,
        SkillType.skill16_LightningZone, SkillType.skill3_MissilePunches, SkillType.skill5_DeathbombPunch, SkillType.skill13_RicochetPunch,
    ];

    public bool IsOpenedByChapter(SkillType type) => Array.IndexOf(OpenedByChapters, type) / 3 <= SaveLoadManager.GetChapter();

    public int GetCurrentReachedRankQuestOrder() => TalentTitleUtility.GetCurrentTalentStageOrder(SaveLoadManager.GetTotalTalentUpgrade());

    /// <summary>Works out anew what range beyond the ceiling turns into.</summary>
    public void RefreshPermanentRangeTalentConversions() { }
}
