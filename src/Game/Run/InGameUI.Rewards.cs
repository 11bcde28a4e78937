namespace Korvane.Game.Run;

// What the run has earned and how it is paid: once, when the player leaves the panel at its end.
public partial class InGameUI
{
    /// <summary>The panel's own wait for a failing disk is bounded, or the player could never leave.</summary>
    private const float LongestSettlement = 5f;

    /// <summary>Icons pay when they land; by then the last one has, whatever happened to it.</summary>
    private const float RewardFlightTime = 3f;

    public KitButton? rewardedX2Claim, rewardedX2ClaimWeeklyFree, returnFailButton100Gem;
    public KitButton? rewardedX2ClaimComplete, rewardedX2ClaimCompleteWeeklyFree, returnFailButton100GemComplete;

    private OwedReward? _owedRun;
    private double _rewardsLandAt;
    private bool _areRewardActionsLocked, _isBaseSceneRequested, _isFailInterstitialRunning;

    /// <summary>What a pickup yields, after the income upgrades.</summary>
    public int GetCollectedRunRewardAmount(float baseAmount, CurrencyTypes currencyType) => Run.Collect(currencyType, baseAmount);

    public void RegisterRunCurrencyReward(CurrencyTypes type, float amount)
    {
        Run.Earned.Add(type, amount);
        SaveManager.Instance?.RequestSketch();
    }

    /// <summary>For rewards that the giant has already paid.</summary>
    public void RegisterImmediatelyGrantedRunCurrencyReward(CurrencyTypes type, float amount) => Run.Earned.Add(type, amount, isGranted: true);

    /// <summary>For energy that the giant has already paid.</summary>
    public void RegisterRunEnergyReward(int baseAmount, int amount) => Run.Earned.AddEnergy(amount, isGranted: true);

    /// <summary>Chests are earned where they are picked up; here they are only counted for the panel.</summary>
    public void CollectedChestSave(ChestTypes chestType, int amount) => Run.Earned.AddChests(chestType, amount);

    /// <summary>Pays the run with icons that fly from the panel's rows.</summary>
    private void ClaimPendingRunRewards(bool x2)
    {
        if (!Run.TryPay()) return;
        _owedRun?.Cancel();
        (Run.Outcome == RunOutcome.Won ? completeActions : failActions)?.SetTrigger(AnimatorHashHolder.GoHash);
        if (x2)
        {
            _panelSequence?.Stop(); // it may still want to count up to the single amounts
            CountDoubledRowsUp(ShownPanel(false), isTaken: true); // the offer has gone, and with it what it promised
        }
        if (CurrenciesHandler.GetInstance() is not { } currencies) return;
        var panel = ShownPanel(x2);
        foreach (var type in RunRewards.Currencies)
        {
            var amount = Run.GetPayout(type, x2);
            if (amount <= 0) continue;
            _rewardsLandAt = Time.RealNow + RewardFlightTime;
            var from = (x2 && Run.CanDouble(type) ? panel : ShownPanel(false))?.GetRewardPosition(RowOf(type)) ?? default;
            if (type == CurrencyTypes.EventPassCurrency && EventPassController.Instance is { } pass) pass.ShowEndOfRunEventCurrencyReward(amount, from, true);
            else currencies.Spawn2DCurrency(amount, type, from, isUI: true);
        }
        var energy = Run.GetEnergyPayout(x2);
        if (energy <= 0) return;
        _rewardsLandAt = Time.RealNow + RewardFlightTime;
        currencies.Spawn2DEnergy(energy, panel?.GetRewardPosition(EndGameRewardType.Energy) ?? default, isUI: true);
    }

    /// <summary>From its start a run is paid however the program ends: one that is cut short counts as lost. Only who restarts it gives it up.</summary>
    private void OweRunRewards()
    {
        _owedRun?.Cancel();
        _owedRun = OwedRewards.Add(1f, _ => SettleRunRewards(), _ => ForeseeRunRewards());
    }

    /// <summary>A finished chapter is in the save from the blow that ended it, so its rewards must be too.</summary>
    private void ForeseeRunRewards()
    {
        if (Run.IsPaid) return;
        foreach (var type in RunRewards.Currencies)
            if (Run.GetPayout(type, Run.IsDoubled) is > 0 and var amount)
                OwedRewards.Foresee(amount, type);
        OwedRewards.ForeseeEnergy(Math.Max(0, Run.GetEnergyPayout(Run.IsDoubled)));
        KeepReached();
    }

    /// <summary>Pays plainly and at once, without a flight.</summary>
    private void SettleRunRewards()
    {
        if (!Run.TryPay()) return;
        foreach (var type in RunRewards.Currencies)
            if (Run.GetPayout(type, Run.IsDoubled) is > 0 and var amount) CurrenciesHandler.GetInstance()?.UpdateCurrency((long)amount, type);
        if (Run.GetEnergyPayout(Run.IsDoubled) is > 0 and var energy) EnergyHandler.GetInstance()?.AddEnergy(energy);
        KeepReached();
    }

    private void KeepReached()
    {
        if (IsBaseScene && Run.Outcome != RunOutcome.Won) StageInducator.instance?.KeepReached();
    }

    public static EndGameRewardType RowOf(CurrencyTypes type) => type switch
    {
        CurrencyTypes.Gem => EndGameRewardType.Gem,
        CurrencyTypes.RedGem => EndGameRewardType.RedGem,
        CurrencyTypes.PetGem => EndGameRewardType.PetGem,
        CurrencyTypes.ShopGem => EndGameRewardType.ShopGem,
        CurrencyTypes.RingCurrency => EndGameRewardType.RingCurrency,
        CurrencyTypes.EventPassCurrency => EndGameRewardType.EventCurrency,
        _ => EndGameRewardType.Gold,
    };

    private void ForEachX2Button(Action<KitButton> act)
    {
        foreach (var button in (ReadOnlySpan<KitButton?>)[rewardedX2Claim, rewardedX2ClaimWeeklyFree, returnFailButton100Gem,
                     rewardedX2ClaimComplete, rewardedX2ClaimCompleteWeeklyFree, returnFailButton100GemComplete])
            if (button is not null) act(button);
    }

    private void LockEndGameRewardActions()
    {
        _areRewardActionsLocked = true;
        ForEachX2Button(static b => b.Interactable = false);
    }

    private void UnlockX2ClaimActionsForRetry()
    {
        _areRewardActionsLocked = false;
        ForEachX2Button(static b => b.Interactable = true);
    }

    /// <summary>Exactly one way to double is offered: the weekly boost, an advertisement, or shop gems when those of the day are used up.</summary>
    private void FailBtnVisualizer()
    {
        var films = GameManager.Instance?.GetRewardedLeft(RewardedType.claimx2Fail) ?? 0;
        var isAvailable = films > 0;
        var isWeekly = ShopManager.Instance is { IsWeeklyAddActive: true };
        var left = $"{films} LEFT";
        var price = X2Price;
        var canPay = CurrenciesHandler.GetInstance()?.CanBuy(price, CurrencyTypes.ShopGem) ?? false;
        Offer(rewardedX2Claim, isAvailable && !isWeekly, "ad", left);
        Offer(rewardedX2ClaimComplete, isAvailable && !isWeekly, "ad", left);
        Offer(rewardedX2ClaimWeeklyFree, isAvailable && isWeekly, "", left);
        Offer(rewardedX2ClaimCompleteWeeklyFree, isAvailable && isWeekly, "", left);
        Offer(returnFailButton100Gem, !isAvailable, nameof(CurrencyTypes.ShopGem), price.ToUnitString(), canPay);
        Offer(returnFailButton100GemComplete, !isAvailable, nameof(CurrencyTypes.ShopGem), price.ToUnitString(), canPay);
    }

    private void Offer(KitButton? button, bool isShown, string icon, string text, bool canPay = true)
    {
        if (button is null) return;
        button.Visible = isShown;
        button.Interactable = !_areRewardActionsLocked;
        button.ShowPrice(icon, text, canPay);
    }

    private static int X2Price => (int)RemoteHelper.GetInstance().GetCrystalValueForEndGameX2();

    // The buttons of the panels

    public void LoadNextLevel()
    {
        if (isLoading || _areRewardActionsLocked) return;
        LockEndGameRewardActions();
        ClaimPendingRunRewards(x2: false);
        StartRoutine(NextRun());
    }

    public void SkipDoubleLoot() => LoadBaseScene();

    public void LoadBaseScene()
    {
        if (isLoading || _isBaseSceneRequested) return;
        _isBaseSceneRequested = true;
        LockEndGameRewardActions();
        ClaimPendingRunRewards(x2: false);
        StartRoutine(NextRun());
    }

    public void LoadBaseSceneAfterFailInterstitial()
    {
        if (isLoading || _isFailInterstitialRunning || _isBaseSceneRequested) return;
        LockEndGameRewardActions();
        _isFailInterstitialRunning = true;
        ClaimPendingRunRewards(x2: false);
        StartRoutine(ShowFailInterstitialAfterRewardSettlement());
    }

    private IEnumerator<Wait> ShowFailInterstitialAfterRewardSettlement()
    {
        var giveUp = Time.RealNow + LongestSettlement;
        yield return Wait.Until(() => Time.RealNow > giveUp
            || CurrenciesHandler.GetInstance() is not { HasPendingFloatingRewardSaveBatches: true }
            && SaveManager.Instance is not { HasPendingMutationSave: true });
        if (AdManager.Instance is { } ads)
        {
            ads.OnInterstitialDismissed += ContinueAfterFailInterstitial;
            if (ads.TryShowInterstitial(InterstitialSource.LevelFail)) yield break;
        }
        ContinueAfterFailInterstitial();
    }

    private void ContinueAfterFailInterstitial()
    {
        ForgetInterstitial();
        _isFailInterstitialRunning = false;
        LoadBaseScene();
    }

    private void ForgetInterstitial()
    {
        AdManager.Instance?.OnInterstitialDismissed -= ContinueAfterFailInterstitial;
    }

    // A panel that is open at midnight offers the films of the new day.
    protected override void OnEnable() => GameManager.OnDailyReset += FailBtnVisualizer;
    protected override void OnDisable() => GameManager.OnDailyReset -= FailBtnVisualizer;

    protected override void OnDestroy() => ForgetInterstitial();

    public void CompleteX2RewardClaim()
    {
        if (_areRewardActionsLocked || AdManager.Instance is not { } ads) return;
        LockEndGameRewardActions();
        ads.ShowRewardedForEndGameX2Claim(isPaid =>
        {
            if (isPaid) PayDoubledAndLeave();
            else UnlockX2ClaimActionsForRetry();
        }, earned: () => Run.IsDoubled = true);
    }

    public void CompleteX2RewardWShopGem()
    {
        if (_areRewardActionsLocked) return;
        NoCrystalPanel.Buy(X2Price, "level_end_x2", () =>
        {
            LockEndGameRewardActions();
            PayDoubledAndLeave();
        });
    }

    public void CompleteWeeklyBtnClaimX2()
    {
        if (_areRewardActionsLocked) return;
        if (!ShopManager.TrySpareFilm(RewardedType.claimx2Fail))
        {
            FailBtnVisualizer();
            return;
        }
        LockEndGameRewardActions();
        PayDoubledAndLeave();
    }

    private void PayDoubledAndLeave()
    {
        ClaimPendingRunRewards(x2: true);
        Invoke(nameof(LoadBaseScene), LoadBaseScene, 0.2f);
    }
}
