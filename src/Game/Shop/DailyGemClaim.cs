namespace Korvane.Game.Shop;

/// <summary>The shop gems that each day gives: the first for nothing, more for advertisements, or for nothing again with the weekly boost.</summary>
public class DailyGemClaim : Component
{
    private const float RestAfterFree = 0.6f;

    public required KitButton freeClaim, rewardedClaim, weeklyRewardedClaim;

    /// <summary>Takes the place of the offers when those of the day are used up.</summary>
    public required UiNode rewardedTimer, weeklyTimerIcon, rewardedTimerIcon;
    public required Label rewardedCounter, rewardedCounterWeekly;

    protected override void OnCreate()
    {
        freeClaim.Clicked += FreeShopGemClaim;
        weeklyRewardedClaim.Clicked += FreeShopGemClaim;
        rewardedClaim.Clicked += RewardedStartShopGemClaim;
    }

    protected override void OnEnable()
    {
        GameManager.OnDailyReset += CheckRewardedAndFreeButtons;
        rewardedClaim.Interactable = true;
        CheckRewardedAndFreeButtons();
    }

    protected override void OnDisable() => GameManager.OnDailyReset -= CheckRewardedAndFreeButtons;

    public void CheckRewardedAndFreeButtons()
    {
        if (GameManager.Instance is not { } game) return;
        var claimed = SaveLoadManager.GetCalimedRewardedDaily(RewardedType.claimFreeShopGem);
        var left = game.GetRewardedLeft(RewardedType.claimFreeShopGem);
        var isWeekly = ShopManager.Instance is { IsWeeklyAddActive: true };
        freeClaim.Visible = claimed == 0;
        rewardedClaim.Visible = claimed > 0 && left > 0 && !isWeekly;
        weeklyRewardedClaim.Visible = claimed > 0 && left > 0 && isWeekly;
        rewardedTimer.Visible = claimed > 0 && left == 0;
        weeklyTimerIcon.Visible = isWeekly;
        rewardedTimerIcon.Visible = !isWeekly;
        rewardedCounter.Text = rewardedCounterWeekly.Text = $"{left} LEFT";
    }

    public void FreeShopGemClaim()
    {
        if (SaveLoadManager.GetCalimedRewardedDaily(RewardedType.claimFreeShopGem) == 0)
            GameManager.Instance?.RewardedClaimed(RewardedType.claimFreeShopGem);
        else if (!ShopManager.TrySpareFilm(RewardedType.claimFreeShopGem))
        {
            CheckRewardedAndFreeButtons();
            return;
        }
        StartRoutine(RestFilms());
        FlyGems(FilmTable.ShopGems, isFake: false);
        ShowClaimed();
    }

    /// <summary>The film comes up under a finger that has just tapped the free gems, perhaps twice.</summary>
    private IEnumerator<Wait> RestFilms()
    {
        rewardedClaim.Interactable = false;
        yield return Wait.RealSeconds(RestAfterFree);
        rewardedClaim.Interactable = true;
    }

    public void RewardedStartShopGemClaim() => AdManager.Instance?.ShowRewardedForShopGemReward(isPaid =>
    {
        if (!isPaid || IsDestroyed) return; // the gems are paid already
        FlyGems(AdManager.Instance?.ShopGemRewardPerAd ?? 0, isFake: true);
        ShowClaimed();
    });

    private void ShowClaimed()
    {
        CheckRewardedAndFreeButtons();
        InGameUIMenuController.instance?.menuChangedAction?.Invoke(); // the menu's dot looks again
    }

    private void FlyGems(int amount, bool isFake) =>
        CurrenciesHandler.GetInstance()?.Spawn2DCurrency(amount, CurrencyTypes.ShopGem, new Vector3(freeClaim.Node.CanvasPosition, 0f), isUI: true, isFake);
}
