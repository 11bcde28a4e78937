using System.Numerics;

namespace Korvane.Engine;

public enum Ease { Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InBack, OutBack }

/// <summary>
/// Moves a value over time, in game time unless told otherwise. It ends silently with its target.
/// A killed tween does not call what waits for its end.
/// </summary>
public sealed class Tween
{
    public bool IsRunning { get; private set; }

    /// <summary>The target is what <see cref="KillAll"/> finds it by; a destroyed one ends the tween.</summary>
    public static Tween Number(float from, float to, float seconds, Action<float> set, object? target = null) => new();
    public static Tween Scale(Transform transform, float to, float seconds) => new();
    public static Tween Scale(Transform transform, Vector3 to, float seconds) => new();
    public static Tween Move(UiNode node, Vector2 to, float seconds) => new();
    public static Tween Fade(UiNode node, float to, float seconds) => new();
    public static Tween Colour(Picture picture, Colour to, float seconds) => new();
    public static Tween Colour(Label label, Colour to, float seconds) => new();

    /// <summary>Swells by the amount and swings back to the present scale.</summary>
    public static Tween PunchScale(Transform transform, float amount, float seconds, int vibrations = 1, float elasticity = 0.5f) => new();
    public static Tween Wait(float seconds) => new();
    public static Tween Call(Action action) => new();

    /// <summary>One after the other. The steps take their start values when their turn comes.</summary>
    public static Tween Sequence(params Func<Tween>[] steps) => new();

    /// <summary>An overshoot of 1.7 is the usual one; it matters for the back eases only.</summary>
    public Tween With(Ease ease, float overshoot = 1.70158f) => this;
    public Tween With(Curve curve) => this;
    public Tween After(float seconds) => this;

    /// <summary>-1 repeats for ever; back and forth counts each way as one.</summary>
    public Tween Repeat(int times, bool backAndForth = false) => this;
    public Tween InRealTime() => this;
    public Tween WhenDone(Action action) => this;

    /// <summary>Completing jumps to the end and calls what waits for it.</summary>
    public void Kill(bool complete = false) { }
    public static void KillAll(object target, bool complete = false) { }

    /// <summary>For a routine.</summary>
    public Wait AsWait() => Engine.Wait.Until(() => !IsRunning);
}
