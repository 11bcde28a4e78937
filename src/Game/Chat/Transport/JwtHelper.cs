using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace OrvantaSocial.Chat;

/// <summary>
/// The signed token (HS256) with which the chat and the report page know the player. Written by hand, because the servers
/// expect the members in this order and a JSON library may move or escape them.
/// </summary>
public static partial class JwtHelper
{
    private const int ValidSeconds = 360 * 24 * 60 * 60;

    public static string GenerateJwtToken(string? orvantaId, string? gameId, string? gameSecret, string? socialId)
    {
        ArgumentNullException.ThrowIfNull(orvantaId);
        ArgumentNullException.ThrowIfNull(gameId);
        ArgumentNullException.ThrowIfNull(gameSecret);
        var issued = new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds();
        var claims = string.Create(CultureInfo.InvariantCulture,
            $"{{\"sub\":{Quote(orvantaId)},\"iss\":{Quote(gameId)},\"iat\":{issued},\"exp\":{issued + ValidSeconds}");
        if (!string.IsNullOrEmpty(socialId)) claims += ",\"social_id\":" + Quote(socialId);
        var signed = Base64UrlEncode("""{"alg":"HS256","typ":"JWT"}""") + "." + Base64UrlEncode(claims + "}");
        return signed + "." + Base64UrlEncode(HMACSHA256.HashData(Encoding.UTF8.GetBytes(gameSecret), Encoding.UTF8.GetBytes(signed)));
    }

    /// <summary>For the log: the address without the value of its token.</summary>
    public static string WithoutToken(string url) => TokenValue().Replace(url, "");

    [GeneratedRegex("(?<=[?&]token=)[^&]*")]
    private static partial Regex TokenValue();

    /// <summary>Escapes no more than it must: an id with a quote could else add claims of its own.</summary>
    private static string Quote(string text)
    {
        var quoted = new StringBuilder("\"");
        foreach (var letter in text)
        {
            if (letter is '"' or '\\') quoted.Append('\\').Append(letter);
            else if (letter < ' ') quoted.Append(CultureInfo.InvariantCulture, $"\\u{(int)letter:x4}");
            else quoted.Append(letter);
        }
        return quoted.Append('"').ToString();
    }

    private static string Base64UrlEncode(string text) => Base64UrlEncode(Encoding.UTF8.GetBytes(text));
    private static string Base64UrlEncode(byte[] bytes) => System.Buffers.Text.Base64Url.EncodeToString(bytes);
}
