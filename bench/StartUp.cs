/*
 * Measures in child processes how long a start takes until the player can act, and how much memory
 * it needs. Called without a task of its own, Run makes a temporary folder, lets a child fill it
 * if "rich" is asked for, and then has two children measure on that same folder, so that the
 * second finds what the first left there. A last child opens an empty window for comparison. The
 * children come back into Run with "write", "measure" or "empty", and the parent waits for each
 * before it goes on.
 */
using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using Korvane.Desktop.Window;
using Korvane.Engine;
using Korvane.Game;
using Raylib_cs;

namespace Korvane.Bench;

/// <summary>
/// From the start of the program to a picture and to the first tap, for a new player and for one with everything, and the memory it takes
/// beside an empty window. <c>start [rich]</c>
/// </summary>
internal static class StartUp
{
    public static void Run(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (args is ["write", var target])
        {
            // The folder has to be set before the game starts, so that the save is made there.
            // Shutdown then ends the game as a player quits it, before the measuring children open
            // the same folder.
            DataFolder.Root = target;
            GameBoot.Start();
            Loop.Run(1f);
            Wander.MakeRich();
            Loop.Shutdown();
            return;
        }
        if (args is ["empty"])
        {
            Raylib.SetTraceLogLevel(TraceLogLevel.None);
            Raylib.InitWindow(720, 1560, "bench");
            for (var i = 0; i < 10; i++)
            {
                Raylib.BeginDrawing();
                Raylib.ClearBackground(Color.Black);
                Raylib.EndDrawing();
            }
            // A shift by 20 divides by 1048576 and rounds down: 157286400 bytes are shown as 150
            // MB.
            Console.WriteLine($"An empty window takes {Process.GetCurrentProcess().WorkingSet64 >> 20} MB");
            return;
        }
        if (args is ["measure", var given])
        {
            Measure(given);
            return;
        }
        // Each start is a process of its own: whoever ran before must not have warmed it up.
        var folder = Directory.CreateTempSubdirectory("start-").FullName;
        if (args is ["rich"]) Start("write", folder);
        Console.WriteLine("The first start, which sculpts every figure:");
        Start("measure", folder);
        Console.WriteLine("Any later start:");
        Start("measure", folder);
        Start("empty");
        Console.WriteLine($"on the disk: {Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Sum(f => new FileInfo(f).Length) >> 20} MB");
        Directory.Delete(folder, recursive: true);
    }

    internal static void Start(params string[] task)
    {
        // Each argument is passed as an item of its own, so a folder with spaces needs no quotes.
        // The child writes to the same console.
        using var process = Process.Start(Environment.ProcessPath!, [.. Host(), "start", .. task]);
        process.WaitForExit();
    }

    private static void Measure(string folder)
    {
        Log.Sink = static _ => { };
        using var self = Process.GetCurrentProcess();
        // Counting from the birth of the process includes the loading of the runtime, which a
        // stopwatch started here would miss.
        var born = self.StartTime;
        using (var window = new GameWindow(new LaunchOptions { DataFolder = folder, Width = 720, Height = 1560 }))
        {
            Tell("the window is open, the game has begun");
            window.Frame();
            Tell("the first frame is over, the scene is built");
            window.Frame();
            Tell("the first picture of the scene");
            // Waits until the start text or the pause button is there and uncovered; a missing one
            // counts like a covered one. After 200 frames it goes on regardless.
            for (var i = 0; i < 200 && UiSystem.Find("TAP TO START") is not { IsCovered: false } && UiSystem.Find("Pause") is not { IsCovered: false }; i++)
                window.Frame();
            Tell("the player can act");
            for (var i = 0; i < 100; i++) window.Frame();
            Tell("a hundred frames later");
            // Process keeps the values it has read once, so without Refresh the memory would be
            // that of an earlier moment.
            self.Refresh();
            Console.WriteLine($"memory: {self.WorkingSet64 >> 20} MB, at most {self.PeakWorkingSet64 >> 20} MB, of it managed " +
                $"{GC.GetTotalMemory(false) >> 20} MB; {Scene.Objects.Count} objects");
            Memory.GiveBack();
            self.Refresh();
            Console.WriteLine($"behind the first cover it shrinks to {self.WorkingSet64 >> 20} MB");
            // Passing true forces a collection before counting, so this comes last, where it
            // cannot lower the figures above.
            Console.WriteLine($"managed and in use: {GC.GetTotalMemory(true) >> 20} MB");
        }

        // On a busy machine only the work of the main thread can be compared.
        void Tell(string what)
        {
            self.Refresh();
            // On Linux the main thread has the id of the process. Elsewhere the condition holds
            // for any thread, and the first in the list is taken.
            var main = self.Threads.Cast<ProcessThread>().First(t => t.Id == self.Id || !OperatingSystem.IsLinux());
            Console.WriteLine($"{(Clock.LocalNow - born).TotalMilliseconds,6:0} ms  {what} (work of the first thread " +
                $"{main.TotalProcessorTime.TotalMilliseconds:0} ms, of it compiling {JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds:0}; " +
                $"all threads {self.TotalProcessorTime.TotalMilliseconds:0})");
        }
    }

    /// <summary>Started as "dotnet Bench.dll", the process is dotnet and wants the dll first.</summary>
    private static string[] Host() =>
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];
}
