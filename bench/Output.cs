using System.Globalization;
using Korvane.Engine;

namespace Korvane.Bench;

internal static class Output
{
    /// <summary>Numbers read the same everywhere, and of the game's own log only the errors are seen.</summary>
    public static void ShowOnlyErrors()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Log.Sink = static line =>
        {
            if (line.StartsWith("error", StringComparison.Ordinal)) Console.WriteLine(line);
        };
    }
}
