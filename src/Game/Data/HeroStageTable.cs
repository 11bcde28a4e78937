using static Korvane.Game.Data.HeroFoeTable;

namespace Korvane.Game.Data;

/// <summary>The stages of the conquest. After the last designed one the later half comes again, for ever stronger.</summary>
public static class HeroStageTable
{
    /// <summary>Every fifth stage is special: it has a master, is harder, and pays more.</summary>
    public const int SpecialInterval = 5;

    private const float Growth = 1.12f, SpecialStrength = 1.15f;
    private const int RepeatedFrom = 10;

    private static readonly (string Name, HeroWave[] Waves)[] Designed =
    [
        ("First Steps", [Wave((Nib, 4)), Wave((Nib, 5))]),
        ("Wet Feet", [Wave((Nib, 6)), Wave((Nib, 5), (Skitter, 2))]),
        ("Quick Ones", [Wave((Skitter, 5)), Wave((Nib, 5), (Skitter, 4))]),
        ("Mind the Spit", [Wave((Nib, 6)), Wave((Nib, 4), (Spitter, 3))]),
        ("The Lump", [Wave((Nib, 6), (Skitter, 2)), Wave((Lump, 1), (Nib, 5))]),

        ("Slow but Sure", [Wave((Snail, 2), (Nib, 4)), Wave((Snail, 2), (Spitter, 3))]),
        ("Night Shift", [Wave((Skitter, 8)), Wave((Skitter, 5), (Spitter, 4))]),
        ("Closed Doors", [Wave((Snail, 4)), Wave((Snail, 3), (Spitter, 4)), Wave((Nib, 8))]),
        ("Bad Words", [Wave((Nib, 8)), Wave((Nib, 5), (Hexer, 2)), Wave((Skitter, 5), (Hexer, 2))]),
        ("King of the Marsh", [Wave((Nib, 8), (Spitter, 2)), Wave((Snail, 3), (Hexer, 1)), Wave((King, 1), (Nib, 6))]),

        ("High Water", [Wave((Nib, 10), (Skitter, 3)), Wave((Spitter, 6), (Snail, 2))]),
        ("Two Trunks", [Wave((Skitter, 8)), Wave((Lump, 2), (Nib, 6))]),
        ("Rain of Mud", [Wave((Snail, 4), (Spitter, 4)), Wave((Snail, 3), (Spitter, 7))]),
        ("The Choir", [Wave((Nib, 8), (Hexer, 3)), Wave((Snail, 4), (Hexer, 4))]),
        ("Lumps and Bumps", [Wave((Nib, 10)), Wave((Lump, 2), (Spitter, 4)), Wave((Lump, 3), (Hexer, 2))]),

        ("Everybody Out", [Wave((Nib, 16)), Wave((Skitter, 12)), Wave((Nib, 10), (Skitter, 8))]),
        ("Moving House", [Wave((Snail, 6), (Hexer, 2)), Wave((Snail, 7), (Spitter, 5))]),
        ("Crossfire", [Wave((Spitter, 8)), Wave((Snail, 4), (Spitter, 5), (Hexer, 4))]),
        ("Heavy Weather", [Wave((Skitter, 12)), Wave((Lump, 3), (Hexer, 3)), Wave((Lump, 2), (Skitter, 8))]),
        ("The King Is Back", [Wave((Nib, 14), (Hexer, 3)), Wave((Lump, 2), (Snail, 4), (Spitter, 4)), Wave((King, 1), (Hexer, 3), (Skitter, 6))]),

        ("No Way Round", [Wave((Snail, 8), (Spitter, 4)), Wave((Lump, 3), (Spitter, 6), (Nib, 8))]),
        ("Midnight Mass", [Wave((Hexer, 6), (Nib, 12)), Wave((Hexer, 7), (Snail, 5))]),
        ("The Long Night", [Wave((Skitter, 16)), Wave((Nib, 18), (Spitter, 4)), Wave((Lump, 3), (Skitter, 8))]),
        ("Avalanche", [Wave((Lump, 4), (Nib, 8)), Wave((Lump, 5), (Hexer, 3))]),
        ("Two Crowns", [Wave((Nib, 16), (Snail, 4)), Wave((Lump, 3), (Hexer, 4), (Spitter, 4)), Wave((King, 2), (Skitter, 8))]),
    ];

    public static int DesignedCount => Designed.Length;

    public static bool IsSpecial(int number) => number % SpecialInterval == 0;

    /// <summary>Any number from 1 on.</summary>
    public static HeroStage Get(int number)
    {
        number = Math.Max(1, number);
        var index = number <= Designed.Length ? number - 1 : RepeatedFrom + (number - 1 - RepeatedFrom) % (Designed.Length - RepeatedFrom);
        var (name, waves) = Designed[index];
        var isSpecial = IsSpecial(number);
        return new HeroStage(number, name, isSpecial, MathF.Pow(Growth, number - 1) * (isSpecial ? SpecialStrength : 1f), waves,
            Keys: isSpecial ? 4 : 1, Tokens: (80 + 12 * number) * (isSpecial ? 2 : 1));
    }

    private static HeroWave Wave(params (HeroFoe, int)[] foes) => new(foes);
}
