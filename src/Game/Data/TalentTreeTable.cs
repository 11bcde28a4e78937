using static Korvane.Game.Meta.TalentType;

namespace Korvane.Game.Data;

/// <summary>
/// The shape of the talent tree. A rank begins with the slot of its special talent; every slot without another behind it must be full
/// before the next rank opens. A stat slot takes three steps, or one where three ways leave it.
/// </summary>
public static class TalentTreeTable
{
    /// <summary>From the entrance of a rank to the next, in world units.</summary>
    public const float RankLength = 23f;

    /// <param name="X">To the right of the rank's middle.</param>
    /// <param name="Z">From the entrance on.</param>
    /// <param name="Next">The slots that it opens, by their place in the list.</param>
    public sealed record Node(float X, float Z, params int[] Next);

    public sealed record Rank(string Name, Node[] Nodes);

    private static readonly Node[]
        Line = [new(0f, 0f, 1), new(0f, 11.5f)],
        Fork = [new(0f, 0f, 1, 2), new(-5f, 11f), new(5f, 11f)],
        Steps = [new(0f, 0f, 1), new(-4f, 7.5f, 2), new(4f, 15f)],
        Crown = [new(0f, 0f, 1), new(0f, 7f, 2, 3, 4), new(-6f, 13f), new(0f, 15.5f), new(6f, 13f)];

    /// <summary>The first rank is short, so that the second skill is near.</summary>
    public static readonly Rank[] Ranks =
    [
        new("Rookie-1", Line), new("Rookie-2", Line), new("Rookie-3", Line),
        new("Amateur-1", Fork), new("Amateur-2", Line), new("Amateur-3", Steps), new("Amateur-4", Line), new("Amateur-5", Fork),
        new("Prospect-1", Line), new("Prospect-2", Steps), new("Prospect-3", Line), new("Prospect-4", Fork), new("Prospect-5", Line),
        new("Prospect-6", Steps), new("Prospect-7", Line), new("Prospect-8", Fork), new("Prospect-9", Steps), new("Prospect-10", Crown),
    ];

    /// <summary>One skill at the entrance of each rank: first those that are understood at a glance.</summary>
    public static readonly TalentType[] SkillOrder =
        [skill_8, skill_7, skill_1, skill_9, skill_2, skill_10, skill_4, skill_14, skill_12, skill_15, skill_11, skill_6, skill_3, skill_16, skill_13, skill_5];
}
