/*
 * Keeps one button per supported kind of chest in step with the save data and opens a chest when
 * its button is clicked. EnsureChestItems is the core: it finds or builds the buttons, shows those
 * that are unlocked and wires their clicks, and Start, RefreshChests and ChestPanelActive all go
 * through it. Two lists are shared: _fixedChestItems holds every button found under the holder,
 * hidden ones included, while _allChests collects those that have been active, sorted by kind.
 * After keys or the chapter change, RefreshChests must be called for the screen to follow.
 */
namespace Korvane.Game.Loot;

/// <summary>
/// The chest screen: a button for each kind of chest that is offered, and the opening of one with its rewards.
/// It lives beside its page, so the counts are there whatever the menu shows.
/// </summary>
public partial class ChestPanelHandler : Component
{
    public const int CollectibleUnlockChapter = CollectiblesController.CollectibleUnlockChapter,
        RegularChestCollectibleKeyDropChapter = CollectibleUnlockChapter;
    public const int CollectibleKeyDropAmountFromRegularChest = 1, HeroShardRewardAmount = 1, MaxHeroChestOpenCount = 10;

    /// <summary>
    /// Kinds outside this list get no button here, and an existing button of such a kind is hidden.
    /// </summary>
    private static readonly ChestTypes[] supportedChestTypes = [ChestTypes.wood, ChestTypes.skull, ChestTypes.collectible];
    private static ChestPanelHandler? instance;

    public Func<UiNode, ChestItemBehaviour>? chestButtonTemplate;
    public UiNode? panelHolder, chestPanel, chestPanelButton;

    /// <summary>The chests on the screen. They make room for the one that is opened.</summary>
    public Animator[] allChestObjects = [];

    /// <summary>
    /// Filled by CacheChestObject; an entry stays when its chest is hidden later, so readers that
    /// need a visible chest test for it.
    /// </summary>
    private readonly List<SceneObject> _allChests = [];
    /// <summary>
    /// Replaced as a whole by FindChestItems, so a reference to an earlier list goes stale.
    /// </summary>
    private List<ChestItemBehaviour> _fixedChestItems = [];

    public static ChestPanelHandler? Instance => Scene.Cached(ref instance);

    /// <summary>A chest is being opened. Already over when the first of several items was taken.</summary>
    public bool IsChestUnlocking { get; private set; }

    /// <summary>The last opening was seen to its end.</summary>
    public bool IsClaimed { get; private set; }

    protected override void Start()
    {
        GetChestLevelSettings();
        EnsureChestItems();
        RefreshChests();
        ChestOpenButton();
    }

    // What others ask

    public static bool HasChestKey(ChestTypes kind) => SaveLoadManager.GetChestValue(kind) > 0;
    public static bool IsCollectibleUnlocked() => CollectiblesController.IsCollectibleUnlocked();
    public static bool IsChestTypeUnlocked(ChestTypes kind) => kind != ChestTypes.collectible || IsCollectibleUnlocked();
    /// <summary>
    /// The saved chapter is compared one higher than it is stored: a limit of 5 would be met from a
    /// saved 4 on.
    /// </summary>
    public static bool CanDropCollectibleKeyFromRegularChest() => SaveLoadManager.GetChapter() + 1 >= RegularChestCollectibleKeyDropChapter;

    public bool HasAnyActiveChestWithKeys()
    {
        // Entries may be destroyed or hidden by now, so both are tested before the component is
        // read.
        foreach (var chest in _allChests)
            if (chest is { IsDestroyed: false, ActiveSelf: true } && chest.Get<ChestItemBehaviour>() is { } item && HasChestKey(item.typeChest)) return true;
        return false;
    }

    public bool HasActiveChestWithKey(ChestTypes kind) => GetChestItem(kind) is { Object.ActiveSelf: true } && HasChestKey(kind);
    public Transform? GetChestTransform(ChestTypes kind) => GetChestItem(kind)?.Transform;
    public ChestItemBehaviour? GetChestItem(ChestTypes kind) => _fixedChestItems.Find(c => c.typeChest == kind);
    public int GetSizeActiveChests() => _allChests.Count;

    // The screen

    private void EnsureChestItems()
    {
        FindChestItems();
        foreach (var kind in supportedChestTypes)
        {
            if (GetChestItem(kind) is not { } item)
            {
                // Without a template or a holder a missing kind is skipped, and the others are
                // still set up.
                if (chestButtonTemplate is null || panelHolder is null) continue;
                item = chestButtonTemplate(panelHolder);
                // The kind must be set before the search below, since GetChestItem looks buttons
                // up by it.
                item.typeChest = kind;
                FindChestItems();
            }
            // A locked kind keeps its button, only hidden, so a later call can show it once it is
            // unlocked.
            item.Object.SetActive(IsChestTypeUnlocked(kind));
            if (item.Object.ActiveSelf) CacheChestObject(item.Object);
            if (item.Get<Button>() is not { } button) continue;
            // This runs on every refresh, so the old handlers go first; otherwise one click would
            // open the chest several times.
            button.RemoveAllHandlers();
            button.Clicked += () => ChestUnlocked(item.Transform);
        }
        foreach (var item in _fixedChestItems)
            if (!supportedChestTypes.Contains(item.typeChest)) item.Object.SetActive(false);
    }

    private void FindChestItems()
    {
        _fixedChestItems = [];
        // Inactive children are included, or a hidden locked button would be missed and built a
        // second time.
        panelHolder?.Object.GetAllInChildren(_fixedChestItems, includeInactive: true);
    }

    private void CacheChestObject(SceneObject chest)
    {
        // Repeated refreshes offer the same object again, and it must be listed once.
        if (_allChests.Contains(chest)) return;
        _allChests.Add(chest);
        _allChests.Sort(static (a, b) => KindOf(a).CompareTo(KindOf(b)));

        // An object without a chest component sorts to the end.
        static int KindOf(SceneObject o) => o.Get<ChestItemBehaviour>() is { } item ? (int)item.typeChest : int.MaxValue;
    }

    public void DestroyChestInList(SceneObject chest) => _allChests.Remove(chest);

    /// <summary>After the number of keys has changed.</summary>
    public void RefreshChests()
    {
        // Must come first, as the loop below spawns only chests whose button exists and is active.
        EnsureChestItems();
        ChestOpenButton();
        foreach (var kind in supportedChestTypes)
            if (GetChestItem(kind) is { Object.ActiveSelf: true } item) item.SpawnChest(kind);
        ChestProbabilityPanel.Instance?.RefreshProbabilities();
    }

    /// <summary>Opens or closes the screen.</summary>
    public void ChestPanelActive(bool isOpen)
    {
        chestPanel?.Visible = isOpen;
        if (!isOpen)
        {
            // Closing only hurries a running opening animation along; the buttons stay as they are
            // until the screen opens again.
            chestUnlockAnim?.HurryHome();
            return;
        }
        // Opening the screen starts afresh, so a flag left from an earlier opening is cleared
        // before the buttons are refreshed.
        IsChestUnlocking = false;
        EnsureChestItems();
        foreach (var item in _fixedChestItems)
        {
            item.RefreshVisuals();
            item.ShopButtonConfig();
        }
    }

    public void ChestOpenButton()
    {
        chestPanelButton?.Visible = SaveLoadManager.IsChestUnlocked();
    }

    // For developers

    protected override void Update()
    {
        if (!Developer.Pressed(Key.C)) return;
        // Takes the larger of the two, so a player who is further on is not set back.
        SaveLoadManager.SetChapter(Math.Max(SaveLoadManager.GetChapter(), CollectibleUnlockChapter));
        CurrenciesHandler.Instance?.UpdateCurrency(1000L, CurrencyTypes.ShopGem);
        AddTestKeysAtStart();
        RefreshChests();
    }

    public void CheatResetStart() => RefreshChests();

    public void AddTestKeysAtStart()
    {
        // Adds five keys to the stored count of each kind, locked ones included; the caller has to
        // refresh the screen.
        foreach (var kind in supportedChestTypes) SaveLoadManager.SetChestValue(kind, SaveLoadManager.GetChestValue(kind) + 5);
    }
}
