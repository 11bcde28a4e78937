namespace Korvane.Game.Loot;

// What is worn and what it adds.
public partial class ItemPanelHandler
{
    /// <summary>Traits count for the power by the level of their item.</summary>
    private const float EffectPowerPerLevel = 0.15f;

    /// <summary>The place of one kind of item on the fighter.</summary>
    public sealed class Slot(ItemSlot itemSlot)
    {
        public ItemSlot itemSlot = itemSlot;

        /// <summary>The card that is worn lies here.</summary>
        public UiNode? holder;
        public ItemCard? card;

        /// <summary>Knows "pop".</summary>
        public Animator? animator;

        public ItemCard? GetCard() => card.Live();

        /// <summary>Whatever was worn here goes back into the grid.</summary>
        public void SetCard(ItemCard newCard)
        {
            if (GetCard() != newCard) TakeOf();
            card = newCard;
        }

        public void TakeOf()
        {
            if (GetCard() is { } worn)
            {
                worn.itemData?.isUsing = false;
                Instance.TakeOfItem(worn);
                worn.SetFocus(false);
            }
            card = null;
        }

        public void Seat(ItemCard worn, float scale = 1f) => Place(worn, holder, scale);
    }

    public Slot[] slots = [.. Enum.GetValues<ItemSlot>().Select(s => new Slot(s))];

    public Slot? FindSlot(ItemSlot slot) => Array.Find(slots, s => s.itemSlot == slot);

    public void TakeOfItem(ItemCard card) => Place(card, itemHolder, 1f);

    public void PlaceCard(ItemCard card, UiNode parent) => Place(card, parent, 1f);

    private static void Place(ItemCard card, UiNode? parent, float scale)
    {
        if (parent is null) return;
        card.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        card.Transform.LocalScale = new Vector3(scale);
        card.Transform.LocalRotation = Quaternion.Identity;
        if (card.Get<UiNode>() is not { } node) return;
        node.Anchor = Dock.Center;
        node.Position = Vector2.Zero;
    }

    public ItemDB.Item? GetSloteHolded(ItemSlot slot)
    {
        for (var i = cards.Count - 1; i >= 0; i--)
            if (cards[i].itemData is { isUsing: true } item && item.slot == slot) return item;
        return null;
    }

    /// <summary>Puts an item on that is marked as used already.</summary>
    public void Equip(ItemDB.Item item)
    {
        if (FindCard(item) is not { } card || FindSlot(item.slot) is not { } slot)
        {
            Log.Error("Card is null");
            return;
        }
        slot.SetCard(card);
        slot.Seat(card);
        card.SetFocus(item.isUsing);
        slot.animator?.SetTrigger(AnimatorHashHolder.PopHash);
        AfterChangingClothes();
        itemAddedAction?.Invoke();
        SaveOwnedItems();
    }

    /// <summary>Takes an item off that is not marked as used any more.</summary>
    public void UnEquip(ItemDB.Item item)
    {
        if (FindCard(item) is null || FindSlot(item.slot) is not { } slot)
        {
            Log.Error("Card is null");
            return;
        }
        slot.TakeOf();
        slot.animator?.SetTrigger(AnimatorHashHolder.PopHash);
        AfterChangingClothes();
        SaveOwnedItems();
    }

    private void AfterChangingClothes()
    {
        FixItemOrderByRarity();
        SetStats();
        RefreshCharacterStatUI();
        PlayerBehaviour.Instance?.RefreshItemArms();
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

    public void RefreshEquippedItemBonuses()
    {
        ItemsBonusInGame.Instance?.GetAllBonuses();
        PlayerStatController.instance?.GetItemBonuses();
    }

    /// <summary>Tells everything that shows or keeps a stat of the fighter.</summary>
    public void RefreshCharacterStatUI()
    {
        RefreshEquippedItemBonuses();
        PlayerStatController.instance?.RefreshMaxHpFromStats();
        PlayerStatWriter.Instance?.RefreshAllStats();
        TalentTreeCreator.Instance?.RefreshPermanentRangeTalentConversions();
        PlayerStatSkillUIControl.Instance?.RefreshAllStatValues();
        IncrementalsController.Instance?.RefreshAll();
    }

    /// <summary>What the worn items add to a stat, as of the last <see cref="SetStats"/>.</summary>
    public float GetItemStatTotalValue(PlayerStatType type)
    {
        var total = 0f;
        foreach (var row in statInfos)
        {
            if (row.statType != type) continue;
            total = row.totalValue;
            break;
        }
        return type == PlayerStatType.range && BaseRange is { } range ? Math.Min(total, Math.Max(0f, PlayerDB.MaxPermanentPunchRange - range)) : total;
    }

    private static float? BaseRange => GameManager.Instance?.playerDB.GetPlayerStats(PlayerTypes.player1, PlayerStatType.range);

    /// <summary>The sum over the worn items without any limit.</summary>
    /// <param name="overrideCard">Counts as if it were at the other level.</param>
    public float CalculateRawEquippedStatTotal(PlayerStatType type, ItemCard? overrideCard = null, int overrideLevel = 0)
    {
        var sum = 0f;
        foreach (var card in cards)
            if (card.itemData is { isUsing: true } item) sum += StatOf(item, type, card == overrideCard ? overrideLevel : item.level);
        return sum;
    }

    private static float StatOf(ItemDB.Item item, PlayerStatType type, int level)
    {
        var sum = 0f;
        foreach (var stat in item.GetStatsByRarity()?.stats ?? [])
            if (stat.statType == type) sum += ValueAt(stat, level);
        return sum;
    }

    /// <summary>A stat of an item at a level.</summary>
    public static float ValueAt(ItemDB.StatPlayer stat, int level) =>
        GameManager.Instance?.itemDB.upgradePercentages.CalculateUpgradeStat(stat.statValues, stat.statType, level) ?? stat.statValues;

    /// <summary>An upgrade would only add range that nobody can have.</summary>
    public bool WouldUpgradeExceedPermanentRange(ItemCard? card)
    {
        if (card?.itemData is not { isUsing: true } item || BaseRange is not { } range) return false;
        var now = CalculateRawEquippedStatTotal(PlayerStatType.range);
        var next = CalculateRawEquippedStatTotal(PlayerStatType.range, card, item.level + 1);
        return next + range > PlayerDB.MaxPermanentPunchRange + 0.001f && next > now + 0.001f;
    }

    /// <summary>The sum of a trait over the worn items; each has the traits of its rarity and of all below.</summary>
    public float GetAllActiveBonus(ItemSpecialEffect effect)
    {
        var sum = 0f;
        foreach (var card in cards)
        {
            if (card.itemData is not { isUsing: true } item) continue;
            foreach (var tier in item.statsWRarity)
                if (IsRarityTraitUnlocked(item, tier) && tier.specialEffect == effect) sum += tier.valueSpecialEffect;
        }
        return sum;
    }

    public static bool IsRarityTraitUnlocked(ItemDB.Item? item, ItemDB.StatsByRarity? tier) => item is not null && tier is not null && item.itemRarity >= tier.itemRarity;

    public static float GetTotalPower(ItemDB.Item? item) => GetTotalPower(item, firstTier: 0, tiers: int.MaxValue);

    /// <param name="tiers">So many rarities count for the traits, from the first one on.</param>
    internal static float GetTotalPower(ItemDB.Item? item, int firstTier, int tiers)
    {
        if (item?.GetStatsByRarity() is not { } own || GameManager.Instance?.playerDB is not { } weights) return 0f;
        var sum = 0f;
        foreach (var stat in own.stats) sum += weights.GetStatPower(stat.statType, ValueAt(stat, item.level));
        for (var i = firstTier; i < item.statsWRarity.Length && i - firstTier < tiers; i++)
            if (IsRarityTraitUnlocked(item, item.statsWRarity[i])) sum += weights.GetStatPower(item.statsWRarity[i].specialEffect) * item.level * EffectPowerPerLevel;
        var more = own.itemRarity switch { ItemRarity.Common => 0.1f, ItemRarity.Uncommon => 0.12f, ItemRarity.Rare => 0.15f, ItemRarity.Epic => 0.18f, _ => 0.22f };
        return sum + sum * more / 100f;
    }

    public float GetTotalPowerInUsingItems()
    {
        var sum = 0f;
        foreach (var card in cards)
            if (card.itemData is { isUsing: true } item) sum += GetTotalPower(item);
        return sum;
    }
}
