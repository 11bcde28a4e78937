/*
 * Picks one measurement by the first word of the command line and hands it the remaining words.
 * Without any word it runs "frame". The exit code is 0 after a measurement that returns or after
 * "help", and 1 for an unknown name, which also prints the list built from the same table.
 */
using Korvane.Bench;

(string Name, string About, Action<string[]> Run)[] measurements =
[
    ("frame", "the cost of a frame in a full fight; measured also without a word", FrameCost.Run),
    ("start", "the time to the first picture and to the first tap", StartUp.Run),
    ("tour", "the cost of opening each page and scene", Tour.Run),
    ("day", "the memory of a game that stays open for a day", Day.Run),
    ("wander", "errors after taps on anything at any moment", Wander.Run),
    ("balance", "wins of single runs, by what the player likes to pick", Balance.Run),
    ("career", "whole careers, to see what a changed number does; takes minutes", Career.Run),
    ("dungeons", "fights in the dungeons, by the player's chapter", Dungeons.Run),
    ("heroes", "battles of the heroes: cost, each, stages, end or career", HeroBattles.Run),
    ("loudness", "how loud each part of the game is", Loudness.Run),
    ("listen", "songs and sounds as files, and what can be measured of them", Listen.Run),
    ("icon", "paints the icon of the program", Icon.Run),
];
var name = args.FirstOrDefault("frame");
// Without a match Find returns a default tuple whose Run is null, so the pattern fails and control
// falls through to the help. Names must match exactly, including case.
if (Array.Find(measurements, m => m.Name == name).Run is { } run)
{
    run([.. args.Skip(1)]);
    return 0;
}
if (name != "help") Console.Error.WriteLine($"There is no measurement \"{name}\".\n");
Console.WriteLine($"""
    bench [MEASUREMENT] [its own words]

    {string.Join("\n", measurements.Select(static m => $"  {m.Name,-10}{m.About}"))}

    The words of each stand above its class. "career 0-3 24 buys most films claims" plays 24 runs with each of four players, who buy what
    makes them stronger, pay the most energy and see films.
    """);
return name == "help" ? 0 : 1;
