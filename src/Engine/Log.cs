namespace Korvane.Engine;

/// <summary>Diagnostic lines. The desktop program writes them to the console; a test may read them.</summary>
public static class Log
{
    /// <summary>A console shows no colours, so the tags of a text stay out of it.</summary>
    public static Action<string> Sink { get; set; } = static text => Console.Error.WriteLine(TextLayout.Plain(text));

    public static void Info(string text) => Sink(text);
    public static void Warning(string text) => Sink("warning: " + text);
    public static void Error(string text) => Sink("error: " + text);
    public static void Error(string where, Exception error) => Sink($"error in {where}: {error}");
}
