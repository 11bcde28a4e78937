namespace Korvane.Game.Run;

/// <summary>Fades the lights between the menu, the fight, the talent view and the boss.</summary>
public class SceneLightController : Component
{
    public void LightsOn() { }
    public void LightsOff() { }
    public void SetTalentMenuLight(bool isActive) { }
    public void SetBossLight(bool isActive) { }
}
