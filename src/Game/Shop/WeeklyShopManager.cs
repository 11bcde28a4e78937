using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>
/// The boost of a week: rewards without advertisements, more energy and triple speed. Its end is stored as a date, so it runs on
/// while the game is closed.
/// </summary>
public class WeeklyShopManager : PersistentSingleton<WeeklyShopManager>
{
    private const float RefreshInterval = 1f;

    /// <summary>Stands on the menu's button while the boost runs.</summary>
    public Label? timerForWeelyDeactiveBtn;

    private float refreshTimer;
    private bool lastActiveState;

    public event Action<bool>? OnWeeklyAdsStatusChanged;

    /// <summary>Every second, with what is left.</summary>
    public event Action<TimeSpan>? OnWeeklyAdsTimeChanged;

    private static ShopSaveData? Saved => SaveManager.Instance?.Data.shop;

    public bool IsWeeklyAdsActive => GetRemainingTime() > TimeSpan.Zero;

    protected override void OnCreate()
    {
        base.OnCreate();
        lastActiveState = IsWeeklyAdsActive;
    }

    protected override void Start() => BroadcastState(isForced: false);

    protected override void Update()
    {
        refreshTimer -= Time.RealDelta;
        if (refreshTimer > 0f) return;
        refreshTimer = RefreshInterval;
        BroadcastState(isForced: false);
    }

    public TimeSpan GetRemainingTime()
    {
        var left = GetExpireTime() - Clock.UtcNow;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public static DateTime GetExpireTime() =>
        long.TryParse(Saved?.weeklyAdsExpireUtcTicks, NumberStyles.None, CultureInfo.InvariantCulture, out var ticks) && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks, DateTimeKind.Utc) : DateTime.MinValue;

    public static void SetExpireTime(DateTime utcTime)
    {
        if (Saved is not { } saved) return;
        saved.weeklyAdsExpireUtcTicks = utcTime.Ticks.ToString(CultureInfo.InvariantCulture);
        SaveManager.Instance!.RequestSaveAtOnce(); // together with the mark of its purchase
    }

    public void ActivateFromPurchase()
    {
        // The new room for energy fills from now on, and not at once for the hours in which there was none.
        if (EnergyHandler.GetInstance() is { } energy && energy.Energy >= energy.MaxEnergy) energy.SaveLastRegenTime(Clock.UtcNow);
        SetExpireTime(Clock.UtcNow.AddMinutes(Math.Max(0, RemoteHelper.GetInstance().GetWeeklyAdsDurationMinutes())));
        BroadcastState(isForced: true);
    }

    private void BroadcastState(bool isForced)
    {
        var left = GetRemainingTime();
        var isActive = left > TimeSpan.Zero;
        if (isForced || isActive != lastActiveState)
        {
            lastActiveState = isActive;
            OnWeeklyAdsStatusChanged?.Invoke(isActive);
        }
        OnWeeklyAdsTimeChanged?.Invoke(left);
        if (timerForWeelyDeactiveBtn.Live() is { Object.ActiveInHierarchy: true } timer) timer.Text = FormatForDoor(left);
    }

    /// <summary>In a wide window the doors stand so close that only the larger two parts have room.</summary>
    private static string FormatForDoor(TimeSpan remaining)
    {
        var text = FormatRemainingTime(remaining);
        return !UiSystem.IsWide ? text : remaining.Days > 0 ? text[..text.LastIndexOf(' ')] : text[(text.IndexOf(' ') + 1)..];
    }

    public static string FormatRemainingTime(TimeSpan remaining) => remaining <= TimeSpan.Zero ? "0m"
        : string.Create(CultureInfo.InvariantCulture, $"{remaining.Days}d {remaining.Hours}h {remaining.Minutes}m");
}
