/*
 * Runs the card page: it mirrors the card model in a grid, slots and purchase buttons, and plays
 * the opening of bought packs. OnCreate builds the grid and wires the buttons once; OnEnable and
 * OnDisable attach and detach the listeners that redraw the page. Equipping is a small mode held
 * in _equippedCard: EquipItem starts it, and a tap on an open slot or InterruptEquipping ends it.
 * A purchase runs as a routine that pays first, deals the cards out one by one, and redraws the
 * page after its panel has closed.
 */
using System.Globalization;

namespace Korvane.Game.Loot.Cards;

/// <summary>The page of the cards: the slots that count, the collection, and the packs that Diamonds buy.</summary>
public class CardsPage : Component
{
    private const int PackInfo = 0;

    /// <summary>A place for a card.</summary>
    public sealed record SlotView(Picture ground, Picture icon, Label levelText, Label lockedText, UiNode lockCover, Animator anim, Button button);

    private static CardsPage? _instance;

    public required UiNode cardGrid, boughtCardHolder;
    public required Func<UiNode, CardBehaviour> cardTemplate;
    public required SlotView[] equipSlots;
    public required KitButton[] purchaseButtons;
    public required Label levelText;
    public required KitBar boughtCardCounterSlider;

    // A bought pack
    public required KitWindow boughtCardPanel;
    public required Action<int> makeRoomFor;
    public required KitButton boughtCardButton;
    public required KitBar boughtCardPanelSlider;
    public required Label boughtCardLevelText;
    public required UiBurst boughtCardPanelLevelUpFx;

    /// <summary>The card that waits for a slot, in place of the grid.</summary>
    public required UiNode equippingCardHolder;
    public required Picture equippingCardImage;
    public required KitButton interruptButton;
    public required InfoPanel levelInfo;

    private CardBehaviour[] _cards = [];
    /// <summary>
    /// Views are added when a pack needs more and then reused, so the list is as long as the
    /// largest pack shown so far.
    /// </summary>
    private readonly List<CardBehaviour> _bought = [];
    /// <summary>
    /// Not null means that the page is picking a slot; IsEquipping reads it, and CardPanel and
    /// Purchase hold back meanwhile.
    /// </summary>
    private Card? _equippedCard;

    public static CardsPage? Instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>A card waits until the player picks its slot.</summary>
    public static bool IsEquipping => Instance?._equippedCard is not null;

    private static CardsHandler Model => Owned.Cards;

    protected override void OnCreate()
    {
        _instance = this;
        _cards = [.. Enumerable.Range(0, Model.Cards.CardCount).Select(i =>
        {
            var card = cardTemplate(cardGrid);
            card.SetCard(Model.GetCard(i)!);
            return card;
        })];
        for (var i = 0; i < equipSlots.Length; i++)
        {
            // A copy for each turn of the loop. A lambda over i itself would see its final value,
            // one past the last slot.
            var slot = i;
            equipSlots[i].button.Clicked += () => EquippedItemSlot(slot);
        }
        for (var i = 0; i < purchaseButtons.Length; i++)
        {
            var pack = i;
            purchaseButtons[i].Clicked += () => Purchase(pack);
        }
        boughtCardButton.Clicked += CloseBoughtCardPanel;
        interruptButton.Clicked += InterruptEquipping;
    }

    protected override void OnEnable()
    {
        Model.OnCardChanged += UpdateUI;
        CurrenciesHandler.Instance?.AddCurrencyOnChangedAction(Model.buyCurrencyType, UpdatePurchaseUI);
        // Brings the grid back and stops the breathing slots, which OnDisable leaves as they were
        // when it drops the waiting card.
        InterruptEquipping();
        UpdateUI();
        UpdatePurchaseUI();
        if (Model.IsRemindable) TriggerSlotRemind();
    }

    protected override void OnDisable()
    {
        Model.OnCardChanged -= UpdateUI;
        CurrenciesHandler.Instance?.RemoveCurrencyOnChangedAction(Model.buyCurrencyType, UpdatePurchaseUI);
        _equippedCard = null;
        CardPanel.GetInstance()?.Close();
    }

    /// <summary>What a pack has changed shows when its panel is closed.</summary>
    private void UpdateUI()
    {
        // Buying raises OnCardChanged while the panel is open; drawing then would give away the
        // new cards behind it. BuyingCardEnum calls this again after the close.
        if (boughtCardPanel.IsOpen) return;
        foreach (var card in _cards) card.UpdateUI();
        for (var i = 0; i < equipSlots.Length; i++) Show(equipSlots[i], Model.EquipSlots[i]);
        ShowCounter(levelText, boughtCardCounterSlider, Model.BoughtCardLevel, Model.BoughtCardCounter, Model.GetNeededCardCount(), "/");
    }

    private static void Show(SlotView view, EquipSlot slot)
    {
        view.lockCover.Visible = slot.IsLocked;
        // The no-break space keeps the number on the same line as the word before it.
        view.lockedText.Text = string.Create(CultureInfo.InvariantCulture, $"Unlocks at\u00a0{slot.UnlockStage + 1}");
        view.icon.Visible = view.levelText.Visible = !slot.IsEmpty;
        view.ground.Colour = slot.Card is { } worn ? Kit.CardGround((int)worn.Rarity) : Kit.Panel;
        if (slot.Card is not { } card) return;
        view.icon.Sprite = card.Icon;
        view.levelText.Text = string.Create(CultureInfo.InvariantCulture, $"Level {card.Level + 1}");
    }

    private static void ShowCounter(Label level, KitBar bar, int purchaseLevel, int count, int needed, string between)
    {
        // Judges the level passed in, not the model's present one, since a pack is shown with the
        // level from before it was bought. With 11 steps, level 10 reads "Level 11" and level 11
        // reads "Level MAX".
        var isMax = purchaseLevel >= Model.buyUpgradeNeeededCardCount.Length;
        level.Text = isMax ? "Level MAX" : string.Create(CultureInfo.InvariantCulture, $"Level {purchaseLevel + 1}");
        bar.Text = isMax ? "" : string.Create(CultureInfo.InvariantCulture, $"{count}{between}{needed}");
        bar.Value = isMax ? 1f : (float)count / needed;
    }

    private void UpdatePurchaseUI()
    {
        for (var i = 0; i < purchaseButtons.Length; i++)
        {
            purchaseButtons[i].Interactable = Model.CanBuy(i);
            purchaseButtons[i].ShowPrice(Model.buyCurrencyType.ToString(), Model.offers[i].Price.ToUnitString(), Model.CanBuy(i));
        }
    }

    // Packs

    public void Purchase(int pack)
    {
        // An open panel means that a routine is still showing a pack, and a second one would use
        // the same card views. CanBuy is asked here because the routine counts on getting a pack.
        if (!boughtCardPanel.IsOpen && !IsEquipping && Model.CanBuy(pack)) StartRoutine(BuyingCardEnum(pack));
    }

    public void CloseBoughtCardPanel() => boughtCardPanel.Close();

    private IEnumerator<Wait> BuyingCardEnum(int offer)
    {
        boughtCardPanel.Open(); // first, so that the page keeps what it shows
        // The price, the cards and the save are all settled in this call. What follows is display,
        // so leaving the page early loses nothing of the pack.
        var pack = Model.Purchase(offer)!;
        makeRoomFor(pack.Cards.Length);
        while (_bought.Count < pack.Cards.Length) _bought.Add(cardTemplate(boughtCardHolder));
        // Goes over every view, not just those of this pack: after a pack of 12, one of 4 has to
        // hide the other 8.
        for (var i = 0; i < _bought.Count; i++)
        {
            // Clear, not hidden: those that are still to come keep their places.
            var card = _bought[i].Get<UiNode>()!;
            (card.Visible, card.Motion) = (i < pack.Cards.Length, UiMotions.Away);
        }
        ShowCounter(boughtCardLevelText, boughtCardPanelSlider, pack.LevelBefore, pack.CounterBefore, pack.Needed, " / ");
        boughtCardButton.Node.Visible = false;
        try
        {
            yield return Wait.RealSeconds(0.1f);
            var hasShone = false;
            for (var i = 0; i < pack.Cards.Length; i++)
            {
                _bought[i].SetCard(pack.Cards[i]);
                _bought[i].SetAsBought();
                Kit.ComeInTurn(_bought[i].Get<UiNode>()!);
                // Seven sounds in turn, card1 to card7; the eighth card starts again at card1.
                AudioManager.Instance?.Play("card" + (i % 7 + 1).ToString(CultureInfo.InvariantCulture));
                ShowCounter(boughtCardLevelText, boughtCardPanelSlider, pack.LevelBefore, pack.CounterBefore + i + 1, pack.Needed, " / ");
                // The same test by which BuyCards raises the level, made card by card. From 45 of
                // 50 the fifth card shines; later ones still meet the condition, so hasShone keeps
                // it to one burst.
                if (!hasShone && pack.CounterBefore + i + 1 >= pack.Needed)
                {
                    hasShone = true;
                    boughtCardPanelLevelUpFx.Play();
                }
                yield return Wait.RealSeconds(0.05f);
            }
            boughtCardButton.Node.Visible = true;
            yield return Wait.Until(() => !boughtCardPanel.IsOpen);
        }
        finally
        {
            boughtCardPanel.Close(); // also when the player leaves the page
        }
        yield return Wait.RealSeconds(0.125f);
        UpdateUI();
        // Levels count from 0, so a rise from 2 to 3 passes 3 and 4, the numbers that the player
        // sees for the old and the new level.
        if (pack.LevelAfter > pack.LevelBefore) levelInfo.ShowPanel(PackInfo, pack.LevelAfter, pack.LevelAfter + 1);
    }

    // Slots

    public void EquipItem(Card? card)
    {
        if (card is null || card.IsLocked) return;
        _equippedCard = card;
        equippingCardImage.Sprite = card.Icon;
        ShowEquipping();
        for (var i = 0; i < equipSlots.Length; i++)
            if (!Model.EquipSlots[i].IsLocked) equipSlots[i].anim.SetBool("breath", true);
    }

    /// <summary>Takes the waiting card, or shows its own.</summary>
    public void EquippedItemSlot(int slot)
    {
        // Comes before the waiting card is looked at, so a tap on a locked slot leaves it waiting
        // and another slot can be tried.
        if (Model.EquipSlots[slot].IsLocked)
        {
            ToastMessages.instance?.LoadToast("More places open with the runs you win.", toastType.yellow);
            return;
        }
        if (_equippedCard is not { } card)
        {
            CardPanel.GetInstance()?.ShowPanel(Model.EquipSlots[slot].Card);
            return;
        }
        // Clears _equippedCard, while the local variable still holds the card for the model.
        // EquipCard redraws the page through OnCardChanged.
        InterruptEquipping();
        if (!Model.EquipCard(card, slot)) return;
        equipSlots[slot].anim.SetTrigger(AnimatorHashHolder.PopHash);
        AudioManager.Instance?.Play("itemequipt");
    }

    public void InterruptEquipping()
    {
        _equippedCard = null;
        ShowEquipping();
        foreach (var slot in equipSlots) slot.anim.SetBool("breath", false);
    }

    private void ShowEquipping()
    {
        equippingCardHolder.Visible = IsEquipping;
        cardGrid.Visible = !IsEquipping;
    }

    /// <summary>The first empty slot asks for a card.</summary>
    public void TriggerSlotRemind()
    {
        if (Array.FindIndex(Model.EquipSlots, static s => s is { IsEmpty: true, IsLocked: false }) is >= 0 and var slot)
            equipSlots[slot].anim.SetTrigger("reminder");
    }
}
