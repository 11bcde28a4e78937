using Newtonsoft.Json;

namespace OrvantaSocial;

/// <summary>Records of the social layer that outlast the session, as JSON texts.</summary>
public abstract class SocialDataStore : GenericResponseOps
{
    public const string MainKey = "SocialDataStore";

    public static string GenerateKey(string key) => MainKey + key;

    public static T? Load<T>(string key) => SocialJson.Read<T>(GenerateKey(key));
    public static void Save<T>(string key, T? record) => SocialJson.Write(GenerateKey(key), record);
}

/// <summary>Records in the key-value store. A spoilt one reads like a missing one.</summary>
internal static class SocialJson
{
    public static T? Read<T>(string key)
    {
        var text = ServicePrefs.GetString(key);
        if (text.Length == 0) return default;
        try
        {
            return JsonConvert.DeserializeObject<T>(text);
        }
        catch (JsonException error)
        {
            OrvantaLog.LogError("TournamentDataStoreInternalJson", error.Message, false);
        }
        catch (Exception error)
        {
            OrvantaLog.LogError("TournamentDataStoreInternal", error.Message, false);
        }
        return default;
    }

    public static void Write<T>(string key, T? record) => ServicePrefs.Set(key, JsonConvert.SerializeObject(record));
}
