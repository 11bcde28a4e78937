/*
 * Shows one upgrade with its price, level and value, and turns a held button into repeated
 * purchases. Setup binds the data and the area, and UpdateUI redraws from the current levels and
 * coins. A press buys once at once and then starts a routine that buys again after ever shorter
 * gaps. Release, a lock found by UpdateUI or a call from the panel ends it through
 * StopContinuousPurchase.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>An upgrade of the open area. While its button is held it buys, faster and faster.</summary>
public class UpgradeCardUI : Component
{
    public required Label _nameText, _levelText, _descriptionText, _valueText;
    public required Picture _iconImage;
    public required KitButton _purchaseButton;
    public required UiNode _lockedIcon;
    public required UiBurst _onPurchaseFXs;
    public required Animator _onPurchaseAnimators;
    public Colour _descriptionColor = Kit.Soft;

    /// <summary>Seconds from the first purchase to the second, the shortest gap, and by how much each gap is shorter.</summary>
    public float _baseRepeatDelay = 0.5f, _minRepeatDelay = 0.05f, _acceleration = 0.04f;

    private UpgradeableAreaBase? _area;
    private Routine? _repeat;
    private float _currentRepeatDelay;
    private bool _isHeld;
    private string _offer = "";

    /// <summary>
    /// Concerns only cards that raise the shield. It blocks AttemptPurchase as well as the button,
    /// so a routine already running buys nothing more.
    /// </summary>
    private bool IsFull => CardData is { effectOn: PlayerStatType.shield } && PlayerStatController.IsDefenceFull;

    public UpgradeData? CardData { get; private set; }

    protected override void OnCreate()
    {
        // Kept because UpdateUI replaces the button's text with "FULL" and needs the first text to
        // put it back.
        _offer = _purchaseButton.Text;
        _purchaseButton.Pressed += StartContinuousPurchase;
        _purchaseButton.Released += StopContinuousPurchase;
    }

    public void Setup(UpgradeData data, UpgradeableAreaBase area)
    {
        (CardData, _area) = (data, area);
        _purchaseButton.Object.Name = "Buy" + data.UpgradeID;
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (CardData is not { } data) return;
        var isLocked = Owned.Areas.IsUpgradeLocked(data, _area, out var reason);
        // A purchase can bring the upgrade to a barred step while the button is still held, and
        // the routine does not look at locks itself.
        if (isLocked) StopContinuousPurchase();
        _lockedIcon.Visible = isLocked;
        _purchaseButton.Visible = !isLocked;
        (_descriptionText.Text, _descriptionText.Colour) = isLocked ? (reason, Kit.Red) : (data.upgradeDescription, _descriptionColor);
        _purchaseButton.Text = IsFull ? "FULL" : _offer;
        if (IsFull) _purchaseButton.HidePrice();
        else _purchaseButton.ShowPrice(nameof(CurrencyTypes.Coins), Owned.Areas.GetPriceFor(data)?.ToUnitString() ?? "-", Owned.Areas.CanPay(data));
        _purchaseButton.Interactable = !IsFull && Owned.Areas.CanPay(data);
        _nameText.Text = data.upgradeName + ":";
        _iconImage.Sprite = data.upgradeIcon;
        _levelText.Text = string.Create(CultureInfo.InvariantCulture, $"Level: {Owned.Areas.GetLevelFor(data)}");
        _valueText.Text = Owned.Areas.GetValueFor(data).ToString("F2", CultureInfo.CurrentCulture);
    }

    public void AttemptPurchase()
    {
        if (CardData is { } data && !IsFull) Owned.Areas.TryPurchaseUpgrade(data, _area);
    }

    public void StartContinuousPurchase()
    {
        // Ends an earlier routine, so that two presses without a release between them cannot buy
        // at double speed.
        StopContinuousPurchase();
        _currentRepeatDelay = _baseRepeatDelay;
        // Must be set before the first purchase: a stop raised inside that call clears it, and
        // then no routine is started.
        _isHeld = true;
        AttemptPurchase();
        if (_isHeld) _repeat = StartRoutine(Repeat()); // the first one may have earned a star
    }

    private IEnumerator<Wait> Repeat()
    {
        while (true)
        {
            yield return Wait.Seconds(_currentRepeatDelay);
            AttemptPurchase();
            // With the defaults the gaps run 0.5, 0.46, 0.42 and so on to 0.06, then stay at 0.05.
            // A purchase that fails does not end the loop; it tries again after the next gap.
            _currentRepeatDelay = Math.Max(_minRepeatDelay, _currentRepeatDelay - _acceleration);
        }
    }

    public void StopContinuousPurchase()
    {
        _isHeld = false;
        _repeat?.Stop();
        _repeat = null;
    }

    public void OnPurchasedSucceeded()
    {
        _onPurchaseFXs.Play();
        _onPurchaseAnimators.SetTrigger("purchase");
        AudioManager.Instance?.ClickPlay();
    }
}
