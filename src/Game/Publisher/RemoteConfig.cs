using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Publisher;

/// <summary>Tuning values that can change without a release: texts by key, read with the caller's default.</summary>
public sealed class RemoteConfig
{
    private static RemoteConfig? _instance;
    private readonly Dictionary<string, string?> _variables = [];

    public static RemoteConfig GetInstance() => _instance ??= new RemoteConfig();

    /// <summary>An empty stored text is returned as it is.</summary>
    public string Get(string key, string def) => _variables.GetValueOrDefault(key) ?? def;

    public int GetInt(string key, int def) =>
        int.TryParse(Get(key, ""), NumberStyles.Integer, CultureInfo.CurrentCulture, out var value) ? value : def;

    public float GetFloat(string key, float def) =>
        float.TryParse(Get(key, ""), NumberStyles.Any, CultureInfo.InvariantCulture, out var value) ? value : def;

    /// <summary>Replaces values by those of a JSON object, one property a key. A table may be written as an object or as text.</summary>
    /// <exception cref="JsonException">The text is no JSON object.</exception>
    public void Override(string json)
    {
        foreach (var (key, value) in Parse(json)) _variables[key] = Text(value);
        OrvantaCore.ReportRemoteConfigLoaded();
    }

    /// <summary>Reads leniently: keys without quotes, comments, and a comma before a closing brace are fine.</summary>
    public static JObject Parse(string json)
    {
        // Dates stay the texts they are.
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        var parsed = JObject.Load(reader);
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment) throw new JsonReaderException("There is more than one JSON object.");
        return parsed;
    }

    private static string? Text(JToken? value) => value switch
    {
        null or { Type: JTokenType.Null } => null,
        JValue plain => plain.ToString(CultureInfo.InvariantCulture),
        _ => value.ToString(),
    };

    /// <summary>Forgets all values, for a fresh start in the same process.</summary>
    public static void Reset() => _instance = null;
}

public static class OrvantaCore
{
    /// <summary>Raised each time the remote values have arrived.</summary>
    public static event Action? onRemoteConfigLoaded;

    internal static void ReportRemoteConfigLoaded() => onRemoteConfigLoaded?.Invoke();
}
