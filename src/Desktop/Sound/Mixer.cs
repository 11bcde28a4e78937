using System.Collections.Concurrent;
using Korvane.Game.Effects;

namespace Korvane.Desktop.Sound;

/// <summary>
/// Mixes the running sounds into whatever buffer it is given: <see cref="Speakers"/> play it.
/// One low-pass lies over everything but the voices that skip it, and the rest steps back a little while those are heard.
/// </summary>
internal class Mixer : ISoundOutput
{
    public const int SampleRate = 44100;
    private const int MostVoices = 48, MostEnding = 16;

    /// <summary>What ends before its time falls from full volume to nothing in so many frames, 6 ms: cut at once it would crack.</summary>
    private const float EndingFrames = 256f;

    /// <summary>From this energy on, over about a second, the blows step back together.</summary>
    private const float CrowdSeconds = 1f, CalmEnergy = 0.02f, CrowdCalm = 0.3f;

    /// <summary>Beyond this the soft end of the mix takes more than a decibel.</summary>
    private const float BentFrom = 0.61f;

    /// <summary>Keeps the wave below -1 dB also between the samples, where cheap converters crackle.</summary>
    private const float Ceiling = 0.89f;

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
        public bool IsOneShot, IsEnding;
    }

    private readonly ConcurrentDictionary<string, Lazy<short[]>> _samples = new();
    private readonly HashSet<SoundSource> _awaited = [];
    private readonly Lock _lock = new();
    private readonly Playing[] _voices = new Playing[MostVoices + MostEnding];
    private readonly float[] _clear = new float[Chunk * 2], _sent = new float[Chunk * 2], _music = new float[Chunk * 2], _band = new float[Chunk * 2];
    private readonly Room _room = new();
    private int _count;
    private int _songsStarted;
    private float _stepBack, _crowd, _crowdPart = 1f;
    private Filter _left, _right;

    /// <summary>For measurements: samples that the soft end of the mix lowered by more than a decibel.</summary>
    public int Bent { get; private set; }

    /// <summary>For measurements: sounds cut short by their own next start, and by too many others.</summary>
    public int BegunAnew { get; private set; }
    public int CrowdedOut { get; private set; }

    /// <summary>A band is still tuning its instruments.</summary>
    public bool IsTuning
    {
        get
        {
            lock (_lock) return _awaited.Count > 0;
        }
    }

    /// <summary>Makes the sounds before they are asked for. One that is needed sooner is made at once.</summary>
    public void Prepare(IEnumerable<string> names, CancellationToken ended)
    {
        foreach (var name in names)
        {
            if (ended.IsCancellationRequested) return;
            if (!IsMusic(name) && Find(name).Value.Length == 0) Log.Warning($"The sound \"{name}\" has no recipe.");
        }
    }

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
        MakeRoom();
        voice.Pitch = voice.Source.Pitch;
        voice.Pan = voice.Source.Pan;
        _voices[_count++] = voice;
    }

    /// <summary>A full house drops the oldest short sound.</summary>
    private void MakeRoom()
    {
        var (sounding, oldest) = (0, -1);
        for (var i = _count - 1; i >= 0; i--)
        {
            if (_voices[i].IsEnding) continue;
            sounding++;
            if (_voices[i].Band is null) oldest = i;
        }
        if (sounding >= MostVoices && oldest >= 0)
        {
            _voices[oldest].IsEnding = true;
            CrowdedOut++;
        }
        if (_count == _voices.Length) RemoveAt(Array.FindIndex(_voices, static v => v.IsEnding));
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
        {
            ref var voice = ref _voices[i];
            if (!IsOf(source, in voice)) continue;
            voice.IsEnding = true;
            if (voice.Band is not null) continue;
            BegunAnew++;
            if (voice.At == 0.0) RemoveAt(i); // two blows in one frame are heard as one
        }
    }

    private static bool IsOf(SoundSource source, in Playing voice) => voice.Source == source && !voice.IsOneShot && !voice.IsEnding;

    public void Stop(SoundSource source)
    {
        lock (_lock) End(source);
    }

    public bool IsPlaying(SoundSource source)
    {
        lock (_lock)
        {
            for (var i = 0; i < _count; i++)
                if (IsOf(source, in _voices[i])) return true;
            return _awaited.Contains(source);
        }
    }

    public void Mix(Span<float> output)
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
        CalmCrowd(sent);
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
        var back = MathF.Min(0.25f, loudest);
        back = back > _stepBack ? back : MathF.Max(back, _stepBack - 0.02f);
        for (var i = 0; i < output.Length; i++)
        {
            var part = i / (float)output.Length;
            var sample = (output[i] * (1f - _stepBack - (back - _stepBack) * part) + clear[i]) * 0.85f;
            if (MathF.Abs(sample) > BentFrom) Bent++;
            output[i] = Ceiling * MathF.Tanh(sample);
        }
        _stepBack = back;
    }

    /// <summary>Three times the blows at triple speed are not three times as loud: they step back together, slowly.</summary>
    private void CalmCrowd(Span<float> blows)
    {
        var energy = 0f;
        foreach (var sample in blows) energy += sample * sample;
        var frames = blows.Length / 2;
        _crowd += (energy / blows.Length - _crowd) * frames / (CrowdSeconds * SampleRate);
        var part = MathF.Pow(MathF.Min(1f, CalmEnergy / (_crowd + 1e-9f)), CrowdCalm);
        var step = (part - _crowdPart) / blows.Length;
        for (var i = 0; i < blows.Length; i++) blows[i] *= _crowdPart + step * i;
        _crowdPart = part;
    }

    /// <summary>Slides to the volume of the source within the buffer, so that nothing clicks.</summary>
    private void AddBand(ref Playing voice, Span<float> output)
    {
        voice.Band!.Intensity = Sounds.Intensity;
        var from = voice.Volume;
        var to = voice.Volume = voice.IsEnding ? 0f : voice.Source.Volume;
        var played = _band.AsSpan(0, output.Length);
        played.Clear();
        voice.Band.Play(played);
        for (var i = 0; i < output.Length; i++) output[i] += played[i] * (from + (to - from) * (i / (float)output.Length));
        if (voice.IsEnding) voice.Band = null;
    }

    private static void Add(ref Playing voice, Span<float> output)
    {
        var samples = voice.Samples;
        var volume = voice.IsEnding ? 0f : voice.IsOneShot ? voice.Volume : voice.Source.Volume;
        var step = voice.IsEnding ? -1f / EndingFrames : (volume - voice.Volume) / (output.Length / 2);
        var (left, right) = (MathF.Min(1f, 1f - voice.Pan), MathF.Min(1f, 1f + voice.Pan));
        for (var i = 0; i < output.Length; i += 2)
        {
            var at = (int)voice.At;
            if (at + 1 >= samples.Length || voice.Volume < 0f)
            {
                voice.At = samples.Length;
                if (voice.IsOneShot || voice.IsEnding || !voice.Source.Loops) break;
                voice.At = at = 0;
            }
            var value = (samples[at] + (samples[at + 1] - samples[at]) * (float)(voice.At - at)) * (voice.Volume / short.MaxValue);
            output[i] += value * left;
            output[i + 1] += value * right;
            voice.Volume += step;
            voice.At += voice.Pitch;
        }
        if (!voice.IsEnding) voice.Volume = volume;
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
}
