/*
 * Accepts messages by level and discards them, because the logging methods have empty bodies;
 * their arguments are still evaluated, so an interpolated text is built for nothing.
 * GetColorByLogType stands apart and maps a level to a hex colour.
 */
namespace Korvane.Game.Core;

/// <summary>The game's own log. It is silent; what matters goes to <see cref="Log"/>.</summary>
public static class LogManager
{
    public enum LogType { Normal, Warning, Error, Success, Info, Debug, Custom }

    public static void LogNormal(string message) { }
    public static void LogWarning(string message) { }
    public static void LogError(string message) { }
    public static void LogSuccess(string message) { }
    public static void LogInfo(string message) { }
    public static void LogDebug(string message) { }
    public static void LogCustom(string message, string hexColor) { }
    public static void LogMessage(string message, LogType type, string customColor) { }

    /// <summary>
    /// Custom hands customColor back unchecked; the other levels ignore it, and Normal falls
    /// through to white.
    /// </summary>
    public static string GetColorByLogType(LogType type, string customColor) => type switch
    {
        LogType.Warning => "#FFFF00",
        LogType.Error => "#FF0000",
        LogType.Success => "#00FF00",
        LogType.Info => "#00BFFF",
        LogType.Debug => "#808080",
        LogType.Custom => customColor,
        _ => "#FFFFFF",
    };
}
