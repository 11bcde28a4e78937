namespace Korvane.Game.Shop;

/// <summary>Pays the rewards of the daily calendar, the chain offer and the event pass, and writes them.</summary>
public static class OfferRewards
{
    /// <summary>False when a currency has nobody to keep it; nothing is granted then.</summary>
    public static bool TryGrant(string owner, RewardItem item, int amount, UiNode? source)
    {
        amount = Math.Max(0, amount);
        var from = new Vector3(source.Live()?.CanvasPosition ?? default, 0f);
        var currencies = CurrenciesHandler.GetInstance();
        switch (item)
        {
            case CurrencyReward when currencies is null:
                Log.Warning($"[{owner}] CurrenciesHandler is missing. Currency reward cannot be granted.");
                return false;
            case CurrencyReward currency:
                currencies.Spawn2DCurrency(amount, currency.targetCurrency, from, isUI: true);
                break;
            case EnergyReward when currencies is not null && source.Live() is not null:
                currencies.Spawn2DEnergy(amount, from, isUI: true);
                break;
            default:
                item.Grant(amount);
                if (item is KeyReward) InGameUIMenuController.instance?.menuChangedAction?.Invoke(); // a chest may wait now
                break;
        }
        return true;
    }

    public static string AmountText(int amount) => amount > 0 ? "x" + amount.ToUnitString() : "";

    /// <summary>Collector keys mean nothing before there are collectibles: they are neither shown nor granted.</summary>
    public static bool IsLockedCollectibleKey(RewardEntry? entry) =>
        entry?.item is KeyReward { chestType: ChestTypes.collectible } && !CollectiblesController.IsCollectibleUnlocked();
}
