/*
 * Describes one advertisement, or its failure, as a flat record that is turned into JSON. The
 * three factories fill the part known at that step: the request, the loaded advertisement or the
 * error. Callers can set the remaining public fields before ConvertToJson.
 */
using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

public static class VTAdFormat
{
    public const string Interstitial = "Fullscreen", RewardedAd = "Rewarded Video", Banner = "Banner";
}

/// <summary>The record that goes with every step of an advertisement.</summary>
public sealed class Ilrd
{
    /// <summary>
    /// CreateIlrd with an AdInfo fills either this or ecpm and leaves the other null.
    /// </summary>
    public double? revenue;
    [JsonProperty("eCPM")] public double? ecpm;
    public string? adUnitName;
    public double? floorMultiplier;
    [JsonProperty("previousECPM")] public double? previousEcpm;
    [JsonProperty("floorECPM")] public double? floorEcpm;
    public int? consecutiveFailCycles, maxConsecutiveFailCycles;

    /// <summary>An interstitial that was shown in the place of a rewarded film.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public bool? isRewardedReplacement;
    [JsonProperty("displayDurationMs", NullValueHandling = NullValueHandling.Ignore)] public long? displayDuration;
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public bool? grantedOnDismiss;

    public string? networkName, adUnitId, placement, networkPlacement, creativeId, adFormat;
    public int cycleId;
    public bool isReadyToShow;
    public string? errorMessage, adLoadFailInfo;

    public static Ilrd CreateIlrd(string adUnitId, string adFormat, int adCycleId) => new() { adUnitId = adUnitId, adFormat = adFormat, cycleId = adCycleId };

    /// <summary>
    /// The eCPM is the revenue of a thousand impressions: with isUsedEcpm a revenue of 0.004
    /// becomes an ecpm of 4 and revenue stays null. Without it revenue is 0.004 and ecpm is null.
    /// </summary>
    public static Ilrd CreateIlrd(AdInfo info, string adFormat, int adCycleId, bool isUsedEcpm) => new()
    {
        networkName = info.NetworkName, adUnitId = info.AdUnitId, placement = info.Placement,
        networkPlacement = info.NetworkPlacement, creativeId = info.CreativeId, adFormat = adFormat, cycleId = adCycleId,
        ecpm = isUsedEcpm ? info.Revenue * 1000.0 : null, revenue = isUsedEcpm ? null : info.Revenue,
    };

    public static Ilrd CreateError(AdError error, string adUnitId, string adFormat, int adCycleId) => new()
    {
        adUnitId = adUnitId, adFormat = adFormat, cycleId = adCycleId, errorMessage = error.Message, adLoadFailInfo = error.LoadFailInfo,
    };

    /// <summary>
    /// Field names are the JSON names unless an attribute gives another, so renaming a field
    /// changes the output. Null fields are written as null, except those marked to be ignored.
    /// MediationInfo is internal and therefore left out.
    /// </summary>
    public string ConvertToJson() => JsonConvert.SerializeObject(this);

    /// <summary>How the events of a placement name the film behind it.</summary>
    internal string MediationInfo => $"{creativeId}|{networkName}|{placement}";
}
