namespace Korvane.Game.Publisher;

/// <summary>Analytics events of the game.</summary>
public static class Orvanta
{
    /// <summary>Sees every event: type, level, level id.</summary>
    public static event Action<string, int, string>? Sent;

    public static void LevelStarted(int level, string originalLevelId) => Event("level_started", level, originalLevelId);
    public static void LevelCompleted(int level, string originalLevelId) => Event("level_completed", level, originalLevelId);
    public static void LevelFailed(int level, string originalLevelId) => Event("level_failed", level, originalLevelId);
    public static void Event(string type, int level = 0, string originalLevelId = "") => Sent?.Invoke(type, level, originalLevelId);
}
