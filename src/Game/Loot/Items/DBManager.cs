namespace Korvane.Game.Loot;

/// <summary>Turns rewards into owned items.</summary>
public class DBManager : Component
{
    private static DBManager? instance;

    /// <summary>Waves for each rarity that drops begin to reach.</summary>
    public int rarityMultiple = 10;

    public static DBManager Instance => Scene.Cached(ref instance) ?? (instance = new SceneObject("DBManager").Add<DBManager>());

    public ItemDB itemDB => Owned.Items.Catalogue;

    /// <returns>Its card on the inventory page, if the scene has one.</returns>
    public ItemCard? AddItem(ItemDB.Reward? reward, int level = 0, bool isUsing = false) =>
        Owned.Items.Add(reward, level, isUsing) is { } item ? ItemPanelHandler.Instance?.FindCard(item) : null;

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
        var all = itemDB.FindItemsBySlot(slot);
        var fitting = all.FindAll(i => i.itemRarity == rarity);
        if (fitting.Count == 0) fitting = all;
        return fitting.Count == 0 ? 0 : fitting[Rand.Range(0, fitting.Count)].id;
    }

    public void AddRandomScroll()
    {
        if (ItemPanelHandler.Instance is not { } inventory) return;
        inventory.FindScroll((ItemSlot)Rand.Range(0, 4))?.AddScroll(1);
        inventory.SetScrolls();
        inventory.UpgradeAllCards();
    }

    /// <summary>For developers: every item in every rarity.</summary>
    public void AddAllItems() => Owned.Items.ChangeMany(() =>
    {
        foreach (var item in itemDB.items.DistinctBy(i => (i.slot, i.id)))
            foreach (var rarity in Enum.GetValues<ItemRarity>()) AddItem(new ItemDB.Reward(item.slot, item.id, 1, rarity));
    });

    /// <summary>For developers.</summary>
    public void AddRandomItemTest() => AddItem(new ItemDB.Reward((ItemSlot)Rand.Range(0, 4), 0, 1, (ItemRarity)Rand.Range(0, 2)));
}
