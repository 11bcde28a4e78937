using System.Globalization;
using System.Numerics;
using Korvane.Desktop.Window;
using Korvane.Engine;
using Korvane.Playtest;
using Raylib_cs;

namespace Korvane.Bench;

/// <summary>
/// Leaves the game open for a day: taps whatever can be tapped, through fights, pages, scenes and midnight, without a restart.
/// Tells every few hours what it holds in memory, which should soon stay the same. It needs a display. <c>day [hours 24]</c>
/// </summary>
internal static class Day
{
    private const float Frame = 1f / 15f;
    private const int FramesPerHour = (int)(3600f / Frame), FramesPerTap = 12, FramesPerPicture = 150, FramesPerFight = 1200, FramesPerVisit = 12_000;

    public static void Run(string[] args)
    {
        Output.ShowOnlyErrors();
        var hours = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 24;
        StartUp.Start("empty");
        var folder = Directory.CreateTempSubdirectory("day-").FullName;
        Play(folder, hours);
        Directory.Delete(folder, recursive: true);
    }

    private static void Play(string folder, int hours)
    {
        using var window = new GameWindow(new LaunchOptions { DataFolder = folder, Width = 720, Height = 1560, IsDeveloper = true, Seed = 3,
            Date = new DateTime(2031, 5, 20, 12, 0, 0) });
        window.Frame();
        Wander.MakeRich();

        Console.WriteLine("hour | working set, with what is to be collected, managed in use, MB | objects | scene loads | taps on buttons | files, MB");
        var (loads, chance, taps, buttons) = (0, new Random(3), new Dictionary<string, int>(), new List<Button>());
        Scene.Loaded += () => loads++;
        for (var frame = 0; frame <= hours * FramesPerHour && window.IsOpen; frame++)
        {
            if (frame % (FramesPerHour * 2) == 0) Tell(frame / FramesPerHour);
            if (frame % FramesPerTap == 0 && FindButton() is { } button) Hand.Move(UiSystem.ToWindow(button));
            if (frame % FramesPerTap == 1) Hand.Press();
            if (frame % FramesPerTap == 3) Hand.Release();
            if (frame % FramesPerFight == 0) Hand.Press(KeyboardKey.W); // wins a fight, or it would go on for good
            if (frame % FramesPerFight == 1) Hand.Release(KeyboardKey.W);
            // Some pages lead in circles. No run may be under way: the game itself never leaves one like that.
            if (frame % FramesPerVisit == 0 && InGameUI.instance is { levelStarted: false, isLoading: false }) Scene.Load(InGameUI.FightScene);
            if (frame % FramesPerPicture == 0) window.Frame();
            else window.Skip(Frame);
        }
        if (Loop.QuitRequested) Console.WriteLine("a button ended the game");

        // Of two the one that was tapped less: else nobody leaves the first pages.
        Vector2? FindButton()
        {
            buttons.Clear();
            Scene.FindAll(buttons);
            if (buttons.Count == 0) return null;
            if (chance.Next(8) == 0 && UiSystem.Find("StartEnergy") is { IsCovered: false } fight) return fight.Point;
            for (var i = 0; i < 20; i++)
            {
                var (button, other) = (buttons[chance.Next(buttons.Count)], buttons[chance.Next(buttons.Count)]);
                if (taps.GetValueOrDefault(other.Object.Name) < taps.GetValueOrDefault(button.Object.Name)) button = other;
                if (UiSystem.PointOn(button.Node) is not { IsCovered: false } found) continue;
                taps[button.Object.Name] = taps.GetValueOrDefault(button.Object.Name) + 1;
                return found.Point;
            }
            return UiSystem.Find("Close") is { IsCovered: false } way ? way.Point : null;
        }

        void Tell(int hour)
        {
            var before = Environment.WorkingSet >> 20;
            Memory.GiveBack();
            // a save may be under way
            var files = new DirectoryInfo(DataFolder.Root).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static f => f.Exists ? f.Length : 0);
            Console.WriteLine($"{hour,4} | {Environment.WorkingSet >> 20,5} {before,5} {GC.GetTotalMemory(false) / 1048576.0,7:0.0} | " +
                $"{Scene.Objects.Count,6} | {loads,5} | {taps.Values.Sum(),6} on {taps.Count,4} | {files / 1048576.0:0.0}");
        }
    }
}
