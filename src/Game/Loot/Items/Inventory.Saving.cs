/*
 * Loads and stores the owned items as JSON records in SavePrefs. Load takes its list from
 * GetSavedItems, which chooses between the current key and the older one and records the finished
 * choice as a version number, so that a readable current list is later taken without comparing.
 * Read turns each record back into a catalogue item, and the static Save writes a list under the
 * current key.
 */
using Newtonsoft.Json;

namespace Korvane.Game.Loot;

// The stored items: a short record each. An older form kept whole records.
public sealed partial class Inventory
{
    public const string SAVE_KEY_V2 = "ownedItems_v2", SAVE_KEY_LEGACY = "ownedItemadi", InventoryRecoveryVersionKey = "InventoryLegacyRecoveryVersion";
    public const int InventoryRecoveryVersion = 1;

    /// <summary>
    /// The field names are the JSON keys, so renaming one would lose that value from existing
    /// saves.
    /// </summary>
    private sealed class StoredItem
    {
        public ItemSlot slot;
        public int id;
        public ItemRarity rarity;
        public int level, count;
        public bool isUsing;

        /// <summary>The name of the rarity in the older form.</summary>
        [JsonProperty("itemRarity")] private ItemRarity OlderRarity { set => rarity = value; }
    }

    public void Load()
    {
        _items.Clear();
        foreach (var item in GetSavedItems())
        {
            _items.Add(item);
            if (item.isUsing) Wear(item); // the last one of a slot stays on
        }
        // Set before Changed is raised, so a handler that calls Save is not turned away.
        _isLoaded = true;
        SortAndSumUp();
        Changed?.Invoke();
    }

    public List<ItemDB.Item> GetSavedItems()
    {
        var stored = Read(SAVE_KEY_V2, out var invalid);
        // Once the choice is recorded, or without an older list, the current one wins. If it is
        // null, the older list is tried even after that.
        if (stored is not null && (SavePrefs.GetInt(InventoryRecoveryVersionKey) >= InventoryRecoveryVersion || !SavePrefs.HasKey(SAVE_KEY_LEGACY)))
            return stored;
        var legacy = Read(SAVE_KEY_LEGACY, out var invalidLegacy);
        // Leaves the version unset, so the comparison is tried again at the next load.
        if (legacy is null) return stored ?? [];

        if (stored is null)
        {
            Log.Info($"[InventoryRecovery] Migrated legacy-only inventory: items={legacy.Count}, invalid={invalidLegacy}.");
            Save(stored = legacy);
        }
        else
        {
            // Only readable items count: 40 current against 42 older restores the older list, 42
            // against 42 keeps the current one.
            var isLegacyFuller = stored.Count < legacy.Count;
            var counts = $"V2={stored.Count}, legacy={legacy.Count}, invalid V2={invalid}, invalid legacy={invalidLegacy}.";
            if (isLegacyFuller)
            {
                Log.Warning("[InventoryRecovery] Restored legacy inventory: " + counts);
                Save(stored = legacy);
            }
            else Log.Info("[InventoryRecovery] Kept V2 inventory: " + counts);
        }
        SavePrefs.SetInt(InventoryRecoveryVersionKey, InventoryRecoveryVersion);
        return stored;
    }

    /// <summary>Null when nothing readable is stored.</summary>
    private List<ItemDB.Item>? Read(string key, out int invalid)
    {
        invalid = 0;
        if (!SavePrefs.HasKey(key)) return null;
        var text = SavePrefs.GetString(key);
        List<StoredItem?>? stored;
        try
        {
            stored = LenientJson.Read<SerializedList<StoredItem?>>(text) is { } list ? list : new List<StoredItem?>();
        }
        catch (JsonException)
        {
            SavePrefs.SetString(key + "_unreadable", text); // the next save writes over it
            return null;
        }
        List<ItemDB.Item> items = [];
        foreach (var record in stored ?? [])
        {
            // A record finds its item by slot, id and rarity; one that the catalogue does not know
            // is counted and left out.
            if (record is null || Catalogue.FindItem(record.slot, record.id, record.rarity) is not { } item)
            {
                invalid++;
                continue;
            }
            (item.level, item.count, item.isUsing) = (record.level, record.count, record.isUsing);
            items.Add(item);
        }
        return items;
    }

    /// <summary>What was never loaded must not overwrite what is stored.</summary>
    public void Save()
    {
        if (_isLoaded) Save(_items);
    }

    /// <summary>
    /// Does not ask for _isLoaded, because GetSavedItems has to store a migrated list while Load is
    /// still running.
    /// </summary>
    private static void Save(List<ItemDB.Item> items) => new SerializedList<StoredItem>(
    [
        .. items.Select(i => new StoredItem { slot = i.slot, id = i.id, rarity = i.itemRarity, level = i.level, count = i.count, isUsing = i.isUsing }),
    ]).Save(SAVE_KEY_V2);
}
