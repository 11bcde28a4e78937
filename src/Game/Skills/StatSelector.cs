namespace Korvane.Game.Skills;

/// <summary>The offer of three upgrade cards.</summary>
public class StatSelector : Component
{
    private static StatSelector? _instance;

    public static StatSelector? instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>Stops the fight and shows three new cards.</summary>
    public void LoadingPanel(bool isReroll) { }

    /// <summary>Offers one upgrade of a skill that was found on the field.</summary>
    public void LoadRaritySkillUpgrade(StatDB.Skill skill, int rarity) { }
    public void ForceCloseAndClear() { }
    public void ResetForNewRun() { }
}
