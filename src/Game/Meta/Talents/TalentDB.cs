namespace Korvane.Game.Meta;

public enum TalentRarity { Common, Uncommon, Rare, Epic, Legendary }

/// <summary>What the nodes of the talent tree can carry.</summary>
public class TalentDB
{
    private const int HighestChance = 100, CertainlyRareDraw = 4, MostRedraws = 200;

    /// <summary>One for each type.</summary>
    public List<Talent> allTalents = [];
    public TalentTierDB? talentTierDB;

    public class Talent
    {
        public string name = "";

        /// <summary>What stands between two dollar signs is replaced by the value.</summary>
        public string description = "";
        public TalentType typeOfTalent;
        public TalentRarity rare;
        public bool isActivated;

        /// <summary>What one purchase adds to the permanent stat.</summary>
        public float effetValue;
        public string prefix = "", suffix = "";

        /// <summary>Empty for a skill, which has its own.</summary>
        public string icon = "";
    }

    public Talent? GetTalentOwn(TalentType type)
    {
        foreach (var talent in allTalents)
            if (talent.typeOfTalent == type) return talent;
        return null;
    }

    /// <summary>Empty when there is none.</summary>
    public string GetTalentIcon(TalentType type) => GetTalentOwn(type)?.icon ?? "";

    /// <summary>The type of a stored number. 8 has always been read as the chance of critical hits, and saves rely on it.</summary>
    public static TalentType GetTalentWID(int id) => id switch
    {
        (int)TalentType.CritDamage => TalentType.CritChance,
        > 0 and <= (int)TalentType.skill_16 => (TalentType)id,
        _ => TalentType.none,
    };

    /// <summary>Draws talents, the same one perhaps twice. Common ones raise the luck of the next draws, rare ones use it up; the fifth is rare.</summary>
    public List<Talent> GetRandomTalents(int amount)
    {
        List<Talent> drawn = [];
        if (allTalents.Count == 0)
        {
            Log.Warning("TalentDB: allTalents is empty. Returning no talents.");
            return drawn;
        }
        var chance = 0;
        var rarity = GetRandomRarity(chance);
        for (var i = 0; i < amount; i++)
        {
            if (i == CertainlyRareDraw) rarity = TalentRarity.Rare;
            // Bounded, in case the tables know only rarities that no talent has.
            for (var redraws = 0; IsRarityNotHave(rarity) && redraws < MostRedraws; redraws++)
            {
                rarity = GetRandomRarity(chance);
                chance = Moved(chance, rarity);
            }
            if (GetRandomTalentType(rarity) is not { } talent) continue;
            chance = Moved(chance, rarity);
            drawn.Add(talent);
            rarity = GetRandomRarity(chance);
        }
        return drawn;
    }

    private static int Moved(int chance, TalentRarity drawn) => Math.Clamp(chance + drawn switch
    {
        TalentRarity.Common => Rand.Range(0, 2),
        TalentRarity.Uncommon => Rand.Range(2, 8),
        TalentRarity.Rare => -Rand.Range(5, 11),
        TalentRarity.Epic => -Rand.Range(10, 20),
        _ => -Rand.Range(30, 50),
    }, 0, HighestChance);

    public Talent? GetRandomTalentType(TalentRarity rarity)
    {
        var available = GetAvailableTalents(rarity);
        if (available.Count > 0) return available[Rand.Range(0, available.Count)];
        Log.Warning($"TalentDB: no talent found for rarity {rarity}.");
        return null;
    }

    /// <summary>Those that the player has bought before, or all when he has none of the rarity.</summary>
    public List<Talent> GetAvailableTalents(TalentRarity rarity)
    {
        var all = allTalents.FindAll(t => t.rare == rarity);
        var bought = all.FindAll(static t => SaveLoadManager.CanActivateOnSceneTalentType(t.typeOfTalent) > 0);
        return bought.Count > 0 ? bought : all;
    }

    public bool IsRarityNotHave(TalentRarity rarity) => !allTalents.Exists(t => t.rare == rarity);

    public TalentRarity GetRandomRarity(int totalChance) =>
        talentTierDB is { TierValuePersForWeapon.Count: > 0 } tiers ? tiers.GetTalent(totalChance / 10) : TalentRarity.Common;
}

/// <summary>How often each rarity comes, by luck.</summary>
public class TalentTierDB
{
    /// <summary>From no luck to the most; later levels use the last row.</summary>
    public List<TierValuePerLevel> TierValuePersForWeapon = [];

    public record struct TierToCount(int percentage, TalentRarity tier);

    public record TierValuePerLevel(int level, TierToCount[] tierCC)
    {
        /// <summary>What the percents leave of the hundred goes to the last entry.</summary>
        public TalentRarity GetTierThisRatio(int value)
        {
            var sum = 0;
            foreach (var entry in tierCC)
                if ((sum += entry.percentage) > value) return entry.tier;
            return tierCC.Length > 0 ? tierCC[^1].tier : TalentRarity.Common;
        }
    }

    public TalentRarity GetTalent(int value)
    {
        var roll = Rand.Range(0, 100);
        return TierValuePersForWeapon[Math.Clamp(value, 0, TierValuePersForWeapon.Count - 1)].GetTierThisRatio(roll);
    }
}
