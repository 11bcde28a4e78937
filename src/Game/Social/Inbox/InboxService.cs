namespace OrvantaSocial;

/// <summary>The player's inbox for callers that must know whether it could be read.</summary>
public static class InboxService
{
    /// <exception cref="InboxOperationException">Its cause tells what went wrong.</exception>
    public static Task<List<InboxItem>> GetInboxAsync() => Guard<List<InboxItem>>(
        static async () => [.. (await InboxApi.Instance.GetInboxAsync())?.Items ?? []], "Error getting inbox: ", "Failed to retrieve inbox");

    /// <exception cref="InboxOperationException">Its cause tells what went wrong.</exception>
    public static Task MarkAsReadAsync(int inboxItemId) => Guard(async () =>
    {
        await InboxApi.Instance.MarkAsReadAsync(inboxItemId);
        return true;
    }, "Error marking inbox item as read: ", "Failed to mark inbox item as read");

    private static async Task<T> Guard<T>(Func<Task<T>> operation, string logText, string failure)
    {
        try
        {
            return await operation();
        }
        catch (Exception error)
        {
            OrvantaLog.LogError("InboxService", logText + error.Message, false);
            throw new InboxOperationException(failure, error);
        }
    }
}

/// <summary>The player's inbox as a game uses it: an inbox that cannot be read is an empty one.</summary>
public static class InboxManager
{
    public static async Task<List<InboxItem>> GetInbox()
    {
        try
        {
            return await InboxService.GetInboxAsync();
        }
        catch (Exception error)
        {
            OrvantaLog.LogError("InboxManager", "Error getting inbox: " + error.Message, false);
            return [];
        }
    }

    public static async Task MarkAsRead(int inboxItemId)
    {
        try
        {
            await InboxService.MarkAsReadAsync(inboxItemId);
        }
        catch (Exception error)
        {
            OrvantaLog.LogError("InboxManager", "Error marking inbox item as read: " + error.Message, false);
        }
    }
}
