using System.Globalization;
using Korvane.Engine;
using Korvane.Game;

namespace Korvane.Bench;

/// <summary>
/// Plays the game as its players do, from the first start on: run after run, and between them the shops, each as the buttons do it.
/// Prints how long each chapter holds a player up, and how its fights look: medians. <c>career [players 4, or 4-7] [runs 40]
/// [buys | all | advised | nothing] [one | tutorial | most] [first] [films] [claims] [everything] ... [each] [FOLDER]</c>; the words are those of
/// <see cref="CareerHabits"/> and <see cref="Habit"/>. A player's number decides his luck, so kinds of players can be compared one to one.
/// </summary>
internal static class Career
{
    private const float Frame = Evening.Frame;

    /// <summary>Eight runs are an evening, and with it a day.</summary>
    private const int RunsADay = 8;

    /// <summary>In the menu between two runs.</summary>
    private const float SecondsOfShopping = 90f;

    public static void Run(string[] args)
    {
        Output.ShowOnlyErrors();
        // By number, so that several programs can share the work.
        var players = (args.Length > 0 ? args[0] : "4").Split('-').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        var first = players.Length > 1 ? players[0] : 0;
        var runs = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 40;
        var habits = CareerHabits.Read(args.Skip(2));
        var attempts = Enumerable.Range(first, players.Length > 1 ? players[1] - first + 1 : players[0]).SelectMany(p => Play(p, runs, habits)).ToList();
        Console.WriteLine(habits);
        CareerReport.Print(attempts, RunsADay);
    }

    /// <summary>One career until a chapter is reached. At the first visit to the menu in each chapter the caller gets its number.</summary>
    public static void Visit(int player, int lastChapter, Action<int> visit)
    {
        var known = 0;
        Play(player, runs: int.MaxValue, new CareerHabits(), atHome: () =>
        {
            if (SaveLoadManager.GetChapter() <= known) return true;
            visit(known = SaveLoadManager.GetChapter());
            return known < lastChapter;
        });
    }

    /// <param name="atHome">Whether he goes on after a visit to the menu.</param>
    private static List<Attempt> Play(int player, int runs, CareerHabits habits, Func<bool>? atHome = null)
    {
        var folder = Directory.CreateTempSubdirectory("career-").FullName;
        var attempts = new List<Attempt>();
        Evening.Player = habits;
        Shopping.ForgetAdvice();
        Daily.Forget();
        try
        {
            DataFolder.Root = folder;
            Rand.Seed(player * 7919 + 3);
            foreach (var file in habits.From is null ? [] : Directory.GetFiles(habits.From)) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
            var start = new DateTimeOffset(2031, 5, 20, 18, 0, 0, TimeSpan.Zero);
            if (habits.From is not null && DateTimeOffset.TryParse(SaveFile.Read(DataFolder.Read("game.save")).lastSaveDate, out var last))
                start = last.AddDays(1);
            var day = 0;
            Evening.Seconds = 0.0;
            Clock.Source = () => start.AddDays(day).AddSeconds(Evening.Seconds);
            GameBoot.Start();
            Loop.Run(1f, Frame);
            while (attempts.Count < runs)
            {
                if (attempts.Count / RunsADay > day)
                {
                    // He closes the game for the night.
                    Loop.Shutdown();
                    PlatformPrefs.Forget();
                    (day, Evening.Seconds) = (day + 1, 0.0);
                    GameBoot.Start();
                    Loop.Run(1f, Frame);
                }
                var (arms, merges) = (0, 0);
                if (attempts.Count % RunsADay == 0)
                {
                    Daily.Visit();
                    Shop();
                }
                var screen = InGameUI.instance!;
                Start(screen, habits);
                Loop.Run(0.2f, Frame);
                var chapter = SaveLoadManager.GetChapter();
                var stats = PlayerStatController.instance!;
                var (damage, health, rate) = (stats.Damage, stats.MaxHP, stats.Rate);
                var (multiplier, began) = (screen.Run.Multiplier, Evening.Seconds);
                var gems = CurrenciesHandler.GetInstance()!.GetAmount(CurrencyTypes.Gem);
                using var meter = new FightMeter(GameManager.Instance!);
                Evening.Until(() => screen.levelCompletePanel!.Visible || screen.levelFailPanel!.Visible, 900f, meter);
                var won = screen.Run.Outcome == RunOutcome.Won;
                attempts.Add(new Attempt(player, chapter, won, (float)(Evening.Seconds - began) / 60f, damage, health, rate,
                    PlayerBehaviour.Instance!.GetExtraArmCount, gems, PowerBarBehaviour.Instance.GetLevel, multiplier, meter));
                Loop.Run(4f, Frame);
                if (!won) attempts[^1].Advice = screen.failAdvice!.Text;
                Evening.LeaveRun(screen);
                Evening.Until(() => !CurrentRun.Instance!.IsStarted && !InGameUI.instance!.isLoading, 60f);
                Loop.Run(1f, Frame);
                attempts[^1].Coins = CurrenciesHandler.GetInstance()!.GetAmount(CurrencyTypes.Coins);
                Daily.Collect();
                Shop();
                (attempts[^1].ArmsBought, attempts[^1].Merges) = (arms, merges);
                Loop.Run(2f, Frame);
                Evening.Seconds += SecondsOfShopping;
                if (atHome?.Invoke() == false) break;
                if (habits.Each) CareerReport.PrintRun(attempts.Count, attempts[^1]);

                void Shop()
                {
                    if (InGameUI.instance!.levelStarted) return; // a new player's first fight begins by itself
                    if (habits.Shops == "advised") Shopping.FollowAdvice(attempts.LastOrDefault()?.Advice ?? "");
                    if (habits.Shops is not ("buys" or "all")) return;
                    var (newArms, newMerges) = Shopping.Spree();
                    (arms, merges) = (arms + newArms, merges + newMerges);
                }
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

    /// <summary>Before energy opens there is nothing to choose. Afterwards he waits until it suffices, and pays as much as he likes and has.</summary>
    private static void Start(InGameUI screen, CareerHabits habits)
    {
        if (habits.Has(Habit.Fast) && GameSpeedController.Instance is { IsSpeedUpUnlocked: true, IsDoubleSpeedActive: false } speed) speed.ToggleDoubleSpeed();
        if (screen.levelStarted) return;
        if (!GameEnergyController.IsEnergyUnlocked())
        {
            screen.StartLevel(0);
            return;
        }
        var choice = GameEnergyController.Instance!;
        for (; !choice.CanStartWithSliderValue(0); Evening.Seconds += 30.0) Loop.Run(0.1f, Frame);
        var stop = habits.EnergyStop;
        while (!choice.CanStartWithSliderValue(stop)) stop--;
        choice.SetEnergyValue(stop);
        GameEnergyController.StartRun();
    }
}
