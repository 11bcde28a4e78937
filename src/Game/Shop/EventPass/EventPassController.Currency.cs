/*
 * Runs the small event currency panel outside the pass window. ShowEventCurrencyPanel opens it at
 * the present balance; a later change of the balance reaches HandleEventCurrencyChanged, which
 * starts FillAndHide to fill the bar, wait and hide the panel. ShowIngameEarnedCurrency starts
 * that routine itself, since its currency is paid already. All of them share eventCurrencyRoutine,
 * so a newer showing stops the older one.
 */
namespace Korvane.Game.Shop;

// The small panel that comes when event currency flies in, and shows the way to the next step.
public partial class EventPassController
{
    public required UiNode panelCurrnecy;
    public required Animator panelCurrnecyAnim;

    /// <summary>Where the currency flies to.</summary>
    public required UiNode targetCurrnecy;
    public required PassBar currencyBar;
    public required Label titleText;
    public float eventCurrencyPanelHideDelay = 1f;
    public int maxEventCurrencyVisualTokenCount = 15;

    private const float HideDuration = 0.2f;
    /// <summary>
    /// The value the small bar stands at, which may lag behind the balance; the next fill starts
    /// from it.
    /// </summary>
    private int eventDisplayedCurrencyValue;
    private Routine? eventCurrencyRoutine;

    /// <summary>Flies the run's event currency to the panel and pays it there.</summary>
    public void ShowEndOfRunEventCurrencyReward(int amount, Vector3 sourcePosition, bool sourceIsUI)
    {
        if (eventPassSO is null || amount <= 0 || !IsEventPassUnlocked() || CurrenciesHandler.GetInstance() is not { } currencies) return;
        // The subscription must stand before the currency arrives, because the change of the
        // balance is what fills the bar and later hides the panel.
        Subscribe();
        ShowEventCurrencyPanel();
        currencies.Spawn2DCurrencyToTarget(amount, eventPassSO.targetCurrencyType, sourcePosition, targetCurrnecy, sourceIsUI,
            maxIconCount: Math.Max(1, maxEventCurrencyVisualTokenCount));
    }

    public void ShowEventCurrencyPanel()
    {
        // A routine still waiting to hide the panel would otherwise close it under the new
        // showing.
        eventCurrencyRoutine?.Stop();
        panelCurrnecy.Visible = true;
        panelCurrnecy.LayoutNow(); // the icons need its place at once
        panelCurrnecyAnim.SetTrigger(AnimatorHashHolder.ComeHash);
        titleText.Text = eventPassSO?.GetBattlePassName(currentBattlePassNameIndex) ?? "";
        currencyBar.Show(eventPassSO, eventDisplayedCurrencyValue = GetCurrentCurrencyValue(), isWithinStep: true);
    }

    public void HideEventCurrencyPanel()
    {
        eventCurrencyRoutine?.Stop();
        panelCurrnecy.Visible = false;
    }

    /// <summary>Flies in for the eye only: whoever calls this pays it.</summary>
    public void CollectEventCurrencyFromWorld(float amount, Vector3 worldPosition)
    {
        if (eventPassSO is null || amount <= 0f || !IsEventPassUnlocked() || CurrenciesHandler.GetInstance() is not { } currencies) return;
        ShowEventCurrencyPanel();
        // The amount is rounded but never below 1, so 0.3 still flies as 1.
        currencies.Spawn2DCurrencyToTarget(Math.Max(1L, (long)MathF.Round(amount)), eventPassSO.targetCurrencyType, worldPosition, targetCurrnecy, isFake: true,
            maxIconCount: Math.Max(1, maxEventCurrencyVisualTokenCount));
    }

    /// <summary>Shows what a run has already paid.</summary>
    public void ShowIngameEarnedCurrency(int earnedAmount)
    {
        if (eventPassSO is null || earnedAmount <= 0) return;
        ShowEventCurrencyPanel();
        var to = GetCurrentCurrencyValue();
        // The fill starts where the balance stood before the run: 100 now with 30 earned starts at
        // 70. If more was earned than is left, it starts at 0.
        eventDisplayedCurrencyValue = Math.Clamp(to - earnedAmount, 0, to);
        eventCurrencyRoutine = StartRoutine(FillAndHide(to));
    }

    private void HandleEventCurrencyChanged()
    {
        // A hidden panel stays hidden when the balance changes. A visible one restarts its routine
        // from the value on show, so payments in quick succession fill on without a jump and the
        // hide delay begins anew.
        if (panelCurrnecy.Visible)
        {
            eventCurrencyRoutine?.Stop();
            eventCurrencyRoutine = StartRoutine(FillAndHide(GetCurrentCurrencyValue()));
        }
        if (IsPanelOpen) AnimateProgress();
        ClaimableRewardStateChanged?.Invoke();
    }

    private IEnumerator<Wait> FillAndHide(int to)
    {
        var from = eventDisplayedCurrencyValue;
        // The lower bound keeps the division below from meeting zero.
        var duration = Math.Max(progressFillDuration, 0.01f);
        // From 100 to 160 in 0.8 seconds, the bar shows 130 after 0.4. A balance that fell skips
        // the loop and is shown at once.
        for (var elapsed = 0f; from < to && elapsed < duration; elapsed += Time.RealDelta)
        {
            Show((int)MathF.Round(from + (to - from) * elapsed / duration));
            yield return Wait.NextFrame;
        }
        Show(to);
        yield return Wait.Seconds(eventCurrencyPanelHideDelay);
        panelCurrnecyAnim.SetTrigger(AnimatorHashHolder.HideHash);
        // Leaves the hiding animation its time before the panel vanishes.
        yield return Wait.Seconds(HideDuration);
        panelCurrnecy.Visible = false;

        void Show(int value)
        {
            // The bar is redrawn when the whole number changes, and the field moves with it, so a
            // routine stopped halfway leaves the right start for the next.
            if (value != eventDisplayedCurrencyValue) currencyBar.Show(eventPassSO, eventDisplayedCurrencyValue = value, isWithinStep: true);
        }
    }

    private void StopSequences()
    {
        progressRoutine?.Stop();
        scrollRoutine?.Stop();
        eventCurrencyRoutine?.Stop();
    }
}
