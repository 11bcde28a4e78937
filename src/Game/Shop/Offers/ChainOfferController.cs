namespace Korvane.Game.Shop;

/// <summary>
/// A ladder of free and paid rewards that is taken from the top down, and starts over every two days. This half knows the rules,
/// the other one the panel.
/// </summary>
public partial class ChainOfferController : Component, ISaveable
{
    public const string ChainOfferUnlockSaveKey = "chainOfferUnlockKey";
    private const int ResetIntervalDays = 2;

    public ChainOfferSO? chainOfferSO;

    private readonly HashSet<int> claimedSlotIndexes = [];
    private DateTime lastRuntimeResetCheckDate;
    private string lastResetDate = "";
    private bool isSaveLoaded, didResetThisSession;
    private ShopManager? _shop;

    private IReadOnlyList<ChainOfferReward> Ladder => chainOfferSO?.Rewards ?? [];

    // Whether it is there

    public static bool IsChainOfferUnlocked() => SaveLoadManager.IsUnlocked(ChainOfferUnlockSaveKey);

    public static bool IsChainOfferBlockedByScene() =>
        InGameUI.IsModeScene;

    public static bool CanShowChainOffer() => IsChainOfferUnlocked() && !IsChainOfferBlockedByScene();

    public void RefreshChainOfferButtonState()
    {
        var isShown = CanShowChainOffer();
        chainOfferButton?.Visible = isShown;
        if (!isShown) ClosePanel();
        RefreshChainOfferAlert();
    }

    private void RefreshChainOfferAlert() => chainOfferButtonAlert?.SetDotState(HasClaimableFreeOffer());

    // The frame

    protected override void OnEnable()
    {
        OrvantaCore.onRemoteConfigLoaded += BuildSlots;
        if (SaveManager.Instance is { } saves) saves.Register(this);
        else BuildSlots();
        TrySubscribeShopManager();
    }

    protected override void Start()
    {
        TrySubscribeShopManager();
        // The way through its stage opens it; who passed that stage in an older version has it, too.
        if (Unlocks.IsWon(Unlocks.ChainOffer)) SaveLoadManager.SetUnlocked(ChainOfferUnlockSaveKey);
        RefreshChainOfferButtonState();
        ScheduleAutoOpenIfNeeded();
    }

    protected override void OnDisable()
    {
        OrvantaCore.onRemoteConfigLoaded -= BuildSlots;
        _shop.Live()?.OnShopInitialized -= HandleShopInitialized;
        _shop = null;
        SaveManager.Instance?.Unregister(this);
        StopSequences();
    }

    protected override void Update()
    {
        CheckResetDateChanged();
        RefreshTimerText();
    }

    private void TrySubscribeShopManager()
    {
        if (_shop is not null || ShopManager.Instance is not { } shop) return;
        _shop = shop;
        shop.OnShopInitialized += HandleShopInitialized;
    }

    /// <summary>Now the steps find their products.</summary>
    private void HandleShopInitialized()
    {
        RemoteHelper.GetInstance().InvalidateChainOfferRewardsCache();
        BuildSlots();
    }

    public void OnLoad(SaveData data)
    {
        claimedSlotIndexes.Clear();
        claimedSlotIndexes.UnionWith(data.chainOfferClaimedSlotIndexes ?? []);
        lastResetDate = data.chainOfferLastResetDate ?? "";
        isSaveLoaded = true;
        CheckResetDateChanged();
        RefreshChainOfferButtonState();
        BuildSlots();
    }

    public void OnSave(SaveData data)
    {
        data.chainOfferClaimedSlotIndexes = [.. claimedSlotIndexes];
        data.chainOfferLastResetDate = lastResetDate;
    }

    // The new start, by the player's own calendar

    private DateTime? LastReset => ResetDates.Read(lastResetDate);

    private void CheckResetDateChanged()
    {
        var today = Clock.LocalNow.Date;
        if (!isSaveLoaded || today == lastRuntimeResetCheckDate) return;
        lastRuntimeResetCheckDate = today;
        TryChainOfferReset(today);
        ScheduleAutoOpenIfNeeded();
    }

    private void TryChainOfferReset(DateTime today)
    {
        var last = LastReset;
        if (last is not null && (today - last.Value).Days < ResetIntervalDays) return;
        lastResetDate = ResetDates.Write(today);
        if (last is not null)
        {
            claimedSlotIndexes.Clear(); // a purchase that is under way still gets its step
            didResetThisSession = true;
            BuildSlots();
        }
        SaveManager.Instance?.SaveGame();
    }

    // Taking

    public bool IsClaimed(int index) => claimedSlotIndexes.Contains(index);
    public bool IsSlotUnlocked(int index) => index <= 0 || IsClaimed(index - 1);
    public ChainOfferReward? GetReward(int index) => index >= 0 && index < Ladder.Count ? Ladder[index] : null;

    /// <summary>Something that costs money never asks for attention.</summary>
    public bool HasClaimableFreeOffer()
    {
        for (var i = 0; i < Ladder.Count; i++)
            if (Ladder[i].IsFree && !IsClaimed(i) && IsSlotUnlocked(i)) return true;
        return false;
    }

    public void ClaimFreeSlot(int index)
    {
        if (IsSlotUnlocked(index) && GetReward(index) is { IsFree: true }) ClaimSlot(index);
    }

    private void ClaimSlot(int index)
    {
        if (IsClaimed(index) || !GrantStep(index)) return;
        SaveManager.Instance?.SaveGame();
    }

    /// <summary>Called by the store, which saves. It may come long after the tap, when the ladder has started over.</summary>
    public bool GrantPaidStep(ShopProductDataSO product)
    {
        if (!isSaveLoaded) return false;
        // A remote ladder may sell several steps as one product.
        var steps = Enumerable.Range(0, Ladder.Count).Where(i => Ladder[i].shopProduct?.IsSame(product) == true).OrderBy(IsClaimed).ToList();
        if (steps.Exists(CanGrant)) return GrantStep(steps.Find(CanGrant));
        // The ladder has changed during the purchase. What was paid is due all the same, so the built-in one says what it was.
        return RemoteHelper.GetBuiltInChainOffer(chainOfferSO!).Find(r => r.shopProduct?.IsSame(product) == true) is { } sold
            && GrantRewards(sold.rewards, null);
    }

    private bool GrantStep(int index)
    {
        if (!CanGrant(index) || !GrantRewards(Ladder[index].rewards, SlotAt(index)?.Get<UiNode>())) return false;
        claimedSlotIndexes.Add(index);
        RefreshSlot(index);
        PlaySlotClaimFeedback(index);
        RefreshSlot(index + 1);
        RefreshChainOfferAlert();
        ScrollToNextOfferSlot(index);
        return true;
    }

    private bool CanGrant(int index) => GetReward(index)?.rewards is { } entries
        && entries.TrueForAll(static e => e?.item is not null) && !entries.TrueForAll(OfferRewards.IsLockedCollectibleKey);

    private static bool GrantRewards(List<RewardEntry> entries, UiNode? source) =>
        entries.FindAll(static e => !OfferRewards.IsLockedCollectibleKey(e))
            .TrueForAll(e => OfferRewards.TryGrant(nameof(ChainOfferController), e.item!, e.amount, source));

    public void RequestPaidSlotPurchase(int index)
    {
        if (!IsSlotUnlocked(index) || IsClaimed(index) || GetReward(index) is not { IsFree: false } reward) return;
        if (scrollRoutine is { IsRunning: true }) return; // the list has just moved it under a finger that was taking free ones
        if (reward.shopProduct is not { } product)
        {
            Log.Warning($"[ChainOfferController] Paid chain offer slot {index} has no ShopProductDataSO.");
            return;
        }
        if (reward.rewards.TrueForAll(OfferRewards.IsLockedCollectibleKey))
        {
            ToastMessages.instance?.LoadToast("You cannot use these keys yet.", toastType.red);
            return;
        }
        TrySubscribeShopManager();
        if (_shop.Live() is not { } shop)
        {
            Log.Warning("[ChainOfferController] ShopManager is missing. Paid chain offer purchase cannot start.");
            return;
        }
        AdManager.Instance?.TrackIapTapped(product.ProductId, product.ProductType.ToString(), product.PriceInCents);
        shop.TryPurchase(product);
    }
}
