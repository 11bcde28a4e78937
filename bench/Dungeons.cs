using System.Globalization;
using Korvane.Engine;
using Korvane.Game;

namespace Korvane.Bench;

/// <summary>
/// Sends players of each chapter into the dungeons, with the pets that they wear and without any, and prints how their fights at each level end:
/// the wins, and in what time. <c>dungeons FOLDER [chapters 1-14, from 0] [levels 1,4,8,12] [tries 2] [dungeon]</c>. The folder keeps the
/// players' saves for the next time.
/// </summary>
internal static class Dungeons
{
    private const float Frame = 1f / 30f, Longest = 240f;
    private const int Players = 2;

    private sealed record Result(bool IsWon, float Seconds, float HealthLeft);

    public static void Run(string[] args)
    {
        Output.ShowOnlyErrors();
        var saves = Path.GetFullPath(args[0]);
        var chapters = Numbers(args.ElementAtOrDefault(1) ?? "1-14", '-');
        var levels = Numbers(args.ElementAtOrDefault(2) ?? "1,4,8,12", ',');
        var tries = Numbers(args.ElementAtOrDefault(3) ?? "2", ',')[0];
        for (var player = 0; player < Players; player++)
            if (!Directory.Exists(SaveOf(saves, player, chapters[^1]))) Career.Visit(player, chapters[^1], chapter => Keep(SaveOf(saves, player, chapter)));
        foreach (var dungeon in Game.Data.DungeonTable.Create().Where(d => args.Length < 5 || d.dungeonName.Contains(args[4], StringComparison.Ordinal)))
        {
            Console.WriteLine($"{dungeon.dungeonName}: won, seconds, health left; with pets | without");
            Console.WriteLine("chapter " + string.Concat(levels.Select(static l => $"{"level " + l,-34}")));
            for (var chapter = Math.Max(chapters[0], dungeon.unlockChapterCount - 1); chapter <= chapters[^1]; chapter++)
            {
                Console.Write($"{chapter + 1,-8}");
                foreach (var level in levels) Console.Write($"{Show(level, hasPets: true) + " | " + Show(level, hasPets: false),-34}");
                Console.WriteLine();

                string Show(int level, bool hasPets)
                {
                    var fights = Enumerable.Range(0, tries * Players)
                        .Select(i => Fight(SaveOf(saves, i % Players, chapter), dungeon.dungeonName, level, hasPets, seed: i)).ToList();
                    return $"{fights.Average(f => f.IsWon ? 1f : 0f),4:0%} {fights.Average(f => f.Seconds),3:0} {fights.Average(f => f.HealthLeft),4:0%}";
                }
            }
        }
    }

    private static int[] Numbers(string text, char between) => [.. text.Split(between).Select(static n => int.Parse(n, CultureInfo.InvariantCulture))];

    private static string SaveOf(string folder, int player, int chapter) => Path.Combine(folder, $"player{player}-chapter{chapter}");

    private static void Keep(string folder)
    {
        SaveManager.Instance!.SaveGame();
        Copy(DataFolder.Root, folder);
    }

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true);
    }

    private static Result Fight(string save, string dungeon, int level, bool hasPets, int seed)
    {
        DataFolder.Root = Directory.CreateTempSubdirectory("dungeons-").FullName;
        try
        {
            Copy(save, DataFolder.Root);
            Rand.Seed(seed);
            GameBoot.Start();
            Loop.Run(0.5f, Frame);
            if (!hasPets)
                foreach (var pet in Owned.Pets.Worn.OfType<Pet>().ToList()) Owned.Pets.TakeOff(pet);
            var menu = DungeonHandler.instance!;
            var card = menu.Dungeons.First(d => d.dungeonInfo.dungeonName == dungeon);
            card.SetDungeonData(1, level);
            menu.SelectDungeon(card);
            menu.Enter();
            Loop.Run(1f, Frame);
            var (seconds, last) = (0f, 0f);
            for (var all = 0f; CurrentRun.Instance!.Outcome == RunOutcome.Open && all < Longest; all += Frame)
            {
                if (Scene.Find<OfferCard>() is { } offer) offer.CompleteStat();
                Loop.Run(Frame, Frame);
                if (CurrentRun.Instance.IsStarted) seconds += Frame;
                last = HpBehaviour.Instance?.GetHPRatio ?? last;
            }
            return new Result(CurrentRun.Instance.Outcome == RunOutcome.Won, seconds, last);
        }
        finally
        {
            Loop.Reset();
            PlatformPrefs.Forget();
            Directory.Delete(DataFolder.Root, recursive: true);
        }
    }
}
