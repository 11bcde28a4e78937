namespace OrvantaSocial;

/// <summary>
/// A result of the server that stays fresh for some seconds. While one request is on its way all who ask wait for it.
/// When it fails only the one who caused it hears so; the others wait for the next that succeeds.
/// </summary>
public sealed class GenericCachingSystem<T>(Action<Action<T>, Action<string?>> dataRequestAction, int cachingIntervalSeconds) where T : class
{
    private T? _cachedData;
    private DateTime _lastCachingDateTime;
    private List<Action<T>> _waitingResponses = [];
    private bool _requestInProgress;

    /// <summary>All who ask get the same object.</summary>
    public void GetData(Action<T> response, Action<string?>? onError)
    {
        if (_cachedData is not null && (Clock.UtcNow - _lastCachingDateTime).TotalSeconds <= cachingIntervalSeconds)
        {
            response(_cachedData);
            return;
        }
        _waitingResponses.Add(response);
        if (_requestInProgress) return;
        _requestInProgress = true;
        dataRequestAction(Deliver, error =>
        {
            _requestInProgress = false;
            onError?.Invoke(error);
        });
    }

    /// <summary>The request ended without a result and without an error to tell. The next one who asks starts another.</summary>
    public void GiveUpRequest() => _requestInProgress = false;

    public void ClearCache()
    {
        _cachedData = null;
        _waitingResponses = [];
        _requestInProgress = false;
    }

    private void Deliver(T data)
    {
        _cachedData = data;
        _lastCachingDateTime = Clock.UtcNow;
        // Before anybody is called: one who fails must not leave the others waiting for ever.
        var waiting = _waitingResponses;
        _waitingResponses = [];
        _requestInProgress = false;
        foreach (var response in waiting) response(data);
    }
}
