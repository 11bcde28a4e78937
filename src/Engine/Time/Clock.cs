namespace Korvane.Engine;

/// <summary>The only source of dates. A test or a play script replaces <see cref="Source"/>.</summary>
public static class Clock
{
#pragma warning disable RS0030 // the one place that may ask the system
    private static readonly Func<DateTimeOffset> SystemClock = () => DateTimeOffset.Now;
#pragma warning restore RS0030

    public static Func<DateTimeOffset> Source { get; set; } = SystemClock;

    public static DateTime UtcNow => Source().UtcDateTime;

    /// <summary>As the clock on the player's wall says it, in the zone of the source.</summary>
    public static DateTime LocalNow => Source().DateTime;

    public static void UseSystemClock() => Source = SystemClock;
}
