/*
 * Holds the settings a tween is started with, and the ready-made curves that shape its progress.
 * The constructor settles the curve once, from the caller's own or from Preset, and the tween's
 * steps then read the readonly fields. No progress is stored here: the running routine counts time
 * and passes, so one instance such as Default can serve many tweens at once.
 */
namespace Korvane.Game.Core;

public enum LerpCurves { Lineer, InSine, OutSine, InBack, OutBack, Breathe, InOutSine, PopUp, XSquared }

/// <summary>How a tween's time advances.</summary>
public enum TimeSteps { FrameStep, FixedStep, EndOfFrame, UnscaledTime }

/// <summary>Settings of a tween.</summary>
public sealed class AsyncEffector(LerpCurves curves = LerpCurves.InOutSine, float delay = 0f, int loop = 0, TimeSteps timeSteps = TimeSteps.FrameStep,
    Curve? lerpCurve = null, Action? onComplete = null, Action? onEachLoopComplete = null)
{
    public static readonly Curve Lineer = Curve.Linear;
    public static readonly Curve InSine = new(new(0f, 0f), new(1f, 1f, 2f, 2f));
    public static readonly Curve OutSine = new(new(0f, 0f, 2f, 2f), new(1f, 1f));

    /// <summary>Draws back a little first.</summary>
    public static readonly Curve InBack = new(new(0f, 0f), new(1f, 1f, 4.22f, 4.22f));

    /// <summary>Overshoots a little.</summary>
    public static readonly Curve OutBack = new(new(0f, 0f, 4.22f, 4.22f), new(1f, 1f));

    /// <summary>Up to 1 and back.</summary>
    public static readonly Curve Breathe = new(new(0f, 0f), new(0.5f, 1f), new(1f, 0f));
    public static readonly Curve InOutSine = Curve.EaseInOut;

    /// <summary>Swells, shrinks below the start, and ends where it began.</summary>
    public static readonly Curve PopUp = new(new(0f, 0f, 8.7f, 8.7f), new(1f, 0f, 4.36f, 4.36f));
    public static readonly Curve XSquared = new(new(0f, 0f, 4f, 4f), new(1f, 0f, -4f, -4f));

    /// <summary>
    /// Must stay below the curves: static fields are initialised in textual order, and higher up
    /// Preset would hand it an InOutSine that is still null.
    /// </summary>
    internal static readonly AsyncEffector Default = new();

    /// <summary>
    /// The caller's own curve wins; the preset is looked up only without one, so an undefined enum
    /// value throws only then.
    /// </summary>
    public readonly Curve lerpCurve = lerpCurve ?? Preset(curves);
    /// <summary>
    /// Comes after the last pass and any ending, so a loop of -1 or a stopped tween does not reach
    /// it.
    /// </summary>
    public readonly Action? onComplete = onComplete;
    public readonly Action? onEachLoopComplete = onEachLoopComplete;

    /// <summary>Real seconds before the first step.</summary>
    public readonly float delay = delay;

    /// <summary>Passes; 0 is one, -1 goes on for ever.</summary>
    public readonly int loop = loop;
    public readonly TimeSteps timeStep = timeSteps;

    private static Curve Preset(LerpCurves curves) => curves switch
    {
        LerpCurves.Lineer => Lineer,
        LerpCurves.InSine => InSine,
        LerpCurves.OutSine => OutSine,
        LerpCurves.InBack => InBack,
        LerpCurves.OutBack => OutBack,
        LerpCurves.Breathe => Breathe,
        LerpCurves.InOutSine => InOutSine,
        LerpCurves.PopUp => PopUp,
        LerpCurves.XSquared => XSquared,
        _ => throw new ArgumentOutOfRangeException(nameof(curves)),
    };
}
