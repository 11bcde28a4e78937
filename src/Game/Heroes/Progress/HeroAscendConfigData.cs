namespace Korvane.Game.Heroes;

/// <summary>
/// Ascension: a star has several tiers, each paid with the hero's own shards. The last tier of a star and tier 0 of the next
/// star are the same strength.
/// </summary>
public class HeroAscendConfigData
{
    public int tiersPerStar = 6, maxStar = 5;

    public List<HeroAscendStarData?> starProgression =
    [
        new(0, 5, [1f, 0.5f, 0.33f, 0.25f, 0.25f, 0.225f]),
        new(1, 10, [0.25f, 0.2f, 0.175f, 0.15f, 0.125f, 0.1f]),
        new(2, 20, [0.13f, 0.12f, 0.11f, 0.1f, 0.09f, 0.08f]),
        new(3, 40, [0.11f, 0.1f, 0.09f, 0.08f, 0.07f, 0.06f]),
        new(4, 80, [0.09f, 0.08f, 0.075f, 0.07f, 0.065f, 0.06f]),
        new(5, 150, [0.075f, 0.07f, 0.065f, 0.06f, 0.055f, 0.05f]),
    ];

    internal int Tiers => Math.Max(1, tiersPerStar);
    internal int LastStar => Math.Max(0, maxStar);

    public HeroAscendStarData? GetStarData(int star) => starProgression.Find(s => s?.star == star);
    public float GetAscendMultiplier(int targetStar, int targetTier) => GetStarData(targetStar)?.GetTierMultiplier(targetTier) ?? 0f;

    /// <summary>Shards for the next step of a hero at this star.</summary>
    public int GetAscendShardCost(int currentStar) => Math.Max(0, GetStarData(Math.Clamp(currentStar, 0, LastStar))?.shardCost ?? 0);

    /// <summary>False at the very top, where the target is where the hero stands.</summary>
    public bool TryGetNextAscendTarget(int currentStar, int currentTier, out int targetStar, out int targetTier)
    {
        (targetStar, targetTier) = (Math.Clamp(currentStar, 0, LastStar), Math.Clamp(currentTier, 0, Tiers));
        if (targetTier < Tiers) targetTier++;
        else if (targetStar < LastStar) (targetStar, targetTier) = (targetStar + 1, 1);
        else return false;
        return true;
    }

    public static bool AffectsStat(string statID) => statID is HeroStatIds.Damage or HeroStatIds.Health or HeroStatIds.Defense;

    public float CalculateAscendedStat(float currentStat, int currentStar, int currentTier, string statID)
    {
        if (!AffectsStat(statID)) return currentStat;
        var star = Math.Clamp(currentStar, 0, LastStar);
        for (var s = 0; s <= star; s++)
        {
            var tiers = s < star ? Tiers : Math.Clamp(currentTier, 0, Tiers);
            for (var tier = 1; tier <= tiers; tier++) currentStat *= 1f + GetAscendMultiplier(s, tier);
        }
        return currentStat;
    }
}

public class HeroAscendStarData
{
    public int star, shardCost;
    public List<HeroAscendTierData?> tiers = [];

    public HeroAscendStarData() { }

    public HeroAscendStarData(int star, int shardCost, List<float> multipliers)
    {
        (this.star, this.shardCost) = (star, shardCost);
        for (var i = 0; i < multipliers.Count; i++) tiers.Add(new(i + 1, multipliers[i]));
    }

    public float GetTierMultiplier(int tier) => Math.Max(0f, tiers.Find(t => t?.tier == tier)?.statMultiplier ?? 0f);
}

public class HeroAscendTierData
{
    public int tier = 1;

    /// <summary>The part by which the stats grow.</summary>
    public float statMultiplier;

    public HeroAscendTierData() { }
    public HeroAscendTierData(int tier, float statMultiplier) => (this.tier, this.statMultiplier) = (tier, statMultiplier);
}
