namespace Korvane.Game.Shop;

public enum InterstitialSource { LevelFail, LevelComplete, StageClear, DungeonClear, Restart, Other }

/// <summary>
/// Advertisements. There is no network for them on a desktop: a full window stands in for each,
/// which the player can finish, leave, or see fail.
/// </summary>
public class AdManager : PersistentSingleton<AdManager>
{
    public float _interstitialCooldownSeconds = 2400f, _firstInterstitialDelaySeconds = 900f;

    public int _energyRewardPerAd = 2, _shopGemRewardPerAd = 50;

    private double _lastShownAt = double.NegativeInfinity;
    private double? _energyUnlockedAt;

    public event Action? OnInterstitialDismissed;

    public int EnergyRewardPerAd => RemoteConfig.GetInstance().GetInt("ad_energy_reward_per_ad", _energyRewardPerAd);
    public int ShopGemRewardPerAd => _shopGemRewardPerAd;

    protected override void Start()
    {
        if (SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey)) EnergyUnlocked();
    }

    /// <summary>The first interstitial comes some time after this.</summary>
    public void EnergyUnlocked() => _energyUnlockedAt = Time.RealNow;

    private bool CanShowInterstitial =>
        _energyUnlockedAt is { } unlockedAt && Time.RealNow - unlockedAt >= _firstInterstitialDelaySeconds
        && Time.RealNow - _lastShownAt >= _interstitialCooldownSeconds
        && ShopManager.Instance is not { IsNoAdsActive: true } && !StandIn.IsOpen;

    public bool TryShowInterstitial(InterstitialSource source)
    {
        if (!CanShowInterstitial) return false;
        _lastShownAt = Time.RealNow;
        StandIn.Show("ADVERTISEMENT", "A short film would play here.", ("CONTINUE", Look.Go, () => OnInterstitialDismissed?.Invoke()));
        return true;
    }

    public void ShowRewardedForEndGameX2Claim(Action<bool> callback) => ShowRewarded(callback, RewardedType.claimx2Fail);
    public void ShowRewardedForSkillStatPanelAllClaim(Action<bool> callback) => ShowRewarded(callback, RewardedType.claimAllSelectables);
    public void ShowRewardedForStatSelectorReroll(Action<bool> callback) => ShowRewarded(callback);

    /// <summary>The energy is paid at once; its icons are only shown.</summary>
    public void ShowRewardedForEnergy(Action<bool> callback) => ShowRewarded(isPaid =>
    {
        if (isPaid)
        {
            if (EnergyHandler.GetInstance() is { } energy) energy.AddEnergy(EnergyRewardPerAd);
            else Log.Error("[AdManager] EnergyHandler is null! Cannot grant energy reward.");
            CurrenciesHandler.GetInstance()?.Spawn2DEnergy(EnergyRewardPerAd, Vector3.One, isFake: true);
        }
        callback(isPaid);
    }, RewardedType.claimNoEnergyReward);

    /// <summary>The gems are paid at once; whoever asked shows their icons.</summary>
    public void ShowRewardedForShopGemReward(Action<bool> callback) => ShowRewarded(isPaid =>
    {
        if (isPaid) CurrenciesHandler.GetInstance()?.UpdateCurrency((long)ShopGemRewardPerAd, CurrencyTypes.ShopGem);
        callback(isPaid);
    }, RewardedType.claimFreeShopGem);

    public void ShowRewardedForPetGemRewardBtn1(Action<bool> callback) => ShowRewarded(callback, RewardedType.claimPetGemButton1);
    public void ShowRewardedForPetGemRewardBtn2(Action<bool> callback) => ShowRewarded(callback, RewardedType.claimPetGemButton2);

    /// <summary>One at a time. The daily count rises only when the film was seen to its end.</summary>
    private void ShowRewarded(Action<bool> callback, RewardedType? counted = null)
    {
        if (StandIn.IsOpen)
        {
            callback(false);
            return;
        }
        StandIn.Show("ADVERTISEMENT", "A short film would play here.\nSee it to the end for the reward.",
            ("SEEN TO THE END", Look.Go, () => Close(true)),
            ("LEAVE EARLY", Look.Quiet, () => Close(false)),
            ("IT FAILS", Look.Alarm, () =>
            {
                ToastMessages.instance?.LoadToast("NO ADVERTISEMENT AVAILABLE", toastType.red);
                Close(false);
            }));

        void Close(bool isPaid)
        {
            if (isPaid)
            {
                _lastShownAt = Time.RealNow;
                if (counted is { } type) GameManager.Instance?.RewardedClaimed(type);
            }
            callback(isPaid);
        }
    }

    public void TrackCrystalUsed(string source, double amount) => Orvanta.Event("crystal_used", (int)amount, source);
}
