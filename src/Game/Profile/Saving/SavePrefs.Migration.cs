/*
 * Moves values that still sit in the platform's store into the loaded save, under a fixed set of
 * key names. The helpers copy nothing themselves: they ask the store whether a key is there, then
 * call the matching getter, which imports the value when the save does not have it yet. Initialize
 * must have been given a save before, because without one the getters read but import nothing. Old
 * copies stay in the store until CommitLegacyCleanup, so a second pass before then counts the same
 * keys again and leaves the imported values alone.
 */
namespace Korvane.Game.Profile;

// Keys that older versions kept in the platform's store.
public static partial class SavePrefs
{
    public readonly record struct MigrationReport(int found, int imported);

    /// <summary>
    /// The list a key stands in decides how its text is parsed. Text such as "2.5" read from here
    /// would fail as an integer and be imported as 0.
    /// </summary>
    private static readonly string[] KnownInts =
    [
        "_tutorial", "autoMerge", "playerLevel", "_wave", "_level", "lastPlayedLevel", "fakeLevel", "chapterOmlyFor", "fakechapter",
        "_talentMenuUnlocked", "GetSelectableSkillMaxCount", "hapticState", "IsSpeedUpActive", "rateUs", "incremental_extra_arm_count",
        "incremental_extra_arm_power_level", "incremental_extra_arm_total_purchase", "pvpRewardCount", "missionIndex", "roomLevel",
        "roomItemLevel", "GetPunchCount", "GetMaxSkillCount", "PendingUnlockedSkillSlotIndex", "CommonChestOpenedCount",
        "EpicChestOpenedCount", "BossChestKillProgress", "BossChestRewardCount", "GetTalentIncrmeental", "RankRewardCount",
        "PendingGuaranteedSkillForNextFight", "EarlyQuestProgress", "GetLastSelectedTalentTree", "GetSlotTalentTypeSelected",
        "TalentSlotPurchaseCount", "SetLastPurchasedTalentCard", "startTryCount", "CollectibleChestOpenedCount", "HeroChestOpenedCount",
        "RingUpgradePurchaseCount", "FORGE_LEVEL", "EMBER_GIVEN", "ResolutionQualityStep", "next_day", "next_month", "next_year",
        "totalPurchasedTalentSloteforEvent", "LastFocusedTalentSlotId", "LastPurchasedTalentSlotId",
    ];

    private static readonly string[] KnownFloats =
        ["playerXP", "_hp", "soundVolume", "musicVolume", "lastInterstitialTime", "SpeedUpMultiplier", "GameFPSSettings.SliderValue"];

    private static readonly string[] KnownTexts =
    [
        "missionData", "ownedRoomItems", "allQuestData", "allQuestLastCompleted", "ownedCollectedPrizes", "ownedScrolls", "ownedItems_v2",
        "ownedItemadi", "LastClosedTime", "PendingUnlockedActiveUpgradeCardIndexes", "ForgeUpgradeEndTime",
    ];

    public static MigrationReport MigrateKnownLegacyKeys()
    {
        var count = 0;
        foreach (var key in KnownInts) count += ImportIntIfPresent(key);
        foreach (var key in KnownFloats) count += ImportFloatIfPresent(key);
        foreach (var key in KnownTexts) count += ImportStringIfPresent(key);
        // Ten keys for each index from 0 to 9, so 100 lookups. Suffixed names are separate keys:
        // "GetTalentIncrmeental" and "GetTalentIncrmeental0" are both tried.
        for (var i = 0; i < 10; i++)
        {
            count += ImportIntIfPresent($"incremental_level_{i}") + ImportIntIfPresent($"incremental_progress_{i}")
                + ImportIntIfPresent($"incremental_total_purchase_{i}") + ImportFloatIfPresent($"incremental_bonus_{i}")
                + ImportFloatIfPresent($"incremental_major_base_{i}") + ImportIntIfPresent($"GetTalentIncrmeental{i}")
                + ImportIntIfPresent($"SetTalentIDTypeChanged{i}") + ImportIntIfPresent($"GetSlotPurchased{i}")
                + ImportIntIfPresent($"GetSlotPurchaseLevel{i}") + ImportIntIfPresent($"PendingUnlockedSkillSlotIndex{i}");
        }
        // The upper bound is included in this loop and the next: 101 and 1001 keys.
        for (var i = 0; i <= 100; i++) count += ImportFloatIfPresent($"_chapter_highscore_{i}");
        for (var i = 0; i <= 1000; i++) count += ImportIntIfPresent($"PermanentRangeTalentConversion_{i}");
        return new MigrationReport(count, count);
    }

    /// <summary>The number of slots is only known to the talent tree.</summary>
    public static MigrationReport MigrateLegacyTalentSlotKeys(int slotCount)
    {
        var count = 0;
        // For the first ten slots three of these names are also tried by MigrateKnownLegacyKeys.
        // The two may run in either order, since a key already in the save is not imported again.
        for (var i = 0; i < slotCount; i++)
            count += ImportIntIfPresent($"SetTalentIDTypeChanged{i}") + ImportIntIfPresent($"SetTalentAndID{i}")
                + ImportIntIfPresent($"GetSlotPurchased{i}") + ImportIntIfPresent($"GetSlotPurchaseLevel{i}");
        return new MigrationReport(count, count);
    }

    private static int ImportIntIfPresent(string key)
    {
        if (!PlatformPrefs.Has(key)) return 0;
        // Called for the import inside it, not for its result; without this call the key would be
        // counted but never moved.
        GetInt(key);
        return 1;
    }

    private static int ImportFloatIfPresent(string key)
    {
        if (!PlatformPrefs.Has(key)) return 0;
        GetFloat(key);
        return 1;
    }

    private static int ImportStringIfPresent(string key)
    {
        if (!PlatformPrefs.Has(key)) return 0;
        GetString(key);
        return 1;
    }
}
