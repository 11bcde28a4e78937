namespace Korvane.Game.Meta;

/// <summary>Where a count of talent upgrades stands on the ladder of ranks.</summary>
public static class TalentTitleUtility
{
    public const int MaxTalentStageOrder = 78;
    private const int UpgradesPerStage = 30;

    /// <summary>From 1 to <see cref="MaxTalentStageOrder"/>.</summary>
    public static int GetCurrentTalentStageOrder(int totalUpgrades) => Math.Clamp(totalUpgrades / UpgradesPerStage, 0, MaxTalentStageOrder - 1) + 1;

    /// <summary>A rank quest asks for the next stage.</summary>
    public static int GetRankQuestTargetStageOrder(int currentStageOrder) => Math.Max(currentStageOrder + 1, 1);
}
