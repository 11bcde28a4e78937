/*
 * Carries failures of the social layer in two forms: a record for the error body the server sends,
 * and exceptions for code that awaits a result. The connection, team and chat exceptions share one
 * base, so a single catch of OrvantaSocialException covers them. InboxOperationException derives
 * from Exception directly and needs its own catch.
 */
using Newtonsoft.Json;

namespace OrvantaSocial;

/// <summary>The body of every refused social request.</summary>
public sealed class TournamentErrorResponse(long errorCode, string? message)
{
    [JsonProperty("error_code")] public long ErrorCode = errorCode;
    [JsonProperty("msg")] public string? Message = message;
}

public class OrvantaSocialException : Exception
{
    public OrvantaSocialException(string? message) : base(message) { }
    public OrvantaSocialException(string? message, Exception inner) : base(message, inner) { }
}

/// <summary>The chat's web socket could not be opened.</summary>
public class ConnectionException : OrvantaSocialException
{
    public ConnectionException(string? message) : base(message) { }
    public ConnectionException(string? message, Exception inner) : base(message, inner) { }
}

/// <summary>A team request failed. What the server said is there when it said anything.</summary>
public class TeamOperationException : OrvantaSocialException
{
    /// <summary>
    /// The two shorter constructors leave both numbers at 0 and Body null, so those values mean
    /// that no server details were passed on.
    /// </summary>
    public long ErrorCode { get; }
    public long HttpStatus { get; }
    public string? Body { get; }

    public TeamOperationException(string? message) : base(message) { }
    public TeamOperationException(string? message, Exception inner) : base(message, inner) { }

    public TeamOperationException(string? message, long errorCode, long httpStatus, string? body) : base(message)
    {
        ErrorCode = errorCode;
        HttpStatus = httpStatus;
        Body = body;
    }
}

public class ChatOperationException : OrvantaSocialException
{
    public ChatOperationException(string? message) : base(message) { }
    public ChatOperationException(string? message, Exception inner) : base(message, inner) { }
}
