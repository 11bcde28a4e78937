namespace Korvane.Game.Loot;

public enum ItemRarity { Common, Uncommon, Rare, Epic, Legendary }
public enum ItemSlot { Gloves, Short, Helmet, Shoes }
public enum ItemStatType { Damage, HP, Range, Rate }

/// <summary>Every item that can be owned. An owned item is a copy of its entry with its own rarity and level.</summary>
public partial class ItemDB
{
    /// <summary>Levels run from 0; players see one more.</summary>
    public const int MaxLevel = 49;

    public List<Item> items = [];
    public UpgradePercentages upgradePercentages = new();

    public class Item
    {
        public string uIName = "", description = "";
        public ItemRarity itemRarity;
        public ItemSlot slot;

        /// <summary>One tier for each rarity, in their order.</summary>
        public StatsByRarity[] statsWRarity = [];

        /// <summary>Only the first counts.</summary>
        public UpgradePrice[] upgradePrices = [];
        public string icon = "";
        public int count = 1;

        /// <summary>Unique within the slot.</summary>
        public int id;
        public int mergeItemID;
        public int level;

        /// <summary>Copies that an upgrade takes when copies are stacked, by the present level.</summary>
        public int[] itemCountsForStackUpgrade = [];
        public bool isUsing;

        public Item() { }

        /// <summary>The tiers and prices stay shared with the other: never change them through a copy.</summary>
        public Item(Item other)
        {
            (uIName, description, icon) = (other.uIName, other.description, other.icon);
            (itemRarity, slot, id, mergeItemID) = (other.itemRarity, other.slot, other.id, other.mergeItemID);
            (count, level, isUsing) = (other.count, other.level, other.isUsing);
            (statsWRarity, upgradePrices, itemCountsForStackUpgrade) = (other.statsWRarity, other.upgradePrices, other.itemCountsForStackUpgrade);
        }

        /// <summary>Null for a rarity without a tier, which then has neither stats nor traits.</summary>
        public StatsByRarity? GetStatsByRarity() => (uint)itemRarity < (uint)statsWRarity.Length ? statsWRarity[(int)itemRarity] : null;

        public StatPlayer? GetStat(PlayerStatType type) => GetStatsByRarity()?.stats.FirstOrDefault(s => s.statType == type);
        public float GetItemSpecialEffect() => GetStatsByRarity()?.valueSpecialEffect ?? 0f;
        public Price? GetPrice() => upgradePrices.Length > 0 ? upgradePrices[0].prices : null;

        /// <summary>Copies that the next level takes when copies are stacked.</summary>
        public int GetNeededCount() => (uint)level < (uint)itemCountsForStackUpgrade.Length ? itemCountsForStackUpgrade[level] : 1;
    }

    /// <summary>What an item gives from a rarity on: stats of that rarity alone, and a trait that the higher ones keep.</summary>
    public class StatsByRarity
    {
        public ItemRarity itemRarity;
        public StatPlayer[] stats = [];
        public ItemSpecialEffect specialEffect;
        public float valueSpecialEffect;
        public string specialDescription = "";
    }

    /// <summary>A stat with its bonus at level 0.</summary>
    public sealed record StatPlayer(PlayerStatType statType, float statValues);

    /// <summary>A grant of items.</summary>
    public sealed class Reward(ItemSlot slot, int id, int count, ItemRarity rarity)
    {
        public ItemSlot Slot = slot;
        public ItemRarity rarity = rarity;
        public int id = id;
        public int count = count;
    }

    public List<Item> GetItems() => items;
    public void AddItem(Item item) => items.Add(item);
    public void RemoveItem(Item item) => items.Remove(item);

    public Item? FindItem(ItemSlot slot, int id)
    {
        foreach (var item in items)
            if (item.slot == slot && item.id == id) return item;
        return null;
    }

    /// <summary>A copy of the entry in another rarity.</summary>
    public Item? FindItem(ItemSlot slot, int id, ItemRarity rarity) => FindItem(slot, id) is { } entry ? new Item(entry) { itemRarity = rarity } : null;

    public List<Item> FindItemsBySlot(ItemSlot slot) => items.FindAll(i => i.slot == slot);
}
