/*
 * Finds heroes by the id that the save uses and holds the three rule sets with which levels,
 * ascension and traits are calculated. Validate puts default rules where a set is null and warns
 * of an id that occurs twice, but it removes nothing. GetHero walks the list from the front, so of
 * two heroes with one id it returns the first.
 */
using System.Diagnostics.CodeAnalysis;

namespace Korvane.Game.Heroes;

/// <summary>Every hero that can be collected, and the rules by which all of them grow.</summary>
public class HeroDatabaseSO
{
    public HeroLevelUpConfigData? heroLevelUpConfig = new();
    public HeroAscendConfigData? heroAscendConfig = new();
    public HeroGlobalTraitConfigData? heroGlobalTraitConfig = new();

    /// <summary>In the collection's own order.</summary>
    public List<HeroData?> heroes = [];

    public HeroLevelUpConfigData? HeroLevelUpConfig => heroLevelUpConfig;
    public HeroAscendConfigData? HeroAscendConfig => heroAscendConfig;
    public HeroGlobalTraitConfigData? HeroGlobalTraitConfig => heroGlobalTraitConfig;
    public IReadOnlyList<HeroData?> Heroes => heroes;

    public HeroData? GetHero(string? heroId) => string.IsNullOrEmpty(heroId) ? null : heroes.Find(h => h?.basicInfo?.heroID == heroId);

    public bool TryGetHero(string? heroId, [NotNullWhen(true)] out HeroData? hero) => (hero = GetHero(heroId)) is not null;

    /// <summary>Runs when the table is loaded.</summary>
    public void Validate()
    {
        heroLevelUpConfig ??= new();
        heroAscendConfig ??= new();
        heroGlobalTraitConfig ??= new();
        // Null entries, heroes without basicInfo and empty ids pass without a warning; GetHero
        // returns null for an empty id anyway.
        var seen = new HashSet<string>();
        foreach (var hero in heroes)
            if (hero?.basicInfo is { heroID.Length: > 0 } info && !seen.Add(info.heroID))
                Log.Warning("[HeroDatabaseSO] Duplicate Hero ID found: " + info.heroID);
    }
}
