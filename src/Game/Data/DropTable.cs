using Newtonsoft.Json;

namespace Korvane.Game.Data;

/// <summary>What enemies leave: coins, and rare things that few of them carry.</summary>
public static class DropTable
{
    private const int NoLimit = int.MaxValue;

    /// <summary>Before the income of <see cref="IncrementalTable"/>.</summary>
    public const float EnemyCoins = 2f, BossCoins = 50f, BossCoinsPerChapter = 25f;
    public const int BossEnergy = 10, MostBossEnergy = 15;

    /// <summary>The boss that opens the ring pays its first steps, once for each player.</summary>
    public const int FirstRingGems = 500;

    /// <summary>How many in a hundred carry it, and how many a run may bring.</summary>
    private static readonly (string Name, float Percent, int Most)[] Drops =
    [
        ("talentGemDropChance", 1.5f, NoLimit),
        ("inventoryGemDropChance", 0.1f, NoLimit),
        ("petGemDropChance", 1f, NoLimit),
        ("shopGemDropChance", 0.1f, 20),
        ("eventCurrencyDropChance", 3f, 200),
        ("ringGemDropChance", 1f, 20),
        ("commonChestKeyDropChance", 0.3f, 4),
        ("collectibleChestKeyDropChance", 0.1f, 3),
    ];

    /// <summary>The rare things in the form of the remote text that may replace it.</summary>
    public static readonly string BuiltInText =
        JsonConvert.SerializeObject(Drops.ToDictionary(d => d.Name, d => new { chance = d.Percent, limits = d.Most == NoLimit ? (object)"nolimit" : d.Most }));
}
