namespace Korvane.Game.Meta;

/// <summary>Sells the upgrades of the ring, and tells what they are worth. Also the tab that shows them.</summary>
public partial class RingUpgradeController : Singleton<RingUpgradeController>
{
    private const string PurchaseCountKey = "RingUpgradePurchaseCount";

    /// <summary>Stages count from 1.</summary>
    public const int UnlockStage = 4;

    /// <summary>A purchase of several steps is paid at once, but counts only when the player has seen it arrive.</summary>
    private bool hasPendingPurchase;
    private int pendingPreviousPurchaseCount, pendingPurchaseCount;
    private readonly SaveBurst _singleUpgrades;

    public RingUpgradeController() => _singleUpgrades = new SaveBurst(this);

    public required RingUpgradeSO ringUpgradeSO;

    public RingUpgradeSO GetRingUpgradeSO => ringUpgradeSO;

    public static int GetSavedPurchaseCount() => Math.Max(0, SavePrefs.GetInt(PurchaseCountKey));

    public static RingUpgradeSO? GetActiveRingUpgradeSO() => (Instance ?? Scene.Find<RingUpgradeController>(includeInactive: true))?.ringUpgradeSO;

    public int PurchaseCount
    {
        get => GetSavedPurchaseCount();
        set => SavePrefs.SetInt(PurchaseCountKey, Math.Max(0, value));
    }

    public bool IsUnlocked() => SaveLoadManager.GetChapter() + 1 >= UnlockStage;

    public bool CanPurchaseUpgrade() => IsUnlocked() && CanPay(ringUpgradeSO.GetPrice(PurchaseCount));

    private bool CanPay(float price) => CurrenciesHandler.GetInstance() is { } wallet && wallet.CanBuy(price, ringUpgradeSO.currencyType);

    /// <summary>What all stars together add to a stat.</summary>
    public float StatValue(PlayerStatType statType) => ringUpgradeSO.GetIncreaseByPurchaseCount(statType, PurchaseCount);

    /// <summary>Its share of the power rating.</summary>
    public float GetTotalPower()
    {
        var power = 0f;
        foreach (var stat in ringUpgradeSO.stats) power += GameManager.Instance?.playerDB.GetStatPower(stat.typeStat, StatValue(stat.typeStat)) ?? 0f;
        return power;
    }

    /// <summary>One step.</summary>
    public void BuyUpgrade()
    {
        var before = PurchaseCount;
        var price = ringUpgradeSO.GetPrice(before);
        if (hasPendingPurchase || !CanPay(price)) return;
        // A finger still on the button must not go on buying behind the panel of the new ring.
        if (purchaseHoldButton.IsAutoRepeatClick && TalentEarnedPanelHandler.IsAdvanceSequenceActive) return;
        _singleUpgrades.Extend();
        CurrenciesHandler.GetInstance()!.UpdateCurrency(-price, ringUpgradeSO.currencyType);
        PurchaseCount = before + 1;
        TrackTapHoldHintPress();
        ShowPurchase(before, before + 1);
        PlaySingleUpgradeButtonBounce();
        StartSingleUpgradeVisual(before);
        RefreshPurchaseButton();
    }

    /// <summary>What is missing to the next star.</summary>
    public int GetQuickPurchaseAmount() => ringUpgradeSO.GetRemainingPurchaseCountForNextStar(PurchaseCount);

    /// <summary>Every step costs what the next one does.</summary>
    public float GetQuickPurchasePrice(int purchaseAmount) => ringUpgradeSO.GetPrice(PurchaseCount) * Math.Max(0, purchaseAmount);

    /// <summary>The rest of the star at once.</summary>
    public void BuyQuickUpgrade()
    {
        var before = PurchaseCount;
        var amount = GetQuickPurchaseAmount();
        var price = GetQuickPurchasePrice(amount);
        if (hasPendingPurchase || activeSingleUpgradeVisualCount > 0 || !CanPay(price)) return;
        BeginPendingPurchase(before, before + amount);
        CurrenciesHandler.GetInstance()!.UpdateCurrency(-price, ringUpgradeSO.currencyType);
        if (IsShown) PlayPurchaseProgressFeedback(before, before + amount);
        else CompletePendingPurchase();
    }

    public void BeginPendingPurchase(int previousPurchaseCount, int targetPurchaseCount)
    {
        // The save must never hold the payment without the steps.
        if (!hasPendingPurchase) SaveManager.Instance?.BeginMutationSaveBatch();
        hasPendingPurchase = true;
        SetPurchaseButtonsInteractable(false);
        pendingPreviousPurchaseCount = previousPurchaseCount;
        pendingPurchaseCount = Math.Max(targetPurchaseCount, previousPurchaseCount);
    }

    public void CompletePendingPurchase()
    {
        if (!hasPendingPurchase) return;
        hasPendingPurchase = false;
        _feedback?.Stop();
        quickPurchaseProgressTween?.Kill();
        PurchaseCount = pendingPurchaseCount;
        SaveManager.Instance?.EndMutationSaveBatch();
        ShowPurchase(pendingPreviousPurchaseCount, pendingPurchaseCount);
    }

    /// <summary>Shop gems for ring gems, a few times a day. The button shows only while the day has some left.</summary>
    public void BuyOffer()
    {
        if (CurrenciesHandler.GetInstance() is not { } wallet || !wallet.CanBuy(ringUpgradeSO.offerPriceValue, CurrencyTypes.ShopGem))
        {
            NoCrystalPanel.Open();
            return;
        }
        var earned = (long)ringUpgradeSO.offerEarnedPriceValue;
        var from = offerButton.Node.CanvasPosition;
        GameManager.Instance?.RewardedClaimed(RewardedType.claimGemRingStar);
        wallet.UpdateCurrency(-ringUpgradeSO.offerPriceValue, CurrencyTypes.ShopGem);
        wallet.UpdateCurrency(earned, ringUpgradeSO.currencyType);
        AdManager.Instance?.TrackCrystalUsed("ring_upgrade", ringUpgradeSO.offerPriceValue);
        wallet.Spawn2DCurrency(earned, ringUpgradeSO.currencyType, new Vector3(from, 0f), isUI: true, isFake: true);
        RefreshUI(false);
    }

    /// <summary>Whoever shows or uses the fighter's stats learns of the new ones.</summary>
    public void RefreshPlayerStatsAfterPurchase()
    {
        ItemsBonusInGame.Instance?.GetAllBonuses();
        PlayerStatController.instance?.RefreshMaxHpFromStats();
        foreach (var stat in ringUpgradeSO.stats)
        {
            PlayerStatSkillUIControl.Instance?.SetStatValue(stat.typeStat);
            PlayerStatWriter.Instance?.RefreshStat(stat.typeStat);
        }
        ItemPanelHandler.Instance?.SetStatValues();
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
    }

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
