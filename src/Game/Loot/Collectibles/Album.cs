/*
 * Reads and changes the saved collectibles and keeps running totals of what they give. The methods
 * that change progress write into the save entry and end in NotifyChanged, which runs SumUp and
 * then raises Changed. SumUp refills Stars and Activations through Read, then adds up the
 * activated collectibles and the complete sets. The Sum methods and GetPower only read those
 * totals, so whoever edits the save data directly must call NotifyChanged afterwards.
 */
namespace Korvane.Game.Loot;

/// <summary>The player's collectibles with their stars and pieces, and what they and their complete sets add to the fighter.</summary>
/// <param name="data">Null where nobody plays: then the designer's stars count.</param>
public sealed class Album(SaveData? data)
{
    /// <summary>
    /// Indexed by the number of the enum value, so the enums must count from zero without gaps.
    /// </summary>
    private readonly float[] _stats = new float[Enum.GetValues<PlayerStatType>().Length], _percents = new float[Enum.GetValues<PlayerStatType>().Length];
    private readonly float[] _traits = new float[Enum.GetValues<ItemSpecialEffect>().Length];

    public CollectiblesSO Catalogue
    {
        get;
        set
        {
            field = value;
            // The initial table goes straight to the backing field and does not pass here, so the
            // totals are zero until the first assignment or NotifyChanged.
            SumUp();
        }
    } = CollectibleTable.Create();

    /// <summary>By id.</summary>
    public Dictionary<string, int> Stars { get; } = [];
    public Dictionary<string, bool> Activations { get; } = [];

    public event Action? Changed;

    public void NotifyChanged()
    {
        // Summed before the event, so that listeners read the new totals.
        SumUp();
        Changed?.Invoke();
    }

    // One collectible

    public CollectibleSaveData? Find(string? id) => data is null || string.IsNullOrEmpty(id) ? null
        : data.collectibleSaveDatas.Find(c => c.collectibleId == id);

    /// <summary>
    /// The new entry is already part of the save when it is returned, so changes to it are changes
    /// to the save. Null means there is no save or no id.
    /// </summary>
    public CollectibleSaveData? FindOrAdd(string? id)
    {
        if (data is null || string.IsNullOrEmpty(id)) return null;
        if (Find(id) is { } existing) return existing;
        var created = new CollectibleSaveData { collectibleId = id };
        data.collectibleSaveDatas.Add(created);
        return created;
    }

    /// <summary>
    /// With a save, a missing entry or a negative star counts as 0.
    /// </summary>
    public int Star(CollectiblesSO.CollectibleData c) => data is null ? c.levelStar : Math.Max(0, Find(c.collectibleId)?.levelStar ?? 0);
    public int Pieces(CollectiblesSO.CollectibleData c) => Find(c.collectibleId)?.pieces ?? 0;
    public bool IsActivated(CollectiblesSO.CollectibleData c) => data is null ? c.levelStar > 0 : IsActivated(c.collectibleId);
    public bool IsActivated(string? id) => Find(id) is { } saved && (saved.isActivated || saved.levelStar > 0);

    /// <summary>One with a star stays activated.</summary>
    public void SetActivated(string? id, bool isActivated)
    {
        if (FindOrAdd(id) is not { } saved) return;
        saved.isActivated = isActivated || saved.levelStar > 0;
        NotifyChanged();
    }

    public void SetProgress(string? id, int star, int pieces)
    {
        if (FindOrAdd(id) is not { } saved) return;
        saved.levelStar = Math.Max(0, star);
        saved.pieces = Math.Max(0, pieces);
        // Only ever switched on: setting the star back to 0 leaves the collectible activated.
        saved.isActivated |= saved.levelStar > 0;
        NotifyChanged();
    }

    /// <summary>At the highest star there is nothing left to collect: the pieces are dropped.</summary>
    public CollectibleSaveData? AddPieces(CollectiblesSO.CollectibleData? collectible, int amount)
    {
        if (amount <= 0 || FindOrAdd(collectible?.collectibleId) is not { } saved) return null;
        // An entry is only found for a non-empty id, so collectible cannot be null here.
        var highest = collectible!.GetMaxLevel();
        // Clamped first, because the pieces depend on it. With a highest star of 10, a saved 12
        // becomes 10 and the pieces 0; at star 3, 5 pieces and 4 more make 9.
        saved.levelStar = Math.Clamp(saved.levelStar, 0, highest);
        saved.isActivated |= saved.levelStar > 0;
        saved.pieces = saved.levelStar < highest ? Math.Max(0, saved.pieces) + amount : 0;
        NotifyChanged();
        return saved;
    }

    /// <summary>Takes all pieces, also those above what it needs.</summary>
    public void Activate(CollectiblesSO.CollectibleData collectible)
    {
        if (FindOrAdd(collectible.collectibleId) is not { } saved) return;
        (saved.levelStar, saved.pieces, saved.isActivated) = (0, 0, true);
        NotifyChanged();
    }

    // What all of them give

    public float Sum(PlayerStatType stat) => _stats[(int)stat];

    /// <summary>Percent from complete sets.</summary>
    public float SumOfSets(PlayerStatType stat) => _percents[(int)stat];
    public float Sum(ItemSpecialEffect effect) => _traits[(int)effect];

    private void SumUp()
    {
        Array.Clear(_stats);
        Array.Clear(_percents);
        Array.Clear(_traits);
        Read(Catalogue.collectibles, Stars, Activations);
        foreach (var collectible in Catalogue.collectibles)
        {
            if (!Activations.GetValueOrDefault(collectible.collectibleId)) continue;
            // Read fills both dictionaries with the same ids, so an activated one has its star
            // here.
            var star = Stars[collectible.collectibleId];
            _stats[(int)collectible.statType] += collectible.GetStatValue(star, isActivated: true);
            foreach (var effect in collectible.specialEffects)
                if (effect.specialEffect != ItemSpecialEffect.none && effect.IsUnlocked(star)) _traits[(int)effect.specialEffect] += effect.GetValue(star);
        }
        foreach (var set in Catalogue.collectibleSets)
        {
            if (!set.IsCompleted(Activations)) continue;
            // Flat bonuses join the totals of the single collectibles; only percentages are kept
            // apart for SumOfSets.
            foreach (var bonus in CollectiblesSO.CollectibleSetData.KeepHighest(set.GetUnlockedBonuses(Stars, Activations)))
                (bonus.isPercentage ? _percents : _stats)[(int)bonus.statType] += bonus.value;
        }
    }

    /// <summary>
    /// Empties the given dictionaries first. Collectibles without an id are left out, and of two
    /// with the same id the later one counts.
    /// </summary>
    public void Read(IEnumerable<CollectiblesSO.CollectibleData> collectibles, Dictionary<string, int> stars, Dictionary<string, bool> activations)
    {
        stars.Clear();
        activations.Clear();
        foreach (var collectible in collectibles)
        {
            if (string.IsNullOrEmpty(collectible.collectibleId)) continue;
            stars[collectible.collectibleId] = Star(collectible);
            activations[collectible.collectibleId] = IsActivated(collectible);
        }
    }

    /// <summary>Their share of the power rating.</summary>
    public float GetPower(PlayerDB weights)
    {
        var sum = 0f;
        // A percentage is turned into points of player1's own stat before it is weighed: 20
        // percent on a stat of 50 weighs like 10 flat points.
        foreach (var stat in Enum.GetValues<PlayerStatType>())
            sum += weights.GetStatPower(stat, Sum(stat))
                + weights.GetStatPower(stat, SumOfSets(stat) * weights.GetPlayerStats(PlayerTypes.player1, stat) / 100f);
        foreach (var effect in Enum.GetValues<ItemSpecialEffect>()) sum += Sum(effect) * weights.GetStatPower(effect);
        return sum;
    }
}
