/*
 * Gathers the revenue of advertisements over many sessions and passes it on as one purchase in
 * dollars when enough is waiting. UpdateRevenue adds to both sums, stores them and decides;
 * Forward then reports the waiting sum, empties it and goes over to the threshold for later
 * slices. The sums and the mark of the first purchase live in ServicePrefs, so a restart goes on
 * from there.
 */
using System.Globalization;

namespace Korvane.Game.Publisher;

/// <summary>Reports the revenue of advertisements as purchases, in slices, once a player has earned enough.</summary>
public sealed class RevenueForwardingUtils
{
    private sealed class Holder : Sole<Holder>
    {
        public RevenueForwardingUtils? Only { get; set; }
    }

    private const string TotalKey = "ltv_storage_key", WaitingKey = "revenue_to_send_key", LockKey = "revenue_forwarding_lock_key",
        FirstKey = "first_forward_key";

    /// <summary>In milliseconds: a minute and a half after the first start, whatever its name says elsewhere.</summary>
    private const long FirstTime = 86_400L;

    private readonly double _frequency;
    private double _threshold, _lifeTimeRevenue = ServicePrefs.GetFloat(TotalKey), _revenueToSend = ServicePrefs.GetFloat(WaitingKey);
    private bool _firstForwarding = bool.TryParse(ServicePrefs.GetString(FirstKey), out var wasForwarded) && wasForwarded;

    private RevenueForwardingUtils(double threshold, int frequencyPercentage)
    {
        _frequency = frequencyPercentage * threshold / 100.0;
        // With a threshold of 10 and a percentage of 20, the first purchase waits for 10 and each
        // later one for 20 * 10 / 100 = 2.
        _threshold = _firstForwarding ? _frequency : threshold;
    }

    /// <summary>The first call decides.</summary>
    public static RevenueForwardingUtils GetInstance(double threshold, int frequencyPercentage) =>
        Holder.GetInstance().Only ??= new RevenueForwardingUtils(threshold, frequencyPercentage);

    public void UpdateRevenue(double revenue)
    {
        _revenueToSend += revenue;
        _lifeTimeRevenue += revenue;
        ServicePrefs.Set(TotalKey, (float)_lifeTimeRevenue);
        ServicePrefs.Set(WaitingKey, (float)_revenueToSend);
        // Only the first purchase is bound to the time after the first start; later ones need just
        // the sum. Without the FIRST_OPEN_TS file that time counts as over.
        var isUnlocked = (_firstForwarding || IsInFirst24Hours()) && _revenueToSend >= _threshold;
        SetLock(isUnlocked);
        if (isUnlocked) Forward();
        ServicePrefs.Save();
    }

    private static bool IsInFirst24Hours() =>
        Utils.IsFileExists("FIRST_OPEN_TS") && Utils.Timestamp() - Utils.ReadLongFromFile("FIRST_OPEN_TS", 0L) < FirstTime;

    private static void SetLock(bool isUnlocked) => ServicePrefs.Set(LockKey, isUnlocked.ToString(CultureInfo.InvariantCulture));

    private void Forward()
    {
        OrvantaCore.Instance?.facebookAdapter?.LogPurchase((float)_revenueToSend, "USD");
        Orvanta.Event("fb_revenue_forwarding", MonitoringUtils.GetInstance().GetCurrentLevel().level, Params.New()
            .Set("lifetime_revenue", _lifeTimeRevenue).Set("revenue_to_send", _revenueToSend).Set("frequency", _frequency).Set("threshold", _threshold));
        // Emptied only after both reports have read it. The whole sum goes out, so 2.5 waiting at
        // a threshold of 2 leaves nothing over.
        _revenueToSend = 0.0;
        ServicePrefs.Set(WaitingKey, 0f);
        _firstForwarding = true;
        _threshold = _frequency;
        ServicePrefs.Set(FirstKey, "True");
        SetLock(false);
    }
}
