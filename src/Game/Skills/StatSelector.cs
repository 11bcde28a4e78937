namespace Korvane.Game.Skills;

/// <summary>The offer of upgrades when the power bar is full. It has no cards to show yet and takes one of the draw itself.</summary>
public class StatSelector : Component, IRunReset
{
    private static StatSelector? _instance;

    public static StatSelector? instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>Stops the fight until an upgrade is taken.</summary>
    public void LoadingPanel(bool isReroll)
    {
        if (GameManager.Instance is not { } game) return;
        game.StopGame();
        if (game.statDB.GetRandomStats(3, isReroll).Find(o => o.characterStats is not null) is { characterStats: { } stat, charStatSettings: { } value })
            PlayerStatController.instance?.AddStat(stat.typeStat, value.valueStat);
        game.StartGame();
    }

    /// <summary>Offers one upgrade of a skill that was found on the field.</summary>
    public void LoadRaritySkillUpgrade(StatDB.Skill skill, int rarity) =>
        GameManager.Instance?.AddSkillToTheList(skill.typeSkill, skill.selectedUpgradeStat);

    public void ForceCloseAndClear() { }
    public void ResetForNewRun() { }
}
