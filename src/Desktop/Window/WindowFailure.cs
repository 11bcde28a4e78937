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

    // Error numbers of the window system: no such interface, version or format; no display
    private static readonly string[] NoOpenGl = ["Error: 65542", "Error: 65543", "Error: 65545", "Failed to initialize Window"];
    private static readonly string[] NoDisplay = ["Error: 65550", "Failed to initialize GLFW"];

    public static void Watch()
    {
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
        Console.Error.WriteLine(reason);
        Environment.Exit(1);
    }
}
