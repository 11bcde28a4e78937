namespace Korvane.Game.Loot.Forge;

/// <summary>The kinds of pieces, each with one place. Their names are shown.</summary>
public enum ForgeItemSlot { Weapon, Armor, Engine, Wheel, Fuel, Shield, Repair, Gear, Axle, Trailer }

public enum ForgeItemRarity { Common, Uncommon, Rare, Epic, Legendary }

/// <summary>Percent that pieces add to the fighter.</summary>
public enum StatType { Damage, HP, Range, Rate }

/// <summary>All pieces that can be forged. A forged one takes its name and its stats from here, its rarity from luck.</summary>
public sealed class ForgeDB
{
    public List<Item> items = [];

    public sealed record Item
    {
        public string uIName = "", description = "";
        public ForgeItemRarity itemRarity;
        public ForgeItemSlot slot;
        public Stat[] stats = [];

        /// <summary>The picture's name without the rarity.</summary>
        public string icon = "";

        /// <summary>Names the entry within its kind, also in the save.</summary>
        public int id;
        public int level;
        public bool isUsing;

        public Stat? GetStat(StatType type) => Array.Find(stats, s => s.statType == type);
    }

    public sealed class Stat
    {
        public StatType statType;

        /// <summary>The first value of a piece in an empty place, and one step more.</summary>
        public float[] statValues = [];
        public int level;

        /// <summary>A first value, or one some steps away from that of the piece that is worn: mostly up, and never down to nothing.</summary>
        public float GetValue(bool hasItem, float worn, bool isDoubled)
        {
            if (!hasItem) return statValues[0] * Rand.Range(1, 3);
            var step = statValues[1] - statValues[0];
            var isUp = Rand.Range(0, 10) < 7;
            var change = step * Rand.Range(1, 4) * (isDoubled ? 2f : 1f);
            var value = isUp ? worn + change : worn - change;
            return value > 0f ? value : worn + step * Rand.Range(1, 4);
        }
    }

    public List<Item> GetItems() => items;
    public void AddItem(Item item) => items.Add(item);
    public void RemoveItem(Item item) => items.Remove(item);
    public Item? FindItem(ForgeItemSlot slot, int id) => items.Find(i => i.slot == slot && i.id == id);
    public List<Item> FindItemsBySlot(ForgeItemSlot slot) => items.FindAll(i => i.slot == slot);
    public Item FindRandomItem() => items[Rand.Range(0, items.Count)] with { };

    public Item? FindRandomItem(ForgeItemRarity rarity, ForgeItemSlot slot) =>
        items.FindAll(i => i.itemRarity == rarity && i.slot == slot) is { Count: > 0 } fitting ? fitting[Rand.Range(0, fitting.Count)] with { } : null;
}
