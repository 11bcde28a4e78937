/*
 * Links the worn items, which Owned.Items keeps, with the cards on the page. A Slot stores no
 * item: it asks Owned.Items each time and finds the card from the answer. Equip and UnEquip go
 * through Change, which alters the data and plays the animation, while SeatCards lays each card in
 * its slot or in the grid by the item's isUsing flag. The remaining methods pass questions about
 * stats and power on, adding the fighter from the GameManager where one is needed.
 */
namespace Korvane.Game.Loot;

// What is worn, and what others ask this page about the items.
public partial class ItemPanelHandler
{
    /// <summary>The place of one kind of item on the fighter.</summary>
    public sealed class Slot(ItemSlot itemSlot)
    {
        public ItemSlot itemSlot = itemSlot;

        /// <summary>The card that is worn lies here.</summary>
        public UiNode? holder;

        /// <summary>Knows "pop".</summary>
        public Animator? animator;

        /// <summary>
        /// Looked up on every read, so it cannot go stale. Null when nothing is worn, the page does
        /// not exist or the item has no card.
        /// </summary>
        public ItemCard? card => Owned.Items.Worn(itemSlot) is { } item ? Instance?.FindCard(item) : null;

        public ItemCard? GetCard() => card;

        /// <summary>Whatever was worn here goes back into the grid.</summary>
        public void SetCard(ItemCard newCard)
        {
            // Changes only the data; the card itself is moved by SeatCards.
            if (newCard.itemData is { } item) Owned.Items.PutOn(item);
        }

        public void TakeOf()
        {
            if (Owned.Items.Worn(itemSlot) is { } item) Owned.Items.TakeOff(item);
        }
    }

    /// <summary>
    /// One slot for each value of the enum, so a new kind of item gets its slot here, though
    /// without a holder until one is assigned.
    /// </summary>
    public Slot[] slots = [.. Enum.GetValues<ItemSlot>().Select(s => new Slot(s))];

    public Slot? FindSlot(ItemSlot slot) => Array.Find(slots, s => s.itemSlot == slot);
    public ItemDB.Item? GetSloteHolded(ItemSlot slot) => Owned.Items.Worn(slot);

    /// <summary>Worn items lie in their places, the others in the grid. On the merge table all lie in the grid but those that are chosen.</summary>
    internal void SeatCards()
    {
        foreach (var card in cards)
        {
            var isWorn = card.itemData is { isUsing: true };
            // Stands before the skip below, so that cards chosen for merging get it as well.
            card.SetFocus(isWorn);
            // Chosen cards stay where the merge table has put them.
            if (isMergePanelActive && mergePanelHandler?.IsSelected(card) == true) continue;
            // A worn card whose slot has no holder falls through to the grid and so stays
            // reachable.
            if (isWorn && !isMergePanelActive && FindSlot(card.itemData!.slot)?.holder is { } holder) PlaceCard(card, holder);
            else
            {
                if (card.Transform.Parent != itemHolder.Transform) PlaceCard(card, itemHolder);
                // Moving each card to the end in turn gives the grid the order of the list. With
                // A, B and C, of which B is worn, the grid reads A, C.
                card.Transform.SetAsLastSibling();
            }
        }
        emptyDetails?.Visible = cards.Count == 0;
        // Needs the parents set in the loop above. When all items are worn this hint shows, but
        // emptyDetails does not.
        emptyHint?.Visible = !cards.Exists(c => c.Transform.Parent == itemHolder.Transform);
    }

    public void TakeOfItem(ItemCard card) => PlaceCard(card, itemHolder);

    /// <summary>
    /// Scale, rotation and position are reset because they are relative to the parent, and values
    /// from the former place would shift or distort the card in the new one.
    /// </summary>
    public void PlaceCard(ItemCard card, UiNode parent)
    {
        card.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        card.Transform.LocalScale = Vector3.One;
        card.Transform.LocalRotation = Quaternion.Identity;
        if (card.Get<UiNode>() is not { } node) return;
        node.Anchor = Dock.Center;
        node.Position = Vector2.Zero;
    }

    public void Equip(ItemDB.Item item) => Change(item, Owned.Items.PutOn);
    public void UnEquip(ItemDB.Item item) => Change(item, Owned.Items.TakeOff);

    /// <summary>
    /// An item without a card on this page is refused and logged, and its data stays as it was.
    /// </summary>
    private void Change(ItemDB.Item item, Action<ItemDB.Item> change)
    {
        if (FindCard(item) is null)
        {
            Log.Error("Card is null");
            return;
        }
        change(item);
        FindSlot(item.slot)?.animator?.SetTrigger(AnimatorHashHolder.PopHash);
    }

    public void SaveOwnedItems() => Owned.Items.Save();

    public void RefreshEquippedItemBonuses()
    {
        ItemsBonusInGame.Instance?.GetAllBonuses();
        PlayerStatController.instance?.GetItemBonuses();
    }

    public void RefreshCharacterStatUI() => ItemsBonusInGame.RefreshFighter();

    /// <summary>
    /// Null without a GameManager; the power methods below then answer 0.
    /// </summary>
    private static PlayerDB? Fighter => GameManager.Instance?.playerDB;

    public float GetItemStatTotalValue(PlayerStatType type) => Owned.Items.Sum(type, Fighter);
    public float GetAllActiveBonus(ItemSpecialEffect effect) => Owned.Items.Sum(effect);
    public bool WouldUpgradeExceedPermanentRange(ItemCard? card) => Owned.Items.IsRangeAtItsBest(card?.itemData, Fighter);
    public static float ValueAt(ItemDB.StatPlayer stat, int level) => Owned.Items.ValueAt(stat, level);
    public static bool IsRarityTraitUnlocked(ItemDB.Item? item, ItemDB.StatsByRarity? tier) => item is not null && tier is not null
        && Inventory.IsTraitOpen(item, tier);
    public float GetTotalPowerInUsingItems() => Fighter is { } fighter ? Owned.Items.GetPower(fighter) : 0f;
    /// <summary>
    /// Counts from the common tier on with no upper limit, unlike the total in the item window,
    /// which starts at tier 1 and ends with its trait rows.
    /// </summary>
    public static float GetTotalPower(ItemDB.Item? item) => GetTotalPower(item, firstTier: 0, tiers: int.MaxValue);

    internal static float GetTotalPower(ItemDB.Item? item, int firstTier, int tiers) =>
        item is not null && Fighter is { } fighter ? Owned.Items.GetPower(item, fighter, firstTier, tiers) : 0f;
}
