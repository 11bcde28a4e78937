using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvane.Desktop.Sound;

/// <summary>Writes the next moments of sound, left and right in turn.</summary>
internal delegate void Filler(Span<float> buffer);

/// <summary>The sound device of the window library.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>What Raylib leaves to each side of a sound that comes from the middle.</summary>
    private const float MiddleShare = 0.6875f;

    /// <summary>A driver that hangs must not keep the game from ending.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private static Filler? _fill;

    private readonly AudioStream _stream;

    private SoundDevice(Filler fill)
    {
        _fill = fill;
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        _stream = Raylib.LoadAudioStream(Mixer.SampleRate, 32, 2);
        Raylib.SetAudioStreamVolume(_stream, 1f / MiddleShare);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    public static SoundDevice? TryOpen(Filler fill)
    {
        HushSystemLibrary();
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new SoundDevice(fill) : null;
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
    private static void Fill(void* buffer, uint frames) => _fill?.Invoke(new Span<float>(buffer, (int)frames * 2));

    public void Restart()
    {
        Raylib.StopAudioStream(_stream);
        Raylib.PlayAudioStream(_stream);
    }

    public void Dispose()
    {
        Raylib.StopAudioStream(_stream);
        Raylib.UnloadAudioStream(_stream);
        _fill = null;
        Task.Run(Raylib.CloseAudioDevice).Wait(Patience);
    }
}
