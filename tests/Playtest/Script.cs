using Korvane.Desktop.Window;

namespace Korvane.Playtest;

/// <summary>One line of a script: a word and its values, of which texts stand in quotes.</summary>
internal sealed record Step(int Line, string Text, string Word, string[] Values)
{
    private static readonly Dictionary<string, int> ValuesOf = new()
    {
        ["wait"] = 1, ["until"] = 2, ["tap"] = 1, ["hold"] = 2, ["key"] = 1, ["shot"] = 1,
        ["keep-tapping"] = 3, ["expect"] = 1, ["expect-no"] = 1, ["quit"] = 0, ["restart"] = 0,
    };

    public float Number(int index) => LaunchOptions.Number(Values[index]);

    public static List<Step> Read(string file)
    {
        var steps = new List<Step>();
        var lines = File.ReadAllLines(file);
        for (var i = 0; i < lines.Length; i++)
        {
            var text = lines[i].Trim();
            if (text.Length == 0 || text[0] == '#') continue;
            var words = Split(text);
            if (!ValuesOf.TryGetValue(words[0], out var count)) throw new LaunchException($"{file}, line {i + 1}: there is no step \"{words[0]}\".");
            if (words.Count - 1 != count) throw new LaunchException($"{file}, line {i + 1}: {words[0]} takes {count} values.");
            steps.Add(new Step(i + 1, text, words[0], [.. words.Skip(1)]));
        }
        return steps;
    }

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
            if (end < 0) end = line.Length;
            words.Add(line[first..end]);
            at = end + 1;
        }
        return words;
    }
}
