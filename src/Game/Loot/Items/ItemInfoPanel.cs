/*
 * Shows one item in a window and carries out the taps on its buttons. OpenPanel paints everything
 * from the item and remembers the card; the button handlers work on that card and then call it
 * again or close the window. An upgrade hands the payment a callback that raises the level, and
 * CelebrateLevel repaints once it has gone through. Putting on and taking off go to
 * PlayerItemHandler and ItemPanelHandler, and Finish then repaints a window that stays open or
 * closes any other.
 */
namespace Korvane.Game.Loot;

/// <summary>Everything about one item, and the buttons to upgrade it and to put it on. A scene without the window gets an empty one.</summary>
public partial class ItemInfoPanel : Component
{
    private static ItemInfoPanel? instance;

    /// <summary>
    /// Creates the component when none is found, so use Current where the window should only be
    /// looked up.
    /// </summary>
    public static ItemInfoPanel Instance => Current ?? (instance = new SceneObject("ItemInfoPanel").Add<ItemInfoPanel>());
    public static ItemInfoPanel? Current => Scene.Cached(ref instance, includeInactive: true);

    public KitWindow? panel;
    public Picture? icon;
    public Label? nameText, descriptionText, levelText, totalPower;

    /// <summary>Says why there is no upgrade.</summary>
    public UiNode? rangeNote;

    public KitButton? equipButton, unequipButton, upgradeButton, levelUpButtonWShopgem;

    /// <summary>What the next upgrade for crystals costs; it counts by the name of the item.</summary>
    public int startPriceShopGem = ItemTable.LevelShopGems, increasePriceShopGem = ItemTable.LevelShopGemsRise;

    /// <summary>Knows "pop".</summary>
    public Animator? upgradeParticle;
    public Animator[] basicAnimators = [];

    // Copies towards the next level, where they are stacked
    public Slider? slider;
    public UiNode? sliderObject, arrow;
    public Label? countText;

    /// <summary>The one on the panel.</summary>
    public ItemCard? OpenedCard { get; private set; }
    /// <summary>
    /// Also true when there is no window to show: OpenPanel sets it before it looks for one.
    /// </summary>
    public bool IsPanelActive { get; private set; }

    /// <summary>It opened as a part of the page, not as a window over it.</summary>
    public bool CameWithRoom { get; private set; }

    protected override void OnCreate()
    {
        instance = this;
        // Read at the moment of opening, because StaysOpen can change while the window is open.
        // ItemPanelHandler compares the two to decide whether to close it.
        panel?.Opened += () => CameWithRoom = panel.StaysOpen;
        panel?.Closed += () =>
        {
            IsPanelActive = false;
            OpenedCard.Live()?.chosen?.Visible = false;
        };
        // The item may be taken as present here, because Bind lets a tap through only when the
        // card has one.
        Bind(equipButton, card => EquipButton(card.itemData!));
        Bind(unequipButton, card => UnEquipButton(card.itemData!));
        Bind(upgradeButton, UpgradeButton);
        Bind(levelUpButtonWShopgem, UpgradeButtonWShopGem);

        void Bind(KitButton? button, Action<ItemCard> tap)
        {
            // The card is looked up at the tap, not when binding, so one handler serves whichever
            // item is open by then.
            if (button is not null) button.Clicked += () =>
            {
                if (OpenedCard.Live() is { itemData: not null } card) tap(card);
            };
        }
    }

    public void OpenPanel(ItemDB.Item item, ItemCard card)
    {
        // The mark must leave the former card before OpenedCard is replaced; afterwards nothing
        // here could reach that card.
        OpenedCard.Live()?.chosen?.Visible = false;
        OpenedCard = card;
        IsPanelActive = true;
        if (panel is null) return;
        panel.Open();
        card.chosen?.Visible = true;
        icon?.Sprite = item.icon;
        nameText?.Text = item.uIName;
        descriptionText?.Text = item.description;
        // Shows the level from 1 and the next multiple of ten above the stored level plus one.
        // Level 0 gives 1/10 and level 8 gives 9/10, while level 9 gives 10/20, as (9 + 11) / 10 *
        // 10 is 20.
        levelText?.Text = card.IsMaxLevel() ? "MAX" : $"{item.level + 1}/{(item.level + 11) / 10 * 10}";
        foreach (var decoration in rarityObjects) decoration.SetVisibility(decoration.rarity == item.itemRarity);
        ShowStack(item);
        // Starts as true, so a window without price entries leaves the decision to HasUpgrade.
        var canUpgrade = true;
        foreach (var price in priceInfos)
        {
            price.SetPrice(item, out var isPayable);
            canUpgrade &= isPayable;
        }
        SetCardStats(card);
        equipButton?.Visible = !item.isUsing;
        unequipButton?.Visible = item.isUsing;
        upgradeButton?.Interactable = canUpgrade && card.HasUpgrade(Owned.Items.IsStacked);
        upgradeButton?.Text = card.IsMaxLevel() ? "MAX" : "UPGRADE";
        var isRangeAtItsBest = Owned.Items.IsRangeAtItsBest(item, GameManager.Instance?.playerDB);
        rangeNote?.Visible = isRangeAtItsBest;
        // Only the crystal button is painted below; anything that every window needs must come
        // before this return.
        if (levelUpButtonWShopgem is not { } forCrystals) return;
        var crystals = GetShopGemUpgradePrice(item);
        forCrystals.Visible = !card.IsMaxLevel();
        // Too few crystals do not disable the button. They only affect how the price is shown, and
        // the tap leads to NoCrystalPanel.Buy.
        forCrystals.Interactable = !isRangeAtItsBest;
        forCrystals.ShowPrice(nameof(CurrencyTypes.ShopGem), crystals.ToUnitString(),
            CurrenciesHandler.Instance?.CanBuy(crystals, CurrencyTypes.ShopGem) == true);
    }

    private void ShowStack(ItemDB.Item item)
    {
        var isStacked = Owned.Items.IsStacked;
        sliderObject?.Visible = isStacked;
        if (!isStacked) return;
        // The cast keeps the fraction: 3 copies of 4 give 0.75 and yellow, 4 of 4 give 1, green
        // and the arrow. It can pass 1, since copies may pile up beyond the need.
        var part = (float)item.count / item.GetNeededCount();
        if (slider is not null)
        {
            slider.Value = part;
            slider.FillPicture?.Colour = part >= 1f ? new Colour(0f, 1f, 0f) : new Colour(1f, 235f / 255f, 4f / 255f);
        }
        arrow?.Visible = part >= 1f;
        countText?.Text = $"{item.count}/{item.GetNeededCount()}";
    }

    /// <summary>Opens the last item, or the first of the grid, where the window has a place for it.</summary>
    public void ShowBeside(IReadOnlyList<ItemCard> cards)
    {
        if (panel is not { StaysOpen: true }) return;
        // The last card counts only while it still has an item; with no such card and an empty
        // grid, nothing opens.
        var card = OpenedCard.Live() is { itemData: not null } last ? last : cards.Count > 0 ? cards[0] : null;
        if (card?.itemData is { } item) OpenPanel(item, card);
    }

    /// <summary>The item was put on or taken off.</summary>
    private void Finish(ItemDB.Item item)
    {
        if (panel is { StaysOpen: true } && OpenedCard.Live() is { } card) OpenPanel(item, card);
        else ClosePanel();
    }

    public void ClosePanel()
    {
        // Cleared here too, so that the flag is right even without a window to raise Closed.
        IsPanelActive = false;
        panel?.Close();
    }

    // The buttons

    /// <summary>Raises the item one level for its price.</summary>
    public void UpgradeButton(ItemCard card)
    {
        if (card.itemData is not { } item) return;
        // Buy stands last in the chain, so nothing is charged unless there is an upgrade, a price
        // and a purse. The level rises only in its callback. If any link fails, the panel is
        // painted again to show the present state.
        if (card.HasUpgrade(Owned.Items.IsStacked) && item.GetPrice() is { } price && CurrenciesHandler.Instance is { } purse
            && purse.Buy(price.GetCurrentPrice(item.level, item.itemRarity), price.PaidIn, () => Owned.Items.RaiseLevel(item)))
            CelebrateLevel(card, item);
        else OpenPanel(item, card);
    }

    /// <summary>
    /// Buys a level for crystals, without a look at copies or at the normal price. It is refused at
    /// the maximum level and when the range is at its best.
    /// </summary>
    public void UpgradeButtonWShopGem(ItemCard card)
    {
        if (card.itemData is not { } item) return;
        if (Owned.Items.IsRangeAtItsBest(item, GameManager.Instance?.playerDB) || card.IsMaxLevel())
        {
            OpenPanel(item, card);
            return;
        }
        // The number this purchase will have. It is stored only in the callback, so the price
        // below still counts the earlier purchases alone.
        var bought = SavePrefs.GetInt(ShopGemKey(item)) + 1;
        // Count and level change together in the callback. When Buy returns false, neither the
        // sound nor the quest progress follows.
        if (!NoCrystalPanel.Buy(GetShopGemUpgradePrice(item), "item_upgrade", () =>
            {
                SavePrefs.SetInt(ShopGemKey(item), bought);
                Owned.Items.RaiseLevel(item);
            })) return;
        Log.Info($"Upgraded lvl={bought}");
        CelebrateLevel(card, item);
    }

    /// <summary>
    /// Items with the same name share one count, whatever their rarity. A changed name starts again
    /// at the first price.
    /// </summary>
    private static string ShopGemKey(ItemDB.Item item) => "valueShopGem" + item.uIName;

    /// <summary>
    /// With a start of 20 and a rise of 10, the third purchase costs 20 + 10 * 2 = 40. No item
    /// costs 0.
    /// </summary>
    public int GetShopGemUpgradePrice(ItemDB.Item? item) => item is null ? 0 : startPriceShopGem + increasePriceShopGem * SavePrefs.GetInt(ShopGemKey(item));

    public static void OpenNoCrystalPanel() => NoCrystalPanel.Open();

    /// <summary>
    /// Runs after the level has risen, so that both the card and the panel are painted with the new
    /// values.
    /// </summary>
    private void CelebrateLevel(ItemCard card, ItemDB.Item item)
    {
        card.SetValues(Owned.Items.IsStacked);
        upgradeParticle?.SetTrigger(AnimatorHashHolder.PopHash);
        OpenPanel(item, card);
        Feedback(static audio => audio.PlayItemUpgrade());
        foreach (var animator in basicAnimators) animator.SetTrigger(AnimatorHashHolder.PopHash);
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.levelUpItems, 1f, true);
    }

    /// <summary>
    /// Finish must come last: it may repaint the panel, which picks the button to show from
    /// isUsing.
    /// </summary>
    public void EquipButton(ItemDB.Item item)
    {
        PlayerItemHandler.Instance?.OpenItem(item.slot, item.id, isStart: false);
        ItemPanelHandler.Instance?.Equip(item);
        Feedback(static audio => audio.PlayItemEquipt());
        Finish(item);
    }

    public void UnEquipButton(ItemDB.Item item)
    {
        ItemPanelHandler.Instance?.UnEquip(item);
        PlayerItemHandler.Instance?.CloseItem(item.slot, item.id);
        Feedback(static audio => audio.PlayItemUnEquipt());
        Finish(item);
    }

    /// <summary>
    /// The haptic does not depend on audio. The general click comes first, then the sound of the
    /// action, which gets the manager as an argument so that the lambdas capture nothing.
    /// </summary>
    private static void Feedback(Action<AudioManager> sound)
    {
        FxManager.instance?.PlaySoftHaptic();
        if (AudioManager.Instance is not { } audio) return;
        audio.ClickPlay();
        sound(audio);
    }
}
