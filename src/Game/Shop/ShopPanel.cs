/*
 * Keeps the shop window's content in step with the managers and guards the way into it. Listen
 * ties the panel to the energy handler and the shop manager, and OnDisable unties it from those
 * same two objects, which the fields remember. Their events lead into RefreshOffers or
 * RefreshEnergyText, which read the current state afresh and do not rely on an event's argument.
 * Open refreshes everything before the window appears, then reports the opening.
 */
using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>The shop of the menu. Whoever owns "no ads" finds the weekly boost in its place.</summary>
public class ShopPanel : Singleton<ShopPanel>
{
    public required KitWindow window;
    public required UiNode _noAdsHolder, _weeklyAdsHolder;
    public required Label _energyText;
    public required DailyGemClaim claim;
    public KitList? list;

    private EnergyHandler? _energy;
    private ShopManager? _shop;

    public event Action? OnPanelOpened, OnPanelClosed;

    public bool IsOpen => window.IsOpen;

    public static bool IsShopUnlocked() => GameManager.Instance is not null && SaveLoadManager.IsUnlocked(GameManager.ShopPanelUnlockKey);

    protected override void OnCreate()
    {
        base.OnCreate();
        window.Closed += () => OnPanelClosed?.Invoke();
    }

    protected override void OnEnable() => Listen();

    protected override void Start()
    {
        Listen();
        RefreshEnergyText();
        RefreshNoAdsHolder();
    }

    /// <summary>
    /// Unsubscribes from the remembered objects, not from whatever the singletons return by now.
    /// Clearing the fields lets the next Listen subscribe again.
    /// </summary>
    protected override void OnDisable()
    {
        if (_energy.Live() is { } energy) energy.OnEnergyChange -= RefreshEnergyText;
        if (_shop.Live() is { } shop)
        {
            shop.OnShopInitialized -= RefreshOffers;
            shop.OnShopNoAdsStatusChanged -= HandleNoAdsChanged;
            shop.OnShopPurchaseSuccess -= HandlePurchase;
        }
        (_energy, _shop) = (null, null);
    }

    /// <summary>
    /// Called from OnEnable, Start and Open, so a manager that is missing at one call can be picked
    /// up at a later one. Each subscription is made only while its field is null, so repeated calls
    /// add no second handler.
    /// </summary>
    private void Listen()
    {
        if (_energy is null && EnergyHandler.GetInstance() is { } energy) (_energy = energy).OnEnergyChange += RefreshEnergyText;
        if (_shop is not null || ShopManager.Instance is not { } shop) return;
        _shop = shop;
        shop.OnShopInitialized += RefreshOffers;
        shop.OnShopNoAdsStatusChanged += HandleNoAdsChanged;
        shop.OnShopPurchaseSuccess += HandlePurchase;
    }

    private void HandleNoAdsChanged(bool isActive) => RefreshOffers();

    private void HandlePurchase(ShopProductDataSO product)
    {
        if (product.ProductType is ShopProductType.NoAds or ShopProductType.WeeklyBoost) RefreshOffers();
    }

    public void Open()
    {
        Listen();
        // An open or locked shop stops here, so neither the event nor the tracking reports it.
        if (IsOpen || !IsShopUnlocked()) return;
        RefreshOffers();
        list?.Scroll.NormalizedY = 1f;
        window.Open();
        OnPanelOpened?.Invoke();
        AdManager.Instance?.TrackShopOpened();
    }

    public void Close() => window.Close();

    public void Toggle()
    {
        if (IsOpen) Close();
        else Open();
    }

    private void RefreshOffers()
    {
        RefreshNoAdsHolder();
        RefreshEnergyText(); // the boost brings room for more
        claim.CheckRewardedAndFreeButtons();
    }

    public void RefreshNoAdsHolder()
    {
        // Without a shop manager this is false, and the no-ads offer is shown.
        var isOwned = ShopManager.Instance is { IsNoAdsActive: true };
        _noAdsHolder.Visible = !isOwned;
        _weeklyAdsHolder.Visible = isOwned;
    }

    public void RefreshEnergyText()
    {
        var energy = EnergyHandler.GetInstance();
        _energyText.Text = string.Create(CultureInfo.InvariantCulture, $"{energy?.Energy ?? 0}/{energy?.MaxEnergy ?? 0}");
    }
}
