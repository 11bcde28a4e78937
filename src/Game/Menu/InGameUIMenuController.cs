namespace Korvane.Game.Menu;

/// <summary>
/// The menu between runs: it shows the page of the chosen tab with its camera and light, or one behind a door in its place,
/// and decides the locks of its buttons.
/// </summary>
public class InGameUIMenuController : Component
{
    public const int PetMenuIndex = 0, TalentMenuIndex = 1, FightMenuIndex = 2, InventoryMenuIndex = 3, RingUpgradeMenuIndex = 4;
    public const string GiantUnlockSaveKey = "giantUnlockKey";

    public const float PageBlendDuration = 0.5f;

    private static InGameUIMenuController? _instance;

    /// <summary>Runs after every change of the page.</summary>
    public Action? menuChangedAction;

    public UiNode? tapToStartPanel, currencyHolder, piggyBankCounter;
    public UiNode? shopCurrency;

    /// <summary>Where features add their doors and their pages.</summary>
    public required MenuDock Doors { get; init; }
    public required UiNode Pages { get; init; }

    /// <summary>Over the pages and the balances.</summary>
    public required UiNode Windows { get; init; }

    private readonly List<MenuPage> _pages = [];

    /// <summary>The page that was opened by its door, in place of a tab's.</summary>
    private MenuPage? _shown;

    private InGameUI? _owner;
    private BottomMenu? _bottomMenu;
    private BottomMenu? _listenedMenu;
    private ShopManager? _shop;
    private WeeklyShopManager? _weeklyShop;
    private bool _areButtonsLocked, _hadStage;

    public static InGameUIMenuController? instance => Scene.Cached(ref _instance);

    /// <summary>An entry to the giant was taken.</summary>
    public static event Action? GiantEntryConsumed;

    /// <summary>The tab shown; -1 for an overlay.</summary>
    public int lastMenuID { get; private set; } = -1;
    public bool IsChestActivated => IsShown(DoorNames.Chests);
    public bool IsDungeonActivated => IsShown(DoorNames.Dungeon);
    public bool IsCollectibleActive => IsShown(DoorNames.Album);

    private BottomMenu? Tabs => Scene.Cached(ref _bottomMenu, includeInactive: true);

    protected override void OnCreate()
    {
        _instance = this;
        if (tapToStartPanel is not null) OrbitArea.AddTo(tapToStartPanel);
    }

    protected override void OnEnable()
    {
        GameManager.OnDailyReset += RefreshForNewDay;
        Listen();
    }

    protected override void Start()
    {
        Listen();
        RefreshLocks();
    }

    protected override void OnDisable()
    {
        GameManager.OnDailyReset -= RefreshForNewDay;
        if (_listenedMenu.Live() is { } menu) menu.OnCurrentTabIndexChanged -= HandleMenuSelected;
        if (_shop.Live() is { } shop) shop.OnShopNoAdsStatusChanged -= OnPurchaseStatusChanged;
        if (_weeklyShop.Live() is { } weekly) weekly.OnWeeklyAdsStatusChanged -= OnPurchaseStatusChanged;
        (_listenedMenu, _shop, _weeklyShop) = (null, null, null);
    }

    private void Listen()
    {
        if (_listenedMenu is null && Tabs is { } menu) (_listenedMenu = menu).OnCurrentTabIndexChanged += HandleMenuSelected;
        if (_shop is null && ShopManager.Instance is { } shop) (_shop = shop).OnShopNoAdsStatusChanged += OnPurchaseStatusChanged;
        if (_weeklyShop is null && WeeklyShopManager.Instance is { } weekly) (_weeklyShop = weekly).OnWeeklyAdsStatusChanged += OnPurchaseStatusChanged;
    }

    /// <summary>The menu may stay open past midnight.</summary>
    private void RefreshForNewDay()
    {
        if (_owner is null) return; // the scene is just being built
        RefreshDoors();
        menuChangedAction?.Invoke();
    }

    private void OnPurchaseStatusChanged(bool isActive) => RefreshDoors();

    public void Initialize(InGameUI screen)
    {
        _owner = screen;
        Listen();
    }

    public void InitializeDefaultState(int index)
    {
        ForceMenuState(index);
        RefreshTabs();
    }

    /// <summary>Shows the tab anew, also when it is the present one.</summary>
    public void ForceMenuState(int index)
    {
        if (Tabs?.GetTab(index) is not null) Tabs.ForceSelectTab(index);
        else HandleMenuSelected(index);
    }

    public void SelectMenu(int index)
    {
        if (Tabs?.GetTab(index) is not null) Tabs.SelectTab(index);
        else HandleMenuSelected(index);
    }

    public void OpenTalentMenu() => SelectMenu(TalentMenuIndex);

    public void SwitchMenuTab(int index)
    {
        SelectMenu(index);
        RefreshLocks();
    }

    private void HandleMenuSelected(int index)
    {
        lastMenuID = index;
        CloseShown();
        PowerHandler.Instance?.Hide(); // it belongs to the page on which the power changed
        if (index == InventoryMenuIndex) ItemPanelHandler.Instance?.SetStatValues();
        menuChangedAction?.Invoke();

        var isFight = index == FightMenuIndex;
        currencyHolder?.Visible = index is not (InventoryMenuIndex or RingUpgradeMenuIndex);
        QuestPanelHandler.Instance?.SetMenuPanelVisible(isFight);
        _owner?.RefreshStageIndicatorVisibility();
        _owner?.RefreshBackgroundMusicState(false);
        tapToStartPanel?.Visible = isFight;
        ShowScenery();
        if (index == PetMenuIndex) SkillHandler.Instance?.PanelButtonLocker();
        RefreshLocks();
    }

    /// <summary>Camera and light of the present page.</summary>
    private void ShowScenery(bool isCut = false)
    {
        _hadStage = Kit.HasStage;
        var isStaged = _hadStage && IsStagePage;
        GameManager.Instance?.SetTalentMenuLight(isStaged || lastMenuID is TalentMenuIndex or InventoryMenuIndex);
        // The items of an upright window cover the place that he would have to rise from, and up among the chests he is out of sight.
        isCut |= lastMenuID == InventoryMenuIndex && !UiSystem.IsWide || CamFollower.Instance?.Chosen == Cams.ChestCam;
        RingCameraController.SwitchToRingCamera(lastMenuID switch
        {
            PetMenuIndex when isStaged => Cams.PetCam,
            TalentMenuIndex => Cams.TalentCam,
            RingUpgradeMenuIndex => Cams.RingShow,
            _ => isStaged || lastMenuID == InventoryMenuIndex ? Cams.InventoryCam : Cams.Cam2_RingCam,
        }, isCut ? 0f : PageBlendDuration);
    }

    private bool IsStagePage => lastMenuID == PetMenuIndex || _shown is { ShowsFighter: true };

    protected override void Update()
    {
        if (_hadStage != Kit.HasStage && IsStagePage) ShowScenery(isCut: true); // the window has taken another shape
    }

    public void SetMenuButtonsLocked(bool isLocked)
    {
        _areButtonsLocked = isLocked;
        RefreshTabs();
    }

    private void RefreshTabs()
    {
        Tabs?.CheckUnlockStates();
        Tabs?.SetTabsInteractable(!_areButtonsLocked);
    }

    private void RefreshLocks()
    {
        RefreshTabs();
        RefreshShopCoverUnlockState();
        RefreshPiggyBankCounterState();
    }

    private void RefreshDoors()
    {
        foreach (var page in _pages) page.Refresh();
    }

    public void RefreshTalentMenuUnlockState() => RefreshTabs();

    public void RefreshShopCoverUnlockState()
    {
        RefreshDoors();
        shopCurrency?.Visible = SaveLoadManager.IsUnlocked(GameManager.ShopPanelUnlockKey) || IsChestActivated;
    }

    public void RefreshDungeonMenuLockState() => RefreshDoors();
    public void RefreshGiantButtonState() => RefreshDoors();

    public static bool IsDungeonMenuUnlocked() => SaveLoadManager.IsUnlocked(DungeonHandler.CheatUnlockSaveKey)
        || SaveLoadManager.IsUnlocked(DungeonHandler.UnlockSaveKey);

    public void RefreshPiggyBankCounterState() =>
        piggyBankCounter?.Visible = lastMenuID == FightMenuIndex && PiggyBankController.CanShowUnlockedPiggyBank();

    // Pages behind doors: no tab is chosen while one is shown, and leaving it returns to the fight.

    /// <summary>Takes a feature into the menu.</summary>
    public void Add(MenuPage page)
    {
        _pages.Add(page);
        if (page.HasSomething is not null) page.Alert();
        if (page.Page is not null) page.Button.Clicked += () => Open(page);
    }

    public void Open(MenuPage page)
    {
        if (page.Page is not KitWindow)
        {
            if (_shown == page) return;
            Tabs?.ClearSelection(notify: false);
            HandleMenuSelected(-1);
            PiggyBankController.Instance?.HidePanelForOverlay();
            _shown = page;
            if (page.ShowsFighter) ShowScenery();
            RefreshShopCoverUnlockState(); // chests ask for crystals
        }
        page.Page?.Show();
    }

    /// <summary>By the name of its door.</summary>
    public MenuPage? Find(string door) => _pages.Find(p => p.Button.Object.Name == door);

    private bool IsShown(string door) => _shown?.Button.Object.Name == door;

    private void Open(string door)
    {
        if (Find(door) is { } page) Open(page);
    }

    private void CloseShown()
    {
        if (_shown is not { } page) return;
        _shown = null;
        page.Page?.Hide();
        PiggyBankController.Instance?.RefreshAfterOverlayClosed();
    }

    public void ActivateChest() => Open(DoorNames.Chests);

    public void DeactivateChest()
    {
        if (IsChestActivated) CloseShown();
    }

    public void ActivateDungeon() => Open(DoorNames.Dungeon);
    public void ActivateCollectible() => Open(DoorNames.Album);

    /// <summary>For the closing buttons of such pages.</summary>
    public void CloseOverlay() => ForceMenuState(FightMenuIndex);

    public void ActivateShopPanel() => ShopPanel.Instance?.Open();

    // The giant

    public static int GetRemainingGiantEntries() => GiantEntries.Left;

    public bool TryConsumeGiantEntry()
    {
        if (!SaveLoadManager.IsUnlocked(GiantUnlockSaveKey)) return false;
        var hasEntry = GiantEntries.TryTake();
        RefreshGiantButtonState();
        if (hasEntry) GiantEntryConsumed?.Invoke();
        else ToastMessages.instance?.LoadToast("No Giant entries left today.", toastType.red);
        return hasEntry;
    }

    /// <summary>For developers: more entries for today.</summary>
    public void AddGiantEntries(int amount)
    {
        GiantEntries.Add(amount);
        RefreshGiantButtonState();
    }
}
