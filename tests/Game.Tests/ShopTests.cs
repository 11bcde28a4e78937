namespace Korvane.Tests;

public sealed class ShopTests
{
    private DateTimeOffset _now = new(2031, 5, 20, 12, 0, 0, TimeSpan.Zero);

    private PlayedGame Open(bool hasStore = true)
    {
        var game = new PlayedGame(() =>
        {
            Clock.Source = () => _now;
            SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
            if (hasStore) PlayedGame.OpenStore();
        });
        PlayedGame.Tap("Shop");
        Loop.Run(0.5f);
        return game;
    }

    private static void Buy(string button, string answer = "TAKE IT FREE")
    {
        PlayedGame.Tap(button);
        PlayedGame.Tap(answer);
        Loop.Run(4f);
    }

    [Fact]
    public void Packs_fly_to_the_player_when_they_are_taken_and_never_else()
    {
        using var game = Open();
        var failures = new List<string>();
        ShopManager.Instance!.OnShopPurchaseFailed += (_, reason) => failures.Add(reason);
        Buy("BuyShopGemPack1000", "CANCEL");
        Buy("BuyShopGemPack1000", "IT FAILS");
        Assert.Equal(["UserCancelled", "StoreUnavailable"], failures);
        Assert.Equal(0f, PlayedGame.Balance(CurrencyTypes.ShopGem));
        Buy("BuyShopGemPack1000");
        Assert.Equal(1000f, PlayedGame.Balance(CurrencyTypes.ShopGem));
        var energy = EnergyHandler.GetInstance()!.Energy;
        Buy("BuyEnergyPack15");
        Assert.Equal(energy + 15, EnergyHandler.GetInstance()!.Energy);
        Assert.Equal(2, SaveManager.Instance!.Data.shop.totalIapCount);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_owns_no_ads_is_offered_the_boost_which_ends_after_a_week()
    {
        using var game = Open();
        Buy("BuyNoAds");
        var panel = ShopPanel.Instance!;
        Assert.Equal((false, true), (panel._noAdsHolder.Visible, panel._weeklyAdsHolder.Visible));
        var states = new List<bool>();
        WeeklyShopManager.Instance!.OnWeeklyAdsStatusChanged += states.Add;
        Buy("BuyWeekly");
        Assert.True(ShopManager.Instance!.IsWeeklyAddActive);
        _now = _now.AddSeconds(1);
        Loop.Run(1.1f);
        Assert.NotNull(UiSystem.Find("6d 23h 59m 59s"));
        _now = _now.AddDays(7);
        Loop.Run(2.5f);
        Assert.Equal([true, false], states);
        Assert.NotNull(UiSystem.Find("BuyWeekly"));
    }

    [Fact]
    public void The_boost_gives_the_energy_of_a_days_films_and_no_more()
    {
        using var game = Open();
        WeeklyShopManager.Instance!.ActivateFromPurchase();
        var energy = EnergyHandler.GetInstance()!.Energy;
        var films = GameManager.Instance!.MaxRewardedNoEnergyReward;
        for (var click = 0; click < films + 2; click++) NoEnergyPanel.Instance!.WeeklyButtonClicked();
        Loop.Run(4f);
        Assert.Equal(energy + films * AdManager.Instance!.EnergyRewardPerAd, EnergyHandler.GetInstance()!.Energy);
    }

    [Theory]
    [InlineData(RewardedType.claimx2Fail)]
    [InlineData(RewardedType.claimAllSelectables)]
    [InlineData(RewardedType.claimFreeShopGem)]
    [InlineData(RewardedType.claimPetGemButton1)]
    [InlineData(RewardedType.claimPetGemButton2)]
    [InlineData(RewardedType.claimDungeon1)]
    public void Whatever_the_boost_gives_counts_like_a_film_and_ends_with_it(RewardedType type)
    {
        using var game = Open();
        var boost = WeeklyShopManager.Instance!;
        boost.ActivateFromPurchase();
        var claim = OfferOf(game, type);
        var before = SaveLoadManager.GetCalimedRewardedDaily(type);
        _now = _now.AddDays(7); // with the offer still in sight
        claim();
        Assert.Equal(before, SaveLoadManager.GetCalimedRewardedDaily(type));
        boost.ActivateFromPurchase();
        claim();
        Assert.Equal(before + 1, SaveLoadManager.GetCalimedRewardedDaily(type));
    }

    /// <summary>Opens what offers it, and returns the tap that takes it.</summary>
    private static Action OfferOf(PlayedGame game, RewardedType type)
    {
        switch (type)
        {
            case RewardedType.claimx2Fail:
                game.Lose();
                return game.Screen.CompleteWeeklyBtnClaimX2;
            case RewardedType.claimAllSelectables:
                game.Screen.StartLevel();
                StatSelector.instance!.LoadingPanel(isReroll: false);
                return StatSelector.instance.WeeklyFreeReward;
            case RewardedType.claimFreeShopGem:
                ShopPanel.Instance!.claim.FreeShopGemClaim(); // the day's first needs no boost
                return ShopPanel.Instance.claim.FreeShopGemClaim;
            case RewardedType.claimPetGemButton1:
                return SkillHandler.Instance!.ClaimRewardWeeklySingle;
            case RewardedType.claimPetGemButton2:
                return SkillHandler.Instance!.ClaimRewardWeeklyMultiple;
            default:
                DungeonHandler.instance!.SelectDungeon(DungeonHandler.instance.Dungeons.First(d => d.dungeonInfo.rewardedType == type));
                return DungeonHandler.instance.infoPopUp!.RewardedPlayWeekly;
        }
    }

    [Fact]
    public void What_was_bought_for_good_outlives_the_save()
    {
        using var game = Open();
        Buy("BuyNoAds");
        SaveManager.Instance!.Data.shop = new ShopSaveData();
        Assert.True(ShopManager.Instance!.IsNoAdsActive);
        ShopManager.Instance.RestorePurchases();
        Assert.True(ShopManager.Instance.IsSavedNoAdsActive);
    }

    [Fact]
    public void Players_get_the_gifts_and_nothing_that_has_a_price()
    {
        using var game = Open(hasStore: false);
        PlayedGame.Tap("BuyShopGemPack1000");
        Loop.Run(0.1f);
        Assert.NotNull(UiSystem.Find("Store not ready, please try again."));
        Assert.False(IapLoadingPanel.Instance!._iapLoadingRoot.Visible);
        Assert.Equal(Look.Quiet, UiSystem.Find("BuyShopGemPack1000")!.Value.Node.Object.Get<KitButton>()!.Look);
        PlayedGame.Tap("FreeGems");
        Loop.Run(3f);
        Assert.Equal(50f, PlayedGame.Balance(CurrencyTypes.ShopGem));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_purchase_that_is_reported_twice_pays_once()
    {
        using var game = Open();
        var shop = ShopManager.Instance!;
        var purchase = new StorePurchase("korvane_shopgem_pack_1000", "t1");
        Assert.Equal(PurchaseResult.Pending, shop.ProcessPurchase(purchase));
        Assert.Equal(PurchaseResult.Complete, shop.ProcessPurchase(purchase));
        Loop.Run(4f);
        Assert.Equal(1000f, PlayedGame.Balance(CurrencyTypes.ShopGem));
    }

    [Fact]
    public void Each_day_gives_crystals_once_free_and_then_for_films()
    {
        using var game = Open();
        PlayedGame.Tap("FreeGems");
        Loop.Run(3f);
        FilmTaps.Await();
        for (var i = 0; i < 2; i++)
        {
            PlayedGame.Tap("WatchForGems");
            FilmTaps.SeeToTheEnd();
            Loop.Run(3f);
        }
        Assert.Equal(150f, PlayedGame.Balance(CurrencyTypes.ShopGem));
        var claim = ShopPanel.Instance!.claim;
        Assert.True(claim.rewardedTimer.Visible);
        GameManager.Instance!.ResetAllRewardsPerDay();
        Assert.Equal((true, false), (claim.freeClaim.Visible, claim.rewardedTimer.Visible));
    }
}
