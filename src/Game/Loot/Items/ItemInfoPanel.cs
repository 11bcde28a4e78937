using System.Globalization;

namespace Korvane.Game.Loot;

/// <summary>Everything about one item, and the buttons to upgrade it and to put it on. A scene without its window has an empty one.</summary>
public partial class ItemInfoPanel : Component
{
    private const string ShopGemUpgradesKey = "valueShopGem";

    private static ItemInfoPanel? instance;

    /// <summary>What a higher rarity brings.</summary>
    public sealed record BonusEffectWRarity(ItemRarity rarity, UiNode holder, Label description, UiNode lockIcon, UiNode dotIcon)
    {
        private static readonly Colour Locked = new(0.5f, 0.5f, 0.5f);

        public Colour color;

        public void SetDescription(string text, Colour colour, bool isUnlocked)
        {
            color = colour;
            description.Text = text;
            if (isUnlocked) SetUnlocked();
            else SetLock();
        }

        public void SetUnlocked() => Show(color, isLocked: false);
        public void SetLock() => Show(Locked, isLocked: true);

        private void Show(Colour shown, bool isLocked)
        {
            description.Colour = shown;
            lockIcon.Visible = isLocked;
            dotIcon.Visible = !isLocked;
        }
    }

    public sealed record PriceInfo(CurrencyTypes currencyTypes, UiNode holder, Label priceText);

    /// <summary>Decorations for one rarity.</summary>
    public sealed record RarityObjects(ItemRarity rarity, UiNode[] rarityObjects)
    {
        public void SetVisibility(bool active)
        {
            foreach (var part in rarityObjects) part.Visible = active;
        }
    }

    public static ItemInfoPanel Instance => Current ?? (instance = new SceneObject("ItemInfoPanel").Add<ItemInfoPanel>());
    public static ItemInfoPanel? Current => Scene.Cached(ref instance, includeInactive: true);

    public KitWindow? panel;
    public int startPriceShopGem = 20, increasePriceShopGem = 5;

    public bool IsPanelActive { get; private set; }

    /// <summary>The one on the panel.</summary>
    public ItemCard? OpenedCard { get; private set; }

    private static ItemPanelHandler Inventory => ItemPanelHandler.Instance;

    protected override void OnCreate() => instance = this;

    public void OpenPanel(ItemDB.Item item, ItemCard card)
    {
        OpenedCard = card;
        IsPanelActive = true;
    }

    public void ClosePanel()
    {
        IsPanelActive = false;
        panel?.Close();
    }
}
