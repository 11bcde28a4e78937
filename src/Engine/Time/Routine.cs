/*
 * Drives a stack of iterators as one sequence, the innermost on top. Scheduler calls Run once at
 * the start and Tick in later passes; Tick calls Run again only when the current wait is due. Run
 * advances the top iterator, pushing nested steps and popping finished ones, until one yields a
 * wait that takes time. An exception from the steps or from a condition is logged and ends the
 * whole sequence.
 */
namespace Korvane.Engine;

/// <summary>
/// A sequence that runs over several frames, owned by a component. It is disposed, so that its <c>finally</c>
/// blocks run, when it ends, fails, is stopped, or when its owner's object is deactivated or destroyed.
/// </summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator<Wait>> _steps = new();
    private Wait _wait;
    private double _due;
    private int _waitingSince;
    private bool _running;
    private bool _stopped;

    internal SceneObject Owner { get; }
    internal Component Component { get; }

    public bool IsRunning => !_stopped && _steps.Count > 0;

    internal Routine(Component component, IEnumerator<Wait> steps)
    {
        Component = component;
        Owner = component.Object;
        _steps.Push(steps);
    }

    public void Stop()
    {
        _stopped = true;
        // An iterator that is running stops at its next wait: it may have deactivated its own object on purpose.
        if (!_running) Dispose();
    }

    internal bool WaitsForEndOfFrame => _wait.What == Wait.Kind.EndOfFrame;

    internal void Tick()
    {
        if (_running || !IsRunning || !IsDue()) return;
        Run();
    }

    private bool IsDue()
    {
        // Tested before the frame check, so that a wait yielded during the normal tick can end in
        // the same frame.
        if (_wait.What == Wait.Kind.EndOfFrame) return true;
        // Even Seconds(0) yielded in frame 7 goes on in frame 8 at the earliest.
        if (_waitingSince == Time.Frame) return false;
        switch (_wait.What)
        {
            case Wait.Kind.Seconds: return Time.Now >= _due;
            case Wait.Kind.RealSeconds: return Time.RealNow >= _due;
            case Wait.Kind.Routine: return !((Routine)_wait.Target!).IsRunning;
            case Wait.Kind.Until:
                try
                {
                    return ((Func<bool>)_wait.Target!)();
                }
                catch (Exception error)
                {
                    Log.Error(Owner.Name, error);
                    Stop();
                    return false;
                }
            default: return true;
        }
    }

    /// <summary>Runs to the next wait.</summary>
    internal void Run()
    {
        while (_steps.TryPeek(out var current))
        {
            bool hasMore;
            _running = true;
            try
            {
                hasMore = current.MoveNext();
            }
            catch (Exception error)
            {
                Log.Error(Owner.Name, error);
                // A failing nested step ends the outer ones too; they are disposed, not resumed.
                _stopped = true;
                hasMore = false;
            }
            finally
            {
                _running = false;
            }

            if (_stopped)
            {
                Dispose();
                return;
            }
            if (!hasMore)
            {
                _steps.Pop();
                DisposeQuietly(current);
                // The outer steps go on at once, in the same frame.
                continue;
            }

            _wait = current.Current;
            if (_wait.What == Wait.Kind.Nested)
            {
                _steps.Push((IEnumerator<Wait>)_wait.Target!);
                continue;
            }
            _waitingSince = Time.Frame;
            // Counted from the yield: Seconds(0.5) at 10.0 is due at 10.5, and with frames at 10.4
            // and 10.6 it ends at 10.6.
            _due = _wait.Duration + (_wait.What == Wait.Kind.RealSeconds ? Time.RealNow : Time.Now);
            return;
        }
    }

    /// <summary>
    /// Inner finally blocks run before outer ones. Each iterator is popped first, so a finally
    /// block that calls Stop does not dispose it again.
    /// </summary>
    private void Dispose()
    {
        while (_steps.TryPop(out var steps)) DisposeQuietly(steps);
    }

    private void DisposeQuietly(IEnumerator<Wait> steps)
    {
        try
        {
            steps.Dispose();
        }
        catch (Exception error)
        {
            Log.Error(Owner.Name, error);
        }
    }
}
