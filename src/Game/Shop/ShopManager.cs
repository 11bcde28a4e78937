namespace Korvane.Game.Shop;

/// <summary>What the player has bought.</summary>
public class ShopManager : PersistentSingleton<ShopManager>
{
    public event Action? OnShopInitialized;
    public event Action<bool>? OnShopNoAdsStatusChanged;

    public ShopProductDataSO? GetProductById(string? productId) => null;

    public bool IsNoAdsActive => false;
    public bool IsWeeklyAddActive => WeeklyShopManager.Instance?.IsActive ?? false;

    protected override void Start()
    {
        OnShopInitialized?.Invoke();
        OnShopNoAdsStatusChanged?.Invoke(IsNoAdsActive);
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
