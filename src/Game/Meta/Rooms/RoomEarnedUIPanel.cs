/*
 * Tells the player of a stat prize from a room and adds it to the player's data. LoadPanel fills
 * the panel, books the stat and schedules ComeAnim, which brings the panel in; Complete, the tap
 * on its button, sends it away. From LoadPanel to Complete IsCompleted is false, and
 * RoomPanelControl.Purchase sells nothing in that time. For the last thing of a room RoomCompleted
 * has to be called before LoadPanel, which uses the mark up.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>Announces the stat that a well furnished room earns, and adds it for good.</summary>
public class RoomEarnedUIPanel : Component
{
    private static RoomEarnedUIPanel? _instance;

    public required Animator anim;
    public required Picture icon;
    public required Label textName, textDescript;
    public required List<StatTypeandValues> allStats;

    /// <summary>Says that the whole room is complete.</summary>
    public UiNode? statSloteEarned;

    public UiConfetti? confetti;

    /// <summary>
    /// _isCompleted starts true, since purchases have to be possible before the first prize is
    /// shown.
    /// </summary>
    private bool _isRoomCompleted, _isCompleted = true;

    public sealed record StatTypeandValues(UiNode statParent, PlayerStatType typeStat, Label textCharacterStatValue);

    public static RoomEarnedUIPanel? Instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>The player has closed it.</summary>
    public bool IsCompleted => _isCompleted;

    public void LoadPanel(PlayerStatType playerStat, float value)
    {
        // Without the game or an entry for the stat nothing happens: no stat is added and
        // IsCompleted stays as it was.
        if (GameManager.Instance is not { } game || game.statDB.GetStatInfo(playerStat) is not { } info) return;
        foreach (var row in allStats) row.statParent.Visible = false;
        icon.Sprite = info.statIcon;
        textName.Text = info.statName + " Increased";
        textDescript.Text = $"{game.roomDB.GetRoomFromDB(SaveLoadManager.GetRoomLevel()).name}: your {info.statName.ToLowerInvariant()} grows for good.";
        if (PlayerStatController.instance is { } stats && allStats.Find(s => s.typeStat == playerStat) is { } shown)
        {
            shown.statParent.Visible = true;
            // Has to come before AddRoomStat below, so that the present value is the one without
            // the prize.
            shown.textCharacterStatValue.Text = Compare(playerStat, stats.GetCurrentStatValue(playerStat), value);
        }
        _isCompleted = false;
        statSloteEarned?.Visible = _isRoomCompleted;
        _isRoomCompleted = false;
        game.playerDB.AddRoomStat(playerStat, value);
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
        Invoke(nameof(ComeAnim), ComeAnim, 0.75f);
    }

    /// <summary>The present value and the next one.</summary>
    public static string Compare(PlayerStatType stat, float current, float value)
    {
        var (prefix, symbol) = (GetSymbolPrefix(stat), GetSymbol(stat));
        // A rate gets better by falling, and its prize is a percentage: 2.00 with a prize of 10
        // becomes 1.80. Other stats simply grow by the prize.
        var (now, next) = stat == PlayerStatType.rate
            ? (current.ToString("0.00", CultureInfo.InvariantCulture), (current - StatValueCalculator(current, stat, value))
            .ToString("0.00", CultureInfo.InvariantCulture))
            : (current.ToUnitString(), (current + value).ToUnitString());
        return $"{prefix}{now} {symbol}<size=%75><color=green> > {prefix}{next} {symbol}</color></size>";
    }

    /// <summary>The league's own prize comes first.</summary>
    public void ComeAnim()
    {
        // Looks again every quarter of a second until the other sequence ends; meanwhile
        // IsCompleted stays false.
        if (TalentEarnedPanelHandler.IsAdvanceSequenceActive)
        {
            Invoke(nameof(ComeAnim), ComeAnim, 0.25f);
            return;
        }
        anim.SetTrigger(AnimatorHashHolder.ComeHash);
        confetti?.Play();
    }

    public void Complete()
    {
        anim.SetTrigger(AnimatorHashHolder.GoHash);
        _isCompleted = true;
    }

    /// <summary>The next prize is that of a whole room.</summary>
    public void RoomCompleted() => _isRoomCompleted = true;

    /// <summary>
    /// A stat has its sign either here or in GetSymbol, never in both: lifesteal has the percent
    /// sign before the number, critchance after it.
    /// </summary>
    public static string GetSymbolPrefix(PlayerStatType stat) => stat switch
    {
        PlayerStatType.critDamage => "x",
        PlayerStatType.hpRecovery or PlayerStatType.lifesteal => "%",
        _ => "",
    };

    public static string GetSymbol(PlayerStatType stat) => stat switch
    {
        PlayerStatType.range or PlayerStatType.knockback => "ft",
        PlayerStatType.rate => "sn",
        PlayerStatType.critchance => "%",
        _ => "",
    };

    /// <summary>A rate is a percentage of the present one.</summary>
    public static float StatValueCalculator(float statBaseValue, PlayerStatType typeStat, float valueStat) =>
        typeStat == PlayerStatType.rate ? statBaseValue * valueStat / 100f : valueStat;
}
