namespace Korvane.Bench;

/// <summary>One run of a career.</summary>
internal sealed record Attempt(int Player, int Chapter, bool IsWon, float Minutes, float Damage, float Health, float Rate, int Arms, float Gems,
    int Level, float Multiplier, FightMeter Fight)
{
    /// <summary>What the panel of a lost run advised.</summary>
    public string Advice { get; set; } = "";

    /// <summary>In the purse when the shops open.</summary>
    public float Coins { get; set; }

    /// <summary>With the coins of this run, or in the morning before it.</summary>
    public int ArmsBought { get; set; }
    public int Merges { get; set; }
}

/// <summary>
/// What careers were like: chapter by chapter, evening by evening, and over the months. The game is tuned so that most kinds of players win 55
/// to 80 % from run 6 on, meet a boss for 11 to 25 s, and buy an arm in nine of ten evenings and merge in at least four. Who sees films wins
/// more in the first three evenings, since one doubles the gems that come with the ring; who does everything that a day offers hardly ever loses.
/// </summary>
internal static class CareerReport
{
    /// <summary>Before it nobody has a choice of energy.</summary>
    private const int FirstChoice = 5;

    private const int DaysInRow = 10;

    public static void Print(List<Attempt> attempts, int runsADay)
    {
        PrintChapters(attempts);
        var careers = attempts.GroupBy(a => a.Player).Select(p => p.ToList()).ToList();
        var lost = attempts.Where(a => !a.IsWon).Select(a => a.Coins).DefaultIfEmpty().ToList();
        Console.WriteLine($"coins after a lost run: {lost.Min():0} to {lost.Max():0}, {lost.Average():0} on average; first fight with an extra arm: "
            + string.Join(", ", careers.Select(p => p.FindIndex(a => a.Arms > 0) is >= 0 and var run ? $"{run + 1}" : "none")));

        // The first tries of a chapter are fought without arms, those after a defeat with what it paid.
        var later = careers.SelectMany(p => p.Skip(FirstChoice).Zip(p.Skip(FirstChoice - 1), (run, before) => (run, IsRevenge: !before.IsWon))).ToList();
        Console.WriteLine($"from run {FirstChoice + 1} on: loot x{Mean(later, r => r.run.Multiplier):0.00}, won {Mean(later, Won):0%}, after a defeat "
            + $"{Mean(later.Where(r => r.IsRevenge), Won):0%}; boss {Boss(later.Select(r => r.run)):0.0} s, "
            + $"after a defeat {Boss(later.Where(r => r.IsRevenge).Select(r => r.run)):0.0} s; longest row of defeats {careers.Max(LongestDefeat)}");

        var evenings = careers.SelectMany(p => p.Chunk(runsADay)).Where(e => e.Length == runsADay).ToList();
        if (evenings.Count > 0)
            Console.WriteLine($"evenings of {runsADay} runs: {evenings.Count}, with an arm {Mean(evenings, e => e.Any(a => a.ArmsBought > 0) ? 1f : 0f):0%}, "
                + $"with a merge {Mean(evenings, e => e.Any(a => a.Merges > 0) ? 1f : 0f):0%}, won {Mean(attempts, a => a.IsWon ? 1f : 0f):0%}; "
                + $"wins in the first one: {string.Join(", ", careers.Select(p => p.Take(runsADay).Count(a => a.IsWon)))}");
        if (careers.Max(p => p.Count) > DaysInRow * runsADay) PrintDays(careers, runsADay);
        Console.WriteLine("advice after a lost run: " + string.Join(", ", attempts.Where(a => !a.IsWon).GroupBy(a => a.Advice)
            .Select(a => $"{a.Count()} x \"{a.Key.ReplaceLineEndings(" ")}\"")));
        Console.WriteLine("punches by kind: "
            + string.Join(", ", attempts.SelectMany(a => a.Fight.Kinds).GroupBy(k => k.Kind).OrderBy(g => g.Key)
            .Select(g => $"{g.Key} {g.Average(k => k.Punches):0.0}")));

        static float Won((Attempt Run, bool) r) => r.Run.IsWon ? 1f : 0f;
    }

    /// <summary>One run, and what its player has after it and after the shops.</summary>
    public static void PrintRun(int number, Attempt run)
    {
        Console.WriteLine($"player {run.Player}, run {number}: chapter {run.Chapter + 1} {(run.IsWon ? "won" : "lost")} after {run.Minutes:0.0} min, "
            + $"boss {run.Fight.BossSeconds:0.0} s, {run.Fight.PunchesForAKill:0.00} punches a kill; damage {run.Damage:0}, health {run.Health:0}, "
            + $"rate {run.Rate:0.00}, arms {run.Arms}, level {run.Level}, loot x{run.Multiplier:0.0}; bought {run.ArmsBought} arms, {run.Merges} merges");
        Console.WriteLine("   "
            + string.Join(", ", Enum.GetValues<CurrencyTypes>().Select(static t => $"{t} {CurrenciesHandler.GetInstance()!.GetAmount(t):0}"))
            + $"; talents {SaveLoadManager.GetTotalTalentUpgrade()}/{SaveLoadManager.GetTalentSlotPurchaseCount()}"
            + $", pets {SkillHandler.Instance?.TotalCardCount}, ring {RingUpgradeController.GetSavedPurchaseCount()}, keys "
            + string.Join('/', ((ChestTypes[])[ChestTypes.wood, ChestTypes.skull, ChestTypes.collectible]).Select(SaveLoadManager.GetChestValue))
            + $", items {Owned.Items.Items.Count}, areas "
            + string.Join('/', Owned.Areas.Areas.SelectMany(static a => a.Upgrades).Select(Owned.Areas.GetLevelFor))
            + $", lessons {string.Join('/', Owned.Stats.stats.Select(static s => s.Level))}, mission {SaveLoadManager.GetMission()}, worn "
            + string.Join(' ', Enum.GetValues<ItemSlot>().Select(static s => Owned.Items.Worn(s)).OfType<ItemDB.Item>()
                .Select(static i => $"{i.slot}:{i.itemRarity}/{i.level}")));
    }

    private static void PrintChapters(List<Attempt> attempts)
    {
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
                + $"{chapter.Average(a => a.Gems),8:0}{Boss(chapter),9:0.0}"
                + $"{Median(chapter.Where(a => a.IsWon), f => f.BossAttacks),9:0}"
                + $"{Median(chapter, f => f.PunchesForAKill),9:0.00}{Median(chapter, f => f.Alone),7:0%}{Median(chapter, f => f.Hidden),8:0%}");
        }
    }

    private static void PrintDays(List<List<Attempt>> careers, int runsADay)
    {
        Console.WriteLine($"{"days",-9}{"won",6}{"boss s",9}{"chapter",9}");
        var length = DaysInRow * runsADay;
        for (var first = 0; careers.SelectMany(p => p.Skip(first).Take(length)).ToList() is { Count: > 0 } runs; first += length)
            Console.WriteLine($"{first / runsADay + 1,-9}{Mean(runs, a => a.IsWon ? 1f : 0f),6:0%}{Boss(runs),9:0.0}{Mean(runs, a => a.Chapter + 1),9:0}");
    }

    private static int LongestDefeat(List<Attempt> career)
    {
        var (longest, row) = (0, 0);
        foreach (var run in career) longest = Math.Max(longest, row = run.IsWon ? 0 : row + 1);
        return longest;
    }

    private static float Mean<T>(IEnumerable<T> all, Func<T, float> value) => all.Select(value).DefaultIfEmpty().Average();

    /// <summary>Seconds in the ring with him, of those who met him.</summary>
    private static float Boss(IEnumerable<Attempt> runs) => Median(runs.Where(a => a.Fight.BossSeconds > 0f), f => f.BossSeconds);

    private static float Median(IEnumerable<Attempt> runs, Func<FightMeter, float> value)
    {
        var all = runs.Select(a => value(a.Fight)).Order().ToList();
        return all.Count > 0 ? all[all.Count / 2] : 0f;
    }
}
