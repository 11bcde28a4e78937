namespace Korvane.Game.Skills;

/// <summary>The elemental upgrades of this run: what enemies' effects and the skills ask about.</summary>
public class ActiveSkillUpgradeSystem : Component
{
    private static ActiveSkillUpgradeSystem? _instance;

    public bool _burnExpoPunchIsActive, _iceShardIsActive, _electrocutedJumpIsActive;

    public static ActiveSkillUpgradeSystem? Instance => Scene.Cached(ref _instance);

    public void GetActiveUpgradesInLevel() { }
    public void ResetForNewRun() { }

    // Each answers the summed value, 0 while the upgrade was not taken.
    public float GetBurnDuration(out bool isActive) => Answer(out isActive);
    public float GetLightningDuration(out bool isActive) => Answer(out isActive);
    public float GetFreezeDuration(out bool isActive) => Answer(out isActive);
    public float GetLightningAllDamage(out bool isActive) => Answer(out isActive);
    public float GetBurnAllDamage(out bool isActive) => Answer(out isActive);
    public float GetFreezeAllDamage(out bool isActive) => Answer(out isActive);
    public float GetLightningCanBurn(out bool isActive) => Answer(out isActive);
    public float GetFreezeCanBurn(out bool isActive) => Answer(out isActive);
    public float GetBurnCanStack(out bool isActive) => Answer(out isActive);

    private static float Answer(out bool isActive)
    {
        isActive = false;
        return 0f;
    }

    /// <summary>Counts a lightning effect towards the crit chance buff.</summary>
    public void ChargedFocusIncrease() { }

    /// <summary>Counts a fire effect towards the heal.</summary>
    public void HearSiphonIncrease() { }

    /// <summary>Counts an ice effect towards the rate buff.</summary>
    public void ColdRushIncrease() { }

    /// <summary>Seconds of the effect that a skill puts on an enemy.</summary>
    public float GetSkillEffectDuration(SkillType skill) => 0f;
}
