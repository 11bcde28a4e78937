/*
 * Shows one card of the collection or of a bought pack and leads a tap to the detail panel.
 * SetCard binds the card and fills in what stays the same, then UpdateUI redraws all that levels,
 * copies and slots can change. SetAsBought must follow SetCard, because it overrides part of what
 * UpdateUI has just set. CardPanel shares the two static helpers for the copies.
 */
using System.Globalization;

namespace Korvane.Game.Loot.Cards;

/// <summary>One card on a page or in a bought pack. A tap opens its panel.</summary>
public class CardBehaviour : Component
{
    public required Picture ground, icon;
    public required Label nameText, levelText, upgradeText;
    public required UiNode lockCover, equippedCover, readyToUpgrade, upgradeHolder;
    public required Slider upgradeSlider;
    public required Button button;

    public Card? Card { get; private set; }

    protected override void OnCreate() => button.Clicked += OnClicked;

    public void SetCard(Card card)
    {
        Get<UiNode>()!.Visible = true;
        Card = card;
        icon.Sprite = card.Icon;
        nameText.Text = card.Name;
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (Card is not { } card) return;
        lockCover.Visible = card.IsLocked;
        upgradeHolder.Visible = levelText.Visible = !card.IsLocked;
        // The colour is a promise that only a found card keeps.
        ground.Colour = Colour.Lerp(Kit.CardGround((int)card.Rarity), Kit.Outline, card.IsLocked ? 0.55f : 0f);
        icon.Alpha = card.IsLocked ? 0.35f : 1f;
        equippedCover.Visible = card.IsEquipped;
        levelText.Text = string.Create(CultureInfo.InvariantCulture, $"{card.Level + 1}");
        readyToUpgrade.Visible = Owned.Cards.IsReadyToUpgrade(card);
        upgradeText.Text = CopiesText(card);
        upgradeSlider.Value = Copies(card);
    }

    /// <summary>In a bought pack: found, with its level and nothing else.</summary>
    public void SetAsBought()
    {
        // The pack holds clones made before the copy was added, so a card drawn for the first time
        // still counts as locked here and UpdateUI has dimmed it.
        lockCover.Visible = upgradeHolder.Visible = readyToUpgrade.Visible = equippedCover.Visible = false;
        levelText.Visible = true;
        icon.Alpha = 1f;
        ground.Colour = Kit.CardGround((int)Card!.Rarity);
    }

    /// <summary>
    /// The last level is tested first, since GetNeededCard goes on returning the last step's number
    /// there.
    /// </summary>
    internal static string CopiesText(Card card) => Owned.Cards.IsCardMaxedOut(card) ? "MAX"
        : Owned.Cards.GetNeededCard(card) is > 0 and var needed ? string.Create(CultureInfo.InvariantCulture, $"{card.CardCount}/{needed}") : "";

    /// <summary>
    /// Spare copies take it above 1: 15 copies where 10 are needed give 1.5.
    /// </summary>
    internal static float Copies(Card card) => Owned.Cards.IsCardMaxedOut(card) ? 1f : Owned.Cards.GetNeededCard(card) is > 0 and var needed
        ? (float)card.CardCount / needed : 0f;

    public void OnClicked()
    {
        // Compares references, so a clone in a bought pack has a valid ID but opens nothing.
        if (Card is { } card && Owned.Cards.GetCard(card.ID) == card) CardPanel.GetInstance()?.ShowPanel(card);
    }
}
