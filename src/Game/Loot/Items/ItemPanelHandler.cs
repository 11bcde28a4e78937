namespace Korvane.Game.Loot;

/// <summary>The inventory page: a card for each item of the player, and the places of those that he wears.</summary>
public partial class ItemPanelHandler : Component, ITabPanel
{
    private static ItemPanelHandler? instance;

    /// <summary>In the order of the items.</summary>
    public readonly List<ItemCard> cards = [];

    /// <summary>What the player owns or wears has changed.</summary>
    public event Action? itemAddedAction;

    private readonly Dictionary<ItemDB.Item, ItemCard> _cardOf = new(ReferenceEqualityComparer.Instance);
    private Inventory? _items;

    /// <summary>Only the menu has one.</summary>
    public static ItemPanelHandler? Instance => Scene.Cached(ref instance);

    public bool stackItems
    {
        get => Owned.Items.IsStacked;
        set => Owned.Items.IsStacked = value;
    }

    public List<ItemCard> GetCards => cards;
    public List<ItemCard> GetCurrentCards() => cards;

    protected override void OnCreate() => instance = this;

    protected override void Start()
    {
        Listen();
        (_items = Owned.Items).Changed += ShowItems;
        ShowItems();
        SetScrolls();
        PanelActivated();
        RefreshCharacterStatUI();
        SyncGlobalPowerText();
    }

    /// <summary>Brings the cards in line with the items.</summary>
    private void ShowItems()
    {
        var items = Owned.Items.Items;
        var isOwned = items.ToHashSet();
        foreach (var card in cards)
        {
            if (isOwned.Contains(card.itemData!)) continue;
            _cardOf.Remove(card.itemData!);
            card.Object.Destroy();
        }
        cards.Clear();
        foreach (var item in items) cards.Add(_cardOf.TryGetValue(item, out var card) ? card : AddCard(item));
        SeatCards();
        if (tabPanelObject is { Visible: true }) UpgradeAllCards();
        itemAddedAction?.Invoke();
    }

    private ItemCard AddCard(ItemDB.Item item)
    {
        var card = _cardOf[item] = itemCardTemplate(itemHolder);
        card.Object.Name = item.uIName;
        card.SetCard(item, RankColour(item.itemRarity), stackItems);
        card.upgradePanelButton?.Clicked += () => CardButton(card);
        return card;
    }

    public ItemCard? FindCard(ItemSlot slot, int id, ItemRarity rarity) => Find(i => i.slot == slot && i.id == id && i.itemRarity == rarity);
    public ItemCard? FindCard(ItemSlot slot, int id) => Find(i => i.slot == slot && i.id == id);
    public ItemCard? FindCard(ItemDB.Item item) => _cardOf.GetValueOrDefault(item);

    private ItemCard? Find(Predicate<ItemDB.Item> isMeant) => cards.Find(c => c.itemData is { } item && isMeant(item));

    // What waits to be done

    public bool IsThisCardCanMergable(ItemDB.Item? item) => Owned.Items.CanMerge(item);
    public bool CheckIsThereMergeableItemReturnBool() => cards.Exists(static c => Owned.Items.CanMerge(c.itemData));
    public bool CheckIsThereAvaliableUpgradeItem() => cards.Exists(static c => c.IsUpgradable());

    /// <summary>A place is empty although something fits there.</summary>
    public bool CheckIsThereAvaliableItem() => cards.Exists(static c => c.itemData is { } item && Owned.Items.Worn(item.slot) is null);
}
