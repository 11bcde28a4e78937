namespace Korvane.Game.Meta;

/// <summary>Where a count of talent upgrades stands on the ladder of ranks, and what the rank is called.</summary>
public static class TalentTitleUtility
{
    public const int MaxTalentStageOrder = 78;
    private const int UpgradesPerStage = 30, RankQuestTargetAdvance = 1;

    /// <summary>The last stage of each league.</summary>
    private static readonly (TalentLeaguesType League, int Last)[] Leagues =
    [
        (TalentLeaguesType.Rookie, 3), (TalentLeaguesType.Amateur, 8), (TalentLeaguesType.Prospect, 18),
        (TalentLeaguesType.Contender, 33), (TalentLeaguesType.Challenger, 53), (TalentLeaguesType.Champion, MaxTalentStageOrder),
    ];

    /// <summary>From 1 to <see cref="MaxTalentStageOrder"/>.</summary>
    public static int GetCurrentTalentStageOrder(int totalUpgrades) => GetTotalEvolveCount(totalUpgrades) + 1;

    public static int GetTotalEvolveCount(int totalUpgrades) => Math.Clamp(totalUpgrades / UpgradesPerStage, 0, MaxTalentStageOrder - 1);

    public static string GetGeneralTalentTitle(int totalUpgrades) => GetGeneralTalentTitleFromStageOrder(GetCurrentTalentStageOrder(totalUpgrades));

    public static string GetGeneralTalentTitleFromStageOrder(int stageOrder)
    {
        var stage = Math.Clamp(stageOrder, 1, MaxTalentStageOrder);
        var before = 0;
        foreach (var (league, last) in Leagues)
        {
            if (stage <= last) return PellowickTalentDB.FormatLeagueLabel(league, stage - before - 1);
            before = last;
        }
        return "";
    }

    /// <summary>A rank quest asks for the next stage.</summary>
    public static int GetRankQuestTargetStageOrder(int currentStageOrder) => Math.Max(currentStageOrder + RankQuestTargetAdvance, 1);
}
