/*
 * Takes a rewarded film from request to result. RequestRewardedAd loads a unit, showRewardedVideo
 * shows it or an interstitial that pays better, and the shown, reward and closed handlers follow.
 * _isRewardAvailable ties them together: cleared when a film appears, set by GrantReward, and read
 * at the close to tell the caller Finished or Skipped. _veltroRewardedAd holds the place and uuid
 * of the current film and is replaced by each request, so handlers that still need the old one
 * take it first.
 */
using static Korvane.Game.Publisher.VeltroRewardedAd;

namespace Korvane.Game.Publisher;

// Films that pay when they were seen to their end.
public sealed partial class VTAdvertisementManager
{
    private VeltroRewardedAd _veltroRewardedAd = new();

    /// <summary>The film on the screen has been seen.</summary>
    private bool _isRewardAvailable;

    private void RequestRewardedAd(string adUnitId)
    {
        Note("RequestRewardedAd: " + adUnitId);
        // A cycle starts with the first unit of the chain, or with High when there is no chain.
        // Unlike with interstitials, an id the chain does not know is requested as it stands and
        // starts no cycle.
        if (_rewarded.Chain is { } chain ? adUnitId == chain.Units[0].Id : adUnitId == _rewarded.High) _rewarded.CycleId++;
        var record = Ilrd.CreateIlrd(adUnitId, _rewarded.Format, _rewarded.CycleId);
        _rewarded.Chain?.Describe(record, adUnitId);
        Report("OnRewardedRequested", record);
        Publishing?.AdLoad(adUnitId);
        _veltroRewardedAd = new VeltroRewardedAd();
        Load(_rewarded, adUnitId);
    }

    private void OnRewardedVideoLoadedEvent(string adUnitId, AdInfo info)
    {
        var found = _veltroRewardedAd;
        var record = Ilrd.CreateIlrd(info, _rewarded.Format, _rewarded.CycleId, isUsedEcpm: true);
        var multiplier = TakeFind(_rewarded, adUnitId, info.Revenue * 1000.0);
        _rewarded.Chain?.Describe(record, adUnitId, multiplier);
        Report("OnRewardedVideoLoadedEvent", record);
        Publishing?.AdLoaded(found.AdUuid, info.CreativeId, info.LatencyMillis);
        Publishing?.AdLoadedDetails(adUnitId, found.AdUuid, info.NetworkName, PPAdFormat.Rewarded, info.Revenue);
        OnVeltroAdsRewardedVideoLoadedEvent?.Invoke(info.NetworkName);
    }

    private void OnRewardedVideoFailedEvent(string adUnitId, AdError error)
    {
        // With a chain, only units that belong to it are asked for again. Without one, the single
        // unit is passed as null and a rung by its id.
        if (_rewarded.Chain is not { } chain) StartRoutine(RequestAgain(_rewarded, adUnitId == _rewarded.Single ? null : adUnitId));
        else if (chain.GetUnit(adUnitId) is not null) StartRoutine(RequestAgain(_rewarded, adUnitId));
        var record = Ilrd.CreateError(error, adUnitId, _rewarded.Format, _rewarded.CycleId);
        _rewarded.Chain?.DescribeFailure(record, adUnitId);
        Report("OnRewardedVideoFailedEvent", record);
        Publishing?.AdLoadFailed(_veltroRewardedAd.AdUuid, error.LatencyMillis, error.Code, error.Message);
        // The old object is told of the failure before it is replaced, and only after the
        // publisher's service has read its uuid above.
        _veltroRewardedAd.VideoFailedToPlay();
        _veltroRewardedAd = new VeltroRewardedAd();
        OnVeltroAdsRewardedVideoFailedEvent?.Invoke(adUnitId, error.Message);
    }

    public bool isRewardedVideoAvailable() => IsMediationReady() && SelectUnitToShow(_rewarded) is not null;

    /// <summary>With nothing to show nothing happens: the caller watches for the film to appear.</summary>
    public void showRewardedVideo(RewardedAdCategory category, RewardedAdSource source, string item)
    {
        if (!IsMediationReady()) return;
        // Noted before any check on units, so the tap counts even if nothing can be shown; the
        // replacement record below also copies its place from this object.
        _veltroRewardedAd.ShowTapped(category, source, item);
        // A replacement unit that is no longer ready is taken to be on its way, and a second call
        // is dropped. If it is still ready, the choice is made anew.
        if (_replacementUnit is { } running && !IsReady(_interstitials, running))
        {
            OrvantaLog.Log("RW-REPLACEMENT", "showRewardedVideo ignored, replacement already in progress");
            return;
        }
        _rewarded.ShowRequestedAt = Utils.Timestamp();
        // Null when no interstitial qualifies, which also removes the mark of an earlier
        // replacement.
        _replacementUnit = GetRewardedReplacementInterstitialUnit();
        if (_replacementUnit is { } better)
        {
            // The uuid and place are copied now, because _veltroRewardedAd may be a new object by
            // the time the revenue comes.
            _activeReplacementImpression = new ReplacementImpression(better, _veltroRewardedAd.AdUuid, _veltroRewardedAd.Category,
                _veltroRewardedAd.Source, _veltroRewardedAd.Item);
            OrvantaLog.Log("RW-REPLACEMENT", "showRewardedVideo showing interstitial instead, unit: " + better);
            mediation.Show(AdKind.Interstitial, better);
        }
        else if (SelectUnitToShow(_rewarded) is { } unit) mediation.Show(AdKind.Rewarded, unit);
    }

    private void OnRewardedVideoShownEvent(string adUnitId, AdInfo info)
    {
        // Cleared at each showing, or a reward from the film before would make this one count as
        // finished.
        _isRewardAvailable = false;
        _rewarded.Chain?.SetCycleStartUnit(adUnitId);
        var record = Ilrd.CreateIlrd(info, _rewarded.Format, _rewarded.CycleId, isUsedEcpm: true);
        _rewarded.Chain?.Describe(record, adUnitId, _rewarded.Chain.GetShownFloorMultiplier(adUnitId), includesFloor: false);
        Report("OnRewardedVideoShownEvent", record);
        _veltroRewardedAd.VideoShown(record);
        OnVeltroAdsRewardedVideoShownEvent?.Invoke();
    }

    private void OnRewardedVideoReceivedRewardEvent(string adUnitId, AdInfo info)
    {
        Note($"OnRewardedVideoReceivedRewardEvent: {info}");
        _rewarded.Chain?.SetCycleStartUnit(adUnitId);
        Report("OnRewardedVideoReceivedRewardEvent", Ilrd.CreateIlrd(info, _rewarded.Format, _rewarded.CycleId, isUsedEcpm: false));
        GrantReward(info);
    }

    /// <summary>
    /// Common end of a reward event, a grant at the close and a replacement. The flag is set before
    /// the listeners run, and TellResult reads it later.
    /// </summary>
    private void GrantReward(AdInfo info)
    {
        _isRewardAvailable = true;
        OnVeltroAdsRewardedVideoReceivedRewardEvent?.Invoke(info.NetworkName);
        VeltroEventUtils.GetInstance().SendRewardedEvents();
    }

    private void OnRewardedVideoClosedEvent(string adUnitId, AdInfo info)
    {
        NoteRewardedEnd();
        // Taken before Refill, whose request would replace the object, so that a skip is noted on
        // the film that was seen.
        var (seen, duration) = (_veltroRewardedAd, _rewarded.ShowRequestedAt is null ? null : _rewarded.EndShow());
        Refill(_rewarded, adUnitId);
        // Applies only when no reward event came and the remote switch is on; a film already
        // rewarded is not paid again. It must come before TellResult, which would otherwise say
        // Skipped.
        var isGranted = !_isRewardAvailable && RemoteConfig.GetInstance().GetBool("tessarn_rewarded_grant_on_dismiss_enabled", false);
        if (isGranted)
        {
            OrvantaLog.Log("RW-GRANT", "Granting reward on dismiss");
            GrantReward(info);
        }
        TellResult(seen);
        var record = Ilrd.CreateIlrd(info, _rewarded.Format, _rewarded.CycleId, isUsedEcpm: false);
        record.displayDuration = duration;
        if (isGranted) record.grantedOnDismiss = true;
        Report("OnRewardedVideoClosedEvent", record);
        OnVeltroAdsRewardedVideoClosedEvent?.Invoke();
    }

    /// <summary>A film seen by choice puts the next unasked one off.</summary>
    private void NoteRewardedEnd()
    {
        _lastTimeRewardedDisplayed = Time.RealNow;
        // The interstitial shown handler writes the same mark, so with this switch on the level
        // distance starts again from here.
        if (_rewardedResetsInterLevelFrequency) _lastLevelAdDisplayed = Level.level;
    }

    /// <summary>
    /// Gives Finished or Skipped by the flag; Failed comes only from the handlers of a failed show.
    /// </summary>
    private void TellResult(VeltroRewardedAd seen)
    {
        if (!_isRewardAvailable) seen.VideoSkipped();
        rewardedAdResultCallback?.Invoke(_isRewardAvailable ? VTRewardedAdResult.Finished : VTRewardedAdResult.Skipped);
    }

    /// <summary>
    /// With a chain, a ready unit is shown instead, or a missing one is requested with its show
    /// pending; both leave early without telling the caller of a failure. Only when no unit is
    /// missing is the failed one asked for again and the failure reported. Without a chain the next
    /// request is Single after Single, Mid after High, and High after any other. A unit outside an
    /// existing chain brings no request, just the report.
    /// </summary>
    private void OnRewardedVideoFailedToPlayEvent(string adUnitId, AdError error)
    {
        if (_rewarded.Chain?.GetUnit(adUnitId) is { } failed)
        {
            var chain = _rewarded.Chain;
            if (chain.GetReadyUnitBefore(failed, id => IsReady(_rewarded, id)) is { } fallback)
            {
                NoteChain($"Rewarded show fail for unit[{failed.Index}]. Fallback to unit[{fallback.Index}]");
                mediation.Show(AdKind.Rewarded, fallback.Id);
                return;
            }
            if (chain.GetMissingUnit(0, id => IsReady(_rewarded, id)) is { } missing)
            {
                NoteChain($"Rewarded show fail, no fallback. Requesting unit[{missing.Index}]");
                // Set before the request, so that the mark is there whenever the load answers.
                _rewarded.PendingShow = missing.Id;
                RequestRewardedAd(missing.Id);
                return;
            }
            StartRoutine(RequestAgain(_rewarded, adUnitId));
        }
        else if (_rewarded.Chain is null)
            RequestRewardedAd(adUnitId == _rewarded.Single ? _rewarded.Single : adUnitId == _rewarded.High ? _rewarded.Mid : _rewarded.High);
        // Forgets the failed attempt, so a later close does not measure its duration from it.
        _rewarded.ShowRequestedAt = null;
        rewardedAdResultCallback?.Invoke(VTRewardedAdResult.Failed);
        Report("OnRewardedVideoFailedToPlayEvent", Ilrd.CreateError(error, adUnitId, _rewarded.Format, _rewarded.CycleId));
        Publishing?.AdFailed(_veltroRewardedAd.AdUuid, "", error.LatencyMillis, error.Code, error.Message);
        OnVeltroAdsRewardedVideoFailedToPlayEvent?.Invoke();
    }
}
