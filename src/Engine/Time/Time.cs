namespace Korvane.Engine;

/// <summary>The two clocks of a frame. Game time is scaled and stands still at scale 0; real time is not.</summary>
public static class Time
{
    /// <summary>A longer frame (a dragged window, a suspended machine) counts as this long.</summary>
    public const float LongestFrame = 0.25f;

    private static float _scale = 1f;

    public static float Scale
    {
        get => _scale;
        set => _scale = Math.Max(0f, value);
    }

    /// <summary>Length of one physics step in game seconds. At scale 0 it is 0 and no step runs.</summary>
    public static float FixedStep { get; set; } = 0.02f;

    public static float Delta { get; private set; }
    public static float RealDelta { get; private set; }

    /// <summary>Seconds since the start. Doubles, so that a long session keeps its precision.</summary>
    public static double Now { get; private set; }
    public static double RealNow { get; private set; }

    public static int Frame { get; private set; }

    internal static void Advance(float realDelta)
    {
        RealDelta = Math.Clamp(realDelta, 0f, LongestFrame);
        Delta = RealDelta * Scale;
        RealNow += RealDelta;
        Now += Delta;
        Frame++;
    }

    internal static void Reset()
    {
        Scale = 1f;
        FixedStep = 0.02f;
        Delta = RealDelta = 0f;
        Now = RealNow = 0;
        Frame = 0;
    }
}
