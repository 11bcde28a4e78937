/*
 * Plays a script through a real game window, prints a line for each step it carries out, and stops
 * at the first that fails. The arguments are read twice: once to find the script and this
 * program's own options, then together with the options the script brings. Player.Do carries out
 * the steps, except "quit" and "restart", which the loop handles itself. For a restart the program
 * starts itself again, hands over where to go on, and returns the exit code of that process. The
 * code is 0 when the steps passed, 1 when one failed, 2 when the run could not be set up.
 */
using System.Diagnostics;
using System.Globalization;
using Korvane.Desktop.Window;
using Korvane.Engine;
using Korvane.Playtest;

try
{
    if (args is [] or ["--help"] or ["-h"])
    {
        Console.WriteLine(Script.Help);
        return args.Length > 0 ? 0 : 2;
    }
    // Only the leftovers count here, since the script may still add options of its own.
    _ = LaunchOptions.Parse(args, out var rest);
    string? file = null, pictures = ".";
    var (speed, first, passed) = (1f, 0, 0);
    for (var i = 0; i < rest.Count; i++)
    {
        // Moves i itself, so the loop does not read the value as an option. With "--out" last at
        // index 1, i becomes 2 and rest[1] names the option in the message.
        string Next() => ++i < rest.Count ? rest[i] : throw new LaunchException($"{rest[i - 1]} needs a value.");
        switch (rest[i])
        {
            case "--out": pictures = Next(); break;
            case "--speed": speed = LaunchOptions.Number(Next()); break;
            case "--first": first = (int)LaunchOptions.Number(Next()); break;
            case "--passed": passed = (int)LaunchOptions.Number(Next()); break;
            // Must stay below the named options, as it matches whatever begins with a dash.
            case ['-', ..]: throw new LaunchException($"There is no option {rest[i]}.\n\n{Script.Help}");
            default: file = file is null ? rest[i] : throw new LaunchException($"One script at a time, not {file} and {rest[i]}."); break;
        }
    }
    if (file is null) throw new LaunchException("Which script? Playtest FILE --out DIR");
    var script = Script.Read(file);
    var options = LaunchOptions.Parse(["--size", "720x1560", .. script.Options, .. args], out _);
    if (speed is < 0.1f or > 15f) throw new LaunchException("The speed is a number from 0.1 to 15.");
    Directory.CreateDirectory(pictures);
    if (options.DataFolder is null)
    {
        // A new player, whatever was played here before
        options = options with { DataFolder = Path.Combine(pictures, "data") };
        // A restarted process has a first of at least 1 and so keeps the progress. A folder chosen
        // by the options is not emptied here.
        if (first == 0 && Directory.Exists(options.DataFolder)) Directory.Delete(options.DataFolder, recursive: true);
    }
    // The date goes on with the played time, not with the clock on the wall.
    options = options with { Date = options.Date ?? Clock.LocalNow };

    var steps = script.Steps;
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
                var date = Clock.LocalNow;
                // The window must be gone before the next process opens its own on the same data.
                // Leaving the using block disposes it a second time.
                window.Dispose();
                Console.WriteLine($"ok   {step.Line,3} {step.Text}");
                // The restart counts as passed: at index 4 after 4 passed steps, the next process
                // gets 5 and 5.
                return Restart(i + 1, passed + 1, date);
            }
            var problem = window.IsOpen ? player.Do(step) : "the game has ended";
            Console.WriteLine($"{(problem is null ? "ok  " : "FAIL")} {step.Line,3} {step.Text}{(problem is null ? "" : ": " + problem)}  " +
                $"[{clock.ElapsedMilliseconds / 1000.0:0.0} s]");
            if (problem is null)
            {
                passed++;
                continue;
            }
            if (window.IsOpen) player.Do(new Step(0, "", "shot", ["failed"]));
            Console.WriteLine($"{passed} passed, 1 failed");
            return 1;
        }
    }
    Console.WriteLine($"{passed} passed, 0 failed");
    return 0;
}
catch (Exception error) when (error is LaunchException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}

// A new process, like a player who starts the program again
int Restart(int first, int passed, DateTime date)
{
    var again = new ProcessStartInfo(Environment.ProcessPath!);
    // Started as "dotnet Playtest.dll", the process is dotnet and wants the dll first.
    if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") again.ArgumentList.Add(Environment.GetCommandLineArgs()[0]);
    // After a second restart --first and --passed stand here twice. The new values follow the old
    // ones, and the option loop keeps the last.
    foreach (var argument in args) again.ArgumentList.Add(argument);
    (string, string)[] more =
    [
        ("--first", first.ToString(CultureInfo.InvariantCulture)), ("--passed", passed.ToString(CultureInfo.InvariantCulture)),
        ("--date", date.ToString("s", CultureInfo.InvariantCulture)),
    ];
    foreach (var (name, value) in more)
    {
        again.ArgumentList.Add(name);
        again.ArgumentList.Add(value);
    }
    using var process = Process.Start(again)!;
    process.WaitForExit();
    return process.ExitCode;
}
