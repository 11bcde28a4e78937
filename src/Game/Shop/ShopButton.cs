/*
 * Keeps one store button in step with the shop and starts the purchase of its product on a click.
 * While enabled it listens to ShopManager, and each event it cares about ends in RefreshUI, which
 * reads price, title and ownership anew and keeps no copy. A click goes to
 * ShopManager.TryPurchase, and the outcome comes back through the same events.
 */
namespace Korvane.Game.Shop;

/// <summary>Sells one product.</summary>
public class ShopButton : Component
{
    public ShopProductDataSO? Product { get; init; }
    public required KitButton button;
    public Label? _displayNameText;

    /// <summary>Without one the price stands on the button, below its caption.</summary>
    public Label? _priceText;

    /// <summary>
    /// The shop subscribed to in OnEnable. OnDisable unsubscribes from this one, as Instance may
    /// have changed or gone by then.
    /// </summary>
    private ShopManager? _shop;

    /// <summary>
    /// Only a NoAds product can count as owned; the others can be bought repeatedly as far as this
    /// button is concerned.
    /// </summary>
    private bool IsOwned => Product is { ProductType: ShopProductType.NoAds } && ShopManager.Instance is { IsNoAdsActive: true };

    protected override void OnCreate() => button.Clicked += OnButtonClicked;

    protected override void OnEnable()
    {
        if ((_shop = ShopManager.Instance) is { } shop)
        {
            shop.OnShopInitialized += RefreshUI;
            shop.OnShopPurchaseSuccess += HandlePurchase;
            shop.OnShopNoAdsStatusChanged += HandleNoAdsChanged;
        }
        // Runs even without a shop, which gives the fallback texts, and catches up on whatever
        // changed while the button was disabled.
        RefreshUI();
    }

    protected override void Start()
    {
        if (Product is null) Log.Error($"[ShopButton] {Object.Name}: Product is not assigned!");
    }

    protected override void OnDisable()
    {
        if (_shop.Live() is not { } shop) return;
        shop.OnShopInitialized -= RefreshUI;
        shop.OnShopPurchaseSuccess -= HandlePurchase;
        shop.OnShopNoAdsStatusChanged -= HandleNoAdsChanged;
    }

    private void HandlePurchase(ShopProductDataSO product)
    {
        if (product == Product) RefreshUI();
    }

    private void HandleNoAdsChanged(bool isActive) => RefreshUI();

    public void RefreshUI()
    {
        if (Product is null) return;
        button.Look = ShopManager.PriceLook;
        // Owned comes before any price. Without a shop the product's own fallback text is used;
        // with one, GetLocalizedPrice chooses between the store's price and that fallback.
        var price = IsOwned ? "OWNED" : ShopManager.Instance?.GetLocalizedPrice(Product) ?? Product.FallbackPriceText;
        if (_priceText is not null) _priceText.Text = price;
        else button.ShowPrice("", price, canPay: true);
        _displayNameText?.Text = ShopManager.Instance?.GetLocalizedTitle(Product) ?? Product.FallbackDisplayName;
        if (Product.ProductType == ShopProductType.NoAds) button.Interactable = !IsOwned; // of the others the screens decide
    }

    public void OnButtonClicked()
    {
        if (Product is null) return;
        if (ShopManager.Instance is not { } shop)
        {
            Log.Error("[ShopButton] ShopManager.Instance is null!");
            return;
        }
        // Tracked before the shop decides, so a tap that TryPurchase then refuses is counted too.
        AdManager.Instance?.TrackIapTapped(Product.ProductId, Product.ProductType.ToString(), Product.PriceInCents);
        // The button's canvas position goes along as the point from which the reward flies, hence
        // the UI flag.
        shop.TryPurchase(Product, new Vector3(button.Node.CanvasPosition, 0f), rewardSpawnPositionIsUI: true);
    }
}
