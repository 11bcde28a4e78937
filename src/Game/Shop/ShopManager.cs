namespace Korvane.Game.Shop;

/// <summary>What the player has bought.</summary>
public class ShopManager : PersistentSingleton<ShopManager>
{
    public event Action? OnShopInitialized;
    public event Action<bool>? OnShopNoAdsStatusChanged;
    public event Action<ShopProductDataSO>? OnShopPurchaseSuccess;

    public ShopProductDataSO? GetProductById(string? productId) => null;

    public bool IsNoAdsActive => false;
    public bool IsWeeklyAddActive => WeeklyShopManager.Instance?.IsActive ?? false;

    protected override void Start()
    {
        OnShopInitialized?.Invoke();
        OnShopNoAdsStatusChanged?.Invoke(IsNoAdsActive);
    }

    /// <summary>A window stands in for the store. What was bought flies from the given point of the canvas.</summary>
    public void TryPurchase(ShopProductDataSO product, Vector3 rewardSpawnPosition)
    {
        if (StandIn.IsOpen) return;
        IapLoadingPanel.Instance?.ShowLoading();
        StandIn.Show("STORE", $"{product.FallbackPriceText}\nNo money is taken here.",
            ("BUY", Look.Go, () =>
            {
                if (product.RewardAmount > 0) CurrenciesHandler.GetInstance()?.Spawn2DEnergy(product.RewardAmount, rewardSpawnPosition, isUI: true);
                IapLoadingPanel.Instance?.ShowSuccess();
                OnShopPurchaseSuccess?.Invoke(product);
            }),
            ("CANCEL", Look.Quiet, static () => IapLoadingPanel.Instance?.ShowFailed()),
            ("IT FAILS", Look.Alarm, static () => IapLoadingPanel.Instance?.ShowFailed()));
    }

    /// <summary>Asks the store again for what was bought before.</summary>
    public void RestorePurchases() => ToastMessages.instance?.LoadToast("NOTHING TO RESTORE", toastType.gray);
}

/// <summary>The paid boost of a week: triple speed and free doubling.</summary>
public class WeeklyShopManager : PersistentSingleton<WeeklyShopManager>
{
    private bool _isActive;

    public event Action<bool>? OnWeeklyAdsStatusChanged;

    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value) return;
            _isActive = value;
            OnWeeklyAdsStatusChanged?.Invoke(value);
        }
    }
}
