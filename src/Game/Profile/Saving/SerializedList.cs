using Newtonsoft.Json;

namespace Korvane.Game.Profile;

/// <summary>A list that can be stored whole under a key, as {"list":[...]}. Only <see cref="Save"/> stores.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class SerializedList<T>
{
    [JsonProperty] private List<T> list;

    public SerializedList() : this([]) { }

    /// <summary>Wraps the given list; it is not copied.</summary>
    public SerializedList(List<T> _list) => list = _list;

    public int Count => list.Count;
    public T this[int index] { get => list[index]; set => list[index] = value; }
    public void Add(T item) => list.Add(item);
    public static implicit operator List<T>(SerializedList<T> wrapped) => wrapped.list;

    public void Save(string keyword) => SavePrefs.SetString(keyword, JsonConvert.SerializeObject(this, Formatting.None));

    /// <summary>Empty when nothing is stored. Text of another form is an error and stays as it is.</summary>
    public void Load(string keyword) => list = SavePrefs.HasKey(keyword)
        ? JsonConvert.DeserializeObject<SerializedList<T>>(SavePrefs.GetString(keyword))?.list
            ?? throw new JsonSerializationException($"\"{keyword}\" holds no list.")
        : [];

    /// <summary>For a database that must start whatever is stored: nothing readable is an empty list.</summary>
    public static List<T> LoadOrEmpty(string keyword)
    {
        try
        {
            var stored = SavePrefs.HasKey(keyword) ? LenientJson.Read<SerializedList<T>>(SavePrefs.GetString(keyword))?.list : null;
            stored?.RemoveAll(static item => item is null);
            return stored ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public static void SaveStatic(SerializedList<T> list, string keyword) => list.Save(keyword);

    public static void LoadStatic(out SerializedList<T> list, string keyword)
    {
        list = new SerializedList<T>();
        list.Load(keyword);
    }
}

/// <summary>Lets a designer's table hold arrays of arrays.</summary>
public class SerializedArray<T>(int length)
{
    public T[] array = new T[length];

    public int Length => array.Length;
    public T this[int index] { get => array[index]; set => array[index] = value; }
    public static implicit operator T[](SerializedArray<T> wrapped) => wrapped.array;
}
