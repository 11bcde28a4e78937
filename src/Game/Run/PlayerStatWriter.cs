namespace Korvane.Game.Run;

/// <summary>The fighter's stats on the talent tab.</summary>
public class PlayerStatWriter : Component
{
    private static PlayerStatWriter? _instance;

    public static PlayerStatWriter? Instance => Scene.Cached(ref _instance);

    public void RefreshStat(PlayerStatType type) { }
    public void RefreshAllStats() { }
    public void PlayStatFeedback(PlayerStatType type) { }
}
