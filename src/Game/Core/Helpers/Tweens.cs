/*
 * Starts tweens that move, scale, turn, shake, fill and colour things. Most methods read the start
 * value once and give Blend a closure that writes the value for a curve result c. Blend passes it
 * to AsyncEssentials.Start, which runs the steps on RoutineOwner until the time is up or the
 * target is destroyed. The turn by degrees and the shake call Start directly, because they need
 * the raw step or time. Two tweens on one property overwrite each other, so stop the first through
 * its Routine.
 */
namespace Korvane.Game.Core;

// The curve may leave 0 to 1, so the blends are not clamped.
public static partial class TransformExtensions
{
    public static Routine AsyncMove(this Transform transform, Vector3 target, float duration, AsyncEffector? effector = null)
    {
        // Read at the call, before any delay: a move made during the delay is undone by the first
        // step, and each further pass begins here again.
        var start = transform.Position;
        // From 2 to 10, a c of 0.5 gives 6 and a c of 1.1 gives 10.8.
        return Blend(transform, duration, effector, c => transform.Position = start + (target - start) * c);
    }

    /// <summary>Follows the other transform while it moves.</summary>
    public static Routine AsyncMove(this Transform transform, Transform target, Vector3 offset, float duration, AsyncEffector? effector = null)
    {
        var start = transform.Position;
        // Declared apart because the closure needs the handle, which is still null while the first
        // step runs inside Blend; a target already gone is then noticed one step later.
        Routine? routine = null;
        return routine = Blend(transform, duration, effector, c =>
        {
            // The steps watch only the moved object, so the followed one is tested here. Stopping
            // this way skips onComplete.
            if (target.Object.IsDestroyed) routine?.Stop();
            else transform.Position = start + (target.Position + offset - start) * c;
        });
    }

    public static Routine AsyncLocalMove(this Transform transform, Vector3 target, float duration, AsyncEffector? effector = null)
    {
        var start = transform.LocalPosition;
        return Blend(transform, duration, effector, c => transform.LocalPosition = start + (target - start) * c);
    }

    /// <summary>
    /// Y and Z are fixed at the call and written at every step, so this cannot run together with
    /// AsyncMoveY or AsyncMoveZ on the same transform.
    /// </summary>
    public static Routine AsyncMoveX(this Transform transform, float x, float duration, AsyncEffector? effector = null) =>
        transform.AsyncMove(transform.Position with { X = x }, duration, effector);
    public static Routine AsyncMoveY(this Transform transform, float y, float duration, AsyncEffector? effector = null) =>
        transform.AsyncMove(transform.Position with { Y = y }, duration, effector);
    public static Routine AsyncMoveZ(this Transform transform, float z, float duration, AsyncEffector? effector = null) =>
        transform.AsyncMove(transform.Position with { Z = z }, duration, effector);

    public static Routine AsyncScale(this Transform transform, Vector3 target, float duration, AsyncEffector? effector = null)
    {
        var start = transform.LocalScale;
        return Blend(transform, duration, effector, c => transform.LocalScale = start + (target - start) * c);
    }

    /// <summary>Turns evenly by degrees about the own axes; further passes turn on.</summary>
    public static Routine AsyncRotate(this Transform transform, Vector3 rotate, float duration, AsyncEffector? effector = null) =>
        AsyncEssentials.Start(duration, effector ?? AsyncEffector.Default, transform.Object, (_, step) =>
            transform.LocalRotation *= Geometry.Euler(rotate.X * step, rotate.Y * step, rotate.Z * step));

    /// <summary>Blends from wherever the last step left it, so it turns fast at first.</summary>
    public static Routine AsyncRotate(this Transform transform, Quaternion target, float duration, AsyncEffector? effector = null) =>
        Blend(transform, duration, effector, c => transform.Rotation = Quaternion.Lerp(transform.Rotation, target, c));

    /// <summary>Shakes harder up to the middle and settles on the target place, which is the present one unless given.</summary>
    public static Routine AsyncShake(this Transform transform, float duration, float sharpness, float intensity, bool isLocal = false,
        Vector3? targetPos = null, Vector3? scale = null, AsyncEffector? effector = null)
    {
        // Fixed at the call, and offsets are added to it rather than to the present place, so the
        // shaking does not drift.
        var rest = targetPos ?? Place();
        var size = scale ?? Vector3.One;
        // The effector's curve has no effect here, since the envelope is always XSquared; its
        // delay, loop and callbacks still count.
        return AsyncEssentials.Start(duration, effector ?? AsyncEffector.Default, transform.Object, (t, _) =>
        {
            var envelope = intensity * Math.Clamp(AsyncEffector.XSquared.Evaluate(t), 0f, 1f);
            // A higher sharpness walks faster through the noise. The axes read different rows of
            // it, 0, 1 and 2, so they do not move in step.
            var at = t * sharpness;
            Move(rest + new Vector3(SmoothNoise.Perlin(at, 0f) - 0.5f, SmoothNoise.Perlin(at, 1f), SmoothNoise.Perlin(at, 2f)) * envelope * size);
        }, ending: Settle);

        Vector3 Place() => isLocal ? transform.LocalPosition : transform.Position;

        void Move(Vector3 to)
        {
            if (isLocal) transform.LocalPosition = to;
            else transform.Position = to;
        }

        IEnumerator<Wait> Settle()
        {
            // Runs after the last pass and before onComplete. It tests the object itself, because
            // Steps does not look at it while waiting for the ending.
            for (var s = 0f; s < 1f && !transform.Object.IsDestroyed;)
            {
                // Settling takes about a tenth of the duration: for 2 seconds and a frame of 0.02,
                // s grows by 0.1. A duration of 0 would divide by zero, so it jumps to the end.
                s = duration > 0f ? s + Time.Delta / (duration * 0.1f) : 1f;
                // Blends from the present place, so the gap shrinks faster and faster; the cap at
                // 1 makes the last step land on rest.
                Move(Vector3.Lerp(Place(), rest, Math.Min(s, 1f)));
                yield return Wait.NextFrame;
            }
        }
    }

    /// <summary>
    /// The last t may pass 1, as 0.95 plus a step of 0.1 does, and the curve decides what that
    /// yields. A duration of 0 gives a single step at t = 1.
    /// </summary>
    internal static Routine Blend(Transform target, float duration, AsyncEffector? effector, Action<float> apply)
    {
        var settings = effector ?? AsyncEffector.Default;
        return AsyncEssentials.Start(duration, settings, target.Object, (t, _) => apply(settings.lerpCurve.Evaluate(t)));
    }
}

public static partial class UIExtensions
{
    public static Routine AsyncValue(this Slider slider, float targetValue, float duration, AsyncEffector? effector = null)
    {
        var start = slider.Value;
        // The slider's own transform is the watched target, so the tween ends with its object.
        return TransformExtensions.Blend(slider.Transform, duration, effector, c => slider.Value = start + (targetValue - start) * c);
    }

    public static Routine AsyncFillAmount(this Picture image, float targetValue, float duration, AsyncEffector? effector = null)
    {
        var start = image.Fill;
        return TransformExtensions.Blend(image.Transform, duration, effector, c => image.Fill = start + (targetValue - start) * c);
    }
}

public static class UIGraphicExtensions
{
    public static Routine AsyncColor(this Graphic graphic, Colour target, float duration, AsyncEffector? effector = null)
    {
        var start = graphic.Colour;
        // Blends from the stored start and not from the present colour, so progress follows the
        // curve; MaterialExtensions.ColorLerp without fromColor differs in this.
        return TransformExtensions.Blend(graphic.Transform, duration, effector, c => graphic.Colour = Colour.Lerp(start, target, c));
    }
}
