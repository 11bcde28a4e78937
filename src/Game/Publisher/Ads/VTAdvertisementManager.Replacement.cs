/*
 * Lets an interstitial stand in for a rewarded film when its loaded price is high enough.
 * showRewardedVideo asks here for a unit and fills two fields: _replacementUnit, which lasts while
 * the showing is under way, and _activeReplacementImpression, which outlives it. The interstitial
 * handlers then call BeginReplacement, FinishReplacement or
 * FallbackToRewardedAfterReplacementFailure. These raise the rewarded events, so listeners see a
 * rewarded film throughout.
 */
namespace Korvane.Game.Publisher;

// An interstitial that pays much better may be shown where a rewarded film was asked for. The player is paid when it closes.
public sealed partial class VTAdvertisementManager
{
    /// <summary>The rewarded place for which an interstitial stands in.</summary>
    public sealed record ReplacementImpression(string AdUnitId, string AdUuid, string Category, string Source, string Item);

    /// <summary>Stays until the next plain interstitial, since its revenue may be reported late.</summary>
    private ReplacementImpression? _activeReplacementImpression;

    /// <summary>The interstitial that is on its way for a rewarded film.</summary>
    private string? _replacementUnit;

    /// <summary>
    /// The record still matches after FinishReplacement has cleared the unit, so a shown event that
    /// comes after the dismissal is still marked as a replacement.
    /// </summary>
    private bool IsReplacement(string adUnitId) => adUnitId == _replacementUnit || adUnitId == _activeReplacementImpression?.AdUnitId;

    private string? GetRewardedReplacementInterstitialUnit() => RemoteConfig.GetInstance().GetBool("tessarn_rewarded_replacement_enabled", false)
        && SelectUnitToShow(_interstitials) is { } unit && IsInterstitialUnitEligibleForReplacement(unit) ? unit : null;

    /// <summary>
    /// Needs a rewarded film to compare with and a known price for both, since a missing price
    /// reads as 0.0 and refuses. The offer must be strictly higher: against 10 with a multiplier of
    /// 1.5, 15 fails and 15.01 passes.
    /// </summary>
    private bool IsInterstitialUnitEligibleForReplacement(string interstitialUnitId)
    {
        if (SelectUnitToShow(_rewarded) is not { } rewardedUnit) return false;
        var (offered, usual) = (_loadedEcpmByAdUnit.GetValueOrDefault(interstitialUnitId), _loadedEcpmByAdUnit.GetValueOrDefault(rewardedUnit));
        var multiplier = RemoteConfig.GetInstance().GetDouble("tessarn_rewarded_replacement_ecpm_multiplier", 1.0);
        if (offered <= 0.0 || usual <= 0.0 || offered <= usual * multiplier) return false;
        OrvantaLog.Log("RW-REPLACEMENT", FormattableString.Invariant($"Replacement eligible. inter {offered:F2} > rewarded {usual:F2} x {multiplier:F2}"));
        return true;
    }

    private void BeginReplacement(string adUnitId, Ilrd record)
    {
        // After the dismissal the reward is already granted and _veltroRewardedAd is a new object;
        // a late shown event must change neither.
        if (adUnitId == _replacementUnit)
        {
            _isRewardAvailable = false;
            _veltroRewardedAd.VideoShown(record);
        }
        OnVeltroAdsRewardedVideoShownEvent?.Invoke();
    }

    private void FinishReplacement(AdInfo info, Ilrd record)
    {
        record.isRewardedReplacement = true;
        // The show time lies with the rewarded units, because showRewardedVideo stamped it there.
        record.displayDuration = _rewarded.ShowRequestedAt is null ? null : _rewarded.EndShow();
        Report("OnInterstitialDismissedEvent", record);
        // Cleared before the listeners are called, so one that asks for the next film at once is
        // not turned away by the old replacement.
        _replacementUnit = null;
        NoteRewardedEnd();
        _veltroRewardedAd = new VeltroRewardedAd();
        GrantReward(info);
        // GrantReward has just set _isRewardAvailable, so the result is Finished.
        TellResult(_veltroRewardedAd);
        OnVeltroAdsRewardedVideoClosedEvent?.Invoke();
    }

    /// <summary>
    /// Clears both marks first, so that what follows counts as an ordinary rewarded film. If one is
    /// ready it is shown with a fresh show time and the caller hears of no failure; only without
    /// one is the result Failed.
    /// </summary>
    private void FallbackToRewardedAfterReplacementFailure()
    {
        _replacementUnit = null;
        _activeReplacementImpression = null;
        if (SelectUnitToShow(_rewarded) is { } unit)
        {
            OrvantaLog.Log("RW-REPLACEMENT", "Replacement show failed. Falling back to rewarded, unit: " + unit);
            _rewarded.ShowRequestedAt = Utils.Timestamp();
            mediation.Show(AdKind.Rewarded, unit);
            return;
        }
        OrvantaLog.Log("RW-REPLACEMENT", "Replacement show failed. No rewarded ad to fall back to");
        _rewarded.ShowRequestedAt = null;
        _veltroRewardedAd.VideoFailedToPlay();
        _veltroRewardedAd = new VeltroRewardedAd();
        rewardedAdResultCallback?.Invoke(VTRewardedAdResult.Failed);
        OnVeltroAdsRewardedVideoFailedToPlayEvent?.Invoke();
    }
}
