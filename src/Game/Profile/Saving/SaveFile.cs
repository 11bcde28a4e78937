using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Profile;

/// <summary>
/// The text of a save file: indented JSON with a SHA-256 digest in it, each unit XORed with the key, as Base64.
/// </summary>
public static class SaveFile
{
    // Never changes: every save out there was written with it.
    private const string EncryptionKey = "uT7#mQ2vKz9!eR4p";

    private static readonly JsonSerializer Serializer = JsonSerializer.Create(new JsonSerializerSettings
    {
        Formatting = Formatting.Indented,
        DateParseHandling = DateParseHandling.None,
        NullValueHandling = NullValueHandling.Ignore,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
    });

    /// <summary>Signs the record and gives the text of its file.</summary>
    public static string Write(SaveData data)
    {
        data.integrity = "";
        var json = ToJson(data);
        data.integrity = CalculateIntegrity(json);
        // No text in the record can hold this: a line's end would be written as \n.
        return Encrypt(json.Replace("\n  \"integrity\": \"\"", $"\n  \"integrity\": \"{data.integrity}\"", StringComparison.Ordinal));
    }

    /// <summary>Throws when the text holds no record. Sections that it lacks are null.</summary>
    public static SaveData Read(string text)
    {
        var json = Decrypt(text);
        if (json.Trim() is "" or "null") throw new InvalidDataException("Decrypted content was not valid SaveData JSON.");
        try
        {
            return Populate(new JsonTextReader(new StringReader(json)), Serializer);
        }
        catch (JsonException)
        {
            return ReadDamaged(json);
        }
    }

    private static SaveData Populate(JsonReader reader, JsonSerializer serializer)
    {
        // Without these the constructor would hide that the file has no such section.
        var data = new SaveData { shop = null!, playerPrefs = null!, collectibleSaveDatas = null!, heroProgressDatas = null! };
        serializer.Populate(reader, data);
        return data;
    }

    /// <summary>A value of the wrong kind or size costs only itself. The record never passes for a sound one.</summary>
    private static SaveData ReadDamaged(string json)
    {
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        var data = Populate(JObject.Load(reader).CreateReader(), LenientJson.Serializer);
        data.integrity = "damaged";
        return data;
    }

    /// <summary>A record without a digest counts as sound.</summary>
    public static bool HasValidIntegrity(SaveData data)
    {
        var stored = data.integrity;
        if (string.IsNullOrEmpty(stored)) return true;
        data.integrity = "";
        var isValid = CalculateIntegrity(ToJson(data)) == stored;
        data.integrity = stored;
        return isValid;
    }

    /// <summary>
    /// Whether damage has cost a section, a list that is kept as a text, such as the items, or a number. The sound file is an older one of
    /// the same player.
    /// </summary>
    public static bool HasLostPart(string damaged, string sound)
    {
        var (now, before) = (ReadObject(Decrypt(damaged)), ReadObject(Decrypt(sound)));
        if (now is null || before is null) return now is null;
        if (before.Properties().Any(section => section.Value is JContainer && now[section.Name]?.Type != section.Value.Type)) return true;
        var texts = ReadTexts(now);
        return ReadTexts(before).Any(text => FormOf(text.Value) is { } form && FormOf(texts.GetValueOrDefault(text.Key, "")) != form);
    }

    private static Dictionary<string, string> ReadTexts(JObject record)
    {
        var texts = new Dictionary<string, string>();
        foreach (var entry in record["playerPrefs"]?.OfType<JObject>() ?? [])
            if (((string?)entry["key"], (string?)entry["value"]) is (not null, not null) and var (key, value)) texts[key] = value;
        return texts;
    }

    /// <summary>Null for words, which can be anything.</summary>
    private static string? FormOf(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out _) ? "number"
        : ReadObject(text) is { } o ? string.Join(' ', o.Properties().Select(static p => $"{p.Name} {p.Value.Type}")) : null;

    private static JObject? ReadObject(string json)
    {
        if (!json.StartsWith('{')) return null;
        try
        {
            using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
            return JObject.Load(reader);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string CalculateIntegrity(string json) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(json)));

    private static string ToJson(SaveData data)
    {
        // The same line ends on every system, or a save could not move between them.
        using var text = new StringWriter { NewLine = "\n" };
        Serializer.Serialize(text, data);
        // Half a surrogate pair, as a cut name may hold, would read back as another character and fail every save.
        return Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(text.ToString()));
    }

    private static string Encrypt(string json) => Convert.ToBase64String(Encoding.UTF8.GetBytes(Scramble(json)));

    private static string Decrypt(string text)
    {
        try
        {
            return Scramble(Encoding.UTF8.GetString(Convert.FromBase64String(text)));
        }
        catch (FormatException)
        {
            Log.Error("Decryption failed. Data might be corrupted or key changed.");
            return "";
        }
    }

    private static string Scramble(string text) => string.Create(text.Length, text, static (units, source) =>
    {
        for (var i = 0; i < units.Length; i++) units[i] = (char)(source[i] ^ EncryptionKey[i % EncryptionKey.Length]);
    });
}
