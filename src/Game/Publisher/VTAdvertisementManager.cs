/*
 * Plays the part of an advertisement network by opening a window whose buttons raise the same
 * kinds of event a film would. Callers run init first, ask whether a film is ready, then show one
 * and learn the outcome through static events. Both kinds of film share the one StandIn window, so
 * while it is open neither is ready.
 */
namespace Korvane.Game.Publisher;

public static class VeltroInterstitialAd
{
    public enum InterstitialAdSource { InLevel, LevelComplete, LevelFail, Restart, InMeta, InSideLoop, Other }
}

public static class VeltroRewardedAd
{
    public enum RewardedAdCategory { Upgrade, Cosmetic, Booster, Income, Gatcha, Level, Other }
    public enum RewardedAdSource { NormalLevel, Shop, SpecialLevel, Meta, IapStore, LiveEvent, Other }
}

/// <summary>
/// The advertisement network. A desktop has none: a window stands in for each film, which the player can see to its end,
/// leave, or see fail. It is ready at once.
/// </summary>
public class VTAdvertisementManager : PersistentSingleton<VTAdvertisementManager>
{
    private const string NetworkName = "stand-in";

    public bool _isMediationInitialized { get; private set; }

    /// <summary>
    /// Static, so handlers outlive the manager object and must be removed by whoever added them.
    /// </summary>
    public static event Action? OnVeltroAdsSdkInitializedEvent;
    public static event Action? OnVeltroAdsInterstitialShownEvent, OnVeltroAdsInterstitialDismissedEvent, OnVeltroAdsInterstitialAdShowFailedEvent;
    public static event Action? OnVeltroAdsRewardedVideoShownEvent, OnVeltroAdsRewardedVideoFailedToPlayEvent, OnVeltroAdsRewardedVideoClosedEvent;

    /// <summary>With the name of the network.</summary>
    public static event Action<string>? OnVeltroAdsRewardedVideoReceivedRewardEvent;

    public void init(bool isDebugEnabled)
    {
        if (_isMediationInitialized) return;
        // Set before the event, so a handler finds films ready and a nested init returns at once.
        // Whoever subscribes later gets no event from this object and must read the flag.
        _isMediationInitialized = true;
        OnVeltroAdsSdkInitializedEvent?.Invoke();
    }

    public bool isInterstitialReady() => _isMediationInitialized && !StandIn.IsOpen;
    public bool isRewardedVideoAvailable() => _isMediationInitialized && !StandIn.IsOpen;

    public void showInterstitial(VeltroInterstitialAd.InterstitialAdSource source)
    {
        // Ends without any event, unlike a rewarded film, so a caller that waits for dismissal
        // must check readiness first.
        if (!isInterstitialReady()) return;
        StandIn.Show("ad", "ADVERTISEMENT", "A short film would play here.",
            ("CONTINUE", Look.Go, static () => OnVeltroAdsInterstitialDismissedEvent?.Invoke()),
            ("IT FAILS", Look.Quiet, static () => OnVeltroAdsInterstitialAdShowFailedEvent?.Invoke()));
        OnVeltroAdsInterstitialShownEvent?.Invoke();
    }

    public virtual void showRewardedVideo(VeltroRewardedAd.RewardedAdCategory category, VeltroRewardedAd.RewardedAdSource source, string item)
    {
        if (!isRewardedVideoAvailable())
        {
            // Reported as a failure, so a caller waiting for the outcome is not left hanging.
            OnVeltroAdsRewardedVideoFailedToPlayEvent?.Invoke();
            return;
        }
        StandIn.Show("ad", "ADVERTISEMENT", "A short film would play here.\nSee it to the end for the reward.",
            ("SEEN TO THE END", Look.Go, static () =>
            {
                // The reward comes before the closing, so a handler of the closing already knows
                // whether it was earned. Leaving early raises the closing alone, and a failure
                // raises neither of these two.
                OnVeltroAdsRewardedVideoReceivedRewardEvent?.Invoke(NetworkName);
                OnVeltroAdsRewardedVideoClosedEvent?.Invoke();
            }),
            ("LEAVE EARLY", Look.Neutral, static () => OnVeltroAdsRewardedVideoClosedEvent?.Invoke()),
            ("IT FAILS", Look.Quiet, static () =>
            {
                ToastMessages.instance?.LoadToast("NO ADVERTISEMENT AVAILABLE", toastType.red);
                OnVeltroAdsRewardedVideoFailedToPlayEvent?.Invoke();
            }));
        OnVeltroAdsRewardedVideoShownEvent?.Invoke();
    }
}
