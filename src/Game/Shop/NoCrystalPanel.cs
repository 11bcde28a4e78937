namespace Korvane.Game.Shop;

/// <summary>Opens when shop gems are short, with those that the day gives: the first for nothing, more for advertisements.</summary>
public class NoCrystalPanel : Singleton<NoCrystalPanel>
{
    private const int FreeGems = 50;

    public required KitWindow window;
    public required KitButton freeClaim, rewardedClaim, weeklyRewardedClaim;

    /// <summary>Takes the place of the offers when those of the day are used up.</summary>
    public required UiNode rewardedTimer, weeklyTimerIcon, rewardedTimerIcon;
    public required Label rewardedCounter, rewardedCounterWeekly;

    public event Action? OnPanelOpened, OnPanelClosed;

    public bool IsOpen => window.IsOpen;

    protected override void OnCreate()
    {
        base.OnCreate();
        window.Closed += () => OnPanelClosed?.Invoke();
        freeClaim.Clicked += FreeShopGemClaim;
        weeklyRewardedClaim.Clicked += FreeShopGemClaim;
        rewardedClaim.Clicked += RewardedStartShopGemClaim;
    }

    protected override void OnEnable() => GameManager.OnDailyReset += CheckRewardedAndFreeButtons;
    protected override void OnDisable() => GameManager.OnDailyReset -= CheckRewardedAndFreeButtons;

    public static void Open() => Instance?.OpenWindow();

    private void OpenWindow()
    {
        if (IsOpen) return;
        window.Open();
        OnPanelOpened?.Invoke();
        CheckRewardedAndFreeButtons();
    }

    public void Close() => window.Close();

    public void CheckRewardedAndFreeButtons()
    {
        var claimed = SaveLoadManager.GetCalimedRewardedDaily(RewardedType.claimFreeShopGem);
        var canClaim = GameManager.Instance?.CanRewardedActive(RewardedType.claimFreeShopGem) ?? false;
        var isWeekly = ShopManager.Instance is { IsWeeklyAddActive: true };
        freeClaim.Visible = claimed == 0;
        rewardedClaim.Visible = claimed > 0 && canClaim && !isWeekly;
        weeklyRewardedClaim.Visible = claimed > 0 && canClaim && isWeekly;
        rewardedTimer.Visible = claimed > 0 && !canClaim;
        weeklyTimerIcon.Visible = isWeekly;
        rewardedTimerIcon.Visible = !isWeekly;
        var left = (GameManager.Instance?.GetRewardedMaxValues(RewardedType.claimFreeShopGem) ?? 0) - claimed;
        rewardedCounter.Text = rewardedCounterWeekly.Text = $"{left} LEFT";
    }

    public void FreeShopGemClaim()
    {
        if (SaveLoadManager.GetCalimedRewardedDaily(RewardedType.claimFreeShopGem) > 0 && GameManager.Instance?.CanRewardedActive(RewardedType.claimFreeShopGem) != true) return;
        FlyGems(FreeGems, isFake: false);
        GameManager.Instance?.RewardedClaimed(RewardedType.claimFreeShopGem);
        CheckRewardedAndFreeButtons();
    }

    public void RewardedStartShopGemClaim() => AdManager.Instance?.ShowRewardedForShopGemReward(isPaid =>
    {
        if (!isPaid) return;
        FlyGems(AdManager.Instance?.ShopGemRewardPerAd ?? 0, isFake: true);
        CheckRewardedAndFreeButtons();
    });

    private void FlyGems(int amount, bool isFake) =>
        CurrenciesHandler.GetInstance()?.Spawn2DCurrency(amount, CurrencyTypes.ShopGem, new Vector3(window.Body.CanvasPosition, 0f), isUI: true, isFake);
}
