/*
 * Checks that lessons bought with gems raise the fighter's stats, stop at their ceiling and
 * outlive a restart. The tests build just what they need: a save, a purse and the coach's window,
 * or a whole ring where the fighter himself is read. A save has to be loaded before a level is
 * stored, and the purse comes before the window.
 */
using Zelk.Stats;

namespace Korvane.Tests;

/// <summary>The coach's lessons.</summary>
public sealed class StatUpgradeTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Looked up at each use, because Open makes a new purse after a restart.
    /// </summary>
    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;

    private static StatsHandler Open()
    {
        new SceneObject("Purse").Add<CurrenciesHandler>();
        CoachScreen.BuildWindow(Kit.Canvas("Windows"));
        return StatsHandler.Instance!;
    }

    [Theory]
    [InlineData(0, 10f, 11f)]
    [InlineData(5, 15f, 16f)]
    [InlineData(10, 20f, 20f)]
    [InlineData(14, 20f, 20f)]
    public void An_effect_grows_evenly_to_its_ceiling(int level, float now, float next)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetStat("Defence", level);
        // Ten levels are spread over 10 to 20, so each adds 1: level 5 gives 15 now and 16 next,
        // while 10 and 14 both give 20, with nothing further to gain.
        var stat = new Zelk.Stats.Stat("", "", "", 10, 10f, 20f, StatTypes.Defence);
        stat.Load();
        stat.GetEffectValues(out var from, out var to);
        Assert.Equal((now, now, next), (stat.GetEffect(), from, to));
    }

    [Fact]
    public void Lessons_are_paid_once_and_never_for_nothing()
    {
        TestWorld.LoadSave();
        var coach = Open();
        var attack = coach.stats[0];
        attack.Buy();
        Assert.Equal(0, SaveLoadManager.GetStat("Attack")); // without gems
        attack.price = 12.7f;
        Purse.UpdateCurrency(40L, CurrencyTypes.Gem);
        attack.Buy();
        // Whole gems are taken: 40 less 12 leaves 28, not 27.3, while the price keeps its fraction
        // and rises by 1.
        Assert.Equal((1, 28f, 13.7f), (SaveLoadManager.GetStat("Attack"), Purse.GetAmount(CurrencyTypes.Gem), attack.price));
        Assert.Equal(1f, Owned.Stats.Bonus(PlayerStatType.damage));
        SavePrefs.Save();

        // Another scene, the same price.
        coach.Object.Destroy();
        Loop.Run(0.1f);
        CoachScreen.BuildWindow(Kit.Canvas("NextWindows"));
        // Defence is unbought, so its price is the yardstick.
        Assert.Equal(StatsHandler.Instance!.stats[1].price + 1f, StatsHandler.Instance.stats[0].price);

        // After a restart the price begins anew, the level does not.
        TestWorld.KillAndLoadSave();
        Assert.Equal(1f, Owned.Stats.Bonus(PlayerStatType.damage));
        coach = Open();
        Purse.UpdateCurrency(10_000L, CurrencyTypes.Gem);
        // More attempts than the 15 levels, so the ceiling ends the buying.
        for (var i = 0; i < 40; i++) coach.stats[0].Buy();
        Assert.Equal((15, 15f), (SaveLoadManager.GetStat("Attack"), Owned.Stats.Bonus(PlayerStatType.damage)));
        var left = Purse.GetAmount(CurrencyTypes.Gem);
        SavePrefs.Save();
        TestWorld.KillAndLoadSave();
        coach = Open();
        coach.stats[0].Buy();
        Assert.Equal((15, left), (SaveLoadManager.GetStat("Attack"), Purse.GetAmount(CurrencyTypes.Gem)));
    }

    [Fact]
    public void Nobody_buys_defence_that_counts_no_more()
    {
        using var ring = new Ring();
        var coach = Open();
        Purse.UpdateCurrency(1000L, CurrencyTypes.Gem);
        var lesson = coach.stats[1];
        Assert.True(lesson.CanBuy);
        ring.Stats.GainDefenceAfterKill50Enemies(PlayerStatController.FullShield);
        Loop.Run(0.1f);
        // Refreshes the lesson after the full shield; Buy must then leave level 0 alone.
        coach.UpdatePurchaseUI();
        lesson.Buy();
        Assert.Equal((false, 0), (lesson.CanBuy, SaveLoadManager.GetStat("Defence")));
    }

    [Fact]
    public void The_fighter_and_his_purse_get_what_was_bought()
    {
        using var ring = new Ring();
        var fighter = PlayerStatController.instance!;
        var (damage, shield) = (fighter.Damage, fighter.Shield);
        foreach (var stat in Owned.Stats.stats)
            while (!stat.IsMaxedOut) Owned.Stats.Upgrade(stat);
        // Fifteen levels of damage make 15 percent, hence the factor 1.15.
        Assert.Equal((damage * 1.15f, shield * 1.3f, 1.15f), (fighter.Damage, fighter.Shield, Owned.IncomeFactor));
    }
}
