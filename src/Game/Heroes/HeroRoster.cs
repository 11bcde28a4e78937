namespace Korvane.Game.Heroes;

/// <summary>The player's heroes and the stage that they have reached. The records are those of the save: what is written to one is saved with it.</summary>
public sealed class HeroRoster(SaveData data)
{
    /// <summary>A hero was met, or a record changed.</summary>
    public event Action? Changed;

    /// <summary>From 1.</summary>
    public int Stage => Math.Max(1, data.heroStage);

    /// <summary>In the order in which they were met.</summary>
    public IReadOnlyList<HeroProgressData> Heroes => data.heroProgressDatas;

    public HeroProgressData? Find(string? heroId) => string.IsNullOrEmpty(heroId) ? null : data.heroProgressDatas.Find(h => h.heroID == heroId);

    /// <summary>Null only for a hero without an id.</summary>
    public HeroProgressData? FindOrAdd(string? heroId)
    {
        if (string.IsNullOrEmpty(heroId)) return null;
        if (Find(heroId) is { } existing) return existing;
        var created = new HeroProgressData(heroId);
        data.heroProgressDatas.Add(created);
        NotifyChanged();
        return created;
    }

    public void SetStage(int stage)
    {
        data.heroStage = Math.Max(1, stage);
        NotifyChanged();
    }

    /// <summary>What a lost battle will bring its fighters, in the file only: whoever writes it puts the list back.</summary>
    internal void ForeseeShards(IEnumerable<string?> heroIds, int each)
    {
        data.heroProgressDatas = data.heroProgressDatas.ConvertAll(static h => new HeroProgressData(h.heroID)
        {
            isUnlocked = h.isUnlocked, currentShardAmount = h.currentShardAmount, currentLevel = h.currentLevel, currentTier = h.currentTier,
            currentStar = h.currentStar,
        });
        foreach (var id in heroIds) Find(id)?.currentShardAmount += each;
    }

    /// <summary>For whoever has written to a record.</summary>
    public void NotifyChanged() => Changed?.Invoke();
}
