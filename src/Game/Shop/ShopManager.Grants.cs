namespace Korvane.Game.Shop;

// What each product brings, and what the store's receipts bring back.
public partial class ShopManager
{
    private void HandlePurchaseReward(ShopProductDataSO product)
    {
        Note($"Granting reward for: {product.ProductType}");
        switch (product.ProductType)
        {
            case ShopProductType.NoAds:
                ActivateNoAds();
                break;
            case ShopProductType.WeeklyBoost:
                if (WeeklyShopManager.Instance is { } weekly)
                {
                    weekly.ActivateFromPurchase();
                    Note("Weekly Ads activated!");
                }
                else Log.Error("[ShopManager] WeeklyShopManager is null! Cannot activate weekly boost.");
                break;
            case ShopProductType.EnergyPack100SpecialOffer or (>= ShopProductType.EnergyPack5 and <= ShopProductType.EnergyPack500):
                GrantEnergy(product.RewardAmount);
                break;
            case ShopProductType.EventPassPack:
                if (EventPassController.Instance is { } pass)
                {
                    pass.ActivatePass();
                    Note("Event Pass activated!");
                }
                else Log.Error("[ShopManager] EventPassController is missing. Event Pass purchase completed but pass could not be activated.");
                break;
            case >= ShopProductType.ShopGemPack1000 and <= ShopProductType.ShopGemPack10000:
                GrantGems(product.RewardAmount);
                break;
            case ShopProductType.ChainOffer:
                break; // whoever offers the chain grants its rewards
            default:
                Log.Warning($"[ShopManager] Unhandled product type: {product.ProductType}");
                break;
        }
        if (Saved is not { } saved) return;
        saved.lastPurchasedProductId = product.ProductId;
        saved.totalIapCount++;
        SaveManager.Instance!.ForceSave();
    }

    private (Vector3 Position, bool IsUI) RewardSpawn => _purchaseRewardSpawn
        ?? (ShopPanel.Instance is { } panel ? (new Vector3(panel.window.Body.CanvasPosition, 0f), true) : (Vector3.One, false));

    private void GrantEnergy(int amount)
    {
        if (EnergyHandler.GetInstance() is not { } energy)
        {
            Log.Error($"[ShopManager] EnergyHandler is null! Cannot grant {amount} energy.");
            return;
        }
        if (CurrenciesHandler.GetInstance() is { } currencies) currencies.Spawn2DEnergy(amount, RewardSpawn.Position, RewardSpawn.IsUI);
        else energy.AddEnergy(amount);
        Note($"Granted {amount} energy.");
    }

    private void GrantGems(int amount)
    {
        if (CurrenciesHandler.GetInstance() is not { } currencies)
        {
            Log.Error($"[ShopManager] currenciesHandler is null! Cannot grant {amount} gem.");
            return;
        }
        currencies.Spawn2DCurrency(amount, CurrencyTypes.ShopGem, RewardSpawn.Position, RewardSpawn.IsUI);
        Note($"Granted {amount} gem.");
    }

    private void ActivateNoAds()
    {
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
        var restored = RestoreNoAds(isTracked: true);
        if (restored > 0) SaveManager.Instance?.ForceSave();
        ToastMessages.instance?.LoadToast(restored > 0 ? "Purchases restored!" : "No purchases to restore.", restored > 0 ? toastType.green : toastType.yellow);
    }

    private int RestoreNoAds(bool isTracked)
    {
        var restored = 0;
        foreach (var product in _products)
        {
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
