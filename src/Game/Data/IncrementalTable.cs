using Newtonsoft.Json;

namespace Korvane.Game.Data;

/// <summary>What the coin upgrades of a chapter give, and their prices.</summary>
public static class IncrementalTable
{
    /// <summary>Of health and income: the first price, and its rise in percent with each purchase.</summary>
    private static readonly int[][] Prices = [[20, 20], [20, 20]];

    /// <summary>Of one arm after another, as far as <see cref="ArmPricesUsed"/>; a merge and all later arms cost the last of those.</summary>
    private static readonly int[] ArmPrices =
    [
        1000, 5000, 20000, 40000, 80000, 120000, 160000, 200000, 240000, 280000,
        320000, 360000, 400000, 440000, 480000, 560000, 600000, 640000, 680000, 720000,
    ];

    /// <summary>
    /// Any lost run buys two arms, a better one or a second one a merge. The prices have to rise like this: each merge doubles the punch, so
    /// at one price for all whoever earns twice as much would be many times as strong.
    /// </summary>
    private const int ArmPricesUsed = 3;

    /// <summary>The prices in the form of the remote texts that may replace them.</summary>
    public static readonly string BuiltInPricesText = JsonConvert.SerializeObject(Numbered(Prices.Select(Numbered))),
        BuiltInArmPricesText = JsonConvert.SerializeObject(Numbered(ArmPrices));

    public static IncrementalDB Create() => new()
    {
        extraArmProgression = new()
        {
            id = 0, maxExtraArmCount = 2, priceList = [.. ArmPrices.Take(ArmPricesUsed)],
            // As much as the two arms that it takes, and room for new ones.
            mergeDamagePercentPerLevel = 100f,
        },
        incrementals =
        [
            new()
            {
                id = 1, type = IncrementalDB.IncrementalType.MaxHP, displayName = "Health", baseValue = 100f, minorIncreaseMultiplier = 1.04f,
                majorIncreaseMultiplier = 1.5f,
            },
            // Coins are multiplied by its value: with this one an enemy pays 60, and a lost run 15,000 and more.
            new()
            {
                id = 2, type = IncrementalDB.IncrementalType.Income, displayName = "Income", baseValue = 30f, minorIncreaseMultiplier = 1.05f,
                majorIncreaseMultiplier = 1.75f,
            },
        ],
    };

    private static Dictionary<int, T> Numbered<T>(IEnumerable<T> values) => values.Select(static (value, i) => (value, i))
        .ToDictionary(static v => v.i, static v => v.value);
}
