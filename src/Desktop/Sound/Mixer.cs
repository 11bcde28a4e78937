using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Korvane.Game.Effects;
using Raylib_cs;

namespace Korvane.Desktop.Sound;

/// <summary>
/// Makes the sounds on a worker thread at the start and mixes the running ones when the sound device asks for more.
/// One low-pass lies over everything but the voices that skip it, and the rest steps back a little while those are heard.
/// </summary>
internal sealed unsafe class Mixer : ISoundOutput, IDisposable
{
    public const int SampleRate = 44100;
    private const int MostVoices = 48;

    /// <summary>Frames that are mixed at a time: each is a sample for the left and one for the right.</summary>
    private const int Chunk = 512;

    /// <summary>A running sound: made samples, or a band that plays live.</summary>
    private struct Playing
    {
        public SoundSource Source;
        public short[] Samples;
        public Band? Band;
        public double At;
        public float Volume, Pitch, Pan;
        public bool IsOneShot;
    }

    private static Mixer? _playing;

    private readonly ConcurrentDictionary<string, Lazy<short[]>> _samples = new();
    private readonly HashSet<SoundSource> _awaited = [];
    private readonly Lock _lock = new();
    private readonly Playing[] _voices = new Playing[MostVoices];
    private readonly float[] _clear = new float[Chunk * 2], _sent = new float[Chunk * 2], _music = new float[Chunk * 2], _band = new float[Chunk * 2];
    private readonly Room _room = new();
    private readonly CancellationTokenSource _ended = new();
    private readonly AudioStream _stream;
    private int _count;
    private int _songsStarted;
    private float _stepBack;
    private Filter _left, _right;

    private Mixer()
    {
        _playing = this;
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        _stream = Raylib.LoadAudioStream(SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    public void Restart()
    {
        Raylib.StopAudioStream(_stream);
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
                if (!IsMusic(name) && mixer.Find(name).Value.Length == 0) Log.Warning($"The sound \"{name}\" has no recipe.");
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

    private Lazy<short[]> Find(string name) => _samples.GetOrAdd(name, static n => new Lazy<short[]>(() => Recipes.Make(n) ?? []));

    private static bool IsMusic(string name) => name.StartsWith(AudioNames.backgroundMusic, StringComparison.Ordinal);

    public void Play(SoundSource source)
    {
        if (IsMusic(source.Clip))
        {
            StartBand(source);
            return;
        }
        var samples = Find(source.Clip).Value;
        lock (_lock)
        {
            End(source);
            Begin(new Playing { Source = source, Samples = samples, Volume = source.Volume });
        }
    }

    /// <summary>A band takes a moment to tune its instruments; the game does not wait for it.</summary>
    private void StartBand(SoundSource source)
    {
        var seed = ++_songsStarted;
        lock (_lock)
        {
            End(source);
            _awaited.Add(source);
        }
        Task.Run(() =>
        {
            var band = new Band(source.Clip[^1] - '0', seed);
            lock (_lock)
                if (_awaited.Remove(source)) Begin(new Playing { Source = source, Samples = [], Band = band, Volume = source.Volume });
        });
    }

    public void PlayOneShot(SoundSource source, string clip, float volume)
    {
        var samples = Find(clip).Value;
        lock (_lock) Begin(new Playing { Source = source, Samples = samples, Volume = source.Volume * volume, IsOneShot = true });
    }

    private void Begin(Playing voice)
    {
        if (voice.Samples.Length == 0 && voice.Band is null) return;
        // A full house drops the oldest short sound.
        if (_count == MostVoices)
        {
            var oldest = 0;
            while (oldest < _count && _voices[oldest].Band is not null) oldest++;
            if (oldest == _count) return;
            RemoveAt(oldest);
        }
        voice.Pitch = voice.Source.Pitch;
        voice.Pan = voice.Source.Pan;
        _voices[_count++] = voice;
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
    private static void Fill(void* buffer, uint frames) => _playing?.Mix(new Span<float>(buffer, (int)frames * 2));

    internal void Mix(Span<float> output)
    {
        lock (_lock)
        {
            for (; output.Length > 0; output = output[Math.Min(output.Length, Chunk * 2)..]) MixChunk(output[..Math.Min(output.Length, Chunk * 2)]);
            for (var i = _count - 1; i >= 0; i--)
                if (_voices[i].Band is null && _voices[i].At >= _voices[i].Samples.Length) RemoveAt(i);
        }
    }

    private void MixChunk(Span<float> output)
    {
        var clear = _clear.AsSpan(0, output.Length);
        var sent = _sent.AsSpan(0, output.Length);
        var music = _music.AsSpan(0, output.Length);
        clear.Clear();
        sent.Clear();
        music.Clear();
        for (var i = 0; i < _count; i++)
        {
            ref var voice = ref _voices[i];
            if (voice.Band is not null) AddBand(ref voice, music);
            else Add(ref voice, voice.Source.SkipsLowPass ? clear : sent);
        }
        // The hall answers the blows more than the band.
        for (var i = 0; i < output.Length; i++)
        {
            output[i] = sent[i] + music[i];
            sent[i] += music[i] * 0.35f;
        }
        _room.AddTo(output, sent, 0.72f);
        LowPass(output);

        var loudest = 0f;
        foreach (var sample in clear) loudest = MathF.Max(loudest, MathF.Abs(sample));
        var back = MathF.Min(0.45f, loudest * 2.2f);
        back = back > _stepBack ? back : MathF.Max(back, _stepBack - 0.02f);
        for (var i = 0; i < output.Length; i++)
        {
            var part = i / (float)output.Length;
            output[i] = MathF.Tanh((output[i] * (1f - _stepBack - (back - _stepBack) * part) + clear[i]) * 0.8f);
        }
        _stepBack = back;
    }

    /// <summary>Slides to the volume of the source within the buffer, so that nothing clicks.</summary>
    private void AddBand(ref Playing voice, Span<float> output)
    {
        voice.Band!.Intensity = Sounds.Intensity;
        var from = voice.Volume;
        var to = voice.Volume = voice.Source.Volume;
        var played = _band.AsSpan(0, output.Length);
        played.Clear();
        voice.Band.Play(played);
        for (var i = 0; i < output.Length; i++) output[i] += played[i] * (from + (to - from) * (i / (float)output.Length));
    }

    private static void Add(ref Playing voice, Span<float> output)
    {
        var samples = voice.Samples;
        var volume = voice.IsOneShot ? voice.Volume : voice.Source.Volume;
        var step = (volume - voice.Volume) / (output.Length / 2);
        var (left, right) = (MathF.Min(1f, 1f - voice.Pan), MathF.Min(1f, 1f + voice.Pan));
        for (var i = 0; i < output.Length; i += 2)
        {
            var at = (int)voice.At;
            if (at + 1 >= samples.Length)
            {
                voice.At = samples.Length;
                if (voice.IsOneShot || !voice.Source.Loops) break;
                voice.At = at = 0;
            }
            var value = (samples[at] + (samples[at + 1] - samples[at]) * (float)(voice.At - at)) * (voice.Volume / short.MaxValue);
            output[i] += value * left;
            output[i + 1] += value * right;
            voice.Volume += step;
            voice.At += voice.Pitch;
        }
        voice.Volume = volume;
    }

    private void LowPass(Span<float> output)
    {
        if (Sounds.LowPass >= Sounds.Unfiltered)
        {
            // Still run, so that closing the muffle does not begin with a click.
            for (var i = 0; i < output.Length; i += 2)
            {
                _left.Low(output[i], Sounds.Unfiltered);
                _right.Low(output[i + 1], Sounds.Unfiltered);
            }
            return;
        }
        for (var i = 0; i < output.Length; i += 2)
        {
            output[i] = _left.Low(output[i], Sounds.LowPass);
            output[i + 1] = _right.Low(output[i + 1], Sounds.LowPass);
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
