using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Korvane.Game.Core;
using Raylib_cs;

namespace Korvane.Desktop.Sound;

/// <summary>
/// Makes the sounds on a worker thread at the start and mixes the running ones when the sound device asks for more.
/// One low-pass lies over everything but the voices that skip it.
/// </summary>
internal sealed unsafe class Mixer : ISoundOutput, IDisposable
{
    public const int SampleRate = 44100;
    private const int MostVoices = 48;

    private struct Voice
    {
        public SoundSource Source;
        public float[] Samples;
        public double At;
        public float Volume, Pitch;
        public bool IsOneShot;
    }

    private static Mixer? _playing;

    private readonly ConcurrentDictionary<string, Lazy<float[]>> _samples = new();
    private readonly HashSet<SoundSource> _awaited = [];
    private readonly Lock _lock = new();
    private readonly Voice[] _voices = new Voice[MostVoices];
    private readonly CancellationTokenSource _ended = new();
    private readonly AudioStream _stream;
    private int _count;
    private float _low, _low2;

    private Mixer()
    {
        _playing = this;
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        _stream = Raylib.LoadAudioStream(SampleRate, 32, 1);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    /// <summary>Starts the sound; with no device it says so once and gives none.</summary>
    public static Mixer? TryStart(IEnumerable<string> names)
    {
        HushSystemLibrary();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("No sound device was found: the game runs silently.");
            return null;
        }
        var mixer = new Mixer();
        var all = names.ToArray();
        _ = Task.Run(() =>
        {
            foreach (var name in all)
            {
                if (mixer._ended.IsCancellationRequested) return;
                if (mixer.Find(name).Value.Length == 0) Log.Warning($"The sound \"{name}\" has no recipe.");
            }
        });
        return mixer;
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

    private Lazy<float[]> Find(string name) => _samples.GetOrAdd(name, static n => new Lazy<float[]>(() => Make(n)));

    private static float[] Make(string name) =>
        name.StartsWith(AudioNames.backgroundMusic, StringComparison.Ordinal) ? Music.Make(name[^1] - '0') : Recipes.Make(name) ?? [];

    public void Play(SoundSource source)
    {
        var made = Find(source.Clip);
        if (!made.IsValueCreated && source.Loops)
        {
            // A track takes a moment to compose; the game does not wait for it.
            lock (_lock) _awaited.Add(source);
            Task.Run(() =>
            {
                var samples = made.Value;
                lock (_lock)
                    if (_awaited.Remove(source)) Begin(source, samples, source.Volume, isOneShot: false);
            });
            return;
        }
        lock (_lock)
        {
            End(source);
            Begin(source, made.Value, source.Volume, isOneShot: false);
        }
    }

    public void PlayOneShot(SoundSource source, string clip, float volume)
    {
        var samples = Find(clip).Value;
        lock (_lock) Begin(source, samples, source.Volume * volume, isOneShot: true);
    }

    private void Begin(SoundSource source, float[] samples, float volume, bool isOneShot)
    {
        if (samples.Length == 0) return;
        // A full house drops the oldest short sound.
        if (_count == MostVoices)
        {
            var oldest = 0;
            while (oldest < _count && _voices[oldest].Source.Loops) oldest++;
            if (oldest == _count) return;
            RemoveAt(oldest);
        }
        _voices[_count++] = new Voice { Source = source, Samples = samples, Volume = volume, Pitch = source.Pitch, IsOneShot = isOneShot };
    }

    private void RemoveAt(int index)
    {
        // Keeps the order, which is the age.
        Array.Copy(_voices, index + 1, _voices, index, --_count - index);
        _voices[_count] = default;
    }

    private void End(SoundSource source)
    {
        _awaited.Remove(source);
        for (var i = _count - 1; i >= 0; i--)
            if (_voices[i].Source == source && !_voices[i].IsOneShot) RemoveAt(i);
    }

    public void Stop(SoundSource source)
    {
        lock (_lock) End(source);
    }

    public bool IsPlaying(SoundSource source)
    {
        lock (_lock)
        {
            for (var i = 0; i < _count; i++)
                if (_voices[i].Source == source && !_voices[i].IsOneShot) return true;
            return _awaited.Contains(source);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => _playing?.Mix(new Span<float>(buffer, (int)frames));

    private void Mix(Span<float> output)
    {
        output.Clear();
        lock (_lock)
        {
            for (var i = 0; i < _count; i++)
                if (!_voices[i].Source.SkipsLowPass) Add(ref _voices[i], output);
            LowPass(output);
            for (var i = 0; i < _count; i++)
                if (_voices[i].Source.SkipsLowPass) Add(ref _voices[i], output);
            for (var i = _count - 1; i >= 0; i--)
                if (_voices[i].At >= _voices[i].Samples.Length) RemoveAt(i);
        }
        foreach (ref var sample in output) sample = MathF.Tanh(sample * 0.8f);
    }

    private static void Add(ref Voice voice, Span<float> output)
    {
        var samples = voice.Samples;
        var isLoop = voice.Source.Loops && !voice.IsOneShot;
        var volume = voice.IsOneShot ? voice.Volume : voice.Source.Volume;
        var step = volume == voice.Volume ? 0f : (volume - voice.Volume) / output.Length; // no clicks while a volume slides
        for (var i = 0; i < output.Length; i++)
        {
            var at = (int)voice.At;
            if (at >= samples.Length)
            {
                if (!isLoop) break;
                voice.At -= samples.Length;
                at = (int)voice.At;
            }
            var next = at + 1 < samples.Length ? samples[at + 1] : isLoop ? samples[0] : 0f;
            var part = (float)(voice.At - at);
            output[i] += (samples[at] + (next - samples[at]) * part) * voice.Volume;
            voice.Volume += step;
            voice.At += voice.Pitch;
        }
        voice.Volume = volume;
    }

    private void LowPass(Span<float> output)
    {
        var k = Sounds.LowPass >= Sounds.Unfiltered ? 1f : 1f - MathF.Exp(-MathF.Tau * Sounds.LowPass / SampleRate);
        foreach (ref var sample in output)
        {
            _low += k * (sample - _low);
            _low2 += k * (_low - _low2);
            sample = _low2;
        }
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
