using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Core;

/// <summary>Reads stored records in which a value may be broken: that value keeps its default, the others are read.</summary>
public static class LenientJson
{
    /// <summary>For parsed tokens; the text itself must be whole.</summary>
    internal static readonly JsonSerializer Serializer = JsonSerializer.Create(new JsonSerializerSettings
    {
        DateParseHandling = DateParseHandling.None,
        NullValueHandling = NullValueHandling.Ignore,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        Error = static (_, args) => args.ErrorContext.Handled = true,
    });

    /// <summary>Text that is no JSON is an error.</summary>
    public static T? Read<T>(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JToken.Load(reader).ToObject<T>(Serializer);
    }
}
