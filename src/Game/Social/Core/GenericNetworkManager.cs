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
        Deliver(url, bodyJsonString, call.Answer, onResponse, onError, onFailedResponse);
    }

    private static void Deliver(string url, string body, WebAnswer answer, Action<GenericResponse<T>>? onResponse,
        Action<string?>? onError, Action<WebAnswer>? onFailedResponse)
    {
        try
        {
            OrvantaLog.Log(LogFilter, "URL: " + url);
            OrvantaLog.LogPrivate(LogFilter, "BODY:" + body);
            OrvantaLog.Log(LogFilter, $"RES CODE:{answer.Status}");
            OrvantaLog.LogPrivate(LogFilter, "RES BODY:" + answer.Body);
            if (answer.Error is not null) onError?.Invoke(answer.Error);
            else if (answer.Status >= 400) onFailedResponse?.Invoke(answer);
            else onResponse?.Invoke(new GenericResponse<T>(answer.Status, answer.Body));
        }
        catch (Exception error)
        {
            onError?.Invoke(error.Message);
        }
    }
}
