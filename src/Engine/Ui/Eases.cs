/*
 * Maps a share of time, which is not clamped here, to a share of a motion; At picks the curve, and
 * only the back ones use the overshoot.
 */
namespace Korvane.Engine;

public enum Ease { Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InBack, OutBack }

/// <summary>How far a motion is (0 to 1, the back ones beyond) at a part of its time.</summary>
public static class Eases
{
    public const float UsualOvershoot = 1.70158f;

    public static float OutBack(float t, float overshoot = UsualOvershoot)
    {
        // Runs from -1 to 0, so the result begins at 0 and ends at 1; halfway it is already about
        // 1.09.
        var left = t - 1f;
        return 1f + left * left * ((overshoot + 1f) * left + overshoot);
    }

    /// <summary>
    /// Below 0 until t passes overshoot / (overshoot + 1), about 0.63 with the usual one.
    /// </summary>
    public static float InBack(float t, float overshoot = UsualOvershoot) => t * t * ((overshoot + 1f) * t - overshoot);

    public static float At(Ease ease, float t, float overshoot = UsualOvershoot) => ease switch
    {
        Ease.InSine => 1f - MathF.Cos(t * MathF.PI * 0.5f),
        Ease.OutSine => MathF.Sin(t * MathF.PI * 0.5f),
        Ease.InOutSine => 0.5f - 0.5f * MathF.Cos(t * MathF.PI),
        Ease.InQuad => t * t,
        Ease.OutQuad => t * (2f - t),
        Ease.InOutQuad => t < 0.5f ? 2f * t * t : 1f - 2f * (1f - t) * (1f - t),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1f - (1f - t) * (1f - t) * (1f - t),
        Ease.InBack => InBack(t, overshoot),
        Ease.OutBack => OutBack(t, overshoot),
        _ => t,
    };
}
