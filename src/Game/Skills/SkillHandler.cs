namespace Korvane.Game.Skills;

/// <summary>The cards that the player owns and wears as pets.</summary>
public class SkillHandler : Component
{
    private static SkillHandler? _instance;

    public static SkillHandler? Instance => Scene.Cached(ref _instance);

    public void PanelButtonLocker() { }
}
