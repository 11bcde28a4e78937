/*
 * Drives the pass window: its slots, the main bar, the countdown and the window that sells the
 * pass. OpenPanel shows the progress seen last and lets the Progress routine fill it up to the
 * balance, setting up the slots again at each new value. The value on screen is
 * currentDisplayedCurrencyValue; lastShownCurrencyValue is its saved counterpart, written when the
 * fill ends or when closing cuts it short. Slots are made on demand and kept for the next opening.
 */
namespace Korvane.Game.Shop;

// The panel with the steps, and the window that sells the pass.
public partial class EventPassController
{
    public KitButton? eventPassButton;
    public required KitWindow window;
    public required KitList list;
    public required Func<UiNode, EventPassSlot> slotTemplate;
    public required PassBar mainBar;
    public required Label textBattlePassTitle, timerText;

    /// <summary>Shown while the pass is not bought, and while it is.</summary>
    public required KitButton iapButton;
    public required UiNode textActivated;
    public required KitWindow iapPanel;

    /// <summary>The pass ends with the event, which one should know before one buys it.</summary>
    public required Label iapTimerText;
    public float scrollToNextSlotDuration = 0.45f, progressFillDuration = 0.8f;

    private readonly List<EventPassSlot> spawnedSlots = [];
    private int currentDisplayedCurrencyValue;
    private Routine? progressRoutine, scrollRoutine;
    private long _shownSeconds = -1;

    public bool IsPanelOpen => window.IsOpen;

    /// <summary>
    /// Null for a step without a slot, as before the first opening, so callers must allow for it.
    /// </summary>
    public EventPassSlot? GetSlot(int step) => step >= 0 && step < spawnedSlots.Count ? spawnedSlots[step] : null;

    protected override void OnCreate() => iapButton.Clicked += OpenIapPanel;

    public void OpenPanel()
    {
        if (!IsEventPassUnlocked()) return;
        Subscribe();
        HideEventCurrencyPanel();
        // The window has to be open first, because RefreshPanel and ScrollTo do nothing while it
        // is closed.
        window.Open();
        // The balance may have dropped since: 80 shown last with 50 left starts at 50.
        currentDisplayedCurrencyValue = Math.Clamp(lastShownCurrencyValue, 0, GetCurrentCurrencyValue());
        RefreshPanel();
        AnimateProgress();
        // Goes to the furthest step claimed on either side, or to the first if there is none: free
        // claims 0 and 1 with pass claim 3 scroll to 3. The slots exist by now, thanks to
        // RefreshPanel.
        ScrollTo(claimedRegularRewardIndexes.Concat(claimedPassRewardIndexes).DefaultIfEmpty(0).Max(), 0f);
    }

    public void ClosePanel()
    {
        // Closing in mid-fill stores the value reached, so the next opening fills on from there.
        StopProgress(savesShown: true);
        window.Close();
    }

    public void TogglePanel()
    {
        if (IsPanelOpen) ClosePanel();
        else OpenPanel();
    }

    private void RefreshPanel()
    {
        if (!IsPanelOpen) return;
        textBattlePassTitle.Text = eventPassSO?.GetBattlePassName(currentBattlePassNameIndex) ?? "";
        while (spawnedSlots.Count < StepCount) spawnedSlots.Add(slotTemplate(list.Content));
        RefreshIapState();
        ShowProgress(currentDisplayedCurrencyValue);
    }

    private void ShowProgress(int value)
    {
        currentDisplayedCurrencyValue = value;
        mainBar.Show(eventPassSO, value, isWithinStep: false);
        SetupSlots(value);
    }

    private void SetupSlots(int value)
    {
        // Readiness follows the value on the bar, so a step lights up as the bar passes it. The
        // claim itself checks the real balance again.
        for (var i = 0; i < spawnedSlots.Count; i++)
            spawnedSlots[i].Setup(i, eventPassSO!, value, claimedRegularRewardIndexes.Contains(i), claimedPassRewardIndexes.Contains(i),
                IsRewardReady(i, value), IsPassRewardReady(i, value), isPassActive, ClaimRegularReward, ClaimPassReward);
    }

    // The bar fills up from what was shown last

    private void AnimateProgress()
    {
        // Nothing is stored here, since the new routine writes the last shown value at its own
        // end.
        StopProgress(savesShown: false);
        progressRoutine = StartRoutine(Progress(currentDisplayedCurrencyValue, GetCurrentCurrencyValue()));
    }

    private IEnumerator<Wait> Progress(int from, int to)
    {
        var duration = Math.Max(progressFillDuration, 0.01f);
        for (var elapsed = 0f; from < to && elapsed < duration; elapsed += Time.RealDelta)
        {
            var value = (int)MathF.Round(from + (to - from) * elapsed / duration);
            // ShowProgress sets up all slots, so frames that round to the same number are skipped.
            if (value != currentDisplayedCurrencyValue) ShowProgress(value);
            yield return Wait.NextFrame;
        }
        ShowProgress(to);
        lastShownCurrencyValue = to;
        SaveManager.Instance?.RequestSaveAfterMutation();
    }

    private void StopProgress(bool savesShown)
    {
        // A routine that ran to its end has already stored its value, so there is nothing left to
        // do.
        if (progressRoutine is not { IsRunning: true }) return;
        progressRoutine.Stop();
        if (!savesShown) return;
        lastShownCurrencyValue = Math.Max(0, currentDisplayedCurrencyValue);
        SaveManager.Instance?.SaveGame();
    }

    private void ScrollTo(int step, float seconds)
    {
        scrollRoutine?.Stop();
        if (GetSlot(step) is { } slot && IsPanelOpen) scrollRoutine = StartRoutine(ListScroll.To(list, slot.Get<UiNode>()!, seconds));
    }

    // The pass

    public void OpenIapPanel()
    {
        if (!isPassActive) iapPanel.Open();
    }

    public void CloseIapPanel() => iapPanel.Close();

    private void RefreshIapState()
    {
        iapButton.Visible = !isPassActive;
        textActivated.Visible = isPassActive;
    }

    private void RefreshTimerText()
    {
        if (!IsPanelOpen) return;
        var before = _shownSeconds;
        // Counts to the event's end if that lies beyond the coming midnight. Without a known end,
        // or with one that is already past, it counts to midnight, when CheckReset looks again.
        var midnight = Clock.LocalNow.Date.AddDays(1);
        ResetDates.ShowTimeLeft(timerText, EventEnd is { } end && end > midnight ? end : midnight, ref _shownSeconds);
        // The text is borrowed from the main timer, so it is rewritten after ShowTimeLeft has
        // moved the shown seconds.
        if (_shownSeconds != before) iapTimerText.Text = "Ends with the event, in " + timerText.Text;
    }
}
