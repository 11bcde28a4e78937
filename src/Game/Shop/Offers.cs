namespace Korvane.Game.Shop;

/// <summary>A chain of free and paid offers.</summary>
public class ChainOfferController : Component
{
    public void RefreshChainOfferButtonState() { }
}

/// <summary>Rewards for the event currency.</summary>
public class EventPassController : Component
{
    private static EventPassController? _instance;

    public static EventPassController? Instance => Scene.Cached(ref _instance, includeInactive: true);

    public static event Action? ClaimableRewardStateChanged;

    public bool HasClaimableReward() => false;
    public void RefreshEventPassButtonState() => ClaimableRewardStateChanged?.Invoke();

    /// <summary>Flies the run's event currency to its counter and pays it there.</summary>
    public void ShowEndOfRunEventCurrencyReward(int amount, Vector3 sourcePosition, bool sourceIsUI) { }
}

/// <summary>The reward of each day.</summary>
public class DailyRewardController : Component
{
    private static DailyRewardController? _instance;

    public static DailyRewardController? Instance => Scene.Cached(ref _instance);

    public static event Action? ClaimableStateChanged;

    public bool IsRewardUnlocked => false;
    public bool HasClaimableReward() => false;
    public void RefreshUI() => ClaimableStateChanged?.Invoke();
}
