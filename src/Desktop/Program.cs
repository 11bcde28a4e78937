using System.Runtime.InteropServices;
using Korvane.Desktop.Window;

try
{
    var options = LaunchOptions.Parse(args, out var unknown);
    if (unknown is ["--help" or "-h", ..])
    {
        Terminal.Join();
        Console.WriteLine(LaunchOptions.Help);
        return 0;
    }
    if (unknown.Count > 0) throw new LaunchException($"There is no option {unknown[0]}. --help tells which there are.");
    using var window = new GameWindow(options);
    // Being told to stop is a way to quit like any other: what the player is owed is paid and saved.
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    while (window.IsOpen) window.Frame();
    return 0;
}
catch (LaunchException error)
{
    RefusalWindow.Show(error.Message);
    return 1;
}

static void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    Loop.Quit();
}
