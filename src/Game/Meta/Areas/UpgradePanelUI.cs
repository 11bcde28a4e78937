/*
 * Shows the upgrades and star progress of one area at a time. OpenPanel sets the area, then builds
 * the header and the cards; ClosePanel drops the area at once but leaves the cards for a second
 * while the panel slides out. While enabled it listens to coin changes, which redraw the cards,
 * and to purchases, which play effects, award a star and move the header on. _currentArea decides
 * whether the panel counts as open.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>The panel of an area: its stars, and a card for each of its upgrades.</summary>
public class UpgradePanelUI : Component
{
    /// <summary>In game seconds, so that the cards leave with the panel.</summary>
    private const float ClearDelay = 1f;

    private static UpgradePanelUI? _instance;

    public required Animator _panelAnimator;
    public required UiNode _headerRoot;
    public required Label _areaTitleText, _progressStartLevelText, _progressEndLevelText;
    public required Picture _areaIconImage;

    /// <summary>A row.</summary>
    public required UiNode _starsParent;
    public required Slider _starProgressBar;

    /// <summary>A column.</summary>
    public required UiNode _contentParent;
    public required Func<UiNode, UpgradeCardUI> cardTemplate;

    private readonly List<UpgradeCardUI> _instantiatedCards = [];
    private readonly List<Picture> _instantiatedStars = [];
    private UpgradeableAreaBase? _currentArea;
    /// <summary>
    /// The count the header last showed. OnAnyUpgradePurchased compares it with the fresh progress
    /// to notice a new star.
    /// </summary>
    private int _currentStars;
    private Routine? clearRoutine;
    /// <summary>
    /// The handler that was subscribed to, kept so that OnDisable unsubscribes from the same one
    /// even if Instance has changed.
    /// </summary>
    private CurrenciesHandler? _purse;

    public static UpgradePanelUI? Instance => Scene.Cached(ref _instance, includeInactive: true);

    public bool IsOpen => _currentArea is not null;

    /// <summary>An area was opened, or with none the panel was closed.</summary>
    public event Action<UpgradeableAreaBase?>? AreaChanged;

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable()
    {
        Owned.Areas.OnUpgradePurchased += OnAnyUpgradePurchased;
        (_purse = CurrenciesHandler.Instance)?.AddCurrencyOnChangedAction(CurrencyTypes.Coins, UpdateAllCardUI);
    }

    protected override void OnDisable()
    {
        Owned.Areas.OnUpgradePurchased -= OnAnyUpgradePurchased;
        _purse.Live()?.RemoveCurrencyOnChangedAction(CurrencyTypes.Coins, UpdateAllCardUI);
        SetArea(null); // the player has left the page
        Clear();
    }

    protected override void Update()
    {
        if (IsOpen && Developer.Pressed(Key.Space)) CurrenciesHandler.Instance?.UpdateCurrency(100L, CurrencyTypes.Coins);
    }

    private void SetArea(UpgradeableAreaBase? area)
    {
        // Set before the event, so that a listener reading IsOpen gets the new state.
        _currentArea = area;
        AreaChanged?.Invoke(area);
    }

    public void OpenPanel(UpgradeableAreaBase area)
    {
        // A second tap on the open area would otherwise replay the slide and rebuild the cards.
        if (_currentArea == area) return;
        SetArea(area);
        _panelAnimator.SetTrigger("slideIn");
        // Also stops a clearing still pending from the last close, which would wipe the new cards
        // up to a second later. It has to come before the header and cards are built.
        Clear();
        UpdateHeaderUI();
        PopulateUpgradeCards();
    }

    public void ClosePanel()
    {
        if (!IsOpen) return;
        _panelAnimator.SetTrigger("slideOut");
        // From here purchases are ignored and the same area can be opened again, although its
        // cards are still visible.
        SetArea(null);
        clearRoutine?.Stop();
        clearRoutine = StartRoutine(ClearLater());
    }

    private IEnumerator<Wait> ClearLater()
    {
        yield return Wait.Seconds(ClearDelay);
        // Forgotten first, so that Clear does not stop the routine it is running in.
        clearRoutine = null;
        Clear();
    }

    private void Clear()
    {
        clearRoutine?.Stop();
        clearRoutine = null;
        ClearExistingCards();
        ClearExistingStars();
    }

    public void ClearExistingCards()
    {
        foreach (var card in _instantiatedCards) card.Object.Destroy();
        _instantiatedCards.Clear();
    }

    public void ClearExistingStars()
    {
        foreach (var star in _instantiatedStars) star.Object.Destroy();
        _instantiatedStars.Clear();
    }

    public void UpdateHeaderUI()
    {
        // Without an area or a primary upgrade there is no progress to show, and the rest is
        // skipped.
        _headerRoot.Visible = _currentArea?.GetPrimaryUpgrade() is not null;
        if (!_headerRoot.Visible) return;
        var progress = _currentArea!.GetCurrentStarProgress();
        _areaTitleText.Text = _currentArea.areaName.ToUpperInvariant();
        _areaIconImage.Sprite = _currentArea.areaIcon;
        _currentStars = progress.currentStars;
        while (_instantiatedStars.Count < progress.maxStars) _instantiatedStars.Add(_starsParent.Icon("", 84f, "Star"));
        // Icons are only added above, so this pass sets each one anew: with 2 stars of 5 the first
        // two are lit and three are off.
        for (var i = 0; i < _instantiatedStars.Count; i++) _instantiatedStars[i].Sprite = i < _currentStars ? "star" : "star-off";
        _starProgressBar.Value = progress.sliderValue;
        _progressStartLevelText.Text = string.Create(CultureInfo.InvariantCulture, $"Lv.{progress.sliderStartLevel}");
        _progressEndLevelText.Text = progress.currentStars < progress.maxStars
            ? string.Create(CultureInfo.InvariantCulture, $"Lv.{progress.sliderEndLevel}") : "MAX";
    }

    public void PopulateUpgradeCards()
    {
        ClearExistingCards();
        foreach (var upgrade in _currentArea!.availableUpgrades)
        {
            var card = cardTemplate(_contentParent);
            card.Setup(upgrade, _currentArea);
            _instantiatedCards.Add(card);
        }
    }

    public void UpdateAllCardUI()
    {
        foreach (var card in _instantiatedCards) card.UpdateUI();
    }

    public void OnAnyUpgradePurchased(UpgradeData data)
    {
        // The event tells of purchases in all areas; with no area open there is nothing to show.
        if (_currentArea is not { } area) return;
        var card = _instantiatedCards.Find(c => c.CardData == data);
        card?.OnPurchasedSucceeded();
        if (area.GetCurrentStarProgress().currentStars != _currentStars)
        {
            // The old count is the index of the star just earned: with 2 before, icon 2 is the
            // third. This must run before UpdateHeaderUI, which overwrites the count.
            StarLevelManager.Instance?.AwardStars(_instantiatedStars[_currentStars].CanvasPosition, 1);
            card?.StopContinuousPurchase(); // the star is to be seen
        }
        // Stars depend on the primary upgrade alone, so other purchases leave the header as it is.
        if (data == area.GetPrimaryUpgrade()) UpdateHeaderUI();
    }
}
