/*
 * Holds the fixed chest prices and builds the level lists of four kinds of chest. Each list method
 * walks a table of chances, one row a level, and turns every row into a definition. The number of
 * levels already in the list serves as the zero-based index of the one being made, and Keys turns
 * it into the keys needed. The lists are built anew on each call, so a caller that changes its
 * list does not change the next one.
 */
using static Korvane.Game.Loot.ChestLevelSettings;

namespace Korvane.Game.Data;

/// <summary>What a chest costs without a key, and the levels of the chests, from the first on. Each lasts five chests longer than the one before it.</summary>
public static class ChestTable
{
    /// <summary>In shop gems.</summary>
    public const int CommonPrice = 100, EpicPrice = 300, CollectiblePrice = 200, HeroPrice = 300;

    /// <summary>Common, uncommon</summary>
    public static List<CommonChestLevelDefinition?> CommonLevels()
    {
        // Twenty levels. The two chances add up to 99 in the first row and to 95 in the last, and
        // the chance of a collectible key comes from one constant for all levels, not from the
        // rows.
        ReadOnlySpan<(float, float)> rows =
        [
            (99f, 0f), (96f, 3f), (93f, 6f), (89f, 9f), (86f, 12f), (83f, 15f), (79f, 18f), (76f, 21f), (73f, 24f), (69f, 27f),
            (66f, 30f), (62f, 34f), (58f, 38f), (53f, 42f), (49f, 46f), (45f, 50f), (41f, 54f), (37f, 58f), (33f, 62f), (30f, 65f),
        ];
        var levels = new List<CommonChestLevelDefinition?>();
        // The row order is the level order. Moving a row gives its chances to another level, while
        // the keys stay with the position.
        foreach (var (common, uncommon) in rows)
            levels.Add(new()
            {
                requiredKeysToLevelUp = Keys(levels.Count), commonChance = common, uncommonChance = uncommon,
                collectibleKeyChance = CommonChestCollectibleKeyChance,
            });
        return levels;
    }

    /// <summary>Uncommon, rare, epic, legendary</summary>
    public static List<EpicChestLevelDefinition?> EpicLevels()
    {
        // Twenty levels whose four chances add up to 97 at first and to 93 at the end. Uncommon
        // falls from 52 to 1 while legendary climbs from 0 to 20.
        ReadOnlySpan<(float, float, float, float)> rows =
        [
            (52f, 35f, 10f, 0f), (50f, 35f, 11f, 1f), (48f, 34f, 13f, 2f), (45f, 34f, 14f, 3f), (43f, 33f, 16f, 4f),
            (41f, 33f, 17f, 5f), (38f, 32f, 19f, 6f), (36f, 32f, 20f, 7f), (34f, 31f, 22f, 8f), (31f, 31f, 23f, 9f),
            (29f, 30f, 25f, 10f), (26f, 30f, 27f, 11f), (23f, 29f, 30f, 12f), (19f, 28f, 33f, 13f), (16f, 27f, 36f, 14f),
            (13f, 26f, 39f, 15f), (10f, 25f, 42f, 16f), (7f, 24f, 45f, 17f), (4f, 23f, 48f, 18f), (1f, 22f, 50f, 20f),
        ];
        var levels = new List<EpicChestLevelDefinition?>();
        // The tuple names are bound by position, so a column swapped in the rows still compiles
        // and gives the wrong rarity its chance.
        foreach (var (uncommon, rare, epic, legendary) in rows)
            levels.Add(new()
            {
                requiredKeysToLevelUp = Keys(levels.Count), uncommonChance = uncommon, rareChance = rare, epicChance = epic, legendaryChance = legendary,
                collectibleKeyChance = EpicChestCollectibleKeyChance,
            });
        return levels;
    }

    /// <summary>Common to mythical</summary>
    public static List<CollectibleChestLevelDefinition?> CollectibleLevels()
    {
        // Ten levels, half as many as the other chests have. The six chances of a row add up to
        // 80, give or take 0.01 for rounding: 47.01 + 20.62 + 8.25 + 3.3 + 0.82 + 0 = 80.
        ReadOnlySpan<(float, float, float, float, float, float)> rows =
        [
            (47.01f, 20.62f, 8.25f, 3.3f, 0.82f, 0f), (44.16f, 21.66f, 9.16f, 4.16f, 0.85f, 0.01f),
            (41.66f, 22.5f, 10f, 5f, 0.83f, 0.01f), (38.74f, 23.58f, 10.95f, 5.89f, 0.85f, 0f),
            (36.21f, 24.42f, 11.79f, 6.74f, 0.84f, 0f), (33.19f, 25.53f, 12.77f, 6.81f, 1.7f, 0f),
            (30.64f, 26.38f, 13.62f, 7.66f, 1.7f, 0f), (27.53f, 27.53f, 14.63f, 8.61f, 1.71f, 0f),
            (24.95f, 28.38f, 15.48f, 8.6f, 2.59f, 0f), (21.74f, 29.57f, 16.52f, 9.57f, 2.6f, 0f),
        ];
        var levels = new List<CollectibleChestLevelDefinition?>();
        // The collectible chance is what the currency chance leaves of TotalChance. A change of
        // that constant moves both of them, but not the rarity chances, which are written out in
        // the rows.
        foreach (var (common, uncommon, rare, epic, legendary, mythical) in rows)
            levels.Add(new()
            {
                requiredKeysToLevelUp = Keys(levels.Count), collectibleChance = TotalChance - CollectibleLevelCurrencyChance,
                currencyChance = CollectibleLevelCurrencyChance,
                commonChance = common, uncommonChance = uncommon, rareChance = rare, epicChance = epic, legendaryChance = legendary, mysticalChance = mythical,
            });
        return levels;
    }

    /// <summary>Shards by rarity, whole heroes by rarity, tokens</summary>
    public static List<HeroChestLevelDefinition?> HeroLevels()
    {
        // The seven chances of each row add up to 100, tokens included: the last one is 12 + 22 +
        // 16 + 8.5 + 5 + 2.5 + 34. Raising one chance means taking as much from another in the
        // same row.
        ReadOnlySpan<(float, float, float, float, float, float, float)> rows =
        [
            (22.42f, 14.88f, 8.97f, 7.2f, 2.68f, 0.84f, 43.01f), (21.87f, 15.25f, 9.34f, 7.27f, 2.8f, 0.93f, 42.54f),
            (21.32f, 15.63f, 9.71f, 7.34f, 2.93f, 1.02f, 42.05f), (20.77f, 16f, 10.08f, 7.41f, 3.05f, 1.1f, 41.59f),
            (20.22f, 16.38f, 10.45f, 7.47f, 3.17f, 1.19f, 41.12f), (19.67f, 16.75f, 10.82f, 7.54f, 3.29f, 1.28f, 40.65f),
            (19.12f, 17.13f, 11.19f, 7.61f, 3.42f, 1.37f, 40.16f), (18.57f, 17.5f, 11.56f, 7.68f, 3.54f, 1.46f, 39.69f),
            (18.02f, 17.88f, 11.93f, 7.75f, 3.66f, 1.54f, 39.22f), (17.47f, 18.25f, 12.3f, 7.82f, 3.78f, 1.63f, 38.75f),
            (16.92f, 18.63f, 12.67f, 7.88f, 3.91f, 1.72f, 38.27f), (16.37f, 19f, 13.04f, 7.95f, 4.03f, 1.81f, 37.8f),
            (15.82f, 19.38f, 13.41f, 8.02f, 4.15f, 1.9f, 37.32f), (15.27f, 19.75f, 13.78f, 8.09f, 4.27f, 1.98f, 36.86f),
            (14.72f, 20.13f, 14.15f, 8.16f, 4.4f, 2.07f, 36.37f), (14.17f, 20.5f, 14.52f, 8.23f, 4.52f, 2.16f, 35.9f),
            (13.62f, 20.88f, 14.89f, 8.29f, 4.64f, 2.25f, 35.43f), (13.07f, 21.25f, 15.26f, 8.36f, 4.76f, 2.33f, 34.97f),
            (12.52f, 21.63f, 15.63f, 8.43f, 4.89f, 2.42f, 34.48f), (12f, 22f, 16f, 8.5f, 5f, 2.5f, 34f),
        ];
        var levels = new List<HeroChestLevelDefinition?>();
        // The token range grows with the index: 50 to 100 on the first level, 55 to 110 on the
        // second and 145 to 290 on the twentieth. It reads levels.Count before Add puts the new
        // level in, so the first index is 0.
        foreach (var (srShard, ssrShard, urShard, sr, ssr, ur, tokens) in rows)
            levels.Add(new()
            {
                requiredKeysToLevelUp = Keys(levels.Count), srShardChance = srShard, ssrShardChance = ssrShard, urShardChance = urShard,
                srFullHeroChance = sr, ssrFullHeroChance = ssr, urFullHeroChance = ur, heroCurrencyChance = tokens,
                minHeroCurrencyAmount = 50 + 5 * levels.Count, maxHeroCurrencyAmount = 100 + 10 * levels.Count,
            });
        return levels;
    }

    /// <summary>
    /// Takes the zero-based index, not the level number a player would count from 1.
    /// </summary>
    private static int Keys(int index) => GetRequiredKeysForLevelIndex(index);
}
