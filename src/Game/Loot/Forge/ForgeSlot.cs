/*
 * Keeps the worn piece of one ForgeItemSlot in memory and mirrors it in SavePrefs under two keys:
 * a 0/1 flag and the piece as JSON. LoadSlot looks at the flag first, then reads the JSON through
 * Read, and takes the piece only if its own Slot matches. Stats are summed from the piece at each
 * call, so a new piece counts at once.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Korvane.Game.Loot.Forge;

/// <summary>The place of one kind of pieces. Once filled it never is empty again.</summary>
public sealed class ForgeSlot(ForgeItemSlot itemSlot)
{
    /// <summary>
    /// The keys hold the number of the enum member, as in slot_2_has_item, so renumbering
    /// ForgeItemSlot would cut stored pieces off from their places.
    /// </summary>
    private readonly string _flag = Key(itemSlot, "_has_item"), _data = Key(itemSlot, "_data");

    public ForgeItemSlot ItemSlot { get; } = itemSlot;
    public SlotItem? Item { get; private set; }
    public bool HasItem => Item is not null;

    private static string Key(ForgeItemSlot slot, string what) => "slot_" + ((int)slot).ToString(CultureInfo.InvariantCulture) + what;

    public void SetSlot(SlotItem? item, bool save)
    {
        Item = item;
        if (save) SaveSlot();
    }

    /// <summary>What cannot be read leaves the place empty, and stays in the save until another piece comes.</summary>
    public void LoadSlot() => SetSlot(SavePrefs.GetInt(_flag) != 0 && Read(_data) is { } item && item.Slot == ItemSlot ? item : null, save: false);

    public void SaveSlot()
    {
        SavePrefs.SetInt(_flag, HasItem ? 1 : 0);
        Write(_data, Item);
    }

    /// <summary>A stored piece, or none.</summary>
    internal static SlotItem? Read(string key)
    {
        try
        {
            // Empty text, JSON that yields null and a piece that fails IsSound all come out as
            // null, just like a JsonException.
            return SavePrefs.GetString(key) is { Length: > 0 } text && LenientJson.Read<SlotItem>(text) is { IsSound: true } item ? item : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    internal static void Write(string key, SlotItem? item)
    {
        if (item is not null) SavePrefs.SetString(key, JsonConvert.SerializeObject(item));
        else if (SavePrefs.HasKey(key)) SavePrefs.DeleteKey(key);
    }

    public float GetStatValue(StatType type) => Sum(type, static s => s.StatValue);
    public float GetBaseValue(StatType type) => Sum(type, static s => s.BaseDamage);
    public ForgeHandler.ItemRarity GetRarity() => Item?.ItemRarity ?? ForgeHandler.ItemRarity.Common;

    private float Sum(StatType type, Func<SlotStat, double> value)
    {
        // Adds up in double and rounds to float once at the end. An empty place gives 0, and
        // several entries of the same type add up.
        var sum = 0.0;
        foreach (var stat in Item?.SlotStats ?? [])
            if (stat.StatType == type) sum += value(stat);
        return (float)sum;
    }
}
