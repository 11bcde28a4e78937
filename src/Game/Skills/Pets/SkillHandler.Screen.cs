/*
 * Keeps the pets tab in step with the collection, the purse and the chapter reached. OnEnable
 * subscribes the refresh methods to their changes and OnDisable takes them off again; Show and
 * PanelButtonLocker also refresh directly. RefreshSkillCards repaints grid and slots and ends with
 * the quick buttons, while the draw buttons have a refresh of their own. PanelButtonLocker needs
 * the cards to exist already, because the slots look them up when they show their faces.
 */
namespace Korvane.Game.Skills;

// What the tab shows.
public partial class SkillHandler
{
    private const int SlotsForTests = Unlocks.PetSlot3;

    public required UiNode tabPanelObject, skillsFrame, skillsContainer, cardSelectionFrame, transitionCover;
    public required Func<UiNode, SkillCard> skillCardTemplate;

    /// <summary>The card that waits for a place.</summary>
    public required PreviewSkillCard selectedCard;
    public required Label levelTxt, cardCountTxt;
    public required Slider levelSlider;
    public required DrawButtons drawSingle, drawMultiple;
    public required KitButton quickEquipButton, upgradeAllButton;
    public UiNode[] petGemCounter = [];

    /// <summary>
    /// The collection and purse subscribed to in OnEnable, kept so that OnDisable unsubscribes from
    /// the same objects.
    /// </summary>
    private PetCollection? _pets;
    private CurrenciesHandler? _purse;

    public required SkillDrawPopup SkillDrawPopup { get; init; }
    public required SkillInfoPopup SkillInfoPopup { get; init; }
    public required RarityChancePopup RarityChancePopup { get; init; }

    protected override void OnEnable()
    {
        (_pets = Owned.Pets).Changed += RefreshSkillCards;
        GameManager.OnDailyReset += RefreshDrawButtonsInteractable;
        _purse = CurrenciesHandler.GetInstance();
        foreach (var currency in DrawCurrencies) _purse?.AddCurrencyOnChangedAction(currency, RefreshDrawButtonsInteractable);
        PanelButtonLocker();
    }

    protected override void OnDisable()
    {
        _pets?.Changed -= RefreshSkillCards;
        GameManager.OnDailyReset -= RefreshDrawButtonsInteractable;
        foreach (var currency in DrawCurrencies) _purse.Live()?.RemoveCurrencyOnChangedAction(currency, RefreshDrawButtonsInteractable);
    }

    /// <summary>
    /// Both draws may cost the same currency, as they do by default; Distinct then keeps the
    /// refresh from being registered twice.
    /// </summary>
    private IEnumerable<CurrencyTypes> DrawCurrencies => new[] { skillSettings.drawSingleCurrency, skillSettings.drawMultipleCurrency }.Distinct();

    protected override void Update()
    {
        if (!Developer.Pressed(Key.P)) return;
        // Max only ever raises the chapter, so a player who is further on is not set back.
        SaveLoadManager.SetChapter(Math.Max(SaveLoadManager.GetChapter(), SlotsForTests));
        _purse?.UpdateCurrency(500L, CurrencyTypes.PetGem);
        PanelButtonLocker();
        // Comes after PanelButtonLocker, which may just have stored the pet unlock.
        BottomMenu.Instance?.CheckUnlockStates();
    }

    public void Show()
    {
        tabPanelObject.Visible = true;
        PanelButtonLocker();
        RefreshLevelUI();
        RefreshSkillCards();
    }

    public void Hide()
    {
        // Ends an open choice first, so the tab does not come back later with the selection frame
        // still in front of the skills.
        if (HasPendingSkillCard) BackSelectionFrame();
        tabPanelObject.Visible = false;
    }

    /// <summary>Opens what the chapters reached have opened.</summary>
    public void PanelButtonLocker()
    {
        // The unlock is stored once the chapter is reached, and from then on the stored flag alone
        // decides what is shown.
        if (!SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey) && SaveLoadManager.GetChapter() >= StageInducator.GetConfiguredPetUnlockStage())
            SaveLoadManager.SetUnlocked(GameManager.UnlockPetKey);
        var isUnlocked = SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey);
        transitionCover.Visible = !isUnlocked;
        foreach (var counter in petGemCounter) counter.Visible = isUnlocked;
        foreach (var slot in equipmentSlots) slot.CheckLock();
        RefreshDrawButtonsInteractable();
    }

    public void RefreshLevelUI()
    {
        // Level counts from one below what the player sees, so 1 is added here and taken off again
        // in ShowDrawnCards for the price of the next level.
        levelTxt.Text = LevelText(Level + 1);
        ShowDrawnCards(levelSlider, cardCountTxt, Level + 1, TotalCardCount);
    }

    /// <summary>The chances rise no further.</summary>
    public bool IsTopLevel(int shownLevel) => shownLevel >= skillSettings.maxLevel;

    public string LevelText(int shownLevel) => IsTopLevel(shownLevel) ? "Lv. MAX" : $"Lv. {shownLevel}";

    /// <summary>Cards towards the next draw level, as long as there is one.</summary>
    public void ShowDrawnCards(Slider bar, Label counter, int shownLevel, float count)
    {
        var need = NeedCardCountForLevel(shownLevel - 1);
        // The count is a float, so this is no whole-number division: 5 cards of 10 fill half the
        // bar. At the top level the bar is full and the counter empty.
        bar.Value = IsTopLevel(shownLevel) ? 1f : count / need;
        counter.Text = IsTopLevel(shownLevel) ? "" : $"{MathF.Round(count)}/{need}";
    }

    /// <summary>Collected cards first; worn ones show in their slots instead.</summary>
    public void RefreshSkillCards()
    {
        // Two passes over the same list sort the grid: each card moves to the end as it is
        // visited, so collected cards come first and both groups keep the list's order. The list
        // itself is not reordered.
        foreach (var isCollected in (ReadOnlySpan<bool>)[true, false])
            foreach (var card in skillCards)
            {
                if (card.IsUnlocked != isCollected) continue;
                card.UpdateUI();
                card.Object.SetActive(!card.IsEquipped);
                card.Transform.SetAsLastSibling();
            }
        foreach (var slot in equipmentSlots) slot.ShowFace();
        RefreshQuickButtonsInteractable();
    }

    public void RefreshQuickButtonsInteractable()
    {
        // Uses the same search as QuickEquip, so the button is live just when a press would change
        // something.
        quickEquipButton.Interactable = NeedsQuickEquip();
        upgradeAllButton.Interactable = GetUpgradeableSkills().Count > 0;
    }

    public void RefreshDrawButtonsInteractable()
    {
        // Without a purse the buttons keep their last state.
        if (CurrenciesHandler.GetInstance() is not { } purse) return;
        drawSingle.Refresh(CanPayDraw, RewardedType.claimPetGemButton1);
        drawMultiple.Refresh(purse.CanBuy(skillSettings.drawMultipleCost, skillSettings.drawMultipleCurrency), RewardedType.claimPetGemButton2);
    }

    public void SelectSkillCard(SkillCard card)
    {
        ClickFeedback();
        SkillInfoPopup.ShowInfo(card);
    }

    public void ShowRarityChancePopup() => RarityChancePopup.Show();
    public void LevelUpRarityChancePopup() => RarityChancePopup.LevelUp();
}
