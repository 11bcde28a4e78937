using System.Runtime.InteropServices;
using Korvane.Desktop.Window;

try
{
    var options = LaunchOptions.Parse(args, out var unknown);
    if (unknown.Count > 0)
    {
        Console.WriteLine(unknown[0] is "--help" or "-h" ? LaunchOptions.Help : $"There is no option {unknown[0]}. These exist:\n{LaunchOptions.Help}");
        return unknown[0] is "--help" or "-h" ? 0 : 2;
    }
    using var window = new GameWindow(options);
    // Being told to stop is a way to quit like any other: what the player is owed is paid and saved.
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    while (window.IsOpen) window.Frame();
    return 0;
}
catch (LaunchException error)
{
    Console.Error.WriteLine(error.Message);
    RefusalWindow.Show(error.Message);
    return 1;
}

static void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    Loop.Quit();
}
