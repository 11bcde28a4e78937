namespace Korvane.Bench;

/// <summary>What a player presses beside START and the shops. Each is one of the words of a career.</summary>
[Flags]
internal enum Habit
{
    None = 0,

    /// <summary>Takes the first upgrade card. All others read the cards and take the best.</summary>
    First = 1,

    /// <summary>Sees the film that doubles what a run paid, won or lost, as often as the day offers it.</summary>
    Films = 2,

    /// <summary>Sees the films for all three cards, as often as they are offered.</summary>
    Claims = 4,

    /// <summary>Sees the films for new cards, until one that he likes is among them.</summary>
    Rerolls = 8,

    /// <summary>Sees the films for more tickets of the dungeons.</summary>
    Tickets = 16,

    /// <summary>Meets the giant as often as the day allows.</summary>
    Giant = 32,

    /// <summary>Takes each free pet and the gems of the shop, also those for a film.</summary>
    Presents = 64,

    /// <summary>Furnishes the rooms.</summary>
    Rooms = 128,

    Everything = Films | Claims | Rerolls | Tickets | Giant | Presents | Rooms,

    /// <summary>Plays at double speed.</summary>
    Fast = 256,
}

/// <summary>What kind of player someone is, from words in any order.</summary>
/// <param name="Shops">buys, all, advised or nothing. Whoever does "all" also fights in the dungeons and takes what each day gives.</param>
/// <param name="Energy">What he pays for a run: "one" stop and no more, the "tutorial"'s stop, or the "most" that he has.</param>
/// <param name="Each">Tells of each run.</param>
/// <param name="From">A folder with a save from which the careers go on, so that nobody waits for the late game.</param>
internal sealed record CareerHabits(string Shops = "buys", string Energy = "tutorial", Habit Habits = Habit.None, bool Each = false, string? From = null)
{
    public int EnergyStop => Energy switch { "one" => 0, "tutorial" => 2, _ => 4 };

    /// <summary>One of them is enough.</summary>
    public bool Has(Habit habit) => (Habits & habit) != 0;

    public static CareerHabits Read(IEnumerable<string> words) => words.Aggregate(new CareerHabits(), static (habits, word) => word switch
    {
        "buys" or "all" or "advised" or "nothing" => habits with { Shops = word },
        "one" or "tutorial" or "most" => habits with { Energy = word },
        "each" => habits with { Each = true },
        _ when Enum.TryParse<Habit>(word, ignoreCase: true, out var habit) => habits with { Habits = habits.Habits | habit },
        _ when Directory.Exists(word) => habits with { From = Path.GetFullPath(word) },
        _ => throw new ArgumentException($"Players know nothing of \"{word}\", and there is no such folder."),
    });

    public override string ToString() => $"{Shops}, {Energy}{(Habits == Habit.None ? "" : $", {Habits}")}";
}
