namespace Korvane.Game.Heroes;

/// <summary>The heroes who go into a battle, and who stays at home. The choice is kept for the next one.</summary>
public sealed class HeroParty
{
    public const int Most = 3;

    private const string SavedKey = "HeroParty";

    private readonly HeroDatabaseSO _database;
    private readonly List<HeroData> _chosen = [];

    public HeroParty(HeroDatabaseSO database)
    {
        _database = database;
        Available = [.. database.heroes.OfType<HeroData>().Where(h => ProgressOf(h) is { isUnlocked: true }).OrderByDescending(StrengthOf)];
        var last = SavePrefs.GetString(SavedKey).Split(',');
        _chosen.AddRange(last.Select(id => Available.FirstOrDefault(h => h.basicInfo!.heroID == id)).OfType<HeroData>().Distinct().Take(Most));
        // New heroes fill what is free, the strongest first.
        foreach (var hero in Available)
            if (_chosen.Count < Most && !_chosen.Contains(hero)) _chosen.Add(hero);
    }

    /// <summary>All unlocked heroes, the strongest first.</summary>
    public IReadOnlyList<HeroData> Available { get; }
    public IReadOnlyList<HeroData> Chosen => _chosen;

    public static HeroProgressData? ProgressOf(HeroData hero) => Owned.Heroes.Find(hero.basicInfo?.heroID);

    /// <summary>Takes him in, or sends him home. Nobody leaves an empty party, and a full one takes nobody.</summary>
    public bool Toggle(HeroData hero)
    {
        if (_chosen.Contains(hero) ? _chosen.Count == 1 : _chosen.Count == Most) return false;
        if (!_chosen.Remove(hero)) _chosen.Add(hero);
        SavePrefs.SetString(SavedKey, string.Join(',', _chosen.Select(h => h.basicInfo!.heroID)));
        return true;
    }

    private float StrengthOf(HeroData hero) =>
        HeroStrength.FightingValue(_database, hero, HeroStatIds.Damage) * HeroStrength.FightingValue(_database, hero, HeroStatIds.Health);
}
