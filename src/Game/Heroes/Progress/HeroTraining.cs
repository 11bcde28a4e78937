/*
 * Sells levels for hero tokens and ascension steps for the hero's own shards. Each purchase first
 * asks its WhyNo method, which returns the reason to show or null, so a panel and the purchase
 * follow the same rules. After the change, Save tells the listeners and then forces the file to be
 * written.
 */
namespace Korvane.Game.Heroes;

/// <summary>Raises heroes: takes exactly what the panel shows, and is in the file before anything else can happen.</summary>
public static class HeroTraining
{
    /// <summary>What keeps the player from the next level; null when he can have it.</summary>
    public static string? WhyNoLevel(HeroDatabaseSO database, HeroProgressData progress)
    {
        if (!progress.isUnlocked) return "This hero has not joined you yet";
        if (progress.currentLevel >= Math.Max(1, database.heroLevelUpConfig?.maxLevel ?? 1)) return "Nobody can train further";
        var cost = HeroProgressionMath.GetUpgradeCost(database, progress.currentLevel);
        if (cost <= 0 || CurrenciesHandler.Instance is not { } purse) return "Not now"; // nothing is given away
        // The amount can be a fraction, so the text rounds up: 0.5 missing reads as 1, not 0.
        var missing = cost - purse.GetAmount(CurrencyTypes.HeroExpToken);
        return missing > 0f ? $"{(int)MathF.Ceiling(missing)} hero tokens are missing" : null;
    }

    public static bool LevelUp(HeroDatabaseSO database, HeroProgressData progress)
    {
        if (WhyNoLevel(database, progress) is not null) return false;
        // An exception from Buy still reaches the caller, but only after Save has run.
        try
        {
            // The price is worked out before the call, thus from the level that the callback is
            // about to raise.
            CurrenciesHandler.Instance!.Buy(HeroProgressionMath.GetUpgradeCost(database, progress.currentLevel), CurrencyTypes.HeroExpToken,
                () => progress.currentLevel = Math.Max(1, progress.currentLevel) + 1);
        }
        finally
        {
            Save(); // whatever a listener does, the level and its price stay together
        }
        return true;
    }

    public static string? WhyNoAscension(HeroDatabaseSO database, HeroProgressData progress)
    {
        if (!progress.isUnlocked) return "This hero has not joined you yet";
        if (database.heroAscendConfig?.TryGetNextAscendTarget(progress.currentStar, progress.currentTier, out _, out _) != true)
            return "There is no higher star";
        // The star where the hero stands sets the price, not the target: by the default rules,
        // going from star 0, tier 6 to star 1, tier 1 costs 5 shards, not 10.
        var cost = database.heroAscendConfig.GetAscendShardCost(progress.currentStar);
        if (cost <= 0) return "Not now";
        var missing = cost - progress.currentShardAmount;
        return missing > 0 ? $"{missing} shards of this hero are missing" : null;
    }

    public static bool Ascend(HeroDatabaseSO database, HeroProgressData progress)
    {
        if (WhyNoAscension(database, progress) is not null || database.heroAscendConfig is not { } rules) return false;
        // Has to come before the next line, which may raise the star and with it the price.
        progress.currentShardAmount -= rules.GetAscendShardCost(progress.currentStar);
        // Star and tier go in by value before the out parameters write to the same fields.
        rules.TryGetNextAscendTarget(progress.currentStar, progress.currentTier, out progress.currentStar, out progress.currentTier);
        Save();
        return true;
    }

    private static void Save()
    {
        // Listeners come first, so what they write to a record is there when the save is forced.
        Owned.Heroes.NotifyChanged();
        SaveManager.Instance?.ForceSave();
    }
}
