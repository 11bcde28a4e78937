/*
 * Renders each song at each of its intensities, and each sound that has a recipe, into float
 * samples, writes them as 16-bit wave files and prints one line of figures for most of them.
 * Measure takes peak, loudness and width in one pass and asks High for the treble, which in turn
 * relies on Transform for the spectrum. Repeats works on the rendered samples, while OnChord reads
 * the written notes of the song and needs no sound. Stereo samples lie interleaved, left first.
 */
using System.Globalization;
using System.Numerics;
using Korvane.Desktop.Sound;

namespace Korvane.Bench;

/// <summary>
/// For ears and for those who have none at hand: writes songs and sounds to files, and prints loudness, width, what lies above
/// 9 kHz, and how much of a song comes again exactly. <c>listen FOLDER [seconds]</c>
/// </summary>
internal static class Listen
{
    /// <summary>
    /// The index is the intensity: 0 for songs that are not for fights, 1 to 3 for those that are.
    /// </summary>
    private static readonly string[] Parts = ["menu", "fight", "last-stage", "boss"];

    public static void Run(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var folder = Directory.CreateDirectory(args.FirstOrDefault() ?? "sounds").FullName;
        var seconds = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 100;
        Console.WriteLine("song             peak   loudness  width  above 9 kHz  comes again  tune on its chord");
        for (var song = 0; song < Songs.All.Length; song++)
            foreach (var intensity in Songs.All[song].IsFight ? (int[])[1, 2, 3] : [0])
            {
                var band = new Band(song, 1) { Intensity = intensity };
                var samples = new float[seconds * Mixer.SampleRate * 2];
                for (var i = 0; i < samples.Length; i += 2048) band.Play(samples.AsSpan(i, Math.Min(2048, samples.Length - i)));
                var name = $"{song}-{Parts[intensity]}";
                WriteWave(Path.Combine(folder, name + ".wav"), samples, 2);
                Console.WriteLine($"{name,-14} {Measure(samples, 2)}  {Repeats(samples),9:0} %  {OnChord(Songs.All[song]),9:0} %");
            }
        foreach (var sound in SoundTable.Create())
        {
            if (Recipes.Make(sound.name) is not { } made) continue;
            var samples = Array.ConvertAll(made, static s => s / (float)short.MaxValue);
            WriteWave(Path.Combine(folder, sound.name + ".wav"), samples, 1);
            // Numbered variants are all written, but only a name ending in 1 gets a line: "punch2"
            // would become a file and print nothing.
            if (!char.IsAsciiDigit(sound.name[^1]) || sound.name[^1] == '1')
                Console.WriteLine($"{sound.name,-14} {Measure(samples, 1)}  {samples.Length / (float)Mixer.SampleRate,6:0.00} s");
        }
    }

    private static string Measure(float[] samples, int channels)
    {
        var (peak, sum, side) = (0f, 0.0, 0.0);
        // Basses belong into the middle, so the width counts only what lies above them.
        var (lowLeft, lowRight, above) = (0f, 0f, 1e-9);
        for (var i = 0; i < samples.Length; i += channels)
        {
            // With one channel both indices are the same, so left equals right and the width comes
            // out as 0.
            var (left, right) = (samples[i], samples[i + channels - 1]);
            lowLeft += 0.05f * (left - lowLeft);
            lowRight += 0.05f * (right - lowRight);
            var (highLeft, highRight) = (left - lowLeft, right - lowRight);
            above += highLeft * highLeft + highRight * highRight;
            peak = MathF.Max(peak, MathF.Max(MathF.Abs(left), MathF.Abs(right)));
            sum += left * left + right * right;
            // Against the energy in above, equal sides give 0 %, sound on one side only gives 50
            // %, and opposite sides give 100 %.
            side += (highLeft - highRight) * (highLeft - highRight) * 0.5;
        }
        // The sum holds two squares per frame even for mono, hence the division by 2 after
        // counting frames. A constant full-scale signal gives 1, or 0 dB; nothing here is weighted
        // for the ear.
        var mean = Math.Sqrt(sum / samples.Length * channels / 2);
        return $"{peak,5:0.00}  {20 * Math.Log10(mean + 1e-9),5:0.0} dB  {side / above * 100,4:0} %  {High(samples, channels) * 100,8:0.0} %";
    }

    /// <summary>The share of the energy above 9 kHz.</summary>
    private static double High(float[] samples, int channels)
    {
        const int size = 2048;
        var (high, all) = (0.0, 1e-12);
        var block = new Complex[size];
        // Blocks never overlap, and long input is sampled at about a hundred places instead of
        // read whole. The test for 0 lets a sound shorter than one block through once, padded with
        // zeros.
        for (var start = 0; start + size * channels <= samples.Length || start == 0;
            start += Math.Max(size * channels, samples.Length / 100 / channels * channels))
        {
            for (var i = 0; i < size; i++)
            {
                var at = start + i * channels;
                // Only the first channel is read. The window fades both ends of the block, as a
                // hard cut would smear low notes into the bins above 9 kHz.
                block[i] = at < samples.Length ? samples[at] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / size)) : 0;
            }
            Transform(block);
            for (var i = 1; i < size / 2; i++)
            {
                var energy = block[i].Magnitude * block[i].Magnitude;
                all += energy;
                if (i * (double)Mixer.SampleRate / size > 9000) high += energy;
            }
        }
        return high / all;
    }

    /// <summary>
    /// Fourier transform in place: it splits the values into even and odd places, transforms both
    /// halves and joins them. The length must be a power of two, because halving an odd length
    /// would drop a value. Two values a and b become a + b and a - b.
    /// </summary>
    private static void Transform(Span<Complex> values)
    {
        if (values.Length == 1) return;
        var half = values.Length / 2;
        var (even, odd) = (new Complex[half], new Complex[half]);
        for (var i = 0; i < half; i++) (even[i], odd[i]) = (values[2 * i], values[2 * i + 1]);
        Transform(even);
        Transform(odd);
        for (var i = 0; i < half; i++)
        {
            var turned = Complex.FromPolarCoordinates(1, -Math.Tau * i / values.Length) * odd[i];
            (values[i], values[i + half]) = (even[i] + turned, even[i] - turned);
        }
    }

    /// <summary>The share of quarter seconds that were heard before, sample by sample.</summary>
    private static double Repeats(float[] samples)
    {
        const int size = Mixer.SampleRate / 4 * 2;
        var known = new HashSet<int>();
        var (again, count) = (0, 0);
        for (var i = 0; i + size <= samples.Length; i += size, count++)
        {
            var hash = new HashCode();
            // Takes one value in 16, all from the left side, cut to steps of 1/200 so that tiny
            // differences do not count. Blocks are compared on a fixed grid, so a repeat shifted
            // by part of a quarter second is not found.
            for (var j = i; j < i + size; j += 16) hash.Add((int)(samples[j] * 200f));
            if (!known.Add(hash.ToHashCode())) again++;
        }
        return again * 100.0 / Math.Max(1, count);
    }

    /// <summary>How often the tune rests on a note of its chord at the beats that carry the bar.</summary>
    private static double OnChord(Song song)
    {
        var (fits, count) = (0, 0);
        foreach (var theme in (Theme[])[song.First, song.Second])
            for (var bar = 0; bar < 8; bar++)
                foreach (var place in (int[])[0, 4])
                {
                    // Each bar takes nine characters of the tune, of which the places 0 and 4 are
                    // looked at. Other signs than letters and digits are left out of the count.
                    var sign = theme.Tune[bar * 9 + place];
                    if (!char.IsAsciiLetterOrDigit(sign)) continue;
                    var degree = char.IsAsciiDigit(sign) ? sign - '0' : sign - 'a' + 10;
                    count++;
                    // Counts scale steps above the chord's root, octaves removed; 0, 2 and 4 are
                    // root, third and fifth. Tune 'b' is 11, and over chord '4' that gives (11 - 4
                    // + 14) % 7 = 0, a fit. The 14 keeps the remainder from going negative.
                    if ((degree - (theme.Chords[bar] - '0') + 14) % 7 is 0 or 2 or 4) fits++;
                }
        return fits * 100.0 / count;
    }

    public static void WriteWave(string path, float[] samples, short channels)
    {
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        // The size leaves out the first 8 bytes: 36 more of header, then two bytes per sample.
        file.Write(36 + samples.Length * 2);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write(channels);
        file.Write(Mixer.SampleRate);
        file.Write(Mixer.SampleRate * channels * 2);
        file.Write((short)(channels * 2));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(samples.Length * 2);
        // Clamped first, since a value beyond full scale would not fit into a short.
        foreach (var sample in samples) file.Write((short)(Math.Clamp(sample, -1f, 1f) * short.MaxValue));
    }
}
