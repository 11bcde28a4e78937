/*
 * Takes an interstitial from request to dismissal. RequestInterstitial loads a unit and its answer
 * comes to the loaded or failed handler; showInterstitial hands a unit to the mediation, and the
 * shown, dismissed or failed-to-show handler follows. The handlers share _interstitials, which
 * holds the units, the cycle number and the show time, and _veltroInterstitialAd, which every
 * request replaces. When the unit stands in for a rewarded film, the last three handlers pass
 * control to the replacement methods and raise no interstitial events of their own.
 */
using static Korvane.Game.Publisher.VeltroInterstitialAd;

namespace Korvane.Game.Publisher;

// Films between two runs.
public sealed partial class VTAdvertisementManager
{
    private VeltroInterstitialAd _veltroInterstitialAd = new();

    /// <summary>The single unit has a film.</summary>
    private bool _isInterstitialReady;

    /// <summary>
    /// With a chain, an id it does not know is turned into its first unit. The cycle number rises
    /// only for the unit of index 0, or without a chain for High, so requests for units 0, 1, 2, 0
    /// fall into cycles 1, 1, 1, 2 when the count starts at 0. The record is made after that step,
    /// so that it carries the new number.
    /// </summary>
    private void RequestInterstitial(string adUnitId)
    {
        Note("RequestInterstitial: " + adUnitId);
        if (_interstitials.Chain is { } chain)
        {
            var unit = chain.GetUnit(adUnitId) ?? chain.GetFirstUnit();
            if (unit.Index == 0) _interstitials.CycleId++;
            adUnitId = unit.Id;
        }
        else if (adUnitId == _interstitials.High) _interstitials.CycleId++;
        var record = Ilrd.CreateIlrd(adUnitId, _interstitials.Format, _interstitials.CycleId);
        _interstitials.Chain?.Describe(record, adUnitId);
        Report("OnInterstitialRequested", record);
        Publishing?.AdLoad(adUnitId);
        // The handlers read AdUuid from this field, so the new object has to be in place before
        // Load can bring an answer.
        _veltroInterstitialAd = new VeltroInterstitialAd();
        Load(_interstitials, adUnitId);
    }

    private void OnInterstitialLoadedEvent(string adUnitId, AdInfo info)
    {
        // Or-ing keeps the flag when another unit loads; a plain assignment would forget a single
        // unit that is still loaded.
        _isInterstitialReady |= adUnitId == _interstitials.Single;
        var found = _veltroInterstitialAd; // the next request makes a new one
        var record = Ilrd.CreateIlrd(info, _interstitials.Format, _interstitials.CycleId, isUsedEcpm: true);
        // Revenue is for one showing, and times 1000 it is the price of a thousand: 0.012 becomes
        // 12.
        var multiplier = TakeFind(_interstitials, adUnitId, info.Revenue * 1000.0);
        _interstitials.Chain?.Describe(record, adUnitId, multiplier);
        Report("OnInterstitialLoadedEvent", record);
        Publishing?.AdLoaded(found.AdUuid, info.CreativeId, info.LatencyMillis);
        Publishing?.AdLoadedDetails(adUnitId, found.AdUuid, info.NetworkName, PPAdFormat.Interstitial, info.Revenue);
        _veltroInterstitialAd.VideoAdReady(record);
        OnVeltroAdsInterstitialLoadedEvent?.Invoke(info.NetworkName);
    }

    private void OnInterstitialFailedEvent(string adUnitId, AdError error)
    {
        var isSingle = adUnitId == _interstitials.Single;
        // Only a failure of the single unit touches the flag; a failed unit of the chain or ladder
        // says nothing about the single one.
        if (isSingle) _isInterstitialReady = false;
        StartRoutine(RequestAgain(_interstitials, isSingle ? null : adUnitId));
        var record = Ilrd.CreateError(error, adUnitId, _interstitials.Format, _interstitials.CycleId);
        _interstitials.Chain?.DescribeFailure(record, adUnitId);
        Report("OnInterstitialFailedEvent", record);
        Publishing?.AdLoadFailed(_veltroInterstitialAd.AdUuid, error.LatencyMillis, error.Code, error.Message);
        OnVeltroAdsInterstitialFailedEvent?.Invoke(new IronSourceError(error.NetworkErrorCode, error.Message));
    }

    /// <summary>Sends an event: ask when you are about to show one, not every frame.</summary>
    public bool isInterstitialReady()
    {
        var (unit, isReady) = (_interstitials.Single, _isInterstitialReady);
        // The flag counts only when there is neither chain nor ladder. Otherwise the answer is
        // whether SelectUnitToShow finds a unit, and a null becomes "" so that the event still has
        // a text and its length of 0 means not ready.
        if (_interstitials.Chain is not null || _interstitials.HasLadder)
        {
            unit = SelectUnitToShow(_interstitials) ?? "";
            isReady = unit.Length > 0;
        }
        Report("OnInterstitialUserShowCall", new Ilrd { adUnitId = unit, cycleId = _interstitials.CycleId, isReadyToShow = isReady });
        return isReady;
    }

    public void showInterstitial(InterstitialAdSource source)
    {
        _veltroInterstitialAd.ShowCalled(source);
        _interstitials.ShowRequestedAt = Utils.Timestamp();
        // IsReplacement also matches the record of the last replacement. If it stayed, a plain
        // showing of the same unit would be taken for a rewarded one.
        if (_replacementUnit is null) _activeReplacementImpression = null;
        // The single unit goes to Show whatever its flag says; with a chain or ladder nothing is
        // shown when no unit is found.
        var unit = _interstitials.Chain is null && !_interstitials.HasLadder ? _interstitials.Single : SelectUnitToShow(_interstitials);
        if (unit is not null) mediation.Show(AdKind.Interstitial, unit);
    }

    private void OnInterstitialShownEvent(string adUnitId, AdInfo info)
    {
        if (adUnitId == _interstitials.Single) _isInterstitialReady = false;
        _interstitials.Chain?.SetCycleStartUnit(adUnitId);
        var record = Ilrd.CreateIlrd(info, _interstitials.Format, _interstitials.CycleId, isUsedEcpm: true);
        _interstitials.Chain?.Describe(record, adUnitId, _interstitials.Chain.GetShownFloorMultiplier(adUnitId), includesFloor: false);
        var isReplacement = IsReplacement(adUnitId);
        if (isReplacement) record.isRewardedReplacement = true;
        Report("OnInterstitialShownEvent", record);
        // Leaves before the time and level marks below, so a film the player asked for does not
        // count here as the last unasked one.
        if (isReplacement)
        {
            BeginReplacement(adUnitId, record);
            return;
        }
        _activeReplacementImpression = null;
        _lastTimeAdDisplayed = Time.RealNow;
        _lastLevelAdDisplayed = Level.level;
        OnVeltroAdsInterstitialShownEvent?.Invoke();
    }

    private void OnInterstitialDismissedEvent(string adUnitId, AdInfo info)
    {
        if (adUnitId == _interstitials.Single) _isInterstitialReady = false;
        // Both are read before Refill, because a request it starts would put a new object into the
        // field. Without a noted show time the duration stays null.
        var (seen, duration) = (_veltroInterstitialAd, _interstitials.ShowRequestedAt is null ? null : _interstitials.EndShow());
        Refill(_interstitials, adUnitId);
        var record = Ilrd.CreateIlrd(info, _interstitials.Format, _interstitials.CycleId, isUsedEcpm: false);
        // FinishReplacement sets _replacementUnit to null, so a second dismissal of the same unit
        // takes the plain path and pays no second reward.
        if (adUnitId == _replacementUnit)
        {
            FinishReplacement(info, record);
            return;
        }
        seen.VideoClosed();
        record.displayDuration = duration;
        Report("OnInterstitialDismissedEvent", record);
        OnVeltroAdsInterstitialDismissedEvent?.Invoke();
        VeltroEventUtils.GetInstance().SendInterstitialEvents();
    }

    private void OnInterstitialFailedToShowEvent(string adUnitId, AdError error)
    {
        var isReplacement = adUnitId == _replacementUnit;
        _isInterstitialReady = false;
        // With a chain, a ready unit is tried first, then a missing one is requested, and when
        // none is missing the failed unit is asked for again. Without a chain the next request is
        // Single after Single, Mid after High, and High after any other unit.
        if (_interstitials.Chain is { } chain)
        {
            // Another film is on its way, so this failure is neither reported nor told to the
            // listeners.
            if (ShowReadyBefore(chain, adUnitId, isReplacement)) return;
            // Whoever asked hears of the failure below, so what is loaded now waits for the next call.
            if (chain.GetMissingUnit(0, id => IsReady(_interstitials, id)) is { } missing)
            {
                NoteChain($"Interstitial show fail, no fallback. Requesting unit[{missing.Index}]");
                RequestInterstitial(missing.Id);
            }
            else StartRoutine(RequestAgain(_interstitials, adUnitId));
        }
        else RequestInterstitial(adUnitId == _interstitials.Single ? _interstitials.Single : adUnitId == _interstitials.High
            ? _interstitials.Mid : _interstitials.High);
        var record = Ilrd.CreateError(error, adUnitId, _interstitials.Format, _interstitials.CycleId);
        if (isReplacement) record.isRewardedReplacement = true;
        else _veltroInterstitialAd.VideoFailedToPlay();
        Report("OnInterstitialFailedToShowEvent", record);
        Publishing?.AdFailed(_veltroInterstitialAd.AdUuid, "", error.LatencyMillis, error.Code, error.Message);
        // The player asked for a rewarded film, so the rewarded side goes on from here and the
        // interstitial failure event is not raised.
        if (isReplacement)
        {
            FallbackToRewardedAfterReplacementFailure();
            return;
        }
        _interstitials.ShowRequestedAt = null;
        OnVeltroAdsInterstitialAdShowFailedEvent?.Invoke();
    }

    /// <summary>
    /// Tries a ready unit of the chain in place of the failed one. True means a new show has been
    /// asked for and the caller must stop; false covers a unit outside the chain, no ready unit,
    /// and a fallback that may not replace a rewarded film.
    /// </summary>
    private bool ShowReadyBefore(PostBidAdUnitManager chain, string adUnitId, bool isReplacement)
    {
        if (chain.GetUnit(adUnitId) is not { } failed || chain.GetReadyUnitBefore(failed, id => IsReady(_interstitials, id)) is not { } fallback) return false;
        if (isReplacement)
        {
            // The fallback has a price of its own, so it has to beat the rewarded film anew.
            if (!IsInterstitialUnitEligibleForReplacement(fallback.Id))
            {
                OrvantaLog.Log("RW-REPLACEMENT", $"Fallback unit[{fallback.Index}] not eligible for replacement. Stopping chain");
                return false;
            }
            // Both ids have to move to the fallback. The dismissed handler compares with the first
            // and revenue with the second; an old id would lose the reward or the rewarded place.
            // The uuid and the place stay as they were.
            _replacementUnit = fallback.Id;
            _activeReplacementImpression = _activeReplacementImpression! with { AdUnitId = fallback.Id };
        }
        NoteChain($"Interstitial show fail for unit[{failed.Index}]. Fallback to unit[{fallback.Index}]");
        mediation.Show(AdKind.Interstitial, fallback.Id);
        return true;
    }
}
