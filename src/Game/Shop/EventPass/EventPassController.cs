/*
 * Keeps the rules of the event pass: what is unlocked, reached, claimed and bought, and when it
 * starts over. Steps compare their target with the currency balance, which claiming does not
 * spend; two sets remember the claims of the free and the pass side. A claim checks readiness,
 * grants the item, marks the step, then refreshes and saves. OnLoad must have run before
 * CheckReset acts, and from then on CheckReset weighs the event's end once for each new calendar
 * day. ClaimableRewardStateChanged tells listeners to ask HasClaimableReward again.
 */
namespace Korvane.Game.Shop;

/// <summary>
/// Steps that the event currency of the runs reaches. Each gives a free reward, and a larger one to whoever has the pass. After some
/// days all starts over, the currency included. This half knows the rules, the others the screen.
/// </summary>
public partial class EventPassController : Component, ISaveable
{
    public const string EventPassUnlockSaveKey = "eventPassUnlockKey";

    /// <summary>The last day on which the game was open.</summary>
    private const string SeenDayKey = "eventPassSeenDay";

    private static EventPassController? _instance;

    public EventPassSO? eventPassSO;
    public int eventPassResetIntervalDays = 3;

    /// <summary>
    /// Both hold step numbers, which are positions in the rewards list, so reordering that list
    /// would shift saved claims to other steps.
    /// </summary>
    private readonly HashSet<int> claimedRegularRewardIndexes = [], claimedPassRewardIndexes = [];

    /// <summary>What the panel showed last: from there it fills up when it opens.</summary>
    private int lastShownCurrencyValue;
    /// <summary>
    /// Until a save is loaded, isSaveLoaded holds CheckReset back, which would otherwise start a
    /// new event before the saved date is known.
    /// </summary>
    private bool isPassActive, isSaveLoaded;
    private string lastResetDate = "";
    private DateTime lastRuntimeResetCheckDate;
    private int currentBattlePassNameIndex;
    /// <summary>
    /// These three keep the very objects that were subscribed to, so OnDisable can take the
    /// handlers off the same ones.
    /// </summary>
    private ShopManager? _shop;
    private CurrenciesHandler? subscribedCurrenciesHandler;
    private InGameUIMenuController? _menu;

    public static EventPassController? Instance => Scene.Cached(ref _instance, includeInactive: true);

    public static event Action? ClaimableRewardStateChanged;

    public bool IsPassActive => isPassActive;

    /// <summary>
    /// The question also writes: the first time the chapter is far enough, the unlock is stored and
    /// holds from then on, even if the configured stage rises later. With stage 4, chapter 3 gives
    /// 4 &lt;= 4 and stays locked, while chapter 4 gives 5 and opens.
    /// </summary>
    public static bool IsEventPassUnlocked()
    {
        if (SaveLoadManager.IsUnlocked(EventPassUnlockSaveKey)) return true;
        if (SaveLoadManager.GetChapter() + 1 <= StageInducator.GetConfiguredEventPassUnlockStage()) return false;
        SaveLoadManager.SetUnlocked(EventPassUnlockSaveKey);
        return true;
    }

    public void RefreshEventPassButtonState()
    {
        var isUnlocked = IsEventPassUnlocked();
        eventPassButton?.Visible = isUnlocked;
        if (!isUnlocked) ClosePanel();
        ClaimableRewardStateChanged?.Invoke();
    }

    // The frame

    protected override void OnEnable()
    {
        SaveManager.Instance?.Register(this);
        Subscribe();
    }

    protected override void Start()
    {
        // Managers that did not exist yet in OnEnable may be there now; those already subscribed
        // are skipped.
        Subscribe();
        if ((_menu = InGameUIMenuController.instance) is { } menu) menu.menuChangedAction += RefreshEventPassButtonState; // a run may have opened it
        // An event that is over must be cleared before listeners are told to look for claimable
        // rewards.
        CheckReset();
        RefreshEventPassButtonState();
    }

    protected override void OnDisable()
    {
        if (_shop.Live() is { } shop) shop.OnShopPurchaseSuccess -= HandleShopPurchaseSuccess;
        // A subscribed handler implies that eventPassSO was set, because Subscribe requires both;
        // without one the argument is not evaluated.
        subscribedCurrenciesHandler.Live()?.RemoveCurrencyOnChangedAction(eventPassSO!.targetCurrencyType, HandleEventCurrencyChanged);
        if (_menu.Live() is { } menu) menu.menuChangedAction -= RefreshEventPassButtonState;
        (_shop, subscribedCurrenciesHandler, _menu) = (null, null, null);
        StopSequences();
        SaveManager.Instance?.Unregister(this);
    }

    protected override void Update()
    {
        // The reset comes before the timer, so at the turn of an event the countdown already reads
        // the new end.
        CheckReset();
        RefreshTimerText();
        if (Developer.Pressed(Key.V)) ShowEndOfRunEventCurrencyReward(60, default, sourceIsUI: true);
    }

    /// <summary>
    /// Can be called at any time: a filled field means its handler is in place, so no handler is
    /// added twice. OnDisable empties the fields, which lets the next call subscribe again.
    /// </summary>
    private void Subscribe()
    {
        if (_shop is null && ShopManager.Instance is { } shop) (_shop = shop).OnShopPurchaseSuccess += HandleShopPurchaseSuccess;
        if (subscribedCurrenciesHandler is null && eventPassSO is not null && CurrenciesHandler.GetInstance() is { } currencies)
            (subscribedCurrenciesHandler = currencies).AddCurrencyOnChangedAction(eventPassSO.targetCurrencyType, HandleEventCurrencyChanged);
    }

    public void OnLoad(SaveData data)
    {
        lastShownCurrencyValue = Math.Max(0, data.eventPassLastShownCurrencyValue);
        lastResetDate = data.eventPassLastResetDate ?? "";
        isPassActive = data.eventPassPremiumActive;
        currentBattlePassNameIndex = Math.Max(0, data.eventPassBattlePassNameIndex);
        Refill(claimedRegularRewardIndexes, data.eventPassClaimedRegularIndexes);
        Refill(claimedPassRewardIndexes, data.eventPassClaimedPassIndexes);
        isSaveLoaded = true;
        // Forgets the day of the last check, so the loaded date is weighed even if today was
        // checked before the load.
        lastRuntimeResetCheckDate = default;

        static void Refill(HashSet<int> claims, List<int>? saved)
        {
            // The sets are refilled, not replaced, and a save without a list leaves them empty.
            claims.Clear();
            claims.UnionWith(saved ?? []);
        }
    }

    public void OnSave(SaveData data)
    {
        data.eventPassLastShownCurrencyValue = lastShownCurrencyValue;
        data.eventPassLastResetDate = lastResetDate;
        data.eventPassPremiumActive = isPassActive;
        data.eventPassBattlePassNameIndex = currentBattlePassNameIndex;
        // New lists are written, so claims made later do not alter data that was already handed
        // over.
        data.eventPassClaimedRegularIndexes = [.. claimedRegularRewardIndexes];
        data.eventPassClaimedPassIndexes = [.. claimedPassRewardIndexes];
    }

    // Progress

    public int GetCurrentCurrencyValue() =>
        eventPassSO is null ? 0 : (int)MathF.Floor(CurrenciesHandler.GetInstance()?.GetAmount(eventPassSO.targetCurrencyType) ?? 0f);

    public int GetTargetCurrencyValue(int step) => eventPassSO?.GetReward(step)?.targetCurrencyValue ?? 0;

    /// <summary>
    /// Ready means that the step exists, is unclaimed and its target is reached; a balance equal to
    /// the target is enough. The value is passed in, so slots can be judged by the bar and claims
    /// by the balance.
    /// </summary>
    private bool IsRewardReady(int step, int value) =>
        eventPassSO?.GetReward(step) is { } entry && !claimedRegularRewardIndexes.Contains(step) && value >= entry.targetCurrencyValue;

    private bool IsPassRewardReady(int step, int value) =>
        isPassActive && eventPassSO?.GetReward(step) is { } entry && !claimedPassRewardIndexes.Contains(step) && value >= entry.targetCurrencyValue;

    /// <summary>
    /// Judges by the real balance, so it can be true while the bar is still filling towards that
    /// step.
    /// </summary>
    public bool HasClaimableReward()
    {
        if (!IsEventPassUnlocked()) return false;
        var value = GetCurrentCurrencyValue();
        for (var i = 0; i < StepCount; i++)
            if (IsRewardReady(i, value) || IsPassRewardReady(i, value)) return true;
        return false;
    }

    private int StepCount => eventPassSO?.rewards.Count ?? 0;

    // Taking

    public void ClaimRegularReward(int step)
    {
        // Grant runs after the readiness check and before the mark. If it refuses, the step stays
        // unclaimed and can be tapped again.
        if (!IsRewardReady(step, GetCurrentCurrencyValue()) || !Grant(step, eventPassSO!.GetReward(step)!.Amount, isPass: false)) return;
        claimedRegularRewardIndexes.Add(step);
        FinishClaim(step);
        GetSlot(step)?.PlayRegularClaimFeedback();
    }

    public void ClaimPassReward(int step)
    {
        if (eventPassSO is null) return;
        // Without the pass, a tap on a pass reward leads to the window that sells it.
        if (!isPassActive)
        {
            OpenIapPanel();
            return;
        }
        if (!IsPassRewardReady(step, GetCurrentCurrencyValue())
            || !Grant(step, eventPassSO.GetReward(step)!.GetPassRewardAmount(eventPassSO.rewardPassMultiplier), isPass: true)) return;
        claimedPassRewardIndexes.Add(step);
        FinishClaim(step);
        GetSlot(step)?.PlayPassClaimFeedback();
    }

    /// <summary>
    /// False when the step has no item or OfferRewards refuses. The slot gives the button's node
    /// and may be missing, in which case the node is null.
    /// </summary>
    private bool Grant(int step, int amount, bool isPass)
    {
        var slot = GetSlot(step);
        return eventPassSO!.GetReward(step)!.reward?.item is { } item
            && OfferRewards.TryGrant(nameof(EventPassController), item, amount, isPass ? slot?.passBtn.Node : slot?.regularBtn.Node);
    }

    private void FinishClaim(int step)
    {
        // Uses the value on the bar and not the balance, so a fill in progress does not jump
        // ahead.
        SetupSlots(currentDisplayedCurrencyValue);
        SaveManager.Instance?.SaveGame();
        // The last step has no next one to scroll to.
        if (step + 1 < StepCount) ScrollTo(step + 1, scrollToNextSlotDuration);
        ClaimableRewardStateChanged?.Invoke();
    }

    /// <summary>The store's grant and its event may both come here.</summary>
    public void ActivatePass()
    {
        if (isPassActive) return;
        isPassActive = true;
        CloseIapPanel();
        RefreshIapState();
        // The pass rewards already reached light up at once. If the panel was never opened, there
        // are no slots and the loop does nothing.
        SetupSlots(currentDisplayedCurrencyValue);
        SaveManager.Instance?.RequestSaveAtOnce(); // together with the mark of its purchase
        ClaimableRewardStateChanged?.Invoke();
    }

    private void HandleShopPurchaseSuccess(ShopProductDataSO product)
    {
        if (product.ProductType == ShopProductType.EventPassPack) ActivatePass();
    }

    // The new start, by the player's own calendar

    /// <summary>Anything below 2 is every day.</summary>
    public int GetResetIntervalDays() => Math.Max(1, eventPassResetIntervalDays);

    /// <summary>
    /// The first day that no longer belongs to the event: begun on the 10th with 3 days, it ends as
    /// the 13th begins. Null when the stored date cannot be read.
    /// </summary>
    private DateTime? EventEnd => ResetDates.Read(lastResetDate)?.AddDays(GetResetIntervalDays());

    /// <summary>
    /// Say the event ends on the 13th. Seen on the 12th and opened on the 13th, it resets. Seen on
    /// the 11th and opened on the 13th, a day was left out, so a bought pass keeps everything for
    /// now; on the 14th the seen day is the 13th, which is not before the end, and it resets.
    /// Without the pass it resets at once.
    /// </summary>
    private void CheckReset()
    {
        var today = Clock.LocalNow.Date;
        if (!isSaveLoaded || today == lastRuntimeResetCheckDate) return;
        lastRuntimeResetCheckDate = today;
        lastResetDate = SaveManager.TrustedEventDate(lastResetDate);
        // Must be read before today is written over it, or the seen day would equal today at every
        // check.
        var seen = ResetDates.Read(SavePrefs.GetString(SeenDayKey));
        SavePrefs.SetString(SeenDayKey, ResetDates.Write(today));
        // With no readable date the event starts today, and claims and currency are left as they
        // are.
        if (EventEnd is not { } end)
        {
            lastResetDate = ResetDates.Write(today);
            SaveManager.Instance?.SaveGame();
        }
        else if (today >= end && !(isPassActive && IsLeap(seen, today, end))) ResetProgress(today);
    }

    /// <summary>
    /// Whether the calendar has left days out on its way past the end. The clock may be wrong for once, so what was bought stays until
    /// another day says the same.
    /// </summary>
    private static bool IsLeap(DateTime? seen, DateTime today, DateTime end) => seen == today || seen < end && seen < today.AddDays(-1);

    private void ResetProgress(DateTime date)
    {
        // A fill still running would write the old value back after the zeros below.
        StopProgress(savesShown: false);
        isPassActive = false;
        lastShownCurrencyValue = currentDisplayedCurrencyValue = 0;
        claimedRegularRewardIndexes.Clear();
        claimedPassRewardIndexes.Clear();
        // Takes the exact balance, fractions included, so nothing carries over into the new event.
        if (eventPassSO is not null && CurrenciesHandler.GetInstance() is { } currencies
            && currencies.GetAmount(eventPassSO.targetCurrencyType) is > 0f and var balance)
            currencies.UpdateCurrency(-balance, eventPassSO.targetCurrencyType);
        var names = eventPassSO?.battlePassNames.Count ?? 0;
        // Moves to the next name and wraps around: with 3 names, index 2 goes to 0. Without names
        // it stays at 0 and avoids a division by zero.
        currentBattlePassNameIndex = names > 0 ? (currentBattlePassNameIndex + 1) % names : 0;
        // The new event counts from the day of the reset and not from the old end: due on the 13th
        // but opened on the 20th, a 3 day event ends on the 23rd.
        lastResetDate = ResetDates.Write(date);
        RefreshPanel();
        SaveManager.Instance?.SaveGame();
        ClaimableRewardStateChanged?.Invoke();
    }
}
