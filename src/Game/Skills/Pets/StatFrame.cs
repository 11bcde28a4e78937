/*
 * Displays stats as text rows. StatFrame formats a number and can count from the last one to the
 * new one; UpgradeStatFrame adds the next level's value and overrides the format, which the count
 * uses too. InitializeStat comes first, as it supplies the prefix, the suffix and the resting
 * colour. UpgradePlayerStatFrame stands apart and only shows a finished text as open or locked.
 */
using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>A row with a stat's icon, name and value.</summary>
public class StatFrame : Component
{
    private static readonly Colour Rising = new(0f, 1f, 0f), Falling = new(1f, 0f, 0f);

    public required Picture statIcon;
    public required Label statName, statValueText;

    private Colour _defaultColor = Colour.White;
    private float _currentValue;
    private Tween? _tween;

    public Stat? Stat { get; set; }

    public void InitializeStat(Stat stat)
    {
        Stat = stat;
        statName.Text = stat.statName;
        statIcon.Sprite = stat.icon;
        // Taken from the label as it is now, so call this while no coloured count is running.
        _defaultColor = statValueText.Colour;
    }

    /// <summary>An animated value counts up in green or down in red.</summary>
    public void SetStatValue(float value, bool animate)
    {
        // The last target, not the number on screen: if a count from 10 to 20 is cut short by 30,
        // the new one starts at 20.
        var from = _currentValue;
        _currentValue = value;
        // Without this an older count would go on writing over the new text.
        _tween?.Kill();
        if (!animate)
        {
            statValueText.Colour = _defaultColor;
            Show(value);
            return;
        }
        if (value != from) statValueText.Colour = value > from ? Rising : Falling;
        _tween = Tween.Number(from, value, 1f, Show, this).WhenDone(() => statValueText.Colour = _defaultColor);
    }

    /// <summary>
    /// Leaves _currentValue alone, so the next animated number still counts from the last number
    /// set.
    /// </summary>
    public void SetStatValue(string text) => statValueText.Text = text;

    private void Show(float value) => statValueText.Text = FormatStatNumber(value);

    public virtual string FormatStatNumber(float value)
    {
        // From 1000 up, in either direction, a short form with a unit is used; below that 12 shows
        // as "12" and 12.5 with one decimal.
        if (MathF.Abs(value) >= 1000f) return FormatStatCore(value.ToUnitString());
        var whole = MathF.Round(value);
        return FormatStatCore(Geometry.Approximately(value, whole)
            ? whole.ToString("0", CultureInfo.CurrentCulture) : value.ToString("0.0", CultureInfo.CurrentCulture));
    }

    protected string FormatStatCore(string core) => Stat is null ? core : Stat.valuePrefix + core + Stat.valueSuffix;
}

/// <summary>Shows beside the value what the next level makes of it.</summary>
public class UpgradeStatFrame : StatFrame
{
    public required UiNode arrowIcon;
    public required Label nextLevelStat;

    public void ShowUpgradeInfo(bool show) => arrowIcon.Visible = nextLevelStat.Visible = show;
    public void SetNextLevelStat(float value) => nextLevelStat.Text = FormatStatNumber(value);

    /// <summary>
    /// Two decimals keep small steps visible: a rate falling from 1 to 0.99 would read 1.0 both
    /// times in the base format.
    /// </summary>
    public override string FormatStatNumber(float value) => FormatStatCore(value.ToString("N2", CultureInfo.CurrentCulture));
}

/// <summary>A row for one bonus of a card to the fighter.</summary>
public class UpgradePlayerStatFrame : Component
{
    public required UiNode lockIcon, dotIcon;
    public required Label description;
    public Colour activeColor = Colour.White, deactiveColor = Kit.Soft;

    public void SetPlayerStat(string text, bool isUnlocked)
    {
        description.Text = text;
        description.Colour = isUnlocked ? activeColor : deactiveColor;
        // Lock and dot are opposites; the text itself shows in both cases, only in another colour.
        lockIcon.Visible = !isUnlocked;
        dotIcon.Visible = isUnlocked;
    }
}
