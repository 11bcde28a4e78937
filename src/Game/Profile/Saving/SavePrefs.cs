/*
 * Keeps named values as text in the save's playerPrefs list. A getter looks in Entries first, then
 * in the platform's store, and passes what it finds there to Import. Setters go through Write,
 * which changes the entry objects that the save itself holds, and then ask SaveManager for a save.
 * Old copies are only noted in LegacyKeysRead and PendingLegacyDeletes at first;
 * CommitLegacyCleanup deletes them later. While Initialize has supplied no save, values are read
 * from, written to and deleted in the platform's store directly.
 */
using System.Globalization;

namespace Korvane.Game.Profile;

/// <summary>
/// Named values inside the save. A value that only the platform's own store has (written before the save was loaded)
/// moves in when it is first read, and leaves the old place after the next verified save.
/// </summary>
public static partial class SavePrefs
{
    private static SaveData? _data;
    /// <summary>
    /// An index over playerPrefs that holds the same objects, so a changed value reaches the save
    /// without copying. A key that is added or removed must be added or removed in both.
    /// </summary>
    private static readonly Dictionary<string, SavePrefEntry> Entries = [];

    /// <summary>Entries and their old values; null for one that was not there.</summary>
    private static List<(SavePrefEntry Entry, string? Value)>? _tried;
    private static readonly HashSet<string> LegacyKeysRead = [], PendingLegacyDeletes = [];

    public static void Initialize(SaveData? data)
    {
        _data = data;
        Entries.Clear();
        LegacyKeysRead.Clear();
        PendingLegacyDeletes.Clear();
        if (data is null) return;
        // When the list holds a key twice, the first entry wins and the later one is not read.
        foreach (var entry in data.playerPrefs) Entries.TryAdd(entry.key, entry);
    }

    public static int GetInt(string key, int defaultValue = 0)
    {
        if (Entries.TryGetValue(key, out var entry)) return ParseInt(entry.value, defaultValue);
        if (FindLegacy(key) is not { } text) return defaultValue;
        // Text that is no integer is imported as the caller's default: "abc" read with default 3
        // is stored as "3", and a later call with another default still gets 3.
        var value = ParseInt(text, defaultValue);
        Import(key, SavePrefValueType.Int, Text(value));
        return value;
    }

    public static float GetFloat(string key, float defaultValue = 0f)
    {
        if (Entries.TryGetValue(key, out var entry)) return ParseFloat(entry.value, defaultValue);
        if (FindLegacy(key) is not { } text) return defaultValue;
        var value = ParseFloat(text, defaultValue);
        Import(key, SavePrefValueType.Float, Text(value));
        return value;
    }

    public static string GetString(string key, string defaultValue = "")
    {
        if (Entries.TryGetValue(key, out var entry)) return entry.value ?? defaultValue;
        if (FindLegacy(key) is not { } text) return defaultValue;
        Import(key, SavePrefValueType.String, text);
        return text;
    }

    public static bool HasKey(string key) => Entries.ContainsKey(key) || PlatformPrefs.Has(key);

    public static void SetInt(string key, int value) => Set(key, SavePrefValueType.Int, Text(value));
    public static void SetFloat(string key, float value) => Set(key, SavePrefValueType.Float, Text(value));
    public static void SetString(string key, string? value) => Set(key, SavePrefValueType.String, value ?? "");

    /// <summary>A note that only a killed program needs: no save is written for it.</summary>
    public static void NoteString(string key, string value)
    {
        Write(key, SavePrefValueType.String, value);
        SaveManager.Instance?.RequestSketch();
    }

    public static void DeleteKey(string key)
    {
        if (_data is null) PlatformPrefs.Delete(key);
        else
        {
            // Removes all entries with the key, because a duplicate left in the list would become
            // the value at the next Initialize.
            if (Entries.Remove(key)) _data.playerPrefs.RemoveAll(e => e.key == key);
            if (PlatformPrefs.Has(key)) PendingLegacyDeletes.Add(key);
        }
        SaveManager.Instance?.RequestSaveAfterMutation();
    }

    /// <summary>Writes the save file now.</summary>
    public static void Save() => SaveManager.Instance?.SaveGame();

    /// <summary>What is written meanwhile is taken back at the end.</summary>
    internal static void Try(Action write, Action use)
    {
        _tried = [];
        try
        {
            write();
            use();
        }
        finally
        {
            // Undone backwards so that the oldest state is restored last. A new key written as "1"
            // and then "2" leaves (entry, null) and (entry, "1"): the value first returns to "1",
            // then the entry is removed.
            for (var i = _tried.Count - 1; i >= 0; i--)
            {
                var (entry, value) = _tried[i];
                if (value is not null) entry.value = value;
                else if (Entries.Remove(entry.key)) _data?.playerPrefs.Remove(entry);
            }
            _tried = null;
        }
    }

    internal static bool IsLegacyCleanupDue => LegacyKeysRead.Count + PendingLegacyDeletes.Count > 0;

    /// <summary>After a verified save the old copies may go.</summary>
    internal static void CommitLegacyCleanup()
    {
        foreach (var key in LegacyKeysRead) PlatformPrefs.Delete(key);
        foreach (var key in PendingLegacyDeletes) PlatformPrefs.Delete(key);
        LegacyKeysRead.Clear();
        PendingLegacyDeletes.Clear();
    }

    private static void Set(string key, SavePrefValueType type, string value)
    {
        Write(key, type, value);
        SaveManager.Instance?.RequestSaveAfterMutation();
    }

    private static void Write(string key, SavePrefValueType type, string value)
    {
        if (_data is null) PlatformPrefs.Set(key, value);
        else
        {
            // Any write marks the old copy for deletion, not just an import, since the save now
            // holds the value that counts.
            if (PlatformPrefs.Has(key)) LegacyKeysRead.Add(key);
            if (Entries.TryGetValue(key, out var entry)) _tried?.Add((entry, entry.value));
            else
            {
                entry = new SavePrefEntry { key = key };
                Entries.Add(key, entry);
                _data.playerPrefs.Add(entry);
                _tried?.Add((entry, null));
            }
            entry.type = type;
            entry.value = value;
        }
    }

    /// <summary>A deleted key does not come back from the old store while it waits to be deleted there too.</summary>
    private static string? FindLegacy(string key) => PendingLegacyDeletes.Contains(key) ? null : PlatformPrefs.Get(key);

    private static void Import(string key, SavePrefValueType type, string value)
    {
        // Without a save there is nowhere to move the value: Set would write it back to the store
        // it was just read from.
        if (_data is not null) Set(key, type, value);
    }

    private static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);
    /// <summary>
    /// "R" gives text that parses back to the same float. The invariant culture writes 0.5 as "0.5"
    /// even where the device uses a comma, so the text stays readable after a change of language.
    /// </summary>
    private static string Text(float value) => value.ToString("R", CultureInfo.InvariantCulture);

    private static int ParseInt(string text, int otherwise) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    /// <summary>
    /// TryParse accepts "NaN" and "Infinity"; the finite check turns them into the fallback, so
    /// they do not spread through later arithmetic.
    /// </summary>
    private static float ParseFloat(string text, float otherwise) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : otherwise;
}
