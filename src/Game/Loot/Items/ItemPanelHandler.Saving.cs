/*
 * Loads and stores the owned items as JSON. GetSavedItems reads the present form and, until the
 * recovery version is recorded, compares it with the older one and keeps the fuller list. Load
 * rebuilds each item from the catalogue and takes only rarity, level, count and use from the
 * record, so texts, stats and prices follow the catalogue. Saving writes to the present key alone
 * and leaves the older one untouched.
 */
using Newtonsoft.Json;

namespace Korvane.Game.Loot;

// The stored items: a short record each. An older form kept whole records.
public partial class ItemPanelHandler
{
    public const string SAVE_KEY_V2 = "ownedItems_v2", SAVE_KEY_LEGACY = "ownedItemadi", InventoryRecoveryVersionKey = "InventoryLegacyRecoveryVersion";
    public const int InventoryRecoveryVersion = 1;

    /// <summary>
    /// The member names are the names in the stored text, so renaming one would lose its value in
    /// existing saves.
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

    /// <summary>Null as long as the catalogue is missing: without it every item would seem invalid.</summary>
    public List<ItemDB.Item>? GetSavedItems()
    {
        if (DBManager.Instance.itemDB is not { items.Count: > 0 }) return null;
        var stored = LoadFromV2(out var invalid);
        // The older form is skipped once the recovery is recorded or when there is none. If the
        // present form cannot be read, it is tried again even after that.
        if (stored is not null && (SavePrefs.GetInt(InventoryRecoveryVersionKey) >= InventoryRecoveryVersion || !SavePrefs.HasKey(SAVE_KEY_LEGACY))) return stored;
        var legacy = MigrateLegacySave(out var invalidLegacy);
        // Returns without recording the version, so the comparison is still open at the next load.
        if (legacy is null) return stored ?? [];

        if (stored is null)
        {
            Log.Info($"[InventoryRecovery] Migrated legacy-only inventory: items={legacy.Count}, invalid={invalidLegacy}.");
            SaveOwnedItemsFromList(stored = legacy);
        }
        else
        {
            // Only items found in the catalogue count. With 3 against 5 the older list wins; with
            // 5 against 5 the present one stays.
            var isLegacyFuller = stored.Count < legacy.Count;
            var counts = $"V2={stored.Count}, legacy={legacy.Count}, invalid V2={invalid}, invalid legacy={invalidLegacy}.";
            if (isLegacyFuller)
            {
                Log.Warning("[InventoryRecovery] Restored legacy inventory: " + counts);
                SaveOwnedItemsFromList(stored = legacy);
            }
            else Log.Info("[InventoryRecovery] Kept V2 inventory: " + counts);
        }
        // Set after the list is stored, so an interruption in between repeats the recovery instead
        // of skipping it.
        SavePrefs.SetInt(InventoryRecoveryVersionKey, InventoryRecoveryVersion);
        return stored;
    }

    private List<ItemDB.Item>? LoadFromV2(out int invalid) => Load(SAVE_KEY_V2, out invalid);
    private List<ItemDB.Item>? MigrateLegacySave(out int invalid) => Load(SAVE_KEY_LEGACY, out invalid);

    /// <summary>Null when nothing readable is stored.</summary>
    private List<ItemDB.Item>? Load(string key, out int invalid)
    {
        invalid = 0;
        if (!SavePrefs.HasKey(key)) return null;
        var text = SavePrefs.GetString(key);
        List<StoredItem?>? stored;
        try
        {
            // Text that yields no list counts as an empty inventory, not as unreadable.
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
            // A record without a catalogue entry is left out of the result, and so also out of the
            // next save.
            if (record is null || GetFreshItemFromDB(record.slot, record.id, record.rarity) is not { } item)
            {
                invalid++;
                continue;
            }
            (item.level, item.count, item.isUsing) = (record.level, record.count, record.isUsing);
            items.Add(item);
        }
        return items;
    }

    public static ItemDB.Item? GetFreshItemFromDB(ItemSlot slot, int id, ItemRarity rarity) => DBManager.Instance.itemDB?.FindItem(slot, id, rarity);

    /// <summary>
    /// Does nothing before loading is done or during a bulk change, when the cards may not yet
    /// stand for everything owned and would replace the full list.
    /// </summary>
    public void SaveOwnedItems()
    {
        if (_isLoaded && !_isChangingMany) SaveOwnedItemsFromList([.. cards.Select(c => c.itemData).OfType<ItemDB.Item>()]);
    }

    /// <summary>
    /// Has no such guard: whatever list comes in replaces the stored one, an empty one included.
    /// </summary>
    public void SaveOwnedItemsFromList(List<ItemDB.Item> items) => new SerializedList<StoredItem>(
    [
        .. items.Select(i => new StoredItem { slot = i.slot, id = i.id, rarity = i.itemRarity, level = i.level, count = i.count, isUsing = i.isUsing }),
    ]).Save(SAVE_KEY_V2);
}
