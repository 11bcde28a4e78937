using System.Runtime.InteropServices;

namespace Korvane.Desktop.Window;

/// <summary>Collects what is not needed any more while a cover hides the game, so that the runtime need not do it while a page opens.</summary>
internal sealed class Memory
{
    /// <summary>Frames after which a cover is closed.</summary>
    private const int Closed = 12;

    /// <summary>Bytes that a frame may allocate and still count as quiet: a new scene is built by then.</summary>
    private const long Quiet = 20_000;

    private const double SecondsBetween = 60.0;

    private double _lastThorough = double.NegativeInfinity;
    private long _allocated;
    private int _covered;
    private bool _hasNewScene;

    public Memory() => Scene.Loaded += () => _hasNewScene = true;

    /// <summary>Call it once a frame.</summary>
    /// <param name="isCovered">Whether something hides the game, or begins to.</param>
    public void TidyUp(bool isCovered)
    {
        var before = _allocated;
        _allocated = GC.GetAllocatedBytesForCurrentThread();
        _covered = isCovered ? _covered + 1 : 0;
        if (_covered < Closed || _allocated - before > Quiet) return;
        if (Time.RealNow - _lastThorough > SecondsBetween)
        {
            _lastThorough = Time.RealNow;
            GiveBack();
        }
        else if (_hasNewScene) GC.Collect(0);
        _hasNewScene = false;
    }

    /// <summary>Takes about a tenth of a second. The start alone leaves some hundred megabytes behind.</summary>
    public static void GiveBack()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // The C library keeps what the driver and the painter gave back, unless it is asked.
        AskLibrary(static () => TrimHeap(0));
    }

    /// <summary>Each thread would get a heap of its own, and all of them grow for hours. Call it before other threads begin.</summary>
    public static void ShareHeaps() => AskLibrary(static () => SetOption(-8, 2));

    private static void AskLibrary(Func<int> ask)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            ask();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Other C libraries do it by themselves.
        }
    }

    [DllImport("libc", EntryPoint = "malloc_trim")]
    private static extern int TrimHeap(nuint kept);

    [DllImport("libc", EntryPoint = "mallopt")]
    private static extern int SetOption(int option, int value);
}
