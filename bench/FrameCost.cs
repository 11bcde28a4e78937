using System.Diagnostics;
using System.Globalization;
using Korvane.Desktop.Drawing;
using Korvane.Desktop.Meshes;
using Korvane.Desktop.Ui;
using Korvane.Desktop.Window;
using Korvane.Engine;
using Korvane.Game;
using Raylib_cs;

namespace Korvane.Bench;

/// <summary>
/// What a frame costs with a full arena at triple speed: the simulation on one core, the bytes it allocates, and a drawn frame
/// beside the bare drawing of the same triangles. <c>frame [enemies 150]</c>; without a display only the simulation.
/// </summary>
internal static class FrameCost
{
    private const float Frame = 1f / 60f;
    private const int Measured = 600;

    public static void Run(string[] args)
    {
        Output.ShowOnlyErrors();
        var count = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 150;
        DataFolder.Root = Directory.CreateTempSubdirectory("frame-").FullName;
        Rand.Seed(3);
        GameBoot.Start();
        Fill(count);
        Simulate(count);
        if (HasDisplay()) Draw();
        Directory.Delete(DataFolder.Root, recursive: true);
    }

    private static bool HasDisplay() => !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };

    /// <summary>A fight that nobody wins: the enemies outlive every punch and the fighter every blow.</summary>
    private static void Fill(int count)
    {
        Loop.Run(4f);
        // Nobody takes an upgrade here, and an open offer would stop the fight.
        StatSelector.instance?.DestroyComponent();
        EnemyCreator.instance!.StopAllRoutines();
        var pool = Scene.Find<PoolingSystem>()!;
        enemyType[] kinds = [enemyType.BasicEnemy, enemyType.FastEnemy, enemyType.KickerEnemy, enemyType.FatEnemy];
        for (var i = 0; i < count; i++)
        {
            var enemy = pool.Get(kinds[i % kinds.Length], EnemyCreator.instance.GetRandomPointOutInRing(), Geometry.Yaw(0f)).Get<EnemyBehaviour>()!;
            enemy.StartEnemy(1e9f, 0f);
        }
        Time.Scale = 3f;
        Time.FixedStep = 0.06f;
        for (var i = 0; i < 60; i++)
        {
            Loop.Run(1f);
            GameManager.Instance!.StartGame(); // the first enemies bring a level or two
        }
    }

    private static void Simulate(int count)
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var clock = Stopwatch.StartNew();
        var frames = new double[Measured];
        var quiet = 0;
        for (var i = 0; i < Measured; i++)
        {
            var (before, allocated) = (clock.Elapsed.TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread());
            Loop.Step(Frame);
            Loop.Finish();
            frames[i] = clock.Elapsed.TotalMilliseconds - before;
            if (GC.GetAllocatedBytesForCurrentThread() == allocated) quiet++;
        }
        Array.Sort(frames);
        Console.WriteLine($"{count} enemies at triple speed, {Measured} frames");
        // What else runs on the machine lengthens some frames, but hardly the middle one.
        Console.WriteLine($"simulation: {frames[Measured / 2]:0.000} ms for the middle frame, {frames.Average():0.000} on average, "
            + $"longest {frames[^1]:0.0} ms");
        Console.WriteLine($"allocated: {(GC.GetAllocatedBytesForCurrentThread() - bytes) / (double)Measured:0} bytes a frame; {quiet * 100 / Measured} % of " +
            $"the frames none");
    }

    private static void Draw()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitWindow(720, 1560, "bench");
        var world = new WorldRenderer(MeshLibrary.Begin());
        var ui = new UiRenderer();
        world.LoadAll();
        foreach (var (width, height) in (ReadOnlySpan<(int, int)>)[(720, 1560), (1920, 1080)])
        {
            Raylib.SetWindowSize(width, height);
            while (Raylib.GetRenderWidth() != width) Raylib.PollInputEvents();
            UiSystem.Resize(width, height);
            ui.Resize();
            world.Resize();
            Console.WriteLine($"{width} x {height}");
            Draw(world, ui);
        }
        Raylib.CloseWindow();
    }

    private static void Draw(WorldRenderer world, UiRenderer ui)
    {
        var view = Scene.Find<CameraBrain>()!.View;

        // In turns, so that a busy machine slows both alike.
        double whole = 0, bare = 0;
        for (var i = 0; i < 44; i++)
        {
            var clock = Stopwatch.StartNew();
            Loop.Step(Frame);
            Raylib.BeginDrawing();
            world.Draw(view);
            ui.Draw();
            Raylib.EndDrawing();
            Loop.Finish();
            var full = clock.Elapsed.TotalMilliseconds;
            clock.Restart();
            Raylib.BeginDrawing();
            world.Redraw();
            Raylib.EndDrawing();
            if (i < 4) continue;
            whole += full / 40.0;
            bare += clock.Elapsed.TotalMilliseconds / 40.0;
        }
        Console.WriteLine($"drawing: {world.DrawCalls} + {ui.DrawCalls} draw calls, {world.Triangles:N0} triangles");
        Console.WriteLine($"a frame with its picture: {whole:0.0} ms; the same triangles alone: {bare:0.0} ms; {whole / bare:0.00} times");
        foreach (var quality in PicturePace.Steps)
        {
            world.Quality = quality;
            Raylib.BeginDrawing();
            if (Fragments.Count(world.Redraw) is { } millions)
                Console.WriteLine($"at {quality:0.00} pixels for one of the window: {millions:0.0} million shaded");
            Raylib.EndDrawing();
        }
        world.Quality = PicturePace.Steps[0];
    }
}
