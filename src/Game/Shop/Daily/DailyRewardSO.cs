/*
 * Resolves what a calendar day pays. GetRewards first looks up the list's own entry, then lets the
 * remote values, which name items by id, replace it as a whole; the own entry stands when no
 * remote id matches an item. Ids are compared as normalized text, so the remote spelling may
 * differ in case, spaces and underscores.
 */
namespace Korvane.Game.Shop;

/// <summary>The rewards of one week, a day each.</summary>
public sealed class DailyRewardList
{
    public string listName = "";
    public List<RewardEntry> rewards = [];

    public RewardEntry? GetReward(int dayIndex) => dayIndex >= 0 && dayIndex < rewards.Count ? rewards[dayIndex] : null;
}

/// <summary>The weeks of the calendar, and the items that remote values may name.</summary>
public sealed class DailyRewardSO
{
    public List<RewardItem> remoteRewardItems = [];
    public List<DailyRewardList> rewardLists = [];

    public IReadOnlyList<DailyRewardList> RewardLists => rewardLists;

    /// <summary>
    /// The index is clamped, so with four weeks 9 gives week 3 and -1 gives week 0; null comes back
    /// when there are no weeks.
    /// </summary>
    public DailyRewardList? GetRewardList(int listIndex) => rewardLists.Count == 0 ? null : rewardLists[Math.Clamp(listIndex, 0, rewardLists.Count - 1)];

    public RewardEntry? GetReward(int listIndex, int dayIndex) => GetRewards(listIndex, dayIndex)?.FirstOrDefault();

    /// <summary>A day that the list does not have pays nothing, whatever the remote values say.</summary>
    public List<RewardEntry>? GetRewards(int listIndex, int dayIndex)
    {
        if (GetRewardList(listIndex)?.GetReward(dayIndex) is not { } own) return null;
        var rewards = new List<RewardEntry>();
        if (RemoteHelper.GetInstance().TryGetDailyRewards(listIndex, dayIndex, out var remote))
            foreach (var (id, amount) in remote)
                if (GetRewardItemByRemoteId(id) is { } item) rewards.Add(new RewardEntry { item = item, amount = amount });
        // Remote ids that match no item have been dropped by now, so a day whose remote ids are
        // all unknown still pays the list's own entry.
        return rewards.Count > 0 ? rewards : [own];
    }

    /// <summary>
    /// The remote items come first in the search, so they win over an item of the weeks with the
    /// same id.
    /// </summary>
    public RewardItem? GetRewardItemByRemoteId(string? rewardId) => string.IsNullOrWhiteSpace(rewardId) ? null
        : remoteRewardItems.Concat(rewardLists.SelectMany(static l => l.rewards).Select(static e => e.item))
        .FirstOrDefault(item => IsRewardIdMatch(item, rewardId));

    public static string NormalizeRewardId(string? text) => string.IsNullOrWhiteSpace(text) ? "" : text.Replace(" ", "").Replace("_", "").ToLowerInvariant();

    /// <summary>
    /// The named chests and currencies need their arms above the general ones, or wood would give
    /// woodKey instead of CommonKey.
    /// </summary>
    public static string GetRewardRemoteId(RewardItem? item) => item switch
    {
        null => "",
        EnergyReward => "Energy",
        KeyReward { chestType: ChestTypes.wood } => "CommonKey",
        KeyReward { chestType: ChestTypes.skull } => "EpicKey",
        KeyReward { chestType: ChestTypes.collectible } => "CollectibleKey",
        KeyReward key => $"{key.chestType}Key",
        CurrencyReward { targetCurrency: CurrencyTypes.Coins } => "Coin",
        CurrencyReward { targetCurrency: CurrencyTypes.RingCurrency } => "RingGem",
        CurrencyReward { targetCurrency: CurrencyTypes.CollectibleCurrency } => "CollectibleGem",
        CurrencyReward currency => currency.targetCurrency.ToString(),
        _ => item.rewardName,
    };

    private static bool IsRewardIdMatch(RewardItem? item, string rewardId)
    {
        if (item is null) return false;
        var id = NormalizeRewardId(rewardId);
        // The extra names meet an id that is already normalized, so they must be lower case
        // without spaces or underscores: Collectible_Star arrives as collectiblestar and matches.
        return NormalizeRewardId(GetRewardRemoteId(item)) == id || item switch
        {
            CurrencyReward { targetCurrency: CurrencyTypes.Coins } => id is "coin" or "coins" or "gold",
            CurrencyReward { targetCurrency: CurrencyTypes.CollectibleCurrency } => id is "collectiblegem" or "collectiblecurrency" or "collectiblestar",
            _ => false,
        };
    }
}
