using Newtonsoft.Json;

namespace Korvane.Game.Shop;

/// <summary>What the store knows about a product. Without texts of its own the game shows the designer's.</summary>
public sealed record StoreProduct(string Id, string? LocalizedPrice = null, string? LocalizedTitle = null)
{
    public bool IsAvailable { get; init; } = true;

    /// <summary>It was bought once and for all.</summary>
    public bool HasReceipt { get; set; }
}

public sealed record StorePurchase(string ProductId, string TransactionId);

public enum PurchaseResult { Complete, Pending }
public enum PurchaseFailure { Unknown, UserCancelled, StoreUnavailable }

public interface IStoreListener
{
    void OnInitialized();
    void OnInitializeFailed(string reason, string? message);

    /// <summary>A pending purchase is reported again at the next start until it is confirmed.</summary>
    PurchaseResult ProcessPurchase(StorePurchase? purchase);
    void OnPurchaseFailed(string? productId, PurchaseFailure reason);
}

/// <summary>The platform's store.</summary>
public interface IStore
{
    void Initialize(IReadOnlyList<ShopProductDataSO> products, IStoreListener listener);
    StoreProduct? Find(string productId);
    void Buy(ShopProductDataSO product);
    void ConfirmPendingPurchase(StorePurchase purchase);
}

/// <summary>
/// A desktop has no store, and players are told that it is not ready. For developers a window stands in for it, where everything is
/// free. It remembers what belongs to the player for good apart from the save, like a real one.
/// </summary>
public sealed class LocalStore : IStore
{
    private const string ReceiptsKey = "store_receipts";

    /// <summary>Whether anything can be had here.</summary>
    public bool IsOpen { get; init; } = Developer.IsOn;

    private readonly Dictionary<string, StoreProduct> _products = [];
    private readonly HashSet<string> _lasting = [];
    private IStoreListener? _listener;

    public void Initialize(IReadOnlyList<ShopProductDataSO> products, IStoreListener listener)
    {
        _listener = listener;
        if (!IsOpen)
        {
            listener.OnInitializeFailed("NoStore", "There is no store on this platform.");
            return;
        }
        var receipts = ReadReceipts();
        foreach (var product in products)
        {
            _products.TryAdd(product.ProductId, new StoreProduct(product.ProductId) { HasReceipt = receipts.Contains(product.ProductId) });
            if (product.Category == ShopProductCategory.NonConsumable) _lasting.Add(product.ProductId);
        }
        listener.OnInitialized();
    }

    public StoreProduct? Find(string productId) => _products.GetValueOrDefault(productId);

    public void Buy(ShopProductDataSO product)
    {
        var id = product.ProductId;
        StandIn.Show(product.Icon, product.FallbackDisplayName, "TEST STORE\nNo money is taken, it is free.",
            ("TAKE IT FREE", Look.Go, () => Deliver(id)),
            ("CANCEL", Look.Neutral, () => _listener?.OnPurchaseFailed(id, PurchaseFailure.UserCancelled)),
            ("IT FAILS", Look.Quiet, () => _listener?.OnPurchaseFailed(id, PurchaseFailure.StoreUnavailable)));
    }

    private void Deliver(string productId)
    {
        if (_lasting.Contains(productId) && Find(productId) is { } product)
        {
            product.HasReceipt = true;
            PlatformPrefs.Set(ReceiptsKey, JsonConvert.SerializeObject(ReadReceipts().Append(productId).Distinct()));
        }
        _listener?.ProcessPurchase(new StorePurchase(productId, Guid.NewGuid().ToString("N")));
    }

    /// <summary>Nothing stays pending here: a purchase is granted in the same step in which it is made.</summary>
    public void ConfirmPendingPurchase(StorePurchase purchase) { }

    private static string[] ReadReceipts()
    {
        try
        {
            return JsonConvert.DeserializeObject<string[]>(PlatformPrefs.Get(ReceiptsKey) ?? "[]") ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
