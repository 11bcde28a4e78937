namespace Korvane.Game.Publisher;

public enum AdKind { Interstitial, Rewarded, Banner }

/// <summary>An advertisement that was found. The revenue is that of one showing, in dollars.</summary>
public sealed record AdInfo(string AdUnitId, string NetworkName, string Placement = "", string NetworkPlacement = "", string CreativeId = "",
    double Revenue = 0.0, string RevenuePrecision = "", string AdFormat = "", long LatencyMillis = 0L);

public sealed record AdError(string Code, string Message, int NetworkErrorCode = 0, string LoadFailInfo = "", long LatencyMillis = 0L);

/// <summary>
/// Whoever finds and plays advertisements. A unit is loaded, is ready for one showing then, and is loaded again.
/// It answers through the listener, now or later, in a frame of the game.
/// </summary>
public interface IMediation
{
    /// <summary>The listener hears of it when advertisements can be loaded.</summary>
    void Initialize(IMediationListener listener, string sdkKey, bool isVerbose);

    void Load(AdKind kind, string adUnitId);
    bool IsReady(AdKind kind, string adUnitId);
    void Show(AdKind kind, string adUnitId);

    // What a network may want to know

    void SetExtraParameter(string key, string value) { }
    void SetUnitParameter(AdKind kind, string adUnitId, string key, string value) { }

    /// <summary>For the next request of the unit.</summary>
    void SetLocalParameter(AdKind kind, string adUnitId, string key, object value) { }
    void SetUserId(string userId) { }

    /// <summary>The categories of each segment that the player belongs to.</summary>
    void SetSegments(IReadOnlyDictionary<int, List<int>> segments) { }
    void SetDoNotSell(bool value) { }
    void SetHasUserConsent(bool value) { }
    void TrackEvent(string eventName, IReadOnlyDictionary<string, string> parameters) { }
    void ShowMediationDebugger() { }

    // Banners: loading one creates it at the lower edge

    void HideBanner(string adUnitId) { }
    void DestroyBanner(string adUnitId) { }
    void SetBannerBackground(string adUnitId, Colour colour) { }

    /// <summary>In pixels.</summary>
    float BannerHeight => 0f;
}

public interface IMediationListener
{
    void OnInitialized();
    void OnLoaded(AdKind kind, string adUnitId, AdInfo info);
    void OnLoadFailed(AdKind kind, string adUnitId, AdError error);
    void OnShown(AdKind kind, string adUnitId, AdInfo info);
    void OnShowFailed(AdKind kind, string adUnitId, AdError error);
    void OnClicked(AdKind kind, string adUnitId, AdInfo info);
    void OnHidden(AdKind kind, string adUnitId, AdInfo info);
    void OnRewarded(string adUnitId, AdInfo info);
    void OnBannerFolded(string adUnitId, AdInfo info, bool isExpanded);

    /// <summary>May come from any thread.</summary>
    void OnRevenuePaid(AdKind kind, string adUnitId, AdInfo info);
}

/// <summary>Asks a second market for a bid before the first request of a unit. A build without an account has none.</summary>
public interface IBidding
{
    void Initialize(string appId);

    /// <summary>Answers with the bid, or with the reason why there is none.</summary>
    void Request(string slotId, int width, int height, Action<object> success, Action<string> failure);
}

/// <summary>The names of the advertisement places in the publisher's account. They belong to a release; the films of the game need none.</summary>
public static class VeltroApplovinIDs
{
    public const string AppKey = "";
    public const string BannerAdUnitAndroid = "b000000000000000", InterstitialAdUnitAndroid = "1000000000000000", RewardedAdUnitAndroid = "2000000000000000";
    public const string AmazonAppIdAndroid = "", AmazonBannerSlotIdAndroid = "", AmazonInterstitialVideoSlotIdAndroid = "",
        AmazonRewardedVideoSlotIdAndroid = "";

    /// <summary>High, mid and normal price.</summary>
    public static readonly string[] InterstitialLadder = ["", "", ""], RewardedLadder = ["", "", ""], TestInterstitialLadder = ["", "", ""],
        TestRewardedLadder = ["", "", ""];

    /// <summary>Slots a, b and c.</summary>
    public static readonly string[] PostbidInterstitial = ["100000000000000a", "100000000000000b", "100000000000000c"],
        PostbidRewarded = ["200000000000000a", "200000000000000b", "200000000000000c"];
}
