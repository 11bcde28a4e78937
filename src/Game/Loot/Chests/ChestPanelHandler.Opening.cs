/*
 * Runs a chest opening as one routine, from the tap to the closing of the last reward panel.
 * ChestUnlocked and ChestUnlockWShopgem start RunChestRewardSaveBatch, which wraps
 * ChestUnlockRator in a save batch and brings the chests back on the way out. ChestUnlockRator
 * takes the keys and branches by kind: hero chests pay together, a collectible chest pays singly,
 * and other kinds pay one after another through OpenRegularChest. _unpaidKeys tracks what has to
 * be given back if the routine stops early, so it must change in step with the payments.
 */
namespace Korvane.Game.Loot;

// From the tap on a chest to the last reward that was taken.
public partial class ChestPanelHandler
{
    private const float SettleTime = 0.1f;

    /// <summary>Shows the chest that is opened.</summary>
    public ChestShow? chestUnlockAnim;
    public ChestInfoPanel? chestInfoPanel;
    public ChestCollectibleEarnedPanel? chestCollectibleEarnedPanel;
    public ChestHeroEarnedPanel? chestHeroEarnedPanel;
    public string collectibleKeyRewardIcon = "";

    /// <summary>Keys taken for chests that have not paid yet.</summary>
    private int _unpaidKeys;

    /// <summary>
    /// Its state bars a second opening, even after ClosePanel has cleared IsChestUnlocking.
    /// </summary>
    private Routine? _opening;

    /// <summary>Until the last reward is taken.</summary>
    public bool IsOpening => _opening is { IsRunning: true };

    private ChestCollectibleEarnedPanel? CollectiblePanel => Scene.Cached(ref chestCollectibleEarnedPanel, includeInactive: true);
    private ChestHeroEarnedPanel? HeroPanel => Scene.Cached(ref chestHeroEarnedPanel, includeInactive: true);

    /// <summary>
    /// The info panel is asked when no collectible panel exists.
    /// </summary>
    public bool IsCollectibleRewardPanelActive => CollectiblePanel?.IsPanelActive ?? chestInfoPanel is { IsPanelActive: true };
    public bool IsHeroRewardPanelActive => HeroPanel is { IsPanelActive: true };

    /// <summary>A tap on a chest: opens it with its keys, or sells one opening when there is none.</summary>
    public void ChestUnlocked(Transform? target)
    {
        if (IsChestUnlocking || IsOpening || FindTapped(target) is not { } chest) return;
        if (HasChestKey(chest.typeChest)) _opening = StartRoutine(RunChestRewardSaveBatch(ChestUnlockRator(chest, isPaid: false)));
        else chest.CompletePurcaseShopGem();
    }

    /// <summary>One opening that shop gems have paid.</summary>
    public void ChestUnlockWShopgem(Transform? target)
    {
        // Needs no key check, as isPaid makes the routine open exactly one chest.
        if (!IsOpening && FindTapped(target) is { } chest) _opening = StartRoutine(RunChestRewardSaveBatch(ChestUnlockRator(chest, isPaid: true)));
    }

    /// <summary>
    /// Null when the target is missing, carries no chest, or is of a kind that is still locked.
    /// </summary>
    private static ChestItemBehaviour? FindTapped(Transform? target) =>
        target?.Object.Get<ChestItemBehaviour>() is { } chest && IsChestTypeUnlocked(chest.typeChest) ? chest : null;

    /// <summary>The item was taken.</summary>
    public void ClosePanel()
    {
        IsChestUnlocking = false;
        chestUnlockAnim?.Go();
    }

    /// <summary>Everything that an opening changes is written once, at its end.</summary>
    private IEnumerator<Wait> RunChestRewardSaveBatch(IEnumerator<Wait> sequence)
    {
        // Held in a local so that the batch is closed on the manager that began it.
        var save = SaveManager.Instance;
        save?.BeginMutationSaveBatch();
        try
        {
            yield return Wait.For(sequence);
        }
        finally
        {
            // Runs after a failure as well, so hidden chests come back and the batch is closed.
            // The batch ends first, then the save is asked for.
            IsChestUnlocking = false;
            ShowChests(true);
            chestUnlockAnim.Live()?.Leave();
            save?.EndMutationSaveBatch();
            save?.SaveGame();
        }
    }

    private void BeginOpening(ChestItemBehaviour chest)
    {
        IsChestUnlocking = true;
        IsClaimed = false;
        chestUnlockAnim?.Come(chest.typeChest, chest.ChestPlace);
        AudioManager.Instance?.PlayChestUnlock();
    }

    private void ShowChests(bool isShown)
    {
        foreach (var chest in allChestObjects) chest.Live()?.Object.SetActive(isShown);
    }

    private void EndOpening()
    {
        RefreshChests();
        IsClaimed = true;
    }

    /// <param name="isPaid">Shop gems stand in for the key.</param>
    private IEnumerator<Wait> ChestUnlockRator(ChestItemBehaviour chest, bool isPaid)
    {
        var kind = chest.typeChest;
        BeginOpening(chest);
        // Who closes the game before a chest has paid finds its key again.
        _unpaidKeys = isPaid ? 1 : 0;
        // Both callbacks read _unpaidKeys when they are called, so they follow the changes made
        // below. It starts at 1 for a paid opening, whose gems are already spent, and at 0
        // otherwise, since the keys have not been taken yet.
        var owed = OwedRewards.Add(1f, _ => GiveBackKeys(kind), _ => WriteKeysBack(kind));
        try
        {
            yield return Wait.Seconds(0.25f);
            // Counted after the wait, so that the number is current when the keys are taken.
            var keys = isPaid ? 1 : SaveLoadManager.GetChestValue(kind);
            if (keys < 1) yield break;
            ShowChests(false);
            // Collectible chests open one at a time and hero chests up to a limit; the other kinds
            // use up the keys that are there.
            if (kind == ChestTypes.collectible) keys = 1;
            if (kind == ChestTypes.heroChest) keys = Math.Min(keys, MaxHeroChestOpenCount);
            if (isPaid) chest.ChestOpenedWShopgem(keys);
            else chest.ChestOpened(keys);
            if (kind == ChestTypes.heroChest)
            {
                // Set right after the keys are taken, with no wait in between.
                // OpenHeroChestRewards clears it in one go.
                _unpaidKeys = keys;
                yield return Wait.For(OpenHeroChestRewards(keys));
            }
            else if (kind == ChestTypes.collectible)
            {
                // Cleared before the rewards start, so from here on no key is returned for this
                // chest.
                _unpaidKeys = 0;
                IncreaseCollectibleChestOpenedCount(1);
                chest.RefreshVisuals();
                yield return Wait.For(OpenCollectibleChestRewards());
            }
            else
            {
                // OpenRegularChest lowers this by one per chest: stopped during the second of
                // five, the routine has three keys to give back.
                _unpaidKeys = keys;
                for (var i = 0; i < keys; i++)
                {
                    if (i > 0) yield return Wait.Seconds(ChestEarnedPanel.Leaving); // the next prize lies on the same panel
                    yield return Wait.For(OpenRegularChest(chest, i, keys));
                }
            }
        }
        finally
        {
            // After a full run _unpaidKeys is 0, so settling adds no keys.
            owed.PayRest();
        }
        EndOpening();
    }

    /// <summary>
    /// Zeroes the count after writing, so a second call adds nothing; WriteKeysBack leaves it
    /// standing.
    /// </summary>
    private void GiveBackKeys(ChestTypes kind)
    {
        WriteKeysBack(kind);
        _unpaidKeys = 0;
    }

    private void WriteKeysBack(ChestTypes kind)
    {
        // Adds to the stored number, so that keys gained in the meantime stay.
        if (_unpaidKeys > 0) SaveLoadManager.SetChestValue(kind, SaveLoadManager.GetChestValue(kind) + _unpaidKeys);
    }

    /// <summary>
    /// Has no yield of its own, so the draw and the counting happen during the call, before the
    /// returned routine pays.
    /// </summary>
    private IEnumerator<Wait> OpenRegularChest(ChestItemBehaviour chest, int index, int count)
    {
        // Drawn before the chest counts, so at the level that the player saw.
        var rarity = GetRewardRarityForChest(chest.typeChest);
        if (chest.typeChest == ChestTypes.skull) SaveLoadManager.IncreaseEpicChestOpenedCount(1);
        if (chest.typeChest == ChestTypes.wood)
        {
            SaveLoadManager.IncreaseCommonChestOpenedCount(1);
            ChestProbabilityPanel.Instance?.RefreshProbabilities();
        }
        _unpaidKeys = Math.Max(0, _unpaidKeys - 1);
        if (chest.typeChest is ChestTypes.skull or ChestTypes.wood) chest.RefreshVisuals();
        return ShouldGiveCollectibleKeyFromRegularChest(chest.typeChest) ? PayCollectibleKey() : PayItem(rarity, index, count);
    }

    private IEnumerator<Wait> PayCollectibleKey()
    {
        GrantCollectibleChestKeyReward(CollectibleKeyDropAmountFromRegularChest);
        ShowCollectibleKeyRewardPanel(CollectibleKeyDropAmountFromRegularChest);
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
        yield return Wait.Seconds(SettleTime);
        if (CollectiblePanel is { } panel) yield return Wait.Until(() => !panel.IsPanelActive);
    }

    private static void GrantCollectibleChestKeyReward(int amount) =>
        SaveLoadManager.SetChestValue(ChestTypes.collectible, SaveLoadManager.GetChestValue(ChestTypes.collectible) + Math.Max(0, amount));

    /// <summary>
    /// The icon of the info panel goes first; the field here serves when that panel is missing or
    /// names none.
    /// </summary>
    private void ShowCollectibleKeyRewardPanel(int amount) =>
        CollectiblePanel?.LoadCollectibleKey(chestInfoPanel is { CollectibleKeyIcon.Length: > 0 } info ? info.CollectibleKeyIcon
        : collectibleKeyRewardIcon, amount);

    private IEnumerator<Wait> PayItem(ItemRarity rarity, int index, int count)
    {
        // The upper bounds are exclusive: slots 0 to 3, ids 0 to 4.
        var reward = new ItemDB.Reward((ItemSlot)Rand.Range(0, 4), Rand.Range(0, 5), 1, rarity);
        // Added before the panel opens, so the item is handed over even when FindItem has nothing
        // to show.
        DBManager.Instance.AddItem(reward);
        if (chestInfoPanel is { } panel && DBManager.Instance.itemDB.FindItem(reward.Slot, reward.id, rarity) is { } item)
            panel.OpenPanel(item, index + 1, count);
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
        yield return Wait.NextFrame;
        // Asked again because the panel may not have opened, or may have closed during the frame.
        if (chestInfoPanel is { IsPanelActive: true }) chestInfoPanel.RefreshSizer();
        yield return Wait.Seconds(SettleTime);
        if (chestInfoPanel is { } shown) yield return Wait.Until(() => !shown.IsPanelActive);
    }
}
