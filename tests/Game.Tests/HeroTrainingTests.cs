/*
 * Runs HeroTraining and HeroStrength against a real save and purse, without the menu. Begin loads
 * the save and adds a CurrenciesHandler; with killed set it first drops what was not written. The
 * tests never save themselves, so progress and payment seen after such a kill were stored by
 * HeroTraining.
 */
namespace Korvane.Tests;

/// <summary>What a raise costs, and that nothing of it is lost when the program is killed.</summary>
public sealed class HeroTrainingTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly HeroDatabaseSO _heroes = HeroTable.Create();

    public HeroTrainingTests() => Begin(killed: false);

    public void Dispose() => _world.Dispose();

    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;
    /// <summary>
    /// Looked up on each access, because after a kill the progress belongs to newly loaded data and
    /// a kept reference would be stale.
    /// </summary>
    private static HeroProgressData Tuck => SaveLoadManager.GetOrCreateHeroProgressData("tuck", saveImmediately: false)!;

    private static void Begin(bool killed)
    {
        if (killed) TestWorld.KillAndLoadSave();
        else TestWorld.LoadSave();
        new SceneObject("Purse").Add(new CurrenciesHandler());
    }

    [Fact]
    public void A_level_takes_its_tokens_and_both_survive_a_kill()
    {
        Tuck.isUnlocked = true;
        Purse.UpdateCurrency(150L, CurrencyTypes.HeroExpToken);
        Assert.True(HeroTraining.LevelUp(_heroes, Tuck));
        Assert.False(HeroTraining.LevelUp(_heroes, Tuck)); // the second tap of a double tap
        Begin(killed: true);
        Assert.Equal((2, 50f), (Tuck.currentLevel, Purse.GetAmount(CurrencyTypes.HeroExpToken)));
        // Level 2 costs 100 as well and 50 are left.
        Assert.Equal("50 hero tokens are missing", HeroTraining.WhyNoLevel(_heroes, Tuck));
    }

    [Fact]
    public void A_star_takes_shards_of_the_hero_himself()
    {
        (Tuck.isUnlocked, Tuck.currentShardAmount, Tuck.currentTier) = (true, 14, 5);
        // Two steps at 5 shards each lead from tier 5 to tier 6 and on to star 1, tier 1, and
        // leave 4 of 14. The next step costs 10, so 6 are missing.
        Assert.True(HeroTraining.Ascend(_heroes, Tuck) && HeroTraining.Ascend(_heroes, Tuck));
        Begin(killed: true);
        Assert.Equal((1, 1, 4), (Tuck.currentStar, Tuck.currentTier, Tuck.currentShardAmount));
        Assert.Equal("6 shards of this hero are missing", HeroTraining.WhyNoAscension(_heroes, Tuck));
        Assert.False(HeroTraining.Ascend(_heroes, Tuck));
    }

    [Fact]
    public void Nobody_is_trained_who_has_not_joined_or_is_at_the_top()
    {
        Purse.UpdateCurrency(100000L, CurrencyTypes.HeroExpToken);
        Tuck.currentShardAmount = 1000;
        // There is plenty to pay with, so the refusal comes from the missing unlock and, further
        // down, from the highest level and star.
        Assert.False(HeroTraining.LevelUp(_heroes, Tuck) || HeroTraining.Ascend(_heroes, Tuck));
        (Tuck.isUnlocked, Tuck.currentLevel, Tuck.currentStar, Tuck.currentTier) = (true, 100, 5, 6);
        Assert.False(HeroTraining.LevelUp(_heroes, Tuck) || HeroTraining.Ascend(_heroes, Tuck));
        Assert.Equal((100000f, 1000), (Purse.GetAmount(CurrencyTypes.HeroExpToken), Tuck.currentShardAmount));
    }

    [Fact]
    public void Each_hero_makes_all_the_others_stronger()
    {
        Tuck.isUnlocked = true;
        var hero = _heroes.GetHero("tuck")!;
        Assert.Equal(270f, HeroStrength.FightingValue(_heroes, hero, HeroStatIds.Health));
        var bear = SaveLoadManager.GetOrCreateHeroProgressData("oskar", saveImmediately: false)!;
        // A trait counts once its hero has both the star and the unlock; then oskar's star 1 gives
        // tuck 5% more health.
        bear.currentStar = 1; // not his yet
        Assert.Equal(270f, HeroStrength.FightingValue(_heroes, hero, HeroStatIds.Health));
        bear.isUnlocked = true;
        Assert.Equal(270f * 1.05f, HeroStrength.FightingValue(_heroes, hero, HeroStatIds.Health), 0.01f);
    }
}
