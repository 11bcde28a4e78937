/*
 * Decides what a run may drop, which chest a completed chapter brings and how many rewarded claims
 * are left today. Drop counters live in memory beside limits that stay 0 until ApplyRunDropLimits
 * sets them, so the quotas refuse every drop before that call. An enemy asks a CanDrop method,
 * then takes from the quota through its TryConsume partner. ResetRunStateForSoftRestart empties
 * the counters through ResetRunDrops and leaves the limits. Daily claims are stored by
 * SaveLoadManager: RewardedClaimed raises them, GetRewardedLeft subtracts them from the cap, and
 * Update clears them when a new day begins.
 */
namespace Korvane.Game.Run;

// Drops of the run, chests, and the daily caps of rewarded advertisements.
public partial class GameManager
{
    /// <summary>Chests for a completed chapter, which counts from 1.</summary>
    public class BossChestRewardConfig
    {
        /// <summary>
        /// The lookup asks for 1 or more, so an entry with 0 or less is not found.
        /// </summary>
        public int stage = 1;
        public ChestTypes chestType = ChestTypes.skull;
        public int amount = 1;
        /// <summary>
        /// When false, the chapter gives no chest at all; the default chest does not step in.
        /// </summary>
        public bool isEnabled = true;
    }

    private const int CollectibleRewardAmount = 3;

    public ChestTypes defaultBossChestType = ChestTypes.skull;
    public int defaultBossChestAmount = 1;
    /// <summary>
    /// If two entries name the same stage, the first one wins.
    /// </summary>
    public List<BossChestRewardConfig> bossChestRewardsByStage =
        [new() { stage = Unlocks.Collectibles, chestType = ChestTypes.collectible, amount = CollectibleRewardAmount }];

    // Percent per enemy, from the table of drops
    public float TalentGemDropChance, InventoryGemDropChance, PetGemDropChance, ShopGemDropChance, EventCurrencyDropChance, RingGemDropChance;
    public float CommonChestKeyDropChance, CollectibleChestKeyDropChance;

    // 0 switches an offer off.
    public int MaxRewardedClaimX2Fail = FilmTable.DoubledRunsPerDay, MaxRewardedClaimAllSkillStatSelection = FilmTable.ClaimsPerRun;
    public int MaxRewardedPetClaimBtn1 = FilmTable.PetDrawsPerDay, MaxRewardedPetClaimBtn2 = FilmTable.PetDrawsPerDay;
    public int MaxRewardedDungeon1 = FilmTable.TicketsPerDay, MaxRewardedDungeon2 = FilmTable.TicketsPerDay;
    public int MaxRewardedDungeon3 = FilmTable.TicketsPerDay, MaxRewardedDungeon4 = FilmTable.TicketsPerDay;
    public int MaxRewardedFreeShopGem = FilmTable.ShopGemsPerDay, MaxRewardedNoEnergyReward = FilmTable.EnergyPerDay;

    /// <summary>Ring gems for shop gems.</summary>
    public int MaxClaimGemRingStar = 3;

    /// <summary>
    /// Starts at the default date, so the first Update outside a dungeon asks for the day.
    /// </summary>
    private DateTime _checkedDay;
    private int _chestKeys, _collectibleChestKeys, _talentGems, _inventoryGems, _petGems, _shopGems, _eventCurrency, _ringGems;

    public int MaxNonBossChestKeysPerRun { get; private set; }
    public int MaxCollectibleChestKeysPerRun { get; private set; }
    public int MaxTalentGemDropsPerRun { get; private set; }
    public int MaxInventoryGemDropsPerRun { get; private set; }
    public int MaxPetGemDropsPerRun { get; private set; }
    public int MaxShopGemDropsPerRun { get; private set; }
    public int MaxEventCurrencyDropsPerRun { get; private set; }
    public int MaxRingGemDropsPerRun { get; private set; }

    /// <summary>
    /// Negative limits become 0, which switches a drop off. Counters are not touched: with 3
    /// already dropped, a new limit of 2 refuses the rest of the run.
    /// </summary>
    public void ApplyRunDropLimits(int nonBossChestKeysLimit, int collectibleChestKeysLimit, int talentGemLimit, int inventoryGemLimit,
        int petGemLimit, int shopGemLimit, int eventCurrencyLimit, int ringGemLimit)
    {
        MaxNonBossChestKeysPerRun = Math.Max(0, nonBossChestKeysLimit);
        MaxCollectibleChestKeysPerRun = Math.Max(0, collectibleChestKeysLimit);
        MaxTalentGemDropsPerRun = Math.Max(0, talentGemLimit);
        MaxInventoryGemDropsPerRun = Math.Max(0, inventoryGemLimit);
        MaxPetGemDropsPerRun = Math.Max(0, petGemLimit);
        MaxShopGemDropsPerRun = Math.Max(0, shopGemLimit);
        MaxEventCurrencyDropsPerRun = Math.Max(0, eventCurrencyLimit);
        MaxRingGemDropsPerRun = Math.Max(0, ringGemLimit);
    }

    // An enemy asks whether it may carry a drop, and takes it from the quota when it lets it fall.
    public bool CanDropNonBossChestKeyThisRun() => _chestKeys < MaxNonBossChestKeysPerRun;
    /// <summary>
    /// Needs the unlocked feature as well as free quota, so no quota is used up before collectibles
    /// are open.
    /// </summary>
    public bool CanDropCollectibleChestKeyThisRun() => CanDropCollectibleChestKey() && _collectibleChestKeys < MaxCollectibleChestKeysPerRun;
    public bool CanDropTalentGemThisRun() => _talentGems < MaxTalentGemDropsPerRun;
    public bool CanDropInventoryGemThisRun() => _inventoryGems < MaxInventoryGemDropsPerRun;
    public bool CanDropPetGemThisRun() => _petGems < MaxPetGemDropsPerRun;
    public bool CanDropShopGemThisRun() => _shopGems < MaxShopGemDropsPerRun;
    public bool CanDropEventCurrencyThisRun() => _eventCurrency < MaxEventCurrencyDropsPerRun;
    public bool CanDropRingGemThisRun() => _ringGems < MaxRingGemDropsPerRun;

    /// <summary>
    /// Checks again while counting, because another enemy may have taken the last one since the
    /// question. Let the drop fall only on true.
    /// </summary>
    public bool TryConsumeNonBossChestKeyDropQuota() => Count(CanDropNonBossChestKeyThisRun(), ref _chestKeys);
    public bool TryConsumeCollectibleChestKeyDropQuota() => Count(CanDropCollectibleChestKeyThisRun(), ref _collectibleChestKeys);
    public bool TryConsumeTalentGemDropQuota() => Count(CanDropTalentGemThisRun(), ref _talentGems);
    public bool TryConsumeInventoryGemDropQuota() => Count(CanDropInventoryGemThisRun(), ref _inventoryGems);
    public bool TryConsumePetGemDropQuota() => Count(CanDropPetGemThisRun(), ref _petGems);
    public bool TryConsumeShopGemDropQuota() => Count(CanDropShopGemThisRun(), ref _shopGems);
    public bool TryConsumeEventCurrencyDropQuota() => Count(CanDropEventCurrencyThisRun(), ref _eventCurrency);
    public bool TryConsumeRingGemDropQuota() => Count(CanDropRingGemThisRun(), ref _ringGems);

    public static bool CanDropCollectibleChestKey() => CollectiblesController.IsCollectibleUnlocked();

    /// <summary>
    /// The caller's check is evaluated before the counter is raised. With a limit of 2, three calls
    /// return true, true, false, and the counter stays at 2.
    /// </summary>
    private static bool Count(bool isAllowed, ref int dropped)
    {
        if (isAllowed) dropped++;
        return isAllowed;
    }

    private void ResetRunDrops() =>
        _chestKeys = _collectibleChestKeys = _talentGems = _inventoryGems = _petGems = _shopGems = _eventCurrency = _ringGems = 0;

    /// <summary>
    /// The saved chapter is one below the number that the list uses: a saved 0 looks up stage 1.
    /// Call it before anything moves the saved chapter on, as EarnVictory does ahead of
    /// FinishChapter.
    /// </summary>
    public bool TryGetBossChestReward(out ChestTypes chestType, out int amount) =>
        TryGetBossChestReward(SaveLoadManager.GetChapter() + 1, out chestType, out amount);

    /// <summary>
    /// Both out values are filled even when the result is false, and a disabled entry may leave a
    /// positive amount, so use them only on true.
    /// </summary>
    public bool TryGetBossChestReward(int completedStage, out ChestTypes chestType, out int amount)
    {
        (chestType, amount) = (ChestTypes.collectible, CollectibleRewardAmount);
        // The first collectibles must come, whatever the list says.
        if (completedStage == Unlocks.Collectibles) return true;
        // Null when the chapter has no entry; type and amount then come from the defaults.
        var config = bossChestRewardsByStage.Find(c => c.stage == Math.Max(1, completedStage));
        chestType = config?.chestType ?? defaultBossChestType;
        amount = Math.Max(0, config?.amount ?? defaultBossChestAmount);
        // A missing entry passes the second test too, so only an entry that is switched off blocks
        // the chest.
        return amount > 0 && config is not { isEnabled: false };
    }

    /// <summary>
    /// Adds at least one chest, even for an amount of 0. The value is stored first, so that the
    /// panel and the menu listeners read the new count.
    /// </summary>
    public void EarnChest(ChestTypes chestType, int amount)
    {
        SaveLoadManager.SetChestValue(chestType, SaveLoadManager.GetChestValue(chestType) + Math.Max(1, amount));
        ChestPanelHandler.Instance?.RefreshChests();
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
    }

    /// <summary>
    /// Each day brings new dungeon tickets and new films. Who is in a dungeon at midnight has come with a ticket of the old day, so the new
    /// ones wait until he is out.
    /// </summary>
    protected override void Update()
    {
        var today = Clock.LocalNow.Date;
        // The day is not marked as checked inside a dungeon, so the change is noticed on the first
        // Update outside one. On other frames this comparison is the whole cost.
        if (isDungeonScene || today == _checkedDay) return;
        _checkedDay = today;
        if (Owned.Dungeons.BeginDay(today)) ResetAllRewardsPerDay();
    }

    /// <summary>
    /// The counters are cleared before the event, so listeners already see the full number of
    /// claims.
    /// </summary>
    public void ResetAllRewardsPerDay()
    {
        foreach (var type in Enum.GetValues<RewardedType>()) SaveLoadManager.SetCalimedRewardedDaily(type, 0);
        OnDailyReset?.Invoke();
    }

    /// <summary>
    /// Counts without looking at the cap; callers ask CanRewardedActive first. Undefined values are
    /// ignored and store nothing.
    /// </summary>
    public void RewardedClaimed(RewardedType type)
    {
        if (Enum.IsDefined(type)) SaveLoadManager.SetCalimedRewardedDaily(type, SaveLoadManager.GetCalimedRewardedDaily(type) + 1);
    }

    public bool CanRewardedActive(RewardedType type) => GetRewardedLeft(type) > 0;

    /// <summary>
    /// With a cap of 3 and 1 claim, 2 are left; with 4 claims the result is 0, not -1. An undefined
    /// type has none left, although the cap lookup would answer 1 for it.
    /// </summary>
    public int GetRewardedLeft(RewardedType type) =>
        Enum.IsDefined(type) ? Math.Max(0, GetRewardedMaxValues(type) - SaveLoadManager.GetCalimedRewardedDaily(type)) : 0;

    /// <summary>
    /// A new type without its own arm gets one claim a day.
    /// </summary>
    public int GetRewardedMaxValues(RewardedType type) => type switch
    {
        RewardedType.claimx2Fail => MaxRewardedClaimX2Fail,
        RewardedType.claimAllSelectables => MaxRewardedClaimAllSkillStatSelection,
        RewardedType.claimFreeShopGem => MaxRewardedFreeShopGem,
        RewardedType.claimPetGemButton1 => MaxRewardedPetClaimBtn1,
        RewardedType.claimPetGemButton2 => MaxRewardedPetClaimBtn2,
        RewardedType.claimDungeon1 => MaxRewardedDungeon1,
        RewardedType.claimDungeon2 => MaxRewardedDungeon2,
        RewardedType.claimDungeon3 => MaxRewardedDungeon3,
        RewardedType.claimDungeon4 => MaxRewardedDungeon4,
        RewardedType.claimNoEnergyReward => MaxRewardedNoEnergyReward,
        RewardedType.claimGemRingStar => MaxClaimGemRingStar,
        _ => 1,
    };
}
