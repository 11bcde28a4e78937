/*
 * Switches one offer between a priced button and a running countdown. While enabled it listens to
 * the shop and to the weekly manager: changes of status, of the store or of its purchase lead into
 * Refresh, which sets everything, and the passing of time only into RefreshTimer. A tap hands the
 * product to ShopManager.TryPurchase and waits for no answer; the outcome comes back through those
 * events. Whether the boost runs is asked anew at each Refresh and not kept here.
 */
using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>Sells the weekly boost and counts down what is left of it.</summary>
public class WeeklyShopButton : Component
{
    public ShopProductDataSO? product;
    public required KitButton purchaseButton;
    public required Label displayNameText, priceText, timerText;

    /// <summary>Shown while it can be bought, and while it runs.</summary>
    public required UiNode purchasingObject, activatedObject;

    /// <summary>
    /// The managers that OnEnable subscribed to, kept so that OnDisable unsubscribes from the same
    /// objects.
    /// </summary>
    private ShopManager? _shop;
    private WeeklyShopManager? _weekly;
    /// <summary>
    /// RefreshTimer never yields a negative number, so -1 makes its first call write the text, even
    /// for 0 seconds.
    /// </summary>
    private long _shownSeconds = -1;

    protected override void OnCreate() => purchaseButton.Clicked += OnButtonClicked;

    protected override void Start()
    {
        if (product is null) Log.Error($"[WeeklyShopButton] {Object.Name}: Product is not assigned!");
    }

    protected override void OnEnable()
    {
        if ((_shop = ShopManager.Instance) is { } shop)
        {
            shop.OnShopInitialized += Refresh;
            shop.OnShopPurchaseSuccess += HandlePurchase;
        }
        if ((_weekly = WeeklyShopManager.Instance) is { } weekly)
        {
            weekly.OnWeeklyAdsStatusChanged += HandleStatusChanged;
            weekly.OnWeeklyAdsTimeChanged += RefreshTimer;
        }
        Refresh();
    }

    protected override void OnDisable()
    {
        if (_shop.Live() is { } shop)
        {
            shop.OnShopInitialized -= Refresh;
            shop.OnShopPurchaseSuccess -= HandlePurchase;
        }
        if (_weekly.Live() is not { } weekly) return;
        weekly.OnWeeklyAdsStatusChanged -= HandleStatusChanged;
        weekly.OnWeeklyAdsTimeChanged -= RefreshTimer;
    }

    private void HandlePurchase(ShopProductDataSO bought)
    {
        if (bought == product) Refresh();
    }

    private void HandleStatusChanged(bool isActive) => Refresh();

    private void Refresh()
    {
        if (product is null) return;
        // Without a manager the boost counts as not running, and the offer stays on sale.
        var isActive = WeeklyShopManager.Instance is { IsWeeklyAdsActive: true };
        purchasingObject.Visible = purchaseButton.Interactable = !isActive;
        activatedObject.Visible = isActive;
        purchaseButton.Look = ShopManager.PriceLook;
        // The designer's price serves both when there is no ShopManager and when it returns null.
        priceText.Text = ShopManager.Instance?.GetLocalizedPrice(product) ?? product.FallbackPriceText;
        displayNameText.Text = ShopManager.Instance?.GetLocalizedTitle(product) ?? product.FallbackDisplayName;
        RefreshTimer(WeeklyShopManager.Instance?.GetRemainingTime() ?? TimeSpan.Zero);
    }

    private void RefreshTimer(TimeSpan left)
    {
        // Cuts to whole seconds and skips a second already shown. 90061.9 seconds become 90061,
        // shown as "1d 1h 1m 1s".
        var seconds = Math.Max(0L, left.Ticks / TimeSpan.TicksPerSecond);
        if (seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        left = TimeSpan.FromSeconds(seconds);
        timerText.Text = string.Create(CultureInfo.InvariantCulture, $"{left.Days}d {left.Hours}h {left.Minutes}m {left.Seconds}s");
    }

    private void OnButtonClicked()
    {
        if (product is null) return;
        if (ShopManager.Instance is not { } shop)
        {
            Log.Error("[WeeklyShopButton] ShopManager.Instance is null!");
            return;
        }
        // Tracked before the purchase starts, so a tap counts even if the player cancels.
        AdManager.Instance?.TrackIapTapped(product.ProductId, product.ProductType.ToString(), product.PriceInCents);
        shop.TryPurchase(product);
    }
}
