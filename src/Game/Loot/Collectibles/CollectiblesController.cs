/*
 * Opens and closes the album, decides whether it is unlocked, and keeps its menu button, balance
 * and alert up to date. Stars, pieces and the catalogue are read from Owned.Album whenever they
 * are needed, so nothing here has to be kept in step with the save. When pieces arrive or a star
 * is bought, the shown page is loaded again, which also renews the alert. The static checks at the
 * end hold the rules for activating and raising a collectible, and the alert asks them about each
 * entry until one fits.
 */
namespace Korvane.Game.Loot;

/// <summary>
/// The album: everything collected by rarity, the sets, and what can be activated or raised now. Its cards are built when a page is first shown
/// and filled anew on every later visit.
/// </summary>
public partial class CollectiblesController : Singleton<CollectiblesController>
{
    public enum CollectiblesView { Owneds, Sets, Upgradeables }

    /// <summary>Counts from 1.</summary>
    public const int CollectibleUnlockChapter = Unlocks.Collectibles + 1;

    public CollectiblesSO collectiblesSO => Owned.Album.Catalogue;
    public UiNode? panel;

    /// <summary>The menu's button, and the balance shown in the album.</summary>
    public UiNode? collectibleBtn, collectibleCounterCurrency;

    public UiConfetti? confettieParticle;

    public static CollectiblesSO ActiveCollectiblesSO => Owned.Album.Catalogue;

    public bool IsPanelOpen => panel is { Object.ActiveInHierarchy: true };
    public bool IsUpgradeablesViewActive => currentView == CollectiblesView.Upgradeables;
    public Transform? CollectibleButtonTransform => collectibleBtn?.Transform;
    public Transform? UpgradeableButtonTransform => upgradibleBtn?.Transform;
    public CollectiblesSO Data => collectiblesSO;

    /// <summary>
    /// The saved chapter counts from 0 and the constant from 1, hence the + 1. If the album opens
    /// in chapter 5, a saved 4 is enough.
    /// </summary>
    public static bool IsCollectibleUnlocked() => SaveLoadManager.GetChapter() + 1 >= CollectibleUnlockChapter;

    protected override void OnEnable()
    {
        // A second copy must not subscribe, or each purchase would refresh twice.
        if (Instance != this) return;
        RefreshCollectibleButtonUnlock();
        CollectibleInfoPanel.StarUpPurchased += HandleStarUpPurchased;
    }

    /// <summary>
    /// The event belongs to the type and would keep calling a disabled album. Removing a handler
    /// that was never added does nothing, so a second copy needs no check here.
    /// </summary>
    protected override void OnDisable() => CollectibleInfoPanel.StarUpPurchased -= HandleStarUpPurchased;

    protected override void Start()
    {
        RefreshCollectibleButtonUnlock();
        if (populateOnStart) LoadOwneds();
    }

    protected override void Update()
    {
        if (!Developer.Pressed(Key.A)) return;
        // The lowest saved chapter that passes IsCollectibleUnlocked; Max keeps a player who is
        // further on from being set back.
        SaveLoadManager.SetChapter(Math.Max(SaveLoadManager.GetChapter(), CollectibleUnlockChapter - 1));
        CurrenciesHandler.GetInstance()?.UpdateCurrency(5000L, CollectibleInfoPanel.StarUpCurrencyType);
        foreach (var collectible in collectiblesSO.collectibles) SaveManager.Instance?.AddCollectiblePieces(collectible, 12, saveImmediately: false);
        RefreshCollectibleButtonUnlock();
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
    }

    /// <summary>
    /// The id is not needed: the price came out of a balance that all collectibles share, so other
    /// cards may have become too dear as well.
    /// </summary>
    private void HandleStarUpPurchased(string collectibleId) => RefreshCurrentView();

    public void OpenPanel(bool updateMenuState)
    {
        RefreshCollectibleButtonUnlock();
        // The button is refreshed even if the album stays shut because it is locked or has no
        // panel.
        if (panel is null || !IsCollectibleUnlocked()) return;
        panel.Visible = true;
        // Must come before LoadOwneds, or SelectTab would return early if the owned tab was the
        // last one chosen.
        _activeTabButton = null;
        LoadOwneds();
        if (updateMenuState) InGameUIMenuController.instance?.ActivateCollectible();
    }

    public void ClosePanel()
    {
        ClickFeedback();
        panel?.Visible = false;
        CollectibleInfoPanel.Instance?.ClosePanel();
    }

    /// <summary>Of the album and its cards.</summary>
    internal static void ClickFeedback()
    {
        AudioManager.Instance?.ClickPlay();
        FxManager.instance?.PlaySoftHaptic();
    }

    public void RefreshCollectibleButtonUnlock()
    {
        var isUnlocked = IsCollectibleUnlocked();
        collectibleBtn?.Visible = isUnlocked;
        collectibleCounterCurrency?.Visible = isUnlocked;
        RefreshUpgradeableButtonAlert();
    }

    public void RefreshUpgradeableButtonAlert()
    {
        // Without an alert node the right side is not evaluated, so the catalogue is not searched
        // for nothing.
        upgradeableBtnAllert?.Visible = HasCollectibleNotification();
    }

    /// <summary>Paper rains from a point of the canvas.</summary>
    public void PlayActivateConfettie(Vector2 position)
    {
        if (confettieParticle is not { } paper) return;
        paper.Get<UiNode>()!.CanvasPosition = position;
        paper.Play();
    }

    /// <summary>Pieces won anywhere come in here.</summary>
    public void AddCollectiblePieces(string collectibleId, int amount)
    {
        // An unknown id or a missing save manager drops the pieces without a message. Nothing is
        // refreshed then.
        if (collectiblesSO.GetCollectible(collectibleId) is not { } collectible || SaveManager.Instance is not { } save) return;
        save.AddCollectiblePieces(collectible, amount, saveImmediately: true);
        RefreshCurrentView();
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
    }

    /// <summary>
    /// Asks for an entry that is not activated, while CanUpgradeCollectible asks for an activated
    /// one, so at most one of the two holds for a collectible.
    /// </summary>
    public static bool CanActivateCollectible(CollectiblesSO.CollectibleData collectibleData, int levelStar, int pieces, bool isActivated) =>
        levelStar == 0 && !isActivated && pieces >= collectibleData.GetRequiredPiecesForLevel(1);

    /// <summary>The next star can be bought right now.</summary>
    public static bool CanUpgradeCollectible(CollectiblesSO.CollectibleData collectibleData, int levelStar, int pieces, bool isActivated)
    {
        var price = collectibleData.GetGoldRequiredForStarUp(levelStar);
        // A price of 0 or less means that there is no star to buy. Pieces count only for stars
        // that require them, and without a currency handler the answer is no.
        return isActivated && price > 0
            && (!collectibleData.RequiresPiecesForStarUp(levelStar) || pieces >= collectibleData.GetRequiredPiecesForNextLevel(levelStar))
            && CurrenciesHandler.GetInstance()?.CanBuy(price, CollectibleInfoPanel.StarUpCurrencyType) == true;
    }

    public bool HasActivatableCollectible() => HasAny(canActivate: true, canUpgrade: false);
    public bool HasUpgradeableCollectible() => HasAny(canActivate: false, canUpgrade: true);
    public bool HasCollectibleNotification() => HasAny(canActivate: true, canUpgrade: true);

    private bool HasAny(bool canActivate, bool canUpgrade)
    {
        // While the album is locked nothing is reported, even if enough pieces have gathered
        // already.
        if (!IsCollectibleUnlocked() || SaveManager.Instance is null) return false;
        foreach (var c in collectiblesSO.collectibles)
        {
            if (string.IsNullOrEmpty(c.collectibleId)) continue;
            var (star, pieces, isActivated) = (Owned.Album.Star(c), Owned.Album.Pieces(c), Owned.Album.IsActivated(c));
            // Each flag switches on its own check, and the first collectible that fits ends the
            // search.
            if (canActivate && CanActivateCollectible(c, star, pieces, isActivated) || canUpgrade && CanUpgradeCollectible(c, star, pieces, isActivated))
                return true;
        }
        return false;
    }
}
