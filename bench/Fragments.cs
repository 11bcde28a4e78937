using System.Runtime.InteropServices;

namespace Korvane.Bench;

/// <summary>Counts the pixels that the card shades, hidden ones included: what a weak card has to do, whatever it is measured on.</summary>
internal static unsafe class Fragments
{
    /// <summary>OpenGL's numbers for the counter and for its result.</summary>
    private const uint Shaded = 0x82F4, Result = 0x8866;

    /// <summary>Millions; null where the driver cannot tell.</summary>
    public static double? Count(Action draw)
    {
        if (!OperatingSystem.IsLinux()) return null;
        uint query;
        ulong count = 0;
        GenQueries(1, &query);
        BeginQuery(Shaded, query);
        draw();
        EndQuery(Shaded);
        GetResult(query, Result, &count);
        DeleteQueries(1, &query);
        return count > 0 ? count / 1e6 : null;
    }

    [DllImport("libGL.so.1", EntryPoint = "glGenQueries")]
    private static extern void GenQueries(int count, uint* queries);

    [DllImport("libGL.so.1", EntryPoint = "glDeleteQueries")]
    private static extern void DeleteQueries(int count, uint* queries);

    [DllImport("libGL.so.1", EntryPoint = "glBeginQuery")]
    private static extern void BeginQuery(uint kind, uint query);

    [DllImport("libGL.so.1", EntryPoint = "glEndQuery")]
    private static extern void EndQuery(uint kind);

    [DllImport("libGL.so.1", EntryPoint = "glGetQueryObjectui64v")]
    private static extern void GetResult(uint query, uint what, ulong* result);
}
