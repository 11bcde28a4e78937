using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Korvane.Desktop.Sound;

/// <summary>
/// PulseAudio, or PipeWire in its place: the sound of a Linux desktop. The window library would speak with it too, but never again
/// once the server was restarted, and it neither opens nor closes while the server hangs. Here only a thread of its own waits.
/// </summary>
internal sealed class SoundServer : IDisposable
{
    private const string Library = "libpulse-simple.so.0";
    private const int Playback = 1, Float32 = 5;
    private const uint Usual = uint.MaxValue;

    /// <summary>Frames that are sent at a time, and those that lie ready in all: 10 and 60 ms. Less leaves gaps on a busy machine, more is felt.</summary>
    private const int Part = Mixer.SampleRate / 100, Ready = 6 * Part;

    /// <summary>No sound but the music is longer.</summary>
    private const int Longest = 4 * Mixer.SampleRate;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1), Moment = TimeSpan.FromSeconds(0.5);

    private readonly Filler _fill;
    private readonly Thread _thread;
    private readonly TaskCompletionSource<bool> _isThere = new();
    private readonly ManualResetEventSlim _ended = new();

    private SoundServer(Filler fill)
    {
        _fill = fill;
        _thread = new Thread(Play) { IsBackground = true, Name = "Sound" };
    }

    /// <summary>None where no server runs. One that does not answer yet is heard as soon as it does.</summary>
    public static SoundServer? TryJoin(Filler fill)
    {
        var server = new SoundServer(fill);
        server._thread.Start();
        if (!server._isThere.Task.Wait(Patience)) server._isThere.TrySetResult(true);
        return server._isThere.Task.Result ? server : null;
    }

    private void Play()
    {
        var filled = Stopwatch.GetTimestamp();
        var stream = Connect();
        _isThere.TrySetResult(stream != 0);
        if (!_isThere.Task.Result) return;
        var buffer = new float[2 * Part];
        while (!_ended.IsSet)
        {
            if (stream == 0)
            {
                if (!_ended.Wait(Patience)) stream = Connect();
                continue;
            }
            // The sounds of a pause still wait in the mixer, and would all be heard at once: they are mixed for nobody.
            if (Stopwatch.GetElapsedTime(filled) > Moment)
                for (var left = Longest; left > 0; left -= Part) _fill(buffer);
            _fill(buffer);
            filled = Stopwatch.GetTimestamp();
            if (Write(stream, buffer, (nuint)(buffer.Length * sizeof(float)), out _) >= 0) continue;
            Free(stream);
            stream = 0;
        }
        if (stream != 0) Free(stream);
    }

    private static nint Connect()
    {
        var format = new Format { Kind = Float32, Rate = Mixer.SampleRate, Channels = 2 };
        var room = new Store { Most = Usual, Ready = Ready * 2 * sizeof(float), First = Usual, Least = Usual, Recorded = Usual };
        try
        {
            return Open(null, "Korvane", Playback, null, "Korvane", format, 0, room, out _);
        }
        catch (DllNotFoundException)
        {
            return 0;
        }
    }

    public void Dispose()
    {
        _ended.Set();
        _thread.Join(Moment); // while the server hangs, the thread ends with the process
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Format
    {
        public int Kind;
        public uint Rate;
        public byte Channels;
    }

    /// <summary>Of the buffer in the server, in bytes.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Store
    {
        public uint Most, Ready, First, Least, Recorded;
    }

    [DllImport(Library, EntryPoint = "pa_simple_new")]
    private static extern nint Open(
        string? server, string program, int direction, string? device, string stream, in Format format, nint map, in Store room, out int error);

    [DllImport(Library, EntryPoint = "pa_simple_write")]
    private static extern int Write(nint stream, float[] samples, nuint bytes, out int error);

    [DllImport(Library, EntryPoint = "pa_simple_free")]
    private static extern void Free(nint stream);
}
