using Newtonsoft.Json;
using static Korvane.Game.Meta.TalentType;

namespace Korvane.Game.Data;

/// <summary>
/// The shape of the talent tree. A rank begins with the slot of its special talent; every slot without another behind it must be full
/// before the next rank opens. A stat slot takes three steps, or one where three ways leave it.
/// </summary>
public static class TalentTreeTable
{
    /// <summary>Gems for a step in the first rank, and what each further rank adds.</summary>
    public const int FirstPrice = 5, PriceRise = 5;

    /// <summary>The prices in the form of the remote text that may replace them.</summary>
    public static readonly string BuiltInPricesText = JsonConvert.SerializeObject(new { priceStart = FirstPrice, priceIncrease = PriceRise });

    /// <summary>Of the usual rank, in world units.</summary>
    public const float RankLength = 23f;

    /// <param name="X">To the right of the rank's middle.</param>
    /// <param name="Z">From the entrance on.</param>
    /// <param name="Next">The slots that it opens, by their place in the list.</param>
    public sealed record Node(float X, float Z, params int[] Next);

    /// <param name="Length">From its entrance to the next.</param>
    /// <param name="X">The way winds a little.</param>
    public sealed record Rank(string Name, Node[] Nodes, float Length = RankLength, float X = 0f);

    private static readonly Node[]
        Step = [new(0f, 0f)],
        Line = [new(0f, 0f, 1), new(0f, 11.5f)],
        Fork = [new(0f, 0f, 1, 2), new(-5f, 11f), new(5f, 11f)],
        Bends = [new(0f, 0f, 1), new(-4f, 7.5f, 2), new(4f, 15f)],
        Crown = [new(0f, 0f, 1), new(0f, 7f, 2, 3, 4), new(-6f, 13f), new(0f, 14f), new(6f, 13f)];

    /// <summary>A rank of one slot brings the next skill near; every third asks for strength first. Behind the skills it is strength alone.</summary>
    public static readonly Rank[] Ranks =
    [
        new("Rookie-1", Line), Short("Rookie-2", -4f), Short("Rookie-3", 4f),
        new("Amateur-1", Line), Short("Amateur-2", 4f), Short("Amateur-3", -4f), new("Amateur-4", Line), Short("Amateur-5", -4f),
        Short("Prospect-1", 4f), new("Prospect-2", Line), Short("Prospect-3", 4f), Short("Prospect-4", -4f), new("Prospect-5", Fork),
        Short("Prospect-6", -4f), Short("Prospect-7", 4f), new("Prospect-8", Fork), new("Prospect-9", Bends), new("Prospect-10", Crown),
    ];

    private static Rank Short(string name, float x) => new(name, Step, RankLength * 0.5f, x);

    /// <summary>
    /// Where he fights by then. Ranks are found by names that begin like those of the league, which is another ladder, so the player reads these.
    /// Generated ranks go on with "Elite" and so forth, which the league does not have.
    /// </summary>
    private static readonly (string Name, string Shown)[] Places =
        [("Rookie", "Street"), ("Amateur", "Gym"), ("Prospect", "Hall"), ("Contender", "Arena"), ("Challenger", "Stadium")];

    /// <summary>What the player reads for the name of a rank.</summary>
    public static string ShownName(string rank)
    {
        foreach (var (name, shown) in Places)
            if (rank.StartsWith(name, StringComparison.Ordinal)) return shown + rank[name.Length..];
        return rank;
    }

    /// <summary>One skill at the entrance of each rank: first those that are understood at a glance.</summary>
    public static readonly TalentType[] SkillOrder =
        [skill_8, skill_7, skill_1, skill_9, skill_2, skill_10, skill_4, skill_14, skill_12, skill_15, skill_11, skill_6, skill_3, skill_16, skill_13, skill_5];
}
