using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Core;

/// <summary>Reads what people write by hand: keys without quotes, comments, and a comma before a closing brace are fine.</summary>
public static class TuningJson
{
    /// <exception cref="JsonException">The text is no single JSON object.</exception>
    public static JObject Parse(string json)
    {
        // Dates stay the texts they are.
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        var parsed = JObject.Load(reader);
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment) throw new JsonReaderException("There is more than one JSON object.");
        return parsed;
    }
}
