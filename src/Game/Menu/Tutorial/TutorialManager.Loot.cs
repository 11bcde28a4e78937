/*
 * Guides the player through opening a chest, equipping an item and activating a collectible.
 * RunTutorial polls the CanStart methods and plays the steps, which check after each hint that the
 * expected panel is open and stop if it is not. Both chest tutorials run through OpenChest and
 * differ only in their key and the kinds of chest they accept. The album steps learn of an
 * activation through a flag that HandleCollectibleActivated sets.
 */
namespace Korvane.Game.Menu;

// Chests, items and the album.
public partial class TutorialManager
{
    private bool _isCollectibleActivatedByTutorial;

    private static bool CanStartChestTutorial() => IsBaseFightMenuIdle() && ChestPanelHandler.Instance is { } chests && chests.HasAnyActiveChestWithKeys();

    private static bool CanStartCollectibleChestTutorial() =>
        IsBaseFightMenuIdle() && ChestPanelHandler.Instance is { } chests && CollectiblesController.IsCollectibleUnlocked()
        && chests.HasActiveChestWithKey(ChestTypes.collectible);

    /// <summary>
    /// The order of the kinds is the order of preference in OpenChest.
    /// </summary>
    private IEnumerator<Wait> ChestUnlock() => OpenChest(ChestTutorialKey, [ChestTypes.wood, ChestTypes.skull, ChestTypes.collectible]);
    private IEnumerator<Wait> CollectibleChestTutorial() => OpenChest(CollectibleChestTutorialKey, [ChestTypes.collectible]);

    private IEnumerator<Wait> OpenChest(string key, ChestTypes[] kinds)
    {
        yield return Show(Door(DoorNames.Chests)?.Transform, static () => !IsBaseFightMenuIdle());
        if (!IsChestPanelOpen() || ChestPanelHandler.Instance is not { } chests) yield break;
        yield return Wait.RealSeconds(0.15f);

        // Takes the first kind that has a key: with a key for skull only, the index is 1 and the
        // hand goes to the skull chest. None gives -1, which can happen because the state may have
        // changed since the tutorial started.
        var kind = Array.FindIndex(kinds, chests.HasActiveChestWithKey);
        if (kind < 0) yield break;
        var chest = chests.GetChestItem(kinds[kind]);
        yield return Show(chest?.ChestPlace?.Transform ?? chest?.Transform, () => chests.IsOpening || !IsChestPanelOpen());
        if (!chests.IsOpening) yield break;

        // The target is looked up anew while the hint shows, because the button depends on which
        // panel the opened chest brings up.
        yield return Show(() => ChestUnlockedConfirm(chests), () => !chests.IsOpening || !IsChestPanelOpen());
        // Closing the panel before the claim leaves the key open.
        if (chests.IsClaimed) Complete(key);
    }

    private static bool IsChestPanelOpen() => InGameUIMenuController.instance is { IsChestActivated: true };

    private static Transform? ChestUnlockedConfirm(ChestPanelHandler chests) =>
        (chests.chestCollectibleEarnedPanel is { IsPanelActive: true } pieces ? pieces.closeButton : chests.chestInfoPanel?.equipButton)?.Transform;

    /// <summary>
    /// Unlike the others it may also start over the chest panel, where a new item has just been
    /// earned.
    /// </summary>
    private static bool CanStartInventoryEquipTutorial() =>
        IsBetweenRuns() && (IsBaseFightMenuIdle() || IsChestPanelOpen()) && ItemPanelHandler.Instance is { cards.Count: > 0 }
        && IsTabOpen(InGameUIMenuController.InventoryMenuIndex);

    private IEnumerator<Wait> InventoryEquipTutorial()
    {
        yield return Show(TabButton(InGameUIMenuController.InventoryMenuIndex), static () => !IsBaseFightMenuIdle() && !IsChestPanelOpen());
        yield return Wait.Seconds(0.4f);
        if (!IsInventoryShown() || ItemPanelHandler.Instance is not { cards: { Count: > 0 } cards }) yield break;

        // An item not yet in use is preferred, so that equipping it changes something. The
        // fallback to the first card relies on the count checked above.
        var card = cards.Find(static c => c.itemData is { isUsing: false }) ?? cards[0];
        var window = ItemInfoPanel.Instance;
        yield return Show(card.Transform, () => window.IsPanelActive || !IsInventoryShown());
        if (!window.IsPanelActive) yield break;
        yield return Wait.Seconds(0.25f);

        if (card.HasUpgrade(stack: false) && card.itemData is { } item)
        {
            // Remembered before the hint, so any change of level ends it. The upgrade key is
            // stored even if the player closed the window instead.
            var level = item.level;
            yield return Show(window.upgradeButton?.Transform, () => !window.IsPanelActive || item.level != level);
            SaveLoadManager.SetTutorial("InventoryUpgradeTutorial", 1);
        }
        // Closing the window is enough here: the steps do not check that the item was equipped.
        yield return Show(window.equipButton?.Transform, () => !window.IsPanelActive);
        Complete(InventoryEquipTutorialKey);
    }

    private static bool IsInventoryShown() => IsTabShown(InGameUIMenuController.InventoryMenuIndex);

    private static bool CanStartCollectibleActivationTutorial() =>
        IsBaseFightMenuIdle() && CollectiblesController.Instance is { CollectibleButtonTransform: not null } album && album.HasActivatableCollectible();

    private IEnumerator<Wait> CollectibleActivationTutorial()
    {
        if (CollectiblesController.Instance is not { } album) yield break;
        // Cleared before the first hint, so the check at the end sees only an activation made
        // during these steps.
        _isCollectibleActivatedByTutorial = false;
        yield return Show(album.CollectibleButtonTransform, static () => !IsBaseFightMenuIdle());
        yield return Wait.Seconds(0.25f);
        // If the tap led somewhere other than the album, its panel is not open and this hint ends
        // at once, as does the next.
        yield return Show(album.UpgradeableButtonTransform, () => album.IsUpgradeablesViewActive || !album.IsPanelOpen);
        yield return Wait.Seconds(0.25f);
        if (album.GetFirstActivatableSlot() is { } slot)
            yield return Show(slot.Transform, () => _isCollectibleActivatedByTutorial || !album.IsPanelOpen);
        if (_isCollectibleActivatedByTutorial) Complete(CollectibleActivationTutorialKey);
    }

    private void HandleCollectibleActivated(CollectibleSlot slot)
    {
        // Any slot counts while this tutorial is active, not just the one the hand points at.
        if (_activeTutorialKey == CollectibleActivationTutorialKey) _isCollectibleActivatedByTutorial = true;
    }
}
