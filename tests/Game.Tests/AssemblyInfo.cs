using System.Globalization;
using System.Runtime.CompilerServices;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Korvane.Tests;

internal static class Surroundings
{
    [ModuleInitializer]
    internal static void Set()
    {
        // The game sets this when it starts, and many tests begin without it.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        // Outside a TestWorld nothing can be kept: no folder can lie below a file, and the player's own progress is out of reach.
        DataFolder.Root = Path.Combine(typeof(Surroundings).Assembly.Location, "none");
        WebPage.Browser = static _ => { };
        // The developer's own servers: each test names the one it speaks with.
        foreach (var name in Environment.GetEnvironmentVariables().Keys.Cast<string>())
            if (name.StartsWith("KORVANE_", StringComparison.OrdinalIgnoreCase)) Environment.SetEnvironmentVariable(name, null);
    }
}
