/*
 * Holds the reward tables of the chest kinds, a ladder of levels per kind plus a base record for
 * collectible chests, and rescales them for the designer. NormalizeAll walks the ladders, writes
 * the key requirement that belongs to a position, then hands the level to the Normalize method of
 * its kind. Those methods fix the chances that are set by constants and pass the rest to
 * NormalizeToTotal as getter and setter pairs, so the records are changed in place. No reward is
 * drawn here, and an edit is not rescaled until one of these methods is called.
 */
namespace Korvane.Game.Loot;

/// <summary>One level of a chest kind.</summary>
public interface IChestLevel
{
    /// <summary>Chests that are opened at this level before the next one begins.</summary>
    int RequiredKeys { get; }
}

/// <summary>
/// What each level of a chest kind pays. Chances are percent points. They need not add up to 100: the draws fit each one
/// into what the ones before it leave.
/// </summary>
public class ChestLevelSettings : Component
{
    /// <summary>
    /// The two key chances and the currency chance are written over what a level holds when
    /// NormalizeAll runs, so a value typed there by hand does not survive.
    /// </summary>
    public const float TotalChance = 100f, CommonChestCollectibleKeyChance = 3f, EpicChestCollectibleKeyChance = 5f, CollectibleLevelCurrencyChance = 20f;
    public const int FirstLevelRequiredKeys = 10, RequiredKeysStep = 5;

    /// <summary>
    /// The ladders are ordered by level, and an entry may be null: NormalizeAll leaves such a gap
    /// as it is, yet it still takes up a position.
    /// </summary>
    public List<CommonChestLevelDefinition?> commonChestLevels = ChestTable.CommonLevels();
    public List<EpicChestLevelDefinition?> epicChestLevels = ChestTable.EpicLevels();
    public CollectibleChestDefinition? collectibleChestDefinition = new();
    public List<CollectibleChestLevelDefinition?> collectibleChestLevels = ChestTable.CollectibleLevels();
    public List<HeroChestLevelDefinition?> heroChestLevels = ChestTable.HeroLevels();

    /// <summary>
    /// These views show the same lists, not copies, so a change to a ladder is seen through them at
    /// once.
    /// </summary>
    public IReadOnlyList<CommonChestLevelDefinition?> CommonChestLevels => commonChestLevels;
    public IReadOnlyList<EpicChestLevelDefinition?> EpicChestLevels => epicChestLevels;
    public CollectibleChestDefinition? CollectibleChestBaseDefinition => collectibleChestDefinition;
    public IReadOnlyList<CollectibleChestLevelDefinition?> CollectibleChestLevels => collectibleChestLevels;
    public IReadOnlyList<HeroChestLevelDefinition?> HeroChestLevels => heroChestLevels;

    public class CommonChestLevelDefinition : IChestLevel
    {
        public int requiredKeysToLevelUp = FirstLevelRequiredKeys;
        public float commonChance = 100f, uncommonChance, collectibleKeyChance;
        public int RequiredKeys => requiredKeysToLevelUp;
    }

    public class EpicChestLevelDefinition : IChestLevel
    {
        public int requiredKeysToLevelUp = FirstLevelRequiredKeys;
        /// <summary>
        /// Together 100, with no room for a key. NormalizeEpic sets the key to 5 and shrinks the
        /// first two to 85.5 and 9.5.
        /// </summary>
        public float uncommonChance = 90f, rareChance = 10f, epicChance, legendaryChance, collectibleKeyChance;
        public int RequiredKeys => requiredKeysToLevelUp;
    }

    /// <summary>The chances of the rarities are shares of the whole chest, not of the pieces alone.</summary>
    public class CollectibleChestDefinition
    {
        public float collectibleChance = 90f, currencyChance = 10f;
        public int minPieces = 1, maxPieces = 3;
        /// <summary>
        /// These add up to 90, the collectibleChance above, as the shares are of the whole chest.
        /// </summary>
        public float commonChance = 52.89f, uncommonChance = 23.2f, rareChance = 9.28f, epicChance = 3.71f, legendaryChance = 0.92f, mysticalChance;
        public List<CurrencyRewardDefinition?>? currencyRewards = [new()];
    }

    /// <summary>
    /// Inherits the base record, so NormalizeCollectible accepts the base and a level alike.
    /// </summary>
    public class CollectibleChestLevelDefinition : CollectibleChestDefinition, IChestLevel
    {
        public int requiredKeysToLevelUp = FirstLevelRequiredKeys;
        public int RequiredKeys => requiredKeysToLevelUp;
    }

    /// <summary>The chance is a weight among the entries of one chest.</summary>
    public class CurrencyRewardDefinition
    {
        public CurrencyTypes currencyType = CurrencyTypes.CollectibleCurrency;
        public float chance = 100f;
        public int minAmount = 25, maxAmount = 100;
    }

    public class HeroChestLevelDefinition : IChestLevel
    {
        public int requiredKeysToLevelUp = FirstLevelRequiredKeys;
        /// <summary>
        /// These six come to 92; heroCurrencyChance brings the sum to 100.
        /// </summary>
        public float srShardChance = 45f, ssrShardChance = 25f, urShardChance = 10f, srFullHeroChance = 8f, ssrFullHeroChance = 3f, urFullHeroChance = 1f;
        public float heroCurrencyChance = 8f;
        public CurrencyTypes heroCurrencyType = CurrencyTypes.HeroExpToken;
        public int minHeroCurrencyAmount = 10, maxHeroCurrencyAmount = 30;
        public int RequiredKeys => requiredKeysToLevelUp;
    }

    /// <summary>
    /// Index 0 asks for 10 keys, index 3 for 10 + 5 * 3 = 25. A negative index counts as 0.
    /// </summary>
    public static int GetRequiredKeysForLevelIndex(int levelIndex) => FirstLevelRequiredKeys + RequiredKeysStep * Math.Max(0, levelIndex);

    // For the designer who edits a ladder: whatever was typed adds up again. The game itself plays the tables as they stand.

    /// <summary>One chance of one record, so that a single routine can rescale any group of them.</summary>
    public readonly record struct ChanceAccessor(Func<float> Get, Action<float> Set);

    public void NormalizeAll()
    {
        Each(commonChestLevels, static (level, keys) =>
        {
            level.requiredKeysToLevelUp = keys;
            NormalizeCommon(level);
        });
        Each(epicChestLevels, static (level, keys) =>
        {
            level.requiredKeysToLevelUp = keys;
            NormalizeEpic(level);
        });
        // The base keeps the currency chance it was given, while the levels below get the
        // constant.
        NormalizeCollectible(collectibleChestDefinition);
        Each(collectibleChestLevels, static (level, keys) =>
        {
            level.requiredKeysToLevelUp = keys;
            // Must come before NormalizeCollectible, which derives the chance of pieces from it:
            // 20 here leaves 80 for pieces.
            level.currencyChance = CollectibleLevelCurrencyChance;
            NormalizeCollectible(level);
        });
        Each(heroChestLevels, static (level, keys) =>
        {
            level.requiredKeysToLevelUp = keys;
            NormalizeHero(level);
        });

        static void Each<T>(List<T?> ladder, Action<T, int> normalize) where T : class
        {
            // The position counts gaps too: with a null at index 1, the level at index 2 still
            // asks for 20 keys.
            for (var i = 0; i < ladder.Count; i++)
                if (ladder[i] is { } level) normalize(level, GetRequiredKeysForLevelIndex(i));
        }
    }

    public static void NormalizeCommon(CommonChestLevelDefinition? level)
    {
        if (level is null) return;
        level.collectibleKeyChance = CommonChestCollectibleKeyChance;
        // The 3 points of the key are taken out first, so 100 common and 0 uncommon become 97 and
        // 0.
        NormalizeToTotal(TotalChance - CommonChestCollectibleKeyChance,
            new(() => level.commonChance, v => level.commonChance = v), new(() => level.uncommonChance, v => level.uncommonChance = v));
    }

    public static void NormalizeEpic(EpicChestLevelDefinition? level)
    {
        if (level is null) return;
        level.collectibleKeyChance = EpicChestCollectibleKeyChance;
        NormalizeToTotal(TotalChance - EpicChestCollectibleKeyChance,
            new(() => level.uncommonChance, v => level.uncommonChance = v), new(() => level.rareChance, v => level.rareChance = v),
            new(() => level.epicChance, v => level.epicChance = v), new(() => level.legendaryChance, v => level.legendaryChance = v));
    }

    public static void NormalizeCollectible(CollectibleChestDefinition? level)
    {
        if (level is null) return;
        // Currency leads: it is rounded first, the pieces get the rest of 100, and the rarities
        // are then scaled to the chance of pieces. A typed collectibleChance is thus replaced;
        // currency 10 gives 90.
        level.currencyChance = RoundChance(level.currencyChance);
        level.collectibleChance = RoundChance(TotalChance - level.currencyChance);
        NormalizeToTotal(level.collectibleChance,
            new(() => level.commonChance, v => level.commonChance = v), new(() => level.uncommonChance, v => level.uncommonChance = v),
            new(() => level.rareChance, v => level.rareChance = v), new(() => level.epicChance, v => level.epicChance = v),
            new(() => level.legendaryChance, v => level.legendaryChance = v), new(() => level.mysticalChance, v => level.mysticalChance = v));
    }

    public static void NormalizeHero(HeroChestLevelDefinition? level)
    {
        if (level is null) return;
        // The lower bound is settled first because the upper one is raised to it: 30 to 10 becomes
        // 30 to 30, and -5 to -2 becomes 0 to 0.
        level.minHeroCurrencyAmount = Math.Max(0, level.minHeroCurrencyAmount);
        level.maxHeroCurrencyAmount = Math.Max(level.maxHeroCurrencyAmount, level.minHeroCurrencyAmount);
        NormalizeToTotal(TotalChance,
            new(() => level.srShardChance, v => level.srShardChance = v), new(() => level.ssrShardChance, v => level.ssrShardChance = v),
            new(() => level.urShardChance, v => level.urShardChance = v), new(() => level.srFullHeroChance, v => level.srFullHeroChance = v),
            new(() => level.ssrFullHeroChance, v => level.ssrFullHeroChance = v), new(() => level.urFullHeroChance, v => level.urFullHeroChance = v),
            new(() => level.heroCurrencyChance, v => level.heroCurrencyChance = v));
    }

    /// <summary>All but the last land on quarter points; the last one takes what rounding leaves.</summary>
    public static void NormalizeToTotal(float total, params ReadOnlySpan<ChanceAccessor> accessors)
    {
        if (accessors.IsEmpty) return;
        var values = new float[accessors.Length];
        // Read in full before the first write, so that the shares are taken from the old values.
        // Negative chances count as 0.
        for (var i = 0; i < values.Length; i++) values[i] = Math.Max(0f, accessors[i].Get());
        var sum = values.Sum();
        // With nothing to scale, the first chance takes the whole total; sum is set as well, so
        // the division below gives it a share of 1.
        if (sum <= 0f) values[0] = sum = total;
        var remaining = total;
        for (var i = 0; i < values.Length; i++)
        {
            // Three equal chances fitted to 100 come to 33.33 each: the first two round to 33.25
            // and the last takes the 33.5 that remain.
            var value = i == values.Length - 1 ? remaining : RoundChance(values[i] / sum * total);
            // RoundChance also stops the remainder at 0, so the last chance cannot turn negative.
            remaining = RoundChance(remaining - value);
            accessors[i].Set(Math.Clamp(value, 0f, total));
        }
    }

    /// <summary>To quarter points; a tie goes to the even one.</summary>
    public static float RoundChance(float value) => MathF.Round(Math.Clamp(value, 0f, TotalChance) * 4f) / 4f;
}
