using System.Globalization;
using System.Numerics;
using Korvane.Engine;
using Korvane.Game;
using Korvane.Game.Core;
using Korvane.Game.Run;

namespace Korvane.Bench;

/// <summary>
/// Taps whatever is on the screen, at any moment, resizes the window, leaves and kills the program, and prints each error once with how
/// often it came. <c>wander [minutes 30] [seed 1] [rich]</c>
/// </summary>
internal static class Wander
{
    private const float Frame = 1f / 30f;

    private static readonly (float Width, float Height)[] Windows = [(720f, 1560f), (540f, 1170f), (1440f, 2560f), (1600f, 900f)];
    private static readonly Dictionary<string, int> Errors = [];
    private static readonly Queue<string> Steps = [];

    public static void Run(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var minutes = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 30;
        var seed = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 1;
        DataFolder.Root = Directory.CreateTempSubdirectory("wander-").FullName;
        Log.Sink = Listen;
        Rand.Seed(seed);
        var chance = new Random(seed);
        GameBoot.Start();
        Loop.Run(1f, Frame);
        if (args.Length > 2) MakeRich();
        var taps = new Dictionary<string, int>();
        var buttons = new List<Button>();
        for (var seconds = 0f; seconds < minutes * 60f;)
        {
            var dice = chance.Next(1000);
            if (dice < 3) Restart(isKilled: dice == 0);
            else if (dice < 6)
            {
                var (width, height) = Windows[chance.Next(Windows.Length)];
                UiSystem.Resize(width, height);
                Remember($"window {width} x {height}");
            }
            buttons.Clear();
            Scene.FindAll(buttons);
            buttons.RemoveAll(static b => b.Get<UiNode>() is not { } node || !IsOnScreen(node));
            if (buttons.Count > 0)
            {
                var button = buttons[chance.Next(buttons.Count)];
                var name = button.Object.Name;
                taps[name] = taps.GetValueOrDefault(name) + 1;
                Remember("tap " + name);
                Pointer.Press(button.Get<UiNode>()!.CanvasRect.Center);
                Loop.Run(Frame * chance.Next(1, 4), Frame);
                Pointer.Release();
            }
            var wait = chance.Next(5) == 0 ? chance.Next(10, 60) : chance.Next(1, 10);
            Loop.Run(Frame * wait, Frame);
            seconds += Frame * (wait + 2);
        }
        Console.WriteLine($"{taps.Values.Sum()} taps on {taps.Count} buttons; chapter {SaveLoadManager.GetChapter() + 1}");
        Console.WriteLine("rarest: " + string.Join(", ", taps.OrderBy(t => t.Value).Take(40).Select(t => $"{t.Key} {t.Value}")));
        foreach (var (error, count) in Errors.OrderByDescending(e => e.Value)) Console.WriteLine($"{count,5} x {error}");
    }

    private static bool IsOnScreen(UiNode node)
    {
        var at = node.CanvasRect.Center;
        return MathF.Abs(at.X) < UiSystem.FullSize.X / 2f && MathF.Abs(at.Y) < UiSystem.FullSize.Y / 2f;
    }

    private static void Remember(string step)
    {
        Steps.Enqueue(step);
        if (Steps.Count > 8) Steps.Dequeue();
    }

    private static void Listen(string line)
    {
        if (!line.StartsWith("error", StringComparison.Ordinal) && !line.Contains("integrity", StringComparison.Ordinal)) return;
        if (!Errors.TryAdd(line, 1)) Errors[line]++;
        else Console.WriteLine($"after {string.Join(" > ", Steps)}:\n  {line}");
    }

    internal static void Restart(bool isKilled)
    {
        Remember(isKilled ? "killed" : "restart");
        if (!isKilled) Loop.Shutdown();
        Loop.Reset();
        PlatformPrefs.Forget();
        GameBoot.Start();
        Loop.Run(1f, Frame);
    }

    internal static void MakeRich()
    {
        SaveLoadManager.SetChapter(7);
        SaveLoadManager.SetTutorial("Firslogin", 1);
        foreach (var currency in Enum.GetValues<CurrencyTypes>()) CurrenciesHandler.GetInstance()!.UpdateCurrency(5000f, currency);
        foreach (var kind in Enum.GetValues<Korvane.Game.Loot.ChestTypes>()) SaveLoadManager.SetChestValue(kind, 20);
        Loop.Run(1f, Frame);
        Restart(isKilled: false);
    }
}
