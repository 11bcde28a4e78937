namespace Korvane.Engine;

/// <summary>Runs the routines and the delayed calls of all components.</summary>
internal static class Scheduler
{
    private readonly record struct DelayedCall(Component Owner, string Name, Action Call, double Due, int MadeIn);

    private static readonly List<Routine> Routines = [];
    private static readonly List<DelayedCall> Calls = [];

    /// <summary>The frame whose calls have begun. What they ask for comes in a later one, or a call that repeats itself at once would never end.</summary>
    private static int _calledIn;

    public static Routine Start(Component component, IEnumerator<Wait> steps)
    {
        var routine = new Routine(component, steps);
        if (!component.Object.ActiveInHierarchy)
        {
            Log.Warning($"A routine was not started: \"{component.Object.Name}\" is inactive.");
            routine.Stop();
            return routine;
        }
        // Added first: what the first stretch starts or stops must already see it.
        Routines.Add(routine);
        routine.Run();
        return routine;
    }

    public static void StopAll(Component component)
    {
        for (var i = 0; i < Routines.Count; i++)
            if (Routines[i].Component == component) Routines[i].Stop();
    }

    public static void StopAll(SceneObject owner)
    {
        for (var i = 0; i < Routines.Count; i++)
            if (Routines[i].Owner == owner) Routines[i].Stop();
    }

    public static void Call(Component owner, string name, Action call, float seconds) =>
        Calls.Add(new DelayedCall(owner, name, call, Time.Now + seconds, _calledIn));

    public static void Cancel(Component owner, string? name)
    {
        for (var i = Calls.Count - 1; i >= 0; i--)
            if (Calls[i].Owner == owner && (name is null || Calls[i].Name == name)) Calls.RemoveAt(i);
    }

    public static bool IsCallPending(Component owner, string name)
    {
        foreach (var call in Calls)
            if (call.Owner == owner && call.Name == name) return true;
        return false;
    }

    public static void Tick()
    {
        TickRoutines(isEndOfFrame: false);
        RunDueCalls();
    }

    public static void TickEndOfFrame() => TickRoutines(isEndOfFrame: true);

    private static void TickRoutines(bool isEndOfFrame)
    {
        var count = Routines.Count;
        for (var i = 0; i < count; i++)
            if (Routines[i].WaitsForEndOfFrame == isEndOfFrame) Routines[i].Tick();
        Sweep();
    }

    private static void RunDueCalls()
    {
        _calledIn = Time.Frame;
        for (var i = 0; i < Calls.Count; i++)
        {
            var call = Calls[i];
            if (call.Due > Time.Now || call.MadeIn == _calledIn) continue;
            Calls.RemoveAt(i--);
            if (call.Owner.IsDestroyed) continue;
            var before = Calls.Count;
            try
            {
                call.Call();
            }
            catch (Exception error)
            {
                Log.Error(call.Owner.Object.Name, error);
            }
            // A call may cancel others; starting over is simpler than following the shift, and no call runs twice in a frame.
            if (Calls.Count < before) i = -1;
        }
    }

    private static void Sweep()
    {
        var kept = 0;
        for (var i = 0; i < Routines.Count; i++)
            if (Routines[i].IsRunning) Routines[kept++] = Routines[i];
        Routines.RemoveRange(kept, Routines.Count - kept);
    }

    public static void Reset()
    {
        foreach (var routine in Routines.ToArray()) routine.Stop();
        Routines.Clear();
        Calls.Clear();
        _calledIn = 0;
    }
}
