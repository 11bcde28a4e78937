/*
 * Puts typed getters and setters over SavePrefs, so that callers need not know the keys, the
 * defaults or the limits. SaveManager hands SavePrefs the loaded record at its start, so that must
 * come before the first read here. Hero progress takes another way: it is asked of the living
 * SaveManager, and without one a read falls back and a write does nothing. Chest keys also raise
 * an event, since others must follow their number.
 */
using System.Globalization;

namespace Korvane.Game.Profile;

/// <summary>The names under which the game keeps its values. A key never changes, a slip in its spelling included.</summary>
public static partial class SaveLoadManager
{
    // Progress and chapter
    public static int GetChapter() => SavePrefs.GetInt("chapterOmlyFor");
    public static void SetChapter(int value) => SavePrefs.SetInt("chapterOmlyFor", value);
    public static bool IsChestUnlocked() => Unlocks.IsWon(Unlocks.Chests);
    /// <summary>
    /// Takes the higher of the two chapters, so a player who is already past the chest chapter is
    /// not set back.
    /// </summary>
    public static void UnlockChestFeature() => SetChapter(Math.Max(Unlocks.Chests, GetChapter()));
    public static bool IsInventoryUnlocked() => GetChapter() >= StageInducator.GetConfiguredItemUnlockStage();
    public static int GetFakeChapter() => SavePrefs.GetInt("fakechapter");
    public static void SetFakeChapter(int value) => SavePrefs.SetInt("fakechapter", value);
    /// <summary>
    /// The stored number starts at 0 and events count from 1: a new save gives 1, a stored 4 gives
    /// 5.
    /// </summary>
    public static int GetChapterForEvent() => GetFakeChapter() + 1;
    public static int GetFakeLevel() => SavePrefs.GetInt("fakeLevel", 1);
    public static void IncreaseFakeLevel() => SavePrefs.SetInt("fakeLevel", GetFakeLevel() + 1);

    /// <summary>Older versions did not count most of the runs that were won.</summary>
    public static void SyncFakeLevelWithChapter()
    {
        // Only ever raises the level, to one above the chapter: chapter 5 with level 3 gives 6,
        // while level 6 or 9 stays. A new save has chapter 0 and level 1 and is left alone.
        if (GetFakeLevel() <= GetChapter()) SavePrefs.SetInt("fakeLevel", GetChapter() + 1);
    }

    public static int GetLastPlayedLevel() => SavePrefs.GetInt("lastPlayedLevel", 1);
    public static void SetLastPlayedLevel(int i) => SavePrefs.SetInt("lastPlayedLevel", i);
    public static int GetLevel() => SavePrefs.GetInt("_level");
    /// <summary>
    /// Goes to the level's own key, whatever the parameter is called; the wave is kept apart under
    /// "_wave".
    /// </summary>
    public static void SetLevel(int wave) => SavePrefs.SetInt("_level", wave);
    public static int GetWave() => SavePrefs.GetInt("_wave");
    public static void SetWave(int wave) => SavePrefs.SetInt("_wave", wave);
    /// <summary>
    /// Each chapter has its own key, "_chapter_highscore_3" for chapter 3, and one without a score
    /// reads as 0.
    /// </summary>
    public static float GetChapterHighScore(int chapter) => SavePrefs.GetFloat(Key("_chapter_highscore_", chapter));
    public static void SetChapterHighScore(int chapter, float score) => SavePrefs.SetFloat(Key("_chapter_highscore_", chapter), score);
    /// <summary>
    /// -1 means that nothing was stored, which a caller can tell from a stored 0.
    /// </summary>
    public static float GetHP() => SavePrefs.GetFloat("_hp", -1f);
    public static void SetHP(float hp) => SavePrefs.SetFloat("_hp", hp);

    public static void GetStats(out int level, out float xp)
    {
        // A new player is at level 1 with 0 xp, so the level needs a default of its own.
        level = SavePrefs.GetInt("playerLevel", 1);
        xp = SavePrefs.GetFloat("playerXP");
    }

    public static void SetPlayerStats(int level, float xp)
    {
        SavePrefs.SetInt("playerLevel", level);
        SavePrefs.SetFloat("playerXP", xp);
    }

    public static int GetPunchCount() => SavePrefs.GetInt("GetPunchCount");
    /// <summary>
    /// The cap of 4 applies on writing only: 7 is stored as 4, but a higher number already in a
    /// save is read as it is.
    /// </summary>
    public static void SetPunchCount(int n) => SavePrefs.SetInt("GetPunchCount", Math.Min(n, 4));

    /// <summary>Index of the highest unlocked skill slot; -1 when there is none.</summary>
    public static int GetMaxSkillCount() => SavePrefs.GetInt("GetMaxSkillCount", -1);
    /// <summary>
    /// The number is an index, so the cap of 3 allows four slots, 0 to 3. -1 passes unchanged and
    /// means none again.
    /// </summary>
    public static void SetMaxSkillCount(int n) => SavePrefs.SetInt("GetMaxSkillCount", Math.Min(n, 3));
    public static int GetSelectableSkillMaxCount() => SavePrefs.GetInt("GetSelectableSkillMaxCount", 2);
    public static void SetSelectableSkillMaxCount(int value) => SavePrefs.SetInt("GetSelectableSkillMaxCount", value);

    // Chests, cards and currencies
    public static int GetChestValue(ChestTypes kind) => SavePrefs.GetInt(Key("GetChestValue", (int)kind));

    public static void SetChestValue(ChestTypes kind, int value)
    {
        // The key holds the number of the kind, not its name: renumbering ChestTypes would give
        // the keys of one chest to another.
        SavePrefs.SetInt(Key("GetChestValue", (int)kind), value);
        // Raised after the write, so a handler that asks GetChestValue gets the new number. It
        // comes even when the value is the same as before.
        ChestKeysChanged?.Invoke();
    }

    /// <summary>Of any kind of chest, whoever has given or taken them.</summary>
    public static event Action? ChestKeysChanged;

    public static int GetCommonChestOpenedCount() => SavePrefs.GetInt("CommonChestOpenedCount");
    public static void SetCommonChestOpenedCount(int value) => SetCount("CommonChestOpenedCount", value);
    /// <summary>
    /// A negative amount adds nothing, so the count cannot be lowered this way.
    /// </summary>
    public static void IncreaseCommonChestOpenedCount(int amount) => SetCommonChestOpenedCount(GetCommonChestOpenedCount() + Math.Max(0, amount));
    public static int GetEpicChestOpenedCount() => SavePrefs.GetInt("EpicChestOpenedCount");
    public static void SetEpicChestOpenedCount(int value) => SetCount("EpicChestOpenedCount", value);
    public static void IncreaseEpicChestOpenedCount(int amount) => SetEpicChestOpenedCount(GetEpicChestOpenedCount() + Math.Max(0, amount));
    public static int GetBossChestKillProgress() => SavePrefs.GetInt("BossChestKillProgress");
    public static void SetBossChestKillProgress(int value) => SetCount("BossChestKillProgress", value);
    public static int GetBossChestRewardCount() => SavePrefs.GetInt("BossChestRewardCount");
    public static void SetBossChestRewardCount(int value) => SetCount("BossChestRewardCount", value);

    /// <summary>
    /// Undoes what SetCurrency wrote in any language: invisible direction marks go from the ends,
    /// then a comma or Arabic decimal separator becomes a point and the typographic minus a hyphen.
    /// "12,5" and "12.5" both give 12.5.
    /// </summary>
    public static float GetCurrency(string name)
    {
        // Written with the separator and signs of whatever language the system had then; nothing ever groups digits.
        var text = SavePrefs.GetString("Currency_" + name, "0").Trim('\u200e', '\u200f', '\u061c')
            .Replace(',', '.').Replace('\u066b', '.').Replace('\u2212', '-');
        // Text that is no number counts as 0. The check for finite values is needed because "NaN"
        // and "Infinity" parse successfully and would spoil every later sum.
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var amount) && float.IsFinite(amount) ? amount : 0f;
    }

    /// <summary>
    /// The format must stay one without digit groups. "1,234.5" would become "1.234.5" in
    /// GetCurrency, fail to parse and read as 0.
    /// </summary>
    public static void SetCurrency(string name, float amount) =>
        SavePrefs.SetString("Currency_" + name, amount.ToString(CultureInfo.CurrentCulture));

    /// <summary>
    /// The text of the currency type is part of the key, so renaming a type starts its index at 0
    /// again.
    /// </summary>
    public static int GetRewardIndex(CurrencyTypes currencyType) => SavePrefs.GetInt($"{currencyType}RewardIndex");
    public static void IncreaseRewardIndex(CurrencyTypes currencyType) =>
        SavePrefs.SetInt($"{currencyType}RewardIndex", GetRewardIndex(currencyType) + 1);

    /// <summary>
    /// The caller's key is the bare prefix of both entries: "x" is read from "xcount" and "xlevel".
    /// A card never stored gives (0, 0).
    /// </summary>
    public static (int count, int level) GetCardCounter(string key) => (SavePrefs.GetInt(key + "count"), SavePrefs.GetInt(key + "level"));

    public static void SetCardCounter(string key, int count, int level)
    {
        SavePrefs.SetInt(key + "count", count);
        SavePrefs.SetInt(key + "level", level);
    }

    public static int GetCardWatchedRewardedCount(string key) => SavePrefs.GetInt("_watchedRewardedFor_" + key);
    public static void SetCardWatchedRewardedCount(string key, int count) => SavePrefs.SetInt("_watchedRewardedFor_" + key, count);
    /// <summary>
    /// As with the reward index, the type's text is in the key and must keep its spelling.
    /// </summary>
    public static int GetCalimedRewardedDaily(RewardedType type) => SavePrefs.GetInt("DailyRewardedCounter" + type);
    public static void SetCalimedRewardedDaily(RewardedType type, int level) => SavePrefs.SetInt("DailyRewardedCounter" + type, level);

    // Rooms, stats and settings
    public static int GetRoomLevel() => SavePrefs.GetInt("roomLevel");
    public static void SetRoomLevel(int value) => SavePrefs.SetInt("roomLevel", value);
    public static int GetRoomItemLevel() => SavePrefs.GetInt("roomItemLevel");
    public static void SetRoomItelLevel(int value) => SavePrefs.SetInt("roomItemLevel", value);
    /// <summary>
    /// The prefixes let a stat and a buff have the same name without sharing a value.
    /// </summary>
    public static int GetStat(string name) => SavePrefs.GetInt("Stat_" + name);
    public static void SetStat(string name, int level) => SavePrefs.SetInt("Stat_" + name, level);
    public static int GetBuff(string name) => SavePrefs.GetInt("Buff_" + name);
    public static void SetBuff(string name, int level) => SavePrefs.SetInt("Buff_" + name, level);
    public static float GetSoundVolume() => SavePrefs.GetFloat("soundVolume", 1f);
    public static void SetSoundVolume(float i) => SavePrefs.SetFloat("soundVolume", i);
    public static float GetMusicVolume() => SavePrefs.GetFloat("musicVolume", 1f);
    public static void SetMusicVolume(float i) => SavePrefs.SetFloat("musicVolume", i);
    /// <summary>
    /// On until it is switched off. Just 1 counts as on, so SetHapticState must be given 1 and no
    /// other number for it.
    /// </summary>
    public static bool GetHapticState() => SavePrefs.GetInt("hapticState", 1) == 1;
    public static void SetHapticState(int i) => SavePrefs.SetInt("hapticState", i);
    public static bool GetSpeedUpActive() => IsOne("IsSpeedUpActive");
    /// <summary>
    /// Leaves the multiplier as it is. Once one is stored, GetSpeedUpMultiplier no longer looks at
    /// this flag, so a change of speed belongs in SetSpeedUpMultiplier.
    /// </summary>
    public static void SetSpeedUpActive(bool active) => SavePrefs.SetInt("IsSpeedUpActive", active ? 1 : 0);

    /// <summary>A save from before there were several speeds only knows whether the game was sped up.</summary>
    public static float GetSpeedUpMultiplier() =>
        SavePrefs.HasKey("SpeedUpMultiplier") ? Math.Max(1f, SavePrefs.GetFloat("SpeedUpMultiplier", 1f)) : GetSpeedUpActive() ? 2f : 1f;

    /// <summary>
    /// Writes both keys so that they agree: 1.5 is stored with the flag on, 0.5 becomes 1 with the
    /// flag off.
    /// </summary>
    public static void SetSpeedUpMultiplier(float multiplier)
    {
        SavePrefs.SetFloat("SpeedUpMultiplier", Math.Max(multiplier, 1f));
        SetSpeedUpActive(multiplier > 1f);
    }

    public static float GetLastInterstitialTime() => SavePrefs.GetFloat("lastInterstitialTime");
    public static void SetLastInterstitialTime(float lastInterTime) => SavePrefs.SetFloat("lastInterstitialTime", lastInterTime);

    // Heroes
    public static int GetHeroStage() => SaveManager.Instance?.GetHeroStage() ?? 1;
    /// <summary>
    /// With saveImmediately the file is written within this call; otherwise the new stage waits in
    /// memory for a later save.
    /// </summary>
    public static void SetHeroStage(int value, bool saveImmediately) => SaveManager.Instance?.SetHeroStage(value, saveImmediately);
    /// <summary>
    /// Null can mean an unknown hero as well as a missing SaveManager.
    /// </summary>
    public static HeroProgressData? GetHeroProgressData(string? heroId) => SaveManager.Instance?.GetHeroProgressData(heroId);
    /// <summary>
    /// Saves at once only if the hero's entry is new. A later change to the entry needs a save of
    /// its own.
    /// </summary>
    public static HeroProgressData? GetOrCreateHeroProgressData(string? heroId, bool saveImmediately) =>
        SaveManager.Instance?.GetOrCreateHeroProgressData(heroId, saveImmediately);

    /// <summary>
    /// Invariant, since the sign of a negative number depends on the system's language and the
    /// value would then be sought under another key.
    /// </summary>
    private static string Key(string prefix, int number) => prefix + number.ToString(CultureInfo.InvariantCulture);
    private static bool IsOne(string key) => SavePrefs.GetInt(key) == 1;
    /// <summary>
    /// Keeps counts from going below 0, whatever the caller worked out.
    /// </summary>
    private static void SetCount(string key, int value) => SavePrefs.SetInt(key, Math.Max(0, value));
}
