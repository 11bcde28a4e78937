namespace Korvane.Game.Loot;

/// <summary>Turns rewards into owned items.</summary>
public class DBManager : Component
{
    private static DBManager? instance;
    private ItemDB? _itemDB;

    /// <summary>Waves for each rarity that drops begin to reach.</summary>
    public int rarityMultiple = 10;

    public static DBManager Instance => Scene.Cached(ref instance) ?? (instance = new SceneObject("DBManager").Add<DBManager>());

    public ItemDB? itemDB
    {
        get => _itemDB ?? GameManager.Instance?.itemDB;
        set => _itemDB = value;
    }

    /// <summary>Null for a reward that names no item. Without stacking it is one copy, whatever the count.</summary>
    public ItemCard? AddItem(ItemDB.Reward? reward, bool isMerged = false, int level = 0, bool isUsing = false)
    {
        if (reward is null || itemDB?.FindItem(reward.Slot, reward.id, reward.rarity) is not { } item) return null;
        (item.level, item.isUsing) = (level, isUsing);
        var inventory = ItemPanelHandler.Instance;
        inventory.CreateItems();
        var card = inventory.stackItems ? inventory.FindCard(item.slot, item.id, item.itemRarity) : null;
        if (card?.itemData is { } stack) stack.count += reward.count;
        else if ((card = inventory.CreateItem(item, isMerged)) is null) return null;
        else if (inventory.stackItems) item.count += reward.count - 1;
        if (inventory.stackItems) card.SetValues(stack: true);
        PersistInventoryAfterItemAdded();
        return card;
    }

    public void PersistInventoryAfterItemAdded() => ItemPanelHandler.Current?.SaveOwnedItems();

    public ItemDB.Reward CreateItemReward()
    {
        var slot = (ItemSlot)Rand.Range(0, 4);
        var rarity = (ItemRarity)Rand.Range(0, 5);
        return new ItemDB.Reward(slot, GetRandomItemRarity(slot, 0), 1, rarity);
    }

    /// <summary>The id of an item that this wave can bring; later waves reach the rarer ones.</summary>
    public int GetRandomItemRarity(ItemSlot slot, int currentWave)
    {
        var top = Math.Min((rarityMultiple == 0 ? 0 : currentWave / rarityMultiple) + 1, 5);
        var rarity = (ItemRarity)Rand.Range(0, top);
        var all = itemDB?.FindItemsBySlot(slot) ?? [];
        var fitting = all.FindAll(i => i.itemRarity == rarity);
        if (fitting.Count == 0) fitting = all;
        return fitting.Count == 0 ? 0 : fitting[Rand.Range(0, fitting.Count)].id;
    }

    public void AddRandomScroll()
    {
        var inventory = ItemPanelHandler.Instance;
        inventory.FindScroll((ItemSlot)Rand.Range(0, 4))?.AddScroll(1);
        inventory.SetScrolls();
        inventory.UpgradeAllCards();
    }

    /// <summary>For developers: every item in every rarity.</summary>
    public void AddAllItems()
    {
        if (itemDB is not { } catalogue) return;
        ItemPanelHandler.Instance.ChangeMany(() =>
        {
            foreach (var item in catalogue.items.DistinctBy(i => (i.slot, i.id)))
                foreach (var rarity in Enum.GetValues<ItemRarity>()) AddItem(new ItemDB.Reward(item.slot, item.id, 1, rarity));
        });
    }

    /// <summary>For developers.</summary>
    public void AddRandomItemTest()
    {
        AddItem(new ItemDB.Reward((ItemSlot)Rand.Range(0, 4), 0, 1, (ItemRarity)Rand.Range(0, 2)));
        ItemPanelHandler.Instance.UpgradeAllCards();
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused) PersistInventoryAfterItemAdded();
    }

    protected override void OnApplicationQuit() => PersistInventoryAfterItemAdded();
}
