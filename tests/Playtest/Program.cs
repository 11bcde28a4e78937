using System.Diagnostics;
using System.Globalization;
using Korvane.Desktop.Window;
using Korvane.Playtest;

// Playtest FILE --out DIR [--data DIR] [--seed N] [--remote FILE.json] [--date 2026-01-31T12:00] [--speed N] [--size WxH]
// Plays the program through its window, step by step, and fails at the first step that does.
try
{
    var options = LaunchOptions.Parse(args, out var rest);
    string? file = null, pictures = ".";
    var (speed, first, passed) = (1f, 0, 0);
    for (var i = 0; i < rest.Count; i++)
    {
        if (rest[i] == "--out") pictures = rest[++i];
        else if (rest[i] == "--speed") speed = LaunchOptions.Number(rest[++i]);
        else if (rest[i] == "--first") first = (int)LaunchOptions.Number(rest[++i]);
        else if (rest[i] == "--passed") passed = (int)LaunchOptions.Number(rest[++i]);
        else file = rest[i];
    }
    if (file is null) throw new LaunchException("Which script? Playtest FILE --out DIR");
    Directory.CreateDirectory(pictures);
    if (options.DataFolder is null)
    {
        // A new player, whatever was played here before
        options = options with { DataFolder = Path.Combine(pictures, "data") };
        if (first == 0 && Directory.Exists(options.DataFolder)) Directory.Delete(options.DataFolder, recursive: true);
    }
    if (options.Width == 0) options = options with { Width = 720, Height = 1560 };

    var steps = Step.Read(file);
    var clock = Stopwatch.StartNew();
    using (var window = new GameWindow(options, hasSound: false))
    {
        // Coarser frames play faster; the game's own speed stays what the player chose.
        var player = new Player(window, pictures, speed / 60f);
        for (var i = first; i < steps.Count; i++)
        {
            var step = steps[i];
            if (step.Word == "quit") break;
            if (step.Word == "restart")
            {
                window.Dispose();
                return Restart(i + 1, passed + 1);
            }
            var problem = window.IsOpen ? player.Do(step) : "the game has ended";
            Console.WriteLine($"{(problem is null ? "ok  " : "FAIL")} {step.Line,3} {step.Text}{(problem is null ? "" : ": " + problem)}  [{clock.ElapsedMilliseconds / 1000.0:0.0} s]");
            if (problem is null)
            {
                passed++;
                continue;
            }
            player.Do(new Step(0, "", "shot", ["failed"]));
            Console.WriteLine($"{passed} passed, 1 failed");
            return 1;
        }
    }
    Console.WriteLine($"{passed} passed, 0 failed");
    return 0;
}
catch (LaunchException error)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}

// A new process, like a player who starts the program again
int Restart(int first, int passed)
{
    var again = new ProcessStartInfo(Environment.ProcessPath!);
    foreach (var argument in args) again.ArgumentList.Add(argument);
    foreach (var (name, value) in new[] { ("--first", first), ("--passed", passed) })
    {
        again.ArgumentList.Add(name);
        again.ArgumentList.Add(value.ToString(CultureInfo.InvariantCulture));
    }
    using var process = Process.Start(again)!;
    process.WaitForExit();
    return process.ExitCode;
}
