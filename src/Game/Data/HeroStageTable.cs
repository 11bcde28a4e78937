using static Korvane.Game.Data.HeroFoeTable;

namespace Korvane.Game.Data;

/// <summary>The stages of the conquest. After the last designed one the later half comes again, for ever stronger.</summary>
public static class HeroStageTable
{
    /// <summary>Every fifth stage is special: it has a master, is harder, and pays more.</summary>
    public const int SpecialInterval = 5;

    private const float SpecialDemand = 1.15f;
    private const int RepeatedFrom = 10;

    /// <summary>
    /// The balance is the strength at which three plain heroes just win; the benchmark of the battles measures it. A tenth too much makes a
    /// wall of a stage, each time it comes.
    /// </summary>
    private static readonly (string Name, float Balance, HeroWave[] Waves)[] Designed =
    [
        ("First Steps", 5.5f, [Wave((Nib, 2)), Wave((Nib, 3))]),
        ("Wet Feet", 4.56f, [Wave((Nib, 3)), Wave((Nib, 3), (Skitter, 1))]),
        ("Quick Ones", 3.21f, [Wave((Skitter, 3)), Wave((Nib, 3), (Skitter, 2))]),
        ("Mind the Spit", 3.96f, [Wave((Nib, 3)), Wave((Nib, 2), (Spitter, 2))]),
        ("The Lump", 3.21f, [Wave((Nib, 4)), Wave((Lump, 1), (Nib, 2))]),

        ("Slow but Sure", 2.11f, [Wave((Snail, 2), (Nib, 2)), Wave((Snail, 2), (Spitter, 2))]),
        ("Night Shift", 2.6f, [Wave((Skitter, 6)), Wave((Skitter, 4), (Spitter, 2))]),
        ("Closed Doors", 1.63f, [Wave((Snail, 3)), Wave((Snail, 2), (Spitter, 3)), Wave((Nib, 6))]),
        ("Bad Words", 1.75f, [Wave((Nib, 6)), Wave((Nib, 4), (Hexer, 1)), Wave((Skitter, 4), (Hexer, 2))]),
        ("King of the Marsh", 1.52f, [Wave((Nib, 7), (Spitter, 1)), Wave((Snail, 3)), Wave((King, 1), (Nib, 4))]),

        ("High Water", 1.41f, [Wave((Nib, 10), (Skitter, 3)), Wave((Spitter, 6), (Snail, 2))]),
        ("Two Trunks", 1.71f, [Wave((Skitter, 8)), Wave((Lump, 2), (Nib, 6))]),
        ("Rain of Mud", 1.08f, [Wave((Snail, 4), (Spitter, 4)), Wave((Snail, 3), (Spitter, 7))]),
        ("The Choir", 1.1f, [Wave((Nib, 8), (Hexer, 3)), Wave((Snail, 4), (Hexer, 4))]),
        ("Lumps and Bumps", 1.01f, [Wave((Nib, 10)), Wave((Lump, 2), (Spitter, 4)), Wave((Lump, 3), (Hexer, 2))]),

        ("Everybody Out", 1.02f, [Wave((Nib, 16)), Wave((Skitter, 12)), Wave((Nib, 10), (Skitter, 8))]),
        ("Moving House", 0.86f, [Wave((Snail, 6), (Hexer, 2)), Wave((Snail, 7), (Spitter, 5))]),
        ("Crossfire", 0.93f, [Wave((Spitter, 8)), Wave((Snail, 4), (Spitter, 5), (Hexer, 4))]),
        ("Heavy Weather", 0.89f, [Wave((Skitter, 12)), Wave((Lump, 3), (Hexer, 3)), Wave((Lump, 2), (Skitter, 8))]),
        ("The King Is Back", 0.77f, [Wave((Nib, 12), (Hexer, 2)), Wave((Lump, 2), (Snail, 3), (Spitter, 3)), Wave((King, 1), (Hexer, 2), (Skitter, 6))]),

        ("No Way Round", 0.75f, [Wave((Snail, 8), (Spitter, 4)), Wave((Lump, 3), (Spitter, 6), (Nib, 8))]),
        ("Midnight Mass", 0.83f, [Wave((Hexer, 6), (Nib, 12)), Wave((Hexer, 7), (Snail, 5))]),
        ("The Long Night", 0.78f, [Wave((Skitter, 16)), Wave((Nib, 18), (Spitter, 4)), Wave((Lump, 3), (Skitter, 8))]),
        ("Avalanche", 0.79f, [Wave((Lump, 4), (Nib, 8)), Wave((Lump, 5), (Hexer, 3))]),
        ("Two Crowns", 0.58f, [Wave((Nib, 16), (Snail, 4)), Wave((Lump, 3), (Hexer, 4), (Spitter, 4)), Wave((King, 2), (Skitter, 8))]),
    ];

    public static int DesignedCount => Designed.Length;

    public static bool IsSpecial(int number) => number % SpecialInterval == 0;

    /// <summary>Any number from 1 on.</summary>
    public static HeroStage Get(int number)
    {
        number = Math.Max(1, number);
        var index = number <= Designed.Length ? number - 1 : RepeatedFrom + (number - 1 - RepeatedFrom) % (Designed.Length - RepeatedFrom);
        var (name, balance, waves) = Designed[index];
        var isSpecial = IsSpecial(number);
        return new HeroStage(number, name, isSpecial, balance * DemandOf(number), waves,
            Keys: isSpecial ? 8 : 4, Tokens: (150 + 40 * number + 3 * number * number / 2) * (isSpecial ? 2 : 1),
            Shards: ShardsOf(number) + (isSpecial ? 2 : 0));
    }

    /// <summary>Later heroes need more of them for a star.</summary>
    public static int ShardsOf(int number) => 2 + number / 40;

    /// <summary>Who joins when a stage is won: chance alone might leave a player with a single hero for days.</summary>
    public static readonly (int Stage, string Hero)[] Friends = [(1, "maribel"), (3, "grumm")];

    /// <summary>For a friend who is there already.</summary>
    public const int ShardsOfFriend = 10;

    /// <summary>
    /// How many times as strong as three plain heroes the player's should be. It follows their growth: steep while levels and stars come
    /// together, flatter with stars alone, and even once there is nothing left to learn. It is touchy: whoever changes it lets the benchmark
    /// play some sixteen careers, of players who never buy anything.
    /// </summary>
    private static float DemandOf(int number)
    {
        const float bend = 49f, end = 262f;
        return (0.15f + 0.055f * MathF.Pow(Math.Min(number, bend) - 1f, 2.34f)) * MathF.Pow(Math.Clamp(number, bend, end) / bend, 1.6f)
            * (IsSpecial(number) ? SpecialDemand : 1f);
    }

    private static HeroWave Wave(params (HeroFoe, int)[] foes) => new(foes);
}
