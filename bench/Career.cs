using System.Globalization;
using Korvane.Engine;
using Korvane.Game;

namespace Korvane.Bench;

/// <summary>
/// Plays the game as its players do, from the first start on: run after run, and between them the shops, each as the buttons do it.
/// Prints how long each chapter holds a player up, and how its fights look: medians. <c>career [players 4, or 4-7] [runs 40] [buys |
/// all | advised | nothing] [each] [FOLDER]</c>. Whoever does "all" also fights in the dungeons and takes what each day gives. With a folder
/// the careers go on from the save in it, so that nobody waits for the late game.
/// </summary>
internal static class Career
{
    private const float Frame = 1f / 30f;

    /// <summary>Eight runs are an evening, and with it a day.</summary>
    private const int RunsADay = 8;

    private static readonly Dictionary<string, int> _advice = [];

    /// <summary>A save with which the careers begin.</summary>
    private static string? _from;

    private sealed record Attempt(int Player, int Chapter, bool IsWon, float Minutes, float Damage, float Health, float Rate, int Arms, float Gems,
        int Level, FightMeter Fight)
    {
        /// <summary>In the purse when the shops open.</summary>
        public float Coins { get; set; }

        /// <summary>With the coins of this run.</summary>
        public int ArmsBought { get; set; }
        public int Merges { get; set; }
    }

    public static void Run(string[] args)
    {
        Output.ShowOnlyErrors();
        // By number, so that several programs can share the work.
        var players = (args.Length > 0 ? args[0] : "4").Split('-').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        var first = players.Length > 1 ? players[0] : 0;
        var runs = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 40;
        var habit = args.Length < 3 ? "buys" : args[2];
        var each = args.Length > 3;
        _from = args.Length > 4 ? Path.GetFullPath(args[4]) : null;
        var attempts = Enumerable.Range(first, players.Length > 1 ? players[1] - first + 1 : players[0]).SelectMany(p => Play(p, runs, habit, each)).ToList();
        Console.WriteLine($"{"chapter",-9}{"players",9}{"first try",11}{"tries",7}{"minutes",9}{"damage",9}"
            + $"{"health",9}{"rate",7}{"arms",6}{"level",7}{"gems",8}{"| boss s",9}{"attacks",9}{"punches",9}{"alone",7}{"hidden",8}");
        // A career of months has too many chapters for a line each.
        var pace = attempts.Max(static a => a.Chapter) < 30 ? 1 : 10;
        foreach (var chapter in attempts.GroupBy(a => a.Chapter / pace * pace).OrderBy(g => g.Key))
        {
            var byPlayer = chapter.GroupBy(a => a.Player).ToList();
            Console.WriteLine($"{chapter.Key + 1,-9}{byPlayer.Count,9}{byPlayer.Average(p => p.First().IsWon ? 1f : 0f),11:0%}"
                + $"{byPlayer.Average(p => p.Count() / (float)p.DistinctBy(static a => a.Chapter).Count()),7:0.0}"
                + $"{chapter.Average(a => a.Minutes),9:0.0}{chapter.Average(a => a.Damage),9:0}{chapter.Average(a => a.Health),9:0}"
                + $"{chapter.Average(a => a.Rate),7:0.00}{chapter.Average(a => a.Arms),6:0.0}{chapter.Average(a => a.Level),7:0}"
                + $"{chapter.Average(a => a.Gems),8:0}"
                + $"{Median(chapter.Where(a => a.Fight.BossSeconds > 0f), f => f.BossSeconds),9:0.0}"
                + $"{Median(chapter.Where(a => a.IsWon), f => f.BossAttacks),9:0}"
                + $"{Median(chapter, f => f.PunchesForAKill),9:0.00}{Median(chapter, f => f.Alone),7:0%}{Median(chapter, f => f.Hidden),8:0%}");
        }
        var lost = attempts.Where(a => !a.IsWon).Select(a => a.Coins).DefaultIfEmpty().ToList();
        Console.WriteLine($"coins after a lost run: {lost.Min():0} to {lost.Max():0}, {lost.Average():0} on average; first fight with an extra arm: "
            + string.Join(", ", attempts.GroupBy(a => a.Player)
            .Select(p => p.ToList().FindIndex(a => a.Arms > 0) is >= 0 and var run ? $"{run + 1}" : "none")));
        var evenings = attempts.GroupBy(a => a.Player).SelectMany(p => p.Chunk(RunsADay)).Where(static e => e.Length == RunsADay).ToList();
        if (evenings.Count > 0)
            Console.WriteLine($"evenings of {RunsADay} runs: {evenings.Count}, with an arm {evenings.Average(e => e.Any(a => a.ArmsBought > 0) ? 1f : 0f):0%}, "
                + $"with a merge {evenings.Average(e => e.Any(a => a.Merges > 0) ? 1f : 0f):0%}, won {attempts.Average(a => a.IsWon ? 1f : 0f):0%}");
        Console.WriteLine("advice after a lost run: " + string.Join(", ", _advice.Select(a => $"{a.Value} x \"{a.Key.ReplaceLineEndings(" ")}\"")));
        Console.WriteLine("punches by kind: "
            + string.Join(", ", attempts.SelectMany(a => a.Fight.Kinds).GroupBy(k => k.Kind).OrderBy(g => g.Key)
            .Select(g => $"{g.Key} {g.Average(k => k.Punches):0.0}")));

        static float Median(IEnumerable<Attempt> fights, Func<FightMeter, float> value)
        {
            var all = fights.Select(a => value(a.Fight)).Order().ToList();
            return all.Count > 0 ? all[all.Count / 2] : 0f;
        }
    }

    /// <summary>One career until a chapter is reached. At the first visit to the menu in each chapter the caller gets its number.</summary>
    public static void Visit(int player, int lastChapter, Action<int> visit)
    {
        var known = 0;
        Play(player, runs: int.MaxValue, "buys", each: false, atHome: () =>
        {
            if (SaveLoadManager.GetChapter() <= known) return true;
            visit(known = SaveLoadManager.GetChapter());
            return known < lastChapter;
        });
    }

    /// <param name="atHome">Whether he goes on after a visit to the menu.</param>
    private static List<Attempt> Play(int player, int runs, string habit, bool each, Func<bool>? atHome = null)
    {
        var folder = Directory.CreateTempSubdirectory("career-").FullName;
        var attempts = new List<Attempt>();
        Shopping.ForgetAdvice();
        Daily.Forget();
        try
        {
            DataFolder.Root = folder;
            Rand.Seed(player * 7919 + 3);
            foreach (var file in _from is null ? [] : Directory.GetFiles(_from)) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
            var start = new DateTimeOffset(2031, 5, 20, 18, 0, 0, TimeSpan.Zero);
            if (_from is not null && DateTimeOffset.TryParse(SaveFile.Read(DataFolder.Read("game.save")).lastSaveDate, out var last)) start = last.AddDays(1);
            Clock.Source = () => start.AddDays(attempts.Count / RunsADay).AddMinutes(attempts.Count % RunsADay * 10);
            GameBoot.Start();
            Loop.Run(1f, Frame);
            while (attempts.Count < runs)
            {
                if (habit == "all" && attempts.Count % RunsADay == 0) Daily.Visit();
                var screen = InGameUI.instance!;
                if (!screen.levelStarted) screen.StartLevel(0); // who waits has energy
                Loop.Run(0.2f, Frame);
                var chapter = SaveLoadManager.GetChapter();
                var stats = PlayerStatController.instance!;
                var (damage, health, rate) = (stats.Damage, stats.MaxHP, stats.Rate);
                var seconds = 0f;
                var gems = CurrenciesHandler.GetInstance()!.GetAmount(CurrencyTypes.Gem);
                using var meter = new FightMeter(GameManager.Instance!);
                Until(() => screen.levelCompletePanel!.Visible || screen.levelFailPanel!.Visible, 900f, ref seconds, meter);
                var won = screen.Run.Outcome == RunOutcome.Won;
                attempts.Add(new Attempt(player, chapter, won, seconds / 60f, damage, health, rate, PlayerBehaviour.Instance!.GetExtraArmCount, gems,
                    PowerBarBehaviour.Instance.GetLevel, meter));
                Loop.Run(4f, Frame);
                var advice = won ? "" : screen.failAdvice!.Text;
                if (!won) _advice[advice] = _advice.GetValueOrDefault(advice) + 1;
                if (won) screen.SkipDoubleLoot();
                else screen.LoadBaseSceneAfterFailInterstitial();
                Until(() => !CurrentRun.Instance!.IsStarted && !InGameUI.instance!.isLoading, 60f, ref seconds);
                Loop.Run(1f, Frame);
                attempts[^1].Coins = CurrenciesHandler.GetInstance()!.GetAmount(CurrencyTypes.Coins);
                if (habit == "all") Daily.Collect();
                if (habit is "buys" or "all") (attempts[^1].ArmsBought, attempts[^1].Merges) = Shopping.Spree();
                else if (habit == "advised") Shopping.FollowAdvice(advice);
                Loop.Run(2f, Frame);
                if (atHome?.Invoke() == false) break;
                if (each) Console.WriteLine($"player {player}, run {attempts.Count}: {attempts[^1]}, boss {attempts[^1].Fight.BossSeconds:0.0} s, "
                    + $"{attempts[^1].Fight.PunchesForAKill:0.00} punches a kill\n   "
                    + string.Join(", ", Enum.GetValues<CurrencyTypes>().Select(t => $"{t} {CurrenciesHandler.GetInstance()!.GetAmount(t):0}"))
                    + $"; talents {SaveLoadManager.GetTotalTalentUpgrade()}/{SaveLoadManager.GetTalentSlotPurchaseCount()}"
                    + $", pets {SkillHandler.Instance?.TotalCardCount}"
                    + $", ring {RingUpgradeController.GetSavedPurchaseCount()}"
                    + $", keys {SaveLoadManager.GetChestValue(ChestTypes.wood)}/{SaveLoadManager.GetChestValue(ChestTypes.skull)}"
                    + $"/{SaveLoadManager.GetChestValue(ChestTypes.collectible)}"
                    + $", items {Owned.Items.Items.Count}, "
                    + $"areas {string.Join('/', Owned.Areas.Areas.SelectMany(a => a.Upgrades).Select(Owned.Areas.GetLevelFor))}, lessons " +
                        $"{string.Join('/', Owned.Stats.stats.Select(s => s.Level))}, mission {SaveLoadManager.GetMission()}, "
                    + "worn " + string.Join(" ", Enum.GetValues<ItemSlot>().Select(s => Owned.Items.Worn(s)).Where(i => i is not null)
                        .Select(i => $"{i!.slot}:{i.itemRarity}/{i.level}")));
            }
        }
        finally
        {
            Clock.UseSystemClock();
            Loop.Reset();
            PlatformPrefs.Forget();
            Directory.Delete(folder, recursive: true);
        }
        return attempts;
    }

    private static void Until(Func<bool> isDone, float atMost, ref float seconds, FightMeter? meter = null)
    {
        for (var end = seconds + atMost; !isDone() && seconds < end; seconds += Frame)
        {
            // Takes any card.
            if (Scene.Find<OfferCard>() is { } card) card.CompleteStat();
            if (FilmScreen.IsOpen) UiSystem.Find("Leave")?.Node.Object.GetInParents<Button>()?.Click();
            Loop.Step(Frame);
            Loop.Finish();
            meter?.Step(Frame * Time.Scale);
        }
    }
}
