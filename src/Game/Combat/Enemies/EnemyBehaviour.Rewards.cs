/*
 * Decides at spawn what an enemy carries, shows it through chestKeyCarrier and hands it out when
 * asked. The roll asks whether a kind may still drop but uses up no quota, so more enemies can
 * carry it than can drop it. SyncChestKeyCarrierStateWithRunQuota, called in every tick, therefore
 * strips carriers whose quota has run out, and TakeCarried consumes the quota at the drop. The
 * methods that give out keys and gems check the kind first and then go through TakeCarried, which
 * empties the enemy.
 */
namespace Korvane.Game.Combat;

// Some enemies visibly carry a key or a gem. Quotas for each run limit what they may drop.
public partial class EnemyBehaviour
{
    /// <summary>
    /// The order matters: DropCarriedGem treats whatever stands from TalentGem on as a gem, so a
    /// new key belongs before it and a new gem after it.
    /// </summary>
    public enum CarriedRewardType { None, ChestKey, CollectibleChestKey, TalentGem, InventoryGem, PetGem, ShopGem, EventCurrency, RingGem }

    /// <summary>A third of this percentage is the chance of a key that is not the common one.</summary>
    public float chestKeyCarrierChance;
    public ChestTypes carriedChestType;
    public CarriedRewardType carriedRewardType;
    public CarriedReward? chestKeyCarrier;

    private static bool AreRewardsDisabled => GameManagerRef is { isDungeonScene: true };

    /// <summary>
    /// Runs at the end of RespawnSettings, after OnEnemyRespawned, so a pooled enemy does not keep
    /// the reward of its last life.
    /// </summary>
    private void RollChestKeyCarrierState() => SetCarried(AreRewardsDisabled ? CarriedRewardType.None : Roll());

    private void SetCarried(CarriedRewardType reward)
    {
        carriedRewardType = reward;
        chestKeyCarrier?.Show(reward, carriedChestType);
    }

    private CarriedRewardType Roll()
    {
        // A boss has its key even while chests are locked, and the key quota does not apply to it
        // in the switches below either.
        if (IsBossEnemy) return CarriedRewardType.ChestKey;
        var gm = GameManagerRef;
        if (SaveLoadManager.IsChestUnlocked())
        {
            // The rolls run one after another and the first success wins, so a later kind is rarer
            // than its own figure: with 10 percent each, the second is reached in 90 percent of
            // cases and comes out at 9.
            if (gm is not null && gm.CanDropCollectibleChestKeyThisRun() && Chance(gm.CollectibleChestKeyDropChance))
                return CarriedRewardType.CollectibleChestKey;
            // A wood key uses the manager's common chance; others get a third of
            // chestKeyCarrierChance, so 9 gives 3 percent. Without a manager wood falls back to
            // that third too.
            var keyChance = carriedChestType == ChestTypes.wood && gm is not null ? gm.CommonChestKeyDropChance : chestKeyCarrierChance / 3f;
            if ((gm is null || gm.CanDropNonBossChestKeyThisRun()) && Chance(keyChance)) return CarriedRewardType.ChestKey;
        }
        if (gm is null || typeEnemy >= enemyType.BossEnemy1) return CarriedRewardType.None;
        if (SaveLoadManager.IsTalentMenuUnlocked() && gm.CanDropTalentGemThisRun() && Chance(gm.TalentGemDropChance)) return CarriedRewardType.TalentGem;
        if (SaveLoadManager.IsInventoryUnlocked() && gm.CanDropInventoryGemThisRun() && Chance(gm.InventoryGemDropChance))
            return CarriedRewardType.InventoryGem;
        if (SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey) && gm.CanDropPetGemThisRun() && Chance(gm.PetGemDropChance)) return CarriedRewardType.PetGem;
        if (gm.CanDropShopGemThisRun() && Chance(gm.ShopGemDropChance)) return CarriedRewardType.ShopGem;
        if (SaveLoadManager.IsUnlocked(EventPassController.EventPassUnlockSaveKey) && gm.CanDropEventCurrencyThisRun() && Chance(gm.EventCurrencyDropChance))
            return CarriedRewardType.EventCurrency;
        if (Unlocks.IsWon(Unlocks.Ring) && gm.CanDropRingGemThisRun() && Chance(gm.RingGemDropChance)) return CarriedRewardType.RingGem;
        return CarriedRewardType.None;
    }

    /// <summary>
    /// A chance of 25 succeeds for a random value of 0.2, as 20 is below 25, but not for 0.25; zero
    /// and negative chances never succeed.
    /// </summary>
    private static bool Chance(float percent) => percent > 0f && Rand.Value * 100f < percent;

    /// <summary>When the run's last gem of a kind has dropped, all others that carry one lose it.</summary>
    private void SyncChestKeyCarrierStateWithRunQuota()
    {
        if (carriedRewardType == CarriedRewardType.None || GameManagerRef is not { } gm) return;
        var isAllowed = carriedRewardType switch
        {
            CarriedRewardType.ChestKey => IsBossEnemy || gm.CanDropNonBossChestKeyThisRun(),
            CarriedRewardType.CollectibleChestKey => gm.CanDropCollectibleChestKeyThisRun(),
            CarriedRewardType.TalentGem => gm.CanDropTalentGemThisRun(),
            CarriedRewardType.InventoryGem => gm.CanDropInventoryGemThisRun(),
            CarriedRewardType.PetGem => gm.CanDropPetGemThisRun(),
            CarriedRewardType.ShopGem => gm.CanDropShopGemThisRun(),
            CarriedRewardType.EventCurrency => SaveLoadManager.IsUnlocked(EventPassController.EventPassUnlockSaveKey) && gm.CanDropEventCurrencyThisRun(),
            _ => gm.CanDropRingGemThisRun(),
        };
        if (!isAllowed) SetCarried(CarriedRewardType.None);
    }

    /// <summary>
    /// Without a manager nothing is limited. The last arm would also catch None and use up a ring
    /// gem, so callers must check the kind first.
    /// </summary>
    private bool TryConsumeQuota(CarriedRewardType reward) => GameManagerRef is not { } gm || reward switch
    {
        CarriedRewardType.ChestKey => IsBossEnemy || gm.TryConsumeNonBossChestKeyDropQuota(),
        CarriedRewardType.CollectibleChestKey => gm.TryConsumeCollectibleChestKeyDropQuota(),
        CarriedRewardType.TalentGem => gm.TryConsumeTalentGemDropQuota(),
        CarriedRewardType.InventoryGem => gm.TryConsumeInventoryGemDropQuota(),
        CarriedRewardType.PetGem => gm.TryConsumePetGemDropQuota(),
        CarriedRewardType.ShopGem => gm.TryConsumeShopGemDropQuota(),
        CarriedRewardType.EventCurrency => SaveLoadManager.IsUnlocked(EventPassController.EventPassUnlockSaveKey) && gm.TryConsumeEventCurrencyDropQuota(),
        _ => gm.TryConsumeRingGemDropQuota(),
    };

    protected void DropCarriedChestKey()
    {
        // Copied first because TakeCarried sets the field to None.
        var reward = carriedRewardType;
        if (reward is not (CarriedRewardType.ChestKey or CarriedRewardType.CollectibleChestKey) || !TakeCarried()) return;
        var point = Transform.Position + Vector3.UnitY;
        if (reward == CarriedRewardType.CollectibleChestKey) FxManager.instance?.ChestDropGoPlayer(point, ChestTypes.collectible, 1);
        else FxManager.instance?.ChestDropGoPlayer(point, carriedChestType, 1);
    }

    /// <summary>
    /// Takes a plain key without spawning it and leaves that to the caller; a collectible key or a
    /// gem stays untouched.
    /// </summary>
    protected bool TakeCarriedChestKey() => carriedRewardType == CarriedRewardType.ChestKey && TakeCarried();

    protected void DropCarriedGem()
    {
        var reward = carriedRewardType;
        if (reward < CarriedRewardType.TalentGem || !TakeCarried()) return;
        var (currency, count) = reward switch
        {
            CarriedRewardType.TalentGem => (CurrencyTypes.Gem, 1f),
            CarriedRewardType.InventoryGem => (CurrencyTypes.RedGem, 1f),
            CarriedRewardType.PetGem => (CurrencyTypes.PetGem, 1f),
            CarriedRewardType.ShopGem => (CurrencyTypes.ShopGem, 1f),
            CarriedRewardType.EventCurrency => (CurrencyTypes.EventPassCurrency, 2f),
            _ => (CurrencyTypes.RingCurrency, 1f),
        };
        if (InGameUIRef is { } ui)
        {
            // The UI may change the amount, and the changed one is registered, spawned and counted
            // for the quest; without a UI the base amount is used.
            count = ui.GetCollectedRunRewardAmount(count, currency);
            ui.RegisterRunCurrencyReward(currency, count);
        }
        if (reward != CarriedRewardType.EventCurrency)
            CurrenciesHandler.Instance?.SpawnEnemyCurrency(count, currency, Transform.Position, 1, isFake: true);
        if (reward is CarriedRewardType.TalentGem or CarriedRewardType.InventoryGem) Count(QuestType.gatherGem, MathF.Round(count));
    }

    /// <summary>Whether the reward may drop now; it is gone either way.</summary>
    private bool TakeCarried()
    {
        // In a dungeon the quota call is skipped, so nothing is used up. This must come before
        // SetCarried, which wipes the kind it reads.
        var mayDrop = !AreRewardsDisabled && TryConsumeQuota(carriedRewardType);
        SetCarried(CarriedRewardType.None);
        return mayDrop;
    }
}
