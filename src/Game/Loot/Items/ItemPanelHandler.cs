namespace Korvane.Game.Loot;

/// <summary>
/// The player's items and what is worn: stat totals, traits and the save. In the menu it is also the inventory page;
/// a scene without that page gets one by asking for it, and the items count there too.
/// </summary>
public partial class ItemPanelHandler : Component, ITabPanel
{
    public const int CopiesToMerge = 3;

    private static ItemPanelHandler? instance;

    /// <summary>Copies of one item and rarity share a card, and upgrades use them up.</summary>
    public bool stackItems;
    public readonly List<ItemCard> cards = [];

    /// <summary>A card was added or removed, or another one is worn.</summary>
    public event Action? itemAddedAction;

    private bool _isLoaded, _isChangingMany;

    public static ItemPanelHandler Instance =>
        Scene.Cached(ref instance) ?? (instance = new SceneObject("ItemPanelHandler").Add<ItemPanelHandler>());

    /// <summary>The inventory if the scene has one.</summary>
    public static ItemPanelHandler? Current => Scene.Cached(ref instance);

    public List<ItemCard> GetCards => cards;
    public List<ItemCard> GetCurrentCards() => cards;

    protected override void OnCreate() => instance = this;

    protected override void Start()
    {
        Listen();
        CreateItems();
        SetStats();
        SetScrolls();
        UpgradeAllCards();
        PanelActivated();
        RefreshCharacterStatUI();
        SyncGlobalPowerText();
    }

    /// <summary>Loads what is owned, once. Without a catalogue nothing is loaded, and nothing is saved either.</summary>
    public void CreateItems()
    {
        if (_isLoaded || GetSavedItems() is not { } owned) return;
        foreach (var item in owned) AddCard(item, isMerged: false);
        _isLoaded = true;
        FixItemOrderByRarity();
        itemAddedAction?.Invoke();
    }

    /// <param name="isMerged">The merge panel is open, which shows worn items in the grid too.</param>
    public ItemCard? CreateItem(ItemDB.Item? item, bool isMerged = false)
    {
        CreateItems(); // the first save must not forget what is owned already
        if (item is null || !_isLoaded) return null;
        var card = AddCard(item, isMerged);
        if (_isChangingMany) return card;
        FixItemOrderByRarity();
        if (isMerged) CheckAllCardUpgrade();
        itemAddedAction?.Invoke();
        return card;
    }

    private ItemCard AddCard(ItemDB.Item item, bool isMerged)
    {
        var card = itemCardTemplate is { } template && itemHolder is { } holder ? template(holder) : new SceneObject("Item", Transform).Add<ItemCard>();
        card.Object.Name = item.uIName;
        cards.Add(card);
        card.SetCard(item, RankColour(item.itemRarity), stackItems);
        card.upgradePanelButton?.Clicked += () => CardButton(card);
        if (item.isUsing)
        {
            if (FindSlot(item.slot) is { } slot)
            {
                slot.SetCard(card);
                if (!isMerged) slot.Seat(card, 1.05f);
                PlayerItemHandler.Instance?.OpenItem(item.slot, item.id, isStart: true);
            }
            else item.isUsing = false;
        }
        card.SetFocus(item.isUsing);
        return card;
    }

    /// <summary>The caller destroys the card.</summary>
    public void RemoveCard(ItemCard card)
    {
        if (cards.Remove(card) && !_isChangingMany) itemAddedAction?.Invoke();
    }

    /// <summary>However many items this adds and removes, the cards are sorted, marked and saved once.</summary>
    public void ChangeMany(Action change)
    {
        _isChangingMany = true;
        try
        {
            change();
        }
        finally
        {
            _isChangingMany = false;
            FixItemOrderByRarity();
            CheckAllCardUpgrade();
            itemAddedAction?.Invoke();
            SaveOwnedItems();
        }
    }

    public ItemCard? FindCard(ItemSlot slot, int id, ItemRarity rarity) => Find(i => i.slot == slot && i.id == id && i.itemRarity == rarity);
    public ItemCard? FindCard(ItemSlot slot, int id) => Find(i => i.slot == slot && i.id == id);
    public ItemCard? FindCard(ItemDB.Item item) => Find(i => i == item);

    private ItemCard? Find(Predicate<ItemDB.Item> isMeant) => cards.Find(c => c.itemData is { } item && isMeant(item));

    /// <summary>The rarest first; the best of equal ones before the others.</summary>
    public void FixItemOrderByRarity()
    {
        cards.Sort(static (a, b) => (a.itemData, b.itemData) switch
        {
            (null, null) => 0,
            (null, _) => 1,
            (_, null) => -1,
            var (x, y) => x.itemRarity != y.itemRarity ? y.itemRarity.CompareTo(x.itemRarity)
                : x.slot != y.slot ? x.slot.CompareTo(y.slot) : x.id != y.id ? x.id.CompareTo(y.id) : y.level.CompareTo(x.level),
        });
        if (itemHolder is null) return;
        foreach (var card in cards)
            if (card.Transform.Parent == itemHolder.Transform) card.Transform.SetAsLastSibling();
    }

    // What waits to be done

    /// <summary>Enough copies are owned to merge three into one of the next rarity.</summary>
    public bool IsThisCardCanMergable(ItemDB.Item? item)
    {
        if (item is null || item.itemRarity >= ItemRarity.Legendary || !Enum.IsDefined(item.slot)) return false;
        var copies = 0;
        foreach (var card in cards)
            if (card.itemData is { } other && other.itemRarity == item.itemRarity && other.id == item.id && other.slot == item.slot && ++copies >= CopiesToMerge) return true;
        return false;
    }

    public bool CheckIsThereMergeableItemReturnBool()
    {
        foreach (var card in cards)
            if (IsThisCardCanMergable(card.itemData)) return true;
        return false;
    }

    public bool CheckIsThereAvaliableUpgradeItem()
    {
        foreach (var card in cards)
            if (card.IsUpgradable()) return true;
        return false;
    }

    /// <summary>A place is empty although something fits there.</summary>
    public bool CheckIsThereAvaliableItem()
    {
        foreach (var slot in slots)
        {
            if (slot.card.Live() is not null) continue;
            foreach (var card in cards)
                if (card.itemData is { isUsing: false } item && item.slot == slot.itemSlot) return true;
        }
        return false;
    }
}
