namespace Korvane.Game.Meta;

/// <summary>The talent tree of the scene.</summary>
public class TalentTreeCreator : Component
{
    private static TalentTreeCreator? _instance;
    public static TalentTreeCreator? Instance => Scene.Cached(ref _instance);

    public int GetCurrentReachedRankQuestOrder() => TalentTitleUtility.GetCurrentTalentStageOrder(SaveLoadManager.GetTotalTalentUpgrade());

    /// <summary>Works out anew what range beyond the ceiling turns into.</summary>
    public void RefreshPermanentRangeTalentConversions() { }
}
