/*
 * Shows the player's energy and whichever offer the day still allows. Start subscribes to energy
 * changes and the daily reset, and both refresh methods recompute their widgets from the current
 * managers instead of keeping state here. Energy is offered in two ways: the advertisement button
 * hands over to AdManager, while the weekly button grants the energy itself once ShopManager
 * agrees. Either way the offers are refreshed afterwards.
 */
using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>Opens when a run cannot be paid, and offers some energy for an advertisement a few times a day.</summary>
public class NoEnergyPanel : Singleton<NoEnergyPanel>
{
    public required KitWindow window;
    /// <summary>
    /// The nullable widgets may be missing; the code that uses them then skips them.
    /// </summary>
    public Label? _energyText, rewardedCounter;
    public KitButton? _goToDungeonButton, _watchAdButton, _weeklyFreeAdButton;

    /// <summary>Takes the place of the offers when those of the day are used up.</summary>
    public UiNode? watchAdButtonTimer;
    public UiNode? weeklyTimerIcon, rewardedTimerIcon;

    /// <summary>
    /// The handler that Start subscribed to, kept so that OnDestroy unsubscribes from that same
    /// one.
    /// </summary>
    private EnergyHandler? _energy;

    public event Action? OnPanelOpened, OnPanelClosed;

    public bool IsOpen => window.IsOpen;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Listens to the window itself, so a closing that does not come through Close is reported,
        // too.
        window.Closed += () => OnPanelClosed?.Invoke();
        _watchAdButton?.Clicked += OnWatchAdButtonClicked;
        _weeklyFreeAdButton?.Clicked += WeeklyButtonClicked;
        _goToDungeonButton?.Clicked += OnGoToDungeonClicked;
    }

    protected override void Start()
    {
        // Without a handler at this point no change is followed, and the text is only renewed when
        // the panel opens.
        if ((_energy = EnergyHandler.GetInstance()) is { } energy) energy.OnEnergyChange += RefreshEnergyText;
        GameManager.OnDailyReset += RefreshRewardedBtnActivation;
        RefreshEnergyText();
        RefreshRewardedBtnActivation();
    }

    protected override void OnDestroy()
    {
        if (_energy.Live() is { } energy) energy.OnEnergyChange -= RefreshEnergyText;
        // The event is static: left subscribed, it would hold the destroyed panel and go on
        // calling it.
        GameManager.OnDailyReset -= RefreshRewardedBtnActivation;
    }

    public static void Open() => Instance?.OpenWindow();

    private void OpenWindow()
    {
        if (IsOpen) return;
        // Nothing here announces that a run or the weekly offer has started or ended, so the state
        // is read again before the window shows.
        RefreshEnergyText();
        RefreshRewardedBtnActivation();
        window.Open();
        OnPanelOpened?.Invoke();
    }

    public void Close() => window.Close();

    public void RefreshEnergyText()
    {
        var energy = EnergyHandler.GetInstance();
        _energyText?.Text = string.Create(CultureInfo.InvariantCulture, $"{energy?.Energy ?? 0}/{energy?.MaxEnergy ?? 0}");
    }

    public void RefreshRewardedBtnActivation()
    {
        // No GameManager counts as nothing left. At 0 the timer replaces both offers; with 2 left
        // and the weekly offer active, only the free button shows, beside "2 LEFT TODAY".
        var left = GameManager.Instance?.GetRewardedLeft(RewardedType.claimNoEnergyReward) ?? 0;
        var isWeekly = ShopManager.Instance is { IsWeeklyAddActive: true };
        watchAdButtonTimer?.Visible = left == 0;
        _watchAdButton?.Node.Visible = left > 0 && !isWeekly;
        _weeklyFreeAdButton?.Node.Visible = left > 0 && isWeekly;
        weeklyTimerIcon?.Visible = isWeekly;
        rewardedTimerIcon?.Visible = !isWeekly;
        _goToDungeonButton?.Node.Visible = CurrentRun.Instance is not { IsStarted: true }; // they would open behind the result of a run
        // A locked button stays visible, and its tap explains what opens it.
        _goToDungeonButton?.IsLocked = !SaveLoadManager.IsUnlocked(DungeonHandler.UnlockSaveKey);
        rewardedCounter?.Text = $"{left} LEFT TODAY";
    }

    public void OnWatchAdButtonClicked()
    {
        // The weekly offer may have started since the last refresh. The tap then only swaps the
        // buttons, and no advertisement is shown.
        if (ShopManager.Instance is { IsWeeklyAddActive: true })
        {
            RefreshRewardedBtnActivation();
            return;
        }
        if (AdManager.Instance is not { } ads)
        {
            Log.Error("[NoEnergyPanel] AdManager.Instance is null!");
            return;
        }
        // Locked before the call, so a second tap cannot ask again and a callback that comes at
        // once can still unlock it.
        SetWatchable(false);
        ads.ShowRewardedForEnergy(_ =>
        {
            // The panel may have been destroyed while the advertisement ran.
            if (IsDestroyed) return;
            SetWatchable(true);
            RefreshRewardedBtnActivation();
        });
    }

    private void SetWatchable(bool isWatchable)
    {
        _watchAdButton?.Interactable = isWatchable;
    }

    public void WeeklyButtonClicked()
    {
        // Checked before TrySpareFilm, so that without a handler no claim is even tried.
        if (EnergyHandler.GetInstance() is not { } energy)
        {
            Log.Error("[AdManager] EnergyHandler is null! Cannot grant energy reward.");
            return;
        }
        if (ShopManager.TrySpareFilm(RewardedType.claimNoEnergyReward))
        {
            var amount = AdManager.Instance?.EnergyRewardPerAd ?? 0;
            // Just one of the two calls is made, so the amount is not granted twice.
            if (CurrenciesHandler.GetInstance() is { } currencies) currencies.Spawn2DEnergy(amount, Vector3.One);
            else energy.AddEnergy(amount);
        }
        RefreshRewardedBtnActivation();
    }

    /// <summary>A dungeon has tickets of its own.</summary>
    public void OnGoToDungeonClicked()
    {
        if (_goToDungeonButton is { IsLocked: true })
        {
            ToastMessages.instance?.LoadToast($"Win stage {StageInducator.StageOf(Feature.Dungeon)} to open this.", toastType.red);
            return;
        }
        Close();
        InGameUIMenuController.instance?.ActivateDungeon();
    }
}
