namespace Korvane.Game.Skills;

public readonly record struct PetDamageUpgradeGroup(int firstLevel, int lastLevel, float damageIncreasePercent);

/// <summary>A part of 1.</summary>
public readonly record struct RarityWeight(Rarity rarity, float weight);

public sealed record LevelRarityWeights(int level, List<RarityWeight> weights);

/// <summary>Prices, levels and chances of the skill cards, and the cards themselves.</summary>
public sealed class SkillSettings
{
    public CurrencyTypes drawSingleCurrency = CurrencyTypes.Gem, drawMultipleCurrency = CurrencyTypes.Gem;
    public int drawSingleCost = PetTable.DrawPrice, drawMultipleCost = PetTable.DrawManyPrice, drawMultipleCount = PetTable.ManyCards;
    public StatSettings statSettings = new();

    // Copies that a card needs for its next level
    public int baseUpgradeCardCount = 2, upgradeCardCountPerLevel = 3;

    // Drawn cards that raise the draw level
    public int baseCardCountForLevelUp = 10;
    public float increaseNeededCardPerLevel = 2f;

    public int skillCardMaxLevel = 50;
    public List<PetDamageUpgradeGroup> petDamageUpgradeGroups = [new(1, 10, 20f), new(11, 20, 10f), new(21, 30, 5f), new(31, 40, 2.5f), new(41, 50, 1f)];
    public float rateDecreasePercentPerLevel = 1f;
    public List<Skill> skills = [];
    public RaritySettings raritySettings = new();

    /// <summary>Of the draw level.</summary>
    public int maxLevel = 10;

    // What the weight table is made of
    public float rarityWeightIncreasePerLevel = 5f;
    public List<int> nextRarityUnlockLevels = [2, 5, 10];

    /// <summary>What the draws read. Filled by <see cref="GenerateRarityWeights"/>.</summary>
    public List<LevelRarityWeights> rarityWeightsPerLevel = [];

    public float GetRarityWeight(Rarity rarity, int level)
    {
        foreach (var entry in rarityWeightsPerLevel)
        {
            if (entry.level != level) continue;
            foreach (var weight in entry.weights)
                if (weight.rarity == rarity) return weight.weight;
            return 0f;
        }
        return 0f;
    }

    public int GetSkillCardMaxLevel() => Math.Max(1, skillCardMaxLevel);

    public float GetPetDamageIncreasePercentForLevel(int level)
    {
        foreach (var group in petDamageUpgradeGroups)
            if (group.firstLevel <= level && level <= group.lastLevel) return Math.Max(0f, group.damageIncreasePercent);
        return 0f;
    }

    /// <summary>How many rarities after the most common one gain weight on the way to this level.</summary>
    public int ComputeGrowingRarityCount(int level)
    {
        if (nextRarityUnlockLevels.Count == 0 || level < nextRarityUnlockLevels[0]) return 0;
        var next = nextRarityUnlockLevels.FindIndex(1, unlock => unlock >= level);
        return next < 0 ? nextRarityUnlockLevels.Count : next;
    }

    /// <summary>With each draw level the most common rarity that still has weight gives some to the rarer ones.</summary>
    public void GenerateRarityWeights()
    {
        rarityWeightsPerLevel.Clear();
        var rarities = raritySettings.rarities;
        if (rarities.Count == 0) return;
        var weights = new float[rarities.Count];
        weights[0] = 1f;
        for (var level = 1; level <= maxLevel; level++)
        {
            var growing = level > 1 ? Math.Min(ComputeGrowingRarityCount(level), rarities.Count - 1) : 0;
            for (var i = 0; i < growing; i++)
            {
                if (weights[i] <= 0f) continue;
                var moved = Math.Min(rarityWeightIncreasePerLevel / 100f, weights[i]);
                weights[i] -= moved;
                for (var rarer = i + 1; rarer <= growing; rarer++) weights[rarer] += moved / (growing - i);
                break;
            }
            rarityWeightsPerLevel.Add(new(level, [.. rarities.Select((rarity, i) => new RarityWeight(rarity, MathF.Round(weights[i] * 10000f) / 10000f))]));
        }
    }
}
