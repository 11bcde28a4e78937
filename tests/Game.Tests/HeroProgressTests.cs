/*
 * Calls HeroProgressionMath and the rule configs of a HeroDatabaseSO directly and compares the
 * results with fixed numbers, so a changed default rule shows up here. The tests share one Rules
 * instance and read it without changing it, while Hero() builds a fresh hero per call that a test
 * may alter. The duplicate check opens a TestWorld because it reads the log; the other cases need
 * no running game.
 */
namespace Korvane.Tests;

/// <summary>What levels, stars and traits make of a hero's numbers, with the rules as they are shipped.</summary>
public class HeroProgressTests
{
    private static readonly HeroDatabaseSO Rules = new();

    /// <summary>
    /// With the same base of 100 in all stats an expected value reads as a percentage of the start.
    /// </summary>
    private static HeroData Hero(float baseValue = 100f)
    {
        var hero = new HeroData();
        foreach (var stat in hero.baseStats!.stats) stat!.baseValue = baseValue;
        return hero;
    }

    /// <summary>
    /// Twenty levels share a price and the next band doubles it: level 100 lies four bands up and
    /// pays 100 * 2^4 = 1600. Level 150 pays no more than that.
    /// </summary>
    [Theory]
    [InlineData(-5, 100)]
    [InlineData(20, 100)]
    [InlineData(21, 200)]
    [InlineData(100, 1600)]
    [InlineData(150, 1600)]
    public void Levels_cost_more_in_bands(int level, int cost) => Assert.Equal(cost, HeroProgressionMath.GetUpgradeCost(Rules, level));

    /// <summary>
    /// An interval of 0 must not end in a division by zero, and a negative base price gives 0.
    /// </summary>
    [Theory]
    [InlineData(3, 1.5f, 1, 2, 4)]  // 4.5 and 7.5 go to the even neighbour
    [InlineData(5, 1.5f, 1, 2, 8)]
    [InlineData(10, 0.5f, 0, 9, 10)]
    [InlineData(-10, 2f, 20, 1, 0)]
    public void Odd_rules_still_give_a_price(int cost, float multiplier, int interval, int level, int expected) =>
        Assert.Equal(expected, new HeroLevelUpConfigData { baseUpgradeCost = cost, costMultiplier = multiplier,
        costIncreaseInterval = interval }.GetUpgradeCost(level));

    /// <summary>
    /// Level 11 is ten raises of 3%, 1.03^10 = 1.3439. Star 0 with tier 6 equals star 1 with tier
    /// 0, since a star counts as six tiers. The tolerance is relative because float error grows
    /// with the value.
    /// </summary>
    [Theory]
    [InlineData("damage", 0, 0, 0, 100f)]
    [InlineData("damage", 2, 0, 0, 103f)]
    [InlineData("damage", 11, 0, 0, 134.39f)]
    [InlineData("damage", 999, 0, 0, 825.60f)]
    [InlineData("health", 100, 0, 0, 1879.74f)]
    [InlineData("punch_rate", 100, 5, 6, 100f)]
    [InlineData("damage", 1, 0, 2, 300f)]
    [InlineData("damage", 1, 0, 6, 763.71f)]
    [InlineData("damage", 1, 1, 0, 763.71f)]
    [InlineData("defense", 1, 1, 1, 954.64f)]
    [InlineData("damage", 1, 9, 9, 12491.27f)]
    public void Stats_grow_with_levels_and_stars(string stat, int level, int star, int tier, float expected) =>
        Assert.Equal(expected, HeroProgressionMath.GetStatValue(Rules, Hero(), stat, level, star, tier), expected * 2e-5f);

    [Fact]
    public void Without_progress_a_hero_is_as_designed()
    {
        Assert.Equal(100f, HeroProgressionMath.GetStatValue(Rules, Hero(), HeroStatIds.Damage, null));
        Assert.True(HeroProgressionMath.TryGetStatValue(Hero(), null, null, HeroStatIds.Health,
            new HeroProgressData("a") { currentLevel = 9, currentStar = 2 }, out var bare));
        Assert.Equal(100f, bare);
        // Stat ids are matched with their case, and a miss leaves 0 in the out value.
        Assert.False(HeroProgressionMath.TryGetStatValue(Rules, Hero(), "Damage", null, out var none));
        Assert.Equal(0f, none);
    }

    [Fact]
    public void Thirty_six_steps_lead_to_the_last_star()
    {
        var ascend = Rules.HeroAscendConfig!;
        // A star below 0 is priced like star 0, so seven steps cost 5: the six tiers of star 0 and
        // the step to star 1, tier 1.
        int steps = 0, shards = 0, star = -3, tier = 0;
        while (ascend.TryGetNextAscendTarget(star, tier, out var nextStar, out var nextTier))
        {
            shards += ascend.GetAscendShardCost(star);
            (star, tier) = (nextStar, nextTier);
            Assert.Equal(++steps, HeroProgressionMath.GetTotalTierUps(Rules, new HeroProgressData { currentStar = star, currentTier = tier }));
        }
        // The first step of a star is paid at the price of the star before.
        Assert.Equal((36, 5, 6, 5 * 7 + 10 * 6 + 20 * 6 + 40 * 6 + 80 * 6 + 150 * 5), (steps, star, tier, shards));
        Assert.False(ascend.TryGetNextAscendTarget(9, 9, out star, out tier));
        Assert.Equal((5, 6), (star, tier));
    }

    [Fact]
    public void Traits_count_from_their_star_on()
    {
        var traits = Rules.HeroGlobalTraitConfig!;
        var hero = Hero();
        hero.starTraitRewards = [new(1, HeroTraitRarity.Rare, HeroGlobalTraitType.Damage), null, new(3, HeroTraitRarity.Legendary, HeroGlobalTraitType.Damage),
            new(1, HeroTraitRarity.Epic, HeroGlobalTraitType.Defense)];
        float Damage(int star) => traits.GetTotalGlobalBonus(hero, new HeroProgressData { currentStar = star }, HeroGlobalTraitType.Damage);
        // Star 3 adds 0.05 to the 0.03 of star 1; the null entry is skipped.
        Assert.Equal([0f, 0.03f, 0.03f, 0.08f], new[] { -1, 1, 2, 3 }.Select(Damage));
        Assert.Equal(0f, traits.GetTotalGlobalBonus(hero, null, HeroGlobalTraitType.Damage));
    }

    [Fact]
    public void A_repeated_id_is_reported_and_the_first_hero_wins()
    {
        using var world = new TestWorld();
        HeroData Named(string id) => new() { basicInfo = new() { heroID = id } };
        var all = new HeroDatabaseSO { heroes = [new() { basicInfo = null }, null, Named("a"), Named("b"), Named("a"), Named("a"), Named("")] };
        all.Validate();
        // Three heroes share the id, so the second and the third are reported.
        Assert.Equal(2, world.Log.Count(l => l.Contains("[HeroDatabaseSO] Duplicate Hero ID found: a", StringComparison.Ordinal)));
        Assert.Same(all.heroes[2], all.GetHero("a"));
        Assert.False(all.TryGetHero("", out _));
    }
}
