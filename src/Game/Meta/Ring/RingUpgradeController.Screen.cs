/*
 * Draws the ring tab and reacts to its buttons. RefreshUI reads the stored purchase count and
 * redraws the whole page from it, while RefreshPurchaseButton redraws only prices and buttons and
 * also runs when a currency changes or the day resets. ShowPanel makes the page visible before
 * refreshing, because pops and scrolling depend on IsShown. HidePanel and OnDisable complete a
 * pending purchase, so that steps already paid for are counted.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

// What the tab shows.
public partial class RingUpgradeController : ITabPanel
{
    private const float HidePanelDelay = 0.15f;

    // Taps on the hold button after which a hint tells that it can be held; and the hint's seconds.
    private const int TapHoldHintPressCount = 3;
    /// <summary>
    /// The hint lives for 0.1 + 2 + 0.2 = 2.3 real seconds.
    /// </summary>
    private const float TapHoldHintScaleInDuration = 0.1f, TapHoldHintVisibleDuration = 2f, TapHoldHintScaleOutDuration = 0.2f;

    public required UiNode tabPanelObject;

    /// <summary>Moves the page in and out.</summary>
    public required Animator panel;

    /// <summary>Lies over the page until the ring is open.</summary>
    public required UiNode transitionCover, currencyRing;
    public required Label ringName, specialLevelText;
    public required Picture ringIcon;

    /// <summary>Says that the purchase button can be held.</summary>
    public required UiNode tapHoldObje;
    public required Slider starProgressSlider;
    public required Label starProgressText, statLevelCurrent, statLevelNext;

    /// <summary>One for each star of a tier; the shine marks the place of one still to come.</summary>
    public required UiNode[] starObjects, shineObjects;
    public required UiBurst starParticle;
    public required UiConfetti starParticleConfetties;
    public required RingStatUI[] statUIs;
    public required ScrollView specialUpgradeScrollRect;
    public required List<RingSpecialUpgradeUI> specialUpgradeUIs;
    public required HoldButton purchaseHoldButton;
    public required KitButton quickPurchaseButton, offerButton;

    /// <summary>Stands in the place of the offer when the day's are used up.</summary>
    public required UiNode timerButton;
    public required Label rewardedCounter;

    /// <summary>
    /// Kept so that opening the page again within the delay can cancel its switching off.
    /// </summary>
    private Routine? hidePanelRoutine;
    /// <summary>
    /// The tier the list was last scrolled to; -1 matches no tier and so makes the next refresh of
    /// a visible page scroll.
    /// </summary>
    private int lastCenteredSpecialLevel = -1;
    private Tween? tapHoldHintTween;
    private int tapHoldHintPressCount;
    /// <summary>
    /// Keeps the hint to once for each opening of the page.
    /// </summary>
    private bool tapHoldHintShown;
    private CurrenciesHandler? _purse;
    private SceneEnvironmentControl? _surroundings;
    private RingLevelUpSystem? ringLevelUpSystem;

    private bool IsShown => tabPanelObject.Object.ActiveInHierarchy;

    protected override void OnCreate()
    {
        base.OnCreate();
        // A second instance wires no buttons, or one tap could buy twice.
        if (Instance != this) return;
        purchaseHoldButton.Clicked += BuyUpgrade;
        quickPurchaseButton.Clicked += BuyQuickUpgrade;
        offerButton.Clicked += BuyOffer;
        HideTapHoldHintImmediately();
    }

    protected override void OnEnable()
    {
        if (Instance != this) return;
        // Kept for OnDisable, which must take the handlers off the same object they were added to.
        _purse = CurrenciesHandler.GetInstance();
        _purse?.AddCurrencyOnChangedAction(ringUpgradeSO.currencyType, RefreshPurchaseButton);
        // If the ring itself is paid in shop gems, the line above has already added the handler.
        if (ringUpgradeSO.currencyType != CurrencyTypes.ShopGem) _purse?.AddCurrencyOnChangedAction(CurrencyTypes.ShopGem, RefreshPurchaseButton);
        GameManager.OnDailyReset += RefreshPurchaseButton;
        RefreshUI(false);
    }

    protected override void OnDisable()
    {
        // The component is no longer active here, so the steps are stored without any feedback.
        CompletePendingPurchase();
        _singleUpgrades.End();
        _purse.Live()?.RemoveCurrencyOnChangedAction(ringUpgradeSO.currencyType, RefreshPurchaseButton);
        _purse.Live()?.RemoveCurrencyOnChangedAction(CurrencyTypes.ShopGem, RefreshPurchaseButton);
        GameManager.OnDailyReset -= RefreshPurchaseButton;
    }

    public void Show() => ShowPanel();
    public void Hide() => HidePanel();

    public void ShowPanel()
    {
        Log.Info("Show panel");
        // A switch-off still waiting from the last HidePanel would otherwise close the page just
        // opened.
        hidePanelRoutine?.Stop();
        tabPanelObject.Visible = true;
        SetRingLight(true);
        ResetTapHoldHintState();
        // Forces a scroll even if the tier is the same as at the last visit.
        lastCenteredSpecialLevel = -1;
        panel.SetTrigger(AnimatorHashHolder.ShowHash);
        RefreshUI(false);
    }

    public void HidePanel()
    {
        hidePanelRoutine?.Stop();
        SetRingLight(false);
        HideTapHoldHintImmediately();
        CompletePendingPurchase(); // nobody sees the rest of its feedback
        if (!tabPanelObject.Visible) return;
        panel.SetTrigger(AnimatorHashHolder.HideHash);
        // The page stays visible for the delay, so that the animation out can be seen.
        hidePanelRoutine = StartRoutine(DeactivateLater());
    }

    private IEnumerator<Wait> DeactivateLater()
    {
        yield return Wait.Seconds(HidePanelDelay);
        tabPanelObject.Visible = false;
    }

    private void SetRingLight(bool isOn) => Scene.Cached(ref _surroundings, includeInactive: true)?.SetRingLightMode(isOn);

    public void RefreshUnlockState()
    {
        var isUnlocked = IsUnlocked();
        // Cover and currency are opposites: a locked ring shows the cover and hides its currency.
        transitionCover.Visible = !isUnlocked;
        currencyRing.Visible = isUnlocked;
    }

    /// <param name="playStarUpgradeFeedback">A star that is new on the screen is heard.</param>
    public void RefreshUI(bool playStarUpgradeFeedback)
    {
        RefreshUnlockState();
        var rules = ringUpgradeSO;
        var count = PurchaseCount;
        // Three views of one count: all stars so far, completed tiers, and the stars of the tier
        // in progress.
        var (stars, tier, starsInTier) = (rules.GetStarLevel(count), rules.GetSpecialLevel(count), rules.GetStarLevelInCurrentSpecialLevel(count));
        ShowProgress(rules.GetStarProgress(count));
        specialLevelText.Text = string.Create(CultureInfo.InvariantCulture, $"Tier-{tier + 1}");
        statLevelCurrent.Text = StarName(stars);
        statLevelNext.Text = StarName(stars + 1);
        ringName.Text = rules.GetRingName(tier);
        ringIcon.Sprite = rules.GetRingIcon(tier);
        Scene.Cached(ref ringLevelUpSystem, includeInactive: true)?.Refresh(tier, starsInTier);
        // Has to know which stars were showing until now, so nothing before it may change their
        // visibility.
        RefreshStars(starsInTier, playStarUpgradeFeedback);
        for (var i = 0; i < statUIs.Length; i++)
        {
            // There may be more rows than the rules have stats; the spare ones are hidden.
            if (rules.GetStat(i) is not { } stat)
            {
                statUIs[i].SetActive(false);
                continue;
            }
            // Without a name in the database, the row falls back on the name of the stat type.
            var name = GameManager.Instance?.statDB.GetStatInfo(stat.typeStat)?.statName;
            statUIs[i].Set(string.IsNullOrEmpty(name) ? stat.typeStat.ToString() : name,
                rules.GetIncreaseByLevel(stat.typeStat, stars), rules.GetIncreaseByLevel(stat.typeStat, stars + 1), stat.prefix, stat.suffix);
        }
        for (var i = 0; i < specialUpgradeUIs.Count; i++)
        {
            var special = rules.GetSpecialUpgradeByLevel(i + 1);
            specialUpgradeUIs[i].Object.SetActive(special is not null);
            // Row i stands for tier i + 1: with two tiers completed, rows 0 and 1 are unlocked and
            // row 2 is locked.
            if (special is not null) specialUpgradeUIs[i].Set(special, i + 1, isUnlocked: i < tier);
        }
        // While the page is hidden, the remembered tier stays as it was, so the scroll is made up
        // for at a later refresh.
        if (tier != lastCenteredSpecialLevel && IsShown) ScrollToCurrentSpecialUpgrade(tier);
        RefreshPurchaseButton();

        // With 5 stars to a tier, 7 stars give "Tier 2 - 2 Star", and 10 stars give "Tier 3 - 0
        // Star".
        string StarName(int star) =>
            string.Create(CultureInfo.InvariantCulture, $"Tier {star / rules.starsPerSpecialLevel + 1} - {star % rules.starsPerSpecialLevel} Star");
    }

    private void RefreshStars(int earned, bool isHeard)
    {
        for (var i = 0; i < starObjects.Length; i++)
        {
            // Read before the next line overwrites it: a star is new if it is earned but was not
            // showing.
            var isNew = i < earned && !starObjects[i].Visible;
            starObjects[i].Visible = i < earned;
            shineObjects[i].Visible = i >= earned;
            if (!isNew || !IsShown) continue;
            starObjects[i].Get<Animator>()?.SetTrigger(AnimatorHashHolder.PopHash);
            if (!isHeard) continue; // the page has just been opened
            // One burst serves all stars, so it is moved to the star's place before it plays.
            starParticle.Get<UiNode>()!.CanvasPosition = shineObjects[i].CanvasPosition;
            starParticle.Play();
            starParticleConfetties.Play();
            AudioManager.Instance?.PlayItemUpgrade();
        }
    }

    /// <summary>The bar and its steps.</summary>
    private void ShowProgress(float part)
    {
        starProgressSlider.Value = part;
        var steps = ringUpgradeSO.purchaseCountPerStar;
        // Rounded so that the text shows whole steps even while the bar glides: 0.46 of 10 steps
        // reads 5/10.
        starProgressText.Text = string.Create(CultureInfo.InvariantCulture, $"{(int)MathF.Round(part * steps)}/{steps}");
    }

    /// <summary>A frame later, when the rows are laid out.</summary>
    private void ScrollToCurrentSpecialUpgrade(int tier)
    {
        // Noted at once rather than after the scroll, so that another refresh in the same frame
        // does not start a second one.
        lastCenteredSpecialLevel = tier;
        StartRoutine(Scroll());

        IEnumerator<Wait> Scroll()
        {
            yield return default;
            // Stops a swipe still rolling, which would carry the list away from the chosen row.
            specialUpgradeScrollRect.Velocity = Vector2.Zero;
            // With no tier completed, the list goes to its start. Otherwise it shows the row of
            // the latest one: tier 3 is row 2, and tiers beyond the list use the last row.
            if (tier <= 0 || specialUpgradeUIs.Count == 0) specialUpgradeScrollRect.NormalizedY = 1f;
            else specialUpgradeScrollRect.Show(specialUpgradeUIs[Math.Min(tier, specialUpgradeUIs.Count) - 1].Get<UiNode>()!);
        }
    }

    public void RefreshPurchaseButton()
    {
        var price = Owned.Ring.Price;
        var quickPrice = GetQuickPurchasePrice(GetQuickPurchaseAmount());
        var canBuy = CanPay(price);
        var icon = ringUpgradeSO.currencyType.ToString();
        purchaseHoldButton.ShowPrice(icon, price.ToUnitString(), canBuy);
        // Either both purchase buttons show, or one of offer and timer takes their place. The
        // price of a single step decides: at 10 gems a step with 4 missing, 25 gems show both
        // buttons, but the quick one, at 40, cannot be pressed.
        purchaseHoldButton.Visible = canBuy;
        quickPurchaseButton.ShowPrice(icon, quickPrice.ToUnitString(), CanPay(quickPrice));
        quickPurchaseButton.Visible = canBuy;
        SetPurchaseButtonsInteractable(!hasPendingPurchase);

        // Without a GameManager none are left, so the timer shows instead of the offer.
        var left = GameManager.Instance?.GetRewardedLeft(RewardedType.claimGemRingStar) ?? 0;
        rewardedCounter.Text = left.ToString(CultureInfo.InvariantCulture);
        offerButton.ShowPrice(nameof(CurrencyTypes.ShopGem), ringUpgradeSO.offerPriceValue.ToUnitString(),
            _purse?.CanBuy(ringUpgradeSO.offerPriceValue, CurrencyTypes.ShopGem) ?? false);
        offerButton.Text = $"GET {ringUpgradeSO.offerEarnedPriceValue.ToUnitString()} GEMS";
        offerButton.Visible = !canBuy && left > 0;
        timerButton.Visible = !canBuy && left <= 0;
    }

    public void SetPurchaseButtonsInteractable(bool isInteractable)
    {
        // It comes up under a finger that has just spent the last gems on steps.
        offerButton.Interactable = isInteractable && activeSingleUpgradeVisualCount == 0;
        // Does not wait for flying gems, or holding the button could not buy step after step.
        purchaseHoldButton.Interactable = isInteractable;
        // Passing true is only a permission: the button also needs all single gems landed and
        // enough currency for the rest of the star.
        quickPurchaseButton.Interactable = isInteractable && activeSingleUpgradeVisualCount == 0 && CanPay(GetQuickPurchasePrice(GetQuickPurchaseAmount()));
    }

    // The hint

    public void TrackTapHoldHintPress()
    {
        // A repeat made by holding is not counted, as that player already knows what the hint
        // tells.
        if (tapHoldHintShown || purchaseHoldButton.IsAutoRepeatClick) return;
        if (++tapHoldHintPressCount >= TapHoldHintPressCount) ShowTapHoldHint();
    }

    public void ShowTapHoldHint()
    {
        HideTapHoldHintImmediately();
        tapHoldHintShown = true;
        var transform = tapHoldObje.Transform;
        // Must follow the hiding above, which sets the scale back to one.
        transform.LocalScale = Vector3.Zero;
        tapHoldObje.Visible = true;
        tapHoldHintTween = Tween.Sequence(
            () => Tween.Scale(transform, 1f, TapHoldHintScaleInDuration).With(Ease.OutBack),
            () => Tween.Wait(TapHoldHintVisibleDuration),
            () => Tween.Scale(transform, 0f, TapHoldHintScaleOutDuration).With(Ease.InBack)).InRealTime().WhenDone(HideTapHoldHintImmediately);
    }

    public void HideTapHoldHintImmediately()
    {
        tapHoldHintTween?.Kill();
        tapHoldObje.Visible = false;
        // The closing tween ends at zero, so the full size is restored for the next use.
        tapHoldObje.Transform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Runs at each opening of the page, so three new taps are needed before the hint comes again.
    /// </summary>
    public void ResetTapHoldHintState()
    {
        (tapHoldHintPressCount, tapHoldHintShown) = (0, false);
        HideTapHoldHintImmediately();
    }
}
