/*
 * Plays the feedback of both kinds of purchase. A single step is stored first and its gem is mere
 * show, counted in activeSingleUpgradeVisualCount until it lands. A purchase of the rest of a star
 * runs the other way: gems fill the bar, FinishFeedback plays the ending, and only then does
 * CompletePendingPurchase store the steps. Both ways end in ShowPurchase, which compares the
 * levels before and after.
 */
namespace Korvane.Game.Meta;

// How a purchase is felt: gems fly into the bar, stars light up, and a new tier is celebrated.
public partial class RingUpgradeController
{
    /// <summary>
    /// Caps the gems, not the steps: 50 steps still send 20 gems, each filling a twentieth of what
    /// the bar lacks.
    /// </summary>
    private const int QuickPurchaseVisualStarLimit = 20;

    // Real seconds
    private const float QuickProgressArrivalTweenDuration = 0.2f, QuickProgressFullVisibleDuration = 0.2f, NewTierFullVisibleDuration = 0.4f;
    private const int NewTierStarBlinkCount = 3;
    private const float NewTierStarBlinkInterval = 0.05f;

    /// <summary>Gems in the air for single steps.</summary>
    private int activeSingleUpgradeVisualCount;
    private Tween? quickPurchaseProgressTween;
    private Routine? _feedback;

    /// <summary>Where the gems fly to.</summary>
    public required UiNode progressTarget;

    private void ShowPurchase(int before, int now)
    {
        // Comes first, so that the rows already hold their new values when they pulse.
        RefreshUI(true);
        var isNewTier = ringUpgradeSO.GetSpecialLevel(now) > ringUpgradeSO.GetSpecialLevel(before);
        if (isNewTier) AudioManager.Instance?.PlayItemUpgrade();
        if (ringUpgradeSO.GetStarLevel(now) > ringUpgradeSO.GetStarLevel(before))
            foreach (var row in statUIs) row.PlayUpgradeFeedback();
        if (!isNewTier) return;
        var tier = ringUpgradeSO.GetSpecialLevel(now);
        // The tier number counts from 1 and the rows from 0: reaching tier 1 pops row 0. A tier
        // beyond the list pops nothing.
        if (tier <= specialUpgradeUIs.Count) specialUpgradeUIs[tier - 1].PlayPop();
        TalentEarnedPanelHandler.Instance?.LoadRingUp();
    }

    public void PlaySingleUpgradeButtonBounce()
    {
        if (purchaseHoldButton.Get<Animator>() is not { } animator) return;
        animator.ResetTrigger("click");
        animator.SetTrigger("click");
    }

    /// <summary>A gem flies to where the bar was before the purchase.</summary>
    public void StartSingleUpgradeVisual(int previousPurchaseCount)
    {
        if (!IsShown) return;
        // Raised before the launch, since the landing lowers it. While it is above zero, the quick
        // purchase and the offer stay locked.
        activeSingleUpgradeVisualCount++;
        FlyGems(1, purchaseHoldButton, ringUpgradeSO.GetStarProgress(previousPurchaseCount), 0.45f, null, () =>
        {
            activeSingleUpgradeVisualCount = Math.Max(0, activeSingleUpgradeVisualCount - 1);
            RefreshPurchaseButton();
        });
    }

    private void FlyGems(int count, Control from, float part, float scatterDuration, Action? arrived, Action completed)
    {
        // All flights share this one target, so it is placed on the bar before each launch.
        progressTarget.CanvasPosition = starProgressSlider.PointAt(part);
        CurrenciesHandler.GetInstance()!.SpawnPooled2DCurrencyVisual(count, ringUpgradeSO.currencyType, new Vector3(from.Node.CanvasPosition, 0f),
            progressTarget, isUI: true,
            onComplete: completed, scatterDuration: scatterDuration, scatterRadius: 500f, scatterPause: 0f, onIconArrived: () =>
            {
                AudioManager.Instance?.PlopPlay();
                arrived?.Invoke();
            });
    }

    /// <summary>Gems fill the bar; the purchase counts when it is full.</summary>
    private void PlayPurchaseProgressFeedback(int previous, int target)
    {
        var from = ringUpgradeSO.GetStarProgress(previous);
        var count = Math.Min(target - previous, QuickPurchaseVisualStarLimit);
        var arrivedCount = 0;
        FlyGems(count, quickPurchaseButton, 0.5f, 0f, () =>
        {
            // From 0.4 with 6 gems, the first arrival leads to 0.4 + 0.6 × 1/6 = 0.5 and the sixth
            // to 1. Gems of a purchase already completed no longer move the bar.
            if (IsCurrent()) TweenProgress(from + (1f - from) * ++arrivedCount / count);
        }, () =>
        {
            if (IsCurrent()) _feedback = StartRoutine(FinishFeedback(ringUpgradeSO.GetSpecialLevel(target) > ringUpgradeSO.GetSpecialLevel(previous)));
        });

        // Leaving the page commits at once, and another purchase may follow while the old gems still fly.
        bool IsCurrent() => hasPendingPurchase && pendingPreviousPurchaseCount == previous;
    }

    private void TweenProgress(float to)
    {
        // The new tween starts from where the bar stands now, so gems landing in quick succession
        // do not make it jump.
        quickPurchaseProgressTween?.Kill();
        quickPurchaseProgressTween = Tween.Number(starProgressSlider.Value, to, QuickProgressArrivalTweenDuration, ShowProgress,
            starProgressSlider).InRealTime();
    }

    /// <summary>
    /// Takes 0.4 real seconds, and with a new tier 0.4 + 3 × 0.1 = 0.7 more.
    /// </summary>
    private IEnumerator<Wait> FinishFeedback(bool isNewTier)
    {
        TweenProgress(1f);
        yield return Wait.RealSeconds(QuickProgressArrivalTweenDuration + QuickProgressFullVisibleDuration);
        if (isNewTier)
        {
            ShowAllStars(true);
            yield return Wait.RealSeconds(NewTierFullVisibleDuration);
            for (var i = 0; i < NewTierStarBlinkCount; i++)
            {
                ShowAllStars(false);
                yield return Wait.RealSeconds(NewTierStarBlinkInterval);
                ShowAllStars(true);
                yield return Wait.RealSeconds(NewTierStarBlinkInterval);
            }
            // Empties the bar and the stars, as the new tier begins without any, before the
            // refresh draws the stored state.
            ShowProgress(0f);
            ShowAllStars(false);
        }
        // This stops _feedback, which is this very routine, so it has to stay the last step.
        CompletePendingPurchase();
    }

    private void ShowAllStars(bool areShown)
    {
        for (var i = 0; i < starObjects.Length; i++)
        {
            starObjects[i].Visible = areShown;
            shineObjects[i].Visible = !areShown;
        }
    }
}
