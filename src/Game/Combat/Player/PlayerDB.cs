namespace Korvane.Game.Combat;

public enum PlayerTypes { player1, player2, player3 }

/// <summary>The fighter's base stats, the permanent amounts collected outside runs, and the weights of the power rating.</summary>
public class PlayerDB
{
    /// <summary>Ceiling of base range plus collected range.</summary>
    public const float MaxPermanentPunchRange = 6f;

    // What a rank-up gives stands in PlayerStatTable.
    public float rankUpDamageReward = 10f, rankUpHpReward = 10f, rankUpDefenceReward = 10f;
    public float rankUpDamageRewardMultiplier = 1f, rankUpHpRewardMultiplier = 1f, rankUpDefenceRewardMultiplier = 1f;
    public List<Player> allPlayers = [];
    public List<CollectedStat> allRoomStats = [];
    public List<TotalPower> totalPowers = [];
    public List<SpecialBonusPower> specialBonusPowers = [];

    /// <summary>The fighter was given something for good.</summary>
    public static event Action? Changed;

    public class Player
    {
        public PlayerTypes typePlayer;
        public List<PlayerStat> playerStats = [];
    }

    public class PlayerStat
    {
        public PlayerStatType statType;
        public float statStartValue;

        /// <summary>Total of the collected amounts, kept by <see cref="CalculateRoomStats"/>.</summary>
        public float roomStatValue;

        public float GetStatValue() => statStartValue;
    }

    public record struct CollectedStat(PlayerStatType statType, float statAmount);
    public record struct TotalPower(PlayerStatType statType, float statMassValue);
    public record struct SpecialBonusPower(ItemSpecialEffect specialEffectType, float effectMassValue);

    /// <summary>The base value on which the run's and the items' bonuses build. Rate is seconds a volley: its collected amount is a percentage off.</summary>
    public float GetPlayerStats(PlayerTypes player, PlayerStatType stat)
    {
        var start = Find(player, stat)?.statStartValue ?? 0f;
        var room = GetRoomStat(stat);
        return stat switch
        {
            PlayerStatType.rate => start - start * Math.Clamp(room / 100f, 0f, 50f),
            PlayerStatType.range => Math.Min(start + room, MaxPermanentPunchRange),
            _ => start + room + GetRankRewardTotalBonus(stat),
        };
    }

    private PlayerStat? Find(PlayerTypes player, PlayerStatType stat)
    {
        foreach (var candidate in allPlayers)
        {
            if (candidate.typePlayer != player) continue;
            foreach (var entry in candidate.playerStats)
                if (entry.statType == stat) return entry;
            return null;
        }
        return null;
    }

    public float GetRoomStat(PlayerStatType stat)
    {
        var sum = 0f;
        foreach (var collected in allRoomStats)
            if (collected.statType == stat) sum += collected.statAmount;
        return sum;
    }

    public void CalculateRoomStats()
    {
        foreach (var player in allPlayers)
            if (player.typePlayer == PlayerTypes.player1)
                foreach (var stat in player.playerStats) stat.roomStatValue = GetRoomStat(stat.statType);
    }

    /// <summary>Adds a permanent amount and stores it. Range stops at its ceiling.</summary>
    public void AddRoomStat(PlayerStatType stat, float amount)
    {
        if (stat == PlayerStatType.range) amount = Math.Min(amount, GetRemainingPermanentRange());
        if (!(amount > 0f)) return;
        var at = allRoomStats.FindIndex(s => s.statType == stat);
        if (at < 0) allRoomStats.Add(new CollectedStat(stat, amount));
        else allRoomStats[at] = new CollectedStat(stat, allRoomStats[at].statAmount + amount);
        CalculateRoomStats();
        SaveOwnedItems();
        Changed?.Invoke();
    }

    public bool CanAddRoomStat(PlayerStatType stat, float amount) =>
        amount > 0f && (stat != PlayerStatType.range || GetRemainingPermanentRange() > 0f);

    public float GetRemainingPermanentRange() => Math.Max(0f, PermanentRangeLimit - GetRoomStat(PlayerStatType.range));

    private float PermanentRangeLimit =>
        Math.Max(0f, MaxPermanentPunchRange - (Find(PlayerTypes.player1, PlayerStatType.range)?.statStartValue ?? 0f));

    /// <summary>Cuts a stored range that is above the ceiling; true when it was.</summary>
    public bool NormalizePermanentRange()
    {
        var at = allRoomStats.FindIndex(s => s.statType == PlayerStatType.range);
        if (at < 0 || allRoomStats[at].statAmount <= PermanentRangeLimit) return false;
        allRoomStats[at] = new CollectedStat(PlayerStatType.range, PermanentRangeLimit);
        return true;
    }

    public void GetSavedStats()
    {
        allRoomStats = GetSavedItems();
        var wasCut = NormalizePermanentRange();
        CalculateRoomStats();
        if (wasCut) SaveOwnedItems();
    }

    public List<CollectedStat> GetSavedItems() => SerializedList<CollectedStat>.LoadOrEmpty("ownedRoomItems");
    public void SaveOwnedItems() => new SerializedList<CollectedStat>(allRoomStats).Save("ownedRoomItems");

    public static PlayerStatType GetTalentIncrementStatType(int incrementalId) => incrementalId switch
    {
        0 => PlayerStatType.maxhp,
        2 => PlayerStatType.shield,
        _ => PlayerStatType.damage,
    };

    /// <summary>Gives what so many further rank-ups are worth.</summary>
    public static void RaiseRank(int ranks = 1)
    {
        SaveLoadManager.IncreaseRankRewardCount(ranks);
        Changed?.Invoke();
    }

    /// <summary>Everything that rank-ups have added to the stat so far.</summary>
    public float GetRankRewardTotalBonus(PlayerStatType stat)
    {
        if (!TryGetRankRewardSettings(stat, out _, out _)) return 0f;
        var sum = 0f;
        for (var i = SaveLoadManager.GetRankRewardCount() - 1; i >= 0; i--) sum += GetRankRewardStepValue(stat, i);
        return sum;
    }

    /// <summary>What the next rank-up adds after so many.</summary>
    public float GetRankRewardStepValue(PlayerStatType stat, int rewardCount) =>
        TryGetRankRewardSettings(stat, out var reward, out var multiplier)
            ? reward * ((Math.Max(multiplier, 0f) - 1f) * Math.Max(rewardCount, 0) + 1f)
            : 0f;

    public bool TryGetRankRewardSettings(PlayerStatType stat, out float baseReward, out float multiplier)
    {
        (baseReward, multiplier) = stat switch
        {
            PlayerStatType.damage => (rankUpDamageReward, rankUpDamageRewardMultiplier),
            PlayerStatType.maxhp => (rankUpHpReward, rankUpHpRewardMultiplier),
            PlayerStatType.shield => (rankUpDefenceReward, rankUpDefenceRewardMultiplier),
            _ => (0f, 1f),
        };
        return stat is PlayerStatType.damage or PlayerStatType.maxhp or PlayerStatType.shield;
    }

    /// <summary>Points of the power rating for so much of a stat.</summary>
    public float GetStatPower(PlayerStatType stat, float value)
    {
        foreach (var power in totalPowers)
            if (power.statType == stat) return power.statMassValue * value;
        return 0f;
    }

    public float GetStatPower(ItemSpecialEffect effect)
    {
        foreach (var power in specialBonusPowers)
            if (power.specialEffectType == effect) return power.effectMassValue;
        return 0f;
    }

    public float GetAllStatsPower()
    {
        var sum = 0f;
        foreach (var power in totalPowers)
            sum += power.statType == PlayerStatType.rate
                ? GetRatePower(PlayerTypes.player1, power.statMassValue)
                : GetPlayerStats(PlayerTypes.player1, power.statType) * power.statMassValue;
        return sum;
    }

    /// <summary>A shorter time between volleys counts as a percentage gained over the start value.</summary>
    public float GetRatePower(PlayerTypes player, float massValue)
    {
        if (Find(player, PlayerStatType.rate) is not { } rate) return 0f;
        var gain = Math.Max(rate.statStartValue, 0.01f) / Math.Max(GetPlayerStats(player, PlayerStatType.rate), 0.01f) - 1f;
        return Math.Max(0f, gain * 100f) * massValue;
    }
}
