/*
 * Synthesises the sounds that Band plays and keeps them as 16-bit recordings shared by the whole
 * process. Get picks the recording nearest to a note and the speed that corrects its pitch; Record
 * finds it or has Pack make it, and Pack runs Make over a float buffer before converting it. A
 * recording is computed on the thread that first asks for it, which is why Band asks for its notes
 * before it plays. Make shapes a voice from sines, saws and filtered noise, with Fade and Start as
 * its envelopes.
 */
using System.Collections.Concurrent;

namespace Korvane.Desktop.Sound;

/// <summary>
/// The order carries meaning: drums come first and end with Crash, which IsDrum and Band's loop
/// from Kick to Crash rely on. The number also seeds the noise in Make, so moving a voice changes
/// its hiss.
/// </summary>
internal enum Voice
{
    Kick, Snare, Clap, Hat, OpenHat, Shaker, Tom, Crash,
    RoundBass, GritBass, Keys, Marimba, Flute, Brass, Strings, Pluck, Pad,
}

/// <summary>
/// The band's instruments. Each plays one note in four from a recording made when the song begins; the notes between are
/// that recording, played faster or slower.
/// </summary>
internal static class Instruments
{
    private const int Spacing = 4;
    /// <summary>
    /// Two threads may both build a Lazy for a new key, but only the stored one is ever asked for
    /// its value, so a recording is computed once.
    /// </summary>
    private static readonly ConcurrentDictionary<(Voice, int), Lazy<short[]>> Recordings = new();

    public static bool IsDrum(Voice voice) => voice <= Voice.Crash;

    /// <summary>The recording next to a note, and how fast it must run to sound it.</summary>
    public static (short[] Samples, float Step) Get(Voice voice, int note)
    {
        // A drum has a single recording, and its note is a shift in semitones from it: 12 plays at
        // double speed, -3 at about 0.84.
        if (IsDrum(voice)) return (Record(voice, 0), MathF.Pow(2f, note / 12f));
        // Rounds to the nearest multiple of four, halves upward: 61 uses 60 and runs at 1.06, 62
        // uses 64 and runs at 0.89. The shift thus stays within -2 and +1 semitones.
        var recorded = (note + Spacing / 2) / Spacing * Spacing;
        return (Record(voice, recorded), MathF.Pow(2f, (note - recorded) / 12f));
    }

    /// <summary>
    /// Callers receive the stored array itself, so they must only read it.
    /// </summary>
    private static short[] Record(Voice voice, int note) =>
        Recordings.GetOrAdd((voice, note), static key => new Lazy<short[]>(() => Pack(key.Item1, key.Item2))).Value;

    private static short[] Pack(Voice voice, int note)
    {
        var samples = new float[(int)(Length(voice) * Mixer.SampleRate)];
        // Note 69 is 440 Hz, and twelve notes double or halve it. Drums arrive with note 0, but
        // their formulas do not use the frequency.
        Make(voice, 440f * MathF.Pow(2f, (note - 69) / 12f), samples);
        var packed = new short[samples.Length];
        // The last 800 samples sink to nothing, because a voice that still sounds where its
        // recording stops would click.
        var fade = Math.Min(samples.Length, 800);
        // Clamping comes before the cast, since a voice may exceed 1 and would not fit into a
        // short.
        for (var i = 0; i < samples.Length; i++)
            packed[i] = (short)(Math.Clamp(samples[i] * Math.Min(1f, (samples.Length - i) / (float)fade), -1f, 1f) * short.MaxValue);
        return packed;
    }

    /// <summary>
    /// Seconds of recording, which also limit how long a note can last, since Band drops it at the
    /// end of its samples however long it is held.
    /// </summary>
    private static float Length(Voice voice) => voice switch
    {
        Voice.Hat or Voice.Shaker => 0.12f,
        Voice.Kick or Voice.Snare or Voice.Clap or Voice.OpenHat => 0.45f,
        Voice.Tom or Voice.Marimba or Voice.Pluck or Voice.Strings => 0.8f,
        Voice.Crash or Voice.Brass or Voice.GritBass => 1.6f,
        Voice.Pad => 3.6f,
        _ => 2f,
    };

    /// <summary>
    /// Fills the buffer strictly from front to back: the filters and saw phases carry over from one
    /// sample to the next.
    /// </summary>
    private static void Make(Voice voice, float f, float[] into)
    {
        const float second = Mixer.SampleRate;
        // A fixed seed gives the same recording for a voice and pitch every time.
        var noise = new Random((int)voice * 97 + (int)f);
        var low = new Filter();
        var under = new Filter();
        Span<float> phases = stackalloc float[4];
        for (var i = 0; i < into.Length; i++)
        {
            var t = i / second;
            var hiss = (float)noise.NextDouble() * 2f - 1f;
            // A drum's sine takes its phase in turns, and the term that dies away makes the pitch
            // fall: the kick starts near 46 + 6.2 * 32 = 244 Hz and settles at 46. Subtracting a
            // lower low-pass from a higher one leaves a band of noise. The clap restarts its decay
            // every 0.01 s, three times, before its tail. Saws slightly out of tune beat against
            // each other and sound wider. The last arm is the pad, which has no decay of its own.
            into[i] = voice switch
            {
                Voice.Kick => 0.95f * MathF.Sin(MathF.Tau * (46f * t + 6.2f * (1f - MathF.Exp(-t * 32f)))) * Fade(t, 8f)
                    + 0.22f * low.Low(hiss, 2600f) * Fade(t, 160f),
                Voice.Snare => 1.15f * (low.Low(hiss, 6200f) - under.Low(hiss, 900f)) * Fade(t, 15f)
                    + 0.5f * MathF.Sin(MathF.Tau * (185f * t + 1.1f * (1f - MathF.Exp(-t * 60f)))) * Fade(t, 22f),
                Voice.Clap => 1.1f * (low.Low(hiss, 3600f) - under.Low(hiss, 1000f)) * (t < 0.03f ? Fade(t % 0.01f, 160f) : Fade(t - 0.03f, 17f)),
                Voice.Hat => 1.5f * (low.Low(hiss, 8200f) - under.Low(hiss, 5200f)) * Fade(t, 55f),
                Voice.OpenHat => 1.1f * (low.Low(hiss, 8000f) - under.Low(hiss, 4800f)) * Fade(t, 11f),
                Voice.Shaker => 1.6f * (low.Low(hiss, 7000f) - under.Low(hiss, 3800f)) * MathF.Min(1f, t * 45f) * Fade(t, 42f),
                Voice.Tom => 0.9f * MathF.Sin(MathF.Tau * (92f * t + 2.4f * (1f - MathF.Exp(-t * 18f)))) * Fade(t, 6.5f)
                    + 0.12f * low.Low(hiss, 1500f) * Fade(t, 40f),
                Voice.Crash => 0.8f * (low.Low(hiss, 7600f) - under.Low(hiss, 2600f)) * Fade(t, 3.2f),
                Voice.RoundBass => 0.75f * MathF.Sin(MathF.Tau * f * t + 0.5f * MathF.Sin(MathF.Tau * f * t) * Fade(t, 5f)) * Start(t, 0.006f) * Fade(t, 1.5f),
                Voice.GritBass => MathF.Tanh(2.1f * low.Low(0.5f * Saw(ref phases[0], f) + 0.5f * Saw(ref phases[1], f * 1.004f), 300f + 2600f * Fade(t, 11f))
                    + 0.5f * MathF.Sin(MathF.Tau * f * t)) * 0.62f * Start(t, 0.004f) * Fade(t, 1.3f),
                Voice.Keys => 0.62f * MathF.Sin(MathF.Tau * f * t + 1.5f * Fade(t, 3.2f) * MathF.Sin(MathF.Tau * f * t)) * Start(t, 0.003f) * Fade(t, 1.9f)
                    + 0.11f * MathF.Sin(MathF.Tau * 7f * MathF.Min(f, 900f) * t) * Fade(t, 16f),
                Voice.Marimba => Start(t, 0.002f) * (0.72f * MathF.Sin(MathF.Tau * f * t) * Fade(t, 5f)
                    + 0.2f * MathF.Sin(MathF.Tau * 3.98f * f * t) * Fade(t, 17f) + 0.1f * low.Low(hiss, 2000f) * Fade(t, 120f)),
                Voice.Flute => Flute(f, t, low.Low(hiss, 2400f)),
                Voice.Brass => 0.9f * low.Low((Saw(ref phases[0], f) + Saw(ref phases[1], f * 1.005f) + Saw(ref phases[2], f * 0.995f)) / 3f,
                    1100f + 5200f * MathF.Min(1f, t * 24f) * (0.45f + 0.55f * Fade(t, 4f))) * Start(t, 0.014f) * Fade(t, 0.7f),
                Voice.Strings => 0.95f * low.Low((Saw(ref phases[0], f) + Saw(ref phases[1], f * 1.007f) + Saw(ref phases[2], f * 0.994f)) / 3f,
                    1500f + 4200f * Fade(t, 7f)) * Start(t, 0.008f) * Fade(t, 4.2f),
                Voice.Pluck => 0.55f * low.Low(Saw(ref phases[0], f) - Saw(ref phases[1], f * 1.002f) * 0.5f,
                    1200f + 5600f * Fade(t, 10f)) * Start(t, 0.003f) * Fade(t, 5.5f),
                _ => 0.8f * low.Low(
                    (Saw(ref phases[0], f) + Saw(ref phases[1], f * 1.006f) + Saw(ref phases[2], f * 0.993f) + Saw(ref phases[3], f * 0.5f)) / 4f,
                    650f + 350f * MathF.Sin(t * 1.7f)) * Start(t, 0.5f),
            };
        }
    }

    private static float Flute(float f, float t, float breath)
    {
        var bend = 0.013f * MathF.Min(1f, t * 2.5f) * MathF.Sin(t * 32f); // the vibrato comes with the length of the note
        // Dividing by 32 cancels the vibrato's own speed, so the pitch swings by the same share of
        // f, about 0.13 percent, in low and high notes.
        var p = MathF.Tau * f * t + bend * f / 32f * MathF.Tau * 0.1f;
        return (0.6f * MathF.Sin(p) + 0.13f * MathF.Sin(2f * p) + 0.07f * MathF.Sin(3f * p) + 0.05f * breath) * Start(t, 0.045f) * Fade(t, 0.5f);
    }

    /// <summary>
    /// Falls to 37 percent after 1 / speed seconds.
    /// </summary>
    private static float Fade(float t, float speed) => MathF.Exp(-t * speed);
    /// <summary>
    /// Rises in a straight line from 0 to 1; seconds must be above 0, or the first sample is not a
    /// number.
    /// </summary>
    private static float Start(float t, float seconds) => MathF.Min(1f, t / seconds);

    /// <summary>A saw whose edge is rounded over two samples: a sharp one whistles in high notes.</summary>
    internal static float Saw(ref float phase, float frequency)
    {
        // The phase counts turns from 0 to 1 and belongs to the caller, one for each saw. A single
        // subtraction wraps it only while the frequency is below the sample rate.
        var step = frequency / Mixer.SampleRate;
        phase += step;
        if (phase >= 1f) phase -= 1f;
        return 2f * phase - 1f - Edge(phase, step);
    }

    /// <summary>
    /// The correction that Saw subtracts within one step of the jump. It nears 1 just before the
    /// jump and is -1 just after, so both sides meet at 0 instead of leaping from 1 to -1; a whole
    /// step away it is 0.
    /// </summary>
    internal static float Edge(float phase, float step)
    {
        if (phase < step)
        {
            var x = phase / step;
            return x + x - x * x - 1f;
        }
        if (phase > 1f - step)
        {
            var x = (phase - 1f) / step;
            return x * x + x + x + 1f;
        }
        return 0f;
    }
}

/// <summary>Takes away what lies above a frequency, twice over.</summary>
internal struct Filter
{
    /// <summary>
    /// The state of the two stages. As this is a struct, a copy would run on separately, so keep
    /// one variable per signal.
    /// </summary>
    private float _first, _second;

    public float Low(float value, float cut)
    {
        // For a cut above 0 this share lies between 0 and 1, so the output moves towards the input
        // without overshooting. It is worked out on every call, which lets a voice sweep its cut.
        var k = 1f - MathF.Exp(-MathF.Tau * cut / Mixer.SampleRate);
        _first += k * (value - _first);
        return _second += k * (_first - _second);
    }
}
