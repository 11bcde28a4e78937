/*
 * Rolls and pays the rewards of a chest from the odds of its current level. A collectible chest
 * runs through OpenCollectibleChestRewards: the one-time guaranteed reward is tried first, then a
 * roll for a collectible, and currency steps in when neither produced a line. The outcome travels
 * as one list of display rewards, which the panel shows, or from which currency is credited
 * directly when there is no panel. Pieces enter the save data while the list is being built, so
 * SaveGame has to come after that.
 */
using static Korvane.Game.Loot.ChestLevelSettings;

namespace Korvane.Game.Loot;

// What a chest pays at its level.
public partial class ChestPanelHandler
{
    private const string GuaranteedRewardFlag = "CollectibleChestGuaranteedReward";
    private const int GuaranteedPieces = 5;

    /// <summary>A line of what a collectible chest paid. Without a collectible it is currency.</summary>
    public sealed record CollectibleChestDisplayReward(CollectiblesSO.CollectibleData? collectible, CurrencyTypes currencyType, int amount)
    {
        /// <summary>
        /// Declared by hand to be settable, because a second reward of the same sort is added to
        /// the existing line.
        /// </summary>
        public int amount { get; set; } = amount;
        public bool IsCollectible => collectible is not null;
    }

    /// <summary>The first outcome whose running sum exceeds the draw; -1 at the very top of the range.</summary>
    private static int Draw(float[] chances)
    {
        // With chances 60, 30 and 10 and a draw of 65, the rest goes to 5 and then to -25, so
        // index 1 is returned. A chance of zero leaves the rest unchanged and is passed over.
        var at = Rand.Range(0f, chances.Sum());
        for (var i = 0; i < chances.Length; i++)
            if ((at -= chances[i]) < 0f) return i;
        // Also the result for an empty array or chances that are all zero, so a caller must handle
        // it before using it as an index.
        return -1;
    }

    public ItemRarity GetRewardRarityForChest(ChestTypes kind)
    {
        if (kind is not (ChestTypes.wood or ChestTypes.skull)) return ItemRarity.Common;
        var odds = kind == ChestTypes.wood ? GetCurrentCommonChestOdds() : GetCurrentEpicChestOdds();
        // Index 0 is Common; any other result, -1 included, is Uncommon. Without any chance the
        // draw is skipped and the chest pays Common.
        if (kind == ChestTypes.wood) return odds.Sum() <= 0f || Draw(odds) == 0 ? ItemRarity.Common : ItemRarity.Uncommon;
        var drawn = Draw(odds);
        // The odds of the skull chest start at Uncommon, so index 0 is Uncommon and index 2 lies
        // two rarities above it.
        if (drawn >= 0) return ItemRarity.Uncommon + drawn;
        // Nothing was drawn, so the highest rarity that has a chance is taken, or Uncommon when
        // the upper two have none.
        return odds[2] > 0f ? ItemRarity.Epic : odds[1] > 0f ? ItemRarity.Rare : ItemRarity.Uncommon;
    }

    /// <summary>
    /// Kind and chapter are tested before the draw, so a random number is used only where a key is
    /// possible.
    /// </summary>
    public bool ShouldGiveCollectibleKeyFromRegularChest(ChestTypes kind) =>
        kind is ChestTypes.wood or ChestTypes.skull && CanDropCollectibleKeyFromRegularChest()
        && Rand.Range(0f, TotalChance) < GetCurrentCollectibleKeyChanceFromRegularChest(kind);

    // The collectible chest

    private IEnumerator<Wait> OpenCollectibleChestRewards()
    {
        var panel = CollectiblePanel;
        panel?.BeginLoad();
        var rewards = new List<CollectibleChestDisplayReward>();
        // The tests stop at the first that fails, and each failure leaves the list empty, which
        // leads to the currency below. The save manager is tested before granting, so no pieces
        // are shown that could not be stored.
        if (!TryAddTutorialGuaranteedCollectibleReward(rewards) && ShouldGiveCollectibleReward()
            && GetRandomCollectibleReward() is { } collectible && SaveManager.Instance is not null)
                GrantPieces(rewards, collectible, GetCollectiblePieceAmount());
        if (rewards.Count == 0) AddCurrencyDisplayReward(rewards);
        // Only the lines of the list reach the panel; this method credits currency itself just
        // when there is no panel to hand it to.
        if (panel is not null)
        {
            WriteDisplayRewardsToPanel(panel, rewards);
            panel.ShowLoadedRewards();
        }
        else GrantCurrencyDisplayRewardsImmediately(rewards);
        // GrantPieces adds with saveImmediately off, so the save must follow it.
        SaveManager.Instance?.SaveGame();
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
        yield return Wait.Seconds(SettleTime);
        yield return Wait.Until(() => !IsCollectibleRewardPanelActive);
    }

    /// <summary>
    /// Stores and lists the same number of pieces, so the display matches what was given. Saving is
    /// left to the caller.
    /// </summary>
    private static void GrantPieces(List<CollectibleChestDisplayReward> rewards, CollectiblesSO.CollectibleData collectible, int pieces)
    {
        SaveManager.Instance?.AddCollectiblePieces(collectible, pieces, saveImmediately: false);
        AddCollectibleDisplayReward(rewards, collectible, pieces);
    }

    public bool ShouldGiveCollectibleReward()
    {
        var odds = GetCurrentCollectibleChestDropOdds();
        // With odds of 30 and 70, a draw below 30 gives a collectible. If the second chance is
        // zero the result is certain and nothing is drawn.
        return odds[0] > 0f && (odds[1] <= 0f || Rand.Range(0f, odds.Sum()) < odds[0]);
    }

    public CollectiblesRarity GetCollectibleRewardRarity()
    {
        var odds = GetCurrentCollectibleChestOdds();
        if (odds.Sum() <= 0f) return CollectiblesRarity.Common;
        var drawn = Draw(odds);
        return drawn < 0 ? CollectiblesRarity.Mythical : (CollectiblesRarity)drawn;
    }

    public CollectiblesSO.CollectibleData? GetRandomCollectibleReward() => GetRandomCollectibleReward(GetCollectibleRewardRarity());

    /// <summary>
    /// Each collectible of the rarity is equally likely; null means the catalogue has none, and
    /// callers then pay something else.
    /// </summary>
    public CollectiblesSO.CollectibleData? GetRandomCollectibleReward(CollectiblesRarity rarity) =>
        Owned.Album.Catalogue.GetCollectiblesByRarity(rarity) is { Count: > 0 } fitting ? fitting[Rand.Range(0, fitting.Count)] : null;

    public int GetCollectiblePieceAmount()
    {
        var level = GetCurrentCollectibleChestDefinition();
        var low = Math.Max(1, level.minPieces);
        // The upper bound of a whole-number range is excluded, hence the + 1. Limits of 0 and 3
        // give 1 to 3 pieces; limits of 5 and 2 give exactly 5.
        return Rand.Range(low, Math.Max(level.maxPieces, low) + 1);
    }

    public static bool IsCollectibleCurrencyReward(CurrencyRewardDefinition? reward) => reward is { currencyType: CurrencyTypes.CollectibleCurrency };

    public CurrencyRewardDefinition GetCurrencyRewardDefinition()
    {
        var rewards = GetCurrentCollectibleChestDefinition().currencyRewards ?? [];
        // Negative chances count as zero here and in the loop below; the two must agree, or the
        // draw would not fit the running sum.
        var total = rewards.Where(IsCollectibleCurrencyReward).Sum(static r => Math.Max(0f, r!.chance));
        if (total <= 0f) return new();
        var at = Rand.Range(0f, total);
        foreach (var reward in rewards)
            if (IsCollectibleCurrencyReward(reward) && (at -= Math.Max(0f, reward!.chance)) <= 0f) return reward;
        return new();
    }

    public void AddCurrencyDisplayReward(List<CollectibleChestDisplayReward>? rewards)
    {
        if (rewards is null) return;
        var reward = GetCurrencyRewardDefinition();
        var low = Math.Max(0, reward.minAmount);
        var amount = Rand.Range(low, Math.Max(reward.maxAmount, low) + 1);
        // Adds to an existing currency line, so one currency does not take up two slots of the
        // panel.
        if (rewards.Find(static r => r is { IsCollectible: false, currencyType: CurrencyTypes.CollectibleCurrency }) is { } line) line.amount += amount;
        else rewards.Add(new(null, CurrencyTypes.CollectibleCurrency, amount));
    }

    public static void AddCollectibleDisplayReward(List<CollectibleChestDisplayReward>? rewards, CollectiblesSO.CollectibleData? collectible, int pieces)
    {
        if (rewards is null || collectible is null) return;
        pieces = Math.Max(0, pieces);
        // Matched by id and not by reference, so equal collectibles share a line.
        if (rewards.Find(r => r.collectible?.collectibleId == collectible.collectibleId) is { } line) line.amount += pieces;
        else rewards.Add(new(collectible, CurrencyTypes.CollectibleCurrency, pieces));
    }

    /// <summary>The first collectible chest pays enough pieces to activate a common collectible, and nothing else.</summary>
    public bool TryAddTutorialGuaranteedCollectibleReward(List<CollectibleChestDisplayReward>? rewards)
    {
        if (rewards is null || SaveManager.Instance is null || SaveLoadManager.GetTutorial(GuaranteedRewardFlag)) return false;
        // The flag is still unset on this way out, so a later chest tries again.
        if (GetRandomCollectibleReward(CollectiblesRarity.Common) is not { } collectible) return false;
        GrantPieces(rewards, collectible, GuaranteedPieces);
        SaveLoadManager.SetTutorial(GuaranteedRewardFlag, 1);
        return true;
    }

    public static void WriteDisplayRewardsToPanel(ChestCollectibleEarnedPanel? panel, List<CollectibleChestDisplayReward>? rewards)
    {
        if (panel is null || rewards is null) return;
        // Lines beyond the slots of the panel are not written.
        foreach (var reward in rewards.Take(panel.MaxRewardSlotCount))
        {
            if (reward.collectible is { } collectible) panel.AddCollectible(collectible, $"x{Math.Max(0, reward.amount)}");
            else panel.AddCurrency(reward.currencyType, CurrenciesHandler.Instance?.GetCurrencyIcon(reward.currencyType) ?? "", Math.Max(0, reward.amount));
        }
    }

    public static void GrantCurrencyDisplayRewardsImmediately(List<CollectibleChestDisplayReward>? rewards)
    {
        // Collectible lines are skipped because GrantPieces has already stored their pieces.
        foreach (var reward in rewards ?? [])
            if (!reward.IsCollectible) GrantHeroCurrencyReward(reward.currencyType, reward.amount);
    }
}
