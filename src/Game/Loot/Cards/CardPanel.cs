/*
 * Shows the values of one card and passes the player's choices on to the card model and the page.
 * ShowPanel keeps the card, fills everything in through UpdateUI and then opens the window.
 * Level-ups and removals go straight to Owned.Cards, while equipping hands the card to CardsPage,
 * where the player still has to pick a slot. The panel does not listen to OnCardChanged, so it
 * redraws itself after a level-up.
 */
using System.Globalization;

namespace Korvane.Game.Loot.Cards;

/// <summary>One card with its values: it can rise a level, and go into a slot or out of it.</summary>
public class CardPanel : Component
{
    public sealed record Stat(CardStatType type, Label nameText, Label valueText, UiNode row, bool isUsingUnitText = false)
    {
        public void Show(Card card)
        {
            // The flags decide which rows appear: damage with effect is 17, so 17 & 16 keeps the
            // effect row and 17 & 2 hides defence.
            row.Visible = (card.StatType & type) == type;
            float? value = type switch
            {
                CardStatType.damage => card.Damage, CardStatType.defence => card.Defence, CardStatType.effect => card.Effect,
                CardStatType.duration => card.Duration, CardStatType.coolDown => card.CoolDown, _ => null,
            };
            valueText.Text = value is not { } shown ? "" : isUsingUnitText ? shown.ToUnitString() : shown.ToString("0.0", CultureInfo.InvariantCulture);
            if (type == CardStatType.effect) nameText.Text = EffectName(card.EffectOn);
        }

        private static string EffectName(PlayerStatType stat) => stat switch
        {
            PlayerStatType.maxhp => "Health %", PlayerStatType.rate => "Speed %", PlayerStatType.range => "Range %", _ => "Effect %",
        };
    }

    private static CardPanel? _instance;

    public required KitWindow frame;
    public required Stat[] stats;
    public required Picture ground, icon;
    public required Label descriptionText, levelText, upgradeCardCountText;
    public required KitButton equipButton, unequipButton, enhanceButton;
    public required Slider upgradeCardSlider;
    public required UiNode upgradeHolder;
    public required UiBurst upgradeFX;

    private Card? _card;

    public bool IsActive => frame.IsOpen;

    public static CardPanel? GetInstance() => Scene.Cached(ref _instance, includeInactive: true);

    protected override void OnCreate()
    {
        _instance = this;
        enhanceButton.Clicked += Enhance;
        equipButton.Clicked += Equip;
        unequipButton.Clicked += Unequip;
    }

    public void ShowPanel(Card? card)
    {
        // Null comes from a tap on an empty slot. While a card waits for its slot the panel stays
        // shut, so that taps go on picking.
        if (card is null || CardsPage.IsEquipping) return;
        _card = card;
        UpdateUI();
        frame.Open();
    }

    public void UpdateUI()
    {
        if (_card is not { } card) return;
        foreach (var stat in stats) stat.Show(card);
        icon.Sprite = card.Icon;
        ground.Colour = Kit.CardGround((int)card.Rarity);
        frame.Title.Text = card.Name;
        descriptionText.Text = card.Description;
        levelText.Text = string.Create(CultureInfo.InvariantCulture, $"{card.Level + 1}");
        upgradeHolder.Visible = !card.IsLocked;
        upgradeCardCountText.Text = CardBehaviour.CopiesText(card);
        upgradeCardSlider.Value = CardBehaviour.Copies(card);
        equipButton.Node.Visible = !card.IsEquipped;
        // IsThereSpace asks for an unlocked slot, not an empty one, as a new card pushes out the
        // one that is there.
        equipButton.Interactable = !card.IsLocked && Owned.Cards.IsThereSpace;
        unequipButton.Node.Visible = card.IsEquipped;
        enhanceButton.Interactable = Owned.Cards.IsReadyToUpgrade(card);
    }

    public void Enhance()
    {
        // By the time this returns true the model has taken the copies, saved and told its
        // listeners.
        if (_card is null || !Owned.Cards.Enhance(_card)) return;
        upgradeFX.Play();
        AudioManager.Instance?.Play("itemupgrade");
        UpdateUI();
    }

    public void Equip()
    {
        // Nothing is equipped yet: the page holds the card until a slot is tapped.
        Close();
        CardsPage.Instance?.EquipItem(_card);
    }

    public void Unequip()
    {
        Owned.Cards.UnquipItem(_card);
        Close();
    }

    public void Close() => frame.Close();
}
