/*
 * Checks how steps bought with ring gems become stars and tiers, what they give the fighter, and
 * that gems and steps stay in balance when a purchase is cut short. Open prepares a save, restarts
 * the world on it and shows the ring page; the tests then buy through the controller. A step costs
 * 5 gems, 20 steps make a star and 10 stars make a tier. A quick purchase takes its gems at once,
 * while its steps follow when the flying gems arrive, and many tests look at the time between the
 * two.
 */
namespace Korvane.Tests;

/// <summary>The upgrades of the ring in the real menu.</summary>
public sealed class RingUpgradeTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// These are looked up at each use, because a test may restart the world in the middle and must
    /// then reach the instance of the new one.
    /// </summary>
    private static RingUpgradeController Shop => RingUpgradeController.Instance!;
    private static RingLevelUpSystem Arena => Scene.Find<RingLevelUpSystem>()!;
    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;
    private static float Gems => Purse.GetAmount(CurrencyTypes.RingCurrency);

    /// <summary>
    /// The steps are written to the save before the restart, so that the shop reads them as it
    /// starts. The gems are added afterwards, to the purse of the restarted world.
    /// </summary>
    private static void Open(int steps, int gems, int chapter = 5)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(chapter);
        SavePrefs.SetInt("RingUpgradePurchaseCount", steps);
        SavePrefs.Save();
        TestWorld.Restart();
        Purse.UpdateCurrency((long)gems, CurrencyTypes.RingCurrency);
        BottomMenu.Instance!.SelectTab(InGameUIMenuController.RingUpgradeMenuIndex);
        Loop.Run(0.1f);
    }

    /// <summary>
    /// Traced for 45 steps: two whole stars take 40, the 5 left over are 0.25 of the next star, and
    /// 15 are missing. At 200 the tenth star completes tier 1 and the stars within the tier start
    /// again at 0. A negative count is treated as 0.
    /// </summary>
    [Theory]
    [InlineData(-5, 0, 0, 0, 0f, 20)]
    [InlineData(19, 0, 0, 0, 0.95f, 1)]
    [InlineData(45, 0, 2, 2, 0.25f, 15)]
    [InlineData(199, 0, 9, 9, 0.95f, 1)]
    [InlineData(200, 1, 0, 10, 0f, 20)] // a whole star is missing right after one
    public void Steps_make_stars_and_stars_make_tiers(int steps, int tier, int starsInTier, int stars, float progress, int left)
    {
        var rules = new RingUpgradeSO();
        Assert.Equal((tier, starsInTier, stars, progress, left), (rules.GetSpecialLevel(steps), rules.GetStarLevelInCurrentSpecialLevel(steps),
            rules.GetStarLevel(steps), rules.GetStarProgress(steps), rules.GetRemainingPurchaseCountForNextStar(steps)));
    }

    [Fact]
    public void Traits_of_completed_tiers_add_up()
    {
        var rules = new RingUpgradeSO
        {
            specialUpgrades =
            [
                new() { specialEffect = ItemSpecialEffect.extraArm, valueSpecialEffect = 1f }, new(),
                new() { specialEffect = ItemSpecialEffect.extraArm, valueSpecialEffect = 2f },
            ],
        };
        // The tier is the number of completed tiers: 1 counts the first entry, 3 counts 1 + 2 = 3,
        // and 9 lies past the end of the list and adds nothing more. The empty second entry
        // changes neither the sum nor, below, the number of active upgrades.
        Assert.Equal([0f, 0f, 1f, 1f, 3f, 3f], new[] { -1, 0, 1, 2, 3, 9 }.Select(tier => rules.GetActiveSpecialEffectValue(ItemSpecialEffect.extraArm, tier)));
        Assert.Equal([0, 0, 1, 1, 2, 2], new[] { -1, 0, 1, 2, 3, 9 }.Select(tier => rules.GetActiveSpecialUpgrades(tier).Count));
    }

    [Fact]
    public void A_star_makes_the_fighter_stronger()
    {
        Open(steps: 19, gems: 12);
        var before = PlayerStatController.instance!.MaxHP;
        Shop.BuyUpgrade();
        // The one step costs 5 of the 12 gems and is the 20th, which completes the first star and
        // brings its stats.
        Assert.Equal((20, 7f), (Shop.PurchaseCount, Gems));
        Assert.Equal((10f, 5f, 10f), (Shop.StatValue(PlayerStatType.maxhp), Shop.StatValue(PlayerStatType.damage), Shop.StatValue(PlayerStatType.shield)));
        Assert.Equal(before + 10f, PlayerStatController.instance.MaxHP);
        Assert.Equal(before + 10f, HpBehaviour.Instance!.GetMaxHpValue);
        Shop.BuyUpgrade();
        Shop.BuyUpgrade(); // 2 gems are left
        // The second purchase leaves 7 - 5 = 2 gems, too few for a third, so the count stops at
        // 21.
        Assert.Equal((21, 2f), (Shop.PurchaseCount, Gems));
    }

    [Fact]
    public void The_rest_of_a_star_counts_when_its_gems_have_arrived()
    {
        Open(steps: 45, gems: 100);
        Shop.BuyQuickUpgrade();
        Shop.BuyQuickUpgrade();
        Shop.BuyUpgrade();
        // From 45 to the star at 60 there are 15 steps, which cost 75 of the 100 gems. The gems
        // have gone but the steps have not come yet, and the two further purchases are refused
        // until then.
        Assert.Equal((45, 25f), (Shop.PurchaseCount, Gems));
        Loop.Run(3f);
        Assert.Equal((60, 25f), (Shop.PurchaseCount, Gems));
        Assert.True(Shop.purchaseHoldButton.IsUsable);
    }

    [Fact]
    public void Nothing_paid_is_lost_when_the_player_leaves_or_the_program_ends()
    {
        Open(steps: 45, gems: 200);
        Shop.BuyQuickUpgrade();
        Loop.Run(0.2f);
        SaveManager.Instance!.SaveGame(); // as something bought elsewhere does
        TestWorld.Restart(); // killed
        // The save made in mid-flight has to hold both sides of the purchase: 200 - 75 = 125 gems
        // and the 60 steps they paid for.
        Assert.Equal((60, 125f), (Shop.PurchaseCount, Gems));
        Purse.UpdateCurrency(75L, CurrencyTypes.RingCurrency);

        BottomMenu.Instance!.SelectTab(InGameUIMenuController.RingUpgradeMenuIndex);
        Loop.Run(0.1f);
        Shop.BuyQuickUpgrade();
        BottomMenu.Instance.SelectTab(InGameUIMenuController.FightMenuIndex);
        // From 60 to 80 there are 20 steps for 100 of the 200 gems. Leaving the page books them at
        // once, without waiting for the gems to land.
        Assert.Equal((80, 100f), (Shop.PurchaseCount, Gems));
        Loop.Run(3f); // the gems still in the air add nothing
        TestWorld.Restart();
        Assert.Equal((80, 100f), (Shop.PurchaseCount, Gems));
    }

    [Fact]
    public void A_kill_never_parts_the_gems_from_their_steps()
    {
        Open(steps: 45, gems: 500);
        Shop.BuyUpgrade();
        Loop.Run(0.9f);
        Shop.BuyQuickUpgrade();
        Loop.Run(0.25f); // the first purchase would be written now
        TestWorld.Restart();
        // Whichever purchases reached the save, 5 gems must be missing for each step gained. With
        // the first alone that is 495 + 5 × 1; with both, 60 steps and 425 + 5 × 15. Both make
        // 500.
        Assert.Equal(500f, Gems + 5f * (Shop.PurchaseCount - 45));
    }

    [Fact]
    public void Shop_gems_buy_ring_gems_a_few_times_a_day()
    {
        Open(steps: 0, gems: 0);
        Assert.True(Shop.offerButton.Visible);
        Shop.BuyOffer();
        Assert.Equal(0f, Gems);
        Purse.UpdateCurrency(100L, CurrencyTypes.ShopGem);
        Shop.offerButton.Click();
        // The offer costs 30 shop gems and brings 100 ring gems. The call before it had no shop
        // gems to spend and changed nothing.
        Assert.Equal((100f, 70f), (Gems, Purse.GetAmount(CurrencyTypes.ShopGem)));
        Assert.False(Shop.offerButton.Visible); // there is something to spend
        Loop.Run(3f);
        Assert.Equal(100f, Gems);

        Purse.UpdateCurrency(-100L, CurrencyTypes.RingCurrency);
        // Counting starts at 1 because the purchase above has already used one of the day's
        // claims. With the ring gems gone and the limit reached, the timer takes the place of the
        // offer.
        for (var i = 1; i < GameManager.Instance!.MaxClaimGemRingStar; i++) GameManager.Instance.RewardedClaimed(RewardedType.claimGemRingStar);
        Shop.RefreshPurchaseButton();
        Assert.Equal((false, true), (Shop.offerButton.Visible, Shop.timerButton.Visible));
        GameManager.Instance.ResetAllRewardsPerDay();
        Assert.Equal((true, false), (Shop.offerButton.Visible, Shop.timerButton.Visible));
    }

    [Fact]
    public void A_tap_too_many_on_the_last_step_spends_no_shop_gems()
    {
        Open(steps: 0, gems: 5);
        Purse.UpdateCurrency(100L, CurrencyTypes.ShopGem);
        Shop.purchaseHoldButton.Click();
        Shop.offerButton.Click();
        // The 5 gems pay for one step, and then the offer appears. A click that follows at once is
        // ignored, so the 100 shop gems stay; after two seconds the same click counts.
        Assert.Equal((1, true, 100f), (Shop.PurchaseCount, Shop.offerButton.Visible, Purse.GetAmount(CurrencyTypes.ShopGem)));
        Loop.Run(2f);
        Shop.offerButton.Click();
        Assert.Equal(70f, Purse.GetAmount(CurrencyTypes.ShopGem));
    }

    [Fact]
    public void The_next_ring_arrives_piece_by_piece()
    {
        Open(steps: 60, gems: 0);
        // Ground, ropes and pillars move on to the next model separately. At 80 steps, 4 stars,
        // the ground changes; at 160, 8 stars, the ropes and pillars follow; 280 is 4 stars into
        // the next tier. 5000 steps, 25 tiers, still show index 4.
        foreach (var (steps, ground, ropes) in new[] { (60, 0, 0), (80, 1, 0), (160, 1, 1), (200, 1, 1), (280, 2, 1), (5000, 4, 4) })
        {
            Shop.PurchaseCount = steps;
            Shop.RefreshUI(false);
            Assert.Equal((ground, ropes, ropes), (Shown(m => m.ground), Shown(m => m.chain), Shown(m => m.pillars)));
        }

        static int Shown(Func<RingLevelUpSystem.RingModel, SceneObject> part) => Array.FindIndex(Arena.ringModels, m => part(m).ActiveInHierarchy);
    }

    [Fact]
    public void The_ring_opens_with_the_fourth_stage()
    {
        // Chapters count from 0, so chapter 3 is the fourth stage. The permission follows the
        // saved chapter without a restart.
        Open(steps: 0, gems: 100, chapter: 2);
        Assert.False(Shop.CanPurchaseUpgrade());
        SaveLoadManager.SetChapter(3);
        Assert.True(Shop.CanPurchaseUpgrade());
    }
}
