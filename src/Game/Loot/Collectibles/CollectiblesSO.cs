namespace Korvane.Game.Loot;

/// <summary>Mythical is the rarest.</summary>
public enum CollectiblesRarity { Common, Uncommon, Rare, Epic, Legendary, Mythical }

/// <summary>
/// Every collectible and the sets of four that they form. Pieces activate one, gems and more pieces raise its stars.
/// What the player has of them is in the save.
/// </summary>
public partial class CollectiblesSO
{
    public const int CollectibleCountPerSet = 4, MaxCollectibleLevel = 10;

    public List<CollectibleData> collectibles = [];
    public List<CollectibleSetData> collectibleSets = [];

    public CollectibleData? GetCollectible(string? collectibleId) => collectibles.Find(c => c.collectibleId == collectibleId);
    public CollectibleSetData? GetSet(string? setId) => collectibleSets.Find(s => s.setId == setId);

    /// <summary>The first set that lists it.</summary>
    public CollectibleSetData? GetSetOf(CollectibleData collectible) => collectibleSets.Find(s => s.collectibleIds.Contains(collectible.collectibleId));

    public List<CollectibleData> GetCollectiblesByRarity(CollectiblesRarity rarity) => collectibles.FindAll(c => c.rarity == rarity);

    public List<CollectibleData> GetSetCollectibles(CollectibleSetData? setData) =>
        setData is null ? [] : [.. setData.collectibleIds.Select(GetCollectible).OfType<CollectibleData>()];

    public List<CollectibleSetBonus> GetUnlockedSetBonuses(string? setId, IReadOnlyDictionary<string, int>? collectibleStarLevels) =>
        GetSet(setId)?.GetUnlockedBonuses(collectibleStarLevels) ?? [];

    public List<CollectibleSetBonus> GetUnlockedSetBonuses(string? setId, IReadOnlyDictionary<string, int>? collectibleStarLevels,
        IReadOnlyDictionary<string, bool>? collectibleActivationStates) =>
        GetSet(setId)?.GetUnlockedBonuses(collectibleStarLevels, collectibleActivationStates) ?? [];

    /// <summary>Of the members of complete sets only. <see cref="CollectiblesInGameEffects"/> counts every collectible instead.</summary>
    public float GetActiveSpecialEffectValue(ItemSpecialEffect specialEffect, IReadOnlyDictionary<string, int>? collectibleStarLevels) =>
        SumOverSets(specialEffect, collectibleStarLevels, s => s.HasRequiredStarLevel(collectibleStarLevels, 1));

    public float GetActiveSpecialEffectValue(ItemSpecialEffect specialEffect, IReadOnlyDictionary<string, int>? collectibleStarLevels,
        IReadOnlyDictionary<string, bool>? collectibleActivationStates) =>
        SumOverSets(specialEffect, collectibleStarLevels, s => s.IsCompleted(collectibleActivationStates));

    private float SumOverSets(ItemSpecialEffect effect, IReadOnlyDictionary<string, int>? stars, Predicate<CollectibleSetData> counts)
    {
        if (effect == ItemSpecialEffect.none || stars is null) return 0f;
        return collectibleSets.FindAll(counts)
            .Sum(set => GetSetCollectibles(set).Sum(c => c.GetActiveSpecialEffectValue(effect, stars.GetValueOrDefault(c.collectibleId))));
    }

    /// <summary>Brings hand-written entries into shape: lists of full length, stars within their range, four members a set.</summary>
    public CollectiblesSO Normalize()
    {
        foreach (var collectible in collectibles) collectible.Normalize();
        foreach (var set in collectibleSets) set.Normalize();
        return this;
    }

    private static void Pad(List<int> list, int length, int least)
    {
        while (list.Count < length) list.Add(list[^1]);
        list.RemoveRange(length, list.Count - length);
        for (var i = 0; i < length; i++) list[i] = Math.Max(least, list[i]);
    }
}
