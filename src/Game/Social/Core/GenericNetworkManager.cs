using Newtonsoft.Json;

namespace OrvantaSocial;

/// <summary>An answer that is no refusal. An empty body leaves <see cref="data"/> empty.</summary>
public sealed class GenericResponse<T>(long status, string body)
{
    public long responseCode = status;
    public T? data = body.Length > 0 ? JsonConvert.DeserializeObject<T>(body) : default;
}

/// <summary>Makes the signed requests of the social layer.</summary>
public sealed class GenericNetworkManager<T>
{
    private const string LogFilter = "WEB_REQUEST";

    /// <summary>
    /// Goes on once a frame until the answer is there, then calls one of the three: <paramref name="onError"/> when no readable answer came,
    /// <paramref name="onFailedResponse"/> when the server refused, else <paramref name="onResponse"/>.
    /// </summary>
    public IEnumerator<Wait> PostWithResponseSocial(string url, string bodyJsonString, Action<GenericResponse<T>>? onResponse,
        Action<string?>? onError, int timeout, Action<WebAnswer>? onFailedResponse)
    {
        var call = Web.Send(SignedRequest.Create(url, bodyJsonString, timeout));
        while (call.Answer is null) yield return Wait.NextFrame;
        var answer = call.Answer;
        // Not in the frame: nobody knows how much a server sends.
        var response = answer.IsSuccess ? Task.Run(() => new GenericResponse<T>(answer.Status, answer.Body)) : null;
        while (response is { IsCompleted: false }) yield return Wait.NextFrame;
        OrvantaLog.LogPrivate(LogFilter, "URL: " + url); // some name a player
        OrvantaLog.LogPrivate(LogFilter, "BODY:" + bodyJsonString);
        OrvantaLog.Log(LogFilter, $"RES CODE:{answer.Status}");
        OrvantaLog.LogPrivate(LogFilter, "RES BODY:" + answer.Body);
        // A callback that throws ends here: told of a failure, too, its owner would send again what the server has taken.
        if (answer.Error is not null) onError?.Invoke(answer.Error);
        else if (response is null) onFailedResponse?.Invoke(answer);
        else if (response.Exception?.InnerException is { } unreadable) onError?.Invoke(unreadable.Message);
        else onResponse?.Invoke(response.Result);
    }
}
