/*
 * Describes each fighter by a list of stats and keeps, beside them, the collected amounts and the
 * weights for a power rating. GetPlayerStats is the query that reads this data: it finds the
 * fighter, then the stat, and returns its start value. The other queries answer with fixed values
 * whatever the lists hold, so filling allRoomStats or totalPowers does not alter their results.
 */
namespace Korvane.Game.Core;

/// <summary>
/// player1 is 0, so a Player whose typePlayer is never set counts as player1.
/// </summary>
public enum PlayerTypes { player1, player2, player3 }

/// <summary>The fighter's base stats, the permanent amounts collected outside runs, and the weights of the power rating.</summary>
public class PlayerDB
{
    /// <summary>Ceiling of base range plus collected range.</summary>
    public const float MaxPermanentPunchRange = 6f;

    /// <summary>
    /// Instance fields, not constants: each PlayerDB carries its own values and they can be changed
    /// while running.
    /// </summary>
    public float rankUpDamageReward = 10f, rankUpHpReward = 10f, rankUpDefenceReward = 10f;
    public float rankUpDamageRewardMultiplier = 1f, rankUpHpRewardMultiplier = 1f, rankUpDefenceRewardMultiplier = 1f;
    public List<Player> allPlayers = [];
    public List<CollectedStat> allRoomStats = [];
    public List<TotalPower> totalPowers = [];
    public List<SpecialBonusPower> specialBonusPowers = [];

    public class Player
    {
        public PlayerTypes typePlayer;
        public List<PlayerStat> playerStats = [];
    }

    /// <summary>
    /// A class, so a PlayerStat taken from the list is the stored object itself, and writing to it
    /// changes what later lookups return.
    /// </summary>
    public class PlayerStat
    {
        public PlayerStatType statType;
        public float statStartValue;
        public float statIncreaseAmount;

        /// <summary>Total of the collected amounts, kept by <see cref="CalculateRoomStats"/>.</summary>
        public float roomStatValue;

        /// <summary>
        /// The start value alone: with a start of 100, an increase of 5 and a room value of 20, the
        /// result is 100.
        /// </summary>
        public float GetStatValue() => statStartValue;
    }

    /// <summary>
    /// A value type: reading an element from allRoomStats gives a copy. To change an amount, write
    /// the whole element back by its index, or the list keeps the old one.
    /// </summary>
    public record struct CollectedStat(PlayerStatType statType, float statAmount);
    public record struct TotalPower(PlayerStatType statType, float statMassValue);
    public record struct SpecialBonusPower(ItemSpecialEffect specialEffectType, float effectMassValue);

    /// <summary>
    /// The first match wins at both steps, so a duplicate fighter or stat further down is ignored.
    /// A missing fighter or stat gives 0, which a caller cannot tell from a stat that starts at 0.
    /// </summary>
    public float GetPlayerStats(PlayerTypes player, PlayerStatType stat) =>
        allPlayers.Find(p => p.typePlayer == player)?.playerStats.Find(s => s.statType == stat)?.statStartValue ?? 0f;

    public float GetRoomStat(PlayerStatType stat) => 0f;
    public void CalculateRoomStats() { }
    public void AddRoomStat(PlayerStatType stat, float amount) { }
    public bool CanAddRoomStat(PlayerStatType stat, float amount) => false;
    public float GetRemainingPermanentRange() => 0f;
    public bool NormalizePermanentRange() => false;
    public void GetSavedStats() { }
    /// <summary>
    /// A new empty list on each call, separate from allRoomStats.
    /// </summary>
    public List<CollectedStat> GetSavedItems() => [];
    public void SaveOwnedItems() { }
    public static PlayerStatType GetTalentIncrementStatType(int incrementalId) => PlayerStatType.damage;
    public float GetRankRewardTotalBonus(PlayerStatType stat) => 0f;
    public float GetRankRewardStepValue(PlayerStatType stat, int rewardCount) => 0f;
    /// <summary>
    /// The two overloads split by argument: a stat needs its value as well, a special effect only
    /// its type.
    /// </summary>
    public float GetStatPower(PlayerStatType stat, float value) => 0f;
    public float GetStatPower(ItemSpecialEffect effect) => 0f;
    public float GetAllStatsPower() => 0f;
    public float GetRatePower(PlayerTypes player, float massValue) => 0f;
}
