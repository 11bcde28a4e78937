/*
 * Sends the inbox requests for InboxService, which awaits them and wraps their failures. Send
 * builds the address and the request inside its try, then hands PostAsync two functions that turn
 * an error text or a refusal into an exception. Callers use the single Instance.
 */
using Newtonsoft.Json.Linq;

namespace OrvantaSocial;

/// <summary>The inbox requests. One that could not even begin is logged here.</summary>
public sealed class InboxApi : GenericResponseOps
{
    private static readonly Lazy<InboxApi> Lazy = new(static () => new InboxApi());

    private InboxApi() { }

    public static InboxApi Instance => Lazy.Value;

    public Task<InboxResponse?> GetInboxAsync() =>
        Send<InboxResponse>(static e => e.GetInboxEp, static () => new GetInboxRequest(), "Error getting inbox: ");

    /// <summary>What the server answers is dropped.</summary>
    public Task MarkAsReadAsync(int inboxItemId) =>
        Send<JToken>(static e => e.InboxReadEp, () => new MarkAsReadRequest { Id = inboxItemId }, "Error marking as read: ");

    private static Task<T?> Send<T>(Func<SocialConst, string> endpoint, Func<SocialBaseData> request, string failure)
    {
        try
        {
            // Returned without await, so the catch sees only what is thrown before a task exists.
            // Awaiting here would log later failures too, which InboxService already logs.
            return PostAsync<T>(endpoint(Endpoints), request(), "inbox_base_timeout", static error => new Exception(error), static refusal =>
            {
                var error = SocialUtils.GetTournamentErrorResponse(refusal);
                return new Exception($"Error {error.ErrorCode}: {error.Message}");
            });
        }
        catch (Exception error)
        {
            OrvantaLog.LogError("InboxApi", failure + error.Message, false);
            throw;
        }
    }
}
