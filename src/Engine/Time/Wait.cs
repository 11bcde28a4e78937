namespace Korvane.Engine;

/// <summary>
/// What a routine waits for. A value, so that two routines never share a deadline.
/// <c>yield return default</c> waits for the next frame.
/// </summary>
public readonly struct Wait
{
    internal enum Kind : byte { NextFrame, EndOfFrame, Seconds, RealSeconds, Until, Routine, Nested }

    internal Kind What { get; private init; }
    internal float Duration { get; private init; }
    internal object? Target { get; private init; }

    public static Wait NextFrame => default;

    /// <summary>Goes on after the frame was drawn.</summary>
    public static Wait EndOfFrame => new() { What = Kind.EndOfFrame };

    public static Wait Seconds(float gameSeconds) => new() { What = Kind.Seconds, Duration = gameSeconds };
    public static Wait RealSeconds(float seconds) => new() { What = Kind.RealSeconds, Duration = seconds };

    /// <summary>Tested once a frame, the first time in the next one.</summary>
    public static Wait Until(Func<bool> condition) => new() { What = Kind.Until, Target = condition };

    /// <summary>Waits for a routine that runs on its own; a stopped one counts as over.</summary>
    public static Wait For(Routine routine) => new() { What = Kind.Routine, Target = routine };

    /// <summary>Runs the steps as a part of this routine; stopping this routine stops them too.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new() { What = Kind.Nested, Target = steps };
}
