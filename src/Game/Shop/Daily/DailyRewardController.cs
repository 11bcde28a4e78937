/*
 * Keeps the state of a daily reward calendar, shows it in its slots and pays a claimed day. The
 * state is the last claim's date, the reward list and the next day's index, which OnLoad and
 * OnSave exchange with the save. Update looks regularly for a new date or a fresh unlock, and
 * EvaluateStreak starts the calendar over after a gap. RefreshUI hands ClaimRewardFromSlot to the
 * slots, so a tap comes back there to be checked, paid and saved.
 */
using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>
/// A calendar of seven days. Each day of the player's own calendar pays once; after a missed day it begins anew, after the seventh
/// the next week's rewards follow.
/// </summary>
public class DailyRewardController : Component, ISaveable
{
    private const int DaysInRewardList = 7;
    /// <summary>
    /// Real seconds: the countdown shows whole minutes and is renewed seldom, while a new date or
    /// an unlock should be noticed soon.
    /// </summary>
    private const float TimerRefreshInterval = 15f, LookInterval = 0.5f;

    private static DailyRewardController? _instance;

    /// <summary>The save that was loaded when the panel opened by itself: it does so once in a session.</summary>
    private static SaveManager? _autoOpenedFor;

    public DailyRewardSO? dailyRewardSO;
    public required KitWindow window;
    public Label? timerText;

    /// <summary>In the order of the days.</summary>
    public List<DailyRewardSlot> slots = [];
    public bool openPanelOnUnlock = true;

    private string lastClaimDate = "";
    /// <summary>
    /// Both count from 0: the list that is paid from, and the day in it that is claimed next.
    /// </summary>
    private int rewardListIndex, nextDayIndex;
    /// <summary>
    /// Until isLoaded is set nothing can be claimed, so the defaults are not taken for a player's
    /// real progress.
    /// </summary>
    private bool isLoaded, wasUnlocked, autoOpenedPanelOnThisInstance;
    private double nextTimerRefreshTime, nextLook;
    private DateTime seenDate;

    public static DailyRewardController? Instance => Scene.Cached(ref _instance, includeInactive: true);

    public static event Action? ClaimableStateChanged;

    public bool IsRewardUnlocked => GameManager.Instance is not null && SaveLoadManager.IsUnlocked(GameManager.ShopPanelUnlockKey);
    public bool HasClaimedToday => lastClaimDate == Today;
    public bool IsPanelOpen => window.IsOpen;
    public UiNode ClosePoint => window.CloseButton.Node;

    /// <summary>
    /// Written in the form of lastClaimDate, because HasClaimedToday compares the two as text.
    /// </summary>
    private static string Today => ResetDates.Write(Clock.LocalNow);

    public bool HasClaimableReward() => isLoaded && IsRewardUnlocked && !HasClaimedToday;

    /// <summary>
    /// Null when there is nothing to claim or when fewer slots exist than the day needs.
    /// </summary>
    public DailyRewardSlot? GetClaimableSlot() => IsRewardUnlocked && !HasClaimedToday && nextDayIndex < slots.Count ? slots[nextDayIndex] : null;

    protected override void OnEnable()
    {
        OrvantaCore.onRemoteConfigLoaded += RefreshUI;
        SaveManager.Instance?.Register(this);
    }

    protected override void Start()
    {
        RefreshUnlockState();
        RefreshUI();
    }

    protected override void OnDisable()
    {
        OrvantaCore.onRemoteConfigLoaded -= RefreshUI;
        SaveManager.Instance?.Unregister(this);
    }

    protected override void Update()
    {
        if (Time.RealNow >= nextLook) Look();
        if (Time.RealNow < nextTimerRefreshTime) return;
        nextTimerRefreshTime = Time.RealNow + TimerRefreshInterval;
        RefreshTimerText();
    }

    /// <summary>
    /// Looks for two changes that no event here reports: midnight passing, and the shop being
    /// unlocked.
    /// </summary>
    private void Look()
    {
        nextLook = Time.RealNow + LookInterval;
        var today = Clock.LocalNow.Date;
        // The first look always comes in here, as seenDate still has its default.
        if (seenDate != today)
        {
            seenDate = today;
            EvaluateStreak();
            RefreshUI();
        }
        else if (!wasUnlocked && IsRewardUnlocked && CurrentRun.Instance is not { IsStarted: true })
        {
            RefreshUnlockState();
            RefreshUI();
        }
    }

    /// <summary>
    /// The date may have changed in the background, so the streak is checked before the panel can
    /// open.
    /// </summary>
    protected override void OnApplicationPause(bool paused)
    {
        if (paused || !isLoaded) return;
        EvaluateStreak();
        if (openPanelOnUnlock) TryAutoOpenPanelOncePerSession();
        RefreshUI();
    }

    public void OnLoad(SaveData data)
    {
        lastClaimDate = data.dailyRewardLastClaimDate ?? "";
        rewardListIndex = Math.Max(0, data.dailyRewardListIndex);
        // Brings a stored index into 0 to 6, so that it always names a day of the calendar.
        nextDayIndex = Math.Clamp(data.dailyRewardNextDayIndex, 0, DaysInRewardList - 1);
        isLoaded = true;
        EvaluateStreak();
    }

    public void OnSave(SaveData data) =>
        (data.dailyRewardLastClaimDate, data.dailyRewardListIndex, data.dailyRewardNextDayIndex) = (lastClaimDate, rewardListIndex, nextDayIndex);

    /// <summary>A clock that was set back takes nothing away.</summary>
    private void EvaluateStreak()
    {
        // A claim on Monday still holds on Tuesday, 1 day later; on Wednesday it is 2 days and the
        // calendar starts over.
        if (!IsRewardUnlocked || ResetDates.Read(lastClaimDate) is not { } last || (Clock.LocalNow.Date - last).Days <= 1) return;
        lastClaimDate = "";
        // Only the day goes back; rewardListIndex stays, so the player keeps the week reached.
        nextDayIndex = 0;
        SaveManager.Instance?.SaveGame();
        RefreshUI();
    }

    private void ClaimRewardFromSlot(int dayIndex, DailyRewardSlot slot)
    {
        // A slot may still show an older state when it is tapped, so the day and the right to
        // claim are checked again.
        if (dayIndex != nextDayIndex || !HasClaimableReward()) return;
        var rewards = dailyRewardSO?.GetRewards(rewardListIndex, dayIndex);
        // Tested before the first grant, so that a day with a missing item is not paid in part. It
        // also rules out null for the lines below.
        if (!CanGrantRewards(rewards)) return;
        for (var i = 0; i < rewards!.Count; i++)
            OfferRewards.TryGrant(nameof(DailyRewardController), rewards[i].item!, rewards[i].amount, slot.GetRewardIcon(i));
        lastClaimDate = Today;
        // After index 6 the value is 7, so the next list begins at day 0.
        if (++nextDayIndex >= DaysInRewardList)
        {
            // The last list repeats: with 3 lists, index 2 stays 2.
            rewardListIndex = Math.Min(rewardListIndex + 1, Math.Max(0, dailyRewardSO!.rewardLists.Count - 1));
            nextDayIndex = 0;
        }
        // Saved only after the date and index have moved, so that the save shows this day as
        // claimed.
        SaveManager.Instance?.SaveGame();
        RefreshUI();
        slot.PlayClaimFeedback();
    }

    /// <summary>All or nothing.</summary>
    private static bool CanGrantRewards(List<RewardEntry>? rewards)
    {
        if (rewards is not { Count: > 0 } || rewards.Exists(static r => r?.item is null)) return false;
        // The currency handler is needed only if one of the rewards is a currency; other items
        // pass without it.
        if (CurrenciesHandler.GetInstance() is not null || !rewards.Exists(static r => r.item is CurrencyReward)) return true;
        Log.Warning("[DailyRewardController] CurrenciesHandler is missing. Currency reward cannot be granted.");
        return false;
    }

    public void RefreshUI()
    {
        var isUnlocked = IsRewardUnlocked;
        if (isUnlocked)
        {
            var hasClaimed = HasClaimedToday;
            // After the third day is claimed, nextDayIndex is 3 and today is 2: slots 0 to 2 are
            // claimed, 3 is locked and 2 is marked as today. Before that claim, slot 2 was both
            // next and today.
            var today = nextDayIndex - (hasClaimed ? 1 : 0);
            for (var i = 0; i < Math.Min(slots.Count, DaysInRewardList); i++)
                slots[i].Setup(i, dailyRewardSO?.GetRewards(rewardListIndex, i),
                    i < nextDayIndex ? DailyRewardSlotState.Claimed : i == nextDayIndex && !hasClaimed ? DailyRewardSlotState.Claimable
                        : DailyRewardSlotState.Locked,
                    i == today, ClaimRewardFromSlot);
        }
        else ClosePanel();
        RefreshTimerText();
        // Raised at every refresh, whether or not the state changed, so listeners should read it
        // anew.
        ClaimableStateChanged?.Invoke();
    }

    private void RefreshTimerText()
    {
        if (timerText is null) return;
        var now = Clock.LocalNow;
        // Rounded up, so that 0h 0m does not appear before midnight: at 22:30:30, 89.5 minutes
        // become 90 and read 1h 30m.
        var minutes = Math.Max(0, (int)Math.Ceiling((now.Date.AddDays(1) - now).TotalMinutes));
        timerText.Text = !IsRewardUnlocked ? "" : !HasClaimedToday ? "Your reward is waiting!"
            : string.Create(CultureInfo.InvariantCulture, $"Next Reward : {minutes / 60}h {minutes % 60}m");
    }

    public void OpenPanel()
    {
        if (!IsRewardUnlocked) return;
        // Refreshed before opening, so that the window does not appear with old slots.
        RefreshUI();
        window.Open();
    }

    public void ClosePanel() => window.Close();

    public void TogglePanel()
    {
        if (IsPanelOpen) ClosePanel();
        else OpenPanel();
    }

    private void RefreshUnlockState()
    {
        // Remembered so that Look acts on an unlock only once.
        wasUnlocked = IsRewardUnlocked;
        if (!wasUnlocked) ClosePanel();
        else if (openPanelOnUnlock) TryAutoOpenPanelOncePerSession();
    }

    private void TryAutoOpenPanelOncePerSession()
    {
        if (CurrentRun.Instance is { IsStarted: true }) return; // never over a fight
        // Bound to the SaveManager instance, so a new one counts as a new session.
        var hasAutoOpened = _autoOpenedFor is not null && _autoOpenedFor == SaveManager.Instance;
        // Closes when nothing can be claimed or when another controller has already opened the
        // panel in this session. If this one opened it, the panel stays as the player left it.
        if (!HasClaimableReward() || hasAutoOpened && !autoOpenedPanelOnThisInstance) ClosePanel();
        else if (!hasAutoOpened)
        {
            _autoOpenedFor = SaveManager.Instance;
            autoOpenedPanelOnThisInstance = true;
            OpenPanel();
        }
    }
}
