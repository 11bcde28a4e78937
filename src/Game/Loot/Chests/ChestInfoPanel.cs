/*
 * Shows one chest reward at a time: an item with stats, traits and power, or a collectible, a
 * currency or a key without them. The public Open methods turn their reward into texts and a
 * rarity and end in the shared Open, which fills the panel, binds the buttons, starts the reveal
 * and advances the chest quest. Items add their stats afterwards, while OpenPlain hides those
 * parts. A tap goes through UnlockedButton to ClosePanel, which also closes the chest screen's
 * current prize and hides this panel after a short delay.
 */
using System.Globalization;
using static Korvane.Game.Loot.ItemInfoPanel;

namespace Korvane.Game.Loot;

/// <summary>The item that a chest paid. The next chest waits until it is closed.</summary>
public class ChestInfoPanel : Component
{
    public Label? chestCountertext, holdHint;
    public Animator? chestCounterAnimator, particleChestCounter, panelAnim;

    /// <summary>Of the unlocked traits, by row.</summary>
    public Colour[] rarityrTextColors = [];

    /// <summary>Row 0 is the trait of the second rarity.</summary>
    public List<BonusEffectWRarity> bonusesWRarity = [];
    public RarityObjects[] rarityObjects = [];

    /// <summary>Shown for items only.</summary>
    public UiNode[] miniIcons = [], basicStatParent = [];
    public required UiNode panel;
    public Picture? icon;
    public Label? nameText, descriptionText, levelText, totalPower;
    public string collectibleKeyIcon = "";
    public Button? equipButton, equipButton2;
    public Label[] statTexts = [], statNameTexts = [];
    public Picture[] statIcons = [];

    /// <summary>What the chest throws out, and what then unfolds around it.</summary>
    public UiNode? prize, details;

    public string CollectibleKeyIcon => collectibleKeyIcon;
    public bool IsPanelActive { get; private set; }
    /// <summary>
    /// The item on show, or null while the panel shows a collectible, a currency or a key.
    /// </summary>
    public ItemDB.Item? selectedItem { get; private set; }

    private static ChestShow? Show => ChestPanelHandler.Instance?.chestUnlockAnim;

    public void OpenPanel(ItemDB.Item item, int currentChestIndex, int chestCount)
    {
        selectedItem = item;
        // Levels are stored from 0 and shown from 1, so level 0 reads "Lv. 1".
        Open(item.icon, item.uIName, item.description, $"Lv. {item.level + 1}", item.itemRarity, currentChestIndex, chestCount);
        SetCardStats(item);
    }

    public void OpenCollectiblePanel(CollectiblesSO.CollectibleData? collectible, int pieces, int currentChestIndex, int chestCount)
    {
        // Nothing opens for null, and the quest does not advance either.
        if (collectible is null) return;
        OpenPlain(collectible.icon, collectible.collectibleName, collectible.description, $"+{Math.Max(0, pieces)} Pieces", ToItemRarity(collectible.rarity),
            currentChestIndex, chestCount);
    }

    /// <summary>
    /// Without a currency handler the enum name stands in for the display name, and the picture is
    /// hidden.
    /// </summary>
    public void OpenCurrencyPanel(CurrencyTypes currency, int amount, int currentChestIndex, int chestCount) => OpenPlain(
        CurrenciesHandler.Instance?.GetCurrencyIcon(currency) ?? "", CurrenciesHandler.Instance?.GetCurrencyName(currency) ?? currency.ToString(), "",
        "+" + Math.Max(0, amount).ToUnitString(), ItemRarity.Common, currentChestIndex, chestCount);

    /// <summary>
    /// An empty keyPicture falls back to the icon set on the panel.
    /// </summary>
    public void OpenCollectibleKeyPanel(string keyPicture, int amount, int currentChestIndex, int chestCount) => OpenPlain(
        keyPicture.Length > 0 ? keyPicture : collectibleKeyIcon, ChestCollectibleEarnedPanel.CollectibleKeyName, "",
        "x" + Math.Max(0, amount).ToUnitString(), ItemRarity.Common, currentChestIndex, chestCount);

    private void OpenPlain(string picture, string name, string description, string level, ItemRarity rarity, int index, int count)
    {
        selectedItem = null;
        Open(picture, name, description, level, rarity, index, count);
        // Must follow Open, which turns the mini icons on for all rewards. The stat and trait rows
        // may still be showing from the item before.
        foreach (var part in miniIcons) part.Visible = false;
        foreach (var row in basicStatParent) row.Visible = false;
        foreach (var row in bonusesWRarity) row.holder.Visible = false;
        totalPower?.Text = "";
    }

    private void Open(string picture, string name, string description, string level, ItemRarity rarity, int index, int count)
    {
        CancelInvoke(nameof(Hide)); // the last prize may still be leaving
        IsPanelActive = true;
        panel.Visible = true;
        // Resets the animator, so the panel does not start from the state its last hiding left it
        // in.
        panelAnim?.Rebind();
        icon?.Sprite = picture;
        icon?.Visible = picture.Length > 0;
        nameText?.Text = name;
        descriptionText?.Text = description;
        levelText?.Text = level;
        SetChestCounterText(index, count);
        foreach (var group in rarityObjects) group.SetVisibility(group.rarity == rarity);
        foreach (var part in miniIcons) part.Visible = true;
        equipButton?.Visible = true;
        foreach (var button in (Button?[])[equipButton, equipButton2])
        {
            // The panel is reused, and without this each opening would add one more handler and a
            // single tap would run UnlockedButton several times. It also drops handlers added
            // elsewhere, so others must be attached after opening.
            button?.RemoveAllHandlers();
            button?.Clicked += UnlockedButton;
        }
        Show?.Reveal((int)rarity, prize, details);
        // Counts one per reward shown, whatever its amount.
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.unlockChest, 1f, isAdding: true);
    }

    private void SetChestCounterText(int index, int count)
    {
        // Both numbers are at least 1, so a call with 0 and 0 reads "1/1".
        chestCountertext?.Text = $"{Math.Max(1, index)}/{Math.Max(1, count)}";
        // The hint shows while more chests follow: at 2 of 5 it is visible, at 5 of 5 it is not.
        holdHint?.Visible = index < count;
        chestCounterAnimator?.SetTrigger(AnimatorHashHolder.PopHash);
        particleChestCounter?.SetTrigger(AnimatorHashHolder.PopHash);
    }

    /// <summary>Mythical wears the look of legendary items.</summary>
    public static ItemRarity ToItemRarity(CollectiblesRarity rarity) => (ItemRarity)Math.Min((int)rarity, (int)ItemRarity.Legendary);

    /// <summary>The interface lays itself out in every frame; this one is for who needs the places at once.</summary>
    public void RefreshSizer() => panel.LayoutNow();

    // Stats, traits and power

    public void SetCardStats(ItemDB.Item item)
    {
        // An item without stats for its rarity gives an empty list, which hides all the rows.
        var stats = item.GetStatsByRarity()?.stats ?? [];
        for (var i = 0; i < basicStatParent.Length; i++)
        {
            // Rows beyond the item's stats are hidden, and stats beyond the rows are not shown.
            basicStatParent[i].Visible = i < stats.Length;
            if (i >= stats.Length) continue;
            var type = stats[i].statType;
            // The label arrays may be shorter than the rows, hence a bounds check for each. Values
            // are rounded by size: 0.456 becomes 0.46 and 12.34 becomes 12.3, written with the
            // decimal sign of the player's culture.
            if (i < statTexts.Length) statTexts[i].Text = Prefix(type)
                + FormatItemStatValue(ItemPanelHandler.ValueAt(stats[i], item.level)) + ValueSuffix(type);
            if (i < statNameTexts.Length) statNameTexts[i].Text = StatDisplayName(type);
            if (i >= statIcons.Length) continue;
            statIcons[i].Sprite = GetStatIcon(type);
            statIcons[i].Visible = statIcons[i].Sprite.Length > 0;
        }
        BonusEffectWRarity.ShowAll(bonusesWRarity, rarityrTextColors, item);
        totalPower?.Text = MathF.Round(GetTotalPower(item)).ToUnitString();
    }

    /// <summary>One decimal, but two for what would round away.</summary>
    public static string FormatItemStatValue(float value) =>
        MathF.Round(value, value < 1f ? 2 : 1, MidpointRounding.AwayFromZero).ToString("0.##", CultureInfo.CurrentCulture);

    /// <summary>
    /// Takes as many trait tiers as there are rows, starting at 1 because row 0 belongs to the
    /// second rarity.
    /// </summary>
    public float GetTotalPower(ItemDB.Item? item) => ItemPanelHandler.GetTotalPower(item, firstTier: 1, tiers: bonusesWRarity.Count);

    // Leaving

    /// <summary>The first tap may only hurry the chest.</summary>
    public void UnlockedButton()
    {
        // When the show accepts the hurry, the tap is used up and the panel stays open for the
        // next one.
        if (Show is { } show && show.Hurry()) return;
        FxManager.instance?.PlaySoftHaptic();
        AudioManager.Instance?.ClickPlay();
        ClosePanel();
    }

    public void ClosePanel()
    {
        panelAnim?.SetTrigger(AnimatorHashHolder.HideHash);
        // The delay leaves time for the hide animation. Open cancels this call, so the next prize
        // can use the panel before it runs out.
        Invoke(nameof(Hide), Hide, ChestEarnedPanel.Leaving);
        FxManager.instance?.PlaySoftHaptic();
        ChestPanelHandler.Instance?.ClosePanel();
        IsPanelActive = false;
    }

    private void Hide() => panel.Visible = false;
}
