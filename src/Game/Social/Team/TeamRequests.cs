/*
 * Defines the bodies of the team requests, one type for each shape or purpose. TeamApi creates
 * them inside the factory it gives to Send and fills them from its arguments. The JsonProperty
 * names are what the server reads, so they must stay as they are even if a C# field is renamed.
 * Nothing is validated here: null texts and negative numbers are accepted as they come.
 */
using Newtonsoft.Json;

namespace OrvantaSocial;

public sealed class SuggestTeamsRequest : SocialBaseData
{
    /// <summary>
    /// TeamApi takes this from the player's current level, not from the caller.
    /// </summary>
    [JsonProperty("level")] public long Level;
}

public sealed class SearchTeamsRequest : SocialBaseData
{
    [JsonProperty("search")] public string? SearchTerm;
}

public sealed class GetTeamRequest : SocialBaseData
{
    [JsonProperty("team_id")] public string? TeamId;
}

public sealed class CreateTeamRequest : SocialBaseData
{
    [JsonProperty("badge")] public int Badge;
    [JsonProperty("capacity")] public int Capacity;
    [JsonProperty("name")] public string? Name;
    [JsonProperty("required_level")] public int RequiredLevel;
    [JsonProperty("team_type")] public int TeamType;
    [JsonProperty("description")] public string? Description;
}

public sealed class JoinTeamRequest : SocialBaseData
{
    [JsonProperty("team_id")] public string? TeamId;
}

public sealed class LeaveTeamRequest : SocialBaseData;

/// <summary>
/// Has the same fields as CreateTeamRequest and no team id.
/// </summary>
public sealed class UpdateTeamRequest : SocialBaseData
{
    [JsonProperty("badge")] public int Badge;
    [JsonProperty("capacity")] public int Capacity;
    [JsonProperty("description")] public string? Description;
    [JsonProperty("name")] public string? Name;
    [JsonProperty("required_level")] public int RequiredLevel;
    [JsonProperty("team_type")] public int TeamType;
}

/// <summary>A request about one other player.</summary>
public abstract class TargetMemberRequest : SocialBaseData
{
    [JsonProperty("target_social_id")] public string? TargetSocialId;
}

/// <summary>
/// This and the four types below add nothing to the target's id. The body does not say what is to
/// be done, so pairing a type with the wrong endpoint would not show in the data.
/// </summary>
public sealed class PromoteMemberRequest : TargetMemberRequest;

public sealed class DemoteMemberRequest : TargetMemberRequest;

public sealed class KickMemberRequest : TargetMemberRequest;

public sealed class AcceptJoinRequest : TargetMemberRequest;

public sealed class RejectJoinRequest : TargetMemberRequest;

/// <summary>Who asks to join the player's team.</summary>
public sealed class JoinRequestsRequest : SocialBaseData;

/// <summary>Which teams the player asked to join.</summary>
public sealed class PlayerJoinRequestsRequest : SocialBaseData;

public sealed class IncrementStatRequest : SocialBaseData
{
    [JsonProperty("incr_val")] public int IncrementValue;
    /// <summary>
    /// Goes out as stat_meta_id, the same key that UpdateStatRequest uses, despite the shorter C#
    /// name.
    /// </summary>
    [JsonProperty("stat_meta_id")] public string? StatId;
}

public sealed class UpdateStatRequest : SocialBaseData
{
    [JsonProperty("stat_meta_id")] public string? StatMetaId;
    /// <summary>
    /// The converter writes "incr" or "set"; without it the server would get 0 or 1. A request that
    /// leaves Op unset sends "incr", the enum's zero value.
    /// </summary>
    [JsonProperty("op"), JsonConverter(typeof(StatOpJsonConverter))] public StatOp Op;
    [JsonProperty("val")] public long Val;
}

public sealed class TopStatRequest : SocialBaseData
{
    [JsonProperty("stat_meta_id")] public string? StatMetaId;
    [JsonProperty("limit")] public int Limit;
}

public sealed class TeamCoopEventRequest : SocialBaseData
{
    [JsonProperty("coop_event_id")] public int CoopEventId;
}

public sealed class TeamCoopEventIncrementRequest : SocialBaseData
{
    [JsonProperty("coop_event_id")] public int CoopEventId;
    /// <summary>
    /// Wider than the int that TeamApi accepts, so the value always fits.
    /// </summary>
    [JsonProperty("score")] public long Score;
}

public sealed class TeamCoopEventSetClaimedRequest : SocialBaseData
{
    [JsonProperty("coop_event_id")] public int CoopEventId;
    [JsonProperty("reward_id")] public int RewardId;
    [JsonProperty("schedule_id")] public int ScheduleId;
}

public sealed class TeamCoopEventCheckRewardsRequest : SocialBaseData;

/// <summary>
/// Left open because the other war requests build on it: a phase ranking sends team_war_id from
/// here, team_id from TeamWarRankingRequest and its own phase.
/// </summary>
public class TeamWarRequest : SocialBaseData
{
    [JsonProperty("team_war_id")] public string? TeamWarId;
}

public class TeamWarRankingRequest : TeamWarRequest
{
    [JsonProperty("team_id")] public string? TeamId;
}

public sealed class TeamWarPhaseRankingRequest : TeamWarRankingRequest
{
    [JsonProperty("phase")] public int Phase;
}

/// <summary>
/// Derives from TeamWarRequest and not from the ranking request, so no team id is sent with a
/// score.
/// </summary>
public sealed class TeamWarAddScoreRequest : TeamWarRequest
{
    [JsonProperty("score")] public long Score;
    [JsonProperty("phase")] public int Phase;
}
