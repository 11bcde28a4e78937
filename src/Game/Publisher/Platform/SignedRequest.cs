using System.Security.Cryptography;
using System.Text;

namespace Korvane.Game.Publisher;

/// <summary>The form in which the publisher's and the social servers take every request.</summary>
public static class SignedRequest
{
    /// <summary>The encoding is named although the body goes as it is: the servers expect exactly this.</summary>
    public static WebRequest Create(string url, string? body, float timeoutSeconds = 30f, bool isPut = false) =>
        new(isPut ? "PUT" : body is null ? "GET" : "POST", url, body, timeoutSeconds)
        {
            Headers =
            [
                new("Content-Type", "application/json"),
                new("Content-Encoding", "gzip"),
                new("Authorization", Sign(body ?? "", ServiceSettings.Current.GameSecret)),
                new("GameID", ServiceSettings.Current.GameId),
            ],
        };

    /// <summary>HMAC-SHA256 of the text as 64 lower-case hex digits.</summary>
    public static string Sign(string text, string key) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(text)));
}
