namespace OrvantaSocial.Chat;

public enum ChatMessageType { TEXT, HELP, REWARD, JOIN_REQUEST, JOIN_ACCEPT, TEAM_UPDATES, JOIN_REJECT, KICK, MEMBER_LEFT, MEMBER_ROLE_UPDATED }

/// <summary>
/// A message of a team's chat. Everybody who listens gets the same object, so a mark set on it later is seen by all.
/// </summary>
public abstract class ChatMessage
{
    public string? ID { get; set; }
    /// <summary>Missing on the cards of players who ask to join.</summary>
    public string? Channel { get; set; }
    public TeamMember? Sender { get; set; }
    public ChatMessageType Type { get; }
    // The server's own numbers; on the cards of players who ask to join these are ticks instead, so do not compare them.
    public long CreatedAt { get; set; }
    public long UpdatedAt { get; set; }

    protected ChatMessage(ChatMessageType type) => Type = type;
}

public sealed class TextMessage() : ChatMessage(ChatMessageType.TEXT)
{
    public string? Text { get; set; }
}

public sealed class HelpMessage(int requestedAmount) : ChatMessage(ChatMessageType.HELP)
{
    public int Max { get; set; } = requestedAmount;
    public int Received { get; set; }
    public List<string> Senders { get; set; } = [];
    public bool IsHelpedByMe { get; private set; }

    public void Help() => IsHelpedByMe = true;
}

public sealed class RewardMessage() : ChatMessage(ChatMessageType.REWARD)
{
    public string? RewardId { get; set; }
    public int MaxReceiver { get; set; }
    public List<string> Receivers { get; set; } = [];
    public bool IsClaimedByMe { get; private set; }

    public void Claim() => IsClaimedByMe = true;
}

public sealed class JoinRequestMessage() : ChatMessage(ChatMessageType.JOIN_REQUEST)
{
    public string? RequestingSocialId { get; set; }
    public string? RequestingPlayerName { get; set; }
    public string? RequestingProfilePicture { get; set; }
}

/// <summary>What one player did: accepted, rejected, kicked, left, or gave a role.</summary>
public abstract class MemberMessage(ChatMessageType type) : ChatMessage(type)
{
    public string? SocialId { get; set; }
    public string? PlayerName { get; set; }
    public string? ProfilePicture { get; set; }
}

/// <summary>What one player did to another.</summary>
public abstract class TargetMemberMessage(ChatMessageType type) : MemberMessage(type)
{
    public string? TargetSocialId { get; set; }
    public string? TargetPlayerName { get; set; }
    public string? TargetProfilePicture { get; set; }
}

public sealed class JoinAcceptMessage() : TargetMemberMessage(ChatMessageType.JOIN_ACCEPT)
{
    public bool AutoAccepted => string.IsNullOrEmpty(SocialId);
}

public sealed class JoinRejectMessage() : TargetMemberMessage(ChatMessageType.JOIN_REJECT);

public sealed class KickMessage() : TargetMemberMessage(ChatMessageType.KICK);

public sealed class MemberLeftMessage() : MemberMessage(ChatMessageType.MEMBER_LEFT)
{
    public string? TeamId { get; set; }
}

public sealed class MemberRoleUpdatedMessage() : TargetMemberMessage(ChatMessageType.MEMBER_ROLE_UPDATED)
{
    public string? TeamId { get; set; }
    public int OldRole { get; set; }
    public int NewRole { get; set; }
}
