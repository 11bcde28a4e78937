using Newtonsoft.Json;

namespace Korvane.Game.Core;

/// <summary>How a database keeps a list among the saved values: {"list":[...]}.</summary>
public sealed class SerializableList<T>
{
    public List<T> list = [];

    /// <summary>Nothing stored, or nothing readable, is an empty list.</summary>
    public static List<T> Read(string key)
    {
        try
        {
            var stored = JsonConvert.DeserializeObject<SerializableList<T>>(SavePrefs.GetString(key))?.list ?? [];
            stored.RemoveAll(static item => item is null);
            return stored;
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public static void Save(string key, List<T> list) =>
        SavePrefs.SetString(key, JsonConvert.SerializeObject(new SerializableList<T> { list = list }));
}
