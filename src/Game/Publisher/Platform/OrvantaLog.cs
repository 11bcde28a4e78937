namespace Korvane.Game.Publisher;

public enum OrvantaLogLevel { Debug, Prod }

/// <summary>
/// The services' lines. They reach the game's log only when the server asks for it; the crash reporter, where there is one, gets them all.
/// Whatever holds a player's id or a request's body goes through <see cref="LogPrivate"/>: players pass their logs on.
/// </summary>
public static class OrvantaLog
{
    private sealed class State : Sole<State>
    {
        public OrvantaLogLevel Level { get; set; } = OrvantaLogLevel.Prod;
        public bool IsCrashReporterMissed { get; set; }

        /// <summary>Kept until there is a crash reporter to write them to.</summary>
        public Dictionary<string, string> Keys { get; } = [];
        public bool IsFlushed { get; set; }
    }

    public static bool isLoggingEnabled => State.GetInstance().Level == OrvantaLogLevel.Debug;
    internal static bool IsPrivateOn => isLoggingEnabled && Developer.IsOn;

    private static IFirebaseOrvantaAdapter? CrashReporter => OrvantaCore.Instance?.firebaseAdapter is { IsAvailable: true } adapter ? adapter : null;

    public static void Log(string filter, string message)
    {
        if (isLoggingEnabled) Engine.Log.Info($"<{filter}> {message}");
        AddBreadcrumb("INFO", filter, message);
    }

    /// <summary>For developers' eyes, and for no crash report.</summary>
    public static void LogPrivate(string filter, string message)
    {
        if (IsPrivateOn) Engine.Log.Info($"<{filter}> {message}");
    }

    public static void LogError(string filter, string message, bool isCritical)
    {
        if (isLoggingEnabled) Engine.Log.Error($"<{filter}> {message}");
        AddBreadcrumb("ERROR", filter, message);
        if (isCritical) Report("Failed to log exception to Crashlytics: ", r => r.RecordError($"[{filter}] {message}"));
    }

    public static void AddBreadcrumb(string level, string filter, string message)
    {
        if (CrashReporter is not null) Report("Failed to add breadcrumb: ", r => r.LogCrashMessage($"{level}|{filter}|{message}"));
    }

    /// <summary>A key of the crash reports.</summary>
    public static void LogCustomKey(string key, string? value)
    {
        if (string.IsNullOrEmpty(key)) return;
        var state = State.GetInstance();
        value ??= "";
        if (!state.IsFlushed) FlushKeys();
        if (state.Keys.TryGetValue(key, out var old) && old == value) return;
        state.Keys[key] = value;
        WriteKey(key, value);
    }

    /// <summary>The crash reporter has come: it learns what was noted before.</summary>
    internal static void FlushKeys()
    {
        var state = State.GetInstance();
        if (state.IsFlushed || CrashReporter is null) return;
        state.IsFlushed = true;
        foreach (var (key, value) in state.Keys) WriteKey(key, value);
    }

    private static void WriteKey(string key, string value) =>
        Report($"[CrashContext] Failed to set Crashlytics key '{key}': ", r => r.SetCrashKey(key, value));

    private static void Report(string failure, Action<IFirebaseOrvantaAdapter> report)
    {
        if (CrashReporter is not { } reporter) return;
        try
        {
            report(reporter);
        }
        catch (Exception error)
        {
            Engine.Log.Error(failure + error.Message);
        }
    }

    public static void OnCrashlyticsUnavailable(string reason)
    {
        var state = State.GetInstance();
        if (state.IsCrashReporterMissed) return;
        state.IsCrashReporterMissed = true;
        if (isLoggingEnabled) Engine.Log.Warning("[OrvantaLog] Crashlytics unavailable: " + reason); // on a desktop it always is
    }

    public static void UpdateLogLevel(OrvantaLogLevel level)
    {
        var state = State.GetInstance();
        if (state.Level == level) return;
        AddBreadcrumb("CONFIG", nameof(OrvantaLog), $"Log level updated from {state.Level} to: {level}");
        state.Level = level;
        if (isLoggingEnabled) Engine.Log.Info($"<OrvantaLog> Logging level changed to: {level}");
    }
}
