using System.Runtime.InteropServices;

namespace Korvane.Desktop.Window;

/// <summary>Where the program was started, if it was started there.</summary>
internal static class Terminal
{
    private const int Parent = -1;

    /// <summary>
    /// Call it before the last words only. On Windows a game has no terminal until it asks for the one that it came from, and from then
    /// on it would end with it.
    /// </summary>
    /// <returns>Whether somebody reads there.</returns>
    public static bool Join()
    {
        if (OperatingSystem.IsWindows() && AttachConsole(Parent) != 0)
            Console.SetError(new StreamWriter(Console.OpenStandardError()) { AutoFlush = true }); // the one that was logged to leads nowhere
        return !Console.IsErrorRedirected;
    }

    [DllImport("kernel32")]
    private static extern int AttachConsole(int process);
}
