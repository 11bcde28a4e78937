namespace Korvane.Game.Modes;

/// <summary>The fights with the giant that the day has left. They do not add up from day to day.</summary>
public static class GiantEntries
{
    public const int PerDay = 2;
    private const string DateKey = "giant_entry_date", UsedKey = "giant_entry_used_count", BonusKey = "giant_entry_bonus_count";

    public static int Left
    {
        get
        {
            BeginDay();
            return Math.Max(0, PerDay + Count(BonusKey) - Count(UsedKey));
        }
    }

    public static bool TryTake()
    {
        if (Left <= 0) return false;
        SavePrefs.SetInt(UsedKey, Count(UsedKey) + 1);
        SavePrefs.Save();
        return true;
    }

    /// <summary>More of them for today.</summary>
    public static void Add(int amount)
    {
        BeginDay();
        SavePrefs.SetInt(BonusKey, Count(BonusKey) + Math.Max(0, amount));
        SavePrefs.Save();
    }

    private static int Count(string key) => Math.Max(0, SavePrefs.GetInt(key));

    private static void BeginDay()
    {
        var today = ResetDates.Write(Clock.LocalNow);
        if (SavePrefs.GetString(DateKey) == today) return;
        SavePrefs.SetString(DateKey, today);
        SavePrefs.SetInt(UsedKey, 0);
        SavePrefs.SetInt(BonusKey, 0);
        SavePrefs.Save();
    }
}
