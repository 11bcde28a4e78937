namespace Korvane.Game.Meta;

/// <summary>Perks of the talent ladder that act during a run.</summary>
public class TalentUpgradeInGame : Component
{
    private static TalentUpgradeInGame? _instance;

    public static TalentUpgradeInGame? Instance => Scene.Cached(ref _instance);

    public bool IsTypeEarned(PrizeTalentType type, out float value)
    {
        value = 0f;
        return false;
    }
}
