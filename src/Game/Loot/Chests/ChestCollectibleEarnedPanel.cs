/*
 * Shows the rewards of a collectible chest in a fixed set of slots and pays out the currency among
 * them. A load runs in the order BeginLoad, one or more Add calls, ShowLoadedRewards; the Load
 * methods do all three for a single reward. loadedRewardCount ties the steps together: Fill uses
 * it to find the next free slot, and ShowLoadedRewards uses it to decide which groups appear.
 * Currency is booked as owed when added and handed to the purse later, from Celebrate or, failing
 * that, from ClosePanel.
 */
namespace Korvane.Game.Loot;

/// <summary>What a collectible chest paid, or the key to one that another chest held.</summary>
public class ChestCollectibleEarnedPanel : ChestEarnedPanel
{
    public const string CollectibleKeyName = "Collector Key", CollectibleKeyDescription = "Opens a collector chest";
    public const string CollectibleCurrencyDescription = "They buy the stars of your collectibles";

    private static ChestCollectibleEarnedPanel? instance;

    /// <summary>Places for rewards, filled group by group.</summary>
    public List<CollectTypeAndValue> collectTypes = [];
    public RarityObjs[] rarityObjectsPanel = [];
    public Label? title, description;

    /// <summary>
    /// Slots filled since BeginLoad, counted across the groups. It is also the flat index of the
    /// next free slot, so it may grow only when a slot has really been filled.
    /// </summary>
    private int loadedRewardCount;
    /// <summary>
    /// Rarity of the reward announced last. It picks the decorations beside the title and the
    /// strength of the reveal in ShowLoadedRewards.
    /// </summary>
    private CollectiblesRarity _rarity;
    /// <summary>
    /// Currency shown in a slot but not yet handed to the purse. GrantPendingRewards empties it,
    /// which is what keeps a second call from paying again.
    /// </summary>
    private readonly List<PendingCurrencyReward> pendingCurrencyRewards = [];

    public sealed record CollectTypeAndValue(UiNode holder, Collects[]? collects);
    public sealed record Collects(UiNode obje, Label value, Picture icon, RarityObjs[] rarityObjects);
    public sealed record RarityObjs(CollectiblesRarity rarity, UiNode[] rarityHolder);

    /// <summary>Paid when the panel has shown it, or by whoever closes the game before.</summary>
    private sealed record PendingCurrencyReward(CurrencyTypes currencyType, int amount, Collects sourceCollect, OwedReward Owed);

    public static ChestCollectibleEarnedPanel? Instance => Scene.Cached(ref instance, includeInactive: true);

    /// <summary>
    /// A group without slots counts as 0, just as Fill and ShowLoadedRewards pass over it.
    /// </summary>
    public int MaxRewardSlotCount => collectTypes.Sum(static g => g.collects?.Length ?? 0);

    protected override void OnCreate()
    {
        instance = this;
        base.OnCreate();
    }

    public void BeginLoad()
    {
        loadedRewardCount = 0;
        foreach (var reward in pendingCurrencyRewards) reward.Owed.Cancel();
        pendingCurrencyRewards.Clear();
        Describe("", "");
        ShowRarity(rarityObjectsPanel, null);
        for (var i = 0; i < collectTypes.Count; i++)
        {
            // The first group starts visible and the others hidden. ShowLoadedRewards decides
            // again once the number of rewards is known.
            collectTypes[i].holder.Visible = i == 0;
            foreach (var slot in collectTypes[i].collects ?? [])
            {
                slot.obje.Visible = slot.icon.Visible = false;
                slot.value.Text = slot.icon.Sprite = "";
                ShowRarity(slot.rarityObjects, null);
            }
        }
    }

    private void Describe(string name, string text)
    {
        Write(title, name);
        Write(description, text);

        static void Write(Label? label, string text)
        {
            if (label is null) return;
            label.Text = text;
            // A label without text is hidden, so it takes no part in the panel.
            label.Visible = text.Length > 0;
        }
    }

    private static void ShowRarity(RarityObjs[] decorations, CollectiblesRarity? rarity)
    {
        // With a null rarity the comparison is false for all decorations, so passing null hides
        // the whole set.
        foreach (var decoration in decorations)
            foreach (var part in decoration.rarityHolder) part.Visible = decoration.rarity == rarity;
    }

    public void AddCollectible(CollectiblesSO.CollectibleData? collectibleData, string amountText)
    {
        if (collectibleData is null) return;
        Announce(collectibleData.collectibleName, $"{collectibleData.description}\n<color=#FFD23F>{Progress(collectibleData)}</color>", collectibleData.rarity);
        Fill(collectibleData.icon, amountText, collectibleData.rarity);
    }

    /// <summary>How far the pieces go; those of this chest are among them.</summary>
    private static string Progress(CollectiblesSO.CollectibleData collectible)
    {
        // A needed count of 0 or less means no further star. With 7 pieces of 10 the text is "7/10
        // pieces"; with 10 of 10 it asks for activation if the collectible is not activated yet,
        // and otherwise reads "10/10 pieces".
        var (pieces, needed) = (Owned.Album.Pieces(collectible), collectible.GetRequiredPiecesForNextLevel(Owned.Album.Star(collectible)));
        if (needed <= 0) return "All stars earned";
        return !Owned.Album.IsActivated(collectible) && pieces >= needed ? "Complete: activate it in the album!" : $"{pieces}/{needed} pieces";
    }

    public void AddCurrency(CurrencyTypes currencyType, string rewardIcon, int amount)
    {
        // Checked before Announce, so a reward without a slot leaves the title and description of
        // the previous one in place.
        if (loadedRewardCount >= MaxRewardSlotCount) return;
        Announce(CurrenciesHandler.Instance?.GetCurrencyName(currencyType) ?? "", CollectibleCurrencyDescription, CollectiblesRarity.Common);
        var slot = Fill(rewardIcon, "x" + Math.Max(0, amount).ToUnitString(), CollectiblesRarity.Common);
        // An amount of 0 or less still takes a slot and reads "x0", but nothing is booked as owed
        // for it.
        if (slot is null || amount <= 0) return;
        var owed = OwedRewards.Add(amount, currencyType);
        // The slot is kept with the debt because the gems later start from the position of its
        // icon.
        pendingCurrencyRewards.Add(new PendingCurrencyReward(currencyType, amount, slot, owed));
    }

    public void AddCollectibleKey(string keyIcon, int amount)
    {
        if (loadedRewardCount >= MaxRewardSlotCount) return;
        Announce(CollectibleKeyName, CollectibleKeyDescription, CollectiblesRarity.Common);
        Fill(keyIcon, "x" + Math.Max(0, amount).ToUnitString(), CollectiblesRarity.Common);
    }

    private void Announce(string name, string text, CollectiblesRarity rarity)
    {
        Describe(name, text);
        ShowRarity(rarityObjectsPanel, _rarity = rarity);
    }

    /// <summary>Null when every place is taken.</summary>
    private Collects? Fill(string icon, string amount, CollectiblesRarity rarity)
    {
        // Walks the groups with a flat index, subtracting the size of each group passed. With
        // groups of 1 and 3 slots and 2 rewards loaded, index 2 is past the first group, becomes
        // 1, and lands on the second slot of the second group.
        var index = loadedRewardCount;
        foreach (var group in collectTypes)
        {
            var slots = group.collects ?? [];
            if (index >= slots.Length)
            {
                index -= slots.Length;
                continue;
            }
            var slot = slots[index];
            slot.obje.Visible = true;
            slot.value.Text = amount;
            slot.icon.Sprite = icon;
            slot.icon.Visible = icon.Length > 0;
            ShowRarity(slot.rarityObjects, rarity);
            loadedRewardCount++;
            return slot;
        }
        return null;
    }

    public void LoadCollectible(CollectiblesSO.CollectibleData? collectibleData, int pieces)
    {
        // Tested before BeginLoad, so null leaves the rewards already on the panel untouched.
        if (collectibleData is null) return;
        BeginLoad();
        AddCollectible(collectibleData, $"x{Math.Max(0, pieces)}");
        ShowLoadedRewards();
    }

    public void LoadCurrency(CurrencyTypes currencyType, int amount)
    {
        BeginLoad();
        AddCurrency(currencyType, CurrenciesHandler.Instance?.GetCurrencyIcon(currencyType) ?? "", Math.Max(0, amount));
        ShowLoadedRewards();
    }

    public void LoadCollectibleKey(string keyIcon, int amount)
    {
        BeginLoad();
        AddCollectibleKey(keyIcon, amount);
        ShowLoadedRewards();
    }

    public void ShowLoadedRewards()
    {
        var before = 0;
        foreach (var group in collectTypes)
        {
            if (group.collects is not { } slots) continue;
            // A group shows when at least one reward reached it. With groups of 1 and 3 slots, one
            // reward gives 0 < 1 for the first and 1 < 1 for the second, which stays hidden.
            group.holder.Visible = before < loadedRewardCount;
            before += slots.Length;
        }
        Appear((int)_rarity);
    }

    /// <summary>Only now its gems fly off.</summary>
    protected override void Celebrate()
    {
        base.Celebrate();
        GrantPendingRewards();
    }

    private void GrantPendingRewards()
    {
        // Without a purse the list is kept, so the call from ClosePanel can try again after
        // Celebrate could not pay.
        if (CurrenciesHandler.Instance is not { } purse) return;
        foreach (var reward in pendingCurrencyRewards)
        {
            // Nothing left means the debt was settled elsewhere, and spawning the gems would pay
            // it twice.
            if (reward.Owed.Left <= 0f) continue;
            // The debt is withdrawn before the gems are spawned, so the same amount is not both
            // owed and on its way.
            reward.Owed.Cancel();
            purse.Spawn2DCurrency(reward.amount, reward.currencyType, new Vector3(reward.sourceCollect.icon.CanvasPosition, 0f), isUI: true);
        }
        pendingCurrencyRewards.Clear();
    }

    public override void ClosePanel()
    {
        // Covers a panel closed before Celebrate ran. After a normal reveal the list is already
        // empty and this does nothing.
        GrantPendingRewards();
        base.ClosePanel();
    }
}
