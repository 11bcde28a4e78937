namespace Korvane.Desktop.Sound;

internal enum Wave { Sine, Triangle, Square, Saw, Noise }

/// <summary>
/// One voice of a made sound: a wave whose pitch and filter slide from a first to a last value while it dies away.
/// </summary>
internal sealed record Layer(Wave Wave, float From, float To, float Length)
{
    public float Gain { get; init; } = 0.5f;

    /// <summary>Seconds before it begins and until it is loudest.</summary>
    public float Delay { get; init; }
    public float Attack { get; init; } = 0.002f;

    /// <summary>How fast it dies: 1 evenly, 4 like a drum.</summary>
    public float Fall { get; init; } = 3f;

    /// <summary>Low-pass cut-off in hertz, first and last.</summary>
    public (float From, float To) Cut { get; init; } = (18000f, 18000f);

    /// <summary>Takes away what lies below.</summary>
    public float HighPass { get; init; }
    public float VibratoRate { get; init; }
    public float VibratoDepth { get; init; }

    public void AddTo(float[] samples, float pitch, int seed)
    {
        const float rate = Mixer.SampleRate;
        var first = (int)(Delay * rate);
        var count = Math.Min((int)(Length * rate), samples.Length - first);
        var noise = new Random(seed);
        var (phase, pitched, slide) = (0.0, (double)From * pitch, Math.Pow(To / From, 1.0 / count));
        var rumble = 1f - MathF.Exp(-MathF.Tau * HighPass / rate);
        var low = new Filter();
        var under = 0f;
        for (var i = 0; i < count; i++)
        {
            var t = i / (float)count;
            var frequency = (float)pitched;
            pitched *= slide;
            if (VibratoDepth > 0f) frequency *= 1f + VibratoDepth * MathF.Sin(i / rate * VibratoRate * MathF.Tau);
            phase += frequency / rate;
            phase -= Math.Floor(phase);
            var p = (float)phase;
            var edge = MathF.Abs(frequency) / rate;
            var value = Wave switch
            {
                Wave.Sine => MathF.Sin(p * MathF.Tau),
                Wave.Triangle => 4f * MathF.Abs(p - 0.5f) - 1f,
                Wave.Square => 0.7f * ((p < 0.5f ? 1f : -1f) + Instruments.Edge(p, edge) - Instruments.Edge((p + 0.5f) % 1f, edge)),
                Wave.Saw => 2f * p - 1f - Instruments.Edge(p, edge),
                _ => (float)noise.NextDouble() * 2f - 1f,
            };
            // What lies above the hearing of a loudspeaker on a desk only hurts.
            value = low.Low(value, MathF.Min(Cut.From + (Cut.To - Cut.From) * t, 6500f));
            if (HighPass > 0f)
            {
                under += rumble * (value - under);
                value -= under;
            }
            var seconds = i / rate;
            var loudness = (seconds < Attack ? seconds / Attack : 1f) * MathF.Pow(1f - t, Fall);
            samples[first + i] += value * loudness * Gain;
        }
    }

    public static short[] Render(IReadOnlyList<Layer> layers, float pitch, int seed)
    {
        var length = 0f;
        foreach (var layer in layers) length = MathF.Max(length, layer.Delay + layer.Length);
        var samples = new float[(int)(length * Mixer.SampleRate) + 1];
        for (var i = 0; i < layers.Count; i++) layers[i].AddTo(samples, pitch, seed * 31 + i);
        // Soft clipping gives hits their body and keeps every sound below full scale.
        var finished = new short[samples.Length];
        for (var i = 0; i < samples.Length; i++) finished[i] = (short)(MathF.Tanh(samples[i] * 1.3f) * 0.9f * short.MaxValue);
        return finished;
    }
}
