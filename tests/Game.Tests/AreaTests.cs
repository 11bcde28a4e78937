/*
 * Checks prices, stars, locks and bonuses of the upgrades bought with coins, and what a killed
 * program keeps of them. Most tests call Start for a fresh save and a purse, then build their own
 * upgrades with Upgrade and, where stars or locks matter, an area with Area. Purchases go through
 * Owned.Areas, except in the test of the held button, which opens the real menu and presses its
 * cards. Purse needs a CurrenciesHandler in the scene, so that has to be added first, also after a
 * kill.
 */
using static Korvane.Game.Meta.UpgradeData;

namespace Korvane.Tests;

/// <summary>What coins improve at home, and the stars that it earns.</summary>
public sealed class AreaTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;
    private static float Coins => Purse.GetAmount(CurrencyTypes.Coins);

    private static UpgradeData Upgrade(string name, int level = 0, int cost = 100, double factor = 1.5)
    {
        // The level lies in SavePrefs under name and id, not in UpgradeData. The id is the same
        // for all made here, so two upgrades in one test need different names.
        SavePrefs.SetInt($"UpgradeLevel_{name}_x1", level);
        return new() { UpgradeID = "x1", upgradeName = name, baseCost = cost, costMultiplier = factor, increaseValuePerLevel = 0.5f };
    }

    private static UpgradeableAreaBase Area(int[] stars, params UpgradeData[] upgrades)
    {
        // The first upgrade passed becomes the primary one, whose level earns the stars; the order
        // of the arguments matters, and there must be at least one.
        upgrades[0].isPrimaryUpgrade = true;
        var area = new SceneObject("Area").Add(new UpgradeableAreaButton(new("Gym", "", stars, upgrades)));
        Loop.Run(0.05f);
        return area;
    }

    private static void Start()
    {
        TestWorld.KillAndLoadSave();
        new SceneObject("Purse").Add<CurrenciesHandler>();
    }

    /// <summary>
    /// The rows fit baseCost times costMultiplier to the power of level - 1, rounded down: 100 at
    /// 1.5 gives 66 at level 0 and 225 at level 3. At level 200 the result no longer fits a long
    /// and is capped; at 5000 it is beyond a double, and there is no price.
    /// </summary>
    [Theory]
    [InlineData(100, 1.5, 0, 66L)]
    [InlineData(100, 1.5, 1, 100L)]
    [InlineData(100, 1.5, 2, 150L)]
    [InlineData(100, 1.5, 3, 225L)]
    [InlineData(100, 1.5, 60, 2_445_290_894_848L)] // more than 32 bits hold
    [InlineData(100, 1.5, 200, long.MaxValue)]
    [InlineData(100, 1.5, 5000, null)]
    [InlineData(-100, 1.5, 3, null)]
    [InlineData(100, double.NaN, 3, null)]
    public void A_price_grows_and_never_pays_the_player(int cost, double factor, int level, long? expected)
    {
        Start();
        Purse.UpdateCurrency(1000L, CurrencyTypes.Coins);
        var upgrade = Upgrade("Speed", level, cost, factor);
        var price = Owned.Areas.GetPriceFor(upgrade);
        // Above a trillion the digits are not compared: both sides turn into null, and the next
        // line still checks that a price exists just where one is expected.
        Assert.Equal(expected is > 1_000_000_000_000 ? null : expected, price is > 1_000_000_000_000 ? null : price);
        Assert.Equal(expected is null, price is null);
        // A comparison with null is false, so an upgrade without a price must be refused. At 225
        // the purchase succeeds and leaves 775 coins.
        Assert.Equal(expected <= 1000, Owned.Areas.TryPurchaseUpgrade(upgrade, null));
        Assert.Equal(1000f - (expected <= 1000 ? expected.Value : 0), Coins);
    }

    /// <summary>
    /// With stars at 5, 10 and 20, level 12 has two of them and stands 2 of 10 levels into the next
    /// stretch, hence 0.2. Past the last star both ends are 20 and the part is 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 5, 0f)]
    [InlineData(5, 1, 5, 10, 0f)]
    [InlineData(12, 2, 10, 20, 0.2f)]
    [InlineData(25, 3, 20, 20, 1f)]
    public void Levels_of_the_primary_upgrade_earn_stars(int level, int stars, int from, int to, float part)
    {
        Start();
        Assert.Equal(new(stars, level, 3, from, to, part), Area([5, 10, 20], Upgrade("Speed", level)).GetCurrentStarProgress());
    }

    [Fact]
    public void Another_upgrade_may_bar_a_single_step()
    {
        Start();
        var (other, upgrade) = (Upgrade("Strength", level: 4), Upgrade("Speed", level: 2));
        (upgrade.blockedByUpgrade, upgrade.blockedDependencies) = (other, [new PrimaryDependency(3, 5)]);
        var area = Area([5], other, upgrade);
        Purse.UpdateCurrency(10_000L, CurrencyTypes.Coins);
        Assert.True(Owned.Areas.IsUpgradeLocked(upgrade, area, out var reason));
        Assert.Equal("Requires Strength upgrade level 5 to unlock.", reason);
        Assert.False(Owned.Areas.TryPurchaseUpgrade(upgrade, area));
        // Strength goes from 4 to 5, which frees the step of Speed from 2 to 3. The step after
        // that has no dependency, so the lock is gone.
        Assert.True(Owned.Areas.TryPurchaseUpgrade(other, area));
        Assert.True(Owned.Areas.TryPurchaseUpgrade(upgrade, area));
        Assert.False(Owned.Areas.IsUpgradeLocked(upgrade, area, out _));
    }

    [Fact]
    public void The_fighter_and_his_purse_get_what_was_improved()
    {
        using var ring = new Ring();
        var fighter = ring.Stats;
        // Noted before the first purchase, as the bonuses are checked against these values.
        var (damage, hp) = (fighter.Damage, fighter.MaxHP);
        new SceneObject("Purse").Add<CurrenciesHandler>();
        Purse.UpdateCurrency(1_000_000L, CurrencyTypes.Coins);
        foreach (var upgrade in Owned.Areas.Areas.SelectMany(static a => a.Upgrades))
            for (var i = 0; i < 4; i++) Owned.Areas.TryPurchaseUpgrade(upgrade, null);
        var areas = Owned.Areas;
        Assert.True(areas.Bonus(PlayerStatType.damage) > 0f && areas.Bonus(PlayerStatType.maxhp) > 0f && areas.Income > 0f);
        // Bonuses are percentages: 1.5 makes the damage 1.015 times as large.
        Assert.Equal(damage * (1f + areas.Bonus(PlayerStatType.damage) / 100f), fighter.Damage, 0.001f);
        Assert.Equal(hp * (1f + areas.Bonus(PlayerStatType.maxhp) / 100f), fighter.MaxHP, 0.01f);
        Assert.Equal(1f + areas.Income / 100f, Owned.IncomeFactor, 0.0001f);
    }

    [Fact]
    public void A_held_button_buys_faster_and_faster_until_a_star()
    {
        OpenMenu();
        Purse.UpdateCurrency(100_000L, CurrencyTypes.Coins);
        var panel = UpgradePanelUI.Instance!;
        var area = Scene.Find<UpgradeableAreaGO>(includeInactive: true)!;
        panel.Object.GetInParents<UiNode>()!.Transform.Parent!.Object.SetActive(true); // the page
        Loop.Run(0.1f);
        panel.OpenPanel(area);
        Loop.Run(0.1f);
        var (fists, skin) = (area.availableUpgrades[0], area.availableUpgrades[1]);
        // The gaps shrink by 0.04 seconds, so a sixth purchase would be due at about 2.1: letting
        // go at 1.8 leaves five.
        Hold(skin, 1.8f); // at 0, 0.5, 0.96, 1.38 and 1.76 seconds
        Assert.Equal(5, Owned.Areas.GetLevelFor(skin));
        // Five seconds would be enough for many more levels, but the star at level 3 ends the
        // buying although the button is still held.
        Hold(fists, 5f);
        Assert.Equal((3, 1), (Owned.Areas.GetLevelFor(fists), StarLevelManager.TotalStars));
        var left = Coins;

        // The program is killed while the star still flies.
        TestWorld.KillAndLoadSave();
        new SceneObject("Purse").Add<CurrenciesHandler>();
        // Coins, level and star are already in the save when the star sets off, so nothing is lost
        // or paid twice.
        Assert.Equal((left, 3, 1), (Coins, Owned.Areas.GetLevelFor(Owned.Areas.Areas[0].Upgrades[0]), StarLevelManager.TotalStars));
        Assert.Equal(1.5f, Owned.Areas.Bonus(PlayerStatType.damage), 0.001f);

        static void Hold(UpgradeData upgrade, float seconds)
        {
            var card = Scene.ComponentsOf<UpgradeCardUI>().Cast<UpgradeCardUI>().Single(c => c.CardData == upgrade);
            card.StartContinuousPurchase();
            Loop.Run(seconds, 0.01f);
            card.StopContinuousPurchase();
        }
    }

    private static void OpenMenu()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetTutorial("Firslogin", 1);
        SavePrefs.Save();
        TestWorld.Restart();
    }
}
