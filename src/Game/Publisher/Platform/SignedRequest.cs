namespace Korvane.Game.Publisher;

/// <summary>The form in which the publisher's and the social servers take every request.</summary>
public static class SignedRequest
{
    /// <summary>The encoding is named although the body goes as it is: the servers expect exactly this.</summary>
    public static WebRequest Create(string url, string body, float timeoutSeconds = 30f) =>
        new("POST", url, body, timeoutSeconds)
        {
            Headers =
            [
                new("Content-Type", "application/json"),
                new("Content-Encoding", "gzip"),
                new("Authorization", Utils.SignString(body, ServiceSettings.Current.GameSecret)),
                new("GameID", ServiceSettings.Current.GameId),
            ],
        };
}
