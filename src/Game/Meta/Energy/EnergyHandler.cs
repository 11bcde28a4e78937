/*
 * Drives the energy balance from a scene: in each frame it lets the balance grow and then writes
 * amount and countdown to the frame. The numbers live in Owned.Energy, and this component only
 * forwards calls to it. While enabled it passes the balance's events on as its own, so its
 * listeners depend on it being enabled.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>Lets the energy grow while its scene lives, and shows it.</summary>
public class EnergyHandler : Component
{
    private static EnergyHandler? instance;

    public event Action? OnEnergyChange;

    /// <summary>Energy was paid for a run; tells how much.</summary>
    public event Action<int>? OnEnergyUsed;

    public EnergyFrame? energyFrame;

    /// <summary>
    /// The balance subscribed to in OnEnable, so that OnDisable removes the handlers from that same
    /// object.
    /// </summary>
    private EnergyBalance? _energy;
    /// <summary>
    /// Keeps the missing frame from being logged again in each Update.
    /// </summary>
    private bool _isFrameMissed;

    public int maxEnergy => Owned.Energy.UsualMax;
    public int maxEnergyWeekly => Owned.Energy.MaxWithBoost;
    public int regenAmount => Owned.Energy.Growth;
    public float regenInterval => Owned.Energy.Interval;
    public int MaxEnergy => Owned.Energy.Max;

    public int Energy
    {
        get => Owned.Energy.Amount;
        // Writes the amount directly, with negatives raised to 0. It neither raises OnEnergyChange
        // nor asks for a save; AddEnergy does both when the amount changes.
        set => Owned.Energy.Amount = value;
    }

    public DateTime LastRegenDate
    {
        get => Owned.Energy.LastGrowth;
        set => Owned.Energy.LastGrowth = value;
    }

    public static EnergyHandler? GetInstance() => Scene.Cached(ref instance);

    protected override void OnCreate()
    {
        instance = this;
        // A frame assigned beforehand wins. The search includes inactive objects, since the
        // counter may be hidden at this moment.
        energyFrame ??= Scene.Find<EnergyFrame>(includeInactive: true);
    }

    // Panels listen here: they may leave after their scene, and the balance outlives both.
    protected override void OnEnable()
    {
        _energy = Owned.Energy;
        _energy.Changed += ReportChange;
        _energy.Used += ReportUse;
    }

    protected override void OnDisable()
    {
        _energy!.Changed -= ReportChange; // set when enabled
        _energy.Used -= ReportUse;
    }

    protected override void Update()
    {
        // Growth comes first, so the texts show the new amount and the countdown to the following
        // step in the same frame.
        TryRegen();
        UpdateUI();
    }

    public void TryRegen() => Owned.Energy.Grow();
    public void AddEnergy(int amount) => Owned.Energy.Add(amount);
    public void ChangeEnergy(int amount) => Owned.Energy.Add(amount);
    public bool IsWeeklyEnergyActive() => ShopManager.Instance is { IsWeeklyAddActive: true };
    public void SaveLastRegenTime(DateTime time) => LastRegenDate = time;

    /// <summary>Pays for a run. Says so when there is not enough.</summary>
    public bool UseEnergy(int amount)
    {
        // The balance takes the energy only when there is enough; on success OnEnergyUsed is
        // raised through ReportUse before this returns.
        if (Owned.Energy.TryUse(amount)) return true;
        ToastMessages.instance?.LoadToast("NOT ENOUGH ENERGY!", toastType.red);
        return false;
    }

    private void ReportUse(int amount) => OnEnergyUsed?.Invoke(amount);

    private void ReportChange()
    {
        // Changes may arrive when the frame is gone. The pop is then skipped without a log entry,
        // and listeners are still told.
        energyFrame.Live()?.PlayPopAnimation();
        OnEnergyChange?.Invoke();
    }

    public void ShowEnergyUI() => FindFrame()?.ShowEnergyUI();
    public void HideEnergyUI() => FindFrame()?.HideEnergyUI();

    public void UpdateUI()
    {
        if (FindFrame() is not { } frame) return;
        var cap = MaxEnergy;
        frame.SetEnergy(Energy, cap);
        // Rewards can lift the amount above the cap: 30 of 25 also reads "Full", while 20 of 25
        // shows the countdown.
        if (Energy >= cap) frame.SetTimerText("Full");
        else frame.SetTimer((float)Owned.Energy.UntilGrowth.TotalSeconds);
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
        // Fractions are dropped: 59.9 gives "00:59", and 3725 gives "01:02:05".
        var s = (int)MathF.Floor(seconds);
        return s < 3600
            ? string.Create(CultureInfo.InvariantCulture, $"{s % 3600 / 60:00}:{s % 60:00}")
            : string.Create(CultureInfo.InvariantCulture, $"{s / 3600:00}:{s % 3600 / 60:00}:{s % 60:00}");
    }
}
