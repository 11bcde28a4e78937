using Newtonsoft.Json;

namespace Korvane.Engine;

/// <summary>The platform's small key-value store, apart from the save: one JSON file of texts in the data folder.</summary>
public static class PlatformPrefs
{
    private const string FileName = "settings.json";
    private static Dictionary<string, string>? _values;

    private static Dictionary<string, string> Values => _values ??= Load();

    public static bool Has(string key) => Values.ContainsKey(key);
    public static string? Get(string key) => Values.GetValueOrDefault(key);

    public static void Set(string key, string value)
    {
        if (Values.TryGetValue(key, out var old) && old == value) return;
        Values[key] = value;
        Save();
    }

    public static void Delete(string key)
    {
        if (Values.Remove(key)) Save();
    }

    /// <summary>Reads the file again at the next use, for another data folder.</summary>
    public static void Forget() => _values = null;

    private static Dictionary<string, string> Load()
    {
        try
        {
            if (DataFolder.Exists(FileName))
                return JsonConvert.DeserializeObject<Dictionary<string, string>>(DataFolder.Read(FileName)) ?? [];
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            Log.Warning($"The settings could not be read and start empty: {error.Message}");
        }
        return [];
    }

    private static void Save()
    {
        try
        {
            DataFolder.Write(FileName + ".new", JsonConvert.SerializeObject(Values, Formatting.Indented));
            DataFolder.Move(FileName + ".new", FileName);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The settings could not be written: {error.Message}");
        }
    }
}
