/*
 * Turns what happens in the shop into analytics events, each with its parameters and a readable
 * line for the log. The Track methods build both and hand them to Send, which adds the chapter.
 * The three that follow a purchase also drive IapLoadingPanel: a tap starts the loading view, and
 * a success or a failure replaces it. A purchase is reported to Adjust and OrvantaCore as well,
 * where these are present.
 */
using System.Globalization;

namespace Korvane.Game.Shop;

// What is watched, bought and spent. A tap on a product also brings the window that waits for the store, and the result ends it.
public partial class AdManager
{
    private const string
        EVENT_SHOP_OPENED = "shop_opened",
        EVENT_IAP_TAPPED = "iap_item_tapped",
        EVENT_IAP_PURCHASED = "iap_item_purchased",
        EVENT_IAP_FAILED = "iap_item_failed",
        EVENT_RW_TAPPED = "rewarded_ad_tapped",
        EVENT_RW_STARTED = "rewarded_ad_started",
        EVENT_RW_COMPLETED = "rewarded_ad_completed",
        EVENT_RW_FAILED = "rewarded_ad_failed",
        EVENT_IAP_RESTORED = "iap_item_restored",
        EVENT_CRYSTAL_USED = "crystal_used";

    public void TrackRewardedTapped(string item) => Send(EVENT_RW_TAPPED, Params.New().Set("source", item), $"Source: {item}");
    public void TrackRewardedStarted(string item) => Send(EVENT_RW_STARTED, Params.New().Set("source", item), $"Source: {item}");
    public void TrackRewardedFailed(string item) => Send(EVENT_RW_FAILED, Params.New().Set("source", item), $"Source: {item}");

    public void TrackRewardedCompleted(string item, int rewardAmount) =>
        Send(EVENT_RW_COMPLETED, Params.New().Set("source", item).Set("reward_amount", rewardAmount), $"Source: {item}, RewardAmount: {rewardAmount}");

    /// <summary>
    /// The amount may have a fraction, so the log text is built with the invariant culture and
    /// keeps its decimal point on every device.
    /// </summary>
    public void TrackCrystalUsed(string source, double amount) =>
        Send(EVENT_CRYSTAL_USED, Params.New().Set("source", source).Set("amount", amount),
        string.Create(CultureInfo.InvariantCulture, $"Source: {source}, Amount: {amount}"));

    /// <summary>
    /// Without parameters or details, so Send passes null on and leaves the dash out of the log
    /// line.
    /// </summary>
    public void TrackShopOpened() => Send(EVENT_SHOP_OPENED, null, "");

    public void TrackIapTapped(string itemId, string itemType, int priceUsdCents)
    {
        Send(EVENT_IAP_TAPPED, Params.New().Set("item_id", itemId).Set("item_type", itemType).Set("price_usd_cents", priceUsdCents),
            $"Item: {itemId}, Type: {itemType}, Cents: {priceUsdCents}");
        // Has to be followed by TrackIapPurchased or TrackIapFailed, as these are what moves the
        // window on from loading.
        IapLoadingPanel.Instance?.ShowLoading();
    }

    /// <summary>
    /// The event carries the price in whole cents, while the revenue in dollars goes to the log,
    /// Adjust and OrvantaCore.
    /// </summary>
    public void TrackIapPurchased(string productId, string productType, int priceUsdCents, double revenueUsd)
    {
        Send(EVENT_IAP_PURCHASED, Params.New().Set("product_id", productId).Set("product_type", productType).Set("price_usd_cents", priceUsdCents),
            string.Create(CultureInfo.InvariantCulture, $"Product: {productId}, Type: {productType}, Cents: {priceUsdCents}, Revenue: {revenueUsd} USD"));
        // The pattern fails alike without an OrvantaCore and without its adapter. Only the Adjust
        // report is then left out; the steps below still run.
        if (OrvantaCore.Instance?.adjustAdapter is { } adjust) adjust.TrackPurchaseRevenue(AdjustTokens.GetInstance().Ds_payment, revenueUsd, "USD");
        else Log.Info("[Analytics] AdjustOrvantaAdapter is null, skipping Adjust revenue tracking.");
        OrvantaCore.Instance?.ReportPurchase((float)revenueUsd);
        IapLoadingPanel.Instance?.ShowSuccess();
    }

    /// <summary>
    /// Besides the item it carries the reason, and no revenue is reported.
    /// </summary>
    public void TrackIapFailed(string itemId, string itemType, string reason, int priceUsdCents)
    {
        Send(EVENT_IAP_FAILED, Params.New().Set("item_id", itemId).Set("item_type", itemType).Set("reason", reason).Set("price_usd_cents", priceUsdCents),
            $"Item: {itemId}, Type: {itemType}, Reason: {reason}, Cents: {priceUsdCents}");
        IapLoadingPanel.Instance?.ShowFailed();
    }

    /// <summary>
    /// Leaves the loading window alone, unlike a purchase or a failure.
    /// </summary>
    public void TrackIapRestored(string productId, string productType) =>
        Send(EVENT_IAP_RESTORED, Params.New().Set("product_id", productId).Set("product_type", productType), $"Product: {productId}, Type: {productType}");

    private static void Send(string type, Params? parameters, string details)
    {
        // The saved chapter is raised by one for the event, so a stored 0 is sent as 1.
        Orvanta.Event(type, SaveLoadManager.GetChapter() + 1, parameters);
        Log.Info($"[Analytics] {type}{(details.Length > 0 ? " — " + details : "")}");
    }
}
