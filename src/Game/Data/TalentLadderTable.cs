/*
 * Builds the talent ladder league by league. Each step of a league adds three points, two prizes
 * and then a milestone, together with one entry of price and rewards. Two counters run through all
 * leagues without a restart: one picks the prizes in order, the other raises prices and rewards.
 * Changing the steps of an early league therefore shifts the prizes and prices of every later one.
 */
using static Korvane.Game.Meta.PrizeTalentType;

namespace Korvane.Game.Data;

/// <summary>
/// The ladder of talent upgrades: a point every ten, and after two prizes a step up in the league.
/// Gold stays in the first leagues, because its worth follows the prices, and those run out before the ladder does.
/// </summary>
public static class TalentLadderTable
{
    /// <summary>
    /// The order is the order of the ladder. The steps add up to 78, which makes 156 prizes.
    /// </summary>
    private static readonly (TalentLeaguesType League, int Steps)[] Leagues =
    [
        (TalentLeaguesType.Rookie, 3), (TalentLeaguesType.Amateur, 5), (TalentLeaguesType.Prospect, 10),
        (TalentLeaguesType.Contender, 15), (TalentLeaguesType.Challenger, 20), (TalentLeaguesType.Champion, 25),
    ];

    /// <summary>
    /// In the order of the ladder; afterwards the perks take turns. Skills and quests are for the talent tree alone: who has paid for one
    /// must not get it again.
    /// </summary>
    private static readonly (PrizeTalentType Type, float Value)[] FirstPrizes =
    [
        (adventurer, 1f), (gold, 0f), (prospector, 5f), (gold, 0f), (curiousNature, 5f), (gold, 0f), (selfTreatment, 3f), (gold, 0f),
        (prospector, 5f), (gold, 0f), (curiousNature, 5f), (gold, 0f), (prospector, 5f), (gold, 0f), (selfTreatment, 3f), (gold, 0f),
        (prospector, 5f), (gold, 0f), (curiousNature, 5f), (gold, 0f), (prospector, 5f), (gold, 0f), (selfTreatment, 3f), (gold, 0f),
    ];

    /// <summary>
    /// Taken in turn once the 24 first prizes are used up, which is after 12 steps, in the middle
    /// of Prospect. Gold is missing here, so none comes later.
    /// </summary>
    private static readonly (PrizeTalentType Type, float Value)[] LaterPrizes =
        [(prospector, 3f), (curiousNature, 3f), (prospector, 3f), (selfTreatment, 1f), (prospector, 3f), (curiousNature, 3f)];

    public static PellowickTalentDB Create()
    {
        var ladder = new PellowickTalentDB
        {
            prizeTalentDescript =
            [
                new(PellyTalentMileStonesType, "A step up in the league: more power, health and defence."),
                new(gold, "A bag of coins."),
                new(adventurer, "The first level-up of every fight offers a skill."),
                new(selfTreatment, "Every level-up heals you a little."),
                new(wildSurvival, "You know how to last."),
                new(prospector, "Enemies and bosses drop more coins."),
                new(curiousNature, "You gain experience faster."),
                new(comboHunter, "Enemies and bosses drop more coins."),
                new(questUnlock, "Opens the quests."),
                .. Enum.GetValues<PrizeTalentType>().Where(IsSkill)
                    .Select(t => new PellowickTalentDB.PrizeTalentDescript(t, "A new skill, waiting in your next fight.")),
            ],
        };
        // Declared outside the loop so that they carry on from league to league: Amateur begins at
        // milestone 3 and prize 6.
        int milestone = 0, prize = 0;
        foreach (var (league, steps) in Leagues)
        {
            var points = new List<PellowickTalentDB.PrizeTalent>();
            var money = new List<PellowickTalentDB.LeaguePrizeMoneyAmount>();
            for (var step = 0; step < steps; step++, milestone++)
            {
                // The milestone must follow its two prizes, so a league's points number three
                // times its steps: Rookie has 9 points but 3 price entries.
                points.Add(PrizeAt(prize++));
                points.Add(PrizeAt(prize++));
                points.Add(new PellowickTalentDB.PrizeTalent(PellyTalentMileStonesType, 0f));
                // The divisions are whole-number ones, so the second and third amounts rise in
                // jumps: milestone 10 gives 35, 6 and 2.
                money.Add(new PellowickTalentDB.LeaguePrizeMoneyAmount(PriceAt(milestone), [5 + 3 * milestone, 1 + milestone / 2, 1 + milestone / 8]));
            }
            ladder.allTalentReview.Add(new PellowickTalentDB.PellyTalent
            {
                nameStage = league.ToString(), typeMileStone = league, levelLength = points.Count, goldRewardMultiplier = 300f,
                prizeTalents = [.. points], leaguePrizeMoneyAmount = [.. money],
            });
        }
        return ladder;
    }

    /// <summary>
    /// Goes by the member's name, so a skill prize named without this prefix would get no
    /// description in Create.
    /// </summary>
    public static bool IsSkill(PrizeTalentType type) => type.ToString().StartsWith("SkillType_", StringComparison.Ordinal);

    private static PellowickTalentDB.PrizeTalent PrizeAt(int order)
    {
        // Prize 24 is the first of the later ones, and prize 30 starts their round again.
        var (type, value) = order < FirstPrizes.Length ? FirstPrizes[order] : LaterPrizes[(order - FirstPrizes.Length) % LaterPrizes.Length];
        return new PellowickTalentDB.PrizeTalent(type, value);
    }

    /// <summary>
    /// Grows by 9 percent a step from 3 and is then rounded, so early prices can repeat: 3, 3, 4.
    /// </summary>
    private static int PriceAt(int milestone) => (int)MathF.Round(3f * MathF.Pow(1.09f, milestone));
}
