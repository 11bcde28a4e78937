/*
 * Writes the fighter's stats and total power into labels, and shows their panel only while the
 * menu is on the talent page. A menu change sets the panel's visibility and rewrites the power; a
 * power change rewrites the power alone. Stat labels follow no event here: after the one pass that
 * Start begins, callers must ask for RefreshStat or RefreshAllStats. _menu and _power hold the
 * objects whose events it listens to, and null means that it still has to subscribe.
 */
using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>The fighter's stats and power on the talent tab.</summary>
public class PlayerStatWriter : Component
{
    private static PlayerStatWriter? _instance;

    public sealed record StatTextBinding(PlayerStatType statType, Label text, Animator? animator = null, ParticleSystem? particle = null);

    public UiNode? panelObje;
    public Label? globalPowerText;
    public List<StatTextBinding> statBindings = [];

    /// <summary>Says that the permanent range cannot grow any more.</summary>
    public UiNode? maxPermanentRangeUpgradeText;

    private InGameUIMenuController? _menu;
    private PowerHandler? _power;

    public static PlayerStatWriter? Instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable() => Listen();

    protected override void Start()
    {
        // OnEnable may have come before the menu or the power existed, so this tries again. What
        // is already subscribed is skipped by the null checks in Listen.
        Listen();
        StartRoutine(RefreshAtStart());
    }

    protected override void OnDisable()
    {
        // Both fields are emptied after this, or Listen would take them for subscribed and the
        // next OnEnable would hear nothing.
        if (_menu.Live() is { } menu) menu.menuChangedAction -= HandleMenuChanged;
        if (_power.Live() is { } power) power.OnPowerChanged -= RefreshGlobalPowerText;
        (_menu, _power) = (null, null);
    }

    /// <summary>To the menu and the power, as soon as they are there.</summary>
    private void Listen()
    {
        if (_menu is null && InGameUIMenuController.instance is { } menu) (_menu = menu).menuChangedAction += HandleMenuChanged;
        if (_power is null && PowerHandler.Instance is { } power) (_power = power).OnPowerChanged += RefreshGlobalPowerText;
    }

    private IEnumerator<Wait> RefreshAtStart()
    {
        yield return default; // stats and power have started by then
        RefreshAllStats();
        PowerHandler.Instance?.SyncTotalPower();
        HandleMenuChanged();
    }

    private void HandleMenuChanged()
    {
        // With no menu the pattern fails, so the panel is hidden.
        panelObje?.Visible = _menu is { lastMenuID: InGameUIMenuController.TalentMenuIndex };
        RefreshGlobalPowerText();
    }

    public void RefreshGlobalPowerText()
    {
        globalPowerText?.Text = (PowerHandler.Instance?.Power ?? 0f).ToUnitString();
    }

    public void RefreshStat(PlayerStatType type)
    {
        if (PlayerStatController.instance is not { } stats) return;
        foreach (var binding in statBindings)
            if (binding.statType == type) binding.text.Text = FormatStatValue(type, ValueOf(stats, type));
        if (type == PlayerStatType.range) maxPermanentRangeUpgradeText?.Visible = stats.IsPermanentRangeCapped;
    }

    /// <summary>
    /// The tab shows the permanent range, not the current one, to match the notice about its limit.
    /// </summary>
    private static float ValueOf(PlayerStatController stats, PlayerStatType type) =>
        type == PlayerStatType.range ? stats.GetPermanentRange : stats.GetCurrentStatValue(type);

    public void RefreshAllStats()
    {
        // The range notice is renewed here only if some binding has the range, since RefreshStat
        // sets it.
        foreach (var binding in statBindings) RefreshStat(binding.statType);
    }

    public void PlayStatFeedback(PlayerStatType type)
    {
        foreach (var binding in statBindings)
        {
            if (binding.statType != type) continue;
            binding.animator?.SetTrigger(AnimatorHashHolder.IncreaseHash);
            binding.particle?.Play();
        }
    }

    /// <summary>
    /// A range of 2.5 gives "2.50", while another stat of 12.5 gives "12.5". The limit is tested
    /// before rounding, so 999.999 still takes the plain format and reads "1000".
    /// </summary>
    public static string FormatStatValue(PlayerStatType type, float value) => type switch
    {
        PlayerStatType.range or PlayerStatType.rate => value.ToString("0.00", CultureInfo.InvariantCulture),
        PlayerStatType.maxhp => value.ToUnitString(),
        _ => value < 1000f ? value.ToString("0.##", CultureInfo.InvariantCulture) : value.ToUnitString(),
    };
}
