using Korvane.Bench;

var measurements = new Dictionary<string, Action<string[]>>
{
    ["frame"] = FrameCost.Run,
    ["balance"] = Balance.Run,
    ["career"] = Career.Run,
    ["wander"] = Wander.Run,
    ["start"] = StartUp.Run,
    ["listen"] = Listen.Run,
    ["loudness"] = Loudness.Run,
    ["tour"] = Tour.Run,
    ["day"] = Day.Run,
    ["dungeons"] = Dungeons.Run,
    ["heroes"] = HeroBattles.Run,
    ["icon"] = Icon.Run,
};
if (args.Length == 0) FrameCost.Run([]);
else if (measurements.TryGetValue(args[0], out var run)) run(args[1..]);
else
{
    Console.Error.WriteLine($"There is no measurement \"{args[0]}\". There are: {string.Join(", ", measurements.Keys)}");
    return 1;
}
return 0;
