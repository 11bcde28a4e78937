/*
 * Maps the chat server's JSON to C# objects through Newtonsoft.Json and carries the results in
 * event records. A command leaves as an OutgoingMessage; what arrives is an outer wrapper whose
 * payload stays raw JSON until its type string tells which payload class fits. A stored message
 * nests a second payload inside the first. The attribute strings are the contract with the server:
 * a C# name can change without touching it, while a changed string leaves its member at the
 * default without an error.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace OrvantaSocial.Chat;

// What travels between the game and the chat server: one JSON object in each text message of the web socket.

/// <summary>A command to the server. Members are written in this order.</summary>
public sealed record OutgoingMessage(
    [property: JsonProperty("id")] string Id,
    [property: JsonProperty("type")] string Type,
    [property: JsonProperty("channel")] string Channel,
    [property: JsonProperty("payload")] object Payload);

public sealed class IncomingMessageWrapper
{
    [JsonProperty("id")] public string? Id { get; set; }
    [JsonProperty("type")] public string? Type { get; set; }
    [JsonProperty("channel")] public string? Channel { get; set; }
    /// <summary>
    /// Held as a JObject because its shape depends on Type, which may come after it in the JSON;
    /// ToObject can turn it into a payload class once Type is known.
    /// </summary>
    [JsonProperty("payload")] public JObject? Payload { get; set; }
}

/// <summary>A chat message as the server stores it.</summary>
public sealed class MessageContentPayload
{
    [JsonProperty("id")] public string? Id { get; set; }
    [JsonProperty("sender")] public string? SenderId { get; set; }
    [JsonProperty("sender_name")] public string? SenderName { get; set; }
    [JsonProperty("sender_profile_picture")] public string? SenderProfilePicture { get; set; }
    /// <summary>
    /// A missing key leaves 0, so absent and 0 look alike; an explicit null fails the parse under
    /// default settings.
    /// </summary>
    [JsonProperty("sender_status")] public int SenderStatus { get; set; }
    [JsonProperty("sender_badge")] public int SenderBadge { get; set; }
    [JsonProperty("sender_level")] public int SenderLevel { get; set; }
    [JsonProperty("payload_type")] public string? PayloadType { get; set; }
    /// <summary>
    /// Second level of payload: a text lies at payload.text_message within the message, and
    /// PayloadType stands beside this member, not in it.
    /// </summary>
    [JsonProperty("payload")] public MessagePayload? SpecificPayload { get; set; }
    [JsonProperty("created_at")] public long CreatedAt { get; set; }
    [JsonProperty("updated_at")] public long UpdatedAt { get; set; }
    [JsonProperty("version")] public long Version { get; set; }
    /// <summary>
    /// Nullable, unlike CreatedAt and UpdatedAt, so a missing key stays null and is not mistaken
    /// for 0.
    /// </summary>
    [JsonProperty("deleted_at")] public long? DeletedAt { get; set; }
}

/// <summary>The content; the member that belongs to the payload type is filled.</summary>
public sealed class MessagePayload
{
    [JsonProperty("text_message")] public string? TextMessage { get; set; }
    [JsonProperty("help_request")] public HelpRequestData? HelpRequest { get; set; }
    [JsonProperty("reward")] public RewardData? Reward { get; set; }
    [JsonProperty("join_request")] public JoinRequestData? JoinRequest { get; set; }
    [JsonProperty("join_accept")] public JoinAcceptData? JoinAccept { get; set; }
    [JsonProperty("join_reject")] public JoinRejectData? JoinReject { get; set; }
    [JsonProperty("kick")] public KickData? Kick { get; set; }
    [JsonProperty("member_left")] public MemberLeftData? MemberLeft { get; set; }
    [JsonProperty("member_role_updated")] public MemberRoleUpdatedData? MemberRoleUpdated { get; set; }
}

public sealed class HelpRequestData
{
    [JsonProperty("requested")] public int Requested { get; set; }
    [JsonProperty("received")] public int Received { get; set; }
    /// <summary>
    /// Null when the key is missing, while HelpMessage.Senders is not nullable: put an empty list
    /// in between when copying.
    /// </summary>
    [JsonProperty("senders")] public List<string>? Senders { get; set; }
}

public sealed class RewardData
{
    [JsonProperty("reward_id")] public string? RewardId { get; set; }
    [JsonProperty("max_receiver")] public int MaxReceiver { get; set; }
    [JsonProperty("receivers")] public List<string>? Receivers { get; set; }
}

/// <summary>
/// Inherited members lie flat in one JSON object: social_id and target_social_id side by side fill
/// SocialId here and TargetSocialId in the derived class.
/// </summary>
public abstract class MemberData
{
    [JsonProperty("social_id")] public string? SocialId { get; set; }
    [JsonProperty("player_name")] public string? PlayerName { get; set; }
    [JsonProperty("profile_picture")] public string? ProfilePicture { get; set; }
}

public abstract class TargetMemberData : MemberData
{
    [JsonProperty("target_social_id")] public string? TargetSocialId { get; set; }
    [JsonProperty("target_player_name")] public string? TargetPlayerName { get; set; }
    [JsonProperty("target_profile_picture")] public string? TargetProfilePicture { get; set; }
}

public sealed class JoinRequestData : MemberData;

/// <summary>
/// JoinAcceptMessage takes a null or empty SocialId as an automatic acceptance, so keep it empty
/// when copying instead of filling in a substitute.
/// </summary>
public sealed class JoinAcceptData : TargetMemberData;

public sealed class JoinRejectData : TargetMemberData;

public sealed class KickData : TargetMemberData;

public sealed class MemberLeftData : MemberData
{
    [JsonProperty("team_id")] public string? TeamId { get; set; }
}

public sealed class MemberRoleUpdatedData : TargetMemberData
{
    [JsonProperty("team_id")] public string? TeamId { get; set; }
    [JsonProperty("old_role")] public int OldRole { get; set; }
    [JsonProperty("new_role")] public int NewRole { get; set; }
}

public sealed class DeletedMessagePayload
{
    [JsonProperty("id")] public string? Id { get; set; }
}

public sealed class DeniedPayload
{
    [JsonProperty("reason")] public string? Reason { get; set; }
    /// <summary>The id of the refused command.</summary>
    [JsonProperty("source_event_id")] public string? SourceEventId { get; set; }
}

/// <summary>
/// Pairs with an OutgoingMessage through SourceEventId, which repeats that command's Id; the
/// payload stays raw until PayloadType is read.
/// </summary>
public sealed class AckPayloadWrapper
{
    [JsonProperty("payload_type")] public string? PayloadType { get; set; }
    [JsonProperty("payload")] public JObject? Payload { get; set; }
    /// <summary>The id of the command that was taken.</summary>
    [JsonProperty("source_event_id")] public string? SourceEventId { get; set; }
}

public sealed class HistoryDeliveredPayload
{
    /// <summary>
    /// The empty list covers only a missing key: an explicit null in the JSON replaces it with null
    /// despite the non-nullable type.
    /// </summary>
    [JsonProperty("messages")] public List<MessageContentPayload> Messages { get; set; } = [];
    [JsonProperty("has_more")] public bool HasMore { get; set; }
}

// What the events of the chat client tell.

public sealed record ConnectionStatusEventArgs(bool IsConnected, string Reason);
public sealed record ErrorEventArgs(string Title, string Message);
/// <summary>
/// The record refers to a mutable payload, so a change made by one handler is seen by the next.
/// Equality compares Message by reference: two events with equal content still differ.
/// </summary>
public sealed record MessageCreatedEventArgs(string ChannelId, MessageContentPayload Message);
public sealed record MessageUpdatedEventArgs(string ChannelId, MessageContentPayload Message);
public sealed record MessageDeletedEventArgs(string ChannelId, DeletedMessagePayload DeletionInfo);
public sealed record HistoryReceivedEventArgs(string ChannelId, HistoryDeliveredPayload History);
public sealed record MessageAcknowledgedEventArgs(string ChannelId, AckPayloadWrapper AckInfo);
public sealed record RequestDeniedEventArgs(string ChannelId, DeniedPayload DenialInfo);
