using Newtonsoft.Json;

namespace Korvane.Game.Loot.Forge;

/// <summary>A forged piece, as it is worn and saved.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class SlotItem
{
    [JsonProperty("uiName")] public string UIName { get; init; } = "";
    [JsonProperty("itemRarity")] public ForgeHandler.ItemRarity ItemRarity { get; init; }
    [JsonProperty("slot")] public ForgeItemSlot Slot { get; init; }

    /// <summary>The id of its entry in the catalogue: with the slot it names the picture, whatever that is called.</summary>
    [JsonProperty("icon")] public int PictureId { get; init; }
    [JsonProperty("slotStats")] public SlotStat[] SlotStats { get; init; } = [];

    /// <summary>A sale pays a fixed sum instead.</summary>
    [JsonProperty("sellPrice")] public int SellPrice { get; init; }

    public string Icon => $"{(Owned.Forge.ItemDB.FindItem(Slot, PictureId) ?? Owned.Forge.ItemDB.FindItemsBySlot(Slot)[0]).icon}-{(int)ItemRarity}";

    public SlotStat? GetStat(StatType type) => Array.Find(SlotStats, s => s.StatType == type);

    public int GetPower()
    {
        var sum = 0.0;
        foreach (var stat in SlotStats) sum += stat.StatValue;
        return (int)(sum * 100.0);
    }

    /// <summary>Whether the game can have made it.</summary>
    internal bool IsSound => Enum.IsDefined(ItemRarity) && SlotStats is not null
        && Array.TrueForAll(SlotStats, static s => s is not null && Enum.IsDefined(s.StatType) && double.IsFinite(s.StatValue)
        && double.IsFinite(s.BaseDamage) && s.StatValue >= 0.0);
}

/// <param name="StatValue">What counts: the base times the rarity, from 1 on.</param>
/// <param name="BaseDamage">The next piece of this kind starts from here.</param>
public sealed record SlotStat(
    [property: JsonProperty("statType")] StatType StatType,
    [property: JsonProperty("statValue")] double StatValue,
    [property: JsonProperty("baseDamage")] double BaseDamage);
