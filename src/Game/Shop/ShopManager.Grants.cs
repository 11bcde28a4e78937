/*
 * Turns a paid product into what the player receives, and brings NoAds back from store receipts.
 * TryDeliver calls HandlePurchaseReward, and its result decides whether the delivery is finished
 * or tried again later, so a branch that returns false must not have granted anything. Receipts
 * take another path: RestoreNoAds runs silently after the store has started and with tracking when
 * the player asks for it. Both paths set NoAds through ActivateNoAds.
 */
namespace Korvane.Game.Shop;

// What each product brings, and what the store's receipts bring back.
public partial class ShopManager
{
    /// <summary>False when whoever keeps it is not there yet; nothing is granted then.</summary>
    private bool HandlePurchaseReward(ShopProductDataSO product)
    {
        Note($"Granting reward for: {product.ProductType}");
        switch (product.ProductType)
        {
            case ShopProductType.NoAds:
                ActivateNoAds();
                return true;
            case ShopProductType.WeeklyBoost:
                WeeklyShopManager.Instance?.ActivateFromPurchase();
                // False when the manager is missing, in which case the call above did nothing and
                // the delivery is repeated later.
                return WeeklyShopManager.Instance is not null;
            // The range follows the order of the enum's values. A new member placed between the
            // two ends is granted as energy; the gem range below works likewise.
            case ShopProductType.EnergyPack100SpecialOffer or (>= ShopProductType.EnergyPack5 and <= ShopProductType.EnergyPack500):
                return GrantEnergy(product.RewardAmount);
            case ShopProductType.EventPassPack:
                EventPassController.Instance?.ActivatePass();
                return EventPassController.Instance is not null;
            case >= ShopProductType.ShopGemPack1000 and <= ShopProductType.ShopGemPack10000:
                return GrantGems(product.RewardAmount);
            case ShopProductType.ChainOffer:
                // Needs a controller in the scene. No controller, or one that does not accept the
                // step, gives false and keeps the delivery waiting.
                return Scene.Find<ChainOfferController>()?.GrantPaidStep(product) == true;
            default:
                Log.Warning($"[ShopManager] Unhandled product type: {product.ProductType}");
                // True ends the delivery: an unhandled type is logged once and confirmed instead
                // of being retried every second.
                return true;
        }
    }

    /// <summary>
    /// Uses the point given with the purchase, then the middle of the open shop panel's body, then
    /// a fixed world position. FinalizePurchase clears the given point, so a delivery granted later
    /// takes one of the other two.
    /// </summary>
    private (Vector3 Position, bool IsUI) RewardSpawn => _purchaseRewardSpawn
        ?? (ShopPanel.Instance is { } panel ? (new Vector3(panel.window.Body.CanvasPosition, 0f), true) : (Vector3.One, false));

    private bool GrantEnergy(int amount)
    {
        // Both handlers are checked before anything is spawned, which keeps the rule that false
        // means nothing was granted.
        if (EnergyHandler.GetInstance() is null || CurrenciesHandler.GetInstance() is not { } currencies) return false;
        currencies.Spawn2DEnergy(amount, RewardSpawn.Position, RewardSpawn.IsUI);
        Note($"Granted {amount} energy.");
        return true;
    }

    private bool GrantGems(int amount)
    {
        if (CurrenciesHandler.GetInstance() is not { } currencies) return false;
        currencies.Spawn2DCurrency(amount, CurrencyTypes.ShopGem, RewardSpawn.Position, RewardSpawn.IsUI);
        Note($"Granted {amount} gem.");
        return true;
    }

    private void ActivateNoAds()
    {
        // Passes only when the saved flag is still false, so the event is raised on the change
        // itself and not on repeated calls.
        if (Saved is not { noAdsActive: false } saved) return;
        saved.noAdsActive = true;
        Note("NoAds activated!");
        OnShopNoAdsStatusChanged?.Invoke(true);
    }

    /// <summary>Asks the store again for what was bought before.</summary>
    public void RestorePurchases()
    {
        if (!_isInitialized)
        {
            Note("Cannot restore — not initialized.");
            ToastMessages.instance?.LoadToast(NotReady, toastType.red);
            return;
        }
        Note("Initiating restore purchases...");
        // Only NoAds is looked for. A player whose flag is already saved gets 0 here and is told
        // that there is nothing to restore.
        var restored = RestoreNoAds(isTracked: true);
        if (restored > 0) SaveManager.Instance?.ForceSave();
        ToastMessages.instance?.LoadToast(restored > 0 ? "Purchases restored!" : "No purchases to restore.", restored > 0 ? toastType.green : toastType.yellow);
    }

    private int RestoreNoAds(bool isTracked)
    {
        var restored = 0;
        foreach (var product in _products)
        {
            // The saved flag is read again for each product, so the first success ends the search:
            // with two NoAds products that both have a receipt, the result is 1. The caller does
            // the saving.
            if (product is not { Category: ShopProductCategory.NonConsumable, ProductType: ShopProductType.NoAds } || IsSavedNoAdsActive
                || store.Find(product.ProductId) is not { HasReceipt: true }) continue;
            Note("Restoring NoAds from receipt: " + product.ProductId);
            ActivateNoAds();
            if (isTracked) AdManager.Instance?.TrackIapRestored(product.ProductId, product.ProductType.ToString());
            restored++;
        }
        return restored;
    }
}
