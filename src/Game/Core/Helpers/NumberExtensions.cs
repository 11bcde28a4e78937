/*
 * Turns numbers into short texts by dividing them by the largest unit they reach and adding its
 * letter. The public formatters try a unit first, through InUnit or their own loop over a table,
 * and format the plain number when none fits. ToUnitString and ToUnitStringDoubleNumber write
 * through Local in the current culture, the Wzeros variants through the invariant one. Randomize
 * is separate and draws a number around the given one.
 */
using System.Globalization;

namespace Korvane.Game.Core;

/// <summary>
/// Short texts of large numbers: 1.5K, 2.3M. <c>ToUnitString</c> uses the player's decimal separator,
/// <c>ToUnitStringWzeros</c> always the point.
/// </summary>
public static class NumberExtensions
{
    // Custom patterns round halves away from zero; "F2" and "F0" would round them to even.
    private const string TwoDecimals = "0.00", Whole = "0", Grouped = "#,0";

    /// <summary>
    /// Largest first, because the loops take the first unit that fits. SmallUnits slices this
    /// array, so it has to be initialised after it.
    /// </summary>
    private static readonly (double Value, string Letter)[] Units = [(1e18, "S"), (1e15, "Q"), (1e12, "T"), (1e9, "B"), (1e6, "M"), (1e3, "K")];
    /// <summary>
    /// Keeps B, M and K, so a float of 2e12 reads 2000B.
    /// </summary>
    private static readonly (double Value, string Letter)[] SmallUnits = Units[3..];
    private static readonly CultureInfo Inv = CultureInfo.InvariantCulture;

    /// <summary>
    /// From 10 up the text has no decimals and must not be trimmed, or 10 would become 1. 12.7
    /// gives 13, 9.50 gives 9.5.
    /// </summary>
    public static string ToUnitString(this float o) => InUnit(o) ?? (o >= 10f ? Local(o, Whole) : Trimmed(Local(o, TwoDecimals)));

    /// <summary>Keeps the decimals of 10 and more too.</summary>
    public static string ToUnitStringDoubleNumber(this float o) => InUnit(o) ?? Trimmed(Local(o, TwoDecimals));
    public static string ToUnitString(this int o) => InUnit(o) ?? Local(o, Whole);

    public static string ToUnitString(this long o)
    {
        foreach (var (value, letter) in Units)
            if (o >= value) return Trimmed(Local(o / value, TwoDecimals)) + letter;
        return Local(o, Whole);
    }

    public static string ToUnitString(this uint o)
    {
        // Zeros stay here, unlike for long: 1500 gives 1.50K.
        foreach (var (value, letter) in SmallUnits)
            if (o >= value) return Local(o / value, TwoDecimals) + letter;
        return Local(o, Whole);
    }

    public static string ToUnitString(this ulong o)
    {
        foreach (var (value, letter) in Units)
            if (o >= value) return Local(o / value, TwoDecimals) + (letter == "Q" ? "A" : letter);
        return Local(o, Whole);
    }

    /// <summary>
    /// The unit is tested before rounding, so 999.6 misses the K and reads 1,000.
    /// </summary>
    public static string ToUnitStringWzeros(this float o) => InUnit(o, SmallUnits) ?? o.ToString(Math.Abs(o) >= 10f ? Grouped : "#,0.#", Inv);
    public static string ToUnitStringWzeros(this int o) => InUnit(o, SmallUnits) ?? o.ToString(Grouped, Inv);
    public static string ToUnitStringWzeros(this uint o) => InUnit(o, SmallUnits) ?? o.ToString(Grouped, Inv);
    public static string ToUnitStringWzeros(this long o) => InUnit(o, Units) ?? o.ToString(Grouped, Inv);
    public static string ToUnitStringWzeros(this ulong o) => InUnit(o, Units) ?? o.ToString(Grouped, Inv);

    public static string Short(double value, double divider, string suffix) =>
        (value / divider).ToString(TwoDecimals, Inv).TrimEnd('0').TrimEnd('.') + suffix;

    /// <summary>Within the two factors of the number, both ends possible.</summary>
    public static float Randomize(this float f, float min, float max) => Rand.Range(f * min, f * max);
    /// <summary>
    /// Rounds a drawn half to the even neighbour: 12.5 gives 12.
    /// </summary>
    public static int Randomize(this int f, float min, float max) => (int)MathF.Round(Rand.Range(f * min, f * max));

    private static string? InUnit(double o, (double, string)[] units)
    {
        // Compares the size without the sign, so -1500 gives -1.5K; the single-precision overload
        // leaves negative numbers without a unit.
        foreach (var (value, letter) in units)
            if (Math.Abs(o) >= value) return Short(o, value, letter);
        return null;
    }

    /// <summary>Divides in single precision, so that the last digit is the one that players know.</summary>
    private static string? InUnit(float o)
    {
        foreach (var (value, letter) in SmallUnits)
            if (o >= value) return Trimmed(Local(o / (float)value, TwoDecimals)) + letter;
        return null;
    }

    private static string Local<T>(T value, string pattern) where T : IFormattable => value.ToString(pattern, CultureInfo.CurrentCulture);
    /// <summary>
    /// Expects two decimals in the text; they shield the zeros of the whole part, as in 10.00,
    /// which becomes 10.
    /// </summary>
    private static string Trimmed(string text) => text.TrimEnd('0').TrimEnd('.').TrimEnd(',');
}
