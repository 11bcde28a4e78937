namespace OrvantaSocial;

/// <summary>Game time for code that awaits: it stands still while the game is stopped. Whoever waits goes on in a frame.</summary>
internal static class GameTime
{
    public static Task NextFrame() => Until(static () => true);

    public static Task Delay(float seconds, CancellationToken stop = default)
    {
        var due = Time.Now + seconds;
        return Until(() => Time.Now >= due, stop);
    }

    /// <summary>Tested once a frame, the first time in the next one.</summary>
    public static Task Until(Func<bool> condition, CancellationToken stop = default)
    {
        var done = new TaskCompletionSource();
        Action look = null!;
        look = () =>
        {
            if (stop.IsCancellationRequested) done.TrySetCanceled(stop);
            else if (condition()) done.TrySetResult();
            else GameThread.Post(look);
        };
        GameThread.Post(look);
        return done.Task;
    }
}

/// <summary>Cancels what it is given to after some seconds of game time, or when another token is cancelled.</summary>
internal sealed class GameTimeLimit : IDisposable
{
    private readonly CancellationTokenSource _source;

    public GameTimeLimit(float seconds, CancellationToken other = default)
    {
        _source = CancellationTokenSource.CreateLinkedTokenSource(other);
        _ = CancelAfter(seconds, _source.Token);
    }

    public CancellationToken Token => _source.Token;

    public void Dispose()
    {
        _source.Cancel(); // ends the wait below
        _source.Dispose();
    }

    private async Task CancelAfter(float seconds, CancellationToken stop)
    {
        await GameTime.Delay(seconds, stop);
        if (!stop.IsCancellationRequested) _source.Cancel();
    }
}
