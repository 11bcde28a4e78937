namespace Korvane.Game.Loot;

/// <summary>An owned item as a card on the inventory page.</summary>
public class ItemCard : Component
{
    public sealed record RarityBorderBG(ItemRarity itemRarity, UiNode[] rareObjects);

    public List<RarityBorderBG> rarityBorders = [];
    public Slider? slider;
    public UiNode? sliderObject;

    /// <summary>Says that the item is worn.</summary>
    public UiNode? focus;

    /// <summary>A frame around the card whose details are open.</summary>
    public UiNode? chosen;
    public Label? countText, levelText;
    public Picture? icon;
    public Picture[] backGrounds = [];

    /// <summary>Plays "pop" when a card that cannot be merged is picked for it.</summary>
    public Animator? cannotMergeAnimator;

    /// <summary>Plays "pop" when a quick merge made this card.</summary>
    public Animator? cardUpgradeFX;
    public Button? upgradePanelButton;

    /// <summary>It can be merged; it can be upgraded.</summary>
    public UiNode? notificationDot, notificationUpgrade;

    /// <summary>Says that no other item beats the worn one by as much.</summary>
    public UiNode? betterMark;

    public ItemDB.Item? itemData;
    public int count => itemData?.count ?? 0;
    public int level => itemData?.level ?? 0;

    public void SetCard(ItemDB.Item item, Colour colour, bool stack)
    {
        itemData = item;
        foreach (var border in rarityBorders) Show(border, border.itemRarity == item.itemRarity);
        SetValues(stack);
        foreach (var background in backGrounds) background.Colour = colour;

        static void Show(RarityBorderBG border, bool isShown)
        {
            foreach (var part in border.rareObjects) part.Visible = isShown;
        }
    }

    public void SetValues(bool stack)
    {
        if (itemData is not { } item) return;
        icon?.Sprite = item.icon;
        levelText?.Text = $"Lv. {level + 1}";
        sliderObject?.Visible = stack;
        betterMark?.Visible = false;
        CheckCanMergable();
        if (!stack) return;
        var needed = item.GetNeededCount();
        slider?.Value = (float)count / needed;
        countText?.Text = $"{count}/{needed}";
    }

    /// <summary>Marks what can be done with it.</summary>
    public void CheckCanMergable()
    {
        notificationDot?.Visible = Owned.Items.CanMerge(itemData);
        notificationUpgrade?.Visible = HasUpgrade(Owned.Items.IsStacked);
    }

    /// <summary>For a card that only shows what could be.</summary>
    public void HideMarks()
    {
        notificationDot?.Visible = false;
        notificationUpgrade?.Visible = false;
        betterMark?.Visible = false;
    }

    public void SetFocus(bool open)
    {
        focus?.Visible = open;
    }

    public bool IsMaxLevel() => itemData is { level: >= ItemDB.MaxLevel };
    public bool IsUpgradable() => HasUpgrade(stack: false);

    /// <summary>The next level exists, can be paid and is worth something.</summary>
    /// <param name="stack">It also takes copies.</param>
    public bool HasUpgrade(bool stack)
    {
        if (itemData is not { } item || IsMaxLevel() || item.GetPrice() is not { } price || CurrenciesHandler.Instance is not { } purse) return false;
        return purse.CanBuy(price.GetCurrentPrice(item.level, item.itemRarity), price.PaidIn) && (!stack || item.count >= item.GetNeededCount())
            && !Owned.Items.IsRangeAtItsBest(item, GameManager.Instance?.playerDB);
    }
}
