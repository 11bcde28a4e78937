namespace Korvane.Desktop.Sound;

/// <summary>
/// Eight bars. Chords are steps of the scale, one a bar. The tune has eight places a bar: a step of the scale (a is the
/// tenth, b the eleventh), "-" holds the note and "." rests.
/// </summary>
internal sealed record Theme(string Chords, string Tune);

/// <param name="Key">The tonic, as a note number of its lowest octave.</param>
/// <param name="Bass">Which sixteenths of a bar the bass plays, first at the left.</param>
/// <param name="Chords">The same for the chords.</param>
internal sealed record Song(int Tempo, int Key, bool IsFight, Voice Lead, Voice Answer, string Bass, string Chords, Theme First, Theme Second);

/// <summary>The tunes of the game: four for the menu, easy and warm, four that drive the fight, and what every boss brings along.</summary>
internal static class Songs
{
    public static readonly Song[] All =
    [
        new(100, 36, false, Voice.Marimba, Voice.Flute, "x.....x.x...x...", "..x...x...x..x..",
            new("05340540", "4-2-1-0-|2---0-..|3-5-4-3-|4------.|4-2-1-0-|2-4-7-5-|4-4-6-1-|0------."),
            new("34053440", "7-5-3-5-|6---4---|7-6-4-2-|5------.|7-5-3-5-|8---6-4-|6-5-4-3-|2---0---")),
        new(92, 43, false, Voice.Flute, Voice.Keys, "x.....x...x.....", "....x..x....x...",
            new("03043440", "0-1-2---|3-2-0-..|2-3-4---|4-3-1---|5-4-3---|4-6-8-..|6-5-4-1-|0------."),
            new("50345340", "7---5-6-|4-2-4---|5---3-4-|4------.|7---9-7-|5-7-5-3-|4-6-8-6-|7------.")),
        new(108, 41, false, Voice.Pluck, Voice.Marimba, "x..x..x.x..x..x.", "....x.......x..x",
            new("05140540", "0.2.4.2.|5---2-0-|3.1.3.5.|4------.|0.2.4.7.|9---7-5-|6.4.6.8.|7------."),
            new("30253440", "5---3---|4-2-0---|2-4-6---|5------.|7-5-3-5-|6-4-6-8-|8-6-4-6-|7------.")),
        new(96, 38, false, Voice.Keys, Voice.Flute, "x.......x.....x.", "..x..x....x..x..",
            new("04530430", "2---4---|1---4---|7-6-5---|5-4-3---|2---4---|8---6---|7-5-3-5-|4---2---"),
            new("53405340", "9-7-5-7-|5---7---|8-6-4-6-|4---7---|9-7-5-7-|a---7---|8-9-8-6-|7------.")),
        new(140, 45, true, Voice.Brass, Voice.Pluck, "x.xxx.x.x.xxx.x.", "..x...x...x...x.",
            new("05260560", "0-0-2-3-|2---0-..|2-2-4-5-|3---1-..|0-0-2-3-|5---7-5-|3-3-6-4-|7------."),
            new("52345260", "7---5-6-|4-----2-|5---3-4-|4------.|7---5-6-|4---6-9-|8-6-3-6-|7------.")),
        new(148, 40, true, Voice.Brass, Voice.Strings, "x..x..x.x..x..x.", "....x.......x.x.",
            new("00650060", "0.0.4.3.|2.0.2---|1.1.3.4.|5---2---|0.0.4.3.|2.4.7---|6.8.6.3.|4---7---"),
            new("50625060", "9---7---|b-9-7---|a---8---|9---6---|9-a-9-7-|7---4---|6-7-8-a-|b---7---")),
        new(132, 38, true, Voice.Strings, Voice.Brass, "x...x.x.x.x...xx", "..x..x..x..x..x.",
            new("00350040", "0---4-3-|2-1-0---|3---5-4-|5---2---|0---4-5-|7---4---|8-6-4-6-|7------."),
            new("36253640", "a-7-5-7-|8---6---|9-6-4-6-|7---5---|a-7-5-7-|8-a-8-6-|8---b---|7------.")),
        new(152, 36, true, Voice.Pluck, Voice.Brass, "x.x.x.x.x.x.x.xx", "x..x..x...x..x..",
            new("05620360", "4-4-7-4-|5-5-7-5-|6-6-8-6-|4---9---|4-4-7-9-|a-a-7-5-|6-8-a-8-|7------."),
            new("53065360", "9---7---|a---7---|b-9-7-9-|8------.|9---7---|a-9-a-c-|a-8-6-8-|7------.")),
    ];

    /// <summary>A boss's own themes, in the key of the song he interrupts.</summary>
    public static readonly Theme[] Boss =
    [
        new("00540060", "0---0-1-|2---0---|5---2---|4---8-6-|0---0-1-|4---2---|3---6---|7------."),
        new("00530540", "7-4-2-0-|7-4-2-4-|7-5-2-5-|a-7-5-3-|7-4-2-0-|9-7-5-7-|8-6-4-6-|7------."),
    ];
}
