using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>The energy that runs cost. It grows back with the time of the clock on the wall, also while the game is closed.</summary>
public class EnergyHandler : Component, ISaveable
{
    private static EnergyHandler? instance;

    public event Action? OnEnergyChange;

    /// <summary>Energy was paid for a run; tells how much.</summary>
    public event Action<int>? OnEnergyUsed;

    public EnergyFrame? energyFrame;

    /// <summary>Where growing back ends. Rewards may lift the balance above it.</summary>
    public int maxEnergy = 25;
    public int maxEnergyWeekly = 25, regenAmount = 3;

    /// <summary>Seconds.</summary>
    public float regenInterval = 60f;

    private bool _isFrameMissed;

    public int Energy { get; set; }

    /// <summary>UTC; the next step comes one interval later.</summary>
    public DateTime LastRegenDate { get; set; }

    private float Interval => Math.Max(1f, regenInterval);

    public int MaxEnergy => IsWeeklyEnergyActive() ? maxEnergyWeekly : maxEnergy;

    public static EnergyHandler? GetInstance() => Scene.Cached(ref instance);

    protected override void OnCreate()
    {
        instance = this;
        energyFrame ??= Scene.Find<EnergyFrame>(includeInactive: true);
    }

    protected override void OnEnable()
    {
        LoadRemoteConfig(); // before the save: a new player starts with the cap
        OrvantaCore.onRemoteConfigLoaded += LoadRemoteConfig;
        SaveManager.Instance?.Register(this);
    }

    protected override void OnDisable()
    {
        OrvantaCore.onRemoteConfigLoaded -= LoadRemoteConfig;
        SaveManager.Instance?.Unregister(this);
    }

    public void LoadRemoteConfig()
    {
        var remote = RemoteConfig.GetInstance();
        maxEnergy = Cap("max_energy", maxEnergy);
        maxEnergyWeekly = Cap("max_energy_weeklyFree", 2 * maxEnergy);
        regenAmount = remote.GetInt("regen_amount", regenAmount);
        regenInterval = remote.GetInt("regen_interval", (int)regenInterval);

        // Below the price of a run nobody could ever play again.
        int Cap(string key, int otherwise) => remote.GetInt(key, otherwise) is var cap && cap >= EnergyTable.Runs[0].Energy ? cap : otherwise;
    }

    public bool IsWeeklyEnergyActive() => ShopManager.Instance is { IsWeeklyAddActive: true };

    public void OnLoad(SaveData data)
    {
        Energy = Math.Max(0, data.isEnergySetted ? data.energy : MaxEnergy);
        LastRegenDate = DateTime.TryParse(data.lastRegenDate, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var saved)
            ? saved.ToUniversalTime() : Clock.UtcNow;
    }

    public void OnSave(SaveData data)
    {
        data.energy = Energy;
        data.lastRegenDate = LastRegenDate.ToString("o", CultureInfo.InvariantCulture);
        data.isEnergySetted = true;
    }

    protected override void Update()
    {
        TryRegen();
        UpdateUI();
    }

    public void TryRegen()
    {
        var cap = MaxEnergy;
        if (Energy >= cap) return;
        var elapsed = (Clock.UtcNow - LastRegenDate).TotalSeconds;
        // The clock was set back: waiting for the old date could take years.
        if (elapsed < 0.0) LastRegenDate = Clock.UtcNow;
        var interval = Interval;
        if (elapsed < interval) return;
        var intervals = Math.Floor(elapsed / interval);
        var gain = (int)Math.Min(cap - Energy, regenAmount * intervals);
        if (gain < 1) return;
        energyFrame.Live()?.PlayPopAnimation();
        Energy += gain;
        if (Energy < cap) LastRegenDate += TimeSpan.FromSeconds(interval * intervals);
        ReportChange();
    }

    public void AddEnergy(int amount) => ChangeEnergy(amount);

    /// <summary>Also where there is no handler, as in a dungeon: the next one finds it in the save.</summary>
    public static void Give(int amount)
    {
        if (GetInstance() is { } handler) handler.AddEnergy(amount);
        else if (SaveManager.Instance is { Data.isEnergySetted: true } saves)
        {
            saves.Data.energy = (int)Math.Clamp((long)saves.Data.energy + amount, 0L, int.MaxValue);
            saves.RequestSaveAfterMutation();
        }
    }

    public void ChangeEnergy(int amount)
    {
        var old = Energy;
        Energy = (int)Math.Clamp((long)old + amount, 0L, int.MaxValue);
        if (Energy == old) return;
        energyFrame.Live()?.PlayPopAnimation();
        var cap = MaxEnergy;
        if (old >= cap && Energy < cap) SaveLastRegenTime(Clock.UtcNow);
        ReportChange();
    }

    /// <summary>Pays for a run. False when there is not enough.</summary>
    public bool UseEnergy(int amount)
    {
        if (Energy < amount)
        {
            ToastMessages.instance?.LoadToast("Not enough energy!", toastType.red);
            return false;
        }
        ChangeEnergy(-amount);
        OnEnergyUsed?.Invoke(amount);
        return true;
    }

    public void SaveLastRegenTime(DateTime time) => LastRegenDate = time;

    private void ReportChange()
    {
        SaveManager.Instance?.RequestSaveAfterMutation();
        OnEnergyChange?.Invoke();
    }

    public void ShowEnergyUI() => FindFrame()?.ShowEnergyUI();
    public void HideEnergyUI() => FindFrame()?.HideEnergyUI();

    public void UpdateUI()
    {
        if (FindFrame() is not { } frame) return;
        var cap = MaxEnergy;
        frame.SetEnergy(Energy, cap);
        if (Energy >= cap) frame.SetTimerText("Full");
        else frame.SetTimer((float)(LastRegenDate.AddSeconds(Interval) - Clock.UtcNow).TotalSeconds);
    }

    private EnergyFrame? FindFrame()
    {
        if (energyFrame.Live() is { } frame) return frame;
        if (!_isFrameMissed) Log.Error("[EnergyHandler] EnergyFrame is not assigned. Place one on a canvas.");
        _isFrameMissed = true;
        return null;
    }

    /// <summary>Minutes and seconds, from an hour on with the hours before them.</summary>
    public static string FormatTime(float seconds)
    {
        var s = (int)MathF.Floor(seconds);
        return s < 3600
            ? string.Create(CultureInfo.InvariantCulture, $"{s % 3600 / 60:00}:{s % 60:00}")
            : string.Create(CultureInfo.InvariantCulture, $"{s / 3600:00}:{s % 3600 / 60:00}:{s % 60:00}");
    }
}
