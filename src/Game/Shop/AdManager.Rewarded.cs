/*
 * Leads one rewarded film from the request to its end, with _rewarded as the sign that one is
 * open. ShowRewardedVideo refuses or opens a request, the Handle methods follow the network's
 * events, and every opened request ends in FinishRewarded. Payment and end are separate:
 * HandleRewardReceived pays, while the completion callback waits for the close. Reach writes each
 * stage into a breadcrumb in the save, and ReportInterruptedRewarded reports at the next start one
 * that was never removed.
 */
using System.Globalization;
using Newtonsoft.Json;
using static Korvane.Game.Publisher.VeltroRewardedAd;

namespace Korvane.Game.Shop;

// One rewarded advertisement at a time, from the request to its end.
public partial class AdManager
{
    /// <summary>Lies in the save while an advertisement is open: the next start finds it when the game died meanwhile.</summary>
    public sealed class RewardedBreadcrumb
    {
        /// <summary>
        /// The field names are the keys of the stored JSON, so a renamed field is no longer filled
        /// from a breadcrumb written before.
        /// </summary>
        public string requestId = "", item = "", category = "", source = "";
        public int rewardAmount;
        public bool sdkReady, wasShown, rewardReceived;
        public string lastStage = "", lastUpdatedUtc = "";
        public float realtimeSinceStartup;
        public string networkName = "";
    }

    private const string RewardedBreadcrumbSaveKey = "rewarded_ad_breadcrumb_v1";

    /// <summary>
    /// Lives from the accepted request until FinishRewarded. Completed is called at the end with
    /// the result, Confirmed only when the reward comes.
    /// </summary>
    private sealed record RewardedRequest(string Item, int Amount, Action<bool>? Completed)
    {
        /// <summary>Pays, and is gone afterwards.</summary>
        public Action? Confirmed { get; set; }
        public bool WasShown { get; set; }
        public bool HasSucceeded { get; set; }
    }

    /// <summary>
    /// Null means that no film is open. The handlers check it first, so that late events change
    /// nothing.
    /// </summary>
    private RewardedRequest? _rewarded;
    private RewardedBreadcrumb? _rewardedBreadcrumb;
    /// <summary>
    /// Runs from the request until the film is shown or the request ends.
    /// </summary>
    private Routine? _rewardedPresentationWatchdog;

    /// <summary>Who closes the game on the last picture of a film has earned its reward.</summary>
    private OwedReward? _owedForFilm;

    public bool IsRewardedInProgress => _rewarded is not null;

    public void ShowRewardedVideo(RewardedAdCategory category, RewardedAdSource source, string item, Action<bool>? onComplete) =>
        ShowRewardedVideo(category, source, item, 1, onComplete, null);

    /// <summary>The reward is paid by <paramref name="onRewardConfirmed"/> as soon as it is earned, so that nothing after it can lose it.</summary>
    public void ShowRewardedVideo(RewardedAdCategory category, RewardedAdSource source, string item, int rewardAmount, Action<bool>? onComplete,
        Action? onRewardConfirmed)
    {
        // The first reason that applies wins. With none the tuple is default, its stage is null,
        // and the pattern below does not match.
        var refusal = IsRewardedInProgress ? ("blocked_in_progress", "Rewarded already in progress, ignoring request.")
            : !_isSdkInitialized ? ("blocked_sdk_not_initialized", "SDK not initialized, cannot show rewarded.")
            : !IsRewardedVideoReady ? ("blocked_not_ready", "Rewarded video not ready in SDK.")
            : default;
        if (refusal is (not null, _) and var (stage, reason))
        {
            Log.Info($"[RewardedBreadcrumb] stage={stage}, item={item}, category={category}, source={source}, sdk_ready={IsRewardedVideoReady}, " +
                $"reward_amount={rewardAmount}");
            Note(reason);
            // No message while another film is open, since that request is still going on. The
            // caller hears false in each case.
            if (!IsRewardedInProgress) SayNothingIsShown();
            onComplete?.Invoke(false);
            return;
        }

        // Set before the network is called, so that events raised during that call already find
        // their request.
        _rewarded = new RewardedRequest(item, rewardAmount, onComplete) { Confirmed = onRewardConfirmed };
        _rewardedBreadcrumb = new RewardedBreadcrumb
        {
            requestId = Guid.NewGuid().ToString("N"), item = item, category = category.ToString(), source = source.ToString(),
            rewardAmount = rewardAmount, sdkReady = true,
        };
        Reach("show_requested");
        TrackRewardedTapped(item);
        // Started before the call for the same reason: a film shown at once can then stop it.
        _rewardedPresentationWatchdog = StartRoutine(GiveUpWhenNothingIsShown());
        Reach("sdk_show_invoked");
        Note($"Rewarded show requested — Category: {category}, Source: {source}, Item: {item}, RewardAmount: {rewardAmount}");
        try
        {
            Network.showRewardedVideo(category, source, item);
        }
        catch (Exception error)
        {
            Log.Error("[AdManager] a rewarded advertisement", error);
            Reach("sdk_show_exception");
            // A throwing network raises no event to wait for, so the request is ended here, and
            // the caller gets false.
            FinishRewarded(false, "SDK threw while requesting show");
            return;
        }
        // Sent when the network took the request without throwing, not when the first picture
        // appears; HandleRewardedShown marks that.
        TrackRewardedStarted(item);
    }

    private IEnumerator<Wait> GiveUpWhenNothingIsShown()
    {
        yield return Wait.RealSeconds(_rewardedPresentationTimeoutSeconds);
        // Matches only an open request that was not shown. If it is gone or on the screen, there
        // is nothing to give up.
        if (_rewarded is not { WasShown: false }) yield break;
        Reach("presentation_timeout");
        SayNothingIsShown();
        FinishRewarded(false, "timed out waiting for SDK show callback");
    }

    private static void SayNothingIsShown() => ToastMessages.instance?.LoadToast("No film is available right now.", toastType.red);

    /// <summary>
    /// From here the time limit no longer applies, so a long film is not cut off; its end comes
    /// from the network's events.
    /// </summary>
    private void HandleRewardedShown()
    {
        if (_rewarded is null) return;
        _rewarded.WasShown = true;
        _rewardedPresentationWatchdog?.Stop();
        Reach("shown");
        Note("Rewarded shown.");
    }

    private void HandleRewardReceived(string networkName)
    {
        if (_rewarded is not { } request)
        {
            Note($"Ignoring late rewarded confirmation from {networkName}.");
            return;
        }
        // Set before Reach below, which copies it into the breadcrumb.
        request.HasSucceeded = true;
        // If the game closes before the close event, this ends the request as a success.
        // FinishRewarded cancels it on the usual way.
        _owedForFilm = OwedRewards.Add(1f, _ => FinishRewarded(true, "game closed"));
        Reach("reward_received", networkName);
        var pay = request.Confirmed;
        // Taken out before it is called, so a second reward event for the same request pays
        // nothing more.
        request.Confirmed = null;
        pay?.Invoke();
        Note("Rewarded reward received — Network: " + networkName);
    }

    private void HandleRewardedFailed()
    {
        if (_rewarded is null) return;
        Reach("failed_to_play");
        SayNothingIsShown();
        FinishRewarded(false, "SDK reported failed to play");
    }

    /// <summary>
    /// Closing decides by HasSucceeded: a film closed before its reward came ends as failed.
    /// </summary>
    private void HandleRewardedClosed()
    {
        if (_rewarded is not { } request)
        {
            Note("Ignoring late rewarded close event.");
            return;
        }
        Reach("closed");
        Note($"Rewarded closed — Succeeded: {request.HasSucceeded}");
        if (request.HasSucceeded)
        {
            // A rewarded film counts like an interstitial. With the starting cooldown of 2400
            // seconds, none follows for 40 minutes.
            _lastInterstitialShownTime = Time.RealNow;
            Note("Interstitial cooldown reset due to rewarded view.");
            TrackRewardedCompleted(request.Item, request.Amount);
        }
        FinishRewarded(request.HasSucceeded, "SDK closed");
    }

    /// <summary>
    /// The single way out. All state is cleared before the callbacks run, so a second call returns
    /// at once and a callback may ask for the next film.
    /// </summary>
    private void FinishRewarded(bool isSuccess, string reason)
    {
        if (_rewarded is not { } request) return;
        _rewarded = null;
        _owedForFilm?.Cancel();
        Network.DropPendingShow();
        _rewardedPresentationWatchdog?.Stop();
        _rewardedBreadcrumb = null;
        // A film that ended in order must leave no breadcrumb, or the next start would report it
        // as interrupted.
        SavePrefs.DeleteKey(RewardedBreadcrumbSaveKey);
        if (isSuccess) Note($"Rewarded completed ({reason}) — Item: {request.Item}, RewardAmount: {request.Amount}");
        else
        {
            TrackRewardedFailed(request.Item);
            Note($"Rewarded failed ({reason}) — Item: {request.Item}");
        }
        // The asker comes before the general listeners, and both come after the tracking.
        request.Completed?.Invoke(isSuccess);
        OnRewardedVideoCompleted?.Invoke(isSuccess);
    }

    /// <summary>
    /// Does nothing without an open breadcrumb. It must run before FinishRewarded, which drops both
    /// the breadcrumb and the request that the flags are read from.
    /// </summary>
    private void Reach(string stage, string? networkName = null)
    {
        if (_rewardedBreadcrumb is not { } crumb) return;
        crumb.lastStage = stage;
        crumb.wasShown = _rewarded is { WasShown: true };
        crumb.rewardReceived = _rewarded is { HasSucceeded: true };
        crumb.lastUpdatedUtc = Clock.UtcNow.ToString("O", CultureInfo.InvariantCulture);
        crumb.realtimeSinceStartup = (float)Time.RealNow;
        // Stages without a network name keep the one noted earlier.
        crumb.networkName = networkName ?? crumb.networkName;
        SavePrefs.NoteString(RewardedBreadcrumbSaveKey, JsonConvert.SerializeObject(crumb));
        Report("updated", crumb);
    }

    /// <summary>
    /// Called from Start, before a new request can write over the stored breadcrumb. It only
    /// reports and pays nothing.
    /// </summary>
    private void ReportInterruptedRewarded()
    {
        var text = SavePrefs.GetString(RewardedBreadcrumbSaveKey);
        if (text.Length == 0) return;
        try
        {
            // JSON that parses but has no request ID counts as malformed, as a real breadcrumb
            // gets its ID when it is made.
            if (JsonConvert.DeserializeObject<RewardedBreadcrumb>(text) is { requestId.Length: > 0 } crumb)
            {
                Report("interrupted", crumb);
                Note($"Reporting interrupted rewarded request {crumb.requestId} from stage {crumb.lastStage}.");
            }
            else Note("Discarding malformed rewarded breadcrumb without a request ID.");
        }
        catch (JsonException error)
        {
            Note("Discarding unreadable rewarded breadcrumb: " + error.Message);
        }
        // Removed whether it was reported, malformed or unreadable, so that one interruption is
        // not told at every start.
        SavePrefs.DeleteKey(RewardedBreadcrumbSaveKey);
    }

    private static void Report(string label, RewardedBreadcrumb c) => Log.Info(string.Create(CultureInfo.InvariantCulture,
        $"[RewardedBreadcrumb:{label}] request_id={c.requestId}, stage={c.lastStage}, item={c.item}, category={c.category}, source={c.source}, " +
            $"network={c.networkName}, sdk_ready={c.sdkReady}, was_shown={c.wasShown}, reward_received={c.rewardReceived}, reward_amount={c.rewardAmount}, " +
            $"last_updated_utc={c.lastUpdatedUtc}, elapsed_seconds={c.realtimeSinceStartup}"));

    /// <summary>
    /// Notes whether the game was in the background when a film broke off; with no film open Reach
    /// returns at once.
    /// </summary>
    protected override void OnApplicationPause(bool paused) => Reach(paused ? "app_paused" : "app_resumed");
}
