namespace Korvane.Game.Loot;

public partial class CollectiblesSO
{
    public class CollectibleData
    {
        /// <summary>Under which its progress is stored.</summary>
        public string collectibleId = "";
        public string collectibleName = "";
        public string icon = "";

        /// <summary>Shown until it is activated; without one the usual icon.</summary>
        public string iconDeactive = "";
        public string description = "";
        public CollectiblesRarity rarity;

        /// <summary>Only where there is no save.</summary>
        public int levelStar;

        /// <summary>Level 2 alone reads from it; the rarity decides the others.</summary>
        public List<int> piecesRequiredPerLevel = [10, 15, 25, 40, 60];
        public int pieceForLevelUp = 1;

        /// <summary>In collector gems, by the present star; the last entry goes on.</summary>
        public List<int> goldRequiredPerStarUp = [100, 250, 500, 1000];
        public PlayerStatType statType;

        /// <summary>The bonus at no star, at the first, and for each further one.</summary>
        public float activatedStatValue, value, increasePerLevel;
        public List<CollectibleSpecialEffect> specialEffects = [];

        public int GetMaxLevel() => MaxCollectibleLevel;

        /// <summary>Level 1 stands for the activation.</summary>
        public int GetRequiredPiecesForLevel(int level)
        {
            if (level <= 1) return GetActivationShardRequirementByRarity();
            if (level > 2) return GetShardRequirementBaseByRarity() * (Math.Min(level, MaxCollectibleLevel) - 2);
            return piecesRequiredPerLevel is { Count: > 0 } pieces ? Math.Max(1, pieces[Math.Min(1, pieces.Count - 1)]) : 2 * Math.Max(1, pieceForLevelUp);
        }

        public int GetRequiredPiecesForNextLevel(int currentLevelStar) =>
            currentLevelStar >= MaxCollectibleLevel ? 0 : GetRequiredPiecesForLevel(currentLevelStar + 1);

        public int GetActivationShardRequirementByRarity() =>
            rarity is > CollectiblesRarity.Common and <= CollectiblesRarity.Mythical ? (int)rarity * 10 : 5;

        public int GetShardRequirementBaseByRarity() => rarity switch
        {
            CollectiblesRarity.Uncommon => 15,
            CollectiblesRarity.Rare => 20,
            CollectiblesRarity.Epic => 30,
            CollectiblesRarity.Legendary => 50,
            CollectiblesRarity.Mythical => 75,
            _ => 10,
        };

        /// <summary>0 means that the next star cannot be bought.</summary>
        public int GetGoldRequiredForStarUp(int currentLevelStar) =>
            currentLevelStar is >= 0 and < MaxCollectibleLevel && goldRequiredPerStarUp is { Count: > 0 } prices
                ? Math.Max(0, prices[Math.Min(currentLevelStar, prices.Count - 1)])
                : 0;

        public bool RequiresPiecesForStarUp(int currentLevelStar) => currentLevelStar > 1;

        public float GetStatValue(int level, bool isActivated) => level < 1 && isActivated ? activatedStatValue : GetStatValue(level);
        public float GetStatValue(int level) => level < 1 ? 0f : value + increasePerLevel * (level - 1);

        public float GetActiveSpecialEffectValue(ItemSpecialEffect specialEffect, int levelStar)
        {
            var sum = 0f;
            if (specialEffect == ItemSpecialEffect.none || levelStar <= 0) return sum;
            foreach (var entry in specialEffects)
                if (entry.specialEffect == specialEffect && entry.IsUnlocked(levelStar)) sum += entry.GetValue(levelStar);
            return sum;
        }

        internal void Normalize()
        {
            levelStar = Math.Clamp(levelStar, 0, MaxCollectibleLevel);
            pieceForLevelUp = Math.Max(1, pieceForLevelUp);
            if (piecesRequiredPerLevel is not { Count: > 0 })
                piecesRequiredPerLevel = [.. Enumerable.Range(1, MaxCollectibleLevel).Select(k => k * pieceForLevelUp)];
            if (goldRequiredPerStarUp is not { Count: > 0 }) goldRequiredPerStarUp = [100, 250, 500, 1000];
            Pad(piecesRequiredPerLevel, MaxCollectibleLevel, least: 1);
            Pad(goldRequiredPerStarUp, MaxCollectibleLevel - 1, least: 0);
            specialEffects ??= [];
            foreach (var effect in specialEffects) effect.requiredStarLevel = Math.Clamp(effect.requiredStarLevel, 1, MaxCollectibleLevel);
        }
    }

    /// <summary>Opens at a star and works as the same trait of an item does.</summary>
    public class CollectibleSpecialEffect
    {
        public ItemSpecialEffect specialEffect;
        public int requiredStarLevel = 1;
        public float value;

        /// <summary>Without one the name of the effect and its value are shown.</summary>
        public string description = "";

        public bool IsUnlocked(int levelStar) => levelStar >= Math.Max(1, requiredStarLevel);
        public float GetValue(int level) => value;
    }
}
