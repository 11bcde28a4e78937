/*
 * Fetches the wall of honors and grants an honor by its id, both by posting to the server. Both
 * calls go through Send, which leaves a normal answer to HandleResponse and reports a refusal and
 * a failed request to the same onError. Callers reach it through the single Instance.
 */
using Newtonsoft.Json;

namespace OrvantaSocial;

/// <summary>Who unlocked which honor, and since when. The server keeps the wall; nothing of it is stored here.</summary>
public sealed class HonorWall : GenericResponseOps
{
    private static readonly Lazy<HonorWall> Lazy = new(static () => new HonorWall());

    private HonorWall() { }

    public static HonorWall Instance => Lazy.Value;

    public void GetHonors(Action<HonorWallResponse?>? onSuccess, Action<string?>? onError) =>
        Send(Endpoints.HonorWallEp, new SocialBaseData(), onSuccess, onError);

    public void GrantHonor(int honorId, Action? onSuccess, Action<string?>? onError) =>
        Send<HonorWallGrantResponse>(Endpoints.HonorWallGrantEp, new HonorWallGrantRequest { id = honorId }, _ => onSuccess?.Invoke(), onError);

    /// <summary>A refusal is told in the server's own words.</summary>
    private static void Send<T>(string url, SocialBaseData request, Action<T?>? onSuccess, Action<string?>? onError) =>
        Post<T>(url, request, response => HandleResponse(response, onSuccess, onError), onError,
            onFailed: refusal => HandleErrorResponse(refusal, (_, message) => onError?.Invoke(message)));
}

public sealed class Honor
{
    /// <summary>
    /// Without JsonProperty attributes these names are themselves the JSON keys, so renaming
    /// social_id to SocialId would leave it unread.
    /// </summary>
    public int id { get; set; }
    public string? name { get; set; }
    public string? description { get; set; }
    public string? social_id { get; set; }
    public string? player_name { get; set; }
    public long unlocked_at { get; set; }
}

/// <summary>
/// Being a list, it expects a bare JSON array as the answer's data.
/// </summary>
public sealed class HonorWallResponse : List<Honor>;

public sealed class HonorWallGrantRequest : SocialBaseData
{
    [JsonProperty("id")] public int id;
}

public sealed class HonorWallGrantResponse;
