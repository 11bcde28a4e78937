using System.Diagnostics;
using System.Globalization;
using Korvane.Desktop.Drawing;
using Korvane.Desktop.Ui;
using Korvane.Desktop.Window;
using Korvane.Engine;
using Raylib_cs;

namespace Korvane.Bench;

/// <summary>
/// Opens every page and scene as a player with everything, and tells what the change costs: the longest frame without its 3D picture,
/// what the interface adds to its texture, and whether the frames after it allocate. It needs a display. <c>tour [width 720] [height 1560]</c>
/// </summary>
internal static class Tour
{
    private const float Frame = 1f / 60f;

    private static readonly Memory Collector = new();

    /// <summary>What to tap, and after how many seconds it is quiet there. Pages that come twice should cost nothing the second time.</summary>
    private static readonly (string Tap, float Settles)[] Stops =
    [
        ("Pets", 1.5f), ("Talents", 1.5f), ("Items", 1.5f), ("Ring", 1.5f), ("FIGHT", 1.5f), ("Rooms", 1.5f), (Back, 1f), ("Album", 1.5f), ("SETS", 1.5f),
        (Back, 1f), ("Chests", 1.5f), (Back, 1f), ("Shop", 1.5f), (Back, 1f), ("Daily", 1.5f), (Back, 1f), ("Quests", 1.5f), (Back, 1f),
        ("Pets", 1.5f), ("Items", 1.5f), ("FIGHT", 1.5f), ("Album", 1.5f), (Back, 1f), ("Shop", 1.5f), (Back, 1f),
        ("Dungeon", 1.5f), ("Scrap Yard", 1f), ("PLAY", 4f), ("Pause", 0.5f), ("LEAVE", 3f), (Back, 1f), (Back, 1f), ("Giant", 8f), ("Pause", 0.5f),
        ("LEAVE", 3f), ("StartEnergy", 10f),
    ];

    /// <summary>Closes whatever is open.</summary>
    private const string Back = "back";

    public static void Run(string[] args)
    {
        var width = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 720;
        var height = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 1560;
        using var game = new DrawnGame(width, height);
        var (ui, world) = (game.Interface, game.World);
        foreach (var key in (Key[])[Key.U, Key.K, Key.P, Key.A, Key.G, Key.C, Key.V, Key.Q])
        {
            Keys.Set(key, true);
            Loop.Run(Frame);
            Keys.Set(key, false);
            Loop.Run(0.2f);
        }
        Wander.Restart(isKilled: false);
        UiSystem.Resize(width, height);
        for (var i = 0; i < 5; i++) // what greets the player comes one after another
        {
            if (UiSystem.Find("Close") is { IsCovered: false }) Tap("Close");
            Loop.Run(1f);
        }
        // The start of the program is not a page, and what it leaves is collected behind its first cover.
        ui.Draw();
        Memory.GiveBack();
        Console.WriteLine($"{width} x {height}: longest frame and its parts in ms | frames over 16 ms | objects | interface: calls, part of the texture, " +
            $"times it was full | quiet frames, bytes a frame");
        foreach (var (tap, settles) in Stops) Visit(ui, world, tap == Back ? UiSystem.Find("Close") is { IsCovered: false } ? "Close" : "FIGHT" : tap, settles);
    }

    /// <summary>Waits until it can be tapped. The next frame answers.</summary>
    private static bool Tap(string name)
    {
        for (var i = 0; i < 120 && UiSystem.Find(name) is not { IsCovered: false }; i++) Loop.Run(Frame);
        if (UiSystem.Find(name) is not { IsCovered: false } found) return false;
        Pointer.Press(found.Point);
        Loop.Run(Frame);
        Pointer.Release();
        return true;
    }

    private static void Visit(UiRenderer ui, WorldRenderer world, string tap, float settles)
    {
        if (!Tap(tap))
        {
            Console.WriteLine($"{tap,-14} is not there");
            return;
        }
        var clock = Stopwatch.StartNew();
        var (longest, step, drawing, collecting, at, late) = (0.0, 0.0, 0.0, 0.0, 0, 0);
        for (var i = 0; i < settles / Frame; i++)
        {
            // One pixel: the time of a software driver is not wanted here, and what it still has to do would hold up the next picture.
            Raylib.BeginScissorMode(0, 0, 1, 1);
            var pauses = GC.GetTotalPauseDuration();
            clock.Restart();
            Loop.Step(Frame);
            Loop.Finish();
            var stepped = clock.Elapsed.TotalMilliseconds;
            ui.Draw();
            Collector.TidyUp(LoadingPanelHandler.Instance is { IsCovering: true });
            var whole = clock.Elapsed.TotalMilliseconds;
            if (whole > 16.0) late++;
            if (whole > longest) (longest, step, drawing, collecting, at) =
                (whole, stepped, whole - stepped, (GC.GetTotalPauseDuration() - pauses).TotalMilliseconds, i);
            Raylib.EndScissorMode();
            Raylib.EndDrawing();
        }
        var (quiet, bytes, most) = (0, 0L, 0L);
        const int measured = 120;
        Raylib.BeginScissorMode(0, 0, 1, 1);
        for (var i = 0; i < measured; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Step(Frame);
            ui.Draw();
            if (i % 40 == 0 && Scene.Find<CameraBrain>() is { } brain) world.Draw(brain.View);
            Loop.Finish();
            var grown = GC.GetAllocatedBytesForCurrentThread() - before;
            if (grown == 0) quiet++;
            bytes += grown;
            most = Math.Max(most, grown);
        }
        Raylib.EndScissorMode();
        Raylib.EndDrawing();
        Console.WriteLine($"{tap,-14} {longest,6:0.0} = {step,5:0.0} + {drawing,5:0.0}, collecting {collecting,4:0.0}, in frame {at,3} | {late,3} | " +
            $"{Scene.Objects.Count,5} | {ui.DrawCalls} {ui.TextureUse,4:0%} {ui.TimesFull} | {quiet * 100 / measured,3} % {bytes / measured,6}, most {most}");
    }
}
