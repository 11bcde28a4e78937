/*
 * Prices and sells steps of the talent tree, and drives the panel beside the tapped slot.
 * ShowPanel picks the slot and its talent, UpdateUI fills the texts, and RefreshPurchaseState sets
 * the button again when the gem balance or the remote prices change. The button and
 * TryPurchaseNext both end in TryPurchaseTalentSlot, which pays through CurrenciesHandler and lets
 * the slot take its step. Showing and hiding share one routine, so a new move replaces the running
 * one.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Korvane.Game.Meta;

/// <summary>Shows the tapped slot of the talent tree and sells its next step. All slots cost the same, and more with every rank.</summary>
public partial class SloteHandler : Component
{
    private const CurrencyTypes PurchaseCurrencyType = CurrencyTypes.Gem;
    /// <summary>
    /// CloseDelay passes before a hide that follows a purchase, HideDuration between the hide
    /// trigger and the frame vanishing. Such a close takes 0.15 + 0.14 = 0.29 s in all.
    /// </summary>
    private const float CloseDelay = 0.15f, HideDuration = 0.14f;

    // On the canvas: the balances above and the tabs below stay free.
    private const float SlotDistance = 400f, EdgeRoom = 330f;

    private static SloteHandler? _instance;
    /// <summary>
    /// The running show or hide; Move stops it before starting another, so the two never work on
    /// the frame together.
    /// </summary>
    private Routine? corOpenClose;
    private TalentDB.Talent? _talent;
    private TalentSlot? _talentSlot;
    private bool _isClosed = true, _isListening;

    // Without the remote prices
    public int purchasePriceStart = TalentTreeTable.FirstPrice, purchasePriceIncrease = TalentTreeTable.PriceRise;

    /// <summary>Stands beside the slot.</summary>
    public UiNode? frame;

    /// <summary>Knows "show" and "hide".</summary>
    public Animator? anim;
    public KitButton? purchaseButton;
    public UiNode? purchasedText, shineObje;
    public Label? missingText, buttonPrice, nameText, descriptionText, effectText, levelText;
    public Picture? icon;

    /// <summary>One for each visual class of talents.</summary>
    public UiNode[] iconBGs = [];

    public static SloteHandler? Instance => Scene.Cached(ref _instance);

    /// <summary>
    /// True from ShowPanel until a hide has run to its end, whereas _isClosed is true as soon as
    /// the hide begins. CompletePurchase asks both, so a panel that is vanishing sells nothing.
    /// </summary>
    public bool IsActive { get; private set; }
    public bool GetActivity() => IsActive;
    public bool GetIsClosed() => _isClosed;
    public UiNode? GetPurchaseButtonTransform() => purchaseButton?.Face;

    protected override void OnCreate()
    {
        _instance = this;
        purchaseButton?.Clicked += CompletePurchase;
        frame?.Visible = false;
    }

    protected override void OnEnable()
    {
        OrvantaCore.onRemoteConfigLoaded += HandleRemoteConfigLoaded;
        Listen();
    }

    protected override void Start()
    {
        // A second try, for the case that the wallet did not exist yet in OnEnable. The flag in
        // Listen keeps the action from being added twice.
        Listen();
        ApplyRemoteTalentSlotPricing();
    }

    protected override void OnDisable()
    {
        OrvantaCore.onRemoteConfigLoaded -= HandleRemoteConfigLoaded;
        if (_isListening) CurrenciesHandler.Instance?.RemoveCurrencyOnChangedAction(PurchaseCurrencyType, RefreshPurchaseState);
        // Cleared so that the next OnEnable registers again.
        _isListening = false;
    }

    private void Listen()
    {
        if (_isListening || CurrenciesHandler.Instance is not { } wallet) return;
        wallet.AddCurrencyOnChangedAction(PurchaseCurrencyType, RefreshPurchaseState);
        _isListening = true;
    }

    protected override void Update()
    {
        // Developer shortcut: G unlocks the talent menu, adds 500 gems and lets the bottom menu
        // check its locks again.
        if (!Developer.Pressed(Key.G)) return;
        SaveLoadManager.SetTalentMenuUnlocked();
        CurrenciesHandler.Instance?.UpdateCurrency(500L, PurchaseCurrencyType);
        BottomMenu.Instance?.CheckUnlockStates();
    }

    /// <summary>The view glides while the panel is open.</summary>
    protected override void LateUpdate()
    {
        // When the slot is gone or has no point on the canvas, the frame keeps its last place.
        if (IsActive && frame is { Visible: true } && _talentSlot.Live() is { } slot && UiSystem.WorldToCanvas(slot.Transform.Position) is { } point)
            frame.PlaceBeside(point, SlotDistance, EdgeRoom);
    }

    private void HandleRemoteConfigLoaded()
    {
        // The prices come first, because the refresh reads them for the button.
        ApplyRemoteTalentSlotPricing();
        RefreshPurchaseState();
    }

    /// <summary>
    /// The present prices go in by value and both fields are then overwritten, so what the helper
    /// hands out is also what goes in at the next call.
    /// </summary>
    private void ApplyRemoteTalentSlotPricing() => RemoteHelper.GetInstance()
        .GetTalentSlotPricing(purchasePriceStart, purchasePriceIncrease, out purchasePriceStart, out purchasePriceIncrease);

    // Prices and purchases; they need no panel on the screen

    /// <summary>Of one step of any slot, now.</summary>
    public static int GetCurrentPurchasePrice()
    {
        var (start, increase) = Instance is { } panel ? (panel.purchasePriceStart, panel.purchasePriceIncrease)
            : (TalentTreeTable.FirstPrice, TalentTreeTable.PriceRise);
        // Reckoned in long, so that a large product cannot wrap before it is clamped to the range
        // of int. With a start of 10, a rise of 5 and reached rank index 2 the price is 10 + 5 * 2
        // = 20; without a tree the index counts as 0.
        return (int)Math.Clamp(start + (long)increase * (TalentTreeCreator.Instance?.GetCurrentReachedRankIndex() ?? 0), 0L, int.MaxValue);
    }

    /// <summary>
    /// Without a wallet the comparison is null == true, so nothing is affordable.
    /// </summary>
    public static bool CanAffordCurrentPrice(int price) => CurrenciesHandler.Instance?.CanBuy(price, PurchaseCurrencyType) == true;

    public bool HasAffordableTalentSlotPurchase() =>
        TalentTreeCreator.Instance?.GetFirstPurchasableSlot() is not null && CanAffordCurrentPrice(GetCurrentPurchasePrice());

    /// <summary>Pays for one step of a slot and takes it. A refusal costs nothing.</summary>
    public bool TryPurchaseTalentSlot(TalentSlot? slot, bool playFeedback)
    {
        if (slot is null) return false;
        // Done before CanSlotePurchasable, as in RefreshPurchaseState, so that the button and the
        // purchase judge the slot in the same way.
        slot.CheckConnections();
        // The price is read before the callback runs, so a rank reached through this step cannot
        // change what the step costs. Count and slot change only inside the callback given to Buy.
        // A missing wallet yields null, which counts as a refusal.
        if (!slot.CanSlotePurchasable() || CurrenciesHandler.Instance?.Buy(GetCurrentPurchasePrice(), PurchaseCurrencyType, () =>
            {
                SaveLoadManager.SetTalentSlotPurchaseCount(SaveLoadManager.GetTalentSlotPurchaseCount() + 1);
                slot.PurchaseSlote();
            }) != true) return false;
        if (playFeedback)
        {
            AudioManager.Instance?.ClickPlay();
            AudioManager.Instance?.TalenPurchaseSound();
            FxManager.instance?.PlaySoftHaptic();
        }
        return true;
    }

    /// <summary>
    /// For whoever buys without a player: the next step that the tree offers, paid for and granted with its rank, and nothing shown that
    /// waits for a tap. False when nothing is open or affordable.
    /// </summary>
    public bool TryPurchaseNext()
    {
        if (TalentTreeCreator.Instance is not { } tree) return false;
        TalentSlot.SetCheatPurchaseEffectsSuppressed(true);
        tree.silentRankPresentation = true;
        // Both switches must go back even if the purchase throws; left on, they would also silence
        // the player's own purchases.
        try
        {
            return TryPurchaseTalentSlot(tree.GetFirstPurchasableSlot(), playFeedback: false);
        }
        finally
        {
            tree.silentRankPresentation = false;
            TalentSlot.SetCheatPurchaseEffectsSuppressed(false);
        }
    }

    // The panel

    public void ShowPanel(TalentSlot? slot)
    {
        if (slot is null) return;
        var type = slot.GetEffectiveTalentType();
        // Looked up before any field changes, so that a missing talent leaves an open panel on the
        // slot it already shows.
        if (GameManager.Instance?.talentDB.GetTalentOwn(type) is not { } talent)
        {
            Log.Warning($"SloteHandler: talent data not found for type {type}.");
            return;
        }
        // Only a slot that is being left is closed; a second tap on the shown one just refreshes
        // the panel.
        if (_talentSlot != slot) _talentSlot.Live()?.CloseSloteDatas();
        (_talent, _talentSlot, IsActive) = (talent, slot, true);
        // Must follow the assignment above: RefreshPurchaseState returns early unless IsActive is
        // set.
        UpdateUI();
        Move(isShown: true, delay: 0f);
    }

    public void ClosePanel()
    {
        // During the delay after a purchase _isClosed is still false, so a call then replaces the
        // waiting routine and hides at once. Once hiding has begun, it does nothing.
        if (!_isClosed) Close(delay: 0f);
    }

    private void Close(float delay)
    {
        _talentSlot.Live()?.CloseSloteDatas();
        Move(isShown: false, delay);
    }

    private void Move(bool isShown, float delay)
    {
        corOpenClose?.Stop();
        corOpenClose = StartRoutine(SetPanelActiveEnum(isShown, delay));
    }

    /// <summary>
    /// A show ends after its trigger; a hide goes on to take the frame away and drop IsActive. A
    /// show that interrupts a hide stops it before that point, so IsActive stays true and the frame
    /// is simply made visible again.
    /// </summary>
    private IEnumerator<Wait> SetPanelActiveEnum(bool isShown, float delay)
    {
        if (delay > 0f) yield return Wait.Seconds(delay);
        _isClosed = !isShown;
        if (isShown && frame is not null) frame.Visible = true;
        anim?.SetTrigger(isShown ? AnimatorHashHolder.ShowHash : AnimatorHashHolder.HideHash);
        if (isShown) yield break;
        yield return Wait.RealSeconds(HideDuration);
        frame?.Visible = false;
        IsActive = false;
    }

    /// <summary>The purchase button.</summary>
    public void CompletePurchase()
    {
        if (!IsActive || _isClosed || _talentSlot.Live() is not { } slot || !TryPurchaseTalentSlot(slot, playFeedback: true)) return;
        RefreshActiveTalentPanel();
        // A repeatable talent keeps the panel open for its next step until it is maxed; any other
        // closes after one purchase.
        if (!slot.IsRepeatableStatTalent() || slot.IsTalentMaxed()) Close(CloseDelay);
    }

    /// <summary>The shown slot may carry another talent now.</summary>
    public void RefreshActiveTalentPanel()
    {
        if (!IsActive || _talentSlot.Live() is not { } slot) return;
        // Falls back to the talent shown so far when the slot's present type has no data.
        _talent = GameManager.Instance?.talentDB.GetTalentOwn(slot.GetEffectiveTalentType()) ?? _talent;
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (_talent is not { } talent || _talentSlot.Live() is null) return;
        icon?.Sprite = GetTalentIcon(talent);
        var look = TalentSlot.GetVisualRarityIndex(talent.typeOfTalent);
        // At most one background matches; an index outside the array hides them all.
        for (var i = 0; i < iconBGs.Length; i++) iconBGs[i].Visible = i == look;
        nameText?.Text = talent.name;
        descriptionText?.Text = GetDescriptionText(talent);
        effectText?.Text = GetEffectText(talent);
        RefreshPurchaseState();
    }

    public void RefreshPurchaseState()
    {
        // The wallet calls this on balance changes also while no panel is open.
        if (!IsActive || _talentSlot.Live() is not { } slot) return;
        slot.CheckConnections();
        var price = GetCurrentPurchasePrice();
        var isRepeatable = slot.IsRepeatableStatTalent();
        var isMaxed = slot.IsTalentMaxed();
        // A repeatable talent at 2 of 5 steps is unlocked but not done, so the maximum decides for
        // it, and the unlocking for all others.
        var isDone = isRepeatable ? isMaxed : slot.IsUnlocked();
        var canBuy = slot.CanSlotePurchasable();
        var canPay = CanAffordCurrentPrice(price);
        if (purchaseButton is not null)
        {
            // A slot that is open but too dear keeps its button, disabled and with a red price.
            // One that is not open loses it and shows missingText, unless it is done.
            purchaseButton.Visible = canBuy;
            purchaseButton.Interactable = canBuy && canPay && !isMaxed;
        }
        missingText?.Visible = !isDone && !canBuy;
        purchasedText?.Visible = isDone;
        buttonPrice?.Text = price.ToUnitString();
        buttonPrice?.Colour = canPay ? Affordable : TooDear;
        levelText?.Visible = isRepeatable;
        levelText?.Text = $"{slot.GetCurrentTalentPurchaseCount()}/{slot.GetMaxTalentPurchaseCount()}";
        // Relies on the order of the enum: Quest and the types numbered above it shine.
        shineObje?.Visible = slot.GetTalentType() >= TalentType.Quest;
    }

    private static Colour Affordable => 0xFFEB04;
    private static Colour TooDear => 0xFF0000;

    // Texts

    public static string GetTalentIcon(TalentDB.Talent talent)
    {
        // The talent's own icon wins, then that of its skill; with neither the result is empty.
        if (talent.icon.Length > 0) return talent.icon;
        return TalentSlot.TryGetSkillType(talent.typeOfTalent, out var skill) ? GameManager.Instance?.statDB.GetSkill(skill)?.iconSkill ?? "" : "";
    }

    /// <summary>What stands between two dollar signs makes room for the value.</summary>
    public static string GetDescriptionText(TalentDB.Talent talent) => Placeholder().Replace(talent.description, _ => GetFormattedTalentValueText(talent));

    /// <summary>
    /// A value of about 0 marks an effect without a number, so only prefix and suffix are shown.
    /// </summary>
    public static string GetEffectText(TalentDB.Talent talent) =>
        Geometry.Approximately(talent.effetValue, 0f) ? (talent.prefix + talent.suffix).Trim() : GetFormattedTalentValueText(talent);

    public static string GetFormattedTalentValueText(TalentDB.Talent talent) => (talent.prefix + FormatTalentValue(talent.effetValue) + talent.suffix).Trim();

    /// <summary>
    /// At most two decimals and no trailing zeros: 3 gives "3", 2.5 gives "2.5". The invariant
    /// culture keeps the decimal point the same on every device.
    /// </summary>
    public static string FormatTalentValue(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);

    /// <summary>
    /// The lazy match ends at the nearest dollar sign, so "$a$ and $b$" holds two placeholders, not
    /// one long one. A single dollar sign stays as it is.
    /// </summary>
    [GeneratedRegex(@"\$.*?\$")]
    private static partial Regex Placeholder();
}
