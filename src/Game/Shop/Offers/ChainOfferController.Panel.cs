/*
 * Shows the ladder kept by the other half as a row of cards and decides when the panel opens by
 * itself. BuildSlots replaces all cards and is used when the ladder or its start changes; after a
 * single claim RefreshSlot updates the cards concerned. Two routines run beside this, one for
 * scrolling and one for the automatic opening, and StopSequences ends both when the component is
 * disabled.
 */
namespace Korvane.Game.Shop;

// The panel: a card for each step of the ladder.
public partial class ChainOfferController
{
    private const float AutoOpenDelay = 0.35f, LookInterval = 0.25f;

    public KitButton? chainOfferButton;
    public AllertController? chainOfferButtonAlert;
    public required KitWindow window;
    public required KitList list;
    public required Func<UiNode, ChainOfferSlot> slotTemplate;
    public Label? timerText;
    public float scrollToNextSlotDuration = 0.45f;

    /// <summary>
    /// The card at index i belongs to step i of the ladder.
    /// </summary>
    private readonly List<ChainOfferSlot> spawnedSlots = [];
    /// <summary>
    /// Set by every opening, also one by hand, so the automatic one does not repeat it.
    /// </summary>
    private bool autoOpenedPanelThisSession;
    private Routine? scrollRoutine, autoOpenRoutine;
    private long _shownSeconds = -1;

    public bool IsPanelOpen => window.IsOpen;

    /// <summary>
    /// Null when the step has no card, which lets a claim go through while none are built.
    /// </summary>
    private ChainOfferSlot? SlotAt(int index) => index >= 0 && index < spawnedSlots.Count ? spawnedSlots[index] : null;

    private void BuildSlots()
    {
        foreach (var slot in spawnedSlots)
        {
            slot.Object.SetActive(false); // the list may be laid out before it goes
            slot.Object.Destroy();
        }
        spawnedSlots.Clear();
        // Nobody sees them while the panel is closed.
        if (IsPanelOpen)
            for (var i = 0; i < Ladder.Count; i++)
            {
                var slot = slotTemplate(list.Content);
                slot.Setup(i, Ladder[i], IsClaimed(i), IsSlotUnlocked(i), ClaimFreeSlot, RequestPaidSlotPurchase);
                slot.SetArrowVisible(i < Ladder.Count - 1);
                spawnedSlots.Add(slot);
            }
        // Outside the condition, because the dot on the menu button matters while the panel is
        // closed.
        RefreshChainOfferAlert();
    }

    private void RefreshSlot(int index) => SlotAt(index)?.SetState(IsClaimed(index), IsSlotUnlocked(index));
    private void PlaySlotClaimFeedback(int index) => SlotAt(index)?.PlayClaimFeedback();

    public void OpenPanel()
    {
        if (!CanShowChainOffer()) return;
        autoOpenedPanelThisSession = true;
        // Must come before BuildSlots, which makes cards only for an open window.
        window.Open();
        BuildSlots();
        // Aims one past the highest claimed step: after 0, 1 and 2 it is 3, and with none claimed
        // it is 1. Zero seconds means a jump.
        ScrollTo((claimedSlotIndexes.Count > 0 ? claimedSlotIndexes.Max() : 0) + 1, 0f);
    }

    public void ClosePanel() => window.Close();

    public void TogglePanel()
    {
        if (IsPanelOpen) ClosePanel();
        else OpenPanel();
    }

    private void ScrollToNextOfferSlot(int claimedIndex) => ScrollTo(claimedIndex + 1, scrollToNextSlotDuration);

    private void ScrollTo(int index, float seconds)
    {
        // Two routines would pull the list to different places. A running one also holds back paid
        // purchases in RequestPaidSlotPurchase.
        scrollRoutine?.Stop();
        // With five cards, index 5 becomes 4. Without cards the index is -1, SlotAt gives null and
        // nothing starts.
        if (SlotAt(Math.Min(index, spawnedSlots.Count - 1)) is { } slot) scrollRoutine = StartRoutine(ListScroll.To(list, slot.Get<UiNode>()!, seconds));
    }

    /// <summary>A new ladder shows itself once.</summary>
    private void ScheduleAutoOpenIfNeeded()
    {
        // didResetThisSession stays false on a player's very first ladder, which therefore does
        // not open by itself.
        if (didResetThisSession && !autoOpenedPanelThisSession && autoOpenRoutine is not { IsRunning: true } && Object.ActiveInHierarchy && CanShowChainOffer())
            autoOpenRoutine = StartRoutine(AutoOpen());
    }

    private IEnumerator<Wait> AutoOpen()
    {
        yield return Wait.Seconds(AutoOpenDelay);
        while (IsBusy()) yield return Wait.RealSeconds(LookInterval);
        // Checked again, since the player may have opened the panel, and even closed it, during
        // the wait.
        if (!autoOpenedPanelThisSession && !IsPanelOpen) OpenPanel();
    }

    /// <summary>
    /// It comes only over the open menu, and never over a lesson. A fight is asked for by itself: the menu that it has just closed is still on
    /// the screen.
    /// </summary>
    private bool IsBusy() => TutorialManager.Instance is { IsBlockingChainOfferPanel: true } || CurrentRun.Instance is { IsStarted: true }
        || chainOfferButton is not null && UiSystem.Find(chainOfferButton.Object.Name) is not { IsCovered: false };

    private void StopSequences()
    {
        scrollRoutine?.Stop();
        autoOpenRoutine?.Stop();
    }

    /// <summary>
    /// Counts to the midnight that ends the ladder: one started on Monday runs out as Wednesday
    /// begins. Without a stored start it counts from today.
    /// </summary>
    private void RefreshTimerText()
    {
        if (timerText is not null && IsPanelOpen)
            ResetDates.ShowTimeLeft(timerText, (LastReset ?? Clock.LocalNow.Date).AddDays(ResetIntervalDays), ref _shownSeconds);
    }
}
