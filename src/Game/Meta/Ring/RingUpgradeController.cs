namespace Korvane.Game.Meta;

/// <summary>The tab that shows the ring's upgrades and sells them.</summary>
public partial class RingUpgradeController : Singleton<RingUpgradeController>
{
    /// <summary>Stages count from 1.</summary>
    public const int UnlockStage = Unlocks.Ring + 1;

    /// <summary>A purchase of several steps is paid at once, but counts only when the player has seen it arrive.</summary>
    private bool hasPendingPurchase;
    private int pendingPreviousPurchaseCount, pendingPurchaseCount;
    private OwedReward? _owedSteps;
    private readonly SaveBurst _singleUpgrades;

    public RingUpgradeController() => _singleUpgrades = new SaveBurst(this);

    public RingUpgradeSO ringUpgradeSO => Owned.Ring.Rules;
    public RingUpgradeSO GetRingUpgradeSO => ringUpgradeSO;

    public static int GetSavedPurchaseCount() => Owned.Ring.Steps;
    public static RingUpgradeSO GetActiveRingUpgradeSO() => Owned.Ring.Rules;

    public int PurchaseCount
    {
        get => Owned.Ring.Steps;
        set => Owned.Ring.Steps = value;
    }

    public bool IsUnlocked() => Unlocks.IsWon(Unlocks.Ring);

    public bool CanPurchaseUpgrade() => IsUnlocked() && CanPay(Owned.Ring.Price);

    private bool CanPay(float price) => CurrenciesHandler.GetInstance() is { } wallet && wallet.CanBuy(price, ringUpgradeSO.currencyType);

    public float StatValue(PlayerStatType statType) => Owned.Ring.StatValue(statType);
    public float GetTotalPower() => GameManager.Instance is { } game ? Owned.Ring.GetPower(game.playerDB) : 0f;

    /// <summary>One step.</summary>
    public void BuyUpgrade()
    {
        var before = PurchaseCount;
        var price = Owned.Ring.Price;
        if (hasPendingPurchase || !CanPay(price)) return;
        // A finger still on the button must not go on buying behind the panel of the new ring.
        if (purchaseHoldButton.IsAutoRepeatClick && TalentEarnedPanelHandler.IsAdvanceSequenceActive) return;
        _singleUpgrades.Extend();
        CurrenciesHandler.Instance!.Buy(price, ringUpgradeSO.currencyType, () => PurchaseCount = before + 1);
        TrackTapHoldHintPress();
        ShowPurchase(before, before + 1);
        PlaySingleUpgradeButtonBounce();
        StartSingleUpgradeVisual(before);
        RefreshPurchaseButton();
    }

    /// <summary>What is missing to the next star.</summary>
    public int GetQuickPurchaseAmount() => Owned.Ring.StepsToNextStar;

    /// <summary>Every step costs what the next one does.</summary>
    public float GetQuickPurchasePrice(int purchaseAmount) => Owned.Ring.Price * Math.Max(0, purchaseAmount);

    /// <summary>The rest of the star at once.</summary>
    public void BuyQuickUpgrade()
    {
        var before = PurchaseCount;
        var amount = GetQuickPurchaseAmount();
        var price = GetQuickPurchasePrice(amount);
        if (hasPendingPurchase || activeSingleUpgradeVisualCount > 0 || !CanPay(price)) return;
        CurrenciesHandler.Instance!.Buy(price, ringUpgradeSO.currencyType, () => BeginPendingPurchase(before, before + amount));
        if (IsShown) PlayPurchaseProgressFeedback(before, before + amount);
        else CompletePendingPurchase();
    }

    public void BeginPendingPurchase(int previousPurchaseCount, int targetPurchaseCount)
    {
        _owedSteps?.Cancel();
        hasPendingPurchase = true;
        SetPurchaseButtonsInteractable(false);
        pendingPreviousPurchaseCount = previousPurchaseCount;
        pendingPurchaseCount = Math.Max(targetPurchaseCount, previousPurchaseCount);
        // Whoever writes the file meanwhile: it must never hold the payment without the steps.
        _owedSteps = OwedRewards.Add(1f, _ => CompletePendingPurchase(), _ => Owned.Ring.Foresee(pendingPurchaseCount));
    }

    public void CompletePendingPurchase()
    {
        if (!hasPendingPurchase) return;
        hasPendingPurchase = false;
        _feedback?.Stop();
        quickPurchaseProgressTween?.Kill();
        _owedSteps?.Cancel();
        PurchaseCount = pendingPurchaseCount;
        if (IsActiveAndEnabled) ShowPurchase(pendingPreviousPurchaseCount, pendingPurchaseCount); // not while its scene is leaving
    }

    /// <summary>Shop gems for ring gems, a few times a day. The button shows only while the day has some left.</summary>
    public void BuyOffer()
    {
        if (CurrenciesHandler.Instance is not { } wallet) return;
        var earned = (long)ringUpgradeSO.offerEarnedPriceValue;
        var from = offerButton.Node.CanvasPosition;
        if (!NoCrystalPanel.Buy(ringUpgradeSO.offerPriceValue, "ring_upgrade", () =>
            {
                GameManager.Instance?.RewardedClaimed(RewardedType.claimGemRingStar);
                wallet.UpdateCurrency(earned, ringUpgradeSO.currencyType);
            })) return;
        wallet.Spawn2DCurrency(earned, ringUpgradeSO.currencyType, new Vector3(from, 0f), isUI: true, isFake: true);
        RefreshUI(false);
    }

    /// <summary>Whoever shows or uses the fighter's stats learns of the new ones.</summary>
    public void RefreshPlayerStatsAfterPurchase() => ItemsBonusInGame.RefreshFighter();

    protected override void OnApplicationPause(bool paused)
    {
        if (paused) SaveNow();
    }

    protected override void OnApplicationQuit()
    {
        SaveNow();
        base.OnApplicationQuit();
    }

    private void SaveNow()
    {
        var isDue = hasPendingPurchase;
        CompletePendingPurchase();
        _singleUpgrades.End();
        if (isDue) SaveManager.Instance?.SaveGame();
    }
}
