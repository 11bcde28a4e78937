namespace Korvane.Game.Profile;

/// <summary>A kind of reward that knows how to reach the player.</summary>
public abstract class RewardItem
{
    /// <summary>Shown, and what rewards are matched by.</summary>
    public string rewardName = "";
    public string icon = "";

    public abstract void Grant(int amount);

    /// <summary>Writes it into the save only, see <see cref="OwedRewards.Add(float, Action{float}, Action{float}?)"/>.</summary>
    public virtual void Foresee(int amount) => Grant(amount);
}

/// <summary>One line of a reward list.</summary>
public sealed class RewardEntry
{
    public RewardItem? item;
    public int amount;
}

public sealed class CurrencyReward : RewardItem
{
    private const float Delay = 1f;
    public CurrencyTypes targetCurrency;

    /// <summary>Pays a second later, when the panel that shows the reward has opened: the icons start from there.</summary>
    public override void Grant(int amount)
    {
        if (CurrenciesHandler.GetInstance() is not { } handler) return;
        var owed = OwedRewards.Add(amount, targetCurrency);
        handler.Invoke(nameof(Grant), () =>
        {
            owed.Cancel(); // from here on the flight owes it
            if (FindDisplay() is { } display) handler.Spawn2DCurrency(amount, targetCurrency, new Vector3(display.CanvasPosition, 0f), isUI: true);
            else handler.UpdateCurrency(amount, targetCurrency);
        }, Delay);
    }

    public override void Foresee(int amount) => OwedRewards.Foresee(amount, targetCurrency);

    private UiNode? FindDisplay()
    {
        UiNode? hidden = null;
        foreach (var display in Scene.ComponentsOf<DungeonReward>())
        {
            if (((DungeonReward)display).RewardEntry?.item?.rewardName != rewardName) continue;
            if (display.Object.ActiveInHierarchy) return display.Get<UiNode>();
            hidden ??= display.Get<UiNode>();
        }
        return hidden;
    }
}

public sealed class EnergyReward : RewardItem
{
    public override void Grant(int amount)
    {
        if (CurrenciesHandler.GetInstance() is { } handler) handler.Spawn2DEnergy(amount, Vector3.One);
        else Owned.Energy.Add(amount);
    }

    public override void Foresee(int amount) => OwedRewards.ForeseeEnergy(amount);
}

/// <summary>Keys of one kind of chest.</summary>
public sealed class KeyReward : RewardItem
{
    public ChestTypes chestType;

    public override void Grant(int amount) =>
        SaveLoadManager.SetChestValue(chestType, SaveLoadManager.GetChestValue(chestType) + Math.Max(0, amount));
}

/// <summary>Flies a fixed sum from a point of the interface to the balance.</summary>
public class CurrencyAdder : Component
{
    public CurrencyTypes currencyType;
    public UiNode? spawnPos;

    public void AddCurrency()
    {
        if (spawnPos.Live() is { } from) CurrenciesHandler.GetInstance()?.Spawn2DCurrency(1000, currencyType, new Vector3(from.CanvasPosition, 0f), isUI: true);
    }
}
