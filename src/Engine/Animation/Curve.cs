/*
 * Turns a time into a value by interpolating between keys, which must come in ascending time,
 * because the search takes the first key that is not before the asked time.
 */
namespace Korvane.Engine;

public readonly record struct CurveKey(float Time, float Value, float In = 0f, float Out = 0f);

/// <summary>A keyed curve, cubic Hermite between its keys. Before the first key and after the last it holds their value.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public static Curve Linear { get; } = new(new(0f, 0f, 1f, 1f), new(1f, 1f, 1f, 1f));
    public static Curve EaseInOut { get; } = new(new(0f, 0f), new(1f, 1f));

    public IReadOnlyList<CurveKey> Keys => keys;

    /// <summary>Goes from point to point without rounding the corners.</summary>
    public static Curve Straight(params (float Time, float Value)[] points)
    {
        // Slope of the segment that starts at this point, 0 off either end. With the same slope at
        // both its ends the cubic becomes a line: (0, 0) and (2, 1) give 0.5.
        float Slope(int from) => from < 0 || from > points.Length - 2 ? 0f
            : (points[from + 1].Value - points[from].Value) / (points[from + 1].Time - points[from].Time);
        return new Curve([.. points.Select((p, i) => new CurveKey(p.Time, p.Value, Slope(i - 1), Slope(i)))]);
    }

    public float Evaluate(float time)
    {
        if (keys.Length == 0) return 0f;
        if (time <= keys[0].Time) return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (time > keys[i].Time) continue;
            ref readonly var a = ref keys[i - 1];
            ref readonly var b = ref keys[i];
            var width = b.Time - a.Time;
            if (width <= 0f) return b.Value;
            float t = (time - a.Time) / width, t2 = t * t, t3 = t2 * t;
            // Slopes are value per unit of time, but t runs from 0 to 1, hence the factor width.
            // EaseInOut at 0.25 gives 0.1875 - 0.03125 = 0.156.
            return (2f * t3 - 3f * t2 + 1f) * a.Value + (t3 - 2f * t2 + t) * width * a.Out
                + (3f * t2 - 2f * t3) * b.Value + (t3 - t2) * width * b.In;
        }
        return keys[^1].Value;
    }
}
