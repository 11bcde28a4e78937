namespace Korvane.Game.Publisher;

/// <summary>Asks the player to rate the game in its store.</summary>
public static class OrvantaStoreReview
{
    private sealed class State : Sole<State>
    {
        public bool IsRunning { get; set; }
    }

    /// <summary>Shows the store's window and tells whether it came. A desktop has none.</summary>
    public static Action<Action<bool>> Store { get; set; } = static then => then(false);

    public static void RequestReview(Action<bool> callback)
    {
        var state = State.GetInstance();
        if (state.IsRunning)
        {
            OrvantaLog.Log("RATE-US", "Review request ignored, another request is already running");
            return;
        }
        state.IsRunning = true;
        try
        {
            Store(isShown => GameThread.Post(() => Finish(isShown)));
        }
        catch (Exception error)
        {
            OrvantaLog.Log("RATE-US", "Google Play review request failed: " + error.Message);
            Finish(false);
        }

        void Finish(bool isShown)
        {
            state.IsRunning = false;
            callback(isShown);
        }
    }
}
