using System.Globalization;

namespace Korvane.Game.Loot.Forge;

/// <summary>The page of the forge: the anvil with its hammer, the worn pieces around it, and what they give.</summary>
public class ForgePage : Component
{
    private const float ForgeTime = 1f;

    private static ForgePage? _instance;

    public required KitButton forgeButton, upgradeButton;

    /// <summary>Over the anvil while a piece is made.</summary>
    public required UiNode forgedIconHolder;
    public required Picture forgedIcon, forgeRarityShine;
    public required UiBurst forgeParticle;
    public required Animator hammer;
    public required KitBar emberSlider;
    public required ForgeSlotView[] forgeSlots;
    public required Skill skillBars;
    public required ForgeCardInfoPanel infoPanel;
    public required ForgeProbabilityPanel upgradePanel;

    /// <summary>The change of power, over everything.</summary>
    public required Label powerText;
    public required Animator powerTextPanel;
    public required KitWindow tutorialPanel;

    private bool _isForging;
    private double _nextLook;

    public static ForgePage? Instance => Scene.Cached(ref _instance, includeInactive: true);

    protected override void OnCreate()
    {
        _instance = this;
        forgeButton.Clicked += Forge;
        upgradeButton.Clicked += upgradePanel.OpenPanel;
        upgradePanel.window.Closed += UpdateUI;
    }

    protected override void OnEnable()
    {
        Owned.Forge.Changed += UpdateUI;
        CurrenciesHandler.Instance?.AddCurrencyOnChangedAction(Owned.Forge.forgeCurrency, UpdateForgeButton);
        forgedIconHolder.Visible = false;
        emberSlider.Value = Owned.Forge.EmberProgress;
        UpdateUI();
        ShowOffer(); // the player may have left before he decided
    }

    protected override void OnDisable()
    {
        infoPanel.ActivatePanel(false);
        infoPanel.equippedCardPanel.Close();
        upgradePanel.ClosePanel();
        powerTextPanel.Rebind(); // it belongs to this page
        Owned.Forge.Changed -= UpdateUI;
        CurrenciesHandler.Instance?.RemoveCurrencyOnChangedAction(Owned.Forge.forgeCurrency, UpdateForgeButton);
    }

    private void UpdateUI()
    {
        foreach (var slot in forgeSlots) slot.UpdateVisuals();
        skillBars.SetValues();
        UpdateForgeButton();
        upgradeButton.Text = string.Create(CultureInfo.InvariantCulture, $"LEVEL {Owned.Forge.CurrentLevel + 1}");
        upgradeButton.HasDot = Owned.Forge.CanRise;
    }

    /// <summary>The time of an upgrade runs out, or coins come in, while the page is open.</summary>
    protected override void Update()
    {
        if (Time.RealNow < _nextLook) return;
        _nextLook = Time.RealNow + 1.0;
        upgradeButton.HasDot = Owned.Forge.CanRise;
    }

    private void UpdateForgeButton()
    {
        var hasEmber = CurrenciesHandler.Instance?.CanBuy(1f, Owned.Forge.forgeCurrency) == true;
        forgeButton.Interactable = !_isForging && (hasEmber || Owned.Forge.Offer is not null);
        forgeButton.ShowPrice("ember", "1", hasEmber);
    }

    /// <summary>A piece that still waits for its decision comes first.</summary>
    public void Forge()
    {
        if (_isForging) return;
        if (Owned.Forge.Forge() is { } item) StartRoutine(ForgeItem(item));
        else ShowOffer();
    }

    private IEnumerator<Wait> ForgeItem(SlotItem item)
    {
        Haptics.Play(Haptic.Selection);
        _isForging = true;
        UpdateForgeButton();
        forgedIcon.Sprite = item.Icon;
        forgeRarityShine.Colour = Kit.RarityColour((int)item.ItemRarity);
        forgedIconHolder.Visible = true;
        hammer.SetTrigger("strike");
        forgeParticle.Play();
        AudioManager.Instance?.Play("itemupgrade");
        try
        {
            yield return Wait.Seconds(ForgeTime);
        }
        finally
        {
            _isForging = false;
            forgedIconHolder.Visible = false;
        }
        UpdateForgeButton();
        ShowOffer();
    }

    private void ShowOffer()
    {
        if (Owned.Forge.Offer is not { } item) return;
        infoPanel.SetCards(Owned.Forge.GetSlot(item.Slot).Item, item);
        infoPanel.ActivatePanel(true);
    }

    public void ShowPowerText(int change)
    {
        powerText.Text = string.Create(CultureInfo.InvariantCulture,
            $"POWER <color={(change < 0 ? "red" : "green")}>{(change < 0 ? "-" : "+")} {Math.Abs(change)}</color>");
        powerTextPanel.SetTrigger(AnimatorHashHolder.PopHash);
    }

    public void ActivateTutPanel(bool open)
    {
        if (open) tutorialPanel.Open();
        else tutorialPanel.Close();
    }
}

/// <summary>One place for a piece on the page. A tap shows what is in it.</summary>
public class ForgeSlotView : Component
{
    public required ForgeItemSlot itemSlot;
    public required Picture ground, icon;
    public required Animator slotAnimator;
    public required Button button;

    private SlotItem? _shown;

    protected override void OnCreate() => button.Clicked += OnSlotClicked;

    public void UpdateVisuals()
    {
        var item = Owned.Forge.GetSlot(itemSlot).Item;
        icon.Sprite = item?.Icon ?? $"forge-{itemSlot}-0";
        icon.Colour = item is null ? Kit.Soft : Kit.White;
        icon.Alpha = item is null ? 0.22f : 1f;
        ground.Colour = item is null ? Kit.Panel : Kit.CardGround((int)item.ItemRarity);
        if (item is not null && item != _shown) slotAnimator.SetTrigger(AnimatorHashHolder.PopHash);
        _shown = item;
    }

    public void OnSlotClicked()
    {
        if (Owned.Forge.GetSlot(itemSlot).Item is { } item) ForgePage.Instance?.infoPanel.ActivateEquipmentPanel(item);
    }
}

/// <summary>Ember comes in while a run is on, whatever the menu shows. A sign over the fighter tells how much.</summary>
public class EmberGiver : Component
{
    public required Label newEmberText;
    public required Animator emberAnimator;
    public required WorldAnchor place;

    private bool _hasBegun;

    protected override void Update()
    {
        if (!_hasBegun)
        {
            if (!ForgeScreen.IsOpen()) return;
            _hasBegun = true;
            Owned.Forge.Begin();
        }
        // An open offer is no fight: nobody shall gather ember by leaving it open.
        if (CurrentRun.Instance is not { IsStarted: true } || GameManager.Instance is { IsGameStopped: true }
            || Owned.Forge.Tick(Time.Delta) is not (> 0 and var amount)) return;
        newEmberText.Text = string.Create(CultureInfo.InvariantCulture, $"+{amount}");
        place.Target = HpBehaviour.Instance?.Transform; // where his bar hangs, so that it never covers that
        emberAnimator.SetTrigger(AnimatorHashHolder.PopHash);
    }
}
