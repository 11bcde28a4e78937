namespace Korvane.Game.Meta;

public enum TalentLeaguesType { Rookie, Amateur, Prospect, Contender, Challenger, Champion }

/// <summary>The leagues of the talent track, their prizes, and the prizes collected so far.</summary>
public class PellowickTalentDB
{
    public List<PellyTalent> allTalentReview = [];
    public List<PrizeTalentDescript> prizeTalentDescript = [];
    public List<PrizeTalent> collectedTalentReview = [];

    public class PellyTalent
    {
        public string nameStage = "";
        public int levelLength;
        public LeaguePrizeMoneyAmount[] leaguePrizeMoneyAmount = [];
        public TalentLeaguesType typeMileStone;
        public PrizeTalent[] prizeTalents = [];
        public float goldRewardMultiplier = 1f;
    }

    /// <param name="priceStart">Price of a talent upgrade while this milestone is the next one.</param>
    /// <param name="prizeIncrease">Steps of the upgrade buttons, by button; the first three are league rewards.</param>
    public record LeaguePrizeMoneyAmount(int priceStart, int[] prizeIncrease);

    public class PrizeTalent(PrizeTalentType type, float value)
    {
        public PrizeTalentType type = type;
        public float value = value;
    }

    public record PrizeTalentDescript(PrizeTalentType type, string description);

    /// <summary>Price of a talent upgrade after so many.</summary>
    public int GetPriceValue(int lvl) => FindMilestone(lvl, 10)?.priceStart ?? 1;

    /// <summary>What a button's upgrade adds after so many upgrades.</summary>
    public int GetIncreaseValue(int lvl, int iorder) => FindMilestone(lvl, 30)?.prizeIncrease[iorder] ?? 1;

    /// <summary>
    /// The next milestone at or beyond the level, the milestones lying so many levels apart. After the last one its terms go on: the top
    /// must not be cheaper than the way there.
    /// </summary>
    private LeaguePrizeMoneyAmount? FindMilestone(int lvl, int distance)
    {
        var offset = 0;
        foreach (var league in allTalentReview)
        {
            var milestone = 0;
            foreach (var prize in league.prizeTalents)
            {
                if (prize.type != PrizeTalentType.PellyTalentMileStonesType) continue;
                if (offset >= lvl) return league.leaguePrizeMoneyAmount[milestone];
                milestone++;
                offset += distance;
            }
        }
        return allTalentReview.LastOrDefault()?.leaguePrizeMoneyAmount.LastOrDefault();
    }

    /// <summary>Steps of each league before the next begins.</summary>
    private static readonly int[] StepsOfLeague = [3, 5, 10, 15, 20];

    /// <summary>The league and step before a step. The first of all stays.</summary>
    public static int GetPreviousLeague(TalentLeaguesType type, int order, out int retOut)
    {
        retOut = order;
        if (type is < TalentLeaguesType.Rookie or > TalentLeaguesType.Champion) return (int)TalentLeaguesType.Rookie;
        if (order > 0)
        {
            retOut = order - 1;
            return (int)type;
        }
        if (type == TalentLeaguesType.Rookie) return (int)type;
        var previous = (int)type - 1;
        retOut = StepsOfLeague[previous] - 1;
        return previous;
    }

    public static string GetPreviousLeague(TalentLeaguesType type, int order)
    {
        var league = GetPreviousLeague(type, order, out var step);
        return FormatLeagueLabel((TalentLeaguesType)league, step);
    }

    public static string FormatLeagueLabel(TalentLeaguesType type, int zeroBasedOrder) => $"{type}-{zeroBasedOrder + 1}";

    /// <summary>What the step before paid for each of the three stats.</summary>
    public (int, int, int) GetAllReward(PellyTalent talent, int prizeOrder)
    {
        var league = GetPreviousLeague(talent.typeMileStone, prizeOrder, out var step);
        var increase = allTalentReview[league].leaguePrizeMoneyAmount[step].prizeIncrease;
        return (increase[0] * 10, increase[1] * 10, increase[2] * 10);
    }

    public float GetTalentPrizes(PrizeTalentType type)
    {
        var sum = 0f;
        foreach (var prize in collectedTalentReview)
            if (prize.type == type) sum += prize.value;
        return sum;
    }

    public float GetAllEarnedWType(PrizeTalentType type) => GetTalentPrizes(type);

    /// <summary>Gold is worked out from the prices of its place on the track; other prizes are worth what they say.</summary>
    public float GetPrizeDisplayValue(PellyTalent? talent, PrizeTalent? prize)
    {
        if (prize is null) return 0f;
        var index = prize.type == PrizeTalentType.gold ? GetPrizeIndex(talent, prize) : -1;
        return index < 0 ? prize.value : GetGoldRewardValue(talent, index);
    }

    public static int GetPrizeIndex(PellyTalent? talent, PrizeTalent? prize) => talent is null ? -1 : Array.IndexOf(talent.prizeTalents, prize);

    public float GetGoldRewardValue(PellyTalent? talent, int prizeIndex)
    {
        var order = GetGlobalPrizeOrder(talent, prizeIndex);
        if (talent is null || order <= 0) return 0f;
        return MathF.Round((talent.goldRewardMultiplier > 0f ? talent.goldRewardMultiplier : 1f) * GetPriceValue(order * 10 - 10));
    }

    /// <summary>Place on the whole track, from 1; 0 when it is not there.</summary>
    public int GetGlobalPrizeOrder(PellyTalent? talent, int prizeIndex)
    {
        if (talent is null || prizeIndex < 0 || prizeIndex >= talent.prizeTalents.Length) return 0;
        var before = 0;
        foreach (var league in allTalentReview)
        {
            if (league == talent) return before + prizeIndex + 1;
            before += league.prizeTalents.Length;
        }
        return 0;
    }

    public void RefreshGoldPrizeValues()
    {
        foreach (var league in allTalentReview)
            for (var i = 0; i < league.prizeTalents.Length; i++)
                if (league.prizeTalents[i].type == PrizeTalentType.gold) league.prizeTalents[i].value = GetGoldRewardValue(league, i);
    }

    public void CollectTalent(PellyTalent talent, PrizeTalent prize)
    {
        RefreshGoldPrizeValues();
        collectedTalentReview.Add(new PrizeTalent(prize.type, GetPrizeDisplayValue(talent, prize)));
        SaveOwnedItems();
    }

    public void SaveOwnedItems() => new SerializedList<PrizeTalent>(collectedTalentReview).Save("ownedCollectedPrizes");

    public void GetSavedPrizes()
    {
        RefreshGoldPrizeValues();
        collectedTalentReview = GetSavedItems();
    }

    public List<PrizeTalent> GetSavedItems() => SerializedList<PrizeTalent>.LoadOrEmpty("ownedCollectedPrizes");
}
