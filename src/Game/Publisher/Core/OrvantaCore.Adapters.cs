/*
 * Collects the adapters a build hands over and sorts them into one typed field for each kind of
 * service. AddAdapters only fills the list; the core's Init sorts it through InitAdapters before
 * the session begins, so an adapter added after that stays in the list without reaching a field. A
 * field is null until an adapter of its kind has been sorted in, which is why ReportPurchase
 * checks before it calls.
 */
namespace Korvane.Game.Publisher;

// What a build brings along to reach other services. Each kind may be missing.
public sealed partial class OrvantaCore
{
    public List<object> Adapters { get; } = [];

    public IFacebookOrvantaAdapter? facebookAdapter;
    public IAdjustOrvantaAdapter? adjustAdapter;
    public IVeltroAdsOrvantaAdapter? veltroAdsAdapter;
    public ILiveOpsOrvantaAdapter? liveOpsAdapter;
    public IPushOrvantaAdapter? pushAdapter;
    public IUsercentricsOrvantaAdapter? usercentricsAdapter;
    public IHelpDeskOrvantaAdapter? helpDeskAdapter;
    public IPexorPublishingOrvantaAdapter? pexorPublishingAdapter;
    public IFirebaseOrvantaAdapter? firebaseAdapter;
    public IOrvantaAdsAdapter? adsAdapter;

    public void AddAdapters(object adapter)
    {
        OrvantaLog.Log("Adapters", adapter.GetType().Name);
        Adapters.Add(adapter);
    }

    /// <summary>Each adapter serves the first kind it knows.</summary>
    private void InitAdapters()
    {
        foreach (var adapter in Adapters)
        {
            // The arms are tried from the top: an object that implements both the Facebook and the
            // Adjust interface fills only facebookAdapter. Of two adapters of one kind, the later
            // in the list keeps the field.
            var kind = adapter switch
            {
                IFacebookOrvantaAdapter a => Take(out facebookAdapter, a, "FACEBOOK"),
                IAdjustOrvantaAdapter a => Take(out adjustAdapter, a, "ADJUST"),
                IVeltroAdsOrvantaAdapter a => Take(out veltroAdsAdapter, a, "VELTRO ADS"),
                ILiveOpsOrvantaAdapter a => Take(out liveOpsAdapter, a, "LIVE OPS"),
                IPushOrvantaAdapter a => Take(out pushAdapter, a, "PUSH"),
                IUsercentricsOrvantaAdapter a => Take(out usercentricsAdapter, a, "USERCENTRICS"),
                IHelpDeskOrvantaAdapter a => Take(out helpDeskAdapter, a, "HELP DESK"),
                IPexorPublishingOrvantaAdapter a => Take(out pexorPublishingAdapter, a, "PUBLISHING"),
                IFirebaseOrvantaAdapter a => Take(out firebaseAdapter, a, "FIREBASE"),
                IOrvantaAdsAdapter a => Take(out adsAdapter, a, "ADS"),
                _ => null,
            };
            if (kind is null) OrvantaLog.LogError("ORVANTA", "UNKNOWN ADAPTER", false);
            else OrvantaLog.Log(kind, kind + " is Initialized");
        }
    }

    /// <summary>
    /// Sets the field and returns the log name in one expression, so that a switch arm can do both.
    /// </summary>
    private static string Take<T>(out T? place, T adapter, string kind)
    {
        place = adapter;
        return kind;
    }

    /// <summary>A purchase counts in both sums of the player's lifetime value.</summary>
    public void ReportPurchase(float usdPrice)
    {
        if (veltroAdsAdapter is not { } adapter) return;
        // The switch is read at each purchase, so a remote value that arrives during the game
        // counts from the next purchase on.
        adapter.LogLtv(usdPrice, RemoteConfig.GetInstance().GetBool("conversion_value_service_enabled", false));
        adapter.LogIapLtv(usdPrice);
    }
}
