using System.Collections.Concurrent;

namespace Korvane.Engine;

/// <summary>
/// The way back from other threads: whatever is posted here runs in the next frame. While a frame runs it is also the
/// synchronisation context, so a method that awaits something goes on in a frame, too.
/// </summary>
public sealed class GameThread : SynchronizationContext
{
    private static readonly GameThread Context = new();
    private static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> Calls = new();

    private GameThread() { }

    /// <summary>May be called from any thread.</summary>
    public static void Post(Action call) => Calls.Enqueue((static state => ((Action)state!)(), call));

    /// <summary>Code that begins between two frames, as in a test, goes on in a frame when it begins in this scope.</summary>
    public static Scope Enter() => new(Context);

    /// <summary>What a call posts waits for the next frame; it could else hold this one for ever.</summary>
    internal static void Pump()
    {
        for (var left = Calls.Count; left > 0 && Calls.TryDequeue(out var next); left--)
        {
            try
            {
                next.Call(next.State);
            }
            catch (Exception error)
            {
                Log.Error("a call from another thread", error);
            }
        }
    }

    internal static void Reset() => Calls.Clear();

    public override void Post(SendOrPostCallback d, object? state) => Calls.Enqueue((d, state));
    public override SynchronizationContext CreateCopy() => this;

    public readonly struct Scope : IDisposable
    {
        private readonly SynchronizationContext? _before;

        internal Scope(SynchronizationContext context)
        {
            _before = Current;
            SetSynchronizationContext(context);
        }

        public void Dispose() => SetSynchronizationContext(_before);
    }
}
