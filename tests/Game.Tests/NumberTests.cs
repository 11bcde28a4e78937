/*
 * Pins down how numbers are shortened for labels, for each numeric type and for stats. The
 * formatters depend on the current culture, so the tests set it first and Dispose puts the old one
 * back.
 */
using System.Globalization;

namespace Korvane.Tests;

public sealed class NumberTests : IDisposable
{
    /// <summary>
    /// Read before the test body changes the culture, so that Dispose can restore it even after a
    /// failed assertion.
    /// </summary>
    private readonly CultureInfo _culture = CultureInfo.CurrentCulture;

    public void Dispose() => CultureInfo.CurrentCulture = _culture;

    /// <summary>
    /// The columns are the three formatters. In the first two, values below zero are not shortened,
    /// while the third gives -1.5K. The unit is picked before rounding: 999999 is still in
    /// thousands, and 999.999 then becomes 1000K.
    /// </summary>
    [Theory]
    [InlineData(1500f, "1.5K", "1.5K", "1.5K")]
    [InlineData(1000f, "1K", "1K", "1K")]
    [InlineData(1234567f, "1.23M", "1.23M", "1.23M")]
    [InlineData(999999f, "1000K", "1000K", "1000K")] // rounded after the unit was chosen
    [InlineData(2e9f, "2B", "2B", "2B")]
    [InlineData(12.5f, "13", "12.5", "13")] // halves go away from zero
    [InlineData(12.6f, "13", "12.6", "13")]
    [InlineData(999.6f, "1000", "999.6", "1,000")]
    [InlineData(2.25f, "2.25", "2.25", "2.3")]
    [InlineData(0.125f, "0.13", "0.13", "0.1")]
    [InlineData(0f, "0", "0", "0")]
    [InlineData(100f, "100", "100", "100")]
    [InlineData(-1500f, "-1500", "-1500", "-1.5K")]
    public void Floats(float value, string text, string withDecimals, string balance)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Assert.Equal((text, withDecimals, balance), (value.ToUnitString(), value.ToUnitStringDoubleNumber(), value.ToUnitStringWzeros()));
    }

    [Fact]
    public void Whole_numbers()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Assert.Equal(["999", "1.05K", "-5000"], ((int[])[999, 1050, -5000]).Select(n => n.ToUnitString()));
        Assert.Equal(["1.23T", "2S", "3Q"], ((long[])[1234567890123, 2000000000000000000, 3000000000000000]).Select(n => n.ToUnitString()));
        Assert.Equal(["1.50K", "999"], ((uint[])[1500, 999]).Select(n => n.ToUnitString()));
        // Unsigned values keep two decimals and use their own letters: 3e15 ends in A here but in
        // Q as a long.
        Assert.Equal(["3.00A", "2.00S"], ((ulong[])[3000000000000000, 2000000000000000000]).Select(n => n.ToUnitString()));
        // The smallest int has no positive counterpart in its type, so its size cannot be taken by
        // simply turning the sign.
        Assert.Equal(["1000K", "-2.15B", "-5"], ((int[])[999999, int.MinValue, -5]).Select(n => n.ToUnitStringWzeros()));
        Assert.Equal("-9.22S", long.MinValue.ToUnitStringWzeros());
    }

    /// <summary>
    /// Two decimals are kept even for a whole 3, and from a thousand on the unit is added: 2681.86
    /// becomes 2.68K.
    /// </summary>
    [Theory]
    [InlineData(PlayerStatType.damage, 268.186f, "268.19")]
    [InlineData(PlayerStatType.damage, 2681.86f, "2.68K")]
    [InlineData(PlayerStatType.range, 3f, "3.00")]
    public void Stats_on_the_talent_page(PlayerStatType type, float value, string text)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Assert.Equal(text, PlayerStatWriter.FormatStatValue(type, value));
    }

    [Fact]
    public void The_players_language_sets_the_separator()
    {
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        // Only the last formatter keeps the point; the other follows the language and writes a
        // comma.
        Assert.Equal(["1,5K", "2K", "1.5K"], [1500f.ToUnitString(), 2000f.ToUnitString(), 1500f.ToUnitStringWzeros()]);
    }
}
