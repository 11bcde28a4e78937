/*
 * Renders a looping track as mono floats. Make picks a Song, draws a two-bar motif, then lets
 * Drums, Bass, Chords and Melody lay their notes bar by bar into one shared buffer through Add,
 * which wraps past the end. Echo has to follow the last bar because it copies the whole mix, and
 * the closing tanh bounds whatever has piled up. One seeded Random serves Motif first and the
 * drums after it, so an extra draw or another call order changes the track.
 */
namespace Korvane.Desktop.Sound;

/// <summary>
/// Composes the music tracks: drums, bass, chords and a melody over a loop of chords. The first four are for the menu, easy
/// and warm; the last four drive the fight. The end of each runs into its beginning.
/// </summary>
internal static class Music
{
    private sealed record Song(float Tempo, int Key, int[] Chords, bool IsMinor, bool IsFight, int Seed);

    /// <summary>
    /// A step is a quarter of a beat. The 32 entries of Motif and the 16-bit patterns in Bass count
    /// on 16 steps, so Steps cannot change alone.
    /// </summary>
    private const int Bars = 16, Steps = 16;
    private static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11], Minor = [0, 2, 3, 5, 7, 8, 10];

    // Chords are steps of the scale, one a bar.
    private static readonly Song[] Songs =
    [
        new(98, 48, [0, 3, 4, 3], false, false, 11),
        new(104, 50, [0, 5, 3, 4], false, false, 23),
        new(94, 45, [0, 5, 2, 6], true, false, 37),
        new(108, 53, [0, 4, 5, 3], false, false, 41),
        new(136, 45, [0, 0, 5, 6], true, true, 53),
        new(142, 43, [0, 3, 5, 4], true, true, 67),
        new(132, 47, [0, 5, 3, 6], true, true, 71),
        new(148, 40, [0, 6, 5, 4], true, true, 89),
    ];

    /// <summary>
    /// Track numbers past the last song wrap, so 8 gives the first again; a negative one throws. At
    /// tempo 98 a step lasts 0.153 s, and 256 of them make about 39.2 s.
    /// </summary>
    public static float[] Make(int track)
    {
        var song = Songs[track % Songs.Length];
        var random = new Random(song.Seed);
        var step = 60f / song.Tempo / 4f;
        var samples = new float[(int)(Bars * Steps * step * Mixer.SampleRate)];
        var motif = Motif(random);
        for (var bar = 0; bar < Bars; bar++)
        {
            var start = bar * Steps * step;
            var chord = song.Chords[bar % song.Chords.Length];
            var isFull = bar >= 4; // the first four bars leave room for the drums to arrive
            Drums(samples, song, start, step, bar, isFull, random);
            Bass(samples, song, chord, start, step);
            Chords(samples, song, chord, start, step, isFull);
            if (isFull && bar % 8 != 7) Melody(samples, song, motif, chord, bar, start, step);
        }
        Echo(samples, step * 3f, song.IsFight ? 0.16f : 0.26f);
        for (var i = 0; i < samples.Length; i++) samples[i] = MathF.Tanh(samples[i] * 1.1f) * 0.8f;
        return samples;
    }

    private static float Frequency(int midi) => 440f * MathF.Pow(2f, (midi - 69) / 12f);

    /// <summary>
    /// Degrees run on past the scale: with key 48 in major, degree 8 in octave 1 is one turn and
    /// step 1, so 48 + 2 + 12 * 2 = 74. A degree must not be negative, since the remainder indexes
    /// the scale.
    /// </summary>
    private static int Note(Song song, int degree, int octave)
    {
        var scale = song.IsMinor ? Minor : Major;
        var turns = Math.DivRem(degree, 7, out var at);
        return song.Key + scale[at] + 12 * (turns + octave);
    }

    private static void Drums(float[] into, Song song, float start, float step, int bar, bool isFull, Random random)
    {
        for (var s = 0; s < Steps; s++)
        {
            var swing = song.IsFight || s % 2 == 0 ? 0f : step * 0.16f;
            var at = start + s * step + swing;
            var kick = song.IsFight ? s % 4 == 0 || s == 14 : s is 0 or 7 or 10;
            if (kick) Add(into, at, new(Wave.Sine, 150, 42, 0.16f) { Gain = 0.75f, Fall = 2.2f });
            if (s is 4 or 12 || bar % 4 == 3 && s > 12 && isFull)
            {
                Add(into, at, new(Wave.Noise, 1, 1, 0.13f) { Gain = 0.32f, HighPass = 900, Cut = (9000, 4000) });
                Add(into, at, new(Wave.Triangle, 240, 160, 0.08f) { Gain = 0.3f });
            }
            if (isFull && (song.IsFight || s % 2 == 0))
                Add(into, at, new(Wave.Noise, 1, 1, s % 4 == 2 ? 0.08f : 0.03f) { Gain = 0.05f + 0.05f * (float)random.NextDouble(), HighPass = 7000 });
        }
    }

    private static void Bass(float[] into, Song song, int chord, float start, float step)
    {
        // Bit s, counted from the right, switches step s on: the calm pattern sounds at 0, 3, 6, 8
        // and 11.
        var rhythm = song.IsFight ? 0b0101_0111_0101_1101 : 0b0000_1001_0100_1001;
        for (var s = 0; s < Steps; s++)
        {
            if ((rhythm >> s & 1) == 0) continue;
            var note = Note(song, chord, 0) - 12 + (s is 6 or 14 ? 12 : 0);
            // Keeps the bass above about 58 Hz: key 40 on chord 0 gives 28 and is lifted to 40.
            // One lift is enough for the keys in Songs.
            if (note < 34) note += 12;
            var f = Frequency(note);
            Add(into, start + s * step, new(Wave.Saw, f, f, step * (song.IsFight ? 1.4f : 2.6f))
                { Gain = 0.34f, Fall = 1.2f, Cut = song.IsFight ? (1500, 350) : (700, 220), Attack = 0.006f });
        }
    }

    private static void Chords(float[] into, Song song, int chord, float start, float step, bool isFull)
    {
        for (var s = 0; s < Steps; s++)
        {
            var isHit = song.IsFight ? isFull && s % 4 == 2 : s is 2 or 5 or 10 or 13;
            if (!isHit) continue;
            for (var tone = 0; tone < 3; tone++)
            {
                var f = Frequency(Note(song, chord + tone * 2, 1));
                Add(into, start + s * step, new(song.IsFight ? Wave.Square : Wave.Triangle, f, f, step * (song.IsFight ? 1.2f : 2.4f))
                    { Gain = song.IsFight ? 0.07f : 0.13f, Fall = 1.6f, Cut = (2600, 900), Attack = 0.008f });
            }
        }
    }

    /// <summary>A short tune of steps above the chord; 99 rests.</summary>
    private static int[] Motif(Random random)
    {
        var motif = new int[32];
        var at = 4;
        for (var s = 0; s < motif.Length; s++)
        {
            var sounds = s % 16 == 0 || random.NextDouble() < (s % 4 == 0 ? 0.75 : s % 2 == 0 ? 0.5 : 0.12);
            // The walk moves during rests too, and rounding on the beat leaves it alone: a 5
            // sounds as 4, but the next move starts from 5.
            at = Math.Clamp(at + random.Next(-2, 3), 0, 9);
            // On the beat the tune rests on the chord's own notes.
            motif[s] = !sounds ? 99 : s % 4 == 0 ? at / 2 * 2 : at;
        }
        return motif;
    }

    private static void Melody(float[] into, Song song, int[] motif, int chord, int bar, float start, float step)
    {
        for (var s = 0; s < Steps; s++)
        {
            var degree = motif[bar % 2 * Steps + s];
            if (degree == 99) continue;
            // Motif degrees count from the chord, so the tune moves with it; over chords 5 and 6
            // it drops an octave instead of climbing further.
            var f = Frequency(Note(song, chord + degree, 2) - (chord > 4 ? 12 : 0));
            Add(into, start + s * step, new(song.IsFight ? Wave.Saw : Wave.Triangle, f, f, step * (song.IsFight ? 1.8f : 3f))
                { Gain = song.IsFight ? 0.13f : 0.2f, Fall = 1.4f, Cut = (3800, 1400), Attack = 0.006f, VibratoRate = 5f, VibratoDepth = 0.004f });
        }
    }

    private static void Add(float[] into, float at, Layer layer)
    {
        // Late notes ring on at the beginning, so that the loop has no seam.
        var length = (int)((layer.Length + 0.01f) * Mixer.SampleRate);
        // At tempo 136 the drum on the very last step lasts 0.13 s with 0.11 s left, so its tail
        // lands at the start. The position also seeds the noise: hits differ, yet each render
        // repeats them.
        var first = (int)(at * Mixer.SampleRate);
        var note = new float[length];
        layer.AddTo(note, 1f, first);
        for (var i = 0; i < length; i++) into[(first + i) % into.Length] += note[i];
    }

    private static void Echo(float[] samples, float seconds, float amount)
    {
        var delay = (int)(seconds * Mixer.SampleRate);
        // Both taps, 3 and 6 steps late, read this untouched copy, so echoes do not feed on
        // themselves. Adding the length before the remainder keeps the index from going negative,
        // and the last notes echo into the opening.
        var dry = (float[])samples.Clone();
        for (var i = 0; i < samples.Length; i++)
            samples[i] += dry[(i - delay + samples.Length) % samples.Length] * amount
                + dry[(i - 2 * delay + 2 * samples.Length) % samples.Length] * amount * amount;
    }
}
