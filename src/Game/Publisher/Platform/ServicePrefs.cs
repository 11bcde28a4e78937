namespace Korvane.Game.Publisher;

/// <summary>
/// What the online services remember on this machine, in a file of their own. Never read it through <see cref="SavePrefs"/>,
/// which takes over whatever it finds in another store. A change is written in the next frame, or at once by <see cref="Save"/>.
/// </summary>
public static class ServicePrefs
{
    private static readonly ValueFile File = new("services-data.json");

    public static bool Has(string key) => File.Has(key);
    public static string GetString(string key, string otherwise = "") => File.Get(key) ?? otherwise;
    public static int GetInt(string key, int otherwise = 0) => File.GetInt(key, otherwise);
    public static float GetFloat(string key, float otherwise = 0f) => File.GetFloat(key, otherwise);

    public static void Set(string key, string value) => Change(() => File.Set(key, value));
    public static void Set(string key, int value) => Change(() => File.Set(key, value));
    public static void Set(string key, float value) => Change(() => File.Set(key, value));
    public static void Delete(string key) => Change(() => File.Delete(key));

    public static void Save() => File.Save();

    /// <summary>Reads the file again at the next use, for another data folder.</summary>
    public static void Forget() => File.Forget();

    private static void Change(Action change)
    {
        var wasChanged = File.IsChanged;
        change();
        if (!wasChanged && File.IsChanged) GameThread.Post(File.Save);
    }
}
