namespace Korvane.Engine;

/// <summary>The platform's small key-value store, apart from the save: texts in the data folder, written at once.</summary>
public static class PlatformPrefs
{
    private static readonly ValueFile File = new("settings.json");

    public static bool Has(string key) => File.Has(key);
    public static string? Get(string key) => File.Get(key);

    public static void Set(string key, string value)
    {
        File.Set(key, value);
        File.Save();
    }

    public static void Delete(string key)
    {
        File.Delete(key);
        File.Save();
    }

    /// <summary>What could not be written before.</summary>
    internal static void Save() => File.Save();

    /// <summary>Reads the file again at the next use, for another data folder.</summary>
    public static void Forget() => File.Forget();
}
