/*
 * Draws, grants and shows what hero chests pay. OpenHeroChestRewards raises the opened count, gets
 * a reward from CreateHeroChestDisplayReward and books it through Give or GrantHeroCurrencyReward,
 * chest by chest, before the panel shows the lot. A reward starts as a kind drawn from the weights
 * of the current level; the kind gives the rarity, and the rarity narrows the catalogue to the
 * heroes that fit. When no hero can be found, the chest pays currency. The routine clears
 * _unpaidKeys, which it shares with the code that takes the keys.
 */
using static Korvane.Game.Loot.ChestHeroDrop;
using static Korvane.Game.Loot.ChestLevelSettings;

namespace Korvane.Game.Loot;

// The hero chest: shards, whole heroes, or what trains them.
public partial class ChestPanelHandler
{
    /// <summary>The catalogue to draw from; without one that of the roster.</summary>
    public HeroDatabaseSO? heroDatabase;

    /// <summary>
    /// The order carries meaning: it matches HeroWeights, whose drawn index is cast to this type,
    /// and the shard kinds stand before SRFullHero for IsShardHeroRewardKind.
    /// </summary>
    public enum HeroRewardKind { SRShard, SSRShard, URShard, SRFullHero, SSRFullHero, URFullHero, Currency }

    /// <summary>Without a hero it is currency.</summary>
    public sealed record HeroChestDisplayReward(HeroData? hero, CurrencyTypes currencyType, int amount, DropRarity rarity, bool isShard)
    {
        public bool IsCurrency => hero is null;
    }

    public static bool IsShardHeroRewardKind(HeroRewardKind kind) => kind < HeroRewardKind.SRFullHero;

    public static DropRarity GetRarityForHeroRewardKind(HeroRewardKind kind) => kind switch
    {
        HeroRewardKind.SSRShard or HeroRewardKind.SSRFullHero => DropRarity.SSR,
        HeroRewardKind.URShard or HeroRewardKind.URFullHero => DropRarity.UR,
        _ => DropRarity.SR,
    };

    /// <summary>
    /// Currency is the answer both when the weights sum to 0 and when Draw returns a negative
    /// index.
    /// </summary>
    public static HeroRewardKind GetHeroRewardKind(HeroChestLevelDefinition? record)
    {
        var weights = HeroWeights(record ?? new());
        var drawn = weights.Sum() > 0f ? Draw(weights) : -1;
        return drawn < 0 ? HeroRewardKind.Currency : (HeroRewardKind)drawn;
    }

    public HeroChestDisplayReward CreateHeroChestDisplayReward()
    {
        var record = GetCurrentHeroChestDefinition();
        var kind = GetHeroRewardKind(record);
        var rarity = GetRarityForHeroRewardKind(kind);
        return kind != HeroRewardKind.Currency && GetRandomHeroReward(rarity) is { } hero
            ? new HeroChestDisplayReward(hero, record.heroCurrencyType, HeroShardRewardAmount, rarity, IsShardHeroRewardKind(kind))
            : CreateHeroCurrencyFallback(record);
    }

    public static HeroChestDisplayReward CreateHeroCurrencyFallback(HeroChestLevelDefinition record)
    {
        // The upper bound of Range is exclusive, hence the + 1: 10 to 30 draws from Range(10, 31).
        // A maximum below the minimum pays the minimum.
        var low = Math.Max(0, record.minHeroCurrencyAmount);
        return new(null, record.heroCurrencyType, Rand.Range(low, Math.Max(record.maxHeroCurrencyAmount, low) + 1), DropRarity.SR, isShard: false);
    }

    /// <summary>A rarity without heroes pays any hero.</summary>
    public HeroData? GetRandomHeroReward(DropRarity rarity)
    {
        // OfType drops empty entries, and a missing catalogue becomes an empty list, which ends in
        // null and so in currency.
        var all = GetHeroDatabase()?.heroes.OfType<HeroData>().ToList() ?? [];
        var fitting = all.FindAll(h => GetHeroDropRarity(h) == rarity);
        if (fitting.Count == 0) fitting = all;
        return fitting.Count == 0 ? null : fitting[Rand.Range(0, fitting.Count)];
    }

    /// <summary>
    /// A catalogue found in the scene is kept; while none is found, the next call searches again.
    /// </summary>
    public HeroDatabaseSO? GetHeroDatabase() => heroDatabase ??= Scene.Find<HeroCardsHolder>(includeInactive: true)?.heroDatabase;

    public static DropRarity GetHeroDropRarity(HeroData? hero) => NormalizeRarityName(hero?.basicInfo?.heroRarity?.rarityName) switch
    {
        "UR" => DropRarity.UR,
        "SSR" => DropRarity.SSR,
        _ => DropRarity.SR,
    };

    /// <summary>
    /// Makes spellings comparable: "s_s r" becomes "SSR".
    /// </summary>
    public static string NormalizeRarityName(string? name) => (name ?? "").Replace(" ", "").Replace("_", "").ToUpperInvariant();
    public static string GetHeroId(HeroData? hero) => hero?.basicInfo?.heroID ?? "";

    public static void GrantHeroReward(HeroData? hero, int amount, bool isShard)
    {
        Give(hero, amount, isShard);
        SaveManager.Instance?.ForceSave();
    }

    /// <summary>
    /// Leaves saving to the caller, so that several chests can share one save. A hero already
    /// unlocked turns into shards, as many as unlocking asks for and at least 1; without a progress
    /// record nothing is granted.
    /// </summary>
    private static void Give(HeroData? hero, int amount, bool isShard)
    {
        if (SaveLoadManager.GetOrCreateHeroProgressData(GetHeroId(hero), saveImmediately: false) is not { } progress) return;
        if (isShard) progress.currentShardAmount = Math.Max(0, progress.currentShardAmount + Math.Max(0, amount));
        else if (progress.isUnlocked)
            progress.currentShardAmount = Math.Max(0, progress.currentShardAmount + Math.Max(1, hero?.unlockConfiguration?.unlockShardRequirement ?? 1));
        else progress.isUnlocked = true;
        Owned.Heroes.NotifyChanged();
    }

    public static void GrantHeroCurrencyReward(CurrencyTypes currency, int amount)
    {
        if (amount > 0) CurrenciesHandler.Instance?.UpdateCurrency((long)amount, currency, fromStart: false, playAnim: true);
    }

    private IEnumerator<Wait> OpenHeroChestRewards(int count = 1)
    {
        if (count < 1) yield break;
        var panel = HeroPanel;
        panel?.ClearDrops();
        // All keys are spent already, so all chests reach the file in one piece.
        for (var i = 0; i < count; i++)
        {
            // Raised before the draw, which reads the level from this count, so this chest is
            // already included.
            SavePrefs.SetInt(HeroChestOpenedCountKey, GetHeroChestOpenedCount() + 1);
            var reward = CreateHeroChestDisplayReward();
            if (reward.hero is { } hero)
            {
                Give(hero, reward.amount, reward.isShard);
                panel?.AddHero(hero, reward.amount, reward.rarity, reward.isShard);
            }
            else
            {
                GrantHeroCurrencyReward(reward.currencyType, reward.amount);
                panel?.AddCurrency(reward.currencyType, reward.amount);
            }
        }
        // Cleared after the loop, so GiveBackKeys has nothing to return once the rewards are
        // booked.
        _unpaidKeys = 0;
        SaveManager.Instance?.SaveGame();
        panel?.ShowLoadedRewards();
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
        yield return Wait.Seconds(SettleTime);
        // A missing panel counts as closed, so the routine then ends without waiting for the
        // player.
        yield return Wait.Until(() => !IsHeroRewardPanelActive);
    }
}
