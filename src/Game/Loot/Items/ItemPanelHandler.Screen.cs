/*
 * Runs the inventory page: its stats, its power text, its lock and the change between looking at
 * items and merging them. Listen subscribes to power, balances and the menu, and OnDestroy undoes
 * this on the same objects. Show paints the stats and the cards and then opens the details, while
 * isMergePanelActive decides what a tap does and where worn cards lie. The worn items and their
 * sums come from Owned.Items; the page mostly repaints from them. Update follows the room in the
 * window and listens for the developer keys.
 */
using System.Globalization;

namespace Korvane.Game.Loot;

// The page.
public partial class ItemPanelHandler
{
    /// <summary>A stat with what the worn items add to it, and where the player reads the sum.</summary>
    public sealed class StatInfo(PlayerStatType statType)
    {
        public PlayerStatType statType = statType;
        public Label[] statText = [];
        /// <summary>
        /// The sum of both parts is kept in totalValue for readers of the row; the labels take
        /// their text from the stat controller instead.
        /// </summary>
        public float baseValue, totalValue;

        /// <summary>
        /// The labels show the controller's current value, or 0 without a controller. Without
        /// labels the total is still updated.
        /// </summary>
        public void SetTotalValue(float fromItems)
        {
            totalValue = baseValue + fromItems;
            if (statText.Length == 0) return;
            var text = Describe(PlayerStatController.instance?.GetCurrentStatValue(statType) ?? 0f);
            foreach (var label in statText) label.Text = text;
        }

        /// <summary>
        /// The rate is a time with two decimals, as in "0.50 s". Other stats get their sign in
        /// front and their unit after a space.
        /// </summary>
        private string Describe(float value) => statType == PlayerStatType.rate
            ? value.ToString("0.00", CultureInfo.InvariantCulture) + " s"
            : $"{GetSymbolPrefix(statType)}{value.ToUnitString()} {GetSymbol(statType)}";

        public static string GetSymbolPrefix(PlayerStatType type) =>
            type switch { PlayerStatType.critDamage => "x", PlayerStatType.hpRecovery => "%", _ => "" };

        public static string GetSymbol(PlayerStatType type) => type switch
        {
            PlayerStatType.range or PlayerStatType.knockback => "ft",
            PlayerStatType.rate or PlayerStatType.critchance or PlayerStatType.lifesteal => "%",
            _ => "",
        };
    }

    public UiNode? tabPanelObject;

    /// <summary>Of the panel with the stats; knows "show" and "hide".</summary>
    public Animator? animPanel;

    /// <summary>The grid.</summary>
    public required UiNode itemHolder;

    /// <summary>Shown while the grid holds no card: nothing is owned, or all of it is worn.</summary>
    public UiNode? emptyHint;

    /// <summary>Stands where a wide window shows the chosen item.</summary>
    public UiNode? emptyDetails;
    public required Func<UiNode, ItemCard> itemCardTemplate;
    /// <summary>
    /// Indexed by rarity; see RankColour for a list that is too short or empty.
    /// </summary>
    public Colour[] rankColors = [];

    /// <summary>A stat without an entry gets nothing from items.</summary>
    public StatInfo[] statInfos =
    [
        new(PlayerStatType.damage), new(PlayerStatType.maxhp), new(PlayerStatType.rate), new(PlayerStatType.range), new(PlayerStatType.critchance),
        new(PlayerStatType.critDamage), new(PlayerStatType.shield), new(PlayerStatType.lifesteal), new(PlayerStatType.knockback), new(PlayerStatType.expGain),
    ];

    public Scroll[] scrolls = [.. Enum.GetValues<ItemSlot>().Select(s => new Scroll(s))];
    public MergePanelHandler? mergePanelHandler;

    /// <summary>Over the page as long as the inventory is locked.</summary>
    public UiNode? coverLock;
    public Label? globalPowerText;

    /// <summary>Says that the range cannot grow any more.</summary>
    public UiNode? maxPermanentRangeUpgradeText;

    /// <summary>Taps on cards choose what to merge.</summary>
    public bool isMergePanelActive;
    public InGameUIMenuController? menuController;
    public UiNode? greenGemCounterObject;

    /// <summary>
    /// These two keep the objects that Listen subscribed to, so that OnDestroy unsubscribes from
    /// the same ones even if the current instance has changed since.
    /// </summary>
    private PowerHandler? _power;
    private CurrenciesHandler? _purse;

    /// <summary>
    /// Call it once for each life of the page: a second call would add the handlers again, and
    /// OnDestroy takes each off only once.
    /// </summary>
    private void Listen()
    {
        if ((_power = PowerHandler.Instance) is { } power) power.OnPowerChanged += RefreshGlobalPowerText;
        _purse = CurrenciesHandler.Instance;
        foreach (var currency in UpgradeCurrencies) _purse?.AddCurrencyOnChangedAction(currency, HandleBalanceChanged);
        menuController = InGameUIMenuController.instance;
        menuController?.menuChangedAction += PanelActivated;
    }

    /// <summary>
    /// Mirrors Listen. A subscription left behind would call into a destroyed page, so whatever is
    /// added there must be taken off here.
    /// </summary>
    protected override void OnDestroy()
    {
        _items?.Changed -= ShowItems;
        if (_power.Live() is { } power) power.OnPowerChanged -= RefreshGlobalPowerText;
        foreach (var currency in UpgradeCurrencies) _purse.Live()?.RemoveCurrencyOnChangedAction(currency, HandleBalanceChanged);
        if (menuController.Live() is { } menu) menu.menuChangedAction -= PanelActivated;
        menuController = null;
    }

    /// <summary>
    /// Subscribing, unsubscribing and the developer gift all go through this list, so a new
    /// currency is needed only here.
    /// </summary>
    private static readonly CurrencyTypes[] UpgradeCurrencies = [CurrencyTypes.RedGem, CurrencyTypes.ShopGem];

    /// <summary>Gems also drop in a fight, when nobody sees the cards; <see cref="Show"/> catches up.</summary>
    private void HandleBalanceChanged()
    {
        if (tabPanelObject is { Visible: true }) CheckAllCardUpgrade();
    }

    protected override void Update()
    {
        FollowWindow();
        // Developer key: grants one common pair of gloves with id 0.
        if (Developer.Pressed(Key.O)) DBManager.Instance.AddItem(new ItemDB.Reward(ItemSlot.Gloves, 0, 1, ItemRarity.Common));
        if (!Developer.Pressed(Key.I)) return;
        // Raises the chapter to the one that unlocks the inventory but never lowers it: chapter 5
        // with an unlock at 3 stays 5. This has to precede PanelActivated, which reads the lock.
        SaveLoadManager.SetChapter(Math.Max(SaveLoadManager.GetChapter(), StageInducator.GetConfiguredItemUnlockStage()));
        foreach (var currency in UpgradeCurrencies) _purse?.UpdateCurrency(200L, currency);
        DBManager.Instance.AddAllItems();
        PanelActivated();
        BottomMenu.Instance?.CheckUnlockStates();
    }

    /// <summary>The window may be given room for the details while the page is open, and lose it again.</summary>
    private void FollowWindow()
    {
        if (tabPanelObject is not { Visible: true } || ItemInfoPanel.Current is not { panel: { } details } info) return;
        // With room and a closed window, the details open. When the room is gone, the window
        // closes only if it had opened as a part of the page; one opened over the page stays.
        if (details is { StaysOpen: true, IsOpen: false }) ShowDetails();
        else if (details is { StaysOpen: false, IsOpen: true } && info.CameWithRoom) info.ClosePanel();
    }

    public UiNode? GetTabPanelObject() => tabPanelObject;

    /// <summary>
    /// The cards are painted here because balance changes are ignored while the page is hidden.
    /// </summary>
    public void Show()
    {
        tabPanelObject?.Visible = true;
        SetStatValues();
        UpgradeAllCards();
        ShowDetails();
    }

    /// <summary>Where the window has room for it, an item is always open beside the grid.</summary>
    public void ShowDetails()
    {
        // During merging the details stay closed, since taps then choose cards.
        if (!isMergePanelActive) ItemInfoPanel.Current?.ShowBeside(cards);
    }

    /// <summary>
    /// The merge table closes first: CloseMerge may open the details again while the page is
    /// visible, and the next line closes them.
    /// </summary>
    public void Hide()
    {
        if (isMergePanelActive) mergePanelHandler?.CloseMergePanel();
        ItemInfoPanel.Current?.ClosePanel();
        tabPanelObject?.Visible = false;
    }

    public void SetStatValues()
    {
        SetStats();
        PanelActivated();
        RefreshGlobalPowerText();
    }

    /// <summary>
    /// The loop writes the range like any other stat, and the call after it replaces that text with
    /// the permanent range. In the other order the replacement would be lost.
    /// </summary>
    public void SetStats()
    {
        foreach (var row in statInfos) row.SetTotalValue(Owned.Items.Sum(row.statType));
        RefreshPermanentRangeStatText();
        RefreshMaxPermanentRangeUpgradeText();
    }

    /// <summary>
    /// Leaves the text alone without a stat controller or without labels for the range. Two
    /// decimals make small gains visible.
    /// </summary>
    public void RefreshPermanentRangeStatText()
    {
        if (PlayerStatController.instance is not { } stats
            || Array.Find(statInfos, r => r.statType == PlayerStatType.range) is not { statText.Length: > 0 } row) return;
        var text = stats.GetPermanentRange.ToString("0.00", CultureInfo.InvariantCulture) + " ft";
        foreach (var label in row.statText) label.Text = text;
    }

    public void RefreshMaxPermanentRangeUpgradeText()
    {
        if (PlayerStatController.instance is { } stats) maxPermanentRangeUpgradeText?.Visible = stats.IsPermanentRangeCapped;
    }

    /// <summary>
    /// Puts the page back in step with the owned items without loading them: first the places of
    /// the cards, then the figures, and the fighter last.
    /// </summary>
    public void RefreshForSoftRestart()
    {
        RefreshEquippedSlotVisuals();
        SetStats();
        SetScrolls();
        UpgradeAllCards();
        PanelActivated();
        RefreshCharacterStatUI();
    }

    /// <summary>
    /// Opens the worn items on the player as at a start. A slot with nothing worn is passed over,
    /// not cleared.
    /// </summary>
    public void RefreshEquippedSlotVisuals()
    {
        SeatCards();
        foreach (var slot in slots)
            if (Owned.Items.Worn(slot.itemSlot) is { } item) PlayerItemHandler.Instance?.OpenItem(item.slot, item.id, isStart: true);
    }

    /// <summary>Paints all cards anew; it upgrades nothing.</summary>
    public void UpgradeAllCards()
    {
        foreach (var card in cards) card.SetValues(stackItems);
        // At most one card in a slot's kind gets the mark, set after all cards are painted.
        // Without a fighter there is nothing to compare with, so none is marked.
        foreach (var slot in slots)
            if (Fighter is { } fighter && Owned.Items.FindBetter(slot.itemSlot, fighter) is { } better) FindCard(better)?.betterMark?.Visible = true;
    }

    public void CheckAllCardUpgrade()
    {
        foreach (var card in cards) card.CheckCanMergable();
    }

    /// <summary>
    /// The cover and the gem counter are opposites: one shows while the inventory is locked, the
    /// other once it is open.
    /// </summary>
    public void PanelActivated()
    {
        var isUnlocked = SaveLoadManager.IsInventoryUnlocked();
        coverLock?.Visible = !isUnlocked;
        greenGemCounterObject?.Visible = isUnlocked;
        RefreshGlobalPowerText();
    }

    public void RefreshGlobalPowerText()
    {
        globalPowerText?.Text = (PowerHandler.Instance?.Power ?? 0f).ToUnitString();
    }

    /// <summary>
    /// The total is brought up to date before it is read; the plain refresh only shows the value
    /// already held.
    /// </summary>
    public void SyncGlobalPowerText()
    {
        PowerHandler.Instance?.SyncTotalPower();
        RefreshGlobalPowerText();
    }

    private Colour RankColour(ItemRarity rarity) => RankColour(rankColors, rarity);

    /// <summary>
    /// A rarity beyond the list takes the last colour: with three colours, Legendary (4) is clamped
    /// to index 2. An empty list gives white.
    /// </summary>
    internal static Colour RankColour(Colour[] colours, ItemRarity rarity) => colours.Length == 0 ? Colour.White
        : colours[Math.Clamp((int)rarity, 0, colours.Length - 1)];

    public Scroll? FindScroll(ItemSlot slot) => Array.Find(scrolls, s => s.slot == slot);

    public void SetScrolls()
    {
        foreach (var scroll in scrolls) scroll.SetText();
    }

    /// <summary>
    /// The bonuses are gathered before the stats are written, so the panel slides in with current
    /// figures.
    /// </summary>
    public void LoadStatPanel()
    {
        RefreshEquippedItemBonuses();
        SetStatValues();
        animPanel?.SetTrigger(AnimatorHashHolder.ShowHash);
    }

    public void CloseStatPanel() => animPanel?.SetTrigger(AnimatorHashHolder.HideHash);

    public void CardButton(ItemCard card)
    {
        if (isMergePanelActive) mergePanelHandler?.SelectItem(card);
        else OpenUpgradePanel(card);
    }

    public void OpenUpgradePanel(ItemCard card)
    {
        // Uses Instance, so the window's component is created when the scene has none. A card
        // without an item opens nothing.
        if (card.itemData is { } item) ItemInfoPanel.Instance.OpenPanel(item, card);
    }

    /// <summary>While cards are chosen for merging, the worn ones lie in the grid with the others.</summary>
    public void OpenMergePanel()
    {
        // A second call while merging changes nothing.
        if (mergePanelHandler is null || isMergePanelActive) return;
        ItemInfoPanel.Current?.ClosePanel();
        // Must be set before SeatCards, which otherwise would leave the worn cards in their slots.
        isMergePanelActive = true;
        mergePanelHandler.OpenPanel();
        SeatCards();
    }

    public void CloseMerge(ItemCard?[] selected)
    {
        // Cleared first, because SeatCards then returns the worn cards to their slots and
        // ShowDetails no longer refuses to open.
        isMergePanelActive = false;
        SeatCards();
        itemAddedAction?.Invoke();
        if (tabPanelObject is { Visible: true }) ShowDetails();
    }
}
