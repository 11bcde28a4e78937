namespace Korvane.Game.Loot;

/// <summary>The player's items, what he wears of them, and what that gives him.</summary>
public sealed partial class Inventory
{
    public const int CopiesToMerge = 3;

    /// <summary>Traits count for the power by the level of their item.</summary>
    private const float EffectPowerPerLevel = 0.15f;

    private readonly List<ItemDB.Item> _items = [];
    private readonly float[] _stats = new float[Enum.GetValues<PlayerStatType>().Length], _traits = new float[Enum.GetValues<ItemSpecialEffect>().Length];
    private readonly Dictionary<(ItemSlot, int, ItemRarity), int> _copies = [];
    private int _openChanges;
    private bool _isLoaded;

    public ItemDB Catalogue { get; } = ItemTable.Create();

    /// <summary>Copies of one item and rarity are one entry, and upgrades use them up.</summary>
    public bool IsStacked { get; set; }

    /// <summary>The rarest first; the best of equal ones before the others.</summary>
    public IReadOnlyList<ItemDB.Item> Items => _items;

    /// <summary>It is sorted, summed up and in the save already.</summary>
    public event Action? Changed;

    /// <summary>However much this changes, it is told and saved once.</summary>
    public void ChangeMany(Action change)
    {
        _openChanges++;
        try
        {
            change();
        }
        finally
        {
            _openChanges--;
            NotifyChanged();
        }
    }

    private void NotifyChanged()
    {
        if (_openChanges > 0) return;
        SortAndSumUp();
        Save();
        Changed?.Invoke();
    }

    private void SortAndSumUp()
    {
        List<ItemDB.Item> sorted = [.. _items.OrderByDescending(i => i.itemRarity).ThenBy(i => i.slot).ThenBy(i => i.id).ThenByDescending(i => i.level)
            .ThenByDescending(i => i.isUsing)];
        _items.Clear();
        _items.AddRange(sorted); // equal ones keep their places
        Array.Clear(_stats);
        Array.Clear(_traits);
        _copies.Clear();
        foreach (var item in _items)
        {
            _copies[KindOf(item)] = _copies.GetValueOrDefault(KindOf(item)) + 1;
            if (!item.isUsing) continue;
            foreach (var stat in item.GetStatsByRarity()?.stats ?? []) _stats[(int)stat.statType] += ValueAt(stat, item.level);
            foreach (var tier in item.statsWRarity)
                if (IsTraitOpen(item, tier)) _traits[(int)tier.specialEffect] += tier.valueSpecialEffect;
        }
    }

    // Coming and going

    /// <summary>Null for a reward that names no item. Without stacking it is one copy, whatever the count.</summary>
    public ItemDB.Item? Add(ItemDB.Reward? reward, int level = 0, bool isWorn = false)
    {
        if (reward is null || Catalogue.FindItem(reward.Slot, reward.id, reward.rarity) is not { } item) return null;
        if (IsStacked && _items.Find(i => KindOf(i) == KindOf(item)) is { } stack)
        {
            stack.count += reward.count;
            item = stack;
        }
        else
        {
            if (IsStacked) item.count += reward.count - 1;
            item.level = level;
            _items.Add(item);
            if (isWorn) Wear(item);
        }
        NotifyChanged();
        return item;
    }

    private static (ItemSlot, int, ItemRarity) KindOf(ItemDB.Item item) => (item.slot, item.id, item.itemRarity);

    /// <summary>Enough copies are owned to merge three into one of the next rarity.</summary>
    public bool CanMerge(ItemDB.Item? item) => item is { itemRarity: < ItemRarity.Legendary } && _copies.GetValueOrDefault(KindOf(item)) >= CopiesToMerge;

    /// <summary>Makes one item of the next rarity out of three equal ones. It has their highest level, and is worn when one of them was.</summary>
    public ItemDB.Item? Merge(IReadOnlyList<ItemDB.Item> copies)
    {
        if (copies.Count != CopiesToMerge || copies.Distinct().Count() != CopiesToMerge || copies[0].itemRarity >= ItemRarity.Legendary
            || copies.Any(c => !_items.Contains(c) || KindOf(c) != KindOf(copies[0]))) return null;
        ItemDB.Item? merged = null;
        ChangeMany(() =>
        {
            merged = Add(new ItemDB.Reward(copies[0].slot, copies[0].id, 1, copies[0].itemRarity + 1), copies.Max(c => c.level), copies.Any(c => c.isUsing));
            if (merged is null) return;
            foreach (var copy in copies) _items.Remove(copy);
        });
        return merged;
    }

    /// <summary>The caller has been paid.</summary>
    public void RaiseLevel(ItemDB.Item item)
    {
        if (IsStacked) item.count -= item.GetNeededCount();
        item.level++;
        NotifyChanged();
    }

    // What is worn

    public ItemDB.Item? Worn(ItemSlot slot)
    {
        foreach (var item in _items)
            if (item.isUsing && item.slot == slot) return item;
        return null;
    }

    /// <summary>Whatever was worn in its place is taken off.</summary>
    public void PutOn(ItemDB.Item item)
    {
        Wear(item);
        NotifyChanged();
    }

    private void Wear(ItemDB.Item item)
    {
        foreach (var other in _items)
            if (other.slot == item.slot) other.isUsing = false;
        item.isUsing = true;
    }

    public void TakeOff(ItemDB.Item item)
    {
        item.isUsing = false;
        NotifyChanged();
    }

    /// <summary>What the worn items add to a stat, without any limit.</summary>
    public float Sum(PlayerStatType stat) => _stats[(int)stat];

    /// <summary>The sum of a trait over the worn items; each has the traits of its rarity and of all below.</summary>
    public float Sum(ItemSpecialEffect effect) => _traits[(int)effect];

    /// <summary>What they add for this fighter: range only up to what he can have for good.</summary>
    public float Sum(PlayerStatType stat, PlayerDB? fighter) => stat == PlayerStatType.range && fighter is not null
        ? Math.Min(Sum(stat), Math.Max(0f, PlayerDB.MaxPermanentPunchRange - fighter.GetPlayerStats(PlayerTypes.player1, stat))) : Sum(stat);

    /// <summary>The next level would only add range that nobody can have.</summary>
    public bool IsRangeAtItsBest(ItemDB.Item? item, PlayerDB? fighter)
    {
        if (item is not { isUsing: true } || fighter is null) return false;
        var more = StatOf(item, PlayerStatType.range, item.level + 1) - StatOf(item, PlayerStatType.range, item.level);
        return more > 0.001f && Sum(PlayerStatType.range) + more
            + fighter.GetPlayerStats(PlayerTypes.player1, PlayerStatType.range) > PlayerDB.MaxPermanentPunchRange + 0.001f;
    }

    private float StatOf(ItemDB.Item item, PlayerStatType type, int level)
    {
        var sum = 0f;
        foreach (var stat in item.GetStatsByRarity()?.stats ?? [])
            if (stat.statType == type) sum += ValueAt(stat, level);
        return sum;
    }

    /// <summary>A stat of an item at a level.</summary>
    public float ValueAt(ItemDB.StatPlayer stat, int level) => Catalogue.upgradePercentages.CalculateUpgradeStat(stat.statValues, stat.statType, level);

    /// <summary>An item keeps the traits of the rarities below its own. One of an unknown rarity has none.</summary>
    public static bool IsTraitOpen(ItemDB.Item item, ItemDB.StatsByRarity tier) => item.itemRarity >= tier.itemRarity && item.GetStatsByRarity() is not null;

    // Power

    /// <summary>The rating of all that is worn.</summary>
    public float GetPower(PlayerDB weights)
    {
        var sum = 0f;
        foreach (var item in _items)
            if (item.isUsing) sum += GetPower(item, weights);
        return sum;
    }

    /// <summary>The strongest item that beats the worn one of its slot.</summary>
    public ItemDB.Item? FindBetter(ItemSlot slot, PlayerDB weights)
    {
        if (Worn(slot) is not { } worn) return null;
        var (best, power) = (default(ItemDB.Item), GetPower(worn, weights));
        foreach (var item in _items)
            if (item.slot == slot && item != worn && GetPower(item, weights) > power) (best, power) = (item, GetPower(item, weights));
        return best;
    }

    /// <param name="tiers">So many rarities count for the traits, from the first one on.</param>
    public float GetPower(ItemDB.Item item, PlayerDB weights, int firstTier = 0, int tiers = int.MaxValue)
    {
        if (item.GetStatsByRarity() is not { } own) return 0f;
        var sum = 0f;
        foreach (var stat in own.stats) sum += weights.GetStatPower(stat.statType, ValueAt(stat, item.level));
        for (var i = firstTier; i < item.statsWRarity.Length && i - firstTier < tiers; i++)
            if (IsTraitOpen(item, item.statsWRarity[i])) sum += weights.GetStatPower(item.statsWRarity[i].specialEffect) * item.level * EffectPowerPerLevel;
        var more = own.itemRarity switch
        {
            ItemRarity.Common => 0.1f, ItemRarity.Uncommon => 0.12f, ItemRarity.Rare => 0.15f, ItemRarity.Epic => 0.18f, _ => 0.22f,
        };
        return sum + sum * more / 100f;
    }
}
