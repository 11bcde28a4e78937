/*
 * Runs the merge table of the inventory page. SelectItem puts a card and its copies into
 * selectedItems and shows a preview of the result; Merge hands them to the inventory and opens the
 * result panel. QuickMerge goes past the selection: it groups the cards of the page and merges the
 * triples in one ChangeMany. The first entry of selectedItems decides what the description says,
 * so the text is refreshed after the selection changes. Between OpenPanel and CloseMergePanel the
 * page's itemAddedAction keeps the quick merge button up to date.
 */
namespace Korvane.Game.Loot;

/// <summary>Makes one item of the next rarity out of three equal ones.</summary>
public class MergePanelHandler : Component
{
    private const int Copies = Inventory.CopiesToMerge;
    private const string Prompt = "Select items to merge!";

    /// <summary>A stat of the new item on the result panel.</summary>
    public sealed record StatFUpgrade(PlayerStatType stat, Label textStat, UiNode statObje);

    /// <summary>Equal cards that can be merged now.</summary>
    public sealed class MergeBatch
    {
        public ItemSlot slot;
        public int id;
        public ItemRarity rarity;
        /// <summary>
        /// In page order and possibly more than three; QuickMerge cuts the list into threes.
        /// </summary>
        public List<ItemCard> cards = [];
    }

    public required Label descriptionInfo;
    public required UiNode panel;

    /// <summary>Places of the selection, the picked card first.</summary>
    public required UiNode[] selectedItemHolders;
    public required UiNode selectedObjectsHolder;

    /// <summary>The result before it exists.</summary>
    public required ItemCard fakeItem;
    public required UiNode fakeItemObject;
    public required KitButton mergeButton, quickMergeButton;
    public Colour[] rankColors = [];
    public readonly ItemCard?[] selectedItems = new ItemCard?[Copies];
    public bool isQuickMerging;

    // The result
    public required KitWindow upgradePanel;
    public required Picture upgradeIcon;
    public Picture[] backGrounds = [];
    public UiNode[] rarityBGs = [];
    public required Label levelText;
    public List<StatFUpgrade> stats = [];

    /// <summary>Rains over the result.</summary>
    public UiConfetti? paper;

    /// <summary>
    /// The page whose event is subscribed, kept so that the handler is taken off the same object it
    /// was added to. Null while not listening.
    /// </summary>
    private ItemPanelHandler? _inventory;

    private static ItemPanelHandler Page => ItemPanelHandler.Instance!; // this table is a part of it
    private static ItemDB Catalogue => Owned.Items.Catalogue;

    protected override void OnDestroy() => StopListening();

    private void StopListening()
    {
        // May be called at any time, also before the first opening, when there is no page to
        // leave.
        if (_inventory.Live() is { } inventory) inventory.itemAddedAction -= RefreshQuickMergeButton;
        _inventory = null;
    }

    public void OpenPanel()
    {
        // A closing fade may still be running, and its end would hide the panel just opened. Alpha
        // is reset because the fade can have stopped halfway.
        Tween.KillAll(panel);
        panel.Alpha = 1f;
        panel.BranchTakesPointer = panel.Visible = true;
        // Keeps a second opening without closing from subscribing twice.
        StopListening();
        (_inventory = Page).itemAddedAction += RefreshQuickMergeButton;
        ShowSelection(false);
        UpdateDescriptionInfo();
        RefreshQuickMergeButton();
    }

    public void CloseMergePanel()
    {
        // Until an item lies open in its place; without either the hall would flash up.
        panel.BranchTakesPointer = false;
        Tween.Fade(panel, 0f, 0.14f).InRealTime().WhenDone(() => panel.Visible = false);
        StopListening();
        // Hidden directly, because panel.Visible stays true until the fade ends and
        // RefreshQuickMergeButton could still show the button.
        quickMergeButton.Visible = false;
        // Needs the selection, so it has to come before the array is cleared.
        Page.CloseMerge(selectedItems);
        fakeItemObject.Visible = false;
        Array.Clear(selectedItems);
        UpdateDescriptionInfo();
    }

    public void CloseUpgradePanel() => upgradePanel.Close();

    // Selecting

    /// <summary>The tapped card and two like it; the first one tapped again cancels.</summary>
    public void SelectItem(ItemCard card)
    {
        if (card.itemData is not { } item) return;
        // There is no merging from Legendary on: the card plays its refusal and the present
        // selection stays as it is.
        if (item.itemRarity >= ItemRarity.Legendary)
        {
            card.cannotMergeAnimator?.SetTrigger(AnimatorHashHolder.PopHash);
            return;
        }
        // Has to be read before ReturnSelection empties the array. A tap on the second or third
        // card does not cancel but starts a new selection with that card first.
        var isCancelled = selectedItems[0] == card;
        ReturnSelection();
        ShowSelection(!isCancelled);
        if (!isCancelled) Fill(card, item);
        UpdateDescriptionInfo();
        RefreshQuickMergeButton();
    }

    private void Fill(ItemCard card, ItemDB.Item item)
    {
        for (var i = 0; i < Copies; i++)
        {
            // Filled one by one, since FindOtherItem passes over cards already in the array and so
            // finds a different copy each time. With two copies owned the third entry is null.
            selectedItems[i] = i == 0 ? card : FindOtherItem(card);
            if (selectedItems[i] is { } found) Page.PlaceCard(found, selectedItemHolders[i]);
        }
        if (Catalogue.FindItem(item.slot, item.id, item.itemRarity + 1) is not { } result)
        {
            LogManager.LogError($"Merge item not found. slot={item.slot}, id={item.id}, rarity={item.itemRarity + 1}");
            // The cards stay on the table, but without a preview and with merging blocked.
            fakeItemObject.Visible = mergeButton.Interactable = false;
            return;
        }
        // Set before SetCard, so that the preview is given an item with the highest level: levels
        // 3, 7 and 5 make 7.
        result.level = FindMaxLevel();
        fakeItem.SetCard(result, ItemPanelHandler.RankColour(rankColors, result.itemRarity), stack: false);
        fakeItem.SetFocus(false);
        fakeItem.HideMarks();
        // Places fill from the front, so a card in the last one means that all are taken.
        mergeButton.Interactable = selectedItems[^1] is not null;
    }

    internal bool IsSelected(ItemCard card) => Array.IndexOf(selectedItems, card) >= 0;

    private void ShowSelection(bool isShown)
    {
        // Also switches the merge button off when showing; Fill may enable it again and therefore
        // has to run afterwards.
        selectedObjectsHolder.Visible = fakeItemObject.Visible = isShown;
        mergeButton.Interactable = false;
    }

    private void ReturnSelection()
    {
        // Emptied first, so that IsSelected already answers false when the page seats the cards.
        Array.Clear(selectedItems);
        Page.SeatCards(); // back to where the player found them
    }

    /// <summary>
    /// Takes the first match in page order. Level is not compared, so copies of level 1 and 9 go
    /// together. The given card is itself left out only if it is already in selectedItems.
    /// </summary>
    public ItemCard? FindOtherItem(ItemCard card)
    {
        if (card.itemData is not { } item) return null;
        return Page.cards.Find(c => Array.IndexOf(selectedItems, c) < 0 && c.itemData is { } other
            && other.itemRarity == item.itemRarity && other.slot == item.slot && other.id == item.id);
    }

    public void ClearSelection()
    {
        ReturnSelection();
        ShowSelection(false);
        UpdateDescriptionInfo();
    }

    // Merging

    public void Merge()
    {
        if (Array.IndexOf(selectedItems, null) >= 0) return;
        MergeCards(selectedItems!, showUpgradePanel: true, playQuickMergeEffect: false);
        // Cleared only now, because MergeCards works on this very array. Its own refresh of the
        // description still saw the old selection, hence the second one below.
        Array.Clear(selectedItems);
        ShowSelection(false);
        UpdateDescriptionInfo();
        Invoke(nameof(DelayCheckItems), DelayCheckItems, 0.15f);
        RefreshQuickMergeButton();
    }

    private void DelayCheckItems() => Page.CheckAllCardUpgrade();

    /// <summary>Merges every complete triple once. What comes out of it may be merged the next time.</summary>
    public void QuickMerge()
    {
        if (isQuickMerging || !panel.Visible) return;
        // Built anew at the click, as the visible button may be out of date.
        var batches = BuildMergeBatches();
        if (batches.Count == 0)
        {
            RefreshQuickMergeButton();
            return;
        }
        ClearSelection();
        List<ItemDB.Item?> merged = [];
        // Keeps RefreshQuickMergeButton from rebuilding batches while items change, and a nested
        // QuickMerge from starting. Without the reset in finally, an exception would block both
        // for good.
        isQuickMerging = true;
        try
        {
            Owned.Items.ChangeMany(() =>
            {
                // Seven equal cards give chunks of 3, 3 and 1. The short rest goes to MergeItems
                // as well, and null results are passed over below.
                foreach (var batch in batches)
                    foreach (var triple in batch.cards.Chunk(Copies)) merged.Add(MergeItems(triple));
            });
        }
        finally
        {
            isQuickMerging = false;
        }
        // Effects wait until the changes are through, since they need the card that the page has
        // made for the new item.
        foreach (var item in merged)
            if (item is not null && Page.FindCard(item) is { } card) PlayQuickMergeEffect(card);
        AudioManager.Instance?.PlayItemUpgrade();
        FxManager.instance?.PlaySoftHaptic();
        RefreshQuickMergeButton();
    }

    /// <summary>The new item has the highest level of the three and is worn when one of them was.</summary>
    public void MergeCards(ItemCard[] cards, bool showUpgradePanel, bool playQuickMergeEffect)
    {
        if (MergeItems(cards) is not { } result) return;
        if (showUpgradePanel)
        {
            ShowUpgradeResult(result, result.level);
            UpdateUpgradeStats(result);
        }
        if (playQuickMergeEffect && Page.FindCard(result) is { } card) PlayQuickMergeEffect(card);
        fakeItemObject.Visible = false;
        UpdateDescriptionInfo();
    }

    private static ItemDB.Item? MergeItems(ItemCard[] cards)
    {
        // Cards without an item are dropped here, so Merge can receive fewer than three. A null
        // result counts nothing for the quest; each success counts one.
        var result = Owned.Items.Merge([.. cards.Select(c => c.itemData).OfType<ItemDB.Item>()]);
        if (result is not null) QuestCounterInGame.Instance?.QuestUpdate(QuestType.mergeItems, 1f, true);
        return result;
    }

    private static void PlayQuickMergeEffect(ItemCard card)
    {
        // A punch still running is stopped and the scale reset, so that the new one does not start
        // from a swollen card.
        Tween.KillAll(card.Transform);
        card.Transform.LocalScale = Vector3.One;
        Tween.PunchScale(card.Transform, 0.2f, 0.35f);
        card.cardUpgradeFX?.SetTrigger(AnimatorHashHolder.PopHash);
    }

    public List<MergeBatch> BuildMergeBatches()
    {
        List<MergeBatch> batches = [];
        foreach (var card in Page.cards)
        {
            if (card.itemData is not { itemRarity: < ItemRarity.Legendary } item) continue;
            var batch = batches.Find(b => b.slot == item.slot && b.id == item.id && b.rarity == item.itemRarity);
            if (batch is null) batches.Add(batch = new MergeBatch { slot = item.slot, id = item.id, rarity = item.itemRarity });
            batch.cards.Add(card);
        }
        // Five copies of one item and two of another leave one batch of five. The catalogue is
        // asked by slot and id, without the rarity.
        batches.RemoveAll(b => b.cards.Count < Copies || Catalogue.FindItem(b.slot, b.id) is null);
        return batches;
    }

    /// <summary>Also false for anything but three cards.</summary>
    public bool AreCardsStillOwned(ItemCard?[] cards) => cards.Length == Copies && Array.TrueForAll(cards, c => c is not null && Page.cards.Contains(c));

    /// <summary>
    /// Empty places and cards without an item count as 0, which is also the result for an empty
    /// selection.
    /// </summary>
    public static int FindMaxLevel(ItemCard?[] cards)
    {
        var most = 0;
        foreach (var card in cards) most = Math.Max(most, card?.itemData?.level ?? 0);
        return most;
    }

    public int FindMaxLevel() => FindMaxLevel(selectedItems);

    public void RefreshQuickMergeButton()
    {
        // Skipped during a quick merge, which calls this again once its flag is down.
        if (!isQuickMerging) quickMergeButton.Visible = panel.Visible && BuildMergeBatches().Count > 0;
    }

    // Texts

    /// <summary>What the merged item adds to the picked one, and its new trait.</summary>
    public void UpdateDescriptionInfo()
    {
        // Nothing here empties fakeItem after a selection ends, so it is the missing first card
        // that brings the prompt back.
        if (selectedItems[0] is not { itemData: { } item } || fakeItem.itemData is not { } result
            || result.GetStatsByRarity() is not { stats.Length: > 0 } tier)
        {
            descriptionInfo.Text = Prompt;
            return;
        }
        // Compares the result at the highest level with the picked item at its own: 16 against 10
        // is a gain of 6. A stat that the picked item lacks counts as 0 there.
        var lines = tier.stats.Select(s =>
            $"{FormatStatDelta(GetStatValue(result, s.statType, FindMaxLevel()) - GetStatValue(item, s.statType, item.level), s.statType)} " +
            $"{GetStatDisplayName(s.statType)}");
        if (tier.specialEffect != ItemSpecialEffect.none) lines = lines.Append($"<color=#FFD23F>NEW: {tier.specialDescription}</color>");
        descriptionInfo.Text = string.Join('\n', lines);
    }

    public static float GetStatValue(ItemDB.Item? item, PlayerStatType type, int level) => item?.GetStat(type) is { } stat
        ? ItemPanelHandler.ValueAt(stat, level) : 0f;

    /// <summary>
    /// The sign is written separately from the absolute amount: -3 becomes a minus and 3, and zero
    /// gets a plus.
    /// </summary>
    public static string FormatStatDelta(float value, PlayerStatType type) => (value >= 0f ? "+" : "-") + Math.Abs(value)
        .ToUnitString() + GetStatValueSuffix(type);

    public static string GetStatValueSuffix(PlayerStatType type) =>
        type is PlayerStatType.rate or PlayerStatType.critchance or PlayerStatType.hpRecovery or PlayerStatType.lifesteal or PlayerStatType.expGain ? "%" : "";

    public static string GetStatDisplayName(PlayerStatType type) => type switch
    {
        PlayerStatType.damage => "Damage",
        PlayerStatType.range => "Range",
        PlayerStatType.rate => "Rate",
        PlayerStatType.critchance => "Critical Chance",
        PlayerStatType.critDamage => "Critical Damage",
        PlayerStatType.maxhp => "Max Health",
        PlayerStatType.hpRecovery => "HP Recovery",
        PlayerStatType.lifesteal => "Lifesteal",
        PlayerStatType.knockback => "Knockback",
        PlayerStatType.shield => "Defence",
        PlayerStatType.expGain => "Experience",
        PlayerStatType.skillDamage => "Skill Damage",
        _ => type.ToString(),
    };

    // The result panel

    private void ShowUpgradeResult(ItemDB.Item item, int maxLevel)
    {
        upgradePanel.Open();
        // Levels are stored from 0 and shown from 1, so a stored 4 reads as Lv. 5.
        levelText.Text = $"Lv. {maxLevel + 1}";
        upgradeIcon.Sprite = item.icon;
        foreach (var background in backGrounds) background.Colour = ItemPanelHandler.RankColour(rankColors, item.itemRarity);
        // Relies on the backgrounds being in the order of the rarity numbers.
        for (var i = 0; i < rarityBGs.Length; i++) rarityBGs[i].Visible = i == (int)item.itemRarity;
        paper?.Play();
        AudioManager.Instance?.PlayItemUpgrade();
    }

    private void UpdateUpgradeStats(ItemDB.Item item)
    {
        // Rows are reused, so those of the last result are hidden first. A stat without a row is
        // left out.
        foreach (var row in stats) row.statObje.Visible = false;
        foreach (var stat in item.GetStatsByRarity()?.stats ?? [])
        {
            if (stats.Find(r => r.stat == stat.statType) is not { } row) continue;
            row.statObje.Visible = true;
            row.textStat.Text = ItemPanelHandler.ValueAt(stat, item.level).ToUnitString() + GetStatValueSuffix(stat.statType);
        }
    }
}
