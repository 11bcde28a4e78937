namespace Korvane.Game.Skills;

/// <summary>The skill bar of a run: shows the owned skills and casts each as soon as it is ready.</summary>
public class PlayerStatSkillUIControl : Component
{
    private static PlayerStatSkillUIControl? _instance;

    public UiNode? panelObje;
    public SceneObject? hideShowButton;

    public static PlayerStatSkillUIControl? Instance => Scene.Cached(ref _instance);

    /// <summary>Shows the current value of a stat.</summary>
    public void SetStatValue(PlayerStatType type) { }
    public void RefreshAllStatValues() { }

    /// <summary>Casts every ready skill while an enemy is near.</summary>
    public void AutoUseReadySkills() { }

    /// <summary>Restarts the skill's cooldown.</summary>
    public void SkillUsed(SkillType type) { }
    public void StartReverseFill(SkillType type, float time) { }

    /// <summary>Fills the slots from the owned skills.</summary>
    public void GetSelectedSkills() { }
    public void LevelStartedForSkillUI() { }
    public void ResetForNewRun() { }
}
