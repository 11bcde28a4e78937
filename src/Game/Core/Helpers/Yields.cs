namespace Korvane.Game.Core;

/// <summary>Timed waits by their duration. A wait is a value here, so there is nothing to keep for the next one.</summary>
public static class Yields
{
    public static Wait GetWaitForSeconds(float seconds) => Wait.Seconds(seconds);
    public static Wait GetWaitForSecondsRealtime(float seconds) => Wait.RealSeconds(seconds);
}
