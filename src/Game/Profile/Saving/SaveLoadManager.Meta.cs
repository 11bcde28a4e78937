/*
 * Reads and writes progress as named values in SavePrefs: permanent upgrades, talents, quests,
 * raids, timers and prices. A getter and its setter must build the same key, and those texts are
 * what saves hold, so a changed or corrected spelling loses the stored value. Keys that end in an
 * enum member depend on its name, so renaming a member loses its value too. The Increase methods
 * read through the getter and write back through the setter. Where 0 is a real value, -1 stands
 * for nothing stored.
 */
using System.Globalization;

namespace Korvane.Game.Profile;

// Permanent upgrades, talents, quests, and the timers of the side features.
public static partial class SaveLoadManager
{
    /// <summary>
    /// Filled on the first request for each type. Even a read may add an entry, so calls must not
    /// overlap on several threads.
    /// </summary>
    private static readonly Dictionary<TalentType, string> PurchasedTalentKeys = [];

    /// <summary>Kept, since every critical hit asks for one.</summary>
    private static string PurchasedTalentKey(TalentType type) =>
        PurchasedTalentKeys.TryGetValue(type, out var key) ? key : PurchasedTalentKeys[type] = "GetPurchasedTalentType" + type;

    /// <summary>
    /// The level, progress, purchase count, bonus and major base of an upgrade are separate values
    /// under one id; changing one leaves the others as they are.
    /// </summary>
    public static int GetIncrementalLevel(int id) => SavePrefs.GetInt(Key("incremental_level_", id));
    public static void SetIncrementalLevel(int id, int value) => SetCount(Key("incremental_level_", id), value);
    /// <summary>
    /// Reads the level and stores one more, so 4 becomes 5.
    /// </summary>
    public static void IncreaseIncrementalLevel(int id) => SetIncrementalLevel(id, GetIncrementalLevel(id) + 1);
    public static int GetIncrementalProgress(int id) => SavePrefs.GetInt(Key("incremental_progress_", id));
    public static void SetIncrementalProgress(int id, int value) => SetCount(Key("incremental_progress_", id), value);
    public static int GetIncrementalTotalPurchaseCount(int id) => SavePrefs.GetInt(Key("incremental_total_purchase_", id));
    public static void SetIncrementalTotalPurchaseCount(int id, int value) => SetCount(Key("incremental_total_purchase_", id), value);
    public static void IncreaseIncrementalTotalPurchaseCount(int id) => SetIncrementalTotalPurchaseCount(id, GetIncrementalTotalPurchaseCount(id) + 1);
    public static float GetIncrementalBonusValue(int id) => SavePrefs.GetFloat(Key("incremental_bonus_", id));
    /// <summary>
    /// A bonus below zero is stored as 0: -2.5 becomes 0.
    /// </summary>
    public static void SetIncrementalBonusValue(int id, float value) => SavePrefs.SetFloat(Key("incremental_bonus_", id), Math.Max(0f, value));

    /// <summary>Negative while none is stored.</summary>
    public static float GetIncrementalMajorBaseValue(int id) => SavePrefs.GetFloat(Key("incremental_major_base_", id), -1f);
    /// <summary>
    /// Not raised to zero like the bonus, since a negative number is the mark for none.
    /// </summary>
    public static void SetIncrementalMajorBaseValue(int id, float value) => SavePrefs.SetFloat(Key("incremental_major_base_", id), value);
    /// <summary>
    /// The extra arms are one upgrade for the whole save, so their keys carry no id.
    /// </summary>
    public static int GetExtraArmCount() => SavePrefs.GetInt("incremental_extra_arm_count");
    public static void SetExtraArmCount(int value) => SetCount("incremental_extra_arm_count", value);
    public static int GetExtraArmPowerLevel() => SavePrefs.GetInt("incremental_extra_arm_power_level");
    public static void SetExtraArmPowerLevel(int value) => SetCount("incremental_extra_arm_power_level", value);
    public static int GetExtraArmTotalPurchaseCount() => SavePrefs.GetInt("incremental_extra_arm_total_purchase");
    public static void SetExtraArmTotalPurchaseCount(int value) => SetCount("incremental_extra_arm_total_purchase", value);
    public static void IncreaseExtraArmTotalPurchaseCount() => SetExtraArmTotalPurchaseCount(GetExtraArmTotalPurchaseCount() + 1);

    /// <summary>
    /// Overwrites the values with their starting ones and does not delete the keys.
    /// </summary>
    public static void ResetAllIncrementals()
    {
        // Covers the ids 0 to 9. An upgrade with id 10 would keep its values through a reset
        // unless this bound grows with it.
        for (var id = 0; id < 10; id++)
        {
            SetIncrementalLevel(id, 0);
            SetIncrementalProgress(id, 0);
            SetIncrementalTotalPurchaseCount(id, 0);
            SetIncrementalBonusValue(id, 0f);
            // Back to "none stored"; a 0 would be taken for a real base value.
            SetIncrementalMajorBaseValue(id, -1f);
        }
        SetExtraArmCount(0);
        SetExtraArmPowerLevel(0);
        SetExtraArmTotalPurchaseCount(0);
        SetPunchCount(0);
    }

    // Talent tree
    public static int GetTalentIncrmeental(int id) => SavePrefs.GetInt(Key("GetTalentIncrmeental", id));
    public static void SetTalentIncrmeental(int id, int level) => SavePrefs.SetInt(Key("GetTalentIncrmeental", id), level);
    /// <summary>
    /// A number of its own under the bare name, not a sum over the ids. Setting the level of one
    /// talent does not move it, so whoever raises a level has to write the total too.
    /// </summary>
    public static int GetTotalTalentUpgrade() => SavePrefs.GetInt("GetTalentIncrmeental");
    public static void SetTotalTalentUpgrade(int level) => SavePrefs.SetInt("GetTalentIncrmeental", level);
    /// <summary>
    /// Tells a count that was never stored from one that is stored as 0.
    /// </summary>
    public static bool HasRankRewardCount() => SavePrefs.HasKey("RankRewardCount");
    public static int GetRankRewardCount() => SavePrefs.GetInt("RankRewardCount");
    public static void SetRankRewardCount(int count) => SetCount("RankRewardCount", count);
    /// <summary>
    /// A negative amount adds nothing: 5 with -3 stays 5, and 5 with 2 becomes 7.
    /// </summary>
    public static void IncreaseRankRewardCount(int amount) => SetRankRewardCount(GetRankRewardCount() + Math.Max(0, amount));
    public static bool GetSlotPurchased(int id) => IsOne(Key("GetSlotPurchased", id));
    public static void SetSlotPurchased(int id) => SavePrefs.SetInt(Key("GetSlotPurchased", id), 1);
    /// <summary>
    /// Writes 0 and leaves the key in place, which is enough because the getter asks for the value
    /// 1 and not for the key.
    /// </summary>
    public static void ReSetSlotPurchased(int id) => SavePrefs.SetInt(Key("GetSlotPurchased", id), 0);
    public static int GetSlotPurchaseLevel(int id) => SavePrefs.GetInt(Key("GetSlotPurchaseLevel", id));
    public static void SetSlotPurchaseLevel(int id, int level) => SetCount(Key("GetSlotPurchaseLevel", id), level);
    public static void IncreaseSlotPurchaseLevel(int id) => SetSlotPurchaseLevel(id, GetSlotPurchaseLevel(id) + 1);
    public static void ReSetSlotPurchaseLevel(int id) => SetSlotPurchaseLevel(id, 0);
    /// <summary>
    /// The number of purchases of this type, not a type.
    /// </summary>
    public static int GetPurchasedTalentType(TalentType type) => SavePrefs.GetInt(PurchasedTalentKey(type));
    /// <summary>
    /// Adds one purchase at each call, so 2 becomes 3. It is not a flag: calling it twice for one
    /// purchase counts two.
    /// </summary>
    public static void SetPurchasedTalentType(TalentType type) => SavePrefs.SetInt(PurchasedTalentKey(type), GetPurchasedTalentType(type) + 1);
    public static void ReSetPurchasedTalentType(TalentType type) => SavePrefs.SetInt(PurchasedTalentKey(type), 0);
    /// <summary>
    /// Returns a count in spite of its name; the caller decides what number is enough.
    /// </summary>
    public static int CanActivateOnSceneTalentType(TalentType type) => SavePrefs.GetInt("CanActivateOnSceneTalentTypes" + type);
    /// <summary>
    /// Raises the count by one at each call, as SetPurchasedTalentType does.
    /// </summary>
    public static void SetCanActivateOnSceneTalentType(TalentType type) =>
        SavePrefs.SetInt("CanActivateOnSceneTalentTypes" + type, CanActivateOnSceneTalentType(type) + 1);
    public static void ReSetCanActivateOnSceneTalentType(TalentType type) => SavePrefs.SetInt("CanActivateOnSceneTalentTypes" + type, 0);
    public static int GetLastSelectedTalentTree() => SavePrefs.GetInt("GetLastSelectedTalentTree");
    public static void SetLastSelectedTalentTree(int lvl) => SavePrefs.SetInt("GetLastSelectedTalentTree", lvl);
    public static bool GetSlotTalentTypeSelected() => IsOne("GetSlotTalentTypeSelected");
    public static void SetSlotTalentTypeSelected() => SavePrefs.SetInt("GetSlotTalentTypeSelected", 1);
    public static void ReSetSlotTalentTypeSelected() => SavePrefs.SetInt("GetSlotTalentTypeSelected", 0);
    /// <summary>
    /// The key begins with "Set" for the getter too. The two methods must go on sharing that text.
    /// </summary>
    public static int GetTalentAndID(int id) => SavePrefs.GetInt(Key("SetTalentAndID", id));
    public static void SetTalentAndID(int id, int type) => SavePrefs.SetInt(Key("SetTalentAndID", id), type);
    public static bool GetTalentIDTypeChanged(int id) => IsOne(Key("SetTalentIDTypeChanged", id));
    public static void SetTalentIDTypeChanged(int id) => SavePrefs.SetInt(Key("SetTalentIDTypeChanged", id), 1);
    public static int GetTalentSlotPurchaseCount() => SavePrefs.GetInt("TalentSlotPurchaseCount");
    public static void SetTalentSlotPurchaseCount(int amount) => SetCount("TalentSlotPurchaseCount", amount);
    public static int GetLastPurchasedTalentCard() => SavePrefs.GetInt("SetLastPurchasedTalentCard");
    public static void SetLastPurchasedTalentCard(int i) => SavePrefs.SetInt("SetLastPurchasedTalentCard", i);
    public static bool GetSkillIsUnlocked(SkillType type) => IsOne("GetSkillIsUnlocked" + type);
    public static void SetSkillIsUnlocked(SkillType type) => SavePrefs.SetInt("GetSkillIsUnlocked" + type, 1);
    /// <summary>
    /// The skill is stored as its number, so reordering SkillType would turn a waiting skill into
    /// another one. A second call replaces the first.
    /// </summary>
    public static void SetPendingGuaranteedSkillForNextFight(SkillType skillType) =>
        SavePrefs.SetInt("PendingGuaranteedSkillForNextFight", (int)skillType);

    /// <summary>
    /// Looks without removing, so the skill stays pending. The out value means something only when
    /// the result is true, since the number is cast to a skill even without a key.
    /// </summary>
    public static bool HasPendingGuaranteedSkillForNextFight(out SkillType skillType)
    {
        skillType = (SkillType)SavePrefs.GetInt("PendingGuaranteedSkillForNextFight");
        return SavePrefs.HasKey("PendingGuaranteedSkillForNextFight");
    }

    /// <summary>
    /// Gives the pending skill once: the key is deleted with the read, and the next call returns
    /// false.
    /// </summary>
    public static bool TryConsumePendingGuaranteedSkillForNextFight(out SkillType skillType)
    {
        var isPending = TryConsume("PendingGuaranteedSkillForNextFight", 0, out var number);
        // With nothing pending the number is 0, which may be a real skill, so callers must check
        // the result first.
        skillType = (SkillType)number;
        return isPending;
    }

    // Quests and missions
    public static int GetQuestLevel(QuestType quest) => SavePrefs.GetInt("QuestLevel" + quest);
    public static void SetQuestLevel(QuestType quest, int lvl) => SavePrefs.SetInt("QuestLevel" + quest, lvl);
    public static bool GetQuestActive(QuestType quest) => IsOne("QuestActive" + quest);
    /// <summary>
    /// Takes a number and not a bool: pass 1 for active, the value that the getter tests for.
    /// </summary>
    public static void SetQuestActive(QuestType quest, int active) => SavePrefs.SetInt("QuestActive" + quest, active);
    public static int GetQuestRewardIndex(RewardType rewardType) => SavePrefs.GetInt("QuestRewardIndex" + rewardType);
    public static void SetQuestRewardIndex(RewardType rewardType, int value) => SetCount("QuestRewardIndex" + rewardType, value);
    public static int GetEarlyQuestProgress() => SavePrefs.GetInt("EarlyQuestProgress");
    public static void SetEarlyQuestProgress(int value) => SetCount("EarlyQuestProgress", value);

    /// <summary>
    /// Only the amount has a daily key. The level comes from the same key in both cases, so for a
    /// daily quest it is the level of the ordinary quest with that name.
    /// </summary>
    public static (float amount, int level) GetQuestItem(string name, bool isDaily) =>
        (SavePrefs.GetFloat(QuestItemKey(name, isDaily)), SavePrefs.GetInt($"_quest_{name}_level"));

    public static void SetQuestItem(string name, float amount, int level, bool isDaily)
    {
        SavePrefs.SetFloat(QuestItemKey(name, isDaily), amount);
        // A daily quest must not overwrite the level of the ordinary quest that shares its name;
        // the level passed in is ignored then.
        if (!isDaily) SavePrefs.SetInt($"_quest_{name}_level", level);
    }

    /// <summary>
    /// For the name "run" this gives "daily_quest_run_amount" or "_quest_run_amount", so the two
    /// amounts never meet.
    /// </summary>
    private static string QuestItemKey(string name, bool isDaily) => $"{(isDaily ? "daily" : "")}_quest_{name}_amount";

    /// <summary>
    /// Bonus and ordinary quests are both numbered, and the prefix keeps equal indexes apart.
    /// </summary>
    public static bool IsQuestCompleted(int index, bool isBonus) => IsOne(Key(isBonus ? "bonus_quest_" : "quest_", index));
    public static void SetQuestIsCompleted(int index, bool isCompleted, bool isBonus) =>
        SavePrefs.SetInt(Key(isBonus ? "bonus_quest_" : "quest_", index), isCompleted ? 1 : 0);
    public static int GetMission() => SavePrefs.GetInt("missionIndex");
    public static void SetMission(int index) => SavePrefs.SetInt("missionIndex", index);
    public static string GetMissionData() => SavePrefs.GetString("missionData");
    public static void SetMissionData(string data) => SavePrefs.SetString("missionData", data);

    // Timers and counters
    public static long GetTime(string key) => ParseLong(SavePrefs.GetString($"_{key}_time", "-1"));
    /// <summary>
    /// Kept as text because a named value is an int, a float or a string: a long can overflow the
    /// first and lose digits in the second. The invariant culture makes it read back the same on
    /// every system.
    /// </summary>
    public static void SetTime(long time, string key) => SavePrefs.SetString($"_{key}_time", time.ToString(CultureInfo.InvariantCulture));
    /// <summary>
    /// Gives -1 when no day was stored, so that day 0 can be told from it.
    /// </summary>
    public static int GetDay(string key) => SavePrefs.GetInt("_dayCount" + key, -1);
    public static void SetDay(int day, string key) => SavePrefs.SetInt("_dayCount" + key, day);

    /// <summary>
    /// A count of -1 says that no raid was stored under this key. The caller's key comes first in
    /// the name: "x" gives "xcountRaid".
    /// </summary>
    public static (int count, int rewCount, int level) GetRaid(string key) =>
        (SavePrefs.GetInt(key + "countRaid", -1), SavePrefs.GetInt(key + "rewcountRaid", -1), SavePrefs.GetInt(key + "levelRaid"));

    public static void SetRaid(string key, int count, int rewCount, int level)
    {
        SavePrefs.SetInt(key + "countRaid", count);
        SavePrefs.SetInt(key + "rewcountRaid", rewCount);
        SavePrefs.SetInt(key + "levelRaid", level);
    }

    public static int GetPurchaseUnit(string key) => SavePrefs.GetInt("_purchaseUnit_" + key);
    public static void SetPurchaseUnit(string key, int value) => SavePrefs.SetInt("_purchaseUnit_" + key, value);

    /// <summary>
    /// A price of -1 means that none is stored or that its text can't be read, so test for it
    /// before charging.
    /// </summary>
    public static (int level, long price) GetPurchasable(int id) =>
        (SavePrefs.GetInt(Key("_purchasable_", id)), ParseLong(SavePrefs.GetString(Key("_purchasablePrice_", id), "-1")));

    public static void SetPurchasable(int id, int level, long price)
    {
        SavePrefs.SetInt(Key("_purchasable_", id), level);
        SavePrefs.SetString(Key("_purchasablePrice_", id), price.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Null unless the three stored numbers form a real date. A missing day is read as -1 and fails
    /// the test.
    /// </summary>
    public static DateTime? GetNextDay()
    {
        var (year, month, day) = (SavePrefs.GetInt("next_year"), SavePrefs.GetInt("next_month"), SavePrefs.GetInt("next_day", -1));
        // The order matters: DaysInMonth throws for a year or month out of range, and && stops
        // before it is called. Day 30 of month 2 passes the first tests and fails the last.
        var isDate = year is >= 1 and <= 9999 && month is >= 1 and <= 12 && day >= 1 && day <= DateTime.DaysInMonth(year, month);
        return isDate ? new DateTime(year, month, day) : null;
    }

    /// <summary>
    /// Only the date is kept. GetNextDay returns it as midnight, without the time of day or the
    /// kind.
    /// </summary>
    public static void SetNextDay(DateTime date)
    {
        SavePrefs.SetInt("next_day", date.Day);
        SavePrefs.SetInt("next_month", date.Month);
        SavePrefs.SetInt("next_year", date.Year);
    }

    /// <summary>
    /// Here too -1 means that nothing is stored, while 0 is a count.
    /// </summary>
    public static int GetPvpRewardCount() => SavePrefs.GetInt("pvpRewardCount", -1);
    public static void SetPvpRewardCount(int count) => SavePrefs.SetInt("pvpRewardCount", count);

    /// <summary>
    /// Text that is no whole number, or one too large for a long, gives -1, where TryParse alone
    /// would leave 0. A stored -1 therefore can't be told from a missing value.
    /// </summary>
    private static long ParseLong(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : -1;
}
