namespace Korvane.Game.Loot.Cards;

/// <summary>
/// The player's cards: packs are bought and drawn, copies raise levels, and equipped ones raise the fighter's stats.
/// All of a pack is in the save as soon as it is paid; its panel only shows it later.
/// </summary>
public sealed class CardsHandler
{
    /// <summary>A bought pack: the cards as they were before, and the way of the counter.</summary>
    public sealed record Pack(Card[] Cards, int CounterBefore, int Needed, int LevelBefore, int LevelAfter);

    public sealed record PackOffer(long Price, int Amount);

    /// <summary>Copies for each level, by rarity.</summary>
    public SerializedArray<int>[] neededCardCountsPerRarity = CardTable.Copies();

    /// <summary>Bought cards for each purchase level.</summary>
    public int[] buyUpgradeNeeededCardCount = [50, 100, 200, 500, 900, 1300, 1800, 3000, 5000, 7500, 10000];
    public CurrencyTypes buyCurrencyType = CurrencyTypes.Diamond;
    public PackOffer[] offers = CardTable.Packs();

    // Where in the list a draw lands: around a point that moves along it with the purchase level. Parts of the list.
    public float randomRange = CardTable.RandomRange, maxBoughtCardPosition = CardTable.LastPosition;
    public Curve randomCurve = CardTable.RandomCurve;

    private readonly float[] _bonuses = new float[Enum.GetValues<PlayerStatType>().Length];

    public CardDB Cards { get; init; } = CardTable.Create();
    public EquipSlot[] EquipSlots { get; init; } = CardTable.Slots();

    /// <summary>Cards bought towards the next purchase level, which counts from 0.</summary>
    public int BoughtCardCounter { get; private set; }
    public int BoughtCardLevel { get; private set; }

    /// <summary>After every change of cards and slots; they are saved already.</summary>
    public event Action? OnCardChanged;

    private string LevelsKey => Cards.Name + "CardLevels";
    private string BoughtKey => Cards.Name + "BoughtCards";
    private string EquippedKey => Cards.Name + "EquippedCards";

    private IEnumerable<Card> All => Enumerable.Range(0, Cards.CardCount).Select(i => Cards.GetCard(i)!);

    /// <summary>Cards and slots may have become more or fewer since.</summary>
    internal void Load()
    {
        var levels = SerializedList<Card.SaveUnit>.LoadOrEmpty(LevelsKey);
        foreach (var card in All) card.Load(levels.ElementAtOrDefault(card.ID));
        var (count, level) = SaveLoadManager.GetCardCounter(BoughtKey);
        (BoughtCardCounter, BoughtCardLevel) = (Math.Max(0, count), Math.Max(0, level));
        var equipped = SerializedList<int>.LoadOrEmpty(EquippedKey);
        for (var i = 0; i < EquipSlots.Length && i < equipped.Count; i++)
            if (Cards.GetCard(equipped[i]) is { IsEquipped: false } card) EquipSlots[i].Put(card);
        SumUp();
    }

    private void Save()
    {
        new SerializedList<Card.SaveUnit>([.. All.Select(static c => c.GetSaveUnit())]).Save(LevelsKey);
        SaveLoadManager.SetCardCounter(BoughtKey, BoughtCardCounter, BoughtCardLevel);
        new SerializedList<int>([.. EquipSlots.Select(static s => s.CardID)]).Save(EquippedKey);
    }

    private void NotifyChanged()
    {
        SumUp();
        Save();
        OnCardChanged?.Invoke();
    }

    // Packs

    public bool CanBuy(int pack) => CurrenciesHandler.Instance?.CanBuy(offers[pack].Price, buyCurrencyType) == true;

    public Pack? Purchase(int pack)
    {
        Pack? bought = null;
        CurrenciesHandler.Instance?.Buy(offers[pack].Price, buyCurrencyType, () => bought = BuyCards(offers[pack].Amount));
        return bought;
    }

    /// <summary>A pack without its price. It raises the purchase level by one at most.</summary>
    public Pack BuyCards(int count)
    {
        Card[] drawn = [.. Enumerable.Range(0, count).Select(_ => Cards.GetCard(GetRandomCardIndex())!)];
        var pack = new Pack([.. drawn.Select(static c => c.Clone())], BoughtCardCounter, GetNeededCardCount(), BoughtCardLevel, BoughtCardLevel);
        BoughtCardCounter += count;
        if (BoughtCardCounter >= pack.Needed)
        {
            BoughtCardCounter -= pack.Needed;
            BoughtCardLevel++;
        }
        AddCard(drawn);
        return pack with { LevelAfter = BoughtCardLevel };
    }

    /// <summary>One copy of each.</summary>
    public void AddCard(params ReadOnlySpan<Card> cards)
    {
        foreach (var card in cards) Cards.GetCard(card.ID)?.AddCard(1);
        NotifyChanged();
    }

    public int GetNeededCardCount() => buyUpgradeNeeededCardCount[Math.Min(BoughtCardLevel, buyUpgradeNeeededCardCount.Length - 1)];
    public bool IsBoughtCardLevelMaxedOut => BoughtCardLevel >= buyUpgradeNeeededCardCount.Length;

    /// <summary>How full the counter is with so many cards more.</summary>
    public float CardPosition(int cardsAhead) => (float)(cardsAhead + BoughtCardCounter) / GetNeededCardCount();

    public int GetRandomCardIndex()
    {
        var position = maxBoughtCardPosition * Math.Clamp((float)BoughtCardLevel / buyUpgradeNeeededCardCount.Length, 0f, 1f);
        var at = (position + randomCurve.Evaluate(Rand.Range(-1f, 1f)) * randomRange) * Cards.CardCount;
        return (int)Math.Clamp(at, 0f, Cards.CardCount - 1f);
    }

    // Levels

    private int[] CopiesOf(Card card) => neededCardCountsPerRarity[Math.Min((int)card.Rarity, neededCardCountsPerRarity.Length - 1)].array;

    /// <summary>Copies for its next level; at the last one those of the last step.</summary>
    public int GetNeededCard(Card card) => CopiesOf(card) is var row ? row[Math.Min(card.Level, row.Length - 1)] : 0;
    public bool IsCardMaxedOut(Card card) => card.Level >= CopiesOf(card).Length;
    public bool IsReadyToUpgrade(Card card) => !IsCardMaxedOut(card) && GetNeededCard(card) is > 0 and var needed && card.CardCount >= needed;
    public bool HasUpgrade => All.Any(IsReadyToUpgrade);

    public bool Enhance(Card card)
    {
        if (!IsReadyToUpgrade(card) || !card.LevelUp(GetNeededCard(card))) return false;
        NotifyChanged();
        return true;
    }

    // Slots

    public Card? GetCard(int index) => Cards.GetCard(index);
    public Card?[] GetEquippedCards() => [.. EquipSlots.Select(static s => s.Card)];
    public bool IsEquippedSlotFull(int slot) => !EquipSlots[slot].IsEmpty;
    public bool IsThereSpace => Array.Exists(EquipSlots, static s => !s.IsLocked);

    /// <summary>A slot waits for a card that the player has.</summary>
    public bool IsRemindable => Array.Exists(EquipSlots, static s => s is { IsEmpty: true, IsLocked: false })
        && All.Any(static c => c is { IsLocked: false, IsEquipped: false });

    /// <summary>Whatever was in the slot leaves it, and the card its former one.</summary>
    public bool EquipCard(Card card, int slot)
    {
        if (card.IsLocked || EquipSlots[slot].IsLocked) return false;
        Array.Find(EquipSlots, s => s.Card == card)?.Put(null);
        EquipSlots[slot].Put(card);
        NotifyChanged();
        return true;
    }

    public void UnquipItem(Card? card)
    {
        if (card is null || Array.Find(EquipSlots, s => s.Card == card) is not { } slot) return;
        slot.Put(null);
        NotifyChanged();
    }

    // What the equipped cards give

    /// <summary>Percent on a stat of the fighter.</summary>
    public float Bonus(PlayerStatType stat) => _bonuses[(int)stat];

    private void SumUp()
    {
        foreach (var stat in Enum.GetValues<PlayerStatType>()) _bonuses[(int)stat] = EquipSlots.Sum(s => s.Card?.Bonus(stat) ?? 0f);
    }
}

/// <summary>A place for a card, open from some number of won runs on.</summary>
public sealed class EquipSlot(int unlockStage)
{
    public int UnlockStage { get; } = unlockStage;
    public Card? Card { get; private set; }
    public bool IsEmpty => Card is null;
    public int CardID => Card?.ID ?? -1;
    public bool IsLocked => SaveLoadManager.GetFakeLevel() < UnlockStage;

    internal void Put(Card? card)
    {
        Card?.IsEquipped = false;
        Card = card;
        Card?.IsEquipped = true;
    }
}
