/*
 * Defines the JSON shapes of the inbox requests and answer, and the exception InboxService throws
 * around the real cause when either operation fails.
 */
using Newtonsoft.Json;

namespace OrvantaSocial;

public sealed class GetInboxRequest : SocialBaseData;

public sealed class MarkAsReadRequest : SocialBaseData
{
    [JsonProperty("id")] public int Id;
}

public sealed class InboxResponse
{
    /// <summary>
    /// Null when the answer has no items; InboxService turns that into an empty list.
    /// </summary>
    [JsonProperty("items")] public InboxItem[]? Items;
}

public sealed class InboxItem
{
    [JsonProperty("id")] public int Id;
    [JsonProperty("owner_social_id")] public string? OwnerSocialId;
    [JsonProperty("sender_social_id")] public string? SenderSocialId;
    [JsonProperty("sender_player_info")] public PlayerInfo? SenderPlayerInfo;
    [JsonProperty("metadata")] public string? Metadata;
    /// <summary>
    /// Kept as the server's text; nothing here parses it.
    /// </summary>
    [JsonProperty("created_at")] public string? CreatedAt;
}

public class InboxOperationException : Exception
{
    public InboxOperationException(string message) : base(message) { }
    public InboxOperationException(string message, Exception inner) : base(message, inner) { }
}
