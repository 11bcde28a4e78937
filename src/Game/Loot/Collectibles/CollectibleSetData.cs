/*
 * Describes sets of collectibles and the stat bonuses they open. Callers pass the player's stars
 * and activations as maps by collectible id, and the tests on members run through AllMembers. Open
 * bonuses are picked by IsBonusUnlocked, and KeepHighest then leaves one per stat for
 * GetActiveBonusValue. Normalize brings the ids to the fixed count and supplies default bonuses,
 * so that the tests have a full set to work on.
 */
namespace Korvane.Game.Loot;

using Activations = IReadOnlyDictionary<string, bool>;
using Stars = IReadOnlyDictionary<string, int>;

public partial class CollectiblesSO
{
    /// <summary>
    /// SetComplete asks something of all members. The star requirements are met by the best member
    /// alone, provided that all members are in the map.
    /// </summary>
    public enum CollectibleSetBonusRequirement { SetComplete, ThreeStar, SixStar, TenStar }

    public class CollectibleSetBonus
    {
        public CollectibleSetBonusRequirement requirement;
        public PlayerStatType statType;
        public float value;

        /// <summary>Of the whole stat; otherwise a plain amount.</summary>
        public bool isPercentage = true;
        public string description = "";
    }

    /// <summary>Four that belong together. A member that the given maps do not know fails every test.</summary>
    public class CollectibleSetData
    {
        public string setId = "", setName = "", description = "";
        public List<string> collectibleIds = new(CollectibleCountPerSet);
        public List<CollectibleSetBonus> basicEffects = [];

        /// <summary>
        /// An id missing from the map reads as false, and so does a missing map.
        /// </summary>
        public bool IsCompleted(Activations? collectibleActivationStates) =>
            collectibleActivationStates is not null && AllMembers(id => collectibleActivationStates.GetValueOrDefault(id));

        /// <summary>
        /// Judged by stars alone, so an activated member without a star is not enough here, though
        /// it is for the overload above.
        /// </summary>
        public bool IsCompleted(Stars? collectibleStarLevels) => HasRequiredStarLevel(collectibleStarLevels, 1);

        /// <summary>
        /// A missing id fails even when the required star is 0.
        /// </summary>
        public bool HasRequiredStarLevel(Stars? collectibleStarLevels, int requiredStarLevel) =>
            collectibleStarLevels is not null && AllMembers(id => collectibleStarLevels.TryGetValue(id, out var star) && star >= requiredStarLevel);

        /// <summary>One member is enough.</summary>
        public bool HasRequiredHighestStarLevel(Stars? collectibleStarLevels, int requiredStarLevel) =>
            GetHighestStarLevel(collectibleStarLevels) >= requiredStarLevel;

        /// <summary>-1 when not all four are known.</summary>
        public int GetHighestStarLevel(Stars? collectibleStarLevels)
        {
            // The test below gathers the maximum as it goes: stars 2, 5, 0 and 1 give 5. If a
            // member is unknown, AllMembers stops and the partial maximum is dropped for -1, which
            // also fails a requirement of 0.
            var highest = -1;
            return collectibleStarLevels is not null && AllMembers(id =>
            {
                if (!collectibleStarLevels.TryGetValue(id, out var star)) return false;
                highest = Math.Max(highest, star);
                return true;
            }) ? highest : -1;
        }

        /// <summary>
        /// Too few ids fail outright, and ids beyond the count are ignored. The empty ids that
        /// Normalize fills in fail as well, so an unfinished set opens nothing.
        /// </summary>
        private bool AllMembers(Predicate<string> test) =>
            collectibleIds is { Count: >= CollectibleCountPerSet } ids && ids.Take(CollectibleCountPerSet).All(id => !string.IsNullOrEmpty(id) && test(id));

        /// <summary>
        /// Also serves as the rank in KeepHighest, where SetComplete with its 1 comes below the
        /// star requirements.
        /// </summary>
        public static int GetRequiredStarLevel(CollectibleSetBonusRequirement requirement) => requirement switch
        {
            CollectibleSetBonusRequirement.ThreeStar => 3,
            CollectibleSetBonusRequirement.SixStar => 6,
            CollectibleSetBonusRequirement.TenStar => 10,
            _ => 1,
        };

        /// <summary>
        /// With stars 6, 0, 1 and 0, ThreeStar and SixStar are open but SetComplete is not, as two
        /// members have no star.
        /// </summary>
        public bool IsBonusUnlocked(CollectibleSetBonusRequirement requirement, Stars? collectibleStarLevels) =>
            requirement == CollectibleSetBonusRequirement.SetComplete
                ? HasRequiredStarLevel(collectibleStarLevels, 1)
                : HasRequiredHighestStarLevel(collectibleStarLevels, GetRequiredStarLevel(requirement));

        /// <summary>The set itself counts as complete once all four are activated, without any star.</summary>
        public bool IsBonusUnlocked(CollectibleSetBonusRequirement requirement, Stars? collectibleStarLevels, Activations? collectibleActivationStates) =>
            requirement == CollectibleSetBonusRequirement.SetComplete ? IsCompleted(collectibleActivationStates)
            : IsBonusUnlocked(requirement, collectibleStarLevels);

        /// <summary>
        /// A new list in the order of basicEffects, still with several bonuses on one stat; it is
        /// empty when there are none.
        /// </summary>
        public List<CollectibleSetBonus> GetUnlockedBonuses(Stars? collectibleStarLevels) =>
            basicEffects?.FindAll(b => IsBonusUnlocked(b.requirement, collectibleStarLevels)) ?? [];

        public List<CollectibleSetBonus> GetUnlockedBonuses(Stars? collectibleStarLevels, Activations? collectibleActivationStates) =>
            basicEffects?.FindAll(b => IsBonusUnlocked(b.requirement, collectibleStarLevels, collectibleActivationStates)) ?? [];

        public float GetActiveBonusValue(PlayerStatType statType, Stars? collectibleStarLevels) =>
            Highest(GetUnlockedBonuses(collectibleStarLevels), statType);

        /// <summary>
        /// The strongest requirement met, not a sum: with the default bonuses, all members
        /// activated and a best star of 6, maxhp gives 8 and not 3 + 6 + 8.
        /// </summary>
        public float GetActiveBonusValue(PlayerStatType statType, Stars? collectibleStarLevels, Activations? collectibleActivationStates) =>
            Highest(GetUnlockedBonuses(collectibleStarLevels, collectibleActivationStates), statType);

        /// <summary>
        /// After KeepHighest a stat occurs at most once, so the first match is the one that counts;
        /// no match gives 0.
        /// </summary>
        private static float Highest(List<CollectibleSetBonus> bonuses, PlayerStatType statType) =>
            KeepHighest(bonuses).Find(b => b.statType == statType)?.value ?? 0f;

        /// <summary>Bonuses on one stat replace each other: the one that asks for the most stars counts, the later of two equal ones.</summary>
        public static List<CollectibleSetBonus> KeepHighest(List<CollectibleSetBonus> bonuses)
        {
            // The given list stays untouched. A replacement takes the place of the bonus it beats,
            // so stats keep the order in which they first appeared.
            List<CollectibleSetBonus> kept = [];
            foreach (var bonus in bonuses)
            {
                var at = kept.FindIndex(b => b.statType == bonus.statType);
                if (at < 0) kept.Add(bonus);
                else if (GetRequiredStarLevel(bonus.requirement) >= GetRequiredStarLevel(kept[at].requirement)) kept[at] = bonus;
            }
            return kept;
        }

        /// <summary>
        /// Changes the set's own id list: a short one is filled with empty ids, a long one loses
        /// its end.
        /// </summary>
        internal void Normalize()
        {
            while (collectibleIds.Count < CollectibleCountPerSet) collectibleIds.Add("");
            collectibleIds.RemoveRange(CollectibleCountPerSet, collectibleIds.Count - CollectibleCountPerSet);
            // Bonuses that were set up are kept as they are; the defaults are for a set without
            // any.
            if (basicEffects is { Count: > 0 }) return;
            // All four are on maxhp, so they replace each other as the stars rise from 3% to 10%.
            basicEffects =
            [
                Bonus(CollectibleSetBonusRequirement.SetComplete, 3f, "Set complete: HP +3%"),
                Bonus(CollectibleSetBonusRequirement.ThreeStar, 6f, "3 star set: HP +6%"),
                Bonus(CollectibleSetBonusRequirement.SixStar, 8f, "6 star set: HP +8%"),
                Bonus(CollectibleSetBonusRequirement.TenStar, 10f, "10 star set: HP +10%"),
            ];

            static CollectibleSetBonus Bonus(CollectibleSetBonusRequirement requirement, float value, string description) =>
                new() { requirement = requirement, statType = PlayerStatType.maxhp, value = value, description = description };
        }
    }
}
