/*
 * Turns the name of a sound effect into 16-bit samples, with no recordings involved. Make cuts the
 * trailing digits off the name, looks the rest up in ByFamily, derives a pitch and a noise seed
 * from the number and leaves the mixing to Layer.Render. The helpers below it, such as Zap and
 * Arpeggio, run only while the table is being built and return groups of layers for the recipes to
 * combine. After that the table is only read, and the same name gives the same samples again;
 * Mixer.Find keeps them, so a name need not be rendered for each play.
 */
using static Korvane.Desktop.Sound.Wave;

namespace Korvane.Desktop.Sound;

/// <summary>What each named sound is made of. Variants of a family share a recipe and differ in pitch and grain.</summary>
internal static class Recipes
{
    /// <summary>
    /// A layer's plain arguments are wave, first and last frequency in hertz, and seconds. Tonal
    /// frequencies must be above zero, because the slide multiplies by a root of their ratio; for
    /// Noise they have no effect, hence 1, 1. AddTo caps the cut-off at 6500, so the 9000 to 900 of
    /// "break" only begins to close after about 31% of its length. The layer that ends last sets
    /// the length: "bossAhhDie" runs 0.5 + 1.2 = 1.7 s. Keys are case-sensitive, "bodyFall" and
    /// "bodyfall" being two sounds, and a repeated key would silently replace the earlier entry.
    /// </summary>
    private static readonly Dictionary<string, Layer[]> ByFamily = new()
    {
        // A dry slap over a falling thump: the glove, then the body behind it.
        ["punch"] = [new(Noise, 1, 1, 0.09f) { Gain = 0.9f, Cut = (5200, 500), Fall = 2.5f }, new(Sine, 190, 48, 0.17f) { Gain = 0.65f, Fall = 2 },
            new(Noise, 1, 1, 0.045f) { Gain = 2.2f, HighPass = 900, Cut = (6500, 2200), Fall = 2f },
            new(Square, 340, 150, 0.05f) { Gain = 0.35f, Cut = (2400, 500) }, new(Sine, 88, 44, 0.34f) { Gain = 0.3f, Delay = 0.02f, Fall = 2.4f },
            new(Noise, 1, 1, 0.22f) { Gain = 0.12f, Cut = (1500, 300), Delay = 0.03f, Attack = 0.01f }],
        ["simplePunch"] = [new(Noise, 1, 1, 0.06f) { Gain = 0.6f, Cut = (3000, 400) }, new(Sine, 185, 70, 0.1f) { Gain = 0.45f, Fall = 2 },
            new(Noise, 1, 1, 0.035f) { Gain = 1.1f, HighPass = 700, Cut = (5000, 1800), Fall = 2f }],
        ["bosspunch"] = [new(Noise, 1, 1, 0.18f) { Gain = 1f, Cut = (4200, 160) }, new(Sine, 140, 36, 0.28f) { Gain = 0.7f, Fall = 2f },
            new(Noise, 1, 1, 0.08f) { Gain = 2.4f, HighPass = 500, Cut = (5000, 1500), Fall = 2f },
            new(Triangle, 82, 34, 0.28f) { Gain = 0.4f, Delay = 0.015f },
            new(Square, 300, 130, 0.09f) { Gain = 0.6f, Cut = (1600, 400), Fall = 2f }],
        ["grunt"] = [new(Saw, 175, 118, 0.2f) { Gain = 0.5f, Cut = (1100, 420), Attack = 0.02f, Fall = 1.6f, VibratoRate = 28, VibratoDepth = 0.05f },
            new(Noise, 1, 1, 0.12f) { Gain = 0.12f, Cut = (1800, 700), Attack = 0.02f }],
        ["bodyFall"] = [new(Sine, 105, 42, 0.2f) { Gain = 0.8f, Fall = 2.2f }, new(Noise, 1, 1, 0.14f) { Gain = 0.45f, Cut = (900, 200) },
            new(Noise, 1, 1, 0.07f) { Gain = 0.2f, Cut = (1500, 300), Delay = 0.12f }],
        ["break"] = [new(Noise, 1, 1, 0.22f) { Gain = 0.6f, Cut = (9000, 900), HighPass = 400 }, new(Triangle, 620, 210, 0.1f) { Gain = 0.35f },
            new(Triangle, 940, 330, 0.08f) { Gain = 0.25f, Delay = 0.05f }, new(Noise, 1, 1, 0.1f) { Gain = 0.3f, Cut = (5000, 800), Delay = 0.09f }],
        ["explosion"] = [new(Noise, 1, 1, 0.7f) { Gain = 1f, Cut = (3800, 120), Fall = 2.4f }, new(Sine, 95, 26, 0.5f) { Gain = 0.9f, Fall = 1.8f }],
        ["smallexplosion"] = [new(Noise, 1, 1, 0.36f) { Gain = 0.85f, Cut = (4600, 240) }, new(Sine, 130, 40, 0.26f) { Gain = 0.7f, Fall = 2 }],
        ["bigexplosion"] = [new(Noise, 1, 1, 1.3f) { Gain = 1.1f, Cut = (3200, 70), Fall = 2.2f }, new(Sine, 72, 20, 1f) { Gain = 1.1f, Fall = 1.6f },
            new(Noise, 1, 1, 0.8f) { Gain = 0.3f, Cut = (700, 120), Delay = 0.2f, Attack = 0.1f }],

        ["lightning"] = Zap(0.24f, 1f),
        ["lightningBlast"] = [.. Zap(0.4f, 0.8f), new(Sine, 90, 32, 0.4f) { Gain = 0.7f }],
        ["electricPunch"] = [.. Zap(0.2f, 1.2f), new(Sine, 170, 50, 0.16f) { Gain = 0.7f }],
        ["firePunch"] = [new(Noise, 1, 1, 0.42f) { Gain = 0.8f, Cut = (900, 2600), Attack = 0.03f, Fall = 1.8f }, new(Sine, 150, 45, 0.18f) { Gain = 0.8f }],
        ["icePunch"] = [.. Chime(0.35f, 1900, 2500, 3170), new(Sine, 170, 55, 0.15f) { Gain = 0.7f }, new(Noise, 1, 1, 0.1f) { Gain = 0.35f, HighPass = 3000 }],
        ["freezeEffect"] = [.. Chime(0.6f, 1560, 2090, 2620, 3130), new(Noise, 1, 1, 0.4f) { Gain = 0.18f, HighPass = 4000, Attack = 0.08f }],
        ["fireZone"] = [new(Noise, 1, 1, 1f) { Gain = 0.8f, Cut = (400, 1900), Attack = 0.12f, Fall = 1.4f },
            new(Sine, 70, 50, 0.7f) { Gain = 0.4f, Attack = 0.05f }],
        ["iceZone"] = [.. Chime(0.9f, 1050, 1400, 2100, 2800), new(Noise, 1, 1, 0.8f) { Gain = 0.22f, HighPass = 2500, Attack = 0.2f }],
        ["lightningZone"] = [.. Zap(0.7f, 0.6f), new(Saw, 62, 58, 0.8f) { Gain = 0.3f, Cut = (900, 300), Attack = 0.04f }],
        ["rocket"] = [new(Noise, 1, 1, 0.8f) { Gain = 0.75f, Cut = (500, 3400), Attack = 0.05f, Fall = 1.2f },
            new(Saw, 90, 210, 0.6f) { Gain = 0.25f, Cut = (700, 1500) }],
        ["knife"] = [new(Noise, 1, 1, 0.13f) { Gain = 0.5f, Cut = (12000, 3500), HighPass = 1800, Attack = 0.03f },
            new(Triangle, 2900, 3500, 0.1f) { Gain = 0.16f }],
        ["petAttack"] = [new(Triangle, 620, 1150, 0.12f) { Gain = 0.5f }, new(Noise, 1, 1, 0.05f) { Gain = 0.2f, HighPass = 1500 }],
        ["petHit"] = [new(Triangle, 900, 260, 0.1f) { Gain = 0.5f }, new(Noise, 1, 1, 0.06f) { Gain = 0.35f, Cut = (5000, 900) }],
        // A short gasp: he is hit three times a second.
        ["bossAhh"] = [new(Saw, 132, 88, 0.28f) { Gain = 0.6f, Cut = (900, 500), Attack = 0.015f, Fall = 1.6f, VibratoRate = 24, VibratoDepth = 0.05f },
            new(Saw, 66, 46, 0.26f) { Gain = 0.35f, Cut = (500, 300), Attack = 0.015f, Fall = 1.6f },
            new(Noise, 1, 1, 0.18f) { Gain = 0.15f, Cut = (1600, 600), Attack = 0.02f }],
        ["bossRoar"] = [new(Saw, 118, 74, 0.75f) { Gain = 0.6f, Cut = (620, 950), Attack = 0.06f, Fall = 1.1f, VibratoRate = 21, VibratoDepth = 0.06f },
            new(Saw, 59, 38, 0.75f) { Gain = 0.5f, Cut = (420, 300), Attack = 0.05f, Fall = 1.1f },
            new(Noise, 1, 1, 0.5f) { Gain = 0.15f, Cut = (1200, 500), Attack = 0.1f }],
        ["bossAhhDie"] = [new(Saw, 150, 40, 1.5f) { Gain = 0.65f, Cut = (900, 220), Attack = 0.05f, Fall = 1.1f, VibratoRate = 15, VibratoDepth = 0.09f },
            new(Sine, 60, 24, 1.2f) { Gain = 0.7f, Delay = 0.5f, Attack = 0.02f }],
        // Stones that shift under the hall, and a yawn that becomes a roar
        ["giantRumble"] = [new(Noise, 1, 1, 1.3f) { Gain = 0.9f, Cut = (90, 420), Attack = 0.4f, Fall = 1.2f },
            new(Sine, 34, 52, 1.3f) { Gain = 1f, Attack = 0.3f, Fall = 1.2f, VibratoRate = 11, VibratoDepth = 0.12f }],
        ["giantRoar"] = [new(Saw, 58, 96, 1.5f) { Gain = 0.6f, Cut = (380, 1500), Attack = 0.14f, Fall = 1.1f, VibratoRate = 17, VibratoDepth = 0.07f },
            new(Saw, 87, 61, 1.5f) { Gain = 0.5f, Cut = (900, 380), Attack = 0.2f, Fall = 1.1f, VibratoRate = 23, VibratoDepth = 0.09f },
            new(Noise, 1, 1, 1.3f) { Gain = 0.35f, Cut = (700, 2200), Attack = 0.2f, Fall = 1.2f }, new(Sine, 40, 28, 1.2f) { Gain = 0.8f, Fall = 1.4f }],

        // The ring's bell: twice for a round, three times for a knockout.
        ["bell"] = [.. Bell(0f), .. Bell(0.24f)],
        ["knockout"] = [.. Bell(0f), .. Bell(0.3f), .. Bell(0.6f), new(Sine, 82, 34, 0.7f) { Gain = 0.6f, Fall = 1.6f }],

        ["powerup"] = Arpeggio(0.07f, 0.3f, Square, 523, 659, 784, 1047),
        ["levelup"] = [.. Arpeggio(0.085f, 0.5f, Triangle, 523, 659, 784, 1047, 1319),
            new(Noise, 1, 1, 0.6f) { Gain = 0.12f, HighPass = 5000, Attack = 0.3f, Delay = 0.1f }],
        ["revive"] = [.. Arpeggio(0.12f, 0.9f, Triangle, 392, 523, 659, 784, 1047), new(Sine, 98, 196, 1.1f) { Gain = 0.4f, Attack = 0.3f }],
        ["victory"] = [.. Arpeggio(0.15f, 0.5f, Saw, 523, 523, 523), .. Chord(0.45f, 1.5f, 523, 659, 784, 1047),
            new(Sine, 131, 131, 1.4f) { Gain = 0.4f, Delay = 0.45f }],

        ["coin"] = [new(Square, 1320, 1320, 0.06f) { Gain = 0.3f, Cut = (7000, 5000) },
            new(Square, 1760, 1760, 0.26f) { Gain = 0.32f, Delay = 0.055f, Cut = (8000, 4000) }],
        ["plop"] = [new(Sine, 330, 880, 0.09f) { Gain = 0.8f, Fall = 2 }],
        ["card"] = [new(Noise, 1, 1, 0.1f) { Gain = 0.5f, Cut = (3000, 7000), HighPass = 700, Attack = 0.03f },
            new(Sine, 420, 620, 0.05f) { Gain = 0.25f, Delay = 0.06f }],
        ["click"] = [new(Sine, 880, 560, 0.05f) { Gain = 0.7f }, new(Noise, 1, 1, 0.012f) { Gain = 0.25f, HighPass = 2000 }],
        ["buttonClick"] = [new(Sine, 640, 960, 0.07f) { Gain = 0.7f }, new(Noise, 1, 1, 0.014f) { Gain = 0.3f, HighPass = 1500 }],
        ["agree"] = Arpeggio(0.07f, 0.25f, Triangle, 659, 988),
        ["talentPuchase"] = [.. Arpeggio(0.06f, 0.4f, Triangle, 587, 880, 1175), new(Sine, 110, 70, 0.2f) { Gain = 0.5f }],
        ["itemFall"] = [new(Sine, 260, 90, 0.1f) { Gain = 0.8f }, new(Noise, 1, 1, 0.08f) { Gain = 0.4f, Cut = (2500, 500) }],
        ["build"] = [new(Triangle, 420, 260, 0.07f) { Gain = 0.7f }, new(Noise, 1, 1, 0.05f) { Gain = 0.5f, Cut = (4000, 900) }],
        ["itemequipt"] = [new(Noise, 1, 1, 0.08f) { Gain = 0.35f, Cut = (3500, 1200) }, new(Triangle, 440, 660, 0.13f) { Gain = 0.5f, Delay = 0.04f }],
        ["itemunequipt"] = [new(Noise, 1, 1, 0.08f) { Gain = 0.35f, Cut = (2000, 900) }, new(Triangle, 600, 380, 0.13f) { Gain = 0.5f, Delay = 0.03f }],
        ["itemupgrade"] = [.. Arpeggio(0.05f, 0.4f, Triangle, 440, 554, 659, 880), new(Noise, 1, 1, 0.06f) { Gain = 0.4f, Cut = (6000, 1500) }],
        ["chestUnlock"] = [new(Noise, 1, 1, 0.05f) { Gain = 0.6f, Cut = (5000, 1500) }, new(Triangle, 190, 130, 0.16f) { Gain = 0.6f, Delay = 0.05f },
            .. Chime(0.8f, 1175, 1480, 1760, 2350)],
        ["chestLand"] = [new(Sine, 130, 46, 0.2f) { Gain = 0.9f, Fall = 2 }, new(Noise, 1, 1, 0.08f) { Gain = 0.45f, Cut = (2600, 500) },
            new(Triangle, 420, 300, 0.05f) { Gain = 0.25f }],
        // Wood that knocks faster and faster
        ["chestShake"] = [.. ((float[])[0f, 0.17f, 0.31f, 0.42f, 0.51f, 0.58f]).SelectMany((at, i) => (Layer[])
            [new(Triangle, 300 + 40 * i, 170 + 30 * i, 0.06f) { Gain = 0.3f + 0.05f * i, Delay = at },
                new(Noise, 1, 1, 0.03f) { Gain = 0.2f + 0.04f * i, Cut = (3400, 900), Delay = at }]),
            new(Sine, 180, 520, 0.65f) { Gain = 0.18f, Attack = 0.5f }],
        ["chestOpen"] = [new(Noise, 1, 1, 0.3f) { Gain = 0.55f, Cut = (7000, 700), Attack = 0.004f, Fall = 2 },
            new(Sine, 150, 50, 0.26f) { Gain = 0.8f, Fall = 2 },
            .. Arpeggio(0.055f, 0.8f, Triangle, 523, 659, 784, 1047, 1319), .. Chime(0.9f, 1568, 2093, 2637, 3136)],
        ["bodyfall"] = [new(Noise, 1, 1, 0.11f) { Gain = 0.5f, Cut = (1600, 500), Attack = 0.02f }, new(Sine, 180, 110, 0.1f) { Gain = 0.4f }],
    };

    /// <summary>The samples of a sound by its name; null when there is no recipe.</summary>
    public static short[]? Make(string name)
    {
        // Walks back from the end over ASCII digits: "punch12" splits into "punch" and 12, while
        // digits further inside a name stay part of the family. A key in ByFamily must therefore
        // not end in a digit, or no name could reach it.
        var digits = name.Length;
        while (digits > 0 && char.IsAsciiDigit(name[digits - 1])) digits--;
        // An empty name or one of digits alone leaves an empty family and ends here as well.
        // Mixer.Find turns the null into an empty array, which Prepare logs and Begin declines to
        // play.
        if (!ByFamily.TryGetValue(name[..digits], out var layers)) return null;
        // No number counts as 0, so "punch" and "punch0" sound alike, at pitch 1. The number must
        // fit an int, or Parse throws. For the pitch below, variant 1 gives 7 - 5 = 2 and so
        // 1.044, variant 2 gives 3 - 5 = -2 and so 0.956, variant 3 reaches 1.11. As 7 and 11
        // share no factor, eleven variants in a row get eleven different pitches; variant 12 is
        // back at that of 1.
        var variant = digits < name.Length ? int.Parse(name.AsSpan(digits), System.Globalization.CultureInfo.InvariantCulture) : 0;
        // Neighbours in the row lie far apart in pitch, so that a series never sounds like a scale.
        var pitch = variant == 0 ? 1f : 1f + ((variant * 7 % 11) - 5) * 0.022f;
        // Pitch does nothing to a Noise layer, so the seed is what tells variants apart there.
        // Render numbers the layers from seed * 31, so neighbouring variants share no noise as
        // long as a recipe has at most 31 layers.
        return Layer.Render(layers, pitch, variant + 1);
    }

    /// <summary>
    /// Tone moves only the saw: 0.8 makes it fall from 1840 to 72 Hz, while the square under it
    /// stays at 120 to 60. The vibrato depth of 0.5 throws the saw between half and one and a half
    /// times its pitch 47 times a second, which makes the crackle; a depth below 1 keeps the
    /// frequency positive.
    /// </summary>
    private static Layer[] Zap(float length, float tone) =>
    [
        new(Saw, 2300 * tone, 90 * tone, length) { Gain = 0.4f, VibratoRate = 47, VibratoDepth = 0.5f, Cut = (9000, 2500) },
        new(Noise, 1, 1, length * 0.8f) { Gain = 0.55f, HighPass = 1300, Fall = 2 },
        new(Square, 120, 60, length) { Gain = 0.2f, VibratoRate = 61, VibratoDepth = 0.4f, Cut = (2500, 700) },
    ];

    /// <summary>
    /// Notes are steady pitches in hertz that enter 35 ms apart and each ring for the full length.
    /// Four notes of 0.8 s, as in "chestUnlock", therefore take 0.8 + 3 * 0.035 = 0.905 s.
    /// </summary>
    private static IEnumerable<Layer> Chime(float length, params float[] notes) =>
        notes.Select((n, i) => new Layer(Sine, n, n, length) { Gain = 0.3f, Delay = i * 0.035f, Fall = 3.5f });

    /// <summary>
    /// One strike: a 20 ms tick and four sines, the higher ones quieter and shorter, as in struck
    /// metal. Each layer has to carry the delay, or its sound would fall on the first strike
    /// whatever the caller asks for. Strikes overlap: the second of "bell" starts at 0.24 s, while
    /// the low tone of the first rings for 1.3 s.
    /// </summary>
    private static IEnumerable<Layer> Bell(float delay) =>
    [
        new(Noise, 1, 1, 0.02f) { Gain = 0.3f, HighPass = 2500, Delay = delay },
        new(Sine, 1046, 1044, 1.3f) { Gain = 0.34f, Delay = delay, Fall = 3f },
        new(Sine, 1661, 1659, 0.9f) { Gain = 0.24f, Delay = delay, Fall = 3.5f },
        new(Sine, 2794, 2790, 0.6f) { Gain = 0.18f, Delay = delay, Fall = 4f },
        new(Sine, 4186, 4180, 0.3f) { Gain = 0.1f, Delay = delay, Fall = 4f },
    ];

    /// <summary>
    /// A note lasts 2.2 steps and so overlaps the next ones; only the last rings for its own time.
    /// "powerup" starts its notes at 0, 0.07, 0.14 and 0.21 s, the first three lasting 0.154 s, and
    /// ends at 0.21 + 0.3 = 0.51 s.
    /// </summary>
    private static Layer[] Arpeggio(float step, float ring, Wave wave, params float[] notes) =>
        [.. notes.Select((n, i) => new Layer(wave, n, n, i == notes.Length - 1 ? ring : step * 2.2f)
            { Gain = 0.36f, Delay = i * step, Attack = 0.004f, Fall = 1.8f, Cut = (5500, 2500) })];

    /// <summary>
    /// The notes start together, and the delay counts from the beginning of the sound, not from the
    /// layers before it. In "victory" 0.45 is three steps of 0.15 s, just where a fourth note of
    /// the arpeggio would fall; change that step and this delay has to follow.
    /// </summary>
    private static IEnumerable<Layer> Chord(float delay, float length, params float[] notes) =>
        notes.Select(n => new Layer(Saw, n, n, length)
            { Gain = 0.2f, Delay = delay, Attack = 0.01f, Fall = 1.5f, Cut = (4200, 900), VibratoRate = 5.5f, VibratoDepth = 0.004f });
}
