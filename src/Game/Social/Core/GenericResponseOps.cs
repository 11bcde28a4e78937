using Newtonsoft.Json;

namespace OrvantaSocial;

/// <summary>Which set of servers is asked.</summary>
public enum OrvantaEnvironment { Development, Production }

/// <summary>The body of a social request: who asks from which device, and what the request itself adds.</summary>
public class SocialBaseData : BaseData
{
    [JsonProperty("request_id")] public long requestId;

    public SocialBaseData()
    {
        FillBaseData(OrvantaCore.GetCurrentSession().start_time);
        requestId = Utils.Timestamp();
    }
}

/// <summary>What all classes that talk to the social server share.</summary>
public abstract class GenericResponseOps
{
    public static OrvantaEnvironment OrvantaEnvironment => Social.Instance.SocialConfig.orvantaEnvironment;

    public static bool IsProductionEnvironment() => OrvantaEnvironment == OrvantaEnvironment.Production;

    /// <summary>Asked for each request: another environment counts from the next one on.</summary>
    internal static SocialConst Endpoints => IsProductionEnvironment() ? SocialConst.Production : SocialConst.Development;

    public static string PrepareBodyJson(object? record) => JsonConvert.SerializeObject(record);

    /// <summary>Sends the record. A time-out of 0 seconds waits without limit; without <paramref name="onFailed"/> a refusal ends silently.</summary>
    /// <exception cref="InvalidOperationException">The publisher's services have not started.</exception>
    protected static void Post<T>(string url, object record, Action<GenericResponse<T>>? onResponse, Action<string?>? onError,
        int timeout = 0, Action<WebAnswer>? onFailed = null) =>
        Run(new GenericNetworkManager<T>().PostWithResponseSocial(url, PrepareBodyJson(record), onResponse, onError, timeout, onFailed));

    /// <summary>
    /// The same for code that awaits: ends with the record, or with what <paramref name="failure"/> makes of the transport's text
    /// and <paramref name="refusal"/> of the server's answer.
    /// </summary>
    protected static Task<T?> PostAsync<T>(string url, object record, string timeoutKey, Func<string?, Exception> failure, Func<WebAnswer, Exception> refusal)
    {
        var result = new TaskCompletionSource<T?>();
        Post<T>(url, record, response =>
        {
            if (response.responseCode is 200 or 201) result.TrySetResult(response.data);
            else result.TrySetException(failure(null));
        }, error => result.TrySetException(failure(error)), RemoteConfig.GetInstance().GetInt(timeoutKey, 30), refused =>
            result.TrySetException(refusal(refused)));
        return result.Task;
    }

    private static void Run(IEnumerator<Wait> routine) =>
        (OrvantaCore.Instance ?? throw new InvalidOperationException("The publisher's services have not started.")).StartRoutine(routine);

    /// <summary>A created record (201) is not handed over.</summary>
    public static void HandleResponse<T>(GenericResponse<T>? response, Action<T?>? onResponse, Action<string?>? onError)
    {
        switch (response?.responseCode)
        {
            case null: onError?.Invoke("Response is null"); break;
            case 200: onResponse?.Invoke(response.data); break;
            case 201: onResponse?.Invoke(default); break;
            default: onError?.Invoke(null); break; // delivered, so the transport has no error to tell
        }
    }

    /// <summary>Asks whether the social server answers at all.</summary>
    protected static void CheckServerHealth(string timeoutKey, string logFilter, Action<bool> then)
    {
        var timeout = RemoteConfig.GetInstance().GetInt(timeoutKey, 5);
        Web.Send(new WebRequest("GET", Endpoints.HealthCheckEp, null, timeout), answer =>
        {
            if (answer.IsSuccess) OrvantaLog.Log(logFilter, "Server is healthy: " + answer.Body);
            else OrvantaLog.LogError(logFilter, "Server health check failed: " + (answer.Error ?? $"HTTP status {answer.Status}"), false);
            then(answer.IsSuccess);
        });
    }

    public static void HandleErrorResponse(WebAnswer? request, Action<long, string?>? callback)
    {
        var error = SocialUtils.GetTournamentErrorResponse(request);
        callback?.Invoke(error.ErrorCode, error.Message);
    }
}

public static class SocialUtils
{
    /// <summary>Always gives a record, whatever the server sent.</summary>
    public static TournamentErrorResponse GetTournamentErrorResponse(WebAnswer? request)
    {
        try
        {
            return JsonConvert.DeserializeObject<TournamentErrorResponse>(request!.Body) ?? new TournamentErrorResponse(0, "Error code is null");
        }
        catch (Exception error)
        {
            return new TournamentErrorResponse(-1, "Error parsing response, error: " + error.Message);
        }
    }
}
