namespace Korvane.Bench;

/// <summary>What kind of player someone is, from words in any order.</summary>
/// <param name="Shops">buys, all, advised or nothing. Whoever does "all" also fights in the dungeons and takes what each day gives.</param>
/// <param name="Energy">What he pays for a run: "one" stop and no more, the "tutorial"'s stop, or the "most" that he has.</param>
/// <param name="Films">Takes each film that doubles a lost run.</param>
/// <param name="Fast">Plays at double speed.</param>
/// <param name="Each">Tells of each run.</param>
/// <param name="From">A folder with a save from which the careers go on, so that nobody waits for the late game.</param>
internal sealed record CareerHabits(string Shops = "buys", string Energy = "tutorial", bool Films = false, bool Fast = false, bool Each = false,
    string? From = null)
{
    public int EnergyStop => Energy switch { "one" => 0, "tutorial" => 2, _ => 4 };

    public static CareerHabits Read(IEnumerable<string> words) => words.Aggregate(new CareerHabits(), static (habits, word) => word switch
    {
        "buys" or "all" or "advised" or "nothing" => habits with { Shops = word },
        "one" or "tutorial" or "most" => habits with { Energy = word },
        "films" => habits with { Films = true },
        "fast" => habits with { Fast = true },
        "each" => habits with { Each = true },
        _ when Directory.Exists(word) => habits with { From = Path.GetFullPath(word) },
        _ => throw new ArgumentException($"Players know nothing of \"{word}\", and there is no such folder."),
    });

    public override string ToString() => $"{Shops}, {Energy}{(Films ? ", films" : "")}{(Fast ? ", fast" : "")}";
}
