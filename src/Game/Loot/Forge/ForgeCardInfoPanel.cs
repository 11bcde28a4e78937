/*
 * Lets the player decide about the piece that the forge offers. SetCards fills the worn piece on
 * the first card and the offered one on the second, with arrows where a stat really differs.
 * Wearing swaps the two in Owned.Forge and shows them again the other way round, so the panel
 * stays open until a piece is sold or the place was empty. The offer itself lives in Owned.Forge;
 * the cards only mirror it and must be set again after each change.
 */
using System.Globalization;

namespace Korvane.Game.Loot.Forge;

/// <summary>Shows the new piece beside the one that is worn in its place: the player wears it or sells it for a Diamond.</summary>
public class ForgeCardInfoPanel : Component
{
    private const float SellTime = 0.2f;

    public sealed record Stat(StatType statType, Label valueText, UiNode statHolder, UiNode upArrow, UiNode downArrow)
    {
        /// <param name="other">What it is compared with.</param>
        public void Show(SlotItem item, SlotItem? other)
        {
            var own = item.GetStat(statType);
            statHolder.Visible = own is not null;
            if (own is null) return;
            // Stays 0, with both arrows hidden, if the other piece lacks the stat or the choice
            // makes no difference. With a ceiling of 100, 98 from the other places and pieces of 3
            // and 5, the bar is full either way.
            var difference = other?.GetStat(statType) is { } its && Owned.Forge.IsChoice(statType, item, other) ? own.StatValue - its.StatValue : 0.0;
            upArrow.Visible = difference > 0.00001;
            downArrow.Visible = difference < -0.00001;
            valueText.Text = Format((float)own.StatValue);
        }

        private static string Format(float value)
        {
            // Rounded to thousandths first, so that tiny remainders do not bring out decimals:
            // 12.0004 gives "12", 7.5 gives "7.50".
            value = MathF.Round(value * 1000f) / 1000f;
            return value.ToString(MathF.Abs(value - MathF.Round(value)) < 0.001f ? "F0" : "F2", CultureInfo.InvariantCulture);
        }
    }

    public sealed record CardInfo(UiNode card, Label caption, Picture icon, Picture rarityBG, Label rarityText, Label slotNameText,
        Label nameText, Stat[] stats)
    {
        public void Show(SlotItem item, SlotItem? other = null)
        {
            icon.Sprite = item.Icon;
            icon.Visible = true;
            slotNameText.Text = item.Slot.ToString();
            nameText.Text = item.UIName;
            rarityText.Text = item.ItemRarity.ToString().ToUpperInvariant();
            rarityText.Colour = Kit.RarityColour((int)item.ItemRarity);
            rarityBG.Colour = Kit.CardGround((int)item.ItemRarity);
            foreach (var stat in stats) stat.Show(item, other);
        }
    }

    public required KitWindow panel, equippedCardPanel;

    /// <summary>In place of a worn piece.</summary>
    public required UiNode fakePanel;

    /// <summary>The worn piece and the new one.</summary>
    public required CardInfo[] infoCards;
    public required CardInfo equippedCardInfo;
    public required KitButton equipButton, sellButton;
    public required UiBurst sellParticle;

    protected override void OnCreate()
    {
        var click = new DoubleClick();
        equipButton.Clicked += () =>
        {
            if (!click.IsSecond()) EquipCard(); // another click changes the two pieces back
        };
        sellButton.Clicked += SellCard;
    }

    public void SetCards(SlotItem? current, SlotItem item)
    {
        infoCards[1].caption.Text = Owned.Forge.IsOfferNew ? "NEW" : "TAKEN OFF";
        infoCards[0].card.Visible = current is not null;
        fakePanel.Visible = current is null;
        infoCards[1].card.Visible = true;
        // Follows the rule of CanSell: the first piece of a kind has to be worn.
        sellButton.Interactable = current is not null;
        // SellCard leaves both buttons off and the second card hidden, so each new offer has to
        // bring them back.
        equipButton.Interactable = true;
        if (current is not null) infoCards[0].Show(current);
        infoCards[1].Show(item, current);
    }

    public void ActivatePanel(bool show)
    {
        if (show) panel.Open();
        else panel.Close();
    }

    /// <summary>The piece that leaves its place is offered next.</summary>
    public void EquipCard()
    {
        // Held here because EquipOffer replaces the offer with the piece that was worn.
        if (Owned.Forge.Offer is not { } item) return;
        Haptics.Play(Haptic.Selection);
        var change = Owned.Forge.EquipOffer();
        var previous = Owned.Forge.Offer;
        // The change of power is shown for an empty place, or if at least one stat of the new
        // piece matters. IsChoice leaves this place out of its sum, so asking after the swap gives
        // the same answer as before.
        if (previous is null || Array.Exists(item.SlotStats, s => Owned.Forge.IsChoice(s.StatType, item, previous)))
            ForgePage.Instance?.ShowPowerText(change);
        if (previous is not null) SetCards(item, previous);
        else ActivatePanel(false);
    }

    public void SellCard()
    {
        // Fails without an offer or with nothing worn in its place. On success the offer is
        // already gone from the save before the Diamond appears.
        if (!Owned.Forge.TakeOffer()) return;
        Haptics.Play(Haptic.Selection);
        // Keeps both buttons dead during the delay, while the panel is still open.
        sellButton.Interactable = equipButton.Interactable = false;
        var from = infoCards[1].icon.CanvasPosition;
        infoCards[1].card.Visible = false;
        sellParticle.Play();
        CurrenciesHandler.Instance?.Spawn2DCurrency(1, CurrencyTypes.Diamond, new Vector3(from, 0f), isUI: true);
        // Waits for SellTime, so that the burst can be seen before the panel closes.
        StartRoutine(ClosePanelAfterDelay(SellTime));
    }

    public IEnumerator<Wait> ClosePanelAfterDelay(float delay)
    {
        yield return Wait.Seconds(delay);
        ActivatePanel(false);
    }

    public void ActivateEquipmentPanel(SlotItem item)
    {
        // Nothing to compare with here, so no arrows show.
        equippedCardInfo.Show(item);
        equippedCardPanel.Open();
    }
}
