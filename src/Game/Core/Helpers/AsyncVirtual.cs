namespace Korvane.Game.Core;

/// <summary>Runs every tween of the game. They go on when another scene is loaded; one whose target is gone ends silently.</summary>
public class RoutineOwner : Component
{
    private static RoutineOwner? _instance;

    public static RoutineOwner GetInstance()
    {
        if (_instance.Live() is { } host) return host;
        return _instance = new SceneObject(nameof(RoutineOwner)) { IsKept = true }.Add<RoutineOwner>();
    }

    public static Routine StartAsyncOperand(IEnumerator<Wait> routine) => GetInstance().StartRoutine(routine);

    /// <summary>Leaves the value where it is and calls nothing.</summary>
    public static void KillOperand(Routine? handle) => handle?.Stop();
    public static void KillAllAsyncs() => _instance.Live()?.StopAllRoutines();

    /// <summary>Only lets the time of a tween pass.</summary>
    public static IEnumerator<Wait> DefaultRoutine(float duration, AsyncEffector effector)
    {
        if (effector.delay > 0f) yield return Wait.RealSeconds(effector.delay);
        for (var t = 0f; t < 1f; t += AsyncEssentials.GetTimer(duration, effector))
            yield return effector.timeStep == TimeSteps.EndOfFrame ? Wait.EndOfFrame : Wait.NextFrame;
    }
}

/// <summary>Tweens of plain values, and delayed or repeated calls.</summary>
public static class AsyncVirtual
{
    public static Routine Float(float from, float to, float duration, Action<float> action, AsyncEffector? effector = null)
    {
        var settings = effector ?? AsyncEffector.Default;
        return AsyncEssentials.Start(duration, settings, null, (t, _) => action(from + (to - from) * settings.lerpCurve.Evaluate(t)),
            settings.onEachLoopComplete);
    }

    /// <summary>Calls each time the condition holds, at most once a frame.</summary>
    public static Routine WaitUntil(Func<bool> predicate, Action action, AsyncEffector? effector = null) =>
        RoutineOwner.StartAsyncOperand(Repeat(Wait.Until(predicate), action, effector ?? AsyncEffector.Default));

    /// <summary>In real time.</summary>
    public static Routine WaitForSeconds(float duration, Action action, AsyncEffector? effector = null) =>
        RoutineOwner.StartAsyncOperand(Repeat(Wait.RealSeconds(duration), action, effector ?? AsyncEffector.Default));

    public static void KillAsync(Routine? handle) => RoutineOwner.KillOperand(handle);
    public static void KillAllAsyncs() => RoutineOwner.KillAllAsyncs();

    private static IEnumerator<Wait> Repeat(Wait wait, Action action, AsyncEffector effector)
    {
        if (effector.delay > 0f) yield return Wait.RealSeconds(effector.delay);
        for (var pass = effector.loop; ;)
        {
            yield return wait;
            action();
            if (pass != -1 && --pass <= 0) break;
        }
        effector.onComplete?.Invoke();
    }
}

public static class GenericExtensions
{
    /// <summary>Stops a tween from wherever one stands.</summary>
    public static void KillAsync(this object _, Routine? handle) => RoutineOwner.KillOperand(handle);
}

/// <summary>The step that all tweens share.</summary>
public static class AsyncEssentials
{
    /// <summary>What one step adds to the time of a tween, which runs from 0 to 1.</summary>
    public static float GetTimer(float duration, AsyncEffector effector)
    {
        if (duration <= 0f) return 1f;
        return effector.timeStep switch
        {
            TimeSteps.FixedStep => Time.FixedStep,
            TimeSteps.UnscaledTime => Time.RealDelta,
            _ => Time.Delta,
        } / duration;
    }

    /// <summary>Applies the time and its last increase at every step, the first one inside this call.</summary>
    internal static Routine Start(float duration, AsyncEffector effector, SceneObject? target, Action<float, float> apply,
        Action? passEnded = null, Func<IEnumerator<Wait>>? ending = null) =>
        RoutineOwner.StartAsyncOperand(Steps(duration, effector, target, apply, passEnded, ending));

    private static IEnumerator<Wait> Steps(float duration, AsyncEffector effector, SceneObject? target, Action<float, float> apply,
        Action? passEnded, Func<IEnumerator<Wait>>? ending)
    {
        if (effector.delay > 0f) yield return Wait.RealSeconds(effector.delay);
        for (var pass = effector.loop; ;)
        {
            for (var t = 0f; t < 1f;)
            {
                if (target is { IsDestroyed: true }) yield break;
                var step = GetTimer(duration, effector);
                t += step;
                if (effector.timeStep == TimeSteps.EndOfFrame)
                {
                    yield return Wait.EndOfFrame;
                    if (target is { IsDestroyed: true }) yield break;
                }
                apply(t, step);
                yield return Wait.NextFrame;
            }
            passEnded?.Invoke();
            if (pass != -1 && --pass <= 0) break;
        }
        if (ending is not null) yield return Wait.For(ending());
        if (target is { IsDestroyed: true }) yield break;
        effector.onComplete?.Invoke();
    }
}
