/*
 * Shows the chances of the rarities and leads an upgrade of the forge through its states: idle,
 * upgrading, ready to complete. The state itself lives in Owned.Forge.Upgrade; the panel keeps
 * only a copy of what it last showed and compares it in Update, because time alone can end the
 * work. Buying redraws everything at once, while completing runs a routine that renews the cards
 * one by one. ForgeProbabilityCard draws one rarity and reads its chance anew at each call.
 */
using System.Globalization;

namespace Korvane.Game.Loot.Forge;

/// <summary>The chances of each rarity now and after the next upgrade, which is bought, worked at and fetched here.</summary>
public class ForgeProbabilityPanel : Component
{
    public required KitWindow window;

    /// <summary>By rarity.</summary>
    public required ForgeProbabilityCard[] spawnedCards;
    public required KitButton upgradeButton, completeUpgradeButton;

    /// <summary>One of them is shown: the offer, the work, or its end.</summary>
    public required UiNode UpgradeObject, OnProgressObject, completeUpgradeObject;
    public required KitBar timerSlider;
    public required Label currentLevelText, nextLevelText;
    public required UiNode levelArrow;

    /// <summary>What each level gives.</summary>
    public required Label gainText;

    /// <summary>A level is a step even where it leaves the chances as they are.</summary>
    public required UiBurst levelEffect;

    /// <summary>
    /// The state that the window shows now. Only UpdateState writes it, so a difference from
    /// Upgrade.State means that the window is out of date.
    /// </summary>
    private ForgeUpgrade.UpgradeState _shown;
    /// <summary>
    /// Starts at -1 so that the first real time, even 0, differs from it and gets written.
    /// </summary>
    private long _secondsShown = -1;

    private static ForgeUpgrade Upgrade => Owned.Forge.Upgrade;

    protected override void OnCreate()
    {
        upgradeButton.Clicked += AttemptUpgrade;
        completeUpgradeButton.Clicked += CompleteUpgrade;
    }

    /// <summary>
    /// Coins can come in while the window is open, and only the button depends on them. OnDisable
    /// must remove the same method for the same currency.
    /// </summary>
    protected override void OnEnable() => CurrenciesHandler.Instance?.AddCurrencyOnChangedAction(Upgrade.upgradeCurrency, UpdateButton);
    protected override void OnDisable() => CurrenciesHandler.Instance?.RemoveCurrencyOnChangedAction(Upgrade.upgradeCurrency, UpdateButton);

    public void OpenPanel()
    {
        // The cards may be out of date after the window was closed, so they are drawn again at
        // each opening.
        window.Open();
        UpdateUI();
    }

    public void ClosePanel() => window.Close();

    public void AttemptUpgrade()
    {
        // A refused attempt changes nothing, so nothing is drawn again.
        if (Upgrade.AttemptUpgrade()) UpdateUI();
    }

    public void CompleteUpgrade()
    {
        // Must be read before CompleteUpgrade, which changes the chances; afterwards there would
        // be no difference left to show.
        var before = Array.ConvertAll(spawnedCards, static c => Owned.Forge.GetChance(c.rarity).Now);
        if (!Upgrade.CompleteUpgrade()) return;
        levelEffect.Play();
        AudioManager.Instance?.Play("itemupgrade");
        StartRoutine(ShowNewChances(before));
    }

    /// <summary>The chances that have changed pop one after another.</summary>
    private IEnumerator<Wait> ShowNewChances(float[] before)
    {
        // The state comes first, so that the finish button is gone at once and the new level
        // stands there before the chances follow.
        UpdateState();
        yield return Wait.Seconds(0.1f);
        for (var i = 0; i < spawnedCards.Length; i++)
        {
            // Also done for cards that do not pop, since the chance after the next upgrade may
            // have changed even where the present one has not.
            spawnedCards[i].UpdateCard();
            // A change of 0.01 or less counts as none: from 12.00 to 12.005 the loop goes on
            // without a pop and without a pause, so unchanged cards cost no time.
            if (Math.Abs(Owned.Forge.GetChance(spawnedCards[i].rarity).Now - before[i]) <= 0.01f) continue;
            spawnedCards[i].PlayUpgradeEffects();
            yield return Wait.Seconds(0.1f);
        }
    }

    protected override void Update()
    {
        // UpdateState copies the state into _shown first, so the line below already sees the new
        // one and the timer is right in the same frame.
        if (_shown != Upgrade.State) UpdateState();
        if (_shown == ForgeUpgrade.UpgradeState.Upgrading) UpdateTimer();
    }

    public void UpdateUI()
    {
        foreach (var card in spawnedCards) card.UpdateCard();
        UpdateState();
    }

    private void UpdateState()
    {
        _shown = Upgrade.State;
        UpgradeObject.Visible = _shown == ForgeUpgrade.UpgradeState.Idle;
        OnProgressObject.Visible = _shown == ForgeUpgrade.UpgradeState.Upgrading;
        completeUpgradeObject.Visible = _shown == ForgeUpgrade.UpgradeState.ReadyToComplete;
        // CurrentLevel counts from 0 but the player reads from 1: at 0 this gives "Level 1" and
        // the next is "Level 2".
        currentLevelText.Text = LevelText(1);
        nextLevelText.Text = Owned.Forge.IsAtItsBest ? "MAX" : LevelText(2);
        UpdateButton();

        static string LevelText(int more) => string.Create(CultureInfo.InvariantCulture, $"Level {Owned.Forge.CurrentLevel + more}");
    }

    private void UpdateTimer()
    {
        var left = Upgrade.SecondsLeft;
        // Runs each frame, but text and bar are written only when the number of seconds changes.
        // The bar therefore moves in steps of a second.
        if (left == _secondsShown) return;
        _secondsShown = left;
        timerSlider.Value = Upgrade.Progress;
        timerSlider.Text = EnergyHandler.FormatTime(left);
    }

    /// <summary>
    /// Also called by the currency handler, so it must set everything that depends on the price
    /// without help from UpdateState.
    /// </summary>
    private void UpdateButton()
    {
        var isAtItsBest = Owned.Forge.IsAtItsBest;
        gainText.Visible = levelArrow.Visible = !isAtItsBest;
        upgradeButton.Text = isAtItsBest ? "MAX" : "UPGRADE";
        if (isAtItsBest)
        {
            upgradeButton.Interactable = false;
            upgradeButton.HidePrice();
            // Leaves before Price and CanPay are read, as there is no further level to pay for.
            return;
        }
        upgradeButton.Interactable = Upgrade.CanPay;
        upgradeButton.ShowPrice(Upgrade.upgradeCurrency.ToString(), Upgrade.Price.ToString(CultureInfo.InvariantCulture), Upgrade.CanPay);
    }
}

/// <summary>The chance of one rarity.</summary>
public class ForgeProbabilityCard : Component
{
    public required ForgeHandler.ItemRarity rarity;
    public required Label rarityNameText, currentProbabilityText, nextProbabilityText;
    public required Animator cardAnimator;
    public required UiBurst upgradeEffect;

    public void UpdateCard()
    {
        var (now, next) = Owned.Forge.GetChance(rarity);
        rarityNameText.Text = rarity.ToString();
        currentProbabilityText.Text = Percent(now);
        nextProbabilityText.Text = Percent(next);
        // At the best level only the right figure stays, so the chance for "next" is the one that
        // is read there.
        currentProbabilityText.Visible = !Owned.Forge.IsAtItsBest;
        // Compares the written texts and not the numbers: 12.01 and 12.04 both read "12.0%", so
        // the figure stays soft and promises no gain that can't be seen.
        nextProbabilityText.Colour = Owned.Forge.IsAtItsBest ? Kit.White
            : currentProbabilityText.Text == nextProbabilityText.Text ? Kit.Soft : Kit.Gold; // gold promises something

        static string Percent(float value) => string.Create(CultureInfo.InvariantCulture, $"{value:F1}%");
    }

    public void PlayUpgradeEffects()
    {
        upgradeEffect.Play();
        cardAnimator.SetTrigger(AnimatorHashHolder.PopHash);
    }
}
