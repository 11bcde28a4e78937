/*
 * Passes the revenue of one showing to the attribution service, revenue forwarding, the lifetime
 * value, Firebase, Facebook and the publisher's service. OnRevenuePaid posts the work, LogRevenue
 * chooses the names for the kind of advertisement, and ExtrasFor adds the place it was shown in.
 * The uuid and the place come from the current film objects, or from the replacement record when
 * that names the same unit.
 */
namespace Korvane.Game.Publisher;

// What a showing pays, told to everybody who wants to know.
public sealed partial class VTAdvertisementManager
{
    /// <summary>
    /// The film objects are read when the posted call runs, not when the mediation reports, so what
    /// they hold by then is what is sent.
    /// </summary>
    void IMediationListener.OnRevenuePaid(AdKind kind, string adUnitId, AdInfo info) => GameThread.Post(() => LogRevenue(kind, info));

    private void LogRevenue(AdKind kind, AdInfo info)
    {
        // Without an attribution service nothing of it is reported, the player's worth included.
        if (OrvantaCore.Instance is not { adjustAdapter: { } adjust } core) return;
        // Any kind other than the first two is reported as a banner and has no uuid. An
        // interstitial shown for a rewarded film keeps its interstitial format; only the extras
        // tell of the rewarded place.
        var (format, publishingFormat, uuid) = kind switch
        {
            AdKind.Interstitial => (VTAdFormat.Interstitial, PPAdFormat.Interstitial, _veltroInterstitialAd.AdUuid),
            AdKind.Rewarded => (VTAdFormat.RewardedAd, PPAdFormat.Rewarded, _veltroRewardedAd.AdUuid),
            _ => (VTAdFormat.Banner, PPAdFormat.Banner, null),
        };
        adjust.TrackAdRevenue(adjust.MaxRevenueSource, info.Revenue, "USD", info.NetworkName, info.AdUnitId, info.Placement, info.AdFormat, info.AdUnitId,
            ExtrasFor(kind, format, info));
        _revenueForwardingUtils?.UpdateRevenue(info.Revenue);
        LtvManager.GetInstance().UpdateRevenue((float)info.Revenue);
        // Firebase and Facebook are optional, and one that is absent does not hold up the others.
        if (core.firebaseAdapter is { } firebase)
        {
            var parameters = new Dictionary<string, object>
            {
                ["ad_platform"] = "applovin_max", ["ad_source"] = info.NetworkName, ["ad_unit_name"] = info.AdUnitId,
                ["ad_format"] = format, ["value"] = info.Revenue, ["currency"] = "USD",
            };
            firebase.LogEvent("ad_impression", parameters);
            firebase.LogEvent("custom_ad_impression", parameters);
        }
        core.facebookAdapter?.LogAdImpression(info.Revenue, "USD");
        Publishing?.AdImpression(info.AdUnitId, uuid, publishingFormat, info.NetworkName, info.NetworkPlacement, info.Revenue, info.RevenuePrecision);
    }

    private Dictionary<string, string> ExtrasFor(AdKind kind, string format, AdInfo info)
    {
        var extras = new Dictionary<string,
            string> { ["ad_format"] = format, ["network_placement"] = info.NetworkPlacement, ["creative_id"] = info.CreativeId };
        // A replacement is known by its record and not by _replacementUnit, which is already null
        // once the film has closed. Its uuid and place also come from the record, because
        // FinishReplacement has by then put a new object into _veltroRewardedAd. A plain
        // interstitial adds only its uuid and source, and a banner keeps the three common entries.
        if (kind == AdKind.Rewarded) AddPlace(_veltroRewardedAd.AdUuid, _veltroRewardedAd.Category, _veltroRewardedAd.Source, _veltroRewardedAd.Item);
        else if (kind == AdKind.Interstitial && _activeReplacementImpression is { } place && place.AdUnitId == info.AdUnitId)
        {
            extras["is_rewarded_replacement"] = "true";
            AddPlace(place.AdUuid, place.Category, place.Source, place.Item);
        }
        else if (kind == AdKind.Interstitial)
        {
            extras["ad_uuid"] = _veltroInterstitialAd.AdUuid;
            extras["ad_placement_source"] = _veltroInterstitialAd.Source;
        }
        return extras;

        void AddPlace(string uuid, string category, string source, string item)
        {
            extras["ad_uuid"] = uuid;
            extras["ad_placement_category"] = category;
            extras["ad_placement_source"] = source;
            extras["ad_placement_item"] = item;
        }
    }
}
