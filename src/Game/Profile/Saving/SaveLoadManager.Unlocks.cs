/*
 * Keeps what is open to the player, which tutorials are done and which unlocks still wait to be
 * shown, as named values in SavePrefs. An object is unlocked when its key exists, the talent menu
 * when its value is 1. IsUnlocked and IsTalentMenuUnlocked first let StageInducator catch up with
 * the chapter and then read; the Raw methods only read. A pending mark is set when something
 * opens, can be looked at with Get, and is removed by TryConsume.
 */
using System.Globalization;

namespace Korvane.Game.Profile;

// Unlocks, tutorials, skill slots and upgrade cards.
public static partial class SaveLoadManager
{
    /// <summary>
    /// Looked up by the two texts as a pair, so a key that is known needs no joining. The setters
    /// join the text themselves and must arrive at the same one.
    /// </summary>
    private static readonly Dictionary<(string, string), string> Keys = [];

    /// <summary>Enemies and hints ask in every frame, and joining the text each time would leave garbage.</summary>
    private static string KeyOf(string kind, string name) => Keys.TryGetValue((kind, name), out var key) ? key : Keys[(kind, name)] = kind + name;

    public static void SetUnlocked(string key) => SavePrefs.SetInt("is_object_unlocked_" + key, 1);

    /// <summary>The presence of the key counts, also with the value 0.</summary>
    public static bool IsUnlockedRaw(string key) => SavePrefs.HasKey(KeyOf("is_object_unlocked_", key));
    /// <summary>
    /// Deletes the key, since a stored 0 would still count as unlocked.
    /// </summary>
    public static void ClearUnlocked(string key) => SavePrefs.DeleteKey("is_object_unlocked_" + key);

    /// <summary>Some features unlock by the chapter reached: a save may have passed it before they existed.</summary>
    public static bool IsUnlocked(string key)
    {
        // The catch-up has to come before the read below, so that an unlock it grants counts in
        // this very call.
        switch (key)
        {
            case GameSpeedController.SpeedUpUnlockSaveKey: StageInducator.EnsureSpeedUpUnlockedByChapter(); break;
            case DungeonHandler.UnlockSaveKey: StageInducator.EnsureDungeonUnlockedByChapter(); break;
            case InGameUIMenuController.GiantUnlockSaveKey: StageInducator.EnsureGiantUnlockedByChapter(); break;
        }
        return IsUnlockedRaw(key);
    }

    public static void SetTalentMenuUnlocked() => SavePrefs.SetInt("_talentMenuUnlocked", 1);
    public static bool IsTalentMenuUnlockedRaw() => IsOne("_talentMenuUnlocked");

    public static bool IsTalentMenuUnlocked()
    {
        StageInducator.EnsureTalentUnlockedByChapter();
        return IsTalentMenuUnlockedRaw();
    }

    public static int GetTutorial() => SavePrefs.GetInt("_tutorial");
    public static void SetTutorial(int tut) => SavePrefs.SetInt("_tutorial", tut);
    /// <summary>
    /// The name follows the key of the numbered tutorial directly, so it must not be empty, or both
    /// would share one value.
    /// </summary>
    public static bool GetTutorial(string name) => IsOne(KeyOf("_tutorial", name));
    public static void SetTutorial(string name, int value) => SavePrefs.SetInt("_tutorial" + name, value);
    public static bool GetAutoMerge() => IsOne("autoMerge");
    public static void SetAutoMerge(int value) => SavePrefs.SetInt("autoMerge", value);
    public static bool IsRateUsShowed() => IsOne("rateUs");
    public static void SetRateUsShowed() => SavePrefs.SetInt("rateUs", 1);

    /// <summary>
    /// An index below 0 takes the first chapter and one past the end the last. The table needs at
    /// least one entry, or Clamp throws.
    /// </summary>
    public static int GetSkillSlotUnlockChapter(int slotIndex) =>
        Unlocks.SkillSlots[Math.Clamp(slotIndex, 0, Unlocks.SkillSlots.Length - 1)];

    /// <summary>
    /// The stored maximum is the index of the last open slot, not a number of slots: 1 opens slots
    /// 0 and 1. A slot within it stays open whatever its chapter says.
    /// </summary>
    public static bool IsSkillSlotUnlockedForChapter(int slotIndex, int currentChapter) =>
        GetMaxSkillCount() >= slotIndex || GetSkillSlotUnlockChapter(slotIndex) <= currentChapter;

    /// <summary>Chapters count from 1 here.</summary>
    public static int GetUnlockedSkillSlotCountForChapter(int currentChapter)
    {
        var count = 0;
        for (var slot = 0; slot < Unlocks.SkillSlots.Length; slot++)
            if (IsSkillSlotUnlockedForChapter(slot, currentChapter)) count++;
        return count;
    }

    /// <summary>
    /// GetChapter counts from 0, hence the + 1; the - 1 turns a count into the last index, so 3
    /// open slots store 2.
    /// </summary>
    public static void SyncSkillSlotCountWithChapter() => SetMaxSkillCount(GetUnlockedSkillSlotCountForChapter(GetChapter() + 1) - 1);

    public static int GetActiveUpgradeCardUnlockChapter(int cardIndex) => Unlocks.UpgradeCards[Math.Clamp(cardIndex, 0, Unlocks.UpgradeCards.Length - 1)];

    /// <summary>
    /// Cards beyond the table share its last chapter, so they open together with the last one
    /// listed.
    /// </summary>
    public static int GetUnlockedActiveUpgradeCardCountForChapter(int currentChapter, int totalCardCount)
    {
        var count = 0;
        for (var card = 0; card < totalCardCount; card++)
            if (GetActiveUpgradeCardUnlockChapter(card) <= currentChapter) count++;
        return count;
    }

    // A pending unlock is shown once, when its screen next starts.
    public static void SetPendingUnlockedSkillSlotIndex(int slotIndex) => SavePrefs.SetInt("PendingUnlockedSkillSlotIndex", slotIndex);

    /// <summary>None is below 0. The mark goes once the player has seen it open.</summary>
    public static int GetPendingUnlockedSkillSlotIndex() => SavePrefs.GetInt("PendingUnlockedSkillSlotIndex", -1);

    public static bool TryConsumePendingUnlockedSkillSlotIndex(out int slotIndex)
    {
        // The mark is deleted even if it holds a negative index; the result goes by the value and
        // not by the key.
        TryConsume("PendingUnlockedSkillSlotIndex", -1, out slotIndex);
        return slotIndex >= 0;
    }

    /// <summary>
    /// Adds to those still waiting, in order of unlocking: "2,5" with 3 becomes "2,5,3", and with 5
    /// stays as it is.
    /// </summary>
    public static void SetPendingUnlockedActiveUpgradeCardIndex(int cardIndex)
    {
        const string key = "PendingUnlockedActiveUpgradeCardIndexes";
        var indexes = ParseIndexes(SavePrefs.GetString(key));
        if (!indexes.Contains(cardIndex)) indexes.Add(cardIndex);
        SavePrefs.SetString(key, string.Join(',', indexes.Select(i => i.ToString(CultureInfo.InvariantCulture))));
    }

    public static List<int> GetPendingUnlockedActiveUpgradeCardIndexes() => ParseIndexes(SavePrefs.GetString("PendingUnlockedActiveUpgradeCardIndexes"));

    public static bool TryConsumePendingUnlockedActiveUpgradeCardIndexes(out List<int> cardIndexes)
    {
        const string key = "PendingUnlockedActiveUpgradeCardIndexes";
        cardIndexes = ParseIndexes(SavePrefs.GetString(key));
        if (SavePrefs.HasKey(key)) SavePrefs.DeleteKey(key);
        return cardIndexes.Count > 0;
    }

    /// <summary>
    /// Skips parts that are no number and repeated ones, keeping the first: "2,x,2,5" gives 2 and
    /// 5.
    /// </summary>
    private static List<int> ParseIndexes(string text)
    {
        List<int> indexes = [];
        foreach (var part in text.Split(','))
            if (int.TryParse(part, NumberStyles.Integer, CultureInfo.InvariantCulture, out var index) && !indexes.Contains(index)) indexes.Add(index);
        return indexes;
    }

    /// <summary>
    /// Reads before it deletes. Without the key the value is the given default and the result
    /// false.
    /// </summary>
    private static bool TryConsume(string key, int otherwise, out int value)
    {
        value = SavePrefs.GetInt(key, otherwise);
        if (!SavePrefs.HasKey(key)) return false;
        SavePrefs.DeleteKey(key);
        return true;
    }
}
