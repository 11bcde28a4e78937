/*
 * Turns a script file into steps for the player and options for the launch. The table of forms is
 * both the grammar and the help text: Read splits a line into words, finds the form with the same
 * first word and lets Fits compare the two. A line that does not fit throws with its number, which
 * happens before a window opens. A new step needs a form here and a case where its word is carried
 * out.
 */
using System.Globalization;
using Korvane.Desktop.Window;

namespace Korvane.Playtest;

/// <summary>One line of a script: a word and its values, of which texts stand in quotes.</summary>
internal sealed record Step(int Line, string Text, string Word, string[] Values)
{
    /// <summary>
    /// Counts from the first value after the word: in until "Shop" 5, index 1 gives 5.
    /// </summary>
    public float Number(int index) => LaunchOptions.Number(Values[index]);
}

/// <summary>What to play, and with which options.</summary>
internal sealed record Script(List<Step> Steps, string[] Options)
{
    /// <summary>The words of a script with the values that each takes.</summary>
    private static readonly string[] Forms =
    [
        "wait SECONDS", "until \"TEXT\" SECONDS", "tap \"TEXT or object name\"", "hold \"NAME\" SECONDS", "touch \"NAME\"", "key K", "type \"TEXT\"",
        "shot NAME", "expect \"TEXT\"", "expect-no \"TEXT\"", "record NAME", "stop", "keep-tapping \"NAME\" \"TEXT\" SECONDS", "follow \"NAME\" SECONDS",
        "resize WIDTHxHEIGHT", "maximise", "minimise SECONDS", "restart", "quit",
    ];

    /// <summary>
    /// Must stay below Forms: static initialisers run in the order of the text, and this one joins
    /// that table.
    /// </summary>
    public static string Help { get; } = $"""
        Playtest FILE --out DIR [options]
        Plays the program through its window and fails at the first step that does. FILE has one step a line, like those in tests/Playtest/scripts:

          {string.Join("\n  ", Forms)}

        keep-tapping taps a thing whenever it can be tapped, until the text appears; follow does it until it has been away for so long.
        shot shows a moment as it should be; from record to stop each frame is kept as a player sees it, with what is wrong for a moment only.
        touch taps through the desktop's own pointer, as a touchpad does, and needs xdotool.
        minimise brings the window back afterwards; this and maximise need a window manager.
        A line "#! OPTIONS" gives the file options of its own.

        --out DIR           write the pictures there, and the progress unless --data says where
        --speed N           play in frames that are N times as long, up to 15
        {LaunchOptions.Help}

        Without --size the window is 720x1560; 0x0 leaves it to the game, as for a player.
        """;

    public static Script Read(string file)
    {
        var steps = new List<Step>();
        var options = new List<string>();
        var lines = File.ReadAllLines(file);
        for (var i = 0; i < lines.Length; i++)
        {
            var text = lines[i].Trim();
            // Has to come before the skipping of comments, which then drops this line as well.
            // Several such lines add up, wherever they stand in the file.
            if (text.StartsWith("#!", StringComparison.Ordinal)) options.AddRange(Split(text[2..]).Select(o => BesideScript(file, o)));
            if (text.Length == 0 || text[0] == '#') continue;
            var words = Split(text);
            var form = Array.Find(Forms, f => Split(f)[0] == words[0])
                ?? throw new LaunchException($"{file}, line {i + 1}: there is no step \"{words[0]}\".\n\n{Help}");
            if (!Fits(words, Split(form))) throw new LaunchException($"{file}, line {i + 1}: \"{text}\" does not read like {form}");
            // The line number counts from 1, as an editor does, while the position in the list
            // counts steps only and is what --first refers to.
            steps.Add(new Step(i + 1, text, words[0], [.. words.Skip(1)]));
        }
        return new Script(steps, [.. options]);
    }

    /// <summary>
    /// The counts are compared first, so form[i] always exists. Only SECONDS is checked for its
    /// kind: until "Shop" soon is refused here, but a wrong key or size shows up when the step is
    /// played.
    /// </summary>
    private static bool Fits(List<string> words, List<string> form) => words.Count == form.Count
        && !words.Where((word, i) => form[i] == "SECONDS" && !float.TryParse(word, CultureInfo.InvariantCulture, out _)).Any();

    /// <summary>Files that a script names lie in its own folder.</summary>
    private static string BesideScript(string script, string option)
    {
        // A full path stays as it is, since Combine then drops the folder. Options that match no
        // file there, such as --size, go back unchanged.
        var path = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(script))!, option);
        return File.Exists(path) ? path : option;
    }

    /// <summary>
    /// Only a space parts words, and quotes hold one together: tap "New game" gives tap and New
    /// game. A quote counts only at the start of a word, and there is no way to escape one inside
    /// it.
    /// </summary>
    private static List<string> Split(string line)
    {
        var words = new List<string>();
        for (var at = 0; at < line.Length;)
        {
            if (line[at] == ' ')
            {
                at++;
                continue;
            }
            var isQuoted = line[at] == '"';
            var first = isQuoted ? at + 1 : at;
            var end = line.IndexOf(isQuoted ? '"' : ' ', first);
            // Without a closing quote or a further space, the word takes the rest of the line.
            if (end < 0) end = line.Length;
            words.Add(line[first..end]);
            // Steps over the closing quote or the space. This may land one past the end, which the
            // loop's condition allows for.
            at = end + 1;
        }
        return words;
    }
}
