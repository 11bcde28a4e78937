using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvane.Desktop.Window;

/// <summary>
/// The window library reports a missing display or OpenGL 3.3 in its log and then crashes. Listening to that log is the only
/// chance to tell the player and leave in good order.
/// </summary>
internal static unsafe class WindowFailure
{
    public const string NoOpenGlReason = "The game needs OpenGL 3.3, which this graphics card or its driver does not offer.";

    private const uint ErrorSign = 0x10;

    // Error numbers of the window system: no such interface, version or format; no display. Windows has more words for the first.
    private static readonly string[] NoOpenGl = ["Error: 65542", "Error: 65543", "Error: 65545", "WGL: ", "Failed to initialize Window"];
    private static readonly string[] NoDisplay = ["Error: 65550", "Failed to initialize GLFW"];

    private static string? _reason;

    /// <param name="reason">What the window was to say, if that is all it is for.</param>
    public static void Watch(string? reason = null)
    {
        _reason = reason;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Listen);
    }

    public static void StopWatching() => Raylib.SetTraceLogLevel(TraceLogLevel.None);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Listen(int level, sbyte* format, sbyte* values)
    {
        var message = Logging.GetLogMessage((nint)format, (nint)values);
        if (Array.Exists(NoDisplay, message.Contains)) End("The game could not open a window: it found no display.");
        if (Array.Exists(NoOpenGl, message.Contains)) End(NoOpenGlReason);
    }

    private static void End(string reason)
    {
        var isRead = Terminal.Join();
        if (_reason is null) Console.Error.WriteLine(reason);
        // Windows has a window of its own, which needs no OpenGL.
        if (!isRead && OperatingSystem.IsWindows()) MessageBox(0, _reason ?? reason, "Korvane", ErrorSign);
        Environment.Exit(1);
    }

    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint kind);
}
