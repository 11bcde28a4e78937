namespace Korvane.Game.Publisher;

// Services that a build may bring along. The desktop has none of them, and each caller says what happens without.

/// <summary>Tells from which campaign a player came, and learns what he earns.</summary>
public interface IAdjustOrvantaAdapter
{
    string MaxRevenueSource { get; }
    void TrackEvent(string token);
    void GetAdid(Action<string> then);
    void TrackAdRevenue(string source, double revenue, string currency, string networkName, string adUnitId, string placement,
        string adFormat, string unit, IReadOnlyDictionary<string, string> extras);
    void TrackPurchaseRevenue(string token, double revenue, string currency);
    void SetDataSharing(bool accepted);
}

public interface IFacebookOrvantaAdapter
{
    void LogPurchase(float amount, string currency);
    void LogAdImpression(double revenue, string currency);
}

/// <summary>Learns of every purchase, for the player's lifetime value.</summary>
public interface IVeltroAdsOrvantaAdapter
{
    void LogLtv(float usdPrice, bool isCvServiceEnabled);
    void LogIapLtv(float usdPrice);
}

public interface ILiveOpsOrvantaAdapter;
public interface IPushOrvantaAdapter;
public interface IHelpDeskOrvantaAdapter;

/// <summary>Asks the player what may be collected.</summary>
public interface IUsercentricsOrvantaAdapter
{
    bool IsAnalyticsConsentSet { get; }
    bool AnalyticsConsent { get; }
    bool IsCrashConsentSet { get; }
    bool CrashConsent { get; }
}

/// <summary>The analytics of the parent company. Banners have no impression id.</summary>
public interface IPexorPublishingOrvantaAdapter
{
    void AdLoad(string adUnitId);
    void AdLoaded(string? impressionId, string creativeId, long latency);
    void AdLoadedDetails(string adUnitId, string? impressionId, string networkName, PPAdFormat format, double revenue);
    void AdLoadFailed(string? impressionId, long latency, string errorCode, string errorMessage);
    void AdClick(string? impressionId, string creativeId, long latency);
    void AdFailed(string? impressionId, string creativeId, long latency, string errorCode, string errorMessage);
    void AdImpression(string adUnitId, string? impressionId, PPAdFormat format, string networkName, string networkPlacement, double revenue,
        string revenuePrecision);
}

public enum PPAdFormat { Unknown, Banner, Interstitial, Rewarded }

/// <summary>Analytics and crash reports.</summary>
public interface IFirebaseOrvantaAdapter
{
    bool IsAvailable { get; }
    void Initialize(Action then);
    void SetAnalyticsCollectionEnabled(bool isEnabled);
    void GetAnalyticsInstanceId(Action<string> then);
    void SetAnalyticsConsent(bool accepted);
    void LogEvent(string name, IReadOnlyDictionary<string, object> parameters);
    void SetCrashUserId(string userId);
    void SetCrashCollectionEnabled(bool isEnabled);
    void SetCrashKey(string key, string value);
    void LogCrashMessage(string message);
    void RecordError(string message);
}

/// <summary>Passes the level events on to the advertisement network.</summary>
public interface IOrvantaAdsAdapter
{
    void StartAdManager();
    void TrackEvent(string eventName, IReadOnlyDictionary<string, string> parameters);
}
