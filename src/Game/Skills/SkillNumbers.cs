using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>How skills are counted and written wherever the player sees them.</summary>
public static class SkillNumbers
{
    private const float TooLongForDecimals = 1000f;

    /// <summary>Seconds, less those that an item takes off.</summary>
    public static float GetDisplayCooldown(float seconds)
    {
        seconds = Math.Max(0f, seconds);
        return ItemsBonusInGame.Instance is { } items && items.GetPunchCountDecreasedSkillActivation(out var less)
            ? Math.Max(0f, seconds - (int)less) : seconds;
    }

    /// <summary>Whole and large numbers short, others with decimals.</summary>
    public static string WholeOr(float value, string decimals)
    {
        var whole = MathF.Round(value);
        return value >= TooLongForDecimals || Geometry.Approximately(whole, value) ? ((long)whole).ToUnitString()
            : value.ToString(decimals, CultureInfo.CurrentCulture);
    }
}
