/*
 * Keeps the bank's content in usedEnergy and redraws the menu view and the sales panel from it.
 * Added energy raises the content up to the target in piggyBankSO, and a purchase of the button's
 * product sets it back to 0; both paths save and call RefreshUI, which works everything out afresh
 * from the fields. Subscribe links the energy handler and the shop and may run repeatedly. Two
 * flags hold back news, the unlock and the first fill, until RefreshForSoftRestart deals with
 * them.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>
/// Collects the energy that runs cost: each point flies into the bank when a run starts. The full bank sells itself,
/// and buying it empties it.
/// </summary>
public partial class PiggyBankController : Component, ISaveable
{
    /// <summary>
    /// Part of the players' saves: under another key a stored unlock would be forgotten until the
    /// chapter check sets it again.
    /// </summary>
    public const string PiggyBankUnlockSaveKey = "piggyBankUnlockKey";

    private static PiggyBankController? _instance;

    /// <summary>
    /// Without it the target counts as 0: the bank is never full and its content has no cap.
    /// </summary>
    public PiggyBankSO? piggyBankSO;

    // On the screen: the bank and its bar
    public UiNode? piggyBankPanel, iconDeactive, IconActive;
    public Slider? slider;
    public Picture? sliderImage;

    /// <summary>Sprites of the bar while the bank fills and when it is full.</summary>
    public string slideroff = "fill-blue", sliderOn = "fill-gold";
    public Label? sliderText;
    public Animator? piggyBankPanelAnimator;

    // The panel that explains it and sells it
    public UiNode? piggyBankInfoPanel, infoShade, offerObje, offerDescriptionObje, infoIconDeactive, infoIconActive;
    public Slider? sliderInfoPanel;
    public Animator? infoPanelAnimator;
    public UiConfetti? confettie;
    public ShopButton? shopBtn;
    /// <summary>
    /// Seconds between the hide trigger and the moment the panel vanishes; it leaves the animation
    /// time to play.
    /// </summary>
    public float closeDelay = 0.3f;

    /// <summary>
    /// Kept so that opening again can cancel a hide that is still pending.
    /// </summary>
    private Routine? closeRoutine;
    /// <summary>
    /// Remembers the object subscribed to, so that OnDisable leaves the same one; a value here also
    /// tells Subscribe that the link exists.
    /// </summary>
    private EnergyHandler? subscribedEnergyHandler;
    private ShopManager? _shop;
    private int usedEnergy;
    /// <summary>
    /// isOpen turns false as soon as Close is called, while the panel stays visible for closeDelay.
    /// </summary>
    private bool isOpen, _isRunOn;

    /// <summary>It was unlocked in a run and is first shown in the menu.</summary>
    private bool waitForBaseReturnAfterUnlock;

    /// <summary>It has become full; the menu tells so once.</summary>
    private bool openInfoPanelAfterFirstFillBaseReturn;

    public static PiggyBankController? Instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>The bank's content.</summary>
    public int UsedEnergy => usedEnergy;

    /// <summary>
    /// A missing controller does not count as waiting, so then the unlock and the scene alone
    /// decide.
    /// </summary>
    public static bool CanShowUnlockedPiggyBank() =>
        IsPiggyBankUnlockedBySaveOrChapter() && Instance is not { waitForBaseReturnAfterUnlock: true } && !IsPiggyBankBlockedByScene();

    /// <summary>
    /// Not a pure query: reaching the stage stores the unlock. With a stage of 5, chapter 4 gives
    /// false; chapter 5 stores the key, which then decides alone, even if the stage is later
    /// configured higher.
    /// </summary>
    public static bool IsPiggyBankUnlockedBySaveOrChapter()
    {
        if (SaveLoadManager.IsUnlocked(PiggyBankUnlockSaveKey)) return true;
        if (SaveLoadManager.GetChapter() < StageInducator.GetConfiguredPiggyUnlockStage()) return false;
        SaveLoadManager.SetUnlocked(PiggyBankUnlockSaveKey);
        return true;
    }

    public static bool IsPiggyBankBlockedByScene() => InGameUI.IsModeScene;

    public bool IsPiggyBankUnlocked() => IsPiggyBankUnlockedBySaveOrChapter();

    protected override void OnCreate()
    {
        _instance = this;
        // Only a fallback for animators that the builder did not set; inactive children count
        // because the panel may be hidden.
        piggyBankPanelAnimator ??= piggyBankPanel?.Object.GetInChildren<Animator>(includeInactive: true);
        infoPanelAnimator ??= piggyBankInfoPanel?.Object.GetInChildren<Animator>(includeInactive: true);
    }

    protected override void OnEnable()
    {
        SaveManager.Instance?.Register(this);
        Subscribe();
        RefreshUI();
    }

    protected override void Start()
    {
        // Tries again for a handler or shop that did not exist yet in OnEnable; links already made
        // are skipped.
        Subscribe();
        RefreshUI();
        // RefreshUI hides this panel only when the bank itself may not be shown, so its first
        // state is set here.
        piggyBankInfoPanel?.Visible = isOpen;
    }

    protected override void OnDisable()
    {
        StopEnergyFlyRoutine();
        if (subscribedEnergyHandler.Live() is { } energy) energy.OnEnergyUsed -= EnergyUsed;
        if (_shop.Live() is { } shop) shop.OnShopPurchaseSuccess -= HandleShopPurchaseSuccess;
        (subscribedEnergyHandler, _shop) = (null, null);
        SaveManager.Instance?.Unregister(this);
    }

    /// <summary>A run that cost nothing has no energy to show here: the bank is gone with the menu.</summary>
    protected override void Update()
    {
        var isRunOn = CurrentRun.Instance is { IsStarted: true };
        // Acts only in the frame where the run starts or ends.
        if (isRunOn == _isRunOn) return;
        _isRunOn = isRunOn;
        // While energy still flies the bank stays in view. The new state is already stored, so
        // this start is not handled a second time.
        if (!isRunOn || activeEnergyFlySequenceCount > 0) return;
        Trigger(piggyBankPanelAnimator, "show", "hide");
        piggyBankPanel?.Motion = UiMotions.Away;
    }

    private void Subscribe()
    {
        if (subscribedEnergyHandler is null && EnergyHandler.GetInstance() is { } energy) (subscribedEnergyHandler = energy).OnEnergyUsed += EnergyUsed;
        if (_shop is null && ShopManager.Instance is { } shop) (_shop = shop).OnShopPurchaseSuccess += HandleShopPurchaseSuccess;
    }

    public void OnLoad(SaveData data)
    {
        usedEnergy = Math.Max(0, data.piggyBankUsedEnergy);
        RefreshUI();
    }

    public void OnSave(SaveData data) => data.piggyBankUsedEnergy = Math.Max(0, usedEnergy);

    // Content

    private int GetTargetEnergy() => Math.Max(0, piggyBankSO?.needEnergyToActivateOffer ?? 0);
    private bool IsOfferActive() => IsBankFull(usedEnergy, GetTargetEnergy());
    /// <summary>
    /// The target test keeps an untuned bank from counting as full at 0 of 0.
    /// </summary>
    private static bool IsBankFull(int energy, int targetEnergy) => targetEnergy > 0 && energy >= targetEnergy;

    /// <summary>
    /// With a target of 20, 18 + 5 gives 20 and the surplus of 3 is dropped. That step crosses the
    /// limit and sets the flag for the menu; later amounts find the bank already full and leave the
    /// flag alone.
    /// </summary>
    private void AddEnergyToPiggyBankProgress(int amount)
    {
        if (amount <= 0) return;
        var target = GetTargetEnergy();
        var wasFull = IsBankFull(usedEnergy, target);
        usedEnergy = target <= 0 ? usedEnergy + amount : Math.Min(usedEnergy + amount, target);
        if (!wasFull && IsBankFull(usedEnergy, target)) openInfoPanelAfterFirstFillBaseReturn = true;
        RefreshUI();
        SaveManager.Instance?.RequestSaveAfterMutation();
    }

    private void HandleShopPurchaseSuccess(ShopProductDataSO purchasedProduct)
    {
        // The shop reports purchases of other products too. A missing button or product also ends
        // here.
        if (shopBtn?.Product?.IsSame(purchasedProduct) != true) return;
        confettie?.Play();
        ResetPiggyBankProgress();
    }

    private void ResetPiggyBankProgress()
    {
        StopEnergyFlyRoutine();
        usedEnergy = 0;
        // Otherwise the return to the menu would still carry the news of a bank that is now empty.
        openInfoPanelAfterFirstFillBaseReturn = false;
        // Saved at once instead of requested: a lost write would bring the sold content back.
        SaveManager.Instance?.SaveGame();
        RefreshUI();
    }

    // Display

    private void RefreshUI()
    {
        var isShown = CanShowUnlockedPiggyBank();
        piggyBankPanel?.Visible = isShown;
        if (!isShown)
        {
            // The bank may not be shown, so the panel goes without animation and needs no delayed
            // hide.
            closeRoutine?.Stop();
            isOpen = false;
            piggyBankInfoPanel?.Visible = false;
            return;
        }
        var target = GetTargetEnergy();
        var isFull = IsOfferActive();
        // Content loaded above the target, such as 25 with a target of 20, is drawn as 20.
        var content = isFull ? target : usedEnergy;
        iconDeactive?.Visible = !isFull;
        IconActive?.Visible = isFull;
        sliderImage?.Sprite = isFull ? sliderOn : slideroff;
        Fill(slider);
        Fill(sliderInfoPanel);
        sliderInfoPanel?.Visible = !isFull;
        sliderText?.Text = isFull ? "BANK FULL!" : string.Create(CultureInfo.InvariantCulture, $"{content}/{target}");
        sliderText?.Brief = isFull ? "FULL!" : "";
        // A closed panel is left alone; Open refreshes it.
        if (isOpen) RefreshInfoPanelContent();

        void Fill(Slider? bar)
        {
            if (bar is null) return;
            (bar.Min, bar.Max) = (0f, Math.Max(1, target));
            // Max is at least 1, so a target of 0 still gives the bar a valid range. Setting
            // without notice keeps the redraw from passing as a change of the slider.
            bar.SetWithoutNotify(content);
        }
    }

    private void RefreshInfoPanelContent()
    {
        var isFull = IsOfferActive();
        offerObje?.Visible = true;
        offerDescriptionObje?.Visible = !isFull;
        infoIconDeactive?.Visible = !isFull;
        infoIconActive?.Visible = isFull;
        shopBtn?.button.Interactable = isFull;
    }

    public void Open()
    {
        if (!CanShowUnlockedPiggyBank()) return;
        // The shop must be linked before the player can buy here, or the purchase would not empty
        // the bank.
        Subscribe();
        if (isOpen) return;
        isOpen = true;
        // A hide pending from an earlier Close would otherwise remove the reopened panel.
        closeRoutine?.Stop();
        infoShade?.Shade(true);
        piggyBankInfoPanel?.Visible = true;
        RefreshInfoPanelContent();
        Trigger(infoPanelAnimator, "hide", "show");
    }

    public void Close()
    {
        if (!isOpen) return;
        isOpen = false;
        infoShade?.Shade(false);
        Trigger(infoPanelAnimator, "show", "hide");
        closeRoutine?.Stop();
        closeRoutine = StartRoutine(CloseAfterDelay());
    }

    private IEnumerator<Wait> CloseAfterDelay()
    {
        yield return Wait.Seconds(closeDelay);
        piggyBankInfoPanel?.Visible = false;
    }

    private static void Trigger(Animator? animator, string off, string on)
    {
        // A trigger not yet consumed could otherwise play the opposite animation afterwards.
        animator?.ResetTrigger(off);
        animator?.SetTrigger(on);
    }

    // The way back to the menu

    /// <summary>It was unlocked by the run that goes on.</summary>
    public void DelayUnlockedPanelUntilBaseReturn() => waitForBaseReturnAfterUnlock = true;

    public void RefreshForSoftRestart()
    {
        StopEnergyFlyRoutine();
        // Must precede RefreshUI, because CanShowUnlockedPiggyBank refuses while this flag is set.
        waitForBaseReturnAfterUnlock = false;
        RefreshUI();
        if (CanShowUnlockedPiggyBank()) Trigger(piggyBankPanelAnimator, "hide", "show");
        if (!openInfoPanelAfterFirstFillBaseReturn) return;
        openInfoPanelAfterFirstFillBaseReturn = false;
        // Checked again, since the flag only tells that the bank was full at some time.
        if (IsOfferActive()) Open();
    }

    public void HidePanelForOverlay()
    {
        Close();
        piggyBankPanel?.Visible = false;
    }

    /// <summary>
    /// Visibility is decided anew by the unlock and the scene, so a locked bank stays hidden.
    /// </summary>
    public void RefreshAfterOverlayClosed() => RefreshUI();
}
