using Newtonsoft.Json;

namespace Korvane.Game.Data;

/// <summary>The rare things that enemies carry: how many in a hundred do, and how many a run may bring.</summary>
public static class DropTable
{
    private const int NoLimit = int.MaxValue;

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

    /// <summary>The table in the form of the remote text that may replace it.</summary>
    public static readonly string BuiltInText =
        JsonConvert.SerializeObject(Drops.ToDictionary(d => d.Name, d => new { chance = d.Percent, limits = d.Most == NoLimit ? (object)"nolimit" : d.Most }));
}
