/*
 * Shows the rewards of hero chests as cards spawned from a template. BeginLoad destroys the old
 * cards, the Add calls spawn and fill new ones, and ShowLoadedRewards reveals the panel at the
 * strength of the best hero. The Load methods run that sequence for a single reward.
 */
namespace Korvane.Game.Loot;

/// <summary>What hero chests paid: a card for each.</summary>
public class ChestHeroEarnedPanel : ChestEarnedPanel
{
    private static ChestHeroEarnedPanel? instance;

    public Func<UiNode, ChestHeroDrop>? dropTemplate;
    public UiNode? rewardsHolder;

    private readonly List<ChestHeroDrop> spawnedDrops = [];
    /// <summary>
    /// Best hero rarity since the last clear. Currency cards leave it alone, so a load with nothing
    /// but currency is revealed as SR.
    /// </summary>
    private ChestHeroDrop.DropRarity _best;

    public static ChestHeroEarnedPanel? Instance => Scene.Cached(ref instance, includeInactive: true);

    protected override void OnCreate()
    {
        instance = this;
        base.OnCreate();
    }

    public void BeginLoad() => ClearDrops();

    public void ClearDrops()
    {
        foreach (var drop in spawnedDrops) drop.Object.Destroy();
        spawnedDrops.Clear();
        // Back to the lowest value, or a UR card of an earlier load would still set the reveal.
        _best = ChestHeroDrop.DropRarity.SR;
    }

    private ChestHeroDrop? Spawn()
    {
        // Cards hang under rewardsHolder, or directly under the panel if there is none. Without a
        // template no card is made and callers skip the reward.
        if (dropTemplate?.Invoke(rewardsHolder ?? panel) is not { } drop) return null;
        drop.Object.SetActive(true);
        spawnedDrops.Add(drop);
        return drop;
    }

    public void AddHero(HeroData? heroData, int amount, ChestHeroDrop.DropRarity rarity, bool isShard)
    {
        // The hero data is tested before Spawn, because a card spawned first would stay in the
        // list empty.
        if (heroData?.basicInfo is not { } hero || Spawn() is not { } drop) return;
        if (rarity > _best) _best = rarity;
        drop.LoadHero(hero.heroIcon, amount, rarity, isShard);
    }

    public void AddCurrency(CurrencyTypes currencyType, int amount) =>
        Spawn()?.LoadCurrency(CurrenciesHandler.Instance?.GetCurrencyIcon(currencyType) ?? "", amount);

    public void LoadHero(HeroData? heroData, int amount, ChestHeroDrop.DropRarity rarity, bool isShard)
    {
        BeginLoad();
        AddHero(heroData, amount, rarity, isShard);
        ShowLoadedRewards();
    }

    public void LoadCurrency(CurrencyTypes currencyType, int amount)
    {
        BeginLoad();
        AddCurrency(currencyType, amount);
        ShowLoadedRewards();
    }

    /// <summary>Heroes begin where items become rare.</summary>
    public void ShowLoadedRewards() => Appear((int)CollectiblesRarity.Rare + (int)_best);
}
