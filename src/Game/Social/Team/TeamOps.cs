namespace OrvantaSocial;

/// <summary>Carries the team requests. A failed one ends in a <see cref="TeamOperationException"/>.</summary>
public sealed class TeamOps : GenericResponseOps
{
    private const string LogFilter = "TEAM";

    /// <summary>Reads the address from the servers in use at this moment.</summary>
    public Task<T?> MakeRequestAsync<T>(Func<SocialConst, string> url, object data) =>
        PostAsync<T>(url(Endpoints), data, "team_base_timeout", static error => new TeamOperationException(error), static refusal =>
        {
            var error = SocialUtils.GetTournamentErrorResponse(refusal);
            return new TeamOperationException(error.Message ?? "", error.ErrorCode, refusal.Status, refusal.Body);
        });

    public Task<bool> IsServerHealthyAsync()
    {
        var result = new TaskCompletionSource<bool>();
        CheckServerHealth("team_health_check_timeout", LogFilter, isHealthy => result.TrySetResult(isHealthy));
        return result.Task;
    }
}
