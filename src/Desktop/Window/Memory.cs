using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Korvane.Desktop.Window;

/// <summary>
/// Collects what is not needed any more while nobody feels it: all of it while a cover hides the game, and what a page has just left
/// when the player only looks. Else the runtime does it while a page opens.
/// </summary>
/// <param name="forget">Lets go of what can be made again; called before a thorough collection.</param>
internal sealed class Memory(Action? forget = null)
{
    /// <summary>Frames after which a cover is closed, and after which a page has come to rest.</summary>
    private const int Closed = 12, Rest = 60;

    /// <summary>Bytes that a frame may allocate and still count as quiet, and those that are worth a few milliseconds.</summary>
    private const long Quiet = 20_000, Worth = 1 << 20;

    private const double SecondsBetween = 60.0;

    /// <summary>The numbers of two options of the C library.</summary>
    private const int KeptAtEnd = -1, MostHeaps = -8;

    private double _lastThorough = double.NegativeInfinity;
    private long _allocated, _collected;
    private int _covered, _quiet;

    /// <summary>Seconds that the last call of <see cref="TidyUp"/> needed.</summary>
    public float Took { get; private set; }

    /// <summary>Call it once a frame.</summary>
    /// <param name="isCovered">Whether something hides the game, or begins to.</param>
    public void TidyUp(bool isCovered)
    {
        var began = Stopwatch.GetTimestamp();
        Collect(isCovered);
        Took = (float)Stopwatch.GetElapsedTime(began).TotalSeconds;
    }

    private void Collect(bool isCovered)
    {
        var before = _allocated;
        _allocated = GC.GetAllocatedBytesForCurrentThread();
        _quiet = _allocated - before > Quiet ? 0 : _quiet + 1;
        _covered = isCovered ? _covered + 1 : 0;
        if (_covered >= Closed && Time.RealNow - _lastThorough > SecondsBetween)
        {
            _lastThorough = Time.RealNow;
            forget?.Invoke();
            GiveBack();
        }
        else if (_covered >= Closed && _allocated - before > Worth) CollectAll(GCCollectionMode.Forced); // so much is a new scene, and the old one can go
        else if (_allocated - _collected > Worth && _quiet == Rest) GC.Collect(0);
        else return;
        _collected = _allocated;
    }

    /// <summary>Takes about a tenth of a second. The start alone leaves some hundred megabytes behind.</summary>
    public static void GiveBack()
    {
        CollectAll(GCCollectionMode.Aggressive);
        // The C library keeps what the driver and the painter gave back, unless it is asked.
        AskLibrary(static () => TrimHeap(0));
    }

    /// <summary>Twice, so that what stays counts as old. Else it would all be moved once more while somebody plays.</summary>
    private static void CollectAll(GCCollectionMode mode)
    {
        GC.Collect(1);
        GC.Collect(2, mode, blocking: true, compacting: true);
    }

    /// <summary>
    /// Each thread would get a heap of its own, and all of them would keep whatever they once held. Call it before other threads begin.
    /// </summary>
    public static void ShareHeaps()
    {
        AskLibrary(static () => SetOption(MostHeaps, 2));
        AskLibrary(static () => SetOption(KeptAtEnd, 256 * 1024));
    }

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
