using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Publisher;

/// <summary>
/// Tuning values that can change without a release: texts by key, read with the caller's default. They come from the server,
/// or from a developer's file, which no answer of the server overrules.
/// </summary>
public sealed class RemoteConfig
{
    private static RemoteConfig? _instance;
    private readonly Dictionary<string, string?> _variables = [], _overrides = [];
    private string _userTag = "NOT_TAGGED";
    private bool _firstOpen;

    /// <summary>Grows with each change, so that whoever keeps something made of the values knows when it is old.</summary>
    public static int Version { get; private set; }

    public static RemoteConfig GetInstance() => _instance ??= new RemoteConfig();

    /// <summary>Takes over the values of a stored or received configuration. What it does not mention stays.</summary>
    public void Init(string jsonText)
    {
        if (Read(jsonText) is not { } text) return;
        if (text.Tag is { } tag) _userTag = tag;
        if (text.Data is not { Keys: { } keys, Values: { } values })
        {
            Log.Warning("The remote configuration holds no values.");
            return;
        }
        for (var i = 0; i < keys.Count && i < values.Count; i++)
            if (keys[i] is { } key) _variables[key] = values[i];
        Version++;
    }

    /// <summary>Whether a received configuration is worth more than the one kept here.</summary>
    internal static bool IsReadable(string jsonText) => Read(jsonText) is not null;

    private static Configuration? Read(string jsonText)
    {
        try
        {
            return JsonConvert.DeserializeObject<Configuration>(jsonText);
        }
        catch (JsonException error)
        {
            Log.Warning("The remote configuration could not be read: " + error.Message);
            return null;
        }
    }

    /// <summary>An empty stored text is returned as it is.</summary>
    public string Get(string key, string def) => Find(key) ?? def;

    public int GetInt(string key, int def) =>
        int.TryParse(Find(key), NumberStyles.Integer, CultureInfo.CurrentCulture, out var value) ? value : def;

    /// <summary>For values that would lock players out beyond these limits: a slip there leaves the default.</summary>
    public int GetInt(string key, int def, int least, int most) => GetInt(key, def) is var value && value >= least && value <= most ? value : def;

    public long GetLong(string key, long def) =>
        long.TryParse(Find(key), NumberStyles.Integer, CultureInfo.CurrentCulture, out var value) ? value : def;

    public bool GetBool(string key, bool def) => bool.TryParse(Find(key), out var value) ? value : def;

    /// <summary>A comma groups thousands: "2,5" is 25. "NaN" and what is too large for a float are no numbers.</summary>
    public float GetFloat(string key, float def) =>
        float.TryParse(Find(key), NumberStyles.Any, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : def;

    public double GetDouble(string key, double def) =>
        double.TryParse(Find(key), NumberStyles.Any, CultureInfo.InvariantCulture, out var value) && double.IsFinite(value) ? value : def;

    public bool IsFirstOpen() => _firstOpen;
    public void SetFirstOpen(bool value) => _firstOpen = value;
    public string GetTag() => _userTag;
    public void SetTag(string tag) => _userTag = tag;

    private string? Find(string key) => _overrides.TryGetValue(key, out var value) || _variables.TryGetValue(key, out value) ? value : null;

    /// <summary>Replaces values by those of a JSON object, one property a key. A table may be written as an object or as text.</summary>
    /// <exception cref="JsonException">The text is no JSON object.</exception>
    public void Override(string json)
    {
        foreach (var (key, value) in TuningJson.Parse(json)) _overrides[key] = Text(value);
        Version++;
        OrvantaCore.ReportRemoteConfigLoaded();
    }

    private static string? Text(JToken? value) => value switch
    {
        null or { Type: JTokenType.Null } => null,
        JValue plain => plain.ToString(CultureInfo.InvariantCulture),
        _ => value.ToString(),
    };

    /// <summary>Forgets all values, for a fresh start in the same process.</summary>
    public static void Reset()
    {
        _instance = null;
        Version++;
    }

    private sealed record Configuration(string? Tag, Pairs? Data);
    private sealed record Pairs(List<string?>? Keys, List<string?>? Values);
}
