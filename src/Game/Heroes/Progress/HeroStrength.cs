namespace Korvane.Game.Heroes;

/// <summary>What a hero brings into a battle: what his panel shows, and on top the traits that all heroes of the player give to each other.</summary>
public static class HeroStrength
{
    public static float FightingValue(HeroDatabaseSO database, HeroData hero, string statID)
    {
        var value = HeroProgressionMath.GetStatValue(database, hero, statID, Owned.Heroes.Find(hero.basicInfo?.heroID));
        return statID switch
        {
            HeroStatIds.Damage => value * (1f + TeamBonus(database, HeroGlobalTraitType.Damage)),
            HeroStatIds.Health => value * (1f + TeamBonus(database, HeroGlobalTraitType.Health)),
            HeroStatIds.CritChance => value + 100f * TeamBonus(database, HeroGlobalTraitType.CritChance),
            HeroStatIds.CritDamage => value + TeamBonus(database, HeroGlobalTraitType.CritDamageMultiplier),
            _ => value,
        };
    }

    /// <summary>Of all heroes that the player has.</summary>
    public static float TeamBonus(HeroDatabaseSO database, HeroGlobalTraitType trait)
    {
        var total = 0f;
        foreach (var hero in database.heroes)
            if (Owned.Heroes.Find(hero?.basicInfo?.heroID) is { isUnlocked: true } progress)
                total += database.heroGlobalTraitConfig?.GetTotalGlobalBonus(hero, progress, trait) ?? 0f;
        return total;
    }
}
