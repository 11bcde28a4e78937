/*
 * Decides when the notification dots on buttons are shown. An AllertController subscribes on
 * enable to the events that matter for its dotType; they lead, at once or after a delay, to
 * CheckNow, which asks HasSomething and passes the result to ApplyDotState for the animation.
 * OnDisable undoes the subscriptions and pending checks. For chainOfferDot nothing is checked
 * here, and the owner calls SetDotState. NotificationController is a simpler sibling that compares
 * one currency with an amount, and Kit.Alert builds a dot with its controller on a button.
 */
namespace Korvane.Game.Ui;

/// <summary>The dot on a menu button that says that something waits behind it. Its kind decides what that is, and what makes it look again.</summary>
public class AllertController : Component
{
    /// <summary>The order is kept for scenes that store it.</summary>
    public enum typeDot
    {
        chest, building, inventory, mergeDot, talentDot, questDot, petDot, dungeonDot, shopDot, ringDot, collectibleDot, eventDot, dailyDot,
        energyMultipUpDot, chainOfferDot,
    }

    /// <summary>
    /// In seconds. HideDelay is how long the node stays visible after the Go trigger, so a longer
    /// animation would be cut off.
    /// </summary>
    private const float RefreshDelay = 0.25f, HideDelay = 0.15f;

    /// <summary>
    /// Must be set before the component is enabled and stay the same while it is: unregistering
    /// works out the currency from it again, and a changed kind would leave the old subscription
    /// behind.
    /// </summary>
    public typeDot dotType;
    public UiNode? dotObje;
    public Animator? dotAnimator;

    /// <summary>
    /// The state last asked for, not what the node shows. During the 0.15 seconds of hiding it is
    /// false already while the node is still visible.
    /// </summary>
    private bool _isDotVisible;
    private Routine? _hideDotRoutine;
    private InGameUIMenuController? _menuController;
    private CurrenciesHandler? _purse;
    private ItemPanelHandler? _inventory;
    private TalentTreeCreator? _talents;
    private SloteHandler? _talentSlotHandler;
    private TalentUpgradeSystem? _talentPanelcontroller;

    /// <summary>
    /// Used both to subscribe and to unsubscribe, so the two always name the same currency. Null
    /// means that no purse is watched.
    /// </summary>
    private CurrencyTypes? WatchedCurrency => dotType switch
    {
        typeDot.building or typeDot.talentDot => CurrencyTypes.Gem,
        typeDot.petDot => CurrencyTypes.PetGem,
        typeDot.ringDot => CurrencyTypes.RingCurrency,
        typeDot.collectibleDot => CurrencyTypes.CollectibleCurrency,
        _ => null,
    };

    protected override void OnEnable()
    {
        RegisterCallbacks();
        RefreshAlertStateDelayed();
    }

    /// <summary>
    /// Replaces the check that OnEnable asked for instead of adding a second, so the 0.25 seconds
    /// count from here.
    /// </summary>
    protected override void Start() => RefreshAlertStateDelayed();

    protected override void OnDisable()
    {
        UnregisterCallbacks();
        CancelInvoke();
        StopHiding();
        // StopHiding has just ended a fade that may have been under way, so nobody else would hide
        // the node. A dot that is meant to be shown stays visible and does not play its entrance
        // again.
        if (!_isDotVisible && dotObje is not null) dotObje.Visible = false;
    }

    /// <summary>A new run in the same scene; buttons that are hidden look again when they appear.</summary>
    public static void RefreshAllForSoftRestart()
    {
        // The list is taken first, so the search through the scene is over before any dot changes
        // its subscriptions.
        foreach (var dot in Scene.ComponentsOf<AllertController>().Cast<AllertController>().Where(d => d.IsActiveAndEnabled).ToList()) dot.RefreshForSoftRestart();
    }

    public void RefreshForSoftRestart()
    {
        // Without this the handlers would be attached twice. Registering again also looks up the
        // controllers afresh, in case the new run has others.
        UnregisterCallbacks();
        RegisterCallbacks();
        StopHiding();
        RefreshAlertStateDelayed();
    }

    private void RegisterCallbacks()
    {
        // The assignment inside the condition keeps the very object subscribed to, so that
        // unregistering reaches it even if the singleton has changed since. The three excluded
        // kinds do not depend on the menu: two have events of their own, the third has an owner.
        if (dotType is not (typeDot.dailyDot or typeDot.energyMultipUpDot or typeDot.chainOfferDot) && (_menuController = InGameUIMenuController.instance) is { } menu)
            menu.menuChangedAction += Check;
        if (WatchedCurrency is { } currency && (_purse = CurrenciesHandler.GetInstance()) is { } purse) purse.AddCurrencyOnChangedAction(currency, Check);
        switch (dotType)
        {
            // The condition holds for both kinds. HasSomething reads the same field, so if no
            // panel is found here the dot stays off until the callbacks are registered again.
            case typeDot.inventory or typeDot.mergeDot when (_inventory = Scene.Find<ItemPanelHandler>(includeInactive: true)) is { } inventory:
                inventory.itemAddedAction += Check;
                break;
            case typeDot.talentDot when (_talents = TalentTreeCreator.Instance) is { } talents:
                talents.purhcaseAction += Check;
                break;
            case typeDot.questDot:
                QuestCounterInGame.QuestProgressUpdated += Check;
                QuestUISlot.QuestClaimed += HandleQuestClaimed;
                break;
            case typeDot.collectibleDot:
                CollectibleInfoPanel.StarUpPurchased += HandleCollectibleChanged;
                break;
            case typeDot.eventDot:
                EventPassController.ClaimableRewardStateChanged += HandleEventPassChanged;
                break;
            case typeDot.dailyDot:
                DailyRewardController.ClaimableStateChanged += Check;
                break;
            case typeDot.energyMultipUpDot:
                GameEnergyController.IncreaseButtonInteractableChanged += Check;
                break;
        }
    }

    private void UnregisterCallbacks()
    {
        if (_menuController.Live() is { } menu) menu.menuChangedAction -= Check;
        if (WatchedCurrency is { } currency) _purse.Live()?.RemoveCurrencyOnChangedAction(currency, Check);
        if (_inventory.Live() is { } inventory) inventory.itemAddedAction -= Check;
        if (_talents.Live() is { } talents) talents.purhcaseAction -= Check;
        // The static events are released without asking for the kind, since removing a handler
        // that was not attached does nothing. Left attached, they would keep this component alive
        // and call it after it is gone.
        QuestCounterInGame.QuestProgressUpdated -= Check;
        QuestUISlot.QuestClaimed -= HandleQuestClaimed;
        CollectibleInfoPanel.StarUpPurchased -= HandleCollectibleChanged;
        EventPassController.ClaimableRewardStateChanged -= HandleEventPassChanged;
        DailyRewardController.ClaimableStateChanged -= Check;
        GameEnergyController.IncreaseButtonInteractableChanged -= Check;
        (_menuController, _purse, _inventory, _talents) = (null, null, null, null);
    }

    private void HandleQuestClaimed(QuestUISlot slot) => CheckLater(0.6f);
    private void HandleCollectibleChanged(string collectibleId) => CheckLater(0.1f);
    private void HandleEventPassChanged() => CheckLater(0.1f);

    private void RefreshAlertStateDelayed()
    {
        CancelInvoke();
        // HasSomething answers false for chainOfferDot, so a check would switch off a dot that its
        // owner had switched on.
        if (dotType != typeDot.chainOfferDot) CheckLater(RefreshDelay);
    }

    /// <summary>A check that waits already is put off.</summary>
    private void CheckLater(float seconds)
    {
        // Makes a burst of events end in one check. Quest claims at 0 and 0.4 seconds, with a wait
        // of 0.6, give a single check at 1.0.
        CancelInvoke(nameof(CheckNow));
        Invoke(nameof(CheckNow), CheckNow, seconds);
    }

    private void Check()
    {
        // What a purchase pays for is granted just after the money is gone.
        if (dotType is typeDot.building or typeDot.talentDot) CheckLater(0.1f);
        else CheckNow();
    }

    /// <summary>
    /// A locked tab shows no dot, whatever waits behind it. A button without a KitTab counts as not
    /// locked.
    /// </summary>
    private void CheckNow() => ApplyDotState(Get<KitTab>() is not { IsLocked: true } && HasSomething());

    /// <summary>
    /// The comparisons with true turn a missing controller into false, so a dot stays off while its
    /// source does not exist.
    /// </summary>
    private bool HasSomething() => dotType switch
    {
        typeDot.chest => ChestPanelHandler.Instance?.HasAnyActiveChestWithKeys() == true,
        typeDot.building => Scene.Cached(ref _talentPanelcontroller, includeInactive: true)?.IsPurchaseActive == true,
        typeDot.inventory => _inventory.Live() is { } items && (items.CheckIsThereMergeableItemReturnBool() || items.CheckIsThereAvaliableItem() || items.CheckIsThereAvaliableUpgradeItem()),
        typeDot.mergeDot => _inventory.Live()?.CheckIsThereMergeableItemReturnBool() == true,
        typeDot.talentDot => Scene.Cached(ref _talentSlotHandler, includeInactive: true)?.HasAffordableTalentSlotPurchase() == true,
        typeDot.questDot => QuestPanelHandler.Instance?.GetFirstClaimableSlot() is not null,
        typeDot.petDot => GameManager.Instance is not null && SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey) && SkillHandler.Instance is { CanPayDraw: true },
        typeDot.dungeonDot => (SaveLoadManager.IsUnlocked("lockDungeon") || SaveLoadManager.IsUnlocked("cheatDungeon")) && DungeonHandler.instance?.HasEnterableDungeon() == true,
        typeDot.shopDot => GameManager.Instance?.CanRewardedActive(RewardedType.claimFreeShopGem) == true,
        typeDot.ringDot => RingUpgradeController.Instance?.CanPurchaseUpgrade() == true,
        typeDot.collectibleDot => CollectiblesController.Instance?.HasCollectibleNotification() == true,
        typeDot.eventDot => EventPassController.Instance?.HasClaimableReward() == true,
        typeDot.dailyDot => DailyRewardController.Instance?.HasClaimableReward() == true,
        typeDot.energyMultipUpDot => GameEnergyController.Instance?.CanIncreaseWithEnoughEnergy == true,
        _ => false,
    };

    /// <summary>For the owner of an offer who knows best himself.</summary>
    public void SetDotState(bool shouldShowDot) => ApplyDotState(shouldShowDot);

    private void ApplyDotState(bool shouldShowDot)
    {
        // Leaves before _isDotVisible changes, so the later code, the hiding routine included, can
        // rely on a dot being there.
        if (dotObje is null) return;
        // Ends a fade under way, whatever is asked now. Asked to show, the dot plays its entrance
        // again; asked to hide a second time, say after 0.1 of the 0.15 seconds, it vanishes at
        // once through the last branch.
        StopHiding();
        if (shouldShowDot)
        {
            dotObje.Visible = true;
            // Only on the change from hidden to shown, so repeated checks do not restart the
            // animation.
            if (!_isDotVisible) dotAnimator?.SetTrigger(AnimatorHashHolder.ComeHash);
        }
        else if (_isDotVisible && dotAnimator is not null && Object.ActiveInHierarchy)
        {
            dotAnimator.SetTrigger(AnimatorHashHolder.GoHash);
            _hideDotRoutine = StartRoutine(HideDotAfterDelay(HideDelay));
        }
        else dotObje.Visible = false;
        // Set last, because the branches above compare the wish with the former state.
        _isDotVisible = shouldShowDot;
    }

    private IEnumerator<Wait> HideDotAfterDelay(float delay)
    {
        yield return Wait.Seconds(delay);
        // Takes the state as it is when the delay is over, rather than a fixed false.
        dotObje!.Visible = _isDotVisible;
    }

    private void StopHiding()
    {
        _hideDotRoutine?.Stop();
        _hideDotRoutine = null;
    }
}

/// <summary>Shows something while a currency covers an amount.</summary>
public class NotificationController : Component
{
    public UiNode? notificationDot;
    public CurrencyTypes currencyType;
    public long requiredAmount;

    private CurrenciesHandler? _purse;

    protected override void Start()
    {
        // Without a dot nothing is subscribed and _purse stays null, so OnDestroy has nothing to
        // undo.
        if (notificationDot is null)
        {
            Log.Warning($"Notification dot objesi atanmamış: {Object.Name}");
            return;
        }
        (_purse = CurrenciesHandler.GetInstance())?.AddCurrencyOnChangedAction(currencyType, CheckAffordability);
        // The purse reports changes only, so the first state has to be set here.
        CheckAffordability();
    }

    /// <summary>
    /// Names the currency again, so currencyType must not change after Start.
    /// </summary>
    protected override void OnDestroy() => _purse.Live()?.RemoveCurrencyOnChangedAction(currencyType, CheckAffordability);

    public void CheckAffordability()
    {
        notificationDot?.Visible = CurrenciesHandler.GetInstance()?.CanBuy(requiredAmount, currencyType) == true;
    }

    /// <summary>
    /// Setting the field directly would show only at the next change of the currency; this checks
    /// right away.
    /// </summary>
    public void UpdateRequiredAmount(long newAmount)
    {
        requiredAmount = newAmount;
        CheckAffordability();
    }
}

public static partial class Kit
{
    /// <summary>Puts the dot of a kind on a button or a tab.</summary>
    public static AllertController Alert(this Button button, AllertController.typeDot kind)
    {
        // On the icon of a tab, which grows with it.
        var dot = button switch
        {
            KitButton square => square.Face.Icon("dot", 62f, "Dot").At(Dock.TopRight, -10f, -12f),
            KitTab tab => tab.Icon.Icon("dot", 62f, "Dot").At(Dock.TopRight, 8f, -4f),
            _ => button.Node.Icon("dot", 62f, "Dot").At(Dock.TopRight),
        };
        // Hidden until the first check, which comes a moment later, so the button does not flash a
        // dot.
        dot.Visible = false;
        // The kind is set in the initialiser, before the component joins the object. Set
        // afterwards, it could still be chest, the first value, when the callbacks are registered.
        return button.Object.Add(new AllertController { dotType = kind, dotObje = dot, dotAnimator = dot.Animated() });
    }
}
