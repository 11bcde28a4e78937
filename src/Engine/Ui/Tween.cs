/*
 * Runs timed changes of values from one static list. A tween is in Running from the moment it is
 * made, and the chained methods set it up before it first advances. Step advances the running
 * tweens whose target still exists, then drops the ended ones. Advance uses up the delay, gets the
 * setter from _begin and feeds it eased progress, until Finish writes the last value and calls the
 * waiting actions. A sequence makes its steps in turn instead and watches the current one, which
 * runs in the list by itself.
 */
using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// Moves a value over time, in game time unless told otherwise. It ends silently with its target.
/// A killed tween does not call what waits for its end.
/// </summary>
public sealed class Tween
{
    private static readonly List<Tween> Running = [];

    private readonly object? _target;
    private readonly float _seconds;
    /// <summary>
    /// Called when the delay is over rather than at creation. It reads the value to start from and
    /// returns the setter, which _set then keeps.
    /// </summary>
    private readonly Func<Action<float>> _begin;
    /// <summary>
    /// Functions, because a tween runs as soon as it is made and finished ones would all run at
    /// once. Null for anything but a sequence.
    /// </summary>
    private Func<Tween>[]? _steps;
    private Tween? _step;
    private int _nextStep;
    private Action<float>? _set;
    private Action? _done;
    private Ease _ease = Ease.OutQuad;
    private Curve? _curve;
    private float _overshoot = Eases.UsualOvershoot, _delay, _time;
    private int _times = 1, _round;
    private bool _backAndForth, _usesRealTime;

    private Tween(object? target, float seconds, Func<Action<float>> begin)
    {
        (_target, _seconds, _begin) = (target, seconds, begin);
        IsRunning = true;
        Running.Add(this);
    }

    public bool IsRunning { get; private set; }

    /// <summary>The target is what <see cref="KillAll"/> finds it by; a destroyed one ends the tween.</summary>
    public static Tween Number(float from, float to, float seconds, Action<float> set, object? target = null) =>
        new(target, seconds, () => t => set(from + (to - from) * t));

    public static Tween Scale(Transform transform, float to, float seconds) => Scale(transform, new Vector3(to), seconds);

    public static Tween Scale(Transform transform, Vector3 to, float seconds) => new(transform, seconds, () =>
    {
        var from = transform.LocalScale;
        return t => transform.LocalScale = from + (to - from) * t;
    });

    public static Tween Move(UiNode node, Vector2 to, float seconds) => new(node, seconds, () =>
    {
        var from = node.Position;
        return t => node.Position = from + (to - from) * t;
    });

    public static Tween Fade(UiNode node, float to, float seconds) => new(node, seconds, () =>
    {
        var from = node.Alpha;
        return t => node.Alpha = from + (to - from) * t;
    });

    public static Tween Colour(Label label, Colour to, float seconds) => new(label, seconds, () =>
    {
        var from = label.Colour;
        return t => label.Colour = Engine.Colour.Lerp(from, to, t);
    });

    /// <summary>Swells by a part of the present scale, swings half as far to the other side and comes back.</summary>
    public static Tween PunchScale(Transform transform, float amount, float seconds) => new Tween(transform, seconds, () =>
    {
        var rest = transform.LocalScale;
        return t =>
        {
            // With amount 0.2 the scale is 1.15 times the rest at t = 0.25 and, the swing back
            // being halved, 0.975 times at t = 0.75. The end is set to exactly 0, so no rounding
            // stays in the scale.
            var swing = t >= 1f ? 0f : MathF.Sin(t * MathF.Tau) * (1f - t);
            transform.LocalScale = rest * (1f + amount * (swing < 0f ? swing * 0.5f : swing));
        };
    }).With(Ease.Linear);

    public static Tween Wait(float seconds) => new(null, seconds, static () => static _ => { });

    /// <summary>As a step of a sequence.</summary>
    public static Tween Call(Action action) => new Tween(null, 0f, static () => static _ => { }).WhenDone(action);

    /// <summary>One after the other. Each step is made when its turn comes, so it starts from the values of then.</summary>
    public static Tween Sequence(params Func<Tween>[] steps) => new(null, 0f, static () => static _ => { }) { _steps = steps };

    /// <summary>The overshoot matters for the back eases only.</summary>
    public Tween With(Ease ease, float overshoot = Eases.UsualOvershoot)
    {
        (_ease, _overshoot) = (ease, overshoot);
        return this;
    }

    public Tween With(Curve curve)
    {
        _curve = curve;
        return this;
    }

    public Tween After(float seconds)
    {
        // Counts once, before the first round, and not again for each repeat.
        _delay = seconds;
        return this;
    }

    /// <summary>-1 repeats for ever; back and forth counts each way as one.</summary>
    public Tween Repeat(int times, bool backAndForth = false)
    {
        (_times, _backAndForth) = (times, backAndForth);
        return this;
    }

    public Tween InRealTime()
    {
        _usesRealTime = true;
        return this;
    }

    public Tween WhenDone(Action action)
    {
        _done += action;
        return this;
    }

    /// <summary>For a routine.</summary>
    public Wait AsWait() => Engine.Wait.Until(() => !IsRunning);

    /// <summary>Completing jumps to the end and calls what waits for it.</summary>
    public void Kill(bool complete = false)
    {
        if (!IsRunning) return;
        // With its target destroyed a tween only stops: no last value is written and no waiting
        // action is called.
        if (complete && !IsTargetGone)
        {
            Finish();
            return;
        }
        IsRunning = false;
        _step?.Kill();
    }

    public static void KillAll(object target, bool complete = false)
    {
        // Completing can call actions that make new tweens, which would break a foreach. Those are
        // appended and reached too if they have this target. A sequence has no target and is not
        // found here.
        for (var i = 0; i < Running.Count; i++)
            if (ReferenceEquals(Running[i]._target, target)) Running[i].Kill(complete);
    }

    private bool IsTargetGone => _target switch
    {
        Transform t => t.Object.IsDestroyed,
        Component c => c.IsDestroyed,
        SceneObject o => o.IsDestroyed,
        _ => false,
    };

    private void Finish()
    {
        // Comes first, so that an action that kills this tween finds it ended and does not finish
        // it twice.
        IsRunning = false;
        if (_steps is not null)
        {
            // The current step is completed, then the ones not yet made are made and completed in
            // order, so that their last values and actions are not lost.
            _step?.Kill(complete: true);
            while (_nextStep < _steps.Length) _steps[_nextStep++]().Kill(complete: true);
        }
        else
        {
            _set ??= _begin();
            // Back and forth an even number of times ends where it began: two times end at 0,
            // three at 1.
            _set(Eased(_backAndForth && _times > 0 && _times % 2 == 0 ? 0f : 1f));
        }
        _done?.Invoke();
    }

    private float Eased(float t) => _curve?.Evaluate(t) ?? Eases.At(_ease, t, _overshoot);

    private void Advance(float seconds)
    {
        if (_delay > 0f)
        {
            _delay -= seconds;
            if (_delay > 0f) return;
            // What the frame has left after the delay still counts: a delay of 0.05 in a frame of
            // 0.08 passes on 0.03.
            seconds = -_delay;
        }
        if (_steps is not null)
        {
            // Goes on within the frame as long as steps end at once. A step with a length joins
            // the list behind those of this frame and first moves in the next.
            while (_step is not { IsRunning: true })
            {
                if (_nextStep >= _steps.Length)
                {
                    Finish();
                    return;
                }
                _step = _steps[_nextStep++]();
                if (_usesRealTime) _step.InRealTime();
                // A step of no length must not cost a frame.
                if (_step is { _seconds: <= 0f, _delay: <= 0f, _steps: null }) _step.Kill(complete: true);
            }
            return;
        }
        _set ??= _begin();
        _time += seconds;
        // A long frame may cover several rounds, and the rest carries over: 0.5 seconds at 0.2
        // each leave two rounds done and t = 0.5.
        while (_time >= _seconds)
        {
            _round++;
            // A length of zero must end here even when repeating for ever, or the loop would not
            // stop and the division below would be by zero.
            if (_seconds <= 0f || (_times >= 0 && _round >= _times))
            {
                Finish();
                return;
            }
            _time -= _seconds;
        }
        var t = _time / _seconds;
        // Odd rounds run backwards. Progress is turned round before the easing, so a quarter of
        // the way back shows the value of t = 0.75.
        _set(Eased(_backAndForth && _round % 2 == 1 ? 1f - t : t));
    }

    internal static void Step()
    {
        // Tweens made during this pass wait for the next one.
        var count = Running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = Running[i];
            if (!tween.IsRunning) continue;
            if (tween.IsTargetGone)
            {
                tween.Kill();
                continue;
            }
            try
            {
                tween.Advance(tween._usesRealTime ? Time.RealDelta : Time.Delta);
            }
            catch (Exception error)
            {
                // An error ends only the tween that caused it; the others go on.
                Log.Error("a tween", error);
                tween.Kill();
            }
        }
        // Ended tweens are removed only now, since removing them in the loop above would move the
        // indexes. The rest keep their order.
        var kept = 0;
        for (var i = 0; i < Running.Count; i++)
            if (Running[i].IsRunning) Running[kept++] = Running[i];
        Running.RemoveRange(kept, Running.Count - kept);
    }

    internal static void Reset()
    {
        // Sets the flag directly, so no waiting action is called, while anything that holds a
        // tween sees it as ended.
        foreach (var tween in Running) tween.IsRunning = false;
        Running.Clear();
    }
}
