/*
 * Runs purchases from the tap to the confirmed receipt. Start reads the prices, builds the lookup
 * and hands it to the store, which answers through OnInitialized or OnInitializeFailed.
 * TryPurchase admits one purchase at a time; the store then calls ProcessPurchase or
 * OnPurchaseFailed. TryDeliver grants, records, saves and confirms, in that order, and
 * DeliverLater repeats what could not be finished. The waiting player (_currentPurchaseProduct)
 * and the paid goods (_deliveries) are kept apart, so one can end before the other.
 */
namespace Korvane.Game.Shop;

/// <summary>Sells the products, grants each by its kind and once only, and remembers what lasts.</summary>
public partial class ShopManager : PersistentSingleton<ShopManager>, IStoreListener
{
    private const string NotReady = "Store not ready, please try again.";

    public List<ShopProductDataSO> _products = ShopTable.Create();
    public bool _showDebugLogs = true;
    public IStore store = new LocalStore();

    /// <summary>Something that was paid for, on its way to the player.</summary>
    private sealed record Delivery(StorePurchase Purchase, ShopProductDataSO Product)
    {
        /// <summary>
        /// Set once the reward is handed over. A later attempt, after a failed save, then skips the
        /// grant and only saves and confirms.
        /// </summary>
        public bool IsGranted { get; set; }
    }

    private const float DeliveryInterval = 1f;

    private readonly Dictionary<string, ShopProductDataSO> _productLookup = [];
    /// <summary>
    /// Paid purchases that are not yet both granted and saved. They live in memory only; as they
    /// are unconfirmed, the store is expected to report them again after a restart.
    /// </summary>
    private readonly List<Delivery> _deliveries = [];
    private Routine? _delivering;
    private bool _isInitialized;

    /// <summary>The product that the player waits for.</summary>
    private ShopProductDataSO? _currentPurchaseProduct;
    /// <summary>
    /// Belongs to the current purchase and is set and cleared with it. Null means that RewardSpawn
    /// picks the place.
    /// </summary>
    private (Vector3 Position, bool IsUI)? _purchaseRewardSpawn;

    public event Action? OnShopInitialized, OnShopInitializationFailed;

    /// <summary>A product has been granted, whether somebody waited for it or not.</summary>
    public event Action<ShopProductDataSO>? OnShopPurchaseSuccess;

    /// <summary>With the reason. The product is missing when the store named one that is not sold here.</summary>
    public event Action<ShopProductDataSO?, string>? OnShopPurchaseFailed;
    public event Action<bool>? OnShopNoAdsStatusChanged;

    public bool IsInitialized => _isInitialized;
    public bool IsPurchaseInProgress => _currentPurchaseProduct is not null;
    public IReadOnlyList<ShopProductDataSO> Products => _products;

    /// <summary>
    /// Either source is enough: the saved flag works before the store has started, the receipt when
    /// the save does not know of the purchase.
    /// </summary>
    public bool IsNoAdsActive => IsSavedNoAdsActive || HasNoAdsReceipt;
    public bool IsSavedNoAdsActive => Saved is { noAdsActive: true };
    public bool HasNoAdsReceipt => _isInitialized
        && _products.Exists(p => p.ProductType == ShopProductType.NoAds && store.Find(p.ProductId) is { HasReceipt: true });
    public bool IsWeeklyAddActive => WeeklyShopManager.Instance is { IsWeeklyAdsActive: true };

    /// <summary>
    /// True when the boost gives now what a film would. It is counted like one, so whoever asks must give it. Each tap asks again: the boost
    /// may end, or the last one be taken, while a window is open.
    /// </summary>
    public static bool TrySpareFilm(RewardedType type)
    {
        // The tests come before RewardedClaimed, so nothing is counted when the boost is off or
        // the game refuses this type.
        if (Instance is not { IsWeeklyAddActive: true } || GameManager.Instance is not { } game || !game.CanRewardedActive(type)) return false;
        game.RewardedClaimed(type);
        return true;
    }

    private static ShopSaveData? Saved => SaveManager.Instance?.Data.shop;

    protected override void Start()
    {
        // A duplicate of the singleton neither subscribes nor starts the store a second time.
        if (Instance != this) return;
        OrvantaCore.onRemoteConfigLoaded += ReadPrices;
        // Applies whatever prices are known now; the subscription above applies them again when
        // the remote configuration arrives.
        ReadPrices();
        BuildLookup();
        if (_products.Count == 0)
        {
            Log.Error("[ShopManager] No products configured!");
            return;
        }
        // The store gets the lookup's values, not _products, so entries with an empty or repeated
        // id are not offered to it.
        store.Initialize([.. _productLookup.Values], this);
    }

    protected override void OnDestroy() => OrvantaCore.onRemoteConfigLoaded -= ReadPrices;

    private void ReadPrices() => RemoteHelper.GetInstance().ApplyShopProductPrices(_products);

    private void BuildLookup()
    {
        _productLookup.Clear();
        foreach (var product in _products)
        {
            // The first product with an id wins. Skipped ones stay in _products, where
            // GetProductByType still finds them.
            if (product.ProductId.Length == 0) Note($"Warning: Product '{product.FallbackDisplayName}' has empty ProductId, skipping.");
            else if (!_productLookup.TryAdd(product.ProductId, product)) Note($"Warning: Duplicate ProductId '{product.ProductId}', skipping.");
        }
        Note($"Built lookup with {_productLookup.Count} products.");
    }

    public void OnInitialized()
    {
        // Set before the event, because listeners refresh their prices at once and
        // GetLocalizedPrice and PriceLook depend on this flag.
        _isInitialized = true;
        Note($"Initialized. Saved NoAds={IsSavedNoAdsActive}, WeeklyActive={IsWeeklyAddActive}");
        // Restored before the event as well, so a NoAds button already finds its owned state.
        // Writes only if something was restored.
        if (RestoreNoAds(isTracked: false) > 0) SaveManager.Instance?.ForceSave();
        OnShopInitialized?.Invoke();
    }

    public void OnInitializeFailed(string reason, string? message)
    {
        _isInitialized = false;
        Note($"Initialization failed: {reason}. Message: {message}"); // no fault where there is no store
        OnShopInitializationFailed?.Invoke();
    }

    /// <summary>A price that cannot be paid is no invitation.</summary>
    public static Look PriceLook => Instance is { IsInitialized: true } ? Look.Go : Look.Quiet;

    /// <summary>
    /// The store's price is used only when the store is ready, knows the product and gives a text
    /// that is not empty; otherwise the product's fallback stands in. GetLocalizedTitle follows the
    /// same rule.
    /// </summary>
    public string GetLocalizedPrice(ShopProductDataSO? product) => product is null ? ""
        : _isInitialized && store.Find(product.ProductId)?.LocalizedPrice is { Length: > 0 } price ? price : product.FallbackPriceText;

    public string GetLocalizedTitle(ShopProductDataSO? product) => product is null ? ""
        : _isInitialized && store.Find(product.ProductId)?.LocalizedTitle is { Length: > 0 } title ? title : product.FallbackDisplayName;

    public static double GetAnalyticsPriceUsd(ShopProductDataSO? product) => product?.OriginalPriceUSD ?? 0.0;

    public ShopProductDataSO? GetProductByType(ShopProductType type) => _products.Find(p => p.ProductType == type);

    /// <summary>
    /// Tries the exact id first. The second search ignores case and goes through _products, so it
    /// also reaches entries that the lookup skipped.
    /// </summary>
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
        // The order matters: readiness is tested first, then a running purchase, then ownership. A
        // refusal leaves the running purchase and its spawn point untouched.
        if (!_isInitialized) Refuse("Not initialized yet, ignoring purchase request.", NotReady);
        else if (IsPurchaseInProgress) Refuse("Another purchase already in progress, ignoring.", "Please wait for the current purchase to finish.");
        else if (product.ProductType == ShopProductType.NoAds && IsNoAdsActive)
            Refuse("NoAds already active, ignoring purchase request.", "You already own No Ads.");
        else if (product.ProductType == ShopProductType.WeeklyBoost && IsWeeklyAddActive)
            Refuse("Weekly Ads already active, ignoring purchase request.", "Weekly boost is already active.");
        else
        {
            // Both fields must be set before InitiatePurchase. It can fail within the same call,
            // and FinalizePurchase ignores a result for which nobody is waiting.
            _purchaseRewardSpawn = rewardSpawn;
            _currentPurchaseProduct = product;
            InitiatePurchase(product);
        }
    }

    private void Refuse(string reason, string toast)
    {
        Note(reason);
        ToastMessages.instance?.LoadToast(toast, toastType.red);
        // While another purchase is running, the panel belongs to that one and stays.
        if (!IsPurchaseInProgress) IapLoadingPanel.Instance?.Hide(); // the tap had brought it, and no answer will come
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
                // The result does not come from this call but through ProcessPurchase or
                // OnPurchaseFailed, and until then IsPurchaseInProgress blocks further purchases.
                store.Buy(product);
                break;
        }
    }

    /// <summary>
    /// Called by the store for each paid purchase, including ones that nobody is waiting for.
    /// Complete means that nothing is left to do here. Pending leaves the closing to
    /// ConfirmPendingPurchase, which TryDeliver calls once the grant is saved; that is why even a
    /// successful delivery returns Pending.
    /// </summary>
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
        // The saved ids outlast a restart. If the program ended after the save but before the
        // confirmation, the purchase comes back here and is confirmed without a second grant.
        if (transaction.Length > 0 && Saved?.processedTransactionIds.Contains(transaction) == true)
        {
            Note($"Skipping already processed transaction: {transaction} ({id})");
            store.ConfirmPendingPurchase(purchase);
            return PurchaseResult.Complete;
        }
        // The same transaction is already queued in this session, so DeliverLater will finish it.
        // An empty id cannot be recognised, and both checks let it through.
        if (transaction.Length > 0 && _deliveries.Exists(d => d.Purchase.TransactionId == transaction)) return PurchaseResult.Pending;
        var delivery = new Delivery(purchase, product);
        if (!TryDeliver(delivery))
        {
            _deliveries.Add(delivery);
            FinalizePurchase(product, true, null); // it is paid, and nobody need wait until it can be handed over
            // One routine serves the whole queue; a new one starts only when the last has run out.
            if (_delivering is not { IsRunning: true }) _delivering = StartRoutine(DeliverLater());
        }
        return PurchaseResult.Pending;
    }

    /// <summary>
    /// Grants, marks and saves in one go, and tells the store only when that is on the disk: whenever the program ends, the product
    /// is either with the player or reported again. False while its owner is missing, as the arena is during the start.
    /// </summary>
    private bool TryDeliver(Delivery delivery)
    {
        var ((id, transaction), product) = (delivery.Purchase, delivery.Product);
        if (!delivery.IsGranted)
        {
            // Leaves before anything is marked, so the next attempt starts again from the grant.
            if (!HandlePurchaseReward(product)) return false;
            delivery.IsGranted = true;
            // Marked before SaveGame, so that the reward and its transaction id reach the disk in
            // the same save. The event follows inside this block and is therefore raised once per
            // delivery, however many attempts the save takes.
            MarkProcessed(id, transaction);
            OnShopPurchaseSuccess?.Invoke(product);
        }
        var isKept = SaveManager.Instance?.SaveGame() ?? true;
        // Ends the player's wait even if the save failed, since the reward is already granted. On
        // a repeated attempt nobody waits any more and the call has no effect.
        FinalizePurchase(product, true, null);
        // Without a save the store is not told. The delivery stays queued with IsGranted set.
        if (!isKept) return false;
        store.ConfirmPendingPurchase(delivery.Purchase);
        Note("Confirmed pending purchase: " + id);
        return true;
    }

    private IEnumerator<Wait> DeliverLater()
    {
        while (_deliveries.Count > 0)
        {
            // Waits first, because ProcessPurchase has just made an attempt. The wait is in real
            // seconds.
            yield return Wait.RealSeconds(DeliveryInterval);
            // TryDeliver serves as the test and does the work: each queued delivery gets one
            // attempt per round, and those that return true are removed. The loop ends when the
            // list is empty.
            _deliveries.RemoveAll(TryDeliver);
        }
    }

    private static void MarkProcessed(string id, string transaction)
    {
        if (Saved is not { } saved)
        {
            Log.Error($"[ShopManager] Cannot persist processed transaction {transaction}; shop save data is unavailable.");
            return;
        }
        // An empty id is not stored, as it would say nothing about a later purchase. The last
        // product and the count are updated all the same.
        if (transaction.Length == 0) Log.Warning($"[ShopManager] Granting {id} without a transaction ID.");
        else saved.processedTransactionIds.Add(transaction);
        saved.lastPurchasedProductId = id;
        saved.totalIapCount++;
    }

    public void OnPurchaseFailed(string? productId, PurchaseFailure reason)
    {
        Log.Warning($"[ShopManager] Purchase failed: {productId ?? "unknown"}. Reason: {reason}");
        // A failure without an id is taken to be the current purchase. An id that is not in the
        // lookup gives null, which FinalizePurchase ignores, so the player goes on waiting.
        FinalizePurchase(productId is null ? _currentPurchaseProduct : _productLookup.GetValueOrDefault(productId), false, reason.ToString());
    }

    /// <summary>Ends the purchase that the player waits for. Another one, as a purchase of yesterday, changes nothing about it.</summary>
    private void FinalizePurchase(ShopProductDataSO? product, bool isSuccess, string? reason)
    {
        if (_currentPurchaseProduct is not { } current || product?.IsSame(current) != true)
        {
            Note($"FinalizePurchase ignored — nobody waits for it. Product: {product?.ProductId}, success: {isSuccess}");
            return;
        }
        // Cleared before the calls below, so a listener to OnShopPurchaseFailed already finds the
        // shop free and may start another purchase.
        _currentPurchaseProduct = null;
        _purchaseRewardSpawn = null;
        reason ??= "Unknown";
        if (isSuccess)
        {
            AdManager.Instance?.TrackIapPurchased(product.ProductId, product.ProductType.ToString(), product.PriceInCents, GetAnalyticsPriceUsd(product));
            // Success raises no event here: TryDeliver raises OnShopPurchaseSuccess at the grant,
            // which may come later than the end of the wait.
            return;
        }
        if (AdManager.Instance is { } ads) ads.TrackIapFailed(product.ProductId, product.ProductType.ToString(), reason, product.PriceInCents);
        else IapLoadingPanel.Instance?.ShowFailed();
        OnShopPurchaseFailed?.Invoke(product, reason);
    }

    private void Note(string message)
    {
        if (_showDebugLogs) Log.Info("[ShopManager] " + message);
    }
}
