/*
 * Shows one stat as a row and passes on the wish to buy; whether it can be bought is decided by
 * StatsHandler.StatUnit. Init ties the row to its stat and has to come first. After that the unit
 * refreshes it with SetFromToTexts and UpdateUI, a click goes out through onPurchased, and
 * OnPurchasedSucceeded plays the effects.
 */
using System.Globalization;

namespace Zelk.Stats;

/// <summary>A row of the coach: what the next lesson changes, and its price.</summary>
public class StatUI : Component
{
    public required Picture icon;
    public required Label nameText, descriptionText, levelText, from, to;
    public required UiNode levelMaxedOut, nextLevel;
    public required HoldButton holdButton;
    public required UiBurst onPurchaseFXs;
    public required Animator onPurchaseAnimators;

    private Stat? _stat;
    private string _offer = "";

    public event Action? onPurchased;

    protected override void OnCreate() => holdButton.Clicked += Buy;

    public void Init(Stat stat)
    {
        _stat = stat;
        // Has to be read before the first UpdateUI, which may write "FULL" over it.
        _offer = holdButton.Text;
        icon.Sprite = stat.Icon;
        nameText.Text = stat.Name;
        descriptionText.Text = stat.Description;
    }

    /// <summary>
    /// A row has three states. Maxed out, it shows "MAX" in place of the button; full, it keeps a
    /// button that says "FULL", without a price or a next value; otherwise it shows the price.
    /// Before Init it does nothing.
    /// </summary>
    public void UpdateUI(float price, CurrencyTypes currency, bool canBuy, bool isFull = false)
    {
        if (_stat is not { } stat) return;
        levelMaxedOut.Visible = stat.IsMaxedOut;
        holdButton.Visible = !stat.IsMaxedOut;
        nextLevel.Visible = holdButton.Visible && !isFull;
        levelText.Text = stat.Level.ToString(CultureInfo.InvariantCulture);
        holdButton.Text = isFull ? "FULL" : _offer;
        if (isFull) holdButton.HidePrice();
        else holdButton.ShowPrice(currency.ToString(), price.ToUnitString(), canBuy);
        holdButton.Interactable = canBuy;
    }

    public void SetFromToTexts(string fromText, string toText) => (from.Text, to.Text) = (fromText, toText);

    public void Buy() => onPurchased?.Invoke();

    public void OnPurchasedSucceeded()
    {
        onPurchaseFXs.Play();
        onPurchaseAnimators.SetTrigger("purchase");
        AudioManager.Instance?.Play("powerup1");
    }
}
