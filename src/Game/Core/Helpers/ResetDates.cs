using System.Globalization;

namespace Korvane.Game.Core;

/// <summary>Offers, tickets and entries start over by the days of the player's own calendar, and the save keeps the last of these days.</summary>
public static class ResetDates
{
    private const string Format = "yyyy-MM-dd";

    public static string Write(DateTime date) => date.ToString(Format, CultureInfo.InvariantCulture);

    /// <summary>Null for never, also when the text is no date.</summary>
    public static DateTime? Read(string? text) =>
        DateTime.TryParseExact(text, Format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : null;

    /// <summary>Counts down in hours, minutes and seconds. <paramref name="shownSeconds"/> keeps what the text says now.</summary>
    public static void ShowTimeLeft(Label text, DateTime end, ref long shownSeconds)
    {
        var left = Math.Max(0L, (end - Clock.LocalNow).Ticks / TimeSpan.TicksPerSecond);
        if (left == shownSeconds) return;
        shownSeconds = left;
        text.Text = string.Create(CultureInfo.InvariantCulture, $"{left / 3600:00}:{left / 60 % 60:00}:{left % 60:00}");
    }
}
