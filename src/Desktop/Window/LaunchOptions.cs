/*
 * Turns the words of the command line into settings and puts them into force before the game
 * starts. Parse goes through the arguments once and builds an immutable record, copying it for
 * each option it meets. GameWindow then calls Apply, which hands the values to the game's global
 * state, before it claims the save folder, and reads width and height itself when it opens the
 * window. Input that cannot be used ends in a LaunchException whose message names the trouble.
 */
using System.Globalization;
using Korvane.Game.Core;
using Korvane.Game.Publisher;
using Newtonsoft.Json;

namespace Korvane.Desktop.Window;

/// <summary>A reason why the game cannot start, as one sentence for the player.</summary>
public sealed class LaunchException(string message) : Exception(message);

/// <summary>What the command line may ask for. Everything is optional.</summary>
public sealed record LaunchOptions
{
    public const string Help = """
        --data DIR          keep the progress in this folder
        --size WIDTHxHEIGHT open the window in this size
        --remote FILE.json  take tuning values from this file
        --date DATE         begin at this local time, such as 2026-01-31T12:00
        --seed N            make chance repeat itself
        --developer         switch on the developer keys and panels
        """;

    /// <summary>
    /// Null means not asked for, and Apply then leaves that part of the game as it is.
    /// </summary>
    public string? DataFolder { get; init; }
    /// <summary>
    /// Zero means no size was given: GameWindow then opens at 1280 by 720 and restores the
    /// remembered place.
    /// </summary>
    public int Width { get; init; }
    public int Height { get; init; }
    public string? RemoteFile { get; init; }
    public DateTime? Date { get; init; }
    public int? Seed { get; init; }
    public bool IsDeveloper { get; init; }

    /// <summary>Reads the options it knows; the others come back in <paramref name="rest"/> in their order.</summary>
    public static LaunchOptions Parse(IReadOnlyList<string> arguments, out List<string> rest)
    {
        var options = new LaunchOptions();
        rest = [];
        for (var i = 0; i < arguments.Count; i++)
        {
            // Moves the loop's own index, so a value is never taken for an option. With "--seed"
            // as the last word, i goes from 0 to 1, which is past the end, and the message names
            // arguments[0].
            string Next() => ++i < arguments.Count ? arguments[i] : throw new LaunchException($"{arguments[i - 1]} needs a value.");
            switch (arguments[i])
            {
                case "--data": options = options with { DataFolder = Next() }; break;
                case "--remote": options = options with { RemoteFile = Next() }; break;
                case "--developer": options = options with { IsDeveloper = true }; break;
                case "--seed": options = options with { Seed = (int)Number(Next()) }; break;
                case "--date":
                    var text = Next();
                    // A date without an offset counts as local time.
                    if (!DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var date))
                        throw new LaunchException($"\"{text}\" is not a date such as 2026-01-31T12:00.");
                    options = options with { Date = date };
                    break;
                case "--size":
                    var size = Next().Split('x');
                    if (size.Length != 2) throw new LaunchException("A size looks like 720x1560.");
                    options = options with { Width = (int)Number(size[0]), Height = (int)Number(size[1]) };
                    break;
                default: rest.Add(arguments[i]); break;
            }
        }
        return options;
    }

    /// <summary>Sets up the game as asked. Call it before anything reads a file of the player.</summary>
    internal void Apply()
    {
        if (DataFolder is { } folder) Engine.DataFolder.Root = Path.GetFullPath(folder);
        Developer.IsOn = IsDeveloper;
        if (RemoteFile is { } file) ReadRemoteValues(file);
        if (Seed is { } seed) Rand.Seed(seed);
        // Worked out anew at each call, so the clock runs on from the date: when RealNow is 90,
        // 12:00 has become 12:01:30.
        if (Date is { } date) Clock.Source = () => new DateTimeOffset(date).AddSeconds(Time.RealNow);
    }

    private static void ReadRemoteValues(string file)
    {
        try
        {
            RemoteConfig.GetInstance().Override(File.ReadAllText(file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            throw new LaunchException($"The tuning values in {file} could not be read: {error.Message}");
        }
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign on every system. Negative numbers and
    /// NaN fail the comparison and are refused like plain text.
    /// </summary>
    public static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) && number >= 0f
            ? number : throw new LaunchException($"\"{text}\" is not a number.");
}
