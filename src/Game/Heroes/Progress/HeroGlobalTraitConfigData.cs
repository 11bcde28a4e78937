/*
 * Turns the star of one hero into the size of one trait's bonus. GetTotalGlobalBonus takes the
 * rewards that the star has opened, keeps those of the wanted trait and adds up what the table
 * says for their rarity. HeroStrength.TeamBonus then sums these totals over the player's unlocked
 * heroes. A missing hero, record or table row counts as 0.
 */
namespace Korvane.Game.Heroes;

/// <summary>What the traits are worth that heroes give with their stars.</summary>
public class HeroGlobalTraitConfigData
{
    /// <summary>
    /// The columns run from uncommon to legendary. HeroStrength reads damage and health as parts to
    /// grow by, turns a crit chance of 0.05 into 5 points of percent, and adds the crit damage to
    /// the multiplier as it is.
    /// </summary>
    public List<HeroGlobalTraitValueData?> traitValues =
    [
        new(HeroGlobalTraitType.Damage, 0.02f, 0.03f, 0.04f, 0.05f),
        new(HeroGlobalTraitType.Health, 0.05f, 0.075f, 0.1f, 0.125f),
        new(HeroGlobalTraitType.CritChance, 0.05f, 0.075f, 0.1f, 0.125f),
        new(HeroGlobalTraitType.CritDamageMultiplier, 0.4f, 0.6f, 0.8f, 1f),
        new(HeroGlobalTraitType.Defense, 0.3f, 0.45f, 0.6f, 0.75f),
        new(HeroGlobalTraitType.PunchRange, 0.2f, 0.3f, 0.4f, 0.5f),
        new(HeroGlobalTraitType.PunchRate, 0.1f, 0.15f, 0.2f, 0.25f),
    ];

    public HeroGlobalTraitValueData? GetTraitValueData(HeroGlobalTraitType traitType) => traitValues.Find(v => v?.traitType == traitType);
    public float GetTraitValue(HeroGlobalTraitType traitType, HeroTraitRarity rarity) => GetTraitValueData(traitType)?.GetValue(rarity) ?? 0f;

    /// <summary>
    /// OfType drops the null entries, and a negative star counts as 0.
    /// </summary>
    public List<HeroTraitStarRewardData> GetUnlockedTraitRewards(HeroData? heroData, int currentStar) =>
        [.. (heroData?.starTraitRewards ?? []).OfType<HeroTraitStarRewardData>().Where(r => r.requiredStar <= Math.Max(0, currentStar))];

    public float GetTotalGlobalBonus(HeroData? heroData, HeroProgressData? progressData, HeroGlobalTraitType traitType)
    {
        if (progressData is null) return 0f;
        var total = 0f;
        // Rewards of one trait add up: at star 3, an uncommon damage reward from star 1 and a rare
        // one from star 3 give 0.02 + 0.03 = 0.05.
        foreach (var reward in GetUnlockedTraitRewards(heroData, progressData.currentStar))
            if (reward.traitType == traitType) total += GetTraitValue(traitType, reward.rarity);
        return total;
    }
}

public class HeroGlobalTraitValueData
{
    public HeroGlobalTraitType traitType;
    public float uncommonValue, rareValue, epicValue, legendaryValue;

    public HeroGlobalTraitValueData() { }

    public HeroGlobalTraitValueData(HeroGlobalTraitType traitType, float uncommonValue, float rareValue, float epicValue, float legendaryValue)
    {
        this.traitType = traitType;
        (this.uncommonValue, this.rareValue, this.epicValue, this.legendaryValue) = (uncommonValue, rareValue, epicValue, legendaryValue);
    }

    public float GetValue(HeroTraitRarity rarity) => rarity switch
    {
        HeroTraitRarity.Uncommon => uncommonValue,
        HeroTraitRarity.Rare => rareValue,
        HeroTraitRarity.Epic => epicValue,
        HeroTraitRarity.Legendary => legendaryValue,
        _ => 0f,
    };
}
