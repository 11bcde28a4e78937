/*
 * Joins the advertisement code to OrvantaCore through two small adapters and reports the built-in
 * network versions. FirstSceneLoading registers both adapters and needs OrvantaCore to exist
 * already; otherwise it logs a warning and registers nothing. From then on the core can pass
 * revenue to LtvManager, and start-up and events to VTAdvertisementManager. The version report
 * stands apart and reads only a build resource.
 */
using Newtonsoft.Json;

namespace Korvane.Game.Publisher;

/// <summary>Connects the advertisements with the other services.</summary>
public static class VeltroAdsLoad
{
    public static void FirstSceneLoading()
    {
        if (OrvantaCore.Instance is not { } core)
        {
            Log.Warning("VeltroAds failed to load due to uninitialized OrvantaCore. Check scene loading order.");
            return;
        }
        core.AddAdapters(new VeltroOrvantaManager());
        core.AddAdapters(new OrvantaAdsManager());
    }
}

public sealed class VeltroOrvantaManager : IVeltroAdsOrvantaAdapter
{
    public void LogLtv(float usdPrice, bool isCvServiceEnabled) => LtvManager.GetInstance().UpdateRevenue(usdPrice);
    public void LogIapLtv(float usdPrice) => LtvManager.GetInstance().UpdateIAPRevenue(usdPrice);
}

public sealed class OrvantaAdsManager : IOrvantaAdsAdapter
{
    public void StartAdManager() => VTAdvertisementManager.Instance.InitInternal();
    /// <summary>
    /// Goes through Existing, so an event that comes while there is no manager is dropped.
    /// </summary>
    public void TrackEvent(string eventName, IReadOnlyDictionary<string, string> parameters) =>
        VTAdvertisementManager.Existing?.mediation.TrackEvent(eventName, parameters);
}

/// <summary>Notes in the crash reports which versions of the advertisement networks were built in.</summary>
public static class MaxVersionReporter
{
    /// <summary>
    /// Nullable because Json.NET leaves a part that the text lacks as null.
    /// </summary>
    private sealed record Versions(Dictionary<string, NetworkVersion>? Networks);
    private sealed record NetworkVersion(string? Android);

    public static void ReportVersionsToCrashlytics()
    {
        if (BuildResources.Read("MaxNetworkVersions") is not { } text)
        {
            OrvantaLog.Log(nameof(MaxVersionReporter), "MAX network versions file not found");
            return;
        }
        try
        {
            // Text that is valid JSON but has no "Networks" ends here, while malformed text throws
            // and is logged below. A network "NetA" is reported under
            // "max_network_neta_android_adapter".
            if (JsonConvert.DeserializeObject<Versions>(text)?.Networks is not { } networks)
                OrvantaLog.Log(nameof(MaxVersionReporter), "Failed to parse MAX network versions data");
            else
                foreach (var (name, version) in networks) OrvantaLog.LogCustomKey($"max_network_{name.ToLowerInvariant()}_android_adapter", version.Android);
        }
        catch (JsonException error)
        {
            OrvantaLog.LogError(nameof(MaxVersionReporter), "Failed to report MAX versions to Crashlytics: " + error.Message, false);
        }
    }
}
