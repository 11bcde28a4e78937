/*
 * Raises Sent for the game's analytics events; the level methods only fill in a type and go
 * through Event.
 */
namespace Korvane.Game.Publisher;

/// <summary>Analytics events of the game.</summary>
public static class Orvanta
{
    /// <summary>Sees every event: type, level, parameters, level id.</summary>
    public static event Action<string, int, Params?, string>? Sent;

    public static void LevelStarted(int level, string originalLevelId) => Event("level_started", level, null, originalLevelId);
    public static void LevelCompleted(int level, string originalLevelId) => Event("level_completed", level, null, originalLevelId);
    public static void LevelFailed(int level, string originalLevelId) => Event("level_failed", level, null, originalLevelId);
    /// <summary>
    /// Without a subscriber the event is lost, not queued. Handlers run before this returns, and
    /// their exceptions reach the caller.
    /// </summary>
    public static void Event(string type, int level, Params? parameters = null, string originalLevelId = "") => Sent?.Invoke(type, level, parameters, originalLevelId);
}
