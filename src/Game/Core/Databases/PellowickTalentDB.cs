/*
 * Keeps the talent track as plain data: the leagues with their price bands and prizes, a
 * description for each kind of prize, and the prizes collected so far. The three lists are public
 * and mutable, so whoever holds the database shares them and sees each other's changes. The
 * queries answer without reading the lists: prices and steps are 1, totals are 0, and only the
 * league label, the display value and the order handed back depend on the arguments.
 */
namespace Korvane.Game.Core;

/// <summary>
/// Members number from 0 in this order, and FormatLeagueLabel prints their names, so renaming one
/// changes the label.
/// </summary>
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
        public float moneyStart, moneyIncrease;
    }

    /// <param name="priceStart">Price of a talent upgrade while this milestone is the next one.</param>
    /// <param name="prizeIncrease">Steps of the upgrade buttons, by button; the first three are league rewards.</param>
    public record LeaguePrizeMoneyAmount(int priceStart, int[] prizeIncrease);

    /// <summary>
    /// A class, not a record: two prizes with equal type and value are still different objects to
    /// List.Contains or IndexOf.
    /// </summary>
    public class PrizeTalent(PrizeTalentType type, float value)
    {
        public PrizeTalentType type = type;
        public float value = value;

        /// <summary>
        /// Copies both fields, so changing the copy's value leaves the source as it was. A null
        /// source throws, because its type is read first.
        /// </summary>
        public PrizeTalent(PrizeTalent other) : this(other.type, other.value) { }
    }

    public record PrizeTalentDescript(PrizeTalentType type, string description);

    public int GetPriceValue(int lvl) => 1;
    public int GetIncreaseValue(int lvl, int iorder) => 1;
    /// <summary>
    /// The out parameter selects this overload, which gives a number; without it the call yields a
    /// string. The order comes back unchanged in retOut, so 3 gives retOut 3 and result 0.
    /// </summary>
    public static int GetPreviousLeague(TalentLeaguesType type, int order, out int retOut)
    {
        retOut = order;
        return 0;
    }
    public static string GetPreviousLeague(TalentLeaguesType type, int order) => "";
    /// <summary>
    /// Orders count from 0 but labels from 1: Rookie with order 0 reads "Rookie-1".
    /// </summary>
    public static string FormatLeagueLabel(TalentLeaguesType type, int zeroBasedOrder) => $"{type}-{zeroBasedOrder + 1}";
    public (int, int, int) GetAllReward(PellyTalent talent, int prizeOrder) => default;
    public float GetTalentPrizes(PrizeTalentType type) => 0f;
    /// <summary>
    /// Forwards to GetTalentPrizes, so the two totals cannot drift apart.
    /// </summary>
    public float GetAllEarnedWType(PrizeTalentType type) => GetTalentPrizes(type);
    /// <summary>
    /// Only the prize matters here: a value of 2.5 shows as 2.5, and a null prize as 0.
    /// </summary>
    public float GetPrizeDisplayValue(PellyTalent? talent, PrizeTalent? prize) => prize?.value ?? 0f;
    /// <summary>
    /// -1 is no valid index into prizeTalents, so test the result before indexing with it.
    /// </summary>
    public static int GetPrizeIndex(PellyTalent? talent, PrizeTalent? prize) => -1;
    public float GetGoldRewardValue(PellyTalent? talent, int prizeIndex) => 0f;
    public int GetGlobalPrizeOrder(PellyTalent? talent, int prizeIndex) => 0;
    public void RefreshGoldPrizeValues() { }
    public void CollectTalent(PellyTalent talent, PrizeTalent prize) { }
    public void CollectTalent(PrizeTalent prize) { }
    public void SaveOwnedItems() { }
    public void GetSavedPrizes() { }
    /// <summary>
    /// A new empty list on each call; adding to it does not touch collectedTalentReview.
    /// </summary>
    public List<PrizeTalent> GetSavedItems() => [];
}
