namespace Korvane.Game.Shop;

/// <summary>Sells the products, grants each by its kind and once only, and remembers what lasts.</summary>
public partial class ShopManager : PersistentSingleton<ShopManager>, IStoreListener
{
    private const string NotReady = "Store not ready, please try again.";

    public List<ShopProductDataSO> _products = ShopTable.Create();
    public bool _showDebugLogs = true;
    public IStore store = new LocalStore();

    private readonly Dictionary<string, ShopProductDataSO> _productLookup = [];
    private bool _isInitialized, _isPurchaseInProgress;
    private (Vector3 Position, bool IsUI)? _purchaseRewardSpawn;

    public event Action? OnShopInitialized, OnShopInitializationFailed;
    public event Action<ShopProductDataSO>? OnShopPurchaseSuccess;

    /// <summary>With the reason. The product is missing when the store named one that is not sold here.</summary>
    public event Action<ShopProductDataSO?, string>? OnShopPurchaseFailed;
    public event Action<bool>? OnShopNoAdsStatusChanged;

    public bool IsInitialized => _isInitialized;
    public bool IsPurchaseInProgress => _isPurchaseInProgress;
    public IReadOnlyList<ShopProductDataSO> Products => _products;

    public bool IsNoAdsActive => IsSavedNoAdsActive || HasNoAdsReceipt;
    public bool IsSavedNoAdsActive => Saved is { noAdsActive: true };
    public bool HasNoAdsReceipt => _isInitialized && _products.Exists(p => p.ProductType == ShopProductType.NoAds && store.Find(p.ProductId) is { HasReceipt: true });
    public bool IsWeeklyAddActive => WeeklyShopManager.Instance is { IsWeeklyAdsActive: true };

    private static ShopSaveData? Saved => SaveManager.Instance?.Data.shop;

    protected override void Start()
    {
        if (Instance != this) return;
        RemoteHelper.GetInstance().ApplyShopProductPrices(_products);
        BuildLookup();
        if (_products.Count == 0)
        {
            Log.Error("[ShopManager] No products configured!");
            return;
        }
        store.Initialize([.. _productLookup.Values], this);
    }

    private void BuildLookup()
    {
        _productLookup.Clear();
        foreach (var product in _products)
        {
            if (product.ProductId.Length == 0) Note($"Warning: Product '{product.FallbackDisplayName}' has empty ProductId, skipping.");
            else if (!_productLookup.TryAdd(product.ProductId, product)) Note($"Warning: Duplicate ProductId '{product.ProductId}', skipping.");
        }
        Note($"Built lookup with {_productLookup.Count} products.");
    }

    public void OnInitialized()
    {
        _isInitialized = true;
        Note($"Initialized. Saved NoAds={IsSavedNoAdsActive}, WeeklyActive={IsWeeklyAddActive}");
        if (RestoreNoAds(isTracked: false) > 0) SaveManager.Instance?.ForceSave();
        OnShopInitialized?.Invoke();
    }

    public void OnInitializeFailed(string reason, string? message)
    {
        _isInitialized = false;
        Log.Error($"[ShopManager] Initialization failed: {reason}. Message: {message}");
        OnShopInitializationFailed?.Invoke();
    }

    public string GetLocalizedPrice(ShopProductDataSO? product) => product is null ? ""
        : _isInitialized && store.Find(product.ProductId)?.LocalizedPrice is { Length: > 0 } price ? price : product.FallbackPriceText;

    public string GetLocalizedTitle(ShopProductDataSO? product) => product is null ? ""
        : _isInitialized && store.Find(product.ProductId)?.LocalizedTitle is { Length: > 0 } title ? title : product.FallbackDisplayName;

    public static double GetAnalyticsPriceUsd(ShopProductDataSO? product) => product?.OriginalPriceUSD ?? 0.0;

    public ShopProductDataSO? GetProductByType(ShopProductType type) => _products.Find(p => p.ProductType == type);

    public ShopProductDataSO? GetProductById(string? productId) => string.IsNullOrWhiteSpace(productId) ? null
        : _productLookup.GetValueOrDefault(productId) ?? _products.Find(p => p.ProductId.Equals(productId, StringComparison.OrdinalIgnoreCase));

    // Buying

    public void TryPurchase(ShopProductDataSO? product) => TryPurchase(product, null);

    /// <summary>What was bought flies from the given point.</summary>
    public void TryPurchase(ShopProductDataSO? product, Vector3 rewardSpawnPosition, bool rewardSpawnPositionIsUI) =>
        TryPurchase(product, (rewardSpawnPosition, rewardSpawnPositionIsUI));

    private void TryPurchase(ShopProductDataSO? product, (Vector3, bool)? rewardSpawn)
    {
        if (product is null)
        {
            Log.Error("[ShopManager] TryPurchase called with null product!");
            return;
        }
        if (!_isInitialized) Refuse("Not initialized yet, ignoring purchase request.", NotReady);
        else if (_isPurchaseInProgress) Refuse("Another purchase already in progress, ignoring.", "Please wait for the current purchase to finish.");
        else if (product.ProductType == ShopProductType.NoAds && IsNoAdsActive) Refuse("NoAds already active, ignoring purchase request.", "You already own No Ads.");
        else if (product.ProductType == ShopProductType.WeeklyBoost && IsWeeklyAddActive) Refuse("Weekly Ads already active, ignoring purchase request.", "Weekly boost is already active.");
        else
        {
            _purchaseRewardSpawn = rewardSpawn;
            _isPurchaseInProgress = true;
            InitiatePurchase(product);
        }
    }

    private void Refuse(string reason, string toast)
    {
        Note(reason);
        ToastMessages.instance?.LoadToast(toast, toastType.red);
        if (!_isPurchaseInProgress) IapLoadingPanel.Instance?.Hide(); // the tap had brought it, and no answer will come
    }

    private void InitiatePurchase(ShopProductDataSO product)
    {
        switch (store.Find(product.ProductId))
        {
            case null:
                Log.Error("[ShopManager] Product not found in store: " + product.ProductId);
                FinalizePurchase(product, false, "Product not found");
                break;
            case { IsAvailable: false }:
                Log.Error("[ShopManager] Product not available to purchase: " + product.ProductId);
                FinalizePurchase(product, false, "Product not available");
                break;
            default:
                Note("Initiating purchase for: " + product.ProductId);
                store.Buy(product);
                break;
        }
    }

    public PurchaseResult ProcessPurchase(StorePurchase? purchase)
    {
        if (purchase is null)
        {
            Log.Error("[ShopManager] ProcessPurchase received an invalid purchase.");
            return PurchaseResult.Complete;
        }
        var (id, transaction) = purchase;
        Note($"ProcessPurchase called for: {id}, transactionId={transaction}");
        if (!_productLookup.TryGetValue(id, out var product))
        {
            Log.Error("[ShopManager] Unknown product purchased: " + id);
            return PurchaseResult.Complete;
        }
        if (transaction.Length > 0 && Saved?.processedTransactionIds.Contains(transaction) == true)
        {
            Note($"Skipping already processed transaction: {transaction} ({id})");
            store.ConfirmPendingPurchase(purchase);
            return PurchaseResult.Complete;
        }
        MarkProcessed(id, transaction);
        HandlePurchaseReward(product);
        store.ConfirmPendingPurchase(purchase);
        Note("Confirmed pending purchase: " + id);
        FinalizePurchase(product, true, null);
        return PurchaseResult.Pending;
    }

    /// <summary>Before anything is granted: a purchase that the store reports twice must not pay twice.</summary>
    private void MarkProcessed(string id, string transaction)
    {
        if (transaction.Length == 0) Log.Warning($"[ShopManager] Granting {id} without a transaction ID.");
        else if (Saved is not { } saved) Log.Error($"[ShopManager] Cannot persist processed transaction {transaction}; shop save data is unavailable.");
        else
        {
            saved.processedTransactionIds.Add(transaction);
            Note($"Marked transaction as processed: {transaction} ({id})");
            SaveManager.Instance!.ForceSave();
        }
    }

    public void OnPurchaseFailed(string? productId, PurchaseFailure reason)
    {
        Log.Warning($"[ShopManager] Purchase failed: {productId ?? "unknown"}. Reason: {reason}");
        FinalizePurchase(productId is null ? null : _productLookup.GetValueOrDefault(productId), false, reason.ToString());
    }

    /// <summary>A purchase that nobody waits for, as one that the store delivers at the start, is granted in silence.</summary>
    private void FinalizePurchase(ShopProductDataSO? product, bool isSuccess, string? reason)
    {
        if (!_isPurchaseInProgress)
        {
            Note($"FinalizePurchase ignored — purchase already finalized. Product: {product?.ProductId}, success: {isSuccess}");
            return;
        }
        _isPurchaseInProgress = false;
        _purchaseRewardSpawn = null;
        reason ??= "Unknown";
        var ads = product is null ? null : AdManager.Instance;
        if (isSuccess)
        {
            ads?.TrackIapPurchased(product!.ProductId, product.ProductType.ToString(), product.PriceInCents, GetAnalyticsPriceUsd(product));
            OnShopPurchaseSuccess?.Invoke(product!);
        }
        else
        {
            if (ads is null) IapLoadingPanel.Instance?.ShowFailed();
            else ads.TrackIapFailed(product!.ProductId, product.ProductType.ToString(), reason, product.PriceInCents);
            OnShopPurchaseFailed?.Invoke(product, reason);
        }
    }

    private void Note(string message)
    {
        if (_showDebugLogs) Log.Info("[ShopManager] " + message);
    }
}
