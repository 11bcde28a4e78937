/*
 * Fails if a line of C# source under src, tests or bench has more than 160 characters. The root is
 * found two folders above the path that the compiler puts into ThisFile.
 */
using System.Runtime.CompilerServices;

namespace Korvane.Tests;

/// <summary>What the compiler does not ask of the source.</summary>
public class SourceTests
{
    private const int LongestLine = 160;

    [Fact]
    public void Lines_are_short_enough_to_be_read_in_a_diff()
    {
        var root = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(ThisFile())!, "..", ".."));
        // The separators on both sides limit this to folders named exactly "obj".
        var built = Path.DirectorySeparatorChar + "obj" + Path.DirectorySeparatorChar;
        var faults = from folder in (string[])["src", "tests", "bench"]
            from file in Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories)
            where !file.Contains(built, StringComparison.Ordinal)
            from line in File.ReadLines(file).Index()
            where line.Item.Length > LongestLine
            select $"{Path.GetRelativePath(root, file)}({line.Index + 1}): {line.Item.Length} characters";
        // The query runs anew for each use, so building the message reads the files again.
        Assert.True(!faults.Any(), $"Wrap what is longer than {LongestLine} characters:\n{string.Join('\n', faults)}");

        static string ThisFile([CallerFilePath] string path = "") => path;
    }
}
