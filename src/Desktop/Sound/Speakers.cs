using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvane.Desktop.Sound;

/// <summary>The sound device: it asks the mixer for more whenever it has played what it had.</summary>
internal sealed unsafe class Speakers : Mixer, ISoundOutput, IDisposable
{
    /// <summary>What Raylib leaves to each side of a sound that comes from the middle.</summary>
    private const float MiddleShare = 0.6875f;

    /// <summary>How much louder or quieter a frame is than the last one while the sound comes or goes: a fifth of a second in all.</summary>
    private const float Fade = 1f / (0.2f * SampleRate);

    private static Speakers? _playing;

    private readonly CancellationTokenSource _ended = new();
    private readonly AudioStream _stream;
    private float _loudness = 1f;
    private volatile bool _isResting;

    private Speakers()
    {
        _playing = this;
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        _stream = Raylib.LoadAudioStream(SampleRate, 32, 2);
        Raylib.SetAudioStreamVolume(_stream, 1f / MiddleShare);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    /// <summary>Starts the sound; with no device it says so once and gives none.</summary>
    public static Speakers? TryStart(IEnumerable<string> names)
    {
        HushSystemLibrary();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("No sound device was found: the game runs silently.");
            return null;
        }
        var speakers = new Speakers();
        var (all, ended) = (names.ToArray(), speakers._ended.Token);
        _ = Task.Run(() => speakers.Prepare(all, ended));
        return speakers;
    }

    /// <summary>Without a sound card the library of Linux writes dozens of lines to the console.</summary>
    private static void HushSystemLibrary()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetErrorHandler(&Ignore);
        }
        catch (DllNotFoundException)
        {
            // Then nothing writes either.
        }
    }

    [DllImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static extern int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => _playing?.Fill(new Span<float>(buffer, (int)frames * 2));

    /// <summary>Fades out and then mixes nothing; what was playing goes on from there afterwards.</summary>
    public bool IsResting
    {
        set => _isResting = value;
    }

    private void Fill(Span<float> buffer)
    {
        var (isResting, loudness) = (_isResting, _loudness);
        if (isResting && loudness == 0f)
        {
            buffer.Clear();
            return;
        }
        Mix(buffer);
        if (!isResting && loudness == 1f) return;
        for (var i = 0; i < buffer.Length; i += 2)
        {
            loudness = Math.Clamp(loudness + (isResting ? -Fade : Fade), 0f, 1f);
            buffer[i] *= loudness;
            buffer[i + 1] *= loudness;
        }
        _loudness = loudness;
    }

    public void Restart()
    {
        Raylib.StopAudioStream(_stream);
        Raylib.PlayAudioStream(_stream);
    }

    public void Dispose()
    {
        _ended.Cancel();
        Raylib.StopAudioStream(_stream);
        Raylib.UnloadAudioStream(_stream);
        _playing = null;
        Raylib.CloseAudioDevice();
    }
}
