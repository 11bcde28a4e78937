using System.Globalization;

namespace Korvane.Game.Loot.Forge;

/// <summary>
/// The forge: ember becomes pieces by chance, and the player wears or sells each. Worn ones raise the fighter's stats by percents.
/// A piece is in the save from the moment its ember is spent, until he has decided.
/// </summary>
public sealed class ForgeHandler
{
    public enum ItemRarity { Common, Uncommon, Rare, Epic, Legendary }

    private const string LevelKey = "FORGE_LEVEL", GiftKey = "EMBER_GIVEN", ClosedKey = "LastClosedTime",
        OfferKey = "forgeOffer", WornOfferKey = "forgeOfferWasWorn";
    private const int FirstGift = 70;

    /// <summary>Seconds for each ember: of a run, and of the time away.</summary>
    public float sourceGiveFrequency = 40f;

    /// <summary>Time away fills up to here.</summary>
    public int maxEmberCapacity = 150;
    public CurrencyTypes forgeCurrency = CurrencyTypes.Cubes;

    /// <summary>A rarity that each piece gets, for trying; -1 leaves it to luck.</summary>
    public int selectedRarity = -1;

    private readonly float[] _bonuses = new float[Enum.GetValues<PlayerStatType>().Length];
    private float _sourceGiveTimer;
    private bool _hasBegun;

    public ForgeHandler() => Upgrade = new ForgeUpgrade(this);

    public ForgeDB ItemDB { get; } = ForgeTable.Create();
    public ForgeSlot[] ForgeSlots { get; } = [.. Enum.GetValues<ForgeItemSlot>().Select(static s => new ForgeSlot(s))];

    /// <summary>What the forge gives by its level alone, so that no upgrade is for nothing.</summary>
    public SlotStat[] BaseStats { get; private set; } = [];
    public ForgeUpgrade Upgrade { get; }
    public int CurrentLevel { get; private set; }

    /// <summary>The piece about which the player has to decide.</summary>
    public SlotItem? Offer { get; private set; }

    /// <summary>Otherwise it was worn until a better one came.</summary>
    public bool IsOfferNew { get; private set; }

    /// <summary>Of the interval after which a run gives ember, from 0 to 1.</summary>
    public float EmberProgress => Math.Clamp(_sourceGiveTimer / sourceGiveFrequency, 0f, 1f);

    /// <summary>Pieces or the level.</summary>
    public event Action? Changed;

    internal void Load()
    {
        CurrentLevel = Math.Max(0, SavePrefs.GetInt(LevelKey));
        foreach (var slot in ForgeSlots) slot.LoadSlot();
        Offer = ForgeSlot.Read(OfferKey);
        IsOfferNew = SavePrefs.GetInt(WornOfferKey) == 0;
        SumUp();
    }

    private void NotifyChanged()
    {
        SumUp();
        Changed?.Invoke();
    }

    // Ember

    private static float Ember(CurrencyTypes type) => CurrenciesHandler.Instance?.GetAmount(type) ?? 0f;
    private void AddEmber(int amount) => CurrenciesHandler.Instance?.UpdateCurrency((long)amount, forgeCurrency);

    /// <summary>Each save notes the time: whoever is killed was not away before.</summary>
    internal void Save()
    {
        if (_hasBegun) SaveCurrentTime();
    }

    /// <summary>The gift of the first time, and what has gathered since the game was closed.</summary>
    public void Begin()
    {
        if (CurrenciesHandler.Instance is null || _hasBegun) return;
        _hasBegun = true;
        if (SavePrefs.GetInt(GiftKey) == 0)
        {
            AddEmber(FirstGift);
            SavePrefs.SetInt(GiftKey, 1);
        }
        if (long.TryParse(SavePrefs.GetString(ClosedKey), NumberStyles.Integer, CultureInfo.InvariantCulture, out var closed) && closed != 0)
        {
            var room = maxEmberCapacity - (int)Ember(forgeCurrency);
            var gathered = (int)Math.Min((UnixNow - closed) / sourceGiveFrequency, room);
            if (gathered > 0) AddEmber(gathered);
        }
        SaveCurrentTime();
    }

    internal static long UnixNow => new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds();

    public static void SaveCurrentTime() => SavePrefs.SetString(ClosedKey, UnixNow.ToString(CultureInfo.InvariantCulture));

    /// <summary>A moment of a run. Gives how much ember it brought.</summary>
    public int Tick(float seconds)
    {
        if (_sourceGiveTimer < sourceGiveFrequency)
        {
            _sourceGiveTimer += seconds;
            return 0;
        }
        _sourceGiveTimer = 0f;
        var amount = Rand.Range(1, 4);
        AddEmber(amount);
        return amount;
    }

    // Forging

    /// <summary>Spends an ember on a new piece, which then waits for the decision.</summary>
    public SlotItem? Forge()
    {
        if (Offer is not null) return null;
        CurrenciesHandler.Instance?.Buy(1f, forgeCurrency, () => SetOffer(CreateNewForgedItem((ItemRarity)GetRarityByLevel(), isDoubled: false)));
        return Offer;
    }

    private void SetOffer(SlotItem? item, bool isNew = true)
    {
        (Offer, IsOfferNew) = (item, isNew);
        SavePrefs.SetInt(WornOfferKey, isNew ? 0 : 1);
        ForgeSlot.Write(OfferKey, item);
    }

    /// <summary>A piece of any kind, of much the same strength as the one worn in its place. It changes nothing yet.</summary>
    public SlotItem CreateNewForgedItem(ItemRarity rarity, bool isDoubled)
    {
        var entry = ItemDB.FindRandomItem();
        var slot = GetSlot(entry.slot);
        var factor = (int)rarity + 1;
        return new SlotItem
        {
            UIName = entry.uIName, ItemRarity = rarity, Slot = entry.slot, PictureId = entry.id,
            SlotStats = [.. entry.stats.Select(stat =>
            {
                var value = stat.GetValue(slot.HasItem, slot.GetBaseValue(stat.statType), isDoubled);
                return new SlotStat(stat.statType, (double)value * factor, value);
            })],
            SellPrice = factor * Rand.Range(1, 4),
        };
    }

    public ForgeSlot GetSlot(ForgeItemSlot slot) => ForgeSlots[(int)slot];

    /// <summary>Puts a piece on for good.</summary>
    public ForgeSlot SetSlot(SlotItem item)
    {
        var slot = GetSlot(item.Slot);
        slot.SetSlot(item, save: true);
        NotifyChanged();
        return slot;
    }

    /// <summary>Puts the offered piece on. The one it replaces is offered in its place, to be sold or put on again. Gives the change of power.</summary>
    public int EquipOffer()
    {
        if (Offer is not { } item) return 0;
        var before = GetSlot(item.Slot).Item;
        SetOffer(before, isNew: false);
        SetSlot(item);
        return item.GetPower() - (before?.GetPower() ?? 0);
    }

    /// <summary>The first piece of its kind must be worn.</summary>
    public bool CanSell => Offer is { } item && GetSlot(item.Slot).HasItem;

    /// <summary>Gives the offered piece away. The caller pays for it.</summary>
    public bool TakeOffer()
    {
        if (!CanSell) return false;
        SetOffer(null);
        return true;
    }

    // Rarities

    public void LevelUp()
    {
        SavePrefs.SetInt(LevelKey, ++CurrentLevel);
        Log.Info("Forge Seviyesi Arttı! Yeni Seviye: " + CurrentLevel.ToString(CultureInfo.InvariantCulture));
        NotifyChanged();
    }

    /// <summary>Percents up to and with each rarity; the last is always 100.</summary>
    public static float[] CalculateRarityChances(int level)
    {
        var c = Math.Clamp(level switch { <= 10 => (level - 1) / 9f, <= 20 => (level - 10) / 10f, _ => (level - 20) / 10f }, 0f, 1f);
        float[] weights = level switch
        {
            < 2 => [95f, 5f, 0f, 0f, 0f],
            <= 10 => [95f - 55f * c, 5f + 25f * c, 20f * c, 10f * c, 0f],
            <= 20 => [40f - 30f * c, 30f - 10f * c, 20f + 10f * c, 10f + 20f * c, 10f * c],
            _ => [10f - 8f * c, 20f - 10f * c, 30f - 12f * c, 30f, 10f + 30f * c],
        };
        var total = weights.Sum();
        for (var i = 0; i < 4; i++) weights[i] = weights[i] / total * 100f + (i > 0 ? weights[i - 1] : 0f);
        weights[4] = 100f;
        return weights;
    }

    public int GetRarityByLevel()
    {
        if (selectedRarity != -1) return selectedRarity;
        var luck = Rand.Range(0f, 100f);
        var chances = CalculateRarityChances(CurrentLevel);
        return Array.FindIndex(chances, 0, 4, chance => luck < chance) is >= 0 and var rarity ? rarity : 4;
    }

    public static float GetRarityPercentage(float[] chances, int rarity) =>
        rarity switch { 0 => chances[0], >= 1 and <= 4 => chances[rarity] - chances[rarity - 1], _ => 0f };

    /// <summary>Percent now, and after the next upgrade.</summary>
    public (float Now, float Next) GetChance(ItemRarity rarity) =>
        (GetRarityPercentage(CalculateRarityChances(CurrentLevel), (int)rarity), GetRarityPercentage(CalculateRarityChances(CurrentLevel + 1), (int)rarity));

    /// <summary>No later level forges better pieces. The next one is not asked: the first two are equal.</summary>
    public bool IsAtItsBest => CalculateRarityChances(CurrentLevel).AsSpan().SequenceEqual(CalculateRarityChances(int.MaxValue));

    /// <summary>The next level waits to be fetched or bought.</summary>
    public bool CanRise => Upgrade.State switch
    {
        ForgeUpgrade.UpgradeState.Idle => Upgrade.CanPay && !IsAtItsBest,
        var state => state == ForgeUpgrade.UpgradeState.ReadyToComplete,
    };

    // What the pieces give

    /// <summary>Pieces have a ceiling; what the level gives lies on top of it, so that no level is for nothing.</summary>
    public float GetStatValue(StatType type)
    {
        var ofPieces = 0.0;
        foreach (var slot in ForgeSlots) ofPieces += slot.GetStatValue(type);
        return (float)(Math.Min(ofPieces, ForgeTable.MostOf(type)) + OfLevel(type));
    }

    /// <summary>The end of its bar.</summary>
    public float MostNow(StatType type) => (float)(ForgeTable.MostOf(type) + OfLevel(type));

    /// <summary>Whether it matters which of two pieces for one place is worn: not where the bar is full with either.</summary>
    public bool IsChoice(StatType type, SlotItem one, SlotItem other)
    {
        var least = Math.Min(one.GetStat(type)?.StatValue ?? 0.0, other.GetStat(type)?.StatValue ?? 0.0);
        foreach (var slot in ForgeSlots)
            if (slot.ItemSlot != one.Slot) least += slot.GetStatValue(type);
        return least < ForgeTable.MostOf(type);
    }

    private double OfLevel(StatType type)
    {
        foreach (var stat in BaseStats)
            if (stat.StatType == type) return stat.StatValue;
        return 0.0;
    }

    /// <summary>Percent on a stat of the fighter.</summary>
    public float Bonus(PlayerStatType stat) => _bonuses[(int)stat];

    private void SumUp()
    {
        BaseStats = ForgeTable.BaseStats(CurrentLevel);
        foreach (var (type, (stat, _)) in ForgeTable.Effects) _bonuses[(int)stat] = GetStatValue(type);
    }

    // For developers

    private int GetLastRarity() => CurrentLevel switch { <= 0 => 1, <= 2 => 2, <= 4 => 3, <= 6 => 4, _ => 1 };

    /// <summary>Puts a strong piece on at once.</summary>
    public void TestForge() => SetSlot(CreateNewForgedItem((ItemRarity)GetLastRarity(), isDoubled: true));
}
